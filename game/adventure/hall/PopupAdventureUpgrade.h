#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"
#include "game/adventure/screens/UpgradeLooks.h"
#include "game/player/Kinds.h"

class InfoAdventureUpgradeAbility;
class PopupAdventureUpgradeComplete;
enum class E_ITEMS;

// Base of the popups that level up furniture and crew: what the next level gives and costs, and the button
// that buys it. Each level-up is saved in the cloud before its result is shown.
class PopupAdventureUpgrade : public GuildPopup {
 public:
  // Runs after each level-up.
  void setCallbackUpgrade(std::function<void()> callback) { _onUpgrade = std::move(callback); }

 protected:
  using Done = std::function<void(bool succeeded, int code)>;

  bool initUi(const std::string& titleKey);
  // Null at the highest level.
  const InfoAdventureUpgradeAbility* nextLevel() const;
  TovNode::TovMenuItemSprite* upgradeButton() const { return _button; }

  // Null when the tables lack it; the others are called only when it is there.
  virtual const InfoAdventureLocalUpgradeBase* record() const = 0;
  virtual upgradeLooks::Subject subject() const = 0;
  // Chooses the look of the button, which can be pressed either way.
  virtual bool isUpgradeCondition() const = 0;
  virtual void requestUpgrade(const Done& done) = 0;
  virtual PopupAdventureUpgradeComplete* createResult() const = 0;

  // What the next level gives beside its effect, or "".
  virtual std::string bonusText() const { return ""; }
  // What it asks for beside its price, at the bottom of the area.
  virtual void uiRequirement(Node* /*area*/) {}
  // Whether the guild's screens are not to be redrawn yet: the hall would point at the tutorial's next button
  // through all that lies over it.
  virtual bool holdsGuildBack() const { return false; }

 private:
  void redraw(bool flashes);
  void uiContents(bool flashes);
  std::string effectText(const upgradeLooks::Subject& shown) const;
  void uiMine();
  void onClickMine(E_MINERAL mineral);
  void uiButton();
  int priceIn(E_ITEMS item) const;

  void callbackUpgrade(int code);
  void callbackLevelUp();

  Node* _contentsArea = nullptr;
  Node* _mineArea = nullptr;
  Node* _buttonArea = nullptr;
  // Null at the highest level.
  TovNode::TovMenuItemSprite* _button = nullptr;
  std::function<void()> _onUpgrade;
};
