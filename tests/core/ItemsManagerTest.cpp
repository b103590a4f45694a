/*
 * Feeds item lists in JSON to ItemsManager and checks what the player holds afterwards. Text
 * becomes InfoItems entries through getConvert and getConvertArray; setReward grants entries on
 * top of what is there, while setItemsCurrency takes the count as the new balance. The results are
 * read back from the managers that keep them, such as UserInfo and UserInfoMoney. The two large
 * tables run their rows in order on one player, so a row can depend on what earlier ones left
 * behind.
 */
#include "game/core/items/ItemsManager.h"

#include <functional>

#include "engine/draw/Textures.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/shop/CashManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/hud/PopupToastItems.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Missions.h"

namespace {

// With the items that ship with the game.
class ItemsManagerTest : public GameTest {
 protected:
  ItemsManagerTest() {
    // The version that items are measured against: one that asks for 99.0 is held back, one that
    // asks for 1.0.0 is not.
    java.answers["GetGameVersion"] = "1.2.3";
    // The package has to be chosen before the two loads below, which read their rows from it.
    useGamePackage();
    items->setLoad();
    GameData::getInstance()->loadArtifactData();
  }

  // What the player has of something, as text.
  struct Holding {
    // One JSON object without the list around it; the loops add the brackets.
    const char* item;
    // Called anew at each check, so the same row can see the state after the first and after the
    // second grant.
    std::function<std::string()> held;
    // Expected values are text because some holdings are kept as text and can be longer than an
    // int.
    const char* afterOne;
    const char* afterTwo;
  };
  // Of a getter that gives a number.
  template <class Getter>
  static std::function<std::string()> count(Getter getter) {
    return [getter] { return std::to_string(static_cast<int>(getter())); };
  }

  // Member initializers run before the constructor's body, so items can already be used there
  // although it is declared further down.
  ItemsManager* items = ItemsManager::getInstance();
  UserInfo* user = UserInfo::getInstance();
  UserInfoMoney* money = UserInfoMoney::getInstance();
  CostumeManager* costumes = CostumeManager::getInstance();
};

TEST_F(ItemsManagerTest, EveryItemOfTheTableHasANameAndAPicture) {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::ITEMS);
  // An assertion that ends the test, since the loop below dereferences the rows.
  ASSERT_TRUE(rows) << "Build package_files first";
  // Guards against a table that is nearly empty, with which the loop would pass without having
  // checked much.
  ASSERT_GT(rows->size(), 80u);
  for (const Json& row : *rows) {
    const InfoItems* item = items->getItems(row["idx"].toInt());
    EXPECT_NE(item->getText(), "") << item->getIdx();
    // A picture counts as present when its size differs from a default Size.
    EXPECT_NE(Textures::sizeOf(item->getPath()), Size()) << item->getIdx() << " " << item->getPath();
  }
}

TEST_F(ItemsManagerTest, TextsBecomeItems) {
  // Both rows claim the number 7. The game is at 1.2.3, so the row for 99.0 does not count and 7
  // is the MINE entry with the parameter 5.
  setTable(E_TABLE::ITEMS, R"([{"idx":7,"type":"ITEM","type_params":4,"version":"99.0"},
                               {"idx":7,"type":"MINE","type_params":5,"version":"1.0.0"}])");
  items->setLoad();
  EXPECT_EQ(items->getItems(0), nullptr);
  EXPECT_EQ(items->getItems(8), nullptr);
  // Without an idx there is nothing to look up, so the result is null, as it is for the unknown
  // numbers 0 and 8.
  EXPECT_EQ(items->getConvert(R"({"count":1})"), nullptr);

  // Five elements give three entries: the unknown 8 and the bare 5 are passed over without
  // spoiling the rest of the list.
  const auto list = items->getConvertArray(
      R"([{"idx":7,"count":"123456789012345","type_params":2}, {"idx":8}, 5, {"idx":7,"count":3}, {"idx":7}])");
  ASSERT_EQ(list.size(), 3u);
  EXPECT_EQ(list[0]->getType(), "MINE");
  // The count may come as text or as a number and is kept as text; where it is absent it becomes
  // "0".
  EXPECT_EQ(list[0]->getCount(), "123456789012345");
  // A parameter in the text goes before the 5 of the table, which the next entry still gets
  // because its text names none.
  EXPECT_EQ(list[0]->getTypeParams(), 2);
  EXPECT_EQ(list[1]->getCount(), "3");
  EXPECT_EQ(list[1]->getTypeParams(), 5);
  EXPECT_EQ(list[2]->getCount(), "0");
  // A single object is taken as a list of one.
  EXPECT_EQ(items->getConvertArray(R"({"idx":7,"count":3})").size(), 1u);
  // The second argument is the count; an optional third replaces the table's parameter.
  EXPECT_EQ(items->getItems(7, 3)->getTypeParams(), 5);
  EXPECT_EQ(items->getItems(7, 3, 2)->getTypeParams(), 2);
  // Empty text, broken text and a bare number all end in an empty list.
  for (const char* text : {"", "[]", "[{", "7"}) EXPECT_TRUE(items->getConvertArray(text).empty()) << text;

  // A broken table changes nothing.
  setTable(E_TABLE::ITEMS, "[{");
  items->setLoad();
  EXPECT_NE(items->getItems(7), nullptr);
}

