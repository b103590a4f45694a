#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

// The network. Polled from the frame step, so replies need no lock.
class HttpDevice {
 public:
  virtual ~HttpDevice() = default;

  struct Request {
    bool post = false;
    std::string url;
    std::vector<std::string> headers;
    std::string body;
    std::string file;  // where the body goes instead of the reply; "" for none
    int connectSeconds = 30;
    int readSeconds = 30;
  };
  struct Reply {
    bool succeeded = false;
    int status = 0;
    int internalCode = 0;
    std::string body;
    std::string error;
  };

  // `done` runs once, inside a later poll; `progressed` as bytes arrive. Gives back a number for cancel.
  virtual int start(const Request& request, std::function<void(const Reply&)> done,
                    std::function<void(int64_t received, int64_t expected)> progressed = nullptr) = 0;
  // Ends it without a call.
  virtual void cancel(int number) = 0;
  virtual void poll() = 0;

 protected:
  // Never given twice, also by another device: an old owner can't cancel a new request.
  static int newNumber() {
    static int last = 0;
    return ++last;
  }
};
