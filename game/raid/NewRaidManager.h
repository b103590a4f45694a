#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"

class InfoItems;
class InfoRaidDragon;
class InfoRaidStatIncrease;
class InfoRaidTamrinStat;
class InfoRaidTradingMarketReward;
class InfoSetting;
class InfoTamrinContentLevel;
class ServerReply;
class TovHttpNew;
namespace ModelInfo {
class InfoQuest;
}

enum class E_RAID_ACCRUE_EFFECT_TYPE { DAMAGE = 1, GOLD, KEY };

// The seasonal dragon raid. What the player has in it is the server's: only its replies change that, and the
// device saves just his best level and damage.
class NewRaidManager : public TovSingleton<NewRaidManager> {
 public:
  // The codes are those of RaidResults.h.
  using Done = std::function<void(bool succeeded, int code)>;
  using Attacked =
      std::function<void(int code, bool isCritical, bool isDouble, const Vector<InfoItems*>& rewards)>;
  using LevelledUp = std::function<void(bool succeeded, int code, int type)>;
  // How one more attack is paid for.
  enum AttackPayment { BY_VIDEO = 1, BY_COINS };

  NewRaidManager();
  ~NewRaidManager() override;

  // --- The tables (NewRaidManagerTables.cpp). What isn't there is null.
  void setLoad();
  void setLoadQuest();
  void setLoadDragon();
  void setLoadTamrinLevel();
  void setLoadTamrinStat();
  void setLoadTamrinSetting();
  void setLoadStatIncrease();
  void setLoadTradingMarket();

  // A mission whose reward was paid `isRewarded`; its `name` is a text key.
  Vector<ModelInfo::InfoQuest*> getQuestList() const;
  Vector<InfoTamrinContentLevel*> getInfoTamrinLevelList() const;
  Vector<InfoRaidTamrinStat*> getInfoTamrinStatList() const;
  Vector<InfoRaidDragon*> getInfoDragonList() const;
  Vector<InfoRaidTradingMarketReward*> getListTradingMarketReward() const;
  // Those that are on offer now.
  Vector<InfoRaidTradingMarketReward*> getListActivateTradingMarketReward() const;
  // Takes all of them off the market.
  void clearListTradingMarketReward();

  InfoTamrinContentLevel* getInfoTamrinLevel(int level) const;
  InfoRaidStatIncrease* getRaidStatIncrease(int level) const;
  InfoRaidTamrinStat* getStat(int idx) const;
  InfoRaidTradingMarketReward* getRaidTradingMarketReward(int idx) const;
  InfoSetting* getRaidSetting(const std::string& key) const;
  int getSettingInt(const std::string& key, int otherwise = 0) const;

  // --- The season
  int getSeason() const { return _season; }
  int64_t getEndSeasonTime() const { return _seasonEnd; }
  int64_t getSeasonBreakTime() const { return _seasonBreak; }
  // Whether the player holds the season's ticket, which doubles the missions' rewards.
  bool isTicket() const { return _hasTicket; }
  // His damage in this season, and that of his last attack.
  double getTotalDamage() const { return _totalDamage; }
  double getNowDamage() const { return _lastDamage; }
  // What all players together have put into the cooperation gauge.
  int getTotalPoint() const { return _cooperation; }

  // The attacks that are left, those that he has taken for videos and for coins, and when they are refilled.
  int getAttackCount() const { return _attacks; }
  int getAdsBuyCount() const { return _videoAttacks; }
  int getBuyCount() const { return _boughtAttacks; }
  int64_t getNextAttackTime() const { return _nextRefill; }

  int getLevel() const { return _level; }
  int getEXP() const { return _experience; }
  // The points that he can spend on stats, and those of all seasons.
  int getAbilityPoint() const { return _abilityPoints; }
  int getTotalAbilityPoint() const { return _totalAbilityPoints; }

  int getDragonBall() const { return _dragonBalls; }
  void setDragonBall(int count) { _dragonBalls = count; }
  // How often he has taken dragon balls for a video.
  int getAdsDragonBallCount() const { return _dragonBallVideos; }
  void setAdsDragonBallCount(int count) { _dragonBallVideos = count; }
  int getMarketRefreshCount() const { return _marketRefreshes; }

  // While an attack plays, the raid's screens are locked.
  bool isAttack() const { return _isAttackPlaying; }
  void setIsAttack(bool isPlaying) { _isAttackPlaying = isPlaying; }
  // Whether a level-up or a mission's reward waits for its reply.
  bool isServerDispatch() const { return _isDispatching; }

  // What the server paid while the game started, until the raid's window has shown it.
  Vector<InfoItems*> getListIntroReward() const;
  void clearListIntroReward();

