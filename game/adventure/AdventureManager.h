#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/adventure/E_ADVENTURE_MISSION_TYPE.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"
#include "game/adventure/records/InfoAdventureFriend.h"
#include "game/adventure/records/InfoAdventureFurniture.h"
#include "game/adventure/records/InfoAdventureMap.h"
#include "game/adventure/records/InfoAdventureParty.h"
#include "game/adventure/records/InfoAdventurePartyAbilityGradeRate.h"
#include "game/core/TovDelegate.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/core/tables/InfoSetting.h"
#include "game/core/tables/InfoTamrinContentLevel.h"
#include "game/growth/InfoQuest.h"

class ServerReply;
class TovHttpNew;

// The adventure guild. The server keeps its level, tickets, runs and missions; furniture, crew and abilities
// grow on the device. Whatever is looked up and isn't there is null, 0 or an empty list.
class AdventureManager : public TovSingleton<AdventureManager> {
 public:
  // The code is 1 for success, 0 when nothing was sent or no answer came, and else says why it was refused.
  using Done = std::function<void(bool succeeded, int code)>;

  // --- The guild (AdventureManager.cpp)
  int getLevel() const { return _level; }
  int getMaxLevel() const { return static_cast<int>(_levels.size()); }
  int getExp() const { return _exp; }
  int getTicket() const { return _ticket; }
  void setTicket(int count) { _ticket = count; }
  // When tickets, missions and friends' parties are renewed.
  int64_t getResetTime() const { return _resetTime; }
  // How many friends' parties have been sent today.
  int getDailyFriendCount() const { return _dailyFriendCount; }
  int getCurrentRunningParty() const;
  // The sums of the levels of a party's crew, and of all furniture.
  int getPartyLevel(int partyIdx) const;
  int getFurnitureTotalLv() const;
  // Whether a party, also a friend's, has come back and waits with its reward.
  bool isAdventureComplete() const;
  // Calls all parties home, until the server lists their runs again.
  void resetRunningPartyData();

  // Whether the guild's window is open.
  bool isAdventurePopupShow() const { return _isPopupShown; }
  void setIsAdventurePopupShow(bool isShown) { _isPopupShown = isShown; }
  // Whether the guild waits for its state, its missions or news of a run.
  bool isServerDispatch() const { return _isDispatching; }
  void requestInfo(Done done);

  // Setting this step ends the tutorial: the screens are told, and the step becomes the finished one.
  static constexpr int tutorialDone = 7;
  static constexpr int tutorialFinished = 8;
  int getTutorialStep() const { return _tutorialStep; }
  void setTutorialStep(int step, bool save);

  // --- Tables (AdventureManagerTables.cpp)
  // Builds all records anew, and gives them their saved levels and abilities.
  void setLoadAll();
  void setLoadSetting();
  void setLoadAdventurePartyAbilityOrigin();
  void setLoadAbilityGradeRate();
  void setLoadFurniture();
  void setLoadPartyMember();
  void setLoadPropertyType();
  void setLoadMap();
  void setLoadFriendAbility();
  void setLoadTamrinLevel();
  void setLoadMission();

  // --- Records (AdventureManagerLookups.cpp)
  const InfoSetting* getSetting(const std::string& key) const;
  int getSettingInt(const std::string& key, int otherwise) const;
  // How many presets each party has.
  int getPresetCount() const;
  InfoAdventurePropertyType* getPropertyType(E_ADVENTURE_PROPERTY_TYPE type) const;
  InfoTamrinContentLevel* getInfoTamrinLevel(int level) const;

  const Vector<InfoAdventureParty*>& getListParty() const { return _parties; }
  InfoAdventureParty* getInfoParty(int idx) const;
  const Vector<InfoAdventureFurniture*>& getListFurniture() const { return _furniture; }
  InfoAdventureFurniture* getInfoFurniture(int idx) const;
  const Vector<InfoAdventureMap*>& getListMap() const { return _areas; }
  InfoAdventureMap* getInfoMap(int area) const;
  InfoAdventureStage* getInfoStage(int area, int stage) const;

