/*
 * Tells the level calculator about one artifact: its level, effect, limits and prices. The base
 * class drives everything through these overrides and calls storeLevel after a successful payment.
 * Reads and writes use the place the popup is in.
 */
#include "game/growth/calculators/PopupCalArtifact.h"

#include "game/growth/artifacts/ArtifactRules.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"

bool PopupCalArtifact::init(ModelInfo::InfoArtifact* info) {
  if (!info || !DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // Set before initUi, which already calls readLevel and keyPrice, and both need the artifact.
  _info = info;
  initUi(_place == E_PLACE::DEVIL,
         {.name = info->name, .description = info->comment, .icon = info->iconPath});
  return true;
}

int PopupCalArtifact::readLevel() const {
  return UserInfo::getInstance()->getArtifactLevel(_place, _info->idx);
}

double PopupCalArtifact::effect() const {
  // The stored reinforce level is combined with the target level, so the preview changes with the
  // keypad only in its level part.
  const int reinforce = UserInfo::getInstance()->getArtifactReinforce(_place, _info->idx);
  return artifact::shownEffect(_info->idx, target(), reinforce);
}

int PopupCalArtifact::effectDecimals() const {
  return artifact::effectDecimals(_info->idx);
}

std::string PopupCalArtifact::countedEffect() const {
  // The description beside it names the unit.
  const artifact::Whole* whole = artifact::wholeEffectOf(_info->idx);
  // An empty text makes the base class write the effect as a percentage instead.
  return whole && whole->textKey ? "+" + std::to_string(static_cast<int>(effect())) : "";
}

LevelPrices::Price PopupCalArtifact::keyPriceOf(E_PLACE place, E_ARTIFACT artifact) {
  return [=](int level) { return GameData::getInstance()->GetArtifactUpgradeKey(place, artifact, level); };
}

LevelPrices::Price PopupCalArtifact::keyPrice() const {
  // Relies on _isDevil, which the base class's initUi sets before it asks for the price.
  return keyPriceOf(_isDevil ? E_PLACE::DEVIL : E_PLACE::NORMAL, _info->idx);
}

bool PopupCalArtifact::getsFreeLevels() const {
  return _place == E_PLACE::NORMAL && artifact::getsFreeLevels(_info->idx);
}

void PopupCalArtifact::storeLevel(int level) {
  UserInfo::getInstance()->setArtifactLevel(_place, _info->idx, level, true);
  artifact::celebrateLevel(_info->idx, level, artifact::Purchase::POINTS_OR_CALCULATOR);
}
