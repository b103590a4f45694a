#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Node.h"

class CText;

// Fills the frame of a popup that sells units of time for costume coins: the price between two arrows, the
// time before and after the purchase, a button, and the player's coins above the frame.
class TimeSkipPanel : public Node {
 public:
  static constexpr Size size{500, 450};
  // Hears -1 or 1.
  using Arrow = std::function<void(int by)>;

  static TimeSkipPanel* create(const std::string& message, Arrow onArrow, std::function<void()> onBuy) {
    return make<TimeSkipPanel>(message, onArrow, onBuy);
  }
  bool init(const std::string& message, const Arrow& onArrow, const std::function<void()>& onBuy);

  void drawPrice(int coins);
  void drawTimeLeft(long long seconds);
  void drawTimeAfter(long long seconds);

  // A count of units from 1 to the most; beyond either end it goes round.
  static int goRound(int wanted, int most) { return wanted > most ? 1 : wanted < 1 ? most : wanted; }

 private:
  void uiPrice(const Arrow& onArrow);
  void uiCurrency();

  CText* _priceLabel = nullptr;
  CText* _leftLabel = nullptr;
  CText* _afterLabel = nullptr;
};
