/*
 * Shows a board of slots that are opened for friendship points, with bonus boxes below that are
 * earned by opening the slots above them. What is drawn comes from ExpeditionManager: entering the
 * popup requests the state, and callbackInfo redraws the board from it. A draw or an opened box
 * changes nothing here by itself, but requests the state again once the server agrees. Two members
 * bridge the wait: _lastDrawn marks the slot to light up, and _openingBox holds the picture being
 * animated. A failed answer closes the popup with a notice.
 */
#include "game/expedition/draw/PopupExpeditionDraw.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"

using namespace expedition;

namespace {

constexpr Size boardSize{680, 992}, slotsSize{554, 490};
constexpr float middle = boardSize.width / 2;

// Null for a place that is still closed, or that the server didn't name.
const InfoItems* prizeAt(const Vector<InfoItems*>& prizes, int place) {
  const InfoItems* prize = prizes.at(place);
  return prize && prize->getIdx() != 0 ? prize : nullptr;
}

bool isEarned(int box) {
  // One closed slot that belongs to the box is enough to deny it. Slots of other boxes are passed
  // over.
  for (int slot = 0; slot < drawSlots; ++slot) {
    if (bonusBoxOf(slot) == box && !prizeAt(ExpeditionManager::getInstance()->getDrawRewardAll(), slot))
      return false;
  }
  return true;
}

TimedAction* playBox(int first, int last, float secondsPerPicture) {
  // Pictures 6 to 7 at 0.07 seconds each play for 0.14 seconds, the time that callbackDrawBonus
  // waits.
  return action::animate(Animation::create(
      numberedPictures("Assets/ui/expedition/draw_box_s2_%d.png", first, last), secondsPerPicture));
}

// Draws and bonus boxes share these texts. A code that isn't listed gets the general error.
const char* failureText(int result) {
  switch (result) {
    case code::tooFewPoints:
      return "t_ui_error_31";
    case code::boardOver:
      return "t_ui_draw_msg_1";
    case code::slotTaken:
      return "t_ui_draw_msg_3";
    case code::drawsOff:
      return "t_ui_draw_msg_2";
    default:
      return "t_ui_error_30";
  }
}

}  // namespace

bool PopupExpeditionDraw::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  initUi();
  // This comes after initUi(), which creates the board.
  hideOnTouch(_board);
  return true;
}

