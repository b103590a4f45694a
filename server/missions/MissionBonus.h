#pragma once

class Call;

// What a timed event adds to the reward of each daily mission while it runs. The event says so in its own
// file, beside its Paths:
//
//   const MissionBonus bonus(timedEvent::limitedDraw, [](Call& call) { call.wallet().pay(coin, 2); });
class MissionBonus {
 public:
  using Pay = void (*)(Call& call);
  MissionBonus(int event, Pay pay);

  // A daily mission was claimed: all events that run pay, in the order of their numbers.
  static void payAll(Call& call);
};
