#pragma once

// Kinds that the game tables and saves know by number only. Numbers from outside are checked where they
// index something.

using E_QUEST = int;          // 1 to 25, in the devil world 1 to 15
using E_EQUIP = int;          // weapon, from 1
using E_EQUIP_IDX = int;      // item of devil equipment, from 1
using E_EQUIP_TYPE = int;     // slot of devil equipment: 0 weapon, 1, 2, 3
using E_EQUIP_OPTION = int;   // option of devil equipment, 0 to 6
using E_ARTIFACT = int;       // 1 to lastArtifact
using E_ARTIFACT_TYPE = int;  // artifact::chain names them
// Devil artifacts: 0 damage, 1 critical damage, 2 gold, 3 attack interval, 4 movement.
using E_D_ARTIFACT_TYPE = int;
using E_RELIC = int;  // 1 to 9
using E_HONOR = int;  // 1001 to 1003
using E_PET = int;    // 1 to 8, in the devil world 9 to 12
using E_PRINCESS_BUFF = int;
using E_GATEKEEPER_BUFF = int;
using E_COSTUME = int;        // 1 head, 2 body, 3 cape, 4 hand, 5 foot, 6 jewel, 7 set
using E_COSTUME_IDX = int;    // number of a costume within its part
using E_MINERAL = int;        // 1 to 11
using E_ENCHANT_STONE = int;  // 1 to 4
using E_STONE_TYPE = int;     // 0 both counts, 1 the first, 2 the second
using E_BUFF_TYPE = int;      // 0 to 11
using E_SHOP_ADS = int;       // 0 to 19
using E_TOWN = int;           // building of the town
using E_CHARACTER = int;      // who attacks: 0 the hero, 3 the chick, 7 the penguin
using E_JELLY = int;          // 0 to 2
using E_SPECIAL_REWARD = int;

// What gold is earned for. The bag and the chest are sold in the item shop.
enum class E_EARNGOLD { KILL, BAG, CHEST, AD, SECOND };

inline constexpr E_ARTIFACT lastArtifact = 106;
