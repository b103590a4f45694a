#pragma once

#include <string>

#include "engine/base/Color.h"
#include "game/player/Artifacts.h"

class CText;
class Node;
class ServerReply;
namespace ModelInfo {
class InfoArtifact;
}

// What holds wherever artifacts are shown and bought: in their rows and in the calculators.
namespace artifact {

// The colour of cubes and of what they buy.
inline constexpr Rgb reinforceColor{255, 0, 255};

// The special artifacts that the first ascension opens.
inline constexpr E_ARTIFACT ofAscension[] = {deathBlowChance, deathBlowDamage, keyStones};

// Whether the artifact is at its last level; false for one that the table lacks.
bool isComplete(E_ARTIFACT artifact);
// Saves the artifact so many levels higher, up to its maximum, and gives the new level.
int raise(const ModelInfo::InfoArtifact& info, int levels);

// Whether the player has the costume that gives a free level now and then.
bool hasLuckyHand();
// That costume does nothing for the artifacts of total damage.
bool getsFreeLevels(E_ARTIFACT artifact);
// True for one level in ten.
bool drawFreeLevel();

// A few stories come earlier, or only, for a single level that was bought with keys.
enum class Purchase { SINGLE_LEVEL, POINTS_OR_CALCULATOR };
// Plays the stories and unlocks the achievements that the level has reached.
void celebrateLevel(E_ARTIFACT artifact, int level, Purchase purchase);

// An artifact whose effect is a whole number.
struct Whole {
  E_ARTIFACT artifact;
  // Null for a plain percentage.
  const char* textKey = nullptr;
};
// Null for all others.
const Whole* wholeEffectOf(E_ARTIFACT artifact);
// The effect in the unit that the player reads.
double shownEffect(E_ARTIFACT artifact, int level, int reinforce);
// An effect in percent without its sign and separators; fractions show only below 1000.
std::string effectDigits(double effect, int decimals = 2);
// How many decimals the effect of a chain's artifact has below 1000.
int effectDecimals(E_ARTIFACT artifact);
// An empty label for the reinforce level, in the top right corner of an artifact's box.
CText* addReinforceBadge(Node* box);

// Takes over the costume coins that are left after a purchase, when the server names them.
void takeCoinBalance(const ServerReply& reply);

}  // namespace artifact
