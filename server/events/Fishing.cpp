/*
 * Serves the fishing requests of one player. whileRunning looks up the current round, builds an
 * Angler for the single request and calls the handler that the path names. The wallet holds bait
 * and rewards, while the DiceRound holds points, token and quest counters. Successful handlers end
 * in standing, which reads all of these afresh and so has to come after every change.
 */
#include "game/core/calendar/TimedEvents.h"
#include "game/events/dice/DiceResults.h"
#include "server/base/Call.h"
#include "server/events/DiceRound.h"
#include "server/events/Events.h"

// The fishing: bait catches fish, their points buy throws, and the tiles pay. Points are no item and lapse
// with their round; bait and pearls stay.
namespace {

constexpr E_ITEMS bait = E_ITEMS::FISHING_BAIT;
constexpr int mostCasts = 10;

// One request of a player while the event runs.
class Angler {
 public:
  Angler(Call& call, int64_t end)
      : _call(call),
        _wallet(call.wallet()),
        _settings(events::settings(call, timedEvent::fishing)),
        _round(call, "fishing", end) {}

  // The daily bait comes only with this request. The mark lies in the day's part of the state, so
  // a second request on the same day just reports.
  Answer info() {
    if (!_round.today()["came"]) {
      _round.today()["came"] = true;
      _wallet.pay(bait, setting("free_bait"));
    }
    return standing();
  }

  Answer buyBait() {
    const int count = _call.fields["_count"].toInt();
    const int price = setting("bait_price");
    // With a limit of 10 and 7 already bought today, 3 pass and 4 are refused. Subtracting from
    // the limit, rather than adding to the count, keeps a huge requested count from overflowing.
    // Counts below 1 get past this line and are stopped by the next check.
    if (count > setting("bait_max") - bought().toInt()) return Answer::refusal(diceResult::soldOut);
    // Nobody pays another price than the one that he was shown.
    if (count < 1 || _call.fields["_price"].toInt() != price ||
        !_wallet.charge(E_ITEMS::COSTUME_COIN, int64_t{count} * price))
      return Answer::refusal(diceResult::tooPoor);
    bought() += count;
    _wallet.pay(bait, count);
    return standing().add("_total_coin", _wallet.balance(E_ITEMS::COSTUME_COIN));
  }

  Answer cast() {
    const int casts = _call.fields["_count"].toInt();
    // The charge stands last, so bait is taken only for a count from 1 to 10, and for all casts at
    // once before the first fish is drawn.
    if (casts < 1 || casts > mostCasts || !_wallet.charge(bait, casts))
      return Answer::refusal(diceResult::tooPoor);
    JsonText catches = JsonText::list();
    for (int cast = 0; cast < casts; ++cast) catches.add(catchFish());
    // Quests are looked at after the whole series, so its last cast counts too. claim marks a
    // quest as paid, so later casts don't pay it again.
    for (const Json quest : _call.tables.rows(E_TABLE::EVENT_FISHING_QUEST)) {
      if (_round.claim(quest)) pay(quest, "reward_idx");
    }
    return standing().add("_fishing_list", catches.text());
  }

  // Unlike info, this gives no daily bait.
  Answer boardInfo() { return standing(); }

  Answer throwDie() {
    // Points are no wallet item, so no charge guards them; this check has to come before the
    // subtraction.
    if (points().toInt() < setting("dice_price")) return Answer::refusal(diceResult::tooPoor);
    points() += -setting("dice_price");
    const DiceRound::Throw thrown = _round.throwDie(E_TABLE::EVENT_FISHING_BOARD_REWARD);
    pay(thrown.tile, "reward_type");
    return standing().add("_dice", thrown.dice);
  }

 private:
  int setting(const char* name) const { return _settings[name].toInt(); }
  Document& points() { return _round.state()["points"]; }
  Document& bought() { return _round.today()["bought"]; }

  // Counts "casts", and "fish_1" to "fish_4".
  JsonText catchFish() {
    const Json kinds = _settings["fish"];
    std::vector<double> weights;
    for (const Json kind : kinds) weights.push_back(kind["weight"].toDouble());
    // The draw gives an index into the settings' list of fish, while the reply and the counters
    // number from 1: index 2 is type 3 and counts as "fish_3".
    const int drawn = _call.dice.pick(weights);
    const int worth = kinds[static_cast<size_t>(drawn)]["point"].toInt();
    points() += worth;
    _round.count("casts");
    _round.count("fish_" + std::to_string(drawn + 1));
    return JsonText::object({{"type", drawn + 1}, {"point", worth}});
  }

  // Quest rows and tile rows name the item in different columns, hence the parameter. Item 0 means
  // that the row pays nothing.
  void pay(const Json& row, const char* itemColumn) {
    if (const int item = row[itemColumn].toInt(); item != 0)
      _wallet.pay({item, row["reward_type_params"].toInt()}, row["reward_count"].toInt());
  }

  JsonText quests() {
    JsonText list = JsonText::list();
    for (const Json quest : _call.tables.rows(E_TABLE::EVENT_FISHING_QUEST)) {
      list.add(JsonText::object({{"_idx", quest["idx"].toInt()},
                                 {"_quest_count", _round.progress(quest)},
                                 {"_reward", _round.isPaid(quest) ? 1 : 0}}));
    }
    return list;
  }

  JsonText standing() {
    return _wallet.reply({{"_result", diceResult::done},
                          {"_total_point", points().toInt()},
                          {"_total_bait", _wallet.balance(bait)},
                          {"_total_ticket", _wallet.balance(E_ITEMS::FISHING_PEARL)},
                          {"_buy_bait_count", bought().toInt()},
                          {"_max_buy_bait_count", setting("bait_max")},
                          {"_buy_bait_price", setting("bait_price")},
                          {"_postion", _round.position()},
                          {"_board_dice_price", setting("dice_price")},
                          {"_quest", quests()}});
  }

  Call& _call;
  Wallet& _wallet;
  Json _settings;
  DiceRound _round;
};

template <Answer (Angler::*handler)()>
Answer whileRunning(Call& call) {
  const events::Round round = events::running(call, timedEvent::fishing);
  // This comes before the Angler is built, because its DiceRound ties the stored state to the
  // round's end, and without a round that end would be 0.
  if (!round) return Answer::refusal(diceResult::notRunning);
  return (Angler(call, round.end).*handler)();
}

const Paths paths = {{"GET /event/fishing/info/%d", whileRunning<&Angler::info>},
                     {"POST /event/fishing/buyBait", whileRunning<&Angler::buyBait>},
                     {"POST /event/fishing/reward", whileRunning<&Angler::cast>},
                     {"GET /event/fishing/board/info/%d", whileRunning<&Angler::boardInfo>},
                     {"POST /event/fishing/board/reward", whileRunning<&Angler::throwDie>}};

}  // namespace
