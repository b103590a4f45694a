#pragma once

#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "server/base/Answer.h"

class Call;

// The paths that a feature answers. A feature is one file with its handlers and, at its end:
//
//   const Paths paths = {{"GET /time/utc/timestamp", time}, {"GET /ban/%s", ban}};
//
// A %d stands for a number, a %s for any one piece, and a %p at the end for all that follows.
class Paths {
 public:
  using Handler = Answer (*)(Call& call);
  Paths(std::initializer_list<std::pair<const char*, Handler>> paths);
  Paths(const Paths&) = delete;
  ~Paths();

  // Finds who answers a request, and fills in the values of its path; null when nobody does. Of several that
  // fit, it is the one that spells out most of the path.
  static Handler find(const std::string& method, const std::string& path, std::vector<std::string>& values);
  // A path that two handlers claim; "" when there is none.
  static std::string claimedTwice();
};
