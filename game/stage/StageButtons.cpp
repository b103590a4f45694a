/*
 * Holds the table of the stage's buttons, where each row names a button and may give its place,
 * picture, lock and the functions that offer, decorate and answer it. StageButton::all hands out
 * the whole table and StageButton::named finds a single row. The functions above the table are
 * shaped to fit its fields: a press takes the stage and the button, a decoration the button alone.
 * Templates turn a popup, a manager or an event into such a function, and the managers are asked
 * afresh at each press or refresh.
 */
#include "game/stage/StageButtons.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/events/attendance/EventNewUserAttendManager.h"
#include "game/events/attendance/EventReturnAttendManager.h"
#include "game/events/attendance/PopupEventNewUserAttend.h"
#include "game/events/attendance/PopupEventReturnAttend.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/events/bingo/PopupBingoGame.h"
#include "game/events/board/PopupBoardGameMain.h"
#include "game/events/fishing/PopupFishing.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/player/UserInfo.h"
#include "game/race/PopupEventRaceTitle.h"
#include "game/save/DataManager.h"
#include "game/seasonal/cooperation/CooperationRules.h"
#include "game/seasonal/cooperation/Popup7th.h"
#include "game/seasonal/cooperation/Popup7thInformation.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/seasonal/draw/PopupEventDrawLimit.h"
#include "game/seasonal/holidays/PopupChrismasRecord.h"
#include "game/seasonal/holidays/PopupEventNewYear2020.h"
#include "game/seasonal/holidays/PopupSummer.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/seasonal/market/PopupEventTradingMarket.h"
#include "game/shop/CashManager.h"
#include "game/shop/buffs/PopupBuff.h"
#include "game/shop/buffs/PopupBuffNewbie.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/shop/offers/PopupPurchaseReturn.h"
#include "game/shop/pass/PopupDungeonPass.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/social/chat/PopupChat.h"
#include "game/stage/Areas.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/idle/PopupTimeTravel.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/tabs/TabHints.h"
#include "game/stage/top/SpecialMissionBox.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/hud/UISettingMenu.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupQueue.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// --- What many rows use -------------------------------------------------------------------------

template <int... events>
bool runs() {
  // The fold joins the events with ||, so it stops at the first active one.
  return (EventManager::getInstance()->isActivatedEvent(events) || ...);
}

// Taken from the normal place whichever place the stage shows, so the buttons' limits do not
// change with it.
int highFloor() {
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL);
}

// The stage and the button go unused; they are there so that the function fits the press field.
template <class Popup>
void opens(HelloWorld&, Node*) {
  showPopup<Popup>();
}

// An event may have ended since its button was built, and its next round begun.
template <class Popup, bool (*isRunning)()>
void opensWhileRunning(HelloWorld&, Node* button) {
  // As long as the event is known to be running, the popup opens without a request.
  if (isRunning()) return showPopup<Popup>();
  EventManager::getInstance()->requestInfo(PopupLoading::whenAnswered(button, [button](bool succeeded) {
    // Asked a second time, because the answer may have brought the next round.
    if (isRunning()) return showPopup<Popup>();
    PopupDefault::showNotice(succeeded ? "t_ui_draw_msg_1" : "t_ui_error_2");
    // A successful answer without a running event means that it is over, so the button goes. After
    // a failed request nothing is known, and the button stays for another try.
    button->setVisible(!succeeded);
  }));
}

// --- Tabs, menu and missions --------------------------------------------------------------------

template <HelloWorld::E_GAME_STATE list>
void showsList(HelloWorld& stage, Node*) {
  // The list is a template argument, because a press receives nothing but the stage and the
  // button. Each list thus gets a function of its own.
  stage.setGameState(list);
}

void showArtifacts(HelloWorld& stage, Node*) {
  // The artifact tab serves three states, so the lists are asked which of them to show, where the
  // other tabs have a fixed one.
  stage.setGameState(stage.lists().stateOfArtifactHeader());
}

void unfoldMenu(HelloWorld& stage, Node*) {
  stage.top().settingMenu().onExpand();
}

void openMissions(HelloWorld&, Node*) {
  showPopup<PopupMissionDefault>(PopupMissionDefault::fittingTab());
}

void openSpecialMission(HelloWorld& stage, Node*) {
  // While the box is folded, a press does nothing here.
  if (stage.top().specialMissionBox().isUnfolded()) showPopup<PopupMissionDefault>(E_MISSION::SPECIAL);
}

