#include <map>

#include "game/core/items/InfoItems.h"
#include "game/core/net/TovHttpNew.h"
#include "game/expedition/cat/InfoExpedCatSkill.h"
#include "game/player/Pets.h"
#include "game/prison/PrisonManager.h"
#include "game/shell/ads/E_ADS_INTERSTITIAL_TYPE.h"
#include "tests/expedition/ExpeditionTest.h"

namespace {

using namespace expedition::code;
using Skill = E_EXPEDITION_CAT_SKILL;
constexpr auto extraVideo = E_ADS_INTERSTITIAL_TYPE::EXPEDITION_PLUS,
               jumpVideo = E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP;

class ExpeditionServerTest : public ExpeditionTest {
 protected:
  // Sends a request of the manager, and gives the server's code.
  template <class Request, class... Arguments>
  int ask(Request request, const Arguments&... arguments) {
    // The callbacks differ: most get a flag and a code, some only the flag. The tuple puts the
    // further arguments first, so its first element is the code where there is one and otherwise
    // the flag as 1 or 0.
    int code = noAnswer;
    (manager().*request)(
        [&](bool succeeded, auto... more) { code = std::get<0>(std::tuple(more..., succeeded)); },
        arguments...);
    // The reply must come within this run, since the callback writes to a local variable.
    run(0.05f);
    return code;
  }
  int search() { return ask(&ExpeditionManager::requestExpeditionSearch); }
  // The pet and the lender are set on the current mission before the request, so a mission must
  // have been found. A lender of 0 means that no friend helps.
  int start(E_PET pet, int lender = 0) {
    mission().setPet(pet);
    mission().setFriendIdx(lender);
    return ask(&ExpeditionManager::requestExpeditionStart);
  }
  int collect() { return ask(&ExpeditionManager::requestExpeditionReward); }
  int useTicket() { return ask(&ExpeditionManager::requestExpeditionKrakenTicket); }
  // This request takes its callback last, so ask() can't send it.
  int watch(E_ADS_INTERSTITIAL_TYPE video) {
    int code = noAnswer;
    manager().requestAdsInterstitial(video, [&](bool, int result) { code = result; });
    run(0.05f);
    return code;
  }
  // An ASSERT leaves only this helper, not the test that called it; a failed flight is still
  // reported.
  void fly(E_PET pet) {
    ASSERT_EQ(search(), success);
    ASSERT_EQ(start(pet), success);
    setTime(mission().getTimeEnd());
    ASSERT_EQ(collect(), success);
  }
  static int64_t secondsLeft() { return mission().getTimeEnd() - UtilsDate::getTime(); }
  // Asks the server's summary directly, past the manager, so the answer doesn't depend on what the
  // game has stored.
  bool summarySays(const char* member) {
    bool isSet = false;
    TovHttpNew(HttpRequest::Type::GET, "/contents/info/" + std::to_string(player()))
        .send([&](const ServerReply& reply) { isSet = reply[member].toBool(); });
    run(0.05f);
    return isSet;
  }

  // In how many seconds the phone will show a notification; 0 when none is planned.
  int plannedIn(int notification) {
    run(0.05f);
    // The calls are read in their order, so a later plan replaces an earlier one and a deletion
    // sets it back to 0.
    int seconds = 0;
    for (const Java::Call& call : java.calls) {
      if (call.method == "SendLocalNotifiaction" && call.arguments[0].toInt() == notification)
        seconds = call.arguments[3].toInt();
      if (call.method == "deleteNotification" && call.arguments[0].toInt() == notification) seconds = 0;
    }
    return seconds;
  }

  int feed(int cans) { return ask(&ExpeditionManager::requestExpeditionCatFood, cans); }
  // The count is asked for anew, since trips finish on the server while the clock moves.
  int trips() {
    ask(&ExpeditionManager::requestExpeditionCatInfo);
    return cat().getExplorationCount();
  }
  // The pieces' four grades together, as chance decides which grade a trip brings.
  int64_t pieces() { return balance(70) + balance(71) + balance(72) + balance(73); }

