// The weapon spirits that a player has: rank-ups, levels, smelting and contracts. Their copies lie in the
// wallet.

#include "server/spirits/Spirits.h"

#include "game/spirits/SpiritPrices.h"
#include "game/spirits/SpiritResults.h"
#include "server/base/Call.h"
#include "server/raid/Raid.h"
#include "server/social/People.h"
#include "server/spirits/Owned.h"

using namespace spirits;

namespace {

// Its "level" and "smelting"; missing for one that the player doesn't own. The first copy makes it his for
// good, whoever has paid it.
Document& progressOf(Call& call, int spirit) {
  Document& progress = call.document("spirits")["owned"][spirit];
  // This happens at the first look after a copy has come, so even a request for information can
  // write here. The look has to come before copies are spent: if the last one went first, nothing
  // would record that the spirit was his.
  if (!progress && call.wallet().balance(copyOf(spirit)) > 0) progress["level"] = 1;
  return progress;
}

Json rowOf(Call& call, int spirit) {
  return call.tables.row(E_TABLE::NEW_RAID_WEAPON_SPIRIT, spirit);
}

// The table is asked first, so a number from a request that names no spirit never reaches the
// player's document.
bool owns(Call& call, int spirit) {
  return rowOf(call, spirit) && progressOf(call, spirit);
}

Document& contractsOf(Call& call) {
  return call.document("spirits")["contracts"];
}

// For handlers that have finished their change, as the list is read at this moment and has to show
// the new state.
Answer withSpirits(Call& call) {
  return call.wallet().reply({{"_result", success}, {"_weapon_list", ownedList(call)}});
}

Answer info(Call& call) {
  JsonText reply = JsonText::object({{"_spirit_stone", call.wallet().balance(E_ITEMS::SPIRIT_STONE)},
                                     {"_sprit_contract", contractsOf(call).toInt()},
                                     {"_dragon_ball", call.wallet().balance(E_ITEMS::DRAGON_BALL)},
                                     {"_dragon_ball_ads_count", raid::dragonBallVideos(call)},
                                     {"_weapon_list", ownedList(call)}});
  return addSummonMembers(call, reply);
}

// The count is that of the spirits to be made, not of the copies to be spent. At a cost of 5, a
// count of 3 takes 15 copies and brings 3 of the next spirit.
Answer rankUp(Call& call) {
  const int spirit = call.fields["_index"].toInt(), count = call.fields["_count"].toInt();
  if (!owns(call, spirit)) return Answer::refusal(unknown);
  const int next = rowOf(call, spirit)["next_comb_idx"].toInt();
  // In 64 bits, so that the product with a large count from the request doesn't overflow an int.
  const int64_t cost = raid::setting(call, "spirit_rank_up_cost");
  // A count below 1 would make the charge zero or negative. The last spirit of a chain is refused
  // here too, as its next one has no row.
  if (count < 1 || cost < 1 || !rowOf(call, next)) return Answer::refusal(notAllowed);
  if (!call.wallet().charge(copyOf(spirit), cost * count)) return Answer::refusal(tooFew);
  // The next spirit may be new to the player. ownedList below then finds its copies and starts it
  // at level 1, in time for this reply.
  call.wallet().pay(copyOf(next), count);
  return JsonText::object({{"_result", success}, {"_weapon_list", ownedList(call)}});
}

Answer levelUp(Call& call) {
  const int spirit = call.fields["_index"].toInt();
  if (!owns(call, spirit)) return Answer::refusal(unknown);
  Document& level = progressOf(call, spirit)["level"];
  // The limit itself can be reached: with a maximum of 50, level 49 may still rise and level 50
  // may not. This is tested before the charge, so a refusal here costs nothing.
  if (level.toInt() >= raid::setting(call, "spirit_max_lv")) return Answer::refusal(notAllowed);
  if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, rowOf(call, spirit)["lv_up_cost"].toInt()))
    return Answer::refusal(tooFew);
  level += 1;
  return withSpirits(call);
}

