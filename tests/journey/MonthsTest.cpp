// A new player's first months. It takes a quarter of an hour, so it runs only when asked for:
//
//   .ci/build play journey
//
// It tells when he has opened each feature, how far he is each day and what his keys have bought, and at the
// end what each feature has paid and charged. JOURNEY_DAYS=30 ends it sooner; with JOURNEY_DAYS=420 it takes
// an hour, and he also gets to the infinite artifacts. With JOURNEY_WITHOUT="spirits,book" he leaves those
// features alone, which shows what they are worth.

#include <climits>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <limits>
#include <utility>

#include "engine/base/Clock.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/lobby/PrisonSubMenu.h"
#include "game/raid/NewRaidManager.h"
#include "game/save/DataManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/stage/Areas.h"
#include "game/stage/tabs/ArtifactOrder.h"
#include "tests/journey/Balances.h"
#include "tests/journey/Ledger.h"
#include "tests/journey/Milestones.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;
// In ascending order, since playDay() takes the first and the last entry for the ends of the day.
constexpr int hoursOfVisits[] = {9, 15, 21};

UserInfo& user() {
  return *UserInfo::getInstance();
}

// One more than the count of cleared missions, so it stands for the one that he is working on.
int mission() {
  return SpecialMissionManager::getInstance()->getSpecialMissionClear() + 1;
}

// Of the ordinary artifacts and of the infinite ones.
int levelsOfArtifacts() {
  int levels = 0;
  for (E_ARTIFACT artifact = 1; artifact <= lastArtifact; ++artifact)
    levels += user().getArtifactLevel(place, artifact);
  for (const InfiniteArtifactInfo* infinite :
       InfiniteArtifactManager::getInstance()->getInfiniteArtiInfoAll())
    levels += infinite->getCurLv();
  return levels;
}

// The keys of the cheapest level that he could buy next.
double cheapestLevel() {
  // Stays infinite if nothing is left to buy, and the line of the day then says inf.
  double cheapest = std::numeric_limits<double>::infinity();
  GameData& data = *GameData::getInstance();
  for (const E_ARTIFACT artifact : artifactsOfTab(ModelCell::CellArtifactTop::CHAINS)) {
    const int level = user().getArtifactLevel(place, artifact);
    // Artifacts with a discount or at their highest level don't count. This price is asked for
    // with the level he has, but that of an infinite artifact below with the level he would get.
    if (!data.GetArtifactInfo(artifact)->isDiscount() && level < data.GetArtifactMaxLevel(artifact))
      cheapest = std::min(cheapest, data.GetArtifactUpgradeKey(place, artifact, level));
  }
  for (const InfiniteArtifactInfo* infinite :
       InfiniteArtifactManager::getInstance()->getInfiniteArtiInfoAll()) {
    if (!infinite->isMaxed())
      cheapest = std::min(cheapest, InfiniteArtifactManager::getInfiniteArtiUpgradeKey(
                                        infinite->getGrade(), infinite->getCurLv() + 1, infinite->getType()));
  }
  return cheapest;
}

// Plays one day after the other. playDay() goes through the visits, and book() puts an account of
// the ledger and a look at the milestones around them.
class MonthsTest : public ScriptedPlayer {
 protected:
  void SetUp() override {
    // Writes the output line by line even into a pipe or a file, so that one can follow a long
    // run.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    // Most changes of a balance come with a reply of their own, so this tells income from spending.
    http.always = [this, server = http.always](const HttpDevice::Request& request) {
      // Looks before the request is answered, which books what earlier replies have changed. If
      // one reply brings 50 gems and the next takes 30, this gives 50 paid and 30 charged, where a
      // single look after both would book 20 paid.
      if (isInFight()) _ledger.look();
      // The capture has copied the former handler before this one takes its place, so it still
      // gives the answers.
      return server(request);
    };
  }
  // GoogleTest calls this after a failed test as well, so a journey that broke off still prints
  // its accounts.
  void TearDown() override {
    _ledger.print();
    _milestones.printMissing();
    ScriptedPlayer::TearDown();
  }

  void begin() {
    playFromFirstStart();
    playUntil(
        [this] {
          // The condition is asked again and again while he plays, which makes it the place to
          // look for milestones too. No account is open yet.
          _milestones.look(_day, secondsPlayed() / 60);
          return mission() > SpecialMissionManager::PRISON_ENTERED + 5;
        },
        "his first costumes", 90);
  }

