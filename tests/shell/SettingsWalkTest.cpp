/*
 * Walks one stage session through the settings, contact, supporters and language screens, checking
 * them by popup type or shown text and taking a picture of each. The popups before the language
 * screen are closed again, so the next menu opens over a bare stage. Language comes last because
 * applying it takes the running layer away from the stage.
 */
#include "game/shell/settings/PopupContactUs.h"
#include "game/shell/settings/PopupSettingsAlarm.h"
#include "game/shell/settings/PopupSupporters.h"
#include "game/stage/actors/Hero.h"
#include "game/ui/hud/MenuPopup.h"
#include "tests/support/StageTest.h"

namespace {

using SettingsWalkTest = StageTest;

TEST_F(SettingsWalkTest, EveryScreenOpensFromTheMenu) {
  // A restart needs a root to go back to.
  Scenes::push(Scene::create());
  step();
  beVeteran();
  enterStage();

  openFromMenu(MenuPopup::SETTING);
  tap("t_ui_damage");
  EXPECT_FALSE(stage().getUnitHero()->isShowDamage());
  picture("settings");
  pressText("Notifications");
  run(0.5f);
  EXPECT_TRUE(popup<PopupSettingsAlarm>());
  // The alarm popup lies over the settings, so closing both takes two taps.
  tap("CLOSE");
  tap("CLOSE");

  openFromMenu(MenuPopup::CONTACT);
  EXPECT_TRUE(shows("Where is what I bought?"));
  picture("contact");
  tap("CLOSE");
  EXPECT_FALSE(popup<PopupContactUs>());

  openFromMenu(MenuPopup::SUPPORTERS);
  EXPECT_TRUE(popup<PopupSupporters>());
  picture("supporters");
  tap("CLOSE");

  openFromMenu(MenuPopup::LANGUAGE);
  EXPECT_FALSE(find("BETA"));
  picture("language");
  pressText("Apply");
  runUntil([] { return !dynamic_cast<HelloWorld*>(UtilsScene::getRunningLayer()); }, 2);
}

}  // namespace
