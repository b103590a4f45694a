#pragma once

#include <cstdint>
#include <functional>

#include "game/player/Kinds.h"
#include "game/prison/side/PopupPrisonScene.h"

class ServerReply;
class TovHttpNew;
enum class E_ITEMS;

// The jelly, which makes hearts: here the player hires it, raises its skills and takes what it has made.
// There is also the video for hearts. A skill's button is named "SKILL_" and its number.
class PopupJelly : public PopupPrisonScene {
 public:
  static PopupJelly* create() { return make<PopupJelly>(); }
  bool init() override;
  void onEnter() override;

  // Runs once the player has taken hearts.
  void setCallbackHeart(std::function<void()> callback) { _callbackHeart = std::move(callback); }

 private:
  // --- The screen (PopupJelly.cpp)
  void drawInfo();
  // The skills, or the offer for a player who hasn't got the jelly.
  void drawContent();
  void uiContentBuy();
  Node* skillRow(E_JELLY skill);
  Node* upgradeButton(E_JELLY skill);
  void drawButtons();
  Node* adsButton();
  Node* buyButton();
  Node* rewardButton();
  void startCountdown(CText* label);

  // --- What the player does there (PopupJellyActions.cpp)
  static int levelOf(E_JELLY skill);
  static bool canPay(E_ITEMS currency, int price);
  // Asks him whether he wants to pay; one who can't is told where to get more.
  void askToPay(const std::string& thing, E_ITEMS currency, int price, std::function<void()> confirmed);

  void onClickGummy();
  void onClickJellyBuy();
  void onClickItemBuy(E_JELLY skill);
  void onClickReward();
  void onClickAds();

  // Takes over the balances of the reply, and then asks how the jelly stands now.
  void requestPurchase(TovHttpNew request);
  void requestReward();
  void responseReward(const ServerReply& reply);
  void requestInfo();
  void callbackInfo(bool succeeded);
  void callbackAdsTicket(bool succeeded);

  std::function<void()> _callbackHeart;
  // When the server has last told of the jelly; 0 before that.
  int64_t _infoTime = 0;

  Widget* _gummy = nullptr;
  Node* _content = nullptr;
  Node* _buttons = nullptr;
};
