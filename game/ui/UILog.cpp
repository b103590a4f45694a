/*
 * Keeps the game's log lines while the running scene has a console, and shows them in a panel
 * under a handle. log adds a line to three parallel lists and refreshes the console: uiDrawScreen
 * lays out the panel and its buttons, and uiDrawList reloads the table, which then asks back for
 * the number, heights and cells of the lines. A click on the handle opens or closes the panel, and
 * a drag changes its height.
 */
#include "game/ui/UILog.h"

#include "engine/app/Engine.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/CText.h"
#include "game/ui/Fonts.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"

using TovNode::TovMenu;
using TovNode::TovMenuItemSprite;

namespace {

constexpr size_t mostLines = 1000;
constexpr int linesToDrop = 100;
constexpr float fontSize = 20;
constexpr float timeWidth = 100;
// The handle keeps this far from the top and the bottom of the screen.
constexpr float smallestDistance = 100;
constexpr Size buttonSize{100, 50};

Node* buttonPicture(bool isOn) {
  const char* path = isOn ? "Assets/ui_common/btn_1_1_on.png" : "Assets/ui_common/btn_1_off.png";
  return NineSlice::create(path, {33, 33, 2, 2}, buttonSize);
}

// Wraps at the width.
Label* lineOf(const std::string& text, float width) {
  Label* label = Label::create(text, fonts::normal, fontSize);
  label->setBox({width, 0});
  return label;
}

}  // namespace

// One index means the same line in all three, so they grow, shrink and are cleared together. They
// are static and outlive a console.
std::vector<std::string> UILog::_listLog;
std::vector<long long> UILog::_listLogTime;
std::vector<float> UILog::_listLogHeight;

void UILog::log(const std::string& text) {
  Engine::log("game", text);
  Scene* scene = UtilsScene::getRunningScene();
  auto* console = scene ? scene->find<UILog>(consoleTag) : nullptr;
  if (!console) return;
  _listLog.push_back(text);
  _listLogTime.push_back(UtilsDate::getTime());
  // 0 stands for a height that is measured when the table first asks.
  _listLogHeight.push_back(0);
  // At 1001 lines the oldest 100 go, leaving 901, so that the lists aren't shifted for each
  // further line.
  if (_listLog.size() > mostLines) {
    _listLog.erase(_listLog.begin(), _listLog.begin() + linesToDrop);
    _listLogTime.erase(_listLogTime.begin(), _listLogTime.begin() + linesToDrop);
    _listLogHeight.erase(_listLogHeight.begin(), _listLogHeight.begin() + linesToDrop);
  }
  // Goes on counting while the panel is closed, as uiDrawList then returns before it sets this to
  // 0.
  ++console->_newLines;
  console->refresh();
}

bool UILog::init() {
  if (!ColorLayer::init()) return false;
  uiDefaultButton();
  uiDefaultList();
  return true;
}

void UILog::refresh() {
  uiDrawScreen();
  uiDrawList();
}

// --- Handle -------------------------------------------------------------------------------------

void UILog::uiDefaultButton() {
  _handle = Sprite::create("Assets/ui_common/plus_1.png");
  ui::put(this, _handle, {0, height() - smallestDistance}, {0, 1});

  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) {
    _isDragged = false;
    return _handle->covers(touch->location());
  };
  listener->moved = [this](Touch* touch) { moveHandle(touch->delta().y); };
  listener->ended = [this](Touch*) { onClickHandle(); };
  // Gives the table its new size and shows it again after a broken off drag, if the panel is open.
  listener->cancelled = [this](Touch*) { refresh(); };
  _handle->addTouchListener(listener);
}

void UILog::moveHandle(float distance) {
  _isDragged = true;
  const float y = _handle->position().y + distance;
  _handle->setY(std::clamp(y, smallestDistance, height() - smallestDistance));
  uiDrawScreen();
  // The table keeps its old size until the drag ends, and is hidden meanwhile.
  _table->setVisible(false);
}

void UILog::onClickHandle() {
  if (!_isDragged) {
    _isOpen = !_isOpen;
    refresh();
  } else if (_isOpen) {
    const Vec2 offset = _table->offset();
    _table->setViewSize(panelSize());
    _table->setOffset(offset);
    _table->setVisible(true);
  }
}

