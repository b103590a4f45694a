// The guild's relics: crafting, levels, grinding and collections. Cores and spare copies lie in the wallet.

#include <algorithm>

#include "game/relics/InfoAdventureCore.h"
#include "server/adventure/Guild.h"
#include "server/base/Call.h"

namespace {

// `tooFew` stands both for a wallet that can't pay and for relics whose levels don't meet a
// collection's condition.
constexpr int success = 1, unknown = 2, tooFew = 3, notAllowed = 4;

// All cores share one item number and differ by the second one, so each kind has its own balance.
Wallet::Item coreItem(int core) {
  return {E_ITEMS::ADVENTURE_CORE, core};
}

// Spare copies are counted in the wallet, while the level of the relic is kept in the "relics"
// document.
Wallet::Item copyOf(int relic) {
  return {E_ITEMS::ADVENTURE_RELIC, relic};
}

// --- Cores --------------------------------------------------------------------------------------

// Its "level" and "exp", from the first craft on.
Document& craftOf(Call& call, int core) {
  return call.document("relics")["cores"][core];
}

// A core that has never been crafted with counts as level 1.
int craftLevel(Call& call, int core) {
  return craftOf(call, core)["level"].toInt(1);
}

// Only crafting takes cores away, so a core that was ever found is either held or has been used.
bool hasFound(Call& call, int core) {
  return call.wallet().balance(coreItem(core)) > 0 || craftOf(call, core);
}

JsonText coreList(Call& call) {
  JsonText list = JsonText::list();
  // A core that was used up stays in the list with a count of 0, because `hasFound` still knows it
  // from its crafts.
  for (int core = cores::firstArea; core <= cores::friends; ++core) {
    if (!hasFound(call, core)) continue;
    list.add(JsonText::object({{"idx", core},
                               {"level", craftLevel(call, core)},
                               {"exp", craftOf(call, core)["exp"].toInt()},
                               {"count", call.wallet().balance(coreItem(core))}}));
  }
  return list;
}

// Each craft with the core of an area is a point towards its next level.
void practise(Call& call, int core) {
  Document& craft = craftOf(call, core);
  const int level = craftLevel(call, core);
  // Written even when the level can't rise: this entry is what lets `hasFound` remember a core
  // after the last one is spent.
  craft["level"] = level;
  const Json next = call.tables.row(E_TABLE::ADVT_CRAFT_EXP, level + 1, "craft_lv");
  // Cores beyond the areas gather no points and stay at level 1, and so does the highest level
  // stay as it is, having no next row.
  if (core > cores::lastArea || !next) return;
  craft["exp"] += 1;
  // With 10 required, the tenth craft raises the level. Points come one at a time, so nothing is
  // left over when they go back to 0.
  if (craft["exp"].toDouble() < next["require_cnt"].toDouble()) return;
  craft["level"] = level + 1;
  craft["exp"] = 0;
}

// --- Relics -------------------------------------------------------------------------------------

// 0 for one that the player doesn't own.
Document& levelOf(Call& call, int relic) {
  return call.document("relics")["levels"][relic];
}

// The first copy that comes becomes the relic itself.
void keepFirstCopy(Call& call, int relic) {
  // Three copies of a new relic become the relic at level 1 and two spares. Without a copy the
  // charge fails and the level stays 0.
  if (!levelOf(call, relic) && call.wallet().charge(copyOf(relic), 1)) levelOf(call, relic) = 1;
}

JsonText relicList(Call& call) {
  JsonText list = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::ADVT_RELIC)) {
    const int relic = row["idx"].toInt();
    // Must run before the level and the balance are read, or a new relic would be left out. So
    // even asking for the list can change the wallet and the levels.
    keepFirstCopy(call, relic);
    if (!levelOf(call, relic)) continue;
    list.add(JsonText::object({{"idx", relic},
                               {"level", levelOf(call, relic).toInt()},
                               {"count", call.wallet().balance(copyOf(relic))}}));
  }
  return list;
}

