#pragma once

#include <vector>

#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"
#include "game/adventure/screens/UILayerAdventureParent.h"

// A summary of one party, the guild's own or a friend's: its crew, and the effects that act on its runs.
class UILayerAdventurePartyMiniSpec : public UILayerAdventureParent {
 public:
  static UILayerAdventurePartyMiniSpec* create(Size size) {
    return make<UILayerAdventurePartyMiniSpec>(size);
  }
  bool init(Size size);

  // The party's number, or that of the friend.
  void setAdventureID(int id) { _adventureID = id; }
  void setIsFriend(bool isFriend) { _isFriend = isFriend; }
  // In a popup of its own, the name doesn't lead on to the party's popup.
  void setIsPopup(bool isPopup) { _isPopup = isPopup; }
  // Draws it for the first time, once those three are set.
  void initUi() { refreshUI(); }
  void refreshUI() override;

 private:
  void uiFriend();
  void uiTop();
  void uiMiddle();
  // A line for each effect, from that height down.
  void uiTable(const std::vector<E_ADVENTURE_PROPERTY_TYPE>& types, float top);
  void addCamp(Node* camp, Node* plate);
  double effectOf(E_ADVENTURE_PROPERTY_TYPE type) const;
  void onClickParty();

  int _adventureID = 0;
  bool _isFriend = false;
  bool _isPopup = false;
};
