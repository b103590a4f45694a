#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/spirits/E_SPIRIT_EFFECT.h"

class InfoItems;
class InfoRaidMileageLv;
class InfoRaidMileageReward;
class InfoWeaponSpirit;
class InfoWeaponSpiritBuff;
class InfoWeaponSpiritGradeSynergy;
class ServerReply;
class TovHttpNew;

// The spirits that are summoned in the raid's shop and bound to the hero's weapon. What the player has of
// them is the server's: only its replies change it, and the device saves just which ones he has seen.
class WeaponSpiritManager : public TovSingleton<WeaponSpiritManager> {
 public:
  using E_EFFECT_TYPE = E_SPIRIT_EFFECT;
  enum BuffState { NO_BUFF, BUFF_COOLING, BUFF_ACTIVE };
  // The code is 1 for success, 0 when no answer came, and else the server's reason.
  using Done = std::function<void(bool succeeded, int code)>;
  using Summoned = std::function<void(bool succeeded, int code, const Vector<InfoItems*>& rewards)>;
  // The levels and smelting steps of all owned spirits of a grade.
  struct GradeSums {
    int64_t levels = 0;
    int64_t smelting = 0;
  };

  WeaponSpiritManager();
  ~WeaponSpiritManager() override;
  bool init() override;

  // --- The catalogue. What isn't there is null.
  // Reads the tables anew; the player has no spirit until the server has answered.
  void setLoadAll();
  void setLoadSpirit();
  void setLoadSmeltingCost();
  void setLoadMileageLv();
  void setLoadMileageReward();
  void setLoadWeaponSpiritBuff();
  void setLoadWeaponSpiritSynergy();

  const Vector<InfoWeaponSpirit*>& getListWeaponSpirit() const { return _spirits; }
  Vector<InfoWeaponSpirit*> getListWeaponSpirit(int grade) const;
  InfoWeaponSpirit* getInfoWeaponSpirit(int idx) const;
  // The same, but one that the catalogue lacks is added to it.
  InfoWeaponSpirit& getOrAddSpirit(int idx);
  InfoWeaponSpirit* getInfoWearSpirit() const;
  void setWearSpirit(InfoWeaponSpirit& spirit);
  // Takes the player's progress from every spirit.
  void resetSpiritInfo();
  // The buff of the worn spirit, and that of any.
  InfoWeaponSpiritBuff* getInfoWeaponSpiritBuff() const;
  InfoWeaponSpiritBuff* getInfoWeaponSpiritBuff(int idx) const;
  InfoWeaponSpiritGradeSynergy* getInfoWeaponSpiritGradeSynergy(int grade) const;
  // The copies that lead on from a smelting step.
  int getSmeltingSpiritCost(int step) const;
  // How many rank-ups the spirit's copies pay for; the last of the catalogue has none.
  int getRankUpCount(const InfoWeaponSpirit& spirit) const;

  // --- Counters
  int getSpiritStonCount() const { return _spiritStones; }
  void setSpiritStonCount(int count) { _spiritStones = count; }
  // How many contracts were made.
  int getContractLv() const { return _contractLevel; }
  void setContractLv(int level) { _contractLevel = level; }
  // Tickets for one summon, and for eleven at once.
  int getSummonTicket_1() const { return _summonTickets; }
  void setSummonTicket_1(int count) { _summonTickets = count; }
  int getSummonTicket_11() const { return _summonTickets11; }
  void setSummonTicket_11(int count) { _summonTickets11 = count; }
  // Today's summons for a video, and the moment from which the next one is allowed.
  int getAdsSummonCount() const { return _adSummons; }
  void setAdsSummonCount(int count) { _adSummons = count; }
  int64_t getAdsSummonCooldown() const { return _nextAdSummon; }
  void setAdsSummonCooldown(int64_t moment) { _nextAdSummon = moment; }

  // --- Mileage: a point for each spirit that was summoned. It raises the odds and earns rewards.
  int getTotalMileage() const { return _mileage; }
  void setTotalMileage(int mileage);
  int getCurrentMileageLv() const;
  // The points since that level was reached.
  int getCurrentMileageLvPoint() const;
  InfoRaidMileageLv* getInfoMileageLv(int level) const;
  const Vector<InfoRaidMileageLv*>& getListMileageLv() const { return _mileageLevels; }
  // The reward that the player collects for now, and the points that count towards it.
  int getCurrentMileageRewardIdx() const { return _mileageRewardIdx; }
  void setCurrentMileageRewardIdx(int idx) { _mileageRewardIdx = idx; }
  int getCurrentMileageRewardPoint() const;
  InfoRaidMileageReward* getInfoMileageReward(int idx) const;
  const Vector<InfoRaidMileageReward*>& getListMileageReward() const { return _mileageRewards; }