  void playDay(int day) {
    _day = day;
    _ledger.beginDay(day);
    for (const int hour : hoursOfVisits) {
      const bool isFirst = hour == hoursOfVisits[0], isLast = hour == std::end(hoursOfVisits)[-1];
      // The hours from the clock's time of day to the next visit. From 21 to 9 it is (9 + 24 - 21)
      // % 24 = 12, and from 9 to 15 it is 30 % 24 = 6. The 24 that is added keeps the difference
      // from being negative.
      const int hoursUntil = static_cast<int>(hour + 24 - Clock::seconds() / 3600 % 24) % 24;
      if (day > 1 || !isFirst) book("breaks", [&] { takeABreak(hoursUntil); });
      http.requests.clear();
      climb();
      if (isFirst) makeRounds(day);
      visitSideWorlds(isLast);
      if (isLast) takeWhatTheDayHasEarned();
      visitEvents();
      // After a failure the balances aren't compared any more, and the day gets no line.
      if (HasFailure()) return;
      SCOPED_TRACE("day " + std::to_string(day) + ", at " + std::to_string(hour));
      expectBalancesOf(server());
      if (!std::getenv("JOURNEY_WITHOUT")) expectEventBalancesOf(server());
    }
    printDay(day);
  }

 private:
  void book(const char* feature, const std::function<void()>& visit) {
    const char* leftOut = std::getenv("JOURNEY_WITHOUT");
    // The name of the feature is looked for anywhere in the variable, so it must stand there in
    // full, as in "pets, relics". After a failure the remaining visits are skipped too, which ends
    // the day quickly.
    if (HasFailure() || (leftOut && std::strstr(leftOut, feature))) return;
    SCOPED_TRACE(feature);
    // The ledger holds one open account, so a visit must not call book() itself. Visits with the
    // same name on the same day share an entry.
    _ledger.open(feature);
    visit();
    _ledger.close();
    _milestones.look(_day, secondsPlayed() / 60);
  }

  // He revives when a break has brought him less than a quarter further.
  void climb() {
    book("stage", [this] { playFor(1); });
    const int floor = user().getFloor(place);
    // With 400 floors before, 480 is stuck, as it is below 500, and 520 isn't. Being stuck sets
    // the mark to 0, so that the visit after a revival can't count as stuck, however low he is.
    const bool isStuck = floor > 100 && floor < _floorBefore * 1.25;
    _floorBefore = isStuck ? 0 : floor;
    if (isStuck) {
      book("town", [this] { investInTown(); });
      book("revival", [this] { revive(); });
    }
    book("stage", [this] {
      // Counted closely around spendKeys(), so that levels gained in other ways stay out of the
      // day's number.
      const int levelsBefore = levelsOfArtifacts();
      spendKeys();
      _levelsForKeys += levelsOfArtifacts() - levelsBefore;
      playFor(3);
    });
    book("time jump", [this] { jumpInTime(); });
    book("stage", [this] { playFor(1); });
  }

  void makeRounds(int day) {
    book("attendance", [this] { takeDailyGift(); });
    book("mailbox", [this] { fetchMail(); });
    book("shop", [this] { takeFreeProducts(); });
    // 3 friends on the first day, 18 on the sixth, and 20 from the seventh on.
    book("friends", [&] { greetFriends(std::min(3 * day, 20)); });
    book("draw board", [this] { drawFromBoard(); });
  }

