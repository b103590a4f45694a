#include "server/base/Players.h"

#include <sqlite3.h>

#include <initializer_list>
#include <set>
#include <stdexcept>
#include <variant>

#include "engine/app/Engine.h"
#include "engine/device/DamagedDatabase.h"

namespace {

class DatabaseError : public std::runtime_error {
 public:
  explicit DatabaseError(sqlite3* database)
      : std::runtime_error(sqlite3_errmsg(database)), _code(sqlite3_errcode(database)) {}

  // A lock, a full disk or a file that can't be opened says nothing about what is in it.
  bool isDamage() const {
    return _code != SQLITE_BUSY && _code != SQLITE_LOCKED && _code != SQLITE_FULL && _code != SQLITE_CANTOPEN;
  }

 private:
  int _code;
};

// One SQL statement with its values.
class Statement {
 public:
  Statement(sqlite3* database, const char* sql,
            std::initializer_list<std::variant<int, std::string>> values = {}) {
    if (sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr) != SQLITE_OK)
      throw DatabaseError(database);
    int place = 0;
    for (const auto& value : values) {
      ++place;
      if (const auto* text = std::get_if<std::string>(&value)) {
        sqlite3_bind_text(_statement, place, text->data(), static_cast<int>(text->size()), SQLITE_TRANSIENT);
      } else {
        sqlite3_bind_int(_statement, place, std::get<int>(value));
      }
    }
  }
  ~Statement() { sqlite3_finalize(_statement); }
  Statement(const Statement&) = delete;

  // False when there is no further row.
  bool step() {
    const int result = sqlite3_step(_statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) throw DatabaseError(sqlite3_db_handle(_statement));
    return result == SQLITE_ROW;
  }
  int integer(int column = 0) const { return sqlite3_column_int(_statement, column); }
  std::string text(int column = 0) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
    return text ? text : "";
  }

 private:
  sqlite3_stmt* _statement = nullptr;
};

constexpr const char* allPlayers = "SELECT idx, userId FROM player";
constexpr const char* allDocuments = "SELECT player, feature, json FROM document";
constexpr const char* addPlayer = "INSERT OR REPLACE INTO player VALUES (?, ?)";
constexpr const char* addDocument = "INSERT OR REPLACE INTO document VALUES (?, ?, ?)";

// A row of either table.
struct Row {
  int player;
  std::string name;
  std::string json;
};

// The rows up to the first that is damaged.
std::vector<Row> readableRows(sqlite3* database, const char* sql) {
  std::vector<Row> rows;
  try {
    for (Statement all(database, sql); all.step();)
      rows.push_back({all.integer(0), all.text(1), all.text(2)});
  } catch (const DatabaseError&) {
  }
  return rows;
}

}  // namespace

// --- The file -----------------------------------------------------------------------------------

void Players::Close::operator()(sqlite3* database) const {
  sqlite3_close(database);
}

Players::Players(const std::string& file) {
  try {
    open(file);
    check();
  } catch (const DatabaseError& error) {
    if (!error.isDamage()) throw;
    Engine::log("server", file + " is damaged and is put aside");
    rescue(file);
  }
}

void Players::open(const std::string& file) {
  sqlite3* database = nullptr;
  const int result = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &database);
  _database.reset(database);
  if (result != SQLITE_OK) throw std::runtime_error("The server can't open its players: " + file);
  sqlite3_busy_timeout(database, 5000);
  // Safe against the end of the process, and without waiting for the disk at every request.
  Statement(database, "PRAGMA journal_mode = WAL").step();
  Statement(database, "PRAGMA synchronous = NORMAL").step();
  Statement(database,
            "CREATE TABLE IF NOT EXISTS player (idx INTEGER PRIMARY KEY AUTOINCREMENT, userId TEXT UNIQUE)")
      .step();
  Statement(database,
            "CREATE TABLE IF NOT EXISTS document (player INTEGER, feature TEXT, json TEXT, "
            "PRIMARY KEY (player, feature))")
      .step();
}

