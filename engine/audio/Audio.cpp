/*
 * Passes sounds to one device and keeps a record of each that still runs, under the id the device
 * gave. Play adds a record; stop, or poll once the device reports the end, removes it. The other
 * calls look the record up first, so an id without one is ignored. Records exist only while there
 * is a device, which lets poll use the device unchecked. Preloads wait in a list that poll goes
 * through until the device is done with them.
 */
#include "engine/audio/Audio.h"

#include <map>
#include <set>
#include <utility>
#include <vector>

#include "engine/device/AudioDevice.h"
#include "engine/files/Files.h"

namespace {

struct Sound {
  std::string path;
  bool paused = false;
  std::function<void(int, const std::string&)> finished;
};

struct Preload {
  std::string path;
  std::function<void(bool)> callback;
};

std::unique_ptr<AudioDevice> speakers;
std::map<int, Sound> sounds;  // those that have not ended, by id
std::vector<Preload> preloads;
std::set<std::string> loaded;

Sound* find(int id) {
  const auto found = sounds.find(id);
  return found == sounds.end() ? nullptr : &found->second;
}

// A missing file keeps its path: the device says what can't be played.
std::string locate(const std::string& path) {
  const std::string full = Files::fullPath(path);
  return full.empty() ? path : full;
}

// A copy of the ids, because stop erases from the map while stopAll is still walking.
std::vector<int> ids() {
  std::vector<int> ids;
  for (const auto& [id, sound] : sounds) ids.push_back(id);
  return ids;
}

// Calls those whose loading has ended, however it went.
void pollPreloads() {
  // The callbacks run after the list is cleaned up, since one may call preload and would change
  // the list in the middle of erase_if. Each call holds its own copy of the entry, which is erased
  // by then.
  std::vector<std::function<void()>> calls;
  std::erase_if(preloads, [&calls](const Preload& preload) {
    using Loading = AudioDevice::Loading;
    // The same load call that started the work is repeated here to learn its state. Without a
    // device the wait ends as failed.
    const Loading state = speakers ? speakers->load(preload.path) : Loading::failed;
    if (state == Loading::running) return false;
    if (preload.callback) calls.push_back([=] { preload.callback(state == Loading::done); });
    return true;
  });
  for (const auto& call : calls) call();
}

}  // namespace

int Audio::play(const std::string& path, bool loop, float volume) {
  if (!speakers) return none;
  const int id = speakers->play(locate(path), loop, volume);
  if (id < 0) return none;
  // Keeps the path as the caller gave it, not the located one; the finish callback receives this.
  sounds[id] = {path, false, nullptr};
  return id;
}

void Audio::stop(int id) {
  if (!find(id)) return;
  speakers->stop(id);
  // With the record gone, poll can't call the finish callback of a stopped sound.
  sounds.erase(id);
}

void Audio::pause(int id) {
  Sound* sound = find(id);
  if (!sound || sound->paused) return;
  speakers->pause(id);
  sound->paused = true;
}

void Audio::resume(int id) {
  Sound* sound = find(id);
  if (!sound || !sound->paused) return;
  speakers->resume(id);
  sound->paused = false;
}

void Audio::setVolume(int id, float volume) {
  if (find(id)) speakers->setVolume(id, volume);
}

Audio::State Audio::state(int id) {
  const Sound* sound = find(id);
  // Also the answer for a sound that has ended, once poll has removed it.
  if (!sound) return State::error;
  return sound->paused ? State::paused : State::playing;
}

void Audio::onFinish(int id, std::function<void(int id, const std::string& path)> callback) {
  if (Sound* sound = find(id)) sound->finished = std::move(callback);
}

void Audio::stopAll() {
  for (const int id : ids()) stop(id);
}

void Audio::pauseAll() {
  for (const int id : ids()) pause(id);
}

void Audio::resumeAll() {
  for (const int id : ids()) resume(id);
}

void Audio::preload(const std::string& path, std::function<void(bool loaded)> callback) {
  const std::string full = locate(path);
  if (speakers) speakers->load(full);
  // Queued even without a device, so the callback still comes, with false, from the next poll.
  preloads.push_back({full, std::move(callback)});
  loaded.insert(full);
}

void Audio::unload(const std::string& path) {
  if (speakers && loaded.erase(locate(path))) speakers->unload(locate(path));
}

void Audio::unloadAll() {
  for (const std::string& path : std::exchange(loaded, {})) {
    if (speakers) speakers->unload(path);
  }
}

void Audio::open(std::unique_ptr<AudioDevice> device) {
  close();
  speakers = std::move(device);
}

void Audio::close() {
  sounds.clear();
  preloads.clear();
  loaded.clear();
  speakers = nullptr;
}

void Audio::setMuted(bool muted) {
  if (speakers) speakers->setMuted(muted);
}

void Audio::poll() {
  if (!preloads.empty()) pollPreloads();
  std::vector<int> ended;
  for (const auto& [id, sound] : sounds) {
    if (!speakers->isAlive(id)) ended.push_back(id);
  }
  for (const int id : ended) {
    // The callback of another one may have stopped it.
    const auto sound = sounds.extract(id);
    // The record has already left the map, so the callback may play, stop or close without
    // touching what is used here.
    if (sound && sound.mapped().finished) sound.mapped().finished(id, sound.mapped().path);
  }
}
