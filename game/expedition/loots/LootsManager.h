#pragma once

#include <algorithm>
#include <functional>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/expedition/loots/InfoLootSyntheticSlot.h"
#include "game/expedition/loots/LootGrades.h"

class InfoLoot;
class InfoLootLevel;
class InfoLootSyntheticPer;
class ServerReply;
class TovHttpNew;

// What the expedition cat brings home: pieces become loots, and copies of a loot raise its level. The server
// owns all of it, so nothing is saved on the device.
class LootsManager : public TovSingleton<LootsManager> {
 public:
  // The code is the server's "_result", or -1 when none came.
  using Done = std::function<void(bool succeeded, int code)>;

  LootsManager();
  ~LootsManager() override;
  bool init() override;

  // --- The catalogue (LootsManager.cpp) ---------------------------------------------------------------
  // Levels and copies are 0 after this, until the server tells them again.
  void setLoadLoots();
  void setLoadLootLevel();
  void setLoadLootSyntheticPer();

  const Vector<InfoLoot*>& getListInfoLoots() const { return _loots; }
  // A loot has as many levels as rows.
  Vector<InfoLootLevel*> getListInfoLootsLevel(int idx) const;
  // These give null for what isn't there.
  InfoLoot* getInfoLoot(int idx) const;
  InfoLootLevel* getInfoLootLevel(int idx, int level) const;
  InfoLootSyntheticPer* getInfoSyntheticPer(int grade) const;

  // --- What the player has ----------------------------------------------------------------------------
  const Vector<InfoLootSyntheticSlot*>& getListInfoLootsSyntheticSlot() const { return _slots; }
  InfoLootSyntheticSlot* getInfoSyntheticSlot(int idx) const;
  // His pieces of an E_LOOT_PIECE_GRADE; 0 for any other number.
  int getLootPieceToGrade(int grade) const;
  void setLootPieces(E_LOOT_PIECE_GRADE grade, int count) { _pieces[grade] = std::max(count, 0); }
  // What all loots add to the damage, as a fraction.
  double getLootDmgEffect() const;

  // Some loot has more copies than its next level needs.
  bool isLootLevelupPossible() const;
  // Some synthesis waits to be collected.
  bool isSynthesizeEnd() const;

  // --- The server (LootsManagerRequests.cpp) ----------------------------------------------------------
  void requestLootsInfo(std::function<void(bool succeeded)> done);
  // `level` is the one that the loot has now.
  void requestLootsLevelUp(Done done, int idx, int level);
  void requestLootsSynthesize(Done done, int slot, const loots::ByGrade<int>& pieces);
  // The slot stays in the list until the next requestLootsInfo.
  void requestLootsSynthesizeReward(Done done, int slot);
  // Buys `count` units of time for `cost` costume coins in all.
  void requestLootsSynthesizeTimeReduction(Done done, int slot, int count, int cost);

 private:
  using Waiting = StoredCallback<bool, int>;
  using Apply = void (LootsManager::*)(const ServerReply&);

  // After a success applies the reply, and then its balances.
  void send(TovHttpNew request, Waiting& waiting, Apply apply);
  void responseLootsInfo(const ServerReply& reply);
  void applyLevel(const ServerReply& reply);
  void applySlots(const ServerReply& reply);
  void applyReward(const ServerReply& reply);
  void applyBalances(const ServerReply& reply);
  void setProgress(int idx, int level, int count);

  Vector<InfoLoot*> _loots;
  Vector<InfoLootLevel*> _levels;
  Vector<InfoLootSyntheticPer*> _rates;
  Vector<InfoLootSyntheticSlot*> _slots;
  loots::ByGrade<int> _pieces{};

  StoredCallback<bool> _infoDone;
  Waiting _levelUpDone, _synthesizeDone, _rewardDone, _reductionDone;
};
