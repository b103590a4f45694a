#pragma once

#include "game/ui/popups/DelegatePopup.h"

class BingoCard;
class InfoBingoBlock;
class InfoItems;

// The bingo event: the button that draws a number, the card, and the rewards for full cards.
class PopupBingoGame : public DelegatePopup {
 public:
  static PopupBingoGame* create() { return make<PopupBingoGame>(); }
  bool init() override;
  void onEnter() override;

 private:
  void uiRedraw();
  void uiTop(Node* area);
  void uiTicketButton(Node* menu);
  void uiQuest(Node* menu, const InfoBingoBlock& quest);

  void onClickHelp();
  void onClickUseBingoTicket();
  void onClickNextRound();
  void onClickLineReward(int line);
  void onClickQuestReward(int num);

  void requestInfo();
  void callbackInfo(bool succeeded, int result);
  void callbackUseTicket(bool succeeded, int result, int number, const Vector<InfoItems*>& paid);
  void callbackReward(bool succeeded, int result);
  void callbackNextRound(bool succeeded, int result);

  // All below the title; it is built anew after each reply.
  Node* _content = nullptr;
  BingoCard* _card = nullptr;
};
