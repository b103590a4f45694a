/*
 * Shows the wait that AdsErrorManager keeps; the counter itself measures only the second between
 * two checks for the end. show starts the update, which places the panel and rewrites its text on
 * each call. When a check finds 0, hide stops the update and removes the node. The place depends
 * on the popups below the counter and on whether its parent is a scene.
 */
#include "game/shell/ads/UIAdsCooldown.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Scene.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TextManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/ui/CText.h"
#include "game/ui/Fonts.h"
#include "game/ui/popups/DelegatePopup.h"

UIAdsCooldown::UIAdsCooldown() = default;
UIAdsCooldown::~UIAdsCooldown() = default;

bool UIAdsCooldown::init() {
  if (!Node::init()) return false;
  auto* panel = NineSlice::create("Assets/ui/offline/offline_item_box1.png");
  const Size size(panel->width() * 1.8f, panel->height() * 0.85f);
  panel->setContentSize(size);
  panel->setOpacity(230);
  panel->setPosition(size.width / 2, size.height / 2);
  add(panel);
  setContentSize(size);
  setAnchor(0.5f, 0.5f);

  auto* icon = Sprite::create("Assets/ui/offline/icon_offline_time.png");
  icon->setScale(0.7f);
  icon->setAnchor(0, 0.5f);
  icon->setPosition(10, size.height / 2);
  add(icon);

  _label = CText::createWithTTF("", fonts::normal, 22);
  _label->setAnchor(0, 0.5f);
  _label->setPosition(icon->position() + Vec2(icon->height() + 10, 0));
  _label->setTextAreaSize({size.width - icon->width() - 30, size.height});
  _label->setTextHorizontalAlignment(Align::start);
  _label->setTextVerticalAlignment(Align::centre);
  // A long translation gets smaller instead of running out of the panel.
  _label->setTextOverflow(Overflow::shrink);
  add(_label);

  setVisible(false);
  return true;
}

void UIAdsCooldown::show(Vec2 place) {
  _place = place;
  setVisible(true);
  _active = true;
  _second = 0;
  startUpdate();
  // Places and fills the counter right away. As no time is added, this call can't reach the check
  // that hides it.
  update(0);
}

void UIAdsCooldown::hide() {
  setVisible(false);
  _active = false;
  stopUpdate();
  removeFromParent();
}

const Node* UIAdsCooldown::popupBelow() const {
  if (!parent()) return nullptr;
  const Node* popup = nullptr;
  // The walk stops at the counter itself, so popups that lie above it don't count. The last match
  // before it is the topmost one below.
  for (const Node* below : parent()->children()) {
    if (below == this) break;
    if (dynamic_cast<const DelegatePopup*>(below)) popup = below;
  }
  return popup;
}

// Over the bare stage nothing waits for a video. Made smaller, it fits above the frames of the tallest
// popups.
void UIAdsCooldown::keepOutOfTheWay() {
  constexpr float smaller = 0.75f;
  const Node* popup = popupBelow();
  const Node* mark = popup ? popup->find(placeName) : nullptr;
  const bool isOverStage = dynamic_cast<Scene*>(parent());
  setVisible(popup || !isOverStage);
  // A mark in the popup comes first, under whatever parent. Without one, an area of the counter's
  // own uses _place, and only a scene gets the smaller counter at its top edge.
  if (mark || !isOverStage) {
    setScale(1);
    return setPosition(mark ? mark->position() : _place);
  }
  setScale(smaller);
  const float top = parent()->height();
  // The anchor is the middle, so half of the scaled height keeps the panel inside. A height of 80
  // becomes 60, and the middle lies 30 below the top.
  setPosition(parent()->width() / 2, top - height() * smaller / 2);
}

void UIAdsCooldown::update(float seconds) {
  keepOutOfTheWay();
  const int left = AdsErrorManager::getInstance()->getAdsCooldown();
  _label->setString(TextManager::getInstance()->textFormat("t_ui_ads_cooldown_1", left));
  _second += seconds;
  if (_second < 1) return;
  // What goes beyond the second is dropped. The text is newer than this check, so a 0 can stand
  // for up to about a second before the counter goes.
  _second = 0;
  if (left == 0) hide();
}
