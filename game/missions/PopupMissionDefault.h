#pragma once

#include "game/missions/daily/E_MISSION_RESET_TYPE.h"
#include "game/ui/popups/DelegatePopup.h"

class LayerDailyMission;
class LayerSpecialMission;

enum class E_MISSION { DAILY, WEEKLY, SPECIAL };

// The daily, weekly and special missions, a tab each.
class PopupMissionDefault : public DelegatePopup {
 public:
  // A player who isn't logged in gets the special missions, whichever tab is asked for.
  static PopupMissionDefault* create(E_MISSION tab) { return make<PopupMissionDefault>(tab); }
  bool init(E_MISSION tab);

  // The tab on which to open it: one with a reward, or the special missions while there are no others.
  static E_MISSION fittingTab();

  // Draws all of the current tab anew.
  void uiReload();

 private:
  void initUI();
  void uiTab();
  void onClickTab(E_MISSION tab);
  void onClickAchievement();

  // --- Above the frame: the open special mission, or on its own tab the switch for its box on the stage
  void uiTopBanner();
  void uiTopBannerDailyMission();
  void uiTopBannerSpecialMission();

  // --- The header of the daily and the weekly tab
  void uiTop();
  void uiTopPass();
  void onClickPass();
  static void onClickPassBadge();
  E_MISSION_RESET_TYPE resetType() const;

  // --- The pages, each made when it is first shown
  void uiLoadLayer();
  Node* uiServerMission();
  Node* uiSpecialMission();
  template <class Page>
  Page* addPage(Page* page, float bottom);

  E_MISSION _tab = E_MISSION::SPECIAL;
  Node* _banner = nullptr;
  Node* _tabBar = nullptr;
  Node* _header = nullptr;
  LayerDailyMission* _dailyPage = nullptr;
  LayerDailyMission* _weeklyPage = nullptr;
  LayerSpecialMission* _specialPage = nullptr;
  Node* _shownPage = nullptr;
};
