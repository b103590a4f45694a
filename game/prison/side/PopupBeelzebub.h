#pragma once

#include "engine/base/Vector.h"
#include "game/ui/lists/DelegateListView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class InfoBeelzebub;
class ProgressBar;
class ServerReply;
class TovHttpNew;

// The exchange of the hell prison: a list of trades for helltrium, and below it the gauge that the player
// fills with helltrium to earn Beelzebub's jewel. A row is named "SLOT_" and the number of its slot.
class PopupBeelzebub : public DelegatePopup, public DelegateListView {
 public:
  PopupBeelzebub();
  ~PopupBeelzebub() override;

  static PopupBeelzebub* create() { return make<PopupBeelzebub>(); }
  bool init() override;
  void onEnter() override;

  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;
  int64_t listviewNumberOfCells(CListView* view) override;

 private:
  // --- The screen (PopupBeelzebub.cpp)
  void initVar();
  void uiAuthority();
  void uiPoints();
  void uiOpenSlot(Node* row, InfoBeelzebub* slot);
  void uiClosedSlot(Node* row, InfoBeelzebub* slot);
  void drawAuthority();

  // --- What the player does there (PopupBeelzebubActions.cpp)
  static int helltrium();
  // Null when there is no such slot.
  InfoBeelzebub* getBeelzebubIdx(int idx) const;
  static bool canTrade(const InfoBeelzebub& slot);
  bool canOpen(const InfoBeelzebub& slot) const;

  void onClickTradeArrow(InfoBeelzebub& slot, bool isUp);
  void onClickTrade(const InfoBeelzebub& slot);
  void onClickTradeOpen(const InfoBeelzebub& slot);
  void onClickPointArrow(bool isUp);
  void onClickPointSend();

  // Sends an action. When it has succeeded `apply` runs, also if the popup has closed, and the popup asks how
  // things stand now.
  void requestAction(TovHttpNew& request, std::function<void(const ServerReply&)> apply);
  void requestInfo();
  void responseInfo(const ServerReply& reply);

  Vector<InfoBeelzebub*> _slots;
  // The helltrium that the player is about to send, what he has sent, and the most that Beelzebub takes.
  int _pointAmount = 0;
  int _hellPoint = 0;
  int _hellMaxPoint = 0;

  CListView* _list = nullptr;
  // One of the two shows: the second until the jewel is earned.
  Node* _explanation = nullptr;
  Node* _points = nullptr;
  CText* _amountLabel = nullptr;
  ProgressBar* _gauge = nullptr;
  CText* _gaugeLabel = nullptr;
};
