#pragma once

#include "engine/widgets/MenuItem.h"

class Widget;
namespace TovNode {
class TovMenuItemSprite;
}

// What the screens of the guild and its relics share of the guild's tutorial.
namespace guild {

// The steps, named for what the player is to do next.
namespace step {
inline constexpr int sendParty = 1;
inline constexpr int claimReward = 2;
inline constexpr int craftRelics = 3;
inline constexpr int seeRelics = 4;
inline constexpr int upgradeOffice = 5;
inline constexpr int meetCrew = 6;
}  // namespace step

int tutorialStep();
// Whether one of those steps is still to be done.
bool isInTutorial();
// Whether the player is held on the map until he sends his first party; never when its stage is taken.
bool mustSendParty();
// Whether the cores of the first adventure have been crafted, as far as the server has told.
bool hasSpentFirstCores();

// Lifts a popup that has been shown above the ordinary ones, if the tutorial is running.
void raiseInTutorial(Node* popup);
// Lets the guild's open popups step back among the ordinary ones, so that one of those can open on top.
void stepBack();

// Lets the player press this button and nothing else; the press calls the listener with the button. Without
// a button nothing happens.
void forcePress(TovNode::TovMenuItemSprite* button, MenuItem::Callback listener);
void forcePress(Widget* button, MenuItem::Callback listener);

}  // namespace guild
