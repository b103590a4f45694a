/*
 * Draws the download box and keeps it in step with the manager's download. A press on yes disables
 * the buttons and hands four callbacks to StoryManager; these store the total, the percentage and
 * the counts, and redraw them. The end callback compares the counts: on success the derived class
 * is told and the box closes, otherwise the buttons come back.
 */
#include "game/story/StoryDownloadPrompt.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoadingLock.h"

namespace {

constexpr float margin = 25;
constexpr float buttonRowHeight = 89;

}  // namespace

bool StoryDownloadPrompt::initPrompt(int idx, const std::string& title, const std::string& message) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _idx = idx;
  // Lets the box say how many files are missing before the download begins, such as (0/5).
  _total = StoryManager::getInstance()->getStoryDonwnloadFileCount(idx);
  _frame->setContentSize({497, 400});
  addTitle(ui::text(title), 28);
  uiContents(ui::text(message));
  uiButtons();
  // Comes last, because it writes to the bar and the labels that uiContents makes.
  drawProgress();
  return true;
}

void StoryDownloadPrompt::uiContents(const std::string& message) {
  const float middle = _frame->width() / 2;
  const Size box((_frame->width() - 2 * margin) * 0.9f, 100);
  ui::put(_frame, ui::label(message, {.box = box}), {middle, _frame->height() - 140});

  // The track stands above the button row: 2 * 25 + 89 + 50 puts it 189 above the bottom of the
  // frame.
  Sprite* track = ui::put(_frame, Sprite::create("Assets/ui/story/comic_down_progressbar_1.png"),
                          {middle, 2 * margin + buttonRowHeight + 50});
  const Vec2 centre(track->width() / 2, track->height() / 2);
  _bar = ui::put(track, ProgressBar::create("Assets/ui/story/comic_down_progressbar_2.png"), centre,
                 {0.5f, 0.5f});
  _percentLabel = ui::put(track, ui::label("", {.size = 16}), centre);
  _countLabel = ui::put(track, ui::label("", {.size = 16}), {track->width(), 0}, {1, 1});
  _countLabel->setName("DOWNLOAD_COUNT");
}

void StoryDownloadPrompt::uiButtons() {
  const std::string picture = "Assets/ui_common/popup_btn_no.png";
  _buttons = ui::addMenu(_frame, {_frame->width() / 2, margin + buttonRowHeight / 2});
  auto* cancel = ui::button(picture, [this](Ref*) { hide(); });
  _cancelLabel = ui::put(cancel, ui::label(ui::text("t_ui_no")), {cancel->width() / 2, cancel->height() / 2});
  _buttons->add(cancel);
  _buttons->add(ui::button(picture, ui::text("t_ui_yes"), [this](Ref*) { onClickDownload(); }));
  _buttons->alignInRow(10);
}

// The label is made by uiButtons, so a derived box may call this once initPrompt has returned
// true.
void StoryDownloadPrompt::setCancelText(const std::string& text) {
  _cancelLabel->setString(text);
}

void StoryDownloadPrompt::drawProgress() {
  _bar->setPercent(static_cast<float>(_percent));
  _percentLabel->setString(SafeFormat::fill("%d%%", static_cast<int>(_percent)));
  _countLabel->setString(SafeFormat::fill("(%d/%d)", _done, _total));
  // One failed file is enough to turn the count red, and it stays so until another try sets the
  // failures back to 0.
  _countLabel->setTextColor(_failed > 0 ? Rgb::red : Rgb::white);
}

void StoryDownloadPrompt::onClickDownload() {
  // The box may lie above the manager's lock. Taking the download of another box would leave that one waiting
  // for ever.
  if (PopupLoadingLock::isShow()) return;
  // Keeps the player from starting a second download or cancelling while this one runs.
  _buttons->setEnabled(false);
  // The manager keeps these callbacks for the whole download, and the box may be gone before it
  // ends; whileAlive ties them to the box.
  StoryManager::getInstance()->download(
      _idx, whileAlive(this, [this](int total) { callbackDownloadStart(total); }),
      whileAlive(this, [this](double percent) { callbackDownloadProgress(percent); }),
      whileAlive(this, [this](int done, int failed) { callbackDownloadCount(done, failed); }),
      whileAlive(this, [this] { callbackDownloadEnd(); }));
}

void StoryDownloadPrompt::callbackDownloadStart(int total) {
  _total = total;
  // A second try counts from the beginning, with a total that holds just the files still missing.
  _done = _failed = 0;
  _percent = 0;
  drawProgress();
}

void StoryDownloadPrompt::callbackDownloadProgress(double percent) {
  _percent = std::clamp(percent, 0.0, 100.0);
  drawProgress();
}

void StoryDownloadPrompt::callbackDownloadCount(int done, int failed) {
  _done = done;
  _failed = failed;
  // A file that is over fills the bar, whether it arrived or failed; the progress of the next one
  // sets it back.
  _percent = 100;
  drawProgress();
}

void StoryDownloadPrompt::callbackDownloadEnd() {
  // Failed files don't count as done, so 4 of 5 with one failure leaves the box open. With nothing
  // missing, 0 equals 0 and counts as success.
  if (_done == _total) {
    onDownloaded(_idx);
    return hide();
  }
  _buttons->setEnabled(true);
  // The notice has to come out on top.
  setZ(popupTag);
  PopupDefault::showNotice("t_ui_error_30");
}
