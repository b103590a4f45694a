/*
 * Sets up a cover of the fight's size whose opacity passes on to its children, and lays looping
 * films over it.
 */
#include "game/stage/overlays/FightCover.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"

bool FightCover::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  setCascadesOpacity(true);
  return true;
}

Sprite* FightCover::addFilm(const std::string& pictures, int frames) {
  Sprite* film = ui::put(this, Sprite::create(SafeFormat::fill(pictures, 1)), {width() / 2, 0}, {0.5f, 0});
  // The larger ratio wins: a 100 by 50 picture over 300 by 200 is scaled by 4, not 3, and sticks
  // out sideways.
  if (film->hasPicture()) film->setScale(std::max(width() / film->width(), height() / film->height()));
  film->run(action::forever(playPixelArt(pictures, 1, frames)));
  return film;
}
