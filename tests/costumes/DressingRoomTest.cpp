/*
 * Plays through the dressing room from outside: each test prepares coins, material or pieces,
 * opens the room, taps its buttons, and then compares the notices, the server's balances and the
 * hero's look. The fixture supplies the room and its helpers, while the helpers here measure
 * damage and look for a costume on a drawn hero. Balances exist twice, on the device and on the
 * server; fund and balance deal with the server's, and tests that set UserInfoMoney make the two
 * differ on purpose. The rows, stones and popups build on what was bought earlier in the same
 * test, so the steps can't be reordered freely.
 */
#include "tests/costumes/DressingRoomTest.h"

#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/costumes/PopupCostumeRecommend.h"
#include "game/costumes/PopupCostumeRent.h"
#include "game/costumes/PopupLegendMake.h"
#include "game/player/Honors.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/shop/CashManager.h"
#include "game/stage/actors/FigurePart.h"
#include "game/stage/top/CostumeOffers.h"
#include "game/stage/top/TopLayer.h"
#include "game/story/StoryManager.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/Eyes.h"

namespace {

constexpr E_ITEMS coins = E_ITEMS::COSTUME_COIN, material = E_ITEMS::MATERIAL;

UserInfo& user() {
  return *UserInfo::getInstance();
}

// The game keeps damage as text. The tests compare ratios before and after a purchase, so the
// absolute value doesn't matter.
double damage() {
  return std::stod(user().getAttackDamage(E_PLACE::NORMAL, 0, false, false));
}

// Whether a hero below the node walks in that costume, such as "head/head_03".
bool wears(const Node* node, const std::string& costume) {
  if (const auto* part = dynamic_cast<const FigurePart*>(node)) {
    for (const std::string& frame :
         numberedPictures("Assets/character_hero/normal/" + costume + "_walk_%d.png", 1, 8)) {
      if (part->texture() == Sprite::create(frame)->texture()) return true;
    }
  }
  return std::any_of(node->children().begin(), node->children().end(),
                     [&](const Node* child) { return wears(child, costume); });
}

TEST_F(DressingRoomTest, ABoughtCostumeDressesTheHeroAndHelpsHimWhateverHeWears) {
  beStrong();
  fund(coins, 60);
  openRoom();
  picture("hats");
  // Taken before the purchase, as the yardstick for both ratios below.
  const double before = damage();

  openTab("FOOT");
  tapInRow(4);
  picture("question");
  say("t_ui_yes");
  expectNotice("t_ui_costume_msg_44");
  // The boots cost 50 of the 60 coins.
  EXPECT_EQ(balance(coins), 10);
  EXPECT_NEAR(damage() / before, 2, 0.01);
  EXPECT_TRUE(wears(find("HERO"), "foot/foot_04"));
  // The hero on the stage is dressed a little later than the one in the room, hence the wait.
  runUntil([&] { return wears(&stage(), "foot/foot_04"); });

  tapInRow(1);
  EXPECT_TRUE(wears(find("HERO"), "foot/foot_01"));
  // The effect of the bought boots stays although others are worn now.
  EXPECT_NEAR(damage() / before, 2, 0.01);

  tapInRow(5);
  EXPECT_TRUE(popup<PopupCurrencyDetail>()) << "Ten coins are too few.";
  closePopup();
  // The server knows better than the device what the player has.
  UserInfoMoney::getInstance()->setCostumeCoin("500");
  tapInRow(5);
  say("t_ui_yes");
  expectNotice("t_ui_error_31");
  EXPECT_FALSE(costumes().isExist(FOOT, 5));

  tap("CLOSE");
  EXPECT_FALSE(popup<PopupCostumeDefault>());
}

TEST_F(DressingRoomTest, ARentalIsPaidWithCoinsOrACouponAndEndsWithThePurchase) {
  // Exactly enough for this test: 5 for renting hat 4 and 50 for buying hat 5.
  fund(coins, 55);
  openRoom();
  EXPECT_FALSE(buttonOf(10, "RENT")) << "What is free is not rented.";
  tapInRow(4, "RENT");
  picture("question");
  tap("RENT_COUPON");
  ASSERT_TRUE(popup<PopupCostumeRent>()) << "The player has no coupon.";
  tap("RENT_COINS");
  expectNotice("t_ui_costume_msg_36");
  EXPECT_EQ(balance(coins), 50);
  EXPECT_TRUE(costumes().isRent(HEAD, 4));
  EXPECT_NEAR(costumes().getRentTime(HEAD), 86400, 5);
  run(2);
  EXPECT_FALSE(shows("24:00:00")) << "Its time stands still";
  EXPECT_TRUE(wears(find("HERO"), "head/head_04"));

  // Two coupons: one for hat 5 now, the other for hat 4 after the purchase.
  UserInfoMoney::getInstance()->setCostumeCoupon(2);
  tapInRow(5, "RENT");
  tap("RENT_COUPON");
  expectNotice("t_ui_costume_msg_36");
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoupon(), 1);
  // Two rentals have been made by now, one with coins and one with a coupon, yet only one request
  // went to this path.
  EXPECT_EQ(http.sentTo("/costume/v1/rentcostume").size(), 1u);
  // A part holds one rental at a time, so hat 5 has pushed out hat 4, whose button now offers to
  // rent again.
  EXPECT_FALSE(costumes().isEquip(HEAD, 4));
  EXPECT_TRUE(shows("Rent again"));
  picture("rented");

