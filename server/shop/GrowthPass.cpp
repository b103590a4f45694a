#include <set>

#include "server/base/Call.h"
#include "server/shop/Shop.h"

// Pays the rewards of the growth passes. Floors and prison records lie on the device, so the server only sees
// to it that each reward pays once, and those of the pass only to who has it.
namespace {

constexpr int unknownGoal = 2, nothingOwed = 3;

// Has "free" and "pass" once that reward of the goal was taken.
Document& takenOf(Call& call, const Json& goal) {
  return call.document("growth_pass")[goal["cash_idx"].toInt()][goal["idx"].toInt()];
}

bool isBought(Call& call, int pass) {
  return shop::timesTaken(call, pass) > 0;
}

JsonText stateOf(Call& call, int pass) {
  JsonText freeTaken = JsonText::list(), passTaken = JsonText::list();
  for (const Json goal : call.tables.rows(E_TABLE::GROWTH_PACK_REWARD)) {
    if (goal["cash_idx"].toInt() != pass) continue;
    freeTaken.add(takenOf(call, goal)["free"] ? 1 : 0);
    passTaken.add(takenOf(call, goal)["pass"] ? 1 : 0);
  }
  return JsonText::object({{"itemidx", pass},
                           {"normal_reward", freeTaken},
                           {"pass_reward", passTaken},
                           {"buy_pass", isBought(call, pass)}});
}

// Tells of one pass, or for 0 of all.
Answer info(Call& call) {
  const int asked = call.number(1);
  std::set<int> passes;
  for (const Json goal : call.tables.rows(E_TABLE::GROWTH_PACK_REWARD)) {
    if (const int pass = goal["cash_idx"].toInt(); asked == 0 || pass == asked) passes.insert(pass);
  }
  JsonText states = JsonText::list();
  for (const int pass : passes) states.add(stateOf(call, pass));
  return JsonText::object({{"_result", 1}, {"_items", states}});
}

Answer receive(Call& call) {
  const int pass = call.fields["_itemidx"].toInt();
  for (const Json goal : call.tables.rows(E_TABLE::GROWTH_PACK_REWARD)) {
    if (goal["cash_idx"].toInt() != pass || goal["idx"].toInt() != call.fields["_recvidx"].toInt()) continue;
    const auto payOnce = [&](Document& taken, const Json& reward) {
      if (taken) return false;
      taken = true;
      call.wallet().pay(reward.toText());
      return true;
    };
    const bool paidFree = payOnce(takenOf(call, goal)["free"], goal["free_reward"]);
    const bool paidPass = isBought(call, pass) && payOnce(takenOf(call, goal)["pass"], goal["cash_reward"]);
    if (!paidFree && !paidPass) return Answer::refusal(nothingOwed);
    return call.wallet().reply({{"_result", 1}});
  }
  return Answer::refusal(unknownGoal);
}

const Paths paths = {{"GET /v1/shop/user/growth/pass/%d/%d", info},
                     {"POST /v2/shop/user/growth/pass/receive", receive}};

}  // namespace
