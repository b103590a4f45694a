#pragma once

// What a video is offered for, which chooses the offer's picture. Those that the code knows by name; there
// are pictures for 1 to 31.
enum class E_ADS_WATCH : int {
  // Buffs, which last for some seconds.
  GOLD_BUFF = 1,
  ATTACK_BUFF = 2,
  SPEED_BUFF = 3,
  ALL_BUFFS = 4,
  ANY_BUFF = 5,
  ATTACK_9_BUFF = 6,
  ATTACK_10_BUFF = 7,
  ANY_DEVIL_BUFF = 8,
  DEVIL_ATTACK_BUFF = 9,
  DEVIL_ATTACK_SPEED_BUFF = 10,
  DEVIL_SPEED_BUFF = 11,
  DEVIL_GOLD_BUFF = 12,
  LAST_BUFF = DEVIL_GOLD_BUFF,

  COSTUME_COUPON = 13,
  PRISON_HEART = 14,
  GOLD = 15,
  GEM = 16,
  CUBE = 17,
  COSTUME_COIN = 18,
  KEY = 19,
  POINT = 20,
  DEVIL_GOLD = 21,
  PRISON_TICKET = 22,
  PET_EQUIP_BOX = 23,
  MATERIAL = 24,

  SPECIAL_MINERALS = 26,
  MINERALS = 27,
  ANY_SPECIAL_MINERAL = 28,
  STONES = 29,
  PIECES = 30,
  DRAGON_BALL = 31,
};
