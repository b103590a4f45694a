/*
 * Builds the upgrade button into the caller's menu and keeps plain pointers to its parts, which a
 * row reaches through the getters. Price and gain start empty, so the row has to fill them in.
 */
#include "game/growth/UpgradeBtn.h"

#include "engine/nodes/Sprite.h"
#include "game/growth/Cell.h"
#include "game/player/UserInfo.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"

namespace ModelCell {

UpgradeBtn* UpgradeBtn::createQuestStyle(Size background, Node* menu) {
  return make<UpgradeBtn>(background, menu);
}

bool UpgradeBtn::init(Size background, Node* menu) {
  // The anchor {1, 0.5} puts the middle of the button's right edge on the background's right edge.
  _button = ui::put(menu, ui::swellingButton(brightPicture, nullptr, greyPicture),
                    {background.width, background.height / 2}, {1, 0.5f});
  _button->setName("UPGRADE");
  const auto at = [this](float x, float y) { return Vec2(_button->width() * x, _button->height() * y); };

  // The coin is chosen once, from the place the player is in while the button is built; a later
  // change of place doesn't alter it.
  const bool isDevil = UserInfo::getInstance()->getCurrentPlace() == E_PLACE::DEVIL;
  const char* coin = isDevil ? "Assets/icon/icon_gold_1.png" : "Assets/icon/menu_coin.png";
  _coinIcon = ui::put(_button, Sprite::create(coin), at(0.175f, 0.25f));

  const ui::Look price{
      .size = 30, .color = ui::yellow, .box = {91, 27}, .horizontal = Align::start, .font = fonts::number};
  _priceLabel = ui::put(_button, ui::label("", price), at(0.35f, 0.25f), {0, 0.5f});
  const ui::Look gain{.size = 24, .box = {_button->width() * 0.9f, 27}, .font = fonts::number};
  _topLabel = ui::put(_button, ui::label("", gain), at(0.5f, 0.8f), {0.5f, 1});
  return true;
}

void UpgradeBtn::setUpgradeLabelPositionCenter() {
  _priceLabel->setY(_button->height() / 2);
  _coinIcon->setY(_button->height() / 2);
}

}  // namespace ModelCell
