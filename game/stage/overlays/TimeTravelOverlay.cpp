#include "game/stage/overlays/TimeTravelOverlay.h"

#include <cmath>

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"
#include "game/ui/actions/NumberFromTo.h"

bool TimeTravelOverlay::init(Size size, int jumpedSeconds) {
  if (!FightCover::init(size)) return false;
  setName("TIME_JUMP");
  constexpr int frontZ = 10;
  Sprite* runner = addFilm("Assets/ui/fever/fx_time_jump_1_%02d.png", 30);
  runner->setZ(frontZ);
  // In a wide window he would grow into the clock; the strips alone have to fill the width.
  if (runner->hasPicture()) runner->setScale(height() / runner->height());
  for (Sprite*& strip : _strips)
    strip =
        ui::put(this, ui::pixelArt("Assets/ui/fever/fx_time_jump_2_01.png", runner->scale()), {0, 0}, {0, 0});
  update(0);
  startUpdate();

  CText* clock =
      ui::label(TovUtils::convertNumberToTime(jumpedSeconds, false), {.size = 100, .font = fonts::pixel});
  ui::put(this, clock, {width() / 2, height() / 2 + 80})->setZ(frontZ);
  clock->run(NumberFromTo::create(duration, jumpedSeconds, 0, NumberFromTo::E_TYPE::MINUTES_SECONDS));
  return true;
}

void TimeTravelOverlay::update(float seconds) {
  constexpr float pointsPerSecond = 2000;
  const float length = _strips[0]->boundingBox().width;
  if (length <= 0) return;
  // Both look alike, so the left one can simply start again.
  const float x = std::fmod(_strips[0]->position().x - seconds * pointsPerSecond, length);
  _strips[0]->setX(x);
  _strips[1]->setX(x + length);
}
