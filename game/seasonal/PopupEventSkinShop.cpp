/*
 * Builds a framed popup from the skins named in the board game event's settings, a line of
 * description and a button that opens the skin shop. init sizes the frame before initUI runs,
 * because the button and the contents are placed by the frame's width and height. The cards go
 * into one row, which is measured while it grows and shrunk afterwards if it is too wide.
 */
#include "game/seasonal/PopupEventSkinShop.h"

#include <algorithm>

#include "engine/widgets/Button.h"
#include "game/core/Json.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/PopupCostumeSkin.h"
#include "game/costumes/skins/SkinViews.h"
#include "game/ui/Ui.h"

namespace {

// The cards of the skins that the event's settings name, side by side.
Node* offeredSkins() {
  constexpr float gap = 10;
  const Json settings = EventManager::getInstance()->getSettings(timedEvent::boardGame);
  Node* row = ui::group({});
  float left = 0;
  for (const Json idx : settings["info_skin"]) {
    const InfoCostumeSkin* skin = CostumeSkinManager::getInstance()->getInfoSkin(idx.toInt());
    // An idx that no skin answers to leaves no hole in the row, since the position moves on only
    // after a card is placed.
    if (!skin) continue;
    const Button* card = ui::put(row, skinViews::card(*skin, false), {left, 0}, {0, 0});
    // The width ends at the right edge of the latest card, without the gap behind it: two cards of
    // 100 give 100, then 210. Centring and scaling the row rely on this.
    row->setContentSize({left + card->width(), card->height()});
    left += card->width() + gap;
  }
  return row;
}

}  // namespace

bool PopupEventSkinShop::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({734, std::min(700.f, height())});
  initUI();
  return true;
}

void PopupEventSkinShop::initUI() {
  addTitle(ui::text("t_ui_raid_event_reward_title"), 30);
  addCloseButton();
  auto* shop = ui::wideButton(
      "Assets/ui_common/btn_2_1_on.png", {300, 100}, ui::text("t_ui_raid_event_reward_goto"),
      [this](Ref*) { onClickShop(); }, 30);
  shop->setName("SKIN_SHOP");
  ui::put(ui::addMenu(_frame), shop, {_frame->width() / 2, 30}, {0.5f, 0});
  initUIContents();
}

void PopupEventSkinShop::initUIContents() {
  const float middle = _frame->width() / 2, room = _frame->width() - 40;
  Node* skins = ui::put(_frame, offeredSkins(), {middle, _frame->height() - 95}, {0.5f, 1});
  // With the frame at 734 the room is 694, so a row of 1000 is scaled to 0.694. A narrower or
  // empty row keeps its size.
  if (skins->width() > room) skins->setScale(room / skins->width());
  const ui::Look look{.size = 25, .box = {_frame->width() - 100, 220}};
  ui::put(_frame, ui::label(ui::text("t_ui_event_boardgame_main_reward_desc"), look), {middle, 130},
          {0.5f, 0});
}

void PopupEventSkinShop::onClickShop() {
  PopupCostumeSkin* shop = PopupCostumeSkin::create();
  shop->setTabType(PopupCostumeSkin::SHOP);
  shop->show();
  hide();
}
