// How far a new player gets in his first hour, by himself and with all that he can have for free. Gifts may
// bring him up to a quarter further. It takes a minute, so it runs only when asked for:
//
//   .ci/build play first_hour

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

UserInfo& user() {
  return *UserInfo::getInstance();
}

class FirstHourTest : public ScriptedPlayer {
 protected:
  void SetUp() override { std::setvbuf(stdout, nullptr, _IOLBF, 0); }

  void play(const std::function<void(int minute)>& takeGifts) {
    constexpr int minutesBetweenLives = 5;
    playFromFirstStart();
    for (int minute = 1; minute <= 60 && !HasFailure(); ++minute) {
      playFor(1);
      takeGifts(minute);
      _bestIncome =
          std::max(_bestIncome, std::atof(user().getEarnGoldFinal(place, E_EARNGOLD::SECOND, false).c_str()));
      if (minute % minutesBetweenLives == 0) reviveIfStuck();
      if (minute == 10 || minute == 30 || minute == 60) print(minute);
    }
  }

 private:
  // The missions lead him to his first revival. From then on he goes when his last minutes have brought him
  // less than a twelfth further.
  void reviveIfStuck() {
    if (user().getRevival(place) < 2) return;
    spendKeys();
    const int floor = user().getFloor(place);
    const bool isStuck = floor > 100 && 12 * floor < 13 * _floorBefore;
    _floorBefore = isStuck ? 0 : floor;
    if (!isStuck) return;
    revive();
    playFor(1);
    spendKeys();
  }

  void print(int minute) const {
    std::printf("%d min: up to %.1e gold a second, floor %d, life %d, mission %d, %d gems\n", minute,
                _bestIncome, user().getHighFloor(place), user().getRevival(place),
                SpecialMissionManager::getInstance()->getSpecialMissionClear() + 1,
                UserInfoMoney::getInstance()->getGem());
  }

  double _bestIncome = 0;
  int _floorBefore = 0;
};

TEST_F(FirstHourTest, DISABLED_ByHimself) {
  play([](int) {});
}

TEST_F(FirstHourTest, DISABLED_WithAllGifts) {
  play([this](int minute) {
    constexpr int firstLook = 3;
    if (minute < firstLook) return;
    if (minute == firstLook) {
      takeFreeProducts();
      takeDailyGift();
      fetchMail();
    }
    watchVideosAtHome();
    watchVideoForQuest();
    buyGold();
  });
}

}  // namespace
