/*
 * Keeps up to three images as children of a button and shows one at a time. The setters pass
 * through setImage, which swaps the child and then lets updateImagesVisibility choose again;
 * enabling and letting go do the same, while selected shows the pressed image directly. The normal
 * image gives the button its size, and stands in where another image is missing.
 */
#include "game/ui/TovMenuItemSprite.h"

namespace TovNode {

namespace {
constexpr int normalTag = 1, selectedTag = 2, disabledTag = 3;
constexpr float selectedScale = 1.1f;
}  // namespace

TovMenuItemSprite* TovMenuItemSprite::create(Node* normal, Node* selected, Callback callback) {
  return create(normal, selected, nullptr, std::move(callback));
}

TovMenuItemSprite* TovMenuItemSprite::create(Node* normal, Node* selected, Node* disabled,
                                             Callback callback) {
  return makeWith<TovMenuItemSprite>([&](TovMenuItemSprite* item) {
    return item->initWithNormalSprite(normal, selected, disabled, std::move(callback));
  });
}

bool TovMenuItemSprite::initWithNormalSprite(Node* normal, Node* selected, Node* disabled,
                                             Callback callback) {
  if (!TovMenuItem::init(std::move(callback))) return false;
  setNormalImage(normal);
  setSelectedImage(selected);
  setDisabledImage(disabled);
  // Replaces the size that setNormalImage has set by that of the image's bounding box.
  if (normal) setContentSize(normal->boundingBox().size());
  setCascadesColor(true);
  setCascadesOpacity(true);
  return true;
}

// --- Images -------------------------------------------------------------------------------------

void TovMenuItemSprite::setNormalImage(Node* image) {
  if (image == _normalImage) return;
  setImage(_normalImage, image, normalTag);
  if (!image) return;
  image->setAnchor(0, 0);
  setContentSize(image->contentSize());
}

void TovMenuItemSprite::setSelectedImage(Node* image) {
  // One node can't be the child for two states; without a selected image the normal one is shown
  // anyway.
  if (image && image == _normalImage) return;
  setImage(_selectedImage, image, selectedTag);
  if (!image) return;
  image->setAnchor(0.5f, 0.5f);
  image->setScale(selectedScale);
  // Centred on its unscaled size, an image 100 wide reaches from -5 to 105, so it grows evenly on
  // all sides.
  image->setPosition(image->width() / 2, image->height() / 2);
}

void TovMenuItemSprite::setDisabledImage(Node* image) {
  if (image && image == _normalImage) return;
  setImage(_disabledImage, image, disabledTag);
  if (image) image->setAnchor(0, 0);
}

void TovMenuItemSprite::setImage(RefPtr<Node>& place, Node* image, int tag) {
  if (image == place) return;
  // Holds the old image until it has been replaced, as place no longer does.
  const RefPtr<Node> old = std::exchange(place, image);
  if (image) image->setTag(tag);
  // Texts on the button stay in front of the new image.
  if (old && image) {
    replace(old, image);
  } else if (image) {
    add(image, 0);
  } else {
    // Here image is null and old isn't, as equal ones have returned above.
    remove(old);
  }
  updateImagesVisibility();
}

void TovMenuItemSprite::updateImagesVisibility() {
  showOnly(!isEnabled() && _disabledImage ? _disabledImage : _normalImage);
}

void TovMenuItemSprite::showOnly(const Node* shown) {
  for (Node* image : {_normalImage.get(), _selectedImage.get(), _disabledImage.get()}) {
    if (image) image->setVisible(image == shown);
  }
}

// --- Pressing -----------------------------------------------------------------------------------

void TovMenuItemSprite::setEnabled(bool enabled) {
  if (enabled == isEnabled()) return;
  // Comes first, as updateImagesVisibility asks isEnabled().
  TovMenuItem::setEnabled(enabled);
  updateImagesVisibility();
}

void TovMenuItemSprite::selected() {
  TovMenuItem::selected();
  showOnly(_selectedImage ? _selectedImage : _normalImage);
}

void TovMenuItemSprite::unselected() {
  TovMenuItem::unselected();
  updateImagesVisibility();
}

}  // namespace TovNode
