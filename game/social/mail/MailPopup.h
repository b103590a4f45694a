#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "engine/scroll/TableView.h"
#include "game/core/items/ItemTotal.h"
#include "game/ui/popups/DelegatePopup.h"

namespace TovNode {
class TovMenuItemSprite;
}
class ServerReply;
namespace ModelInfo {
class InfoMail;
}

// The mailbox: the gifts that the server holds for the player, and a banner for our other games. A row's
// button is named "RECEIVE" and has the row as its tag.
class MailPopup : public DelegatePopup, public TableViewDataSource {
 public:
  MailPopup();
  ~MailPopup() override;

  static MailPopup* create() { return make<MailPopup>(); }
  bool init() override;
  void onEnter() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  using InfoMail = ModelInfo::InfoMail;

  // --- The screen (MailPopup.cpp)
  // Gives the height that the banner takes; 0 without one.
  float uiAds();
  void uiMail(float bottom);
  Node* receiveButton(InfoMail* mail);
  void uiDrawList();
  // Tells the player and the red dots whether anything is left.
  void drawGiftsLeft();

  // --- The server (MailPopupRequests.cpp)
  void requestMailList();
  void responseMailList(const ServerReply& reply, bool isApiNew);
  // Fetches those that haven't expired, one after the other.
  void receive(const Vector<InfoMail*>& mails);
  void requestMailReceive();
  void responseMailReceive(const ServerReply& reply, const Vector<InfoItems*>& granted);
  void finishRun();

  Vector<InfoMail*> _mails;
  // The list is drawn when the last reply is in. If one of them didn't come, no mail doesn't mean that none
  // waits.
  int _listsAwaited = 0;
  bool _isListMissing = false;

  // The gifts that one press fetches, and what has come of them so far.
  Vector<InfoMail*> _queue;
  ItemTotal _received;
  int _failures = 0;

  TableView* _table = nullptr;
  Node* _noGifts = nullptr;
  TovNode::TovMenuItemSprite* _claimAll = nullptr;
};
