// Attacks on the dragon, and what videos and coins buy.

#include <algorithm>
#include <cmath>

#include "game/raid/AttackPrice.h"
#include "server/base/Call.h"
#include "server/events/BoardGame.h"
#include "server/raid/RaidState.h"
#include "server/social/Rankings.h"

namespace {

// The row of a stat's level, or of the highest below it.
Json statRow(Call& call, int level) {
  Json found;
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_STAT_INCREASE)) {
    // The last row that fits wins, so the rows must go up by "lv". With rows for 1, 10 and 20,
    // level 14 gets the row of 10.
    if (row["lv"].toInt() <= level) found = row;
  }
  return found;
}

int gaugeSize(Call& call) {
  // Both the number of fillings and the points shown are divided by this, and a missing setting
  // reads as 0, so it is kept at 1 or more.
  return std::max(1, raid::setting(call, "max_cooperation_point"));
}

int64_t timesFilled(Call& call) {
  // The common points only grow during a season; filling the gauge takes nothing away. With a
  // gauge of 100, 250 points mean 2 fillings here and 50 points in gaugePoints.
  return raid::commonState(call)["cooperation"].toInt64() / gaugeSize(call);
}

}  // namespace

// The factors multiply one another. A "dmg" of 200 with a roll of 105 gives 210, a bonus of 20
// percent makes it 252, a critical with "cri_dmg" 0.5 makes it 378, and a double attack 756. Note
// that "cri_dmg" is a fraction, while the bonus and the spread are percentages.
raid::Blow raid::rollBlow(Call& call, const StatLevels& levels, int64_t bonusPercent) {
  // This order is shared with statsAfter and with the stat numbers 1 to 4 of the players. Changing
  // it here alone would swap what the stats do.
  const auto [damageLevel, criticalDamageLevel, criticalRateLevel, doubleRateLevel] = levels;
  const bool isCritical = call.dice.chance(statRow(call, criticalRateLevel)["cri_rate"].toDouble());
  const bool isDouble = call.dice.chance(statRow(call, doubleRateLevel)["double_rate"].toDouble());
  const int spread = setting(call, "damage_spread");
  double dealt = statRow(call, damageLevel)["dmg"].toDouble();
  dealt *= call.dice.between(100 - spread, 100 + spread) / 100.0;
  dealt *= 1 + static_cast<double>(bonusPercent) / 100;
  if (isCritical) dealt *= 1 + statRow(call, criticalDamageLevel)["cri_dmg"].toDouble();
  // Rounded before it is doubled, so a double attack deals exactly two equal hits.
  return {std::llround(dealt) * (isDouble ? 2 : 1), isCritical, isDouble};
}

int64_t raid::gaugePoints(Call& call) {
  return commonState(call)["cooperation"].toInt64() % gaugeSize(call);
}

// The state is passed in because close calls this for other players, while the ended season is
// still the stored one. Asking stateOf there would start closing the season again. With 2 gauges
// paid, 5 filled and an honor of 10 each, 30 are due; without "gauges" he hasn't attacked this
// season and nothing is.
int64_t raid::unpaidHonor(Call& call, Document& state) {
  const Document& paid = state["gauges"];
  return paid ? (timesFilled(call) - paid.toInt64()) * setting(call, "cooperation_honor") : 0;
}

