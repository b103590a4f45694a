/*
 * Moves a database and its write-ahead log to one free name; only the database's own rename
 * decides the result.
 */
#include "engine/device/DamagedDatabase.h"

#include <cstdio>
#include <filesystem>

bool putDatabaseAside(const std::string& file) {
  std::string kept = file + ".damaged";
  for (int i = 2; std::filesystem::exists(kept); ++i) kept = file + ".damaged" + std::to_string(i);
  std::rename((file + "-wal").c_str(), (kept + "-wal").c_str());
  return std::rename(file.c_str(), kept.c_str()) == 0;
}
