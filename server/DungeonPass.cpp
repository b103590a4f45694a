#include "server/DungeonPass.h"

#include "server/base/Call.h"

namespace {

// What the player has earned and taken in the running season; nothing of an earlier one is kept.
Document& seasonOf(Call& call) {
  Document& season = call.document("dungeon_pass");
  if (season["season"].toInt() != call.today().month()) {
    season.clear();
    season["season"] = call.today().month();
  }
  return season;
}

}  // namespace

void dungeonPass::addPoints(Call& call, int points) {
  seasonOf(call)["points"] += points;
}
