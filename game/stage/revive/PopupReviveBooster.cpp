/*
 * Offers the key booster for gems and carries out the purchase itself. The buy button leads to
 * onClickBuyBooster, which takes the gems, adds the charge and then tells the listener, or shows
 * the gem popup when there are too few. Either way this popup closes.
 */
#include "game/stage/revive/PopupReviveBooster.h"

#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/stage/revive/ReviveLooks.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"

namespace {
// Used for the price on the button, the check and the payment alike, so these three can't differ.
constexpr int gemPrice = 300;
}

bool PopupReviveBooster::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  constexpr Size size{497, 423};
  _frame->setContentSize(size);
  addTitle(ui::text("t_ui_keybooster"), 28);
  ui::put(_frame,
          ui::label(ui::text("t_ui_revive_msg_20", revive::boosterPercent()),
                    {.size = 28, .box = {0.9f * size.width, 100}}),
          {size.width / 2, 0.65f * size.height});
  CText* note = ui::label(ui::text("t_ui_revive_msg_21"),
                          {.size = 20, .color = {231, 164, 48}, .box = {0.9f * size.width, 90}});
  note->setLineSpacing(-5);
  ui::put(_frame, note, {size.width / 2, 0.3f * size.height}, {0.5f, 0});

  auto* menu = ui::addMenu(_frame);
  // Returns the label and not the button, as the label is what gets moved; the button can still be
  // reached as its parent.
  const auto addButton = [&](const char* picture, float x, const char* key, MenuItem::Callback callback) {
    Node* button =
        ui::put(menu, ui::wideButton(picture, {140, 100}, std::move(callback)), {x * size.width, 72});
    CText* label = ui::put(button, ui::label(ui::text(key), {.size = 26}), ui::middle(button));
    label->enableBold();
    return label;
  };
  addButton("Assets/ui_common/revive_btn_no.png", 0.35f, "t_ui_no", [this](Ref*) { hide(); });
  CText* buyLabel = addButton("Assets/ui_common/btn_booster_buy.png", 0.65f, "t_ui_buy",
                              [this](Ref*) { onClickBuyBooster(); });
  // Lifts the word from the middle of the 100 high button, at 50, to make room for the price
  // beneath.
  buyLabel->setY(66);
  Node* buy = buyLabel->parent();
  buy->setName("BUY");
  addGemPrice(buy, gemPrice);
  return true;
}

void PopupReviveBooster::onClickBuyBooster() {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  UserInfoMoney* money = UserInfoMoney::getInstance();
  // Exactly 300 gems are enough; with 299 the player is sent to the gem popup.
  if (money->getGem() >= gemPrice) {
    // The amount is a change to the balance and not a new balance, hence the minus.
    money->setGem(-gemPrice, true);
    UserInfo::getInstance()->setBuffTime(buff::keyBooster, 1, true);
    // Comes after payment and charge, so a listener that reads the player's data again finds the
    // new count.
    if (_callbackResult) _callbackResult();
    TovAnalyticsManager::LogEvent("m_buy_item_keybooster", false);
  } else {
    PopupCurrencyDetail::create(E_ITEMS::GEM)->show();
  }
  hide();
}
