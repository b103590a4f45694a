/*
 * Shows one artifact with its price in devil keys and sells it once. Ownership is not kept in the
 * row but asked from UserInfo at each drawing, and a regular refresh redraws the row so that its
 * button follows the player's keys. Once the artifact is owned, the drawing hides the button and
 * ends that refresh. A purchase pays, stores the ownership, redraws the row and then tells the
 * callback the artifact's type.
 */
#include "game/devil/cells/CellDevilArtifact.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/devil/DevilArtifactInfo.h"
#include "game/devil/DevilKeys.h"
#include "game/growth/UpgradeBtn.h"
#include "game/player/UserInfo.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"

namespace ModelCellDevil {

CellDevilArtifact::CellDevilArtifact() = default;
CellDevilArtifact::~CellDevilArtifact() = default;

bool CellDevilArtifact::init(E_PLACE place, ModelInfoDevil::DevilArtifactInfo* info) {
  if (!Cell::init()) return false;
  setName("SLATE_" + std::to_string(info->idx));
  _place = place;
  _info = info;
  // Kept as a string, the form in which devilKeys compares and takes it.
  _price = TovUtils::doubleToString(info->price);

  ui::setButtonPicture(_iconButton, "Assets/icon_slate/artifact_box.png");
  _iconButton->setEnabled(false);
  setIcon(SafeFormat::fill("Assets/icon_slate/artifact_%02d.png", info->idx));
  _icon->setScale(3);
  _nameLabel->setString(info->title);
  addDescription(info->contents);
  // Without a level, the description has the middle of the row.
  _descriptionLabel->setY(44);
  _effectLabel->setY(12);
  _effectLabel->setTextColor(devilKeys::color);
  _effectLabel->setString(effectText());

  _upgrade->setUpgradeLabelPositionCenter();
  _coinIcon->setPicture(devilKeys::icon);
  _priceLabel->setTextColor(devilKeys::color);
  _priceLabel->setString(TovUtils::convertNumberToShort(std::as_const(_price)));
  _upgradeButton->setCallback([this](Ref* sender) { onBuyArtifact(sender); });
  startRefresh(0.5f);
  // Has to follow startRefresh: for an owned artifact this stops the refresh, which would
  // otherwise be started again.
  drawArtifact();
  return true;
}

int CellDevilArtifact::getIdx() const {
  return _info->idx;
}

bool CellDevilArtifact::isOwned() const {
  return UserInfo::getInstance()->isArtifactHaveDevil(_info->idx);
}

std::string CellDevilArtifact::effectText() const {
  double effect = _info->effect;
  if (_info->type == 0 && _info->idx == 0) {
    // The first one grows by ten with each hundred floors of the normal world beyond ten thousand.
    const int floorsBeyond = UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) - 10000;
    // The division drops the remainder, so only full hundreds count: 12345 floors give 2345 / 100
    // * 10 = 230, and 10099 floors give 0.
    effect = std::max(floorsBeyond, 0) / 100 * 10;
  }
  // The types count from 0 and the texts from 1.
  return ui::text(SafeFormat::fill("t_arti_d2_option_%d", _info->type + 1), effect);
}

void CellDevilArtifact::drawArtifact() {
  if (!isOwned()) return setAffordable(devilKeys::cover(_price));
  _upgradeButton->setVisible(false);
  fitDescription(false);
  stopRefresh();
}

void CellDevilArtifact::onBuyArtifact(Ref*) {
  // Ownership is asked first, so a touch on an owned row takes no keys. pay both checks the price
  // and takes it.
  if (isOwned() || !devilKeys::pay(_price)) return;
  playUpgradeSound();
  UserInfo::getInstance()->setArtifactDevil(_info->idx, true, true);
  drawArtifact();
  // Called last because the listener may sort and redraw the list, which needs the new ownership
  // in place.
  if (_callbackBought) _callbackBought(_info->type);
}

}  // namespace ModelCellDevil
