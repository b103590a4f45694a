/*
 * Builds two gauges, one above the other, and moves them to match the numbers the prison manager
 * holds. The upper one is a bar that drawTime fills by percent, the lower a path on which
 * drawDistance shifts the hero's head. init fills in neither, so the owner calls both after it,
 * and again when the numbers change.
 */
#include "game/prison/battle/PrisonGauges.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/PrisonRules.h"
#include "game/ui/Gauge.h"
#include "game/ui/Ui.h"

bool PrisonGauges::init(float width) {
  if (!NineSlice::init("Assets/ui_common/popup_mini_scale2_1.png", {}, {width, 110})) return false;
  Node* clock = addGauge("Assets/ui/prison/gauge_bg.png", "Assets/ui/prison/clock.png", 0.74f);
  _time = ui::addFill(clock, "Assets/ui/prison/gauge_yellow.png");
  _time->setName("UI_BAR_TIME");

  Node* way = addGauge("Assets/ui/prison/gauge_red.png", "Assets/ui/prison/gem.png", 0.36f);
  // The right end of the gauge at half its height, in the gauge's own coordinates, so chest and
  // keys stay with it.
  const Vec2 end(way->width(), way->height() / 2);
  ui::put(way, Sprite::create("Assets/ui/prison/icon_chest.png"), end + Vec2(20, 0));
  ui::put(way, Sprite::create("Assets/icon/menu_key.png"), end - Vec2(120, 22))->setScale(0.6f);
  _keys = ui::put(way, ui::label("", {.size = 18, .color = {231, 164, 48}}), end - Vec2(104, 22), {0, 0.5f});
  _keys->setName("UI_TEXT_KEY");
  _walker = ui::put(way, Sprite::create("Assets/ui/prison/head.png"), {0, end.y + 4});
  _walker->setName("UI_IMG_TAMRIN");
  return true;
}

Node* PrisonGauges::addGauge(const char* picture, const char* icon, float share) {
  Node* gauge = ui::put(this, Sprite::create(picture), {width() / 2, height() * share});
  ui::fit(ui::put(gauge, Sprite::create(icon), {-30, gauge->height() / 2}), 40);
  return gauge;
}

void PrisonGauges::drawTime() {
  const PrisonManager* prison = PrisonManager::getInstance();
  _time->setPercent(static_cast<float>(100 * prison->getDungeonTimeNow() / prison->getDungeonTimeDefault()));
}

void PrisonGauges::drawDistance() {
  const PrisonManager* prison = PrisonManager::getInstance();
  // He stands at the chest while he fights for it.
  const int kills = prison->getDungeonKill();
  // Kill counts from 1 up map to 1 through monstersPerChest, never back to 0. With 10 monsters per
  // chest, kill 10 gives 10 and he stands at the chest, while kill 11 gives 1.
  const int steps = kills <= 0 ? 0 : (kills - 1) % prisonRules::monstersPerChest + 1;
  _walker->setX(_walker->parent()->width() * static_cast<float>(steps) / prisonRules::monstersPerChest);
  const std::string keys = GameData::getInstance()->GetDungeonEarnKey(prison->getMonsterIndex());
  _keys->setString("x " + TovUtils::convertNumberToShort(keys));
}
