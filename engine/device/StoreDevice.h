#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

// Where the key-value store lives on disk.
class StoreDevice {
 public:
  virtual ~StoreDevice() = default;
  // Called once, before any write. Throws when it can't be read now.
  virtual void load(const std::function<void(std::string key, std::string value)>& each) = 0;

  struct Change {
    std::string key;
    std::optional<std::string> value;  // none: removed
  };
  // All of them or none; false when they could not be written.
  virtual bool write(const std::vector<Change>& changes) = 0;
};
