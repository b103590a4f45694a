#pragma once

#include "engine/scroll/TableView.h"
#include "game/core/DelegateRefresh.h"
#include "game/social/chat/E_CHAT_TYPE.h"
#include "game/social/chat/InfoChat.h"
#include "game/ui/popups/DelegatePopup.h"

class EditBox;

// The latest messages of a channel, the newest at the bottom, and a line to write one.
class PopupChat : public DelegatePopup,
                  public DelegateRefresh,
                  public TableViewDataSource,
                  public TableViewDelegate {
 public:
  static PopupChat* create(E_CHAT_TYPE channel) { return make<PopupChat>(channel); }
  bool init(E_CHAT_TYPE channel);
  // What a chat button does: a banned player gets a notice instead.
  static void open(E_CHAT_TYPE channel);

  void onEnter() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_messages.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;
  void tableCellTouched(TableView* table, TableViewCell* cell) override;
  // Pulling the list past its newest message reloads it.
  void scrollViewDidScroll(ScrollView* view) override;

 private:
  void uiContent(Node* area);
  void uiInput(Node* area);
  void drawMessages();

  void onClickReload();
  void onClickMessage();
  // The answer to a reload, and to a message.
  void callbackInfo(bool succeeded, int result);
  void callbackMessage(bool succeeded, int result);

  E_CHAT_TYPE _channel = E_CHAT_TYPE::WORLD;
  Vector<InfoChat*> _messages;
  // The list is pulled far enough to be reloaded when the finger lets go.
  bool _isReloadArmed = false;
  TableView* _table = nullptr;
  EditBox* _input = nullptr;
  Node* _noData = nullptr;
  Node* _pullShade = nullptr;
};
