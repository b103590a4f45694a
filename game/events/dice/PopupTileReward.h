#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

class InfoItems;

// Base of the popups that show what a tile has paid: the first item of a reward, or that there was none.
class PopupTileReward : public DelegatePopup {
 public:
  bool init(const std::string& reward, bool isLastTile);

 private:
  void uiReward(const InfoItems& item, bool isLastTile);
  void uiNothing();
};
