#pragma once

#include <string>
#include <string_view>

#include "game/core/Json.h"

class HttpResponse;

// The server's answer to a request, with the judgement that every caller needs.
class ServerReply {
 public:
  explicit ServerReply(const HttpResponse* response);

  // False when no sound answer came: no connection, a status other than 200, or a body that is no JSON.
  explicit operator bool() const { return static_cast<bool>(_json); }
  // Whether the server has answered with status 200, whatever the body is.
  bool isDelivered() const { return _isDelivered; }
  // "_result" is 1 or true. Replies without one are judged by their own members.
  bool isSuccess() const;
  // The code in "_result", by which screens choose their error text.
  int result() const { return (*this)["_result"].toInt(); }
  // The same for a caller who has a code of his own for when no sound answer came.
  int resultOr(int noAnswer) const { return *this ? result() : noAnswer; }

  const Json& json() const { return _json; }
  Json operator[](std::string_view member) const { return _json[member]; }
  const std::string& body() const { return _body; }

 private:
  std::string _body;
  Json _json;
  bool _isDelivered = false;
};
