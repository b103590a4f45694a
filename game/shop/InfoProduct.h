#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

class InfoItems;

enum class E_PRODUCT {
  NONE = 0,
  DEFAULT = 1,
  DAILY = 2,  // pays its other items once a day, for some days
  BONUS = 3,
  PHASE = 4,
  EVENT_BANNER_NEW = 5,  // a step of the banner package
  EVENT_RETURN = 6,      // for a player who has come back
};

// Something that a shop sells: a row of the catalogue. What a player has taken of it, CashManager knows.
class InfoProduct : public Ref {
 public:
  // The sale types. All but the first are listed only within their window; three of them renew the limit.
  enum SaleType { ALWAYS = 0, TIMED = 1, MONTHLY = 2, WEEKLY = 3, EVERY_DAY = 4, UNTIL_END = 5 };

  InfoProduct();
  ~InfoProduct() override;
  static InfoProduct* create() { return make<InfoProduct>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // Which shop lists the product, and its place there.
  int getShopGroup() const { return _shopGroup; }
  void setShopGroup(int group) { _shopGroup = group; }
  int getOrder() const { return _order; }
  void setOrder(int order) { _order = order; }
  E_PRODUCT getShopType() const { return _shopType; }
  void setShopType(E_PRODUCT type) { _shopType = type; }
  // An unknown name means DEFAULT.
  void setShopType(const std::string& name);

  // The name is set by its text's key, and read as the player sees it.
  std::string getName() const;
  void setName(std::string key) { _nameKey = std::move(key); }
  // The card's picture, a file of Assets/ui/purchase/.
  const std::string& getIconName() const { return _iconName; }
  void setIconName(std::string name) { _iconName = std::move(name); }
  // A few words of praise on the card's ribbon.
  const std::string& getSaleRatio() const { return _saleRatio; }
  void setSaleRatio(std::string text) { _saleRatio = std::move(text); }
  // The price as the player reads it; "" while it isn't known.
  const std::string& getPrice() const { return _price; }
  void setPrice(std::string text) { _price = std::move(text); }

  int getSaleType() const { return _saleType; }
  void setSaleType(int type) { _saleType = type; }
  // The first and the last second of the sale; 0 leaves that side open.
  int64_t getSaleTimeStart() const { return _saleStart; }
  void setSaleTimeStart(int64_t time) { _saleStart = time; }
  int64_t getSaleTimeEnd() const { return _saleEnd; }
  void setSaleTimeEnd(int64_t time) { _saleEnd = time; }
  bool isOnSale(int64_t now) const;
  // How often a player may take it; 0 means without end.
  int getSaleLimit() const { return _saleLimit; }
  void setSaleLimit(int limit) { _saleLimit = limit; }
  // The first version of the game that offers it.
  const std::string& getVersion() const { return _version; }
  void setVersion(std::string version) { _version = std::move(version); }

  // What the product grants at once, set by an item text.
  const Vector<InfoItems*>& getItems() const { return _items; }
  void setItems(const std::string& text);
  // What is shown with it but comes later, such as the reward of each day.
  const Vector<InfoItems*>& getItemsOther() const { return _itemsOther; }
  void setItemsOther(const std::string& text);

 private:
  int _idx = -1;
  int _order = -1;
  std::string _nameKey;
  std::string _iconName;
  int _shopGroup = 0;
  E_PRODUCT _shopType = E_PRODUCT::NONE;
  int _saleType = ALWAYS;
  int64_t _saleStart = 0;
  int64_t _saleEnd = 0;
  int _saleLimit = 0;
  std::string _saleRatio;
  std::string _price;
  std::string _version;
  Vector<InfoItems*> _items;
  Vector<InfoItems*> _itemsOther;
};
