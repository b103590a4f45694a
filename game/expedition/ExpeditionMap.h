#pragma once

#include <cstdint>
#include <functional>

#include "engine/nodes/ClipBox.h"

class CText;
class InfoExpeditionMission;
class Sprite;

// The sea with its islands, seen from above, and the airship in its harbour.
class ExpeditionMap : public ClipBox {
 public:
  static ExpeditionMap* create(Size size) { return make<ExpeditionMap>(size); }
  bool init(Size size);
  using ClipBox::init;

  // Marks the mission's island. Once it has started, the airship flies there by the clock.
  void actionAirship(const InfoExpeditionMission& mission);
  // Lets the kraken surface. `onBack` is called when its time runs out.
  void uiMapKraken(const InfoExpeditionMission& mission, std::function<void()> onBack);

 private:
  void uiGulls();
  void uiCloud(float secondsBetween);
  void uiTrail(Vec2 bend, Vec2 island);
  Vec2 anywhere(int lowest, int highest) const;

  // The parent of all that is on the map.
  Sprite* _sea = nullptr;
  Sprite* _airship = nullptr;
  CText* _airshipTime = nullptr;
};
