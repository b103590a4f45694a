#pragma once

// What a view can ask to be told of. The names are also the names of the engine's events.
enum class E_REFRESH {
  CURRENCY,
  COSTUME,
  COSTUME_BUY,
  COSTUME_DUMMY,
  ARTIFACT,
  EQUIP,
  BADGE,
  PET,
  MINE,
  MAIL,
  RAID_STAT,
  RAID_ATTACK,
  RAID_ALL,
  SPIRIT,
  CHATTING,
  ITEM_FEVER,
  ADVENTURE,
  ADVENTURE_TUTORIAL_RUNNING,
  ADVENTURE_TUTORIAL_COMPLETE,
  BUFF_BUY,
  BUFF_BUY_DEVIL
};
