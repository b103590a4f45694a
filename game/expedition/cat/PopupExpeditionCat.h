#pragma once

#include <functional>

#include "engine/scroll/TableView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class InfoExpedCat;
enum class E_EXPEDITION_CAT_SKILL;

// The ship's cat in its cabin: it is fed, named and taught here, and hands over what it has found.
class PopupExpeditionCat : public DelegatePopup, public TableViewDataSource {
 public:
  PopupExpeditionCat();
  ~PopupExpeditionCat() override;

  static PopupExpeditionCat* create() { return make<PopupExpeditionCat>(); }
  bool init() override;
  void onEnter() override;
  void hide() override;

  // Called when the popup closes.
  void setCallbackRedraw(std::function<void()> callback) { _callbackRedraw = std::move(callback); }

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void initUi();
  void requestInfo();
  void callbackInfo(bool succeeded);
  void uiRedraw();
  void uiTitle();
  void uiDetailTop();
  void uiFood();
  void uiDetailStatus();
  void uiDetailBottom();

  void calculationCatFood(int step);
  void onClickFood();
  void callbackGiveCatFood(bool succeeded, int code, bool hasNewLevel);
  void checkCatName();
  void onClickName();
  void onClickReward();
  void callbackCatReward(bool succeeded);

  // --- The skills (PopupExpeditionCatSkills.cpp)
  void uiDetailContents();
  void uiSkillValue(Node* row, E_EXPEDITION_CAT_SKILL skill);
  void uiSkillButton(Node* row, E_EXPEDITION_CAT_SKILL skill);
  void catSkillUp(E_EXPEDITION_CAT_SKILL skill);
  void callbackCatSkillUp(bool succeeded, int code);
  static void showRefusal(int code);

  RefPtr<InfoExpedCat> _cat;
  // The cans that the next meal has.
  int _foodAmount = 0;
  // Lets the bonuses flash once after a new level.
  bool _hasNewLevel = false;
  std::function<void()> _callbackRedraw;

  Node* _titleLayer = nullptr;
  Node* _topLayer = nullptr;
  Node* _statusLayer = nullptr;
  Node* _contentsLayer = nullptr;
  Node* _bottomLayer = nullptr;
  Node* _dimming = nullptr;
  CText* _foodLabel = nullptr;
  TableView* _skills = nullptr;
};
