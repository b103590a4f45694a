/*
 * Measures, arranges and builds widgets from the sizes that their nodes report at the time of the
 * call. Nothing is kept between calls, so a layout whose children change later has to be measured
 * or sorted again.
 */
#include "game/core/UtilsWidget.h"

#include "engine/nodes/Scene.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Layout.h"
#include "game/ui/Ui.h"

UtilsWidget* UtilsWidget::getInstance() {
  static UtilsWidget instance;
  return &instance;
}

Node* UtilsWidget::seekWidgetParent(const Node* node) {
  return node->ancestor<Scene>();
}

Size UtilsWidget::getLayoutAccumulatedSize(const Layout* layout) {
  Size sum;
  float count = 0;
  for (Node* child : layout->children()) {
    const auto* widget = dynamic_cast<Widget*>(child);
    if (!widget || !widget->isVisible()) continue;
    const Margins& margins = widget->margins();
    sum = sum + widget->contentSize() + Size(margins.left + margins.right, margins.top + margins.bottom);
    ++count;
  }
  // Without visible widgets the averages below would divide by zero. A layout of kind none gets
  // the plain sum in both directions.
  if (count == 0 || layout->kind() == Layout::Kind::none) return sum;
  const bool isColumn = layout->kind() == Layout::Kind::column;
  // Widgets of 100x20 and 60x30 without margins take 80x50 in a column and 160x25 in a row.
  return isColumn ? Size(sum.width / count, sum.height) : Size(sum.width, sum.height / count);
}

void UtilsWidget::sortWidget(Node* node) {
  constexpr float gap = 10;
  Vec2 place(0, node->height());
  float rowHeight = 0;
  for (Node* child : node->children()) {
    // The first child of a row stays even when it is too wide, or an empty row would come before
    // it. One that just reaches the right edge wraps: in a width of 100, a second child of 45
    // starts at 55 and moves down.
    if (place.x > 0 && place.x + child->width() >= node->width()) {
      place = {0, place.y - rowHeight - gap};
      rowHeight = 0;
    }
    child->setAnchor(0, 1);
    child->setPosition(place);
    place.x += child->width() + gap;
    rowHeight = std::max(rowHeight, child->height());
  }
}

Layout* UtilsWidget::createIconText(const std::string& iconPath, const std::string& text, double maxWidth,
                                    int fontSize, int spacing) {
  auto* icon = ImageView::create(iconPath);
  icon->setName("WIDGET_ICON");
  CText* label =
      ui::label(text, {.size = static_cast<float>(fontSize), .horizontal = Align::start, .wraps = false});
  label->setName("WIDGET_TEXT");

  // With an icon of 30, spacing 5, a text of 100 and maxWidth 100, the text starts at 35 and is
  // left 65 of its 100.
  const float textStart = icon->width() + static_cast<float>(spacing);
  float width = textStart + label->width();
  if (maxWidth > 0) width = std::min(width, static_cast<float>(maxWidth));
  const float height = std::max(icon->height(), label->height());
  // A box of no width would set no limit.
  label->setTextAreaSize({std::max(1.0f, width - textStart), label->height()});
  label->setTextOverflow(Overflow::shrink);

  Layout* layout = Layout::create({width, height});
  layout->setAnchor(0.5f, 0.5f);
  ui::put(layout, icon, {0, height / 2}, {0, 0.5f});
  ui::put(layout, label, {textStart, height / 2}, {0, 0.5f});
  return layout;
}
