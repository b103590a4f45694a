/*
 * Keeps the tables of skins and shop offers, and beside them the player's state: the skins owned,
 * the one worn and the one tried on. init reads only the tables; the state comes from loadData,
 * and requestSkinIsBuy later brings it in line with the server. Owned skins are held as numbers,
 * and the damage bonuses are worked out on each call by walking the skin table, so an owned number
 * that the table lacks adds nothing.
 */
#include "game/costumes/skins/CostumeSkinManager.h"

#include <algorithm>

#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsString.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/save/Saved.h"

namespace {

// loadData finds the saved skins by these two keys, so a changed key would leave existing saves
// unread.
constexpr const char* ownedKey = "k_sk_b";
constexpr const char* wornKey = "k_sk_a";
constexpr double damageFactorPerSkin = 2.5;

// A table that can't be read leaves the records as they are.
template <class Record>
void load(E_TABLE table, Vector<Record*>& records) {
  const auto rows = TableManager::getInstance()->getRows(table);
  if (!rows) return;
  records.clear();
  for (const Json& row : *rows) records.push(Record::create(row));
}

template <class Record>
Record* numbered(const Vector<Record*>& records, int idx) {
  for (Record* record : records) {
    if (record->getIdx() == idx) return record;
  }
  return nullptr;
}

// The last skin among the items of a reward.
int skinIn(const std::string& reward) {
  // Stays noSkin when the reward holds no skin. With skins 3 and 5 the result is 5, and a number
  // of 0 is passed over because it would read as noSkin.
  int skin = CostumeSkinManager::noSkin;
  const Json items = Json::parse(reward);
  for (const Json item : items) {
    const int number = item["type_params"].toInt();
    if (E_ITEMS(item["idx"].toInt()) == E_ITEMS::PREMIUM_SKIN && number != 0) skin = number;
  }
  return skin;
}

}  // namespace

bool CostumeSkinManager::init() {
  setLoadSkinList();
  setLoadSkinShop();
  return true;
}

// --- Tables -------------------------------------------------------------------------------------

void CostumeSkinManager::setLoadSkinList() {
  load(E_TABLE::SKIN_LIST, _skins);
}

void CostumeSkinManager::setLoadSkinShop() {
  load(E_TABLE::SKIN_SHOP, _offers);
  // Stable, so offers with the same sort value keep the order of their table.
  std::stable_sort(_offers.begin(), _offers.end(),
                   [](const auto* a, const auto* b) { return a->getSort() < b->getSort(); });
}

InfoCostumeSkin* CostumeSkinManager::getInfoSkin(int skin) const {
  return numbered(_skins, skin);
}

InfoCostumeSkinShop* CostumeSkinManager::getInfoSkinShop(int offer) const {
  return numbered(_offers, offer);
}

// --- Owning and wearing -------------------------------------------------------------------------

bool CostumeSkinManager::isCostumeSkinBuy(int skin) const {
  // noSkin counts as owned without standing in _bought. So it is never stored there, and
  // onSkinEquip(noSkin) can't be refused.
  return skin == noSkin || std::find(_bought.begin(), _bought.end(), skin) != _bought.end();
}

void CostumeSkinManager::addCostumeSkinBuy(int skin) {
  if (isCostumeSkinBuy(skin)) return;
  setCostumeSkinBuy(skin);
  saveData();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME_BUY);
}

void CostumeSkinManager::setCostumeSkinBuy(int skin) {
  if (!isCostumeSkinBuy(skin)) _bought.push_back(skin);
}

// Neither checks ownership nor refreshes the screens; both are left to the callers.
void CostumeSkinManager::wear(int skin) {
  _equip = skin;
  _equipDummy = noSkin;
  saveData();
}

int CostumeSkinManager::onSkinEquip(int skin) {
  if (!isCostumeSkinBuy(skin)) return 1;
  wear(skin);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME);
  return 0;
}

// The factors multiply, and the 1 comes off at the end: no skin gives 0, one gives 1.5 and two
// give 2.5 * 2.5 - 1 = 5.25.
double CostumeSkinManager::getEffectOwned() const {
  double factor = 1;
  for (const InfoCostumeSkin* skin : _skins) {
    if (isCostumeSkinBuy(skin->getIdx())) factor *= damageFactorPerSkin;
  }
  return factor - 1;
}

// Multiplies likewise: owned bonuses of 0.1 and 0.2 give 1.1 * 1.2 - 1 = 0.32.
double CostumeSkinManager::getEffectBuff() const {
  double factor = 1;
  for (const InfoCostumeSkin* skin : _skins) {
    if (isCostumeSkinBuy(skin->getIdx()) && skin->raisesDamage()) factor *= 1 + skin->getBuffStrength();
  }
  return factor - 1;
}

// --- The store ----------------------------------------------------------------------------------

void CostumeSkinManager::saveData() {
  // Skins 3 and 7 become "3,7,"; the comma at the end does no harm, since loadData takes only
  // numeric pieces.
  std::string owned;
  for (const int skin : _bought) owned += std::to_string(skin) + ",";
  Saved::set(ownedKey, owned);
  Saved::set(wornKey, _equip);
}

void CostumeSkinManager::loadData() {
  // Adds to the skins already held, and setCostumeSkinBuy drops duplicates.
  for (const std::string& piece : UtilsString::split(Saved::text(ownedKey), ',')) {
    if (TovUtils::isNumeric(piece)) setCostumeSkinBuy(TovUtils::toInt(piece));
  }
  _equip = Saved::integer(wornKey, noSkin);
}

// --- The server ---------------------------------------------------------------------------------

void CostumeSkinManager::requestSkinIsBuy(std::function<void(bool)> done) {
  _listDone = std::move(done);
  TovHttpNew::aboutPlayer("/v1/premiumSkin/info/list/%d")
      .send(whileAlive(
          this, [this, before = _bought](const ServerReply& reply) { responseSkinIsBuy(reply, before); }));
}

// If 3 and 7 were owned at the request and 9 came before the reply, only 3 and 7 are erased and 9
// stays. A failed reply returns before that and leaves all of them.
void CostumeSkinManager::responseSkinIsBuy(const ServerReply& reply, const std::vector<int>& ownedBefore) {
  if (!reply) return _listDone.call(false);
  // The list may lack what has come since it was asked for.
  std::erase_if(_bought, [&](int skin) { return std::ranges::count(ownedBefore, skin) > 0; });
  if (reply["_items"]) {
    // Has to come before the check of the worn skin, which would otherwise miss the skins just
    // erased and take it off.
    ItemsManager::getInstance()->setItemsCurrency(reply["_items"].toText());
    if (!isCostumeSkinBuy(_equip)) onSkinEquip(noSkin);
  }
  saveData();
  _listDone.call(true);
}

void CostumeSkinManager::requestSkinBuy(int offer, BuyDone done) {
  _buyDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/v2/premiumSkin/buy");
  request.setData("_shopidx", offer);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseSkinBuy(reply); }));
}

void CostumeSkinManager::responseSkinBuy(const ServerReply& reply) {
  const int result = reply.resultOr(noAnswer);
  // ownedBefore goes on like a purchase: the reply is applied and the skin in its reward is worn.
  if (result != bought && result != ownedBefore) return _buyDone.call(false, result, noSkin);
  ItemsManager::getInstance()->applyReply(reply, false);
  const int skin = skinIn(reply["_reward"].toText());
  if (skin != noSkin) wear(skin);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME);
  // Reports success only if the reward named a skin, even when the result is bought.
  _buyDone.call(skin != noSkin, result, skin);
}
