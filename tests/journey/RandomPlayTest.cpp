/*
 * Presses its way through the game at random with four kinds of players, from a new one to one who
 * owns nearly everything, to find states that break it. Each test prepares its player and then
 * calls play, which picks the favoured ways, seeds the dice and lets the presses run.
 */
#include "engine/base/Random.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "server/Server.h"
#include "tests/support/RichPlayer.h"

namespace {

// A variable that is set but empty counts as set, so an empty FAVOUR takes away the favourites a
// test would have.
std::string setting(const char* name, const std::string& otherwise) {
  const char* value = std::getenv(name);
  return value ? value : otherwise;
}

// SEED, PRESSES and FAVOUR (names of ways, "chat,mail") in the environment take the place of a test's own.
class RandomPlayTest : public RichPlayer {
 protected:
  void play(int ownSeed, int ownPresses, const std::string& favoured) {
    for (const auto& [name, way] : ways()) {
      // Looks for the way's name anywhere in the list, so a name that is part of a longer one is
      // favoured along with it.
      if (setting("FAVOUR", favoured).find(name) != std::string::npos) favour(way);
    }
    const uint32_t seed = std::stoul(setting("SEED", std::to_string(ownSeed)));
    // The game and the server roll their own dice. Both need the seed, or the number printed at
    // the end wouldn't repeat the run.
    Random::seed(seed);
    server().dice().seed(seed);
    playAtRandom(seed, std::stoi(setting("PRESSES", std::to_string(ownPresses))));
    std::string screens;
    for (const std::string& screen : screensSeen()) screens += " " + screen;
    std::printf("Seed %u, %d restarts. He has seen:%s\n", seed, restarts(), screens.c_str());
  }
};

TEST_F(RandomPlayTest, ANewPlayerBreaksNothing) {
  launch();
  // His missions are done for him now and then, or he would never get beyond the first few.
  betweenSpells([] {
    auto* missions = SpecialMissionManager::getInstance();
    missions->clearSpecialMission(missions->getSpecialMissionClear() + 1);
  });
  play(1, 150, "");
}

TEST_F(RandomPlayTest, APlayerInTheGuildsTutorialBreaksNothing) {
  reachTheGuild();
  playAgain();
  play(1, 150, "guild");
  playOnUntil([] { return isInFight() && !guild::isInTutorial(); }, "the end of the tutorial");
}

TEST_F(RandomPlayTest, ARichPlayerBreaksNothing) {
  reachTheGuild();
  beRich();
  joinTheOthers();
  playAgain();
  play(1, 300, "prison,guild,relics,mail,friends,chat,ranking");
}

TEST_F(RandomPlayTest, APlayerWithNearlyEverythingBreaksNothing) {
  reachTheGuild();
  beRich();
  beComplete();
  playAgain();
  play(1, 200, "revival,weapons,ascension,infinite,reinforcing,buffs,pass,gear,legends,devil,darkness");
}

}  // namespace
