#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "game/ui/Ui.h"

class InfoEventRaceHorse;

// What the screens of the race have in common.
namespace raceViews {

// The colour of names and amounts.
inline constexpr Rgb cream{250, 255, 205};
inline constexpr const char* coinIcon = "Assets/icon/icon_race_coin.png";
inline constexpr const char* ticketIcon = "Assets/icon/icon_race_ticket.png";

// 1234567 coins read 1.2B.
std::string coins(double count);
// One line that shrinks to fit its box.
CText* line(const std::string& text, float size, Rgb color, Size box, Align horizontal = Align::centre);
// The same in white with a black edge.
CText* caption(const std::string& text, float size, Size box, Align horizontal = Align::centre);
// A stretched button with a name, in a menu of its own.
TovNode::TovMenuItemSprite* addButton(Node* parent, const std::string& name, const std::string& picture,
                                      Rect place, std::function<void()> onClick);
// The way out of a screen, in its top left corner.
TovNode::TovMenuItemSprite* addBackButton(Node* screen, std::function<void()> onClick);
// Writes across the whole of such a button.
void addCaption(Node* button, const std::string& text, float size);

// Plays the pictures from the first number to the last, for ever, in place of what the sprite played before.
void loop(Sprite* sprite, const std::string& pictures, int first, int last, float secondsPerPicture = 0.1f);
// The rider's face in a frame.
Node* portrait(const InfoEventRaceHorse& horse);
// The name of the event in the player's language.
Sprite* logo(float scale);
// The middle of a popup, as high as it and no wider than the lanes.
Node* addContent(Node* popup);

void showHelp();
// While a screen of the race is open, only its music and its sounds are heard.
void takeOverSound();
void giveBackSound();
void playClick();

}  // namespace raceViews
