#pragma once

#include "game/adventure/screens/GuildPopup.h"

// The window of the adventure guild: the hall above, the parties below. It asks for the guild's state
// whenever it comes on the screen.
class PopupAdventureGuild : public GuildPopup {
 public:
  ~PopupAdventureGuild() override;

  static PopupAdventureGuild* create() { return make<PopupAdventureGuild>(); }
  bool init() override;

  void onEnter() override;
  void show() override;
  void hide() override;
  void stepBack() override;

 private:
  void initUi();
  template <class Half>
  void drawHalf(Node* holder, const std::string& name);
  void drawHalves();
  void callbackInfo(bool succeeded, int code);

  Node* _content = nullptr;
  Node* _upperHolder = nullptr;
  Node* _lowerHolder = nullptr;
};
