#pragma once

#include "engine/scroll/TableView.h"
#include "game/core/DelegateRefresh.h"
#include "game/spirits/SpiritPopup.h"

class InfoWeaponSpirit;

// The weapon spirits that the player has and those that he can get, a row for each grade, with his contracts
// above them and the sum of their bonuses below.
class PopupListWeaponSpirit : public SpiritPopup, public TableViewDataSource, public DelegateRefresh {
 public:
  PopupListWeaponSpirit();
  ~PopupListWeaponSpirit() override;
  static PopupListWeaponSpirit* create() { return make<PopupListWeaponSpirit>(); }
  bool init() override;

  void onEnter() override;
  void onExit() override;
  // All spirits count as seen from then on.
  void hide() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void callbackInfo(bool succeeded, int code);
  void uiReload();
  void uiTop();
  void uiBottom();
  static void onClickSynergyInfo();

  // --- Ranking up all, a request for each spirit
  void onClickAllRankUP();
  void startAllRankUp();
  void requestAllRankUp();
  void callbackRankUp(bool succeeded, int copiesBefore);
  void endAllRankUp();

  Vector<InfoWeaponSpirit*> _spirits;
  bool _isRankingUp = false;
  // The position in the list that the rank-ups have reached.
  size_t _progress = 0;
  Node* _top = nullptr;
  TableView* _table = nullptr;
  Node* _bottom = nullptr;
};
