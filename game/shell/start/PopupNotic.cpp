/*
 * Shows a page of the server in a framed popup, with a check box that hides it for a day. The box
 * only flips _hideToday; hide turns it into a time in the store, and the next show without force
 * compares the clock with that time.
 */
#include "game/shell/start/PopupNotic.h"

#include "engine/nodes/Sprite.h"
#include "engine/platform/WebView.h"
#include "engine/store/Store.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/ParameterManager.h"
#include "game/ui/Ui.h"

namespace {

// The store's key for the time until which the notice is hidden, in seconds since the epoch.
constexpr const char* hiddenUntil = "today_notice";
constexpr int day = 24 * 60 * 60;

// The notice lies above the other popups and the stories.
constexpr int zOrder = 1005;
constexpr float border = 6, titleHeight = 75, footHeight = 80;

}  // namespace

bool PopupNotic::init() {
  _link = ParameterManager::getInstance()->getParameterString("notice_url");
  // The link is tested first, so without news init fails before the base popup is set up.
  if (_link.empty() || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The screen doesn't lock itself while a popup of this name is open.
  setName("Popup_Notic");
  _frame->setContentSize({656, 1088});
  addTitle(ui::text("t_ui_notice"));
  addCloseButton();
  uiDefaultWebView();
  uiDefaultCheck();
  return true;
}

void PopupNotic::uiDefaultWebView() {
  // The page gets what border, title and foot leave of the frame: 656 - 12 = 644 wide and 1088 -
  // 75 - 80 = 933 high.
  _webView = WebView::create({_frame->width() - 2 * border, _frame->height() - titleHeight - footHeight});
  ui::put(_frame, _webView, {border, footHeight}, {0, 0});
  _webView->setScalesToFit(true);
  // _backItem is created by uiDefaultCheck, after this method, so the page must not report itself
  // loaded before init has got that far.
  _webView->onLoaded([this](WebView* view, const std::string&) { _backItem->setVisible(view->canGoBack()); });
  _webView->load(TovHttpNew::addressOf(SafeFormat::fill(_link, TextManager::getInstance()->getLang())));
}

void PopupNotic::uiDefaultCheck() {
  constexpr float margin = border + 20, y = footHeight / 2;
  auto* menu = ui::addMenu(_frame);

  _checkItem =
      TovNode::TovMenuItemSprite::create(ui::checkBox(false), nullptr, [this](Ref*) { onClickCheck(); });
  _checkItem->setName("HIDE_TODAY");
  _checkItem->setTouchRect(_checkItem->contentSize() * 1.5f);
  ui::put(menu, _checkItem, {margin + _checkItem->width() / 2, y});
  ui::put(_frame, ui::label(ui::text("t_ui_notice_check"), {.size = 22}), {_checkItem->width() + 45, y},
          {0, 0.5f});

  _backItem = ui::button("Assets/ui_common/btn_back1_2.png", [this](Ref*) { _webView->goBack(); });
  _backItem->setName("BACK");
  _backItem->setTouchRect(_backItem->contentSize() * 1.5f);
  _backItem->setVisible(false);
  ui::put(menu, _backItem, {_frame->width() - margin - _backItem->width() / 2, y});
}

void PopupNotic::show(bool force) {
  // With nothing stored atoll gives 0, which no clock is below, so the notice shows.
  if (!force && UtilsDate::getTime() < std::atoll(Store::text(hiddenUntil).c_str())) return;
  DelegatePopup::show();
  setZ(zOrder);
}

void PopupNotic::hide() {
  setCheckSave();
  DelegatePopup::hide();
}

void PopupNotic::onClickCheck() {
  _hideToday = !_hideToday;
  _checkItem->setNormalImage(ui::checkBox(_hideToday));
}

void PopupNotic::setCheckSave() const {
  // Hides for 24 hours from the moment of closing, not until midnight. With the box unticked an
  // earlier time stays in the store, so a forced look doesn't end the hiding.
  if (_hideToday) Store::setText(hiddenUntil, std::to_string(UtilsDate::getTime() + day));
}
