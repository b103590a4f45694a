#include "base/Painter.h"

#include <map>
#include <stdexcept>

namespace {

std::map<std::string, Painter::Paint>& painters() {
  static std::map<std::string, Painter::Paint> all;
  return all;
}

}  // namespace

Painter::Painter(const char* name, Paint paint) {
  painters()[name] = paint;
}

Pixmap Painter::paint(const std::string& name, const Order& order) {
  const auto painter = painters().find(name);
  if (painter == painters().end()) throw std::runtime_error("there is no painter " + name);
  const Pixmap picture = painter->second(order);
  const int times = order.width / std::max(picture.width(), 1);
  if (picture.width() * times != order.width || picture.height() * times != order.height)
    throw std::runtime_error(name + " has painted another size than the line asks for");
  return picture.enlarged(times);
}
