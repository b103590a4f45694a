/*
 * Downloads pictures into the writable folder and drops what can't be read as one; keepIfPicture
 * belongs after the download that fetch starts.
 */
#include "game/core/net/ImageStorage.h"

#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/net/Downloader.h"
#include "game/core/Settings.h"
#include "game/core/net/PercentEncoding.h"
#include "game/core/net/TovHttpNew.h"

bool imageStorage::fetch(Downloader& downloader, const std::string& path) {
  const std::string target = Files::writablePath(path);
  if (target.empty()) return false;
  // Cuts after the last slash, so "a/b.png" leaves "a/".
  Files::makeFolder(target.substr(0, target.rfind('/') + 1));
  // Either name may be taken by a folder or a file, so both removals are tried.
  for (const std::string& leftover : {target, target + ".tmp"}) {
    Files::removeFolder(leftover);
    Files::removeFile(leftover);
  }
  const std::string link =
      Settings::text("image_address") + "images/" + percentEncode(path, "/._-", "0123456789ABCDEF");
  downloader.start({TovHttpNew::addressOf(link), path, ""});
  return true;
}

bool imageStorage::keepIfPicture(const std::string& path) {
  // An empty size means that no picture could be read.
  if (Textures::sizeOf(path) != Size()) return true;
  Files::removeFile(path);
  return false;
}
