/*
 * Makes the styled nodes that the rows and popups of the ascension share. The sprites start their
 * endless actions here, so callers only place them.
 */
#include "game/growth/infinite/AscensionArt.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/draw/Textures.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"

Sprite* infinite::rays(float scale) {
  Sprite* rays = Sprite::create("Assets/ui_common/box_transcendence1_2.png");
  rays->setScale(scale);
  // One full turn takes 10 seconds.
  rays->run(action::forever(action::rotateBy(10, 360)));
  return rays;
}

Sprite* infinite::emblem() {
  // The sheet must be loaded before the sprite is made, because the frames are looked up in it by
  // name.
  Textures::addSheet("Assets/icon_artifact/transcendence/infinite_icon.plist");
  std::vector<std::string> frames;
  // Eleven frames, 02 to 12, at 0.1 seconds each make a round of 1.1 seconds.
  for (int i = 2; i <= 12; ++i) frames.push_back(TovUtils::format("icon_transcendence_%02d.png", i));
  Sprite* emblem = Sprite::create(frames.front());
  emblem->run(action::forever(action::animate(Animation::create(frames, 0.1f))));
  return emblem;
}

CText* infinite::addGradeStar(Node* box) {
  Sprite* star =
      ui::put(box, Sprite::create("Assets/ui_common/icon_star1_1.png"), {0, box->height()}, {0, 1});
  star->setZ(2);
  CText* grade = ui::label("", {.size = 22, .color = {255, 229, 0}, .font = fonts::number});
  return ui::put(star, grade, {star->width(), star->height() / 2}, {0, 0.5f});
}

Node* infinite::addPopupButton(Node* menu, const std::string& name, const std::string& text, float textAbove,
                               std::function<void()> click) {
  const Size size(150, 100);
  auto* button =
      ui::wideButton("Assets/ui_common/btn_2_1_on.png", size, [click = std::move(click)](Ref*) { click(); });
  button->setName(name);
  ui::put(button, ui::label(text, {.size = 25, .box = {size.width - 16, 40}}),
          {size.width / 2, size.height / 2 + textAbove});
  // The button is put at the origin, so the caller has to place it.
  return ui::put(menu, button, {});
}
