// Parties on the world map. A stage can be explored once a day; the guild's own parties take a ticket for it,
// and a few friends a day lend theirs for nothing.

#include <algorithm>

#include "server/account/Mail.h"
#include "server/adventure/GuildState.h"
#include "server/base/Call.h"
#include "server/prison/Jelly.h"
#include "server/social/Friends.h"
#include "server/social/People.h"

namespace {

// The guild's first run. `isFree` closes this stage once the guild has a level, and `sendFirstRun`
// pays for it unseen.
constexpr int tutorialStage = 0;
// What one price buys in `skip`: the end of the run moves half an hour nearer.
constexpr int secondsOfSkip = 30 * 60;

// The runs that are under way or wait to be claimed. Each has its "category", "stage", "party" and
// "end_time", the "day" on which it began, and the "friend" whose party it is, 0 for the guild's own.
std::vector<Document>& runs(Call& call) {
  // This is the stored list itself, not a copy. Adding or erasing a run can leave pointers from
  // `onAskedStage` dangling.
  return call.document("guild")["runs"].list();
}

// A stage number alone isn't enough, since the stage is named by its category and number together.
bool isOnAskedStage(Call& call, Document& run) {
  return run["category"].toInt() == call.fields["_category"].toInt() &&
         run["stage"].toInt() == call.fields["_stage"].toInt();
}

// Serves both the runs and today's explored stages, whose entries are built alike. The pointer
// holds until the list grows or shrinks; null means that the stage isn't in it.
Document* onAskedStage(Call& call, std::vector<Document>& list) {
  const auto found =
      std::find_if(list.begin(), list.end(), [&](Document& run) { return isOnAskedStage(call, run); });
  return found == list.end() ? nullptr : &*found;
}

// An empty row when the table has no such stage. `send` refuses then, before anything is charged
// or stored.
Json askedStage(Call& call) {
  for (const Json row : call.tables.rows(E_TABLE::ADVT_MAP)) {
    if (row["category"].toInt() == call.fields["_category"].toInt() &&
        row["stage"].toInt() == call.fields["_stage"].toInt())
      return row;
  }
  return {};
}

// --- Friends ------------------------------------------------------------------------------------

// Whose party is out; 0 for nobody's. The hall has room for one.
int friendOnRun(Call& call) {
  // The first one found is enough, since `borrowParty` lends no party while another friend's is
  // out.
  for (Document& run : runs(call)) {
    if (const int helper = run["friend"].toInt()) return helper;
  }
  return 0;
}

// The names are the helpers' numbers, so a friend counts once, and the count starts again with the
// new day.
int borrowedToday(Call& call) {
  return static_cast<int>(guild::today(call)["borrowed"].names().size());
}

// Two party numbers belong to an index: 7 gives 701 on "ios" and 700 elsewhere. `borrowParty`
// accepts no other number for that friend.
int partyOf(const people::Person& helper) {
  return helper.idx * 100 + (helper.platform == "ios" ? 1 : 0);
}

JsonText friendList(Call& call) {
  std::vector<int> helpers = friends::of(call, call.player);
  // A run can be claimed although the friendship has ended meanwhile.
  const int running = friendOnRun(call);
  if (running != 0 && !friends::are(call, call.player, running)) helpers.push_back(running);

  JsonText list = JsonText::list();
  for (const int helper : helpers) {
    const people::Person person = people::find(call, helper);
    // A party sent before midnight is no longer among today's borrowed ones, but it's still taken
    // until its run is claimed.
    const bool isTaken = helper == running || guild::today(call)["borrowed"][helper];
    list.add(JsonText::object({{"useridx", helper},
                               {"platform", person.platform},
                               {"nick", person.shownName()},
                               {"level", guild::levelOfFriend(call, helper)},
                               {"is_adv", isTaken}}));
  }
  return list;
}

// --- Sending ------------------------------------------------------------------------------------

bool borrowParty(Call& call, int helper, int party) {
  // A negative setting closes borrowing to everybody. A missing one reads as 0 and opens it at any
  // level.
  const int opensAt = guild::settingInt(call, "advt_open_lv_friend");
  if (opensAt < 0 || guild::levelOf(call, call.player).toInt() < opensAt) return false;
  // The party number comes from the game, so it's worked out again from the friend's own data and
  // must match.
  if (!friends::are(call, call.player, helper) || party != partyOf(people::find(call, helper))) return false;
  Document& borrowed = guild::today(call)["borrowed"][helper];
  if (borrowed || friendOnRun(call) != 0) return false;
  if (borrowedToday(call) >= guild::settingInt(call, "friend_daily_max_count")) return false;
  // Set only after all the checks, so a refusal uses up nobody. Claiming the run doesn't take it
  // back, so the same friend can't lend twice in a day.
  borrowed = true;
  guild::count(call, guild::Task::BORROW);
  return true;
}

bool equipParty(Call& call, int party) {
  const bool isOut = std::any_of(runs(call).begin(), runs(call).end(),
                                 [party](Document& run) { return run["party"].toInt() == party; });
  // The charge stands last because it changes the wallet: a party that is out or unknown costs no
  // ticket.
  return !isOut && call.tables.row(E_TABLE::ADVT_MEMBER, party, "party_num") &&
         call.wallet().charge(E_ITEMS::ADVENTURE_TICKET, 1);
}

bool isFree(Call& call, const Json& stage) {
  // At level 0 the first stage is open; afterwards it stays closed for good, on other days too.
  if (stage["stage"].toInt() == tutorialStage && guild::levelOf(call, call.player).toInt() > 0) return false;
  // A run from yesterday that is still unclaimed blocks its stage today. Once claimed it isn't
  // among today's explored ones, and the stage is free again.
  return !onAskedStage(call, guild::today(call)["explored"].list()) && !onAskedStage(call, runs(call));
}

int64_t secondsOfRun(Call& call, const Json& stage) {
  const int most = guild::settingInt(call, "advt_time_decrese_max");
  // The game names the percentage, so it's held between 0 and the setting. With a setting of 30, a
  // sent 50 counts as 30, and 3600 seconds become 2520.
  const int shorterBy = std::max(std::min(call.fields["_time_decrese"].toInt(), most), 0);
  return stage["time"].toInt64() * (100 - shorterBy) / 100;
}

Answer send(Call& call) {
  const Json stage = askedStage(call);
  if (!stage) return Answer::refusal(guild::unknown);
  const int party = call.fields["_party_idx"].toInt();
  // A negative number means no friend, as 0 does, and the guild's own party goes.
  const int helper = std::max(call.fields["_f_useridx"].toInt(), 0);
  // `isFree` must come first: both `borrowParty` and `equipParty` leave a mark when they succeed,
  // a used friend or a spent ticket.
  if (!isFree(call, stage) || !(helper != 0 ? borrowParty(call, helper, party) : equipParty(call, party)))
    return Answer::refusal(guild::notNow);

  // The end is fixed here, so a later change of the shortening doesn't reach a run under way. The
  // day is that of the start, which `claim` compares.
  runs(call).emplace_back() = JsonText::object({{"category", stage["category"].toInt()},
                                                {"stage", stage["stage"].toInt()},
                                                {"party", party},
                                                {"friend", helper},
                                                {"day", call.today().day()},
                                                {"end_time", call.now + secondsOfRun(call, stage)}});
  guild::count(call, guild::Task::SEND);
  return guild::describe(call, call.wallet().reply({{"_result", guild::success}}));
}

// --- Hurrying and claiming ----------------------------------------------------------------------

// Takes only the coins that the time left needs, however many are offered.
Answer skip(Call& call) {
  Document* run = onAskedStage(call, runs(call));
  const int64_t price = guild::settingInt(call, "advt_time_skip_cost");
  if (!run || price < 1) return Answer::refusal(guild::unknown);
  // Coins that don't fill a whole price are ignored: 35 coins at a price of 10 are 3 skips.
  const int64_t offered = call.fields["_coin"].toInt() / price;
  const int64_t end = (*run)["end_time"].toInt64();
  // Rounded up to whole skips: 3700 seconds left need 3, 1800 need 1, and a run that has ended
  // needs 0.
  const int64_t needed = std::max<int64_t>(end - call.now + secondsOfSkip - 1, 0) / secondsOfSkip;
  // With 3700 seconds left and 2 skips offered, both are taken and 100 seconds remain. With 5
  // offered, 3 are taken and the run is over.
  const int64_t skips = std::min(offered, needed);
  if (offered < 1 || !call.wallet().charge(E_ITEMS::COSTUME_COIN, skips * price))
    return Answer::refusal(guild::notNow);

  // The game takes a party for back once its end lies in the past.
  (*run)["end_time"] = skips == needed ? std::min(end, call.now - 1) : end - skips * secondsOfSkip;
  return guild::describe(call, call.wallet().reply({{"_result", guild::success}}));
}

Answer claim(Call& call) {
  Document* found = onAskedStage(call, runs(call));
  // A run whose end is this very second can be claimed already.
  if (!found || (*found)["end_time"].toInt64() > call.now) return Answer::refusal(guild::notNow);
  // Kept apart before the erasing below, after which `found` no longer points at this run.
  Document run = *found;
  // The run leaves the list before it pays, so a second claim finds nothing to be paid for.
  std::erase_if(runs(call), [&](Document& other) { return isOnAskedStage(call, other); });
  // A run of the night before doesn't use up the stage for today.
  Document& explored = guild::today(call)["explored"];
  if (run["day"].toInt() == call.today().day()) explored.push(run.json());

  // Without a friend the pay depends on the guild's own party; with one, on the friend's level,
  // and the party number plays no part.
  if (const int helper = run["friend"].toInt())
    guild::payFriendsParty(call, askedStage(call), helper);
  else
    guild::payParty(call, askedStage(call), run["party"].toInt());
  guild::count(call, guild::Task::CLAIM);
  return guild::describe(call, call.wallet().reply({{"_result", guild::success}}));
}

JsonText runList(Call& call) {
  JsonText list = JsonText::list();
  const auto add = [&list](Document& run, bool isPaid) {
    list.add(JsonText::object({{"category", run["category"].toInt()},
                               {"stage", run["stage"].toInt()},
                               {"party", run["party"].toInt()},
                               {"end_time", run["end_time"].toInt64()},
                               {"is_reward", isPaid}}));
  };
  // What has been claimed today stays in the list as rewarded, so the game can tell a used stage
  // from a free one.
  for (Document& run : guild::today(call)["explored"].list()) add(run, true);
  for (Document& run : runs(call)) add(run, false);
  return list;
}

const Paths paths = {{"POST /adventure/UpdateAdventureArea", send},
                     {"POST /adventure/SkipAdventureArea", skip},
                     {"POST /adventure/FinishAdventureArea", claim}};

}  // namespace