// Granted twice, most rewards count twice; what replaces shows here too.
TEST_F(ItemsManagerTest, RewardsGoToTheirHolders) {
  // Item 12001 with the parameter 3 raises the level of this artifact, so it has to exist before
  // the rows run.
  const InfiniteArtifactInfo* infinite = InfiniteArtifactManager::getInstance()->addNewInfiniteArtifact(
      INFINITE_ARTIFACT_TYPE::QUEST, {0, 0, 100, 0});
  // The kind is copied into the inner lambda because the getter is called long after buff has
  // returned.
  const auto buff = [this](E_BUFF_TYPE kind) {
    return count([this, kind] { return user->getBuffTime(kind); });
  };
  // The order of the rows matters. The gems stay at 10 for "many" because a count that is no
  // number adds nothing to the 10 of the row before. Item 17 ends its first grant at 180: 120
  // seconds were there already, as much as item 47 gave in two grants, plus its own 60. Some
  // values stop at a limit: two times 2000000000 coupons end at 2147483647, and an honor level of
  // 99 plus 99 ends at 100. Costume coins stay empty, since setReward leaves that balance to
  // setItemsCurrency.
  const Holding holdings[] = {
      {R"({"idx":1,"count":"70"})", [this] { return money->getGold(); }, "170", "240"},
      {R"({"idx":2,"count":"12345678901234"})", [this] { return money->getKey(); }, "12345678901234",
       "24691348901234"},
      {R"({"idx":3,"count":5})", count([this] { return money->getGem(); }), "5", "10"},
      {R"({"idx":3,"count":"many"})", count([this] { return money->getGem(); }), "10", "10"},
      {R"({"idx":7,"count":5})", count([this] { return money->getPoint(); }), "5", "10"},
      {R"({"idx":8,"count":5})", count([this] { return money->getCube(); }), "5", "10"},
      {R"({"idx":9,"count":"5"})", [this] { return money->getDevilKey(); }, "5", "10"},
      {R"({"idx":13,"count":2000000000})", count([this] { return money->getCostumeCoupon(); }), "2000000000",
       "2147483647"},
      {R"({"idx":14,"count":5})", count([this] { return user->getEnchantStoneStorage(); }), "5", "10"},
      {R"({"idx":15,"count":5})", buff(3), "5", "10"},
      {R"({"idx":51,"count":5,"type_params":9})", count([this] { return user->getMonsterSoul(9); }), "5",
       "10"},
      {R"({"idx":52,"count":5})", count([this] { return money->getMonsterSoulPiece(); }), "5", "10"},
      {R"({"idx":81,"count":5})",
       count([] { return EventBingoManager::getInstance()->getBingoTicketCount(); }), "5", "5"},
      {R"({"idx":86,"count":5})", count([] { return NewRaidManager::getInstance()->getDragonBall(); }), "5",
       "10"},
      {R"({"idx":89,"count":5})",
       count([] { return WeaponSpiritManager::getInstance()->getSummonTicket_1(); }), "5", "10"},
      {R"({"idx":90,"count":5})",
       count([] { return WeaponSpiritManager::getInstance()->getSummonTicket_11(); }), "5", "10"},
      {R"({"idx":91,"count":5,"type_params":1})",
       count([] { return EventTradingMarketManager::getInstance()->getTotalCoin(); }), "5", "10"},
      {R"({"idx":91,"count":5,"type_params":2})",
       count([] { return EventTradingMarketManager::getInstance()->getTodayCoin(); }), "10", "10"},
      {R"({"idx":93,"count":5,"type_params":4})",
       count([] { return AdventureRelicManager::getInstance()->getInfoCore(4)->getCount(); }), "5", "5"},
      {R"({"idx":93,"count":5,"type_params":99})",
       count([] { return AdventureRelicManager::getInstance()->getInfoCore(4)->getCount(); }), "5", "5"},
      {R"({"idx":94,"count":5})", count([] { return AdventureManager::getInstance()->getTicket(); }), "5",
       "10"},
      {R"({"idx":47,"count":60})", buff(2), "60", "120"},
      {R"({"idx":17,"count":60})", buff(0), "180", "240"},
      {R"({"idx":26,"count":60})", buff(6), "60", "120"},
      {R"({"idx":29,"count":60})", buff(10), "60", "120"},
      {R"({"idx":27,"count":60})", count([this] { return user->getItemFeverTime(); }), "60", "60"},
      {R"({"idx":34,"count":5})", count([this] { return user->getMineMineralCount(3); }), "5", "10"},
      {R"({"idx":45,"count":5})", count([this] { return user->getEnchantStoneCount(2, 3); }), "5", "10"},
      {R"({"idx":13000,"count":5,"type_params":302})", count([this] { return user->getPetEquipAmount(302); }),
       "5", "10"},
      {R"({"idx":13000,"count":5,"type_params":302})", count([this] { return user->getPetEquipLevel(302); }),
       "1", "1"},
      {R"({"idx":12001,"count":5,"type_params":3})", count([infinite] { return infinite->getCurLv(); }), "5",
       "10"},
      {R"({"idx":11006,"count":99,"type_params":1001})", count([this] { return user->getHonorLevel(1001); }),
       "99", "100"},
      {R"({"idx":4,"count":5})", [this] { return money->getCostumeCoin(); }, "", ""},
  };
  for (const Holding& holding : holdings) {
    const std::string list = std::string("[") + holding.item + "]";
    // The check between the two grants tells adding from replacing: 5 and then 10 is a sum, while
    // the bingo tickets read 5 both times.
    items->setReward(list, false);
    EXPECT_EQ(holding.held(), holding.afterOne) << holding.item;
    items->setReward(list, false);
    EXPECT_EQ(holding.held(), holding.afterTwo) << holding.item;
  }
  // This overload takes item, parameter, count and toast. The rows above left 10 gems, so 7 more
  // make 17.
  items->setReward(E_ITEMS::GEM, 0, 7, true);
  EXPECT_EQ(money->getGem(), 17);
  // For a pet skin the parameter is the skin: 14002 with 5 gives skin 5 of pet 3.
  items->setReward(static_cast<E_ITEMS>(14002), 5, 1, false);
  EXPECT_TRUE(user->isPetSkinBuy(3, 5));
}

