/*
 * Builds the mission popup from a banner above the frame, a row of tabs, a header and a page.
 * initUI makes the empty areas once, then uiReload fills them to suit _tab; a press on a tab, a
 * new day and a page's refresh callback all lead back there. The areas are cleared and filled anew
 * each time, while a page is made when first needed and then kept, with _shownPage marking the
 * visible one.
 */
#include "game/missions/PopupMissionDefault.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/missions/MissionLooks.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/PopupNormalAchievement.h"
#include "game/missions/daily/LayerDailyMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/LayerSpecialMission.h"
#include "game/missions/special/SpecialMissionButton.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/start/NewDay.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLevelBar.h"
#include "game/shop/pass/PassManager.h"
#include "game/shop/pass/PopupDungeonPass.h"
#include "game/shop/pass/PopupDungeonPassBadgeInfo.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/top/SpecialMissionBox.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Refresher.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// A page is this much narrower than the frame.
constexpr float pageMargins = 58;

// One button of the tab bar. The check is a plain function pointer, so the lambdas in the table
// capture nothing and look up their manager only when called.
struct Tab {
  E_MISSION tab;
  const char* name;
  // Has a place for "on" or "off".
  const char* picture;
  bool (*hasReward)();
};
constexpr Tab tabs[] = {
    {E_MISSION::DAILY, "TAB_DAILY", "Assets/ui/mission/btn_daily_%s.png",
     [] { return ServerMissionManager::getInstance()->isServerMissionCompleteDaily(); }},
    {E_MISSION::WEEKLY, "TAB_WEEKLY", "Assets/ui/mission/btn_weekly_%s.png",
     [] { return ServerMissionManager::getInstance()->isServerMissionCompleteWeekly(); }},
    {E_MISSION::SPECIAL, "TAB_SPECIAL_MISSIONS", "Assets/ui/mission/btn_special_%s.png",
     [] { return SpecialMissionManager::getInstance()->isReward(E_PLACE::NORMAL); }},
};

// Drops the seconds and never goes below zero. With 93784 seconds left that is 1563 minutes or 26
// hours, which the weekly text gets as 1 day, 2 hours and 3 minutes.
std::string timeUntilReset(E_MISSION_RESET_TYPE type) {
  const int64_t seconds = ServerMissionManager::getInstance()->getResetTime(type) - UtilsDate::getTime();
  const int64_t minutes = std::max<int64_t>(0, seconds) / 60;
  const int64_t hours = minutes / 60;
  return type == E_MISSION_RESET_TYPE::DAILY
             ? ui::text("t_server_dailymission_dayleft", hours % 24, minutes % 60)
             : ui::text("t_server_dailymission_weekleft", hours / 24, hours % 24, minutes % 60);
}

}  // namespace

bool PopupMissionDefault::init(E_MISSION tab) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // User index 0 leaves _tab at its initial SPECIAL.
  if (AccountManager::getInstance()->getUserIdx() != 0) _tab = tab;
  SpecialMissionManager::getInstance()->checkSpeicalMission(E_PLACE::NORMAL);
  // Has to precede uiReload, which clears and fills the areas made here.
  initUI();
  uiReload();
  NewDay::tell(this, [this] { uiReload(); });
  return true;
}

// Daily wins when both kinds have a reward waiting, and also when neither has.
E_MISSION PopupMissionDefault::fittingTab() {
  const ServerMissionManager* missions = ServerMissionManager::getInstance();
  if (!missions->isServerMissionOpenCondition()) return E_MISSION::SPECIAL;
  const bool onlyWeeklyWaits =
      !missions->isServerMissionCompleteDaily() && missions->isServerMissionCompleteWeekly();
  return onlyWeeklyWaits ? E_MISSION::WEEKLY : E_MISSION::DAILY;
}

void PopupMissionDefault::initUI() {
  const Size frame = missionLooks::placeFrame(_frame, contentSize());
  addTitle(ui::text("t_ui_mission_title"));
  addCloseButton();

  // Areas are centred and placed by their bottom edge. In a frame 1150 high the tab bar spans 995
  // to 1075 and the header 825 to 995, right below it.
  const auto addArea = [&](float areaHeight, float bottom) {
    return ui::put(_frame, ui::group({frame.width, areaHeight}), {frame.width / 2, bottom}, {0.5f, 0});
  };
  // The banner gets what the frame leaves free, less 10. A frame as high as the popup would make
  // that -10, hence the lower bound of 0.
  _banner = addArea(std::max(0.0f, height() - frame.height - 10), frame.height);
  _tabBar = addArea(80, frame.height - 155);
  _header = addArea(170, frame.height - 325);
}

