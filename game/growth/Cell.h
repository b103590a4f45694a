#pragma once

#include <functional>
#include <string>

#include "game/growth/RestingCell.h"
#include "game/player/E_PLACE.h"

class CText;
class NineSlice;
class Sprite;
namespace TovNode {
class TovMenu;
class TovMenuItemSprite;
}  // namespace TovNode

namespace ModelCell {

class UpgradeBtn;

// Why a row has to be drawn anew.
enum class E_CHANGE_STATE { NONE = 0, BOUGHT = 1, REDRAW = 2, FIRST = 4 };

// Base of the rows in the growth tabs: an icon, a name, a level, an effect and a button with a price.
class Cell : public RestingCell {
 public:
  static constexpr float rowHeight = 135;

  Cell();
  ~Cell() override;
  bool init() override;

  // Any state but NONE calls the listener once: at once, or as soon as there is one.
  void setState(E_CHANGE_STATE state);
  void setChangeStateListener(std::function<void()> listener);

  // The tutorial points at this button.
  TovNode::TovMenuItemSprite* getUpgradeButton() const { return _upgradeButton; }

 protected:
  // --- Looks
  // One of the pictures "Assets/ui_common/list_bg_%d.png".
  void setBackground(const std::string& picture);
  // Shows the picture as wide as the icon button.
  void setIcon(const std::string& picture);
  // A small picture in the icon's lower right corner that tells what a touch opens.
  void addIconBadge(const std::string& picture);
  // Adds the description label, and makes the effect a line of ordinary text below it.
  void addDescription(const std::string& text = "");
  // The description ends before the upgrade button where that is shown, and `reserved` points earlier.
  void fitDescription(bool isBesideButton, float reserved = 0);
  // Shows the level of a row without a description, which has room for a gap below the name.
  void showLevelWithGap();
  // Writes two big numbers on the upgrade button, in their short forms.
  void showOffer(const std::string& price, const std::string& gain);
  // Makes the upgrade button bright or grey.
  void setAffordable(bool isAffordable);

  // "LV.3(MAX20)" and "LV.20(MAX)"; only "LV.3" when the maximum is 0.
  static std::string levelText(int level, int maxLevel = 0);
  // " [+10LV]" for the levels that honors and costumes add; "" without any.
  static std::string bonusText(int levels);
  static void playUpgradeSound();
  // A hidden sprite in front of all else; `flash` shows it while the numbered pictures of a path play on it.
  static Sprite* addEffect(Node* parent, const std::string& picture, Vec2 position);
  static void flash(Sprite* effect, const std::string& pictures, std::initializer_list<int> numbers,
                    float secondsPerPicture);

  // Asks whether to buy the level after `_level` for so many gems; `buy` runs on a yes while the row lives.
  void askForNextLevel(const std::string& name, int gems, std::function<void()> buy);

  E_PLACE _place = E_PLACE::NORMAL;
  // The level that the row shows.
  int _level = 0;

  NineSlice* _background = nullptr;
  TovNode::TovMenu* _menu = nullptr;
  // The button around the icon, which is named "ICON".
  TovNode::TovMenuItemSprite* _iconButton = nullptr;
  Sprite* _icon = nullptr;
  CText* _nameLabel = nullptr;
  // The level is hidden at first.
  CText* _levelLabel = nullptr;
  CText* _effectLabel = nullptr;
  // Null until addDescription.
  CText* _descriptionLabel = nullptr;

  RefPtr<UpgradeBtn> _upgrade;
  TovNode::TovMenuItemSprite* _upgradeButton = nullptr;
  CText* _priceLabel = nullptr;
  CText* _topLabel = nullptr;
  Sprite* _coinIcon = nullptr;

 private:
  E_CHANGE_STATE _state = E_CHANGE_STATE::FIRST;
  std::function<void()> _changeStateListener;
};

}  // namespace ModelCell
