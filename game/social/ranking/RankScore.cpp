/*
 * Turns a score into text; the grouped, shortened and floor forms all build on plain(), so a
 * change there reaches every one of them.
 */
#include "game/social/ranking/RankScore.h"

#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"

std::string rankScore::plain(double score) {
  return TovUtils::doubleToString(score);
}

std::string rankScore::grouped(double score) {
  return TovUtils::addCommaToString(plain(score), 3, ',');
}

std::string rankScore::shortened(double score) {
  return TovUtils::convertNumberToShort(plain(score));
}

std::string rankScore::floor(double score) {
  return ui::text("t_relic_option_9", grouped(score));
}
