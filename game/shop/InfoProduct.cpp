/*
 * Turns the raw texts of a catalogue row into what the shops read: a product type, a shown name,
 * item lists, and whether the sale is open at a given second.
 */
#include "game/shop/InfoProduct.h"

#include <map>

#include "game/core/TextManager.h"
#include "game/core/items/InfoItems.h"
#include "game/shop/CashManager.h"

InfoProduct::InfoProduct() = default;
InfoProduct::~InfoProduct() = default;

void InfoProduct::setShopType(const std::string& name) {
  static const std::map<std::string, E_PRODUCT> types = {{"DAILY", E_PRODUCT::DAILY},
                                                         {"BONUS", E_PRODUCT::BONUS},
                                                         {"PHASE", E_PRODUCT::PHASE},
                                                         {"EVENT_BANNER_NEW", E_PRODUCT::EVENT_BANNER_NEW},
                                                         {"EVENT_RETURN", E_PRODUCT::EVENT_RETURN}};
  // The match is exact, so a name in lower case also ends as DEFAULT.
  const auto found = types.find(name);
  _shopType = found == types.end() ? E_PRODUCT::DEFAULT : found->second;
}

std::string InfoProduct::getName() const {
  const TextManager* texts = TextManager::getInstance();
  const std::string name = _nameKey.empty() ? "" : texts->text(_nameKey);
  // Covers both a missing key and a key whose text is empty: product 12 then shows the stand-by
  // title filled with 12.
  return name.empty() ? texts->textFormat("t_cash_title_temp", _idx) : name;
}

bool InfoProduct::isOnSale(int64_t now) const {
  if (_saleType == ALWAYS) return true;
  // Both ends belong to the sale: with 100 and 200, second 200 still sells and 201 doesn't.
  return (_saleStart == 0 || now >= _saleStart) && (_saleEnd == 0 || now <= _saleEnd);
}

void InfoProduct::setItems(const std::string& text) {
  _items = CashManager::getItemsConvert(text);
}

void InfoProduct::setItemsOther(const std::string& text) {
  _itemsOther = CashManager::getItemsConvert(text);
}
