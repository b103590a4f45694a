#include "engine/device/DatabaseFile.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>
#include <fstream>
#include <random>
#include <stdexcept>

#include "engine/app/Engine.h"

namespace {

// Pages after which the write-ahead file moves into the database: 40 MB, ten minutes of play or more.
constexpr int longLog = 10000;

// For another connection that writes, in milliseconds.
constexpr int longestWait = 1000;

// Safe against the end of the process, and without waiting for the disk at every commit.
constexpr const char* lazyWrites = "PRAGMA synchronous = NORMAL";

// Writes the file's first page as it is: nothing else sets this value.
constexpr const char* writeFirstPage = "PRAGMA application_id = 0;";

class Problem : public std::runtime_error {
 public:
  Problem(const std::string& file, int code, const std::string& reason)
      : std::runtime_error("Can't save in " + file + ": " + reason), _code(code & 0xFF) {}
  Problem(const std::string& file, sqlite3* database)
      : Problem(file, sqlite3_errcode(database), reasonOf(database)) {}

  // A full disk, a missing right, a lock or a lack of handles says nothing about what is in the file. An
  // error in a statement does: it doesn't find its table or column, which a sound file has.
  bool isDamage() const {
    return _code == SQLITE_CORRUPT || _code == SQLITE_NOTADB || _code == SQLITE_ERROR ||
           _code == SQLITE_CONSTRAINT || _code == SQLITE_MISMATCH || _code == SQLITE_TOOBIG;
  }

 private:
  // The player understands the system's own words for it best.
  static std::string reasonOf(sqlite3* database) {
    switch (sqlite3_errcode(database) & 0xFF) {
      case SQLITE_FULL:
        return std::strerror(ENOSPC);
      case SQLITE_READONLY:
        return std::strerror(EACCES);
      case SQLITE_IOERR:
      case SQLITE_CANTOPEN:
        if (const int error = sqlite3_system_errno(database)) return std::strerror(error);
    }
    return sqlite3_errmsg(database);
  }

  int _code;
};

// What is left of a log would go into the next file of this name.
void removeLog(const std::string& file) {
  for (const char* part : {"-wal", "-shm"}) std::remove((file + part).c_str());
}

void removeWithLog(const std::string& file) {
  removeLog(file);
  std::remove(file.c_str());
}

// Copies a file, and waits until the disk has it.
std::error_code copyToDisk(const std::string& from, const std::string& to) {
  std::error_code error;
  std::filesystem::copy_file(from, to, error);
  const int copy = open(to.c_str(), O_RDONLY | O_CLOEXEC);
  if (!error && fsync(copy) != 0) error.assign(errno, std::generic_category());
  close(copy);
  return error;
}

// Copies the file and its write-ahead log, unless they are missing or empty, to names that are free: what was
// put aside earlier may be worth more.
void keepCopy(const std::string& file, const std::string& ending) {
  using std::filesystem::exists, std::filesystem::is_empty;
  std::string kept = file + ending;
  for (int i = 2; exists(kept) || exists(kept + "-wal"); ++i) kept = file + ending + std::to_string(i);
  std::error_code error;
  for (const char* part : {"-wal", ""}) {
    if (!error && exists(file + part) && !is_empty(file + part)) error = copyToDisk(file + part, kept + part);
  }
  if (error) {
    removeWithLog(kept);
    throw Problem(kept, SQLITE_IOERR, error.message());
  }
}

// The four bytes there; 0 where the file has ended.
uint32_t numberAt(std::ifstream& file, std::streamoff place) {
  unsigned char bytes[4] = {};
  file.clear();
  file.seekg(place);
  file.read(reinterpret_cast<char*>(bytes), sizeof bytes);
  return uint32_t{bytes[0]} << 24 | bytes[1] << 16 | bytes[2] << 8 | bytes[3];
}

// Whether the log goes on from another file than the one beside it, such as a backup that was put back. The
// library would mix them. So the first page of a file holds a number that `tidy` changes, and the log has
// copies of that page with every number that its own file can have. 0 is that of versions which gave none.
bool hasForeignLog(const std::string& path) {
  std::ifstream file(path, std::ios::binary), log(path + "-wal", std::ios::binary);
  constexpr std::streamoff numberInPage = 60, logHeader = 32, frameHeader = 24;
  const std::streamoff size = log.seekg(0, std::ios::end).tellg();
  const uint32_t number = numberAt(file, numberInPage), pageSize = numberAt(log, 8), salt = numberAt(log, 16);
  // A disk that fails says nothing about the file.
  if (file.bad()) return false;
  bool isForeign = false;
  // A kill may have cut off the last page.
  for (std::streamoff frame = logHeader; frame + frameHeader + pageSize <= size;
       frame += frameHeader + pageSize) {
    // What follows is left of an earlier log.
    if (numberAt(log, frame + 8) != salt) break;
    if (numberAt(log, frame) != 1) continue;
    const uint32_t known = numberAt(log, frame + frameHeader + numberInPage);
    if (known == number) return false;
    isForeign = isForeign || known != 0;
  }
  return isForeign;
}

// Moves the log into the file, which gets a new number by that. Wherever this is cut off, the log has the
// number of its file: it gets first the old one, then the new one, with which the next log also begins.
void tidy(sqlite3* database) {
  const std::string number = std::to_string(std::random_device()() >> 1 | 1);
  const std::string setNumber = "PRAGMA user_version = " + number + ";";
  const std::string steps = std::string("PRAGMA wal_autocheckpoint = 0;") + writeFirstPage + setNumber +
                            "PRAGMA wal_checkpoint;" + setNumber;
  sqlite3_exec(database, steps.c_str(), nullptr, nullptr, nullptr);
}

// The same beside the game, since it waits for the disk.
void tidyFile(const std::string& file) {
  sqlite3* own = nullptr;
  if (sqlite3_open(file.c_str(), &own) == SQLITE_OK) {
    sqlite3_busy_timeout(own, longestWait);
    sqlite3_exec(own, lazyWrites, nullptr, nullptr, nullptr);
    tidy(own);
  }
  sqlite3_close(own);
}

}  // namespace

