#pragma once

#include "game/shell/ads/E_ADS_WATCH.h"
#include "game/ui/popups/DelegatePopup.h"

class InfoItems;

// Base of the small popups that offer something for a video: its picture, and two buttons below it. They only
// ask; the video is their caller's to show.
class PopupAdsOffer : public DelegatePopup {
 public:
  // The kind whose picture shows that item. There is none for what is never offered.
  static E_ADS_WATCH kindOf(const InfoItems* item);

 protected:
  bool initOffer(E_ADS_WATCH kind);
  // The left one is named "NO_AD", the right one "AD". Each closes the popup after its callback.
  void addButtons(const std::string& leftPicture, std::function<void()> left, const std::string& adPicture,
                  std::function<void()> ad);

  // Null for a kind that has none.
  Node* _picture = nullptr;
};
