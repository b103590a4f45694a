#pragma once

#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/MenuItem.h"
#include "game/player/E_PLACE.h"

namespace TovNode {
class TovMenuItemSprite;
}

enum class DelegatePopupType {
  FRAMED = 0,     // _frame is there; set its size and build inside it
  FRAMELESS = 1,  // the popup draws its own background
};

// Base of every popup: a layer that dims the screen and keeps all touches from what lies below.
//
//   bool PopupPrize::init() {
//     if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
//     _frame->setContentSize({600, 800});
//     addTitle(ui::text("t_ui_notice"));
//     addCloseButton();
//     …
//   }
//
//   PopupPrize::create()->show();
class DelegatePopup : public ColorLayer {
 public:
  // A child of the running scene with this tag means that a popup is open.
  static constexpr int popupTag = 1000;

  DelegatePopup();
  ~DelegatePopup() override;

  virtual bool init(DelegatePopupType type);

  bool onKeyRelease(KeyCode key, Event* event) override;
  // The back key was pressed, or all popups are to close: does what the close button does.
  virtual void backkey();
  // Puts the popup on top of the running scene.
  virtual void show();
  // The same for a popup that only its own buttons close.
  void showInescapable();
  // Shows the next popup of the chain.
  virtual void hide();

  // False for a popup that the player must not leave now. It stays open also when all popups are to close.
  void setHideBackKey(bool hides) { _hidesOnBackKey = hides; }
  bool isHideBackKey() const { return _hidesOnBackKey; }
  // Whether the popup closes when all are to close. False for one that he has to see.
  void setHideAll(bool hides) { _hidesWithAll = hides; }
  bool isHideAll() const { return _hidesWithAll; }

  // Shown once this popup and all that were chained to it before have been closed.
  void setNextPopup(DelegatePopup* next);

 protected:
  // Puts the frame's lower edge that far above the screen's.
  void standAtBottom(float margin = 0);
  // Title and close button go to their usual places at the top of the frame, once that has its size.
  void addTitle(const std::string& text, float size = 32);
  TovNode::TovMenuItemSprite* addCloseButton();
  // The close button of a popup that draws its own frame.
  TovNode::TovMenuItemSprite* putCloseButton(Node* parent, Vec2 position);
  // The same for any other button that does more than to hide the popup.
  void setCloseButton(MenuItem* button) { _closeButton = button; }
  // From now on a touch that ends beside the frame closes the popup.
  void hideOnTouchOutside();
  // From now on every touch that no button takes closes it.
  void hideOnAnyTouch();
  // The same, unless the touch ends on `spared`.
  void hideOnTouch(const Node* spared);
  // Says what went wrong, and closes once the player has read it.
  void closeWithNotice(const std::string& key);

  // Where the player was when the popup was made.
  E_PLACE _place = E_PLACE::NONE;
  // Null in a frameless popup.
  RefPtr<NineSlice> _frame;

 private:
  bool _hidesOnBackKey = true;
  bool _hidesWithAll = true;
  RefPtr<DelegatePopup> _next;
  // Null in a popup that has none, or whose button only hides it.
  RefPtr<MenuItem> _closeButton;
};
