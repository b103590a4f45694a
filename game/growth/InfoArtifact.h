#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "game/player/Artifacts.h"
#include "game/player/Kinds.h"

enum class E_ITEMS;

namespace ModelInfo {

// One artifact as its table describes it.
class InfoArtifact : public Ref {
 public:
  static InfoArtifact* create() { return make<InfoArtifact>(); }
  bool init() { return true; }

  // Bought with costume coins, it makes its generation cheaper.
  bool isDiscount() const { return type == artifact::chain::discount; }

  E_ARTIFACT idx = 0;
  // Its chain.
  E_ARTIFACT_TYPE type = artifact::chain::none;
  int generation = 0;
  std::string name;
  std::string comment;
  std::string iconPath;
  int levelMax = 0;
  int levelReinforceMax = 0;
  bool isReinforce = false;
  // What pays for a level, and what a level costs on the point button; 0 for a row without that button.
  E_ITEMS priceType{};
  int pricePoint = 0;
  // The artifact that has to be complete first, and the floor that has to be passed.
  E_ARTIFACT prevArtifact = 0;
  int condition = 0;
  // Whether the calculator of many levels at once is offered.
  bool isCalculator = false;
};

}  // namespace ModelInfo
