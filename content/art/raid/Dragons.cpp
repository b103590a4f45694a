// The raid's dragons: "paint raid_dragon idle". The first list of the line is the kind; a second one counts
// the frames of a wing beat. The picture is as large as the battle.
#include "base/Painter.h"
#include "monsters/Sculptor.h"

namespace {

// Where it stands, from the picture's top left corner.
constexpr int feetX = 108, feetY = 134;

Pixmap paintDragon(const Order& order) {
  constexpr const char* beat[] = {"level", "high", "level", "low"};
  const bool isHit = order.words.at(0) == "hit";
  const std::string wings = isHit ? "high" : beat[order.values.size() > 1 ? order.number(1) - 1 : 0];
  monsters::Words words = monsters::Bestiary::loaded().roles.at("raid " + order.values.at(0));
  words.insert(words.end(), {"raid_near_" + wings, "raid_far_" + wings});
  if (isHit) words.insert(words.end(), {"raid_howling", "raid_jaw_wide", "raid_eye_shut"});
  return monsters::Sculptor(words, order.width, order.height).sculptAround(feetX, feetY, 1);
}

const Painter dragon("raid_dragon", paintDragon);

}  // namespace
