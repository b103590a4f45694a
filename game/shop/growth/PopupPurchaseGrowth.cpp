/*
 * Shows one level of a track at a time, where the player buys its pass and takes its goals'
 * rewards. The frame is first built without product or goals; entering the stage then asks for the
 * info, and callbackInfo stores the answer and redraws banner, pass, level buttons and list.
 * Choosing another open level, buying the pass and taking a reward all lead back to requestInfo,
 * so one path refreshes the screen. Requests go by _pass, which selectLevel sets together with
 * _shownLevel, so a level must be selected before anything is asked or drawn.
 */
#include "game/shop/growth/PopupPurchaseGrowth.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/ItemTotal.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/growth/GrowthRow.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/shop/offers/PriceLabel.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

const Size levelButtonSize(78, 62);

CashManager& shop() {
  return *CashManager::getInstance();
}

void playClick() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
}

// A box with a title above a row of items.
Node* itemsBox(const char* picture, float width, const char* title, const Vector<InfoItems*>& items,
               const char* slot) {
  Node* box = NineSlice::create(picture, {}, {width, 112});
  ui::put(box, ui::label(ui::text(title), {.size = 18, .box = {width - 10, 26}}),
          {width / 2, box->height() - 4}, {0.5f, 1});
  const ui::ItemBoxLook look{
      .picture = slot, .size = {54, 68}, .iconSide = 40, .iconRise = 9, .countSize = 16, .countHeight = 13};
  ui::put(box, ui::itemRow(items, look, 4, width - 14), ui::middle(box) - Vec2(0, 13));
  return box;
}

}  // namespace

PopupPurchaseGrowth::PopupPurchaseGrowth() = default;
PopupPurchaseGrowth::~PopupPurchaseGrowth() = default;

bool PopupPurchaseGrowth::init(const std::string& track) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  _track = track;
  // Comes before the frame is built, since uiInfo picks its picture by _shownLevel and
  // uiContentCash draws its buttons by _nowLevel.
  selectLevel(shop().getGrowthNowLevel(_track));

  Node* frame = NineSlice::create("Assets/ui_common/popup_mini_scale2_1.png", {77, 23, 2, 2}, {696, 930});
  ui::put(this, frame, ui::middle(this) - Vec2(0, 13.5f));
  uiInfo(frame);
  uiContentCash(frame);
  // The list has no rows at first, as _goals stays empty until callbackInfo fills it and reloads.
  _list = ui::put(frame, CListView::create(this, {frame->width() - 16, 485}), {8, 10});
  return true;
}

void PopupPurchaseGrowth::onEnter() {
  DelegatePopup::onEnter();
  requestInfo();
}

bool PopupPurchaseGrowth::isPrison() const {
  return _track == InfoProductGrowth::prisonTrack;
}

void PopupPurchaseGrowth::selectLevel(int level) {
  _shownLevel = level;
  // The reached level is read again with each choice, so the buttons go by the present one when
  // they are next drawn. _goals and _product still belong to the former level until the answer
  // comes.
  _nowLevel = shop().getGrowthNowLevel(_track);
  _pass = shop().getGrowthToIdxCash(_track, level);
}

void PopupPurchaseGrowth::requestInfo() {
  shop().requestGrowthInfo(_pass, PopupLoading::whenAnswered(this, &PopupPurchaseGrowth::callbackInfo));
}

void PopupPurchaseGrowth::callbackInfo(bool succeeded, bool isBought) {
  if (!succeeded) return closeWithNotice("t_ui_error_2");
  _isBought = isBought;
  // The goals, the product and _isBought must be in place before the drawing below: drawPass reads
  // all three, and the list takes its number of rows from _goals.
  _goals = shop().getGrowthGroup(_track, _shownLevel);
  _product = shop().getProduct(_pass);
  shop().addHistoryAds(_pass);
  drawInfo();
  drawContentCash();
  _list->reloadData();
}

// --- The banner ---------------------------------------------------------------------------------

void PopupPurchaseGrowth::uiInfo(Node* frame) {
  const Vec2 top(frame->width() / 2, frame->height());
  _banner = ui::put(frame, Sprite::create(), top - Vec2(0, 6), {0.5f, 1});
  _banner->setName("BANNER");
  drawInfo();

  Node* subtitle =
      ui::put(frame, Sprite::create("Assets/ui_common/base_text_1_2.png"), top - Vec2(0, 30), {0.5f, 1});
  ui::put(subtitle, ui::label(ui::text("t_ui_shop_growth_402"), {.size = 18, .box = {300, 30}}),
          ui::middle(subtitle));
  Node* title = ui::put(frame, Sprite::create("Assets/ui_common/popup_mini_title.png"), top);
  ui::put(title, ui::label(ui::text("t_cash_title_402"), {.size = 31, .color = ui::gold, .box = {350, 50}}),
          ui::middle(title));

  putCloseButton(frame, {frame->width() - 45, top.y - 37.5f});
  uiSwitch(ui::addMenu(frame), {73, top.y - 60});
}

