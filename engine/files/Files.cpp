/*
 * Finds files in the writable folder and then in the package, and writes, moves and removes them
 * through `writablePath`, which puts relative paths into the writable folder. Paths that begin
 * with a slash are taken as they are. `setFolders` comes first, as relative paths are joined to
 * its folders. Whatever may alter the result of a lookup raises `changeCount`, by which callers
 * such as the texture cache notice that they must look again.
 */
#include "engine/files/Files.h"

#include <sys/stat.h>

#include <atomic>
#include <cstdio>
#include <filesystem>
#include <memory>

namespace {

std::string package;
std::string writable;
std::atomic<int64_t> changeCount = 0;

std::string withSlash(std::string folder) {
  // An empty folder stays empty; a slash would turn it into the root.
  if (!folder.empty() && folder.back() != '/') folder += '/';
  return folder;
}

// Paths also come from tables and the server: none may climb out of the two folders.
bool climbs(const std::string& path) {
  for (size_t at = path.find(".."); at != std::string::npos; at = path.find("..", at + 1)) {
    const bool starts = at == 0 || path[at - 1] == '/';
    // Only a whole ".." between slashes or ends counts: "a/../b" climbs, "a..b" does not.
    const bool ends = at + 2 == path.size() || path[at + 2] == '/';
    if (starts && ends) return true;
  }
  return false;
}

bool isKind(const std::string& path, mode_t kind, int64_t* size = nullptr) {
  struct stat status;
  if (stat(path.c_str(), &status) != 0 || (status.st_mode & S_IFMT) != kind) return false;
  // Left alone on failure, which is how `Files::size` keeps its -1 for a missing file.
  if (size) *size = status.st_size;
  return true;
}

// "" when nothing of that kind is there.
std::string search(const std::string& path, mode_t kind, int64_t* size = nullptr) {
  if (path.empty()) return "";
  if (path[0] == '/') return isKind(path, kind, size) ? path : "";
  if (climbs(path)) return "";
  // The writable folder goes first, so a file written there hides the packaged one of the same
  // path.
  for (const std::string* folder : {&writable, &package}) {
    std::string full = *folder + path;
    if (isKind(full, kind, size)) return full;
  }
  return "";
}

}  // namespace

const std::string& Files::writableFolder() {
  return writable;
}

const std::string& Files::packageFolder() {
  return package;
}

void Files::setFolders(const std::string& packageFolder, const std::string& writableFolder) {
  package = withSlash(packageFolder);
  writable = withSlash(writableFolder);
  makeFolder(writable);
  ++changeCount;
}

int64_t Files::changes() {
  return changeCount;
}

std::string Files::fullPath(const std::string& path) {
  return search(path, S_IFREG);
}

bool Files::exists(const std::string& path) {
  return !search(path, S_IFREG).empty();
}

bool Files::folderExists(const std::string& path) {
  return !search(path, S_IFDIR).empty();
}

int64_t Files::size(const std::string& path) {
  int64_t size = -1;
  search(path, S_IFREG, &size);
  return size;
}

std::string Files::read(const std::string& path) {
  int64_t size = 0;
  const std::string full = search(path, S_IFREG, &size);
  if (full.empty()) return "";
  const std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(full.c_str(), "rb"), fclose);
  if (!file) return "";
  std::string content(static_cast<size_t>(size), '\0');
  // Cut to what was really read, in case the file shrank after its size was taken.
  content.resize(fread(content.data(), 1, content.size(), file.get()));
  return content;
}

std::string Files::writablePath(const std::string& path) {
  if (path.empty() || path[0] == '/') return path;
  // "" stands for a refused path; callers take it as failure or do nothing.
  return climbs(path) ? "" : writable + path;
}

bool Files::write(const std::string& path, const std::string& content) {
  const std::string full = writablePath(path);
  if (full.empty()) return false;
  // Written beside it first: a reader, or a killed process, never finds half a file.
  const std::string half = full + ".new";
  // Folders are not made here: without the folder this fails, so `makeFolder` comes before.
  FILE* file = fopen(half.c_str(), "wb");
  if (!file) return false;
  const bool written = fwrite(content.data(), 1, content.size(), file) == content.size();
  // `fclose` stands first so that the file is closed in every case, and its result counts because
  // buffered bytes may fail only then. `rename` is the method of this class, which also counts the
  // change.
  if (fclose(file) == 0 && written && rename(half, full)) return true;
  removeFile(half);
  return false;
}

bool Files::rename(const std::string& from, const std::string& to) {
  ++changeCount;
  const std::string source = writablePath(from);
  const std::string destination = writablePath(to);
  return !source.empty() && !destination.empty() && ::rename(source.c_str(), destination.c_str()) == 0;
}

bool Files::makeFolder(const std::string& path) {
  const std::string full = writablePath(path);
  std::error_code problem;
  std::filesystem::create_directories(full, problem);
  // The folder itself is checked, since `create_directories` also returns false when it was there
  // already.
  return isKind(full, S_IFDIR);
}

void Files::removeFile(const std::string& path) {
  ++changeCount;
  const std::string full = writablePath(path);
  if (isKind(full, S_IFREG)) ::remove(full.c_str());
}

void Files::removeFolder(const std::string& path) {
  ++changeCount;
  const std::string full = writablePath(path);
  std::error_code problem;
  // Removes all that is inside too. With the error code given, a failure is passed over without an
  // exception.
  if (isKind(full, S_IFDIR)) std::filesystem::remove_all(full, problem);
}