TEST_F(ItemsManagerTest, BalancesReplaceWhatThereWas) {
  // The same list is applied twice and has to give the same balance twice; adding would show as
  // 10. The ad-free time is read relative to now, so the current time is added to get the 5 back.
  // Gems are not among the balances and stay at 0.
  const Holding holdings[] = {
      {R"({"idx":4,"count":"5"})", [this] { return money->getCostumeCoin(); }, "5", "5"},
      {R"({"idx":5,"count":5})", [this] { return money->getMaterial(); }, "5", "5"},
      {R"({"idx":6,"count":5})", [this] { return money->getHonorPoint(); }, "5", "5"},
      {R"({"idx":11,"count":5})", [this] { return money->getExpedition(); }, "5", "5"},
      {R"({"idx":12,"count":5})", [this] { return money->getFriendship(); }, "5", "5"},
      {R"({"idx":20,"count":5})", [this] { return money->getHelltrium(); }, "5", "5"},
      {R"({"idx":22,"count":5})", count([] { return PrisonManager::getInstance()->getHeart(); }), "5", "5"},
      {R"({"idx":23,"count":5})", count([] { return PrisonManager::getInstance()->getTicketCount(); }), "5",
       "5"},
      {R"({"idx":49,"count":5})", [this] { return money->getEventTicket(); }, "5", "5"},
      {R"({"idx":50,"count":5})", count([] { return PetManager::getInstance()->getEquipBoxCount(); }), "5",
       "5"},
      {R"({"idx":84,"count":5})", count([] { return EventBoardGameManager::getInstance()->getTotalCandy(); }),
       "5", "5"},
      {R"({"idx":85,"count":5})", count([] { return EventBoardGameManager::getInstance()->getTotalPoint(); }),
       "5", "5"},
      {R"({"idx":106,"count":5})", count([this] { return money->getEventRaceSkinTicket(); }), "5", "5"},
      {R"({"idx":53,"count":5})",
       count([] { return CashManager::getInstance()->getAdsfreeTime() + UtilsDate::getTime(); }), "5", "5"},
      {R"({"idx":3,"count":5})", count([this] { return money->getGem(); }), "0", "0"},
  };
  for (const Holding& holding : holdings) {
    const std::string list = std::string("[") + holding.item + "]";
    items->setItemsCurrency(list);
    EXPECT_EQ(holding.held(), holding.afterOne) << holding.item;
    items->setItemsCurrency(list);
    EXPECT_EQ(holding.held(), holding.afterTwo) << holding.item;
  }
  // A skin can come in the same list. It needs no count, and its parameter 12 is the skin that is
  // then owned.
  items->setItemsCurrency(R"([{"idx":11000,"type_params":12}])");
  EXPECT_TRUE(CostumeSkinManager::getInstance()->isCostumeSkinBuy(12));
}

