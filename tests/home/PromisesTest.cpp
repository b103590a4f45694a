// What a screen promises, against what the game then gives: without and with what changes it.

#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/formulas/GameData.h"
#include "game/player/stats/PopupStat.h"
#include "game/shop/buffs/PopupBuff.h"
#include "game/shop/ui/PopupPurchaseBuy.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/stage/revive/PopupReviveBooster.h"
#include "game/stage/revive/Revival.h"
#include "tests/home/HomeTest.h"
#include "tests/support/Eyes.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

// For the lambdas of the table, which are no members of a test. Inside the tests the fixture's own
// user() is found first.
UserInfo& user() {
  return *UserInfo::getInstance();
}

// By how much the figure grows while the buff runs.
double factorOf(E_BUFF_TYPE buff, double (*figure)()) {
  // Nothing runs between the two readings, so only the buff can make the difference, and taking
  // the second back leaves the player as before. The buff must not be running yet, or both
  // readings would contain it and the factor would be 1. The figure itself must not be 0, since it
  // is the divisor.
  const double before = figure();
  user().setBuffTime(buff, 1, false);
  const double with = figure();
  user().setBuffTime(buff, -1, false);
  return with / before;
}

void openBuffShop() {
  showPopup<PopupBuff>(PopupBuff::goodsOf(normal));
}

// One row of the comparison: open shows the popup, truth computes the expected text from the
// game's own formulas, and the costume is one that changes the figure. Plain function pointers
// mean that the lambdas can't capture anything.
struct Promise {
  void (*open)();
  // The text with the figure that the game gives.
  std::string (*truth)();
  E_COSTUME part;
  E_COSTUME_IDX costume;
};
const Promise promises[] = {
    {openBuffShop,
     [] {
       // The damage is a string of digits. A double keeps only its leading ones, which is enough
       // for a ratio rounded to a whole number.
       const double factor =
           factorOf(buff::attack, [] { return std::stod(user().getAttackDamage(normal, 0, false, false)); });
       return TovUtils::format("%.0f times the damage for 30 minutes", factor);
     },
     CostumeManager::JEWEL, 2},
    {openBuffShop,
     [] {
       const double factor =
           factorOf(buff::gold, [] { return std::stod(user().getQuestEarnGold(normal, 20, 100)); });
       return TovUtils::format("%.0f times the gold for 30 minutes", factor);
     },
     CostumeManager::JEWEL, 4},
    {openBuffShop,
     [] {
       // A smaller value means faster walking, so the inverse is compared. A factor of 1.5 reads
       // as +50%.
       const double factor = factorOf(buff::speed, [] { return 1 / user().getUserSpeed(normal, false); });
       return TovUtils::format("Walking speed +%.0f%% for 30 minutes", factor * 100 - 100);
     },
     CostumeManager::FOOT, 10},
    {[] { showPopup<PopupReviveBooster>(); },
     [] {
       // Floor 3000 is passed in, so the factor doesn't depend on where the player stands.
       const double factor = factorOf(
           buff::keyBooster, [] { return std::stod(GameData::getInstance()->GetPrestigeKey(normal, 3000)); });
       return TovUtils::format("Your next revival brings\n%.0f%% more keys.", factor * 100 - 100);
     },
     CostumeManager::BODY, 23},
};

class PromisesTest : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    user().setEquip(normal, 40, false);
    user().setQuestLevel(normal, 20, 100, false);
  }
};

TEST_F(PromisesTest, AreWhatTheGameGivesWithAndWithoutTheCostume) {
  for (const Promise& promise : promises) {
    // Costumes of earlier rows stay with the player, so the plain text is worked out anew for each
    // row.
    const std::string plain = promise.truth();
    const auto keeps = [&](const std::string& truth) {
      // The popup is opened afresh for each check and closed after it, so it can't show a figure
      // from before the costume.
      promise.open();
      run(0.5f);
      EXPECT_TRUE(shows(truth)) << truth;
      picture(std::to_string(promise.costume));
      closePopup();
    };
    keeps(plain);
    giveCostume(promise.part, promise.costume);
    const std::string better = promise.truth();
    // If the costume changed nothing, the second check would only repeat the first.
    EXPECT_NE(better, plain);
    keeps(better);
  }
}

