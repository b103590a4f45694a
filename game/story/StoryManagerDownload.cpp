#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "game/core/Settings.h"
#include "game/core/net/PercentEncoding.h"
#include "game/core/net/TovHttpNew.h"
#include "game/story/StoryManager.h"
#include "game/ui/popups/PopupLoadingLock.h"

namespace {

std::string addressOf(const std::string& path) {
  return TovHttpNew::addressOf(Settings::text("image_address") + "images/" +
                               percentEncode(path, "/._-", "0123456789ABCDEF"));
}

// Makes room for a file; false for a name that climbs out of its folder.
bool prepareTarget(const std::string& path) {
  const std::string target = Files::writablePath(path);
  if (target.empty()) return false;
  Files::makeFolder(target.substr(0, target.rfind('/') + 1));
  for (const std::string& leftover : {target, target + ".tmp"}) {
    Files::removeFolder(leftover);
    Files::removeFile(leftover);
  }
  return true;
}

}  // namespace

void StoryManager::download(int idx, std::function<void(int)> onStart, std::function<void(double)> onProgress,
                            std::function<void(int, int)> onCount, std::function<void()> onEnd) {
  // A download that is replaced ends with its downloader, and leaves its lock to this one.
  if (!_downloader) PopupLoadingLock::show();
  _downloader = Downloader::create();
  _downloader->progressed = [this](const Downloader::Task&, int64_t, int64_t received, int64_t expected) {
    downloadTaskProgress(received, expected);
  };
  _downloader->succeeded = [this](const Downloader::Task& task) { downloadFileSuccess(task.path); };
  _downloader->failed = [this](const Downloader::Task&, const Downloader::Failure&) { downloadTaskError(); };

  _onProgress = std::move(onProgress);
  _onCount = std::move(onCount);
  _onEnd = std::move(onEnd);
  const std::vector<std::string> missing = missingFiles(idx);
  _pendingFiles.assign(missing.begin(), missing.end());
  _done = _failed = 0;
  if (onStart) onStart(static_cast<int>(missing.size()));
  downloadStart();
}

void StoryManager::downloadStart() {
  while (!_pendingFiles.empty()) {
    const std::string path = _pendingFiles.front();
    _pendingFiles.pop_front();
    if (prepareTarget(path)) return _downloader->start({addressOf(path), path, ""});
    _onCount.callAndKeep(_done, ++_failed);
  }
  downloadEnd();
}

void StoryManager::downloadTaskProgress(int64_t received, int64_t expected) {
  _onProgress.callAndKeep(expected > 0 ? received * 100.0 / expected : 0);
}

void StoryManager::downloadFileSuccess(const std::string& path) {
  // A network's login page can come in place of the picture. Kept, it would never be fetched again.
  if (Textures::sizeOf(path) == Size()) {
    Files::removeFile(path);
    return downloadTaskError();
  }
  _onCount.callAndKeep(++_done, _failed);
  downloadStart();
}

void StoryManager::downloadTaskError() {
  _onCount.callAndKeep(_done, ++_failed);
  downloadStart();
}

void StoryManager::downloadEnd() {
  _downloader = nullptr;
  PopupLoadingLock::hide();
  _onEnd.call();
}
