#include "game/stage/overlays/FightCover.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"

bool FightCover::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  setCascadesOpacity(true);
  return true;
}

Sprite* FightCover::addFilm(const std::string& pictures, int frames) {
  const std::vector<std::string> files = numberedPictures(pictures, 1, frames);
  Animation* animation = Animation::create(files, 0.1f);
  animation->setPixelated(true);
  Sprite* film = ui::put(this, Sprite::create(files.front()), {width() / 2, 0}, {0.5f, 0});
  if (film->hasPicture()) film->setScale(std::max(width() / film->width(), height() / film->height()));
  film->run(action::forever(action::animate(animation)));
  return film;
}
