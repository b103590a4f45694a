/*
 * Uploads the player's progress, fetches the server's save and keeps track of the version that
 * both sides know. A fetched save waits in _cloudSave until it is taken or refused; its version
 * then goes to the store under versionKey, and the next upload sends it along. Outcomes reach the
 * caller through callbacks.
 */
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfoConfig.h"
#include "game/save/CloudDocument.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/Receipts.h"

namespace {

const std::string& userId() {
  return AccountManager::getInstance()->getUserID();
}

}  // namespace

std::string DataManager::saveCloudData() {
  saveAllData();
  // The full save leaves these out. The times run on between their own saves, and who has no pet equipment
  // has never saved any.
  saveQuestTime(E_PLACE::NORMAL);
  saveQuestTime(E_PLACE::DEVIL);
  savePetEquipSlot();
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    savePetEquipLevel(pet);
    savePetEquipAmount(pet);
  }
  return CloudDocument::write();
}

void DataManager::requestSave(std::function<void(bool saved)> done) {
  auto* config = UserInfoConfig::getInstance();
  const long now = UtilsDate::getTime();
  const long before = config->getSaveTime();
  // The document tells its own time. This device's one stays until the server has the document.
  config->setSaveTime(now);
  const std::string document = saveCloudData();
  config->setSaveTime(before);

  TovHttpNew request(HttpRequest::Type::POST, "/save");
  request.setData("_userid", userId());
  // Sends the version this device knows; a successful reply brings the number that replaces it.
  request.setData("_savever", Saved::integer(versionKey));
  request.setData("_savedata", document);
  // Captures no this: the reply is handled through singletons and static calls.
  request.send([now, done = std::move(done)](const ServerReply& reply) {
    const bool saved = reply["_success"].toBool();
    if (saved) {
      UserInfoConfig::getInstance()->setSaveTime(now);
      Saved::set(versionKey, reply["_savever"].toInt());
    }
    if (done) done(saved);
  });
}

void DataManager::requestLoad(std::function<void(bool received, bool hasSave)> done) {
  // Drops the save received before, so that a failed or empty answer leaves version, time and
  // floors at 0 and gives loadCloudData nothing to take.
  _cloudSave = {};
  if (TovHttpNew::_isGuest) return done(true, false);
  TovHttpNew request(HttpRequest::Type::GET, "/v4/load/" + TovAes256::URLEncode(userId()));
  request.send(whileAlive(this, [this, done = std::move(done)](const ServerReply& reply) {
    const std::string document = reply["_savedata"].toText();
    // Success with an empty text still counts as having no save, and _cloudSave stays cleared.
    const bool hasSave = reply["_success"].toBool() && !document.empty();
    if (hasSave) {
      const Json members = Json::parse(document);
      _cloudSave = {document, reply["_savever"].toInt(), reply["_savetime"].toInt(),
                    TovUtils::toInt(members["d_high_stage"].toText()),
                    TovUtils::toInt(members["d_total_stage"].toText())};
    }
    // The flags are separate: an answered request without a save gives true and false, so the
    // caller can tell that from a failure.
    if (done) done(static_cast<bool>(reply), hasSave);
  }));
}

void DataManager::refuseCloudData() {
  // The refused version counts as known from here on, so the next upload carries it.
  Saved::set(versionKey, _cloudSave.version);
  Receipts::forget();
}

void DataManager::requestLoadFinish() {
  TovHttpNew(HttpRequest::Type::GET, "/load/complete/" + TovAes256::URLEncode(userId())).send();
}

void DataManager::requestDestroyUserData(std::function<void(int result)> done) {
  TovHttpNew request(HttpRequest::Type::POST, "/v0/user/deleteUserAccount");
  request.setData("_userid", userId());
  request.send([done = std::move(done)](const ServerReply& reply) {
    if (done) done(reply.result());
  });
}
