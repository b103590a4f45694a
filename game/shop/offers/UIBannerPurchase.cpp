/*
 * Shows the current banner package as an icon with a caption and a red dot, and opens its popup on
 * a tap. When the countdown runs out, the node asks for the next package and draws it, which
 * starts a new countdown; if the request fails, the owner's reload callback is called instead.
 */
#include "game/shop/offers/UIBannerPurchase.h"

#include "engine/nodes/Label.h"
#include "engine/widgets/Button.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Banner numbers and picture numbers differ: banner 2 has mpackage_icon_1_01.png, and a number
// other than 1 to 3 gets picture 7.
std::string iconOf(int banner) {
  const int picture = banner == 1 ? 5 : banner == 2 ? 1 : banner == 3 ? 3 : 7;
  return SafeFormat::fill("Assets/ui/bg_icon/mpackage_icon_%d_01.png", picture);
}

// A fixed text while at least one full day is left, then a clock.
std::string captionFor(ui::TimeLeft left) {
  return left.days > 0 ? ui::text("t_ui_week_banner") : ui::asClock(left);
}

}  // namespace

bool UIBannerPurchase::init() {
  if (!Node::init()) return false;
  setContentSize({90, 100});
  _button = ui::put(this, Button::create(), ui::middle(this));
  _button->setName("BANNER_PACKAGE");
  _button->setPressZoom(0.05f);
  _button->onClick([](Ref*) { onClick(); });
  _caption = ui::outlinedLabel("", {.size = 16, .box = {110, 30}, .vertical = Align::start}, 1);
  ui::put(this, _caption, ui::middle(this) - Vec2(0, 15), {0.5f, 1});

  addCheckedReddot(this, {72, 78}, {0.5f, 0.5f}, 1, hasNews)->setScale(0.7f);
  drawPackage();
  return true;
}

bool UIBannerPurchase::hasNews() {
  return RefreshReddotManager::getInstance()->isReddotVisible(E_REFRESH_REDDOT::PURCHASE_BANNER);
}

void UIBannerPurchase::drawPackage() {
  CashManager* cash = CashManager::getInstance();
  _button->setPicture(iconOf(cash->getBannerIdx()));
  const int left = cash->getBannerTimeRemaining();
  // Only an end that it has seen makes it ask for the next package; else a failure would ask for ever.
  if (left < 1) return _caption->setString(captionFor(ui::TimeLeft(0)));
  // CashManager gives the seconds that are left, but the countdown takes a point in time, so the
  // present is added.
  ui::countDown(_caption, UtilsDate::getTime() + left, captionFor, [this] {
    CashManager::getInstance()->requestBannerInfo(
        whileAlive(this, [this](bool succeeded) { callbackRedraw(succeeded); }));
  });
}

void UIBannerPurchase::callbackRedraw(bool succeeded) {
  if (succeeded) return drawPackage();
  if (_reload) _reload();
}

void UIBannerPurchase::onClick() {
  // Opening the package is what makes it count as seen.
  CashManager::setBannerNew(false);
  showPopup<PopupPurchaseBanner>();
}