  // --- Rules (NewRaidManager.cpp)
  // The raid opens with floor 1000 or with the first revival.
  bool isRaidEnterCondition() const;
  // The dragon that is being fought, null when all are beaten, and the damage that those before it left over.
  InfoRaidDragon* getNowDragon() const;
  double getActualDamage() const;
  int getTotalMaxAttackCount() const;
  int getMaxLevel() const;
  // What waits for the player: a mission's reward, a level that he can take.
  bool isMissionComplete() const;
  bool isLevelUpPossible() const;
  // The raid is open, and one of these or an attack waits.
  bool isReddotCondition() const;
  // A bonus in the main world, in percent: that of all seasons, and what this season's stats have added.
  double getAccrueEffect(E_RAID_ACCRUE_EFFECT_TYPE type) const;
  double getAccrueEffectNowSeason(E_RAID_ACCRUE_EFFECT_TYPE type) const;

  // --- Requests (NewRaidManagerRequests.cpp)
  void requestInfo(Done done, bool isFromStartUp);
  void requestAttack(Attacked done, int count);
  void requestBuyAttackCount(Done done, AttackPayment payment);
  void requestBuyDragonBall(Done done, bool isForAd);

  // --- Requests of the missions, the stats and the market, each in a file of their folder
  void requestMissionComplete(Done done, int idx);
  void requestMissionAllComplete(Done done);
  // The type is the number of a stat, or raidLevel.
  void requestLevelup(LevelledUp done, int type);
  static constexpr int raidLevel = 0;
  // A new offer costs coins.
  void requestTradingMarketInfo(Done done, bool isNew);
  void requestTradingMarketBuy(Done done, int idx);

 private:
  friend struct RaidGifts;
  using Waiting = StoredCallback<bool, int>;
  using Apply = void (NewRaidManager::*)(const ServerReply&);
  struct Fight {
    InfoRaidDragon* dragon;
    double damage;
  };

  Fight currentFight() const;
  double bonusFor(E_RAID_ACCRUE_EFFECT_TYPE type, int64_t abilityPoints) const;

  // A POST with the player's number and the season.
  TovHttpNew seasonRequest(const std::string& path) const;
  // Applies the reply if it is a success, and then tells whoever waits.
  void send(TovHttpNew request, Waiting& waiting, Apply apply);
  void responseInfo(const ServerReply& reply, bool isFromStartUp);
  void responseAttack(const ServerReply& reply);
  void responseBuyAttackCount(const ServerReply& reply);
  void responseBuyDragonBall(const ServerReply& reply);
  void responseMissionComplete(const ServerReply& reply);
  void responseLevelup(const ServerReply& reply, int type);
  void responseTradingMarketInfo(const ServerReply& reply);
  void responseTradingMarketBuy(const ServerReply& reply);

  // The parts that several replies have.
  void applySeason(const ServerReply& reply);
  void applyAttackCounts(const ServerReply& reply);
  // "_level", "_exp", "_ability_point" and "_ability_list", and the record of the best level.
  void applyGrowth(const ServerReply& reply);
  // "_total_damage", and its record.
  void applyTotalDamage(const ServerReply& reply);
  // "_quest_list".
  void applyMissions(const ServerReply& reply);
  // "_dragon_market_list".
  void applyMarket(const ServerReply& reply);

  Vector<ModelInfo::InfoQuest*> _missions;
  Vector<InfoRaidDragon*> _dragons;
  Vector<InfoTamrinContentLevel*> _levels;
  Vector<InfoRaidTamrinStat*> _stats;
  Vector<InfoSetting*> _settings;
  Vector<InfoRaidStatIncrease*> _statIncreases;
  Vector<InfoRaidTradingMarketReward*> _market;

  int _season = 0;
  int64_t _seasonEnd = 0;
  int64_t _seasonBreak = 0;
  bool _hasTicket = false;
  double _totalDamage = 0;
  double _lastDamage = 0;
  int _cooperation = 0;
  int _attacks = 0;
  int _videoAttacks = 0;
  int _boughtAttacks = 0;
  int64_t _nextRefill = 0;
  int _level = 0;
  int _experience = 0;
  int _abilityPoints = 0;
  int _totalAbilityPoints = 0;
  int _dragonBalls = 0;
  int _dragonBallVideos = 0;
  int _marketRefreshes = 0;
  bool _isAttackPlaying = false;
  bool _isDispatching = false;
  Vector<InfoItems*> _startUpRewards;

  Waiting _infoDone, _buyAttackDone, _buyDragonBallDone, _missionDone, _marketInfoDone, _marketBuyDone;
  StoredCallback<bool, int, int> _levelupDone;
  StoredCallback<int, bool, bool, const Vector<InfoItems*>&> _attackDone;
};
