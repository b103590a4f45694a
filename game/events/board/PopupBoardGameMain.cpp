/*
 * Builds the entry screen of the board game and keeps its quests and video counter in step with
 * EventBoardGameManager. init lays out the nodes, and onEnter then requests the board info, whose
 * answer either fills them or closes the screen. The presses for a video, the raid and the board
 * first check that the event still runs. When the board closes, the screen is drawn from what the
 * manager holds and once more after a new request.
 */
#include "game/events/board/PopupBoardGameMain.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/Json.h"
#include "game/core/SafeFormat.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/events/board/PopupBoardGame.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/EventQuestList.h"
#include "game/events/dice/EventViews.h"
#include "game/raid/NewRaidManager.h"
#include "game/seasonal/PopupEventSkinShop.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/start/NewDay.h"
#include "game/stage/Areas.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr const char* diceIcon = "Assets/ui/event/icon_event_dice.png";
// Shared by the first layout and by drawInfoAds, so that the button keeps its size when its
// picture is exchanged.
constexpr Size adsButtonSize{160, 116};

EventBoardGameManager& manager() {
  return *EventBoardGameManager::getInstance();
}

// False, and the player is told so, once the event is over.
bool checkRunning() {
  if (EventManager::getInstance()->isActivatedEvent(timedEvent::boardGame)) return true;
  PopupToast::show(ui::text("t_ui_draw_msg_1"));
  return false;
}

}  // namespace

bool PopupBoardGameMain::init() {
  // The remaining parts are laid into the hub's areas, so nothing is added if the hub could not be
  // set up.
  if (!initHub("t_ui_event_boardgame_logo")) return false;
  uiTop();
  const Guide guide{.box = "Assets/ui_common/box_02.png",
                    .headingKey = "t_ui_event_boardgame_point_guide_1",
                    .headingColor = {0, 154, 250},
                    .textKey = "t_ui_event_boardgame_point_guide_2"};
  uiGuide(guide, "Assets/ui_common/btn_1_1_on.png", "TO_RAID", [this] {
    onClickRaidEnter();
  })->setString(ui::text("t_ui_event_boardgame_btn_goto_raid"));
  uiBanner("t_ui_event_boardgame_btn_text_1", diceIcon, [this] { onClickBanner(); });
  return true;
}

void PopupBoardGameMain::onEnter() {
  DelegatePopup::onEnter();
  // The board info is requested only from the callback of the new day check, not beside it.
  NewDay::ask(this, [this] {
    manager().requestBoardInfo(PopupLoading::whenAnswered(this, &PopupBoardGameMain::callbackInfo));
  });
}

void PopupBoardGameMain::callbackInfo(bool succeeded, int code) {
  // Any failure closes the screen, since without this first answer there is no standing to draw.
  succeeded ? drawStanding() : closeWithError(code);
}

// --- The scene ----------------------------------------------------------------------------------

void PopupBoardGameMain::uiTop() {
  Node* top = _sceneArea;
  const float middle = top->width() / 2;
  // Added before the plate, the buttons and the currency bar, so that they lie over it.
  ui::put(top, ui::pixelArt("Assets/ui/event/event_bg_21halloween.png", 4), ui::middle(top));
  ui::put(top, eventViews::timePlate(timedEvent::boardGame), {middle, top->height()}, {0.5f, 1});
  Node* menu = ui::addMenu(top);
  uiSkinBanner(menu);
  uiAdsButton(menu);
  auto* bar = UICurrency::create(
      {E_ITEMS::COSTUME_COIN, E_ITEMS::BOARD_GAME_CANDY, E_ITEMS::BOARD_GAME_POINT}, {top->width() - 30, 50});
  ui::put(top, bar, {middle, 0}, {0.5f, 0})->setCurrencyEffect(false);
}

void PopupBoardGameMain::uiSkinBanner(Node* menu) {
  Node* banner = ui::button("Assets/ui/event/event_halloween_skinbox.png",
                            [](Ref*) { showPopup<PopupEventSkinShop>(); });
  ui::put(menu, banner, {15, 70}, {0, 0})->setName("EVENT_SKINS");
  const Json settings = EventManager::getInstance()->getSettings(timedEvent::boardGame);
  // The top left corner of the first skin, measured from the banner's lower left corner.
  Vec2 corner(22, banner->height() - 20);
  for (const Json skin : settings["info_skin"]) {
    ui::fit(ui::put(banner, ui::pixelArt(SafeFormat::fill("Assets/icon_hero/skin_%d.png", skin.toInt()), 1),
                    corner, {0, 1}),
            70);
    // Each skin is fitted to 70 and the step is 74, which leaves a gap of 4: the skins start at
    // 22, 96, 170 and so on. The row never wraps, so a long list in the settings would run past
    // the banner.
    corner.x += 74;
  }
  const ui::Look look{.size = 20, .box = {banner->width() - 20, 30}};
  ui::put(banner, ui::label(ui::text("t_ui_event_boardgame_main_reward_bt_goto"), look),
          {banner->width() / 2, 10}, {0.5f, 0});
  Node* shine =
      NineSlice::create("Assets/ui/event/event_halloween_skinbox_eff.png", {}, banner->contentSize());
  // The shine is added before the mark for new things, which therefore stays on top of it.
  ui::put(banner, pulse(shine, 1), ui::middle(banner));
  ui::put(banner, Sprite::create("Assets/ui/event/event_new.png"), {banner->width(), banner->height()},
          {1, 0.5f});
}

