/*
 * Bobs a picture up and down while update watches for a reason to go: the quest has reached its
 * level, or the time is up. Both clocks run on the seconds of each frame.
 */
#include "game/ui/hud/DragFingerUI.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/Ui.h"

bool DragFingerUI::init(E_QUEST quest, int level) {
  if (!Node::init()) return false;
  _quest = quest;
  _level = level;
  setName("DragFingerUI");
  _finger = ui::put(this, Sprite::create("Assets/ui/tutorial/guide_finger3_1.png"), {0, 0});
  setContentSize(_finger->contentSize());
  _finger->run(
      action::forever(action::sequence(action::moveBy(0.5f, {0, 50}), action::moveBy(0.5f, {0, -50}))));
  startUpdate();
  return true;
}

void DragFingerUI::update(float seconds) {
  constexpr float checkEvery = 1, longestLife = 10;
  _sinceCheck += seconds;
  _age += seconds;
  // The level is looked up once a second, not in every frame.
  if (_sinceCheck >= checkEvery) {
    _sinceCheck = 0;
    // Hiding may end this node's life, so update returns at once and touches no member after it.
    if (UserInfo::getInstance()->getQuestLevel(E_PLACE::NORMAL, _quest) >= _level) return hide();
  }
  if (_age >= longestLife) return hide();
  // Without a running stage the finger stays as it was.
  if (const auto* stage = HelloWorld::running())
    _finger->setVisible(stage->getGameState() == HelloWorld::QUEST);
}
