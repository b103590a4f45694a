/*
 * A menu button that plays a blinking mark over its own picture while a mission reward waits.
 * CheckServerMission asks the managers itself, whereas markSpecialMission is told the state and
 * changes nothing while the server mark is there. The marks are found again by tag and the red dot
 * by name, so repeated calls don't pile them up.
 */
#include "game/stage/top/MissionButton.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

namespace {
constexpr const char* icon = "Assets/ui/bg_icon/icon_mission.png";
}

bool MissionButton::init(Callback pressed) {
  if (!initWithNormalSprite(Sprite::create(icon), nullptr, nullptr, std::move(pressed))) return false;
  setName("DAILY_MISSION");
  return true;
}

void MissionButton::CheckServerMission() {
  if (!ServerMissionManager::getInstance()->checkServerMission() &&
      !AchievementManager::getInstance()->isRewardCondition()) {
    // A special mission's mark is not brought back here; that takes another call of
    // markSpecialMission.
    remove(SERVER_MISSION);
    remove(UIReddot::nodeName);
    return;
  }
  if (!find(SERVER_MISSION)) addMark(SERVER_MISSION);
  keepFingerOnTop();
  if (!find(UIReddot::nodeName))
    ui::put(this, UIReddot::create(E_REDDOT_TYPE::DOT, {0, 1}), {-10, height() + 5});
}

void MissionButton::markSpecialMission(bool isComplete) {
  if (find(SERVER_MISSION)) return;
  if (!isComplete) return remove(SPECIAL_MISSION);
  if (find(SPECIAL_MISSION)) return;
  addMark(SPECIAL_MISSION);
  keepFingerOnTop();
}

void MissionButton::addMark(Mark mark) {
  std::vector<std::string> frames = numberedPictures("Assets/ui/bg_icon/icon_mission_fx_%d.png", 1, 5);
  // The plain picture ends the animation, so the button looks ordinary during the second of
  // waiting.
  frames.emplace_back(icon);
  Sprite* sprite =
      ui::put(this, Sprite::create("Assets/ui/exclamation_mark_icon.png"), {width() / 2, height() / 2});
  sprite->setTag(mark);
  sprite->run(
      action::forever(action::sequence(action::animate(Animation::create(frames, 0.1f)), action::wait(1))));
}

void MissionButton::keepFingerOnTop() {
  // The marks are added later than a finger that is already there and would otherwise cover it.
  if (Node* finger = find("FINGER")) finger->setZ(50);
}
