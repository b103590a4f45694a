/*
 * Checks the growth passes, which pay rewards for goals on a track such as the highest floor, one
 * free and one for buyers of the pass. The first group sets a small table and writes the server's
 * answers by hand, to see how progress, claims and purchases combine in CashManager. The second
 * works the popup against the server and counts what is paid. The last tests hold the real table
 * to the order the code relies on, and add up reward items.
 */
#include "engine/nodes/Sprite.h"
#include "game/core/items/ItemTotal.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/StageTest.h"

namespace {

CashManager& shop() {
  return *CashManager::getInstance();
}

// Sets the progress of the FLOOR track directly, without playing and without telling an open
// popup, so it belongs before the popup is opened.
void reachFloor(int floor) {
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, floor);
}

// --- The goals, with answers by hand ------------------------------------------------------------

class GrowthGoalsTest : public GameTest {
 protected:
  // Level 1 has goals at floors 10 and 20 and is sold as product 7; level 2 has one at 30 and is
  // product 8. The table has to be in place before setLoadGrowth builds the goals from it.
  GrowthGoalsTest() {
    setTable(E_TABLE::GROWTH_PACK_REWARD, R"([{"type":"FLOOR","lv":1,"idx":1,"cash_idx":7,"condition":10},
                                              {"type":"FLOOR","lv":1,"idx":2,"cash_idx":7,"condition":20},
                                              {"type":"FLOOR","lv":2,"idx":1,"cash_idx":8,"condition":30}])");
    shop().setLoadGrowth();
    logIn();
  }
  // Gives what the callback heard of the purchase.
  bool answerInfo(const std::string& passes) {
    // Shared, so that the callback stays valid even if it runs after this method has returned. It
    // starts as false, which is also the result when no callback comes.
    const auto bought = std::make_shared<bool>();
    shop().requestGrowthInfo(0, [bought](bool, bool isBought) { *bought = isBought; });
    http.answer(R"({"_result":1,"_items":)" + passes + "}");
    step();
    return *bought;
  }
};

// The free reward of the goal at 10 is already claimed, so floor 19 has nothing to give. At 20 the
// second goal opens. The level changes at 30 and not before, and it is 1 even when no goal has
// been reached. A level beyond the table gives product 0.
TEST_F(GrowthGoalsTest, ProgressOpensLevelsAndRewards) {
  answerInfo(R"([{"itemidx":7,"normal_reward":[1,0]}])");
  const struct {
    int floor, level;
    bool hasReward;
  } cases[] = {{9, 1, false}, {19, 1, false}, {20, 1, true}, {29, 1, true}, {30, 2, true}};
  for (const auto& expected : cases) {
    reachFloor(expected.floor);
    EXPECT_EQ(shop().getGrowthNowLevel("FLOOR"), expected.level) << expected.floor;
    EXPECT_EQ(shop().isGrowthReward("FLOOR"), expected.hasReward) << expected.floor;
  }
  EXPECT_EQ(shop().getGrowthMaxLevel("FLOOR"), 2);
  EXPECT_EQ(shop().getGrowthToIdxCash("FLOOR", 2), 8);
  EXPECT_EQ(shop().getGrowthToIdxCash("FLOOR", 3), 0);
}

// Product 7 has two goals but its answer lists four free rewards, so the surplus must do no harm.
// The same answer comes twice and the purchase still counts once, since it is restored and not
// added. The callback hears the flag of the last entry, here that of product 8.
TEST_F(GrowthGoalsTest, TheInfoMarksGoalsAndRestoresPurchases) {
  const std::string passes = R"([{"itemidx":7,"normal_reward":[1,1,1,1],"pass_reward":[1,1],"buy_pass":true},
                                 {"itemidx":8,"normal_reward":[0],"pass_reward":[1],"buy_pass":false}])";
  EXPECT_FALSE(answerInfo(passes)) << "The last pass counts.";
  answerInfo(passes);
  EXPECT_EQ(shop().getHistoryProduct(7), 1);
  EXPECT_EQ(shop().getHistoryProduct(8), 0);
  EXPECT_FALSE(shop().isGrowthFinish("FLOOR"));
  EXPECT_TRUE(answerInfo(R"([{"itemidx":8,"normal_reward":[1],"buy_pass":true}])"));
  EXPECT_TRUE(shop().isGrowthFinish("FLOOR"));
}

