/*
 * Walks through the spirit popups as a player would, from the list and the summon shop to ranking
 * up, smelting, contracts and the buff in a fight. The tests set up goods and spirits through the
 * server, press buttons by name, and then compare the texts on screen with what the managers hold.
 * Where playServer is called, the test hands in the replies itself and so decides when and how a
 * request ends. Popups lie on each other, so the number of back() calls matters to what follows.
 */
#include "engine/scroll/TableView.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/spirits/detail/PopupWeaponSpiritDefault.h"
#include "game/spirits/list/PopupListWeaponSpirit.h"
#include "game/spirits/summon/PopupSpiritSummon.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/spirits/SpiritTest.h"

namespace {

class SpiritWalkTest : public SpiritTest {
 protected:
  void SetUp() override {
    SpiritTest::SetUp();
    beVeteran();
    // Without coins the first UPGRADE press of the level tab meets the notice about the shortage.
    UserInfoMoney::getInstance()->setCostumeCoin("0");
    UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 2500);
    enterStage();
  }
  template <class Popup, class... Arguments>
  void open(const Arguments&... arguments) {
    showPopup<Popup>(arguments...);
    run(0.5f);
  }
  void openSummons() { open<PopupRaidShopDefault>(PopupRaidShopDefault::E_TYPE::SUMMON); }
  void look(const std::string& name) { StageTest::look(name, 1.2f); }
  void back() {
    pressBack();
    run(0.15f);
  }
  // Expects the notice, and closes it.
  void expectNotice(const std::string& key) {
    EXPECT_TRUE(says(key)) << key;
    back();
  }
  bool hasDot(const std::string& button) const { return find(button)->find<UIReddot>(100)->isVisible(); }
  bool isEnabled(const std::string& button) const { return find<MenuItem>(button)->isEnabled(); }
  void rankUpAll() {
    // The first press brings up a question; the second answers it, finding the button by its text.
    tap("RANK_UP_ALL");
    tap(findText(ui::text("t_ui_confirm")));
  }
  // The game gives damage as text. A double may lose its last digits, which does not matter for
  // comparisons and ratios.
  static double damage() { return std::stod(UserInfo::getInstance()->getAttackDamageNormal(0, false)); }
};

TEST_F(SpiritWalkTest, TheWaysBetweenTheListAndTheShopLeadBackToWhatIsOpen) {
  open<PopupListWeaponSpirit>();
  // The address is kept to tell the same popup, brought back, from a new one that looks alike.
  const auto* list = popup<DelegatePopup>();
  showPopup<PopupCurrencyDetail>(E_ITEMS::SPIRIT_STONE, PopupCurrencyDetail::E_TYPE::INFORMATION);
  tap("SHOP");
  tap("RAID_SHOP_TAB_1");
  tap("SPIRIT_LIST");
  EXPECT_EQ(popup<DelegatePopup>(), list);
  back();

  openSummons();
  const auto* shop = popup<DelegatePopup>();
  tap("SPIRIT_LIST");
  tap("SPIRIT_SHOP");
  EXPECT_EQ(popup<DelegatePopup>(), shop);
}

