#pragma once

// The items that the code knows by name; the item table has more.
enum class E_ITEMS {
  NONE = 0,
  GOLD = 1,
  KEY = 2,
  GEM = 3,
  COSTUME_COIN = 4,
  MATERIAL = 5,
  HONOR_POINT = 6,
  POINT = 7,
  CUBE = 8,
  DEVIL_KEY = 9,
  DEVIL_GOLD = 10,
  EXPEDITION = 11,
  FRIENDSHIP = 12,
  COSTUME_COUPON = 13,
  STONE_STORAGE = 14,
  KEY_BUFF = 15,
  HELLTRIUM = 20,
  PRISON_HEART = 22,
  PRISON_TICKET = 23,
  EVENT_TICKET = 49,
  PET_EQUIP_BOX = 50,
  MONSTER_SOUL = 51,
  MONSTER_SOUL_PIECE = 52,
};
