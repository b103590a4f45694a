#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

class CText;
class ScrollView;

// Explains a part of the game page by page. The texts' keys have a place for the number of the page:
//
//   PopupHelp::create(5, "title_%d", "text_%d")->show();
class PopupHelp : public DelegatePopup {
 public:
  static PopupHelp* create(int pages, const std::string& titleFormat, const std::string& bodyFormat);
  bool init(int pages, const std::string& titleFormat, const std::string& bodyFormat);

 private:
  void uiContents();
  void uiPageButtons(Node* menu, float y);
  void onClickPage(int page);
  void uiRedraw();

  int _pageCount = 0;
  int _page = 1;
  std::string _titleFormat, _bodyFormat;
  ScrollView* _scroll = nullptr;
  CText* _title = nullptr;
  CText* _body = nullptr;
  Vector<TovNode::TovMenuItemSprite*> _pageButtons;
  TovNode::TovMenuItemSprite* _previous = nullptr;
  TovNode::TovMenuItemSprite* _next = nullptr;
};