void PopupExpeditionDraw::onEnter() {
  DelegatePopup::onEnter();
  requestInfo();
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupExpeditionDraw::initUi() {
  _board = ui::put(this, ui::group(boardSize), ui::middle(this), {0.5f, 0.5f});
  Node* pinwheel = Sprite::create("Assets/ui/expedition/draw_box_01_1.png");
  // The board's size less half the picture's puts it flush into the upper right corner: a picture
  // of 100 by 100 has its middle at (630, 942). Half a turn in 1.5 seconds makes a full one every
  // 3.
  ui::put(_board, pinwheel, Vec2(boardSize.width, boardSize.height) - ui::middle(pinwheel))
      ->run(action::forever(action::rotateBy(1.5f, 180)));
  ui::put(_board, Sprite::create("Assets/ui/expedition/draw_box_01.png"), ui::middle(_board));
  ui::put(_board, Sprite::create("Assets/ui/expedition/draw_box_ef_1.png"), {0, boardSize.height - 56},
          {0, 1})
      ->run(action::forever(ui::play("Assets/ui/expedition/draw_box_ef_%d.png", 8, 0.08f)));
  const float titleY = boardSize.height - 50;
  ui::put(_board,
          ui::label(ui::text("t_ui_draw_ver2"),
                    {.size = 32, .color = ui::gold, .box = {210, 50}, .wraps = false}),
          {middle, titleY});
  putCloseButton(_board, {boardSize.width - 200, titleY});

  // The second argument is the height of the layer's lower edge. From below, the price fills 25 to
  // 123, the boxes 123 to 228, the slots 238 to 728 and the date 788 to 904; the currency row at
  // 736 fits between the last two.
  const auto addLayer = [this](Size size, float bottom) {
    return ui::put(_board, ui::group(size), {middle, bottom}, {0.5f, 0});
  };
  _dateLayer = addLayer({347, 116}, 788);
  _bonusLayer = addLayer({582, 105}, 123);
  _bottomLayer = addLayer({582, 98}, 25);
  _slots = TableView::create(this, slotsSize, ScrollDirection::vertical, true);
  addLayer(slotsSize, 238)->add(_slots);
  // The first drawing uses what the manager already holds, and callbackInfo repeats it with the
  // server's answer. The layers have to exist by now.
  uiCurrency();
  uiDate();
  uiBonus();
  uiBottom();
}

void PopupExpeditionDraw::uiCurrency() {
  UICurrency* points = UICurrency::create(std::vector{E_ITEMS::FRIENDSHIP, E_ITEMS::EXPEDITION}, {440, 40});
  points->setCurrencyEffect(false);
  ui::put(_board, points, {140, 736}, {0, 0});
}

// A calendar leaf for the days, and a window for each digit of the clock.
void PopupExpeditionDraw::uiDate() {
  _dateLayer->removeAll();
  const ui::Look heading{.size = 22, .box = {_dateLayer->width(), 32}, .wraps = false};
  ui::put(_dateLayer, ui::label(ui::text("t_ui_draw_msg_4"), heading), {_dateLayer->width() / 2, 94});
  ui::put(_dateLayer, ui::label(ui::text("t_ui_draw_days"), {.size = 16, .color = Rgb::black}), {-30, 60});
  CText* days = ui::put(_dateLayer, ui::label("", {.size = 28, .color = Rgb::black}), {-30, 30});
  days->setName("DAYS");
  std::vector<CText*> digits;
  for (const float x : {35, 88, 148, 200, 260, 312})
    digits.push_back(ui::put(_dateLayer, ui::label("", {.size = 36}), {x, 45}));

  // The countdown belongs to the days label and sets its text from the returned string, while the
  // six digits are filled on the side. With 3 hours, 5 minutes and 9 seconds left the clock is
  // "030509", one character for each window. The digits lie in the same layer as the days, so
  // removeAll() takes them out together.
  ui::countDown(days, ExpeditionManager::getInstance()->getDrawEndTime(), [digits](ui::TimeLeft left) {
    const std::string clock = TovUtils::format("%02d%02d%02d", left.hours, left.minutes, left.seconds);
    for (size_t place = 0; place < digits.size(); ++place) digits[place]->setString(clock.substr(place, 1));
    return std::to_string(left.days);
  });
}

// Without the bonus boxes the price moves up into their room.
void PopupExpeditionDraw::uiBottom() {
  _bottomLayer->removeAll();
  // The layer stands on its lower edge, so the extra height grows upwards. Its middle moves from
  // 49 to 100, which lifts the price and the hint by 51. The size must be set before the middle is
  // taken.
  _bottomLayer->setContentSize(
      {_bottomLayer->width(), ExpeditionManager::getInstance()->isDrawBounus() ? 98.0f : 200});
  const Vec2 centre = ui::middle(_bottomLayer);
  ui::put(
      _bottomLayer,
      ui::amount("Assets/icon/icon_friendship.png", TovUtils::format("X %d", drawPrice), {.iconSide = 44}),
      centre + Vec2(0, 24));
  const ui::Look hint{.size = 20, .box = {_bottomLayer->width() - 30, 32}, .wraps = false};
  ui::put(_bottomLayer, ui::label(ui::text("t_ui_draw_swap", pointsPerDraw, drawPrice), hint),
          centre - Vec2(0, 14));
}

void PopupExpeditionDraw::uiBonus() {
  _bonusLayer->removeAll();
  // The layer is cleared first, so boxes from an earlier drawing go away when the bonus is
  // switched off.
  if (!ExpeditionManager::getInstance()->isDrawBounus()) return;
  for (int box = 0; box < bonusBoxes; ++box) uiBonusBox(box);
}

void PopupExpeditionDraw::uiBonusBox(int box) {
  // Box 0 is centred at 100, box 1 at 290. The two frame pictures meet at the layer's upper edge,
  // one hanging below it and one standing on it.
  const Vec2 top(100 + 190.0f * box, _bonusLayer->height());
  ui::put(_bonusLayer, Sprite::create("Assets/ui/expedition/draw_box_01_3.png"), top, {0.5f, 1});
  ui::put(_bonusLayer, Sprite::create("Assets/ui/expedition/draw_box_01_2.png"), top, {0.5f, 0});

  const InfoItems* prize = prizeAt(ExpeditionManager::getInstance()->getDrawRewardBonusAll(), box);
  // A box has three looks: opened with its prize, earned but still shut, and not earned yet.
  Sprite* picture = Sprite::create(prize           ? "Assets/ui/expedition/draw_box_s2_8.png"
                                   : isEarned(box) ? "Assets/ui/expedition/draw_box_s2_1.png"
                                                   : "Assets/ui/expedition/draw_box_s1_1.png");
  // The click also passes on the picture, because the rattling and the opening are played on it.
  auto* button = TovNode::TovMenuItemSprite::create(
      picture, nullptr, [this, box, picture](Ref*) { onClickDrawBonus(box, picture); });
  button->setName("BONUS_" + std::to_string(box));
  // An opened box can't be opened twice, and one with a closed slot above it not at all.
  button->setEnabled(!prize && isEarned(box));
  ui::put(ui::addMenu(_bonusLayer), button, {top.x, 0}, {0.5f, 0});
  if (prize) ui::put(button, ui::itemIcon(prize, 44), ui::middle(button) + Vec2(0, 10));
}

int PopupExpeditionDraw::numberOfCellsInTableView(TableView*) {
  const auto slots = static_cast<int>(ExpeditionManager::getInstance()->getDrawRewardAll().size());
  // Rounds up, so that a partly filled row gets its cell: with 6 columns, 13 slots give (13 + 5) /
  // 6 = 3 rows.
  return (slots + drawColumns - 1) / drawColumns;
}

Size PopupExpeditionDraw::tableCellSizeForIndex(TableView*, int) {
  return {slotsSize.width, 98};
}

TableViewCell* PopupExpeditionDraw::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  Node* menu = ui::addMenu(cell);
  const Vector<InfoItems*>& prizes = ExpeditionManager::getInstance()->getDrawRewardAll();
  for (int column = 0; column < drawColumns; ++column) {
    // Slots are numbered row by row from 0. With 6 columns, the third place in the second row is 1
    // * 6 + 2 = 8.
    const int slot = index * drawColumns + column;
    // This ends a last row that isn't full. It tests the entry itself and not prizeAt, because a
    // closed slot has an entry too and needs its button.
    if (!prizes.at(slot)) break;
    const Vec2 place(42 + 94.0f * column, 49);
    if (const InfoItems* prize = prizeAt(prizes, slot)) {
      ui::put(cell, openSlot(*prize, slot), place);
    } else {
      Node* button =
          ui::button("Assets/ui/expedition/draw_btn_1_2.png", [this, slot](Ref*) { onClickDraw(slot); });
      ui::put(menu, button, place)->setName("SLOT_" + std::to_string(slot));
    }
  }
  return cell;
}

