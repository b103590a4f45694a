#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Value.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/scroll/TableView.h"

class CText;
class Sprite;

// A box that shows the chosen value, and a list of all values that opens when the box is tapped:
//
//   auto* box = UIComboBox::create({"1", "2", "3"}, UIComboBox::BELOW, boxPicture, listPicture);
//   box->setDataSelect("3");
//   box->setCallbackSelect([this](const std::string& grade) { setGrade(grade); });
//
// The open list covers what the box's parent has added before the box.
class UIComboBox : public ColorLayer, public TableViewDataSource, public TableViewDelegate {
 public:
  // Where the list opens.
  enum eType : int { ABOVE = 10, BELOW = 20 };

  UIComboBox();
  ~UIComboBox() override;

  // The box is as large as its picture; without one it stays empty.
  static UIComboBox* create(const std::vector<Value>& values, eType type, const std::string& boxPath,
                            const std::string& listPath);
  virtual bool init(const std::vector<Value>& values, eType type, const std::string& boxPath,
                    const std::string& listPath);
  using ColorLayer::init;

  void addData(const std::string& text);
  // Chooses an entry without calling the callback.
  void setDataSelect(const std::string& text);
  const std::string& getDataSelect() const { return _selected; }
  void setCallbackSelect(std::function<void(const std::string&)> callback) { _select = std::move(callback); }

  // Puts an arrow at the right edge of the box; call it once for each box.
  void setIconArrow(const std::string& closedPath, const std::string& openPath);
  void setTextListFont(const std::string& fontFile, int size, Rgb color);
  // A disabled box stays closed.
  void setEnable(bool isEnabled);

  // The back key closes an open list.
  bool onKeyRelease(KeyCode key, Event* event) override;
  void onClickBox(Ref* sender);
  // Shows or hides the list, as the box is open or closed.
  void drawComboBox();

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;
  void tableCellTouched(TableView* table, TableViewCell* cell) override;

 private:
  void initUi(Sprite* box, const std::string& listPath);
  void uiList(const std::string& path);
  void close();

  std::vector<Value> _values;
  eType _type = ABOVE;
  std::string _selected;
  std::function<void(const std::string&)> _select;
  bool _isOpen = false;
  bool _isEnabled = true;

  std::string _listFont;
  int _listFontSize = 18;
  Rgb _listColor;
  std::string _closedArrow, _openArrow;

  CText* _label = nullptr;
  Sprite* _arrow = nullptr;
  Sprite* _list = nullptr;
  TableView* _table = nullptr;
};
