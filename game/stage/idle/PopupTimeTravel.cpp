/*
 * Lays out the time jump popup and passes its taps on to TimeTravelManager, which holds the
 * levels, the charges and the calculated reward. The popup itself keeps its nodes and
 * _previewFloors, the result of the last calculation that was answered. Opening the popup starts a
 * calculation, and buying a longer jump starts another; the answer fills the preview line and
 * decides whether the use button may spend a charge. Two timers redraw the charges and the button.
 * A jump that goes through calls the owner's callback and then hides the popup.
 */
#include "game/stage/idle/PopupTimeTravel.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr const char* onPicture = "Assets/ui_common/btn_1_1_on.png";
constexpr const char* offPicture = "Assets/ui_common/btn_1_off.png";
// The part that NineSlice stretches. Both button pictures share it, so drawUseButton can swap them
// without another measure.
constexpr Rect buttonMiddle{32, 35, 10, 2};
constexpr Size useButtonSize{260, 116};

TimeTravelManager& jumps() {
  return *TimeTravelManager::getInstance();
}

}  // namespace

bool PopupTimeTravel::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The answer writes to labels that initUi makes, so it must not arrive before initUi has run.
  startPreview();
  initUi();
  return true;
}

void PopupTimeTravel::initUi() {
  _frame->setContentSize({630, 900});
  addTitle(ui::text("t_ui_time_jump_title"));
  addCloseButton();
  constexpr float gap = 25;
  const float middle = _frame->width() / 2, innerWidth = _frame->width() - gap;

  // Anchored at its top edge, so position minus height is its lower edge; the gem bar and the list
  // below are measured from that.
  Node* info = ui::put(_frame, ui::group({innerWidth, 298}), {middle, _frame->height() - 75}, {0.5f, 1});
  uiInfo(info);
  Node* gems = ui::put(_frame, UICurrency::create({E_ITEMS::GEM}, {innerWidth - gap, 55}),
                       {middle, info->position().y - info->height()}, {0.5f, 1});
  uiButton({middle, gap + useButtonSize.height / 2});

  // The list gets what is left between the gem bar and the button. Info ends at 900 - 75 - 298 =
  // 527, a gem bar of 55 ends at 472, and the button with its gaps takes 166, which leaves 306 for
  // three rows of 100.
  const float bottom = 2 * gap + useButtonSize.height;
  const Size list(innerWidth, gems->position().y - gems->height() - bottom);
  _table = ui::put(_frame, TableView::create(this, list, ScrollDirection::vertical, true), {gap / 2, bottom},
                   {0, 0});
}

void PopupTimeTravel::uiInfo(Node* layer) {
  const float middle = layer->width() / 2, textWidth = layer->width() - 10;
  ui::put(layer, Sprite::create("Assets/ui/fever/time_jump_bg_1.png"), ui::middle(layer));
  ui::put(layer, ui::label(ui::text("t_ui_time_jump_mag_1"), {.size = 28, .box = {textWidth, 44}}),
          {middle, 262});

  auto* box = NineSlice::create("Assets/ui_common/base_text_1_5.png", {}, {242, 62});
  ui::put(layer, box, {middle, 192});
  ui::put(box, Sprite::create("Assets/ui/prison/clock.png"), {-8, box->height() / 2}, {1, 0.5f});
  _timerLabel = ui::put(box, ui::label("", {.size = 60, .font = fonts::pixel}), ui::middle(box));
  drawTimer();

  // The x of 0 here and for the label is provisional: drawPreview sets both once the text and its
  // width are known.
  _previewIcon =
      ui::put(layer, Sprite::create("Assets/ui/offline/icon_offline_normal.png"), {0, 125}, {0, 0.5f});
  _previewIcon->setScale(0.6f);
  _previewLabel = ui::put(layer, ui::label("", {.size = 26, .color = {81, 255, 0}}), {0, 125}, {0, 0.5f});
  // Stands in the line until the calculation answers with a number of floors.
  drawPreview(ui::text("t_ui_time_jump_mag_4"));

  const ui::Look note{.size = 22, .color = {255, 131, 69}, .box = {textWidth, 80}};
  ui::put(layer, ui::label(ui::text("t_ui_time_jump_mag_2"), note), {middle, 52});
}

