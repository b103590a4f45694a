/*
 * Plays sounds through SDL_mixer. Files are decoded on threads of their own: chunkOf starts one
 * and keeps its future by path, load asks without waiting, and play waits for the result. A
 * playing sound goes by an id that is looked up among the channels, so once its channel has a
 * newer sound, calls with the old id do nothing.
 */
#include <SDL2/SDL_mixer.h>

#include <array>
#include <future>
#include <map>
#include <mutex>

#include "engine/device/AudioDevice.h"
#include "engine/device/Devices.h"

namespace {

using Chunk = std::shared_ptr<Mix_Chunk>;

// Null when the file is missing or unreadable.
Chunk decode(const std::string& path) {
  static std::mutex oneAtATime;  // the library opens its decoders on first use, without a lock
  const std::lock_guard guard(oneAtATime);
  Mix_Chunk* chunk = Mix_LoadWAV(path.c_str());
  SDL_TLSCleanup();  // this thread ends
  return chunk ? Chunk(chunk, Mix_FreeChunk) : nullptr;
}

class Speakers : public AudioDevice {
 public:
  // Chunks have to be freed before the mixer closes, and clearing _chunks also waits for decoders
  // still at work. The members' own destructors would run too late for both.
  ~Speakers() override {
    Mix_HaltChannel(-1);
    _channels = {};
    _chunks.clear();
    Mix_CloseAudio();
  }

  Loading load(const std::string& path) override {
    const auto chunk = chunkOf(path);
    if (chunk.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return Loading::running;
    if (chunk.get()) return Loading::done;
    _chunks.erase(path);  // the file may come later
    return Loading::failed;
  }

  // If the file is still being decoded, dropping its last future waits for the thread to end.
  void unload(const std::string& path) override { _chunks.erase(path); }

  int play(const std::string& path, bool loop, float volume) override {
    const Chunk chunk = chunkOf(path).get();
    if (!chunk) _chunks.erase(path);
    // The first -1 asks for a free channel, the one for loop repeats without end. With all
    // channels busy the result is -1.
    const int index = chunk ? Mix_PlayChannel(-1, chunk.get(), loop ? -1 : 0) : -1;
    if (index < 0) return -1;
    _channels[index] = {++_lastId, chunk};
    // A channel keeps the volume of its previous sound until it is set.
    setVolume(_lastId, volume);
    return _lastId;
  }

  void stop(int id) override { with(id, Mix_HaltChannel); }
  void pause(int id) override { with(id, Mix_Pause); }
  void resume(int id) override { with(id, Mix_Resume); }
  void setVolume(int id, float volume) override {
    // SDL_mixer counts volume up to 128, so 0.5 becomes 64.
    with(id, [volume](int index) { Mix_Volume(index, static_cast<int>(volume * MIX_MAX_VOLUME)); });
  }
  bool isAlive(int id) override {
    bool alive = false;
    // A paused sound still counts as playing.
    with(id, [&alive](int index) { alive = Mix_Playing(index); });
    return alive;
  }
  void setMuted(bool muted) override { Mix_MasterVolume(muted ? 0 : MIX_MAX_VOLUME); }

  static constexpr int channelCount = 64;

 private:
  struct Channel {
    int id = -1;
    Chunk chunk;  // held while it may sound, also when it was unloaded
  };

  std::shared_future<Chunk> chunkOf(const std::string& path) {
    std::shared_future<Chunk>& chunk = _chunks[path];
    if (!chunk.valid()) chunk = std::async(std::launch::async, decode, path).share();
    return chunk;
  }

  // A channel is used again and again; only the sound that came last has it.
  template <class Function>
  void with(int id, const Function& function) {
    for (int index = 0; index < channelCount; ++index) {
      if (_channels[index].id == id) function(index);
    }
  }

  std::map<std::string, std::shared_future<Chunk>> _chunks;
  std::array<Channel, channelCount> _channels;
  int _lastId = -1;
};

}  // namespace

std::unique_ptr<AudioDevice> devices::speakers() {
  constexpr int rate = 44100, stereo = 2, samples = 1024;
  if (Mix_OpenAudio(rate, MIX_DEFAULT_FORMAT, stereo, samples) != 0) return nullptr;
  // Keeps the mixer's indexes within _channels.
  Mix_AllocateChannels(Speakers::channelCount);
  return std::make_unique<Speakers>();
}
