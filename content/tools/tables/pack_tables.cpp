// Makes the data tables that the game reads from the readable ones:
//   pack_tables CONTENT_FOLDER PACKAGE_FOLDER
// The rows stand in tables/NAME.json, one file a table. A column that holds JSON as text may be written as
// plain JSON there. The texts stand in texts/, one file a feature with lines of a key and its English text.
#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <magic_enum.hpp>
#include <map>
#include <stdexcept>

#include "game/core/Json.h"
#include "game/core/JsonText.h"
#include "game/core/TovAes256.h"
#include "game/core/TovEncrypt.h"
#include "game/core/tables/TableManager.h"

namespace fs = std::filesystem;

namespace {

std::string readFile(const fs::path& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw std::runtime_error("can't read " + file.string());
  return std::string(std::istreambuf_iterator<char>(in), {});
}

void writeFile(const fs::path& file, const std::string& content) {
  std::ofstream out(file, std::ios::binary);
  if (!(out << content).flush()) throw std::runtime_error("can't write " + file.string());
}

std::string written(const rapidjson::Value& value) {
  rapidjson::StringBuffer buffer;
  rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
  value.Accept(writer);
  return buffer.GetString();
}

rapidjson::Document parse(const fs::path& file) {
  rapidjson::Document document;
  document.Parse<rapidjson::kParseFullPrecisionFlag>(readFile(file).c_str());
  if (document.HasParseError()) {
    throw std::runtime_error(file.string() + ", byte " + std::to_string(document.GetErrorOffset()) + ": " +
                             rapidjson::GetParseError_En(document.GetParseError()));
  }
  return document;
}

std::string readTable(const fs::path& file) {
  rapidjson::Document rows = parse(file);
  if (!rows.IsArray()) throw std::runtime_error(file.string() + " is no list of rows");
  for (rapidjson::Value& row : rows.GetArray()) {
    if (!row.IsObject()) throw std::runtime_error(file.string() + " has a row that is no object");
    for (auto& column : row.GetObject()) {
      if (column.value.IsObject() || column.value.IsArray())
        column.value.SetString(written(column.value).c_str(), rows.GetAllocator());
    }
  }
  return written(rows);
}

// Lines that are empty or begin with "#" are skipped.
void readTextFile(const fs::path& file, std::map<std::string, std::string>& texts) {
  std::ifstream in(file);
  for (std::string line; std::getline(in, line);) {
    if (line.empty() || line[0] == '#') continue;
    const size_t end = line.find(' ');
    if (end == std::string::npos) throw std::runtime_error(file.string() + ": " + line + " has no text");
    const std::string key = line.substr(0, end);
    if (!texts.emplace(key, line.substr(end + 1)).second)
      throw std::runtime_error(file.string() + ": " + key + " has a text already");
  }
}

std::string readTexts(const fs::path& folder) {
  std::map<std::string, std::string> texts;
  for (const auto& entry : fs::directory_iterator(folder)) {
    if (entry.path().extension() == ".txt") readTextFile(entry.path(), texts);
  }
  JsonText rows = JsonText::list();
  for (const auto& [key, text] : texts) rows.add(JsonText::object({{"key", key}, {"text_en", text}}));
  return rows.text();
}

void pack(const fs::path& content, const fs::path& package) {
  const std::string settings = readFile(content / "settings.json");
  if (!TovEncrypt::setKey(Json::parse(settings)["cipher_key"].toText()))
    throw std::runtime_error("settings.json needs a cipher_key of 32 letters and digits");
  const fs::path folder = package / "DataServer";
  fs::create_directories(folder);
  writeFile(package / "settings.json", settings);

  // A table's version is made of its content: games that are installed already see by it that this one brings
  // others.
  JsonText versions = JsonText::list();
  for (const E_TABLE table : magic_enum::enum_values<E_TABLE>()) {
    const std::string name = TableManager::getTableName(table);
    const std::string rows = table == E_TABLE::LANGUAGE_TEXT
                                 ? readTexts(content / "texts")
                                 : readTable(content / "tables" / (name + ".json"));
    const std::string packed = TovAes256::Encrypt(rows);
    const fs::path file = folder / (name + ".dat");
    // A game may be reading those that stay as they are.
    if (!fs::exists(file) || readFile(file) != packed) writeFile(file, packed);
    versions.add(
        JsonText::object({{"name", name}, {"version", std::to_string(std::hash<std::string>()(packed))}}));
  }
  writeFile(folder / "versions.json", versions.text());
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) {
    fprintf(stderr, "usage: pack_tables CONTENT_FOLDER PACKAGE_FOLDER\n");
    return 2;
  }
  try {
    pack(argv[1], argv[2]);
  } catch (const std::exception& error) {
    fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return 0;
}
