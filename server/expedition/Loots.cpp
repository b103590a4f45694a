// The cat's loots: the synthesis of pieces, and levels for copies. Pieces and spare copies lie in the wallet.

#include <algorithm>
#include <numeric>

#include "game/expedition/loots/LootGrades.h"
#include "server/base/Call.h"

namespace {

constexpr int success = 1, unknown = 2, tooFew = 3, notAllowed = 4;
constexpr int onlySlot = 1;
// The game counts whole seconds down from a reply, and can get to 0 that much too early.
constexpr int graceSeconds = 2;

// --- Loots --------------------------------------------------------------------------------------

Wallet::Item copyOf(int loot) {
  return {E_ITEMS::LOOT, loot};
}

Document& levelOf(Call& call, int loot) {
  return call.document("loots")["levels"][loot];
}

// The copies that each of the levels still ahead costs, the next one first.
std::vector<int> costsAhead(Call& call, int loot) {
  std::vector<int> costs;
  const int level = levelOf(call, loot).toInt();
  for (const Json row : call.tables.rows(E_TABLE::EXPEDITION_CAT_LOOT_LEVEL)) {
    if (row["idx"].toInt() == loot && row["level"].toInt() > level) costs.push_back(row["count"].toInt());
  }
  return costs;
}

JsonText lootList(Call& call) {
  JsonText list = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::EXPEDITION_CAT_LOOT)) {
    const int loot = row["idx"].toInt(), level = levelOf(call, loot).toInt();
    const int64_t copies = call.wallet().balance(copyOf(loot));
    if (level > 0 || copies > 0)
      list.add(JsonText::object({{"idx", loot}, {"level", level}, {"count", copies}}));
  }
  return list;
}

Answer levelUp(Call& call) {
  const int loot = call.fields["_idx"].toInt(), level = levelOf(call, loot).toInt();
  if (!call.tables.row(E_TABLE::EXPEDITION_CAT_LOOT, loot)) return Answer::refusal(unknown);
  const std::vector<int> costs = costsAhead(call, loot);
  if (costs.empty() || call.fields["_level"].toInt() != level) return Answer::refusal(notAllowed);
  if (!call.wallet().charge(copyOf(loot), costs.front())) return Answer::refusal(tooFew);
  levelOf(call, loot) = level + 1;
  return call.wallet().reply({{"_result", success},
                              {"_idx", loot},
                              {"_level", level + 1},
                              {"_count", call.wallet().balance(copyOf(loot))}});
}

// One of the grade that the player can still use, for as long as there is any; 0 when the table has none.
int drawLoot(Call& call, int grade) {
  std::vector<int> all, useful;
  for (const Json row : call.tables.rows(E_TABLE::EXPEDITION_CAT_LOOT)) {
    if (row["grade"].toInt() != grade) continue;
    const int loot = all.emplace_back(row["idx"].toInt());
    const std::vector<int> costs = costsAhead(call, loot);
    if (call.wallet().balance(copyOf(loot)) < std::accumulate(costs.begin(), costs.end(), 0LL))
      useful.push_back(loot);
  }
  return call.dice.oneOf(useful.empty() ? all : useful);
}

// --- The synthesis ------------------------------------------------------------------------------

// Its "end" and the "loot" that will come of it; missing while none runs.
Document& synthesisOf(Call& call) {
  return call.document("loots")["synthesis"];
}

bool namesSynthesis(Call& call) {
  return call.fields["_slotidx"].toInt() == onlySlot && synthesisOf(call);
}

int64_t secondsLeft(Call& call) {
  return std::max<int64_t>(synthesisOf(call)["end"].toInt64() - call.now, 0);
}

JsonText slotList(Call& call) {
  JsonText list = JsonText::list();
  if (synthesisOf(call))
    list.add(JsonText::object({{"slotidx", onlySlot}, {"total_seconds", secondsLeft(call)}}));
  return list;
}