  void visitSideWorlds(bool isLast) {
    // Hell opens for kills, which the runs that are skipped don't bring.
    const bool isNearHell =
        DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_KILL) > 7000 && !PrisonSubMenu::isHellOpen();
    book("prison", [&] { visitPrison(isNearHell ? 40 : 5); });
    if (NewRaidManager::getInstance()->isRaidEnterCondition()) {
      book("raid", [&] {
        visitRaid();
        buyMoreOfRaid();
        if (isLast) visitRaidMarket();
      });
      if (isLast) book("spirits", [this] { visitSpirits(); });
    }
    if (growth::hasLateWeapon(place)) {
      book("guild", [this] { visitGuild(); });
      book("expedition", [this] { visitExpedition(); });
    }
    book("book", [this] { visitBook(); });
    if (isLast && areas::isDevilDomainOpen()) book("devil domain", [this] { visitDevilDomain(20); });
  }

  void takeWhatTheDayHasEarned() {
    // The claims come before the purchases, so what they bring in can be spent on the same
    // evening.
    book("missions", [this] { claimMissions(); });
    book("passes", [this] { claimPassRewards(); });
    book("discounts", [this] { buyDiscount(); });
    book("costumes", [this] {
      for (const char* tab : {"HEAD", "BODY", "HAND", "FOOT", "CAPE", "JEWEL"}) {
        // Asked again for each tab, since the purchase before may have used up the coins.
        if (spareCoins() > 0) buyCostume(tab);
      }
    });
    book("pets, relics", [this] {
      spendGems();
      visitPets();
      visitPetEquipment();
    });
    // Until the last special mission he saves his points for those to come.
    const bool isLastMission = !SpecialMissionManager::getInstance()->getInfoSpecialMission(mission() + 1);
    // Without an entry for the mission after the present one, there is nothing left to save for.
    if (isLastMission) book("infinite artifacts", [this] { spendPoints(); });
  }

  void visitEvents() {
    if (find("EVENT_BINGO")) book("bingo", [this] { playBingo(); });
    if (find("EVENT_BOARD")) book("board game", [this] { playBoardGame(); });
    if (find("EVENT_FISHING")) book("fishing", [this] { goFishing(); });
    if (find("EVENT_RACE")) book("horse race", [this] { betOnHorses(INT_MAX); });
    if (find("EVENT_DRAW_LIMIT")) book("limited draw", [this] { drawLuckyBox(); });
    if (find("EVENT_7TH")) book("cooperation", [this] { joinCooperation(); });
    if (find("EVENT_DRAW_TRADING")) book("market", [this] { visitMarket(); });
    book("holidays", [this] { lookAtHolidays(); });
    book("costumes", [this] { buyEventSkins(); });
  }

  void printDay(int day) {
    const UserInfoMoney* money = UserInfoMoney::getInstance();
    int skins = 0;
    for (const InfoCostumeSkin* skin : CostumeSkinManager::getInstance()->getListCostumeSkin())
      skins += CostumeSkinManager::getInstance()->isCostumeSkinBuy(skin->getIdx());
    // The power of ten of a number written out in digits: "12345" has five of them and gives 4.
    // The text must not be empty.
    const auto digits = [](const std::string& number) { return number.size() - 1; };
    std::printf(
        "day %d: floor %d, weapon %d, mission %d, %d gems, %s coins, 10^%zu gold, 10^%zu keys (%d levels, "
        "the next for %.0e), %d points, %d stones, spirits +%.0f%%, loots +%.0f%%, cat %d, guild %d, %d "
        "skins, dark floor %d, %d min\n   %s\n",
        day, user().getHighFloor(place), user().getEquipHigh(place), mission(), money->getGem(),
        money->getCostumeCoin().c_str(), digits(money->getGold()), digits(money->getKey()),
        std::exchange(_levelsForKeys, 0), cheapestLevel(), money->getPoint(),
        user().getEnchantStoneAllCount(), WeaponSpiritManager::getInstance()->getTotalDamageEffect(),
        100 * LootsManager::getInstance()->getLootDmgEffect(),
        ExpeditionManager::getInstance()->getCatInfo()->getLevel(),
        AdventureManager::getInstance()->getLevel(), skins, user().getHighFloor(E_PLACE::DEVIL),
        secondsPlayed() / 60, _ledger.today().c_str());
  }

  Ledger _ledger;
  Milestones _milestones;
  // begin() plays before playDay() sets a day, so its milestones fall on day 1.
  int _day = 1;
  // At 0 no floor counts as stuck, so the first visit doesn't lead to a revival.
  int _floorBefore = 0;
  // What his keys have bought today.
  int _levelsForKeys = 0;
};

// GoogleTest leaves out tests with this prefix unless it is told to run disabled ones too.
TEST_F(MonthsTest, DISABLED_ANewPlayerLooksInThreeTimesADay) {
  constexpr int usualDays = 130;
  begin();
  const char* wanted = std::getenv("JOURNEY_DAYS");
  // A text that isn't a number gives 0, and then he plays just the beginning.
  const int days = wanted ? std::atoi(wanted) : usualDays;
  for (int day = 1; day <= days && !HasFailure(); ++day) playDay(day);
}

}  // namespace
