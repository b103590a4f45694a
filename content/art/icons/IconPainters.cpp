#include "base/Painter.h"
#include "icons/Icon.h"
#include "monsters/Sculptor.h"

namespace {

// The order's words name the cast and the side of the square that it is modelled in; its list names the role.
// Numbers beyond the cast begin it again.
Pixmap paintIconOfCast(const Order& order) {
  const auto role = [&](int number) { return order.words.at(0) + " " + std::to_string(number); };
  const auto& roles = monsters::Bestiary::loaded().roles;
  int count = 1;
  while (roles.contains(role(count + 1))) ++count;
  const int size = std::stoi(order.words.at(1));
  Pixmap picture(size, size);
  picture.stamp(modelIcon(roles.at(role((order.number(0) - 1) % count + 1)), size), 0, 0);
  return picture;
}

const Painter icons("icons", paintIconOfCast);

}  // namespace
