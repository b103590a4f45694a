/*
 * Builds two kinds of tabs and restyles a row of them when the choice changes. tabButton marks its
 * text with captionTag, by which drawCaption finds it again when chooseTab goes through a menu.
 * The text of an iconTab has no such tag, so its colour is settled when it is built.
 */
#include "game/ui/TabCaptions.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

MenuItem* ui::tabButton(const std::string& caption, Size size, bool isChosen, MenuItem::Callback callback) {
  MenuItem* tab =
      wideButton(isChosen ? "Assets/ui_common/btn_tap_on.png" : "Assets/ui_common/btn_tap_off.png", size,
                 std::move(callback));
  put(tab, label(caption, {.box = {size.width * 0.9f, 0}, .wraps = false}), middle(tab))->setTag(captionTag);
  drawCaption(tab, isChosen);
  return tab;
}

TovNode::TovMenuItemSprite* ui::iconTab(const std::string& icon, const std::string& caption, Size size,
                                        bool isChosen, MenuItem::Callback callback) {
  auto* tab =
      wideButton(isChosen ? "Assets/ui_common/btn_tap_2_on.png" : "Assets/ui_common/btn_tap_2_off.png", size,
                 std::move(callback));
  put(tab, Sprite::create(icon), {size.width / 2, 61});
  const Look look{.size = 25, .color = isChosen ? Rgb::white : dimText, .box = {size.width - 10, 36}};
  put(tab, label(caption, look), {size.width / 2, 40}, {0.5f, 1});
  return tab;
}

void ui::drawCaption(Node* tab, bool isChosen) {
  if (auto* caption = tab->find<CText>(captionTag)) caption->setTextColor(isChosen ? Rgb::white : dimText);
}

void ui::chooseTab(Node* menu, int tag) {
  for (Node* child : menu->children()) {
    auto* tab = dynamic_cast<MenuItem*>(child);
    if (!tab) continue;
    // The chosen tab is disabled, so it shows its disabled picture and can't be clicked again.
    tab->setEnabled(tab->tag() != tag);
    drawCaption(tab, tab->tag() == tag);
  }
}
