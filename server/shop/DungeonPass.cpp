/*
 * Runs a ladder of rewards that begins anew each month, with a free column and one for those who
 * bought the pass. Points from addPoints() gather in the player's season document, and isEarned()
 * compares them with the ladder for both ways of getting a reward. takeReward() pays a single one
 * into the player's wallet, while closeLast() mails what he left behind in the season before. Both
 * go through take(), which marks the reward as taken.
 */
#include "server/shop/DungeonPass.h"

#include <iterator>

#include "game/shop/Products.h"
#include "game/shop/pass/PassStep.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"
#include "server/missions/Badges.h"
#include "server/shop/Shop.h"

namespace {

constexpr int wrongSeason = 2, notEarned = 3, takenBefore = 4;

// --- The ladder, which is the same in every season ----------------------------------------------

struct Reward {
  E_ITEMS item;
  int count;
  // take() reads this only for a badge, as the badge's number; other items are paid by their count
  // alone.
  int params = 0;
};
struct Step {
  Reward free;
  Reward paid;
};

constexpr E_ITEMS gems = E_ITEMS::GEM, coins = E_ITEMS::COSTUME_COIN, boxes = E_ITEMS::PET_EQUIP_BOX,
                  boosters = E_ITEMS::KEY_BUFF, hearts = E_ITEMS::PRISON_HEART;
// Given by the last step of the ladder and also announced in "_finish_badge_list".
constexpr int freeBadge = 301, paidBadge = 302;

// A new season begins on the first step. Who does all his missions is at the top after some 24 days.
constexpr int pointsPerStep = 150;
// The free reward stands first in each step, the paid one second. closeLast() reads the same rows
// for the past season, so a change here also changes what is still owed from it.
constexpr Step ladder[] = {
    {{gems, 50}, {gems, 200}},  {{coins, 10}, {boxes, 3}},
    {{gems, 50}, {coins, 30}},  {{hearts, 1}, {gems, 200}},
    {{boxes, 2}, {gems, 300}},  {{gems, 100}, {boosters, 1}},
    {{coins, 10}, {boxes, 3}},  {{gems, 100}, {coins, 30}},
    {{hearts, 1}, {gems, 200}}, {{boxes, 2}, {gems, 400}},
    {{gems, 100}, {hearts, 3}}, {{coins, 15}, {boxes, 5}},
    {{gems, 100}, {coins, 30}}, {{boosters, 1}, {gems, 200}},
    {{boxes, 2}, {gems, 400}},  {{gems, 150}, {boosters, 1}},
    {{coins, 15}, {boxes, 5}},  {{gems, 150}, {coins, 30}},
    {{hearts, 2}, {gems, 300}}, {{boxes, 3}, {gems, 400}},
    {{gems, 200}, {hearts, 3}}, {{coins, 20}, {boxes, 8}},
    {{gems, 200}, {coins, 30}}, {{hearts, 2}, {gems, 300}},
    {{boxes, 3}, {gems, 400}},  {{gems, 200}, {boosters, 2}},
    {{coins, 20}, {coins, 30}}, {{boosters, 1}, {hearts, 4}},
    {{gems, 200}, {gems, 500}}, {{E_ITEMS::BADGE, 1, freeBadge}, {E_ITEMS::BADGE, 1, paidBadge}},
};
// It follows from the rows above, so a step that is added there also raises the points needed for
// the top: 30 steps need 29 * 150 = 4350.
constexpr int lastStep = static_cast<int>(std::size(ladder));

// Steps are numbered from 1.
int pointsOf(int step) {
  return (step - 1) * pointsPerStep;
}

// --- The player's season ------------------------------------------------------------------------

// What the player has earned and taken in the running season.
Document& seasonOf(Call& call) {
  // When the month changes, the old season moves to "before", where closeLast() finds it.
  return call.document("dungeon_pass").keptFor("season", call.today().month());
}

Document& takenOf(Document& season, int step, E_PASS_REWARD_TYPE column) {
  return season["taken"][static_cast<int>(column)][step];
}

bool isBought(Call& call, Document& season) {
  // Asks for the season of the given document and not for today's, since closeLast() passes a past
  // one.
  return shop::wasTakenIn(call, product::dungeonPass, season["season"].toInt());
}

bool isEarned(Call& call, Document& season, int step, E_PASS_REWARD_TYPE column) {
  // The range is checked here for take() too, which uses the step as an index into the ladder
  // without looking.
  const bool isReached = step >= 1 && step <= lastStep && pointsOf(step) <= season["points"].toInt();
  // A column that is neither of the two stays closed, so an odd "_type" in a request ends as not
  // earned.
  const bool isColumnOpen =
      column == E_PASS_REWARD_TYPE::FREE || (column == E_PASS_REWARD_TYPE::PUR && isBought(call, season));
  return isReached && isColumnOpen;
}

// The wallet gets the reward, unless it is a badge.
void take(Call& call, Document& season, int step, E_PASS_REWARD_TYPE column, Wallet& wallet) {
  // The caller must have checked that the reward is earned and not yet taken.
  takenOf(season, step, column) = true;
  const auto& [free, paid] = ladder[step - 1];
  const Reward& reward = column == E_PASS_REWARD_TYPE::FREE ? free : paid;
  if (reward.item == E_ITEMS::BADGE) {
    // The badge is awarded at once and for the season of the document, so in closeLast() it
    // doesn't pass through the mail.
    badges::award(call, reward.params, season["season"].toInt());
  } else {
    wallet.pay(reward.item, reward.count);
  }
}

// --- Handlers -----------------------------------------------------------------------------------

JsonText stepOf(Document& season, int step) {
  const auto& [free, paid] = ladder[step - 1];
  return JsonText::object({{"idx", step},
                           {"point", pointsOf(step)},
                           {"reward_free_idx", static_cast<int>(free.item)},
                           {"reward_free_type_params", free.params},
                           {"reward_free_count", free.count},
                           {"is_free_reward", takenOf(season, step, E_PASS_REWARD_TYPE::FREE).toBool()},
                           {"reward_pur_idx", static_cast<int>(paid.item)},
                           {"reward_pur_type_params", paid.params},
                           {"reward_pur_count", paid.count},
                           {"is_pur_reward", takenOf(season, step, E_PASS_REWARD_TYPE::PUR).toBool()}});
}

JsonText badgeOf(E_PASS_REWARD_TYPE column, int badge) {
  return JsonText::object({{"type", static_cast<int>(column)}, {"type_params", badge}});
}

// The sale and the benefits both end with the season.
Answer info(Call& call) {
  // Opening the pass is also the moment at which the season before is settled.
  dungeonPass::closeLast(call);
  Document& season = seasonOf(call);
  JsonText steps = JsonText::list();
  for (int step = 1; step <= lastStep; ++step) steps.add(stepOf(season, step));
  const JsonText finishBadges = JsonText::list(
      {badgeOf(E_PASS_REWARD_TYPE::FREE, freeBadge), badgeOf(E_PASS_REWARD_TYPE::PUR, paidBadge)});
  return JsonText::object({{"_season", call.today().month()},
                           {"_reset_time", call.today().nextMonth()},
                           {"_init_reset_time", call.today().nextMonth()},
                           {"_point", season["points"].toInt()},
                           {"_is_buy_pass", isBought(call, season)},
                           {"_finish_badge_list", finishBadges},
                           {"_pass_info_list", steps}});
}

Answer takeReward(Call& call) {
  Document& season = seasonOf(call);
  // A game that still shows last month's ladder would otherwise take the same step of the new
  // season.
  if (call.fields["_season"].toInt() != season["season"].toInt()) return Answer::refusal(wrongSeason);
  const int step = call.fields["_index"].toInt();
  const auto column = static_cast<E_PASS_REWARD_TYPE>(call.fields["_type"].toInt(-1));
  if (!isEarned(call, season, step, column)) return Answer::refusal(notEarned);
  if (takenOf(season, step, column)) return Answer::refusal(takenBefore);
  take(call, season, step, column, call.wallet());
  return call.wallet().reply({{"_result", 1}});
}

const Paths paths = {{"GET /seasonpass/info/list/%d", info},
                     {"POST /v1/seasonpass/CompleteSeasonPass", takeReward}};

}  // namespace

void dungeonPass::addPoints(Call& call, int points) {
  // There is no upper limit: points beyond the last step are kept but open nothing more.
  seasonOf(call)["points"] += points;
}

void dungeonPass::closeLast(Call& call) {
  Document& last = seasonOf(call)["before"];
  // It may also be a later one, to which a clock that is behind comes back.
  if (!last || last["season"].toInt() > call.today().month()) return;
  // The rewards are gathered in a wallet over a scratch document instead of the player's own, and
  // sendPaid() gets them from there.
  Document scratch;
  Wallet gifts(scratch, call.tables, call.now);
  for (const auto column : {E_PASS_REWARD_TYPE::FREE, E_PASS_REWARD_TYPE::PUR}) {
    for (int step = 1; step <= lastStep; ++step) {
      // Since take() marks each reward, a second call finds none of them open and pays nothing
      // again. The paid column counts only if the pass was bought in that season.
      if (!takenOf(last, step, column) && isEarned(call, last, step, column))
        take(call, last, step, column, gifts);
    }
  }
  mail::sendPaid(call, call.tables.parameter("pass_mail_title")["value_string"].toText(), gifts);
}
