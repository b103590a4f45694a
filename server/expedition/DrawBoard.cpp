// The draw board. Each of its prizes lies behind exactly one slot; which one is drawn when a slot is opened.

#include "server/expedition/DrawBoard.h"

#include <algorithm>

#include "game/expedition/ExpeditionRules.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"

using namespace expedition;

namespace {

// The "days" that a board lasts, the prizes of its "slots" and of its "boxes", and the title of the mail that
// brings a forgotten box.
const Json& plan(Call& call) {
  return call.tables.file("Data/draw_board.json");
}

int daysOfSeason(Call& call) {
  return std::max(plan(call)["days"].toInt(), 1);
}

int season(Call& call) {
  return call.today().day() / daysOfSeason(call);
}

// The "slots" or the "boxes" of the player's board: for each open place, which of the plan's prizes it held.
Document& opened(Call& call, const char* part) {
  return call.document("draw_board")[part];
}

JsonText written(const Json& prize) {
  return JsonText::object({{"type", prize["idx"].toInt()}, {"count", prize["count"].toInt()}});
}

JsonText shown(Call& call, const char* part) {
  const Json prizes = plan(call)[part];
  JsonText places = JsonText::list();
  for (size_t place = 0; place < prizes.size(); ++place) {
    const Document& held = opened(call, part)[place];
    places.add(written(held ? prizes[static_cast<size_t>(held.toInt())] : Json()));
  }
  return places;
}

bool isClosed(Call& call, const char* part, int place) {
  return place >= 0 && place < static_cast<int>(plan(call)[part].size()) && !opened(call, part)[place];
}

// A box belongs to the player once all of its slots are open.
bool isEarned(Call& call, int box) {
  for (int slot = 0; slot < drawSlots; ++slot) {
    if (bonusBoxOf(slot) == box && isClosed(call, "slots", slot)) return false;
  }
  return true;
}

// Draws one of the prizes that are left.
Json open(Call& call, const char* part, int place) {
  const Json prizes = plan(call)[part];
  Document& places = opened(call, part);
  std::vector<double> weights(prizes.size(), 1);
  for (const std::string& other : places.names()) {
    if (const auto gone = static_cast<size_t>(places[other].toInt()); gone < weights.size())
      weights[gone] = 0;
  }
  const int drawn = call.dice.pick(weights);
  places[place] = drawn;
  return prizes[static_cast<size_t>(drawn)];
}

Answer pay(Call& call, const Json& prize) {
  call.wallet().pay(prize["idx"].toInt(), prize["count"].toInt());
  return JsonText::object(
      {{"_result", code::success}, {"_reward", written(prize)}, {"_items", call.wallet().itemsText()}});
}

// The game draws with friendship points only, so expedition points become those, for one draw at a time.
void swapPoints(Call& call) {
  Wallet& wallet = call.wallet();
  const bool isBoardEmpty = opened(call, "slots").names().size() >= plan(call)["slots"].size();
  if (isBoardEmpty || wallet.balance(E_ITEMS::FRIENDSHIP) >= drawPrice) return;
  if (wallet.charge(E_ITEMS::EXPEDITION, pointsPerDraw)) wallet.pay(E_ITEMS::FRIENDSHIP, drawPrice);
}

Answer info(Call& call) {
  drawBoard::closeLast(call);
  swapPoints(call);
  return JsonText::object({{"_result", code::success},
                           {"_eventseason", season(call)},
                           {"_end_time", Calendar::startOf((season(call) + 1) * daysOfSeason(call))},
                           {"_swap_friend_point", drawPrice},
                           {"_is_event_bonus", plan(call)["boxes"].size() > 0},
                           {"_frindship", call.wallet().balance(E_ITEMS::FRIENDSHIP)},
                           {"_expedition", call.wallet().balance(E_ITEMS::EXPEDITION)},
                           {"_board", shown(call, "slots")},
                           {"_event_bonus", shown(call, "boxes")}});
}

Answer draw(Call& call) {
  drawBoard::closeLast(call);
  const int slot = call.fields["_order"].toInt(-1);
  if (call.fields["_eventseason"].toInt() != season(call)) return Answer::refusal(code::boardOver);
  if (call.fields["_type"].toText() != drawType) return Answer::refusal(code::drawsOff);
  if (!isClosed(call, "slots", slot)) return Answer::refusal(code::slotTaken);
  if (!call.wallet().charge(E_ITEMS::FRIENDSHIP, drawPrice)) return Answer::refusal(code::tooFewPoints);
  return pay(call, open(call, "slots", slot));
}

Answer claimBonus(Call& call) {
  drawBoard::closeLast(call);
  const int box = call.fields["_order"].toInt(-1);
  if (call.fields["_eventseason"].toInt() != season(call)) return Answer::refusal(code::boardOver);
  if (!isClosed(call, "boxes", box)) return Answer::refusal(code::slotTaken);
  if (!isEarned(call, box)) return Answer::refusal(code::tooFewPoints);
  return pay(call, open(call, "boxes", box));
}

const Paths paths = {{"GET /v1/event/point/draw/read/%d", info},
                     {"POST /v1/event/point/draw/update", draw},
                     {"POST /v1/event/point/draw/bonusUpdate", claimBonus}};

}  // namespace

void drawBoard::closeLast(Call& call) {
  Document& board = call.document("draw_board");
  if (board["season"].toInt() == season(call)) return;
  for (int box = 0; box < bonusBoxes; ++box) {
    if (!isClosed(call, "boxes", box) || !isEarned(call, box)) continue;
    const Json prize = open(call, "boxes", box);
    const JsonText gift =
        JsonText::object({{"idx", prize["idx"].toInt()}, {"count", prize["count"].toInt()}});
    mail::send(call, call.player, plan(call)["mail_title"].toText(), gift.text());
  }
  board.keptFor("season", season(call));
}
