/*
 * Checks the weapon rows, the header with its button for as many levels as possible, and the
 * popups for crafting and for permanent weapons. Progress is a rank of weapon and level: level 5
 * is the last, after which the next weapon is sold, and from weapon 77 on each one must be crafted
 * first. A search works out the furthest rank that the gold reaches without changing anything, and
 * a separate step pays and moves the player there. The header runs that search as a job, so tests
 * wait for the job and then let the game run until the result is applied.
 */
#include "engine/app/Jobs.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/weapons/CellEquip.h"
#include "game/growth/weapons/CellEquipInfo.h"
#include "game/growth/weapons/PopupWeaponCraft.h"
#include "game/growth/weapons/PopupWeaponPermanent.h"
#include "game/growth/weapons/Weapons.h"
#include "game/player/Artifacts.h"
#include "game/player/formulas/GameData.h"
#include "game/shop/ui/PopupPurchaseBuy.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/growth/RowTest.h"

using ModelCell::CellEquip;
using ModelCell::CellEquipInfo;
using weapons::Rank;

namespace {

// A thousand nines, more than all 133 weapons cost together, so only the craft can end a search.
const std::string fortune(1000, '9');
constexpr E_EQUIP firstLegend = 77;

class WeaponTab : public RowTest {
 protected:
  static void hold(Rank rank) {
    user().setEquip(normal, rank.weapon, false);
    user().setEquipLevel(normal, rank.level, false);
  }
  static Rank held() { return weapons::currentRank(normal); }

