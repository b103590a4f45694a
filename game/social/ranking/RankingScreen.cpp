/*
 * Lays out the frame that the rankings share, and draws the podium and the rows anew from each
 * list that arrives. initScreen() builds the upper part first, because its lower edge decides
 * where the rows begin; the drawing needs the nodes made there. callbackUserRankInfo() keeps both
 * lists, and a press later looks its player up in them by index. The board of the floors is loaded
 * in two steps, a report and then the list, and openFloors() skips the first when the server
 * already has the floor.
 */
#include "game/social/ranking/RankingScreen.h"

#include "engine/base/Text.h"
#include "engine/nodes/Sprite.h"
#include "game/shell/account/PopupUserNickname.h"
#include "game/social/HeroLooks.h"
#include "game/social/profile/PopupOtherUserInfo.h"
#include "game/social/ranking/RankingManager.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/PictureButton.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float frameWidth = 734, listWidth = frameWidth - 10;

void showProfile(const RankList& list, size_t index) {
  // The pedestals can be pressed before a list has come, or when it names fewer than three
  // winners.
  if (index >= list.size()) return;
  const RankInfo& entry = list[index];
  showPopup<PopupOtherUserInfo>(text::toInt(entry.getUserIdx()), entry.getPlatform(), entry.getNick());
}

HeroLooks looksOf(const RankInfo& entry) {
  // The weapon goes first, then the clothes in the order of their parts. The skin is no part of
  // these numbers and is set on its own.
  std::vector<int> numbers{entry.getWeaponIdx()};
  for (const auto& [part, number] : entry.getCostume()) numbers.push_back(number);
  HeroLooks looks = HeroLooks::of(numbers);
  looks.skin = entry.getSkinIdx();
  return looks;
}

// The hero walks on his pedestal, on whose front his score and his name stand.
void addWinner(Node* place, const RankInfo& entry, rankScore::Form score) {
  // The heights on the pedestal are measured down from here: the plate with the score at 104, the
  // name at 68.
  constexpr float pedestalTop = 144;
  const float middle = place->width() / 2;
  looksOf(entry).addHero(place, {middle, pedestalTop}, 1)->setName("hero");

  Node* plate = ui::put(place, NineSlice::create("Assets/ui_common/base_text_1_5.png", {}, {130, 34}),
                        {middle, pedestalTop - 40});
  plate->setName("bg");
  const ui::Look gold{.size = 20, .color = CellRank::ownColor, .box = {120, 30}, .wraps = false};
  ui::put(plate, ui::label(score(entry.getScore()), gold), ui::middle(plate))->setName("score");
  const ui::Look name{.size = 21, .box = {place->width() - 30, 30}, .wraps = false};
  ui::put(place, ui::playerText(entry.getNick(), name), {middle, pedestalTop - 76})->setName("nick");
}

const char* switchPicture() {
  return RankingManager::isAutoReport() ? "Assets/ui/mission/mission_on.png"
                                        : "Assets/ui/mission/mission_off.png";
}

}  // namespace

// --- The frame -------------------------------------------------------------------------------------------

bool RankingScreen::initScreen(E_RANK_LOCAL_TYPE board, const Style& style) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _board = board;
  _style = style;
  // The frame follows the popup's height but stops at 1210.
  _frame->setContentSize({frameWidth, std::min(height(), 1210.0f)});
  _frame->setY(_frame->height() / 2);
  addTitle(ui::text("t_ui_rank_title"), 30);
  addCloseButton();
  if (style.hasReportSwitch) initReportSwitch();
  // The call inside runs first and gives the lower edge of the column titles; the list starts 10
  // below it.
  initBottomUI(initTopUI() - 10);
  return true;
}

float RankingScreen::initTopUI() {
  const float top = _frame->height() - 75;
  _backdrop = ui::put(_frame, Sprite::create(_style.backdrop), {frameWidth / 2, top}, {0.5f, 1});
  const float stripeTop = top - _backdrop->height();

  Node* podium = ui::addMenu(_frame, {frameWidth / 2, stripeTop});
  for (size_t i = 0; i < _winners.size(); ++i) {
    // The first place stands in the middle, the second to its left and the third to its right,
    // both 15 lower.
    constexpr float sides[] = {0, -1, 1}, stepDown = 15;
    auto* pedestal =
        ui::button(text::format("Assets/ui/ranking/ranking_user1_%d.png", static_cast<int>(i) + 1),
                   [this, i](Ref*) { showProfile(_top, i); });
    pedestal->setName("TOP_USER_" + std::to_string(i));
    ui::put(podium, pedestal, {sides[i] * pedestal->width(), i == 0 ? 0 : -stepDown}, {0.5f, 0});
    // The winner gets a layer of his own on the pedestal, so that clearing it for a new list
    // leaves the button in place.
    _winners[i] = ui::put(pedestal, ui::group(pedestal->contentSize()), {});
  }

  Node* stripe =
      ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {frameWidth - 12, 34}),
              {frameWidth / 2, stripeTop}, {0.5f, 1});
  const auto addColumn = [stripe](const char* key, float x, float anchorX) {
    ui::put(stripe, ui::label(ui::text(key), {.size = 20, .color = {81, 189, 140}}),
            {x, stripe->height() / 2}, {anchorX, 0.5f});
  };
  // The positions come from CellRank, so the titles stay above the columns of the rows. The name
  // is aligned at its left edge, the other two are centred.
  addColumn("t_ui_rank_title", CellRank::rankX, 0.5f);
  addColumn("t_ui_rank_nick", CellRank::nickX, 0);
  addColumn("t_ui_rank_score_1", CellRank::scoreX, 0.5f);
  return stripeTop - stripe->height();
}

