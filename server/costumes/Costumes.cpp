#include "server/costumes/Costumes.h"

#include <algorithm>

#include "game/costumes/CostumeManager.h"
#include "game/player/Honors.h"
#include "game/player/Stones.h"
#include "game/player/formulas/GameData.h"
#include "server/account/Receipts.h"

// Sells costumes, auras, rentals, legend levels, honors and stones. What the player owns lies on his device,
// where rewards add to it, so the server only remembers what he has paid for.
namespace {

using enum CostumeManager::Part;

constexpr int videosADay = 3;
constexpr int tooDear = 0, bought = 1, notForSale = 2, paidBefore = 4;

// Most of these replies have no result, so only their status can say no.
Answer refused() {
  return {403, "{}"};
}

Document& notes(Call& call) {
  return call.document("costumes");
}

// The costume that a request names.
struct Wanted {
  explicit Wanted(Call& call)
      : part(call.fields["_costumetype"].toInt()),
        number(call.fields["_costumenum"].toInt()),
        row(costumes::rowOf(call, part, number)),
        price(row["price"].toInt()) {}

  bool isLegend() const { return row && part != SETITEM && number == CostumeManager::legend; }
  // Whether it is sold for its price in coins.
  bool isOnSale() const {
    if (part == JEWEL && (number == CostumeManager::giftedJewel || honor::isHonor(number))) return false;
    return row && part != SETITEM && !isLegend();
  }
  JsonText reply() const { return JsonText::object({{"_costumetype", part}, {"_costumenum", number}}); }

