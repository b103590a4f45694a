#pragma once

#include <cstdint>
#include <string>

class Call;

// A reply can get lost, and with it what only the device keeps, such as gems. So each reply with such gifts
// has a number. At its next start the game tells which numbers it has, and the rest comes by mail. So does
// all that came after the cloud save, when the game goes on with that one.
namespace receipts {

// Remembers what this call has given to the device alone; 0 when that is nothing.
int number(Call& call);
// Takes the game's list, and sends what is missing from it. Gives the last number that is settled by this.
int settle(Call& call, const std::string& received);
// The player has a new cloud save, and with it all that his game has.
void noteSave(Call& call, int player);
// How many of the item the game may not have yet: those in replies of which it hasn't told, and in the
// mailbox.
int64_t onTheWay(Call& call, int item);

}  // namespace receipts
