/*
 * Asks the server to complete one mission or all of them, and on success brings the missions and
 * the player's items up to date from the reply.
 */
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidResults.h"

void NewRaidManager::requestMissionComplete(Done done, int idx) {
  _missionDone = std::move(done);
  _isDispatching = true;
  TovHttpNew request = seasonRequest("/new/raid/CompleteRaidQuest");
  request.setData("_index", idx);
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    _isDispatching = false;
    const bool succeeded = reply.result() == raid::success;
    // The reply is applied before the callback runs, because the mission popup redraws from the
    // manager's data as soon as it is called. After a failure nothing is applied and the callback
    // gets the code.
    if (succeeded) responseMissionComplete(reply);
    _missionDone.call(succeeded, reply.result());
  }));
}

void NewRaidManager::requestMissionAllComplete(Done done) {
  _missionDone = std::move(done);
  send(seasonRequest("/new/raid/CompleteAllRaidQuest"), _missionDone,
       &NewRaidManager::responseMissionComplete);
}

void NewRaidManager::responseMissionComplete(const ServerReply& reply) {
  applyMissions(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
}
