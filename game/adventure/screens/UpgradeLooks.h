#pragma once

#include <string>

#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"

class InfoAdventureFurniture;
class InfoAdventureLocalUpgradeBase;
class InfoAdventureMember;
class InfoAdventureRelic;
class Node;

// How furniture, crew and relics are shown where they level up.
namespace upgradeLooks {

// One of them at the level that it has now.
struct Subject {
  std::string picture;
  std::string name;
  // A relic has none.
  std::string description;
  int level = 0;
  E_ADVENTURE_PROPERTY_TYPE type = guildProperty::none;
  double effect = 0;

  // "Adventure time 12.5%"
  std::string effectText() const;
};
Subject subjectOf(const InfoAdventureFurniture& furniture);
Subject subjectOf(const InfoAdventureMember& member);
Subject subjectOf(const InfoAdventureRelic& relic);

// Whether the player has all that the next level costs, and for furniture the guild's level too. Unlike the
// records' own checks, these show him nothing.
bool canUpgrade(const InfoAdventureLocalUpgradeBase& record);
bool canUpgrade(const InfoAdventureFurniture& furniture);
// That of a button for a level-up, bright or grey.
const char* buttonPicture(bool canUpgrade);

// The subject's picture in a frame, anchored at its middle.
Node* portrait(const Subject& subject);
// Gems and points, along the upper edge of an area.
void addBalances(Node* area);
// Fills an area 340 high: portrait, name and level, and below a line the text of the effect, which may have
// colours. Gives the label of the level.
Node* addSheet(Node* area, const Subject& subject, const std::string& effectText);

}  // namespace upgradeLooks