Answer smelt(Call& call) {
  const int spirit = call.fields["_index"].toInt();
  if (!owns(call, spirit)) return Answer::refusal(unknown);
  Document& step = progressOf(call, spirit)["smelting"];
  if (step.toInt() >= raid::setting(call, "spirit_smelting_max_lv")) return Answer::refusal(notAllowed);

  // Both prices are those of the step that the spirit has now, so they are read before it rises.
  // Going from 2 to 3 takes the stone price for 2 and the copies of the row whose "lv" is 2.
  const int stones = smeltingPrice(rowOf(call, spirit)["smelting_cost_base"].toInt(), step.toInt());
  const Json copies = call.tables.row(E_TABLE::NEW_RAID_SMELTING_COST_SPIRIT, step.toInt(), "lv");
  if (!call.wallet().charge(E_ITEMS::SPIRIT_STONE, stones)) return Answer::refusal(tooFew);
  if (!call.wallet().charge(copyOf(spirit), copies["spirit_cost"].toInt())) return Answer::refusal(unknown);
  step += 1;
  return withSpirits(call);
}

Answer wear(Call& call) {
  const int spirit = call.fields["_index"].toInt();
  if (!owns(call, spirit)) return Answer::refusal(unknown);
  // One number holds what is worn, so putting on a spirit takes off the former one.
  call.document("spirits")["worn"] = spirit;
  return withSpirits(call);
}

// The floor that a contract asks for is the game's to check: only the device knows it as it is now.
Answer makeContract(Call& call) {
  // Limit and price are both those of the contract to be made: after two contracts, the third is
  // checked and paid for.
  const int contract = contractsOf(call).toInt() + 1;
  if (contract > raid::setting(call, "sprit_contract_max_lv")) return Answer::refusal(notAllowed);
  const int price = contractPrice(raid::setting(call, "sprit_contract_cost"), contract);
  if (!call.wallet().charge(E_ITEMS::SPIRIT_STONE, price)) return Answer::refusal(tooFew);
  contractsOf(call) = contract;
  return call.wallet().reply({{"_result", success}, {"_sprit_contract", contract}});
}

const Paths paths = {
    {"GET /new/raid/weapon/info/%d", info},
    {"POST /new/raid/ComposeWeaponSpirit", rankUp},
    {"POST /new/raid/ReinforcementWeaponSpirit", levelUp},
    {"POST /new/raid/SmeltingWeaponSpirit", smelt},
    {"POST /new/raid/WearWeaponSpirit", wear},
    {"POST /new/raid/UpdateSpiritContract", makeContract},
};

}  // namespace

// Walks the table rather than the document, so spirits whose first copy has just come are found
// and recorded as well. A spirit without copies left is still listed, with a count of 0.
JsonText spirits::ownedList(Call& call) {
  const int worn = call.document("spirits")["worn"].toInt();
  JsonText list = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_WEAPON_SPIRIT)) {
    const int spirit = row["idx"].toInt();
    Document& progress = progressOf(call, spirit);
    if (!progress) continue;
    list.add(JsonText::object({{"idx", spirit},
                               {"level", progress["level"].toInt()},
                               {"count", call.wallet().balance(copyOf(spirit))},
                               {"smelting", progress["smelting"].toInt()},
                               {"wear", spirit == worn ? 1 : 0}}));
  }
  return list;
}

void spirits::addWornSpirit(Call& call, int player, JsonText& profile) {
  // Takes the progress in whatever type it comes, since a sample's is Json and a player's is a
  // Document. Without a worn spirit the profile gets no member at all.
  const auto add = [&](int spirit, auto&& progress) {
    if (spirit == 0) return;
    profile.add("_weapon_spirit_info", JsonText::object({{"idx", spirit},
                                                         {"level", progress["level"].toInt()},
                                                         {"smelting", progress["smelting"].toInt()}}));
  };
  if (const Json sample = people::sampleOf(call, player))
    return add(sample["spirit"]["idx"].toInt(), sample["spirit"]);
  // The profile may be somebody else's than the caller's, so progressOf, which reads the caller's
  // document, can't be used. It isn't needed either: wear accepts only spirits whose progress is
  // already recorded.
  Document& state = call.documentOf(player, "spirits");
  const int worn = state["worn"].toInt();
  add(worn, state["owned"][worn]);
}
