/*
 * Places the parts of a trade row at fixed distances from its edges: what is paid is measured from
 * the left, the gain and the button from the right. Each part is added on its own, so a row may go
 * without some of them. The row needs its final size beforehand, because the places are worked out
 * from its width and height at once.
 */
#include "game/ui/trade/TradeRows.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/trade/Stepper.h"

namespace {

constexpr Size boxSize{82, 82}, buttonSize{142, 86};
// Shared by the count and its arrows, which stand 88 to either side, at 148 and 324. Moving one
// without the other would break the group.
constexpr float countX = 236;

}  // namespace

void tradeRow::addCostBox(Node* row, const std::string& icon) {
  Node* box =
      ui::put(row, NineSlice::create("Assets/ui_common/box_item.png", {}, boxSize), {58, row->height() / 2});
  ui::fit(ui::put(box, ui::pixelArt(icon, 1), ui::middle(box)), 66);
}

void tradeRow::addCost(Node* row, const std::string& icon, long long count) {
  const float y = row->height() / 2;
  ui::put(row, Sprite::create("Assets/ui/prison/beelzebub/box_beelzebub_direction.png"), {396, y});
  addCostBox(row, icon);
  ui::put(row, ui::label("x " + std::to_string(count), {.size = 26, .box = {110, 40}}), {countX, y});
}

// The leading :: below reaches the function of Stepper.h, which this one of the same name hides.
void tradeRow::addArrows(Node* row, const std::function<void(bool)>& step) {
  ::addArrows(row, {countX, row->height() / 2}, 88, step);
}

void tradeRow::addGain(Node* row, const InfoItems* item, const std::string& amount) {
  // The name is copied now, so that a later press doesn't depend on the item. Without an item it
  // is empty, and a press shows nothing.
  const std::string name = item ? item->getText() : "";
  Node* box = ui::wideButton("Assets/ui_common/box_item.png", boxSize, [name](Ref* sender) {
    const auto* pressed = static_cast<Node*>(sender);
    // The toast isn't placed within the row, so the point 10 above the box's top middle is turned
    // into world coordinates.
    const Vec2 above = pressed->toWorld({pressed->width() / 2, pressed->height() + 10});
    if (!name.empty()) PopupToast::showImmediately(name, above.x, above.y);
  });
  ui::put(box, ui::itemIcon(item, 66), ui::middle(box));
  ui::put(box, ui::label(amount, {.size = 20}), {box->width() / 2, -13});
  ui::put(ui::addMenu(row), box, {row->width() - 230, row->height() / 2 + 11})->setName("GAIN");
}

Node* tradeRow::addButton(Node* row, const char* name, bool isBright, MenuItem::Callback callback) {
  auto* button =
      ui::wideButton(isBright ? "Assets/ui_common/btn_1_1_on.png" : "Assets/ui_common/btn_1_off.png",
                     buttonSize, std::move(callback));
  button->setName(name);
  button->setEnabled(isBright);
  return ui::put(ui::addMenu(row), button, {row->width() - 16, row->height() / 2}, {1, 0.5f});
}
