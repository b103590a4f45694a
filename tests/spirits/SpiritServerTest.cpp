#include <cmath>
#include <map>

#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/tables/TableManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/records/InfoRaidMileageLv.h"
#include "game/spirits/SpiritResults.h"
#include "server/social/People.h"
#include "server/spirits/Spirits.h"
#include "tests/spirits/SpiritTest.h"

namespace {

using spirits::notAllowed, spirits::success, spirits::tooEarly, spirits::tooFew, spirits::unknown;
using Manager = WeaponSpiritManager;

class SpiritServerTest : public SpiritTest {
 protected:
  // The code of the reply to a request of the manager.
  template <class Request, class... Values>
  int ask(Request request, Values... values) {
    int result = -1;
    (spirits().*request)([&](bool, int code, const auto&...) { result = code; }, values...);
    for (int frame = 0; frame < 5 && result < 0; ++frame) step();
    return result;
  }
  int summon(int count, bool isForAd = false) { return ask(&Manager::requestSpiritSummon, count, isForAd); }
};

TEST_F(SpiritServerTest, ASummonTakesATicketBeforeDragonBalls) {
  pay(E_ITEMS::DRAGON_BALL, 115);
  pay(E_ITEMS::SUMMON_TICKET_11, 1);
  const struct {
    int count, result, balls, mileage;
  } summons[] = {{11, success, 115, 11}, {33, tooFew, 115, 11}, {11, success, 15, 22},
                 {1, success, 5, 23},    {1, tooFew, 5, 23},    {500, notAllowed, 5, 23},
                 {-1, notAllowed, 5, 23}};
  for (const auto& expected : summons) {
    EXPECT_EQ(summon(expected.count), expected.result);
    EXPECT_EQ(raid().getDragonBall(), expected.balls);
    EXPECT_EQ(spirits().getTotalMileage(), expected.mileage);
  }
  int draws = spirits().getSpiritStonCount() / raid().getSettingInt("spirit_draw_stones");
  for (const InfoWeaponSpirit* each : spirits().getListWeaponSpirit()) draws += each->getCurrentCount();
  EXPECT_EQ(draws, 23);

  // The raid's information tells the same.
  spirits().setTotalMileage(0);
  raid().requestInfo(nullptr, false);
  run(0.1f);
  EXPECT_EQ(spirits().getTotalMileage(), 23);
}

TEST_F(SpiritServerTest, VideosHaveAWaitAndADailyLimit) {
  EXPECT_EQ(summon(33, true), notAllowed);
  for (int video = 0; video < 3; ++video) {
    EXPECT_EQ(summon(3, true), success);
    EXPECT_EQ(summon(3, true), video < 2 ? tooEarly : notAllowed);
    setTime(spirits().getAdsSummonCooldown());
  }
  EXPECT_EQ(summon(3, true), notAllowed);
  setTime(UtilsDate::getTime() + 86400);
  EXPECT_EQ(summon(3, true), success);
  EXPECT_EQ(spirits().getAdsSummonCount(), 1);
}

TEST_F(SpiritServerTest, SummonsFollowTheOddsOfTheLevel) {
  constexpr int rounds = 30, draws = rounds * 33;
  const auto odds = *TableManager::getInstance()->getRows(E_TABLE::NEW_RAID_DRAW_RATE);
  ASSERT_EQ(odds.size(), spirits().getListMileageLv().size());
  for (const Json& row : odds) {
    int sum = 0;
    for (const Json chance : Json::parse(row["rate"].toText())) sum += chance["rate"].toInt();
    EXPECT_EQ(sum, 100'000);
  }

  pay(E_ITEMS::DRAGON_BALL, 1'000'000);
  for (const Json& ofLevel : odds) {
    const int level = ofLevel["idx"].toInt(), mileage = spirits().getInfoMileageLv(level)->getValue();
    SCOPED_TRACE(level);
    std::map<int, int> ofGrade, ofPlace;
    for (int round = 0; round < rounds; ++round) {
      server().with(player(), [mileage](Call& call) { call.document("spirits")["mileage"] = mileage; });
      spirits().requestSpiritSummon(
          [&](bool, int, const Vector<InfoItems*>& items) {
            for (const InfoItems* item : items) {
              const int idx = item->getTypeParams();
              ++ofGrade[idx > 0 ? spirit(idx).getGrade() : 0];
              if (idx > 0) ++ofPlace[(idx - 1) % 4];
            }
          },
          33, false);
      run(0.05f);
    }
    const auto expectShare = [](int count, int of, double share) {
      EXPECT_NEAR(count, of * share, 4 * std::sqrt(of * share)) << share;
    };
    for (const Json chance : Json::parse(ofLevel["rate"].toText()))
      expectShare(ofGrade[chance["value"].toInt()], draws, chance["rate"].toDouble() / 100'000);
    for (int place = 0; place < 4; ++place)
      expectShare(ofPlace[place], draws - ofGrade[0], 0.4 - 0.1 * place);
  }
}

TEST_F(SpiritServerTest, MileageRewardsComeOnceAndInOrder) {
  setMileage(59);
  spirits().setCurrentMileageRewardIdx(2);
  EXPECT_EQ(ask(&Manager::requestMileageReward), notAllowed);
  spirits().setCurrentMileageRewardIdx(1);
  for (const int result : {success, success, tooFew}) EXPECT_EQ(ask(&Manager::requestMileageReward), result);
  EXPECT_EQ(spirits().getSummonTicket_1(), 3);
  EXPECT_EQ(spirits().getSpiritStonCount(), 50);
  setMileage(60);
  EXPECT_EQ(ask(&Manager::requestMileageReward), success);
  EXPECT_TRUE(spirit(9).isHas());
  spirits().setCurrentMileageRewardIdx(3);
  EXPECT_EQ(ask(&Manager::requestMileageReward), notAllowed);
}

TEST_F(SpiritServerTest, ASpiritStaysWhenItsCopiesAreRankedUp) {
  pay({E_ITEMS::WEAPON_SPIRIT, 4}, 8);
  pay({E_ITEMS::WEAPON_SPIRIT, 24}, 8);
  const struct {
    int spirit, count, result;
  } cases[] = {{3, 1, unknown}, {4, 3, tooFew}, {4, -1, notAllowed}, {24, 1, notAllowed}, {4, 2, success}};
  for (const auto& expected : cases)
    EXPECT_EQ(ask(&Manager::requestSpiritCompose, expected.spirit, expected.count), expected.result);
  EXPECT_TRUE(spirit(4).isHas());
  EXPECT_EQ(spirit(4).getCurrentCount(), 0);
  EXPECT_EQ(spirit(5).getCurrentCount(), 2);
}

TEST_F(SpiritServerTest, LevelsStepsAndContractsCostWhatTheGameShows) {
  EXPECT_EQ(ask(&Manager::requestSpiritLevelup, 1), unknown);
  giveSpirit(1, 79, 29, 9);
  EXPECT_EQ(ask(&Manager::requestSpiritLevelup, 1), tooFew);
  pay(E_ITEMS::COSTUME_COIN, spirit(1).getLvUpCost() + 1);
  for (const int result : {success, notAllowed}) EXPECT_EQ(ask(&Manager::requestSpiritLevelup, 1), result);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "1");

  EXPECT_EQ(ask(&Manager::requestSpiritSmelting, 1), tooFew);
  pay(E_ITEMS::SPIRIT_STONE, spirit(1).getSmeltingCost() + 1);
  EXPECT_EQ(ask(&Manager::requestSpiritSmelting, 1), unknown);
  pay({E_ITEMS::WEAPON_SPIRIT, 1}, 1);
  for (const int result : {success, notAllowed}) EXPECT_EQ(ask(&Manager::requestSpiritSmelting, 1), result);
  EXPECT_EQ(spirits().getSpiritStonCount(), 1);
  EXPECT_TRUE(spirits().getSpiritMaximum(1));

  EXPECT_EQ(ask(&Manager::requestContract), tooFew);
  pay(E_ITEMS::SPIRIT_STONE, 3100);
  for (int contract = 1; contract <= 6; ++contract)
    EXPECT_EQ(ask(&Manager::requestContract), contract <= 5 ? success : notAllowed);
  EXPECT_EQ(spirits().getContractLv(), 5);
  EXPECT_EQ(spirits().getSpiritStonCount(), 1);
}

TEST_F(SpiritServerTest, ProfilesShowTheWornSpirit) {
  const auto wornBy = [this](int player) {
    JsonText profile = JsonText::object();
    onServer([&](Call& call) {
      spirits::addWornSpirit(call, player ? player : people::all(call).back(), profile);
    });
    return Json::parse(profile.text())["_weapon_spirit_info"];
  };
  const int me = player();
  giveSpirit(2, 1);
  giveSpirit(7, 1, 12, 3);
  EXPECT_EQ(ask(&Manager::requestSpiritWear, 8), unknown);
  EXPECT_FALSE(wornBy(me));
  for (const int idx : {2, 7}) EXPECT_EQ(ask(&Manager::requestSpiritWear, idx), success);
  EXPECT_FALSE(spirit(2).isWear());
  EXPECT_EQ(wornBy(me)["level"].toInt(), 12);
  EXPECT_EQ(wornBy(0)["idx"].toInt(), 24);
}

// Each day he has 80 coins, the raid's 195 dragon balls and 135 stones, and videos worth 80 dragon balls.
TEST_F(SpiritServerTest, TheyGrowOverMonths) {
  constexpr double hitPointsPerFloor = 1.05;
  std::map<int, double> floors;
  for (int week = 1; week <= 17; ++week) {
    pay(E_ITEMS::DRAGON_BALL, 7 * (195 + 80));
    pay(E_ITEMS::COSTUME_COIN, 7 * 80);
    pay(E_ITEMS::SPIRIT_STONE, 7 * 135);
    while (summon(33) == success || summon(11) == success) continue;
    while (ask(&Manager::requestMileageReward) == success) continue;
    // The floors of the contracts lie about two weeks apart.
    if (spirits().getContractLv() < week / 2) ask(&Manager::requestContract);
    const bool savesStones = spirits().getContractLv() < std::min(week / 2, 5);
    for (const InfoWeaponSpirit* each : spirits().getListWeaponSpirit()) {
      while (!savesStones && ask(&Manager::requestSpiritSmelting, each->getIdx()) == success) continue;
      while (ask(&Manager::requestSpiritLevelup, each->getIdx()) == success) continue;
    }
    floors[week] = std::log1p(spirits().getTotalDamageEffect() / 100) / std::log(hitPointsPerFloor);
  }
  EXPECT_GT(floors[1], 20);
  EXPECT_LT(floors[2], 120);
  EXPECT_GT(floors[17], floors[8] + 50);
  EXPECT_LT(floors[17], 500);
}

}  // namespace
