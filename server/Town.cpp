#include "server/base/Call.h"

namespace {

constexpr int unknownReward = 2;
constexpr int claimedBefore = 3;

// The town's document has, by the type of a reward and then by its level, whether it was claimed.
Document& claimsOf(Call& call) {
  return call.document("town");
}

JsonText claimedList(Call& call) {
  JsonText list = JsonText::list();
  for (const std::string& type : claimsOf(call).names()) {
    JsonText levels = JsonText::list();
    for (const std::string& level : claimsOf(call)[type].names()) levels.add(std::stoi(level));
    list.add(JsonText::object({{"type", std::stoi(type)}, {"rewards", levels}}));
  }
  return list;
}

Answer info(Call& call) {
  return JsonText::object({{"_result", 1}, {"_town_info_list", claimedList(call)}});
}

// The levels of the buildings lie on the device, so the server only sees to it that each reward pays once.
Answer reward(Call& call) {
  const int type = call.fields["_type"].toInt();
  const int level = call.fields["_condition"].toInt();
  for (const Json row : call.tables.rows(E_TABLE::TAMRIN_TOWN_REWARD)) {
    if (row["type"].toInt() != type || row["condition"].toInt() != level) continue;
    Document& claimed = claimsOf(call)[type][level];
    if (claimed) return Answer::refusal(claimedBefore);
    claimed = true;
    call.wallet().pay(row["reward"].toText());
    return call.wallet().reply({{"_result", 1}, {"_town_info_list", claimedList(call)}});
  }
  return Answer::refusal(unknownReward);
}

const Paths paths = {{"GET /user/town/info/%d", info}, {"POST /user/town/reward", reward}};

}  // namespace
