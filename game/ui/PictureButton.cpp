/*
 * Creates buttons from picture paths and exchanges their pictures later.
 */
#include "game/ui/PictureButton.h"

#include "engine/nodes/Sprite.h"

using TovNode::TovMenuItemSprite;

TovMenuItemSprite* ui::swellingButton(const std::string& picture, MenuItem::Callback callback,
                                      const std::string& disabledPicture) {
  // Null stands for having no picture of its own for the disabled state.
  Sprite* disabled = disabledPicture.empty() ? nullptr : Sprite::create(disabledPicture);
  return TovMenuItemSprite::create(Sprite::create(picture), Sprite::create(picture), disabled,
                                   std::move(callback));
}

void ui::setButtonPicture(TovMenuItemSprite* button, std::string_view picture) {
  constexpr int normalTag = 1, selectedTag = 2;
  const auto* normal = button->find<Sprite>(normalTag);
  // Returns before any sprite is created, so callers may repeat the same picture often.
  if (normal && normal->picture() == picture) return;

  const std::string path(picture);
  button->setNormalImage(Sprite::create(path));
  // A button without a pressed picture does not gain one here.
  if (button->find(selectedTag)) button->setSelectedImage(Sprite::create(path));
}
