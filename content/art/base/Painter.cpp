/*
 * Keeps painting functions by name in one unlocked table: Painter objects fill it as they are
 * constructed, which has to be over before several threads look names up through folder() and
 * paint().
 */
#include "base/Painter.h"

#include <map>
#include <stdexcept>
#include <string_view>

namespace {

struct Entry {
  Painter::Paint paint = nullptr;
  std::string folder;
};

// Built on first use, so painters constructed at start-up find it in whatever order they run.
std::map<std::string, Entry>& painters() {
  static std::map<std::string, Entry> all;
  return all;
}

const Entry& entryOf(const std::string& name) {
  const auto painter = painters().find(name);
  if (painter == painters().end()) throw std::runtime_error("there is no painter " + name);
  return painter->second;
}

}  // namespace

Painter::Painter(const char* name, Paint paint, const char* sourceFile) {
  constexpr std::string_view art = "content/art/";
  std::string_view below = sourceFile;
  below.remove_prefix(below.rfind(art) + art.size());
  painters()[name] = {paint, std::string(below.substr(0, below.find('/')))};
}

const std::string& Painter::folder(const std::string& name) {
  return entryOf(name).folder;
}

Pixmap Painter::paint(const std::string& name, const Order& order) {
  const Pixmap picture = entryOf(name).paint(order);
  // For an order 58 wide, a picture 29 wide gives 2 and fits; one 20 wide also gives 2, but 40
  // isn't 58 and it throws. max() prevents a division by zero.
  const int times = order.width / std::max(picture.width(), 1);
  if (picture.width() * times != order.width || picture.height() * times != order.height)
    throw std::runtime_error(name + " has painted another size than the line asks for");
  return picture.enlarged(times);
}
