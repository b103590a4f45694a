/*
 * Runs the manager's download as a chain with one file under way at a time. downloadStart takes
 * the next name from the queue and returns; the downloader's success or failure then counts the
 * file and calls downloadStart again. When the queue is empty, downloadEnd lifts the lock and
 * reports the end.
 */
#include "game/core/net/ImageStorage.h"
#include "game/story/StoryManager.h"
#include "game/ui/popups/PopupLoadingLock.h"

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
  // The total has to be told first: with nothing to fetch, downloadStart reports the end before it
  // returns.
  if (onStart) onStart(static_cast<int>(missing.size()));
  downloadStart();
}

void StoryManager::downloadStart() {
  while (!_pendingFiles.empty()) {
    const std::string path = _pendingFiles.front();
    _pendingFiles.pop_front();
    // Once a fetch has begun, its callbacks carry on the chain. One that can't begin counts as
    // failed, and the loop tries the next name.
    if (imageStorage::fetch(*_downloader, path)) return;
    _onCount.callAndKeep(_done, ++_failed);
  }
  downloadEnd();
}

void StoryManager::downloadTaskProgress(int64_t received, int64_t expected) {
  // Without a known size the percentage stays 0; 50 of 200 bytes give 25.
  _onProgress.callAndKeep(expected > 0 ? received * 100.0 / expected : 0);
}

void StoryManager::downloadFileSuccess(const std::string& path) {
  // A file that arrived but is no picture counts as failed, not as done.
  if (!imageStorage::keepIfPicture(path)) return downloadTaskError();
  _onCount.callAndKeep(++_done, _failed);
  downloadStart();
}

void StoryManager::downloadTaskError() {
  _onCount.callAndKeep(_done, ++_failed);
  downloadStart();
}

void StoryManager::downloadEnd() {
  // The downloader and the lock go before the callback runs, so that it may begin another
  // download.
  _downloader = nullptr;
  PopupLoadingLock::hide();
  _onEnd.call();
}
