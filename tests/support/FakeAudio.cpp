/*
 * Keeps a record of what the game loads and plays, under paths without their folder, so that tests
 * can use the game's own names.
 */
#include "tests/support/FakeAudio.h"

#include "engine/files/Files.h"

namespace {
// The game's own paths, without the folder where the file was found.
std::string shorten(const std::string& path) {
  for (const std::string& folder : {Files::writableFolder(), Files::packageFolder()}) {
    // An empty folder begins every path and would end the search before the next folder is tried.
    if (!folder.empty() && path.rfind(folder, 0) == 0) return path.substr(folder.size());
  }
  return path;
}
}  // namespace

int FakeAudio::sounding(const std::string& path) const {
  int count = 0;
  for (const Play& play : plays) count += play.path == path && play.alive && !play.paused;
  return count;
}

void FakeAudio::finish(const std::string& path) {
  for (Play& play : plays) {
    if (play.path == path && !play.loop) play.alive = false;
  }
}

AudioDevice::Loading FakeAudio::load(const std::string& path) {
  if (missing.count(shorten(path))) return Loading::failed;
  loaded.insert(shorten(path));
  return Loading::done;
}

void FakeAudio::unload(const std::string& path) {
  loaded.erase(shorten(path));
}

int FakeAudio::play(const std::string& path, bool loop, float volume) {
  if (missing.count(shorten(path))) return -1;
  plays.push_back({shorten(path), loop, volume});
  // The id is the place in the list, 0 for the first, so sounds that ended keep their entries.
  return static_cast<int>(plays.size()) - 1;
}