// --- Shop ---------------------------------------------------------------------------------------

void openShop(HelloWorld& stage, Node*) {
  CashManager::getInstance()->setNewIcon(false, E_PLACE::NORMAL);
  // The mark may be missing, but the button itself is looked up by name, so its row in the table
  // must go on being called CASH.
  if (Node* mark = stage.getMenu("CASH")->find(tabHints::newMark)) mark->setVisible(false);
  showPopup<PopupPurchase>(PopupPurchase::eventTab);
}

void openBuffShop(HelloWorld&, Node*) {
  showPopup<PopupBuff>(PopupBuff::goodsOf(E_PLACE::NORMAL));
}

void openPackages(HelloWorld&, Node*) {
  CashManager::setBannerNew(false);
  showPopup<PopupPurchaseBanner>();
}

void openReturnPackage(HelloWorld&, Node* button) {
  // Once the event is over, a press takes the button off the stage for good. Unlike
  // opensWhileRunning, this sends no request for a next round.
  runs<timedEvent::returnPackage>() ? showPopup<PopupPurchaseReturn>() : button->removeFromParent();
}

// --- Time jump ----------------------------------------------------------------------------------

constexpr int lastFloorWithoutTimeJump = 500;

void decorateTimeJump(Node* button) {
  Sprite* light = ui::put(button, Sprite::create("Assets/ui/bg_icon/icon_time_fx.png"),
                          {button->width() / 2, button->height() / 2});
  light->setName("SPRITE_LIGHT");
  // Below the button's other children, so that the light turns behind the icon.
  light->setZ(-1);
  // Half a turn in a second, so a full turn takes two.
  light->run(action::forever(action::rotateBy(1, -180)));
  constexpr int pictureTag = 1;
  // The picture must already hang on the button under this tag when the decoration runs, for the
  // refresher below relies on it.
  auto* icon = button->find<Sprite>(pictureTag);
  // The lambda holds plain pointers to light and icon, so both must stay on the button for as long
  // as it is refreshed.
  addRefresher(button, 1, [icon, light] {
    TimeTravelManager* jumps = TimeTravelManager::getInstance();
    // Floor 500 is still locked; 501 is the first that opens the jump.
    const bool isOpen = highFloor() > lastFloorWithoutTimeJump;
    const int count = isOpen ? jumps->getTimeTravelCount() : 0;
    // Without isOpen in this test, a locked button with a count of 0 would glow if the maximum
    // were 0 too.
    const bool isFull = isOpen && count >= jumps->getTimeTravelCountMax();
    light->setVisible(isFull);
    // The order of the cases decides: the lock comes before everything else, and a full count
    // before a mere positive one. On an open button with a maximum of 5, a count of 5 shows the
    // max picture, 3 the on picture and 0 the off picture.
    icon->setPicture(!isOpen     ? "Assets/ui/bg_icon/icon_time_jump_lock.png"
                     : isFull    ? "Assets/ui/bg_icon/icon_time_jump_max.png"
                     : count > 0 ? "Assets/ui/bg_icon/icon_time_jump_on.png"
                                 : "Assets/ui/bg_icon/icon_time_jump_off.png");
  });
}

void openTimeJump(HelloWorld& stage, Node*) {
  // The exact opposite of isOpen in decorateTimeJump. The two must change together, or the icon
  // would promise something that the press refuses.
  if (highFloor() <= lastFloorWithoutTimeJump) {
    PopupDefault::showNoticeText(ui::text("t_ui_time_jump_unlock_mag", lastFloorWithoutTimeJump));
    return;
  }
  auto* popup = PopupTimeTravel::create();
  // The popup may still be open when the stage is gone, and the lambda refers to the stage, hence
  // the wrapper.
  popup->setCallbackTimeTravel(whileAlive(&stage, [&stage] { stage.callbackTimeTravel(); }));
  popup->show();
}

// --- Chat and guild -----------------------------------------------------------------------------

void openChat(HelloWorld&, Node*) {
  PopupChat::open(E_CHAT_TYPE::WORLD);
}

// The button is built in any case; only its visibility follows the party, so it can come and go
// without the row being built again.
void showWhilePartyIsBack(Node* button) {
  addRefresher(button, 1,
               [button] { button->setVisible(AdventureManager::getInstance()->isAdventureComplete()); });
}