// --- Panel --------------------------------------------------------------------------------------

void UILog::uiDefaultList() {
  _panel = ColorLayer::create(Rgba(Rgb::black, 150));
  _panel->setAnchor(0, 0);
  _panel->setPosition(0, 0);
  _panel->setVisible(false);
  add(_panel);

  TovMenu* menu = ui::addMenu(_panel);
  _clearButton = addButton(menu, "CLEAR", &UILog::onClickClear);
  _autoScrollButton = addButton(menu, "Auto Scroll", &UILog::onClickAutoScroll);

  _table = TableView::create(this, {width(), 0}, ScrollDirection::vertical, true);
  _table->setDelegate(this);
  _panel->add(_table);
}

TovMenuItemSprite* UILog::addButton(Node* menu, const std::string& text, void (UILog::*click)()) {
  auto* button =
      TovMenuItemSprite::create(buttonPicture(true), nullptr, [this, click](Ref*) { (this->*click)(); });
  ui::put(button, ui::label(text, {.size = fontSize, .box = buttonSize + Size(-10, -10)}),
          {buttonSize.width / 2, buttonSize.height / 2});
  // Placed by its bottom right corner, so it stands on the panel's upper edge.
  button->setAnchor(1, 0);
  menu->add(button);
  return button;
}

void UILog::onClickClear() {
  _listLog.clear();
  _listLogTime.clear();
  _listLogHeight.clear();
  uiDrawList();
}

void UILog::onClickAutoScroll() {
  _isAutoScroll = !_isAutoScroll;
  _autoScrollButton->setNormalImage(buttonPicture(_isAutoScroll));
}

Size UILog::panelSize() const {
  // The handle is anchored at its top, so this is its lower edge: at 700 and 60 high, the panel is
  // 640 high.
  return {width(), _handle->position().y - _handle->height()};
}

void UILog::uiDrawScreen() {
  _panel->setVisible(_isOpen);
  _panel->setContentSize(panelSize());
  _clearButton->setPosition(_panel->width(), _panel->height());
  _autoScrollButton->setPosition(_panel->width() - buttonSize.width, _panel->height());
}

void UILog::uiDrawList() {
  if (!_isOpen) return;
  // Read before the new size and the reload, so that the list can be put back where it was.
  const Vec2 offset = _table->offset();
  _table->setViewSize(panelSize());
  _table->reload();
  _table->setVisible(true);

  // New lines come in below, so the others stay where they are when the content goes down by that much.
  float added = 0;
  const int lines = numberOfCellsInTableView(_table);
  // More lines can have come in than are left after dropping or clearing, hence the 0.
  for (int i = std::max(0, lines - _newLines); i < lines; ++i)
    added += tableCellSizeForIndex(_table, i).height;
  _newLines = 0;
  // Auto scroll goes to offset 0, the newest line. Otherwise two new lines of 40 turn -200 into
  // -280.
  _table->setOffset(_isAutoScroll ? Vec2() : offset - Vec2(0, added));
}

// --- Lines --------------------------------------------------------------------------------------

int UILog::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_listLog.size());
}

Size UILog::tableCellSizeForIndex(TableView* table, int index) {
  float& height = _listLogHeight[index];
  // A measured height is at least 40, so 0 is never a result and each line is measured once.
  if (height == 0)
    height = std::max(lineOf(_listLog[index], table->width() - timeWidth)->height(), 30.0f) + 10;
  return {table->width(), height};
}

TableViewCell* UILog::tableCellAtIndex(TableView* table, int index) {
  // Another console may have cleared the lines.
  if (index >= numberOfCellsInTableView(table)) return nullptr;
  TableViewCell* cell = table->takeEmptyCell();
  const float height = tableCellSizeForIndex(table, index).height;

  Label* time =
      Label::create(UtilsDate::getTimeString(_listLogTime[index], UtilsDate::TIME), fonts::normal, fontSize);
  ui::put(cell, time, {0, height}, {0, 1});
  // Has to wrap at the same width as in tableCellSizeForIndex, or it wouldn't fit the height
  // measured there.
  ui::put(cell, lineOf(_listLog[index], table->width() - timeWidth), {timeWidth, height}, {0, 1});
  return cell;
}
