/*
 * Hangs a dot into a button and runs an endless action on it that sets its visibility from the
 * condition.
 */
#include "game/ui/CheckedReddot.h"

#include "engine/actions/Actions.h"
#include "game/ui/UIReddot.h"

UIReddot* addCheckedReddot(Node* button, Vec2 position, Vec2 anchor, float secondsBetween,
                           std::function<bool()> isNeeded) {
  UIReddot* dot = UIReddot::create(E_REDDOT_TYPE::DOT, anchor);
  dot->setPosition(position);
  dot->setVisible(false);
  button->add(dot, 100, 100);
  const auto check = [isNeeded = std::move(isNeeded)](Node* node) { node->setVisible(isNeeded()); };
  // The check stands before the wait, so the dot need not stay hidden for the whole first
  // interval.
  dot->run(action::forever(action::sequence(action::callWithNode(check), action::wait(secondsBetween))));
  return dot;
}
