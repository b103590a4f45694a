#pragma once

#include <string>
#include <vector>

#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"
#include "game/core/SafeFormat.h"

class Sprite;
namespace TovNode {
class TovMenuItemSprite;
}

// A console on the screen, for developers: a handle at the left edge opens the list of what was logged, and
// drags it to the wanted height. A screen that wants one adds it to its scene:
//
//   UtilsScene::getRunningScene()->add(UILog::create(), UILog::consoleTag, UILog::consoleTag);
class UILog : public ColorLayer, public TableViewDataSource, public TableViewDelegate {
 public:
  static constexpr int consoleTag = 1006;

  static UILog* create() { return make<UILog>(); }
  bool init() override;
  using ColorLayer::init;

  // Writes to the system log, and to the console when the running scene has one. Only on the engine's thread.
  static void log(const std::string& text);
  // Logs a text that is formatted as by printf.
  template <class... Values>
  static void log(const char* format, const Values&... values) {
    log(SafeFormat::fill(format, values...));
  }

  // Redraws the list after a change of the lines.
  void refresh();

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void uiDefaultButton();
  void uiDefaultList();
  void uiDrawScreen();
  void uiDrawList();
  TovNode::TovMenuItemSprite* addButton(Node* menu, const std::string& text, void (UILog::*click)());
  void moveHandle(float distance);
  void onClickHandle();
  void onClickClear();
  void onClickAutoScroll();
  Size panelSize() const;

  // They outlive the consoles. The heights are those of the rows, 0 until one was shown.
  static std::vector<std::string> _listLog;
  static std::vector<long long> _listLogTime;
  static std::vector<float> _listLogHeight;

  bool _isOpen = false;
  bool _isDragged = false;
  bool _isAutoScroll = true;
  // The lines that have come since the list was last drawn.
  int _newLines = 0;

  Sprite* _handle = nullptr;
  ColorLayer* _panel = nullptr;
  TovNode::TovMenuItemSprite* _clearButton = nullptr;
  TovNode::TovMenuItemSprite* _autoScrollButton = nullptr;
  TableView* _table = nullptr;
};
