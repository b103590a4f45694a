// Summoning spirits, and the mileage that it earns: a point for each summon.

#include <string>

#include "game/spirits/SpiritResults.h"
#include "game/spirits/summon/SummonOdds.h"
#include "server/base/Call.h"
#include "server/raid/Raid.h"
#include "server/spirits/Owned.h"
#include "server/spirits/Spirits.h"

using namespace spirits;

namespace {

// Taking a reward doesn't lower it, so it serves both as the measure for rewards and as that for
// the odds.
Document& mileageOf(Call& call) {
  return call.document("spirits")["mileage"];
}

// The number of the last reward that was taken for it.
Document& lastRewardOf(Call& call) {
  return call.document("spirits")["mileage_reward"];
}

// The "count" of today's summons for a video, and the moment of the "next".
Document& videosOf(Call& call) {
  return call.document("spirits")["videos"].keptFor("day", call.today().day());
}

// --- Drawing ------------------------------------------------------------------------------------

Json oddsOf(Call& call) {
  // The level is the number of thresholds reached, and the rows must rise in value because the
  // first one out of reach ends the count. With 0, 100 and 300, a mileage of 150 gives level 2,
  // and exactly 100 does too.
  int level = 0;
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_MILEAGE_LV)) {
    if (row["value"].toInt64() > mileageOf(call).toInt64()) break;
    ++level;
  }
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_DRAW_RATE)) {
    if (row["type"].toInt() == 0 && row["idx"].toInt() == level) return Json::parse(row["rate"].toText());
  }
  return {};
}

// 0 when the table has none of that grade.
int drawSpirit(Call& call, int grade) {
  // Both lists grow together, so the index picked from the shares also fits the spirits. The
  // shares go out in the table's order: moving rows within a grade changes their chances, and rows
  // beyond the last share are never drawn.
  std::vector<int> ofGrade;
  std::vector<double> shares;
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_WEAPON_SPIRIT)) {
    if (row["grade"].toInt() != grade || ofGrade.size() == std::size(sharesInGrade)) continue;
    shares.push_back(sharesInGrade[ofGrade.size()]);
    ofGrade.push_back(row["idx"].toInt());
  }
  return ofGrade.empty() ? 0 : ofGrade[call.dice.pick(shares)];
}

// Pays what one summon brings; false when the tables have nothing to give.
bool draw(Call& call, const Json& odds) {
  const Json drawn = call.dice.pickRow(odds, "rate");
  if (!drawn) return false;
  const int grade = drawn["value"].toInt();
  // One value among the grades stands for spirit stones instead of a spirit, so it must be caught
  // before a spirit of that grade is sought.
  if (grade == gradeOfStones) {
    call.wallet().pay(E_ITEMS::SPIRIT_STONE, raid::setting(call, "spirit_draw_stones"));
    return true;
  }
  const int spirit = drawSpirit(call, grade);
  if (spirit != 0) call.wallet().pay(copyOf(spirit), 1);
  return spirit != 0;
}

// --- Paying for it ------------------------------------------------------------------------------

int countVideo(Call& call, int count) {
  // Checks everything before it writes, so a refused video neither uses up one of the day's nor
  // starts a new wait.
  Document& videos = videosOf(call);
  // The request names its own count, so it has to be exactly the one that a video brings.
  if (count != raid::setting(call, "spirit_draw_ads_count") ||
      videos["count"].toInt() >= raid::setting(call, "spirit_draw_ads_max_count"))
    return notAllowed;
  if (call.now < videos["next"].toInt64()) return tooEarly;
  videos["count"] += 1;
  // With a wait of 600 seconds, a video at 1000 blocks the next one until 1600, when it is
  // accepted again.
  videos["next"] = call.now + raid::setting(call, "spirit_draw_ads_seconds");
  return success;
}

// A ticket goes before dragon balls.
int chargeFor(Call& call, int count) {
  Wallet& wallet = call.wallet();
  // Without a ticket the charge fails and the summon goes on to its price in dragon balls.
  if (count == 1 && wallet.charge(E_ITEMS::SUMMON_TICKET, 1)) return success;
  if (count == 11 && wallet.charge(E_ITEMS::SUMMON_TICKET_11, 1)) return success;
  // The count is part of the setting's name, as in "spirit_draw_price_11", so just those counts
  // pass that have a price of at least 1.
  const int price = raid::setting(call, "spirit_draw_price_" + std::to_string(count));
  if (price < 1) return notAllowed;
  return wallet.charge(E_ITEMS::DRAGON_BALL, price) ? success : tooFew;
}

// --- Requests -----------------------------------------------------------------------------------

Answer summon(Call& call) {
  const int count = call.fields["_count"].toInt();
  const int paid = call.fields["_isADS"].toInt() == 1 ? countVideo(call, count) : chargeFor(call, count);
  if (paid != success) return Answer::refusal(paid);

  // Read once, before the mileage grows, so all draws of a request share the same odds. Eleven
  // summons from 95 use the level of 95 throughout, even if the next one begins at 100.
  const Json odds = oddsOf(call);
  for (int drawn = 0; drawn < count; ++drawn) {
    if (!draw(call, odds)) return Answer::refusal(unknown);
  }
  mileageOf(call) += count;
  JsonText reply = call.wallet().reply({{"_result", success},
                                        {"_total_mileage", mileageOf(call).toInt64()},
                                        {"_dragon_ball", call.wallet().balance(E_ITEMS::DRAGON_BALL)},
                                        {"_weapon_list", ownedList(call)}});
  return addSummonMembers(call, reply);
}

Answer takeMileageReward(Call& call) {
  const int reward = call.fields["_index"].toInt();
  const Json row = call.tables.row(E_TABLE::NEW_RAID_MILEAGE_REWARD, reward);
  // Rewards are taken strictly in turn: after 2 only 3 is accepted, which also keeps one from
  // being taken twice.
  if (!row || reward != lastRewardOf(call).toInt() + 1) return Answer::refusal(notAllowed);
  // Each row's value is what its reward needs on top of the earlier ones: with 100, 200 and 300
  // the third takes 600 in all.
  int64_t needed = 0;
  for (const Json each : call.tables.rows(E_TABLE::NEW_RAID_MILEAGE_REWARD)) {
    if (each["idx"].toInt() <= reward) needed += each["value"].toInt();
  }
  if (mileageOf(call).toInt64() < needed) return Answer::refusal(tooFew);

  lastRewardOf(call) = reward;
  call.wallet().pay(row["reward"].toText());
  return call.wallet().reply(
      {{"_result", success}, {"_mileage_reward", reward}, {"_weapon_list", ownedList(call)}});
}

const Paths paths = {
    {"POST /new/raid/SummonWeaponSpirit", summon},
    {"POST /new/raid/WeaponSpiritMileageReward", takeMileageReward},
};

}  // namespace

// Shared by the information reply and the summon's, which calls it after the mileage has grown.
// The "cooltime" is the moment at which the next video is accepted, not the seconds left until
// then.
JsonText& spirits::addSummonMembers(Call& call, JsonText& reply) {
  return reply.add("_mileage", mileageOf(call).toInt64())
      .add("_mileage_reward", lastRewardOf(call).toInt())
      .add("_draw_ticket_1", call.wallet().balance(E_ITEMS::SUMMON_TICKET))
      .add("_draw_ticket_11", call.wallet().balance(E_ITEMS::SUMMON_TICKET_11))
      .add("_spirit_draw_ads_count", videosOf(call)["count"].toInt())
      .add("_spirit_draw_ads_cooltime", videosOf(call)["next"].toInt64());
}
