/*
 * Draws the friend's slot of the guild window and answers its clicks. uiBottom is the way in: it
 * empties the box, then looks through the manager's friends for one with a stage and draws either
 * his run or the offer to borrow a party. Nothing about the slot is kept here, so a change in the
 * manager's data shows only after uiBottom has run again. A finished run offers a reward button,
 * whose request hands its answer to callbackReward.
 */
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/map/PopupAdventureFriend.h"
#include "game/adventure/parties/PartyHints.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/adventure/parties/UILayerAdventureGuildBottom.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr const char* buttonName = "SLOT_FRIEND";

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

int dailyLimit() {
  return manager().getSettingInt("friend_daily_max_count", 3);
}

// Stays at 0 when more runs are counted than the limit allows: with a limit of 3 and a count of 4
// it gives 0, not -1.
int runsLeftToday() {
  return std::max(0, dailyLimit() - manager().getDailyFriendCount());
}

// A friend's party brings half of everything, and at least one.
Vector<InfoItems*> halved(const Vector<InfoItems*>& rewards) {
  Vector<InfoItems*> halves;
  for (const InfoItems* reward : rewards) {
    // Counts are decimal strings, so halving is done as times five with the last digit dropped,
    // which rounds down: 7 becomes 35, then 3.
    const std::string count = TovUtils::dropDigits(TovUtils::bigMulNum(reward->getCount(), "5"), 1);
    // The clone takes the new count, so the stage's own reward keeps the full one and a redraw
    // doesn't halve it again.
    InfoItems* half = reward->clone();
    half->setCount(TovUtils::compareStr(count, "1") ? count : "1");
    halves.push(half);
  }
  return halves;
}

void addPicture(Node* box, Sprite* view, const std::string& title) {
  ui::put(box, view, ui::middle(box));
  ui::put(box, slot::namePlate(title), {8, box->height() - 18});
}

}  // namespace

// The box must exist by now, as it is used without a check. The first friend in the list with a
// stage takes the slot; a second one would not be shown.
void UILayerAdventureGuildBottom::uiBottom() {
  _friendBox->removeAll();
  for (const InfoAdventureFriend* other : manager().getListFriend()) {
    if (other->getInfoStage()) return uiFriendRunning(*other);
  }
  uiFriendDefault();
}

void UILayerAdventureGuildBottom::uiFriendDefault() {
  constexpr int never = -1;
  addPicture(_friendBox, slot::view("Assets/ui/adventure/adventure_main_list_friend.png"),
             ui::text("t_ui_advt_slot_friend"));

  // A missing setting reads as -1, which every level from 0 up would pass. The separate test
  // against never keeps the button locked in that case.
  const int openingLevel = manager().getSettingInt("advt_open_lv_friend", never);
  Button* button =
      openingLevel != never && manager().getLevel() >= openingLevel
          ? addActionButton(_friendBox, "Assets/ui_common/btn_weaponkeep_2.png", [this] { onClickFriend(); })
          : addActionButton(_friendBox, "Assets/ui_common/btn_weaponkeep_off.png", [this, openingLevel] {
              guild::showToast(ui::text("t_ui_advt_arror_6", openingLevel), _friendBox);
            });
  button->setName(buttonName);
  slot::addCaption(button, "t_ui_advt_launch_ready_bt",
                   ui::label(TovUtils::format("%d/%d", runsLeftToday(), dailyLimit()), {.size = 26}));
}

void UILayerAdventureGuildBottom::uiFriendRunning(const InfoAdventureFriend& other) {
  const InfoAdventureStage& stage = *other.getInfoStage();
  addPicture(_friendBox, slot::stageView(stage), slot::nameOf(stage));
  ui::put(_friendBox, slot::yield(halved(stage.getListReward()), stage.getExp(), _friendBox->width() - 280),
          {15, 22});

  Button* button = nullptr;
  if (slot::hasEnded(stage)) {
    // The number is copied into the handler, because the click comes after the reference to the
    // friend has gone out of scope.
    button = addActionButton(_friendBox, slot::rewardPicture,
                             [this, idx = other.getPartyIdx()] { onClickFriendReward(idx); });
    markAsReward(button);
  } else {
    // While the run lasts, the button gets no click handler and only carries the countdown.
    button = addActionButton(_friendBox, slot::idlePicture);
    const bool isShortened = other.getAbilityEffect(guildProperty::timeOfParty) > 0;
    slot::addCaption(button, "t_ui_advt_launch_ing_bt",
                     slot::countdown(stage, isShortened, guild::announceChange));
  }
  button->setName(buttonName);
}

void UILayerAdventureGuildBottom::onClickFriend() {
  // The count is read again at the click, as it may have changed since the caption was drawn.
  if (runsLeftToday() > 0) return showPopup<PopupAdventureFriend>();
  guild::tell(ui::text("t_ui_advt_worldmap_error_title_1"), ui::text("t_ui_advt_friend_complete_1"));
}

void UILayerAdventureGuildBottom::onClickFriendReward(int partyIdx) {
  manager().requestAdventureReward(
      PopupLoading::whenAnswered(this, &UILayerAdventureGuildBottom::callbackReward), partyIdx, true);
}
