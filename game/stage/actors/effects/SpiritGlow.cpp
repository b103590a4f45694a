/*
 * Builds the sign of a buff in one go and leaves it to its actions. A burst plays once and removes
 * itself, while sparks and icon wait hidden until the burst is half over and then stay. The buff
 * is only read during init, for its number and colour.
 */
#include "game/stage/actors/effects/SpiritGlow.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"
#include "game/ui/Ui.h"

bool SpiritGlow::init(const InfoWeaponSpiritBuff& buff, Size size) {
  if (!Node::init()) return false;
  setName("SPIRIT_GLOW");
  setTag(buff.getIdx());
  setContentSize(size);
  // The node is placed by its lower right corner.
  setAnchor(1, 0);
  constexpr float headX = 55;

  Particles* sparks = ui::put(this, Particles::create("Assets/Particle/particle_spirit_buff_2.plist"),
                              {headX, height() + 20});
  sparks->setScale(0.5f);
  sparks->style().startColor = buff.getEffectColor();
  sparks->setVisible(false);

  const std::string picture = SafeFormat::fill("Assets/ui/spirit/buf_spirit_%04d.png", buff.getIdx());
  Sprite* icon = ui::put(this, Sprite::create(picture), {headX, height() - 40});
  icon->setScale(0.9f);
  icon->setVisible(false);
  // Bobs up and down by 5, once a second. It starts while the icon is still hidden and runs beside
  // the action that shows it.
  icon->run(action::forever(action::sequence(action::moveBy(0.5f, {0, 5}), action::moveBy(0.5f, {0, -5}))));

  constexpr int burstFrames = 8;
  constexpr float frameSeconds = 0.05f;
  Sprite* burst = ui::put(this, Sprite::create(), icon->position());
  burst->setColor(buff.getEffectColor().rgb());
  // Eight frames of 0.05 seconds last 0.4 seconds.
  burst->run(action::sequence(ui::play("Assets/ui/spirit/buf_spirit_on_1_%d.png", burstFrames, frameSeconds),
                              action::removeSelf()));
  for (Node* sign : std::initializer_list<Node*>{sparks, icon})
    sign->run(action::sequence(action::wait(burstFrames / 2 * frameSeconds), action::show()));
  return true;
}
