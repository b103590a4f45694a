/*
 * Lets the player settle a number of runs at once and claim tickets from a gauge of runs. `init`
 * reads the starting counts, builds the widgets and then calls `drawContent`, which is also what
 * repaints the gauge after a claim. A skip is handed to the lobby through a callback and closes
 * the popup, while a claim goes to the server from here and leaves it open. Whether the player has
 * joined Baphomet decides between the hint and the emblem, and what the claim button shows and
 * does.
 */
#include "game/prison/side/PopupBafometz.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonRules.h"
#include "game/prison/ResetNotice.h"
#include "game/prison/side/PopupAuthority.h"
#include "game/shell/account/AccountManager.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Gauge.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/trade/Stepper.h"

namespace {

constexpr const char* bafometzIcon = "Assets/ui/prison/icon_baformetz_1.png";

bool hasJoined() {
  return UserInfo::getInstance()->getPetBafometzHave();
}

void showAuthority() {
  showPopup<PopupAuthority>(PrisonManager::getInstance()->getPrisonType());
}

}  // namespace

bool PopupBafometz::init() {
  if (!initScene(ui::text("t_ui_pet_ui_bafometz"))) return false;
  standAtBottom();
  _giftCount = PrisonManager::getInstance()->getBafometzCount();
  // Proposes one run if there is a heart for it, else none: 5 hearts give 1, 0 hearts give 0.
  _skipCount = std::min(PrisonManager::getInstance()->getHeart(), 1);
  // The counts above have to be read by now, as `uiSkip` prints the skip count at once.
  // `drawContent` comes last because it writes to widgets that the two other calls create.
  uiInfo();
  uiContent();
  drawContent();
  return true;
}

void PopupBafometz::onEnter() {
  PopupPrisonScene::onEnter();
  StoryManager::getInstance()->showStory(story::bafometz);
}

void PopupBafometz::uiInfo() {
  drawScene("Assets/ui/prison/prison_bg_baformetz_1.png", ui::text("t_ui_pet_ui_bafometz_msg_3"));
  _emblem = addEmblem(bafometzIcon);
  _emblem->onClick([](Ref*) { showAuthority(); });
  // Fades the second picture out and in over the first without end, one second each way, so the
  // emblem seems to pulse.
  ui::put(_emblem, Sprite::create("Assets/ui/prison/icon_baformetz_2.png"), ui::middle(_emblem))
      ->run(action::forever(action::sequence(action::fadeTo(1, 0), action::fadeTo(1, 255))));
}

void PopupBafometz::uiContent() {
  constexpr float middle = frameSize.width / 2;
  const ui::Look explanation{.size = 26, .color = {110, 205, 190}, .box = {sceneSize.width - 20, 80}};
  ui::put(_frame, ui::label(ui::text("t_ui_pet_ui_bafometz_msg_4"), explanation), {middle, 478});
  float x = middle - 90;
  for (const char* picture :
       {bafometzIcon, "Assets/ui_common/icon_equal.png", "Assets/ui/prison/icon_prison_1.png"}) {
    ui::put(_frame, Sprite::create(picture), {x, 390});
    x += 90;
  }

  Node* box = ui::put(_frame, NineSlice::create("Assets/ui_common/box.png", {}, {sceneSize.width - 20, 272}),
                      {middle, 68}, {0.5f, 0});
  uiSkip(box);
  uiGauge(box);
  const ui::Look hint{.color = {170, 170, 170}, .box = {sceneSize.width - 100, 40}};
  _hint = ui::put(_frame, ui::label(ui::text("t_ui_pet_ui_bafometz_msg_5"), hint), {middle, 42});
}

void PopupBafometz::uiSkip(Node* box) {
  const Vec2 place(box->width() / 2, 226);
  ui::put(box, Sprite::create("Assets/ui/prison/bafometz/baphomet_numbox.png"), place);
  _skipLabel = ui::put(box, ui::label(std::to_string(_skipCount), {.size = 32, .color = ui::gold}), place);
  _skipLabel->setName("COUNT");
  Node* arrows = addArrows(box, place, 100, [this](bool isUp) { onClickCountUpDown(isUp); });
  // Holding an arrow is enabled too, so that a large number of runs doesn't need a tap for each.
  for (const char* name : {"DOWN", "UP"}) arrows->find<TovNode::TovMenuItem>(name)->setLongClick(true);

  Node* skip = ui::button(
      "Assets/ui_common/btn_baphomet.png", ui::text("t_ui_pet_ui_bafometz_msg_2"),
      [this](Ref*) { onClickSkip(); }, 28);
  ui::put(ui::addMenu(box), skip, {place.x, 140})->setName("SKIP");
}

