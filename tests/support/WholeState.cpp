/*
 * Turns a player's state into maps of names and texts, from the device or from the server, and
 * lists where two such maps differ. For the device, the game saves into the store, the store is
 * read, and its former content is put back. Computed figures then join the saved texts.
 */
#include "tests/support/WholeState.h"

#include <algorithm>

#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/TovAes256.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/DamagePerSecond.h"
#include "game/player/formulas/GameData.h"
#include "server/Server.h"
#include "tests/support/FullGame.h"

namespace {

WholeState storedTexts() {
  WholeState texts;
  for (const std::string& key : Store::keys()) texts[key] = Store::text(key);
  return texts;
}

void addFigures(WholeState& state) {
  UserInfo* user = UserInfo::getInstance();
  GameData* data = GameData::getInstance();
  for (const E_PLACE place : {E_PLACE::NORMAL, E_PLACE::DEVIL}) {
    const std::string world = " of world " + std::to_string(static_cast<int>(place));
    // The first hits of a fight are stronger.
    const int hits = user->getHitCount(place);
    // From 0 the figure doesn't depend on how far a fight has gone. The player's own count is put
    // back right after it.
    user->setHitCount(place, 0);
    state["damage per second" + world] = damagePerSecond(place);
    user->setHitCount(place, hits);
    state["keys of a revival" + world] = data->GetPrestigeKey(place, 5000);
    state["gold of a quest" + world] = data->GetQuestEarnMoney(place, 15, 100);
  }
}

}  // namespace

WholeState liveState() {
  const WholeState before = storedTexts();
  saveEverything();
  AdventureManager::getInstance()->saveFurnitureData();
  WholeState state = storedTexts();
  // Saving may have added keys and overwritten others. The new ones are removed here; the loop
  // below gives the old ones their former texts.
  for (const auto& [key, text] : state) {
    if (!before.contains(key)) Store::remove(key);
  }
  for (const auto& [key, text] : before) Store::setText(key, text);

  for (auto& [key, text] : state) {
    // A text that decrypts to nothing stays as it was stored. The figures are added only after
    // this loop, as they were never encrypted.
    if (const std::string plain = TovAes256::Decrypt(text); !plain.empty()) text = plain;
  }
  addFigures(state);
  return state;
}

WholeState serverState(Server& server, int player) {
  WholeState state;
  server.with(player, [&](Call& call) {
    for (const std::string& feature : call.players.featuresOf(player))
      state[feature] = call.players.readText(player, feature);
  });
  return state;
}

std::string differences(const WholeState& before, const WholeState& now,
                        const std::set<std::string>& ignored) {
  WholeState names = before;
  // Where both have a name, insert keeps the earlier value; that doesn't matter, since only the
  // names of this union are used.
  names.insert(now.begin(), now.end());
  const auto valueIn = [](const WholeState& state, const std::string& name) {
    const auto found = state.find(name);
    // A name missing before and "0" now gives "" both times, so no line. Only the exact text "0"
    // counts: "0.0" against a missing name is a difference.
    return found == state.end() || found->second == "0" ? "" : found->second;
  };
  std::string lines;
  for (const auto& [name, value] : names) {
    const std::string old = valueIn(before, name), other = valueIn(now, name);
    const auto beginsName = [&name = name](const std::string& start) { return name.starts_with(start); };
    if (old == other || std::any_of(ignored.begin(), ignored.end(), beginsName)) continue;
    lines += name + "\n  was " + old + "\n  is  " + other + "\n";
  }
  return lines;
}