void PopupTimeTravel::uiButton(Vec2 position) {
  _usePicture = NineSlice::create(onPicture, buttonMiddle, useButtonSize);
  _useButton = TovNode::TovMenuItemSprite::create(_usePicture, nullptr, [this](Ref*) { onClickUse(); });
  _useButton->setName("USE");
  ui::put(ui::addMenu(_frame), _useButton, position);
  const float middle = useButtonSize.width / 2;
  _chargeLabel = ui::put(_useButton, ui::label("", {.size = 36, .color = {255, 223, 28}}), {middle, 78});
  _nextChargeLabel = ui::put(_useButton, ui::label("", {.size = 22}), {middle, 36});
  drawCharges();
  drawUseButton();
  // The countdown shows whole seconds, so a slower timer is enough here than for the button.
  startTimer(
      "charges", [this](float) { drawCharges(); }, 1);
  // The answer to a calculation changes _previewFloors without redrawing the button, so this timer
  // is what turns it on or off afterwards.
  startTimer(
      "button", [this](float) { drawUseButton(); }, 0.1f);
}

void PopupTimeTravel::drawTimer() {
  _timerLabel->setString(TovUtils::convertNumberToTime(jumps().getJumpSeconds(), false));
}

// Centres icon and text as one pair. With a parent 605 wide, 60 for the icon and its gap, and a
// text of 100, the icon starts at 222.5 and the text at 282.5. The text is set first because its
// width goes into the sum.
void PopupTimeTravel::drawPreview(const std::string& text) {
  _previewLabel->setString(text);
  const float iconRoom = _previewIcon->boundingBox().size().width + 8;
  const float left = (_previewLabel->parent()->width() - iconRoom - _previewLabel->width()) / 2;
  _previewIcon->setX(left);
  _previewLabel->setX(left + iconRoom);
}

void PopupTimeTravel::drawCharges() {
  _chargeLabel->setString(
      TovUtils::format("%d / %d", jumps().getTimeTravelCount(), jumps().getTimeTravelCountMax()));
  const int seconds = jumps().getTimeTravelChangeTime();
  // 125 seconds read "2 : 05"; the minutes are not split into hours, so 4800 seconds read "80 :
  // 00".
  _nextChargeLabel->setString(TovUtils::format("%d : %02d", seconds / 60, seconds % 60));
}

// Changes only the look. The button still takes taps with the off picture, and onClickUse decides
// what such a tap does.
void PopupTimeTravel::drawUseButton() {
  const char* picture = jumps().getTimeTravelCount() >= 1 && _previewFloors > 0 ? onPicture : offPicture;
  // Runs many times a second, so the picture is set only when it differs.
  if (_usePicture->picture() != picture) _usePicture->setPicture(picture, buttonMiddle);
}

// --- The skills -----------------------------------------------------------------------------------

int PopupTimeTravel::numberOfCellsInTableView(TableView*) {
  return TimeTravelManager::skillCount;
}

Size PopupTimeTravel::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), 100};
}

TableViewCell* PopupTimeTravel::tableCellAtIndex(TableView* table, int skill) {
  TableViewCell* cell = table->takeEmptyCell();
  const Size size = tableCellSizeForIndex(table, skill);
  auto* row = NineSlice::create("Tov/10x10.png", {}, {size.width * 0.98f, size.height * 0.95f});
  row->setColor({29, 41, 51});
  ui::put(cell, row, {size.width / 2, size.height / 2});

  constexpr float margin = 14;
  // uiBuyButton also draws the button, and its result is 0 when there is none, so the texts then
  // get the whole row less the margins.
  const float textWidth = row->width() - uiBuyButton(row, skill) - 2 * margin;
  const int level = jumps().getItemLevel(skill);
  const std::string name = ui::text(jumps().getItemNameKey(skill), level, jumps().getItemMaxLevel(skill));
  const std::string option =
      ui::text(jumps().getItemOptionKey(skill), static_cast<int>(jumps().getItemEffectSub(skill, level)));
  ui::Look look{
      .size = 27, .color = ui::yellow, .box = {textWidth, 42}, .horizontal = Align::start, .wraps = false};
  ui::put(row, ui::label(name, look), {margin, row->height() - 6}, {0, 1});
  look.size = 22;
  look.color = Rgb::white;
  ui::put(row, ui::label(option, look), {margin, 6}, {0, 0});
  return cell;
}

