/*
 * Keeps texts under their keys in one SQLite table. Loading hands the rows one by one to a
 * callback, while a write puts its whole batch of changes into one transaction. A write that fails
 * gives back false instead of throwing; opening and loading let the exception through.
 */
#include <stdexcept>
#include <utility>

#include "engine/app/Engine.h"
#include "engine/device/DatabaseFile.h"
#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"

namespace {

constexpr DatabaseFile::Content content = {
    .tables = "CREATE TABLE IF NOT EXISTS store (key TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID",
    .trial = "SELECT key, value FROM store; INSERT OR REPLACE INTO store VALUES ('', '')",
    .afterLoss = "",
};

// One table of texts.
class Database : public StoreDevice {
 public:
  explicit Database(const std::string& file) : _file(file, content) {}

  void load(const std::function<void(std::string, std::string)>& each) override {
    for (DatabaseFile::Statement all(_file, "SELECT key, value FROM store"); all.step();)
      each(all.text(0), all.text(1));
  }

  bool write(const std::vector<Change>& changes) override {
    try {
      writeAll(changes);
      _failing = false;
    } catch (const std::runtime_error& error) {
      // Logs only the first of several failures in a row; a write that succeeds resets this.
      if (!std::exchange(_failing, true)) Engine::log("store", error.what());
    }
    return !_failing;
  }

 private:
  void writeAll(const std::vector<Change>& changes) {
    // An exception before the commit rolls the batch back when this goes out of scope.
    DatabaseFile::Transaction transaction(_file);
    DatabaseFile::Statement set(_file, "INSERT OR REPLACE INTO store VALUES (?, ?)");
    DatabaseFile::Statement remove(_file, "DELETE FROM store WHERE key = ?");
    for (const auto& [key, value] : changes) {
      // A change without a value deletes its key.
      if (value) {
        set.run({key, *value});
      } else {
        remove.run({key});
      }
    }
    transaction.commit();
  }

  DatabaseFile _file;
  bool _failing = false;
};

}  // namespace

std::unique_ptr<StoreDevice> devices::database(const std::string& file) {
  return std::make_unique<Database>(file);
}
