#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

// A rectangle of cells with hard edges, counted from the top left. What falls outside is cut off, and reads
// as the empty cell.
template <class Cell>
class Plane {
 public:
  Plane(int width, int height)
      : _width(width), _height(height), _cells(static_cast<size_t>(width) * height) {}

  int width() const { return _width; }
  int height() const { return _height; }
  bool contains(int x, int y) const { return x >= 0 && y >= 0 && x < _width && y < _height; }
  Cell at(int x, int y) const { return contains(x, y) ? _cells[y * _width + x] : Cell(); }
  void set(int x, int y, Cell cell) {
    if (contains(x, y)) _cells[y * _width + x] = cell;
  }

  void box(int left, int top, int width, int height, Cell cell) {
    for (int y = top; y < top + height; ++y) {
      for (int x = left; x < left + width; ++x) set(x, y, cell);
    }
  }

  // The middle of a cell lies at its numbers.
  void ellipse(float middleX, float middleY, float radiusX, float radiusY, Cell cell) {
    // Without this margin a single cell would stick out at each of the four ends.
    constexpr float rim = 0.4f;
    for (int y = static_cast<int>(middleY - radiusY); y <= middleY + radiusY; ++y) {
      for (int x = static_cast<int>(middleX - radiusX); x <= middleX + radiusX; ++x) {
        if (std::hypot((x - middleX) / (radiusX + rim), (y - middleY) / (radiusY + rim)) <= 1)
          set(x, y, cell);
      }
    }
  }

  // One cell wide, both ends included.
  void line(int fromX, int fromY, int toX, int toY, Cell cell) {
    const int steps = std::max({std::abs(toX - fromX), std::abs(toY - fromY), 1});
    for (int i = 0; i <= steps; ++i) {
      const float share = static_cast<float>(i) / steps;
      set(fromX + std::lround((toX - fromX) * share), fromY + std::lround((toY - fromY) * share), cell);
    }
  }

 private:
  int _width;
  int _height;
  std::vector<Cell> _cells;
};
