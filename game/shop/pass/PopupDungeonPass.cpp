/*
 * Shows the pass record that the manager holds and asks the server for a new one whenever the
 * popup enters. Every redraw goes through drawPass, which first swaps _pass for the newest record
 * and then lets each part draw from it. Taking a reward changes nothing here directly: a
 * successful answer leads to another info request, and that reply redraws the ladder. A purchase
 * runs in its own popup, which calls back when the manager is up to date. A failed info request
 * closes the popup.
 */
#include "game/shop/pass/PopupDungeonPass.h"

#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/shell/start/NewDay.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLevelBar.h"
#include "game/shop/pass/PassLooks.h"
#include "game/shop/pass/PassManager.h"
#include "game/shop/pass/PassRow.h"
#include "game/shop/pass/PopupDungeonPassBadge.h"
#include "game/shop/pass/PopupPurchaseDungeonPass.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Used for the size of the cells and for the scroll arithmetic in drawList, which must agree.
constexpr float rowHeight = 116;

PassInfo* newestPass() {
  return PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
}

}  // namespace

// Defined here, where PassInfo is a complete type; the header only declares it and holds a RefPtr
// to it.
PopupDungeonPass::PopupDungeonPass() = default;
PopupDungeonPass::~PopupDungeonPass() = default;

bool PopupDungeonPass::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({734, 1088});
  standAtBottom(138);
  addTitle(ui::text("t_ui_dungeonpass_title"));
  addCloseButton();

  constexpr float margin = 19, contentsHeight = 462, listBottom = 25, badgesHeight = 113;
  const auto addArea = [this](float bottom, float areaHeight) {
    return ui::put(_frame, ui::group({_frame->width() - 2 * margin, areaHeight}), {margin, bottom});
  };
  // With a frame 1088 high this is 1088 - 75 - 462 = 551, which leaves the list 526 above its
  // bottom margin. The badges start at -118, so they hang below the frame.
  const float listTop = _frame->height() - 75 - contentsHeight;
  uiContents(addArea(listTop, contentsHeight));
  uiList(addArea(listBottom, listTop - listBottom));
  _badges = addArea(-5 - badgesHeight, badgesHeight);
  // Shows a record that is already there without waiting for the server. The check is needed
  // because drawPass and its parts use the record without testing for null. All areas must exist
  // by now, since the parts fill them.
  const auto draw = [this] {
    if (newestPass()) drawPass();
  };
  draw();
  NewDay::tell(this, draw);
  return true;
}

void PopupDungeonPass::onEnter() {
  DelegatePopup::onEnter();
  // Asked even when init has drawn a record, as that one may be out of date.
  requestPassInfo();
}

void PopupDungeonPass::uiContents(Node* area) {
  const auto at = [area](float y) { return Vec2(area->width() / 2, y); };
  ui::put(area, ui::pixelArt("Assets/ui/purchase/pass_bg_01.png", 4), at(area->height()), {0.5f, 1});
  ui::put(area, Sprite::create("Assets/ui/purchase/dungeonpass_title_1.png"), at(415));
  _timeLeft = passLooks::addTimePlate(area, at(270));
  _benefits = ui::put(area, ui::group({area->width(), 110}), {0, 122});

  // The sale button has a menu of its own because drawPurchase empties it on each redraw. The
  // level bar would be removed with it if they shared one.
  _saleMenu = ui::addMenu(area, at(335));
  Node* menu = ui::addMenu(area);
  _levelBar = ui::put(menu, PassLevelBar::create([this](Ref*) { onClickProgress(); }), at(76));

  const ui::Look hint{.size = 20, .box = {area->width() - 50, 30}, .horizontal = Align::start};
  ui::put(area, ui::label(ui::text("t_ui_dungeonpass_desc"), hint), {25, 2}, {0, 0});
}