// Floor 10 meets the first goal and its free reward is gone. What remains is the paid one, which
// may light the reward mark just for a buyer.
TEST_F(GrowthGoalsTest, ThePassesOwnRewardWaitsForWhoHasBoughtIt) {
  reachFloor(10);
  answerInfo(R"([{"itemidx":7,"normal_reward":[1]}])");
  EXPECT_FALSE(shop().isGrowthReward("FLOOR"));
  answerInfo(R"([{"itemidx":7,"normal_reward":[1],"buy_pass":true}])");
  EXPECT_TRUE(shop().isGrowthReward("FLOOR"));
}

// --- The popup, with the server -----------------------------------------------------------------

class GrowthPassTest : public StageTest {
 protected:
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
  void open() {
    showPopup<PopupPurchaseGrowth>("FLOOR");
    run(0.5f);
  }
  // Presses a button, and confirms the notice that has to follow.
  void tapFor(const std::string& button, const std::string& notice) {
    // The notice is confirmed here because it would otherwise lie over the popup and catch the
    // next tap.
    tap(button);
    run(0.2f);
    EXPECT_TRUE(shows(ui::text(notice))) << button << " should bring " << notice;
    tap(findText(ui::text("t_ui_confirm")));
  }
};

TEST_F(GrowthPassTest, TheWalkThroughBothTracks) {
  beVeteran(170);
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 720);
  enterStage();
  tap("HOT_DEAL");
  run(1);
  picture("icon");
  tap("GROWTH_PASS");
  run(0.5f);
  // Without the pass these taps claim the free rewards. After the purchase the same button has
  // something to give again, namely the paid reward of a goal whose free one is gone.
  tapFor("TAKE_1", "t_ui_shop_bonus_msg_3");
  tapFor("TAKE_2", "t_ui_shop_bonus_msg_3");
  run(6);
  picture("floors");
  tapFor("BUY_PASS", "t_ui_cash_msg_1");
  EXPECT_FALSE(find("LOCK"));
  EXPECT_TRUE(shows("Claim more"));
  tapFor("TAKE_1", "t_ui_shop_bonus_msg_3");
  run(6);
  picture("bought");

  tap("SWITCH_TRACK");
  run(0.5f);
  EXPECT_TRUE(shows("600 kills in one day"));
  EXPECT_EQ(find<Sprite>("BANNER")->picture(), "Assets/ui/purchase/shop_bg_4.png");
  picture("prison");
  tap("CLOSE");
  EXPECT_FALSE(popup<PopupPurchaseGrowth>());
}

// A tap claims whatever is open at that goal. TAKE_1 gives 30 gems for free, then 60 more once the
// pass is bought. TAKE_2 is first tapped after the purchase and gives both at once, 30 + 60, so
// the sum since the purchase is 150.
TEST_F(GrowthPassTest, EachRewardPaysOnceAndThatOfThePassOnlyWithIt) {
  reachFloor(100);
  open();
  int before = gems();
  tapFor("TAKE_1", "t_ui_shop_bonus_msg_3");
  EXPECT_EQ(gems() - before, 30);
  tapFor("TAKE_1", "t_ui_shop_bonus_msg_7");
  tapFor("BUY_PASS", "t_ui_cash_msg_1");

  before = gems();
  tapFor("TAKE_1", "t_ui_shop_bonus_msg_3");
  EXPECT_EQ(gems() - before, 60);
  tapFor("TAKE_2", "t_ui_shop_bonus_msg_3");
  EXPECT_EQ(gems() - before, 60 + 30 + 60);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "10");

  // None of these taps has anything to ask of the server, and changing the level shown is done in
  // the game alone. The count of requests proves that no claim or purchase slipped out.
  const size_t sent = http.requests.size();
  for (const char* idle : {"TAKE_1", "TAKE_3", "BUY_PASS", "LEVEL_1", "LEVEL_2"}) tap(idle);
  EXPECT_EQ(http.requests.size(), sent);

  // A game that has missed the claim is refused, and then shown what the server knows.
  shop().getGrowth(1, 402)->setRewardCash(false);
  before = gems();
  tapFor("TAKE_1", "t_ui_error_30");
  EXPECT_EQ(gems(), before);
  EXPECT_TRUE(shop().getGrowth(1, 402)->isDone());
}

