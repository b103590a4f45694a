/*
 * Lays out what the two selling pages have in common, from the top down: the balance, a box with
 * the bonuses, and the price button at the bottom. The derived page describes its step in an
 * Offer, and a tap on the button comes back to it through onClickBuy. An offer that is not open
 * leaves the balance and the present bonuses.
 */
#include "game/spirits/detail/UILayerSpiritUpgrade.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritViews.h"
#include "game/ui/ItemViews.h"
#include "game/ui/hud/UICurrency.h"

using namespace spiritViews;

namespace {
constexpr float margin = 14, valueWidth = 130, lineStep = 40;
}

float UILayerSpiritUpgrade::uiOffer(const Offer& offer) {
  const float top = height() - 10;
  Node* bar = ui::put(this, Sprite::create("Assets/ui_common/base_text_2_4.png"), {margin, top}, {0, 1});
  ui::put(bar, UICurrency::create({offer.currency}, {200, bar->height()}), {10, bar->height() / 2},
          {0, 0.5f});
  Node* box = ui::put(this, NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, {674, 130}),
                      {width() / 2, top - bar->height() - 6}, {0.5f, 1});
  uiEffects(box, offer);

  if (offer.isOpen) {
    Node* badge = ui::put(this, NineSlice::create("Assets/ui_common/base_text_1_5.png", {}, {valueWidth, 38}),
                          {width() - margin - 15, top - 8}, {1, 1});
    ui::put(badge, ui::label("AFTER", {.color = gain}), ui::middle(badge))->enableBold();
    Node* price = ui::amount(offer.currency, offer.price, {.textSize = 26, .maxWidth = 180});
    addButton(this, "UPGRADE",
              priceButton("Assets/ui_common/btn_upgrade_bg.png", {220, 116}, offer.caption, price,
                          [this] { onClickBuy(); }),
              {width() / 2, 25}, {0.5f, 0});
  }
  // The lower edge of the box, as y grows upwards. With a page 600 high and a bar of 50 it is 590
  // - 50 - 6 - 130 = 404.
  return box->boundingBox().y;
}

void UILayerSpiritUpgrade::uiEffects(Node* box, const Offer& offer) const {
  // With no second column to make room for, the present values move to the right edge.
  const float lastRight = box->width() - 15, firstRight = offer.isOpen ? box->width() - 230 : lastRight;
  // Lines are centred on y. In the box of 130 they stand at 105, 65 and 25, so a fourth would not
  // fit.
  float y = box->height() - 5 - lineStep / 2;
  for (const E_SPIRIT_EFFECT effect : effects) {
    const auto addValue = [&](const char* name, double percent, Rgb color, float right) {
      // The label is shortened, so the unshortened percent is handed on beside it.
      CText* label = ui::label(TovUtils::shortNumber(percent) + "%",
                               {.size = 26, .color = color, .box = {valueWidth, lineStep}});
      addButton(box, name + TovUtils::toString(effect), tellingExactly(label, percent), {right, y},
                {1, 0.5f});
    };
    putLeft(box, effectName(effect), {15, y}, {.size = 26});
    addValue("NOW_", spirit().getEffect(effect), Rgb::white, firstRight);
    if (offer.isOpen) {
      addValue("AFTER_", spirit().getEffect(effect, offer.level, offer.smelting), offer.color, lastRight);
      // Midway between the columns: in a box 674 wide the first ends at 444 and the second begins
      // at 659 - 130 = 529, which puts the arrow at 486.5.
      ui::put(box, Sprite::create(offer.arrow), {(firstRight + lastRight - valueWidth) / 2, y})
          ->setScale(0.5f);
    }
    y -= lineStep;
  }
}
