/*
 * Keeps the players and their JSON documents in two SQLite tables. Statement prepares a query,
 * binds its values and finalizes it at the end of its scope, and the methods of Players each run
 * one or two of them. The constructor has to open the database and create the tables before
 * anything else can work.
 */
#include "server/Players.h"

#include <sqlite3.h>

#include <initializer_list>
#include <stdexcept>
#include <variant>

namespace {

// One SQL statement with its values.
class Statement {
 public:
  Statement(sqlite3* database, const char* sql,
            std::initializer_list<std::variant<int, std::string>> values = {}) {
    if (sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr) != SQLITE_OK)
      throw std::runtime_error(sqlite3_errmsg(database));
    int place = 0;
    for (const auto& value : values) {
      ++place;
      if (const auto* text = std::get_if<std::string>(&value)) {
        // SQLite makes its own copy of the text. The strings in the initializer list die once the
        // constructor call ends, but login() and read() step their statements later.
        sqlite3_bind_text(_statement, place, text->data(), static_cast<int>(text->size()), SQLITE_TRANSIENT);
      } else {
        sqlite3_bind_int(_statement, place, std::get<int>(value));
      }
    }
  }
  ~Statement() { sqlite3_finalize(_statement); }
  // A copy would finalize the same statement twice.
  Statement(const Statement&) = delete;

  // False when there is no further row.
  bool step() {
    const int result = sqlite3_step(_statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE)
      throw std::runtime_error(sqlite3_errmsg(sqlite3_db_handle(_statement)));
    return result == SQLITE_ROW;
  }
  int integer() const { return sqlite3_column_int(_statement, 0); }
  std::string text() const {
    // The column is null for an SQL NULL, and its memory belongs to the statement, so the text is
    // copied out.
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, 0));
    return text ? text : "";
  }

 private:
  sqlite3_stmt* _statement = nullptr;
};

}  // namespace

void Players::Close::operator()(sqlite3* database) const {
  sqlite3_close(database);
}

Players::Players(const std::string& file) {
  sqlite3* database = nullptr;
  const int result = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &database);
  // SQLite usually hands out a handle even when opening fails, so it is owned before the check and
  // closed if that throws.
  _database.reset(database);
  if (result != SQLITE_OK) throw std::runtime_error("The server can't open its players: " + file);
  sqlite3_busy_timeout(database, 5000);
  // Safe against the end of the process, and without waiting for the disk at every request.
  Statement(database, "PRAGMA journal_mode = WAL").step();
  Statement(database, "PRAGMA synchronous = NORMAL").step();
  // SQLite numbers the rows from 1, which leaves 0 free to mean that there is no such player.
  Statement(database, "CREATE TABLE IF NOT EXISTS player (idx INTEGER PRIMARY KEY, userId TEXT UNIQUE)")
      .step();
  Statement(database,
            "CREATE TABLE IF NOT EXISTS document (player INTEGER, feature TEXT, json TEXT, "
            "PRIMARY KEY (player, feature))")
      .step();
}

int Players::login(const std::string& userId) {
  // For a known id the UNIQUE column turns this into nothing, so the player keeps his number.
  Statement(_database.get(), "INSERT OR IGNORE INTO player (userId) VALUES (?)", {userId}).step();
  Statement player(_database.get(), "SELECT idx FROM player WHERE userId = ?", {userId});
  return player.step() ? player.integer() : 0;
}

void Players::forget(int player) {
  // SQLite may give a deleted highest number to the next new player, who would then inherit any
  // documents left here.
  Statement(_database.get(), "DELETE FROM document WHERE player = ?", {player}).step();
  Statement(_database.get(), "DELETE FROM player WHERE idx = ?", {player}).step();
}

Json Players::read(int player, const std::string& feature) {
  Statement document(_database.get(), "SELECT json FROM document WHERE player = ? AND feature = ?",
                     {player, feature});
  return document.step() ? Json::parse(document.text()) : Json();
}

void Players::write(int player, const std::string& feature, const JsonText& document) {
  Statement(_database.get(), "INSERT OR REPLACE INTO document VALUES (?, ?, ?)",
            {player, feature, document.text()})
      .step();
}
