#pragma once

#include <memory>
#include <string>

#include "game/core/Json.h"
#include "game/core/JsonText.h"

struct sqlite3;

// What the server remembers of each player: one JSON document for each feature, in one database file.
class Players {
 public:
  // Without a file name, all is forgotten at the end.
  explicit Players(const std::string& file);

  // The number of the player with this id of the games service; a new one at the first time.
  int login(const std::string& userId);
  // With all that is known of the player.
  void forget(int player);

  // Missing when the feature has saved nothing for the player.
  Json read(int player, const std::string& feature);
  void write(int player, const std::string& feature, const JsonText& document);

 private:
  struct Close {
    void operator()(sqlite3* database) const;
  };
  std::unique_ptr<sqlite3, Close> _database;
};
