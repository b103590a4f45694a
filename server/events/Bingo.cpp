/*
 * Plays bingo with one card at a time. For each request whileRunning builds a Game, which starts a
 * new round's state and deals a card if there is none, so that handlers can count on both.
 * useTicket charges a ticket and draws, claimLine and claimQuest pay what has been reached, and
 * nextCard deals again. Numbers, draws and taken lines belong to the card, while the count of full
 * cards and the taken quests last for the round. Tickets come from missions through the bonus at
 * the end.
 */
#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "game/events/bingo/BingoLines.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/missions/MissionBonus.h"

// Bingo. A ticket draws one of the numbers that the card has not seen yet; most of them stand on it.
namespace {

constexpr int notRunning = 2, noTicket = 3, notComplete = 4, takenBefore = 5, cardIsFull = 6;

const Json& rules(Call& call) {
  return call.tables.file("Data/bingo.json");
}

// The player's game in the running round; a new round deals a fresh card and offers the quests again.
class Game {
 public:
  explicit Game(Call& call)
      : _call(call), _round(events::running(call, timedEvent::bingo)), _state(call.document("bingo")) {
    // Without a round nothing is set up, so whileRunning asks isRunning before it calls a handler.
    if (!_round) return;
    _state.keptFor("round", _round.firstDay());
    if (!card()) deal();
  }
  bool isRunning() const { return static_cast<bool>(_round); }

  void deal() {
    // Clears numbers, prizes, draws and taken lines together; "full_cards" and the quests lie
    // outside the card and stay.
    card().clear();
    // Every number starts with the same weight and loses it when taken, so none stands on the card
    // twice. The rules need at least as many numbers as the card has cells.
    std::vector<double> unused(rules(_call)["numbers"].toInt(), 1);
    for (int position = 1; position <= bingo::cellCount; ++position)
      card()["numbers"][position] = take(unused);
    std::vector<double> bare(bingo::cellCount, 1);
    // Spreads the prizes over different positions; what is stored is the prize's index in the
    // rules, counted from 0.
    for (size_t prize = 0; prize < rules(_call)["cells"].size(); ++prize)
      card()["prizes"][take(bare)] = prize;
  }

  // Gives the number.
  int draw() {
    // Entry 0 stands for number 1, which fits the 1 that take adds. A drawn number weighs 0 and an
    // unseen one 1.
    std::vector<double> unseen;
    for (int number = 1; number <= rules(_call)["numbers"].toInt(); ++number)
      unseen.push_back(!card()["drawn"][number]);
    const int number = take(unseen);
    card()["drawn"][number] = true;
    pay(prizeFor(number));
    // Checked after the number is marked. As useTicket refuses a full card, a card is counted
    // once, by the draw that fills it.
    if (isFull()) _state["full_cards"] += 1;
    return number;
  }

  bool isComplete(int line) {
    // The line may come straight from a request, so isLine has to be asked before its positions
    // are looked up.
    return bingo::isLine(line) &&
           std::ranges::all_of(bingo::positionsOf(line), [this](int position) { return isMarked(position); });
  }
  bool isFull() {
    return everyLine([this](int line) { return isComplete(line); });
  }
  // Differs from isFull: there every line is complete, here every line's reward has been taken as
  // well.
  bool isUsedUp() {
    return everyLine([this](int line) { return lineTaken(line).toBool(); });
  }
  int fullCards() { return _state["full_cards"].toInt(); }

  // The rewards are missing for what doesn't exist.
  Json lineReward(int line) { return rules(_call)["lines"][line - bingo::firstColumn]; }
  // Quest 1 is entry 0 of its list. The check keeps a 0 or a negative number from a request away
  // from the index.
  Json questReward(int cards) { return cards > 0 ? rules(_call)["full_cards"][cards - 1] : Json(); }
  Document& lineTaken(int line) { return card()["taken"][line]; }
  Document& questTaken(int cards) { return _state["taken"][cards]; }

  // "taken" refers into the stored state, and it is set before reply() so that the answer shows
  // the reward as taken.
  Answer claim(const Json& reward, Document& taken) {
    if (taken) return Answer::refusal(takenBefore);
    taken = true;
    pay(reward);
    return reply();
  }

  JsonText reply() {
    JsonText board = JsonText::list(), lines = JsonText::list(), quests = JsonText::list();
    for (int position = 1; position <= bingo::cellCount; ++position)
      board.add(block("num", numberAt(position), isMarked(position), prizeAt(position)));
    for (int line = bingo::firstColumn; bingo::isLine(line); ++line)
      lines.add(block("num", line, lineTaken(line).toBool(), lineReward(line)));
    // Ends at the first number of cards that has no reward.
    for (int cards = 1; questReward(cards); ++cards)
      quests.add(
          block("idx", cards, questTaken(cards).toBool(), questReward(cards)).add("quest_count", cards));
    _call.wallet().report(E_ITEMS::BINGO_TICKET);
    return _call.wallet().reply({{"_result", 1},
                                 {"_bingo_complete", fullCards()},
                                 {"_board", board},
                                 {"_bingo_reward", lines},
                                 {"_quest", quests},
                                 {"_event_info", phase()},
                                 {"_end_time", _round.end}});
  }

