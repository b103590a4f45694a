#pragma once

class Call;

// What other features need of the daily attendance.
namespace attendance {

// Whether the player has still to check in today.
bool giftWaits(Call& call);
// It grows by one with each calendar that the player has filled, up to the table's last.
int vipLevel(Call& call);
// On how many days any player has checked in.
int totalDays(Call& call, int player);

}  // namespace attendance
