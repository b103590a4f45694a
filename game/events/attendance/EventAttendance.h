#pragma once

#include <string>

#include "game/core/net/StoredCallback.h"
#include "game/events/attendance/InfoEventAttendReward.h"

class ServerReply;

// What the managers for new and for returning players share: a gift a day for a run of days. The server
// decides who takes part, and sends the gifts by mail.
class EventAttendance {
 public:
  // The code is the server's "_result", or 0 without a reply.
  using Done = std::function<void(bool success, int code)>;

  void requestInfo(Done done);
  // Claims today's gift.
  void requestReward(Done done);

  // The last day that was claimed, or the one after it while its gift waits.
  int getToday() const;
  long long getEndTime() const { return _endTime; }
  // Whether today's gift waits.
  bool isRewardCondition() const { return _rewardWaits; }
  Vector<InfoEventAttendReward*> getListInfoReward() const { return _days; }

 protected:
  // Replies are read while the manager lives. Both requests' paths begin with `path`.
  EventAttendance(Ref* manager, int event, std::string path);
  // Whether the event runs, and runs for this player.
  bool takesPart() const;

 private:
  void responseInfo(const ServerReply& reply);
  void responseReward(const ServerReply& reply);
  void readDays(const ServerReply& reply);

  Ref* _manager;
  int _event;
  std::string _path;

  int _infoResult = 0;
  long long _endTime = 0;
  bool _rewardWaits = false;
  Vector<InfoEventAttendReward*> _days;
  StoredCallback<bool, int> _infoDone;
  StoredCallback<bool, int> _rewardDone;
};