void PopupDungeonPass::uiList(Node* area) {
  Node* header = ui::put(area, Sprite::create("Assets/ui/purchase/pass_bar_top_1_1.png"),
                         {area->width() / 2, area->height()}, {0.5f, 1});
  const auto addColumnTitle = [header](const char* key, float share) {
    CText* title = ui::outlinedLabel(ui::text(key), {.size = 30, .box = {300, 44}}, 1);
    ui::put(header, title, {header->width() * share, header->height() / 2});
  };
  addColumnTitle("t_ui_dungeonpass_column_non_purchase", 0.25f);
  addColumnTitle("t_ui_dungeonpass_column_purchase", 0.75f);
  // The table gets what the header leaves of the area.
  const Size view(area->width(), area->height() - header->height());
  _ladder = ui::put(area, TableView::create(this, view, ScrollDirection::vertical, true), {0, 0});
  _ladder->setName("LADDER");
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupDungeonPass::drawPass() {
  // Must come before the parts, which all read _pass. Callers make sure that there is a record.
  _pass = newestPass();
  drawPurchase();
  drawBuffInfo();
  _levelBar->drawProgress(_pass);
  drawList();
  drawBadge();
}

void PopupDungeonPass::drawPurchase() {
  _saleMenu->removeAll();
  ui::put(_saleMenu, passLooks::saleButton(_pass, [this](Ref*) { onClickPurchase(); }), {});
  passLooks::showTimeLeft(_timeLeft, _pass);
}

void PopupDungeonPass::drawBuffInfo() {
  // Emptied first, or each redraw would stack another plate and set of lines on the old ones.
  _benefits->removeAll();
  Node* plate = NineSlice::create("Assets/ui_common/base_text_2_2.png", {}, _benefits->contentSize());
  ui::put(_benefits, plate, ui::middle(_benefits));
  const auto addLine = [this](const char* key, float size, Rgb color, Vec2 position) {
    const ui::Look look{
        .size = size, .color = color, .box = {_benefits->width() - 50, 28}, .horizontal = Align::start};
    ui::put(_benefits, ui::label(ui::text(key), look), position, {0, 0.5f});
  };
  addLine("t_ui_dungeonpass_v2_1", 20, ui::gold, {14, 94});

  const bool isBought = _pass->isBuyPass();
  const char* bullet =
      isBought ? "Assets/ui/costume/menu_btn_list_4.png" : "Assets/ui/costume/menu_btn_list_5.png";
  // The three lines stand at 67, 42 and 17, below the heading at 94.
  float y = 67;
  for (const char* key : {"t_ui_dungeonpass_v2_2", "t_ui_dungeonpass_v2_3", "t_ui_dungeonpass_v2_4"}) {
    ui::fit(ui::put(_benefits, ui::pixelArt(bullet, 1), {22, y}), 16);
    addLine(key, 18, isBought ? Rgb::white : ui::dimText, {36, y});
    y -= 25;
  }
}

// Scrolls to the first reward that waits, unless that is in view.
void PopupDungeonPass::drawList() {
  _ladder->reloadInPlace();
  // The free column goes first; the paid one is searched only when nothing waits there. A negative
  // row means none, and the list stays where it is.
  int row = _pass->firstWaitingRow(E_PASS_REWARD_TYPE::FREE);
  if (row < 0) row = _pass->firstWaitingRow(E_PASS_REWARD_TYPE::PUR);
  if (row < 0) return;
  // The offset that puts the row's bottom on the lower edge of the view. Rows count from the top,
  // so it depends on how many lie below: row 9 of 30 has 20 under it, which gives -2320. At an
  // offset of -2100 the row is 220 above the edge and counts as in view if the view is higher than
  // that; at -2400 it is 80 below, and the list scrolls.
  const float atLowerEdge = -rowHeight * (numberOfCellsInTableView(_ladder) - 1 - row);
  const float aboveLowerEdge = _ladder->offset().y - atLowerEdge;
  const bool isInView = aboveLowerEdge > 0 && aboveLowerEdge < _ladder->height();
  if (!isInView) _ladder->setOffset({0, atLowerEdge}, true);
}

void PopupDungeonPass::drawBadge() {
  _badges->removeAll();
  const auto addBar = [this](int badge, E_PASS_REWARD_TYPE column, const char* picture,
                             passLooks::Side side) {
    // A badge of 0 stands for no badge, so that side stays empty.
    if (badge == 0) return;
    // Serves as both the position's share of the width and the anchor, so each bar lies flush with
    // its own end.
    const float end = side == passLooks::Side::LEFT ? 0 : 1;
    Node* bar =
        ui::put(_badges, passLooks::badgeBar(picture, badge, side), {_badges->width() * end, 0}, {end, 0});
    if (!_pass->isAllTaken(column)) return;
    Node* check = Sprite::create("Assets/ui/purchase/pass_check.png");
    ui::put(bar, check, passLooks::boxPlace(bar, side))->setName("BADGE_EARNED");
  };
  addBar(_pass->getBadgeFree(), E_PASS_REWARD_TYPE::FREE, "Assets/ui/purchase/pass_bar_1_4.png",
         passLooks::Side::LEFT);
  addBar(_pass->getBadgePur(), E_PASS_REWARD_TYPE::PUR, "Assets/ui/purchase/pass_bar_2_4.png",
         passLooks::Side::RIGHT);
}

int PopupDungeonPass::numberOfCellsInTableView(TableView*) {
  // Zero before the first record, so the table can ask at any time.
  return _pass ? static_cast<int>(_pass->getListStep().size()) : 0;
}

Size PopupDungeonPass::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* PopupDungeonPass::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  if (const PassStep* step = _pass ? _pass->getListStep().at(index) : nullptr) {
    // Keeps the step's number rather than the step, since a new record may replace the steps while
    // the cell is still on screen.
    const auto take = [this, idx = step->getIdx()](E_PASS_REWARD_TYPE column) { onClickReward(idx, column); };
    cell->add(passRow(*_pass, *step, tableCellSizeForIndex(table, index), take));
  }
  return cell;
}