  E_COSTUME part;
  E_COSTUME_IDX number;
  Json row;
  int price;
};

Wallet::Item itemOf(const Wanted& costume) {
  return {static_cast<int>(E_ITEMS::PREMIUM_SKIN) + costume.part, costume.number};
}

// The levels of an honor are items in the wallet, since rewards give them too.
Wallet::Item levelsOf(E_HONOR honor) {
  constexpr int jewelItem = 11006;
  return {jewelItem, honor};
}

int stoneItem(E_ENCHANT_STONE kind) {
  return static_cast<int>(E_ITEMS::ENCHANT_STONE_1) + kind - stone::attack;
}

Document& videosOfToday(Call& call) {
  return notes(call)["videos"].keptFor("day", call.today().day())["watched"];
}

Answer info(Call& call) {
  Wallet& wallet = call.wallet();
  JsonText rentals = JsonText::list();
  for (const Document& rental : notes(call)["rentals"].list()) rentals.add(rental.json());
  JsonText honors = JsonText::list();
  for (E_HONOR each = honor::weapon; each <= honor::keys; ++each)
    honors.add(
        JsonText::object({{"_hn", each - honor::weapon + 1}, {"_hl", wallet.balance(levelsOf(each))}}));

  JsonText reply = JsonText::object({{"_coin", wallet.balance(E_ITEMS::COSTUME_COIN)},
                                     {"_material", wallet.balance(E_ITEMS::MATERIAL)},
                                     {"_honor", wallet.balance(E_ITEMS::HONOR_POINT)},
                                     {"_race_skin_ticket", wallet.balance(E_ITEMS::RACE_SKIN_TICKET)},
                                     {"_halloween_candy", wallet.balance(E_ITEMS::BOARD_GAME_CANDY)},
                                     {"_freecount", videosADay - videosOfToday(call).toInt()},
                                     {"_rentlist", rentals},
                                     {"_honorlist", honors}});
  // The game raises its own count to this one, and adds those that are still on their way.
  for (E_ENCHANT_STONE each = stone::attack; each <= stone::force; ++each) {
    const int64_t arrived = notes(call)["stones"][each].toInt() - receipts::onTheWay(call, stoneItem(each));
    reply.add("_stone" + std::to_string(each), std::max<int64_t>(arrived, 0));
  }
  return reply;
}

Answer videoCoins(Call& call) {
  Document& watched = videosOfToday(call);
  if (watched.toInt() >= videosADay) return refused();
  watched += 1;
  call.wallet().pay(E_ITEMS::COSTUME_COIN, CostumeManager::videoCoins);
  return JsonText::object({{"_coin", CostumeManager::videoCoins}});
}

// --- Costumes --------------------------------------------------------------------------------------------

Answer rent(Call& call) {
  const Wanted costume(call);
  const int price = costume.price / 10;
  // What is free is bought, or rentals without end would cost nothing.
  if (!costume.isOnSale() || price < 1 || !call.wallet().charge(E_ITEMS::COSTUME_COIN, price))
    return refused();
  notes(call)["rentals"].push(JsonText::object({{"_ct", costume.part}, {"_cn", costume.number}}));
  call.wallet().handOver(E_ITEMS::COSTUME_COUPON, 1);
  return costume.reply().add("_price", price);
}

// Gives the result. What a player has paid for once he gets again for free, as after a lost save.
int sellOnce(Call& call, const Wanted& costume, E_ITEMS currency) {
  Document& paid = notes(call)["paid"][costume.part][costume.number];
  const bool isNew = !paid;
  if (isNew && !call.wallet().charge(currency, costume.price)) return tooDear;
  paid = true;
  call.wallet().handOver(itemOf(costume), 1);
  return isNew ? bought : paidBefore;
}

Answer buy(Call& call) {
  const Wanted costume(call);
  if (!costume.isOnSale()) return Answer::refusal(notForSale);
  const int result = sellOnce(call, costume, E_ITEMS::COSTUME_COIN);
  if (result == tooDear) return Answer::refusal(result);
  return costume.reply()
      .add("_result", result)
      .add("_coin_total", call.wallet().balance(E_ITEMS::COSTUME_COIN))
      .add("_material_total", call.wallet().balance(E_ITEMS::MATERIAL));
}

Answer buyAura(Call& call) {
  const Wanted set(call);
  if (!set.row || set.part != SETITEM) return Answer::refusal(notForSale);
  const int result = sellOnce(call, set, E_ITEMS::MATERIAL);
  if (result == tooDear) return Answer::refusal(result);
  return set.reply().add("_result", result).add("_total_price", call.wallet().balance(E_ITEMS::MATERIAL));
}

Answer buyLegend(Call& call) {
  const Wanted legend(call);
  const int material = GameData::GetCostumeLegendMaterial(legend.part);
  if (!legend.isLegend() || !call.wallet().charge(E_ITEMS::COSTUME_COIN, legend.price) ||
      !call.wallet().charge(E_ITEMS::MATERIAL, material))
    return refused();
  call.wallet().handOver(itemOf(legend), 1);
  return legend.reply().add("_price", legend.price).add("_material", material);
}

// --- Honors and stones -----------------------------------------------------------------------------------

Answer buyHonor(Call& call) {
  const E_HONOR wanted = call.fields["_honor"].toInt();
  if (wanted < honor::weapon || wanted > honor::keys) return refused();
  const int64_t level = call.wallet().balance(levelsOf(wanted));
  if (level >= GameData::GetHonorMaxLevel(wanted)) return refused();
  const int price = GameData::GetHonorPrice(wanted, static_cast<int>(level));
  if (!call.wallet().charge(E_ITEMS::HONOR_POINT, price)) return refused();
  call.wallet().setBalance(levelsOf(wanted), level + 1);
  return JsonText::object({{"_honor", wanted}, {"_price", price}});
}

// The price of a step of force goes by all steps that the device has, which rewards may have raised. So the
// server takes the game's price if it is that of any step from its own count on.
bool isFairPrice(E_ENCHANT_STONE kind, int sold, int price, int coinType) {
  for (int owned = sold; owned < stone::limit(kind); ++owned) {
    if (stone::price(kind, owned) == price && stone::coinType(kind, owned) == coinType) return true;
  }
  return false;
}

Answer buyStones(Call& call) {
  const E_ENCHANT_STONE kind = call.fields["_stonetype"].toInt();
  const int count = call.fields["_stonecount"].toInt();
  const int price = call.fields["_price"].toInt();
  const int coinType = call.fields["_cointype"].toInt();
  if (!stone::exists(kind)) return refused();
  Document& sold = notes(call)["stones"][kind];
  const int left = stone::limit(kind) - sold.toInt();
  if (count < 1 || count > (kind == stone::force ? 1 : left) ||
      !isFairPrice(kind, sold.toInt(), price, coinType))
    return refused();

  const E_ITEMS currency = coinType == stone::MATERIAL ? E_ITEMS::MATERIAL : E_ITEMS::COSTUME_COIN;
  if (!call.wallet().charge(currency, count * price)) return refused();
  sold += count;
  call.wallet().handOver(stoneItem(kind), count);
  return JsonText::object(
      {{"_stonetype", kind}, {"_stonecount", count}, {"_price", count * price}, {"_cointype", coinType}});
}

const Paths paths = {
    {"GET /costume/v6/usercoin/%s", info},       {"POST /costume/v1/videocoin", videoCoins},
    {"POST /costume/v1/rentcostume", rent},      {"POST /costume/v5/buycostume", buy},
    {"POST /costume/v2/buycostumeset", buyAura}, {"POST /costume/v1/buycostumelegend", buyLegend},
    {"POST /costume/v1/buyhonor", buyHonor},     {"POST /costume/v3/buystone", buyStones}};

}  // namespace

Json costumes::rowOf(Call& call, E_COSTUME part, E_COSTUME_IDX number) {
  constexpr const char* types[] = {"head", "body", "cape", "hand", "foot", "jewel", "set"};
  if (part < CostumeManager::HEAD || part > CostumeManager::SETITEM) return {};
  for (const Json row : call.tables.rows(E_TABLE::COSTUME)) {
    if (row["idx"].toInt() == number && row["type"].toText() == types[part - HEAD]) return row;
  }
  return {};
}

void costumes::payGift(Call& call, int player, const std::string& itemText) {
  const Json gift = Json::parse(itemText);
  const E_COSTUME part = gift["idx"].toInt() - static_cast<int>(E_ITEMS::PREMIUM_SKIN);
  const E_COSTUME_IDX number = gift["type_params"].toInt();
  Wallet& wallet = call.walletOf(player);
  if (part < CostumeManager::HEAD || part > CostumeManager::JEWEL) return wallet.pay(itemText);
  Document& paid = call.documentOf(player, "costumes")["paid"][part][number];
  paid ? wallet.pay(E_ITEMS::COSTUME_COIN, rowOf(call, part, number)["price"].toInt()) : wallet.pay(itemText);
  paid = true;
}
