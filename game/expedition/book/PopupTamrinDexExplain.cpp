/*
 * Shows a fixed sequence of texts and pictures as one scrolling column. init makes the column as
 * wide as the view, and the column's height follows from what is in it.
 */
#include "game/expedition/book/PopupTamrinDexExplain.h"

#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "game/ui/Ui.h"

namespace {

// Keys of texts, and paths of pictures with a place for the language.
constexpr std::string_view entries[] = {
    "t_ui_tamrindex_explain_1",
    "Assets/ui/tamrindex/explain_1_%s.png",
    "t_ui_tamrindex_explain_2",
    "Assets/ui/tamrindex/explain_2_%s.png",
    "t_ui_tamrindex_explain_3",
    "t_ui_tamrindex_explain_4",
    "Assets/ui/tamrindex/explain_3_%s.png",
    "t_ui_tamrindex_explain_5",
};

// The ending decides the kind: a path to a .png becomes the picture for the player's language, and
// anything else is taken as the key of a text.
Node* createEntry(const std::string& entry, float width) {
  if (entry.ends_with(".png")) return Sprite::create(TextManager::getInstance()->getLangFileName(entry));
  CText* text = ui::label(ui::text(entry), {.size = 28, .horizontal = Align::start});
  text->setTextAreaSize({width, 0});
  return text;
}

// As high as its entries need.
Node* createColumn(float width) {
  constexpr float gap = 20;
  Node* column = Node::create();
  float height = 0;
  // Heights grow upwards from 0, so the entries are placed from the last to the first, which ends
  // up on top.
  for (auto entry = std::rbegin(entries); entry != std::rend(entries); ++entry)
    height +=
        ui::put(column, createEntry(std::string(*entry), width), {width / 2, height}, {0.5f, 0})->height() +
        gap;
  // Takes off the gap added after the topmost entry: heights of 100 and 50 add up to 190, and the
  // column is 170 high.
  column->setContentSize({width, height - gap});
  return column;
}

}  // namespace

bool PopupTamrinDexExplain::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({width(), 1227});
  addTitle(ui::text("t_ui_tamrindex_explain_title"), 36);
  addCloseButton();
  const Size view(0.9f * width(), 0.86f * _frame->height());
  ScrollView* scroll = ScrollView::create(view, createColumn(view.width));
  scroll->setDirection(ScrollDirection::vertical);
  scroll->setOffset(scroll->lowestOffset());
  ui::put(_frame, scroll, {(width() - view.width) / 2, 0.05f * _frame->height()});
  return true;
}