  int readBoard() { return ask(&ExpeditionManager::requestDrawInfo); }
  int draw(int slot) { return ask(&ExpeditionManager::requestDrawUpdate, expedition::drawType, slot); }
  int claim(int box) { return ask(&ExpeditionManager::requestDrawBonus, box); }
};

// --- Missions -----------------------------------------------------------------------------------

TEST_F(ExpeditionServerTest, AMissionPaysWhatItShowsOnceAndOnlyAtItsEnd) {
  ASSERT_EQ(search(), success);
  EXPECT_EQ(collect(), notNow);
  // Kept in a copy, because the mission is gone once it is collected.
  const Vector<InfoItems*> shown = mission().getRewardAll();
  ASSERT_EQ(shown.size(), 5u);
  ASSERT_EQ(start(pet::chick), success);
  EXPECT_NEAR(secondsLeft(), mission().getHour() * hour, 1);
  EXPECT_EQ(search(), notNow);

  // Two seconds before the end the reward is refused, and at the very end it is paid.
  setTime(mission().getTimeEnd() - 2);
  EXPECT_EQ(collect(), notNow);
  EXPECT_FALSE(summarySays("_is_expedition"));
  pass(2);
  EXPECT_TRUE(summarySays("_is_expedition"));
  const int gems = money().getGem();
  ASSERT_EQ(collect(), success);
  std::map<E_ITEMS, int> counts;
  // A prize that isn't shown reads as 0 below, so it may not be paid either.
  for (const InfoItems* item : shown) counts[E_ITEMS(item->getIdx())] = std::stoi(item->getCount());
  EXPECT_EQ(money().getGem() - gems, counts[E_ITEMS::GEM]);
  EXPECT_EQ(std::stoi(money().getExpedition()), counts[E_ITEMS::EXPEDITION]);
  EXPECT_EQ(manager().getCatFood(), counts[E_ITEMS::CAT_FOOD]);
  EXPECT_FALSE(summarySays("_is_expedition"));
  // No mission is left, so nothing remains to be collected.
  EXPECT_EQ(collect(), noAnswer);
}

TEST_F(ExpeditionServerTest, ADayHasThreeMissionsAndOneForAVideo) {
  // Beginning at the start of a day lets all the flights land before the reset. Each takes another
  // pet, since a pet flies once a day.
  setTime(Calendar(UtilsDate::getTime()).nextDay());
  // The extra video is offered only when the day's lives are used up.
  EXPECT_EQ(watch(extraVideo), videoNotDue);
  for (const E_PET pet : {1, 2, 3}) fly(pet);
  EXPECT_EQ(search(), noLives);
  EXPECT_EQ(watch(extraVideo), success);
  EXPECT_EQ(manager().getMissionLifeMax(), 4);
  fly(4);
  EXPECT_EQ(watch(extraVideo), videoTaken);
  EXPECT_EQ(search(), noLives);

  setTime(manager().getExpeditionResetTime());
  EXPECT_EQ(search(), success);
  EXPECT_EQ(manager().getMissionLifeNow(), 3);
  EXPECT_FALSE(manager().isMissionPetUse(1));
}

// The Kraken covers a mission that was found but not started. At the reset the Kraken goes, and
// the found mission is back.
TEST_F(ExpeditionServerTest, MissionsOutlastMidnightButNoKrakenWaits) {
  pay(E_ITEMS::KRAKEN_TICKET, 1);
  search();
  const int found = mission().getIdx();
  useTicket();
  setTime(manager().getExpeditionResetTime());
  EXPECT_EQ(start(0), missionGone);
  ask(&ExpeditionManager::requestExpeditionInfo);
  EXPECT_EQ(mission().getIdx(), found);
  EXPECT_EQ(start(pet::chick), success);
  // The reward waits for days, and collecting it late takes no life of the day on which it is
  // collected.
  pass(72 * hour);
  EXPECT_EQ(collect(), success);
  EXPECT_EQ(manager().getMissionLifeNow(), 3);
}

TEST_F(ExpeditionServerTest, SearchingAgainGivesAnotherMissionAndCostsNoLife) {
  search();
  // A new mission is drawn by chance, so a single search could differ by luck; thirty in a row
  // hardly can.
  for (int again = 0; again < 30; ++again) {
    const int before = mission().getIdx();
    ASSERT_EQ(search(), success);
    EXPECT_NE(mission().getIdx(), before);
    EXPECT_FALSE(mission().isKraken());
  }
  // The new mission replaces the old one and doesn't join it.
  EXPECT_EQ(manager().getMissionMyAll().size(), 1u);
  EXPECT_EQ(manager().getMissionLifeNow(), 3);
}

TEST_F(ExpeditionServerTest, FriendsAndTheVideoShortenAFlightAndNobodyGoesTwiceADay) {
  const Vector<InfoFriend*> friends = makeFriends();
  ASSERT_GE(friends.size(), 2u);
  const int first = friends[0]->getUseridx(), second = friends[1]->getUseridx();
  const E_PET twin = friends[0]->getUserPet();
  search();
  EXPECT_EQ(start(0), notNow);
  // The lender must be one of the player's friends.
  EXPECT_EQ(start(twin, 4711), notNow);
  ASSERT_EQ(start(twin, first), success);
  // A friend whose pet is the same as the player's saves a whole hour, any other pet half an hour.
  EXPECT_NEAR(secondsLeft(), (mission().getHour() - 1) * hour, 1);
  const int64_t end = mission().getTimeEnd();
  EXPECT_EQ(watch(jumpVideo), success);
  EXPECT_EQ(watch(jumpVideo), videoTaken);
  EXPECT_EQ(mission().getTimeEnd(), end - hour / 2);
  setTime(end);
  collect();

  search();
  E_PET other = pet::firstNormal;
  while (other == twin || other == friends[1]->getUserPet()) ++other;
  // The first try fails for the pet, the second for the friend, as both have been away today.
  EXPECT_EQ(start(twin, second), notNow);
  EXPECT_EQ(start(other, first), notNow);
  ASSERT_EQ(start(other, second), success);
  EXPECT_NEAR(secondsLeft(), mission().getHour() * hour - hour / 2, 1);
}

TEST_F(ExpeditionServerTest, TheKrakenBringsThePetsHomeAndLetsAFoundMissionWait) {
  EXPECT_EQ(useTicket(), tooFew);
  pay(E_ITEMS::KRAKEN_TICKET, 5);
  search();
  const int found = mission().getIdx();
  ASSERT_EQ(useTicket(), success);
  ASSERT_TRUE(mission().isKraken());
  // The found mission hadn't started, so the Kraken brings nothing home and pays no food.
  EXPECT_EQ(manager().getCatFood(), 0);
  EXPECT_EQ(useTicket(), notNow);
  EXPECT_EQ(search(), notNow);
  // The Kraken needs no pet, flies for an hour, can't be shortened by a video and costs no life.
  ASSERT_EQ(start(0), success);
  EXPECT_EQ(watch(jumpVideo), videoNotDue);
  pass(hour);
  ASSERT_EQ(collect(), success);
  EXPECT_EQ(mission().getIdx(), found);
  EXPECT_EQ(manager().getMissionLifeNow(), 3);

  start(pet::mole);
  // This time the pets are under way, and the ticket pays their reward at once. The mission is
  // then done and doesn't come back after the Kraken.
  const int food = manager().getCatFood() + mission().getCatFood();
  ASSERT_EQ(useTicket(), success);
  EXPECT_EQ(manager().getCatFood(), food);
  start(0);
  pass(hour);
  collect();
  EXPECT_FALSE(manager().getMissionMy());
  // Three of the five tickets are left, so it is the day's limit of two that refuses.
  EXPECT_EQ(useTicket(), notNow) << "a third one";
  // A new day has lifted the limit, but less than the Kraken's hour remains of it.
  setTime(manager().getExpeditionResetTime() + 23 * hour + 1);
  EXPECT_EQ(useTicket(), notNow) << "in the day's last hour";
}

// The video must move the plan forward by half an hour, and the Kraken, which ends the flight,
// must delete it.
TEST_F(ExpeditionServerTest, TheNotificationFollowsTheEndOfTheFlight) {
  constexpr int petsAreBack = 1005;
  search();
  start(pet::mole);
  EXPECT_NEAR(plannedIn(petsAreBack), mission().getHour() * hour, 2);
  watch(jumpVideo);
  EXPECT_NEAR(plannedIn(petsAreBack), mission().getHour() * hour - hour / 2, 2);
  pay(E_ITEMS::KRAKEN_TICKET, 1);
  useTicket();
  EXPECT_EQ(plannedIn(petsAreBack), 0);
}

// --- The cat ------------------------------------------------------------------------------------

TEST_F(ExpeditionServerTest, TheCatRoamsFromItsFirstLevelUntilItsBagIsFull) {
  EXPECT_EQ(feed(2), tooFew);
  pay(E_ITEMS::CAT_FOOD, 50);
  EXPECT_EQ(feed(-1), notNow);
  feed(1);
  // The cat has no level yet, so these nine hours may not count as trips later.
  pass(9 * hour);
  // The first level takes two cans and one is eaten already, so only one of the 40 is used.
  ASSERT_EQ(feed(40), success);
  EXPECT_EQ(manager().getCatFood(), 48) << "It eats no more than a level takes";
  EXPECT_EQ(trips(), 0);

  const int trip = cat().getExpendTime();
  // Two and a half trips bring two; the half goes on while the player collects, and the next half
  // completes the third.
  pass(trip * 5 / 2);
  EXPECT_EQ(trips(), 2);
  const int64_t before = pieces();
  ASSERT_TRUE(ask(&ExpeditionManager::requestExpeditionCatReward));
  // Two trips bring between two and four pieces.
  EXPECT_NEAR(pieces() - before, 3, 1);
  EXPECT_FALSE(ask(&ExpeditionManager::requestExpeditionCatReward));
  pass(trip / 2 + 1);
  EXPECT_EQ(trips(), 1) << "Collecting doesn't call it back from its trip";
  EXPECT_FALSE(summarySays("_is_expedition_cat"));
  EXPECT_FALSE(manager().isCatFinish());

  pass(100 * hour);
  EXPECT_TRUE(summarySays("_is_expedition_cat"));
  EXPECT_TRUE(manager().isCatFinish()) << "The red dot doesn't wait for the next start";
  pay(E_ITEMS::COSTUME_COIN, 100);
  ASSERT_EQ(ask(&ExpeditionManager::requestExpeditionCatSkillBuy, Skill::EXPAND, 4, 15), success);
  // The bag held nine when it was full, and the time that passed since then adds nothing to the
  // bigger one.
  EXPECT_EQ(trips(), 9) << "A bigger bag doesn't work backwards";
  EXPECT_FALSE(manager().isCatFinish());
  EXPECT_FALSE(summarySays("_is_expedition_cat"));
}

TEST_F(ExpeditionServerTest, TheNotificationFollowsTheMomentWhenTheBagIsFull) {
  constexpr int bagIsFull = 1006;
  pay(E_ITEMS::CAT_FOOD, 2);
  pay(E_ITEMS::COSTUME_COIN, 15);
  feed(2);
  trips();
  const int trip = cat().getExpendTime();
  EXPECT_NEAR(plannedIn(bagIsFull), 9 * trip, 2);
  ask(&ExpeditionManager::requestExpeditionCatSkillBuy, Skill::EXPAND, 4, 15);
  const int whole = (manager().getCatSkillValue(Skill::EXPAND) + 1) * trip;
  EXPECT_NEAR(plannedIn(bagIsFull), whole, 2);
  // Collecting empties the bag, but the trip under way is half done, so the full bag comes half a
  // trip sooner than from a fresh start.
  pass(trip * 3 / 2);
  ask(&ExpeditionManager::requestExpeditionCatReward);
  EXPECT_NEAR(plannedIn(bagIsFull), whole - trip / 2, 2);
}

TEST_F(ExpeditionServerTest, TheCatIsTaughtAndNamedAtTheServersPrices) {
  const auto learn = [this](Skill skill) {
    // The last argument is 0 here, and the coins are still taken, as the server charges its own
    // price.
    return ask(&ExpeditionManager::requestExpeditionCatSkillBuy, skill, 4, 0);
  };
  const auto name = [this](const char* wanted) {
    return ask(&ExpeditionManager::requestExpeditionChangeCatName, wanted);
  };
  pay(E_ITEMS::COSTUME_COIN, 170);
  EXPECT_EQ(learn(Skill::TIME), notNow);
  pay(E_ITEMS::CAT_FOOD, 17);
  for (int level = 1; level <= 3; ++level) {
    EXPECT_FALSE(PrisonManager::getInstance()->isGummy());
    // More cans than a level takes do no harm, so each round brings one level.
    feed(99);
    trips();
  }
  EXPECT_TRUE(PrisonManager::getInstance()->isGummy());

  EXPECT_EQ(learn(Skill::LEVEL), notNow);
  EXPECT_EQ(learn(Skill::DOUBLE_REWARD), tooFew);
  EXPECT_EQ(learn(Skill::TIME), success);
  trips();
  EXPECT_EQ(cat().getExpendTime(), 3540 - 60);
  // The order matters: the name Mog is refused at once when the cat already has it, and again
  // later because the coins are gone.
  for (const auto& [wanted, code] : {std::pair{"", badName},
                                     {"Whiskerton", badName},
                                     {"Mog", success},
                                     {"Mog", badName},
                                     {"Tibbs", success},
                                     {"Mog", nameTooDear}})
    EXPECT_EQ(name(wanted), code) << wanted;
  EXPECT_EQ(cat().getCatName(), "Tibbs");
  EXPECT_EQ(money().getCostumeCoin(), "0");
}

// --- The draw board -----------------------------------------------------------------------------

TEST_F(ExpeditionServerTest, AWholeBoardPaysEachOfItsPrizesOnce) {
  readBoard();
  EXPECT_EQ(draw(0), tooFewPoints);
  // A draw costs 30, so this pays for the 30 slots and for one more draw on the next board.
  pay(E_ITEMS::FRIENDSHIP, 930);
  const int gems = money().getGem();
  for (int slot = 0; slot < expedition::drawSlots; ++slot) {
    // The third box stays closed up to the last slot, even with 29 draws done.
    EXPECT_EQ(claim(2), tooFewPoints);
    ASSERT_EQ(draw(slot), success);
  }
  for (const int slot : {-1, 7, 30}) EXPECT_EQ(draw(slot), slotTaken);
  for (const int box : {0, 1, 2}) EXPECT_EQ(claim(box), success);
  // Box 0 has been opened already and there is no box 3; both give the same code.
  for (const int box : {0, 3}) EXPECT_EQ(claim(box), slotTaken);
  EXPECT_EQ(money().getGem() - gems, 400);
  EXPECT_EQ(money().getCostumeCoin(), "45");
  EXPECT_EQ(manager().getKrakenTicketCount(), 1);

  readBoard();
  // The board on the phone is now out of date. Drawing on it is refused until the new one has been
  // read.
  setTime(manager().getDrawEndTime());
  EXPECT_EQ(draw(0), boardOver);
  readBoard();
  EXPECT_EQ(draw(0), success);
}

TEST_F(ExpeditionServerTest, AnEarnedBoxThatWasForgottenComesByMail) {
  const auto gifts = [this] {
    size_t count = 0;
    onServer([&](Call& call) { count = call.document("mail")["gifts"].list().size(); });
    return count;
  };
  pay(E_ITEMS::FRIENDSHIP, 900);
  readBoard();
  // One draw short of the third box, so the first is claimed, the second forgotten and the third
  // not earned: one gift comes by mail.
  constexpr int ofTheThirdBox = 29;
  for (int slot = 0; slot < ofTheThirdBox; ++slot) ASSERT_EQ(draw(slot), success);
  ASSERT_EQ(claim(0), success);
  const size_t before = gifts();
  setTime(manager().getDrawEndTime());
  // The summary and the board are both asked after the end, and the gift must still come only
  // once.
  EXPECT_TRUE(summarySays("_is_gift"));
  readBoard();
  EXPECT_EQ(gifts(), before + 1);
}

TEST_F(ExpeditionServerTest, ExpeditionPointsPayOnlyWhenTheFriendshipPointsHaveRunOut) {
  pay(E_ITEMS::FRIENDSHIP, 40);
  pay(E_ITEMS::EXPEDITION, 120);
  // As the numbers show, a draw takes 50 expedition points while there are enough, and the
  // friendship points stay at 40. With 20 left the third draw takes 30 friendship points.
  for (const auto& [hearts, points] : {std::pair{"40", "120"}, {"40", "70"}, {"40", "20"}, {"10", "20"}}) {
    readBoard();
    // Reading the board twice must cost nothing.
    readBoard();
    EXPECT_EQ(money().getFriendship(), hearts);
    EXPECT_EQ(money().getExpedition(), points);
    // The points give the slots 12, 7 and 2, a free one for each of the three draws that are paid.
    draw(std::stoi(points) / 10);
  }
}

}  // namespace