  tapInRow(1);
  tapInRow(5, "RENT");
  EXPECT_EQ(costumes().getEquip(HEAD), 5) << "A rental is put on again without a question.";
  tapInRow(5);
  say("t_ui_yes");
  EXPECT_TRUE(costumes().isExist(HEAD, 5));
  // The purchase clears the rental of the part along with the time left.
  EXPECT_EQ(costumes().getRent(HEAD), 0);
  EXPECT_EQ(costumes().getRentTime(HEAD), 0);

  expectNotice("t_ui_costume_msg_44");
  tapInRow(4, "RENT");
  tap("RENT_COUPON");
  expectNotice("t_ui_costume_msg_36");
  EXPECT_FALSE(shows("Rent again"));
  // Shortens the day to two seconds, so that the rental runs out while the room is open.
  costumes().setRentTime(HEAD, 2, false);
  run(4);
  EXPECT_TRUE(shows("Rent again")) << "It has ended before his eyes";
}

TEST_F(DressingRoomTest, FiltersNarrowTheListWhichKeepsItsPlace) {
  costumes().setExist(HEAD, 30, 1);
  openRoom();
  const float y = row(20)->toWorld({}).y;
  tapInRow(20, "WISH");
  // Marking a wish rebuilds nothing the player would notice: the row stays where it was.
  EXPECT_EQ(find("COSTUME_20")->toWorld({}).y, y);

  // The hats expected under each filter. Hats 1 and 30 are owned and 20 is wished for, so filter 3
  // shows the owned, filter 4 the others and filter 5 the wish.
  const std::vector<std::vector<int>> shown = {{1, 3, 8, 20, 30}, {3, 20, 30}, {8, 20},
                                               {1, 30},           {3, 8, 20},  {20}};
  for (size_t filter = 0; filter < shown.size(); ++filter) {
    tapInTab("FILTER_" + std::to_string(filter));
    std::vector<int> found;
    // Only these five hats are looked up; the first filter has to show them all.
    for (const int number : shown[0]) {
      if (row(number)) found.push_back(number);
    }
    EXPECT_EQ(found, shown[filter]) << filter;
  }
  // The loop ended with this filter on, so the press turns it off.
  tapInTab("FILTER_5");
  ASSERT_TRUE(find("COSTUME_1")) << "A second press shows all again, from the top.";
  openTab("BODY");
  // No tunic has been wished for, which leaves this list empty.
  tapInTab("FILTER_5");
  EXPECT_TRUE(says("t_ui_costume_no_match"));
  picture("no match");
  openTab("HEAD");

  const float top = find("COSTUME_1")->toWorld({}).y;
  tap("EXPAND_TOGGLE");
  // The list grows upwards by 280 and covers the buttons that stood there.
  EXPECT_EQ(find("COSTUME_1")->toWorld({}).y, top + 280);
  picture("expanded");
  tap("COSTUME_RAID");
  EXPECT_FALSE(shows(ui::text("t_ui_new_raid_condition_1"))) << "The list hides that button.";
  // The tap may have landed on something in the list and opened a popup, which has to go before
  // the next step.
  if (popup<DelegatePopup>() != popup<PopupCostumeDefault>()) closePopup();
  tap("EXPAND_TOGGLE");
  EXPECT_EQ(find("COSTUME_1")->toWorld({}).y, top);
  tap("COSTUME_RAID");
  expectNotice("t_ui_new_raid_condition_1");
}

