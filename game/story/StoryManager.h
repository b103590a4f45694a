#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/net/Downloader.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/story/InfoStory.h"

// The comics that the player's progress opens. Only the first ships with the game; the pictures of the others
// are downloaded when the player wants to see them.
class StoryManager : public TovSingleton<StoryManager> {
 public:
  bool init() override;
  // Reads the stories anew from their table.
  void setLoad();

  // Null without a row.
  InfoStory* getStory(int idx) const;
  Vector<InfoStory*> getStoryAll() const { return _stories; }

  // Whether the story has been shown, or offered for download.
  bool isStoryOpen(int idx) const;
  void setStoryOpen(int idx, bool open);
  // Whether the archive shows it: it is open, or the player has got far enough for it.
  bool isStoryOpenException(int idx) const;

  // Shows a story once, or offers its download. `onFinish` runs when the viewer closes, and at once when
  // pictures are missing, so that nobody waits for a story that can't be shown.
  void showStory(int idx, std::function<void()> onFinish = nullptr);

  // Whether all its pictures are on this device.
  bool isStoryFile(int idx) const;
  // How many are not; 0 asks for all stories, here and in `download`.
  int getStoryDonwnloadFileCount(int idx) const;
  // Fetches what is missing, one file after the other, while the screen is locked. The percentage is that of
  // the current file. A file that fails is counted and stays missing.
  void download(int idx, std::function<void(int total)> onStart,
                std::function<void(double percent)> onProgress,
                std::function<void(int done, int failed)> onCount, std::function<void()> onEnd);

  // Which stories are open, for the cloud save: "1,0,1" when the second of three is still to come.
  std::string getCloudStory() const;
  void setCloudStory(const std::string& text);

 private:
  std::vector<std::string> missingFiles(int idx) const;

  void downloadStart();
  void downloadTaskProgress(int64_t received, int64_t expected);
  void downloadFileSuccess(const std::string& path);
  void downloadTaskError();
  void downloadEnd();

  Vector<InfoStory*> _stories;
  int _highestIdx = 0;

  // Null between two downloads.
  RefPtr<Downloader> _downloader;
  std::deque<std::string> _pendingFiles;
  int _done = 0;
  int _failed = 0;
  StoredCallback<double> _onProgress;
  StoredCallback<int, int> _onCount;
  StoredCallback<> _onEnd;
};
