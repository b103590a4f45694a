/*
 * Draws groups of relic effects that open under a bar with a caption. The table makes a layer for
 * each group, the layer sorts its entries and makes the items, and an item draws a title and its
 * sum. A small list of categories ties the code of a group, which comes with the data, to its
 * caption and picture.
 */
#include "game/relics/list/UIAccordionTableRelicSpec.h"

#include <algorithm>

#include "engine/nodes/NineSlice.h"
#include "engine/scroll/ScrollBox.h"
#include "game/core/TovUtils.h"
#include "game/relics/RelicViews.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/InfoAccordionUI.h"
#include "game/ui/lists/UIAccordionItemBase.h"
#include "game/ui/lists/UIAccordionLayerBase.h"

namespace {

struct Category {
  std::string_view code;
  const char* titleKey;
  int bar;
};

// The codes must match those in the guild's setting. A new one there needs a row here, as a match
// is what gives a group its caption and picture; "cri" leads to the picture ending in box2.png.
constexpr Category categories[] = {{"atk", "t_ui_advt_property_type_17", 1},
                                   {"cri", "t_ui_advt_property_type_18", 2},
                                   {"spirit_bonus", "t_ui_advt_property_type_19", 3},
                                   {"spirit_collect", "t_ui_advt_property_type_20", 4},
                                   {"etc", "t_ui_advt_property_type_etc", 5}};

// A property and its sum. The names of properties are long, so they get most of the row.
class UIAccordionItemRelicSpec : public UIAccordionItemBase {
  void drawContainer() override {
    constexpr const char* effect = UIAccordionTableRelicSpec::effect;
    const float middle = height() / 2;
    ui::put(this, NineSlice::create(_entry->getBoxPath(), {}, contentSize()), ui::middle(this));
    // The two shares leave room for the margins: in a row 700 wide the title runs from 15 to 519
    // and the sum from 531 to 685.
    const ui::Look title{.color = _entry->isActive() ? Rgb::white : relicViews::grey,
                         .box = {width() * 0.72f, height() - 6},
                         .horizontal = Align::start,
                         .wraps = false};
    ui::put(this, ui::label(_entry->getTitleText(), title), {15, middle}, {0, 0.5f});

    // An active property whose sum is 0 has a white title, but its sum stays grey.
    const bool counts = _entry->isActive() && _entry->getValueDouble(effect) > 0;
    const ui::Look sum{.color = counts ? Rgb(225, 220, 95) : relicViews::grey,
                       .box = {width() * 0.22f, height() - 6},
                       .horizontal = Align::end,
                       .wraps = false};
    ui::put(this, ui::label(_entry->getText(effect, false), sum), {width() - 15, middle}, {1, 0.5f});
  }
};

// One group: what the player has comes first.
class UIAccordionLayoutRelicSpec : public UIAccordionLayerBase {
  void initVar() override {
    std::sort(_entries.begin(), _entries.end(), [](const InfoAccordionUI* a, const InfoAccordionUI* b) {
      // false sorts before true, hence the negation. If 1 is inactive and 2 and 3 are active, the
      // order is 2, 3, 1; the index keeps the given order within each half.
      return std::pair(!a->isActive(), a->getIdx()) < std::pair(!b->isActive(), b->getIdx());
    });
  }
  UIAccordionItemBase* uiItem(Size size, InfoAccordionUI* entry) override {
    return make<UIAccordionItemRelicSpec>(size, entry);
  }
};

}  // namespace

bool UIAccordionTableRelicSpec::init(Size size, const Groups& groups) {
  // Set first, so that whatever the base init lays out already finds it.
  _space = 0;
  return UIAccordionTableBase::init(size, groups);
}

void UIAccordionTableRelicSpec::uiContainer() {
  constexpr Size barSize{710, 52};
  for (const auto& [code, entries] : _groups) {
    auto* group = make<UIAccordionLayoutRelicSpec>(entries, false);
    std::string bar;
    for (const Category& category : categories) {
      if (category.code != code) continue;
      group->setButtonText(ui::text(category.titleKey));
      bar = TovUtils::format("Assets/ui/adventure/adventure_relic_info_listname_box%d.png", category.bar);
    }
    group->setButtonImage(bar, barSize, {16, 16, 15, 15});
    group->setName(code);
    _scroll->add(group);
    _layers.push(group);
  }
  // These wait until the loop has put all groups into _layers.
  updateLayout();
  linkLayerCallback();
}
