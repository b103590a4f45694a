#include "base/Painter.h"
#include "pets/Look.h"

namespace pets {

namespace {

// "pet NAME PIXEL": one frame, with pixels of that size. The line's lists are the look, the motion and the
// frame; a pet with one look has no list for it, and a third word names the motion where no list does.
Pixmap paintFrame(const Order& order) {
  const std::string& pet = order.words.at(0);
  const int pixel = std::stoi(order.words.at(1));
  std::vector<std::string> values = order.values;
  if (order.words.size() > 2) values.insert(values.end() - 1, order.words[2]);
  if (values.size() == 2) values.insert(values.begin(), pet);
  const std::string look = values[0] == pet                  ? "plain"
                           : values[0] == pet + "_evolution" ? "evolved"
                                                             : values[0];
  return Look(pet, look).draw(values[1], std::stoi(values[2]) - 1, order.width / pixel, order.height / pixel);
}

// "peticon NAME LOOK PIXEL": the figure in the picture's middle, or the upper part of one that is too tall.
Pixmap paintIcon(const Order& order) {
  const Pixmap figure = Look(order.words.at(0), order.words.at(1)).portrait();
  const int pixel = std::stoi(order.words.at(2));
  Pixmap icon(order.width / pixel, order.height / pixel);
  // Of a wide one the back is cut off, never the face.
  const int spare = icon.width() - figure.width();
  icon.stamp(figure, spare < 0 ? spare : spare / 2, std::max(0, (icon.height() - figure.height()) / 2));
  return icon;
}

const Painter framePainter("pet", paintFrame);
const Painter iconPainter("peticon", paintIcon);

}  // namespace

}  // namespace pets