TEST_F(SpiritWalkTest, FromTheFirstSummonToAContract) {
  pay(E_ITEMS::DRAGON_BALL, 450);
  pay(E_ITEMS::SUMMON_TICKET, 1);
  const double plain = damage();
  tap("EQUIP");
  tap("SPIRIT");
  look("empty list");
  tap("SPIRIT_SHOP");
  look("summon tab");
  tap("RATES");
  EXPECT_TRUE(shows("61.000%"));
  // Eleven presses are more than the nine steps from level 1 to level 10, so the surplus ones must
  // leave the display at 10.
  for (int level = 1; level < 12; ++level) tap("UP");
  EXPECT_TRUE(shows("Summoning level 10") && shows("32.000%") && shows("Your level: 1"));
  look("rates");
  back();

  // The ticket pays for this summon, which is why the 450 dragon balls are still whole.
  tap("SUMMON_1");
  EXPECT_EQ(raid().getDragonBall(), 450);
  tap("SUMMON_33");
  look("results");
  EXPECT_TRUE(find("SUMMONED_32")->isShown());
  EXPECT_FALSE(find("SUMMON_33"));
  tap("CLOSE");
  // One summon and then 33 make the 34 of 50.
  EXPECT_TRUE(shows("34/50"));
  tap("MILEAGE_REWARD");
  // The ticket from the start is spent, so these three come from the mileage reward.
  EXPECT_EQ(spirits().getSummonTicket_1(), 3);
  EXPECT_TRUE(shows("1 (you have 3)"));
  look("after summons");
  // No spirit has been worn yet: having them is enough to raise the damage.
  EXPECT_GT(damage(), plain);

  // The list lies below the shop already.
  tap("SPIRIT_LIST");
  EXPECT_FALSE(popup<PopupRaidShopDefault>());
  pay(E_ITEMS::SPIRIT_STONE, 300);
  look("list");
  tap("SYNERGY_INFO");
  look("synergy");
  back();
  tap("CONTRACTS");
  // The second contract opens once the first is made.
  EXPECT_FALSE(isEnabled("CONTRACT_2"));
  const double before = damage();
  tap("CONTRACT_1");
  EXPECT_FALSE(find("CONTRACT_1"));
  EXPECT_TRUE(isEnabled("CONTRACT_2"));
  EXPECT_GT(damage(), before);
  look("contracts");
  // This empties the client's count; the server's wallet is left as it is.
  spirits().setSpiritStonCount(0);
  tap("CONTRACT_2");
  expectNotice("t_ui_error_31");
}

TEST_F(SpiritWalkTest, OneSpiritIsRankedUpLevelledSmeltedAndWorn) {
  giveSpirit(1, 11);
  open<PopupListWeaponSpirit>();
  tap("SPIRIT_1");
  look("rank up");
  // Eleven copies at four for each rank up allow two at most, so MINUS goes from 1 round to 2, and
  // then to 1 again.
  for (const auto& [button, count] : {std::pair{"PLUS", 1}, {"MINUS", 2}, {"MINUS", 1}}) {
    tap(button);
    EXPECT_TRUE(shows(ui::text("t_ui_spirit_rank_up_count_bt", count)));
  }
  tap("RANK_UP");
  // One rank up turns four copies of spirit 1 into one of spirit 2. 11 - 4 leaves 7, and the next
  // would take 4 more.
  EXPECT_EQ(spirit(2).getCurrentCount(), 1);
  EXPECT_TRUE(shows("7(-4)"));

  tap("SPIRIT_TAB_2");
  tap("UPGRADE");
  expectNotice("t_ui_error_31");
  pay(E_ITEMS::COSTUME_COIN, 4);
  // The client keeps costume coins in UserInfoMoney, so the same four are set there as well as in
  // the server's wallet.
  UserInfoMoney::getInstance()->setCostumeCoin("4");
  tap("UPGRADE");
  EXPECT_TRUE(shows("Common\nLv.2 Foxfire"));
  tap("AFTER_1");
  look("level up");

  tap("SPIRIT_TAB_3");
  tap("UPGRADE");
  expectNotice("t_ui_error_31");
  pay(E_ITEMS::SPIRIT_STONE, 100);
  // Two presses raise the smelting to 2; the third is refused with the notice.
  for (int step = 0; step < 3; ++step) tap("UPGRADE");
  expectNotice("t_ui_error_spirit_1");
  EXPECT_EQ(spirit(1).getCurrentSmelting(), 2);
  tap("WEAR");
  EXPECT_TRUE(says("t_ui_costume_equip_now"));
  look("smelting");

  // The tab stays for a spirit that he has, and a stranger has only the first.
  tap("NEXT");
  EXPECT_TRUE(shows("2. Dewdrop"));
  // Spirit 2 is his since the rank up, but 3 is not, so pressing the second tab there leaves the
  // first in view.
  tap("NEXT");
  tap("SPIRIT_TAB_2");
  EXPECT_TRUE(find("RANK_UP")->isShown());
  EXPECT_FALSE(isEnabled("RANK_UP") || isEnabled("WEAR"));
  look("stranger");
}

