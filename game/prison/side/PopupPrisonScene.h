#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

class CText;
class Sprite;
class Widget;

// Base of the popups in which the player visits somebody who deals in hearts. Their upper part shows the
// host, what he says, and the player's hearts.
class PopupPrisonScene : public DelegatePopup {
 protected:
  static constexpr Size frameSize{732, 1017};
  static constexpr Size sceneSize{710, 414};
  // What lies below the scene is the popup's own.
  static constexpr float sceneBottom = 528;

  bool initScene(const std::string& title);
  void drawScene(const std::string& picture, const std::string& speech);
  // A button in the scene's top left corner.
  Widget* addEmblem(const std::string& picture);

 private:
  Node* _scene = nullptr;
  Sprite* _picture = nullptr;
  CText* _speech = nullptr;
};
