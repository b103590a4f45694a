#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/device/AudioDevice.h"

// Speakers that only remember; a sound plays until the test finishes it.
class FakeAudio : public AudioDevice {
 public:
  struct Play {
    std::string path;  // as the game gave it
    bool loop = false;
    float volume = 1;
    bool alive = true;
    bool paused = false;
  };
  // All sounds that were ever started, in order.
  std::vector<Play> plays;
  std::set<std::string> loaded;
  // Paths that can't be played.
  std::set<std::string> missing;
  bool muted = false;

  // How many plays of the path sound now.
  int sounding(const std::string& path) const;
  // The sounds of the path reach their end; loops have none.
  void finish(const std::string& path);

  Loading load(const std::string& path) override;
  void unload(const std::string& path) override;
  int play(const std::string& path, bool loop, float volume) override;
  void stop(int id) override { plays.at(id).alive = false; }
  void pause(int id) override { plays.at(id).paused = true; }
  void resume(int id) override { plays.at(id).paused = false; }
  void setVolume(int id, float volume) override { plays.at(id).volume = volume; }
  bool isAlive(int id) override { return plays.at(id).alive; }
  void setMuted(bool on) override { muted = on; }
};
