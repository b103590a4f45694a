#pragma once

#include <string>
#include <string_view>

#include "engine/base/Ref.h"
#include "engine/net/Http.h"
#include "game/core/Json.h"

// The server's answer to a request, with the judgement that every caller needs.
class ServerReply {
 public:
  explicit ServerReply(HttpResponse* response);

  // False when no sound answer came: no connection, a status other than 200, or a body that is no JSON.
  explicit operator bool() const { return static_cast<bool>(_json); }
  // "_result" is 1 or true. Replies without one are judged by their own members.
  bool isSuccess() const;
  // The code in "_result", by which screens choose their error text.
  int result() const { return (*this)["_result"].toInt(); }

  const Json& json() const { return _json; }
  Json operator[](std::string_view member) const { return _json[member]; }
  const std::string& body() const { return _body; }
  HttpResponse* response() const { return _response; }

 private:
  RefPtr<HttpResponse> _response;
  std::string _body;
  Json _json;
};
