/*
 * Fills a framed popup with the picture, title and text of one keeper, chosen by the prison type
 * given to `init`, and adds a button that closes it. It is laid out once and keeps no state of its
 * own.
 */
#include "game/prison/side/PopupAuthority.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

namespace {

struct Keeper {
  const char* icon;
  const char* title;
  const char* content;
};
constexpr Keeper ofPrison{"Assets/ui/prison/icon_baformetz_1.png", "t_ui_menu_prison_guide2_title",
                          "t_ui_menu_prison_guide2_content"};
constexpr Keeper ofHell{"Assets/ui/prison/icon_beelzebub_1.png", "t_ui_menu_hellprison_guide2_title",
                        "t_ui_menu_hellprison_guide2_content"};

}  // namespace

bool PopupAuthority::init(PrisonManager::PrisonType type) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // FIRE is hell; whatever other type comes in gets the keeper of the upper prison.
  const Keeper& keeper = type == PrisonManager::FIRE ? ofHell : ofPrison;
  // The size comes before the layout, since the middle and the text width below are measured from
  // the frame.
  _frame->setContentSize({562, 800});
  addTitle(ui::text(keeper.title));

  const float middle = _frame->width() / 2, textWidth = _frame->width() * 0.9f;
  ui::put(_frame, ui::pixelArt(keeper.icon, 1.5f), {middle, 645});
  ui::put(_frame, ui::label(ui::text(keeper.title), {.size = 30, .box = {textWidth, 50}}), {middle, 545});
  ui::put(_frame, ui::label(ui::text(keeper.content), {.box = {textWidth, 380}}), {middle, 320})
      ->setLineSpacing(-5);

  Node* button = ui::button("Assets/ui_common/btn_baphomet.png", [this](Ref*) { hide(); });
  ui::put(button, ui::label(ui::text("t_ui_confirm"), {.size = 32, .color = ui::yellow}), ui::middle(button));
  ui::put(ui::addMenu(_frame), button, {middle, 70})->setName("CONFIRM");
  return true;
}
