#include "game/ui/TabCaptions.h"

#include "game/ui/Ui.h"

MenuItem* ui::tabButton(const std::string& caption, Size size, bool isChosen, MenuItem::Callback callback) {
  MenuItem* tab =
      wideButton(isChosen ? "Assets/ui_common/btn_tap_on.png" : "Assets/ui_common/btn_tap_off.png", size,
                 std::move(callback));
  put(tab, label(caption, {.box = {size.width * 0.9f, 0}, .wraps = false}), middle(tab))->setTag(captionTag);
  drawCaption(tab, isChosen);
  return tab;
}

void ui::drawCaption(Node* tab, bool isChosen) {
  if (auto* caption = tab->find<CText>(captionTag)) caption->setTextColor(isChosen ? Rgb::white : dimText);
}

void ui::chooseTab(Node* menu, int tag) {
  for (Node* child : menu->children()) {
    auto* tab = dynamic_cast<MenuItem*>(child);
    if (!tab) continue;
    tab->setEnabled(tab->tag() != tag);
    drawCaption(tab, tab->tag() == tag);
  }
}