Answer info(Call& call) {
  for (const auto grade : loots::grades) call.wallet().report(loots::pieceOf(grade));
  return JsonText::object({{"_catlootdata", lootList(call)},
                           {"_slotdata", slotList(call)},
                           {"_items", call.wallet().itemsText()}});
}

// Each piece adds its chances and its minutes.
Answer synthesize(Call& call) {
  if (call.fields["_slotidx"].toInt() != onlySlot) return Answer::refusal(unknown);
  if (synthesisOf(call)) return Answer::refusal(notAllowed);
  std::vector<double> weights(loots::grades.size());
  int64_t total = 0, minutes = 0;
  for (const auto piece : loots::grades) {
    const int64_t count = call.fields[loots::countFields[piece]].toInt();
    if (!call.wallet().charge(loots::pieceOf(piece), count)) return Answer::refusal(tooFew);
    const Json row = call.tables.row(E_TABLE::EXPEDITION_CAT_LOOT_PIECE, piece + 1);
    for (const auto loot : loots::grades) weights[loot] += row[loots::rateColumns[loot]].toDouble() * count;
    minutes += row["minutes"].toInt() * count;
    total += count;
  }
  if (total != call.tables.parameter("expedition_cat_loot_make")["value_integer"].toInt())
    return Answer::refusal(notAllowed);
  const int loot = drawLoot(call, call.dice.pick(weights) + 1);
  if (loot == 0) return Answer::refusal(unknown);
  synthesisOf(call) = JsonText::object({{"end", call.now + minutes * 60}, {"loot", loot}});
  return call.wallet().reply({{"_result", success}, {"_slotdata", slotList(call)}});
}

// Time goes by while the player chooses, so he pays only for the units that are still of use.
Answer saveTime(Call& call) {
  if (!namesSynthesis(call)) return Answer::refusal(unknown);
  const Json unit = call.tables.parameter("expedition_cat_loot_make_time");
  const int64_t price = unit["value_integer"].toInt(),
                seconds = static_cast<int64_t>(unit["value_double"].toDouble()) * 60;
  const int64_t wanted = call.fields["_count"].toInt();
  if (wanted < 1 || seconds < 1 || call.fields["_cost"].toInt64() != wanted * price)
    return Answer::refusal(notAllowed);
  const int64_t units = std::min(wanted, (secondsLeft(call) + seconds - 1) / seconds);
  if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, units * price)) return Answer::refusal(tooFew);
  synthesisOf(call)["end"] += -units * seconds;
  return call.wallet().reply({{"_result", success}, {"_slotdata", slotList(call)}});
}

// The stage spreads its souls evenly, so that alone it would give no monster a level for months, and then all
// of them at once. These souls go to one monster after the other: every second synthesis makes a first level.
void paySouls(Call& call) {
  constexpr int monsters = 210, synthesesOfMonster = 2, souls = 25, soulPieces = 20;
  Document& collected = call.document("loots")["collected"];
  call.wallet().pay({E_ITEMS::MONSTER_SOUL, collected.toInt() / synthesesOfMonster % monsters + 1}, souls);
  call.wallet().pay(E_ITEMS::MONSTER_SOUL_PIECE, soulPieces);
  collected += 1;
}

Answer collect(Call& call) {
  if (!namesSynthesis(call)) return Answer::refusal(unknown);
  if (secondsLeft(call) > graceSeconds) return Answer::refusal(notAllowed);
  call.wallet().pay(copyOf(synthesisOf(call)["loot"].toInt()), 1);
  paySouls(call);
  synthesisOf(call).clear();
  return call.wallet().reply({{"_result", success}});
}

const Paths paths = {
    {"GET /expedition/cat/loot/info/%d", info},
    {"POST /expedition/cat/loot/levelup", levelUp},
    {"POST /expedition/cat/loot/making", synthesize},
    {"POST /expedition/cat/loot/making/savetime", saveTime},
    {"POST /expedition/cat/loot/make/complete", collect},
};

}  // namespace
