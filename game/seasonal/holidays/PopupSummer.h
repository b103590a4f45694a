#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class CText;
class ServerReply;

// Tells of the summer's pearls, and how many the player has.
class PopupSummer : public DelegatePopup {
 public:
  static PopupSummer* create() { return make<PopupSummer>(); }
  bool init() override;
  using DelegatePopup::init;
  void onEnter() override;

  // What the button that leads to the pearls does; the popup stays open.
  void setCallbackShortcuts(std::function<void()> callback) { _shortcut = std::move(callback); }

 private:
  void uiContents(Node* area);
  void uiPearls(Node* area);
  void requestInfo();
  void responseInfo(const ServerReply& reply);
  void onClickShortcuts();

  CText* _pearls = nullptr;
  std::function<void()> _shortcut;
};
