/*
 * Sends the player's purchases and claims to the server and applies the answers to the purse, the
 * collection, the honors and the stones. A request stores its callback in the member for its kind
 * and changes no balance; the matching response method does that, from the values in the reply and
 * not from the arguments of the request. A reply that fails its check reports failure and leaves
 * the player's state as it was. A reply that passes updates the state and saves it before the
 * callback runs, so the callback can read the new values.
 */
#include <utility>

#include "game/core/CappedSum.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsString.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/player/Honors.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

constexpr int noAnswer = -1;

// The costume that a reply speaks of.
struct Named {
  // Rent and legend replies have no other test of success than this pair: a part or number out of
  // range means failure.
  explicit Named(const ServerReply& reply)
      : part(reply["_costumetype"].toInt()), number(reply["_costumenum"].toInt()) {}
  bool exists() const { return CostumeManager::exists(part, number); }

  E_COSTUME part;
  E_COSTUME_IDX number;
};

// Writes the same two fields that Named reads back from the reply.
void name(TovHttpNew& request, E_COSTUME part, E_COSTUME_IDX number) {
  request.setData("_costumetype", part);
  request.setData("_costumenum", number);
}

bool isBought(const ServerReply& reply) {
  constexpr int bought = 1, paidBefore = 4;
  // Both results hand over the costume. That can be repeated without harm to the balances, because
  // the buy responses set them to the totals of the reply instead of subtracting a price.
  return (reply.result() == bought || reply.result() == paidBefore) && Named(reply).exists();
}

int resultOf(const ServerReply& reply) {
  return reply.resultOr(noAnswer);
}

// The purse keeps amounts as digits.
std::string digits(const Json& amount) {
  // A negative amount becomes "0", so the text never carries a sign: 250 gives "250" and -3 gives
  // "0".
  return std::to_string(std::max<int64_t>(amount.toInt64(), 0));
}

void payCoins(const Json& price) {
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setCostumeCoin(TovUtils::bigSubNum(money->getCostumeCoin(), digits(price)));
}

void payMaterial(const Json& price) {
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setMaterial(TovUtils::bigSubNum(money->getMaterial(), digits(price)));
}

void broadcast(std::initializer_list<E_REFRESH> topics) {
  for (const E_REFRESH topic : topics) RefreshManager::getInstance()->refreshUI(topic);
}

// Each wear part has a goal of its own, and the auras have the one after them.
void countForAchievement(E_COSTUME part) {
  // Jewels count towards no goal here.
  if (part == CostumeManager::JEWEL) return;
  const E_NORMAL_ACHIEVE_MISSION goal = part == CostumeManager::SETITEM
                                            ? E_NORMAL_ACHIEVE_MISSION::COSTUME_SETS
                                            : achievement::ofWearPart(part);
  AchievementManager::getInstance()->setAchieveNormalMission(goal, 1, true);
}

}  // namespace

// --- What the server knows -------------------------------------------------------------------------------

void CostumeManager::requestInfo(Done done) {
  _infoDone = std::move(done);
  // The ID becomes part of the path, so characters such as a slash have to be encoded.
  const std::string user = UtilsString::urlencode(AccountManager::getInstance()->getUserID());
  TovHttpNew request(HttpRequest::Type::GET, "/costume/v6/usercoin/" + user);
  // The answer comes back through a lambda that uses this manager, hence whileAlive around it,
  // here and in the other requests.
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void CostumeManager::responseInfo(const ServerReply& reply) {
  if (!reply) return _infoDone.call(false);
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setCostumeCoin(digits(reply["_coin"]));
  money->setMaterial(digits(reply["_material"]));
  money->setHonorPoint(digits(reply["_honor"]));
  money->setEventRaceSkinTicket(reply["_race_skin_ticket"].toCount());
  EventBoardGameManager::getInstance()->setTotalCandy(reply["_halloween_candy"].toCount());
  setAdsCount(reply["_freecount"].toCount());

  // The list has one entry for each rental, and each adds 1: two entries for cape 5 give a count
  // of 2. Without the clearing a second fetch would add them to the old counts.
  _rentCount = {};
  for (const Json rental : reply["_rentlist"]) {
    const int part = rental["_ct"].toInt(), number = rental["_cn"].toInt();
    setRentCount(part, number, getRentCount(part, number) + 1);
  }
  UserInfo* user = UserInfo::getInstance();
  // The server numbers honors from 1, so 1 becomes honor::weapon and 2 the one after it.
  for (const Json entry : reply["_honorlist"])
    user->setHonorLevel(cappedSum(honor::weapon - 1, entry["_hn"].toInt()), entry["_hl"].toCount(), true);
  // The device may have more stones than the server has sold, since rewards bring some too.
  for (E_ENCHANT_STONE each = stone::attack; each <= stone::force; ++each) {
    const int count = reply["_stone" + std::to_string(each)].toCount();
    // Only a shortage is made up. With 12 on the server and 9 on the device the player gets 3;
    // with 9 and 12 the difference is -3 and nothing is taken away.
    const int missing = cappedSum(count, -user->getEnchantStoneCount(stone::bought, each));
    if (missing > 0) user->giveEnchantStones(each, missing);
  }
  DataManager::getInstance()->saveCostume();
  _infoDone.call(true);
}

void CostumeManager::requestAds(Counted done) {
  _adsDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/costume/v1/videocoin");
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseAds(reply); }));
  // Recorded without waiting for the answer, so it doesn't depend on the claim's success.
  TovRewardAdsManager::setHistoryData("costumeshop", UserInfo::getInstance()->getAdsFree());
}

