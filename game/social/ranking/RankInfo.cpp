/*
 * Fills a board entry from the server's JSON, notes which way a rank moves, and splits the costume
 * text into numbered parts.
 */
#include "game/social/ranking/RankInfo.h"

#include <algorithm>

#include "game/core/Json.h"
#include "game/core/UtilsString.h"

RankInfo::RankInfo(E_RANK_LOCAL_TYPE board, E_RANK_TYPE type, const Json& entry)
    : RankInfo(board, type, entry["rank"].toInt()) {
  _score = entry["score"].toDouble();
  _nick = entry["nick"].toText();
  _platform = entry["platform"].toText();
  _userIdx = entry["useridx"].toText();
  _skin = entry["skin"].toInt();
  _weapon = text::toInt(entry["weapons"].toText());
  setCostume(entry["costume"].toText());
}

void RankInfo::setRank(int rank) {
  // The old rank is needed here, so it is overwritten last: from 5 to 8 is WORSE, from 5 to 3 is
  // BETTER.
  _fluctuation = rank == _rank  ? E_RANK_FLUCTUATION::SAME
                 : rank > _rank ? E_RANK_FLUCTUATION::WORSE
                                : E_RANK_FLUCTUATION::BETTER;
  _rank = rank;
}

void RankInfo::setCostume(const std::string& numbers) {
  constexpr int clothes = 5, withJewel = 6;
  const std::vector<std::string> pieces = UtilsString::split(numbers, ',');
  // The sixth number is the jewel only where it ends the text.
  const int most = std::count(numbers.begin(), numbers.end(), ',') < withJewel ? withJewel : clothes;
  // Parts count from 1, pieces from 0. Five commas allow six parts, six commas only five; a
  // shorter text leaves the remaining parts out of the map.
  for (int part = 1; part <= most && part <= std::ssize(pieces); ++part)
    _costume[part] = text::toInt(pieces[part - 1]);
}