TEST_F(DressingRoomTest, ACounterCanBeResetUnlessAJewelKeepsItFull) {
  UserInfoStack::getInstance()->setRevivalAttackBuff(7, true);
  openRoom();
  // The button belongs to hats with a counter, such as 11, and not to others.
  EXPECT_FALSE(buttonOf(32, "RESET"));
  ASSERT_TRUE(row(11));
  picture("counter");
  tapInRow(11, "RESET");
  say("t_ui_yes");
  EXPECT_EQ(UserInfoStack::getInstance()->getRevivalAttackBuff(), 0);

  costumes().setExist(JEWEL, 11, 1);
  openTab("HEAD");
  EXPECT_FALSE(buttonOf(11, "RESET"));
  // The jewel holds the counter at its full 15, so there is nothing to reset.
  EXPECT_TRUE(shows("x15"));
}

TEST_F(DressingRoomTest, JewelsAreUncoveredInTurnAndHonorsRiseByLevels) {
  fund(coins, 500);
  fund(E_ITEMS::HONOR_POINT, 5);
  openRoom("JEWEL");
  picture("jewels");
  // Jewel 18 is hidden until it is owned, and owning it uncovers 19 but not yet 20.
  for (const int hidden : {18, 19, 40}) EXPECT_FALSE(row(hidden)) << hidden;
  costumes().own(JEWEL, 18);
  openTab("JEWEL");
  EXPECT_TRUE(row(18));
  EXPECT_FALSE(row(20));
  tapInRow(19);
  say("t_ui_yes");
  expectNotice("t_ui_costume_msg_44");
  // The tab is opened again because the rows are compared after a fresh build of the list.
  openTab("JEWEL");
  EXPECT_TRUE(row(20));

  tapInRow(honor::quests);
  say("t_ui_yes");
  EXPECT_EQ(user().getHonorLevel(honor::quests), 1);
  // The first level cost 2 of the 5 points; the 3 left don't cover the second.
  EXPECT_EQ(balance(E_ITEMS::HONOR_POINT), 3);
  EXPECT_TRUE(shows("Quest levels +10"));
  row(honor::keys);
  picture("honors");
  tapInRow(honor::quests);
  EXPECT_TRUE(popup<PopupCurrencyDetail>()) << "The second level costs 4.";
}

