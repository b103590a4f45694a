#pragma once

#include <cstdint>
#include <string>

class Call;
class Wallet;

// Gifts that wait in a player's mailbox.
namespace mail {

// The title is shown as it is. The item text is paid only when the player fetches the gift.
void send(Call& call, int player, const std::string& title, const std::string& itemText);
// Sends the player who asks what the wallet has paid, in one gift. Nothing when that is nothing.
void sendPaid(Call& call, const std::string& title, Wallet& paid);
// The same for what his game lacks.
void sendMissing(Call& call, Wallet& missing);
// The first gift of a player who has just come into being.
void welcome(Call& call, int player);
// Whether a gift waits that has not expired.
bool waits(Call& call, int player);
// How many of the item wait in the mailbox of the player who asks.
int64_t countOf(Call& call, int item);

}  // namespace mail
