/*
 * Adds a countdown to the download prompt: a timer begun in onEnter redraws the number on the
 * cancel button each second and at last hides the box.
 */
#include "game/story/PopupStoryDownload.h"

#include "game/story/PopupStory.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {
constexpr const char* countdownTimer = "scheduleHide";
}

bool PopupStoryDownload::init(int idx) {
  if (!initPrompt(idx, "t_ui_menu_store", "t_ui_story_msg_2")) return false;
  drawButton();
  return true;
}

void PopupStoryDownload::show() {
  StoryDownloadPrompt::show();
  setZ(PopupStory::zOrder);
}

void PopupStoryDownload::onEnter() {
  StoryDownloadPrompt::onEnter();
  startTimer(
      countdownTimer, [this](float) { scheduleHide(); }, 1);
}

void PopupStoryDownload::scheduleHide() {
  // Six ticks bring the count from 6 to 0, and the seventh closes the box.
  if (_countdown == 0) return hide();
  --_countdown;
  drawButton();
}

void PopupStoryDownload::drawButton() {
  setCancelText(ui::text("t_ui_no") + SafeFormat::fill("(%d)", _countdown));
}

void PopupStoryDownload::onClickDownload() {
  // Without this the countdown would go on and close the box during the download.
  stopTimer(countdownTimer);
  StoryDownloadPrompt::onClickDownload();
}

void PopupStoryDownload::onDownloaded(int idx) {
  showPopup<PopupStory>(idx);
}
