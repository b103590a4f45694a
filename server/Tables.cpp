#include <algorithm>

#include "engine/files/Files.h"
#include "game/core/tables/TableManager.h"
#include "server/base/Call.h"

// Serves the tables that ship with the game, to games that miss some. An update installs its own by itself,
// and a game of another version keeps those that it was made for.
namespace {

std::string fileOf(const std::string& table) {
  return "DataServer/" + table + ".dat";
}

std::vector<std::string> allTables() {
  std::vector<std::string> tables;
  for (const Json table : Json::parse(Files::read("DataServer/versions.json")))
    tables.push_back(table["name"].toText());
  return tables;
}

JsonText describe(Call& call, const std::string& table) {
  return JsonText::object({{"tablename", table},
                           {"url", call.address + "/table/file/" + table},
                           {"size", Files::size(fileOf(table))}});
}

Answer list(Call& call) {
  JsonText missed = JsonText::list();
  if (call.number(0) != TableManager::shippedVersion) {
    for (const std::string& table : allTables()) missed.add(describe(call, table));
  }
  return JsonText::object({{"_version", TableManager::shippedVersion}, {"_tables", missed}});
}

// All languages stand in one table.
Answer language(Call& call) {
  return describe(call, "info_language_text");
}

Answer file(Call& call) {
  const std::vector<std::string> tables = allTables();
  const std::string& asked = call.values.at(0);
  if (std::find(tables.begin(), tables.end(), asked) == tables.end()) return {404, ""};
  return {200, Files::read(fileOf(asked))};
}

const Paths paths = {
    {"GET /table/v1/list/%d", list}, {"GET /table/v0/language/%s", language}, {"GET /table/file/%s", file}};

}  // namespace