  // --- News. The index of a spirit is its number less 1.
  // Whether the player has seen the spirit since he got it.
  bool isFirstSummon(int index) const;
  void setFirstSummon(int index);
  // Saves only when the spirit was new to the player.
  void markSeen(const InfoWeaponSpirit& spirit);
  void setLoadSpiritFirstSummonData(size_t count);
  void setSaveSpiritFirstSummonData() const;
  // Whether the spirit is new to the player, or can be ranked up.
  bool hasNews(const InfoWeaponSpirit& spirit) const;
  // Whether any is, or a contract can be made.
  bool isReddotCondition() const;

  // --- Bonuses, in percent (WeaponSpiritManagerEffects.cpp). Every blow asks for them.
  // The big number with the bonus of all owned spirits.
  std::string getSpiritCalculation(std::string value, E_EFFECT_TYPE type, bool withoutSynergy) const;
  double getEffectSum(E_EFFECT_TYPE type) const;
  // The sum of the damage with the synergies, and ten times that for each spirit at its maximum.
  double getTotalDamageEffect() const;
  GradeSums getGradeSums(int grade) const;
  double getSpiritSynergy(int grade) const;
  double getSpiritSynergyAll() const;
  // Whether the spirit has the highest level and smelting step, and how many have.
  bool getSpiritMaximum(int idx) const;
  int getSpiritMaximumAll() const;
  // Whether the player has the floor and the stones for a contract, counted from 1.
  bool isContractPossible(int contract) const;

  // --- The worn spirit's timed buff (WeaponSpiritManagerEffects.cpp)
  int getBuffState() const { return _buffState; }
  // Starts or ends the cycle, as the worn spirit deserves.
  void setSpiritBuff();
  // A second of the buff, or of the wait for it, has passed.
  void scheduleSpiritBuff();

  // --- Requests (WeaponSpiritManagerRequests.cpp)
  // Whether one of them waits for its reply.
  bool isServerDispatch() const { return _isDispatching; }
  void requestInfo(Done done);
  void requestSpiritCompose(Done done, int idx, int rankUps);
  void requestSpiritLevelup(Done done, int idx);
  void requestSpiritSmelting(Done done, int idx);
  void requestSpiritWear(Done done, int idx);
  void requestSpiritSummon(Summoned done, int count, bool isForAd);
  void requestMileageReward(Done done);
  void requestContract(Done done);

 private:
  using Waiting = StoredCallback<bool, int>;
  using Apply = void (WeaponSpiritManager::*)(const ServerReply&);

  void send(TovHttpNew request, std::function<void(const ServerReply&)> response);
  void sendAction(TovHttpNew request, Waiting& waiting, Apply apply);
  void responseInfo(const ServerReply& reply);
  void responseSpiritSummon(const ServerReply& reply);
  void applySpirits(const ServerReply& reply);
  void applyUpgrade(const ServerReply& reply);
  void applyMileageReward(const ServerReply& reply);
  void applyContract(const ServerReply& reply);
  void applySummonCounters(const ServerReply& reply);

  Vector<InfoWeaponSpirit*> _spirits;
  Vector<InfoRaidMileageLv*> _mileageLevels;
  Vector<InfoRaidMileageReward*> _mileageRewards;
  Vector<InfoWeaponSpiritBuff*> _buffs;
  Vector<InfoWeaponSpiritGradeSynergy*> _synergies;
  std::map<int, int> _smeltingCopies;
  std::vector<bool> _seen;

  int _spiritStones = 0;
  int _contractLevel = 0;
  int _summonTickets = 0;
  int _summonTickets11 = 0;
  int _adSummons = 0;
  int64_t _nextAdSummon = 0;
  int _mileage = 0;
  int _mileageRewardIdx = 1;

  // The one that a reply last called worn.
  RefPtr<InfoWeaponSpirit> _worn;
  BuffState _buffState = NO_BUFF;
  int _coolingSeconds = 0;
  int _activeSeconds = 0;

  bool _isDispatching = false;
  Waiting _infoDone, _composeDone, _levelUpDone, _smeltingDone, _wearDone, _mileageDone, _contractDone;
  StoredCallback<bool, int, const Vector<InfoItems*>&> _summonDone;
};
