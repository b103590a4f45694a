#pragma once

// Where the button of a mission or an achievement takes the player; their tables name these numbers.
enum class E_SHORTCUTS {
  NONE = 0,
  QUEST = 1,
  WEAPON = 2,
  PET = 3,
  // The tab of the artifacts that come in generations.
  ARTIFACT_CHAINS = 4,
  RELIC = 5,
  // The normal world's; the devil domain's has other goods.
  ITEM_SHOP = 6,
  REVIVE = 7,
  MINE = 8,
  TOWN = 9,
  MY_HOME = 10,
  MENU = 11,
  COSTUME = 12,
  PRISON = 13,
  ARTIFACT_SPECIAL = 14,
  RAID = 15,
  FRIEND = 16,
  PET_EQUIP = 17,
  MAIL = 18,
  ATTEND = 19,
  DEVIL = 20,
  SHOP = 21,
};
