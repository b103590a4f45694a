/*
 * Shows one of three lists at a time, which _shown names: the waiting requests, the recommended
 * players or the found ones. A click on a list or a search sets _shown first and then asks the
 * manager; the reply comes to callbackInfo(), and drawAll() draws from the manager's lists and
 * flags. The layer keeps no players itself, only the times in _nextRefresh until which a list
 * isn't loaded again. The ui methods make the nodes once and the draw methods change them later,
 * so the ui methods must run first.
 */
#include "game/social/friends/LayerFriendInvite.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/EditBox.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/social/friends/FriendNotices.h"
#include "game/social/friends/FriendRules.h"
#include "game/ui/Countdown.h"
#include "game/ui/PictureButton.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr float searchHeight = 170;
constexpr float bottomBarHeight = 100;
constexpr int secondsBetweenLoads = 30;
// How far the middles of a row's two buttons are from its right edge.
constexpr float innerButton = 158.5f, outerButton = 61.5f;

// The texts of each list, in the order of LayerFriendInvite::List.
constexpr struct {
  const char* title;
  const char* whenEmpty;
} listTexts[] = {{"t_ui_friend_msg_23", "t_ui_friend_msg_27"},
                 {"t_ui_friend_msg_24", "t_ui_friend_msg_26"},
                 {"t_ui_friend_msg_25", "t_ui_friend_msg_28"}};

FriendManager* manager() {
  return FriendManager::getInstance();
}

Node* squareButtonPicture(const char* background, const char* symbol, float scale) {
  Node* picture = NineSlice::create(background, {}, {87, 87});
  ui::put(picture, Sprite::create(symbol), ui::middle(picture))->setScale(scale);
  return picture;
}

}  // namespace

bool LayerFriendInvite::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  // What is left between the search area and the bottom bar: a height of 1000 gives a frame of
  // 730, from 100 up to 830.
  const Size middle(size.width, size.height - searchHeight - bottomBarHeight);
  ui::put(this, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, middle), {0, bottomBarHeight},
          {0, 0});
  uiSearch();
  uiInfo();
  uiList(bottomBarHeight, size.height - searchHeight - infoBarHeight);
  uiBottom();
  // The title and the countdown are left to drawAll(), which follows a good reply to
  // requestShown(). _nextRefresh is still empty here, so that first call does ask the server.
  drawSearch();
  drawBottom();
  requestShown();
  return true;
}

Vector<InfoFriend*> LayerFriendInvite::players() const {
  if (_shown == RECOMMENDED) return manager()->getFriendRecommendList();
  return _shown == WAITING ? manager()->getFriendWaitList() : manager()->getFriendSearchList();
}

const char* LayerFriendInvite::emptyText() const {
  return listTexts[_shown].whenEmpty;
}

// --- What is shown ------------------------------------------------------------------------------

void LayerFriendInvite::uiSearch() {
  constexpr int longestSearch = 30;
  const float fieldY = height() - 50, switchY = height() - searchHeight + 45;
  _field = EditBox::create({466, 68}, "Assets/ui/raid/nickname.png");
  _field->setName("EDIT");
  _field->setFont(fonts::normal, 34, Rgb::white);
  _field->setPlaceholderFont(fonts::normal, 26, ui::dimText);
  _field->setPlaceholder(ui::text("t_ui_friend_search_hint"));
  _field->setMaximum(longestSearch);
  _field->onEnter([this] { onClickSearch(); });
  ui::put(this, _field, {25, fieldY}, {0, 0.5f});

  Node* menu = ui::addMenu(this);
  ui::put(menu, ui::button("Assets/ui/friend/btn_friend_name_search1.png", [this](Ref*) { onClickSearch(); }),
          {width() - 25, fieldY}, {1, 0.5f})
      ->setName("SEARCH");
  _switch = ui::button("Assets/ui/mission/mission_on.png", [this](Ref*) { onClickIsRecommend(); });
  ui::put(menu, _switch, {25, switchY}, {0, 0.5f})->setName("RECOMMEND_ME");
  _switchLabel = ui::put(this, ui::label(""), {_switch->boundingBox().right() + 15, switchY}, {0, 0.5f});
  _switchInfo = ui::button("Assets/ui/friend/btn_friend_info.png",
                           [](Ref*) { PopupDefault::showNotice("t_ui_friend_msg_36"); });
  ui::put(menu, _switchInfo, {0, switchY}, {0, 0.5f})->setName("RECOMMEND_INFO");
}