  // The abilities that can be drawn.
  const Vector<InfoAdventurePartyAbilityOrigin*>& getListPartyAbilityOriginal() const { return _abilities; }
  Vector<InfoAdventurePartyAbilityOrigin*> getListPartyAbilityOriginalFromGrade(int grade) const;
  InfoAdventurePartyAbilityOrigin* getPartyAbility(E_ADVENTURE_PROPERTY_TYPE type) const;
  // The slots of the preset that a party uses.
  Vector<InfoAdventurePartyAbility*> getListPartyAbility(int partyIdx) const;
  const Vector<InfoAdventurePartyAbilityGradeRate*>& getListPartyAbilityGradeRate() const { return _grades; }
  InfoAdventurePartyAbilityGradeRate* getInfoPartyAbilityGradeRate(int grade) const;
  // The weight of a grade; -1 when it has none.
  int getPartyAbilityGradeRate(int grade) const;

  const Vector<InfoAdventureFriend*>& getListFriend() const { return _friends; }
  InfoAdventureFriend* getInfoFriendFromUserIdx(int useridx) const;
  InfoAdventureFriend* getInfoFriendFromPartyIdx(int partyIdx) const;
  InfoAdventureFriendAbility* getInfoFriendAbilityFromIdx(int idx) const;
  InfoAdventureFriendAbility* getInfoFriendAbilityFromLevel(int level) const;

  // --- Runs (AdventureManagerRuns.cpp)
  // What stands for the friend when one of the guild's own parties is sent.
  static constexpr int noFriend = -1;
  void requestAdventureRunning(Done done, const InfoAdventureStage* stage, int partyIdx, int friendUseridx,
                               const std::string& friendPlatform);
  void requestAdventureReward(Done done, int partyIdx, bool isFriend);
  // Buys time off the run on a stage.
  void requestAdventureTimeReduction(Done done, const InfoAdventureStage* stage, int coin);
  void requestObtainGummie(Done done);

  // --- Missions (AdventureManagerMissions.cpp). A mission's name is its text key.
  Vector<ModelInfo::InfoQuest*> getListMissionFromType(E_ADVENTURE_MISSION_TYPE type) const;
  ModelInfo::InfoQuest* getInfoMission(E_ADVENTURE_MISSION_TYPE type, int idx) const;
  // Whether a mission waits with its reward: this one, or any.
  static bool isClaimable(const ModelInfo::InfoQuest& mission);
  bool isMissionComplete() const;
  void requestMissionInfo(Done done);
  void requestMissionComplete(Done done, E_ADVENTURE_MISSION_TYPE type, int idx);
  void requestMissionAllComplete(Done done);
  // Listeners hear of the end of each of these three requests, whatever came of it.
  void subMissionEvent(TovFunction<void()> listener) { _missionEvent += std::move(listener); }
  void unSubMissionEvent(const void* owner) { _missionEvent.remove(owner); }

