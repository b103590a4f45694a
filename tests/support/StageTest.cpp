/*
 * Puts a player into the state that a test needs, then finds nodes in the running scene and
 * presses them. Some of the setup goes through the game's own managers, some through onServer,
 * which works on the account of the running game. Most waits are a fixed time; runUntil instead
 * checks its condition before each frame.
 */
#include "tests/support/StageTest.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/MenuItem.h"
#include "game/core/UtilsDate.h"
#include "game/player/UserInfo.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/UISettingMenu.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "tests/support/give/Events.h"
#include "tests/support/give/Progress.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// The first node below the parent that passes the test.
Node* findBelow(const Node* parent, const std::function<bool(Node*)>& test) {
  // Depth first: a child is tested before its own children, and these before its next sibling. The
  // parent itself isn't tested.
  for (Node* child : parent->children()) {
    if (Node* found = test(child) ? child : findBelow(child, test)) return found;
  }
  return nullptr;
}

}  // namespace

void StageTest::beVeteran(int floor) {
  give::veteranOnFloor(floor);
}

void StageTest::beRegular() {
  onServer([](Call& call) { call.document("visits")["first_visit"] = 1; });
}

void StageTest::beStrong() {
  UserInfo::getInstance()->setEquip(place, 70, true);
}

void StageTest::givePet(E_PET pet) {
  UserInfo* user = UserInfo::getInstance();
  // Without this check, a pet that he has raised would be set back to level 1.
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
  // The cast to a reference throws std::bad_cast while a layer other than the stage is running.
  return dynamic_cast<HelloWorld&>(*UtilsScene::getRunningLayer());
}

void StageTest::runUntil(const std::function<bool()>& isReached, float seconds) {
  constexpr float frame = 1 / 60.0f;
  // A condition that already holds costs no frame. With 30 seconds it gives up after about 1800
  // frames; the assertion leaves only this method, so the caller goes on.
  for (float waited = 0; !isReached(); waited += frame) {
    ASSERT_LT(waited, seconds) << "What the test waits for doesn't come";
    step(frame);
  }
}

void StageTest::openFromMenu(int entry) {
  // The menu may still be open from an earlier call; then its entry is pressed at once.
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

void StageTest::tapText(const std::string& key) {
  pressText(ui::text(key));
  run(0.15f);
}

bool StageTest::says(const std::string& key) const {
  return shows(ui::text(key));
}

void StageTest::look(const std::string& name, float seconds) {
  run(seconds);
  picture(name);
}

void StageTest::passDays(int days) {
  // Widened before the multiplication, so that the product is computed in 64 bits.
  setTime(UtilsDate::getTime() + int64_t{days} * Calendar::secondsPerDay);
}

// --- The server ---------------------------------------------------------------------------------

int StageTest::player() {
  return AccountManager::getInstance()->getUserIdx();
}

void StageTest::onServer(const std::function<void(Call&)>& step) {
  server().with(player(), step);
}

int64_t StageTest::balance(Wallet::Item item) {
  int64_t count = 0;
  onServer([&](Call& call) { count = call.wallet().balance(item); });
  return count;
}

void StageTest::reply(const std::string& body, int status) {
  // Answers the newest request, so the game must have sent at least one before.
  http.answer(http.requests.size() - 1, body, status);
  run(0.15f);
}
