// The catalogue of the pets' skins and of their colours, and their purchase.

#include "game/core/TovUtils.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/pets/InfoPetSkin.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/shell/platform/TovNative.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"

namespace {

InfoPetSkin* readSkin(const Json& row) {
  InfoPetSkin* skin = InfoPetSkin::create();
  skin->setPetType(row["pet"].toInt());
  skin->setIdx(row["idx"].toInt());
  skin->setNameKey(row["name_key"].toText());
  skin->setItemIdx(row["item_idx"].toInt());
  skin->setItemTypeParams(row["item_type_params"].toInt());
  // The count may come as text or as a number: the number, turned into text, serves as the
  // fallback.
  skin->setItemCount(row["item_count"].toText(std::to_string(row["item_count"].toInt64())));
  skin->setCustomized(row["is_customized"].toInt() != 0);
  // The end of the sale is read only when the row has a start, so a row without one leaves both
  // times as create() set them.
  if (const Json start = row["event_start_date"]) {
    skin->setEventSaleTimeStart(start.toInt64());
    skin->setEventSaleTimeEnd(row["event_end_date"].toInt64());
  }
  return skin;
}

void readColors(InfoPetSkin& skin, const Json& entries) {
  // Clearing first keeps a second load from adding the same colours again.
  skin.setClearCustomSkin();
  for (const Json entry : entries) {
    // Colours are tied to a version of the game, and an entry that doesn't pass this check is left
    // out of the list.
    if (!TovNative::IsLessThanCurrVersion(entry["version"].toText())) continue;
    const auto part = [&](const char* name) { return static_cast<float>(entry[name].toInt()); };
    InfoCustomizePetSkin* color = InfoCustomizePetSkin::create();
    color->setPetType(skin.getPetType());
    color->setIdx(entry["idx"].toInt());
    color->setColor(part("r"), part("g"), part("b"));
    skin.addInfoCustomSkin(color);
  }
}

// The party's story waits until all pets are dressed for it; the group photo comes with every winter
// coat.
void showStoryOf(E_PET buyer, int skin) {
  // The purchase must be recorded before this runs, because the loop asks whether each normal pet
  // owns the party skin, the buyer included. One pet without it ends the search with no story.
  // Buyers beyond lastNormal don't set off the party's story.
  constexpr int partySkin = 1, winterSkin = 2;
  if (skin == winterSkin) StoryManager::getInstance()->showStory(story::secondSkins);
  if (skin != partySkin || buyer > pet::lastNormal) return;
  for (E_PET guest = pet::firstNormal; guest <= pet::lastNormal; ++guest) {
    if (!UserInfo::getInstance()->isPetSkinBuy(guest, partySkin)) return;
  }
  StoryManager::getInstance()->showStory(story::firstSkins);
}

}  // namespace

void PetManager::setLoadPetSkin() {
  if (const auto rows = TableManager::getInstance()->getRows(E_TABLE::PET_COSTUME)) {
    _skins.clear();
    for (const Json& row : *rows) _skins.push(readSkin(row));
  }
  // The colours come second because they are attached to the skins found in _skins. This runs even
  // when the skins' table is absent, on the skins already held.
  setLoadCustomPetSkin();
}

void PetManager::setLoadCustomPetSkin() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::CUSTOMIZE_PET_SKIN);
  if (!rows) return;
  for (const Json& row : *rows) {
    InfoPetSkin* skin = getPetSkin(row["pet"].toInt(), row["idx"].toInt());
    if (!skin) continue;
    skin->setOriginIdx(row["idx_origin"].toInt());
    // Text that doesn't parse leaves the skin's present colours alone, though its origin index has
    // already been set.
    if (const Json colors = Json::parse(row["custom_info"].toText())) readColors(*skin, colors);
  }
}

// The caller gets its own list, but the entries point to the same skins.
Vector<InfoPetSkin*> PetManager::getListPetSkin() const {
  return _skins;
}

// Returns null when no skin matches both numbers.
InfoPetSkin* PetManager::getPetSkin(E_PET pet, int skin) const {
  for (InfoPetSkin* info : _skins) {
    if (info->getPetType() == pet && info->getIdx() == skin) return info;
  }
  return nullptr;
}

void PetManager::requestSkinBuy(E_PET pet, int skin, int itemType, const std::string& itemCount,
                                std::function<void(bool, int)> done) {
  // There is room for one callback, so a second request before the reply replaces the first one's.
  // It is stored before sending so that the reply finds it.
  _skinBuyDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/pet/buyCostume");
  request.setData("_pet", pet);
  request.setData("_costume", skin);
  request.setData("_item_type", itemType);
  request.setData("_item_count", TovUtils::toInt(itemCount));
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseSkinBuy(reply); }));
}

void PetManager::responseSkinBuy(const ServerReply& reply) {
  constexpr int bought = 1, ownedBefore = 4;
  // A reply without a result counts as -1 and so as a failure. Results 1 and 4 both count as
  // success, which lets a skin owned before be marked and put on again.
  const int result = reply["_result"].toInt(-1);
  if (result != bought && result != ownedBefore) return _skinBuyDone.callAndKeep(false, result);

  const E_PET pet = reply["_pet"].toInt();
  const int skin = reply["_costume"].toInt();
  ItemsManager::getInstance()->applyReply(reply, true);
  // Ownership is set before showStoryOf, which reads it, and the callback comes last so that it
  // sees the items, the skin and the ownership already updated.
  UserInfo::getInstance()->setPetSkinBuy(pet, skin, true);
  UserInfo::getInstance()->setPetSkin(pet, skin, true);
  showStoryOf(pet, skin);
  _skinBuyDone.callAndKeep(true, result);
}