// --- Timed events -------------------------------------------------------------------------------

void openCooperation(HelloWorld&, Node*) {
  // Inside this function the local number hides the template of the same name.
  const int runs = DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_COUNT);
  // Both conditions are needed; whoever misses one gets the popup with the information instead.
  const bool mayJoin = runs >= cooperation::prisonRunsNeeded && highFloor() >= cooperation::firstFloor;
  mayJoin ? showPopup<Popup7th>() : showPopup<Popup7thInformation>();
}

// Named here because each serves twice, as a row's isOffered and as the test in opensWhileRunning.
// Each covers two events, so the button is offered and opens its popup during either of them.
constexpr auto raceRuns = runs<timedEvent::horseRace, timedEvent::horseRaceOver>;
constexpr auto marketRuns = runs<timedEvent::tradingMarket, timedEvent::tradingMarketOver>;
constexpr auto boardGameRuns = runs<timedEvent::boardGame, timedEvent::boardGameOver>;

std::string coinsOfToday() {
  // marketRuns keeps the button during this second event as well, when a text takes the place of
  // the count. Before that the caption reads like 12/50, today's coins and the most a day allows.
  if (runs<timedEvent::tradingMarketOver>()) return ui::text("t_ui_event_exchange_end");
  const EventTradingMarketManager* market = EventTradingMarketManager::getInstance();
  return SafeFormat::fill("%d/%d", market->getTodayCoin(), market->getDayMaxCoin());
}

void decorateMarket(Node* button) {
  // Starts empty, as the refresher below writes the text. The box is 8 wider than the button, and
  // the text stays on one line.
  CText* caption = ui::outlinedLabel("", {.size = 16, .box = {button->width() + 8, 26}, .wraps = false});
  ui::put(button, caption, {button->width() / 2, 20}, {0.5f, 1});
  addRefresher(caption, 1, [caption] { caption->setString(coinsOfToday()); });
}

// The dot would shine through the lock.
void decoratePass(Node* button) {
  addCheckedReddot(button, {0, button->height()}, {0, 1}, 1, [] {
    // The same entry that hides DUNGEONPASS_Lock is asked first, so while the lock is there the
    // reward is not even looked up.
    return TutorialManager::getInstance()->getOpenData(E_STEPWISE_OPEN_TYPE::FLOOR,
                                                       TutorialManager::floorWithoutLocks) &&
           RefreshReddotManager::getInstance()->checkDungeonPassReward();
  });
}

// Fits any manager that has getInstance and isReddotCondition. The lambda captures nothing and
// fetches the manager anew at each check.
template <class Manager>
void addEventReddot(Node* button) {
  addCheckedReddot(button, {0, button->height()}, {0, 1}, 1,
                   [] { return Manager::getInstance()->isReddotCondition(); });
}

// The summer's pearls come from the fishing.
void openSummer(HelloWorld&, Node*) {
  auto* summer = PopupSummer::create();
  summer->setCallbackShortcuts([] {
    // Decided when the shortcut is used, not when the popup opens, since the fishing may begin or
    // end in between.
    if (runs<timedEvent::fishing>()) return showPopup<PopupFishing>();
    PopupDefault::showNotice("t_ui_event_summer_no_fishing");
  });
  summer->show();
}

// Stands in the decorate field but leaves the button as it is: the building of the button is
// merely the occasion to queue the popup.
template <class Manager, class Popup>
void showWaitingGift(Node*) {
  PopupQueue::getInstance()->add([] {
    // Asked only when the queue reaches this entry, so a gift that was taken in the meantime opens
    // nothing.
    if (Manager::getInstance()->isRewardCondition()) showPopup<Popup>();
  });
}

// --- The table; the buttons of one place stand in this order ------------------------------------

constexpr const char* tabLock = "Assets/ui/menu_bottom/menu_btn_bg_lock_new1_1.png";

