#pragma once

#include <string>

#include "engine/files/Files.h"
#include "game/core/JsonText.h"
#include "game/core/TovAes256.h"
#include "game/core/tables/TableManager.h"

namespace give {

// The rows as JSON text take the place of a table. False when they couldn't be written.
inline bool table(E_TABLE table, const std::string& rows) {
  const std::string file = TableManager::getTableFileName(TableManager::getTableName(table));
  Files::makeFolder("Download/Data");
  return Files::write("Download/Data/" + file, TovAes256::Encrypt(rows));
}

}  // namespace give
