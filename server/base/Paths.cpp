/*
 * Collects the patterns of all Paths objects in one list, from which find picks the handler for a
 * method and path. Both are cut at "/" and compared piece by piece; a pattern piece that begins
 * with "%" is a place, and what stands there becomes a value.
 */
#include "server/base/Paths.h"

#include <algorithm>
#include <optional>
#include <set>

#include "game/core/TovUtils.h"
#include "server/base/Form.h"

namespace {

struct Path {
  const Paths* owner;
  std::string method;
  std::vector<std::string> pieces;
  Paths::Handler handler;
};

// Being created on first use, the list is ready even for Paths objects constructed before main.
std::vector<Path>& allPaths() {
  static std::vector<Path> paths;
  return paths;
}

// What stands in the places of the pattern; none when the path doesn't fit it.
std::optional<std::vector<std::string>> valuesOf(const std::vector<std::string>& pattern,
                                                 std::vector<std::string> pieces) {
  // A last "%p" takes the rest of the path: with "/files/%p", "/files/a/b/c" is joined from its
  // end until the value is "a/b/c".
  while (pattern.back() == "%p" && pieces.size() > pattern.size()) {
    pieces[pieces.size() - 2] += "/" + pieces.back();
    pieces.pop_back();
  }
  if (pieces.size() != pattern.size()) return std::nullopt;
  std::vector<std::string> values;
  for (size_t i = 0; i < pieces.size(); ++i) {
    if (!pattern[i].starts_with('%')) {
      if (pattern[i] != pieces[i]) return std::nullopt;
      continue;
    }
    if (pattern[i] == "%d" && (pieces[i].empty() || !TovUtils::isNumeric(pieces[i]))) return std::nullopt;
    // Decoding comes after the split, so an encoded slash does not begin a new piece.
    values.push_back(percentDecode(pieces[i]));
  }
  return values;
}

}  // namespace

Paths::Paths(std::initializer_list<std::pair<const char*, Handler>> paths) {
  for (const auto& [path, handler] : paths) {
    const std::vector<std::string> words = TovUtils::split(path, ' ');
    allPaths().push_back({this, words.at(0), TovUtils::split(words.at(1), '/'), handler});
  }
}

Paths::~Paths() {
  std::erase_if(allPaths(), [this](const Path& path) { return path.owner == this; });
}

Paths::Handler Paths::find(const std::string& method, const std::string& path,
                           std::vector<std::string>& values) {
  const std::vector<std::string> pieces = TovUtils::split(path, '/');
  Handler found = nullptr;
  for (const Path& known : allPaths()) {
    if (known.method != method) continue;
    const auto fitting = valuesOf(known.pieces, pieces);
    // The pattern with the fewest values wins, and the earlier one on a tie: "/shop/list" goes
    // before "/shop/%p".
    if (!fitting || (found && fitting->size() >= values.size())) continue;
    values = *fitting;
    found = known.handler;
  }
  return found;
}

std::string Paths::claimedTwice() {
  std::set<std::string> seen;
  for (const Path& known : allPaths()) {
    std::string name = known.method + " ";
    // Places of every kind become "*", so "/shop/%d" and "/shop/%p" count as the same path.
    for (const std::string& piece : known.pieces) {
      if (!piece.empty()) name += "/" + (piece.starts_with('%') ? "*" : piece);
    }
    if (!seen.insert(name).second) return name;
  }
  return "";
}
