#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "game/core/Json.h"
#include "game/core/JsonText.h"

class Players;

struct Request {
  std::string method;
  std::string path;
  std::string query = "";
  std::string body = "";

  // Parts the path from the query.
  static Request to(const std::string& target, const std::string& method, const std::string& body);
};

struct Answer {
  // Most answers are a JSON document, and all of these succeed.
  Answer(const JsonText& json) : body(json.text()) {}
  Answer(int status, std::string body) : status(status), body(std::move(body)) {}

  int status = 200;
  std::string body;
};

// What a handler is given of one request.
struct Call {
  // What stands in the path where the pattern has a %d or %s.
  std::vector<std::string> values;
  // The player who asks; 0 before the login.
  int player = 0;
  // The fields that the game sent.
  Json fields;
  // The address of this server without a "/" at its end.
  std::string address;
  Players& players;

  // A number from the path; 0 when it is none.
  int number(size_t index) const;
};

// The paths that a feature answers. A feature is one file with its handlers and, at its end:
//
//   const Paths paths = {{"GET /time/utc/timestamp", time}, {"POST /v1/useticket", useTicket}};
class Paths {
 public:
  using Handler = Answer (*)(const Call& call);
  Paths(std::initializer_list<std::pair<const char*, Handler>> paths);

  // Finds who answers a request, and fills in the values of its path; null when nobody does.
  static Handler find(const std::string& method, const std::string& path, std::vector<std::string>& values);
};
