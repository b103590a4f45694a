#pragma once

#include "game/story/StoryDownloadPrompt.h"

// Offers a story that is due but not on this device, and shows it after the download. Left alone it closes
// after a few seconds, so that it never covers a game that nobody watches.
class PopupStoryDownload : public StoryDownloadPrompt {
 public:
  static PopupStoryDownload* create(int idx) { return make<PopupStoryDownload>(idx); }
  virtual bool init(int idx);
  using DelegatePopup::init;

  void show() override;
  void onEnter() override;

 private:
  void onClickDownload() override;
  void onDownloaded(int idx) override;
  void scheduleHide();
  void drawButton();

  // The box closes one second after this has reached 0.
  int _countdown = 6;
};
