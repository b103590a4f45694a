#pragma once

// The stories that have rules of their own.
namespace story {

// Stands for every story where files are counted or downloaded.
inline constexpr int all = 0;
// These three are told at the first visit of the mine and the town, and with the first room of the home.
inline constexpr int mine = 30;
inline constexpr int town = 34;
inline constexpr int myHome = 51;
// These two are told at the first visit of Baphomet and of the jelly.
inline constexpr int bafometz = 52;
inline constexpr int jelly = 53;
// Its title is a secret until every costume is owned.
inline constexpr int allCostumes = 33;
inline constexpr int firstRevival = 35;
inline constexpr int devilDomain = 36;
// Its last words come late.
inline constexpr int endOfDevilDomain = 50;
// These three show more the more pets own their first, second or third skin.
inline constexpr int firstSkins = 58;
inline constexpr int secondSkins = 67;
inline constexpr int thirdSkins = 68;
// Is told when the revive button is first pressed.
inline constexpr int aboutRevival = 64;
// Is told at the first visit of the pets' equipment.
inline constexpr int petEquipment = 65;
// Its last two pages come with the jewel that it tells of.
inline constexpr int hellBlessing = 66;
// Greets a player who has come back.
inline constexpr int welcomeBack = 79;

}  // namespace story
