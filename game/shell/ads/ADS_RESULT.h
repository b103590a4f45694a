#pragma once

// What came of a rewarded ad. Other numbers are failures too.
enum class ADS_RESULT : int {
  WATCHED = 0,  // to the end: the player gets the reward
  FAILED = 2,
  NONE_AVAILABLE = 3,
};
