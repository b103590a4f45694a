#pragma once

#include "engine/base/Vector.h"
#include "game/core/DelegateRefresh.h"
#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class Sprite;
class StatFirstPage;
namespace Model {
class Hero;
}

// The player's stat sheet: the hero as he is dressed, his pets, the buffs that run, and pages of figures.
class PopupStat : public DelegatePopup, public DelegateRefresh {
 public:
  // The normal world has three pages behind tabs, the devil world one.
  static PopupStat* create(E_PLACE place) { return make<PopupStat>(place); }
  PopupStat();
  ~PopupStat() override;
  virtual bool init(E_PLACE place);
  using DelegatePopup::init;

  // What may have changed while the popup is open: the figures, the buffs and the princess's effect.
  void scheduleStatDraw(float seconds);
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // Dresses the hero anew.
  void drawHero();
  void callbackNickName();

  // Shows the page whose number is the sender's tag.
  void onClickSwitchLayer(Ref* sender);
  void onClickButton(Ref* sender);
  void onClickNickChange(Ref* sender);

 private:
  void initVar();
  void initUi();
  void initNickname();
  void initBuffIcon();
  void initHero();
  void initPet();
  void initButton();
  void initCostumeButton(Node* menu);
  // The height of the tabs in the container.
  float tabsY() const;
  void drawPrincessEffect();

  StatFirstPage* _firstPage = nullptr;
  // The pages, in the order of their tabs.
  Vector<Node*> _pages;
  Vector<TovNode::TovMenuItemSprite*> _tabs;
  Node* _container = nullptr;
  CText* _title = nullptr;
  CText* _nickname = nullptr;
  TovNode::TovMenuItemSprite* _rename = nullptr;

  Model::Hero* _hero = nullptr;
  Vector<Sprite*> _buffIcons;
  Sprite* _princessEffect = nullptr;
  E_PRINCESS_BUFF _princessBuff = 0;
};
