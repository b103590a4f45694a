/*
 * Draws a node into a picture file and reads that back, so tests can check its pixels.
 */
#include "tests/support/DrawingTest.h"

#include "engine/files/Files.h"
#include "engine/nodes/Snapshot.h"

Pixels DrawingTest::drawn(Node* node, Size size) const {
  Snapshot::create(node, size)->save("drawn.png", nullptr);
  return readPicture(Files::fullPath("drawn.png"));
}

Rgba DrawingTest::drawn(Node* node, Size size, int x, int y) const {
  const Pixels picture = drawn(node, size);
  // Rows count from the top: in a picture 100 high, y 0 is row 99.
  const uint8_t* pixel = picture.row(picture.height - 1 - y) + 4 * x;
  return {pixel[0], pixel[1], pixel[2], pixel[3]};
}
