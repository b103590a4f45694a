#pragma once

#include "engine/base/Vector.h"
#include "game/ui/popups/DelegatePopup.h"

class InfoItems;

// Shows what the player has fetched from his mailbox. If he wants it so, confirming sends his save to the
// server, which has forgotten these gifts by now.
class MailReceivePopup : public DelegatePopup {
 public:
  // The failures are the gifts that the server has refused.
  static MailReceivePopup* create(const Vector<InfoItems*>& items, int failures) {
    return make<MailReceivePopup>(items, failures);
  }
  virtual bool init(const Vector<InfoItems*>& items, int failures);
  using DelegatePopup::init;

 private:
  void uiText(int failures, float top);
  void uiButton();
  void onClickClose();
  void callbackSave(bool isSaved);
};
