/*
 * Gives a page its scrolling table and the arrow below it. uiList has to run before drawList,
 * because it creates the table whose offset drawList saves and restores around the reload.
 */
#include "game/pets/popup/LayerPetList.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

void LayerPetList::uiList(float top) {
  constexpr float hintRoom = 50;
  _table = TableView::create(this, {width(), top - hintRoom}, ScrollDirection::vertical, true);
  ui::put(this, _table, {0, hintRoom})->setDelegate(this);
  _scrollHint =
      ui::put(this, Sprite::create("Assets/ui_common/btn_down_s.png"), {width() / 2, 10}, {0.5f, 0});
  scrollViewDidScroll(_table);
}

void LayerPetList::drawList() {
  const Vec2 offset = _table->offset();
  _table->reload();
  _table->setOffset(offset);
}

void LayerPetList::scrollViewDidScroll(ScrollView* view) {
  // The offset is negative while rows lie below the view. At -60, hidden is 60 and a drag gives
  // the arrow an opacity of 120.
  const float hidden = -view->offset().y;
  _scrollHint->setVisible(view->isDragging() || hidden > 0);
  _scrollHint->setOpacity(view->isDragging() ? static_cast<uint8_t>(std::clamp(2 * hidden, 0.f, 255.f))
                                             : 255);
}