  CellEquip* weapon(E_EQUIP number) {
    auto* row = add<CellEquip>(normal, number);
    // Without its schedule the row would not notice changes made elsewhere.
    row->startSchedule();
    return row;
  }
  void finishSearch() {
    // Waiting ends the job; the time after it lets the game apply the result.
    Jobs::wait();
    run(0.15f);
  }
};

TEST_F(WeaponTab, TheLastLevelOpensTheNextWeapon) {
  // One level before the last of weapon 2. That level costs 1800 and weapon 3 costs 3600, which
  // together use up the 5400.
  hold({2, 4});
  setGold("5400");
  auto *passed = weapon(1), *current = weapon(2), *next = weapon(3), *later = weapon(4);
  EXPECT_FALSE(offers(next));
  EXPECT_FALSE(offers(current, "PERMANENT"));

  tap(current);
  run(0.5f);
  EXPECT_EQ(money().getGold(), "3600");
  EXPECT_FALSE(offers(current));
  EXPECT_TRUE(offers(current, "PERMANENT"));
  EXPECT_FALSE(offers(later));

  tap(next);
  EXPECT_EQ(held(), (Rank{3, 1}));
  EXPECT_EQ(money().getGold(), "0");
  EXPECT_EQ(user().getEquipVisual(normal), 3);

  // A press on the icon changes only which weapon is seen, not the rank.
  tap(passed, "ICON");
  EXPECT_EQ(user().getEquipVisual(normal), 1);
  tap(next);
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  EXPECT_EQ(held(), (Rank{3, 1}));
}

TEST_F(WeaponTab, TheRowFollowsTheSaleAndTheHalvingHat) {
  weapon(2);
  EXPECT_TRUE(shows("600"));
  user().setArtifactLevel(normal, artifact::discount, 5, false);
  own(CostumeManager::HEAD, 3);
  run(5.6f);
  // A tenth off 600 makes 540, and the hat halves that to 270.
  EXPECT_TRUE(shows("270"));
}

TEST_F(WeaponTab, TheSearchGoesAsFarAsGoldAndCraftAllow) {
  // Weapon 1 costs 150, 200, 250 and 300 from level 1 on, and weapon 2 is bought for 600.
  const struct {
    std::string gold;
    E_EQUIP highest;
    Rank to;
  } cases[] = {{"149", 1, {1, 1}},
               {"150", 1, {1, 2}},
               {"1499", 1, {1, 5}},
               {"1500", 1, {2, 1}},
               {fortune, 1, {firstLegend - 1, 5}},
               {fortune, firstLegend, {firstLegend, 5}},
               {fortune, 133, {133, 5}}};
  for (const auto& [gold, highest, to] : cases) {
    user().setEquipHigh(normal, highest);
    // The search buys nothing, so all cases start from rank {1, 1}.
    EXPECT_EQ(weapons::furthestPurchase(normal, gold).to, to) << gold.substr(0, 5) << " " << highest;
  }
}

TEST_F(WeaponTab, TheLevelMaxJobKeepsWhatWasEarnedMeanwhileAndAlwaysAnswers) {
  auto* header = add<CellEquipInfo>(normal);
  int answers = 0;
  header->setCallbackLevel([&] { ++answers; });
  setGold("1510");
  // Called directly, because tap() lets time pass, and the gold below has to arrive before the
  // result is applied.
  header->onClickLevelMax(nullptr);
  EXPECT_TRUE(PopupLoading::isShow());
  // This adds 7, unlike the helper setGold, which replaces the amount. Of 1510 the purchase takes
  // 1500, and 10 + 7 = 17 remain, so the job pays its price instead of writing back an old
  // balance.
  money().setGold("7", false, false);
  finishSearch();
  EXPECT_EQ(held(), (Rank{2, 1}));
  EXPECT_EQ(money().getGold(), "17");

  tap(header, "LEVEL_MAX");
  finishSearch();
  EXPECT_EQ(money().getGold(), "17");
  // The second search finds nothing to buy, but it still has to call back and close the loading
  // popup.
  EXPECT_EQ(answers, 2);
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(WeaponTab, TheLevelMaxJobBuysWithoutItsHeader) {
  auto* header = add<CellEquipInfo>(normal);
  setGold(fortune);
  header->onClickLevelMax(nullptr);
  // The header goes while the search is under way, so the purchase must not depend on it.
  header->removeFromParent();
  step();
  finishSearch();
  EXPECT_EQ(held(), (Rank{firstLegend - 1, 5}));
  EXPECT_TRUE(hasUnlocked("achievement_weapon_40"));
  EXPECT_FALSE(PopupLoading::isShow());
}

// Subtracting from a long number leaves its low digits, which must neither refuse nor repeat a purchase.
TEST_F(WeaponTab, GoldEqualToALongPriceBuysExactlyOneLevel) {
  hold({60, 1});
  const std::string price = weapons::price(60, 1);
  setGold(price);
  EXPECT_EQ(weapons::furthestPurchase(normal, price).to, (Rank{60, 2}));
  auto* row = weapon(60);
  tap(row);
  // What the first press left is far below the next price, so this one must not buy.
  tap(row);
  EXPECT_EQ(held(), (Rank{60, 2}));
  // At least seven digits have gone from the amount, so the leftover is no more than a tiny part
  // of the price.
  EXPECT_LE(money().getGold().size(), price.size() - 7);
}

TEST_F(WeaponTab, APurchaseThatNoLongerFitsChangesNothing) {
  // This purchase leads from {1, 1} to {2, 1}. It is refused if the gold has shrunk by then, and
  // also if the rank it started from is no longer held.
  const weapons::Purchase purchase = weapons::furthestPurchase(normal, "1500");
  setGold("1499");
  EXPECT_FALSE(weapons::buy(normal, purchase));
  EXPECT_EQ(held(), (Rank{1, 1}));

  setGold("1500");
  hold({1, 2});
  EXPECT_FALSE(weapons::buy(normal, purchase));
  EXPECT_EQ(money().getGold(), "1500");
}

TEST_F(WeaponTab, ALegendIsCraftedOfMineralsAndThenBoughtWithGold) {
  // The places of the list count from mineral 1, so the craft takes five of mineral 3 and two of
  // mineral 5.
  GameData::getInstance()->GetEquipWeaponInfo(firstLegend)->setBuyMine("[0, 0, 5, 0, 2]");
  hold({firstLegend - 1, 5});
  setGold(fortune);
  auto *legend = weapon(firstLegend), *later = weapon(firstLegend + 1);
  EXPECT_FALSE(offers(legend));
  EXPECT_FALSE(offers(later, "CRAFT"));

  user().setMineMineralCount(3, 4, false);
  tap(legend, "CRAFT");
  EXPECT_TRUE(shows("4/5"));
  tap(popup(), "MINERAL_3");
  run(0.5f);
  ASSERT_TRUE(popup<PopupPurchaseBuy>());
  tapText("t_ui_close");
  picture("craft");
  tapText("t_ui_making");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  EXPECT_TRUE(shows(GameData::getInstance()->GetMineMineralName(3)));
  closePopup();
  // A craft that fails for lack of one mineral takes nothing.
  EXPECT_EQ(user().getMineMineralCount(3), 4);

  user().setMineMineralCount(3, 8, false);
  user().setMineMineralCount(5, 2, false);
  tapText("t_ui_making");
  EXPECT_FALSE(popup());
  EXPECT_EQ(user().getMineMineralCount(3), 3);
  EXPECT_EQ(user().getMineMineralCount(5), 0);
  // The craft has taken 5 of 8 and 2 of 2 minerals but leaves the rank alone; it only lets the row
  // sell the weapon.
  EXPECT_EQ(held(), (Rank{firstLegend - 1, 5}));

  run(0.5f);
  tap(legend);
  EXPECT_EQ(held(), (Rank{firstLegend, 1}));
}

TEST_F(WeaponTab, LevelMaxBeforeALegendOpensTheCraft) {
  // Here no gold leads further, so the button opens the craft of the next legend instead of a
  // search.
  hold({firstLegend - 1, 5});
  tap(add<CellEquipInfo>(normal), "LEVEL_MAX");
  EXPECT_TRUE(popup<PopupWeaponCraft>());
}

TEST_F(WeaponTab, WeaponsBecomePermanentOneAfterTheOther) {
  hold({4, 1});
  auto *second = weapon(2), *third = weapon(3);
  EXPECT_FALSE(offers(third, "PERMANENT"));

  // As much gold as weapon 4 costs, and 200 gems.
  const struct {
    const char* gold;
    int gems;
    E_EQUIP permanent;
  } cases[] = {{"21599", 200, 1}, {"21600", 199, 1}, {"21600", 200, 2}};
  for (const auto& [gold, gems, permanent] : cases) {
    setGold(gold);
    setGems(gems);
    tap(second, "PERMANENT");
    picture("permanent");
    tap(popup(), "PAY");
    EXPECT_EQ(user().getEquipPermanent(normal), permanent);
    // The purchase closes its popup, so there is no shortage left to check or close.
    if (permanent == 2) break;
    EXPECT_TRUE(popup<PopupCurrencyDetail>());
    EXPECT_EQ(money().getGold(), gold);
    closePopup();
  }
  EXPECT_FALSE(popup());
  EXPECT_EQ(money().getGold(), "0");
  EXPECT_EQ(money().getGem(), 0);
  EXPECT_FALSE(offers(second, "PERMANENT"));
  EXPECT_TRUE(offers(third, "PERMANENT"));
}

TEST_F(WeaponTab, LatePermanentWeaponsAreAchievements) {
  for (const auto& [number, achievements] : {std::pair{49, 0}, {50, 1}, {120, 2}}) {
    // Cleared on each turn, so the count covers only this weapon's achievements.
    java.calls.clear();
    setGold(fortune);
    setGems(200);
    showPopup<PopupWeaponPermanent>(number);
    tap(popup(), "PAY");
    EXPECT_EQ(java.count("UnlockAchievement"), achievements);
  }
}

TEST_F(WeaponTab, TheSpiritsTellWhenTheyOpen) {
  tap(add<CellEquipInfo>(normal), "SPIRIT");
  EXPECT_TRUE(shows(ui::text("t_ui_spirit_condition_1")));
}

}  // namespace
