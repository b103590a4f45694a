/*
 * Maps event numbers to payment functions, one per event; a later registration replaces an earlier
 * one.
 */
#include "server/missions/MissionBonus.h"

#include <map>

#include "server/events/Events.h"

namespace {

// The map is a local static so that it exists before a global MissionBonus in another source file
// registers itself.
std::map<int, MissionBonus::Pay>& bonusOfEvent() {
  static std::map<int, MissionBonus::Pay> bonuses;
  return bonuses;
}

}  // namespace

MissionBonus::MissionBonus(int event, Pay pay) {
  bonusOfEvent()[event] = pay;
}

void MissionBonus::payAll(Call& call) {
  for (const auto& [event, pay] : bonusOfEvent()) {
    if (events::running(call, event)) pay(call);
  }
}
