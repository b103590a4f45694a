/*
 * Judges a response once and parses its body as JSON only after status 200.
 */
#include "game/core/net/ServerReply.h"

#include "engine/net/Http.h"

ServerReply::ServerReply(const HttpResponse* response) {
  if (!response) return;
  // Without a null byte find gives npos, and substr keeps everything.
  _body = response->body.substr(0, response->body.find('\0'));
  _isDelivered = response->succeeded && response->status == 200;
  if (_isDelivered) _json = Json::parse(_body);
}

bool ServerReply::isSuccess() const {
  return result() == 1 || (*this)["_result"].toBool();
}
