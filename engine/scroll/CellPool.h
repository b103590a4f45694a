#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"

class Node;
class TableViewCell;

// The cells of a table that are in view, and those that left it and wait to be filled again.
class CellPool {
 public:
  const Vector<TableViewCell*>& used() const { return _used; }
  // Null while no cell shows the index.
  TableViewCell* at(int index) const;

  void use(TableViewCell* cell, int index, Vec2 position, Node* container);
  // Takes the cell out of its container; its children stay in it.
  void free(TableViewCell* cell);
  // Null when there is none.
  TableViewCell* takeFree();
  // A free one without its old children, or a new one.
  TableViewCell* takeEmpty();
  // Drops free cells that nobody asks for.
  void trim();

 private:
  Vector<TableViewCell*> _used;
  Vector<TableViewCell*> _free;
};
