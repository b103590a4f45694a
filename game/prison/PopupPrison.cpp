/*
 * Builds the window of the prison lobby and decides what it shows. init lays out the title bar,
 * the battle, the buttons over it and the quest list, draws them once and then subscribes; the
 * destructor takes the window out of the manager's hubs again. Two questions govern the looks:
 * which prison is shown, kept in _shownType, and whether a run is going on, which isInRun asks of
 * the manager and the battle. drawUI turns the answers into visibility, and drawUIList fits the
 * list to the room that is left.
 */
#include "game/prison/PopupPrison.h"

#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/player/Buffs.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/prison/lobby/LayerPrisonList.h"
#include "game/prison/lobby/PrisonHeartBox.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UIBuff.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupHelp.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr Size frameSize{750, 1300};
constexpr Size battleSize{735, 600};
constexpr float middleX = frameSize.width / 2;
// A currency bar of height 50 hangs from 1225 and ends at 1175, just where the battle begins. The
// battle reaches down to 575, which both list tops below have to stay under.
constexpr float currencyTop = frameSize.height - 75, battleTop = frameSize.height - 125;
// The quests get the room of the sub-menu's lower edge during a run.
constexpr float listTopInLobby = 535, listTopInRun = 565, listBottom = 10, headerHeight = 40;
// From the window's sides to the middles of the buttons in its corners.
constexpr float cornerInset = 78;

// Stands in the order of the table's multipliers, because drawUIList picks by getTicketUseIdx:
// place 0 is the badge for one ticket.
constexpr const char* ratioBadges[] = {
    "Assets/ui/prison/p_ticket_buff_x2.png", "Assets/ui/prison/p_ticket_buff_x3.png",
    "Assets/ui/prison/p_ticket_buff_x4.png", "Assets/ui/prison/p_ticket_buff_x5.png",
    "Assets/ui/prison/p_ticket_buff_x7.png"};

Node* addButton(Node* menu, const char* name, const char* picture, Vec2 position,
                const std::function<void()>& onClick) {
  Node* button = ui::put(menu, ui::button(picture, [onClick](Ref*) { onClick(); }), position);
  button->setName(name);
  return button;
}

// Larger than the names of the stage's icons, as the gate behind it is restless.
CText* addCaption(Node* button, const std::string& text) {
  // The box is 2 * 78 - 6 = 150 wide, so a caption in a corner ends 3 short of the window's side.
  CText* caption = ui::outlinedLabel(text, {.size = 22, .box = {2 * cornerInset - 6, 32}, .wraps = false});
  return ui::put(button, caption, {button->width() / 2, 5}, {0.5f, 1});
}

// The toast is the lobby's own, so that a popup that opens next covers it.
void explainResetTime(Node* lobby) {
  // An earlier toast goes first, or repeated taps would pile them up.
  lobby->remove(PopupToast::toastTag);
  lobby->add(PopupToast::create(ui::text("t_ui_prison_msg_41"), 0, 0), PopupToast::zOrder,
             PopupToast::toastTag);
}

void addResetTime(Node* menu, Vec2 position) {
  Node* button = addButton(menu, "RESET_TIME", "Assets/ui/prison/icon_prison_time.png", position,
                           [menu] { explainResetTime(menu->ancestor<PopupPrison>()); });
  CText* time = addCaption(button, "");
  // The time is asked of the manager at each refresh, as a reply from the server may move the
  // day's end meanwhile.
  addRefresher(time, 1, [time] {
    time->setString(ui::asClock(ui::TimeLeft(PrisonManager::getInstance()->getResetTime())));
  });
}

// Shared by the red dot on the pass and by hasRewards, so that the two can't disagree.
bool hasPassReward() {
  return CashManager::getInstance()->isGrowthReward(InfoProductGrowth::prisonTrack);
}

bool hasAchievementReward() {
  return AchievementManager::getInstance()->isReward(prisonAchievement::list);
}

void addGrowthPass(Node* menu, Vec2 position) {
  Node* button = addButton(menu, "PRISON_PASS", "Assets/ui/bg_icon/btn_prison.png", position,
                           [] { showPopup<PopupPurchaseGrowth>(InfoProductGrowth::prisonTrack); });
  addGlint(button);
  addCaption(button, ui::text("t_cash_title_simple_403"));
  // No higher than the icon, above which the buffs show their time.
  addCheckedReddot(button, {button->width(), button->height()}, {0.7f, 1}, 2, hasPassReward);
}

}  // namespace