// --- Crafting -----------------------------------------------------------------------------------

// The mystic core has chances of its own. The other two that are of no area use the player's best level.
Json ratesOf(Call& call, int core) {
  // The cores of all areas share the rate rows of the first area's type; what sets them apart is
  // their level.
  int type = cores::firstArea, level = 1;
  if (core == cores::mystic) {
    type = cores::mystic;
  } else {
    for (int area = cores::firstArea; area <= cores::lastArea; ++area) {
      // With area levels of 3, 5 and 2, the first area's core draws at 3, and a core of no area at
      // 5. The mystic core doesn't come here and draws at level 1.
      if (area == core || core > cores::lastArea) level = std::max(level, craftLevel(call, area));
    }
  }
  for (const Json row : call.tables.rows(E_TABLE::ADVT_RELIC_RATE)) {
    if (row["type"].toInt() == type && row["lv"].toInt() == level) return Json::parse(row["rate"].toText());
  }
  // Without a matching row there is nothing to pick from, and `drawRelic` gives 0.
  return {};
}

// Those two make what the player could make himself.
bool makesRelicsOf(Call& call, int core, int area) {
  if (core <= cores::lastArea) return area == core;
  // The mystic core reaches all areas. The others reach the first area in any case, and further
  // ones once their core has been found.
  return core == cores::mystic || area == cores::firstArea || hasFound(call, area);
}

// First the grade, then one of its relics; 0 when the tables have none.
int drawRelic(Call& call, int core) {
  // The rows are weighed by their "rate", and the "value" of the drawn one is the grade.
  const Json drawn = call.dice.pickRow(ratesOf(call, core), "rate");
  if (!drawn) return 0;

  const int grade = drawn["value"].toInt();
  std::vector<int> relics;
  for (const Json row : call.tables.rows(E_TABLE::ADVT_RELIC)) {
    // The grade is settled before the areas are looked at, so the areas narrow the choice within a
    // grade but don't shift the chances between grades.
    if (row["grade"].toInt() == grade && makesRelicsOf(call, core, row["area"].toInt()))
      relics.push_back(row["idx"].toInt());
  }
  return call.dice.oneOf(relics);
}

Answer craft(Call& call) {
  const int core = call.fields["_idx"].toInt(), count = call.fields["_count"].toInt();
  const int64_t price = guild::settingInt(call, cores::priceSetting(core));
  // A missing price setting reads as 0 and is refused, so no core can be crafted with for nothing.
  if (core < cores::firstArea || core > cores::friends || price < 1) return Answer::refusal(unknown);
  // Checked before the charge, whose amount would be zero or negative otherwise.
  if (count < 1) return Answer::refusal(notAllowed);
  // The whole batch is paid at once, so a player who can't afford all of it makes none.
  if (!call.wallet().charge(coreItem(core), price * count)) return Answer::refusal(tooFew);

  for (int made = 0; made < count; ++made) {
    const int relic = drawRelic(call, core);
    if (relic == 0) return Answer::refusal(unknown);
    call.wallet().pay(copyOf(relic), 1);
    // Comes after the draw, so a level gained here improves the chances from the next relic of the
    // same batch on.
    practise(call, core);
  }
  guild::count(call, guild::Task::CRAFT, count);
  return call.wallet().reply(
      {{"_result", success}, {"_core_list", coreList(call)}, {"_relic_list", relicList(call)}});
}

// --- Spare copies -------------------------------------------------------------------------------

