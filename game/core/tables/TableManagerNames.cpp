// The names of the tables, which the tool that packs them needs too.

#include <algorithm>
#include <cctype>
#include <magic_enum.hpp>

#include "game/core/tables/TableManager.h"

std::string TableManager::getTableName(E_TABLE table) {
  std::string name(magic_enum::enum_name(table));
  if (name.empty()) return "";
  std::transform(name.begin(), name.end(), name.begin(),
                 [](unsigned char letter) { return std::tolower(letter); });
  return "info_" + name;
}
