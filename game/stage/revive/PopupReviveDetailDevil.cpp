/*
 * Builds the devil world's last question before a revival: the question text at the top of the
 * frame and a row of two answers below it. Both answers end in choose(), with YES for the plain
 * revival and WITH_AD for the one after a video.
 */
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
  auto* menu = addAnswers(size);
  menu->add(ui::wideButton("Assets/ui_common/btn_1_1_on.png", size, ui::text("t_ui_yes"),
                           [this](Ref*) { choose(ReviveChoice::YES); }),
            0, "YES");
  // This button gets no caption. Its face is put together below from the play icon, the gold icon
  // and the +10%, all placed around half of the button's width, which is 66.
  Node* ad = ui::wideButton("Assets/ui_common/btn_1_4_on.png", size,
                            [this](Ref*) { choose(ReviveChoice::WITH_AD); });
  menu->add(ad, 0, "AD");
  ui::fit(ui::put(ad, Sprite::create("Assets/ui_common/btn_ads_play.png"), {size.width / 2, 58}), 40);
  ui::fit(ui::put(ad, Sprite::create("Assets/icon/icon_gold_2.png"), {size.width / 2 - 15, 25}), 26);
  ui::put(ad, ui::label("+10%", {.size = 16}), {size.width / 2, 25}, {0, 0.5f});
  menu->alignInRow(10);
}