void RankingScreen::initReportSwitch() {
  auto* box = ui::button(switchPicture(), [](Ref* sender) {
    RankingManager::setAutoReport(!RankingManager::isAutoReport());
    // The picture is chosen from the stored setting, so the setting has to change first.
    ui::setButtonPicture(static_cast<TovNode::TovMenuItemSprite*>(sender), switchPicture());
  });
  box->setName("AUTO_REPORT");
  // Anchored at its lower right corner, the switch stands above the frame, with its caption 10 to
  // the left.
  ui::put(ui::addMenu(_frame), box, {frameWidth, _frame->height() + 5}, {1, 0});
  CText* caption = ui::outlinedLabel(ui::text("t_ui_rank_toggle_desc"));
  ui::put(_frame, caption, {frameWidth - box->width() - 10, box->boundingBox().y + box->height() / 2},
          {1, 0.5f});
}

void RankingScreen::initBottomUI(float listTop) {
  _rowMenu = ui::addMenu(_frame, {frameWidth / 2, listTop});
  _bottomBox = ui::put(_frame, NineSlice::create("Assets/ui_common/box_item.png", {}, {658, 108}),
                       {frameWidth / 2, 30}, {0.5f, 0});
  const Size box = _bottomBox->contentSize();
  if (_style.description) {
    const ui::Look look{.size = 19,
                        .color = {203, 181, 155},
                        .box = {box.width - 110, box.height - 10},
                        .horizontal = Align::start};
    ui::put(_bottomBox, ui::label(ui::text(_style.description), look), {20, 5}, {0, 0});
  }
  auto* rename = ui::button("Assets/ui/raid/icon_name.png", [this](Ref*) { onClickNick(); });
  ui::put(ui::addMenu(_bottomBox), rename, {box.width - 15, box.height / 2}, {1, 0.5f})->setName("NICK");
}

void RankingScreen::onClickNick() {
  PopupUserNickname* popup = PopupUserNickname::create();
  // The screen may be gone before the popup gives its result, so the callback is tied to the
  // screen's life.
  popup->setCallbackResult(whileAlive(this, [this] { callbackNicnameUpdate(); }));
  popup->show();
}

// --- The lists -------------------------------------------------------------------------------------------

const RankInfo* RankingScreen::myRank() const {
  return RankingManager::getInstance()->getMyRankInfoFromLocalType(_board);
}

void RankingScreen::callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) {
  if (!succeeded) return;
  // The lists passed in may last no longer than this call, while the presses need them later, so
  // they are copied.
  _list = list;
  _top = top;
  drawPodium();
  drawRows();
}

void RankingScreen::drawPodium() {
  for (size_t i = 0; i < _winners.size(); ++i) {
    // Every place is emptied first, so one without a winner in a shorter list doesn't keep the
    // last hero.
    _winners[i]->removeAll();
    if (i < _top.size()) addWinner(_winners[i], _top[i], _style.podiumScore);
  }
}

void RankingScreen::drawRows() {
  _rowMenu->removeAll();
  // More than a page would run over what lies below the list.
  for (int i = 0; i < std::ssize(_list) && i < RankingManager::pageSize; ++i) {
    CellRank* cell = CellRank::create(listWidth, _style.rows);
    cell->setRankInfo(_list[i]);
    // The row keeps only its index. That stays right because _list and the rows are replaced
    // together.
    auto* row = TovNode::TovMenuItemSprite::create(cell, nullptr, [this, i](Ref*) { showProfile(_list, i); });
    row->setName("USER_" + std::to_string(i));
    row->setTouchRect({listWidth - _style.rowTouchInset, CellRank::rowHeight});
    // The first row lies 18 below the top of the list, and each further one a row's height lower.
    ui::put(_rowMenu, row, {0, -18 - CellRank::rowHeight * i});
  }
}

// --- The board of the floors -----------------------------------------------------------------------------

void RankingScreen::openFloors() {
  auto* ranking = RankingManager::getInstance();
  if (ranking->isHighFloorReported()) return requestFloors();
  const auto reported = [this](bool succeeded) {
    // A report that came too early also counts as a success, so the list is loaded then as well.
    if (succeeded) return requestFloors();
    PopupDefault::showNotice("t_ui_error_2");
    onOpeningFailed();
  };
  ranking->requestHighFloorRankUpdate(whileAlive(this, reported), true);
}

void RankingScreen::reloadFloors() {
  // A new name leaves the floor unchanged, so isHighFloorReported() would skip the report; it is
  // therefore not asked here. After a failure the old lists stay, and this method shows no notice.
  const auto reported = [this](bool succeeded) {
    if (succeeded) requestFloors();
  };
  RankingManager::getInstance()->requestHighFloorRankUpdate(whileAlive(this, reported), true);
}

void RankingScreen::requestFloors() {
  RankingManager::getInstance()->requestHighFloorUserRankInfo(
      whileAlive(this, [this](bool succeeded, const RankList& list, const RankList& top) {
        // The call is virtual, so each ranking's own override receives the reply.
        callbackUserRankInfo(succeeded, list, top);
      }));
}