namespace {

bool hasCostume(Call& call) {
  return call.fields["_costume"].toInt() == 1;
}

// The ability points of all seasons make a veteran's blows harder.
raid::Blow blowOfPlayer(Call& call) {
  raid::StatLevels levels;
  // The array counts from 0, but the stats are numbered from 1.
  for (size_t i = 0; i < levels.size(); ++i) levels[i] = raid::stateOf(call)["stats"][i + 1].toInt();
  const int pointsPerPercent = std::max(1, raid::setting(call, "veteran_points_per_percent"));
  const int ofCostume = hasCostume(call) ? raid::setting(call, "costume_damage_percent") : 0;
  // Whole percents only: 250 points at 100 per percent give 2, and a costume worth 5 makes it 7.
  return raid::rollBlow(call, levels, raid::abilityPointsEver(call) / pointsPerPercent + ofCostume);
}

void countBlow(Call& call, const raid::Blow& blow) {
  Document& state = raid::stateOf(call);
  const auto count = [&state](int deed) -> Document& { return state["counts"][deed]; };
  count(raid::attacks) += 1;
  count(raid::damage) += blow.damage;
  count(raid::criticals) += blow.isCritical;
  count(raid::doubles) += blow.isDouble;
  count(raid::bestHit) = std::max(count(raid::bestHit).toInt64(), blow.damage);
  // Adds 1 for the first blow of a day and 0 for the later ones, so it must run before "last_day"
  // is set.
  count(raid::daysAttacked) += state["last_day"].toInt() != call.today().day();
  state["last_day"] = call.today().day();
  // Experience alone doesn't raise the level; the player asks for that, and raiseLevel checks it.
  state["exp"] += raid::setting(call, "attack_exp");
}

// One blow can fell several.
void payForFallenDragons(Call& call) {
  // The count of dragons that missions read also marks how many were paid. It goes by the damage
  // of the whole season, so countBlow must have run.
  Document& paid = raid::stateOf(call)["counts"][static_cast<int>(raid::dragons)];
  int64_t damage = raid::countOf(call, raid::damage);
  int fallen = 0;
  for (const Json dragon : call.tables.rows(E_TABLE::NEW_RAID_DRAGON_HP)) {
    damage -= dragon["dragon_hp"].toInt64();
    // A dragon falls when the damage just reaches its points. With dragons of 100, 200 and 300, a
    // total of 350 leaves 250, then 50, then less than 0: two have fallen, and if one was paid
    // before, only the second pays now.
    if (damage < 0) return;
    if (++fallen <= paid.toInt()) continue;
    paid = fallen;
    call.wallet().pay(dragon["reward"].toText());
  }
}

// Each time that the gauge has filled since his first attack of the season, his next one earns honor. What is
// still unpaid when the season ends comes with the reward for his rank.
void cooperate(Call& call) {
  Document& points = raid::commonState(call)["cooperation"];
  Document& state = raid::stateOf(call);
  // Noted before his own point is added: gauges filled earlier earn him nothing, but one that his
  // first attack fills does. With a gauge of 100 and 199 points, he starts at 1 filled, his point
  // makes it 2, and one is paid.
  if (!state["gauges"]) state["gauges"] = timesFilled(call);
  points += 1;
  if (const int64_t honor = raid::unpaidHonor(call, state); honor > 0)
    call.wallet().pay(E_ITEMS::HONOR_POINT, honor);
  // Must follow the payment, since it marks all fillings up to now as paid.
  state["gauges"] = timesFilled(call);
}

Answer attack(Call& call) {
  if (!raid::isOfSeason(call)) return Answer::refusal(raid::closed);
  if (call.fields["_count"].toInt() != 1) return Answer::refusal(raid::notAllowed);
  Document& left = raid::todayOf(call)["attacks"];
  if (left.toInt() < 1) return Answer::refusal(raid::notEnough);
  // This reference stays in use down to the reply, where it gives the attacks that are left.
  left += -1;

  // The samples go before the player, so that gauges they filled before his first attack count as
  // earlier ones in cooperate.
  raid::letSamplesAttack(call, raid::season(call), call.now);
  const raid::Blow blow = blowOfPlayer(call);
  countBlow(call, blow);
  call.wallet().pay(E_ITEMS::DRAGON_BALL, raid::setting(call, "attack_dragon_balls"));
  call.wallet().pay(E_ITEMS::MATERIAL, raid::setting(call, "attack_material"));
  payForFallenDragons(call);
  cooperate(call);
  boardGame::noteRaidAttack(call);
  const int64_t total = raid::countOf(call, raid::damage);
  // The ranking gets the season's total and not this blow, so it must be posted after countBlow.
  rankings::post(call, rankings::Board::RAID, call.player, total);
  return raid::reply(call, {{"_damage", blow.damage},
                            {"_is_critical", blow.isCritical},
                            {"_is_double_attack", blow.isDouble},
                            {"_total_damage", total},
                            {"_total_point", raid::gaugePoints(call)},
                            {"_count", left.toInt()},
                            {"_exp", raid::stateOf(call)["exp"].toInt()},
                            {"_quest_list", raid::missionList(call)}});
}

Answer buyAttack(Call& call) {
  enum { byVideo = 1, byCoins };
  if (!raid::isOfSeason(call)) return Answer::refusal(raid::closed);
  const int payment = call.fields["_type"].toInt();
  if (payment != byVideo && payment != byCoins) return Answer::refusal(raid::notAllowed);
  Document& today = raid::todayOf(call);
  // Videos and coins each have their own count and limit for the day.
  Document& taken = today[payment == byVideo ? "videos" : "bought"];
  const int limit =
      raid::setting(call, payment == byVideo ? "max_ads_attack_count" : "max_devil_attack_count");
  if (taken.toInt() >= limit) return Answer::refusal(raid::notAllowed);
  if (payment == byCoins) {
    // The price depends on how many were bought today before this one, so it is worked out before
    // the count goes up.
    const int price =
        raid::attackPrice(taken.toInt(), [&](const char* key) { return raid::setting(call, key); });
    // The last check that can refuse, so no attack is counted unless the coins were taken.
    if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, price)) return Answer::refusal(raid::notEnough);
  }
  taken += 1;
  today["attacks"] += 1;
  // Attacks from videos and from coins both count for this deed.
  raid::stateOf(call)["counts"][static_cast<int>(raid::extraAttacks)] += 1;
  return raid::reply(call, {{"_count", today["attacks"].toInt()},
                            {"_ads_count", today["videos"].toInt()},
                            {"_buy_count", today["bought"].toInt()},
                            {"_quest_list", raid::missionList(call)}});
}

Answer takeDragonBalls(Call& call) {
  // Counted by the day and not by the season, so a new season doesn't start this limit afresh.
  Document& taken = raid::todayOf(call)["ball_videos"];
  if (call.fields["_isADS"].toInt() != 1 || taken.toInt() >= raid::setting(call, "spirit_orb_ads_max_count"))
    return Answer::refusal(raid::notAllowed);
  taken += 1;
  const int percent = 100 + (hasCostume(call) ? raid::setting(call, "costume_video_percent") : 0);
  // Multiplied before dividing, as whole numbers drop the fraction: 5 balls at 150 percent give 7,
  // while dividing first would give 5.
  call.wallet().pay(E_ITEMS::DRAGON_BALL,
                    int64_t{raid::setting(call, "spirit_orb_ads_count")} * percent / 100);
  return raid::reply(call, {{"_dragon_ball_ads_count", taken.toInt()}});
}

const Paths paths = {{"POST /new/raid/AttackRaid", attack},
                     {"POST /new/raid/BuyRaidAttackCount", buyAttack},
                     {"POST /new/raid/BuyDragonBall", takeDragonBalls}};

}  // namespace
