#pragma once

#include <functional>

#include "engine/base/Ref.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"

class PassInfo;
class ServerReply;
enum class E_PASS_REWARD_TYPE;
enum class E_PASS_TYPE { DUNGEON = 1 };

// The dungeon pass of the season: missions earn its points, and the server keeps them.
class PassManager : public TovSingleton<PassManager> {
 public:
  using InfoDone = std::function<void(bool succeeded)>;
  using RewardDone = std::function<void(bool succeeded, bool gotFreeBadge, bool gotPaidBadge)>;

  PassManager();
  ~PassManager() override;

  // Null until the server has sent it. Each later reply brings a new record.
  PassInfo* getPassInfo(E_PASS_TYPE type) const;
  void setDungeonPass(PassInfo* pass);
  // Bought and not yet over.
  bool isBuyPass(E_PASS_TYPE type) const;

  void requestDungeonPassInfo(InfoDone done);
  // Takes one reward. The record shows it as taken only after the next info.
  void requestDungeonPassReward(int season, int step, E_PASS_REWARD_TYPE column, RewardDone done);

 private:
  void responseDungeonPassInfo(const ServerReply& reply);
  void responseDungeonPassReward(const ServerReply& reply);

  RefPtr<PassInfo> _dungeonPass;
  StoredCallback<bool> _infoDone;
  StoredCallback<bool, bool, bool> _rewardDone;
};
