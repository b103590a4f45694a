#pragma once

#include "monsters/Bestiary.h"
#include "monsters/Clay.h"

namespace monsters {

// Makes the picture of one role of a cast by following the strokes of its figure and its gear.
class Sculptor {
 public:
  // Throws std::runtime_error for a role, colour or piece of gear that the bestiary lacks.
  Sculptor(const std::string& role, int width, int height);
  // The same for a figure's name with its colours and gear.
  Sculptor(const Words& words, int width, int height);

  // The figure with its outline, standing on that pixel. It shrinks if its gear would be cut off.
  Pixmap sculpt(int x, int y);
  // The same for a figure that floats, with its origin at that pixel and that many pixels to a unit.
  Pixmap sculptAround(int x, int y, float scale);

 private:
  // Where a figure's own origin lies in the picture, and how large it is there.
  struct Frame {
    float x = 0, y = 0, scale = 1;
    // -1 mirrors it.
    float side = 1;
    // Clockwise, in radians.
    float turn = 0;

    Knot place(float right, float up, float radius = 0) const;
  };

  // Models the figure, smaller and smaller until its outline has room.
  void fit(Frame frame);
  Pixmap finish() const;
  void dress(const std::string& word);
  void put(const std::string& name, Frame frame);
  void model(const std::vector<Words>& strokes, Frame frame);
  static void shape(Relief& relief, const std::string& form, const std::vector<float>& numbers, Frame frame);

  Clay _clay;
  std::string _figure;
  float _size = 1;
  Palette _palette;
  // The name of the gear in each slot.
  std::map<std::string, std::string> _gear;
};

}  // namespace monsters
