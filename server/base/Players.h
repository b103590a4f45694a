#pragma once

#include <string>
#include <vector>

#include "engine/device/DatabaseFile.h"
#include "game/core/Json.h"
#include "game/core/JsonText.h"

// What the server remembers of each player: one JSON document for each feature, in one database file. Every
// call throws when the file fails it. Handlers reach the documents through their Call.
class Players {
 public:
  // Owns the documents that belong to all together.
  static constexpr int everybody = -1;

  // All changes during its life take effect together with `commit`, or not at all.
  class Transaction : public DatabaseFile::Transaction {
   public:
    explicit Transaction(Players& players) : DatabaseFile::Transaction(players._file) {}
  };

  // Without a file name, all is forgotten at the end.
  explicit Players(const std::string& file);

  // The number of the player with this id of the games service; a new one at the first time. No number is
  // given twice.
  int login(const std::string& userId);
  // The same without making a new player: 0 for an unknown id.
  int find(const std::string& userId);
  // "" for an unknown number.
  std::string userIdOf(int player);
  // Gives the player another id, which nobody else may have.
  void setUserId(int player, const std::string& userId);
  // The numbers of all players, the oldest first.
  std::vector<int> all();
  // Deletes the player with all his documents.
  void forget(int player);

  // Missing, or "", when the feature has saved nothing for the player.
  Json read(int player, const std::string& feature) { return Json::parse(readText(player, feature)); }
  std::string readText(int player, const std::string& feature);
  void write(int player, const std::string& feature, const JsonText& document);
  // The features that remember something of the player.
  std::vector<std::string> featuresOf(int player);

 private:
  DatabaseFile _file;
};