// --- Opening ------------------------------------------------------------------------------------

DatabaseFile::DatabaseFile(std::string file, const Content& content) : _file(std::move(file)) {
  // A disk that fails for a moment looks like damage too, but not twice.
  if (isDamaged(content) && isDamaged(content)) {
    rescue(content);
    open(content);
    Engine::log("store", _file + " was damaged and is put aside");
  }
  // From now on, no earlier copy of the file passes for the one that the log goes on from.
  tidy(_database.get());
  sqlite3_wal_hook(_database.get(), afterCommit, this);
}

void DatabaseFile::Close::operator()(sqlite3* database) const {
  sqlite3_close(database);
}

bool DatabaseFile::isDamaged(const Content& content) {
  try {
    open(content);
    return false;
  } catch (const Problem& problem) {
    if (!problem.isDamage()) throw;
    return true;
  }
}

void DatabaseFile::open(const Content& content) {
  // The log that SQLite makes beside a read-only file stays read-only, also when the file is no longer.
  if (access(_file.c_str(), W_OK) != 0 && errno != ENOENT)
    throw Problem(_file, SQLITE_READONLY, std::strerror(errno));
  if (hasForeignLog(_file)) {
    keepCopy(_file, ".found");
    removeLog(_file);
    Engine::log("store", _file + " is another file than the one that was last used; its log is put aside");
  }
  sqlite3* database = nullptr;
  const int result = sqlite3_open(_file.empty() ? ":memory:" : _file.c_str(), &database);
  _database.reset(database);
  if (result != SQLITE_OK) throw Problem(_file, database);
  sqlite3_busy_timeout(database, longestWait);
  // A damaged file is kept as it was found, so nothing is written before all is known to be sound.
  sqlite3_db_config(database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
  {
    // The damage may have hit the names of the columns, or only what a write needs.
    const Transaction trial(*this);
    run(content.tables);
    run(content.trial);
  }
  if (Statement verdict(*this, "PRAGMA integrity_check(1)"); !verdict.step() || verdict.text() != "ok")
    throw Problem(_file, SQLITE_CORRUPT, "it is damaged");
  run("PRAGMA journal_mode = WAL");
  run(lazyWrites);
  run(content.tables);
  // This goes to the disk even where it changes nothing, and fails when that is full.
  run(writeFirstPage);
  sqlite3_db_config(database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
}

// The new file is whole before it takes the place of the damaged one, and that is kept whole before it goes.
void DatabaseFile::rescue(const Content& content) {
  const std::string fresh = _file + ".new";
  removeWithLog(fresh);
  try {
    {
      DatabaseFile target(fresh, content);
      // All that is committed is then in this one file, and on the disk.
      target.run("PRAGMA journal_mode = MEMORY");
      copyReadableRows(target);
      target.run(content.afterLoss);
    }
    _database = nullptr;
    keepCopy(_file, ".damaged");
    removeLog(_file);
    std::filesystem::rename(fresh, _file);
  } catch (...) {
    removeWithLog(fresh);
    throw;
  }
}

void DatabaseFile::copyReadableRows(DatabaseFile& target) {
  // With this switch the library reads on past a damaged description of the tables.
  sqlite3_exec(_database.get(), "PRAGMA writable_schema = ON", nullptr, nullptr, nullptr);
  Transaction copying(target);
  Statement tables(target,
                   "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
  while (tables.step()) copyReadableRows(target, tables.text());
  copying.commit();
}

// Up to the first row that is damaged.
void DatabaseFile::copyReadableRows(DatabaseFile& target, const std::string& table) {
  const Statement columns(target, "SELECT * FROM " + table);
  std::string places = "?";
  for (int i = 1; i < sqlite3_column_count(columns._statement.get()); ++i) places += ", ?";
  Statement add(target, "INSERT OR IGNORE INTO " + table + " VALUES (" + places + ")");
  sqlite3_stmt* row = add._statement.get();
  try {
    for (Statement rows(*this, "SELECT * FROM " + table); rows.step(); sqlite3_reset(row)) {
      for (int i = 0; i < sqlite3_bind_parameter_count(row); ++i)
        sqlite3_bind_value(row, i + 1, sqlite3_column_value(rows._statement.get(), i));
      add.step();
    }
  } catch (const Problem& problem) {
    if (!problem.isDamage()) throw;
  }
}

// --- Use ----------------------------------------------------------------------------------------

void DatabaseFile::run(const char* sql) {
  if (sqlite3_exec(_database.get(), sql, nullptr, nullptr, nullptr) != SQLITE_OK)
    throw Problem(_file, _database.get());
}

int DatabaseFile::afterCommit(void* self, sqlite3*, const char*, int pages) {
  auto& file = *static_cast<DatabaseFile*>(self);
  std::future<void>& tidying = file._tidying;
  const bool busy =
      tidying.valid() && tidying.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
  // Where the system refuses a thread, this only puts the work off, and the next commit tries again.
  if (pages >= longLog && !busy) tidying = std::async(tidyFile, file._file);
  return SQLITE_OK;
}

DatabaseFile::Transaction::Transaction(DatabaseFile& file) : _file(file) {
  _file.run("BEGIN IMMEDIATE");
}

DatabaseFile::Transaction::~Transaction() {
  sqlite3* database = _file._database.get();
  if (!sqlite3_get_autocommit(database)) sqlite3_exec(database, "ROLLBACK", nullptr, nullptr, nullptr);
}

void DatabaseFile::Transaction::commit() {
  _file.run("COMMIT");
}

DatabaseFile::Statement::Statement(DatabaseFile& file, const std::string& sql,
                                   std::initializer_list<Value> values)
    : _file(file) {
  sqlite3_stmt* statement = nullptr;
  const int result = sqlite3_prepare_v2(file._database.get(), sql.c_str(), -1, &statement, nullptr);
  _statement.reset(statement);
  if (result != SQLITE_OK) throw Problem(file._file, file._database.get());
  bind(values);
}

void DatabaseFile::Statement::Close::operator()(sqlite3_stmt* statement) const {
  sqlite3_finalize(statement);
}

void DatabaseFile::Statement::bind(std::initializer_list<Value> values) {
  int place = 0;
  for (const Value& value : values) {
    ++place;
    if (const auto* text = std::get_if<std::string_view>(&value)) {
      sqlite3_bind_text(_statement.get(), place, text->data(), static_cast<int>(text->size()),
                        SQLITE_TRANSIENT);
    } else {
      sqlite3_bind_int(_statement.get(), place, std::get<int>(value));
    }
  }
}

bool DatabaseFile::Statement::step() {
  const int result = sqlite3_step(_statement.get());
  if (result != SQLITE_ROW && result != SQLITE_DONE) throw Problem(_file._file, _file._database.get());
  return result == SQLITE_ROW;
}

void DatabaseFile::Statement::run(std::initializer_list<Value> values) {
  bind(values);
  while (step()) continue;
  sqlite3_reset(_statement.get());
}

int DatabaseFile::Statement::integer(int column) const {
  return sqlite3_column_int(_statement.get(), column);
}

std::string DatabaseFile::Statement::text(int column) const {
  const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement.get(), column));
  return {text ? text : "", static_cast<size_t>(sqlite3_column_bytes(_statement.get(), column))};
}