TEST_F(PromisesTest, TheButtonOfABuffNamesTheTimeThatItAdds) {
  for (const int minutes : {30, 40}) {
    if (minutes == 40) giveCostume(CostumeManager::FOOT, 21);
    setGems(100);
    // The second round starts with the time bought in the first still running, so only the
    // difference tells what was added: 1800 seconds, then 2400.
    const int before = user().getBuffTime(buff::speed);
    openBuffShop();
    run(0.5f);
    EXPECT_TRUE(shows("+" + std::to_string(minutes) + "M"));
    // The button is looked up below its own row, not in the whole popup.
    press(eyes::findBelow(find("BUFF_4"), "FOR_GEMS"));
    answer("t_ui_yes");
    EXPECT_EQ(user().getBuffTime(buff::speed) - before, minutes * 60);
    closePopup();
  }
}

TEST_F(PromisesTest, ThePickaxesButtonNamesWhatItsLevelAdds) {
  // Pet, artifact and costume are raised so that the button's figure has to take them into account
  // along with the pickaxe's level.
  user().setEquipHigh(normal, 76);
  user().setPetLevel(normal, pet::mole, 20, false);
  user().setArtifactLevel(normal, artifact::pickaxe, 30, false);
  giveCostume(CostumeManager::SETITEM, 7);
  setGems(100'000);
  open(PopupSubFunction::MINE);
  // Read before the purchase, because afterwards the button offers the next level.
  const std::vector<std::string> offer = eyes::textsOn(find("PICKAXE"));
  const int before = user().getMinePickaxEffect(normal, 0);
  buy("PICKAXE");
  const int gain = user().getMinePickaxEffect(normal, 0) - before;
  EXPECT_TRUE(std::ranges::find(offer, "+" + std::to_string(gain)) != offer.end()) << gain;
}

TEST_F(PromisesTest, AProductsLimitSaysWhenItCountsAnew) {
  const struct {
    int product;
    const char* limit;
  } cases[] = {{106, "1 for each player"},
               {105, "1 a month for each player"},
               {902, "2 a week for each player"},
               {101, "1 a day for each player"}};
  for (const auto& [product, limit] : cases) {
    showPopup<PopupPurchaseBuy>(product);
    run(0.3f);
    // Limit and notice are joined by a line break, so both have to stand in the same text in this
    // order.
    EXPECT_TRUE(shows(std::string(limit) + "\n" + ui::text("t_ui_cash_msg_10"))) << limit;
    picture(std::to_string(product));
    closePopup();
  }
}

TEST_F(PromisesTest, ALuckyCostumeDoesNotMakeTheGoldOfAKillFlicker) {
  giveCostume(CostumeManager::HAND, 3);
  showPopup<PopupStat>(normal);
  // Worked out once, after the costume is given. If the luck were rolled anew at each refresh,
  // some second of the 40 would show another amount.
  const std::string gold =
      TovUtils::convertNumberToShort(user().getEarnGoldFinal(normal, E_EARNGOLD::KILL, true));
  for (int second = 0; second < 40; ++second) {
    run(1);
    ASSERT_TRUE(shows(gold)) << second;
  }
}

TEST_F(PromisesTest, ARevivalPaysTheCubesOfItsWindow) {
  user().setArtifactLevel(normal, 1, 99999, false);
  user().setFloor(normal, 3000, false);
  // 0 sets an end that is already reached, 60 one that is still ahead, so the cubes are checked
  // without and with the blessing.
  for (const int64_t blessedSeconds : {0, 60}) {
    // A revival changes the floor, so each round needs it set again.
    user().setFloor(normal, 3000, false);
    user().setBuffRevival(UtilsDate::getTime() + blessedSeconds);
    showPopup<PopupRevive>();
    run(0.5f);
    picture(std::to_string(blessedSeconds));
    // The texts are copied while the popup is open, and the revival is then carried out directly.
    const std::vector<std::string> texts = eyes::textsOn(popup<PopupRevive>());
    closePopup();
    const int before = money().getCube();
    Revival().carryOut();
    const std::string paid = std::to_string(money().getCube() - before);
    // Without this a window with a 0 anywhere would pass for a revival that pays nothing.
    EXPECT_NE(paid, "0");
    EXPECT_TRUE(std::ranges::find(texts, paid) != texts.end()) << paid;
  }
}

}  // namespace
