#pragma once

#include <string>

// What sounds are played on. An id is never given twice.
class AudioDevice {
 public:
  virtual ~AudioDevice() = default;

  enum class Loading { running, done, failed };
  // Starts loading in the background; asked again, it tells how far that is.
  virtual Loading load(const std::string& path) = 0;
  virtual void unload(const std::string& path) = 0;

  // Gives the sound's id, which is below 0 when it can't be played.
  virtual int play(const std::string& path, bool loop, float volume) = 0;
  virtual void stop(int id) = 0;
  virtual void pause(int id) = 0;
  virtual void resume(int id) = 0;
  virtual void setVolume(int id, float volume) = 0;
  // Whether it still sounds or is paused.
  virtual bool isAlive(int id) = 0;
  // Sounds go on and come to their end, but nobody hears them.
  virtual void setMuted(bool muted) = 0;
};
