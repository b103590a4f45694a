/*
 * Keeps a player's token, quest counters and paid marks in the event's own document, which the
 * constructor ties to the day of the round's end. Throws feed the counters, and claim compares
 * them with a quest's row, so counting has to come before claiming.
 */
#include "server/events/DiceRound.h"

#include <algorithm>

#include "server/base/Call.h"

DiceRound::DiceRound(Call& call, const std::string& feature, int64_t end)
    : _call(call), _state(call.document(feature)), _isNew(_state["round"].toInt() != Calendar(end).day()) {
  // _isNew was read in the initializer list, before this stamps the document with the current
  // round.
  _state.keptFor("round", Calendar(end).day());
}

Document& DiceRound::today() {
  return _state["today"].keptFor("day", _call.today().day());
}

int DiceRound::position() {
  return _state["position"].toInt();
}

// On 20 tiles, a token at 17 that throws 5 stops at 19 and counts a lap; the next throw starts
// from 0.
DiceRound::Throw DiceRound::throwDie(E_TABLE board) {
  const Json& tiles = _call.tables.rows(board);
  const int last = std::max(static_cast<int>(tiles.size()) - 1, 0);
  const int dice = _call.dice.between(1, 6);
  const int from = position() < last ? position() : 0;
  const int to = std::min(from + dice, last);
  _state["position"] = to;
  count("throws");
  if (to == last) count("laps");
  return {dice, tiles[static_cast<size_t>(to)]};
}

void DiceRound::count(const std::string& what, int times) {
  _state["counts"][what] += times;
}

int DiceRound::progress(const Json& quest) {
  return _state["counts"][quest["counts"].toText()].toInt();
}

bool DiceRound::isPaid(const Json& quest) {
  return _state["paid"][quest["idx"].toInt()].toBool();
}

bool DiceRound::claim(const Json& quest) {
  if (isPaid(quest) || progress(quest) < quest["quest_count"].toInt()) return false;
  _state["paid"][quest["idx"].toInt()] = true;
  return true;
}
