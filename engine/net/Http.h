#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

class HttpDevice;
class HttpResponse;

class HttpRequest : public Ref {
 public:
  enum class Type { GET = 0, POST = 1 };
  using Callback = std::function<void(HttpRequest*, HttpResponse*)>;

  static HttpRequest* create(Type type = Type::GET, const std::string& url = "");
  bool init() { return true; }

  Type type = Type::GET;
  std::string url;                   // sent exactly as it stands
  std::vector<std::string> headers;  // only these, each "Name: value"
  std::string body;
  Callback callback;
};

class HttpResponse : public Ref {
 public:
  static HttpResponse* create(HttpRequest* request, bool succeeded, int status, const std::string& body);
  bool init() { return true; }

  RefPtr<HttpRequest> request;
  bool succeeded = false;  // false when no answer came
  int status = 0;
  std::string body;
};

// One shared client. Every request gets exactly one response, time-outs included, on the engine thread,
// never inside send, in any order.
class Http {
 public:
  static void send(HttpRequest* request);
  // Both timeouts are in seconds.
  static void setTimeouts(int connect, int read);

  // The layer's own. Without a device every request is answered with a failure.
  static void open(std::unique_ptr<HttpDevice> device);
  // Ends all requests and downloads without a call.
  static void close();
  // Once a frame: calls what has been answered.
  static void poll();
  static HttpDevice& device();
};
