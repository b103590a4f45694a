/*
 * Decorates buttons and icons with dots, marks, names and flashes. The functions that add
 * something hang a new child into the button, so positions count from the button's lower left
 * corner, and return or animate that child.
 */
#include "game/ui/ButtonMarks.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/CText.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Refresher.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

UIReddot* addReddot(Node* button, Vec2 position, Vec2 anchor, bool isVisible) {
  UIReddot* dot = UIReddot::create(E_REDDOT_TYPE::DOT, anchor);
  dot->setPosition(position);
  dot->setVisible(isVisible);
  button->add(dot, 100, 100);
  return dot;
}

// Starts hidden; from then on the refresher sets the visibility from the condition. The condition
// is kept with it, so what it captures has to live as long as the dot.
UIReddot* addCheckedReddot(Node* button, Vec2 position, Vec2 anchor, float secondsBetween,
                           std::function<bool()> isNeeded) {
  UIReddot* dot = addReddot(button, position, anchor, false);
  addRefresher(dot, secondsBetween, [dot, isNeeded = std::move(isNeeded)] { dot->setVisible(isNeeded()); });
  return dot;
}

void addEventMark(Node* button) {
  ui::put(button, UIReddot::create(E_REDDOT_TYPE::EVENT, {0.5f, 1}), {button->width() / 2, button->height()})
      ->setScale(0.65f);
}

CText* addIconName(Node* button, const std::string& name, float roomBeside) {
  CText* text = ui::outlinedLabel(name, {.size = 16});
  text->setLineSpacing(-10);
  // The spacing is set first because the height read here depends on it. A button 80 wide with 10
  // beside it gives an area of 80 + 2 * 10 = 100, into which a longer name shrinks.
  text->setTextAreaSize({button->width() + 2 * roomBeside, text->height()});
  text->setTextOverflow(Overflow::shrink);
  return ui::put(button, text, {button->width() / 2, 10}, {0.5f, 1});
}

void addGlint(Node* button) {
  Node* flash = ui::put(button, Sprite::create("Assets/ui/bg_icon/ef_btn_package_1.png"), ui::middle(button));
  // One round takes 3 * 0.13 s of pictures and 1 s of pause, 1.39 s in all. It has to begin with
  // show, since the round before ended hidden.
  flash->run(action::forever(action::sequence(action::show(),
                                              ui::play("Assets/ui/bg_icon/ef_btn_package_%d.png", 3, 0.13f),
                                              action::hide(), action::wait(1))));
}

const char* checkMark(bool isOn) {
  return isOn ? "Assets/ui/mission/mission_on.png" : "Assets/ui/mission/mission_off.png";
}

// A full cycle takes twice the given seconds. The mark comes back so that the call can wrap its
// creation.
Node* pulse(Node* mark, float seconds) {
  mark->run(action::forever(action::sequence(action::fadeOut(seconds), action::fadeIn(seconds))));
  return mark;
}
