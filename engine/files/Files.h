#pragma once

#include <cstdint>
#include <string>

// Files by path: relative ones are searched in the writable folder first, then in what ships with the
// game. A miss is silent and never remembered.
class Files {
 public:
  // The folder for what the game saves; its path ends in "/".
  static const std::string& writableFolder();
  static const std::string& packageFolder();

  // "" when there is no such file.
  static std::string fullPath(const std::string& path);
  static bool exists(const std::string& path);
  static bool folderExists(const std::string& path);
  // A file's content; "" when it is missing.
  static std::string read(const std::string& path);
  // A file's size in bytes; -1 when it is missing.
  static int64_t size(const std::string& path);

  // Where a file of this path is written; "" when that would lie outside the writable folder.
  static std::string writablePath(const std::string& path);
  // These take full paths or paths in the writable folder.
  static bool write(const std::string& path, const std::string& content);
  static bool rename(const std::string& from, const std::string& to);
  static bool makeFolder(const std::string& path);  // with its parents
  static void removeFile(const std::string& path);
  static void removeFolder(const std::string& path);  // with all in it
  // Grows whenever one of these may have changed a file.
  static int64_t changes();

  // Called at start; folders need not end in "/".
  static void setFolders(const std::string& package, const std::string& writable);
};
