#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"
#include "game/adventure/screens/UpgradeLooks.h"

// Tells what a level-up has achieved. Any touch closes it, and has the guild's screens redrawn.
class PopupAdventureUpgradeComplete : public GuildPopup {
 public:
  // Null without a record.
  static PopupAdventureUpgradeComplete* create(const InfoAdventureFurniture* furniture);
  static PopupAdventureUpgradeComplete* create(const InfoAdventureMember* member);
  static PopupAdventureUpgradeComplete* create(const InfoAdventureRelic* relic);
  bool init(const std::string& titleKey, const upgradeLooks::Subject& subject, bool showsBalances);

  // In the tutorial a redraw would point at the next button too early.
  void setIsTutorial(bool isTutorial) { _isTutorial = isTutorial; }
  // Runs when a touch closes the popup.
  void setCallbackHide(std::function<void()> callback) { _onHide = std::move(callback); }

 private:
  void onClickClose() override;

  bool _isTutorial = false;
  std::function<void()> _onHide;
};
