#pragma once

#include <functional>
#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/nodes/Label.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"

class InfoAdventureRelic;
class NineSlice;
class Node;
class Sprite;
class TableView;
class TableViewDataSource;
namespace TovNode {
class TovMenuItemSprite;
}

// What several screens of the relics show alike.
namespace relicViews {

// What the player hasn't got yet.
inline constexpr Rgb grey{150, 150, 150};
inline constexpr float reddotSeconds = 2;

std::string nameKey(int relic);
std::string propertyName(E_ADVENTURE_PROPERTY_TYPE property);
// A caption and what is added to the property: "Damage +5.0%".
std::string bonusText(const std::string& caption, E_ADVENTURE_PROPERTY_TYPE property, double effect);
// The sum of all collections that were taken, after a caption. It is grey while there is none.
Node* collectionBonus(const std::string& caption, float textSize, Size box, Align horizontal);

std::string corePicture(int core, bool isLit = true);
// A square in the colour of the relic's grade, and its picture with sides of that length.
NineSlice* gradeBox(const InfoAdventureRelic& relic, float side);
Sprite* picture(const InfoAdventureRelic& relic, float side);
// Darkens the node and all that it holds so far.
void addShade(Node* node);

// A tab of that size in the look of the chosen one or of the others.
TovNode::TovMenuItemSprite* tab(Size size, bool isChosen, std::function<void()> choose);
// A list that is filled from the top, hung up by the middle of its upper edge.
TableView* addTable(Node* parent, TableViewDataSource* source, Size size, Vec2 top);

}  // namespace relicViews
