#pragma once

#include <functional>
#include <string>

#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"
#include "game/save/E_HISTORY_DATA.h"

// Keeps the player's progress in the store: writes it area by area as it changes, and reads it all back. The
// game server keeps a copy when it is asked to.
class DataManager : public TovSingleton<DataManager> {
 public:
  // Reads everything into a player state that was just created.
  void loadAllData();
  // Writes all but what is saved at each change anyway: costumes and rents, quest times, pet equipment, the
  // mine and the levels of my home.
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

  // --- The cloud save (DataManagerCloud.cpp) ----------------------------------------------------------
  // Version of the save that this device has sent, loaded or refused last.
  static constexpr const char* versionKey = "k_jkl";
  // The whole progress as the text that the server keeps; see CloudDocument.
  std::string saveCloudData();
  // An auto-save shows its toast once it is done:
  //
  //   DataManager::getInstance()->requestSave(whileAlive(this, [this](bool saved) {
  //     if (saved) showAutoSaveToast();
  //   }));
  void requestSave(std::function<void(bool saved)> done = nullptr);
  // A save waits for loadCloudData or refuseCloudData. A game that is closed before asks again at its next
  // start, so that its own progress is never uploaded over a save that the player hasn't decided on. A guest
  // has none: it would take the place of his progress at home.
  void requestLoad(std::function<void(bool received, bool hasSave)> done);
  // The device goes on with its own progress.
  void refuseCloudData();
  // The cloud save that was received last: its time in seconds since the epoch, and its floors. 0 without
  // one.
  int getSaveTime() const { return _cloudSave.time; }
  int getSaveFloorHigh() const { return _cloudSave.highFloor; }
  int getSaveFloorTotal() const { return _cloudSave.totalFloor; }
  // Tells the server that its save is in use now.
  void requestLoadFinish();
  // The player's account on the server; the result is 1 when it is gone.
  void requestDestroyUserData(std::function<void(int result)> done);

  // --- Another progress than this device's (DataManagerRestore.cpp) -------------------------------------
  // Puts the received save in the place of the device's progress and restarts the game. False when there is
  // none, or when it can't be read: then the player is told, and nothing has changed.
  bool loadCloudData();
  // Deletes the progress. The game can only end afterwards: nothing is saved any more.
  static void destroyAllUserData();

  // --- Statistics (DataManagerHistory.cpp) --------------------------------------------------------------
  // The statistics of the player's whole life. Some are worked out from the player's state; what is set for
  // them has no effect.
  static std::string getHistoryData(E_HISTORY_DATA value);
  static int getHistoryDataInt(E_HISTORY_DATA value);
  static void setHistoryData(E_HISTORY_DATA value, const std::string& text);
  static void setHistoryData(E_HISTORY_DATA value, int number);
  // Answers whether the statistic was lower.
  static bool raiseHistoryData(E_HISTORY_DATA value, int number);
  // What the player reads beside it; "" for one that is never shown.
  static std::string getHistoryKey(E_HISTORY_DATA value);
  // All of them as one enciphered text for the cloud save, and back.
  static std::string getHistorySaveToServerData();
  static void setHistorySaveFromServerData(const std::string& saved);

  // Counts the play time, and tells the player when the disk begins to take nothing; called once a second.
  void timerUpdate(float seconds);

 private:
  void watchSaving();

  // What the server has sent.
  struct CloudSave {
    std::string document;
    int version = 0;
    int time = 0;
    int highFloor = 0;
    int totalFloor = 0;
  };
  CloudSave _cloudSave;
  bool _isFailureTold = false;
};