TEST_F(ItemsManagerTest, SoulsWithoutAMonsterAreOfRandomOnes) {
  // Adds up the souls of monsters 1 to 210, because it is not known beforehand which ones a random
  // grant picks.
  const auto owned = [this] {
    int souls = 0;
    for (int monster = 1; monster <= 210; ++monster) souls += user->getMonsterSoul(monster);
    return souls;
  };
  // Three random souls, none for the count 0 and two for monster 7 make 5. A random one may also
  // fall on monster 7, hence "at least 2" below.
  items->setReward(R"([{"idx":51,"count":3}, {"idx":51,"count":0}, {"idx":51,"count":2,"type_params":7}])",
                   false);
  EXPECT_EQ(owned(), 5);
  EXPECT_GE(user->getMonsterSoul(7), 2);
  // Alone they are all of one monster.
  const RefPtr<InfoItems> souls = items->getConvert(R"({"idx":51,"count":20})");
  // The grant writes the monster it picked into the entry's parameter, which is how the check
  // below knows where to look. That monster may have had souls before, so it has at least 20.
  items->setReward(souls.get(), false);
  EXPECT_EQ(owned(), 25);
  EXPECT_GE(user->getMonsterSoul(souls->getTypeParams()), 20);
  // However many there are, it takes no time. Beyond 300 of a monster they become pieces.
  items->setReward(R"([{"idx":51,"count":2000000000}])", false);
  // With 25 souls there already, 2000000025 have to find a place. 210 monsters hold 300 each,
  // which is 63000, and the other 1999937025 turn into pieces.
  EXPECT_EQ(owned(), 210 * 300);
  EXPECT_EQ(money->getMonsterSoulPiece(), 2000000025 - 210 * 300);
}

TEST_F(ItemsManagerTest, BundlesGiveWhatIsInThem) {
  // The bundle's count applies to each mineral in it: 50 of the minerals 1, 2 and 3, and nothing
  // of the fourth.
  items->setReward(R"([{"idx":101,"count":50}])", false);
  for (E_MINERAL mineral = 1; mineral <= 4; ++mineral)
    EXPECT_EQ(user->getMineMineralCount(mineral), mineral <= 3 ? 50 : 0) << mineral;

  const RefPtr<InfoItems> badge = items->getConvert(R"({"idx":10000,"count":1,"type_params":7})");
  // With an empty reward text setApplyReward gives nothing at all, not even the badge itself.
  badge->setReward("");
  items->setApplyReward(badge);
  EXPECT_TRUE(seen::ownedBadges().empty());
  // Now the badge and the contents of its reward text are both granted: badge 7 and 4 gems.
  badge->setReward(R"([{"idx":3,"count":4}])");
  items->setApplyReward(badge);
  EXPECT_EQ(seen::ownedBadges(), std::vector<int>{7});
  EXPECT_EQ(money->getGem(), 4);
  // The game is at 1.2.3, so an entry for 99.0 is not granted and the gems stay at 4.
  badge->setVersion("99.0");
  items->setApplyReward(badge);
  EXPECT_EQ(money->getGem(), 4);

  // One that holds itself gives the rest.
  setTable(E_TABLE::ITEMS, R"([{"idx":3,"type":"ITEM"},
                               {"idx":9,"reward":"[{\"idx\":9,\"count\":1},{\"idx\":3,\"count\":1}]"}])");
  items->setLoad();
  // Item 9 lists itself and one gem. The inner 9 must not be opened again, or the grant would
  // never end; the gem still arrives and makes 4 into 5.
  items->setReward(R"([{"idx":9,"count":1}])", false);
  EXPECT_EQ(money->getGem(), 5);
}

