#pragma once

#include "engine/scroll/TableView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class PassInfo;
class PassLevelBar;
enum class E_PASS_REWARD_TYPE;

// The season's pass: its benefits, the player's level, and the ladder of rewards.
class PopupDungeonPass : public DelegatePopup, public TableViewDataSource {
 public:
  PopupDungeonPass();
  ~PopupDungeonPass() override;

  static PopupDungeonPass* create() { return make<PopupDungeonPass>(); }
  bool init() override;
  void onEnter() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiContents(Node* area);
  void uiList(Node* area);

  // Takes the manager's newest record and draws it.
  void drawPass();
  void drawPurchase();
  void drawBuffInfo();
  void drawList();
  void drawBadge();

  void requestPassInfo();
  void callbackPassInfo(bool succeeded);
  void closeWithoutPass();
  void onClickProgress();
  void onClickReward(int step, E_PASS_REWARD_TYPE column);
  void callbackPassReward(bool succeeded, bool gotFreeBadge, bool gotPaidBadge);
  void offerPurchaseOnceADay();
  void onClickPurchase();
  void callbackPurchase();

  // Null until the server has sent one.
  RefPtr<PassInfo> _pass;
  Node* _saleMenu = nullptr;
  CText* _timeLeft = nullptr;
  Node* _benefits = nullptr;
  PassLevelBar* _levelBar = nullptr;
  TableView* _ladder = nullptr;
  Node* _badges = nullptr;
};