void LayerFriendInvite::uiInfo() {
  const float y = height() - searchHeight - infoBarHeight / 2;
  _title =
      ui::put(this, ui::label(ui::text(listTexts[_shown].title), {.color = ui::yellow}), {15, y}, {0, 0.5f});
  _refresh = ui::button("Assets/ui/friend/btn_friend_refresh.png", [this](Ref*) {
    // The same limit as in requestShown(), which would quietly draw the list again; here the
    // player is told why nothing loads.
    if (_nextRefresh[_shown] >= UtilsDate::getTime()) return PopupToast::show(ui::text("t_ui_error_52"));
    requestShown();
  });
  ui::put(ui::addMenu(this), _refresh, {width() - 30, y})->setName("REFRESH");
  _countdown = ui::put(this, ui::label("", {.size = 20}), {width() - 70, y}, {1, 0.5f});
  _countdown->setName("NEXT_REFRESH");
}

void LayerFriendInvite::uiBottom() {
  const Vec2 middle(width() / 2, bottomBarHeight / 2);
  ui::put(this, Sprite::create("Assets/ui/friend/friend_line_01.png"), middle);
  Node* menu = ui::addMenu(this, middle);
  // Both begin with the same picture; drawBottom() sets the right one. The menu stands in the
  // middle of the bar, so x counts from there: at a width of 600 the buttons stand at 150 and 450.
  const auto addButton = [&](List list, const char* name, float x) {
    auto* button =
        ui::button("Assets/ui/friend/btn_friend_invite1_1.png", [this, list](Ref*) { onClickList(list); });
    button->setName(name);
    CText* caption = ui::label(ui::text(listTexts[list].title), {.box = {190, 60}});
    ui::put(button, caption, {button->width() - 110, button->height() / 2})->setTag(ui::captionTag);
    return ui::put(menu, button, {x, 0});
  };
  _waitingButton = addButton(WAITING, "WAITING", -width() / 4);
  _recommendedButton = addButton(RECOMMENDED, "RECOMMENDED", width() / 4);
}

void LayerFriendInvite::drawSearch() {
  const bool isOn = manager()->getFriendIsRecommend();
  ui::setButtonPicture(_switch,
                       isOn ? "Assets/ui/mission/mission_on.png" : "Assets/ui/mission/mission_off.png");
  _switchLabel->setString(ui::text(isOn ? "t_ui_friend_msg_35" : "t_ui_friend_msg_34"));
  // The label's width follows its text, so the info button has to move to the label's new end.
  _switchInfo->setX(_switchLabel->boundingBox().right() + 10);
}

void LayerFriendInvite::drawInfo() {
  _title->setString(ui::text(listTexts[_shown].title));
  _refresh->setVisible(_shown != FOUND);
  _countdown->setVisible(_shown != FOUND);
  // Without an entry the map gives 0, a time long past, and so the text for a list that can be
  // loaded. Otherwise the seconds count down to it.
  ui::countDown(_countdown, _nextRefresh[_shown], [](ui::TimeLeft left) {
    return left.total > 0 ? ui::text("t_ui_friend_msg_13", left.total) : ui::text("t_ui_friend_info_3");
  });
}

void LayerFriendInvite::drawBottom() {
  const auto draw = [](TovNode::TovMenuItemSprite* button, int kind, bool isChosen) {
    // The second number is 1 for the chosen list and 2 for the other: with the waiting list shown,
    // the pictures are 2_1 and 1_2. After a search both end in 2.
    ui::setButtonPicture(
        button, TovUtils::format("Assets/ui/friend/btn_friend_invite%d_%d.png", kind, isChosen ? 1 : 2));
    ui::drawCaption(button, isChosen);
  };
  draw(_recommendedButton, 1, _shown == RECOMMENDED);
  draw(_waitingButton, 2, _shown == WAITING);
}

void LayerFriendInvite::drawAll() {
  drawInfo();
  drawTable();
  drawSearch();
  drawBottom();
}

void LayerFriendInvite::drawRow(const Row& row) {
  addNickname(row, textLeft, 280);
  if (_shown == WAITING) return addAnswerButtons(row);
  const auto type = _shown == FOUND ? FriendManager::SEARCHED : FriendManager::RECOMMENDED;
  addRowButton(row, "ADD", Sprite::create("Assets/ui/friend/btn_friend_add.png"),
               {row.cell->width() - outerButton, rowHeight / 2},
               [this, type](InfoFriend& player) { onClickAdd(player, type); });
  // Only a search marks the platform. The icon stands where the waiting list has its reject
  // button; that list has returned above.
  if (_shown != FOUND) return;
  ui::put(row.cell,
          Sprite::create(row.player.getPlatform() == "ios" ? "Assets/ui/friend/icon_friend_ios.png"
                                                           : "Assets/ui/friend/icon_friend_aos.png"),
          {row.cell->width() - innerButton, rowHeight / 2});
}

