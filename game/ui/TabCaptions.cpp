#include "game/ui/TabCaptions.h"

#include "engine/widgets/MenuItem.h"
#include "game/ui/CText.h"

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
