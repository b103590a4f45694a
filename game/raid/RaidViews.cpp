/*
 * Builds the row of rewards and the gauge that the raid's screens share.
 */
#include "game/raid/RaidViews.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/LabelOf.h"
#include "game/ui/OutlinedLabel.h"

Node* raid::rewardRow(const Vector<InfoItems*>& items, float maxWidth, bool isTaken) {
  const ui::ItemBoxLook look{
      .size = {62, 62}, .iconSide = 40, .iconRise = 8, .countSize = 18, .countHeight = 13};
  Node* row = ui::itemRow(items, look, 6, maxWidth);
  if (!isTaken) return row;
  row->setColor(spent);
  // The counts lie two levels down, as parts of the boxes. A part without a label gives null and
  // is passed over.
  for (const Node* box : row->children()) {
    for (Node* part : box->children()) {
      if (Label* count = labelOf(part)) count->setStrikeThrough(true);
    }
  }
  return row;
}

Node* raid::gauge(const std::string& background, const std::string& filling, float percent,
                  const std::string& text) {
  Node* gauge = Sprite::create(background);
  gauge->setAnchor(0, 0.5f);
  // Lets a tint set on the gauge reach the filling and the text put on it below.
  gauge->setCascadesColor(true);
  ui::addFill(gauge, filling, percent);
  ui::put(gauge, ui::outlinedLabel(text, {.size = 20}), ui::middle(gauge));
  return gauge;
}