// It shows this track, and leads to the other one.
void PopupPurchaseGrowth::uiSwitch(Node* menu, Vec2 position) {
  const char* picture = isPrison() ? "Assets/ui/bg_icon/btn_prison.png" : "Assets/ui/bg_icon/btn_normal.png";
  Node* button = ui::put(menu, ui::swellingButton(picture, [this](Ref*) { onClickMove(); }), position);
  button->setName("SWITCH_TRACK");
  addGlint(button);
  addIconName(button, ui::text(isPrison() ? "t_cash_title_simple_403" : "t_cash_title_simple_402"), 15);
}

void PopupPurchaseGrowth::drawInfo() {
  // The floors have the first picture; the prison has the even ones, one for each of its first four levels.
  const int ofPrison = _shownLevel >= 1 && _shownLevel <= 4 ? 2 * _shownLevel : 2;
  // Level 3 of the prison gives shop_bg_6.png; a level outside 1 to 4, such as 5, falls back to
  // shop_bg_2.png.
  _banner->setPicture(TovUtils::format("Assets/ui/purchase/shop_bg_%d.png", isPrison() ? ofPrison : 1));
}

void PopupPurchaseGrowth::onClickMove() {
  // The other track gets a popup of its own, which starts at the level reached there; nothing
  // chosen in this one is carried over.
  showPopup<PopupPurchaseGrowth>(isPrison() ? InfoProductGrowth::floorTrack : InfoProductGrowth::prisonTrack);
  hide();
}

// --- The levels and the pass --------------------------------------------------------------------

void PopupPurchaseGrowth::uiContentCash(Node* frame) {
  Node* area = ui::put(frame, ui::group({628, 200}), {frame->width() / 2, 505}, {0.5f, 0});
  const Size box(area->width(), 145);
  ui::put(area, NineSlice::create("Assets/ui_common/popup_mini_scale2_3.png", {}, box), {0, 0}, {0, 0});
  // A group of its own over the background, because drawContentCash empties it before each
  // drawing. The background hangs on the area instead and so stays.
  _passBox = ui::put(area, ui::group(box), {0, 0});
  _passBox->setName("UI_LAYOUT_CASH");

  Sprite* plate =
      ui::put(area, Sprite::create("Assets/ui_common/base_text_2_2.png"), {box.width, 150}, {1, 0});
  plate->setFlippedX(true);
  _levelLabel = ui::put(plate, ui::label("", {.size = 28, .color = {201, 173, 109}}),
                        {plate->width() - 20, plate->height() / 2}, {1, 0.5f});
  _levelButtons = ui::addMenu(area, {0, 150});
  _levelButtons->setName("UI_LAYOUT_BUTTONS");
  // With no product yet, this first call leaves the pass box empty but already draws the level's
  // caption and buttons.
  drawContentCash();
}

void PopupPurchaseGrowth::drawContentCash() {
  _passBox->removeAll();
  if (_product) drawPass(*_product);
  _levelLabel->setString(TovUtils::format("Lv.%d", _nowLevel));
  _levelButtons->removeAll();
  const int maxLevel = shop().getGrowthMaxLevel(_track);
  for (int level = 1; level <= maxLevel; ++level) drawLevelButton(level);
}

// Sets what the product itself gives beside the sum of what the level's goals give, free and paid
// rewards together. Goals already taken count too, so the sum does not shrink as the player
// collects.
void PopupPurchaseGrowth::drawPass(const InfoProduct& product) {
  ItemTotal total;
  for (const InfoProductGrowth* goal : _goals) {
    total.add(goal->getItemsFree());
    total.add(goal->getItemsCash());
  }
  const float y = _passBox->height() / 2;
  ui::put(_passBox,
          itemsBox("Assets/ui_common/base_box_1_10.png", 170, "t_ui_cash_passfree", product.getItems(),
                   "Assets/ui_common/box_item.png"),
          {200, y}, {1, 0.5f});
  // The left box ends at 200 and this one begins at 220, which leaves the plus sign its place at
  // 210.
  ui::put(_passBox,
          itemsBox("Assets/ui_common/base_box_1_8.png", 190, "t_ui_cash_passpurchase", total.items(),
                   "Assets/ui_common/box_item_2_3.png"),
          {220, y}, {0, 0.5f});
  ui::put(_passBox, Sprite::create("Assets/ui_common/plus_2.png"), {210, y});

  auto* buy = ui::swellingButton(
      "Assets/ui_common/quest_btn_on.png", [this](Ref*) { onClickBuy(); },
      "Assets/ui_common/quest_btn_off.png");
  buy->setName("BUY_PASS");
  buy->setEnabled(!_isBought);
  ui::put(ui::addMenu(_passBox), buy, {_passBox->width() - 110, y});
  CText* price = ui::put(buy, ui::label("", {.box = {buy->width() - 20, 40}}), ui::middle(buy));
  // An owned pass shows this text in place of the price, on a button that has been disabled above.
  if (_isBought) return price->setString(ui::text("t_ui_growth_pass_owned"));
  showPriceOn(price, product.getIdx());
}