Node* PopupExpeditionDraw::openSlot(const InfoItems& prize, int slot) {
  Node* box = ui::itemBox(&prize, {.picture = "Assets/ui/expedition/draw_btn_1_1.png",
                                   .size = {84, 90},
                                   .iconSide = 48,
                                   .iconRise = 10,
                                   .countSize = 20,
                                   .countHeight = 19,
                                   .countColor = Rgb::black});
  // Only the slot just drawn goes on to get the light. Clearing the mark at once keeps later
  // reloads from lighting it again.
  if (slot != _lastDrawn) return box;
  _lastDrawn = noSlot;
  Node* light = ui::put(box, Sprite::create("Assets/ui/expedition/draw_btn_1_3.png"), ui::middle(box));
  light->setName("JUST_DRAWN");
  // It starts invisible so that the first fade in has something to do. One pulse takes a second,
  // so about four are seen before the light removes itself.
  light->setOpacity(0);
  light->run(action::forever(action::sequence(action::fadeIn(0.5f), action::fadeTo(0.5f, 20))));
  light->run(action::sequence(action::wait(4), action::removeSelf()));
  return box;
}

// --- Requests -----------------------------------------------------------------------------------

void PopupExpeditionDraw::requestInfo() {
  ExpeditionManager::getInstance()->requestDrawInfo(
      PopupLoading::whenAnswered(this, &PopupExpeditionDraw::callbackInfo));
}

