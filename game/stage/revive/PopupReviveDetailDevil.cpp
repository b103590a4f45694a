#include "game/stage/revive/PopupReviveDetailDevil.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

bool PopupReviveDetailDevil::init(int kind) {
  if (!initFrame(E_PLACE::DEVIL, kind, {500, 438})) return false;
  ui::put(_frame, ui::label(question(), {.size = 28, .box = {_frame->width() - 50, 200}}),
          {_frame->width() / 2, _frame->height() - 100}, {0.5f, 1});
  uiButton();
  return true;
}

void PopupReviveDetailDevil::uiButton() {
  constexpr Size size{132, 88};
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 25 + size.height / 2});
  const auto addButton = [&](const char* name, const char* picture, MenuItem::Callback callback) {
    Node* button = ui::wideButton(picture, size, std::move(callback));
    menu->add(button, 0, name);
    return button;
  };
  Node* no = addButton("NO", "Assets/ui_common/btn_1_1_on.png", [this](Ref*) { hide(); });
  ui::put(no, ui::label(ui::text("t_ui_no")), ui::middle(no));
  Node* yes =
      addButton("YES", "Assets/ui_common/btn_1_1_on.png", [this](Ref*) { choose(ReviveChoice::YES); });
  ui::put(yes, ui::label(ui::text("t_ui_yes")), ui::middle(yes));

  Node* ad =
      addButton("AD", "Assets/ui_common/btn_1_4_on.png", [this](Ref*) { choose(ReviveChoice::WITH_AD); });
  ui::fit(ui::put(ad, Sprite::create("Assets/ui_common/btn_ads_play.png"), {size.width / 2, 58}), 40);
  ui::fit(ui::put(ad, Sprite::create("Assets/icon/icon_gold_2.png"), {size.width / 2 - 15, 25}), 26);
  ui::put(ad, ui::label("+10%", {.size = 16}), {size.width / 2, 25}, {0, 0.5f});
  menu->alignInRow(10);
}
