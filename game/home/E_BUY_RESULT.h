#pragma once

// How a purchase in the town, the mine or the item shop has ended.
enum E_BUY_RESULT : int {
  BUY_DONE = 0,
  BUY_TOO_POOR = 1,
  // The highest level or the day's limit is reached.
  BUY_REFUSED = 2,
};
