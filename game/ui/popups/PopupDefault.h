#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Label.h"
#include "game/ui/popups/DelegatePopup.h"

class InfoItems;
namespace TovNode {
class TovMenuItemSprite;
}

// The message box of the whole game: a title, a message and buttons.
//
//   PopupDefault::showNotice("t_ui_error_30");
//   PopupDefault::ask(name, ui::text("t_ui_error_50"), whileAlive(this, [this] { buy(); }));
class PopupDefault : public DelegatePopup {
 public:
  // What a button does. Tie it with whileAlive to a screen that may close before.
  using Callback = std::function<void(PopupDefault*)>;

  PopupDefault();
  ~PopupDefault() override;

  // Title and message are texts that the player reads, not keys. The message can have the colours of CText.
  static PopupDefault* create(const std::string& title, const std::string& message);
  virtual bool init(const std::string& title, const std::string& message);

  // A notice with one button "OK", shown at once; the text's key, or the text itself.
  static PopupDefault* showNotice(const std::string& key, Callback callback = nullptr);
  static PopupDefault* showNoticeText(const std::string& message, Callback callback = nullptr);
  // The same under a title of its own.
  static PopupDefault* tell(const std::string& title, const std::string& message,
                            Callback callback = nullptr);
  // A question with the buttons "No" and "Yes", shown at once. The back key means no.
  static PopupDefault* ask(const std::string& title, const std::string& message, std::function<void()> yes,
                           std::function<void()> no = nullptr);
  // The same with other words: a button that only closes it, as the back key does, and one that goes on. Both
  // are keys.
  static PopupDefault* offer(const std::string& title, const std::string& message,
                             const std::string& closeKey, const std::string& goOnKey,
                             std::function<void()> goOn);
  // Without a title it is a notice.
  static PopupDefault* offer(const std::string& message, const std::string& closeKey,
                             const std::string& goOnKey, std::function<void()> goOn);

  // Adds a button that calls the callback and then closes the popup, unless isClose is off. The back key
  // does the same as the last button with isBackKey, and always closes.
  TovNode::TovMenuItemSprite* addButton(const std::string& text, bool isBackKey = true,
                                        Callback callback = nullptr, bool isClose = true);
  // Adds a button with the picture and the count of an item.
  TovNode::TovMenuItemSprite* addButton(InfoItems* item, bool isBackKey = true, Callback callback = nullptr,
                                        bool isClose = true);

  // Sets the size of the message, (500, 250) at first; the popup itself always covers the screen.
  void setContentSize(Size size);
  // Moves the whole box.
  void setContentPosition(double x, double y);
  void setAlignment(Align horizontal, Align vertical);

  void backkey() override;

 private:
  void uiTop();
  void uiContent();
  void uiButton();
  void drawContainer();
  Node* renewPart(RefPtr<Node>& part, Size size, Vec2 anchor);
  TovNode::TovMenuItemSprite* addButton(TovNode::TovMenuItemSprite* button, bool isBackKey, Callback callback,
                                        bool isClose);

  std::string _title;
  std::string _message;
  Size _messageSize{500, 250};
  Align _horizontal = Align::centre;
  Align _vertical = Align::centre;
  Callback _backKeyAction;
  Vector<TovNode::TovMenuItemSprite*> _buttons;
  RefPtr<Node> _titleBar, _messageArea, _buttonBar;
};
