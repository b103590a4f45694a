#include "server/events/BoardGame.h"

#include "game/core/calendar/TimedEvents.h"
#include "server/base/Call.h"
#include "server/events/Events.h"

void boardGame::noteRaidAttack(Call& call) {
  if (events::running(call, timedEvent::boardGame)) call.wallet().pay(E_ITEMS::BOARD_GAME_POINT, 10);
}
