/*
 * Puts a text and a check box in one row and hands each change to the caller's callback; the row
 * itself saves nothing.
 */
#include "game/shell/settings/SwitchRow.h"

#include "engine/widgets/CheckBox.h"
#include "game/ui/Ui.h"

bool SwitchRow::init(Size size, const Switch& state, std::function<void(bool)> changed) {
  if (!Node::init()) return false;
  setContentSize(size);

  CText* label = ui::label(
      ui::text(state.text),
      {.size = 32, .color = state.color, .box = {350, 50}, .horizontal = Align::start, .wraps = false});
  label->enableBold();
  ui::put(this, label, {0, size.height / 2}, {0, 0.5f});

  auto* box = CheckBox::create(
      "Assets/ui/mission/mission_off.png",
      state.isEnabled ? "Assets/ui/mission/mission_on.png" : "Assets/ui/mission/mission_on_2.png");
  box->setName(state.text);
  box->setSelected(state.isOn);
  box->setTouchEnabled(state.isEnabled);
  box->setPressZoom(0.05f);
  // Attached after the first state is set, so that setSelected above can't report a change that
  // the player never made.
  box->onChange([box, changed = std::move(changed)](Ref*) { changed(box->isSelected()); });
  ui::put(this, box, {size.width - 100, size.height / 2}, {0.5f, 0.5f});
  return true;
}
