#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"

// The map on which the player picks the area that a party goes to.
class PopupAdventureWorldMap : public GuildPopup {
 public:
  // For one of the guild's parties by its number, or for a friend's by the number of the friend.
  static PopupAdventureWorldMap* create(int adventureID, bool isFriend) {
    return make<PopupAdventureWorldMap>(adventureID, isFriend);
  }
  bool init(int adventureID, bool isFriend);

  // Runs when the map closes after a party was sent, or the server has refused that.
  void setCallbackHide(std::function<void()> callback) { _onHide = std::move(callback); }

 private:
  void initUI();
  void uiMap();
  void uiLegend();
  void uiTouchArea();
  void uiBottom();
  void onClickArea(int area);
  void onClickClose() override;
  void callbackHide();
  void callbackRefresh();

  int _adventureID = 0;
  bool _isFriend = false;
  std::function<void()> _onHide;
  Node* _mapArea = nullptr;
  Node* _touchArea = nullptr;
  Node* _bottomArea = nullptr;
};
