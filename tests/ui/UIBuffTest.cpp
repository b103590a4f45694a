/*
 * Checks the row of buff icons: the time left, which icons show, the sparkle for videos and the
 * picture that a pass changes. Icons look at the user's values about once a second, so tests run
 * 1.1 seconds after a change unless they send a refresh themselves.
 */
#include "game/ui/hud/UIBuff.h"

#include "engine/widgets/Button.h"
#include "game/core/RefreshManager.h"
#include "game/core/UtilsDate.h"
#include "game/player/UserInfo.h"
#include "game/ui/CText.h"
#include "game/ui/Ui.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Shop.h"

namespace {

class UIBuffTest : public GameTest {
 protected:
  UIBuffTest() { useGamePackage(); }

  void add(const std::vector<E_BUFF_TYPE>& kinds) {
    ui::put(scene(), UIBuff::create(kinds), {375, 1000});
    step();
  }
  Button* icon(E_BUFF_TYPE kind) const { return find<Button>(kind); }
  std::string textOf(E_BUFF_TYPE kind) const { return icon(kind)->find<CText>("UI_TEXT_COUNT")->getString(); }
  // setBuffTime adds to what is left, so it gets the difference: to go from 60 to 59 it is given
  // -1.
  void setTime(E_BUFF_TYPE kind, int seconds) {
    user->setBuffTime(kind, seconds - user->getBuffTime(kind), false);
  }

  UserInfo* user = UserInfo::getInstance();
};

TEST_F(UIBuffTest, ShowsWhatIsLeftInItsLargestUnit) {
  add({0, 3});
  // The rest is cut off, not rounded: 90061 seconds are a day, an hour, a minute and a second and
  // show as "1D", and 3599 show as "59M".
  const std::pair<int, const char*> times[] = {{90061, "1D"}, {7200, "2H"}, {3599, "59M"},
                                               {60, "1M"},    {59, "59S"},  {0, ""}};
  for (const auto& [seconds, text] : times) {
    setTime(0, seconds);
    setTime(3, 4);
    run(1.1f);
    EXPECT_EQ(textOf(0), text);
    EXPECT_EQ(icon(0)->opacity(), seconds > 0 ? 255 : 100);
  }
  // This kind shows a bare number without a unit.
  EXPECT_EQ(textOf(3), "4");
}

TEST_F(UIBuffTest, ABoughtBuffComesBackIntoTheRow) {
  add({5, 1});
  EXPECT_FALSE(icon(5)->isVisible());
  // A hidden icon leaves no gap; the next one starts the row and makes room again after the
  // purchase.
  EXPECT_EQ(icon(1)->boundingBox().x, 0);
  setTime(5, 100);
  // Brings the icon back at once, without waiting for the next look.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::BUFF_BUY);
  EXPECT_TRUE(icon(5)->isVisible());
  EXPECT_EQ(icon(1)->boundingBox().x, icon(5)->width());
}

TEST_F(UIBuffTest, SparklesWhileAVideoCanBeWatched) {
  add({1, 3});
  EXPECT_TRUE(icon(1)->find("ADS_FX")->isVisible());
  EXPECT_EQ(icon(3)->find("ADS_FX"), nullptr);
  user->setAdsTime(13, 50, false);
  run(1.1f);
  EXPECT_FALSE(icon(1)->find("ADS_FX")->isVisible());
}

TEST_F(UIBuffTest, ThePassChangesTheAttackBuffAlsoWhileItRests) {
  add({0});
  PassInfo* pass = give::dungeonPass();
  pass->setBuyPass(true);
  // Three seconds are enough for the first check at 1.1 and over by the second at 4.6. The buff
  // itself has no time set here, so the picture depends on the pass alone.
  pass->setResetTime(UtilsDate::getTime() + 3);
  run(1.1f);
  EXPECT_EQ(icon(0)->picture(), "Assets/ui_common/icon_rage_2.png");
  run(3.5f);
  EXPECT_EQ(icon(0)->picture(), "Assets/ui_common/icon_rage.png");
}

}  // namespace
