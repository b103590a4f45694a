/*
 * Turns each call into one or more short SQL statements on the database file. A login number from
 * the `player` table is the key under which `document` keeps the texts of that player, one row for
 * each feature. Reading methods take the result of `step()` as the sign that a row was found, and
 * give 0 or "" otherwise. Nothing is cached here, so a call sees what earlier calls have written.
 */
#include "server/base/Players.h"

namespace {

using Statement = DatabaseFile::Statement;

// The rest of the class relies on these keys: `userId` is unique, and the pair of player and
// feature lets a write replace the old row. AUTOINCREMENT keeps the number of a deleted player
// from being used again. In `afterLoss`, AND binds before OR, so broken JSON goes whoever owns it,
// while the test for a missing player spares the owner -1, `everybody`.
constexpr DatabaseFile::Content content = {
    .tables = R"(
      CREATE TABLE IF NOT EXISTS player (idx INTEGER PRIMARY KEY AUTOINCREMENT, userId TEXT UNIQUE);
      CREATE TABLE IF NOT EXISTS document (player INTEGER, feature TEXT, json TEXT, PRIMARY KEY (player, feature)))",
    .trial = R"(
      SELECT idx, userId FROM player;
      SELECT player, feature, json FROM document;
      INSERT OR REPLACE INTO player (userId) VALUES ('');
      INSERT OR REPLACE INTO document VALUES (0, '', ''))",
    // The number of a lost player will be given again, and his documents must not go with it.
    .afterLoss = R"(
      DELETE FROM document WHERE json IS NULL OR NOT json_valid(json)
        OR player >= 0 AND player NOT IN (SELECT idx FROM player))",
};

}  // namespace

Players::Players(const std::string& file) : _file(file, content) {}

// --- Players ------------------------------------------------------------------------------------

int Players::login(const std::string& userId) {
  // Numbers begin with 1, so 0 can stand for an unknown id.
  if (const int known = find(userId)) return known;
  Statement(_file, "INSERT INTO player (userId) VALUES (?)", {userId}).step();
  return find(userId);
}

int Players::find(const std::string& userId) {
  Statement player(_file, "SELECT idx FROM player WHERE userId = ?", {userId});
  return player.step() ? player.integer() : 0;
}

std::string Players::userIdOf(int player) {
  Statement id(_file, "SELECT userId FROM player WHERE idx = ?", {player});
  return id.step() ? id.text() : "";
}

// An id that another player has breaks the UNIQUE rule of the table, and the statement fails. An
// unknown number changes no row.
void Players::setUserId(int player, const std::string& userId) {
  Statement(_file, "UPDATE player SET userId = ? WHERE idx = ?", {userId, player}).step();
}

std::vector<int> Players::all() {
  std::vector<int> players;
  for (Statement all(_file, "SELECT idx FROM player ORDER BY idx"); all.step();)
    players.push_back(all.integer());
  return players;
}

// The documents go first: if the second statement fails, a player without documents is left, not
// documents without a player.
void Players::forget(int player) {
  Statement(_file, "DELETE FROM document WHERE player = ?", {player}).step();
  Statement(_file, "DELETE FROM player WHERE idx = ?", {player}).step();
}

// --- Documents ----------------------------------------------------------------------------------

std::string Players::readText(int player, const std::string& feature) {
  Statement document(_file, "SELECT json FROM document WHERE player = ? AND feature = ?", {player, feature});
  return document.step() ? document.text() : "";
}

// The whole document is replaced; nothing is merged with the former text.
void Players::write(int player, const std::string& feature, const JsonText& document) {
  Statement(_file, "INSERT OR REPLACE INTO document VALUES (?, ?, ?)", {player, feature, document.text()})
      .step();
}

std::vector<std::string> Players::featuresOf(int player) {
  std::vector<std::string> features;
  for (Statement all(_file, "SELECT feature FROM document WHERE player = ?", {player}); all.step();)
    features.push_back(all.text());
  return features;
}
