#pragma once

#include <future>
#include <string>

// What sounds are played on. Ids are the device's own.
class AudioDevice {
 public:
  virtual ~AudioDevice() = default;
  // In the background; false when it can't be played.
  virtual std::future<bool> load(const std::string& path) = 0;
  virtual void unload(const std::string& path) = 0;
  // Below 0 when it can't be played.
  virtual int play(const std::string& path, bool loop, float volume) = 0;
  virtual void stop(int id) = 0;
  virtual void pause(int id) = 0;
  virtual void resume(int id) = 0;
  virtual void setVolume(int id, float volume) = 0;
  // Whether it still sounds or is paused.
  virtual bool isAlive(int id) = 0;
};
