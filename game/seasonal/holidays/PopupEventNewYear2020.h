#pragma once

#include "game/ui/popups/DelegatePopup.h"

class ServerReply;

// The letter of the new year. The first time that it is opened, a card with gems lies in it.
class PopupEventNewYear2020 : public DelegatePopup {
 public:
  static PopupEventNewYear2020* create() { return make<PopupEventNewYear2020>(); }
  bool init() override;
  using DelegatePopup::init;
  void onEnter() override;

 private:
  void requestInfo();
  void responseInfo(const ServerReply& reply);

  Node* _card = nullptr;
};