void LayerFriendInvite::addAnswerButtons(const Row& row) {
  addRowButton(row, "REJECT",
               squareButtonPicture("Assets/ui_common/btn_1_1_on.png", "Assets/ui_common/btn_x_01.png", 1.6f),
               {row.cell->width() - innerButton, rowHeight / 2},
               [this](InfoFriend& player) { onClickAnswer(player, false); });
  addRowButton(row, "ACCEPT",
               squareButtonPicture("Assets/ui_common/btn_1_5_on.png", "Assets/ui_common/btn_check_01.png", 1),
               {row.cell->width() - outerButton, rowHeight / 2},
               [this](InfoFriend& player) { onClickAnswer(player, true); });
}

// --- The lists ----------------------------------------------------------------------------------

void LayerFriendInvite::requestShown() {
  // Found players can't be asked for without a name, so this does nothing for them;
  // onClickSearch() loads them.
  if (_shown == FOUND) return;
  // Within the waiting time the manager's present list is shown again. Loaded at 1000, a list is
  // kept through 1030 and asked for again from 1031.
  if (_nextRefresh[_shown] >= UtilsDate::getTime()) return drawAll();
  const auto loaded = PopupLoading::whenAnswered(this, &LayerFriendInvite::callbackInfo);
  _shown == WAITING ? manager()->requestWaitInfo(loaded) : manager()->requestRecommendInfo(loaded);
}

void LayerFriendInvite::callbackInfo(bool isLoaded) {
  // A failure sets no waiting time, so the player can try again at once.
  if (!isLoaded) return showLoadFailure();
  // The time goes to the list that _shown names now, so _shown must not change between the request
  // and its reply.
  if (_shown != FOUND) _nextRefresh[_shown] = UtilsDate::getTime() + secondsBetweenLoads;
  drawAll();
}

void LayerFriendInvite::onClickList(List list) {
  if (list == _shown) return;
  _shown = list;
  requestShown();
}

void LayerFriendInvite::onClickSearch() {
  std::string name = _field->text();
  // Spaces are taken out, and a name with a bad word is dropped whole. The field then shows what
  // is left; if that is nothing, it is clicked for new input and no request goes out, so the list
  // shown before stays.
  TovUtils::eraseCharcter(name, ' ');
  if (TextManager::getInstance()->isBadWord(name)) name.clear();
  _field->setText(name);
  if (name.empty()) return _field->click();
  _shown = FOUND;
  manager()->requestSearchInfo(PopupLoading::whenAnswered(this, &LayerFriendInvite::callbackInfo), name);
}

void LayerFriendInvite::onClickIsRecommend() {
  // Asks for the opposite of the flag that the manager holds. The switch isn't touched until the
  // reply, so after a failure it still shows the old state.
  manager()->requestIsRecommend(PopupLoading::whenAnswered(this, &LayerFriendInvite::callbackIsRecommend),
                                !manager()->getFriendIsRecommend());
}

void LayerFriendInvite::callbackIsRecommend(bool isChanged) {
  if (isChanged) return drawSearch();
  PopupDefault::showNotice("t_ui_error_30");
}

// --- Asking and answering -----------------------------------------------------------------------

bool LayerFriendInvite::checkRoom() const {
  // Counts the list as it was last loaded: 29 friends pass, 30 don't. An acceptance since then is
  // missing from it, and then the server's ownListFull brings the same text.
  const bool hasRoom = std::ssize(manager()->getFriendList()) < friendRules::mostFriends;
  if (!hasRoom) PopupDefault::showNotice("t_ui_friend_msg_3");
  return hasRoom;
}

void LayerFriendInvite::onClickAdd(InfoFriend& player, FriendManager::RequestType type) {
  if (!checkRoom()) return;
  manager()->requestFriendAddRequest(PopupLoading::whenAnswered(this, &LayerFriendInvite::callbackAddRequest),
                                     player.getUseridx(), player.getPlatform(), type);
}

void LayerFriendInvite::onClickAnswer(InfoFriend& player, bool accepts) {
  // Only an acceptance needs room; a full list mustn't keep the player from declining.
  if (accepts && !checkRoom()) return;
  manager()->requestFriendApply(PopupLoading::whenAnswered(this, &LayerFriendInvite::callbackAddResult),
                                player.getUseridx(), player.getPlatform(), accepts);
}

void LayerFriendInvite::callbackAddRequest(bool isAnswered, int result) {
  friendNotices::ofRequest(isAnswered, result);
  // A reply draws the rows again even when it is a refusal; without one they stay as they are.
  if (isAnswered) drawTable();
}

void LayerFriendInvite::callbackAddResult(bool isAnswered, int result) {
  friendNotices::ofAnswer(isAnswered, result);
  if (isAnswered) drawTable();
}