void PopupMissionDefault::uiReload() {
  uiTopBanner();
  uiTab();
  uiTop();
  uiLoadLayer();
}

// --- Tabs ---------------------------------------------------------------------------------------

void PopupMissionDefault::uiTab() {
  _tabBar->removeAll();
  Node* menu = ui::addMenu(_tabBar);
  // Runs along the bar: each button starts 5 after the end of the one before, whatever the width
  // of its picture.
  float x = 35;
  const auto addButton = [&](const char* name, const std::string& picture, MenuItem::Callback pressed) {
    Node* button =
        ui::put(menu, ui::button(picture, std::move(pressed)), {x, _tabBar->height() / 2}, {0, 0.5f});
    button->setName(name);
    x += button->width() + 5;
    return button;
  };
  for (const Tab& row : tabs) {
    Node* button = addButton(row.name, SafeFormat::fill(row.picture, row.tab == _tab ? "on" : "off"),
                             [this, tab = row.tab](Ref*) { onClickTab(tab); });
    addCheckedReddot(button, {10, button->height() - 10}, {0.5f, 0.5f}, 1, row.hasReward);
  }
  Node* button = addButton("ACHIEVEMENTS", "Assets/ui/mission/btn_achievements_on.png",
                           [this](Ref*) { onClickAchievement(); });
  // This dot gets the answer as it stands now, whereas the tabs' dots are handed the function to
  // ask.
  addReddot(button, {button->width() + 10, button->height() + 10}, {1, 1},
            AchievementManager::getInstance()->isRewardCondition());
}

void PopupMissionDefault::onClickTab(E_MISSION tab) {
  _tab = tab;
  uiReload();
}

void PopupMissionDefault::onClickAchievement() {
  showPopup<PopupNormalAchievement>();
  hide();
}

// --- Banner -------------------------------------------------------------------------------------

void PopupMissionDefault::uiTopBanner() {
  _banner->removeAll();
  _tab == E_MISSION::SPECIAL ? uiTopBannerSpecialMission() : uiTopBannerDailyMission();
}

void PopupMissionDefault::uiTopBannerDailyMission() {
  const InfoSpecialMission* step = SpecialMissionManager::getInstance()->getOpenStep();
  // Without an open step the banner stays empty.
  if (!step) return;
  Node* box = ui::put(_banner, Sprite::create("Assets/ui/mission/mission_special_3.png"),
                      {_banner->width() / 2, 0}, {0.5f, 0});
  const auto at = [box](float x, float y) { return Vec2(box->width() * x, box->height() * y); };
  ui::put(box, ui::label(ui::text("t_new_mission_title", step->getIdx()), {.size = 23}), at(0.2f, 0.7f),
          {0, 0.5f});
  const ui::Look goal{.size = 28,
                      .color = missionLooks::goalColor,
                      .box = {370, box->height() / 2},
                      .horizontal = Align::start};
  ui::put(box, ui::label(SpecialMissionManager::getInstance()->getOpenGoal(), goal), at(0.2f, 0.34f),
          {0, 0.5f});
  ui::put(ui::addMenu(box),
          SpecialMissionButton::create(step->getIdx(), whileAlive(this, [this] { uiTopBanner(); })),
          at(0.86f, 0.5f));
}

void PopupMissionDefault::uiTopBannerSpecialMission() {
  // The switch counts as on until the player has set it. The callback keeps the value drawn here
  // and stores its opposite.
  const bool isOn = Store::boolean(SpecialMissionBox::wantedKey, true);
  const char* picture = isOn ? "Assets/ui/mission/mission_on.png" : "Assets/ui/mission/mission_off.png";
  Node* button = ui::button(picture, [this, isOn](Ref*) {
    Store::setBoolean(SpecialMissionBox::wantedKey, !isOn);
    if (HelloWorld* stage = HelloWorld::getInstance()) stage->reDrawSpecialQuest();
    // Comes last because it clears the banner, and with it the button whose callback this is.
    uiTopBanner();
  });
  button->setName("SHOW_ON_STAGE");
  ui::put(ui::addMenu(_banner), button, {_banner->width(), 5}, {1, 0});
  CText* caption = ui::outlinedLabel(ui::text("t_ui_mission_btn_1"));
  ui::put(button, caption, {button->width(), button->height() + 10}, {1, 0});
}