// Fields that a row leaves out keep their defaults, and those it names must follow the order of
// their declaration in StageButton, or the table will not compile. Button names are keys for named
// and getMenu, and the lock names must match those in the stage's list of locks, or an opened lock
// would stay visible. The rows without a place at the end give only a press, and some the need of
// a login, to buttons that get no picture from here.
constexpr StageButton buttons[] = {
    {.name = "QUEST",
     .place = StageButton::TAB_BAR,
     .picture = "Assets/ui/menu_bottom/menu_btn_quest.png",
     .caption = "t_ui_quest",
     .decorate = tabHints::addToQuests,
     .press = showsList<HelloWorld::QUEST>},
    {.name = "EQUIP",
     .place = StageButton::TAB_BAR,
     .picture = "Assets/ui/menu_bottom/menu_btn_weapon.png",
     .caption = "t_ui_weapon",
     .decorate = tabHints::addToWeapons,
     .press = showsList<HelloWorld::EQUIP>},
    {.name = "PET",
     .place = StageButton::TAB_BAR,
     .picture = "Assets/ui/menu_bottom/menu_btn_pet.png",
     .caption = "t_ui_pet",
     .lock = {"PET_Lock", tabLock},
     .decorate = tabHints::addToPets,
     .press = showsList<HelloWorld::PET>},
    {.name = "ARTIFACT",
     .place = StageButton::TAB_BAR,
     .picture = "Assets/ui/menu_bottom/menu_btn_treasure.png",
     .caption = "t_ui_artifact",
     .lock = {"ARTIFACT_Lock", tabLock},
     .press = showArtifacts},
    {.name = "CASH",
     .place = StageButton::TAB_BAR,
     .picture = "Assets/ui/menu_bottom/menu_btn_package.png",
     .caption = "t_ui_shop_gem",
     .decorate = tabHints::addToShop,
     .needsLogin = true,
     .press = openShop},
    {.name = "DUNGEON_INPUT",
     .place = StageButton::TAB_BAR,
     .picture = "Assets/ui/main/menu_btn_dungeon0.png",
     .caption = "t_ui_dungeon",
     .decorate = tabHints::addToDungeons,
     .press = showsList<HelloWorld::DUNGEON_INPUT>},

    {.name = "CHAT",
     .place = StageButton::TOP_ROW,
     .picture = "Assets/ui/chatting/btn_chatting.png",
     .scale = 0.6f,
     .needsLogin = true,
     .press = openChat},
    {.name = "ADVENTURE",
     .place = StageButton::TOP_ROW,
     .picture = "Assets/ui/adventure/adventure_notice.png",
     .decorate = showWhilePartyIsBack,
     .press = [](HelloWorld&, Node*) { areas::openGuild(); }},

    {.name = "CASH3",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/main/icon_pass_%02d.png",
     .caption = "t_ui_dungeonpass",
     .lock = {"DUNGEONPASS_Lock", "Assets/ui/main/icon_pass_lock.png"},
     .decorate = decoratePass,
     .needsLogin = true,
     .press = opens<PopupDungeonPass>},
    {.name = "COSTUME",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/main/icon_btn_costume.png",
     .caption = "t_ui_costume",
     .lock = {"COSTUME_Lock", "Assets/ui/main/icon_btn_costume_lock.png"},
     .needsLogin = true,
     .press = opens<PopupCostumeDefault>},
    {.name = "EVENT_7TH",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/7th_event_%02d.png",
     .caption = "t_ui_icon_festival",
     .isOffered = runs<timedEvent::cooperation, timedEvent::cooperationOver>,
     .needsLogin = true,
     .press = openCooperation},
    {.name = "EVENT_DRAW_LIMIT",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_token_event_%02d.png",
     .caption = "t_ui_token_title",
     .isOffered = EventDrawLimitManager::isOffered,
     .decorate = addEventReddot<EventDrawLimitManager>,
     .needsLogin = true,
     .press = opensWhileRunning<PopupEventDrawLimit, runs<timedEvent::limitedDraw>>},
    {.name = "EVENT_RACE",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/race_event/icon_race_event%02d.png",
     .caption = "t_ui_icon_race",
     .isOffered = raceRuns,
     .needsLogin = true,
     .press = opensWhileRunning<PopupEventRaceTitle, raceRuns>},
    {.name = "EVENT_DRAW_TRADING",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_22tajir_3.png",
     .isOffered = marketRuns,
     .decorate = decorateMarket,
     .needsLogin = true,
     .press = opensWhileRunning<PopupEventTradingMarket, marketRuns>},
    {.name = "EVENT_BOARD",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_event_2022halloween%02d.png",
     .caption = "t_ui_icon_board_game",
     .isOffered = boardGameRuns,
     .needsLogin = true,
     .press = opensWhileRunning<PopupBoardGameMain, boardGameRuns>},
    {.name = "EVENT_FISHING",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_fishing_%02d.png",
     .caption = "t_ui_icon_fishing",
     .isOffered = runs<timedEvent::fishing>,
     .needsLogin = true,
     .press = opensWhileRunning<PopupFishing, runs<timedEvent::fishing>>},
    {.name = "EVENT_BINGO",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_bingo_%02d.png",
     .caption = "t_ui_event_bingo_title",
     .isOffered = runs<timedEvent::bingo>,
     .decorate = addEventReddot<EventBingoManager>,
     .needsLogin = true,
     .press = opensWhileRunning<PopupBingoGame, runs<timedEvent::bingo>>},
    // The seasons never meet.
    {.name = "EVENT_CHRISTMAS",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_christmas_%02d.png",
     .caption = "t_ui_icon_christmas",
     .isOffered = runs<timedEvent::christmas>,
     .needsLogin = true,
     .press = opensWhileRunning<PopupChrismasRecord, runs<timedEvent::christmas>>},
    {.name = "EVENT_NEWYEAR",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_newmail.png",
     .caption = "t_ui_icon_new_year",
     .isOffered = runs<timedEvent::newYear>,
     .needsLogin = true,
     .press = opensWhileRunning<PopupEventNewYear2020, runs<timedEvent::newYear>>},
    {.name = "EVENT_SUMMER",
     .place = StageButton::FIRST_ROW,
     .picture = "Assets/ui/event/icon_summer_%02d.png",
     .caption = "t_ui_icon_summer",
     .isOffered = runs<timedEvent::summer>,
     .needsLogin = true,
     .press = openSummer},

    {.name = "TIME_TRAVEL",
     .place = StageButton::SECOND_ROW,
     .picture = "Assets/ui/bg_icon/icon_time_jump_off.png",
     .scale = 0.9f,
     .caption = "t_ui_icon_time_jump",
     .decorate = decorateTimeJump,
     .press = openTimeJump},
    {.name = "EVENT_RETURN_ATTEND",
     .place = StageButton::SECOND_ROW,
     .picture = "Assets/ui/return_event/icon_return_%02d.png",
     .pause = 0,
     .caption = "t_ui_icon_gifts",
     .isOffered = [] { return EventReturnAttendManager::getInstance()->isReturnEventCondition(); },
     .decorate = showWaitingGift<EventReturnAttendManager, PopupEventReturnAttend>,
     .needsLogin = true,
     .press = opens<PopupEventReturnAttend>},
    {.name = "EVENT_NEW_USER_ATTEND",
     .place = StageButton::SECOND_ROW,
     .picture = "Assets/ui/return_event/icon_newbie_%02d.png",
     .pause = 0,
     .caption = "t_ui_icon_gifts",
     .isOffered = [] { return EventNewUserAttendManager::getInstance()->isNewUserEventCondition(); },
     .decorate = showWaitingGift<EventNewUserAttendManager, PopupEventNewUserAttend>,
     .needsLogin = true,
     .press = opens<PopupEventNewUserAttend>},

    {.name = "MENU", .press = unfoldMenu},
    {.name = "ATTEND", .press = unfoldMenu},
    {.name = "GIFT", .press = unfoldMenu},
    {.name = "DAILY_MISSION", .press = openMissions},
    {.name = "SPECIAL_MISSION", .press = openSpecialMission},
    {.name = "BUFF_DETAIL", .press = openBuffShop},
    {.name = "BUFF_NEWBIE", .press = opens<PopupBuffNewbie>},
    {.name = "CASH2", .needsLogin = true, .press = openPackages},
    {.name = "CASH_RETURN", .needsLogin = true, .press = openReturnPackage},
};

}  // namespace

// The span points into the constant table, so it stays valid for as long as the program runs and
// nothing has to be freed.
std::span<const StageButton> StageButton::all() {
  return buttons;
}

// Gives a pointer into the table, which the caller must not delete, or null for a name that has no
// row.
const StageButton* StageButton::named(const std::string& name) {
  for (const StageButton& button : buttons) {
    // One side is a std::string, so this compares the text and not the pointers. If two rows had
    // the same name, the first would win.
    if (name == button.name) return &button;
  }
  return nullptr;
}