Answer levelUp(Call& call) {
  const int relic = call.fields["_idx"].toInt(), levels = call.fields["_count"].toInt();
  const int level = levelOf(call, relic).toInt();
  // The table has a row for each level, so the number of rows is the highest level.
  const int highest = static_cast<int>(call.tables.rows(E_TABLE::ADVT_RELIC_EXP).size());
  if (level == 0) return Answer::refusal(unknown);
  // Compared by subtraction, since adding a huge count to the level could overflow.
  if (levels < 1 || levels > highest - level) return Answer::refusal(notAllowed);

  int64_t price = 0;
  // A row holds the price of leaving its level: three levels from level 2 add up rows 2, 3 and 4,
  // and lead to level 5.
  for (int step = level; step < level + levels; ++step)
    price += static_cast<int64_t>(call.tables.row(E_TABLE::ADVT_RELIC_EXP, step, "lv")["exp"].toDouble());
  if (!call.wallet().charge(copyOf(relic), price)) return Answer::refusal(tooFew);
  levelOf(call, relic) = level + levels;
  return JsonText::object({{"_result", success}, {"_relic_list", relicList(call)}});
}

Answer grind(Call& call) {
  const int relic = call.fields["_idx"].toInt(), copies = call.fields["_count"].toInt();
  // Grinding takes spare copies alone. The relic itself and its level stay, even when the last
  // copy goes.
  if (!levelOf(call, relic)) return Answer::refusal(unknown);
  // The setting must be exactly "true"; when it's missing, grinding is closed.
  if (copies < 1 || guild::setting(call, "reric_grind_switch") != "true") return Answer::refusal(notAllowed);
  if (!call.wallet().charge(copyOf(relic), copies)) return Answer::refusal(tooFew);

  // The reward is listed for one copy: 5 copies at a count of 20 pay 100.
  for (const Json item : Json::parse(call.tables.row(E_TABLE::ADVT_RELIC, relic)["grind_reward"].toText()))
    call.wallet().pay({item["idx"].toInt(), item["type_params"].toInt()}, item["count"].toInt64() * copies);
  return call.wallet().reply({{"_result", success}, {"_relic_list", relicList(call)}});
}

// --- Collections --------------------------------------------------------------------------------

Document& takenCollections(Call& call) {
  return call.document("relics")["collections"];
}

JsonText collectionList(Call& call) {
  JsonText list = JsonText::list();
  // The names are the collection numbers as text, as `takeCollection` stored them; `std::stoi`
  // would throw on anything else.
  for (const std::string& collection : takenCollections(call).names()) list.add(std::stoi(collection));
  return list;
}

Answer takeCollection(Call& call) {
  const int collection = call.fields["_idx"].toInt();
  const Json row = call.tables.row(E_TABLE::ADVT_RELIC_COLLECTION, collection);
  if (!row) return Answer::refusal(unknown);
  // A collection pays once, and this mark is what a second request meets.
  if (takenCollections(call)[collection]) return Answer::refusal(notAllowed);
  for (const Json condition : Json::parse(row["condition"].toText())) {
    // A relic that the player doesn't own has level 0 and fails any condition of 1 or more. The
    // relics are only looked at, not used up.
    if (levelOf(call, condition["idx"].toInt()).toInt() < condition["lv"].toInt())
      return Answer::refusal(tooFew);
  }
  takenCollections(call)[collection] = true;
  call.wallet().pay(row["reward"].toText());
  return call.wallet().reply({{"_result", success}, {"_relic_collection_list", collectionList(call)}});
}

Answer listCores(Call& call) {
  return JsonText::object({{"_core_list", coreList(call)}});
}

Answer listRelics(Call& call) {
  return JsonText::object({{"_relic_list", relicList(call)}});
}

Answer listCollections(Call& call) {
  return JsonText::object({{"_relic_collection_list", collectionList(call)}});
}

const Paths paths = {
    {"GET /adventure/core/list/%d", listCores},
    {"GET /adventure/relic/list/%d", listRelics},
    {"GET /adventure/relic/collection/list/%d", listCollections},
    {"POST /adventure/MakeAdventureRelic", craft},
    {"POST /adventure/UpdateAdventureRelicLevel", levelUp},
    {"POST /adventure/DecompositionAdventureRelic", grind},
    {"POST /adventure/RewardAdventureRelicCollection", takeCollection},
};

}  // namespace
