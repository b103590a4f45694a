/*
 * Shows the player's friends with the buttons for favourites, deletion and points, and below them
 * the invitation, the exchange with all and the draw. No friends or counts are kept here: rows and
 * counters are drawn from the manager, whose list and marks change with a new load. That is why
 * requestInfo() follows an exchange or a deletion; its reply comes to callbackList(), which draws
 * counters and rows. Favourites are settled on the device, without a request.
 */
#include "game/social/friends/LayerFriendList.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/expedition/draw/PopupExpeditionDraw.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/start/NewDay.h"
#include "game/social/friends/FriendManager.h"
#include "game/social/friends/FriendRules.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float bottomBarHeight = 240;
// The middle of the draw button and of the counter below it.
constexpr float leftColumn = 160;
constexpr const char* captionBox = "Assets/ui_common/base_box_1_4.png";

FriendManager* manager() {
  return FriendManager::getInstance();
}

// Its picture has a symbol at the left, and room for the caption beside it.
TovNode::TovMenuItemSprite* captionedButton(const char* name, const char* picture, const char* key,
                                            MenuItem::Callback callback) {
  auto* button = ui::button(picture, std::move(callback));
  button->setName(name);
  const ui::Look look{.size = 25, .color = ui::yellow, .box = {165, 80}, .horizontal = Align::start};
  ui::put(button, ui::label(ui::text(key), look), {110, button->height() / 2}, {0, 0.5f});
  return button;
}

}  // namespace

bool LayerFriendList::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  uiInfo();
  uiList(bottomBarHeight, size.height - infoBarHeight);
  uiBottom();
  // Fills the labels that the ui methods made empty, so it comes after them. A new day draws the
  // layer again through callbackList() from what the manager holds, without a request of its own.
  drawInfo();
  NewDay::tell(this, [this] { callbackList(true); });
  return true;
}

Vector<InfoFriend*> LayerFriendList::players() const {
  return manager()->getFriendList();
}

// --- What is shown ------------------------------------------------------------------------------

void LayerFriendList::uiInfo() {
  const float y = height() - infoBarHeight / 2;
  const auto addCounter = [&](const char* name, const char* icon, float left) {
    ui::fit(ui::put(this, Sprite::create(icon), {left + 20, y}), 40);
    CText* counter = ui::label("", {.size = 22, .wraps = false, .font = fonts::number});
    counter->setName(name);
    return ui::put(this, counter, {left + 50, y}, {0, 0.5f});
  };
  _amount = addCounter("AMOUNT", "Assets/ui/friend/icon_friend_1.png", 20);
  _speed = addCounter("SPEED", "Assets/ui/shop/shop_new_3.png", 220);
  ui::put(this, UICurrency::create({E_ITEMS::FRIENDSHIP}, {150, infoBarHeight}), {width(), y}, {1, 0.5f})
      ->setCurrencyEffect(false);
}

void LayerFriendList::uiBottom() {
  Node* menu = ui::addMenu(this);
  const auto invite = [](Ref*) {
    TovNative::CreateDeepLink("user_id", AccountManager::getInstance()->getUserID());
  };
  ui::put(menu,
          captionedButton("INVITE_BY_LINK", "Assets/ui/friend/btn_friend_invite_new.png",
                          "t_ui_friend_invite", invite),
          {width() - 25, bottomBarHeight / 2 + 5}, {1, 0});
  _pointsAll = ui::put(menu,
                       captionedButton("POINTS_ALL", "Assets/ui/friend/btn_friendship_01.png",
                                       "t_ui_friend_msg_21", [this](Ref*) { onClickPointAll(); }),
                       {width() - 25, bottomBarHeight / 2 - 5}, {1, 1});
  uiDrawButton(menu);

  Node* counter = ui::put(this, NineSlice::create(captionBox, {}, {257, 34}), {leftColumn, 15}, {0.5f, 0});
  ui::put(counter, Sprite::create("Assets/icon/icon_friendship.png"), {25, 17})->setScale(0.9f);
  const ui::Look look{
      .size = 18, .color = ui::dimText, .box = {200, 30}, .horizontal = Align::start, .wraps = false};
  _sendsLeft = ui::put(counter, ui::label("", look), {50, 17}, {0, 0.5f});
  _sendsLeft->setName("SENDS_LEFT");
}

