#include "game/adventure/parties/PopupAdventureTimeReduction.h"

#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Countdown.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr long long secondsOfUnit = 30 * 60;

long long secondsLeftOf(const InfoAdventureParty& party) {
  return party.getEndTime() - UtilsDate::getTime();
}

std::string timeLine(const std::string& key, long long seconds) {
  return ui::text(key) + " : " + ui::asClock(ui::TimeLeft(seconds));
}

}  // namespace

bool PopupAdventureTimeReduction::init(int partyIdx) {
  if (!initFrame({500, 450}, ui::text("t_ui_expedition_cat_skill_title_1"))) return false;
  _partyIdx = partyIdx;
  _unitPrice = AdventureManager::getInstance()->getSettingInt("advt_time_skip_cost", 20);
  if (affordableUnits() < 1) _units = 0;
  uiContents();
  uiButton();
  uiCurrency();
  startUpdate();
  return true;
}

const InfoAdventureParty* PopupAdventureTimeReduction::party() const {
  return AdventureManager::getInstance()->getInfoParty(_partyIdx);
}

long long PopupAdventureTimeReduction::affordableUnits() const {
  if (_unitPrice <= 0) return std::numeric_limits<int>::max();
  return TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) / _unitPrice;
}

void PopupAdventureTimeReduction::uiContents() {
  constexpr float boxSide = 82;
  const Vec2 centre(_frame->width() / 2, 260);
  ui::put(_frame, ui::label(ui::text("t_ui_advt_time_skip_msg"), {.box = {450, 60}}), {centre.x, 338});

  Node* box =
      ui::put(_frame, NineSlice::create("Assets/ui_common/box_item.png", {}, {boxSide, boxSide}), centre);
  ui::put(box, Sprite::create("Assets/icon/icon_coin_2.png"), {boxSide / 2, 52});
  _priceLabel = ui::put(box, ui::label("", {.size = 22, .font = fonts::number}), {boxSide / 2, 17});
  _priceLabel->setName("PRICE");
  drawPrice();

  auto* menu = ui::addMenu(_frame, centre);
  for (const int by : {-1, 1}) {
    auto* arrow = ui::button(by < 0 ? "Assets/ui_common/arrow_L01.png" : "Assets/ui_common/arrow_R01.png",
                             [this, by](Ref*) { onClickArrow(by); });
    arrow->setName(by < 0 ? "LESS" : "MORE");
    arrow->setTouchRect(arrow->contentSize() * 1.5f);
    ui::put(menu, arrow, {by * boxSide, 0});
  }

  _timeLabel = ui::put(_frame, ui::label("", {.color = ui::dimText}), {centre.x, 190});
  _reducedLabel = ui::put(_frame, ui::label("", {.color = ui::gold}), {centre.x, 152});
  if (party()) refreshTimer(secondsLeftOf(*party()));
}

void PopupAdventureTimeReduction::uiButton() {
  auto* button = ui::button("Assets/ui_common/popup_btn_no.png", ui::text("t_ui_confirm"),
                            [this](Ref*) { onClickReduction(); });
  button->setName("SKIP");
  ui::addMenu(_frame, {_frame->width() / 2, 70})->add(button);
}

void PopupAdventureTimeReduction::uiCurrency() {
  const Size size(_frame->width(), 60);
  Node* bar =
      ui::put(_frame, NineSlice::create("Assets/ui_common/popup_mini_scale2_4.png", {27, 27, 6, 6}, size),
              {size.width / 2, _frame->height() + 5}, {0.5f, 0});
  UICurrency* coins = UICurrency::create({E_ITEMS::COSTUME_COIN}, {180, 50});
  coins->setCurrencyEffect(false);
  ui::put(bar, coins, ui::middle(bar), {0.5f, 0.5f});
}

void PopupAdventureTimeReduction::drawPrice() {
  _priceLabel->setString(std::to_string(_units * _unitPrice));
}

void PopupAdventureTimeReduction::update(float) {
  if (party() && secondsLeftOf(*party()) > 0) return refreshTimer(secondsLeftOf(*party()));
  stopUpdate();
  if (!party()) guild::showNotice("t_ui_error_30");
  hide();
}

void PopupAdventureTimeReduction::refreshTimer(long long secondsLeft) {
  _timeLabel->setString(timeLine("t_ui_time_now", secondsLeft));
  _reducedLabel->setString(timeLine("t_ui_time_reduction", secondsLeft - _units * secondsOfUnit));
}

void PopupAdventureTimeReduction::onClickArrow(int by) {
  if (!party()) return;
  const int most = static_cast<int>(std::min(secondsLeftOf(*party()) / secondsOfUnit + 1, affordableUnits()));
  // Beyond either end the count goes round.
  const int wanted = _units + by;
  _units = most < 1 ? 0 : wanted > most ? 1 : wanted < 1 ? most : wanted;
  drawPrice();
}

void PopupAdventureTimeReduction::onClickReduction() {
  if (!party()) return;
  auto close = PopupLoading::whenAnswered(this, [this] { hide(); });
  AdventureManager::getInstance()->requestAdventureTimeReduction(
      [close, onResult = _onResult](bool succeeded, int code) mutable {
        close();
        if (onResult) onResult(succeeded, code);
      },
      party()->getInfoStage(), _units * _unitPrice);
}
