#include "tests/support/StageTest.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/MenuItem.h"
#include "game/player/UserInfo.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/UISettingMenu.h"
#include "tests/support/give/Events.h"
#include "tests/support/give/Progress.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// The first node below the parent that passes the test.
Node* findBelow(const Node* parent, const std::function<bool(Node*)>& test) {
  for (Node* child : parent->children()) {
    if (Node* found = test(child) ? child : findBelow(child, test)) return found;
  }
  return nullptr;
}

}  // namespace

void StageTest::beVeteran(int floor) {
  give::veteranOnFloor(floor);
}

void StageTest::beStrong() {
  UserInfo::getInstance()->setEquip(place, 70, true);
}

void StageTest::givePet(E_PET pet) {
  UserInfo* user = UserInfo::getInstance();
  if (!user->getPet(place, pet)) user->setPetLevel(place, pet, 1, true);
}

void StageTest::startEvent(int event) {
  give::event(event);
}

HelloWorld& StageTest::enterStage() {
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  run(0.3f);
  return stage();
}

HelloWorld& StageTest::stage() const {
  return dynamic_cast<HelloWorld&>(*UtilsScene::getRunningLayer());
}

void StageTest::runUntil(const std::function<bool()>& isReached, float seconds) {
  constexpr float frame = 1 / 60.0f;
  for (float waited = 0; !isReached(); waited += frame) {
    ASSERT_LT(waited, seconds) << "What the test waits for doesn't come";
    step(frame);
  }
}

void StageTest::openFromMenu(int entry) {
  if (!popup<MenuPopup>()) {
    tap(findBelow(scene(), [](Node* node) { return dynamic_cast<UISettingMenu*>(node); }));
    tap(findBelow(scene(), [](Node* node) {
      const auto* button = dynamic_cast<Button*>(node);
      return button && button->picture().ends_with("main_menu_setting.png");
    }));
    run(0.5f);
  }
  ASSERT_TRUE(popup<MenuPopup>());
  tap(findBelow(popup<MenuPopup>(), [entry](Node* node) {
    return node->tag() == entry && (dynamic_cast<Button*>(node) || dynamic_cast<MenuItem*>(node));
  }));
  run(0.5f);
}
