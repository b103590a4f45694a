/*
 * Builds the pieces that the collection, the shop and the popups share, so that cards, balances
 * and the hero look alike everywhere. The functions keep no state; those that take a parent add
 * the new node to it at once, while card and cornerLabel leave that to the caller.
 */
#include "game/costumes/skins/SkinViews.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/SafeFormat.h"
#include "game/costumes/skins/InfoCostumeSkin.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

Button* skinViews::card(const InfoCostumeSkin& skin, bool isGrey) {
  constexpr Rgb greyFigure{110, 110, 120}, greyName{150, 150, 150}, brightName{225, 230, 235};
  Button* card =
      Button::create(isGrey ? "Assets/ui/costume/skin_box1_3.png" : "Assets/ui/costume/skin_box1_1.png");
  card->setName(SafeFormat::fill("SKIN_%d", skin.getIdx()));
  // Lets a drag that begins on a card still reach the list beneath it.
  card->setSwallowsTouches(false);

  // The number is padded to two digits: skin 7 uses skin_07_walk_1.png.
  Sprite* figure =
      ui::pixelArt(SafeFormat::fill("Assets/character_hero/skin/skin_%02d_walk_1.png", skin.getIdx()), 4);
  if (isGrey) figure->setColor(greyFigure);
  ui::put(card, figure, {10, 52}, {0, 0});
  const ui::Look name{.size = 20, .color = isGrey ? greyName : brightName, .box = {card->width() - 10, 32}};
  ui::put(card, ui::label(skin.getName(), name), {card->width() / 2, 24});
  return card;
}

Button* skinViews::addCard(Node* list, Vec2 rowTop, size_t column, const InfoCostumeSkin& skin, bool isGrey) {
  // Columns 0, 1 and 2 start at -316.5, -100.5 and 115.5 from the middle of the row.
  constexpr float rowWidth = 633, pitch = 216;
  return ui::put(list, card(skin, isGrey),
                 rowTop + Vec2(static_cast<float>(column) * pitch - rowWidth / 2, 0), {0, 1});
}

Sprite* skinViews::cornerLabel(int label, float scale) {
  // A number other than these three gets the event label.
  constexpr int package = 1, sale = 2, limited = 4;
  return ui::pixelArt(label == package   ? "Assets/ui/costume/costume_label_package.png"
                      : label == sale    ? "Assets/ui/costume/costume_label_sale.png"
                      : label == limited ? "Assets/ui/costume/costume_label_limited.png"
                                         : "Assets/ui/costume/costume_label_event.png",
                      scale);
}

void skinViews::addBalance(Node* parent, E_ITEMS item, Vec2 position) {
  constexpr Size size{160, 40};
  ui::put(parent, NineSlice::create("Assets/ui/costume/costume_amount_box.png", {}, size), position,
          {0, 0.5f});
  ui::put(parent, UICurrency::create({item}, size), position, {0, 0.5f})->setCurrencyEffect(false);
}

Model::AnotherHero* skinViews::addHero(Node* parent, Vec2 feet, float scale) {
  // His pictures leave room for the weapon, so his feet are left of their middle.
  constexpr Vec2 feetToMiddle{44, 112};
  Model::AnotherHero* hero = Model::AnotherHero::create();
  hero->getLayerCharacter()->setScale(scale);
  // The offset grows with the scale, or the feet would drift: at 1.25 it is {55, 140}.
  return ui::put(parent, hero, feet + feetToMiddle * scale);
}
