#pragma once

#include "engine/nodes/Node.h"

class Texture;

// A picture whose middle stretches while its edges keep their size.
//
// The middle is x, y, width, height in the picture's pixels from its top left corner. An empty one is
// the middle third each way; what reaches past the picture is cut.
class NineSlice : public Node {
 public:
  NineSlice();
  ~NineSlice() override;

  static NineSlice* create(const std::string& path = "", Rect middle = {}, Size size = {});
  // The same margin on every side.
  static NineSlice* createWithMargin(const std::string& path, float margin, Size size = {});
  bool init() override;
  virtual bool init(const std::string& path, Rect middle, Size size);

  // Keeps a size that was set; without one the size is the picture's.
  void setPicture(const std::string& path, Rect middle = {});
  // Keeps the middle and the path.
  void setTexture(Texture* texture);
  bool hasPicture() const;
  const std::string& picture() const { return _path; }
  Size pictureSize() const;

  void setContentSize(const Size& size) override;
  void draw(Canvas& canvas) override;

 private:
  RefPtr<Texture> _texture;
  std::string _path;
  Rect _middle;
  bool _sizeSet = false;
};
