/*
 * Builds and updates the upper part shared by the popups derived from it. initScene has to succeed
 * before drawScene or addEmblem is called, as both use its nodes without a check.
 */
#include "game/prison/side/PopupPrisonScene.h"

#include "engine/draw/Texture.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/items/E_ITEMS.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

bool PopupPrisonScene::initScene(const std::string& title) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  addTitle(title);
  addCloseButton();

  // The scene reaches from 528 to 528 + 414 = 942, which leaves 75 beneath the frame's top edge at
  // 1017.
  _scene = ui::put(_frame, ui::group(sceneSize), {frameSize.width / 2, sceneBottom}, {0.5f, 0});
  _picture = ui::put(_scene, Sprite::create(), ui::middle(_scene));
  _picture->setScale(3);

  auto* hearts = UICurrency::create({E_ITEMS::PRISON_HEART}, {130, 50});
  hearts->setCurrencyEffect(false);
  ui::put(_scene, hearts, {sceneSize.width - 10, sceneSize.height - 10}, {1, 1});

  Node* box = ui::put(_scene, NineSlice::create("Assets/ui_common/box_item.png", {}, {sceneSize.width, 168}),
                      {}, {0, 0});
  _speech = ui::put(box, ui::label("", {.size = 36, .box = {650, 118}}), ui::middle(box));
  return true;
}

void PopupPrisonScene::drawScene(const std::string& picture, const std::string& speech) {
  _picture->setPicture(picture);
  // Set anew with each picture, since the setting belongs to the texture. It keeps the pixels
  // sharp at the threefold scale; a sprite without a texture is passed over.
  if (Texture* texture = _picture->texture()) texture->setPixelated(true);
  _speech->setString(speech);
}

Widget* PopupPrisonScene::addEmblem(const std::string& picture) {
  Button* emblem = ui::put(_scene, Button::create(picture), {56, sceneSize.height - 56});
  emblem->setName("EMBLEM");
  return emblem;
}
