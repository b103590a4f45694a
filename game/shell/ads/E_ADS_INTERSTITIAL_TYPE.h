#pragma once

// What a whole-page ad pays for; the numbers are saved.
enum class E_ADS_INTERSTITIAL_TYPE : int {
  NONE = 0,
  PRISON_PLUS = 1,
  EXPEDITION_PLUS = 2,
  EXPEDITION_JUMP = 3,
};
