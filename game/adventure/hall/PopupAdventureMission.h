#pragma once

#include "game/adventure/screens/GuildPopup.h"

// The guild's daily and weekly missions, and a button that claims all that are finished.
class PopupAdventureMission : public GuildPopup {
 public:
  ~PopupAdventureMission() override;

  static PopupAdventureMission* create() { return make<PopupAdventureMission>(); }
  bool init() override;

 private:
  void uiTop(Node* header);
  void uiBottom();
  void onClickAllComplete();

  Node* _bottomArea = nullptr;
};
