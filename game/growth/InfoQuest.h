#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"

namespace ModelInfo {

// One mission of the prison, the guild, the raid or an event. Its manager fills it and keeps the progress.
class InfoQuest : public Ref {
 public:
  static InfoQuest* create() { return make<InfoQuest>(); }
  bool init() { return true; }

  int idx = 0;
  // The list that it stands in, where a feature has several.
  int listType = 0;
  // What is to be done, and how often.
  int type = 0;
  int typeParams = 0;
  int targetCount = 0;

  int count = 0;
  bool isDone = false;
  bool isRewarded = false;

  // The name or its text key, and a second text where a list shows one.
  std::string name;
  std::string detail;
  // The reward as the table has it, and the items that it names.
  std::string reward;
  Vector<InfoItems*> rewardItems;
};

}  // namespace ModelInfo
