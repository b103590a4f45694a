/*
 * Holds key-value pairs as text in memory and passes changes to a device in batches. Setters go
 * through change, which updates the entry and queues it once; frameDone later decides whether
 * write sends the queue. Getters read memory alone and convert the text on each call. The state is
 * file-wide, so the program has one store, and open and close begin and end its contents.
 */
#include "engine/store/Store.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/device/StoreDevice.h"

namespace {

constexpr int64_t writeInterval = 1000;  // milliseconds

// Everything is kept as text, as on disk. A removed entry stays until the disk knows.
struct Entry {
  std::string value;
  bool exists = false;
  // True while the entry stands in the queue below, so that it is queued only once.
  bool changed = false;
};

std::unordered_map<std::string, Entry> entries;
// Pointers into entries stay valid when the map grows, but not when an entry is erased. So entries
// are erased only as the queue is being emptied.
std::vector<std::pair<const std::string, Entry>*> changed;
std::unique_ptr<StoreDevice> device;
int64_t lastWrite = 0;
bool flushing = false;
bool failing = false;
bool isLastWrite = false;

const std::string* find(const std::string& key) {
  const auto found = entries.find(key);
  return found != entries.end() && found->second.exists ? &found->second.value : nullptr;
}

void change(const std::string& key, std::string value, bool exists) {
  // The last write has failed so far; nothing new may come into it.
  if (isLastWrite && device) return;
  auto& item = *entries.try_emplace(key).first;
  Entry& entry = item.second;
  // Setting the same value again queues nothing. A new entry starts as not existing, so even an
  // empty text counts as a change.
  if (entry.exists == exists && entry.value == value) return;
  entry.value = std::move(value);
  entry.exists = exists;
  if (!entry.changed) changed.push_back(&item);
  entry.changed = true;
}

void write() {
  flushing = false;
  // Set before the attempt, so a device that fails is asked again after writeInterval and not on
  // each frame.
  lastWrite = Clock::milliseconds();
  if (device && !changed.empty()) {
    std::vector<StoreDevice::Change> changes;
    changes.reserve(changed.size());
    for (const auto* item : changed) {
      // A change without a value stands for a removed key.
      changes.push_back({item->first, std::nullopt});
      if (item->second.exists) changes.back().value = item->second.value;
    }
    failing = !device->write(changes);
    if (failing) return;  // tried again with the next frames
  }
  // Reached after a successful write, and also without a device, where removed entries still have
  // to go.
  for (auto* item : changed) {
    item->second.changed = false;
    if (!item->second.exists) entries.erase(entries.find(item->first));
  }
  changed.clear();
  // With the device gone, later sets change memory only.
  if (isLastWrite) device = nullptr;
}

}  // namespace

std::string Store::text(const std::string& key, const std::string& otherwise) {
  const std::string* value = find(key);
  return value ? *value : otherwise;
}

int Store::integer(const std::string& key, int otherwise) {
  const std::string* value = find(key);
  // The fallback serves only a missing key; a stored text is converted whatever it holds.
  return value ? text::toInt(*value) : otherwise;
}

bool Store::boolean(const std::string& key, bool otherwise) {
  const std::string* value = find(key);
  return value ? text::toBool(*value) : otherwise;
}

double Store::real(const std::string& key, double otherwise) {
  const std::string* value = find(key);
  return value ? text::toDouble(*value) : otherwise;
}

bool Store::has(const std::string& key) {
  return find(key) != nullptr;
}

void Store::setText(const std::string& key, const std::string& value) {
  change(key, value, true);
}

void Store::setInteger(const std::string& key, int value) {
  change(key, std::to_string(value), true);
}

void Store::setBoolean(const std::string& key, bool value) {
  change(key, value ? "1" : "0", true);
}

void Store::setReal(const std::string& key, double value) {
  change(key, text::from(value), true);
}

void Store::remove(const std::string& key) {
  // Without this check, change would add an empty entry for an unknown key and leave it in the
  // map.
  if (find(key)) change(key, "", false);
}

void Store::flush() {
  flushing = true;
}

void Store::endWriting() {
  // Must come before write, which drops the device on success. On failure the device stays, change
  // refuses new values, and frameDone keeps trying.
  isLastWrite = true;
  write();
}

std::vector<std::string> Store::keys() {
  std::vector<std::string> keys;
  for (const auto& [key, entry] : entries) {
    if (entry.exists) keys.push_back(key);
  }
  std::sort(keys.begin(), keys.end());
  return keys;
}

void Store::open(std::unique_ptr<StoreDevice> opened) {
  // Writes to the previous device first, then clears everything, so values set before opening
  // don't carry over.
  close();
  device = std::move(opened);
  lastWrite = Clock::milliseconds();
  if (!device) return;
  device->load([](std::string key, std::string value) {
    // Marked as unchanged, so loading doesn't cause a write.
    entries.insert_or_assign(std::move(key), Entry{std::move(value), true, false});
  });
}

bool Store::isFailing() {
  return failing;
}

void Store::close() {
  write();
  // Emptied even if the write failed, because its pointers die with the entries.
  changed.clear();
  entries.clear();
  device = nullptr;
  failing = false;
  isLastWrite = false;
}

void Store::frameDone() {
  if (changed.empty() && !flushing) return;
  // The device's clock may be set back.
  const int64_t passed = Clock::milliseconds() - lastWrite;
  // With the last write at 5000 and the clock set back to 2000, passed is -3000. Writing now takes
  // up the new time; waiting would last until the clock reached 6000 again.
  if (flushing || passed < 0 || passed >= writeInterval) write();
}
