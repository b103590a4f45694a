#include <sqlite3.h>

#include <future>

#include "engine/app/Engine.h"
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
  explicit Database(const std::string& file) : _file(file) {
    if (open()) return;
    log();
    const int problem = sqlite3_errcode(_database);
    if (problem != SQLITE_NOTADB && problem != SQLITE_CORRUPT) return;
    // A damaged file is kept for a rescue; the game must be able to save all the same.
    sqlite3_close(_database);
    for (const std::string part : {"", "-wal"}) {
      std::rename((file + part).c_str(), (file + ".damaged" + part).c_str());
    }
    if (!open()) log();
  }

  ~Database() override { sqlite3_close_v2(_database); }

  void load(const std::function<void(std::string, std::string)>& each) override {
    const Statement rows = prepare("SELECT key, value FROM store");
    while (rows && sqlite3_step(rows.get()) == SQLITE_ROW) each(column(rows, 0), column(rows, 1));
    if (sqlite3_errcode(_database) != SQLITE_DONE) log();
  }

  bool write(const std::vector<Change>& changes) override {
    const bool written = run("BEGIN IMMEDIATE") && writeAll(changes) && run("COMMIT");
    if (!written) {
      if (!_failing) log();
      if (!sqlite3_get_autocommit(_database)) run("ROLLBACK");
    }
    _failing = !written;
    return written;
  }

 private:
  bool open() {
    if (sqlite3_open(_file.c_str(), &_database) != SQLITE_OK) return false;
    sqlite3_busy_timeout(_database, 1000);  // for a second game on the same file
    sqlite3_wal_hook(_database, afterCommit, this);
    return run("PRAGMA journal_mode = WAL") && run("PRAGMA synchronous = NORMAL") &&
           run("CREATE TABLE IF NOT EXISTS store (key TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID");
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
  bool _failing = false;
};

}  // namespace

std::unique_ptr<StoreDevice> devices::database(const std::string& file) {
  return std::make_unique<Database>(file);
}
