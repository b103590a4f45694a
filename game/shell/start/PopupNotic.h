#pragma once

#include "game/ui/popups/DelegatePopup.h"

class WebView;

// The news of the game: a page of the server, shown at each start unless the player hides it for a day.
// Without news the parameter "notice_url" is empty, and there is no such popup.
class PopupNotic : public DelegatePopup {
 public:
  static PopupNotic* create() { return make<PopupNotic>(); }
  bool init() override;

  // With force it also shows while it is hidden for the day.
  void show(bool force);
  void show() override { show(false); }
  void hide() override;

 private:
  void uiDefaultWebView();
  void uiDefaultCheck();
  void onClickCheck();
  void setCheckSave() const;

  std::string _link;
  bool _hideToday = false;
  WebView* _webView = nullptr;
  TovNode::TovMenuItemSprite* _checkItem = nullptr;
  // Goes back within the page.
  TovNode::TovMenuItemSprite* _backItem = nullptr;
};
