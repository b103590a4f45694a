#pragma once

#include <functional>

#include "engine/base/Value.h"
#include "game/core/TovDelegate.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/shop/timing/InfoTimingPackage.h"

class ServerReply;

// Gifts and offers that come once the player has reached something. It knows which of them start, end or are
// due; their buttons (BaseTimingPackageManagement) act on that. Whoever changes a kind of progress says so:
//
//   TimingPackageManager::getInstance()->invokeEventTimingPackage({});
class TimingPackageManager : public TovSingleton<TimingPackageManager> {
 public:
  using Packages = Vector<InfoTimingPackage*>;
  using Condition = E_TIMING_PACKAGE_CONDITION_TYPE;
  // The code is the server's, or -1 without an answer.
  using Done = std::function<void(bool succeeded, int code)>;

  bool init() override;
  // Reads the table anew. Of the packages' state only the taken device gifts come back.
  void setLoad();
  void loadTimingPackageFreeData();
  void saveTimingPackageFreeData();

  // --- All lists are in the order of the table. A condition chooses the packages that start by it.

  Packages getListInfoTimingPackageAll() const { return _packages; }
  Packages getListInfoTimingPackage(E_TIMING_PACKAGE_TYPE type) const;
  Packages getListInfoTimingPackage(Condition condition) const;
  // Null when there is none. The value is the package's start value, or with `byEnd` its goal.
  InfoTimingPackage* getInfoTimingPackage(int idx) const;
  InfoTimingPackage* getInfoTimingPackage(Condition condition, int value, bool byEnd) const;
  // The unfinished packages that pass one of the tests below.
  Packages getListInfoTimingPackageStartAll() const;
  Packages getListInfoTimingPackageStart(Condition condition) const;
  Packages getListInfoTimingPackageEnd(Condition condition) const;
  Packages getListInfoTimingPackageRewardAll() const;
  Packages getListInfoTimingPackageReward(Condition condition) const;

  // --- The tests take the player's progress as it is now, or the given value in its place.

  // Whether the package wants a button and has none.
  static bool isStartTiming(const InfoTimingPackage* package);
  static bool isStartTiming(const InfoTimingPackage* package, int value);
  // Whether it is finished, its goal is met or its countdown over.
  static bool isEndTiming(const InfoTimingPackage* package);
  static bool isEndTiming(const InfoTimingPackage* package, int value);
  // Whether it is a running gift whose goal is met.
  static bool isRewardTiming(const InfoTimingPackage* package);
  static bool isRewardTiming(const InfoTimingPackage* package, int value);

  // No package has a button any more; a scene says so as it starts.
  void setArrangementInfo();
  void showTimingPackagePopup(InfoTimingPackage* package);

  // --- The hero also gets higher in the time away and in a friend's game. The gifts that have fallen due up
  // to this floor, and the offers that have never started here, wait in two lists for the next button bar.

  void checkOfflineRewardInfo(int floor);
  void checkOfflineStartInfo(int floor);
  Packages getOfflineRewardPackageInfo() const { return _offlineRewards; }
  Packages getOfflineStartPackageInfo() const { return _offlineStarts; }
  void clearOfflineRewardList() { _offlineRewards.clear(); }
  void clearOfflineStartList() { _offlineStarts.clear(); }

  // --- The server (TimingPackageManagerRequests.cpp)

  void requestTimingPackageInfo(std::function<void(bool succeeded)> done);
  void requestTimingPackageActivate(Done done, const InfoTimingPackage* package);
  // Collects a gift. Its popup comes when nothing else is open, and with `closesItself` goes by itself.
  void requestReward(InfoTimingPackage* package, Done done, bool closesItself);

  // --- The bus; ObserverTimingPackage.h names its events.

  using Listener = TovFunction<void(const ValueMap&)>;
  void subEventTimingPackage(Listener listener) { _bus += std::move(listener); }
  void unSubEventTimingPackage(const void* owner) { _bus.remove(owner); }
  void invokeEventTimingPackage(const ValueMap& event) { _bus.invoke(event); }

 private:
  void requestTimingPackageReward(InfoTimingPackage* package, bool closesItself);
  void readPackageList(const ServerReply& reply);

  Packages _packages;
  Packages _offlineRewards;
  Packages _offlineStarts;
  StoredCallback<bool> _infoDone;
  StoredCallback<bool, int> _activateDone;
  StoredCallback<bool, int> _rewardDone;
  TovDelegate<void(const ValueMap&)> _bus;
};
