#pragma once

#include "game/ui/popups/DelegatePopup.h"

class ServerReply;

// The stamp card: five stamps, one a day, each worth more coins and prison hearts than the last. Opening it
// asks the server for today's stamp.
class PopupEventDaily : public DelegatePopup {
 public:
  static PopupEventDaily* create() { return make<PopupEventDaily>(); }
  bool init() override;
  void onEnter() override;

 private:
  void initUi();
  void uiContents();
  void uiBottom();
  void requestInfo();
  void responseInfo(const ServerReply& reply);
  void drawContents();
  void drawBottom();

  int _stamps = 0;
  // This visit has added the last stamp.
  bool _isNewStamp = false;
  Node* _stampRow = nullptr;
  Node* _rewardStrip = nullptr;
};
