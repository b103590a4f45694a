#pragma once

// What furniture, crew, abilities and relics raise: a row of the table of property types.
using E_ADVENTURE_PROPERTY_TYPE = int;

// The properties that the guild's code knows by name. Those from 17 on are also the relics'.
namespace guildProperty {

constexpr E_ADVENTURE_PROPERTY_TYPE none = 0;
// Runs are shorter by so many percent: those of all parties, and those of one.
constexpr E_ADVENTURE_PROPERTY_TYPE timeOfAll = 2;
constexpr E_ADVENTURE_PROPERTY_TYPE timeOfParty = 3;
// The levels that stages and crew members ask for.
constexpr E_ADVENTURE_PROPERTY_TYPE mapLevel = 4;
constexpr E_ADVENTURE_PROPERTY_TYPE bedLevel = 6;
// A run pays so many percent more of these.
constexpr E_ADVENTURE_PROPERTY_TYPE experience = 1;
constexpr E_ADVENTURE_PROPERTY_TYPE minerals = 5;
constexpr E_ADVENTURE_PROPERTY_TYPE points = 7;
constexpr E_ADVENTURE_PROPERTY_TYPE friendCores = 10;
// So many more of each core that a run finds.
constexpr E_ADVENTURE_PROPERTY_TYPE extraCount = 11;
// So many percent more cores: everywhere, or in some areas.
constexpr E_ADVENTURE_PROPERTY_TYPE allAreas = 9;
constexpr E_ADVENTURE_PROPERTY_TYPE areas1And4 = 12;
constexpr E_ADVENTURE_PROPERTY_TYPE areas3And5 = 13;
constexpr E_ADVENTURE_PROPERTY_TYPE areas2And6 = 14;
constexpr E_ADVENTURE_PROPERTY_TYPE area7 = 15;
// The hero's damage, in percent.
constexpr E_ADVENTURE_PROPERTY_TYPE damage = 17;
// Counted in floors.
constexpr E_ADVENTURE_PROPERTY_TYPE floors = 25;

// The property that raises the cores of an area.
constexpr E_ADVENTURE_PROPERTY_TYPE ofArea(int area) {
  constexpr E_ADVENTURE_PROPERTY_TYPE areas[] = {areas1And4, areas2And6, areas3And5, areas1And4,
                                                 areas3And5, areas2And6, area7};
  return area >= 1 && area <= 7 ? areas[area - 1] : none;
}

}  // namespace guildProperty
