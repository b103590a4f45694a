#pragma once

#include <functional>

#include "game/story/StoryDownloadPrompt.h"

// The archive's offer to download one story, or with 0 all of them.
class PopupStoryDownloadList : public StoryDownloadPrompt {
 public:
  static PopupStoryDownloadList* create(int idx) { return make<PopupStoryDownloadList>(idx); }
  virtual bool init(int idx);
  using DelegatePopup::init;

  // Runs when all files have arrived.
  void setCallbackDownload(std::function<void(int idx)> callback) { _downloaded = std::move(callback); }

 private:
  void onDownloaded(int idx) override;

  std::function<void(int)> _downloaded;
};
