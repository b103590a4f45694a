#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/core/Json.h"

class Call;
class Document;

// All whom a player can meet: the real players of this server, and the sample players of
// content/Data/sample_players.json, who keep a lone player company. The samples have numbers from a range of
// their own, never log in, and are not among `call.players`.
namespace people {

// What others see of somebody. A real player's floor and looks are those of his last cloud save.
struct Person {
  // False for a number that nobody has.
  explicit operator bool() const { return idx != 0; }
  // For lists in which also somebody without a nickname stands. It is too long to be taken as one.
  std::string shownName() const { return nick.empty() ? "Stranger " + std::to_string(idx) : nick; }

  int idx = 0;
  // Empty until he has chosen one.
  std::string nick;
  std::string platform;
  // The higher one of the save's and the reported one.
  int highFloor = 0;
  // As replies carry them in "weapons", "costume" (head, body, cape, hand, foot, jewel) and "skin".
  std::string weapon = "1";
  std::string costume = "1,1,1,1,1,0";
  int skin = 0;
  // The pet that he lends to his friends, 0 for none, and its evolution.
  int pet = 0;
  int petEvolution = 0;
};

// The numbers of all: the real players, the oldest first, and then the samples.
std::vector<int> all(Call& call);
bool exists(Call& call, int idx);
bool isSample(int idx);
Person find(Call& call, int idx);
// The same as a Person's, without reading his save.
std::string nickOf(Call& call, int idx);

// His cloud save; missing without one. A sample's has just what a profile shows.
Json saveOf(Call& call, int idx);
// A sample's row of the file; missing for all others.
Json sampleOf(Call& call, int idx);

// The highest floor that a real player's game has reported to the rankings; missing before the first report.
Document& reportedFloorOf(Call& call, int player);
// The pet that a real player has chosen to lend; missing while he leaves that to the server.
Document& lentPetOf(Call& call, int player);

}  // namespace people
