#pragma once

#include "game/core/items/InfoItems.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// Announces the number that a ticket has drawn. It goes at a touch or by itself, and then shows what the draw
// has paid.
class PopupBingoNumber : public DelegatePopup {
 public:
  static PopupBingoNumber* create(int number, const Vector<InfoItems*>& paid) {
    return make<PopupBingoNumber>(number, paid);
  }
  bool init(int number, const Vector<InfoItems*>& paid);

  void show() override;
  void update(float seconds) override;
  void hide() override;

 private:
  Vector<InfoItems*> _paid;
  float _secondsLeft = 10;
  CText* _caption = nullptr;
};