// Draws the button for one level, whether it is the shown one or not. Levels above _nowLevel get
// the dull pictures but keep their click, which onClickLevel then ignores.
void PopupPurchaseGrowth::drawLevelButton(int level) {
  const bool isOpen = level <= _nowLevel;
  Node* button =
      ui::wideButton(isOpen ? "Assets/ui_common/btn_2_4_on.png" : "Assets/ui_common/btn_2_1_off.png",
                     levelButtonSize, [this, level](Ref*) { onClickLevel(level); });
  button->setName("LEVEL_" + std::to_string(level));
  // Buttons stand 88 apart, the width of 78 and a gap of 10: level 1 is at 0 and level 3 at 176.
  ui::put(_levelButtons, button, {(levelButtonSize.width + 10) * (level - 1), 0}, {0, 0});
  const char* number =
      isOpen ? "Assets/ui/adventure/adventure_no%d_1.png" : "Assets/ui/adventure/adventure_no%d_2.png";
  Node* digit = ui::put(button, Sprite::create(SafeFormat::fill(number, level)), ui::middle(button));
  // Asks for this level's own goals, since _goals holds those of the shown level alone. That way
  // the red dot can also point to a reward waiting on another level.
  const auto goals = shop().getGrowthGroup(_track, level);
  const bool isWaiting =
      std::ranges::any_of(goals, [](const auto* goal) { return shop().isGrowthReward(*goal); });
  addReddot(button, {5, button->height() - 5}, {0.5f, 0.5f}, isWaiting);
  // What follows marks the shown level: a golden number and a border that reaches 4 beyond the
  // button on each side.
  if (level != _shownLevel) return;
  digit->setColor(ui::gold);
  const Size around(button->width() + 8, button->height() + 8);
  ui::put(button, NineSlice::create("Assets/ui_common/btn_2_7_on.png", {}, around), ui::middle(button))
      ->setName("UI_IMG_BOARD");
}

void PopupPurchaseGrowth::onClickLevel(int level) {
  playClick();
  if (level > _nowLevel || level == _shownLevel) return;
  // Must come before the request, which is sent for _pass; in the other order the info of the
  // former level would be fetched.
  selectLevel(level);
  requestInfo();
}

void PopupPurchaseGrowth::onClickBuy() {
  playClick();
  // Passes are bought in order: level 3 needs a history of at least 1 for level 2's product. Level
  // 1 has no level before it and skips the check.
  if (_shownLevel > 1 && shop().getHistoryProduct(shop().getGrowthToIdxCash(_track, _shownLevel - 1)) < 1) {
    PopupDefault::showNotice("t_ui_growth_pack_purchase_msg");
    return;
  }
  shop().grantProduct(_pass, PopupLoading::whenAnswered(this, &PopupPurchaseGrowth::callbackBuy));
}

void PopupPurchaseGrowth::callbackBuy(bool succeeded, int, int) {
  // The new state is not set here; the info is asked for again, and callbackInfo brings _isBought
  // and the redrawing.
  if (succeeded) requestInfo();
  PopupDefault::showNotice(succeeded ? "t_ui_cash_msg_1" : "t_ui_error_30");
}

// --- The goals ----------------------------------------------------------------------------------

int64_t PopupPurchaseGrowth::listviewNumberOfCells(CListView*) {
  return static_cast<int64_t>(_goals.size());
}

Size PopupPurchaseGrowth::listviewCellSize(CListView* view, int) {
  return {view->width(), 90};
}

void PopupPurchaseGrowth::listviewCell(CListView*, Layout* cell, int index) {
  const InfoProductGrowth* goal = _goals.at(index);
  if (!goal) return;
  // The button keeps the goal's number and not the goal itself. onClickGet looks the goal up again
  // under the current _pass, so it judges the state at the time of the click.
  const auto take = [this, idx = goal->getIdx()](Ref*) { onClickGet(idx); };
  ui::put(cell, growthRow(*goal, _isBought, take), ui::middle(cell));
}

void PopupPurchaseGrowth::onClickGet(int idx) {
  playClick();
  const InfoProductGrowth* goal = shop().getGrowth(idx, _pass);
  if (!goal || !goal->isReached() || goal->isDone()) return;
  // With the free reward taken, only the paid one is left, and that needs the pass. If the free
  // one is still open, the request goes out with or without the pass.
  if (goal->isRewardFree() && !_isBought) {
    PopupDefault::showNotice("t_ui_shop_bonus_msg_7");
    return;
  }
  shop().requestGrowthReceive(_pass, idx,
                              PopupLoading::whenAnswered(this, &PopupPurchaseGrowth::callbackReceive));
}

void PopupPurchaseGrowth::callbackReceive(bool succeeded) {
  if (succeeded) {
    requestInfo();
    PopupDefault::showNotice("t_ui_shop_bonus_msg_3");
  } else {
    // After a failure the info is asked for from the notice's callback, not at once, so the rows
    // return to what the server knows. whileAlive ties that callback to this popup, which may be
    // gone by then.
    PopupDefault::showNotice("t_ui_error_30", whileAlive(this, [this](PopupDefault*) { requestInfo(); }));
  }
}