// Has three outcomes: no button when the level is at its final maximum, a disabled one naming the
// floor that opens more levels, or one with the price.
float PopupTimeTravel::uiBuyButton(Node* row, int skill) {
  const int level = jumps().getItemLevel(skill);
  const bool isAtMax = level >= jumps().getItemMaxLevel(skill);
  const int unlockFloor = jumps().getItemMaxLevelCondition();
  if (isAtMax && unlockFloor == 0) return 0;

  constexpr Size size{180, 78};
  constexpr float margin = 8;
  const int price = jumps().getItemPrice(skill, level);
  // Too few gems only change the picture. The button stays enabled so that a tap can reach
  // onClickItemBuy and open the gem popup.
  const bool canBuy = !isAtMax && UserInfoMoney::getInstance()->getGem() >= price;
  const auto buy = ui::singleClick([this, skill](Ref*) { onClickItemBuy(skill); });
  auto* button = ui::wideButton(canBuy ? onPicture : offPicture, size, buy);
  button->setName("BUY_" + std::to_string(skill));
  button->setTag(skill);
  button->setEnabled(!isAtMax);
  ui::put(ui::addMenu(row), button, {row->width() - margin - size.width / 2, row->height() / 2});

  if (isAtMax) {
    // The floor itself does not unlock anything, only the one after it, hence the 1: with a
    // highest floor of 480 and an unlock at 500 there are 21 to go.
    const int floorsToGo = unlockFloor - UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) + 1;
    const std::string text =
        ui::text("t_ui_pet_msg_6_1", unlockFloor) + "\n" + ui::text("t_ui_pet_msg_17", floorsToGo);
    ui::put(button, ui::label(text, {.box = size * 0.95f, .wraps = false}), ui::middle(button));
  } else {
    ui::put(button, Sprite::create("Assets/icon/icon_jewel.png"), {42, size.height / 2});
    ui::put(button, ui::label(TovUtils::format("x %d", price), {.size = 22, .color = ui::yellow}),
            {70, size.height / 2}, {0, 0.5f});
  }
  return size.width + margin;
}

void PopupTimeTravel::onClickItemBuy(int skill) {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  const int level = jumps().getItemLevel(skill);
  // OnItemLevel returns false for the maximum as well as for too few gems. Ruling out the maximum
  // here leaves gems as the one reason to open the currency popup.
  if (level >= jumps().getItemMaxLevel(skill)) return;
  if (!jumps().OnItemLevel(skill)) return PopupCurrencyDetail::create(E_ITEMS::GEM)->show();
  // All rows are built anew, since the gems spent can also make the other skills too expensive.
  _table->reload();
  drawTimer();
  drawCharges();
  // Of the three skills only the length goes into the calculation. Until the new answer comes,
  // _previewFloors keeps the old number.
  if (skill == TimeTravelManager::JUMP_LENGTH) startPreview();
}

// --- The jump -------------------------------------------------------------------------------------

void PopupTimeTravel::startPreview() {
  // Set before the calculation starts, so that the callback is in place when it ends.
  jumps().setCallbackCalculation(
      PopupLoading::whenAnswered(this, &PopupTimeTravel::callbackTimeTravelCalculation));
  jumps().OnRewardCalculation();
}

void PopupTimeTravel::callbackTimeTravelCalculation() {
  _previewFloors = jumps().getRewardFloor();
  drawPreview(TovUtils::format("+ %d", _previewFloors));
}

// Checks in order: a running fever, a missing charge, a jump that leads nowhere. Only then is the
// prison left and the charge spent.
void PopupTimeTravel::onClickUse() {
  const UserInfo* user = UserInfo::getInstance();
  if (user->getFeverTime() > 0 || user->getItemFeverTime() > 0) {
    PopupDefault::showNotice("t_ui_time_jump_mag_3");
    return;
  }
  if (jumps().getTimeTravelCount() < 1) return;
  // Zero both before the first answer and for a jump of a single floor, which the manager counts
  // as none.
  if (_previewFloors < 1) {
    const Vec2 above = _useButton->toWorld({useButtonSize.width / 2, useButtonSize.height + 10});
    return PopupToast::showImmediately(ui::text("t_ui_time_jump_error1"), above.x, above.y);
  }
  leavePrisonFor(whileAlive(this, [this] {
    UtilsScene::getRunningScene()->remove(LayerPrisonBattle::minimizedTag);
    onTimeTravel();
  }));
}

// The charge is spent and saved before the owner hears of it, and the popup hides last, so the
// callback still finds it open. On false nothing has changed and the popup stays.
bool PopupTimeTravel::onTimeTravel() {
  if (!jumps().OnTimeTravel()) return false;
  if (_callbackTimeTravel) _callbackTimeTravel();
  hide();
  return true;
}
