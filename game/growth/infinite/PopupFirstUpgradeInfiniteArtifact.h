#pragma once

#include <string>
#include <vector>

#include "game/ui/popups/DelegatePopup.h"

// Tells the player what his first ascension has opened.
class PopupFirstUpgradeInfiniteArtifact : public DelegatePopup {
 public:
  static PopupFirstUpgradeInfiniteArtifact* create();
  bool init() override;

 private:
  struct Item {
    std::string name;
    std::string icon;
  };

  void initUIContents();
  // Spread evenly over the frame's width.
  void addRow(const std::vector<Item>& items, float y);
};
