#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

class CText;
class Menu;
class ProgressBar;

// A box that asks whether to download the missing pictures of a story, and shows how that goes. After a
// failure it stays for another try.
class StoryDownloadPrompt : public DelegatePopup {
 protected:
  // Title and message are keys of texts; story 0 means all stories.
  bool initPrompt(int idx, const std::string& title, const std::string& message);

  virtual void onClickDownload();
  // All files have arrived; the box closes right after this.
  virtual void onDownloaded(int idx) = 0;
  void setCancelText(const std::string& text);

 private:
  void uiContents(const std::string& message);
  void uiButtons();
  void drawProgress();

  void callbackDownloadStart(int total);
  void callbackDownloadProgress(double percent);
  void callbackDownloadCount(int done, int failed);
  void callbackDownloadEnd();

  int _idx = 0;
  int _total = 0;
  int _done = 0;
  int _failed = 0;
  double _percent = 0;

  Menu* _buttons = nullptr;
  CText* _cancelLabel = nullptr;
  ProgressBar* _bar = nullptr;
  CText* _percentLabel = nullptr;
  CText* _countLabel = nullptr;
};