void CostumeManager::responseAds(const ServerReply& reply) {
  if (!reply) return _adsDone.call(false, noAnswer);
  // Counts down on the device, without fetching the number again; setAdsCount stops it at 0.
  setAdsCount(_adsCount - 1);
  // In this reply _coin is what the video earned, not the balance as in responseInfo. It is
  // therefore added: a purse of "100" and a reply of 5 give "105".
  const std::string coins = digits(reply["_coin"]);
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setCostumeCoin(TovUtils::bigAddNum(money->getCostumeCoin(), coins));
  RefreshManager::getInstance()->refreshCurrencyUI(E_ITEMS::COSTUME_COIN, coins, false);
  _adsDone.call(true, reply["_coin"].toInt());
}

// --- Costumes --------------------------------------------------------------------------------------------

void CostumeManager::requestRent(E_COSTUME part, E_COSTUME_IDX number, int price, Done done) {
  _rentDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/costume/v1/rentcostume");
  request.setData("_price", price);
  name(request, part, number);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseRent(reply); }));
}

void CostumeManager::responseRent(const ServerReply& reply) {
  const Named costume(reply);
  // exists also accepts a set, which can't be rented, so the part needs the second test.
  if (!costume.exists() || !isRentable(costume.part)) return _rentDone.call(false);
  setRentCount(costume.part, costume.number, getRentCount(costume.part, costume.number) + 1);
  payCoins(reply["_price"]);
  // Saves and refreshes the screens itself, so no broadcast follows. The price and the count come
  // first, so that the redrawn screens show them.
  rentForADay(costume.part, costume.number);
  _rentDone.call(true);
}

// Unlike the rental, this sends no price; the reply brings the balances that remain.
void CostumeManager::requestBuy(E_COSTUME part, E_COSTUME_IDX number, Bought done) {
  _buyDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/costume/v5/buycostume");
  name(request, part, number);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseBuy(reply); }));
}

void CostumeManager::responseBuy(const ServerReply& reply) {
  if (!isBought(reply)) return _buyDone.call(false, resultOf(reply));
  UserInfoMoney::getInstance()->setCostumeCoin(digits(reply["_coin_total"]));
  UserInfoMoney::getInstance()->setMaterial(digits(reply["_material_total"]));
  const Named costume(reply);
  // Stands before own, whose save then covers the worn costume as well. wear isn't used, so the
  // costume remembered for the end of a rental stays as it is.
  setEquip(costume.part, costume.number);
  own(costume.part, costume.number);
  // Needs own before it, or the achievement and the story would miss the new costume.
  announce(costume.part, costume.number);

  _buyDone.call(true, reply.result());
  broadcast({E_REFRESH::COSTUME, E_REFRESH::COSTUME_BUY});
  countForAchievement(costume.part);
  PopupDefault::showNotice("t_ui_costume_msg_44");
}

void CostumeManager::requestAuraBuy(E_COSTUME part, E_COSTUME_IDX number, Bought done) {
  _auraDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/costume/v2/buycostumeset");
  name(request, part, number);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseAuraBuy(reply); }));
}

