/*
 * Shows the chosen text in a box and offers all values in a table that is hidden until the box is
 * tapped; the object is the table's data source and delegate itself. A tap flips _isOpen, while
 * the back key, a touch elsewhere, a choice or disabling the box goes through close. Both ways end
 * in drawComboBox, which brings the list and the arrow in line with the flag.
 */
#include "game/ui/lists/UIComboBox.h"

#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/CText.h"
#include "game/ui/Fonts.h"
#include "game/ui/SingleClick.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"

UIComboBox::UIComboBox() = default;
UIComboBox::~UIComboBox() = default;

UIComboBox* UIComboBox::create(const std::vector<Value>& values, eType type, const std::string& boxPath,
                               const std::string& listPath) {
  return make<UIComboBox>(values, type, boxPath, listPath);
}

bool UIComboBox::init(const std::vector<Value>& values, eType type, const std::string& boxPath,
                      const std::string& listPath) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), Size())) return false;
  setAnchor(0.5f, 0.5f);
  _values = values;
  _type = type;
  // Set before initUi, whose table measures and builds its rows with this font.
  _listFont = fonts::normal;
  Sprite* box = Sprite::create(boxPath);
  // Without a picture there is no label, list or table, so the other methods test these pointers
  // before they use them.
  if (box->hasPicture()) initUi(box, listPath);
  listenToKeys(true);
  return true;
}

bool UIComboBox::onKeyRelease(KeyCode key, Event*) {
  // Reports the key as handled only if there was an open list to close.
  if (key != KeyCode::back || !_isOpen) return false;
  close();
  return true;
}

void UIComboBox::initUi(Sprite* box, const std::string& listPath) {
  setContentSize(box->contentSize());
  auto* button = TovNode::TovMenuItemSprite::create(
      box, nullptr, ui::singleClick([this](Ref* sender) { onClickBox(sender); }));
  ui::put(ui::addMenu(this), button, {width() / 2, height() / 2});
  constexpr float margin = 10;
  const Size textBox(width() - 2 * margin, height());
  _label = ui::put(this, ui::label(" ", {.size = 20, .box = textBox, .wraps = false}), {margin, 0}, {0, 0});
  uiList(listPath);
}

void UIComboBox::uiList(const std::string& path) {
  _list = Sprite::create(path);
  // A list below hangs by its top edge from the box's lower edge, at 0. One above stands with its
  // lower edge on the top of the box, at 40 for a box 40 high.
  const bool isBelow = _type == BELOW;
  _list->setAnchor(0.5f, isBelow ? 1 : 0);
  _list->setPosition(width() / 2, isBelow ? 0 : height());
  _list->setVisible(false);
  add(_list, -1);

  // This listener only watches: began returns false and so doesn't claim the touch. The box is
  // left out because closing here and then flipping the flag in onClickBox would open the list
  // again.
  auto* outside = TouchListener::create();
  outside->began = [this](Touch* touch) {
    // The box closes its list itself.
    if (!_list->covers(touch->location()) && !covers(touch->location())) close();
    return false;
  };
  _list->addTouchListener(outside);

  _table = TableView::create(this, _list->contentSize(), ScrollDirection::vertical, true);
  _table->setDelegate(this);
  _list->add(_table);
}

// --- The box ------------------------------------------------------------------------------------

void UIComboBox::setIconArrow(const std::string& closedPath, const std::string& openPath) {
  _closedArrow = closedPath;
  _openArrow = openPath;
  _arrow = Sprite::create(closedPath);
  ui::put(this, _arrow, {width(), height() / 2}, {1, 0.5f});
  // Makes room for the arrow: a label of 180 with an arrow of 30 shrinks to 150. It starts from
  // the current width, so a second call would take off the arrow's width once more.
  if (_label) _label->setTextAreaSize({_label->width() - _arrow->width(), height()});
}

// The text isn't looked up in the values, so one that is missing from the list is shown just the
// same.
void UIComboBox::setDataSelect(const std::string& text) {
  _selected = text;
  if (_label) _label->setString(text);
}

void UIComboBox::onClickBox(Ref*) {
  if (!_isEnabled) return;
  _isOpen = !_isOpen;
  drawComboBox();
}

// Enabling the box again doesn't reopen a list that was closed by disabling it.
void UIComboBox::setEnable(bool isEnabled) {
  _isEnabled = isEnabled;
  if (!isEnabled) close();
}

void UIComboBox::close() {
  _isOpen = false;
  drawComboBox();
}

void UIComboBox::drawComboBox() {
  if (_list) _list->setVisible(_isOpen);
  if (_arrow) _arrow->setPicture(_isOpen ? _openArrow : _closedArrow);
}

// --- The list -----------------------------------------------------------------------------------

void UIComboBox::addData(const std::string& text) {
  _values.emplace_back(text);
  if (_table) _table->reload();
}

void UIComboBox::setTextListFont(const std::string& fontFile, int size, Rgb color) {
  _listFont = fontFile;
  _listFontSize = size;
  _listColor = color;
  if (_table) _table->reload();
}

int UIComboBox::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_values.size());
}

// All rows are equally high: one line in the list's font plus 13 points. The sample text serves
// only to measure that line.
Size UIComboBox::tableCellSizeForIndex(TableView* table, int) {
  const Label* line = Label::create("TEST", _listFont, static_cast<float>(_listFontSize));
  return {table->width(), line->height() + 13};
}

TableViewCell* UIComboBox::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  // The text box is 10 points narrower than the row and stands in its middle, which leaves 5
  // points on either side.
  const Size size = tableCellSizeForIndex(table, index);
  CText* text = ui::label(_values[index].toText(), {.size = static_cast<float>(_listFontSize),
                                                    .color = _listColor,
                                                    .box = {size.width - 10, size.height},
                                                    .wraps = false,
                                                    .font = _listFont.c_str()});
  ui::put(cell, text, {size.width / 2, size.height / 2});
  return cell;
}

void UIComboBox::tableCellTouched(TableView*, TableViewCell* cell) {
  // A copy, so that the text stays valid if the callback changes the values, for example through
  // addData.
  const std::string chosen = _values[cell->index()].toText();
  setDataSelect(chosen);
  close();
  // Called after the choice is stored and the list closed, so the callback finds the new text in
  // getDataSelect and may set another one.
  if (const auto select = _select) select(chosen);
}