TEST_F(SpiritWalkTest, TheBestSpiritsShineAndGiveTheirBuffInTheFight) {
  // Even numbers get level 30 and smelting 10, so spirit 24 has nothing left to gain and no AFTER
  // is shown for it.
  for (int idx = 1; idx <= 24; ++idx) giveSpirit(idx, 3, idx % 2 ? 17 : 30, idx % 2 ? 3 : 10);
  onServer([](Call& call) { call.document("spirits")["contracts"] = 3; });
  open<PopupListWeaponSpirit>();
  look("first grades");
  auto* table = find("SPIRIT_1")->ancestor<TableView>();
  table->setOffset(table->highestOffset(), false);
  look("last grades");
  tap("SPIRIT_24");
  EXPECT_TRUE(shows("CONTINUED..."));
  tap("WEAR");
  look("last spirit");
  tap("SPIRIT_TAB_3");
  EXPECT_FALSE(shows("AFTER"));
  look("maximum");
  tap("SPIRIT_BUFF");
  look("buff");
  // The buff, the spirit and the list are closed one after the other, to uncover the fight.
  for (int popups = 0; popups < 3; ++popups) back();

  // Measured with spirit 24 already worn, so that the ratio below shows the buff alone.
  const double plain = damage();
  // Each call stands for a second, which passes 75 of them without running the stage. The rest of
  // the cooldown runs in stage time, so that the glow can appear.
  for (int second = 0; second < 75; ++second) spirits().scheduleSpiritBuff();
  EXPECT_EQ(spirits().getBuffState(), WeaponSpiritManager::BUFF_COOLING);
  runUntil([] { return spirits().getBuffState() == WeaponSpiritManager::BUFF_ACTIVE; }, 15);
  EXPECT_NEAR(damage() / plain, 10, 0.01);
  look("fight");
  EXPECT_TRUE(find("SPIRIT_GLOW"));
  for (int second = 0; second < 20; ++second) spirits().scheduleSpiritBuff();
  run(1.1f);
  EXPECT_FALSE(find("SPIRIT_GLOW"));
}

TEST_F(SpiritWalkTest, RankingUpAllCarriesCopiesUpwardsAndTheDotsGo) {
  giveSpirit(1, 17);
  giveSpirit(6, 1);
  open<PopupListWeaponSpirit>();
  // A single copy of spirit 6 is too few for a rank up, yet it has a dot too. Both reasons must be
  // gone once the list is closed.
  EXPECT_TRUE(hasDot("SPIRIT_1") && hasDot("SPIRIT_6"));
  rankUpAll();
  run(0.5f);
  // 17 copies of spirit 1 give four of spirit 2 and leave 1; those four give one of spirit 3 and
  // leave 0.
  for (const auto& [idx, copies] : {std::pair{1, 1}, {2, 0}, {3, 1}})
    EXPECT_EQ(spirit(idx).getCurrentCount(), copies);
  EXPECT_FALSE(PopupLoadingSequentialUpgrade::isShow());
  back();
  EXPECT_FALSE(spirits().isReddotCondition());
}