void CostumeManager::responseAuraBuy(const ServerReply& reply) {
  if (!isBought(reply)) return _auraDone.call(false, resultOf(reply));
  // Despite its name this is what the player has left.
  UserInfoMoney::getInstance()->setMaterial(digits(reply["_total_price"]));
  const Named costume(reply);
  // Makes the set the active one, which isEquip asks for before its bonus applies; own then stores
  // the aura and saves both.
  setEquip(costume.part, costume.number);
  own(costume.part, costume.number);

  _auraDone.call(true, reply.result());
  countForAchievement(costume.part);
  broadcast({E_REFRESH::COSTUME, E_REFRESH::COSTUME_BUY});
}

void CostumeManager::requestLegendBuy(E_COSTUME part, E_COSTUME_IDX number, int price, int material,
                                      Done done) {
  _legendDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/costume/v1/buycostumelegend");
  name(request, part, number);
  request.setData("_price", price);
  request.setData("_material", material);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseLegendBuy(reply); }));
}

void CostumeManager::responseLegendBuy(const ServerReply& reply) {
  const Named costume(reply);
  if (!costume.exists()) return _legendDone.call(false);
  payCoins(reply["_price"]);
  payMaterial(reply["_material"]);
  // Adds a level to the owned value, 2 becoming 3. own would put it back to 1, so this method does
  // its own saving.
  setExist(costume.part, costume.number, cappedSum(getExist(costume.part, costume.number), 1));
  setEquip(costume.part, costume.number);
  DataManager::getInstance()->saveCostume();
  // The first level of a part can complete set 40, and with it the wardrobe.
  showCollectorsStory();

  _legendDone.call(true);
  broadcast({E_REFRESH::COSTUME, E_REFRESH::COSTUME_BUY});
}

// --- Honors and stones -----------------------------------------------------------------------------------

void CostumeManager::requestHonorBuy(E_HONOR honor, int price, Done done) {
  _honorDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/costume/v1/buyhonor");
  request.setData("_honor", honor);
  request.setData("_price", price);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseHonorBuy(reply); }));
}

void CostumeManager::responseHonorBuy(const ServerReply& reply) {
  const E_HONOR raised = reply["_honor"].toInt();
  // Both ends of the range are valid honors; anything outside it counts as a refusal.
  if (raised < honor::weapon || raised > honor::keys) return _honorDone.call(false);
  UserInfo* user = UserInfo::getInstance();
  // The reply names only the honor, so the new level is the device's own plus one.
  user->setHonorLevel(raised, user->getHonorLevel(raised) + 1, true);
  DataManager::getInstance()->saveCostume();
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setHonorPoint(TovUtils::bigSubNum(money->getHonorPoint(), digits(reply["_price"])));

  _honorDone.call(true);
  broadcast({E_REFRESH::COSTUME_BUY});
}

// The price sent is for a single stone, while responseStoneBuy subtracts the reply's sum for the
// whole purchase.
void CostumeManager::requestStoneBuy(E_ENCHANT_STONE stone, int count, int price, int coinType,
                                     Counted done) {
  _stoneDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/costume/v3/buystone");
  request.setData("_stonetype", stone);
  request.setData("_stonecount", count);
  request.setData("_price", price);
  request.setData("_cointype", coinType);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseStoneBuy(reply); }));
}

void CostumeManager::responseStoneBuy(const ServerReply& reply) {
  const E_ENCHANT_STONE kind = reply["_stonetype"].toInt();
  const int count = reply["_stonecount"].toInt();
  // Failure reports 0 stones here, not noAnswer as the video claim does.
  if (!stone::exists(kind) || count < 1) return _stoneDone.call(false, 0);
  UserInfo* user = UserInfo::getInstance();
  const int before = user->getEnchantStoneCount(stone::bought, kind);
  // The bought stones are added to those already there: 7 and 5 give 12.
  user->setEnchantStoneCount(stone::bought, kind, cappedSum(before, count), true);
  DataManager::getInstance()->saveCostume();
  // Here the price is that of all the stones together.
  reply["_cointype"].toInt() == stone::MATERIAL ? payMaterial(reply["_price"]) : payCoins(reply["_price"]);

  _stoneDone.call(true, count);
  broadcast({E_REFRESH::COSTUME_BUY});
}
