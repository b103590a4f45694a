#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/seasonal/cooperation/InfoEvent7th.h"

class ServerReply;

// The cooperative event: all players fill the counts of a few missions together, and each climbs a ladder of
// his own. The server counts; nothing here changes but with its next info.
class Event7thManager : public TovSingleton<Event7thManager> {
 public:
  // The result is the server's; 0 without an answer.
  using Done = std::function<void(bool succeeded, int result)>;
  using RewardDone = std::function<void(bool succeeded, int result, std::string reward)>;

  bool init() override;
  void setLoad();
  void setLoadPerson();

  // For each mission that the server has listed, the level to claim next, or else its last.
  Vector<InfoEvent7th*> getListCoopInfo() const;
  // All levels of one mission.
  Vector<InfoEvent7th*> getListCoopInfo(int type) const;
  // The count of all players, the player's own, and the highest level that he has claimed.
  int getCoopCount(int type) const;
  int getCoopPersonalCount(int type) const;
  int getCoopLevel(int type) const;
  // Whether the level is complete and unclaimed. Its claim also needs a personal level.
  bool isCoopReached(const InfoEvent7th& level) const;
  bool isCoopClaimable(const InfoEvent7th& level) const;

  Vector<InfoEvent7thPerson*> getPersonalInfo() const { return _personalRows; }
  // The level to claim next, or else the last; null without a ladder.
  InfoEvent7thPerson* getPersonalInfoCurrent() const;
  int getPersonalCount() const { return _personalCount; }
  // The highest that is claimed.
  int getPersonalLevel() const { return _personalLevel; }
  bool isPersonalClaimable() const;

  void requestInfo(Done done);
  // The player has done once what the mission of this type asks for.
  void requestUpdate(int type, Done done);
  void requestReward(int type, int level, RewardDone done);

 private:
  void responseInfo(const ServerReply& reply);
  void responseReward(const ServerReply& reply);
  void readState(const ServerReply& reply);

  int _personalCount = 0;
  int _personalLevel = 0;
  // All three by the mission's type.
  std::map<int, int> _sharedCounts;
  std::map<int, int> _claimedLevels;
  std::map<int, int> _ownCounts;
  Vector<InfoEvent7th*> _missions;
  Vector<InfoEvent7thPerson*> _personalRows;
  StoredCallback<bool, int> _infoDone;
  StoredCallback<bool, int> _updateDone;
  StoredCallback<bool, int, std::string> _rewardDone;
};
