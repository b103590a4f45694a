#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/ui/popups/DelegatePopup.h"

class CText;
enum class E_ITEMS;
namespace TovNode {
class TovMenu;
}

// Base of the popups in which the player picks a target level with a keypad, sees what it brings and costs,
// and buys all levels up to it at once. The popup stays open after a purchase.
class PopupCalculator : public DelegatePopup {
 public:
  // Called after each purchase.
  void setCallback(std::function<void()> callback) { _callback = std::move(callback); }

  void onEnter() override;

 protected:
  // What is levelled, as the top of the popup shows it.
  struct Subject {
    std::string name;
    std::string description;
    std::string icon;
    std::string box = "Assets/ui_common/box_quest.png";
  };
  // One way to pay: a line with the price and the button that buys.
  struct Payment {
    CText* price = nullptr;
    TovNode::TovMenuItemSprite* button = nullptr;
  };
  enum Tag { MAX = 24, APPLY = 101, APPLY_POINTS = 102 };

  // --- What a calculator knows about its subject
  virtual int readLevel() const = 0;
  virtual int maxLevel() const = 0;
  // The effect at the target level, in percent.
  virtual double effect() const = 0;
  virtual int effectDecimals() const { return 2; }
  // What it reads as where it is no percentage.
  virtual std::string countedEffect() const { return ""; }
  // Writes the subject's present level into the top block.
  virtual void drawSubject();
  // Writes the prices of the range and switches the buttons on or off.
  virtual void drawPrices() = 0;
  // Looks for the highest affordable level and hands it to `aimAt`.
  virtual void searchMax() = 0;
  // Pays for the range, which is not empty, and stores the target level. False when the player can't pay.
  virtual bool buy(Tag payment) = 0;

  // --- Building, after DelegatePopup::init
  void initUi(const std::vector<E_ITEMS>& currencies, const Subject& subject);
  // The first payment has the upper line.
  Payment addPayment(Tag tag, const std::string& icon, Rgb color, float buttonX);
  TovNode::TovMenuItemSprite* addButton(Size size, const std::string& picture, const std::string& offPicture,
                                        Vec2 position, std::function<void()> click);
  void drawLevelLine(int level, int max);

  // --- The range
  int current() const { return _current; }
  int target() const { return _target; }
  // Sets the target, between the present level and the maximum, and redraws.
  void aimAt(int level);
  // After a change of the level: begins anew from there and tells the opener.
  void finishPurchase();

  Node* _iconBox = nullptr;
  CText* _currentValue = nullptr;

 private:
  void uiCurrency(const std::vector<E_ITEMS>& currencies);
  void uiCorner();
  void uiTop(const Subject& subject);
  void uiBottom();
  void uiKeypad();
  TovNode::TovMenuItemSprite* addKey(int tag, const std::string& text, Size size, Vec2 position,
                                     std::function<void()> click);

  void drawArtifactInfo();
  void drawArtifactLevel();
  void onClickCurrency();
  void onClickConfirm(Tag payment);

  int _current = 0;
  int _target = 0;
  // For a while after a touch on the magnifier the effect has all its digits.
  bool _showsAllDigits = false;
  std::function<void()> _callback;

  TovNode::TovMenu* _menu = nullptr;
  Node* _resultBox = nullptr;
  CText* _levelLabel = nullptr;
  CText* _effectLabel = nullptr;
  CText* _targetValue = nullptr;
  CText* _addedValue = nullptr;
};
