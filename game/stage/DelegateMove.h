#pragma once

enum class E_AREA_MOVE;

// A screen whose tabs and popups can be reached by shortcuts.
class DelegateMove {
 public:
  virtual ~DelegateMove() = default;
  // Does nothing where it can't lead.
  virtual void move(E_AREA_MOVE area) = 0;
};
