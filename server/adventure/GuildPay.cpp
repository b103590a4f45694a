// What a run pays: the reward of its stage, raised by furniture, crew and abilities. Gems are never raised.

#include <algorithm>
#include <map>

#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"
#include "game/relics/InfoAdventureCore.h"
#include "server/adventure/GuildState.h"
#include "server/base/Call.h"

namespace {

class Bonuses {
 public:
  // A list of "type" and "v".
  void addValues(const Json& values) {
    for (const Json value : values) add(value["type"].toInt(), value["v"].toDouble());
  }
  // A row of furniture or crew, at the level that a claim's list names for its number.
  void addLevel(const Json& row, int idx, const Json& sentLevels) {
    int reached = 0;
    for (const Json sent : sentLevels) {
      if (sent["idx"].toInt() == idx) reached = sent["lv"].toInt();
    }
    for (const Json level : Json::parse(row["property"].toText())) {
      if (level["lv"].toInt() == reached) add(row["property_type"].toInt(), level["v"].toDouble());
    }
  }

  double operator[](E_ADVENTURE_PROPERTY_TYPE type) { return _sums[type]; }

 private:
  // Abilities are the device's word, so no sum may leave the bounds of what the tables could give.
  void add(E_ADVENTURE_PROPERTY_TYPE type, double value) {
    constexpr double most = 1000;
    _sums[type] = std::clamp(_sums[type] + value, 0.0, most);
  }

  std::map<E_ADVENTURE_PROPERTY_TYPE, double> _sums;
};

int64_t raised(int64_t count, double percent) {
  return static_cast<int64_t>(static_cast<double>(count) * (100 + percent) / 100);
}

int64_t countOf(Call& call, Wallet::Item item, int64_t count, int area, Bonuses& bonuses) {
  if (item.idx == static_cast<int>(E_ITEMS::ADVENTURE_CORE)) {
    const double percent = bonuses[guildProperty::allAreas] + bonuses[guildProperty::ofArea(area)];
    return raised(count, percent) + static_cast<int64_t>(bonuses[guildProperty::extraCount]);
  }
  if (item.idx == static_cast<int>(E_ITEMS::POINT)) return raised(count, bonuses[guildProperty::points]);
  const bool isMineral = call.tables.row(E_TABLE::ITEMS, item.idx)["type"].toText() == "MINE";
  return isMineral ? raised(count, bonuses[guildProperty::minerals]) : count;
}

// The items are divided into so many shares, of which the player gets one. The experience is all his.
void pay(Call& call, const Json& stage, Bonuses& bonuses, int shares) {
  for (const Json listed : Json::parse(stage["reward"].toText())) {
    const Wallet::Item item(listed["idx"].toInt(), listed["type_params"].toInt());
    const int64_t share = std::max<int64_t>(listed["count"].toInt64() / shares, 1);
    call.wallet().pay(item, countOf(call, item, share, stage["category"].toInt(), bonuses));
  }
  guild::gainExperience(call, raised(stage["exp"].toInt(), bonuses[guildProperty::experience]));
}

}  // namespace

void guild::payParty(Call& call, const Json& stage, int party) {
  Bonuses bonuses;
  for (const Json row : call.tables.rows(E_TABLE::ADVT_OFFICE))
    bonuses.addLevel(row, row["idx"].toInt(), call.fields["_offices"]);
  for (const Json row : call.tables.rows(E_TABLE::ADVT_MEMBER)) {
    if (row["party_num"].toInt() == party)
      bonuses.addLevel(row, row["member_idx"].toInt(), call.fields["_crews"]);
  }
  bonuses.addValues(call.fields["_party_abilitys"]);
  pay(call, stage, bonuses, 1);
}

// The server knows the friend's level itself, and needs nothing of what the claim says about him.
void guild::payFriendsParty(Call& call, const Json& stage, int helper) {
  const Json row = bonusOfFriend(call, helper);
  Bonuses bonuses;
  bonuses.addValues(Json::parse(row["property_value"].toText()));
  pay(call, stage, bonuses, 2);
  if (const int64_t count = raised(row["advt_point"].toInt(), bonuses[guildProperty::friendCores]); count > 0)
    call.wallet().pay({E_ITEMS::ADVENTURE_CORE, cores::friends}, count);
}
