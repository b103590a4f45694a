#pragma once

#include <functional>
#include <string>

#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"
#include "game/save/E_HISTORY_DATA.h"

// Keeps the player's progress in the store: writes it area by area as it changes, and reads it all back.
// TODO(save): the cloud save and the wiping of user data.
class DataManager : public TovSingleton<DataManager> {
 public:
  // Reads everything into a player state that was just created.
  void loadAllData();
  // Writes what has no saver of its own below, and more.
  void saveAllData();

  // A place that has no such values writes nothing.
  void saveQuest(E_PLACE place);
  void saveQuestTime(E_PLACE place);
  void saveEquip(E_PLACE place);
  void savePet();
  void savePetEquipSlot();
  void savePetEquipLevel(E_PET pet);
  void savePetEquipAmount(E_PET pet);
  void saveBuffTime();
  void saveAdsTime();
  void saveMine();
  void saveMyhomeLevel();
  void saveMyhomeWatchcount();
  void saveMyhomeAdsTime();
  void saveCostume();
  void saveCostumeRentList();
  void saveCostumeRentTime();

  // Gets the cloud save, which PopupCloudLoad then offers.
  void requestLoad(std::function<void(bool received, bool hasSave)> done) {
    if (done) done(false, false);
  }

  // The player's lifetime statistics (DataManagerHistory.cpp). Some are worked out from the player's state;
  // what is set for them has no effect.
  static std::string getHistoryData(E_HISTORY_DATA value);
  static int getHistoryDataInt(E_HISTORY_DATA value);
  static void setHistoryData(E_HISTORY_DATA value, const std::string& text);
  static void setHistoryData(E_HISTORY_DATA value, int number);
  // What the player reads beside it; "" for one that is never shown.
  static std::string getHistoryKey(E_HISTORY_DATA value);
  // All of them as one enciphered text for the cloud save, and back.
  static std::string getHistorySaveToServerData();
  static void setHistorySaveFromServerData(const std::string& saved);

  // Counts the play time; called once a second.
  void timerUpdate(float seconds);
};
