#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class PassInfo;

// Shows the badges that the player has just got for a finished column of the dungeon pass. To one who hasn't
// bought the pass it also offers the other column's.
class PopupDungeonPassBadge : public DelegatePopup {
 public:
  static PopupDungeonPassBadge* create(bool gotFree, bool gotPaid) {
    return make<PopupDungeonPassBadge>(gotFree, gotPaid);
  }
  bool init(bool gotFree, bool gotPaid);

  // Called when the player asks for the pass.
  void setCallbackPurchase(std::function<void()> callback) { _purchase = std::move(callback); }

 private:
  void uiBadge(Node* area, const PassInfo* pass, bool gotFree, bool gotPaid);
  void uiButton(bool isOffered);
  void onClickPurchase();

  std::function<void()> _purchase;
};
