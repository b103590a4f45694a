/*
 * Collects what videos pay at home and for a quest, and turns gems into gold. Each errand starts
 * from the stage, does its round of touches and goes back there. What is due is read from the
 * rooms, the user's records and the buttons on show.
 */
#include "game/home/myhome/Room.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/ads/AdSlots.h"
#include "game/shop/Goods.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

void ScriptedPlayer::watchVideosAtHome() {
  touchAndWait("t_ui_myhome_name");
  const DelegatePopup* home = topPopup();
  const auto watch = [&](const std::string& button) {
    watchVideo(button);
    // It tells him first what it pays.
    answer("t_ui_yes");
    if (find("AD")) touchAndWait("AD");
    backTo(home);
  };
  while (!buttonsCalled("AD_SLOT_").empty() && !HasFailure())
    watch(buttonsCalled("AD_SLOT_").front()->name());
  for (int number = 1; number <= Room::count && !HasFailure(); ++number) {
    const Room room(number);
    // The first locked room ends the round, so those behind it aren't looked at.
    if (room.isLocked()) break;
    if (room.isFull() && !room.isAtTop() && scrollToRow(numbered("ROOM_UP_", number))) {
      touchAndWait(numbered("ROOM_UP_", number));
      answer("t_ui_yes");
    }
    // A room that is still full after the attempt to raise it gets no video.
    if (room.restSeconds() > 0 || room.isFull()) continue;
    scrollToRow(numbered("ROOM_AD_", number));
    watch(numbered("ROOM_AD_", number));
  }
  backToStage();
}

void ScriptedPlayer::watchVideoForQuest() {
  const UserInfo& user = *UserInfo::getInstance();
  if (user.getAdsTime(adSlot::goldForQuest) > 0) return;
  showTab("QUEST");
  Node* row = find(numbered("QUEST_", user.getHighestQuest(E_PLACE::NORMAL) + 1));
  if (!row || HasFailure()) return;
  scrollTo(row);
  Node* button = findBelow(row, "UPGRADE");
  // With a bright button he needs no video; only a dull one is pressed to be offered one.
  if (isBright(button)) return;
  touch(button);
  if (find("WATCH")) touchAndWait("WATCH");
  backToStage();
}

void ScriptedPlayer::buyGold() {
  touchAndWait("t_ui_item");
  const DelegatePopup* shop = topPopup();
  // The big pack goes first and the small one takes the rest: at prices of, say, 500 and 100, 700
  // gems buy one big and two small.
  for (const E_SHOP good : {E_SHOP::GOLD_BIG, E_SHOP::GOLD}) {
    while (UserInfoMoney::getInstance()->getGem() >= goods::priceOf(good) && !HasFailure()) {
      touchAndWait(scrollToRow(numbered("BUY_", static_cast<int>(good))));
      answer("t_ui_yes");
      backTo(shop);
    }
  }
  backToStage();
}