TEST_F(DressingRoomTest, AnAuraNeedsTheFivePartsOfItsSet) {
  // Tunic and boots are left out, and the notice has to name exactly these two.
  for (const E_COSTUME part : {HEAD, CAPE, HAND}) costumes().setExist(part, 2, 1);
  fund(material, 100);
  openRoom("SETITEM");
  picture("sets");
  tapInRow(2);
  expectNoticeText(ui::text("t_ui_costume_msg_35") + "\nArcher's Tunic\nArcher's Boots");

  for (const E_COSTUME part : {BODY, FOOT}) costumes().setExist(part, 2, 1);
  tapInRow(2);
  picture("question");
  say("t_ui_yes");
  EXPECT_EQ(balance(material), 0);
  EXPECT_TRUE(costumes().isExist(SETITEM, 2));
  EXPECT_EQ(costumes().getEquip(SETITEM), 2);
  // The aura is put on by itself; the hat the hero wears stays.
  EXPECT_EQ(costumes().getEquip(HEAD), 1);
  picture("aura");

  tapInRow(1);
  EXPECT_EQ(costumes().getEquip(SETITEM), 1);
}

TEST_F(DressingRoomTest, ALegendRisesAsFarAsTheCollectionAllows) {
  beStrong();
  // One hat short of the 35 that the first level asks for.
  ownUpTo(HEAD, 34);
  fund(coins, 1100);
  fund(material, 45);
  openRoom();
  row(40);
  picture("row");
  tapInRow(40);
  EXPECT_TRUE(shows("Hats needed: 35"));
  closePopup();

  // With 36 hats two levels are allowed, so the collection can't be what stops the second click
  // below.
  ownUpTo(HEAD, 36);
  const double before = damage();
  tapInRow(40);
  picture("ready");
  const Vec2 mouse = eyes::middleOf(find("MAKE_LEGEND"));
  tap(mouse);
  // The second press lands before the reply to the first, and must not pay again.
  pressAgain(mouse);
  run(0.15f);
  EXPECT_EQ(costumes().getLegendLevel(HEAD), 1) << "A double click makes one level";
  EXPECT_EQ(balance(coins), 600);
  // One level costs 500 coins and 20 material: 1100 becomes 600 and 45 becomes 25.
  EXPECT_EQ(balance(material), 25);
  EXPECT_GE(damage() / before, 6);
  EXPECT_TRUE(shows("+ 2000%"));
  // The server still has 25. The device alone is told 5, and stops the purchase with its own
  // popup.
  UserInfoMoney::getInstance()->setMaterial("5");
  tap("MAKE_LEGEND");
  ASSERT_TRUE(popup<PopupCurrencyDetail>()) << "The material is used up.";
  closePopup();
  // The first call closes the popup about the material, this one the popup of the legend.
  closePopup();

  fund(material, 20);
  UserInfoMoney::getInstance()->setMaterial("20");
  tapInRow(40, "INFO");
  tap("MAKE_LEGEND");
  EXPECT_EQ(costumes().getLegendLevel(HEAD), 2);
  // At level 2 the popup already names what the third level needs.
  EXPECT_TRUE(shows("Hats needed: 38"));
}

TEST_F(DressingRoomTest, StonesNeedStorageWhichCostsGems) {
  beStrong();
  fund(coins, 750);
  // Without storage the first purchase has to fail, however many coins there are.
  user().setEnchantStoneStorage(0, true);
  UserInfoMoney* money = UserInfoMoney::getInstance();
  // The argument is a difference, which brings the gems to 2100 whatever the player began with.
  money->setGem(2100 - money->getGem(), true);
  openRoom("STONE");
  tapInTab("BUY_COUNT_10");
  tapInRow("STONE_1");
  expectNotice("t_ui_error_16");
  tapInRow("STONE_0");
  say("t_ui_yes");
  // The storage follows the chosen count of ten as the stones do.
  EXPECT_EQ(user().getEnchantStoneStorage(), 10);
  EXPECT_LT(money->getGem(), 200);
  tapInRow("STONE_0");
  expectNotice("t_ui_error_20");

  // What is given brings its own places.
  ItemsManager::getInstance()->setReward(E_ITEMS::ENCHANT_STONE_1, 0, 7, false);
  // Measured after the gift, so the seven given stones are in both values and the ratio shows the
  // ten bought ones alone.
  const double before = damage();
  tapInRow("STONE_1");
  say("t_ui_yes");
  // Seven given and ten bought. The gift brought seven places, which left the ten bought places
  // free.
  EXPECT_EQ(user().getEnchantStoneCount(stone::all, stone::attack), 17);
  EXPECT_EQ(balance(coins), 50);
  // Stones compound: ten of them at 15 percent multiply the damage by about 4.05.
  EXPECT_NEAR(damage() / before, std::pow(1.15, 10), 0.02);
  picture("stones");

  user().setEnchantStoneStorage(100, true);
  tapInRow("STONE_2");
  expectNotice("t_ui_error_31");

  // Three kinds go up to 4300 each. The stone of force has 3999 steps, and six of them fill one
  // place: 12900 + 666, as the division rounds down.
  constexpr int allStones = 3 * 4300 + 3999 / 6;
  // Leaves room for nine more places while ten are chosen, which is one too many.
  user().setEnchantStoneStorage(allStones - 9, true);
  tapInRow("STONE_0");
  picture("room for all");
  expectNotice("t_ui_costume_stone_storage_enough");
}

