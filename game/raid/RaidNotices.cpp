/*
 * Turns the season's end and the codes of the server's replies into texts for the raid's screens.
 */
#include "game/raid/RaidNotices.h"

#include "game/core/UtilsDate.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidResults.h"
#include "game/ui/Countdown.h"
#include "game/ui/Ui.h"

std::string raid::seasonTimeLeft() {
  const ui::TimeLeft left(NewRaidManager::getInstance()->getEndSeasonTime() - UtilsDate::getTime());
  return ui::text("t_ui_raid_end_time", left.days, left.hours, left.minutes);
}

bool raid::isClosed(int code) {
  return code == closed || code == closing;
}

const char* raid::errorKey(int code) {
  if (code == closed) return "t_ui_new_raid_error_1";
  return code == closing ? "t_ui_new_raid_error_2" : "t_ui_error_30";
}

// Code 3 alone has its own text here; 8 and 9 still tell of the closed raid through errorKey.
const char* raid::refusalKey(int code) {
  return code == notEnough ? "t_ui_error_31" : errorKey(code);
}
