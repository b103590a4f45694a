/*
 * Runs a dice board on which points from videos and raid attacks are spent on throws. The handlers
 * and noteRaidAttack look up the round and then pass through enter, which clears old points before
 * new ones are paid or charged. DiceRound holds the position, the counts of the day and the
 * quests, while points and candy lie in the wallet. Replies are built by standing after all
 * payments, so that they show the new balances.
 */
#include "server/events/BoardGame.h"

#include "game/core/calendar/TimedEvents.h"
#include "game/events/dice/DiceResults.h"
#include "server/base/Call.h"
#include "server/events/DiceRound.h"
#include "server/events/Events.h"

// The board game: videos and raid attacks pay points, a point buys a throw, and the tiles pay.
namespace {

constexpr E_ITEMS points = E_ITEMS::BOARD_GAME_POINT;

Json settings(Call& call) {
  return events::settings(call, timedEvent::boardGame);
}

// Points lapse with their round. Candy stays, since a skin may take more than one.
DiceRound enter(Call& call, int64_t end) {
  DiceRound round(call, "board game", end);
  // Must come before any payment of the request, or the fresh point would be wiped as well.
  if (round.isNew()) call.wallet().setBalance(points, 0);
  return round;
}

JsonText standing(Call& call, DiceRound& round) {
  Wallet& wallet = call.wallet();
  return wallet.reply({{"_result", diceResult::done},
                       {"_total_candy", wallet.balance(E_ITEMS::BOARD_GAME_CANDY)},
                       {"_total_point", wallet.balance(points)},
                       {"_postion", round.position()},
                       {"_today_ads_count", round.today()["videos"].toInt()}});
}

// Also answers in the days after the event, when quests that were finished at the last moment still pay.
Answer info(Call& call) {
  const events::Round last = events::runningOrClosing(call, timedEvent::boardGame, timedEvent::boardGameOver);
  if (!last) return Answer::refusal(diceResult::notRunning);
  DiceRound round = enter(call, last.end);
  // A day counts once, at its first visit, and only while the event itself runs. This comes before
  // the quests, so that today's visit can finish one.
  if (events::running(call, timedEvent::boardGame) && !round.today()["came"]) {
    round.today()["came"] = true;
    round.count("days");
  }

  JsonText quests = JsonText::list();
  for (const Json quest : call.tables.rows(E_TABLE::EVENT_BOARDGAME_QUEST)) {
    // Claimed before the entry is written, so that a quest paid just now already shows as
    // complete.
    if (round.claim(quest)) call.wallet().pay(quest["reward"].toText());
    quests.add(JsonText::object({{"idx", quest["idx"].toInt()},
                                 {"quest_count", quest["quest_count"].toInt()},
                                 {"cureent_quest_count", round.progress(quest)},
                                 {"is_complete", round.isPaid(quest)}}));
  }
  return standing(call, round).add("_quest_list", quests);
}

void openBox(Call& call) {
  const Json prize = call.dice.pickRow(settings(call)["box"], "weight");
  // Without a prize to pick, the box stays empty.
  if (prize) call.wallet().pay(prize["idx"].toInt(), prize["count"].toInt());
}

Answer throwDie(Call& call) {
  const events::Round running = events::running(call, timedEvent::boardGame);
  if (!running) return Answer::refusal(diceResult::notRunning);
  DiceRound round = enter(call, running.end);
  const int price = call.tables.parameter("event_board_dice_price")["value_integer"].toInt();
  // Charged before the throw, so a player who is too poor doesn't move.
  if (!call.wallet().charge(points, price)) return Answer::refusal(diceResult::tooPoor);

  const DiceRound::Throw thrown = round.throwDie(E_TABLE::EVENT_BOARDGAME_BOARD_REWARD);
  const std::string reward = thrown.tile["reward"].toText();
  // The tile's first item decides. A box isn't put into the wallet but opened at once, and its
  // prize is paid in its place.
  if (Json::parse(reward)[0]["idx"].toInt() == static_cast<int>(E_ITEMS::BOARD_GAME_BOX)) {
    round.count("boxes");
    openBox(call);
  } else {
    call.wallet().pay(reward);
  }
  return standing(call, round).add("_dice", thrown.dice);
}

// Pays a point unless the day's limit for that source is reached.
bool payPoint(Call& call, Document& paidToday, const char* limit) {
  // "limit" names the entry of the settings. With a limit of 5, counts 0 to 4 pay and the sixth
  // call gives false.
  if (paidToday.toInt() >= settings(call)[limit].toInt()) return false;
  paidToday += 1;
  call.wallet().pay(points, 1);
  return true;
}

Answer payVideo(Call& call) {
  const events::Round running = events::running(call, timedEvent::boardGame);
  if (!running) return Answer::refusal(diceResult::notRunning);
  DiceRound round = enter(call, running.end);
  if (!payPoint(call, round.today()["videos"], "ads_max")) return Answer::refusal(diceResult::noVideosLeft);
  return standing(call, round);
}

const Paths paths = {{"GET /event/halloween/board/info/%d", info},
                     {"POST /event/halloween/board/reward", throwDie},
                     {"POST /event/halloween/board/ads", payVideo}};

}  // namespace

void boardGame::noteRaidAttack(Call& call) {
  const events::Round running = events::running(call, timedEvent::boardGame);
  if (!running) return;
  DiceRound round = enter(call, running.end);
  // Counted apart from the point: attacks beyond the day's limit pay nothing but still raise this
  // count.
  round.count("raids");
  payPoint(call, round.today()["raids"], "raids_max");
}
