/*
 * Builds a check box and a labelled plate beside it on a popup's frame; each click flips the
 * boolean in the store, redraws the mark and shows the notice only when the choice turns on.
 */
#include "game/save/AutoSaveSwitch.h"

#include "engine/store/Store.h"
#include "engine/widgets/Button.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

void addAutoSaveSwitch(Node* frame, const std::string& key, const std::string& notice) {
  Button* box = ui::put(frame, Button::create(checkMark(Store::boolean(key))), {frame->width(), -10}, {1, 1});
  box->setName("AUTO_SAVE");
  box->setScale(0.8f);
  box->setPressZoom(0.05f);
  box->onClick([box, key, notice](Ref*) {
    // The state is read from the store, since the box holds only a picture.
    const bool isOn = !Store::boolean(key);
    Store::setBoolean(key, isOn);
    box->setPicture(checkMark(isOn));
    if (isOn) PopupDefault::showNotice(notice);
  });

  // The texts of the popup below would shine through this one.
  CText* label = ui::label(ui::text("t_ui_auto_save_check"));
  const Size size(label->width() + 24, box->height() * box->scale());
  auto* plate = NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, size);
  // Both hang by their upper right corner, so the box's scaled width plus 5 leaves a gap of 5.
  ui::put(frame, plate, box->position() - Vec2(box->width() * box->scale() + 5, 0), {1, 1});
  ui::put(plate, label, ui::middle(plate));
}
