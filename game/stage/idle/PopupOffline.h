#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

enum class ADS_RESULT : int;

// Tells what OfflineRewardManager has calculated. A video doubles it; only the confirm button grants it.
class PopupOffline : public DelegatePopup {
 public:
  static PopupOffline* create() { return make<PopupOffline>(); }
  bool init() override;

  // Called once the reward is granted, before the popup closes.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  // Builds the three parts of the frame anew.
  void drawParts();
  void uiContents(Node* area);
  void uiTime(Node* area);
  void uiCurrencies(Node* area);
  void uiArtifact(Node* area);
  void uiMine(Node* panel);
  void uiMinerals(Node* panel);
  void uiButtons(Node* bar);
  // An icon and an amount in a row at that height, and what doubling adds.
  void addAmount(Node* row, float y, const std::string& icon, const std::string& amount);

  void onClickClose();
  void onClickAds();
  void callbackAds(ADS_RESULT result);

  std::function<void()> _callbackResult;
  Node* _parts = nullptr;
  // What the two speech boxes without numbers say; it stays the same when the parts are built anew.
  std::string _petNews, _storyNews;
  bool _doubled = false;
};
