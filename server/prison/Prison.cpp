#include "server/prison/Prison.h"

#include <algorithm>
#include <map>

#include "game/core/UtilsDate.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/prison/PrisonRules.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/missions/PrisonAchievements.h"
#include "server/seasonal/Cooperation.h"

// Runs cost hearts, which grow back by the clock. The fight is the device's, so the server takes its word for
// the kills, and pays each quest once a day.
namespace {

constexpr int heartMax = 5, videosADay = 3, giftPointsPerRun = 10;
// For the video that is offered after the day's first run.
constexpr int extraHearts = 2, extraCoins = 5;

// What tells the upper prison from its hell.
struct Wing {
  bool isHell;
  // Ends the names of its members in the information.
  std::string suffix;
  std::string questPrefix;
  E_TABLE quests;
  // What each run pays besides its quests; twice as much in the weeks of the prison's event.
  E_ITEMS wage;
  int wageCount;
  // Only so many runs a day get it, or the jelly's hearts would flood the player with coins.
  int paidRuns;
};
const Wing upper{false, "", "_q", E_TABLE::PRISON_QUEST, E_ITEMS::COSTUME_COIN, 1, 20};
const Wing hell{true, "_h", "_qh", E_TABLE::PRISON_HELL_QUEST, E_ITEMS::HELLTRIUM, 2, 300};

const Wing& askedWing(Call& call) {
  return call.fields["_prison_type"].toInt() == 2 ? hell : upper;
}

// All that begins anew at midnight: "tickets" and "videos" that were used, the "extra", and each wing's
// "runs", "kills", the "hp" of its next monster and the quests that were "paid".
Document& today(Call& call) {
  return call.document("prison")["today"].keptFor("day", call.today().day());
}

Document& today(Call& call, const Wing& wing) {
  return today(call)[wing.isHell ? "hell" : "upper"];
}

// --- Hearts -------------------------------------------------------------------------------------

// Has the hearts that were "held" when the prison last looked, and "since" when the next one grows.
Document& growth(Call& call) {
  return call.document("prison")["hearts"];
}

// Notes the balance after a change, and when the phone is to say that the hearts are full.
void noteHearts(Call& call) {
  const int64_t held = call.wallet().balance(E_ITEMS::PRISON_HEART);
  growth(call)["held"] = held;
  if (held >= heartMax) growth(call)["since"] = call.now;
  call.endOfWait("prison") =
      held >= heartMax ? 0
                       : growth(call)["since"].toInt64() + (heartMax - held) * prisonRules::secondsPerHeart;
}

int64_t secondsToNextHeart(Call& call) {
  return growth(call)["since"].toInt64() + prisonRules::secondsPerHeart - call.now;
}

// --- Tickets and quests -------------------------------------------------------------------------

Json ticketTable(Call& call) {
  return Json::parse(call.tables.parameter("p_ticket_value")["value_string"].toText());
}

double ticketRatio(Call& call) {
  const int used = today(call)["tickets"].toInt();
  return used == 0 ? 1 : ticketTable(call)["use_ratio"][static_cast<size_t>(used - 1)].toDouble(1);
}

// Rewards are summed up by their kind, so that the player sees one box for each.
using Earnings = std::map<Wallet::Item, int64_t>;

// Adds what a quest is worth at a multiplier, less what it has paid at an earlier one.
void earn(Earnings& earnings, const Json& quest, double ratio, double paidAt = 0) {
  const Json reward = Json::parse(quest["reward"].toText());
  for (const Json item : reward) {
    const auto countAt = [&](double times) { return static_cast<int64_t>(item["count"].toInt() * times); };
    earnings[{item["idx"].toInt(), item["type_params"].toInt()}] += countAt(ratio) - countAt(paidAt);
  }
}

void pay(Call& call, const Earnings& earnings) {
  for (const auto& [item, count] : earnings) {
    if (count > 0) call.wallet().pay(item, count);
  }
}

void payRuns(Call& call, const Wing& wing, int runs) {
  Document& state = today(call, wing);
  const int64_t wage = wing.wageCount * (events::running(call, timedEvent::prison) ? 2 : 1);
  const int total = state["runs"].toInt();
  Earnings earnings{
      {wing.wage, wage * (std::min(total, wing.paidRuns) - std::min(total - runs, wing.paidRuns))}};
  for (const Json quest : call.tables.rows(wing.quests)) {
    Document& paid = state["paid"][quest["idx"].toInt()];
    const int progress = state[quest["type"].toInt() == prisonRules::questOfRuns ? "runs" : "kills"].toInt();
    if (paid || progress < quest["type_count"].toInt()) continue;
    paid = true;
    earn(earnings, quest, wing.isHell ? 1 : ticketRatio(call));
  }
  pay(call, earnings);
}

// --- Requests -----------------------------------------------------------------------------------

Answer info(Call& call) {
  if (call.player == 0) return JsonText::object({{"_available", false}});
  const int firstDay = call.document("visits")["first_visit"].toInt(call.today().day());
  const int64_t hearts = prison::hearts(call);
  Wallet& wallet = call.wallet();
  JsonText reply =
      JsonText::object({{"_available", true},
                        {"_heart", hearts},
                        {"_heart_max", heartMax},
                        {"_heart_time", secondsToNextHeart(call)},
                        {"_reset_time", call.today().nextDay()},
                        {"_startday", UtilsDate::getTimeString(Calendar::startOf(firstDay), UtilsDate::DATE)},
                        {"_ticket", wallet.balance(E_ITEMS::PRISON_TICKET)},
                        {"_event", ticketRatio(call)},
                        {"_ads_count", videosADay - today(call)["videos"].toInt()},
                        {"_returnCount", prison::giftPoints(call).toInt()},
                        {"_coin", wallet.balance(E_ITEMS::COSTUME_COIN)},
                        {"_material", wallet.balance(E_ITEMS::MATERIAL)},
                        {"_helltrium", wallet.balance(E_ITEMS::HELLTRIUM)}});

  const Wing& wing = askedWing(call);
  Document& state = today(call, wing);
  reply.add("_kill" + wing.suffix, state["kills"].toInt());
  reply.add("_count" + wing.suffix, state["runs"].toInt());
  reply.add("_hp" + wing.suffix, state["hp"].toText("0"));
  int place = 0;
  for (const Json quest : call.tables.rows(wing.quests))
    reply.add(wing.questPrefix + std::to_string(++place), state["paid"][quest["idx"].toInt()] ? 1 : 0);
  return reply;
}

// One run that was fought, or in "_heart" the runs that Baphomet settles without a fight.
Answer result(Call& call) {
  const Wing& wing = askedWing(call);
  const int skipped = call.fields["_heart"].toInt();
  const int runs = skipped == 0 ? 1 : skipped;
  prison::hearts(call);
  if ((skipped != 0 && wing.isHell) || !call.wallet().charge(E_ITEMS::PRISON_HEART, runs))
    return Answer::refusalWith(JsonText::object({{"_resultsuc", false}}));
  noteHearts(call);

  Document& state = today(call, wing);
  // A run that began before midnight counts its runs and kills from yesterday's, which are gone.
  const bool isOfToday = call.fields["_count"].toInt() == state["runs"].toInt();
  if (skipped == 0 && isOfToday) {
    state["kills"] = std::max(call.fields["_kill"].toInt(), state["kills"].toInt());
    state["hp"] = call.fields["_hp"].toText("0");
  }
  state["runs"] += runs;
  payRuns(call, wing, runs);
  cooperation::contribute(call, cooperation::prisonRuns, runs);

  Document& allRuns = call.document("prison")["runs"] += runs;
  prisonAchievement::reach(call, prisonAchievement::RUNS, allRuns.toInt());
  if (!wing.isHell) {
    prisonAchievement::reach(call, prisonAchievement::MOST_KILLS, state["kills"].toInt());
    prison::giftPoints(call) += int64_t{giftPointsPerRun} * runs;
  }
  return call.wallet().reply({{"_resultsuc", true}});
}

Answer video(Call& call) {
  constexpr int noneLeft = 2;
  Document& watched = today(call)["videos"];
  if (watched.toInt() >= videosADay) return Answer::refusal(noneLeft);
  watched += 1;
  prison::giveHearts(call, prisonRules::heartsPerVideo);
  return JsonText::object({{"_heart", prison::hearts(call)}, {"_ads_count", videosADay - watched.toInt()}});
}

Answer extra(Call& call) {
  constexpr int adsType = 1, noRunYet = 2, takenBefore = 3;
  const auto refuse = [](int result) {
    return Answer::refusalWith(JsonText::object({{"_result", result}, {"_ads_type", +adsType}}));
  };
  if (today(call, upper)["runs"].toInt() == 0) return refuse(noRunYet);
  if (today(call)["extra"]) return refuse(takenBefore);
  today(call)["extra"] = true;
  prison::giveHearts(call, extraHearts);
  call.wallet().pay(E_ITEMS::COSTUME_COIN, extraCoins);
  return call.wallet().reply({{"_result", 1}, {"_ads_type", adsType}});
}

// The quests that are paid already get the difference, so a ticket is worth the same at any hour.
Answer useTicket(Call& call) {
  constexpr int noTicket = 2, highestRatio = 3;
  if (today(call)["tickets"].toInt() >= ticketTable(call)["use_max"].toInt())
    return Answer::refusal(highestRatio);
  if (!call.wallet().charge(E_ITEMS::PRISON_TICKET, 1)) return Answer::refusal(noTicket);
  const double before = ticketRatio(call);
  today(call)["tickets"] += 1;

  Earnings earnings;
  for (const Json quest : call.tables.rows(upper.quests)) {
    if (today(call, upper)["paid"][quest["idx"].toInt()]) earn(earnings, quest, ticketRatio(call), before);
  }
  pay(call, earnings);
  return call.wallet().reply({{"_result", 1},
                              {"_ticket", call.wallet().balance(E_ITEMS::PRISON_TICKET)},
                              {"_event", ticketRatio(call)}});
}

const Paths paths = {{"POST /game/info", info},
                     {"POST /v16/result", result},
                     {"POST /freeticket", video},
                     {"GET /v1/user/advertisement/reward/%d/1", extra},
                     {"POST /v1/useticket", useTicket}};

}  // namespace

// Other features pay hearts without asking here. Growth goes by what was held before, so their gifts come on
// top of it and may pass the cap.
int64_t prison::hearts(Call& call) {
  const int64_t since = std::min(growth(call)["since"].toInt64(), call.now);
  const int64_t missing = std::max<int64_t>(heartMax - growth(call)["held"].toInt64(), 0);
  const int64_t grown = std::min((call.now - since) / prisonRules::secondsPerHeart, missing);
  growth(call)["since"] = since + grown * prisonRules::secondsPerHeart;
  const int64_t hearts = call.wallet().balance(E_ITEMS::PRISON_HEART) + grown;
  call.wallet().setBalance(E_ITEMS::PRISON_HEART, hearts);
  noteHearts(call);
  return hearts;
}

void prison::giveHearts(Call& call, int count) {
  hearts(call);
  call.wallet().pay(E_ITEMS::PRISON_HEART, count);
  noteHearts(call);
}

int prison::runs(Call& call) {
  return call.document("prison")["runs"].toInt();
}

Document& prison::giftPoints(Call& call) {
  return call.document("prison")["gift_points"];
}
