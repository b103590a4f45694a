#pragma once

#include "engine/base/Ref.h"
#include "game/core/TovSingleton.h"

class PassInfo;
enum class E_PASS_TYPE { DUNGEON = 1 };

// The dungeon pass of the season.
// TODO(shop): the server requests, which bring it.
class PassManager : public TovSingleton<PassManager> {
 public:
  PassManager();
  ~PassManager() override;

  // Null until the server has sent it.
  PassInfo* getPassInfo(E_PASS_TYPE type) const;
  // Bought and not yet over.
  bool isBuyPass(E_PASS_TYPE type) const;

  RefPtr<PassInfo> dungeonPass;
};