// --- The server ---------------------------------------------------------------------------------

void PopupDungeonPass::requestPassInfo() {
  PassManager::getInstance()->requestDungeonPassInfo(
      PopupLoading::whenAnswered(this, &PopupDungeonPass::callbackPassInfo));
}

void PopupDungeonPass::callbackPassInfo(bool succeeded) {
  // A failure closes the popup even if an older record is already drawn.
  if (!succeeded || !newestPass()) return closeWithoutPass();
  drawPass();
  // Reads the record that drawPass has just taken. This reply also follows each successful claim,
  // so taking the last free reward can bring up the offer at once.
  if (!_pass->isBuyPass() && _pass->isAllTaken(E_PASS_REWARD_TYPE::FREE)) offerPurchaseOnceADay();
}

void PopupDungeonPass::closeWithoutPass() {
  PopupDefault::showNotice("t_ui_draw_msg_3");
  hide();
}

void PopupDungeonPass::onClickProgress() {
  // The player may have come from there.
  if (auto* open = UtilsScene::findChild<PopupMissionDefault>()) open->hide();
  // Any open mission popup is hidden first, so there are never two of them.
  showPopup<PopupMissionDefault>(E_MISSION::DAILY);
  hide();
}

void PopupDungeonPass::onClickReward(int step, E_PASS_REWARD_TYPE column) {
  // The step is its idx in the record, not its row. The buttons exist only in rows drawn from
  // _pass, so it is set here.
  PassManager::getInstance()->requestDungeonPassReward(
      _pass->getSeason(), step, column,
      PopupLoading::whenAnswered(this, &PopupDungeonPass::callbackPassReward));
}

void PopupDungeonPass::callbackPassReward(bool succeeded, bool gotFreeBadge, bool gotPaidBadge) {
  // Tells a pass that has run out from other failures. Both get a notice, but only the end of the
  // pass asks for a new record; after another failure the ladder stays as drawn.
  const bool isOver = _pass->getResetTime() <= UtilsDate::getTime();
  if (!succeeded) PopupDefault::showNotice(isOver ? "t_ui_dungeonpass_over" : "t_ui_error_2");
  if (succeeded || isOver) requestPassInfo();
  // The badges depend on their flags alone. The new popup gets its callback before it is shown.
  if (!gotFreeBadge && !gotPaidBadge) return;
  auto* popup = PopupDungeonPassBadge::create(gotFreeBadge, gotPaidBadge);
  popup->setCallbackPurchase(whileAlive(this, [this] { onClickPurchase(); }));
  popup->show();
}

// --- The purchase -------------------------------------------------------------------------------

void PopupDungeonPass::offerPurchaseOnceADay() {
  constexpr const char* lastOfferKey = "today_dungeonpass";
  const std::string today = UtilsDate::getTimeString(UtilsDate::getTime(), UtilsDate::DATE);
  if (Store::text(lastOfferKey) == today) return;
  // Stored before the offer opens, so the day counts as used even if onClickPurchase finds nothing
  // for sale.
  Store::setText(lastOfferKey, today);
  onClickPurchase();
}

void PopupDungeonPass::onClickPurchase() {
  // Reached from the sale button, the daily offer and the badge popup, so the check for a sale
  // stands here once for all three.
  if (!_pass || !_pass->isForSale()) return;
  auto* popup = PopupPurchaseDungeonPass::create();
  popup->setCallback(whileAlive(this, [this] { callbackPurchase(); }));
  popup->show();
}

void PopupDungeonPass::callbackPurchase() {
  // The manager already has the new record when this is called, so no further request is needed.
  newestPass() ? drawPass() : closeWithoutPass();
}
