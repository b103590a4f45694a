#pragma once

#include <functional>
#include <string>

#include "game/events/dice/PopupEventScreen.h"

class CText;
class EventQuestList;

// Base of an event's first screen. From the top down it has a scene, a guide with a button, the quests, and
// the banner that leads to the board.
class PopupEventHub : public PopupEventScreen {
 protected:
  struct Guide {
    const char* box;
    const char* headingKey;
    Rgb headingColor;
    const char* textKey;
  };

  bool initHub(const std::string& titleKey);
  // Gives the label on the guide's button.
  CText* uiGuide(const Guide& guide, const char* buttonPicture, const char* buttonName,
                 std::function<void()> press);
  // The second line follows an icon.
  void uiBanner(const std::string& headingKey, const char* icon, std::function<void()> press);

  Node* _sceneArea = nullptr;
  EventQuestList* _quests = nullptr;
};
