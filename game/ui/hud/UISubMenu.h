#pragma once

#include <string>
#include <vector>

#include "engine/nodes/ColorLayer.h"
#include "game/player/E_PLACE.h"

class Button;
class Layout;

// The folding bar at the side of the main stage, with shortcuts to offers and to the player's buildings.
class UISubMenu : public ColorLayer {
 public:
  enum class E_TYPE : int { ADS_FREE = 1, SEASON, MY_HOME, ITEM_SHOP, MINE, TOWN };

  static UISubMenu* create(E_PLACE place) { return make<UISubMenu>(place); }
  virtual bool init(E_PLACE place);
  using ColorLayer::init;
  // Every entry into the scene opens or closes the bar; it starts open.
  void onEnter() override;

  void onExpand();
  void onClickExpand(Ref* sender);
  // The tag of a button is its place in the bar.
  void onClickMenu(Ref* sender);
  void onClickMenuLock(Ref* sender);

  std::string getMenuName(E_TYPE type) const;
  std::string getMenuPath(E_TYPE type) const;
  // "" for what is never locked.
  std::string getMenuLockPath(E_TYPE type) const;

  // Whether a reward waits at home.
  static bool isReddotMyHome();

 private:
  void initVar();
  void initUi();
  void drawContainer();
  void drawExpand();
  void addLock(Button* button, E_TYPE type);
  // Null for a sender that is none of the buttons.
  const E_TYPE* typeOf(Ref* sender) const;

  E_PLACE _place = E_PLACE::NONE;
  bool _isOpen = false;
  Size _openSize;
  std::vector<E_TYPE> _menu;
  Layout* _background = nullptr;
};
