/*
 * Makes a row node whose index stays -1 until setIndex is called.
 */
#include "engine/scroll/TableViewCell.h"

TableViewCell* TableViewCell::create() {
  return make<TableViewCell>();
}
