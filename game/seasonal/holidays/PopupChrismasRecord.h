#pragma once

#include <utility>
#include <vector>

#include "game/ui/popups/DelegatePopup.h"

class ServerReply;

// The scoreboard of the Christmas contest between the red and the blue side.
class PopupChrismasRecord : public DelegatePopup {
 public:
  static PopupChrismasRecord* create() { return make<PopupChrismasRecord>(); }
  bool init() override { return DelegatePopup::init(DelegatePopupType::FRAMED); }
  using DelegatePopup::init;
  void onEnter() override;

 private:
  void requestRaidRecord();
  void responseRaidRecord(const ServerReply& reply);
  void initUi();
  void uiContents(Node* area);

  // The scores of red and of blue on each day that was played.
  std::vector<std::pair<int, int>> _days;
};
