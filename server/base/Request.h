#pragma once

#include <functional>
#include <string>

#include "game/core/net/RequestKeys.h"
#include "game/shell/account/MovedAccount.h"
#include "server/base/Form.h"

// What the game asks, as it comes over the network.
struct Request {
  std::string method;
  std::string path;
  std::string query = "";
  std::string body = "";
  // By which a request that got no answer is known again; "" for none.
  std::string key = "";
  // The id by which the device has logged in; "" when it doesn't say.
  std::string userId = "";

  // Parts the path from the query, and reads the headers by their names.
  static Request to(const std::string& target, const std::string& method, const std::string& body,
                    const std::function<std::string(const char* name)>& header) {
    const size_t end = target.find('?');
    const std::string query = end == std::string::npos ? "" : target.substr(end + 1);
    const std::string userId = percentDecode(header(movedAccount::idHeader));
    return {method, target.substr(0, end), query, body, header(RequestKeys::header), userId};
  }
};