TEST_F(DressingRoomTest, TheStoneOfForceFollowsAFullStoneOfAttackStepByStep) {
  fund(coins, 10);
  fund(material, 5);
  user().setEnchantStoneStorage(4300, true);
  // One stone below the limit: ten more don't fit, and the stone of force isn't open yet.
  user().setEnchantStoneCount(stone::bought, stone::attack, 4299, true);
  // Four steps of six. The fifth still takes no place, the sixth completes a stone and does.
  user().setEnchantStoneCount(stone::bought, stone::force, 4, true);
  openRoom("STONE");
  tapInTab("BUY_COUNT_10");
  tapInRow("STONE_1");
  expectNotice("t_ui_error_33");
  tapInRow("STONE_4");
  expectNoticeText(ui::text("t_ui_costume_stone_qualification", "Stone of attack"));

  user().setEnchantStoneCount(stone::bought, stone::attack, 4300, true);
  tapInRow("STONE_4");
  say("t_ui_yes");
  // The step cost 10 coins. Just one was bought, although ten is still chosen for the other
  // stones.
  EXPECT_EQ(balance(coins), 0);
  EXPECT_TRUE(shows("Damage +0%")) << "More stones of attack would add nothing.";
  picture("last step");
  tapInRow("STONE_4");
  expectNotice("t_ui_error_16");
  // The sixth step needs a place of its own, and the 4300 are filled by the stones of attack.
  user().setEnchantStoneStorage(4301, true);
  tapInRow("STONE_4");
  say("t_ui_yes");
  EXPECT_EQ(balance(material), 0);
  // The 4300 stones of attack and the one made of six steps.
  EXPECT_EQ(user().getEnchantStoneAllCount(), 4301);
}

TEST_F(DressingRoomTest, ThreeVideosADayPayCoinsWithAWaitBetweenThem) {
  AdsErrorManager* ads = AdsErrorManager::getInstance();
  openRoom();
  for (const int left : {2, 1, 0}) {
    // Ends the wait left by the previous video, which would block this one.
    ads->setAdsCooldown(0, false);
    tap("COSTUME_ADS");
    if (left == 2) picture("offer");
    tap("AD");
    runUntil([&] { return popup<PopupDefault>(); });
    expectNoticeText(ui::text("t_ui_costume_msg_22", 5, left));
    tap("COSTUME_ADS");
    // While videos are left, the tap meets the wait and opens nothing. After the last one it
    // brings a notice instead.
    EXPECT_EQ(popup<DelegatePopup>() == popup<PopupCostumeDefault>(), left > 0);
  }
  expectNotice("t_ui_error_15");
  EXPECT_EQ(balance(coins), 15);
  picture("waiting");

  tap("CLOSE");
  // There is one display of the wait, and it moves: into the room while that is open, back to the
  // scene when it closes.
  EXPECT_EQ(ads->getUiAdsCooldown()->parent(), scene());
  tap("COSTUME");
  EXPECT_NE(ads->getUiAdsCooldown()->parent(), scene());
  EXPECT_EQ(costumes().getAdsCount(), 0);
}

