/*
 * Builds the small pieces that screens are made of and hands them back with most of their setup
 * done. The buttons with a text are the plain ones with a label laid on top, and the label goes
 * through the same function that screens use. Nothing is remembered between calls, so whoever
 * receives a node has to add it to a parent.
 */
#include "game/ui/Ui.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/draw/Texture.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/NumberedPictures.h"

using TovNode::TovMenu;
using TovNode::TovMenuItemSprite;

namespace {

TovMenuItemSprite* withText(TovMenuItemSprite* button, const std::string& text, float size) {
  // The text keeps off the rim: a button of 200 by 50 leaves it a box of 180 by 40.
  const Size box(button->width() * 0.9f, button->height() * 0.8f);
  ui::put(button, ui::label(text, {.size = size, .box = box}), {button->width() / 2, button->height() / 2});
  return button;
}

}  // namespace

CText* ui::label(const std::string& text, const Look& look) {
  // The ending of the font's name decides how the label is made, so a bitmap font has to be named
  // with its .fnt.
  const bool isBitmap = std::string_view(look.font).ends_with(".fnt");
  CText* label = isBitmap ? CText::createWithBMFont(text, look.font, look.size)
                          : CText::createWithTTF(text, look.font, look.size);
  label->setTextColor(look.color);
  label->setTextHorizontalAlignment(look.horizontal);
  label->setTextVerticalAlignment(look.vertical);
  label->enableWrap(look.wraps);
  // Only a box with both sides 0 counts as none; with one side set, the label still gets an area
  // and shrinks.
  if (look.box == Size()) return label;
  // The area is measured before the label's own scale. At a scale of 0.5, a box of 100 by 40
  // becomes an area of 200 by 80, which shows as 100 by 40 again.
  label->setTextAreaSize(look.box * (1 / label->scale()));
  label->setTextOverflow(Overflow::shrink);
  return label;
}

Vec2 ui::middle(const Node* node) {
  return {node->width() / 2, node->height() / 2};
}

Node* ui::group(Size size) {
  Node* node = Node::create();
  node->setContentSize(size);
  return node;
}

void ui::fit(Node* picture, float length) {
  const float longer = std::max(picture->width(), picture->height());
  // A picture without a size keeps its scale, as there is nothing to divide by. One of 80 by 40
  // fitted to 60 gets 0.75.
  if (longer > 0) picture->setScale(length / longer);
}

Sprite* ui::pixelArt(const std::string& picture, float scale) {
  Sprite* sprite = Sprite::create(picture);
  // The setting belongs to the texture and not to the sprite, and a sprite may have no texture.
  if (sprite->texture()) sprite->texture()->setPixelated(true);
  sprite->setScale(scale);
  return sprite;
}

TovMenuItemSprite* ui::button(const std::string& picture, MenuItem::Callback callback) {
  return TovMenuItemSprite::create(Sprite::create(picture), nullptr, std::move(callback));
}

TovMenuItemSprite* ui::button(const std::string& picture, const std::string& text,
                              MenuItem::Callback callback, float textSize) {
  return withText(button(picture, std::move(callback)), text, textSize);
}

TovMenuItemSprite* ui::wideButton(const std::string& picture, Size size, const std::string& text,
                                  MenuItem::Callback callback, float textSize) {
  return withText(wideButton(picture, size, std::move(callback)), text, textSize);
}

void ui::setUsable(TovNode::TovMenuItemSprite* button, bool isUsable) {
  button->setEnabled(isUsable);
  button->setColor(isUsable ? Rgb::white : Rgb::grey);
}

Sprite* ui::checkBox(bool isTicked) {
  return Sprite::create(isTicked ? "Assets/ui/costume/checkbox_on.png"
                                 : "Assets/ui/costume/checkbox_off.png");
}

TimedAction* ui::play(const std::string& pictures, int count, float secondsPerPicture) {
  return action::animate(Animation::create(numberedPictures(pictures, 1, count), secondsPerPicture));
}

TovMenuItemSprite* ui::wideButton(const std::string& picture, Size size, MenuItem::Callback callback) {
  return TovMenuItemSprite::create(NineSlice::create(picture, {}, size), nullptr, std::move(callback));
}

TovMenu* ui::addMenu(Node* parent, Vec2 position) {
  return put(parent, TovMenu::create(), position);
}
