#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"

class Button;
class InfoAdventureFriend;
class InfoAdventureParty;
class InfoAdventureStage;
class InfoItems;
class Node;
class Sprite;
class TableView;
class TableViewDataSource;

// What the rows of parties, stages and friends are made of: a wide picture with a name at its top left, what
// a run pays below that, and a button at its right.
namespace slot {

inline constexpr const char* sendPicture = "Assets/ui_common/btn_upgrade_bg_2.png";
inline constexpr const char* idlePicture = "Assets/ui_common/btn_upgrade_bg_2_max.png";
inline constexpr const char* rewardPicture = "Assets/ui_common/btn_weaponkeep.png";
inline constexpr const char* lockPicture = "Assets/ui_common/tap_lock_2.png";

// A table of such rows that hangs from the parent's top.
TableView* addTable(Node* parent, TableViewDataSource* source, Size size);

// --- Pictures, anchored at their middle ---
Sprite* view(const std::string& picture);
Sprite* stageView(const InfoAdventureStage& stage);
// The camp of a party, with those of its crew who have joined.
Sprite* campView(const InfoAdventureParty& party);
Sprite* campView(const InfoAdventureFriend& other);
void addCrew(Sprite* view, const InfoAdventureFriend& other);

// --- Names, anchored at their top left corner ---
std::string nameOf(const InfoAdventureStage& stage);
std::string nameOf(const InfoAdventureParty& party);
Node* namePlate(const std::string& name);
Node* namePlate(const InfoAdventureFriend& other);
// A name as a button, with the badge of the party's preset.
Button* partyPlate(const InfoAdventureParty& party, const std::string& name);

// --- The button ---
// Swells while it is pressed. Without a size it has that of its picture.
Button* button(const std::string& picture, std::function<void()> onClick = nullptr, Size size = {});
void addCaption(Button* button, const std::string& key);
// The caption in the upper half, and the detail below it.
void addCaption(Button* button, const std::string& key, Node* detail);
// A clock and a time, which is green when the party's effects have shortened it.
Node* duration(int seconds, bool isShortened);
// The same for the time that a run has left. It is over a second after it has reached 0.
Node* countdown(const InfoAdventureStage& stage, bool isShortened, std::function<void()> onOver = nullptr);
// Whether a run's time is up, so that its reward waits.
bool hasEnded(const InfoAdventureStage& stage);

// The items that a run pays in a strip of that width, and its experience above them.
Node* yield(const Vector<InfoItems*>& rewards, int exp, float width, bool isDimmed = false);

}  // namespace slot