PopupPrison::PopupPrison() = default;

PopupPrison::~PopupPrison() {
  // Stands before the test for the manager, so the banner is hidden in either case.
  TovGoogleRewardAds::HideGoogleBanner();
  if (!PrisonManager::hasInstance()) return;
  PrisonManager* prison = PrisonManager::getInstance();
  // A listener left in a hub would be called for a window that is gone. The hubs know their
  // listeners by owner, here the window itself.
  prison->unSubEventInfo(this);
  prison->unSubEventInfoTime(this);
  prison->unSubEventResult(this);
}

bool PopupPrison::isOpen() {
  return UtilsScene::findChild<PopupPrison>();
}

bool PopupPrison::hasRewards() {
  return hasPassReward() || hasAchievementReward();
}

bool PopupPrison::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  setName("PopupPrison");
  // The window draws by this copy, as the manager's own type changes as soon as a reply for
  // another prison arrives.
  _shownType = PrisonManager::getInstance()->getPrisonType();
  _frame->setContentSize(frameSize);
  standAtBottom();

  uiTop();
  // Comes before uiContentsUI, whose buttons take the same rectangle and are meant to lie over the
  // battle. uiContentsUIBattle needs it as the battle's parent.
  _battleArea = ui::put(_frame.get(), ui::group(battleSize), {middleX, battleTop}, {0.5f, 1});
  uiContentsUIBattle();
  uiContentsUI();
  uiContentsUIList();
  // Touches the bars, the hearts, the sub-menu and the list without null checks, so all the parts
  // must have been built by now.
  drawUI();

  // The window has subscribed already, so a redraw finds the run that it has just begun.
  subscribe();
  TovAnalyticsManager::LogEvent("z_prison_enter", false);
  return true;
}

void PopupPrison::uiTop() {
  constexpr float titleY = frameSize.height - 37.5f;
  addTitle(ui::text("t_ui_prison"));
  putCloseButton(_frame, {frameSize.width - 50, titleY})->setCallback([this](Ref*) { onClickClose(); });
  _minimizeButton = addButton(ui::addMenu(_frame), "MINIMIZE", "Assets/ui_common/btn_minimize.png",
                              {frameSize.width - 130, titleY}, [this] { onMinimize(); });

  // Both bars get the same place, and drawUI shows just one of them.
  const auto addBar = [this](const std::vector<E_ITEMS>& kinds) {
    UICurrency* bar = UICurrency::create(kinds, {battleSize.width, 50});
    bar->setCurrencyEffect(false);
    return ui::put(_frame, bar, {middleX, currencyTop}, {0.5f, 1});
  };
  _currencyDefault = addBar({E_ITEMS::KEY, E_ITEMS::MATERIAL, E_ITEMS::POINT, E_ITEMS::COSTUME_COIN});
  _currencyHell = addBar({E_ITEMS::HELLTRIUM});
}

void PopupPrison::uiContentsUI() {
  // A group of its own with the place and size of _battleArea, so that a run can hide the buttons
  // without hiding the battle.
  _contents = ui::put(_frame, ui::group(battleSize), {middleX, battleTop}, {0.5f, 1});
  ui::put(_contents, UIBuff::create({buff::attack, buff::gold, buff::speed}), {10, battleSize.height - 10},
          {0, 1});
  Node* menu = ui::addMenu(_contents);
  uiCornerButtons(menu);

  const Vec2 gate(battleSize.width / 2, 440);
  Node* enter =
      addButton(menu, "ENTER_PRISON", "Assets/ui/prison/btn_entrance.png", gate, [this] { onClickEnter(); });
  ui::put(enter, ui::label(ui::text("t_ui_prison_enter"), {.size = 28, .color = ui::gold}),
          ui::middle(enter));
  _hearts = ui::put(_contents, PrisonHeartBox::create(), gate - Vec2(0, 65));

  // Belongs to the frame and not to _contents, as it hangs over the battle's lower edge; drawUI
  // therefore hides it separately.
  _subMenu =
      ui::put(_frame, PrisonSubMenu::create([this](PrisonSubMenu::Entry entry) { onClickMenu(entry); }),
              {middleX, listTopInLobby + 65});
}

