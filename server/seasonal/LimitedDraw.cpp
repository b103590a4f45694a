/*
 * Sells random prizes from numbered boxes for event coins and pays extra prizes as the draws add
 * up. whileRunning() finds the round and builds a Box over the player's "draw" document, and the
 * handlers do their work through it. Stock, draw count and claimed levels lie in that document
 * under the round's first day, so a new round starts with none of them. bonusOf() decides what the
 * track pays, both for a claim and for closeLast(), which settles the levels that a round has left
 * open.
 */
#include "server/seasonal/LimitedDraw.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/core/calendar/TimedEvents.h"
#include "game/player/Stones.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/missions/MissionBonus.h"

// The limited draw. Each player has a box of his own, whose limited prizes are filled up every few days. A
// new round begins the bonus track anew; coins that are left keep.
namespace {

constexpr int tooFewCoins = 0, isOver = 2, notPossible = 3;
constexpr E_ITEMS coin = E_ITEMS::EVENT_TICKET;
// That many draws at once bring one prize more.
constexpr int bigDraw = 10;
// The "item_limit" of a prize that doesn't run out; left() hands it on to the game as it is.
constexpr int unlimited = -1;

Json settings(Call& call) {
  return events::settings(call, timedEvent::limitedDraw);
}

void payPrize(Wallet& wallet, const Json& row) {
  wallet.pay({row["item_idx"].toInt(), row["type_params"].toInt()}, row["item_count"].toInt());
}

// What a level of the bonus track pays; missing until that many draws reach it.
Json bonusOf(Call& call, int level, int draws) {
  for (const Json row : call.tables.rows(E_TABLE::EVENT_LIMIT_COIN_FIXED)) {
    // The counts add up along the track. With rows of 10, 20 and 30, level 2 needs 30 draws, so 25
    // draws end at -5 and pay nothing yet.
    if (row["idx"].toInt() <= level) draws -= row["count"].toInt();
  }
  return draws < 0 ? Json() : call.tables.row(E_TABLE::EVENT_LIMIT_COIN_FIXED, level);
}

// The player's box and bonus track in a round that runs.
class Box {
 public:
  Box(Call& call, events::Round round)
      : _call(call), _round(round), _state(call.document("draw").keptFor("round", round.firstDay())) {}

  Document& draws() { return _state["draws"]; }
  Document& claimedLevels() { return _state["claimed"]; }
  Document& wasWelcomed() { return _state["welcomed"]; }

  // False when nothing is in the box of that number.
  bool drawOne(int box) {
    // The weights are worked out anew for each prize, so a limited one that ran out a moment ago
    // in the same big draw can't come again.
    const int index = _call.dice.pick(weights(box));
    if (index < 0) return false;
    taken(rows()[index]) += 1;
    payPrize(_call.wallet(), rows()[index]);
    return true;
  }

  // A reply with the box as it is now.
  JsonText reply() {
    JsonText claimed = JsonText::list();
    for (int level = 1; level <= claimedLevels().toInt(); ++level) claimed.add(level);
    return _call.wallet().reply(
        {{"_result", 1},
         {"_reset_time", std::min(Calendar::startOf(lastFill() + daysOfStock()), _round.end)},
         {"_total_coin", _call.wallet().balance(coin)},
         {"_total_count", draws().toInt()},
         {"_item_info_list", prizes()},
         {"_fixed_reward_list", claimed},
         {"_is_gift", mail::waits(_call, _call.player)}});
  }

 private:
  const Json& rows() { return _call.tables.rows(E_TABLE::EVENT_LIMIT_COIN); }
  // At least 1, since lastFill() divides by it.
  int daysOfStock() { return std::max(settings(_call)["stock_days"].toInt(), 1); }
  // With first day 100 and stock for 3 days, day 107 is 1 day past a fill, so the last one was on
  // day 106 and reply() names day 109 as the next.
  int lastFill() {
    const int today = _call.today().day();
    return today - (today - _round.firstDay()) % daysOfStock();
  }
  // Kept for the day of the last fill, so the count starts from 0 at the next one without a step
  // that clears it.
  Document& taken(const Json& row) {
    return _state["stock"].keptFor("day", lastFill())["taken"][row["idx"].toInt()];
  }

  // A stone of which the player has all would be lost on him.
  bool isUseless(const Json& row) {
    const Json item = _call.tables.row(E_TABLE::ITEMS, row["item_idx"].toInt());
    const E_ENCHANT_STONE kind = stone::named(item["type_detail"].toText());
    if (item["type"].toText() != "STONE" || !stone::exists(kind)) return false;
    // The request itself brings the player's stones, in the order of the kinds from stone::attack
    // on.
    return _call.fields["_stones"][static_cast<size_t>(kind - stone::attack)].toInt() >= stone::limit(kind);
  }

  int left(const Json& row) {
    if (isUseless(row)) return 0;
    const int limit = row["item_limit"].toInt();
    // Without the floor of 0, a limit of 3 with 4 taken would give -1, which means unlimited.
    return limit == unlimited ? unlimited : std::max(limit - taken(row).toInt(), 0);
  }

