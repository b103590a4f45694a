#pragma once

#include <functional>
#include <map>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/missions/achievements/E_NORMAL_ACHIEVE_MISSION.h"

class Json;
class ObjAchievement;
class ServerReply;
enum class E_ACHIEVE_NORMAR_TYPE;

// Goals for months of play. The device counts and pays the normal ones; those of the prison lie on the
// server. A feature reports right after its own change:
//
//   AchievementManager::getInstance()->setAchieveNormalMission(achievement::ofMyHomeFloor(2), level, false);
class AchievementManager : public TovSingleton<AchievementManager> {
 public:
  // The result is the server's code, or -1 when no answer came.
  using Done = std::function<void(bool answered, int result)>;

  AchievementManager();
  ~AchievementManager() override;
  bool init() override;

  // --- Normal achievements (AchievementManager.cpp) -----------------------------------------------------
  // Adds to what a goal has counted, or sets it.
  void setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION kind, int value, bool add);
  // Takes all counts from what the player has, after a change of many things at once.
  void initNormalAchieveCount();

  // The goals of a group in the order of their table. Unless all are asked for, each chain of artifacts gives
  // only the link that is shown.
  Vector<ObjAchievement*> getAchievementNormalListFromType(E_ACHIEVE_NORMAR_TYPE group, bool all) const;
  // Null when there is no such goal.
  ObjAchievement* getObjAchieveNormal(E_NORMAL_ACHIEVE_MISSION kind) const;
  ObjAchievement* getObjAchieveNormal(E_ARTIFACT artifact) const;
  // Whether a reward waits: anywhere, or among the shown goals of a group.
  bool isRewardCondition() const;
  bool isRewardCondition(E_ACHIEVE_NORMAR_TYPE group) const;

  // Called once, after the next claim.
  void setCallbackRedraw(std::function<void()> redraw) { _redraw = std::move(redraw); }
  // Pays one step, if it is reached.
  void achievementNormalReward(ObjAchievement* goal);
  // Pays every reached step of the group's shown goals, with one toast.
  void achievementNormalRewardAll(E_ACHIEVE_NORMAR_TYPE group);

  // --- Where their state comes from (AchievementManagerSaved.cpp) ---------------------------------------
  // Reads the goals and the paid steps anew, and takes the counts from what the player has.
  void setLoadNormal();

  // --- The prison's (AchievementManagerPrison.cpp) ------------------------------------------------------
  // Reads the goals anew, without their counts.
  void setLoadPrison();
  Vector<ObjAchievement*> getList(int type) const;
  // How many of a list's goals are paid, in percent.
  int getCompleteRate(int type) const;
  // Whether a reward waits: that of a goal, or that for finishing the whole list.
  bool isReward(int type) const;
  // Whether the reward for finishing the whole list has been paid.
  bool isCompleteReward(int type) const;

  void requestInfo(int type, std::function<void(bool succeeded)> done);
  // Tells the server a count that only the device can see.
  void requestUpdate(int type, int kind, int count);
  void requestReward(int type, int idx, Done done);
  // Claims the skin for finishing the whole list.
  void requestComplete(int type, Done done);

 private:
  // Brings the chains and the reached steps up to date after a change, and saves.
  void settle();
  void updateNormalAchieveCurrent();
  bool isShownLink(const ObjAchievement& goal) const;

  void bindArtifacts();
  void loadNormalAchieveData();
  void saveNormalAchieveData() const;

  void setListConvert(int type, const Json& list);
  void responseInfo(const ServerReply& reply);
  void responseReward(const ServerReply& reply);
  void responseComplete(const ServerReply& reply);

  Vector<ObjAchievement*> _normal;
  StoredCallback<> _redraw;

  Vector<ObjAchievement*> _prison;
  std::map<int, bool> _isFinished;
  StoredCallback<bool> _infoDone;
  StoredCallback<bool, int> _rewardDone;
  StoredCallback<bool, int> _completeDone;
};
