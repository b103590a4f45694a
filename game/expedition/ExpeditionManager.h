#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/player/Kinds.h"

class InfoExpedCat;
class InfoExpedCatSkill;
class InfoExpeditionMission;
class InfoItems;
class Json;
class ServerReply;
class TovHttpNew;
enum class E_ADS_INTERSTITIAL_TYPE : int;
enum class E_EXPEDITION_CAT_SKILL;

// The pets' expeditions, the ship's cat and the draw board. All of it is the server's; nothing is saved here.
class ExpeditionManager : public TovSingleton<ExpeditionManager> {
 public:
  using Done = std::function<void(bool)>;
  // The number is one of ExpeditionRules.h.
  using Answered = std::function<void(bool, int)>;
  // The last one says whether the cat has gained a level.
  using Fed = std::function<void(bool, int, bool)>;

  ExpeditionManager();
  ~ExpeditionManager() override;
  bool init() override;
  void setLoadMission();
  void setLoadCatSkill();

  // --- Missions ---
  // A kind of mission; null when the table lacks it.
  InfoExpeditionMission* getMission(int idx) const;
  // The player's missions of the day, the collected ones too.
  const Vector<InfoExpeditionMission*>& getMissionMyAll() const { return _missions; }
  // The one that he is busy with: the first that isn't collected, or null.
  InfoExpeditionMission* getMissionMy() const;
  // Each pet and each friend goes once a day.
  bool isMissionPetUse(E_PET pet) const;
  bool isMissionFriendUse(int friendIdx) const;
  // How many missions the day allows, and how many of them are left.
  int getMissionLifeMax() const { return _lifeMax; }
  int getMissionLifeNow() const { return _lifeNow; }
  int64_t getExpeditionResetTime() const { return _resetTime; }
  int getKrakenTicketCount() const { return _tickets; }
  void setKrakenTicketCount(int count) { _tickets = std::max(count, 0); }
  int getMaxKrakenTicketCount() const { return _ticketsADay; }
  int getUseKrakenTicketCount() const { return _ticketsUsed; }
  // Whether an expedition is back and waits. Until the missions are known, the start of the game tells it.
  bool isMissionFinish() const;
  void setMissionFinish(bool isBack) { _isMissionFinish = isBack; }

  void requestExpeditionInfo(const Done& done);
  // Deals a mission, in place of one that has not started.
  void requestExpeditionSearch(const Answered& answered);
  // These two are about the current mission.
  void requestExpeditionStart(const Answered& answered);
  void requestExpeditionReward(const Answered& answered);
  // Brings the pets home at once, and the kraken's mission.
  void requestExpeditionKrakenTicket(const Answered& answered);
  // Claims what a video was watched for: one more mission, or a shorter flight.
  void requestAdsInterstitial(E_ADS_INTERSTITIAL_TYPE type, const Answered& answered);

  // --- The cat (ExpeditionManagerCat.cpp) ---
  // Always the same record.
  InfoExpedCat* getCatInfo() const { return _cat; }
  int getCatFood() const { return _catFood; }
  void setCatFood(int count) { _catFood = std::max(count, 0); }
  Vector<InfoExpedCatSkill*> getListCatSkillFromType(E_EXPEDITION_CAT_SKILL type) const;
  // Null when the table lacks that level.
  InfoExpedCatSkill* getCatSkill(E_EXPEDITION_CAT_SKILL type, int level) const;
  // The row after the cat's level in that skill; null at its end.
  InfoExpedCatSkill* getNextCatSkill(E_EXPEDITION_CAT_SKILL type) const;
  // The value at the cat's level in that skill; 0 without a row.
  int getCatSkillValue(E_EXPEDITION_CAT_SKILL type) const;
  // How many trips the cat's bag has room for.
  int getCatCapacity() const;
  // Whether that bag is full, also by trips that must have ended since the server last told of them.
  bool isCatFinish() const;
  void setCatFinish(bool isBack) { _isCatFinish = isBack; }

