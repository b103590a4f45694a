#pragma once

#include "engine/nodes/Node.h"

// A row of a TableView; also serves as a plain node outside any table.
class TableViewCell : public Node {
 public:
  static TableViewCell* create();
  bool init() override { return Node::init(); }

  // -1 while it shows no row.
  int index() const { return _index; }
  void setIndex(int index) { _index = index; }

 private:
  int _index = -1;
};
