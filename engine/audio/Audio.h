#pragma once

#include <functional>
#include <memory>
#include <string>

class AudioDevice;

// Sounds by path; each play has an id.
class Audio {
 public:
  static constexpr int none = -1;
  enum class State { error = -1, initialising = 0, playing = 1, paused = 2 };

  // The id, from 0; none when it can't be played. A missing file is silent. Volume is 0 to 1.
  static int play(const std::string& path, bool loop = false, float volume = 1);
  static void stop(int id);
  static void pause(int id);
  static void resume(int id);
  static void setVolume(int id, float volume);
  static State state(int id);
  // When the sound has ended by itself: not for loops, and not after a stop.
  static void onFinish(int id, std::function<void(int id, const std::string& path)> callback);

  static void stopAll();
  static void pauseAll();
  static void resumeAll();

  // Loads in the background; the callback comes on a later frame.
  static void preload(const std::string& path, std::function<void(bool loaded)> callback = nullptr);
  static void unload(const std::string& path);
  static void unloadAll();

  // The layer's own. Without a device nothing is played.
  static void open(std::unique_ptr<AudioDevice> device);
  static void close();
  // Once a frame: finds the sounds that have ended.
  static void poll();
  static void setMuted(bool muted);
};
