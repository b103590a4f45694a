/*
 * Shows damage as short-lived numbers from a fixed ring of labels. They are all created hidden at
 * the start; each hit takes the next one, dresses it in the attacker's style and runs an action
 * that hides it again. When the ring comes round, the oldest label is reused even if it can still
 * be seen.
 */
#include "game/stage/actors/effects/DamageNumbers.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "game/core/TovUtils.h"
#include "game/player/Attackers.h"
#include "game/ui/Fonts.h"

namespace {

struct Style {
  Vec2 place{};
  Rgb color{};
  float size = 36;
  // A row that gives one size uses it for critical hits too: the gavel has 60 for both.
  float criticalSize = size;
  // How long a number stands that is no critical one.
  float seconds = 0.2f;
};

// Each attacker has a style. The hero's height differs between the worlds. Most stand above the swings.
constexpr Style styles[] = {
    {{0, 0}, {255, 204, 65}, 36, 52},        // hero
    {{160, 160}, {190, 180, 210}, 28, 32},   // shadow
    {{0, 210}, {144, 255, 0}, 60},           // gavel
    {{0, 30}, Rgb::white, 36, 48},           // chick
    {{0, 40}, Rgb::white, 36, 48},           // chick's strike
    {{0, 265}, {255, 140, 40}, 56},          // dragon
    {{0, 265}, {219, 153, 255}, 56, 56, 1},  // ninja
    {{0, 140}, Rgb::white, 48},              // penguin
    {{0, 50}, Rgb::red, 48, 48, 1},          // hedgehog
    {{0, 200}, Rgb::red, 56},                // flash
};
constexpr Style deathBlowStyle{{0, 100}, {50, 255, 150}, 60};
constexpr Rgb heroCriticalColor{255, 72, 72};

// An attacker outside the table gets the default style. For the hero a death blow goes before a
// critical hit, so a blow that is both keeps the death blow's colour.
Style styleOf(E_CHARACTER who, bool critical, bool deathBlow) {
  if (who < 0 || who >= static_cast<int>(std::size(styles))) return {};
  if (who == attacker::hero && deathBlow) return deathBlowStyle;
  Style style = styles[who];
  if (who == attacker::hero && critical) style.color = heroCriticalColor;
  return style;
}

}  // namespace

Label* createNumberLabel() {
  Label* label = Label::createWithBitmapFont("", fonts::number);
  label->setAnchor(0.5f, 0.5f);
  return label;
}

float numberScale(float size) {
  constexpr float fontSize = 28;
  // The font is drawn at 28, so a size of 56 needs a scale of 2.
  return size / fontSize;
}

bool DamageNumbers::init(float heroY) {
  if (!Node::init()) return false;
  _heroY = heroY;
  for (Label*& label : _labels) {
    label = createNumberLabel();
    label->setAnchor(0.5f, 0);
    label->setVisible(false);
    add(label);
  }
  return true;
}

void DamageNumbers::show(E_CHARACTER who, const std::string& damage, bool critical, bool deathBlow, float x) {
  // Returns before a label is taken, so hits without damage don't use up the ring.
  if (damage == "0") return;
  Label* label = _labels[_next];
  _next = (_next + 1) % _labels.size();

  const Style style = styleOf(who, critical, deathBlow);
  label->setText(TovUtils::convertNumberToShort(damage) + (critical ? "!" : ""));
  // Only the hero's height is added here; the others have theirs in the table.
  label->setPosition(style.place + Vec2(x, who == attacker::hero ? _heroY : 0));
  label->setColor(style.color);
  label->setScale(numberScale(critical ? style.criticalSize : style.size));
  label->setOpacity(255);
  label->setVisible(true);
  // A reused label may still be running its old fade, which would hide the new number.
  label->stopActions();
  // A critical number rises for 0.25 seconds whatever the style says; the style's seconds hold for
  // plain hits.
  TimedAction* stay = critical ? action::moveBy(0.25f, {0, 50}) : action::wait(style.seconds);
  label->run(action::easeIn(action::sequence(stay, action::fadeOut(0.1f), action::hide()), 0.5f));
}
