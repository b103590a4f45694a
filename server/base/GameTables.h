#pragma once

#include <map>
#include <string>

#include "game/core/Json.h"
#include "game/core/tables/E_TABLE.h"

// The tables that ship with the game, by which the server prices and pays. Each is read once.
class GameTables {
 public:
  // A list; missing when the table is.
  const Json& rows(E_TABLE table);
  // The first row with that number in the column; missing when there is none.
  Json row(E_TABLE table, int number, const std::string& column = "idx");
  // The row of a game parameter, with "value_integer", "value_double" or "value_string".
  Json parameter(const std::string& key);
  // The number that a feature's table of settings has under a key; 0 when it has none.
  int setting(E_TABLE table, const std::string& key);
  // A JSON file of the package that only the server reads.
  const Json& file(const std::string& path);

 private:
  std::map<E_TABLE, Json> _read;
  std::map<std::string, Json> _files;
};