void LayerFriendList::uiDrawButton(Node* menu) {
  constexpr int frames = 6;
  // The button gets a sprite made here instead of a file name, because the action runs on the
  // sprite: a pause, the six pictures in turn and the first again, without end.
  Sprite* picture = Sprite::create("Assets/ui/friend/btn_draw_01.png");
  constexpr const char* pictures = "Assets/ui/friend/btn_draw_%02d.png";
  picture->run(action::forever(
      action::sequence(action::wait(0.3f), ui::play(pictures, frames), ui::play(pictures, 1))));
  auto* button =
      TovNode::TovMenuItemSprite::create(picture, nullptr, [](Ref*) { showPopup<PopupExpeditionDraw>(); });
  button->setName("DRAW");
  ui::put(menu, button, {leftColumn, bottomBarHeight / 2});
  Node* box = ui::put(button, NineSlice::create(captionBox, {}, {116, 30}), ui::middle(button) + Vec2(0, 65),
                      {0.5f, 0});
  ui::put(box, ui::label(ui::text("t_ui_draw"), {.size = 18, .color = ui::dimText, .box = {104, 30}}),
          ui::middle(box));
}

// The button goes by the loaded list, the number by the manager's count, which a deletion lowers
// before the list is loaded again. 12 friends give 12 of 30 and 6 percent; from 20 on the speed
// stays at 10. With 4 of 30 gifts sent, 26 are left.
void LayerFriendList::drawInfo() {
  ui::setUsable(_pointsAll, !players().empty());
  _amount->setString(
      ui::text("t_ui_friend_info_1", manager()->getFriendListAmount(), friendRules::mostFriends));
  _speed->setString(ui::text("t_ui_friend_info_2", static_cast<double>(manager()->getFriendBonusSpeed())));
  const int most = manager()->getPointSendMax();
  _sendsLeft->setString(ui::text("t_ui_friend_msg_22", most - manager()->getPointSend(), most));
}

void LayerFriendList::drawRow(const Row& row) {
  const float right = row.cell->width();
  Sprite* star = Sprite::create(row.player.getDibson() ? "Assets/ui/costume/btn_wishlist_1_1.png"
                                                       : "Assets/ui/costume/btn_wishlist_1_2.png");
  // The star's left edge lies at textLeft, as its middle is half a width further, and the nickname
  // starts 5 after it. The touch area is twice the star's size, which makes the small star easier
  // to hit.
  addRowButton(row, "FAVOURITE", star, {textLeft + star->width() / 2, 88}, [this](InfoFriend& player) {
    onClickDibs(player);
  })->setTouchRect(star->contentSize() * 2);
  addNickname(row, textLeft + star->width() + 5, 220);
  addRemark(row, ui::text("t_ui_friend_info_4"), 50);

  addRowButton(row, "DELETE", Sprite::create("Assets/ui/friend/btn_friend_x.png"), {right - 4, rowHeight - 4},
               [this](InfoFriend& player) { onClickDelete(player); })
      ->setAnchor(1, 1);
  // An exchange that isn't possible keeps its button, disabled and with a dim caption: kind 1 with
  // isOn false gives btn_friendship1_2.png. The flags come with the server's list, so a button
  // changes only after a new load.
  const auto addPointButton = [&](const char* name, const char* key, int kind, bool isOn, float x,
                                  RowAction action) {
    const std::string picture =
        TovUtils::format("Assets/ui/friend/btn_friendship%d_%d.png", kind, isOn ? 1 : 2);
    auto* button = addRowButton(row, name, Sprite::create(picture), {x, rowHeight / 2}, std::move(action));
    button->setEnabled(isOn);
    const ui::Look look{
        .size = 20, .color = isOn ? Rgb::white : ui::dimText, .box = {74, 30}, .wraps = false};
    ui::put(button, ui::label(ui::text(key), look), {button->width() / 2, 22});
  };
  addPointButton("RECEIVE", "t_ui_friend_take", 1, row.player.getPointReceiveAvailable(), right - 187,
                 [this](InfoFriend& player) { onClickPointReceive(player); });
  addPointButton("SEND", "t_ui_friend_send", 2, row.player.getPointSendAvailable(), right - 93,
                 [this](InfoFriend& player) { onClickPointSend(player); });
}

