#include "engine/files/Files.h"
#include "server/base/Call.h"

// Serves the tables that ship with the game. The build raises a table's version when it has changed, so a
// game that was installed before loads just what is new.
namespace {

struct Table {
  std::string name;
  int version;
};

std::string fileOf(const std::string& table) {
  return "DataServer/" + table + ".dat";
}

std::vector<Table> allTables() {
  std::vector<Table> tables;
  for (const Json table : Json::parse(Files::read("DataServer/versions.json")))
    tables.push_back({table["name"].toText(), table["version"].toInt()});
  return tables;
}

JsonText describe(Call& call, const std::string& table) {
  return JsonText::object({{"tablename", table},
                           {"url", call.address + "/table/file/" + table},
                           {"size", Files::size(fileOf(table))}});
}

Answer list(Call& call) {
  const std::vector<Table> all = allTables();
  int newest = 0;
  for (const Table& table : all) newest = std::max(newest, table.version);
  // A version that never was means that the package has been built from the start again.
  const int known = call.number(0) > newest ? 0 : call.number(0);
  JsonText changed = JsonText::list();
  for (const Table& table : all) {
    if (table.version > known) changed.add(describe(call, table.name));
  }
  return JsonText::object({{"_version", newest}, {"_tables", changed}});
}

// All languages stand in one table.
Answer language(Call& call) {
  return describe(call, "info_language_text");
}

Answer file(Call& call) {
  for (const Table& table : allTables()) {
    if (table.name == call.values.at(0)) return {200, Files::read(fileOf(table.name))};
  }
  return {404, ""};
}

const Paths paths = {
    {"GET /table/v1/list/%d", list}, {"GET /table/v0/language/%s", language}, {"GET /table/file/%s", file}};

}  // namespace