void PopupBoardGameMain::uiAdsButton(Node* menu) {
  _adsButton = ui::wideButton("Assets/ui_common/btn_ad_1.png", adsButtonSize, [this](Ref*) { onClickAds(); });
  ui::put(menu, _adsButton, {_sceneArea->width() - 15, 70}, {1, 0})->setName("BOARD_VIDEO");
  const Vec2 middle = ui::middle(_adsButton);
  // The labels and the icon on this button have a z of 1 because drawInfoAds puts in a new picture
  // later, which must not cover them.
  ui::put(_adsButton, ui::amount(diceIcon, "x1", {.iconSide = 44}), middle + Vec2(0, 26))->setZ(1);
  ui::put(_adsButton, Sprite::create("Assets/icon/icon_ad_1_1.png"), middle - Vec2(4, 20), {1, 0.5f})
      ->setZ(1);
  // The icon ends 4 to the left of the middle and the count starts 4 to the right, so a gap of 8
  // stays between them however long the count gets. The text is a placeholder until drawInfoAds
  // runs.
  _adsCount = ui::put(_adsButton, ui::label("0/0"), middle - Vec2(-4, 20), {0, 0.5f});
  _adsCount->setZ(1);
}

void PopupBoardGameMain::drawInfoAds() {
  // Shows the videos left, not those watched: with a maximum of 5 and 3 watched it reads 2/5. If
  // more were watched than the maximum allows, it stops at 0 instead of going negative.
  const int left = std::max(manager().getAdsMax() - manager().getAdsNow(), 0);
  _adsCount->setString(SafeFormat::fill("%d/%d", left, manager().getAdsMax()));
  // The grey picture is only a sign: the button can still be pressed, and onClickAds then does
  // nothing.
  const char* picture = left < 1 ? "Assets/ui_common/btn_ad_gray.png" : "Assets/ui_common/btn_ad_1.png";
  _adsButton->setNormalImage(NineSlice::create(picture, {}, adsButtonSize));
}

void PopupBoardGameMain::drawStanding() {
  // Draws whatever the manager holds at the moment, so it may also be called before a new answer
  // has come.
  _quests->setQuests(manager().getListQuest());
  drawInfoAds();
}

// --- Presses ------------------------------------------------------------------------------------

void PopupBoardGameMain::onClickAds() {
  // The order decides what the player sees: with no videos left the press is silently dropped, and
  // only otherwise can the toast about the end of the event appear.
  if (manager().getAdsNow() >= manager().getAdsMax() || !checkRunning() || TovRewardAdsManager::mustWait())
    return;
  TovRewardAdsManager::playRewardedAd(this, "event_boardgame", [this] {
    // The reward is requested from the callback of the video, not when the button is pressed.
    manager().requestBoardAds(PopupLoading::whenAnswered(this, &PopupBoardGameMain::callbackAdsReward));
  });
}

void PopupBoardGameMain::callbackAdsReward(bool succeeded, int code) {
  // Only the counter is redrawn here; the quests keep their rows until the next drawStanding.
  if (succeeded) return drawInfoAds();
  // Two codes have a text of their own; all others, noReply among them, share the last one.
  PopupDefault::showNotice(code == diceResult::noVideosLeft ? "t_ui_error_15"
                           : code == diceResult::notRunning ? "t_ui_error_6"
                                                            : "t_ui_error_30");
}

void PopupBoardGameMain::onClickRaidEnter() {
  if (!checkRunning()) return;
  areas::openRaid();
  // The raid is asked to open in either case, but this screen gives way only if the condition for
  // entering is met. Otherwise it stays.
  if (NewRaidManager::getInstance()->isRaidEnterCondition()) hide();
}

void PopupBoardGameMain::onClickBanner() {
  if (!checkRunning()) return;
  PopupBoardGame* board = PopupBoardGame::create();
  // Set before the board is shown, so that closing it always leads to callbackRedraw.
  board->setCallbackClose(whileAlive(this, [this] { callbackRedraw(); }));
  board->show();
}

void PopupBoardGameMain::callbackRedraw() {
  // Gives an immediate picture from the numbers that the board has left in the manager; the quests
  // follow with the answer below. That answer's success and code are ignored, so a failure redraws
  // the held values and, unlike in onEnter, does not close the screen.
  drawStanding();
  // The replies to throws say nothing of the quests that they have advanced.
  manager().requestBoardInfo(whileAlive(this, [this](bool, int) { drawStanding(); }));
}
