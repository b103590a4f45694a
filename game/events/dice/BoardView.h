#pragma once

#include <functional>
#include <vector>

#include "engine/nodes/Node.h"

class InfoBoard;
class Sprite;

// The tiles of a board on their grid, and the token that walks over them.
class BoardView : public Node {
 public:
  struct Token {
    // A path with a place for the numbers 1 to 4: the first picture stands still, the others move.
    const char* pictures;
    float scale;
    float secondsPerStep;
    // Whether it looks to the left on a position; without a rule it never does.
    bool (*isMirroredAt)(int position) = nullptr;
  };

  bool init(Size size, const Token& token);

  // Lays the next tile of the path, with the picture of its reward.
  Node* addTile(const InfoBoard& tile, const std::string& picture);

  // A position outside the board leaves the token where it is.
  void placeToken(int position);
  // Walks on from a position, tile by tile, but no further than the last one.
  void walk(int from, int steps, std::function<void()> arrive);

 private:
  bool hasTile(int position) const { return position >= 0 && position < static_cast<int>(_places.size()); }
  bool isMirroredAt(int position) const { return _look.isMirroredAt && _look.isMirroredAt(position); }

  Token _look{};
  Sprite* _token = nullptr;
  // The middle of each tile, in the order of the path.
  std::vector<Vec2> _places;
};
