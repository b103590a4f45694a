#pragma once

class Call;

// What other features need of the dungeon pass. A season is a calendar month.
namespace dungeonPass {

// Adds the "pass_point" of a mission whose reward was claimed to the running season.
void addPoints(Call& call, int points);
// Mails the player what he has earned in the season before and left open. Badges go straight to his others.
void closeLast(Call& call);

}  // namespace dungeonPass