  void requestExpeditionCatInfo(const Done& done);
  // Collects the finds; their count changes only when the cat is next asked about.
  void requestExpeditionCatReward(const Done& done);
  void requestExpeditionCatSkillBuy(const Answered& answered, E_EXPEDITION_CAT_SKILL type, int itemIdx,
                                    int count);
  void requestExpeditionCatFood(const Fed& fed, int cans);
  void requestExpeditionChangeCatName(const Answered& answered, const std::string& name);

  // --- The draw board (ExpeditionManagerDraw.cpp) ---
  // One item a slot, and one a bonus box. Those that are still closed have the number 0.
  const Vector<InfoItems*>& getDrawRewardAll() const { return _drawSlots; }
  const Vector<InfoItems*>& getDrawRewardBonusAll() const { return _drawBonuses; }
  bool isDrawBounus() const { return _hasDrawBonus; }
  int64_t getDrawEndTime() const { return _drawEndTime; }
  // 0 while the board takes no friendship points.
  int getDrawSwapFriendPoint() const { return _drawSwapFriendPoint; }

  void requestDrawInfo(const Answered& answered);
  // These two grant the prize; the board changes only with the next requestDrawInfo.
  void requestDrawUpdate(const Answered& answered, const std::string& type, int order);
  void requestDrawBonus(const Answered& answered, int order);

 private:
  using Response = std::function<void(const ServerReply&)>;

  // A reply that only tells the state may lack "_result"; if it has one, that must be a success.
  static bool isInformation(const ServerReply& reply);
  void send(TovHttpNew request, Response response);
  // Takes over the reply's "_items".
  void applyItems(const ServerReply& reply);

  void applyLives(const ServerReply& reply);
  void applyMissionState(const ServerReply& reply);
  void setLoadMissionMy(const Json& list);
  void responseExpeditionStart(const ServerReply& reply);
  void responseExpeditionReward(const ServerReply& reply);
  void responseExpeditionKrakenTicket(const ServerReply& reply);
  void responseAdsInterstitial(const ServerReply& reply);

  void applyCatName(const ServerReply& reply);
  void responseExpeditionCatInfo(const ServerReply& reply);
  void responseExpeditionCatReward(const ServerReply& reply);
  void responseExpeditionCatSkillBuy(const ServerReply& reply, E_EXPEDITION_CAT_SKILL type);
  void responseExpeditionCatFood(const ServerReply& reply);

  TovHttpNew aboutBoard(const std::string& path, int order) const;
  void responseDrawInfo(const ServerReply& reply);
  void grantPrize(const ServerReply& reply, const char* member);

  Vector<InfoExpeditionMission*> _kinds, _missions;
  int _lifeMax = 0;
  int _lifeNow = 0;
  int64_t _resetTime = 0;
  int _tickets = 0;
  int _ticketsADay = 0;
  int _ticketsUsed = 0;
  bool _isMissionFinish = false;

  RefPtr<InfoExpedCat> _cat;
  Vector<InfoExpedCatSkill*> _catSkills;
  int _catFood = 0;
  bool _isCatFinish = false;
  // When the server has told what is in the bag; 0 while that isn't known.
  int64_t _catKnownSince = 0;

  Vector<InfoItems*> _drawSlots, _drawBonuses;
  int _drawSeason = 0;
  int64_t _drawEndTime = 0;
  int _drawSwapFriendPoint = 0;
  bool _hasDrawBonus = false;

  StoredCallback<bool> _infoDone, _catInfoDone, _catRewardDone;
  StoredCallback<bool, int> _searchDone, _startDone, _rewardDone, _ticketDone, _videoDone;
  StoredCallback<bool, int> _skillDone, _nameDone, _drawInfoDone, _drawDone, _bonusDone;
  StoredCallback<bool, int, bool> _foodDone;
};
