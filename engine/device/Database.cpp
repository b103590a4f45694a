#include <sqlite3.h>

#include <future>

#include "engine/app/Engine.h"
#include "engine/device/DamagedDatabase.h"
#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"

namespace {

using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

// Pages after which the write-ahead file moves into the database: 40 MB, ten minutes of play or more.
// The frame after that waits for the disk once.
constexpr int longLog = 10000;

// One table of texts. In write-ahead mode a transaction is on disk at once and in whole for everybody
// who opens the file after this process, however it ended.
class Database : public StoreDevice {
 public:
  explicit Database(const std::string& file) : _file(file) { open(); }

  ~Database() override { sqlite3_close_v2(_database); }

  bool load(const std::function<void(std::string, std::string)>& each) override {
    std::vector<Change> rows;
    const int result = read(rows);
    _isWhole = result == SQLITE_DONE;
    if (!_isWhole) log();
    // A damaged file is kept for a rescue; what could be read of it begins a new one. Any other problem,
    // such as a lock, may be gone with the next start; until then nothing is saved.
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_IOERR)
      _isWhole = putAside() && open() && save(rows);
    for (Change& row : rows) each(std::move(row.key), std::move(*row.value));
    return _isWhole;
  }

  bool write(const std::vector<Change>& changes) override { return _isWhole && save(changes); }

 private:
  bool save(const std::vector<Change>& changes) {
    const bool written = run("BEGIN IMMEDIATE") && writeAll(changes) && run("COMMIT");
    if (!written) {
      if (!_failing) log();
      if (!sqlite3_get_autocommit(_database)) run("ROLLBACK");
    }
    _failing = !written;
    return written;
  }

  bool open() {
    if (sqlite3_open(_file.c_str(), &_database) != SQLITE_OK) return false;
    sqlite3_busy_timeout(_database, 1000);  // for a second game on the same file
    sqlite3_wal_hook(_database, afterCommit, this);
    return run("PRAGMA journal_mode = WAL") && run("PRAGMA synchronous = NORMAL") &&
           run("CREATE TABLE IF NOT EXISTS store (key TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID");
  }

  // Gives back how the reading ended.
  int read(std::vector<Change>& rows) {
    const Statement all = prepare("SELECT key, value FROM store");
    if (!all) return sqlite3_errcode(_database);
    int result = sqlite3_step(all.get());
    for (; result == SQLITE_ROW; result = sqlite3_step(all.get()))
      rows.push_back({column(all, 0), column(all, 1)});
    return result;
  }

  bool putAside() {
    sqlite3_close(std::exchange(_database, nullptr));
    return putDatabaseAside(_file);
  }

  // That waits for the disk, so it happens beside the game.
  static int afterCommit(void* self, sqlite3*, const char*, int pages) {
    auto& database = *static_cast<Database*>(self);
    std::future<void>& tidying = database._tidying;
    const bool busy =
        tidying.valid() && tidying.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
    if (pages >= longLog && !busy) tidying = std::async(std::launch::async, tidy, database._file);
    return SQLITE_OK;
  }

  static void tidy(const std::string& file) {
    sqlite3* own = nullptr;
    if (sqlite3_open(file.c_str(), &own) == SQLITE_OK) sqlite3_wal_checkpoint(own, nullptr);
    sqlite3_close(own);
  }

  bool writeAll(const std::vector<Change>& changes) {
    const Statement set = prepare("INSERT OR REPLACE INTO store VALUES (?, ?)");
    const Statement remove = prepare("DELETE FROM store WHERE key = ?");
    if (!set || !remove) return false;
    for (const Change& change : changes) {
      sqlite3_stmt* statement = change.value ? set.get() : remove.get();
      bind(statement, 1, change.key);
      if (change.value) bind(statement, 2, *change.value);
      if (sqlite3_step(statement) != SQLITE_DONE) return false;
      sqlite3_reset(statement);
    }
    return true;
  }

  bool run(const char* command) {
    return sqlite3_exec(_database, command, nullptr, nullptr, nullptr) == SQLITE_OK;
  }

  Statement prepare(const char* command) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(_database, command, -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
  }

  static void bind(sqlite3_stmt* statement, int index, const std::string& text) {
    sqlite3_bind_text(statement, index, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
  }

  static std::string column(const Statement& row, int index) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row.get(), index));
    return std::string(text, static_cast<size_t>(sqlite3_column_bytes(row.get(), index)));
  }

  void log() { Engine::log("store", sqlite3_errmsg(_database)); }

  std::string _file;
  sqlite3* _database = nullptr;
  std::future<void> _tidying;
  bool _isWhole = false;  // nothing is written over what could not be read
  bool _failing = false;
};

}  // namespace

std::unique_ptr<StoreDevice> devices::database(const std::string& file) {
  return std::make_unique<Database>(file);
}
