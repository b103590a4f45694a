/*
 * A wide menu button with the number and the goal of the open special mission. init leaves both
 * texts empty and doesn't draw, so reDraw must run before the box has anything to say. reDraw
 * takes the mission from SpecialMissionManager and the player's wish from the store, and folds the
 * box away if either is lacking.
 */
#include "game/stage/top/SpecialMissionBox.h"

#include "engine/nodes/NineSlice.h"
#include "engine/store/Store.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/ui/Ui.h"

namespace {
constexpr const char* openPicture = "Assets/ui/main/mission_bg_box.png";
constexpr const char* donePicture = "Assets/ui/main/mission_bg_box_success.png";
}  // namespace

bool SpecialMissionBox::init(Callback pressed) {
  _background = NineSlice::create(openPicture, {}, {390, 52});
  if (!initWithNormalSprite(_background, nullptr, nullptr, std::move(pressed))) return false;
  setName("SPECIAL_MISSION");

  constexpr float margin = 10;
  _number = ui::label("", {.size = 18, .color = ui::gold});
  _number->setName("QUEST_NUMBER");
  ui::put(this, _number, {width() - margin, height() + 1}, {1, 1});
  _title = ui::label(
      "", {.size = 20, .box = {width() - 2 * margin, 30}, .horizontal = Align::end, .wraps = false});
  _title->setName("QUEST_TITLE");
  ui::put(this, _title, {width() - margin, 1}, {1, 0});
  return true;
}

void SpecialMissionBox::reDraw() {
  SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  const InfoSpecialMission* mission = missions->getOpenStep();
  // The default of true shows the box as long as the store has no value under the key.
  const bool isWanted = mission && Store::boolean(wantedKey, true);
  // The scale also serves as state: isUnfolded compares it with 1.
  setScaleX(isWanted ? 1 : 0);
  // A box without width would still be hit on its edge.
  setVisible(isWanted);
  // The mission may be null up to here; the lines below rely on it.
  if (!isWanted) return;
  _background->setPicture(missions->getSpecialMissionComplete() == 1 ? donePicture : openPicture);
  _number->setString(ui::text("t_new_mission_title", mission->getIdx()));
  _title->setString(missions->getOpenGoal());
}
