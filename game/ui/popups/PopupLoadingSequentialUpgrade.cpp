/*
 * Keeps step, key and remark in static members, so they can be set before a cover exists. init
 * builds the text from them, and each setter calls uiReload to rewrite it on a cover that is
 * already shown.
 */
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"

#include "game/ui/Ui.h"

bool PopupLoadingSequentialUpgrade::init() {
  if (!WaitingCover::init()) return false;
  _text = addSpinner(ui::text(_strTextKey, _nCurrentIdx) + _strClosingRemark);
  return true;
}

void PopupLoadingSequentialUpgrade::hide(bool force) {
  CountedCover::hide(force);
  // A cover that stays still needs the texts for its next uiReload.
  if (isShow()) return;
  _strTextKey.clear();
  _strClosingRemark.clear();
}

void PopupLoadingSequentialUpgrade::setCurrentIdx(int step) {
  _nCurrentIdx = step;
  uiReload();
}

void PopupLoadingSequentialUpgrade::setTextKey(const std::string& key) {
  _strTextKey = key;
  uiReload();
}

void PopupLoadingSequentialUpgrade::setClosingRemark(const std::string& remark) {
  _strClosingRemark = remark;
  uiReload();
}

void PopupLoadingSequentialUpgrade::uiReload() {
  const auto* shown = UtilsScene::findChild<PopupLoadingSequentialUpgrade>();
  if (shown) shown->_text->setString(ui::text(_strTextKey, _nCurrentIdx) + " " + _strClosingRemark);
}