TEST_F(DressingRoomTest, WithoutAdsTheCoinsComeAtOnceEvenDuringAWait) {
  CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + 3600);
  AdsErrorManager::getInstance()->setAdsCooldown(5, false);
  openRoom();
  tap("COSTUME_ADS");
  expectNoticeText(ui::text("t_ui_costume_msg_22", 5, 2));
  // The coins came without a video, so no new wait may have started; the old one of 5 can only
  // have run down.
  EXPECT_LE(AdsErrorManager::getInstance()->getAdsCooldown(), 5);
}

TEST_F(DressingRoomTest, TheShopOpensAboveTheRoomAndTheSkinsLoseTheirDotForGood) {
  openRoom();
  tap("COSTUME_SHOP");
  run(0.5f);
  runUntil([] { return !PopupLoading::isShow(); });
  EXPECT_NE(popup<DelegatePopup>(), popup<PopupCostumeDefault>());
  // Closes one popup after another until the room is on top. The room has to be open, as it is
  // what ends the loop.
  const auto closeAllAbove = [&] {
    while (popup<DelegatePopup>() != popup<PopupCostumeDefault>()) popup<DelegatePopup>()->hide();
  };
  closeAllAbove();

  EXPECT_TRUE(find("COSTUME_SKINS")->find(UIReddot::nodeName));
  tap("COSTUME_SKINS");
  closeAllAbove();
  tap("CLOSE");
  tap("COSTUME");
  // The dot has to stay away in a newly opened room, not just in the one where the button was
  // pressed.
  EXPECT_FALSE(find("COSTUME_SKINS")->find(UIReddot::nodeName));
}

TEST_F(DressingRoomTest, WithoutTheServerTheRoomCloses) {
  enterStage();
  http.always = nullptr;
  tap("COSTUME");
  // The latest request is the one the room sent on opening.
  http.fail(http.requests.size() - 1);
  run(0.3f);
  expectNotice("t_ui_error_30");
  EXPECT_FALSE(popup<PopupCostumeDefault>());
}

TEST_F(DressingRoomTest, TheFirstVisitShowsItsStoryAboveTheRoom) {
  // Marks the story as unseen, or the visit would not count as the first.
  StoryManager::getInstance()->setStoryOpen(7, false);
  enterStage();
  tap("COSTUME");
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(7));
  EXPECT_NE(popup<DelegatePopup>(), popup<PopupCostumeDefault>());
}

TEST_F(DressingRoomTest, AnOfferOnTheStageIsTriedOnForADay) {
  beStrong();
  enterStage().top().costumeOffers().showRecommendCostume(HEAD, 3);
  tap("Recommend_Costume");
  ASSERT_TRUE(popup<PopupCostumeRecommend>());
  picture("offer");
  tap("TAKE_COSTUME");
  EXPECT_TRUE(costumes().isRent(HEAD, 3));
  runUntil([&] { return wears(&stage(), "head/head_03"); });
}

// A missing text or picture fails the test by itself.
TEST_F(DressingRoomTest, EveryRowOfTheCatalogueCanBeShown) {
  // Jewels are uncovered one after another, so the last rows can be reached only when those before
  // them are owned.
  for (E_COSTUME part = HEAD; part <= JEWEL; ++part) ownUpTo(part, CostumeManager::legend);
  openRoom();
  tap("EXPAND_TOGGLE");
  for (const char* tab : {"HEAD", "BODY", "CAPE", "HAND", "FOOT", "JEWEL", "SETITEM"}) {
    openTab(tab);
    // The last costume of the list is the farthest to scroll to.
    EXPECT_TRUE(row(costumes().getCostumeType(tab).back()->getIdx())) << tab;
    picture(tab);
  }
}

}  // namespace