  // One for each row. What is gone leaves its chance to the rest.
  std::vector<double> weights(int box) {
    // Rows of other boxes get 0 instead of being skipped, so that an index into the weights is
    // also one into rows(). left() is compared with 0 and not asked to be above it, because
    // unlimited is -1.
    std::vector<double> weights;
    for (const Json row : rows())
      weights.push_back(row["box_idx"].toInt() == box && left(row) != 0 ? row["item_chance"].toInt() : 0);
    return weights;
  }

  JsonText prizes() {
    JsonText list = JsonText::list();
    for (size_t index = 0; index < rows().size(); ++index) {
      const Json row = rows()[index];
      const std::vector<double> all = weights(row["box_idx"].toInt());
      // At least 1, so that an empty box shows chances of 0 instead of dividing by 0.
      const double sum = std::max(std::accumulate(all.begin(), all.end(), 0.0), 1.0);
      // The chance is in hundredths of a percent of what is left in the row's own box: weights of
      // 30 and 10 become 7500 and 2500.
      list.add(JsonText::object({{"box_idx", row["box_idx"].toInt()},
                                 {"item_idx", row["item_idx"].toInt()},
                                 {"type_params", row["type_params"].toInt()},
                                 {"item_count", row["item_count"].toInt()},
                                 {"item_limit", left(row)},
                                 {"item_chance", static_cast<int>(std::lround(10000 * all[index] / sum))}}));
    }
    return list;
  }

  Call& _call;
  const events::Round _round;
  Document& _state;
};

Answer info(Call& call, Box& box) {
  if (!box.wasWelcomed()) {
    box.wasWelcomed() = true;
    const JsonText gift =
        JsonText::object({{"idx", static_cast<int>(coin)}, {"count", settings(call)["mail_coins"].toInt()}});
    // Sent before the reply is built, as its "_is_gift" tells whether mail waits.
    mail::send(call, call.player, settings(call)["mail_title"].toText(), gift.text());
  }
  return box.reply();
}

Answer draw(Call& call, Box& box) {
  const int count = call.fields["_count"].toInt();
  if (count != 1 && count != bigDraw) return Answer::refusal(notPossible);
  if (!call.wallet().charge(coin, count)) return Answer::refusal(tooFewCoins);
  // A big draw costs 10 coins and gives 11 prizes, but counts as 10 on the bonus track.
  for (int prizes = count == bigDraw ? count + 1 : count; prizes > 0; --prizes) {
    if (!box.drawOne(call.fields["_boxidx"].toInt())) return Answer::refusal(notPossible);
  }
  box.draws() += count;
  return box.reply();
}

Answer claimBonus(Call& call, Box& box) {
  const int level = box.claimedLevels().toInt() + 1;
  const Json row = bonusOf(call, level, box.draws().toInt());
  // The level comes from the player's own state; the request only has to name the count in that
  // level's row.
  if (!row || row["count"].toInt() != call.fields["_count"].toInt()) return Answer::refusal(notPossible);
  box.claimedLevels() = level;
  payPrize(call.wallet(), row);
  return box.reply();
}

// The handler is a template argument, so that each instance is a plain function that fits into
// Paths.
template <Answer (*handler)(Call&, Box&)>
Answer whileRunning(Call& call) {
  const events::Round round = events::running(call, timedEvent::limitedDraw);
  if (!round) return Answer::refusal(isOver);
  Box box(call, round);
  return handler(call, box);
}

const MissionBonus bonus(timedEvent::limitedDraw, [](Call& call) {
  call.wallet().pay(coin, settings(call)["mission_coins"].toInt());
});

const Paths paths = {{"POST /event/limit/cion/info", whileRunning<info>},
                     {"POST /event/limit/coin/summon", whileRunning<draw>},
                     {"POST /event/limit/coin/reward", whileRunning<claimBonus>}};

}  // namespace

void limitedDraw::closeLast(Call& call) {
  const events::Round round = events::running(call, timedEvent::limitedDraw);
  Document& state = call.document("draw");
  // While a round runs, keptFor() has turned to it and the one before lies under "before". With
  // none running, the state itself is still that of the last round played.
  Document& last = round ? state.keptFor("round", round.firstDay())["before"] : state;
  // A clock that is behind comes back to a later one.
  if (last["round"].toInt() > call.today().day()) return;
  Document scratch;
  Wallet gifts(scratch, call.tables, call.now);
  // Raising "claimed" moves the loop on and keeps a later call from paying the same level twice.
  // With 1 claimed, 35 draws and 10 for each level, it pays levels 2 and 3 and stops at 4, which
  // needs 40.
  while (const Json row = bonusOf(call, last["claimed"].toInt() + 1, last["draws"].toInt())) {
    last["claimed"] += 1;
    payPrize(gifts, row);
  }
  mail::sendPaid(call, settings(call)["bonus_title"].toText(), gifts);
}