// --- The list -----------------------------------------------------------------------------------

void LayerFriendList::requestInfo() {
  manager()->requestFriendInfo(PopupLoading::whenAnswered(this, &LayerFriendList::callbackList));
}

void LayerFriendList::callbackList(bool isLoaded) {
  if (!isLoaded) return showLoadFailure();
  drawInfo();
  drawTable();
}

void LayerFriendList::onClickDibs(InfoFriend& player) {
  player.setDibson(!player.getDibson());
  // The mark is in the device's store and the order is the manager's, so the list is sorted again
  // before it is drawn, or the row would keep its old place.
  manager()->sortFriendList();
  drawTable();
}

void LayerFriendList::onClickDelete(InfoFriend& player) {
  // Number and platform are copied because the question can stay open while the list is loaded
  // again, and the player with it. whileAlive() binds the answer to this layer, which the lambda
  // uses through this.
  const auto confirm = [this, idx = player.getUseridx(), platform = player.getPlatform()](PopupDefault*) {
    manager()->requestFriendDelete(PopupLoading::whenAnswered(this, &LayerFriendList::callbackDel), idx,
                                   platform);
  };
  const std::string counted =
      TovUtils::format(" (%d/%d)", manager()->getFriendDeleteNow(), manager()->getFriendDeleteMax());
  auto* question = PopupDefault::create(ui::text("t_ui_friend_msg_7"), ui::text("t_ui_friend_msg_8"));
  question->addButton(ui::text("t_ui_no"));
  question->addButton(ui::text("t_ui_yes") + counted, false, whileAlive(this, confirm));
  question->show();
}

void LayerFriendList::callbackDel(bool isAnswered, int result) {
  if (!isAnswered) {
    PopupDefault::showNotice("t_ui_error_30");
  } else if (result == friendRules::noDeletionLeft) {
    // With the limit reached nothing was deleted, so the list needs no load. Every other reply
    // brings one, as the row goes only with a new list.
    PopupDefault::tell(ui::text("t_ui_friend_msg_7"), ui::text("t_ui_friend_msg_11"));
  } else {
    requestInfo();
  }
}

// --- Points -------------------------------------------------------------------------------------

void LayerFriendList::onClickPointReceive(InfoFriend& player) {
  manager()->requestPointReceive(PopupLoading::whenAnswered(this, &LayerFriendList::callbackPointReceive),
                                 player.getUseridx(), player.getPlatform());
}

void LayerFriendList::onClickPointSend(InfoFriend& player) {
  const auto answered = PopupLoading::whenAnswered(this, &LayerFriendList::callbackPointSend);
  // The gift counts also when the popup has closed meanwhile.
  const auto count = [answered = FriendManager::Answered(answered)](bool isDone, int result) {
    // The mission goes first, by one for a gift that went through, and then the popup's callback
    // gets both values unchanged. A refused gift counts nothing.
    if (isDone) ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::FRIEND_SEND, 1);
    answered(isDone, result);
  };
  manager()->requestPointSend(count, player.getUseridx(), player.getPlatform());
}

void LayerFriendList::onClickPointAll() {
  manager()->requestPointAll(PopupLoading::whenAnswered(this, &LayerFriendList::callbackPointSend));
}

void LayerFriendList::callbackPointReceive(bool isDone, int result) {
  if (isDone) return finishExchange("t_ui_friend_msg_18");
  // Results other than 5 get no text of their own, such as 2 or the -1 of a missing reply; nullptr
  // then leaves out the toast, but not the new load.
  finishExchange(result == friendRules::noReceiptLeft ? "t_ui_friend_msg_20" : nullptr);
}

void LayerFriendList::callbackPointSend(bool isDone, int result) {
  if (isDone) return finishExchange("t_ui_friend_msg_17");
  finishExchange(result == friendRules::noSendLeft ? "t_ui_friend_msg_19" : nullptr);
}

void LayerFriendList::finishExchange(const char* key) {
  drawInfo();
  // Loads also after a refusal, since the marks and counters shown may be out of date.
  requestInfo();
  // The toast comes a second later. Until then key is kept as a bare pointer, so callers must pass
  // a text that lives on, as the literals here do.
  if (key) run(action::sequence(action::wait(1), action::call([key] { PopupToast::show(ui::text(key)); })));
}
