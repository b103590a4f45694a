#pragma once

#include "game/ui/TovMenuItem.h"

namespace TovNode {

// An image button. Its images are its children with the tags 1 to 3.
class TovMenuItemSprite : public TovMenuItem {
 public:
  // Only the normal image is needed.
  static TovMenuItemSprite* create(Node* normal, Node* selected, Callback callback);
  static TovMenuItemSprite* create(Node* normal, Node* selected, Node* disabled, Callback callback);
  bool initWithNormalSprite(Node* normal, Node* selected, Node* disabled, Callback callback);

  // The item takes its size.
  void setNormalImage(Node* image);
  // Shown a tenth larger than it is.
  void setSelectedImage(Node* image);
  void setDisabledImage(Node* image);

  void setEnabled(bool enabled) override;
  void selected() override;
  void unselected() override;
  // Shows the disabled image on a disabled item, else the normal one.
  virtual void updateImagesVisibility();

 private:
  void setImage(RefPtr<Node>& place, Node* image, int tag);
  void showOnly(const Node* image);

  RefPtr<Node> _normalImage, _selectedImage, _disabledImage;
};

}  // namespace TovNode
