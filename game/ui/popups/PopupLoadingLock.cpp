/*
 * Wraps `next` with whenAnswered at once, before the wait begins, and calls the result when the
 * seconds are over.
 */
#include "game/ui/popups/PopupLoadingLock.h"

#include "engine/actions/Actions.h"

void PopupLoadingLock::during(Node* screen, float seconds, std::function<void()> next) {
  screen->run(action::sequence(action::wait(seconds), action::call(whenAnswered(screen, std::move(next)))));
}
