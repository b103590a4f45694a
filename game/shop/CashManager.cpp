/*
 * Keeps the shop's products, read from the purchase table, and picks from them by index or by
 * group. The list holds products of newer versions too; getProductGroup filters them out for the
 * shop, while getProduct finds them. It also keeps the marks for new goods, one for each of two
 * places.
 */
#include "game/shop/CashManager.h"

#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/UtilsString.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/TableManager.h"
#include "game/shell/platform/TovNative.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/growth/InfoProductGrowth.h"

namespace {

InfoProduct* productOf(const Json& row) {
  InfoProduct* product = InfoProduct::create();
  product->setIdx(row["idx"].toInt());
  product->setOrder(row["order"].toInt());
  product->setName(row["name_key"].toText());
  product->setIconName(row["icon_name"].toText());
  product->setShopGroup(row["shop_group"].toInt());
  product->setShopType(row["shop_type"].toText());
  product->setSaleType(row["sale_type"].toInt());
  product->setSaleTimeStart(row["sale_start_time"].toInt64());
  product->setSaleTimeEnd(row["sale_end_time"].toInt64());
  product->setSaleLimit(row["sale_limit"].toInt());
  // The table writes a line break as a backslash and an n. These two characters become one real
  // line break here.
  product->setSaleRatio(UtilsString::replaceAll(row["sale_ratio"].toText(), "\\n", "\n"));
  product->setVersion(row["version"].toText());
  product->setItems(row["items"].toText());
  product->setItemsOther(row["items_other"].toText());
  // No money changes hands in this game.
  product->setPrice(TextManager::getInstance()->text("t_ui_shop_price_free"));
  return product;
}

}  // namespace

CashManager::CashManager() = default;
CashManager::~CashManager() = default;

bool CashManager::init() {
  setLoad();
  setLoadGrowth();
  return true;
}

void CashManager::setLoad() {
  // A product of a newer version isn't listed, but a history that names it must stay whole.
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::PURCHASE, true);
  // The old list is cleared only once there are rows, so a failed read keeps the products that
  // were there.
  if (!rows) return;
  _products.clear();
  for (const Json& row : *rows) _products.push(productOf(row));
}

// Gives null for an unknown index, so callers have to test the result. If an index occurs twice,
// the first row wins.
InfoProduct* CashManager::getProduct(int idx) const {
  for (InfoProduct* product : _products) {
    if (product->getIdx() == idx) return product;
  }
  return nullptr;
}

// The result keeps the order of the table's rows; the products' own order value isn't applied
// here.
Vector<InfoProduct*> CashManager::getProductGroup(int group) const {
  const int64_t now = UtilsDate::getTime();
  Vector<InfoProduct*> offered;
  for (InfoProduct* product : _products) {
    // One that is sold no more still pays its last days to who has it.
    if (product->getShopGroup() == group && TovNative::IsLessThanCurrVersion(product->getVersion()) &&
        (product->isOnSale(now) || isDailyHeld(*product)))
      offered.push(product);
  }
  return offered;
}

Vector<InfoItems*> CashManager::getItemsConvert(const std::string& text) {
  // Text that isn't a list, such as an empty one, gives no items and never reaches the converter.
  if (!Json::parse(text).isList()) return {};
  return ItemsManager::getInstance()->getConvertArray(text);
}

// Any place other than these two gives false, even NONE, which setNewIcon takes for both.
bool CashManager::isNewIcon(E_PLACE place) const {
  return (place == E_PLACE::NORMAL && _isNew) || (place == E_PLACE::DEVIL && _isNewDevil);
}

// NORMAL and DEVIL each change their own mark, and NONE changes both. After setNewIcon(true,
// NONE), setNewIcon(false, NORMAL) leaves the devil's mark set.
void CashManager::setNewIcon(bool isNew, E_PLACE place) {
  if (place == E_PLACE::NORMAL || place == E_PLACE::NONE) _isNew = isNew;
  if (place == E_PLACE::DEVIL || place == E_PLACE::NONE) _isNewDevil = isNew;
}
