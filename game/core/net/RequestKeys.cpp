#include "game/core/net/RequestKeys.h"

#include <functional>
#include <random>
#include <utility>

#include "game/core/TovUtils.h"

namespace {

// Differs from the keys of every other game, and of every other run of this one.
std::string newKey() {
  static std::random_device device;
  return TovUtils::format("%08x%08x%08x%08x", device(), device(), device(), device());
}

}  // namespace

std::string RequestKeys::take(const std::string& request) {
  const auto unanswered = _unanswered.find(std::hash<std::string>()(request));
  return unanswered == _unanswered.end() ? newKey() : std::move(_unanswered.extract(unanswered).mapped());
}

void RequestKeys::keep(const std::string& request, std::string key) {
  _unanswered.emplace(std::hash<std::string>()(request), std::move(key));
}