TEST_F(SpiritWalkTest, RankingUpAllEndsWhateverTheServerSays) {
  giveSpirit(1, 4);
  giveSpirit(2, 4);
  open<PopupListWeaponSpirit>();
  playServer();
  rankUpAll();
  // While the rank ups wait for a reply, this press must not close the list.
  back();
  ASSERT_TRUE(popup<PopupListWeaponSpirit>());
  // The reply leaves spirit 1 with four copies, enough for another rank up. The next request is
  // for spirit 2 all the same, so the round cannot stay at one spirit forever.
  reply(R"({"_result":1, "_weapon_list":[{"idx":1,"count":4}, {"idx":2,"count":4}]})");
  EXPECT_EQ(http.last().fields()["_index"].toInt(), 2);
  reply("", 500);
  EXPECT_FALSE(PopupLoadingSequentialUpgrade::isShow());
  expectNotice("t_ui_error_30");
  back();
  EXPECT_FALSE(popup<PopupListWeaponSpirit>());

  open<PopupListWeaponSpirit>();
  // This answers the request that the newly opened list has sent; the refusal closes the list.
  reply(R"({"_result":2})");
  EXPECT_TRUE(says("t_ui_cash_msg_9_2"));
  EXPECT_FALSE(popup<PopupListWeaponSpirit>());
}

TEST_F(SpiritWalkTest, VideosPayForSummonsAndDragonBalls) {
  openSummons();
  tap("SUMMON_AD");
  runUntil([this] { return popup<PopupSpiritSummon>(); }, 60);
  EXPECT_EQ(spirits().getTotalMileage(), 3);
  run(0.5f);
  back();
  EXPECT_TRUE(shows("2/3"));
  EXPECT_FALSE(isEnabled("SUMMON_AD"));
  look("waiting");
  // The clock jumps to the end of the wait, and a little over a second lets the button take
  // notice.
  setTime(spirits().getAdsSummonCooldown());
  run(1.1f);
  EXPECT_TRUE(isEnabled("SUMMON_AD"));

  AdsErrorManager::getInstance()->setAdsCooldown(0, false);
  tap("DRAGON_BALL_AD");
  look("offer");
  tap("AD");
  runUntil([] { return raid().getDragonBall() == 10; }, 60);
  AdsErrorManager::getInstance()->setAdsCooldown(0, false);
  // With three such videos counted, the press leads to a notice instead of an offer.
  raid().setAdsDragonBallCount(3);
  run(0.5f);
  tap("DRAGON_BALL_AD");
  expectNotice("t_ui_error_15");
}

TEST_F(SpiritWalkTest, ASummonThatFailsSaysWhy) {
  setMileage(100'000);
  spirits().setCurrentMileageRewardIdx(31);
  openSummons();
  EXPECT_TRUE(shows("DONE") && shows("MAX"));
  playServer();
  // No request may leave after the last reward. As the server is held back, one would still be
  // pending at the check.
  tap("MILEAGE_REWARD");
  EXPECT_FALSE(spirits().isServerDispatch());

  // Ten dragon balls let the single summon get as far as the server, so the notices come from the
  // reply codes.
  raid().setDragonBall(10);
  for (const auto& [code, key] :
       {std::pair{9, "t_ui_error_52"}, {3, "t_ui_error_31"}, {4, "t_ui_error_30"}}) {
    tap("SUMMON_1");
    reply(JsonText::object({{"_result", code}}).text());
    expectNotice(key);
  }
  tap("SUMMON_1");
  // The reward is JSON text inside a string field, hence the escaped quotes.
  reply(R"({"_result":1, "_reward":"[{\"idx\":30000,\"type_params\":17,\"count\":\"1\"},)"
        R"({\"idx\":30000,\"type_params\":22,\"count\":\"1\"}]"})");
  look("rare");
  EXPECT_TRUE(find("GLOW")->isShown());

  // Without dragon balls the way leads to the shop's products.
  tap("SUMMON_11");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  run(0.5f);
  tap("SHOP");
  EXPECT_FALSE(popup<PopupSpiritSummon>());
  // The shop's summon tab still exists, but another tab is in front of it.
  EXPECT_FALSE(find("RATES")->isShown());
}

}  // namespace
