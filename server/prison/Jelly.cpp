#include "server/prison/Jelly.h"

#include <algorithm>

#include "game/prison/JellyRules.h"
#include "server/base/Call.h"
#include "server/prison/Prison.h"

// The jelly makes hearts by the clock, and rests while it holds all that it can.
namespace {

using namespace jellyRules;

constexpr int refused = 2;

// Whether it is "owned", the "levels" of its skills, the hearts that are "stored", and "since" when it works
// on the next one.
Document& state(Call& call) {
  return call.document("jelly");
}

int levelOf(Call& call, E_JELLY skill) {
  return std::clamp(state(call)["levels"][skill].toInt(), 0, maxLevel(skill));
}

int effectOf(Call& call, E_JELLY skill) {
  return effect(skill, levelOf(call, skill));
}

// Stores what it has made since the last look. Whoever changes the jelly calls this before, so that the time
// gone by counts at the old levels, and after, for the notification.
void catchUp(Call& call) {
  if (!state(call)["owned"]) return;
  const int period = effectOf(call, TIME), most = effectOf(call, EXPAND);
  const int percentOfTwins = effectOf(call, DOUBLE) + (jelly::hasGummy(call) ? gummyChance : 0);
  int stored = state(call)["stored"].toInt();
  int64_t since = std::min(state(call)["since"].toInt64(), call.now);
  for (; stored < most && call.now - since >= period; since += period)
    stored += call.dice.chance(percentOfTwins / 100.0) ? 2 : 1;

  const bool isFull = stored >= most;
  state(call)["stored"] = std::min(stored, most);
  state(call)["since"] = isFull ? call.now : since;
  call.endOfWait("jelly") = isFull ? 0 : since + int64_t{most - stored} * period;
}

Answer info(Call& call) {
  catchUp(call);
  return JsonText::object({{"_jelly", state(call)["owned"] ? 1 : 0},
                           {"_gummie", jelly::hasGummy(call) ? 1 : 0},
                           {"_lv_time", levelOf(call, TIME)},
                           {"_lv_double", levelOf(call, DOUBLE)},
                           {"_lv_expand", levelOf(call, EXPAND)},
                           {"_new", state(call)["stored"].toInt()},
                           {"_time", call.now - state(call)["since"].toInt64(call.now)}});
}

Answer balances(Call& call) {
  return JsonText::object({{"_coin", call.wallet().balance(E_ITEMS::COSTUME_COIN)},
                           {"_material", call.wallet().balance(E_ITEMS::MATERIAL)}});
}

Answer buy(Call& call) {
  if (state(call)["owned"] || !call.wallet().charge(E_ITEMS::COSTUME_COIN, price))
    return Answer::refusal(refused);
  state(call)["owned"] = true;
  state(call)["since"] = call.now;
  catchUp(call);
  return balances(call);
}

Answer raiseSkill(Call& call) {
  const E_JELLY skill = call.fields["_skillType"].toInt(-1);
  if (!state(call)["owned"] || !isSkill(skill)) return Answer::refusal(refused);
  const int level = levelOf(call, skill);
  if (level >= maxLevel(skill) || !call.wallet().charge(currency(skill), upgradePrice(skill, level)))
    return Answer::refusal(refused);
  catchUp(call);
  state(call)["levels"][skill] = level + 1;
  catchUp(call);
  return balances(call);
}

Answer collect(Call& call) {
  catchUp(call);
  const int stored = state(call)["stored"].toInt();
  if (stored > 0) {
    prison::giveHearts(call, stored);
    state(call)["stored"] = 0;
    catchUp(call);
  }
  return JsonText::object({{"_new", stored}, {"_heart", prison::hearts(call)}});
}

const Paths paths = {{"GET /jelly/info/%d", info},
                     {"POST /jelly/buy", buy},
                     {"POST /jelly/skill", raiseSkill},
                     {"GET /jelly/explore/%d", collect}};

}  // namespace

bool jelly::hasGummy(Call& call) {
  return state(call)["gummy"].toBool();
}

void jelly::giveGummy(Call& call) {
  catchUp(call);
  state(call)["gummy"] = true;
}
