/*
 * The node itself draws nothing: its init hangs one picture below it, chosen by the type, and the
 * actions on that picture repeat for as long as it lives. create stores the type before it calls
 * init, as init would otherwise build the badge of the default type.
 */
#include "game/ui/UIReddot.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

UIReddot* UIReddot::create(E_REDDOT_TYPE type, Vec2 anchor) {
  return makeWith<UIReddot>([=](UIReddot* reddot) {
    reddot->_type = type;
    return reddot->init(anchor);
  });
}

bool UIReddot::init(Vec2 anchor) {
  if (!Node::init()) return false;
  setName(nodeName);
  setTag(1000);
  switch (_type) {
    case E_REDDOT_TYPE::DOT:
      uiDot(anchor);
      return true;
    case E_REDDOT_TYPE::EVENT:
      uiEvent(anchor);
      return true;
  }
  // Only a value outside the enum comes here; the badge then counts as failed.
  return false;
}

void UIReddot::uiDot(Vec2 anchor) {
  Sprite* dot = ui::put(this, Sprite::create("Assets/ui_common/icon_red_1_1.png"), {0, 0}, anchor);
  Sprite* glow = Sprite::create("Assets/ui_common/icon_red_1_2.png");
  glow->run(action::forever(action::sequence(action::fadeOut(0.5f), action::fadeIn(0.5f))));
  ui::put(dot, glow, {dot->width() / 2, dot->height() / 2});
}

void UIReddot::uiEvent(Vec2 anchor) {
  std::vector<std::string> pictures;
  // Picture 1 comes again at the end, so the mark rests on it through the pause: six pictures of
  // 0.1 s and 0.5 s of waiting.
  for (const int frame : {1, 2, 3, 4, 5, 1})
    pictures.push_back("Assets/ui/pet/event1_" + std::to_string(frame) + ".png");
  Sprite* mark = ui::put(this, Sprite::create(pictures.front()), {0, 0}, anchor);
  mark->run(action::forever(
      action::sequence(action::animate(Animation::create(pictures, 0.1f)), action::wait(0.5f))));
}

void UIReddot::hide() {
  removeAll();
  removeFromParent();
}
