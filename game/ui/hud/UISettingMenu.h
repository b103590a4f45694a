#pragma once

#include <string>
#include <vector>

#include "engine/nodes/ColorLayer.h"
#include "game/player/E_PLACE.h"

class Layout;

// The menu button at the top of the main stage. It unfolds a panel with what is no part of the fight.
class UISettingMenu : public ColorLayer {
 public:
  enum class E_TYPE : int {
    ATTENDANCE = 1,
    MAIL,
    SAVE,
    STORY,
    POWER_SAVE,
    COLLECTION,
    FRIEND,
    COMMUNITY,
    SETTING,
  };

  static UISettingMenu* create(E_PLACE place) { return make<UISettingMenu>(place); }
  virtual bool init(E_PLACE place);
  using ColorLayer::init;
  // Whether an entry has a red dot.
  static bool hasNews();

  // Opens or closes the panel.
  void onExpand();
  void onClickExpand(Ref* sender);
  // The tag of a button is its place in the panel.
  void onClickMenu(Ref* sender);

  std::string getMenuName(E_TYPE type) const;
  std::string getMenuPath(E_TYPE type) const;

 private:
  void initVar();
  void initUi();
  void uiContainer();
  void drawExpand();
  void open(E_TYPE type);

  E_PLACE _place = E_PLACE::NONE;
  bool _isOpen = false;
  std::vector<E_TYPE> _menu;
  Size _panelSize;
  Layout* _panel = nullptr;
  // The z order of the closed menu; the open one stands in front of everything around it.
  int _zOrder = 0;
};
