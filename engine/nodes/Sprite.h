#pragma once

#include "engine/nodes/Node.h"

class Texture;

// A picture. Its size is the picture's, in points = pixels. A missing file gives an empty sprite of
// size (0, 0).
class Sprite : public Node {
 public:
  Sprite();
  ~Sprite() override;

  static Sprite* create(const std::string& path = "");
  static Sprite* create(Texture* texture);
  bool init() override;
  virtual bool init(const std::string& path);

  // The size follows; place, anchor, scale, tint, children and actions stay.
  virtual void setPicture(const std::string& path);
  virtual void setTexture(Texture* texture);
  bool hasPicture() const;
  // The path that was set last, also when no such file exists.
  const std::string& picture() const { return _path; }
  Texture* texture() const;

  // Shows only a part of the picture, in pixels from its top left corner; the size follows.
  void setPart(Rect pixels);
  const Rect& part() const { return _part; }

  // Light is added to what lies below.
  void setAdditive(bool on) { _additive = on; }
  bool isAdditive() const { return _additive; }

  void draw(Canvas& canvas) override;

 private:
  RefPtr<Texture> _texture;
  std::string _path;
  Rect _part;
  bool _additive = false;
};
