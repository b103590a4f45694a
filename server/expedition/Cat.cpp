// The ship's cat. Once it is found it makes trip after trip by the clock, until its bag is full.

#include <algorithm>
#include <map>

#include "engine/base/Text.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/expedition/cat/E_EXPEDITION_CAT_SKILL.h"
#include "game/shell/account/AccountManager.h"
#include "server/base/Call.h"
#include "server/prison/Jelly.h"

using namespace expedition;

namespace {

using Skill = E_EXPEDITION_CAT_SKILL;

constexpr int shortestTrip = 60;
// How likely a find is a common, a rare, a special or a legendary piece.
const std::vector<double> oddsOfPieces = {68, 23, 7.5, 1.5};

// Its "levels" by skill, its "exp" and "name", the "trips" in its bag, and "since" when it is on the next
// one.
Document& cat(Call& call) {
  return call.document("cat");
}

// --- Skills -------------------------------------------------------------------------------------

Document& levelOf(Call& call, Skill skill) {
  return cat(call)["levels"][static_cast<int>(isBought(skill) ? skill : Skill::LEVEL)];
}

// The row of the cat's level in a skill, or of one that many further; missing beyond the last.
Json rowOf(Call& call, Skill skill, int further = 0) {
  const int level = levelOf(call, skill).toInt() + further;
  for (const Json row : call.tables.rows(E_TABLE::EXPEDITION_CAT)) {
    if (Skill(row["type"].toInt()) == skill && row["level"].toInt() == level) return row;
  }
  return {};
}

int valueOf(Call& call, Skill skill) {
  return rowOf(call, skill)["value"].toInt();
}

int withBonus(Call& call, Skill skill) {
  return valueOf(call, skill) + valueOf(call, levelBonusOf(skill));
}

int secondsPerTrip(Call& call) {
  return std::max(valueOf(call, Skill::TIME) - valueOf(call, Skill::TIME_BONUS), shortestTrip);
}

// --- Trips --------------------------------------------------------------------------------------

// Counts the trips that have ended, and notes when the bag will be full. It comes before and after each
// change of the cat, so that no skill works backwards.
void catchUp(Call& call) {
  Document& since = cat(call)["since"];
  Document& trips = cat(call)["trips"];
  if (levelOf(call, Skill::LEVEL).toInt() < 1) {
    since = call.now;
    return;
  }
  const int64_t duration = secondsPerTrip(call);
  const int64_t room = std::max(withBonus(call, Skill::EXPAND) - trips.toInt(), 0);
  const int64_t ended = std::clamp<int64_t>((call.now - since.toInt64()) / duration, 0, room);
  trips += ended;
  // With a full bag the cat stays at home.
  since = ended == room ? call.now : since.toInt64() + ended * duration;
  call.endOfWait("expedition_cat") = since.toInt64() + (room - ended) * duration;
}

// --- Requests -----------------------------------------------------------------------------------

Answer info(Call& call) {
  catchUp(call);
  for (const E_ITEMS item :
       {E_ITEMS::EXPEDITION, E_ITEMS::CAT_FOOD, E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL})
    call.wallet().report(item);
  return call.wallet().reply({{"_level", levelOf(call, Skill::LEVEL).toInt()},
                              {"_exp", cat(call)["exp"].toInt()},
                              {"_lv_time", levelOf(call, Skill::TIME).toInt()},
                              {"_lv_double", levelOf(call, Skill::DOUBLE_REWARD).toInt()},
                              {"_lv_expand", levelOf(call, Skill::EXPAND).toInt()},
                              {"_time", secondsPerTrip(call)},
                              {"_exploration_count", cat(call)["trips"].toInt()},
                              {"_nick", cat(call)["name"].toText()},
                              {"_gummie", jelly::hasGummy(call) ? 1 : 0}});
}

Answer collect(Call& call) {
  catchUp(call);
  const int trips = cat(call)["trips"].toInt();
  if (trips < 1) return Answer::refusal(code::notNow);
  const double chanceOfTwo = withBonus(call, Skill::DOUBLE_REWARD) / 100.0;
  std::map<int, int> piecesByGrade;
  for (int trip = 0; trip < trips; ++trip)
    piecesByGrade[call.dice.pick(oddsOfPieces)] += call.dice.chance(chanceOfTwo) ? 2 : 1;
  for (const auto& [grade, count] : piecesByGrade)
    call.wallet().pay(static_cast<int>(E_ITEMS::LOOT_PIECE_1) + grade, count);
  cat(call)["trips"] = 0;
  catchUp(call);
  return call.wallet().reply({{"_result", code::success}});
}

// The table sets the price, whatever the request names.
Answer buySkill(Call& call) {
  const auto skill = Skill(call.fields["_type"].toInt());
  const Json next = isBought(skill) ? rowOf(call, skill, 1) : Json();
  if (!next || levelOf(call, Skill::LEVEL).toInt() < 1) return Answer::refusal(code::notNow);
  if (!call.wallet().charge({next["cost_idx"].toInt(), next["cost_type_params"].toInt()},
                            next["cost_count"].toInt()))
    return Answer::refusal(code::tooFew);
  catchUp(call);
  levelOf(call, skill) += 1;
  catchUp(call);
  return call.wallet().reply({{"_result", code::success}, {"_skill_level", levelOf(call, skill).toInt()}});
}

// A level's "value" is the common pieces with which the cat says thanks.
void gainLevel(Call& call) {
  cat(call)["exp"] = 0;
  Document& level = levelOf(call, Skill::LEVEL) += 1;
  call.wallet().pay(E_ITEMS::LOOT_PIECE_1, valueOf(call, Skill::LEVEL));
  if (level.toInt() == catLevelForGummy) jelly::giveGummy(call);
}

// The cat eats no more than its next level takes.
Answer feed(Call& call) {
  const int missing = rowOf(call, Skill::LEVEL, 1)["cost_count"].toInt() - cat(call)["exp"].toInt();
  const int cans = std::min(call.fields["_count"].toInt(), missing);
  if (cans < 1) return Answer::refusal(code::notNow);
  if (!call.wallet().charge(E_ITEMS::CAT_FOOD, cans)) return Answer::refusal(code::tooFew);
  catchUp(call);
  cat(call)["exp"] += cans;
  if (cans == missing) gainLevel(call);
  catchUp(call);
  return call.wallet().reply({{"_result", code::success},
                              {"_level", levelOf(call, Skill::LEVEL).toInt()},
                              {"_exp", cat(call)["exp"].toInt()}});
}

// The name that it has already is refused, so that nobody pays for nothing.
Answer giveName(Call& call) {
  if (levelOf(call, Skill::LEVEL).toInt() < 1) return Answer::refusal(code::notNow);
  const std::string wanted = call.fields["_name"].toText();
  Document& name = cat(call)["name"];
  if (wanted.empty() || wanted == name.toText() || text::characterCount(wanted) > AccountManager::longestNick)
    return Answer::refusal(code::badName);
  const int price = name ? call.tables.parameter("expedition_cat_cost")["value_integer"].toInt() : 0;
  if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, price)) return Answer::refusal(code::nameTooDear);
  name = wanted;
  return call.wallet().reply({{"_result", code::success}, {"_nick", wanted}});
}

const Paths paths = {{"GET /expedition/cat/info/%d", info},
                     {"GET /expedition/cat/explore/%d", collect},
                     {"POST /expedition/cat/buyskill", buySkill},
                     {"POST /expedition/cat/gift", feed},
                     {"POST /expedition/cat/name", giveName}};

}  // namespace
