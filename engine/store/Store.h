#pragma once

#include <memory>
#include <string>
#include <vector>

class StoreDevice;

// The key-value store that keeps the player's progress. A set is readable at once; finished frames go
// to disk together within a second, at flush and at the end, so a killed process loses at most a second and
// never half a frame.
class Store {
 public:
  static std::string text(const std::string& key, const std::string& otherwise = "");
  static int integer(const std::string& key, int otherwise = 0);
  static bool boolean(const std::string& key, bool otherwise = false);
  static double real(const std::string& key, double otherwise = 0);
  static bool has(const std::string& key);

  static void setText(const std::string& key, const std::string& value);
  static void setInteger(const std::string& key, int value);
  static void setBoolean(const std::string& key, bool value);
  static void setReal(const std::string& key, double value);
  static void remove(const std::string& key);
  // Asks for the disk at the end of this frame, for the whole of it.
  static void flush();
  // The disk keeps what the store holds now. What is set from then on is forgotten when the program ends.
  static void endWriting();

  // All keys, sorted.
  static std::vector<std::string> keys();

  // True while the disk takes nothing. All that it misses is tried again every second.
  static bool isFailing();

  // The layer's own. Opening reads what is on disk; without a device the store lives in memory only.
  static void open(std::unique_ptr<StoreDevice> device);
  // Writes what is left and forgets everything.
  static void close();
  // Between frames: writes when a second has passed since the last time, or after a flush.
  static void frameDone();
};
