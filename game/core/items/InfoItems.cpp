/*
 * Turns an item's data into what the player sees: name, picture, count and colour. Names and
 * pictures are looked up on each call, by type and _typeParams, in the manager or table that knows
 * the thing itself. When the lookup finds nothing, the item's own text key or path stands in. That
 * path may be a format with a place for a number, which fill puts in.
 */
#include "game/core/items/InfoItems.h"

#include "engine/files/Files.h"
#include "game/core/SafeFormat.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/EnoughOf.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/pets/InfoPetSkin.h"
#include "game/pets/PetManager.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/platform/TovNative.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/Countdown.h"
#include "game/ui/Ui.h"

InfoItems* InfoItems::create(int idx) {
  return make<InfoItems>(idx);
}

bool InfoItems::init(int idx) {
  _idx = idx;
  return true;
}

// Copies field by field, so a new field has to be added here as well. The count is not among them
// and has to be set on the copy.
InfoItems* InfoItems::clone() const {
  InfoItems* item = create(_idx);
  item->_textKey = _textKey;
  item->_commentKey = _commentKey;
  item->_path = _path;
  item->_type = _type;
  item->_typeDetail = _typeDetail;
  item->_typeName = _typeName;
  item->_typeParams = _typeParams;
  item->_reward = _reward;
  item->_isString = _isString;
  item->_isServer = _isServer;
  item->_version = _version;
  return item;
}

bool InfoItems::isVersion() const {
  return TovNative::IsLessThanCurrVersion(_version);
}

// --- Looks --------------------------------------------------------------------------------------

std::string InfoItems::fill(const std::string& format) const {
  return SafeFormat::fill(format, _typeParams);
}

E_PET InfoItems::getPet() const {
  constexpr int firstPetSkin = static_cast<int>(E_ITEMS::PET_SKIN_1);
  // Eight item numbers in a row stand for pets 1 to 8: two after PET_SKIN_1 is pet 3. Any other
  // item counts as pet 1.
  return _idx >= firstPetSkin && _idx < firstPetSkin + 8 ? _idx - firstPetSkin + 1 : 1;
}

std::string InfoItems::getText() const {
  const TextManager* texts = TextManager::getInstance();
  if (_typeName == "ADVT_CORE") return texts->text(fill(_textKey));
  // A lookup that fails leaves the whole chain and ends at the general text below. The skins have
  // to be asked for before the other costumes, as both have the type COSTUME.
  if (_type == "ARTIFACT") {
    if (const auto* artifact = GameData::getInstance()->GetArtifactInfo(_typeParams)) return artifact->name;
  } else if (_type == "COSTUME" && _typeDetail == "SKIN") {
    if (const auto* skin = CostumeSkinManager::getInstance()->getInfoSkin(_typeParams))
      return skin->getName();
  } else if (_type == "COSTUME") {
    const auto* costume =
        CostumeManager::getInstance()->getCostume(CostumeManager::partOf(_typeDetail), _typeParams);
    if (costume) return costume->getTitle();
  } else if (_type == "PET_SKIN") {
    const auto* skin = PetManager::getInstance()->getPetSkin(getPet(), _typeParams);
    if (skin) return skin->getName() + " " + texts->text(_textKey);
  }
  return texts->text(_textKey);
}

std::string InfoItems::getPath() const {
  if (_type == "ARTIFACT") {
    const auto* artifact = GameData::getInstance()->GetArtifactInfo(_typeParams);
    return artifact ? artifact->iconPath : _path;
  }
  if (_type == "BADGE") {
    const InfoBadge* badge = BadgeManager::getInstance()->getBadge(_typeParams);
    return badge ? badge->getPath() : _path;
  }
  if (_type == "WEAPON_SPIRIT") {
    const auto* spirit = WeaponSpiritManager::getInstance()->getInfoWeaponSpirit(_typeParams);
    return spirit ? spirit->getIconPath() : _path;
  }
  if (_type == "PET_SKIN") {
    // A skin in other colours has no picture of its own.
    const auto* skin = PetManager::getInstance()->getPetSkin(getPet(), _typeParams);
    const std::string path = fill(_path);
    // When there is no file for the skin's own number, the path is filled with that of the skin it
    // derives from.
    return skin && !Files::exists(path) ? SafeFormat::fill(_path, skin->getOriginIdx()) : path;
  }
  if (_type == "ARTIFACT_INFINITE") {
    constexpr int beforeFirst = 103;
    // Parameters 1 to 4 lead to the pictures 104 to 107; with any other the path stays unfilled.
    return _typeParams >= 1 && _typeParams <= 4 ? SafeFormat::fill(_path, beforeFirst + _typeParams) : _path;
  }
  // For these the path is a format that _typeParams completes; the remaining types have one fixed
  // picture.
  const bool isOneOfMany = _type == "COSTUME" || _type == "PET_EQUIP" || _type == "LOOT" ||
                           _type == "DEVIL_EQUIP" || _typeName == "ADVT_CORE" ||
                           _typeName == "ADVENTURE_RELIC";
  return isOneOfMany ? fill(_path) : _path;
}

std::string InfoItems::getCountText() const {
  // These are item numbers to compare with _idx, not lengths of time.
  constexpr int adFreeHours = 48, adFreeDays = 53;
  const int count = TovUtils::toInt(_count);
  // He may get more stones than can do anything.
  if (_type == "STONE" && hasEnoughOf(this)) return ui::text("t_ui_max");
  if (_type == "BUFF" && _typeDetail != "REVIVAL") return ui::duration(count);
  // Of the buffs only REVIVAL is left here, and its count is shown as hours, while the line above
  // writes the others as a duration.
  if (_type == "BUFF" || (_type == "ADS" && _idx == adFreeHours)) return ui::text("t_ui_hour", count);
  if (_type == "ADS" && _idx == adFreeDays) return ui::text("t_ui_adskip_msg_3", count);
  // _isString picks the shortened form; otherwise the digits are shown as they came.
  return _isString ? TovUtils::convertNumberToShort(_count) : _count;
}

Rgb InfoItems::getColor() const {
  // Chosen by the item's number alone, whatever its type; numbers without a case are white.
  switch (_idx) {
    case 1:
    case 4:
    case 10:
      return {255, 216, 0};
    case 2:
      return {231, 164, 48};
    case 3:
      return {241, 71, 71};
    case 5:
      return {92, 203, 255};
    case 6:
      return {113, 255, 61};
    case 7:
      return {200, 200, 200};
    case 8:
      return {248, 48, 100};
    case 9:
      return {78, 231, 48};
    case 20:
      return {239, 0, 144};
    default:
      return Rgb::white;
  }
}
