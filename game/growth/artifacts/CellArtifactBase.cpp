/*
 * Gives artifact rows their shared looks and their selling buttons. A row asks for the points
 * button with each drawing, and it is built at the first price above 0, then just shown, hidden or
 * repainted. Clicks and holds run the same purchase function, and the menu's repeat count tells
 * them apart, so that a hold stays free of popups.
 */
#include "game/growth/artifacts/CellArtifactBase.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/PictureButton.h"
#include "game/ui/TovMenu.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCell {
namespace {

constexpr const char* pointPicture = "Assets/ui_common/btn_point.png";
constexpr const char* greyPointPicture = "Assets/ui_common/btn_point_off.png";

}  // namespace

// --- Looks --------------------------------------------------------------------------------------

void CellArtifactBase::addShine(float raysScale) {
  setBackground("Assets/ui_common/list_bg_4.png");
  ui::setButtonPicture(_iconButton, infinite::boxPicture);
  ui::put(_iconButton, infinite::rays(raysScale), _icon->position());
  // The rays are added to the button after the icon, so the icon is lifted to stay in front of
  // them.
  _icon->setZ(1);
}

void CellArtifactBase::addCalculator(std::function<void()> open) {
  _iconButton->setName("CALCULATOR");
  _iconButton->setCallback([open = std::move(open)](Ref*) { open(); });
  addIconBadge("Assets/ui/calculator/icon_calculator.png");
}

void CellArtifactBase::addPointButton(bool repeats) {
  // The right edge goes 5 units further left than the upgrade button's width: with that button at
  // x 600 and 120 wide, it lies at 600 - 125 = 475.
  _pointButton = ui::put(_menu, ui::swellingButton(pointPicture, nullptr),
                         _upgradeButton->position() - Vec2(_upgradeButton->width() + 5, 0), {1, 0.5f});
  _pointButton->setName("UPGRADE_POINT");
  sellWith(
      _pointButton, [this] { onUpgradePoint(); }, repeats);

  const Size size = _pointButton->contentSize();
  ui::put(_pointButton, ui::label("LV+1", {.font = fonts::number}), {size.width / 2, size.height * 0.8f},
          {0.5f, 1});
  ui::put(_pointButton, Sprite::create("Assets/icon/icon_point1.png"), {28, size.height / 4})->setScale(0.8f);
  const ui::Look price{.size = 28, .color = ui::yellow, .box = {size.width - 54, 27}, .font = fonts::number};
  _pointLabel = ui::put(_pointButton, ui::label("", price), {47, size.height / 4}, {0, 0.5f});
  _pointLabel->setName("LABEL_POINT");
}

void CellArtifactBase::drawPointButton(int price, bool isAffordable, bool repeats) {
  constexpr float buttonRoom = 105;
  const bool isShown = price > 0;
  // This runs for a hidden button too, so that the description gets its 105 units back.
  fitDescription(true, isShown ? buttonRoom : 0);
  // The value of repeats counts when the button is made; later calls don't change how it reacts to
  // a hold.
  if (isShown && !_pointButton) addPointButton(repeats);
  if (_pointButton) _pointButton->setVisible(isShown);
  if (!isShown) return;
  ui::setButtonPicture(_pointButton, isAffordable ? pointPicture : greyPointPicture);
  _pointLabel->setString(std::to_string(price));
}

std::string CellArtifactBase::gainText(double gain) {
  const std::string digits = artifact::effectDigits(gain);
  // A gain of 999.5 keeps its digits, while 1000 already takes the short form.
  return gain < 1000 ? digits : TovUtils::convertNumberToShort(digits);
}

// --- Buying -------------------------------------------------------------------------------------

void CellArtifactBase::sellWith(TovNode::TovMenuItemSprite* button, std::function<void()> buy, bool repeats) {
  button->setCallback([buy = std::move(buy)](Ref*) { buy(); });
  button->setLongClick(repeats);
}

bool CellArtifactBase::isRepeated() const {
  return _menu->repeats() > 0;
}

bool CellArtifactBase::hasKeys(double price) {
  // The key balance is kept as text, so the price is turned into text for the comparison.
  return TovUtils::compareStr(UserInfoMoney::getInstance()->getKey(), TovUtils::doubleToString(price));
}

void CellArtifactBase::refuse(TovNode::TovMenuItemSprite* button, E_ITEMS currency) {
  if (!isRepeated()) showPopup<PopupCurrencyDetail>(currency);
  button->unselected();
}

}  // namespace ModelCell
