/*
 * Loads tables and files on first use and keeps them in maps, so that the references it returns
 * stay valid as others are added. Lookups walk the rows in order and take the first match.
 */
#include "server/base/GameTables.h"

#include "engine/files/Files.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/TableManager.h"

const Json& GameTables::rows(E_TABLE table) {
  const auto [entry, isNew] = _read.try_emplace(table);
  // The entry exists before the file is read, so a table that came out missing is not tried again
  // either.
  if (isNew) {
    const std::string file = "DataServer/" + TableManager::getTableName(table) + ".dat";
    entry->second = Json::parse(TovAes256::Decrypt(Files::read(file)));
  }
  return entry->second;
}

Json GameTables::row(E_TABLE table, int number, const std::string& column) {
  for (const Json row : rows(table)) {
    // The first test keeps a row without the column from matching the number 0.
    if (row[column] && row[column].toInt() == number) return row;
  }
  return {};
}

Json GameTables::parameter(const std::string& key) {
  for (const Json row : rows(E_TABLE::PARAMETER)) {
    if (row["key"].toText() == key) return row;
  }
  return {};
}

int GameTables::setting(E_TABLE table, const std::string& key) {
  for (const Json row : rows(table)) {
    if (row["key"].toText() == key) return TovUtils::toInt(row["value"].toText());
  }
  return 0;
}

const Json& GameTables::file(const std::string& path) {
  const auto [entry, isNew] = _files.try_emplace(path);
  if (isNew) entry->second = Json::parse(Files::read(path));
  return entry->second;
}
