#pragma once

#include "engine/files/Files.h"
#include "game/core/TovAes256.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "server/base/Document.h"

// Gives the player what premium skins would, for the tests of other features.
namespace give {

// Puts a skin without a bonus of its own into the table, in the place of any with that number.
inline void knownSkin(int number, const std::string& nameKey) {
  Document rows = Document::parse(TableManager::getInstance()->getTableData(E_TABLE::SKIN_LIST));
  std::erase_if(rows.list(), [number](Document& row) { return row["idx"].toInt() == number; });
  rows.push(JsonText::object({{"idx", number}, {"name_key", nameKey}}));
  Files::makeFolder("Download/Data");
  Files::write(
      "Download/Data/" + TableManager::getTableFileName(TableManager::getTableName(E_TABLE::SKIN_LIST)),
      TovAes256::Encrypt(rows.json().text()));
  CostumeSkinManager::getInstance()->setLoadSkinList();
}

// Such a skin, owned on the device alone: it multiplies the damage by 2.5.
inline void ownedSkin(int number) {
  knownSkin(number, "");
  CostumeSkinManager::getInstance()->setCostumeSkinBuy(number);
}

}  // namespace give
