/*
 * Keeps each table as two files of equal content in the download folder, a live one and a backup,
 * and reads rows from the live one. init must come first, since it sets the folder that the paths
 * begin with. setLoad then copies in shipped tables where needed and compares the sizes of each
 * pair. If one pair does not match, the stored version becomes 0.
 */
#include "game/core/tables/TableManager.h"

#include <algorithm>
#include <magic_enum.hpp>
#include <utility>

#include "engine/files/Files.h"
#include "engine/store/Store.h"
#include "game/core/TovAes256.h"
#include "game/shell/platform/TovNative.h"

namespace {

constexpr const char* versionKey = "table_version_live";
constexpr const char* developmentVersionKey = "table_version_dev";

// Says what the shipped tables hold. A copy lies beside those that were installed.
constexpr const char* contentFile = "versions.json";

// Ciphers hold slashes, file names must not.
std::string fileName(const std::string& text) {
  std::string name = TovAes256::Encrypt(text);
  std::replace(name.begin(), name.end(), '/', '%');
  return name + ".dat";
}

}  // namespace

bool TableManager::init() {
  _folder = Files::writableFolder() + "Download/Data/";
  Files::makeFolder(_folder);
  return true;
}

std::optional<std::vector<Json>> TableManager::getRows(E_TABLE table, bool ofAllVersions) {
  const Json parsed = Json::parse(getTableData(table));
  // An empty list still gives an empty vector, which callers can tell from a broken table.
  if (!parsed.isList()) return std::nullopt;
  std::vector<Json> rows;
  rows.reserve(parsed.size());
  for (const Json row : parsed) {
    if (ofAllVersions || TovNative::IsLessThanCurrVersion(row["version"].toText())) rows.push_back(row);
  }
  return rows;
}

std::string TableManager::getTableData(E_TABLE table) {
  const std::string name = getTableName(table);
  return name.empty() ? "" : TovAes256::Decrypt(Files::read(livePath(name)));
}

std::string TableManager::getTableFileName(const std::string& name) {
  return name.empty() ? "" : fileName(name);
}

std::string TableManager::getTableFileNameTemp(const std::string& name) {
  return name.empty() ? "" : fileName("temp_" + name);
}

void TableManager::setLoad() {
  const std::string shippedContent = Files::read(std::string("DataServer/") + contentFile);
  if (Files::read(_folder + contentFile) != shippedContent) _isVersionNew = true;
  const auto tables = magic_enum::enum_values<E_TABLE>();
  bool isComplete = true;
  for (const E_TABLE table : tables) {
    const std::string name = getTableName(table);
    // install stands before the && so that it runs for the remaining tables even after one has
    // failed.
    if (_isVersionNew || !Files::exists(livePath(name))) isComplete = install(name) && isComplete;
  }
  if (std::exchange(_isVersionNew, false)) {
    // With the stored version gone, getVersion falls back to shippedVersion.
    Store::remove(versionKey);
    Store::remove(developmentVersionKey);
    // Written only after a complete install; otherwise the next setLoad finds the difference again
    // and repeats the copying.
    if (isComplete) Files::write(_folder + contentFile, shippedContent);
  }
  const auto isSoundTable = [this](E_TABLE table) { return isSound(getTableName(table)); };
  // Has to follow the removal above, which would wipe out the 0.
  if (!std::all_of(tables.begin(), tables.end(), isSoundTable)) setVersion(0);
}

bool TableManager::install(const std::string& name) {
  const std::string shipped = "DataServer/" + name + ".dat";
  if (!Files::exists(shipped)) return true;
  const std::string content = Files::read(shipped);
  // The backup comes last, so a copy that breaks off between the two can show up in isSound as a
  // difference in size.
  return Files::write(livePath(name), content) && Files::write(backupPath(name), content);
}

bool TableManager::isSound(const std::string& name) const {
  const int64_t size = Files::size(livePath(name));
  // The first test keeps two negative sizes from passing as a match.
  return size >= 0 && size == Files::size(backupPath(name));
}

int TableManager::getVersion() const {
  return Store::integer(versionKey, shippedVersion);
}

void TableManager::setVersion(int version) {
  Store::setInteger(versionKey, version);
}
