/*
 * Draws the raid's battle into two containers of the same size: a clipped one for the scene and
 * one for the buttons. refreshUI empties and refills both from NewRaidManager, which holds the
 * dragons, the damage and whether an attack plays, so this layer keeps no copy of those figures.
 * Each refresh replaces the dragon, the hero and the overlay, and the pointers to them are valid
 * just until the next one. The attack and button code work on these same nodes, so refreshUI has
 * to run once, as init does, before an attack can start.
 */
#include "game/raid/battle/UILayerRaidMain.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/battle/RaidDragon.h"
#include "game/raid/records/InfoRaidDragon.h"
#include "game/social/HeroLooks.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/ui/Gauge.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr int embersZ = 2, gaugeZ = 3;
constexpr Vec2 heroFeet{190, 84};
// How far below the top the two gauges hang.
constexpr float hitPointsDepth = 40, cooperationDepth = 90;

// In pixel art, just large enough to cover the layer.
Sprite* addCovering(Node* layer, const std::string& picture) {
  Sprite* sprite = ui::put(layer, ui::pixelArt(picture, 1), ui::middle(layer));
  // The larger ratio wins, so that no edge stays bare: a 350 by 300 picture on a 700 by 900 layer
  // gets max(2, 3) = 3, and its sides stick out. A sprite without a picture is left alone, since
  // its size is no use as a divisor.
  if (sprite->hasPicture())
    sprite->setScale(std::max(layer->width() / sprite->width(), layer->height() / sprite->height()));
  return sprite;
}

Particles* embers() {
  ParticleStyle style = Particles::snow();
  style.total = Random::between(80, 100);
  style.life = {4.5f, 1};
  // As many embers are born per second as fade in that time, which keeps the total steady: 90
  // embers that live 4.5 seconds need 20 a second.
  style.rate = style.total / style.life.value;
  style.angle.value = 70;
  style.speed = {130, 30};
  style.gravity = {0, 10};
  style.startSize = {static_cast<float>(Random::between(8, 12)), 5};
  style.startColor = {255, 255, 255, 255};
  style.picture = "Assets/ui/team_raid/flame_s_1.png";
  return Particles::create(style);
}

void addFill(Node* frame, const std::string& picture, double part, double whole) {
  ui::addFill(frame, picture, ui::percentDone(part, whole))->setName("FILL");
}

std::string withCommas(double number) {
  // Cutting the fraction first keeps the format from rounding up: 999.7 shows as 999, not as
  // 1,000.
  return TovUtils::addCommaToString(TovUtils::format("%.0f", std::trunc(number)), 3, ',');
}

}  // namespace

UILayerRaidMain::UILayerRaidMain() = default;
UILayerRaidMain::~UILayerRaidMain() = default;

UILayerRaidMain* UILayerRaidMain::create(Size size) {
  return make<UILayerRaidMain>(size);
}

bool UILayerRaidMain::init(Size size) {
  if (!UILayerRaidParent::init()) return false;
  setContentSize(size);
  // The battle clips what lies outside the layer, such as the overhanging parts of covering
  // pictures and the attack's banner before it slides in.
  _battle = ui::put(this, ClipBox::create(size), {}, {0, 0});
  _icons = ui::put(this, ui::group(size), {});
  refreshUI();
  return true;
}

void UILayerRaidMain::refreshUI() {
  uiBattle();
  uiIcons();
}

void UILayerRaidMain::callbackHide() {
  // The function is copied before the call, because closing the window may destroy this layer and
  // with it the member that is still being run.
  if (const auto hideWindow = _hideWindow) hideWindow();
}