void guild::sendFirstRun(Call& call) {
  const bool isUnderWay =
      std::ranges::any_of(runs(call), [](Document& run) { return run["stage"].toInt() == tutorialStage; });
  // A first run under way will be paid by `claim`. Once there is a level, a repeated call does
  // nothing.
  if (levelOf(call, call.player).toInt() > 0 || isUnderWay) return;
  const Json stage = call.tables.row(E_TABLE::ADVT_MAP, tutorialStage, "stage");
  Document scratch;
  // This wallet writes to the scratch document, so the reward reaches the player through the mail
  // and not also directly.
  Wallet unpaid(scratch, call.tables, call.now);
  unpaid.pay(stage["reward"].toText());
  mail::sendMissing(call, unpaid);
  // Level 0 has no row and so needs 0 experience: this lifts the guild to level 1, which also
  // keeps the reward from being sent twice.
  gainExperience(call, stage["exp"].toInt64());
}

JsonText guild::describe(Call& call, JsonText reply) {
  // The day may have turned, which brings tickets.
  today(call);
  // The experience is what has been gained within the present level, since `gainExperience` takes
  // off the cost of a level when it's reached.
  return reply.add("_level", levelOf(call, call.player).toInt())
      .add("_exp", call.document("guild")["exp"].toInt())
      .add("_reset_time", call.today().nextDay())
      .add("_adventure_ticket", call.wallet().balance(E_ITEMS::ADVENTURE_TICKET))
      .add("_friend_daily_count", borrowedToday(call))
      .add("_friend_list", friendList(call))
      .add("_adventure_area_list", runList(call))
      .add("_gummie", jelly::hasGummy(call) ? 1 : 0);
}
