#pragma once

#include <string>
#include <vector>

#include "game/ui/lists/DelegateListView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// The choice of the language. Applying one downloads its texts and restarts the game.
class PopupLanguage : public DelegatePopup, public DelegateListView {
 public:
  static PopupLanguage* create() { return make<PopupLanguage>(); }
  bool init() override;
  using DelegatePopup::init;

  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;
  int64_t listviewNumberOfCells(CListView* view) override;

 private:
  struct element {
    std::string code;
    // Its translation isn't finished.
    bool isBeta = false;
  };

  void initVal();
  void uiButtons();

  void onClickSelect(int index);
  void onClickApply();
  void callbackTableProgress(int percent);
  void callbackTable(bool succeeded);

  // The current language comes first.
  std::vector<element> _languages;
  std::string _selected;
  CListView* _list = nullptr;
  CText* _progress = nullptr;
};
