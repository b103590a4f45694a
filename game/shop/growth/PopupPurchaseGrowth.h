#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/ui/lists/DelegateListView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class InfoProduct;
class InfoProductGrowth;
class Sprite;

// One track of the growth passes, a level at a time: its pass, and its goals with their rewards.
class PopupPurchaseGrowth : public DelegatePopup, public DelegateListView {
 public:
  PopupPurchaseGrowth();
  ~PopupPurchaseGrowth() override;

  // The tracks are named in InfoProductGrowth.
  static PopupPurchaseGrowth* create(const std::string& track) { return make<PopupPurchaseGrowth>(track); }
  bool init(const std::string& track);
  void onEnter() override;

  int64_t listviewNumberOfCells(CListView* view) override;
  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;

 private:
  bool isPrison() const;
  // The screen follows with the next info.
  void selectLevel(int level);
  void requestInfo();
  void callbackInfo(bool succeeded, bool isBought);

  // --- The banner
  void uiInfo(Node* frame);
  void uiSwitch(Node* menu, Vec2 position);
  void drawInfo();
  void onClickMove();

  // --- The levels and the pass
  void uiContentCash(Node* frame);
  void drawContentCash();
  void drawPass(const InfoProduct& product);
  void drawLevelButton(int level);
  void onClickLevel(int level);
  void onClickBuy();
  void callbackBuy(bool succeeded, int code, int product);

  // --- The goals
  void onClickGet(int idx);
  void callbackReceive(bool succeeded);

  std::string _track;
  // The level that the player has reached, and the one on the screen.
  int _nowLevel = 1;
  int _shownLevel = 1;
  // The shown level's product, and its goals.
  int _pass = 0;
  bool _isBought = false;
  RefPtr<InfoProduct> _product;
  Vector<InfoProductGrowth*> _goals;

  Sprite* _banner = nullptr;
  Node* _passBox = nullptr;
  Node* _levelButtons = nullptr;
  CText* _levelLabel = nullptr;
  CListView* _list = nullptr;
};