void PopupBafometz::uiGauge(Node* box) {
  Node* track = ui::put(box, Sprite::create("Assets/ui/prison/bafometz/baphomet_gift_bar_1.png"),
                        {box->width() / 2 - 40, 52});
  _gauge = ui::addFill(track, "Assets/ui/prison/bafometz/baphomet_gift_bar_2.png");
  _gaugeLabel = ui::put(track, ui::label("0/0"), ui::middle(track));
  _claim = ui::put(box, Button::create(bafometzIcon), {track->boundingBox().right() + 52, 52});
  _claim->setName("CLAIM");
  _claim->onClick([this](Ref*) { onClickGetReward(); });
}

void PopupBafometz::drawContent() {
  const int most = UserInfo::getInstance()->getTicketMax();
  // Multiplied before dividing, in 64 bits, and cut to a whole percent: 7 of 30 gives 700 / 30 =
  // 23.
  _gauge->setPercent(static_cast<float>(100LL * _giftCount / most));
  _gaugeLabel->setString(TovUtils::format("%d / %d", _giftCount, most));
  _emblem->setVisible(hasJoined());
  _hint->setVisible(!hasJoined());
  const char* ticket =
      _giftCount >= most ? "Assets/ui/prison/prison_ticket.png" : "Assets/ui/prison/prison_ticket_off.png";
  // Before joining, the button wears Baphomet's face, since a click then explains him. Afterwards
  // it shows a ticket, which is lit once the gauge is full.
  _claim->setPicture(hasJoined() ? ticket : bafometzIcon);
}

// --- The skip -----------------------------------------------------------------------------------

void PopupBafometz::onClickCountUpDown(bool isUp) {
  // The upper end is read anew at each step, so it follows the hearts that the player has at that
  // moment.
  _skipCount = stepRound(_skipCount, isUp, 1, PrisonManager::getInstance()->getHeart());
  _skipLabel->setString(std::to_string(_skipCount));
}

void PopupBafometz::onClickSkip() {
  // With no run chosen nothing is skipped: the player sees the details of the heart currency, and
  // this popup stays open.
  if (_skipCount < 1) return showPopup<PopupCurrencyDetail>(E_ITEMS::PRISON_HEART);
  // Holds a reference until the end of the method. The notice or the callback may close this
  // popup, and without the reference `hide` could then run on a destroyed object.
  const RefPtr<Ref> keep(this);
  // If the prison has been reset, the notice takes the place of the skip and the callback isn't
  // called. The popup closes in both cases.
  if (!noticePrisonReset() && _callbackSkip) _callbackSkip(_skipCount);
  hide();
}

// --- The gift -----------------------------------------------------------------------------------

void PopupBafometz::onClickGetReward() {
  // A click means different things by state: an explanation before joining, a request when the
  // gauge is full, and nothing while it is still filling.
  if (!hasJoined()) return showAuthority();
  if (_giftCount >= UserInfo::getInstance()->getTicketMax()) requestReward();
}

void PopupBafometz::requestReward() {
  // The server is told whether the player owns Baphomet's costume set, as a 1 or 0 at the end of
  // the path.
  const bool hasSet =
      CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, prisonRules::bafometzSet);
  const int player = AccountManager::getInstance()->getUserIdx();
  TovHttpNew(HttpRequest::Type::GET, TovUtils::format("/bafometz/reward/%d/%d", player, hasSet ? 1 : 0))
      .send(PopupLoading::whenAnswered(this, &PopupBafometz::responseReward));
}

void PopupBafometz::responseReward(const ServerReply& reply) {
  const int tickets = reply["_ticket"].toCount();
  // A reply without tickets or without the remaining count changes nothing, so the gauge keeps its
  // old value and the lobby isn't called.
  if (tickets == 0 || !reply["_returnCount"]) return;
  PopupDefault::showNoticeText(ui::text("t_ui_prison_msg_31", tickets));
  // The count that is left comes from the server and isn't worked out here. It is stored before
  // `drawContent`, which reads it.
  _giftCount = reply["_returnCount"].toCount();
  drawContent();
  if (_callbackReward) _callbackReward();
}
