#pragma once

// What a daily or weekly mission counts; the missions' table names these.
enum class E_DAILY_QUEST {
  MISSION_E_NONE,
  PRISON_TICKET_USE,
  RAID_ATT,
  ADS_MYHOME,
  PLAYTIME_S,
  FRIEND_SEND,
  USE_GEM,
  VISIT_SHOP,
  QUEST_DAILY_DONE,
  PET_EQUIP_BOX_USE,
  ESTONE_BUY,
  REVIVE,
  HELLTRIUM_GET,
  MINERAL_BUY,
  QUEST_WEEKLY_DONE
};
