/*
 * Matches requests to handlers by method and path. Each Paths object adds its patterns to one
 * shared list while it is constructed, split into pieces at "/". A request's path is split the
 * same way and compared piece by piece, and the pieces under a placeholder become the values that
 * Call::number reads.
 */
#include "server/Call.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "server/Form.h"

namespace {

struct Path {
  std::string method;
  std::vector<std::string> pieces;
  Paths::Handler handler;
};

std::vector<Path>& allPaths() {
  // Being local, the list is created on first use. Paths objects that are globals of other files
  // can thus register before main, in whatever order they are initialized.
  static std::vector<Path> paths;
  return paths;
}

bool fits(const std::string& pattern, const std::string& piece) {
  if (pattern == "%s") return true;
  return pattern == "%d" ? !piece.empty() && TovUtils::isNumeric(piece) : pattern == piece;
}

}  // namespace

Request Request::to(const std::string& target, const std::string& method, const std::string& body) {
  // Without a "?" find gives npos, which min turns into the length, so the whole target is the
  // path and the query is empty.
  const size_t end = std::min(target.find('?'), target.size());
  return {method, target.substr(0, end), end < target.size() ? target.substr(end + 1) : "", body};
}

int Call::number(size_t index) const {
  return index < values.size() ? TovUtils::toInt(values[index]) : 0;
}

Paths::Paths(std::initializer_list<std::pair<const char*, Handler>> paths) {
  for (const auto& [path, handler] : paths) {
    const std::vector<std::string> words = TovUtils::split(path, ' ');
    allPaths().push_back({words.at(0), TovUtils::split(words.at(1), '/'), handler});
  }
}

Paths::Handler Paths::find(const std::string& method, const std::string& path,
                           std::vector<std::string>& values) {
  const std::vector<std::string> pieces = TovUtils::split(path, '/');
  // The first match in order of registration wins, so patterns that overlap across files have no
  // dependable order.
  for (const Path& known : allPaths()) {
    if (known.method != method || known.pieces.size() != pieces.size()) continue;
    if (!std::equal(
            pieces.begin(), pieces.end(), known.pieces.begin(),
            [](const std::string& piece, const std::string& pattern) { return fits(pattern, piece); }))
      continue;
    values.clear();
    for (size_t i = 0; i < pieces.size(); ++i) {
      if (known.pieces[i].starts_with('%')) values.push_back(percentDecode(pieces[i]));
    }
    return known.handler;
  }
  return nullptr;
}
