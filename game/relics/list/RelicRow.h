#pragma once

#include <functional>

#include "engine/nodes/Node.h"

class InfoAdventureRelic;

// One relic in the list, as it stood when the row was made. It is anchored at its middle.
class RelicRow : public Node {
 public:
  struct Actions {
    std::function<void()> levelUp, grind;
  };

  static RelicRow* create(const InfoAdventureRelic& relic, float width, const Actions& actions) {
    return make<RelicRow>(relic, width, actions);
  }
  bool init(const InfoAdventureRelic& relic, float width, const Actions& actions);

 private:
  void uiPicture(const InfoAdventureRelic& relic);
  void uiName(const InfoAdventureRelic& relic);
  void uiEffect(const InfoAdventureRelic& relic);
  void uiLevelUp(const InfoAdventureRelic& relic, const std::function<void()>& levelUp);
  void uiGrind(const InfoAdventureRelic& relic, const std::function<void()>& grind);

  Node* _menu = nullptr;
};
