/*
 * Gives the open step's button one of two roles, chosen when it is created: it claims the reward
 * if the step is marked as done, and otherwise leads to the goal. The role never changes
 * afterwards, so the screen has to draw a new button when the mark changes.
 */
#include "game/missions/special/SpecialMissionButton.h"

#include "engine/nodes/Sprite.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

bool SpecialMissionButton::init(int step, std::function<void()> answered) {
  const bool isDone = SpecialMissionManager::getInstance()->getSpecialMissionComplete() == 1;
  Sprite* picture = Sprite::create(isDone ? "Assets/ui/mission/btn_acheive_1.png"  //
                                          : "Assets/ui/mission/btn_shortcuts_1.png");
  const auto pressed = [this, isDone](Ref*) {
    isDone ? onClickComplete() : SpecialMissionManager::getInstance()->onShortCut(tag());
  };
  if (!initWithNormalSprite(picture, nullptr, nullptr, pressed)) return false;
  setName(isDone ? "MISSION_CLAIM" : "MISSION_GO");
  setTag(step);
  _answered = std::move(answered);
  return true;
}

void SpecialMissionButton::onClickComplete() {
  SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  if (!missions->getInfoSpecialMission(tag())) return;
  const auto callbackComplete = [answered = _answered](bool succeeded, int result) {
    // A result of 0 has its own notice; every other failure shares the general one.
    if (!succeeded) PopupDefault::showNotice(result == 0 ? "t_ui_mail_msg_3" : "t_ui_error_2");
    // Done before the screen is told, so that its new button already knows whether the next step's
    // goal is met.
    SpecialMissionManager::getInstance()->checkSpeicalMission(E_PLACE::NORMAL);
    answered();
  };
  // The popup may draw a new button before the answer is there.
  missions->requestMissionReward(PopupLoading::whenAnswered(ancestor<DelegatePopup>(), callbackComplete),
                                 tag());
}