void PopupPrison::uiCornerButtons(Node* menu) {
  constexpr float left = cornerInset, right = battleSize.width - left;
  addButton(menu, "HELP", "Assets/ui_common/icon_help.png", {right, 562},
            [] { showPopup<PopupHelp>(5, "t_ui_prison_info_title_%d", "t_ui_prison_info_msg_%d"); });
  Node* goals = addButton(menu, "PRISON_ACHIEVEMENTS", "Assets/ui/prison/icon_achievements.png", {right, 486},
                          [this] { onPopupAchievement(); });
  addCaption(goals, ui::text("t_ui_menu_achievements"));
  addCheckedReddot(goals, {goals->width(), goals->height()}, {0.7f, 1}, 2, hasAchievementReward);
  addResetTime(menu, {left, 372});
  addGrowthPass(menu, {left, 486});
}

// A window that was minimised comes back with its run.
void PopupPrison::uiContentsUIBattle() {
  // A battle that is still in the scene is preferred to a new one, or its run would go on beside
  // the window.
  _battle = UtilsScene::findChild<LayerPrisonBattle>();
  if (!_battle) _battle = LayerPrisonBattle::create(battleSize);
  // _battle holds a reference, so the layer survives while it has no parent.
  _battle->removeFromParent(false);
  // Takes the battle out of its small form: the flag, the tag and the scale. A new battle passes
  // through the same steps.
  _battle->setMinimize(false);
  _battle->setTag(noTag);
  _battle->setScale(1);
  ui::put(_battleArea, _battle.get(), ui::middle(_battleArea), {0.5f, 0.5f});
}

void PopupPrison::uiContentsUIList() {
  // The height of 0 is provisional, and drawUIList sets the real one before the first frame is
  // shown.
  _listHeader =
      ui::put(_frame, NineSlice::create("Assets/ui_common/box.png", {}, {battleSize.width, headerHeight}),
              {middleX, 0}, {0.5f, 1});
  constexpr float y = headerHeight / 2;
  ui::put(_listHeader, ui::label(ui::text("t_ui_prison_title_quest")), {232, y});
  Node* reward = ui::put(_listHeader, ui::label(ui::text("t_ui_reward")), {605, y});
  // Has no picture until a multiplier is in force. Anchored at its left, it grows away from the
  // word beside it, whatever the picture's width.
  _ratioBadge = ui::put(_listHeader, Sprite::create(), {reward->boundingBox().right() + 10, y}, {0, 0.5f});
  _ratioBadge->setName("UI_IMG_RATIO");
  _list = ui::put(_frame, LayerPrisonList::create({battleSize.width, listTopInLobby}), {middleX, listBottom},
                  {0.5f, 0});
}

bool PopupPrison::isInRun() const {
  // _battle may be null here, and then the manager's flag alone decides.
  return PrisonManager::getInstance()->isDungeonPlay() || (_battle && _battle->isBusy());
}

void PopupPrison::drawUI() {
  const bool isHell = _shownType == PrisonManager::FIRE;
  _currencyDefault->setVisible(!isHell);
  _currencyHell->setVisible(isHell);
  // The opposite of the two lines that follow: the window can be minimised just when its buttons
  // and sub-menu are hidden.
  _minimizeButton->setVisible(isInRun());
  _contents->setVisible(!isInRun());
  _subMenu->setVisible(!isInRun());
  _hearts->redraw();
  _subMenu->redraw();
  drawUIList();
}

void PopupPrison::drawUIList() {
  const float top = isInRun() ? listTopInRun : listTopInLobby;
  _listHeader->setY(top);
  // The list fills what lies between the bottom margin and the header: 535 - 40 - 10 = 485 in the
  // lobby, 565 - 40 - 10 = 515 in a run. It gets its size before it is drawn.
  _list->setContentSize({battleSize.width, top - headerHeight - listBottom});
  _list->onDrawList();

  // Tickets do nothing for the quests of hell.
  const int ratio = _shownType == PrisonManager::FIRE ? -1 : PrisonManager::getInstance()->getTicketUseIdx();
  // The place is -1 when no listed multiplier is in force. This test is also the bounds check for
  // the array: place 3 shows the x5 badge, place 5 shows none.
  _ratioBadge->setVisible(ratio >= 0 && ratio < std::ssize(ratioBadges));
  if (_ratioBadge->isVisible()) _ratioBadge->setPicture(ratioBadges[ratio]);
}
