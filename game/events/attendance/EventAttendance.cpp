/*
 * Asks the server about an attendance event, claims its gift and keeps the last state received.
 * Each request stores its callback and sends; a successful reply updates the fields first and then
 * runs the callback, so the caller reads fresh values. Replies are ignored once the manager is
 * gone.
 */
#include "game/events/attendance/EventAttendance.h"

#include "game/core/calendar/EventManager.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"

EventAttendance::EventAttendance(Ref* manager, int event, std::string path)
    : _manager(manager), _event(event), _path(std::move(path)) {}

bool EventAttendance::takesPart() const {
  return _infoResult == 1 && EventManager::getInstance()->isActivatedEvent(_event);
}

int EventAttendance::getToday() const {
  // With days 1 to 3 claimed and a gift waiting this gives 4; claiming it marks day 4 and clears
  // the flag, so it stays 4.
  int lastClaimed = 0;
  for (const InfoEventAttendReward* day : _days) {
    if (day->isReward()) lastClaimed = std::max(lastClaimed, day->getDay());
  }
  return lastClaimed + (_rewardWaits ? 1 : 0);
}

void EventAttendance::requestInfo(Done done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer(_path + "/info/%d").send(whileAlive(_manager, [this](const ServerReply& reply) {
    responseInfo(reply);
  }));
}

void EventAttendance::responseInfo(const ServerReply& reply) {
  // Without a reply the earlier answer stands, so a lost connection doesn't end the player's part
  // in the event.
  if (reply) _infoResult = reply.result();
  if (reply.result() != 1) return _infoDone.callAndKeep(false, reply.result());
  _rewardWaits = reply["_is_reward"].toBool();
  readDays(reply);
  _infoDone.call(true, 1);
}

void EventAttendance::requestReward(Done done) {
  _rewardDone = std::move(done);
  TovHttpNew::ofPlayer(_path + "/reward").send(whileAlive(_manager, [this](const ServerReply& reply) {
    responseReward(reply);
  }));
}

void EventAttendance::responseReward(const ServerReply& reply) {
  if (reply.result() != 1) return _rewardDone.callAndKeep(false, reply.result());
  _rewardWaits = false;
  readDays(reply);
  _rewardDone.call(true, 1);
}

void EventAttendance::readDays(const ServerReply& reply) {
  _endTime = reply["_end_time"].toTime();
  _days.clear();
  for (const Json entry : reply["_reward_list"]) {
    auto* day = make<InfoEventAttendReward>();
    day->setDay(entry["day"].toInt());
    day->setIsReward(entry["is_reward"].toBool());
    // An unknown item leaves the day's list empty, but the day still counts.
    if (InfoItems* item = ItemsManager::getInstance()->getConvert(entry["reward"]))
      day->setListReward({item});
    _days.push(day);
  }
}