void PopupExpeditionDraw::callbackInfo(bool succeeded, int result) {
  // This also answers the requests made after a draw or a bonus box, so a board that ends in
  // between closes the popup here.
  if (!succeeded) return closeWithNotice(result == code::boardOver ? "t_ui_draw_msg_1" : "t_ui_error_30");
  uiDate();
  uiBottom();
  uiBonus();
  _slots->reloadInPlace();
}

void PopupExpeditionDraw::onClickDraw(int slot) {
  ExpeditionManager* manager = ExpeditionManager::getInstance();
  // Whether draws are possible comes before the player's points. Otherwise a player short of
  // points would be shown the currency popup for a draw that can't happen.
  if (manager->getDrawSwapFriendPoint() == 0) {
    PopupDefault::showNotice("t_ui_draw_msg_2");
  } else if (TovUtils::toInt(UserInfoMoney::getInstance()->getFriendship()) < drawPrice) {
    showPopup<PopupCurrencyDetail>(E_ITEMS::FRIENDSHIP);
  } else {
    // The answer doesn't name the slot, so it is remembered here until the reloaded table shows it
    // open.
    _lastDrawn = slot;
    manager->requestDrawUpdate(PopupLoading::whenAnswered(this, &PopupExpeditionDraw::callbackDraw), drawType,
                               slot);
  }
}

void PopupExpeditionDraw::callbackDraw(bool succeeded, int result) {
  if (!succeeded) return closeWithNotice(failureText(result));
  SoundManager::SoundEffectStart("Sound/draw_slot.mp3");
  requestInfo();
}

// The box rattles for a second before the server is asked.
void PopupExpeditionDraw::onClickDrawBonus(int box, Sprite* picture) {
  SoundManager::SoundEffectStart("Sound/draw_rattle.mp3");
  // The reference keeps the picture alive until the answer, even if its layer is redrawn
  // meanwhile.
  _openingBox = picture;
  // The four pictures take 0.6 seconds and repeat without end, so the box goes on rattling while
  // the server is asked. callbackDrawBonus has to stop it.
  picture->run(action::forever(playBox(2, 5, 0.15f)));
  PopupLoadingLock::during(this, 1, [this, box] {
    ExpeditionManager::getInstance()->requestDrawBonus(
        PopupLoadingLock::whenAnswered(this, &PopupExpeditionDraw::callbackDrawBonus), box);
  });
}

void PopupExpeditionDraw::callbackDrawBonus(bool succeeded, int result) {
  // The endless rattle stops first, whatever the answer. Otherwise it would go on changing the
  // picture against the opening that follows.
  _openingBox->stopActions();
  if (!succeeded) return closeWithNotice(failureText(result));
  SoundManager::SoundEffectStart("Sound/create_box.mp3");
  _openingBox->run(playBox(6, 7, 0.07f));
  // The wait lets both opening pictures play out, since callbackInfo rebuilds the bonus layer and
  // replaces this box.
  PopupLoadingLock::during(this, 0.14f, [this] { requestInfo(); });
}