TEST_F(ItemsManagerTest, TheToastShowsWhatWasGranted) {
  // Grants the list, lets a moment pass and looks for the toast by its tag. The answer is taken
  // before the long run, which lets the toast disappear so that the next call does not find the
  // old one.
  const auto isShown = [this](const char* list, bool toast) {
    items->setReward(list, toast);
    step(0.1f);
    const bool shown = find<PopupToastItems>(PopupToastItems::toastTag);
    run(4);
    return shown;
  };
  EXPECT_TRUE(isShown(R"([{"idx":3,"count":1}])", true));
  EXPECT_FALSE(isShown(R"([{"idx":3,"count":1}])", false));
  EXPECT_FALSE(isShown("[]", true));
  // An entry with the count 0 grants nothing, so there is nothing to show even though a toast is
  // asked for.
  EXPECT_FALSE(isShown(R"([{"idx":51,"count":0}])", true));
  EXPECT_TRUE(isShown(R"([{"idx":101,"count":1}])", false)) << "Bundles always show what is in them.";
}

TEST_F(ItemsManagerTest, CostumesAreOwnedAndLegendsRise) {
  // Cape 9 starts out as rented with time left. Owning it has to end the rent, so both the rented
  // cape and its time go back to 0.
  costumes->setRent(CostumeManager::CAPE, 9, false);
  costumes->setRentTime(CostumeManager::CAPE, 500, false);
  items->setReward(R"([{"idx":11003,"count":1,"type_params":9}])", false);
  EXPECT_TRUE(costumes->isExist(CostumeManager::CAPE, 9));
  EXPECT_EQ(costumes->getRent(CostumeManager::CAPE), 0);
  EXPECT_EQ(costumes->getRentTime(CostumeManager::CAPE), 0);

  const int most = GameData::getInstance()->GetCostumeLegendMaxLevel();
  // Goes one grant past the highest level: each grant adds one level until the limit, and the last
  // one changes nothing.
  for (int level = 1; level <= most + 1; ++level) {
    items->setReward(R"([{"idx":11001,"count":1,"type_params":40}])", false);
    EXPECT_EQ(costumes->getExist(CostumeManager::HEAD, 40), std::min(level, most));
  }
  // The count is the number of levels, so a single grant of 2 takes the body costume straight to
  // level 2.
  items->setReward(R"([{"idx":11002,"count":2,"type_params":40}])", false);
  EXPECT_EQ(costumes->getExist(CostumeManager::BODY, 40), 2);
}

TEST_F(ItemsManagerTest, ArtifactsRiseByTheirKind) {
  // The three rows share a level_max of 7 and differ in type, so the levels reached below depend
  // on the type alone.
  setTable(E_TABLE::ARTIFACT, R"([{"idx":2,"type":0,"level_max":7}, {"idx":3,"type":2,"level_max":7},
                                  {"idx":50,"type":6,"level_max":7}])");
  // The constructor has loaded the artifacts of the package, so the new rows count only after
  // another load.
  GameData::getInstance()->loadArtifactData();
  // Two grants of 5 would make 10. Type 0 stops at its level_max of 7, type 2 goes past it to 10,
  // type 6 stays at 1, and artifact 4, which has no row, stays at 0.
  const std::pair<E_ARTIFACT, int> levels[] = {{2, 7}, {3, 10}, {50, 1}, {4, 0}};
  for (const auto& [artifact, level] : levels) {
    for (int i = 0; i < 2; ++i) items->setReward(static_cast<E_ITEMS>(12000), artifact, 5, false);
    EXPECT_EQ(user->getArtifactLevel(E_PLACE::NORMAL, artifact), level) << artifact;
  }
}

TEST_F(ItemsManagerTest, HoursOfRevivalFollowThoseThatAreLeft) {
  const long now = UtilsDate::getTime();
  const std::string twoHours = R"([{"idx":16,"count":2}])";
  // Half an hour is left, so two hours are added to its end: 1800 + 7200 seconds from now.
  user->setBuffRevival(now + 1800);
  items->setReward(twoHours, false);
  EXPECT_EQ(user->getBuffRevival(), now + 1800 + 7200);
  // The time ran out half an hour ago. Counting on from there would lose 1800 seconds, so the two
  // hours start now.
  user->setBuffRevival(now - 1800);
  items->setReward(twoHours, false);
  EXPECT_EQ(user->getBuffRevival(), now + 7200);
}

}  // namespace
