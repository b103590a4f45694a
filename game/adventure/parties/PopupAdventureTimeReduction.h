#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"

class InfoAdventureParty;
class TimeSkipPanel;

// Buys time off a party's run, half an hour at a time, for costume coins.
class PopupAdventureTimeReduction : public GuildPopup {
 public:
  static PopupAdventureTimeReduction* create(int partyIdx) {
    return make<PopupAdventureTimeReduction>(partyIdx);
  }
  bool init(int partyIdx);

  // Hears the server's answer, also when the popup has closed before it came.
  void setCallbackResult(std::function<void(bool succeeded, int code)> callback) {
    _onResult = std::move(callback);
  }
  void update(float seconds) override;

 private:
  void drawPrice();
  void refreshTimer(long long secondsLeft);
  void onClickArrow(int by);
  void onClickReduction();

  const InfoAdventureParty* party() const;
  // How many units the player's coins pay for.
  long long affordableUnits() const;

  int _partyIdx = 0;
  int _unitPrice = 0;
  int _units = 1;
  std::function<void(bool, int)> _onResult;
  TimeSkipPanel* _panel = nullptr;
};
