#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

class Json;

// What a cast has caught: one fish in a picture, or several in a list, and their points.
class PopupFishingReward : public DelegatePopup {
 public:
  // Takes the catches as the manager hands them on.
  static PopupFishingReward* create(const std::string& list) { return make<PopupFishingReward>(list); }
  bool init(const std::string& list);

 private:
  void uiFish(const Json& fish);
  void uiList(const Json& catches);
  void uiTotal(const Json& catches);
};
