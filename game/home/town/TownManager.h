#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/home/E_BUY_RESULT.h"
#include "game/player/Kinds.h"
#include "game/player/Slots.h"

class InfoTownReward;
class Json;
class ServerReply;

// The town, whose buildings turn gold into bonuses. Gold is decimal text. A number that names no building
// has level 0 and empty texts.
class TownManager : public TovSingleton<TownManager> {
 public:
  // The values of E_TOWN.
  enum Building : E_TOWN { TOWER = 1, APARTMENT, VILLA, MANSION, BUILDING, SATELLITE };

  TownManager();
  ~TownManager() override;
  bool init() override;

  // --- Levels and looks (TownManager.cpp) ---------------------------------------------------------------
  // The setters leave the saving to their caller.
  void saveData() const;
  void loadData();

  int getTownLevelMax(E_TOWN building) const;
  // A building's level, which is never above the highest one.
  int getTownLevel(E_TOWN building) const;
  void setTownLevel(E_TOWN building, int level) { _levels.set(building, level); }
  // The gold that has gone into the next level so far.
  std::string getBuildingProgress(E_TOWN building) const { return _progress.get(building); }
  void setBuildingProgress(E_TOWN building, const std::string& gold) { _progress.set(building, gold); }
  // How many satellites were launched; each launch is a claimed reward.
  int getSatelliteStep() const { return _satelliteStep; }
  void setSatelliteStep(int step) { _satelliteStep = step; }
  // 1 once the player has opened the satellite.
  int getSatelliteTutorial() const { return _satelliteTutorial; }
  void setSatelliteTutorial(int opened) { _satelliteTutorial = opened; }

  std::string getTownName(E_TOWN building) const;
  std::string getTownExplain(E_TOWN building) const;
  std::string getTownPathIcon(E_TOWN building) const;
  // The three pictures from which a building is stacked up; the satellite has none.
  std::string getBuildingPathFloorBottom(E_TOWN building) const;
  std::string getBuildingPathFloor(E_TOWN building) const;
  std::string getBuildingPathFloorTop(E_TOWN building) const;

  // --- Effects, prices and upgrades (TownManagerUpgrades.cpp) -------------------------------------------
  // The percent that the formulas add; 0 below level 1.
  double getTownEffect(E_TOWN building, int level) const;
  // What the step from the level to the next one costs. Only the tower and the satellite cost gems.
  std::string getTownPriceCoin(E_TOWN building, int level) const;
  int getTownPriceGem(E_TOWN building, int level) const;
  // How much of the next level is paid.
  int getBuildingPercent(E_TOWN building) const;
  // The level that investing the gold would reach, and how much of the next one it would pay.
  int getBuildingUpgradeExpectLevel(E_TOWN building, const std::string& gold) const;
  int getBuildingUpgradeExpectPercent(E_TOWN building, const std::string& gold) const;

  // Invests the gold. The purse starts anew afterwards, whatever share of it the gold was.
  E_BUY_RESULT onTownUpgrade(E_TOWN building, std::string gold);
  // These buy one level for gold and gems.
  E_BUY_RESULT onTownUpgradeTower() { return buyLevel(TOWER); }
  E_BUY_RESULT onTownUpgradeSatellite() { return buyLevel(SATELLITE); }

  // --- Rewards (TownManagerRewards.cpp) -----------------------------------------------------------------
  // Reads the rewards anew; they count as unclaimed until the server is asked again.
  void setLoad();
  Vector<InfoTownReward*> getListTownReward() const;
  // Null when there is no such reward. The types are those of InfoTownReward.
  InfoTownReward* getObjectTownReward(int type, int condition) const;
  // The next reward to claim; null after the last one.
  InfoTownReward* getObjectTownRewardLast(int type) const;

  // Asks the server which rewards were claimed.
  void requestInfo(std::function<void(bool succeeded)> done);
  // The result is -1 without an answer.
  static constexpr int claimedBefore = 3;
  void requestReward(int type, int condition, std::function<void(bool succeeded, int result)> done);

 private:
  // Where a building stands after an investment.
  struct Investment {
    int level = 0;
    std::string progress;
  };
  Investment invest(E_TOWN building, std::string gold) const;
  int percentPaid(E_TOWN building, const Investment& standing) const;
  E_BUY_RESULT buyLevel(E_TOWN building);
  // Takes over the new level, tells the achievements and saves.
  void reachLevel(E_TOWN building, int level);

  void responseInfo(const ServerReply& reply);
  void responseReward(const ServerReply& reply);
  void markClaimed(const Json& claimed);

  Slots<int, TOWER, SATELLITE> _levels;
  Slots<std::string, TOWER, SATELLITE> _progress{"0"};
  int _satelliteStep = 0;
  int _satelliteTutorial = 0;

  Vector<InfoTownReward*> _rewards;
  StoredCallback<bool> _infoDone;
  StoredCallback<bool, int> _rewardDone;
};