void Players::check() {
  // The damage may have hit the names of the columns, or only what a write needs; this write is taken back.
  const Transaction trial(*this);
  write(login(""), "", JsonText::object());
  for (const char* sql : {allPlayers, allDocuments}) Statement(_database.get(), sql).step();
  Statement verdict(_database.get(), "PRAGMA integrity_check(1)");
  if (!verdict.step() || verdict.text() != "ok") throw DatabaseError(_database.get());
}

void Players::rescue(const std::string& file) {
  // With this switch the library reads on past a damaged description of the tables.
  sqlite3_exec(_database.get(), "PRAGMA writable_schema = ON", nullptr, nullptr, nullptr);
  const std::vector<Row> players = readableRows(_database.get(), allPlayers);
  const std::vector<Row> documents = readableRows(_database.get(), allDocuments);
  _database.reset();
  if (!putDatabaseAside(file))
    throw std::runtime_error("The server can't put the damaged " + file + " aside");
  open(file);
  Transaction transaction(*this);
  std::set<int> known;
  for (const Row& row : players) {
    Statement(_database.get(), addPlayer, {row.player, row.name}).step();
    known.insert(row.player);
  }
  for (const Row& row : documents) {
    // The number of a lost player will be given again, and his documents must not go with it.
    const bool hasOwner = row.player < 0 || known.contains(row.player);
    if (hasOwner && Json::parse(row.json))
      Statement(_database.get(), addDocument, {row.player, row.name, row.json}).step();
  }
  transaction.commit();
}

Players::Transaction::Transaction(Players& players) : _database(players._database.get()) {
  Statement(_database, "BEGIN IMMEDIATE").step();
}

Players::Transaction::~Transaction() {
  if (!sqlite3_get_autocommit(_database)) sqlite3_exec(_database, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Players::Transaction::commit() {
  Statement(_database, "COMMIT").step();
}

// --- Players ------------------------------------------------------------------------------------

int Players::login(const std::string& userId) {
  if (const int known = find(userId)) return known;
  Statement(_database.get(), "INSERT INTO player (userId) VALUES (?)", {userId}).step();
  return find(userId);
}

int Players::find(const std::string& userId) {
  Statement player(_database.get(), "SELECT idx FROM player WHERE userId = ?", {userId});
  return player.step() ? player.integer() : 0;
}

std::string Players::userIdOf(int player) {
  Statement id(_database.get(), "SELECT userId FROM player WHERE idx = ?", {player});
  return id.step() ? id.text() : "";
}

void Players::setUserId(int player, const std::string& userId) {
  Statement(_database.get(), "UPDATE player SET userId = ? WHERE idx = ?", {userId, player}).step();
}

std::vector<int> Players::all() {
  std::vector<int> players;
  for (Statement all(_database.get(), "SELECT idx FROM player ORDER BY idx"); all.step();)
    players.push_back(all.integer());
  return players;
}

void Players::forget(int player) {
  Statement(_database.get(), "DELETE FROM document WHERE player = ?", {player}).step();
  Statement(_database.get(), "DELETE FROM player WHERE idx = ?", {player}).step();
}

// --- Documents ----------------------------------------------------------------------------------

std::string Players::readText(int player, const std::string& feature) {
  Statement document(_database.get(), "SELECT json FROM document WHERE player = ? AND feature = ?",
                     {player, feature});
  return document.step() ? document.text() : "";
}

void Players::write(int player, const std::string& feature, const JsonText& document) {
  Statement(_database.get(), addDocument, {player, feature, document.text()}).step();
}

std::vector<std::string> Players::featuresOf(int player) {
  std::vector<std::string> features;
  for (Statement all(_database.get(), "SELECT feature FROM document WHERE player = ?", {player}); all.step();)
    features.push_back(all.text());
  return features;
}
