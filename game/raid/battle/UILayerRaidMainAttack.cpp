/*
 * Plays one attack from the press of the button to the refreshed battle. The request's answer says
 * whether the attack is critical or double and what it earned; startAttack then raises the
 * manager's attack flag and runs a timed sequence of wind-up, strike and end. While that flag is
 * up, many of the layer's buttons ignore presses. endAttack lowers it, shows the rewards and
 * redraws everything, and onExit lowers it if the layer leaves the screen first.
 */
#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/RaidResults.h"
#include "game/raid/battle/PopupRaidBuyAttackCount.h"
#include "game/raid/battle/RaidDragon.h"
#include "game/raid/battle/UILayerRaidMain.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float windUpSeconds = 0.9f, strikeSeconds = 0.7f;
// Above the gauges.
constexpr int effectZ = 4;

// It slides into the bottom left corner, and is gone when the hero strikes.
void addBanner(Node* battle, bool isCritical, bool isDouble) {
  // A plain attack gets picture 1, a double one 2, a critical one 3, and one that is both gets 4.
  const int number = 1 + (isDouble ? 1 : 0) + (isCritical ? 2 : 0);
  Sprite* banner = Sprite::create(TovUtils::format("Assets/ui/raid/raid_ability_1_%d.png", number));
  // Anchored by its top right corner at the origin, the banner starts wholly outside the clipped
  // battle. Moving that corner to its own width and height brings it fully into view.
  ui::put(battle, banner, {}, {1, 1})->setZ(effectZ);
  banner->setName("BANNER");
  // The slide of 0.5 and the fade of 0.4 seconds add up to windUpSeconds, so change them together.
  banner->run(action::sequence(action::easeOut(action::moveTo(0.5f, {banner->width(), banner->height()}), 20),
                               action::fadeOut(0.4f), action::removeSelf()));
}

}  // namespace

void UILayerRaidMain::onClickAttack() {
  auto* raid = NewRaidManager::getInstance();
  // With no attack left, the press offers another one instead of sending a request.
  if (raid->getAttackCount() >= 1)
    return raid->requestAttack(PopupLoading::whenAnswered(this, &UILayerRaidMain::callbackAttack), 1);
  auto* offer = PopupRaidBuyAttackCount::create();
  offer->setCallbackResult(whileAlive(this, [this] { refreshUI(); }));
  offer->show();
}

void UILayerRaidMain::callbackAttack(int code, bool isCritical, bool isDouble,
                                     const Vector<InfoItems*>& rewards) {
  if (code != raid::success) {
    PopupDefault::showNotice(raid::refusalKey(code));
    // A closed raid shuts the whole window; after other refusals the battle stays as it was.
    if (raid::isClosed(code)) callbackHide();
    return;
  }
  startAttack(isCritical, isDouble);
  // The rewards wait here until endAttack, so that the toast doesn't give them away before the
  // strike.
  _rewards = rewards;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::RAID_STAT);
}

void UILayerRaidMain::startAttack(bool isCritical, bool isDouble) {
  NewRaidManager::getInstance()->setIsAttack(true);
  addBanner(_battle, isCritical, isDouble);
  _overlay->setVisible(true);
  SoundManager::SoundEffectStart("Sound/raid_charge.mp3");
  // The strike falls at 0.9 seconds and the end at 1.6. The two results are captured by value,
  // since this function has long returned by then.
  run(action::sequence(action::wait(windUpSeconds), action::call([=, this] { strike(isCritical, isDouble); }),
                       action::wait(strikeSeconds), action::call([this] { endAttack(); })));
}

void UILayerRaidMain::strike(bool isCritical, bool isDouble) {
  _hero->actionAttack(true);
  _dragon->takeHit();
  showDamage(isCritical, isDouble);
  SoundManager::SoundEffectStart(isCritical ? "Sound/raid_critical.mp3" : "Sound/raid_hit.mp3");
}

// A double attack shows two halves, one above the other.
void UILayerRaidMain::showDamage(bool isCritical, bool isDouble) {
  constexpr float fontSize = 28, pitch = 60;
  const int hits = isDouble ? 2 : 1;
  // Each half loses its fraction: a damage of 1001 shows as 500 twice. If that leaves 0, no number
  // is shown.
  const auto each = static_cast<long long>(NewRaidManager::getInstance()->getNowDamage() / hits);
  if (each == 0) return;
  const std::string text = TovUtils::convertNumberToShort(std::to_string(each));
  // Critical outranks double, so an attack that is both shows two numbers of size 90. The font
  // stays at 28 and the node is scaled, here by 90 / 28.
  const float size = isCritical ? 90 : isDouble ? 72 : 60;
  const Vec2 first(100 + _dragon->width() / 2, _dragon->height() - _dragon->height() / 2.4f);
  for (int hit = 0; hit < hits; ++hit) {
    Node* number = ui::put(_battle, CText::createWithBMFont(text, fonts::number, fontSize),
                           first + Vec2(0, hit * pitch));
    number->setName("DAMAGE_" + std::to_string(hit + 1));
    number->setZ(effectZ);
    number->setScale(size / fontSize);
    if (isCritical) number->setColor({255, 255, 0});
    number->run(action::easeIn(
        action::sequence(action::moveBy(0.5f, {0, 50}), action::fadeOut(0.2f), action::removeSelf()), 0.5f));
  }
}

void UILayerRaidMain::endAttack() {
  // The flag has to fall before refreshUI, because uiBattle shows the overlay according to it.
  NewRaidManager::getInstance()->setIsAttack(false);
  if (!_rewards.empty()) PopupToastItems::show(_rewards);
  _rewards.clear();
  refreshUI();
}

void UILayerRaidMain::onExit() {
  // The flag lives in the manager and outlasts this layer. If it stayed up after an interrupted
  // attack, the buttons would be dead when the raid is opened again.
  if (NewRaidManager::hasInstance()) NewRaidManager::getInstance()->setIsAttack(false);
  UILayerRaidParent::onExit();
}
