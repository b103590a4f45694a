#pragma once

#include <functional>

#include "engine/base/Vector.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"

class InfoAdventureCore;
class InfoAdventureRelic;
class InfoAdventureRelicCollect;
class InfoItems;
class InfoTamrinContentLevel;
class ServerReply;
class TovHttpNew;

// Groups of properties that raise one value together.
enum class E_ADVENTURE_PROPERTY_CALCULATE_TYPE { DAMAGE, CRITICAL, GOLD_PER_SECOND, SPIRIT, SPIRIT_SYNERGY };

// The relics that are crafted from the cores which the guild's parties bring home, and their collections.
// What the player has of them is the server's: only its replies change it, and the device saves nothing.
class AdventureRelicManager : public TovSingleton<AdventureRelicManager> {
 public:
  // The code is 1 for success, 0 when no answer came, and else the server's reason.
  using Done = std::function<void(bool succeeded, int code)>;
  using Crafted = std::function<void(bool succeeded, int code, const Vector<InfoItems*>& relics)>;

  AdventureRelicManager();
  ~AdventureRelicManager() override;
  bool init() override;

  // --- The catalogue. What isn't there is null.
  // Reads the tables anew; the player has nothing until the server has answered.
  void setLoadAll();
  void setInitCore();
  void setLoadAdventureRelic();
  void setLoadCoreLevelOrigin();
  void setLoadRelicLevel();
  void setLoadRelicCollect();

  const Vector<InfoAdventureRelic*>& getListInfoRelic() const { return _relics; }
  Vector<InfoAdventureRelic*> getListInfoRelicFromArea(int area) const;
  InfoAdventureRelic* getInfoRelic(int idx) const;
  // The same, but one that the catalogue lacks is added to it.
  InfoAdventureRelic& getOrAddRelic(int idx);
  const Vector<InfoAdventureCore*>& getListInfoCore() const { return _cores; }
  InfoAdventureCore* getInfoCore(int idx) const;
  // How many of the areas' cores the player has found.
  int getCountActiveAreaCore() const;
  Vector<InfoAdventureRelicCollect*> getListCollect() const;
  InfoAdventureRelicCollect* getInfoCollect(int idx) const;

  // A craft level's row has the experience that leads to it, a relic level's the copies that lead on from it.
  InfoTamrinContentLevel* getInfoCoreLevelOrigin(int level) const;
  InfoTamrinContentLevel* getInfoRelicLevel(int level) const;
  int getCoreMaxLv() const { return static_cast<int>(_coreLevels.size()); }
  int getRelicMaxLv() const { return static_cast<int>(_relicLevels.size()); }

  // --- Prices and red dots
  // The cores that so many relics cost; 0 when the guild's settings don't say.
  static int getCraftPrice(int core, int count);
  // Whether the settings let spare copies be ground into bonus cores.
  static bool isGrindOpen();
  // The copies that so many more levels cost.
  int getRelicLevelUpPrice(int relic, int levels) const;
  // The levels that the relic's copies pay for.
  int getRelicLevelupMax(int relic) const;
  bool isReddotCondition() const;
  bool isRelicReddotConditionFromArea(int area) const;
  bool isRelicCollectReddotCondition() const;

  // --- Effects, in percent (AdventureRelicManagerEffects.cpp). Every blow asks for them.
  double getRelicTotalEffect(E_ADVENTURE_PROPERTY_TYPE property) const;
  double getRelicEffectBuffCalculator(E_ADVENTURE_PROPERTY_CALCULATE_TYPE group) const;
  double getRelicCollectEffect(E_ADVENTURE_PROPERTY_TYPE property) const;
  // How many times a relic of that property counts: once for each level of the guild, for example.
  double getRelicTotalEffectCoefficient(E_ADVENTURE_PROPERTY_TYPE property) const;
  // Whether the player owns a relic of that property.
  bool isActivateRelicEffect(E_ADVENTURE_PROPERTY_TYPE property) const;
  int getTotalRelicLvFromArea(int area) const;
  int getTotalRelicLv() const;

  // --- Requests (AdventureRelicManagerRequests.cpp)
  void requestInfoCore(Done done);
  void requestInfoRelic(Done done);
  void requestInfoRelicCollect(Done done);
  void requestCraftRelic(Crafted done, int core, int count);
  void requestRelicLevelUp(Done done, int relic, int levels);
  void requestRelicGrind(Done done, int relic, int copies);
  void requestRewardRelicCollect(Done done, int collection);

 private:
  using Waiting = StoredCallback<bool, int>;
  using Apply = void (AdventureRelicManager::*)(const ServerReply&);

  void requestList(const char* path, Waiting& waiting, Apply apply);
  void responseCraftRelic(const ServerReply& reply);
  void sendAction(TovHttpNew request, Waiting& waiting, Apply apply);
  void applyCores(const ServerReply& reply);
  void applyRelics(const ServerReply& reply);
  void applyCollections(const ServerReply& reply);
  void applyGrinding(const ServerReply& reply);
  void applyCollectionReward(const ServerReply& reply);

  Vector<InfoAdventureRelic*> _relics;
  Vector<InfoAdventureCore*> _cores;
  Vector<InfoAdventureRelicCollect*> _collections;
  Vector<InfoTamrinContentLevel*> _coreLevels, _relicLevels;

  Waiting _coresDone, _relicsDone, _collectionsDone, _levelUpDone, _grindDone, _rewardDone;
  StoredCallback<bool, int, const Vector<InfoItems*>&> _craftDone;
};