  // --- Effects (AdventureManagerEffects.cpp)
  double getFurniturePropertyEffect(E_ADVENTURE_PROPERTY_TYPE type) const;
  // What a party's crew and abilities give to this party alone.
  double getPartyMemberEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx) const;
  double getPartyAbilityEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx) const;
  // What the other parties give to all; `withOwn` counts the party's own share too.
  double getPartyMemberPublicEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx, bool withOwn) const;
  double getPartyAbilityPublicEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx, bool withOwn) const;
  // These five together.
  double getAdventureTotalEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx, bool withOwn) const;
  // By how many percent a party's runs are shorter.
  double getEffectDecreseTime(int partyIdx, bool withOwn) const;
  // What the abilities add to the hero's damage, in percent.
  double getPartyAbilityDamage() const;
  // A value as the player reads it: "3", "+2", "12.5%".
  static std::string getPropertyEffectText(E_ADVENTURE_PROPERTY_TYPE type, double value);

  // --- Draws and upgrades, which answer at once (AdventureManagerGrowth.cpp)
  // The code of a draw that the player has too few gems for.
  static constexpr int drawTooDear = 2;
  // Each sealed slot makes a draw dearer.
  int getDrawPrice(int partyIdx) const;
  int getSealCount(int partyIdx) const;
  int getTotalAvilityDrawUseGem() const { return _gemsDrawn; }
  // When every open slot is sealed, nothing happens and nobody is called.
  void requestPartyAbilityDraw(const Done& done, int partyIdx);
  void drawPartyAbility(InfoAdventurePartyAbility* ability) const;
  // Both answer with a code of guildUpgrade.
  void requestPartyMemberUpgrade(const Done& done, int partyIdx, int memberIdx);
  void requestFurnitureUpgrade(const Done& done, int furnitureIdx);
  // The result of an upgrade has been shown, and the next one may come.
  void checkLocalCompleteUpgrade();

  // --- What the device keeps (AdventureManagerSaved.cpp)
  void loadFurnitureData();
  void saveFurnitureData() const;
  // The presets and the crew's levels of all parties.
  void loadAdventurePartyAbilityData();
  void saveAdventurePartyAbilityData() const;
  void saveAdventurePartyAbilitySeal(int partyIdx, int presetIdx) const;
  void saveAdventurePartyMemberLv(int partyIdx) const;
  // Mends the slots of all presets, without saving.
  void checkPartyAvilityError();

 private:
  using Waiting = StoredCallback<bool, int>;
  using Response = void (AdventureManager::*)(const ServerReply&);

  static constexpr const char* tutorialStepKey = "advt_tuto_step";
  static constexpr const char* gemsDrawnKey = "advt_a_u_g";

  void send(TovHttpNew& request, Response response);
  // Tells whoever waits when the request has failed.
  static bool isRefused(const ServerReply& reply, Waiting& waiting);
  void responseInfo(const ServerReply& reply);
  void catchUpTutorial();
  void readLevel(const ServerReply& reply);
  void readFriends(const ServerReply& reply);
  // A party that is neither the guild's nor a listed friend's is left out, or becomes a friend.
  void readRuns(const ServerReply& reply, bool addsFriends = false);

  bool describeOwnRun(TovHttpNew& request, int partyIdx) const;
  bool describeFriendsRun(TovHttpNew& request, int partyIdx) const;
  InfoAdventureFriendAbility::Effects rewardEffectsOf(const InfoAdventureParty& party) const;
  void responseAdventureRunning(const ServerReply& reply);
  void responseAdventureReward(const ServerReply& reply);
  void explainWhatHasOpened() const;
  void responseAdventureTimeReduction(const ServerReply& reply);
  void responseObtainGummie(const ServerReply& reply);

  void readMissions(const ServerReply& reply);
  void responseMissionInfo(const ServerReply& reply);
  void responseMissionComplete(const ServerReply& reply) { takeMissionReward(reply, _missionDone); }
  void responseMissionAllComplete(const ServerReply& reply) { takeMissionReward(reply, _allMissionsDone); }
  void takeMissionReward(const ServerReply& reply, Waiting& waiting);

  int drawGrade(int otherwise) const;
  bool payForDraw(int price);
  // Saved keys count the parties from 1, in the order of the list.
  int savedNumberOf(const InfoAdventureParty* party) const;

  int _level = 0;
  int _exp = 0;
  int _ticket = 0;
  int64_t _resetTime = 0;
  int _dailyFriendCount = 0;
  int _tutorialStep = 0;
  int _gemsDrawn = 0;
  bool _isPopupShown = false;
  bool _isDispatching = false;

  Vector<InfoSetting*> _settings;
  Vector<InfoAdventurePropertyType*> _propertyTypes;
  Vector<InfoTamrinContentLevel*> _levels;
  Vector<InfoAdventureParty*> _parties;
  Vector<InfoAdventureFurniture*> _furniture;
  Vector<InfoAdventureMap*> _areas;
  Vector<InfoAdventurePartyAbilityOrigin*> _abilities;
  Vector<InfoAdventurePartyAbilityGradeRate*> _grades;
  Vector<InfoAdventureFriend*> _friends;
  Vector<InfoAdventureFriendAbility*> _friendAbilities;
  Vector<ModelInfo::InfoQuest*> _missions;

  Waiting _infoDone;
  Waiting _runningDone;
  Waiting _rewardDone;
  Waiting _skipDone;
  Waiting _gummyDone;
  Waiting _missionListDone;
  Waiting _missionDone;
  Waiting _allMissionsDone;
  TovDelegate<void()> _missionEvent;
};
