#pragma once

#include <vector>

#include "game/race/records/InfoEventRaceHorse.h"
#include "game/ui/popups/DelegatePopup.h"

// The result of a race: the podium, and what each bet has paid. The server has paid it at the start already.
class PopupEventRaceReward : public DelegatePopup {
 public:
  static PopupEventRaceReward* create() { return make<PopupEventRaceReward>(); }
  bool init() override;

 private:
  // A bet on the horse with that rank pays so many times as much of the item.
  struct InfoGameRewardRule {
    int rank = 0;
    int idx = 0;
    float mag = 0;
  };

  void setLoadInfoGameRewardRule();
  // One that pays nothing for a rank without a rule.
  InfoGameRewardRule ruleOf(const InfoEventRaceHorse& horse) const;
  bool isBankrupt() const;

  void initUI();
  void uiTopLane(Node* area);
  void uiTopPlatform(Node* area);
  void uiRow(const InfoEventRaceHorse& horse, Vec2 middle);
  void uiPayout(const InfoEventRaceHorse& horse, Node* row);
  void onClickClose();

  // The winner first.
  Vector<InfoEventRaceHorse*> _horses;
  std::vector<InfoGameRewardRule> _rules;
};
