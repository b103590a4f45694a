#pragma once

#include <string>

// What the game asks, as it comes over the network.
struct Request {
  std::string method;
  std::string path;
  std::string query = "";
  std::string body = "";
  // By which a request that got no answer is known again; "" for none.
  std::string key = "";

  // Parts the path from the query.
  static Request to(const std::string& target, const std::string& method, const std::string& body,
                    const std::string& key) {
    const size_t end = target.find('?');
    return {method, target.substr(0, end), end == std::string::npos ? "" : target.substr(end + 1), body, key};
  }
};