// The popup opens at a level whose predecessors are not bought yet, and there the purchase is
// turned down with a notice. Going back to level 1 and buying upwards works, so the order of
// purchase is what counts and not the floor reached.
TEST_F(GrowthPassTest, PassesAreBoughtLevelByLevel) {
  reachFloor(600);
  open();
  EXPECT_TRUE(shows("Floor 600"));
  EXPECT_EQ(shop().getHistoryAds(412), 1);
  tapFor("BUY_PASS", "t_ui_growth_pack_purchase_msg");
  tap("LEVEL_1");
  EXPECT_TRUE(shows("Floor 50"));
  EXPECT_TRUE(shows("Lv.2"));
  tapFor("BUY_PASS", "t_ui_cash_msg_1");
  tap("LEVEL_2");
  tapFor("BUY_PASS", "t_ui_cash_msg_1");
}

// An empty price stands for one the store has not delivered yet. The popup has to notice the new
// price while it stays open, as it is not opened again here.
TEST_F(GrowthPassTest, APriceThatComesLateReplacesTheLoadingText) {
  shop().getProduct(402)->setPrice("");
  open();
  EXPECT_TRUE(shows(ui::text("t_ui_shop_price_loading")));
  picture("loading");
  shop().getProduct(402)->setPrice("A song");
  run(5);
  EXPECT_TRUE(shows("A song"));
}

// Without the server's list the popup cannot tell what is claimed, so it closes once the notice is
// confirmed.
TEST_F(GrowthPassTest, WithoutAnAnswerThePopupCloses) {
  http.always = nullptr;
  open();
  http.fail();
  run(0.2f);
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  tap(findText(ui::text("t_ui_confirm")));
  EXPECT_FALSE(popup<PopupPurchaseGrowth>());
}

// The last condition is kept across levels, so the goals must rise along the whole track and not
// just inside a level. The index starts again at 1 in each level and may have no gaps. A pass is
// sold once, hence the limit of 1.
TEST_F(GrowthPassTest, TheTableRisesAndEachLevelHasItsProduct) {
  for (const char* track : {InfoProductGrowth::floorTrack, InfoProductGrowth::prisonTrack}) {
    int condition = 0;
    for (int level = 1; level <= shop().getGrowthMaxLevel(track); ++level) {
      const InfoProduct* pass = shop().getProduct(shop().getGrowthToIdxCash(track, level));
      ASSERT_TRUE(pass) << track << level;
      EXPECT_EQ(pass->getSaleLimit(), 1);
      int idx = 0;
      for (const InfoProductGrowth* goal : shop().getGrowthGroup(track, level)) {
        EXPECT_EQ(goal->getIdx(), ++idx) << "The server tells of goals by their place.";
        EXPECT_GT(goal->getCondition(), condition);
        condition = goal->getCondition();
      }
    }
  }
}

// Items are of one kind when both index and type parameter agree. The two lots of item 3 become
// 300, while item 93 with parameters 2 and 3 stays as two entries, which makes three in all. The
// source still says 100 afterwards, so adding up must not write into the items it was given.
TEST_F(GrowthPassTest, ATotalAddsUpWhatIsOfOneKind) {
  const Vector<InfoItems*> rewards = CashManager::getItemsConvert(
      R"([{"idx":3,"count":100},{"idx":93,"count":1,"type_params":2},{"idx":3,"count":200},
          {"idx":93,"count":1,"type_params":3}])");
  ItemTotal total;
  total.add(rewards);
  ASSERT_EQ(total.items().size(), 3u);
  EXPECT_EQ(total.items()[0]->getCount(), "300");
  EXPECT_EQ(total.items()[2]->getTypeParams(), 3);
  EXPECT_EQ(rewards[0]->getCount(), "100");
}

}  // namespace
