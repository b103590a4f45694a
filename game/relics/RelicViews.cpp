/*
 * Builds the texts, pictures and small nodes that the screens of the relics share. Nothing is kept
 * between calls: each function works from its arguments, and the two bonus functions also ask the
 * managers for values and their wording. File names and text keys are put together from the
 * numbers of relics, cores, grades and properties, so a new number needs its picture or text under
 * the same pattern.
 */
#include "game/relics/RelicViews.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/TableView.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/ui/Ui.h"

namespace relicViews {

// Returns the key and not the text, unlike propertyName; the caller has to look it up.
std::string nameKey(int relic) {
  return TovUtils::format("t_ui_advt_relic_name_%d", relic);
}

std::string propertyName(E_ADVENTURE_PROPERTY_TYPE property) {
  return ui::text(TovUtils::format("t_ui_advt_property_type_%d", property));
}

std::string bonusText(const std::string& caption, E_ADVENTURE_PROPERTY_TYPE property, double effect) {
  return caption + " +" + AdventureManager::getInstance()->getPropertyEffectText(property, effect);
}

Node* collectionBonus(const std::string& caption, float textSize, Size box, Align horizontal) {
  // Counts the damage bonus alone; collections that raise another property don't show here.
  const double bonus = AdventureRelicManager::getInstance()->getRelicCollectEffect(guildProperty::damage);
  return ui::label(
      bonusText(caption, guildProperty::damage, bonus),
      {.size = textSize, .color = bonus > 0 ? ui::gold : grey, .box = box, .horizontal = horizontal});
}

std::string corePicture(int core, bool isLit) {
  // Both patterns pad the number to two digits: core 3 is icon_core_03.png when lit and
  // icon_core_off_03.png when not.
  return TovUtils::format(isLit ? "Assets/icon/icon_core_%02d.png" : "Assets/icon/icon_core_off_%02d.png",
                          core);
}

NineSlice* gradeBox(const InfoAdventureRelic& relic, float side) {
  return NineSlice::create(TovUtils::format("Assets/ui/adventure/adventure_box_%02d.png", relic.getGrade()),
                           {}, {side, side});
}

Sprite* picture(const InfoAdventureRelic& relic, float side) {
  Sprite* sprite =
      Sprite::create(TovUtils::format("Assets/ui/adventure/adventure_relic_%d.png", relic.getIdx()));
  ui::fit(sprite, side);
  return sprite;
}

void addShade(Node* node) {
  // The shade takes the node's size at this moment, so the node needs its final size first. What
  // is added later lies above the shade and stays bright.
  Node* shade = ui::put(node, NineSlice::create("Tov/10x10.png", {}, node->contentSize()), ui::middle(node));
  shade->setColor(Rgb::black);
  shade->setOpacity(150);
}

TovNode::TovMenuItemSprite* tab(Size size, bool isChosen, std::function<void()> choose) {
  return ui::wideButton(isChosen ? "Assets/ui_common/btn_tap_2_on.png" : "Assets/ui_common/btn_tap_2_off.png",
                        size, [choose = std::move(choose)](Ref*) { choose(); });
}

TableView* addTable(Node* parent, TableViewDataSource* source, Size size, Vec2 top) {
  // The table is placed by its lower left corner: with a size of 600 by 400 and a top of {360,
  // 900} it goes to {60, 500}.
  return ui::put(parent, TableView::create(source, size, ScrollDirection::vertical, true),
                 {top.x - size.width / 2, top.y - size.height});
}

}  // namespace relicViews