// --- Header -------------------------------------------------------------------------------------

E_MISSION_RESET_TYPE PopupMissionDefault::resetType() const {
  return _tab == E_MISSION::WEEKLY ? E_MISSION_RESET_TYPE::WEEKLY : E_MISSION_RESET_TYPE::DAILY;
}

void PopupMissionDefault::uiTop() {
  _header->removeAll();
  // The special missions have no header; their page is taller and takes up this room.
  if (_tab == E_MISSION::SPECIAL) return;
  Node* clock = ui::put(_header, Sprite::create("Assets/ui/prison/clock.png"), {65, _header->height() - 14});
  ui::fit(clock, 34);
  CText* time = ui::put(_header, ui::label("", {.size = 20}), clock->position() + Vec2(27, 0), {0, 0.5f});
  time->setName("TIME_LEFT");
  // Minutes are the smallest unit shown, so a period of 60 is enough. The type can be fixed here,
  // since a change of tab builds the header anew.
  addRefresher(time, 60, [time, type = resetType()] { time->setString(timeUntilReset(type)); });
  uiTopPass();
  ui::put(_header, missionLooks::listHeader(), {_header->width() / 2, 5}, {0.5f, 0});
}

void PopupMissionDefault::uiTopPass() {
  PassLevelBar* bar = PassLevelBar::create([this](Ref*) { onClickPass(); });
  ui::put(ui::addMenu(_header), bar, ui::middle(_header) + Vec2(0, 10));
  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  bar->drawProgress(pass);
  if (pass) {
    // Levels are compared as indexes into the steps: with 10 steps, level 9 or more has no step
    // after it.
    if (pass->getLevel() + 1 >= static_cast<int>(pass->getListStep().size())) bar->showNextAsLast();
    bar->addBadges(*pass, [](Ref*) { onClickPassBadge(); });
  }

  // The dot starts hidden and is handed to the manager under the key of the pass rewards.
  Node* dot = addReddot(bar, {bar->width() - 93, bar->height() - 30}, {0.5f, 0.5f}, false);
  RefreshReddotManager::getInstance()->addUI(E_REFRESH_REDDOT::DUNGEONPASS_REWARD, dot);
}

void PopupMissionDefault::onClickPass() {
  // Without a login this popup stays open.
  if (!checkLogin()) return;
  showPopup<PopupDungeonPass>();
  hide();
}

void PopupMissionDefault::onClickPassBadge() {
  showPopup<PopupDungeonPassBadgeInfo>();
}

// --- Pages --------------------------------------------------------------------------------------

void PopupMissionDefault::uiLoadLayer() {
  // Hides the old page before choosing the new one. On a reload both can be the same page, which
  // the last line then shows again.
  if (_shownPage) _shownPage->setVisible(false);
  _shownPage = _tab == E_MISSION::SPECIAL ? uiSpecialMission() : uiServerMission();
  _shownPage->setVisible(true);
}

// A template because the callback is set on the page's own class, and the caller gets that type
// back to store.
template <class Page>
Page* PopupMissionDefault::addPage(Page* page, float bottom) {
  page->setCallbackRefresh([this] { uiReload(); });
  return ui::put(_frame, page, {pageMargins / 2, bottom});
}

Node* PopupMissionDefault::uiServerMission() {
  // A reference to the member itself, so that the page made below is kept for the next visit.
  // resetType goes by the same tab and so matches the chosen member.
  LayerDailyMission*& page = _tab == E_MISSION::WEEKLY ? _weeklyPage : _dailyPage;
  // In a frame 1150 high this page is 815 high and, from 15 up, ends at 830, about where the
  // header begins.
  const Size size(_frame->width() - pageMargins, _frame->height() - 335);
  if (!page) page = addPage(LayerDailyMission::create(resetType(), size), 15);
  // Asked for at every showing, for a page just made as well as for a kept one.
  page->requestUpdate();
  return page;
}

Node* PopupMissionDefault::uiSpecialMission() {
  // Only a kept page is reloaded; a new one is shown as created.
  if (_specialPage) {
    _specialPage->uiReload();
  } else {
    _specialPage =
        addPage(LayerSpecialMission::create({_frame->width() - pageMargins, _frame->height() - 180}), 5);
    _specialPage->setName("SPECIAL");
  }
  return _specialPage;
}