 private:
  static bool everyLine(const std::function<bool(int)>& holds) {
    // Relies on line numbers without gaps, since the first number that is no line ends the loop.
    for (int line = bingo::firstColumn; bingo::isLine(line); ++line) {
      if (!holds(line)) return false;
    }
    return true;
  }
  static JsonText block(const char* numKey, int num, bool isDone, const Json& reward) {
    JsonText block = JsonText::object({{numKey, num}, {"reward", isDone}});
    if (!reward) return block;
    return block.add("reward_item",
                     JsonText::object({{"idx", reward["idx"].toInt()}, {"count", reward["count"].toInt()}}));
  }

  // The last days bring no tickets, but what is left can still be drawn and taken.
  JsonText phase() {
    const int event =
        events::running(_call, timedEvent::bingoOver) ? timedEvent::bingoOver : timedEvent::bingoTickets;
    const events::Round days = events::running(_call, event);
    return JsonText::object({{"_idx", event}, {"_event_start", days.start}, {"_event_end", days.end}});
  }

  Document& card() { return _state["card"]; }
  int numberAt(int position) { return card()["numbers"][position].toInt(); }
  bool isMarked(int position) { return card()["drawn"][numberAt(position)].toBool(); }
  Json prizeAt(int position) {
    const Document& prize = card()["prizes"][position];
    return prize ? rules(_call)["cells"][prize.toInt()] : Json();
  }
  // A number that isn't on the card brings a consolation.
  Json prizeFor(int number) {
    // A number on the card gives what lies at its position, which may be nothing; the consolation
    // is just for numbers that aren't on it.
    for (int position = 1; position <= bingo::cellCount; ++position) {
      if (numberAt(position) == number) return prizeAt(position);
    }
    return rules(_call)["miss"];
  }

  // One of the places that still have a weight, counted from 1; it has none afterwards.
  int take(std::vector<double>& weights) { return _call.dice.take(weights) + 1; }
  void pay(const Json& reward) {
    // A missing reward is passed over, as for a cell without a prize.
    if (reward) _call.wallet().pay(reward["idx"].toInt(), reward["count"].toInt());
  }

  Call& _call;
  const events::Round _round;
  Document& _state;
};

Answer info(Call&, Game& game) {
  return game.reply();
}

Answer useTicket(Call& call, Game& game) {
  // Asked before the charge, so that a full card costs no ticket.
  if (game.isFull()) return Answer::refusal(cardIsFull);
  if (!call.wallet().charge(E_ITEMS::BINGO_TICKET, 1)) return Answer::refusal(noTicket);
  const int number = game.draw();
  return game.reply().add("_bingo_number", number);
}

Answer claimLine(Call& call, Game& game) {
  const int line = call.fields["_num"].toInt();
  // Also turns away numbers that are no line, so lineReward gets a valid index.
  if (!game.isComplete(line)) return Answer::refusal(notComplete);
  return game.claim(game.lineReward(line), game.lineTaken(line));
}

Answer claimQuest(Call& call, Game& game) {
  const int cards = call.fields["_idx"].toInt();
  // Full cards aren't used up by a quest: with 3 of them, quests 1, 2 and 3 can all be claimed.
  if (!game.questReward(cards) || game.fullCards() < cards) return Answer::refusal(notComplete);
  return game.claim(game.questReward(cards), game.questTaken(cards));
}

Answer nextCard(Call&, Game& game) {
  // Dealing clears the card, so rewards not yet taken would be lost with it.
  if (!game.isUsedUp()) return Answer::refusal(notComplete);
  game.deal();
  return game.reply();
}

template <Answer (*handler)(Call&, Game&)>
Answer whileRunning(Call& call) {
  Game game(call);
  return game.isRunning() ? handler(call, game) : Answer::refusal(notRunning);
}

// The first missions of each day bring a ticket each.
void payTicket(Call& call) {
  Document& paid = call.document("bingo_tickets").keptFor("day", call.today().day())["paid"];
  // With a limit of 3, the day's fourth mission finds 3 paid and brings nothing.
  if (paid.toInt() >= rules(call)["tickets_a_day"].toInt()) return;
  paid += 1;
  call.wallet().pay(E_ITEMS::BINGO_TICKET, 1);
}

// Tied to the ticket event and not to the game itself, which can still be played when tickets have
// ended.
const MissionBonus bonus(timedEvent::bingoTickets, payTicket);

const Paths paths = {{"GET /event/bingo/info/%d", whileRunning<info>},
                     {"GET /event/bingo/useTicket/%d", whileRunning<useTicket>},
                     {"POST /event/bingo/reward", whileRunning<claimLine>},
                     {"POST /event/bingo/questReward", whileRunning<claimQuest>},
                     {"GET /event/bingo/nextBoard/%d", whileRunning<nextCard>}};

}  // namespace
