#pragma once

#include <functional>

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/UILayerAdventureParent.h"
#include "game/core/DelegateRefresh.h"

class CraftBanner;
class InfoAdventureCore;
class InfoItems;
namespace TovNode {
class TovMenuItemSprite;
}

// The tab where the player chooses a kind of core and has relics made of it.
class UILayerAdventureRelicCrafting : public UILayerAdventureParent,
                                      public TableViewDataSource,
                                      public DelegateRefresh {
 public:
  UILayerAdventureRelicCrafting();
  ~UILayerAdventureRelicCrafting() override;
  static UILayerAdventureRelicCrafting* create(Size size) {
    return make<UILayerAdventureRelicCrafting>(size);
  }
  bool init(Size size);

  // How it turns its window to the shop.
  void setCallbackMoveShop(std::function<void()> callback) { _moveShop = std::move(callback); }
  // In the tutorial's step for it, leaves the player nothing to press but the button for ten relics.
  void showButtonForceTutorial();

  void onEnter() override;
  void refreshUI() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_cores.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  using Relics = Vector<InfoItems*>;

  // Lists the cores anew, and chooses the one to begin with.
  void setCoreList();
  void uiBottom();
  void uiFriendBar();

  void onClickCore(InfoAdventureCore* core, const Node* row);
  void onClickCraft(int amount);
  void onClickFriendCraft(const Node* button);
  void requestCraft(InfoAdventureCore* core, int amount);
  void callbackCraft(InfoAdventureCore* core, int code, const Relics& relics);
  void callbackTransferShop();

  Vector<InfoAdventureCore*> _cores;
  RefPtr<InfoAdventureCore> _selected;
  std::function<void()> _moveShop;

  CraftBanner* _banner = nullptr;
  TableView* _table = nullptr;
  Node* _bottom = nullptr;
  RefPtr<TovNode::TovMenuItemSprite> _tutorialButton;
};
