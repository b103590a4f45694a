#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/ui/popups/DelegatePopup.h"

// Asks a new player to agree to the terms and the permissions.
class PopupUserAgree : public DelegatePopup {
 public:
  static PopupUserAgree* create() { return make<PopupUserAgree>(); }
  bool init() override;

  // Called when the player accepts all documents.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  struct structUserAgree {
    std::string textKey;
    std::string address;
    bool isAgreed = true;
  };

  void initVar();
  void initUi();
  void uiContents();
  void uiButton();
  // The sender's tag is the place of its document.
  void onClickOption(Ref* sender);
  void onClickLink(Ref* sender);
  void onClickOk();

  std::vector<structUserAgree> _documents;
  std::function<void()> _callbackResult;
};