// When all dragons are beaten, the last one stays without hit points.
void UILayerRaidMain::uiBattle() {
  const NewRaidManager* raid = NewRaidManager::getInstance();
  const auto chain = raid->getInfoDragonList();
  const InfoRaidDragon* fought = raid->getNowDragon();
  // The condition reads as (fought or an empty chain): the fought dragon is taken if there is one,
  // else the last of the chain, and null when the chain is empty. With null the level falls back
  // to 1 and the hit points are left out.
  const InfoRaidDragon* shown = fought || chain.empty() ? fought : chain.back();
  const int level = shown ? shown->getLevel() : 1;

  // This frees the nodes behind _dragon, _overlay and _hero, so all three have to be set again
  // below.
  _battle->removeAll();
  addCovering(_battle, RaidDragon::lairOf(level));
  _dragon = ui::put(_battle, RaidDragon::create(level), ui::middle(_battle));
  ui::put(_battle, embers(), {width() / 2, 0})->setZ(embersZ);
  // The gauge shows the dragon's full hit points less the damage done so far. With no dragon left
  // to fight it shows 0 of the last one's hit points.
  if (shown) uiHitPoints(level, fought ? fought->getHP() - raid->getActualDamage() : 0, shown->getHP());
  uiCooperation();
  _overlay = addCovering(_battle, "Assets/ui/raid/raid_bg_1_4.png");
  // A refresh in the middle of an attack keeps the tint, since it is read from the manager's flag
  // and not from the node that was just removed.
  _overlay->setVisible(raid->isAttack());
  _hero = HeroLooks::ofPlayer().addHero(_battle, heroFeet, 1);
}

void UILayerRaidMain::uiHitPoints(int level, double left, double all) {
  Sprite* frame = Sprite::create("Assets/ui/raid/boss_hp_1.png");
  ui::put(_battle, frame, {width() / 2, height() - hitPointsDepth}, {0.5f, 1})->setZ(gaugeZ);
  frame->setName("HIT_POINTS");
  addFill(frame, "Assets/ui/raid/boss_hp_2.png", left, all);
  CText* name = ui::outlinedLabel(TovUtils::format("LV.%d", level), {.size = 20});
  name->enableBold();
  ui::put(frame, name, {14, frame->height() / 2}, {0, 0.5f});
  ui::put(frame, ui::outlinedLabel(withCommas(left) + " / " + withCommas(all), {.size = 20}),
          ui::middle(frame));
}

void UILayerRaidMain::uiCooperation() {
  const NewRaidManager* raid = NewRaidManager::getInstance();
  const int points = raid->getTotalPoint(), full = raid->getSettingInt("max_cooperation_point");
  auto* gauge = ui::button("Assets/ui/raid/honor_gauge_1_1.png", [this](Ref*) {
    // The flag is read at the press, so the same button is silent during an attack and answers
    // again afterwards without being rebuilt.
    if (!NewRaidManager::getInstance()->isAttack()) showToast("t_ui_new_raid_popup_coop");
  });
  auto* menu = ui::addMenu(_battle);
  menu->setZ(gaugeZ);
  ui::put(menu, gauge, {20, height() - cooperationDepth}, {0, 1})->setName("COOPERATION");
  addFill(gauge, "Assets/ui/raid/honor_gauge_1_2.png", points, full);
  ui::put(gauge, ui::outlinedLabel(TovUtils::format("%d/%d", points, full), {.size = 18}), ui::middle(gauge));
  ui::put(gauge, Sprite::create("Assets/icon/menu_honor.png"), {gauge->width() - 10, gauge->height() / 2},
          {0, 0.5f});
}

void UILayerRaidMain::showToast(const std::string& key) const {
  const Vec2 place = toWorld({width() / 2, height() - height() / 1.5f});
  PopupToast::showImmediately(ui::text(key), place.x, place.y);
}

void UILayerRaidMain::callbackLevelup() {
  // The hero's position belongs to _battle but is used in _icons as it is, which works because
  // both containers fill the same area of this layer. As a child of _icons, the badge also goes
  // when uiIcons next empties it.
  Sprite* badge =
      ui::put(_icons, Sprite::create("Assets/ui/raid/level_1_1.png"), _hero->position() + Vec2(-50, 60));
  badge->setName("LEVEL_UP_BADGE");
  auto* fade = action::sequence(action::wait(0.1f), action::fadeOut(0.5f));
  // The badge rises for 0.4 seconds and is faded out after 0.6. It then waits unseen for 1.5
  // seconds before it is removed.
  badge->run(action::sequence(action::together(action::moveBy(0.4f, {0, 30}), fade), action::wait(1.5f),
                              action::removeSelf()));
}
