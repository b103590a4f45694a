#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/pets/InfoCustomizePetSkin.h"
#include "game/player/Pets.h"

// One skin of a pet.
class InfoPetSkin : public Ref {
 public:
  static InfoPetSkin* create() { return make<InfoPetSkin>(); }
  bool init() { return true; }

  E_PET getPetType() const { return _pet; }
  void setPetType(E_PET pet) { _pet = pet; }
  // Its number among the pet's skins; 0 is the pet's own look.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  std::string getName() const;
  void setNameKey(std::string key) { _nameKey = std::move(key); }

  // The price: an item of E_ITEMS, which one of its kind, and how many as decimal text.
  int getItemIdx() const { return _itemIdx; }
  void setItemIdx(int item) { _itemIdx = item; }
  int getItemTypeParams() const { return _itemTypeParams; }
  void setItemTypeParams(int params) { _itemTypeParams = params; }
  const std::string& getItemCount() const { return _itemCount; }
  void setItemCount(std::string count) { _itemCount = std::move(count); }
  void setItemCount(int count) { _itemCount = std::to_string(count); }

  // The skin of an event is sold between these two moments, in seconds since the epoch.
  int64_t getEventSaleTimeStart() const { return _saleStart; }
  void setEventSaleTimeStart(int64_t time) { _saleStart = time; }
  int64_t getnEventSaleTimeEnd() const { return _saleEnd; }
  void setEventSaleTimeEnd(int64_t time) { _saleEnd = time; }
  bool isEventSale() const;

  // Whether it is another skin in other colours, and the number of that one.
  bool isCustomized() const { return _customized; }
  void setCustomized(bool customized) { _customized = customized; }
  int getOriginIdx() const { return _originIdx; }
  void setOriginIdx(int idx) { _originIdx = idx; }

  // The colours to choose from.
  Vector<InfoCustomizePetSkin*> getListCustomize() const { return _colors; }
  int getCustomCount() const { return static_cast<int>(_colors.size()); }
  void addInfoCustomSkin(InfoCustomizePetSkin* color) { _colors.push(color); }
  void setClearCustomSkin() { _colors.clear(); }
  // Null for a number that is none of them.
  InfoCustomizePetSkin* getInfoCustomSkin(int idx) const;
  bool isMyCustomized(int idx) const { return getInfoCustomSkin(idx) != nullptr; }

 private:
  E_PET _pet = pet::chick;
  int _idx = 0;
  std::string _nameKey;
  int _itemIdx = 0;
  int _itemTypeParams = 0;
  std::string _itemCount = "0";
  int64_t _saleStart = 0;
  int64_t _saleEnd = 0;
  bool _customized = false;
  int _originIdx = 0;
  Vector<InfoCustomizePetSkin*> _colors;
};
