/*
 * Builds the buttons around the battle and the line with the season's remaining time. uiIcons
 * empties the container and lays out a left column, a right column and the attack button in one
 * new menu, so counts and ticket pictures are as fresh as the last refresh. Buttons that open
 * another view or attack are mostly wrapped in betweenAttacks, which asks NewRaidManager at each
 * press whether an attack plays. Marks, countdowns and the season's text are tied to their nodes
 * and change without a refresh.
 */
#include "engine/nodes/NineSlice.h"
#include "game/core/TovUtils.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/battle/UILayerRaidMain.h"
#include "game/raid/missions/PopupRaidMission.h"
#include "game/raid/stats/PopupRaidTotalLevelEffect.h"
#include "game/social/chat/PopupChat.h"
#include "game/social/ranking/PopupTierRanking.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Refresher.h"
#include "game/ui/popups/PopupHelp.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// From the edge of the screen to the middle of a column of buttons.
constexpr float columnInset = 52;
constexpr int helpPages = 9;

// For a button that does nothing while an attack plays.
MenuItem::Callback betweenAttacks(std::function<void()> press) {
  // The check runs at the press and not when the button is made, so nothing has to be redrawn when
  // an attack starts. The press is moved into the callback, which owns it as long as the button
  // lives.
  return [press = std::move(press)](Ref*) {
    if (!NewRaidManager::getInstance()->isAttack()) press();
  };
}

Node* addButton(Node* menu, const char* name, const std::string& picture, Vec2 position,
                MenuItem::Callback press) {
  Node* button = ui::put(menu, ui::button(picture, std::move(press)), position);
  button->setName(name);
  return button;
}

CText* addCaption(Node* button, const std::string& text) {
  return ui::put(button, ui::outlinedLabel(text, {.size = 18}), {button->width() / 2, 0});
}

}  // namespace

void UILayerRaidMain::uiIcons() {
  // Anything else that was added to this container goes too, including a level-up badge that is
  // still rising.
  _icons->removeAll();
  CText* season = ui::outlinedLabel("", {.box = {width() - 100, 34}, .wraps = false});
  ui::put(_icons, season, {width() / 2, height() - 5}, {0.5f, 1});
  // The label starts empty and takes its text from the refresher, which captures it as a plain
  // pointer and is therefore attached to that same label.
  addRefresher(season, 60, [season] { season->setString(raid::seasonTimeLeft()); });
  auto* menu = ui::addMenu(_icons);
  uiLeftColumn(menu);
  uiRightColumn(menu);
  uiAttackButton(menu);
}

void UILayerRaidMain::uiLeftColumn(Node* menu) {
  constexpr float pitch = 76;
  // Positions are measured from the top, so the column keeps its place under the gauges at any
  // height. The three buttons sit at 180, 256 and 332 below the top.
  const float top = height() - 180;
  uiMissionButtons(menu, {columnInset, top});
  addButton(menu, "RAID_HELP", "Assets/ui_common/icon_help.png", {columnInset, top - pitch},
            betweenAttacks([] {
              showPopup<PopupHelp>(helpPages, "t_ui_raid_main_info_title_%d", "t_ui_raid_main_info_msg_%d");
            }));
  // The chat isn't wrapped in betweenAttacks, so it opens during an attack too.
  addButton(menu, "RAID_CHAT", "Assets/ui/chatting/btn_chatting.png", {columnInset, top - 2 * pitch},
            [](Ref*) { PopupChat::open(E_CHAT_TYPE::RAID); })
      ->setScale(0.6f);
}

void UILayerRaidMain::uiMissionButtons(Node* menu, Vec2 position) {
  constexpr Size tagSize{150, 40};
  const NewRaidManager* raid = NewRaidManager::getInstance();
  const bool hasTicket = raid->isTicket();
  // The button and the tag beside it share this callback, so a press on either opens the missions.
  const MenuItem::Callback open = betweenAttacks([this] { onClickMission(); });
  Node* button =
      addButton(menu, "RAID_MISSIONS",
                hasTicket ? "Assets/ui/bg_icon/icon_mission2_1.png" : "Assets/ui/bg_icon/icon_mission.png",
                position, open);
  // The mark asks the manager through a function instead of a fixed value, so it can follow
  // missions that are completed while these buttons stand.
  addCheckedReddot(button, {0, button->height()}, {0.5f, 0.5f}, 2,
                   [] { return NewRaidManager::getInstance()->isMissionComplete(); });

  auto* tag = ui::wideButton(
      hasTicket ? "Assets/ui_common/base_text_2_5.png" : "Assets/ui_common/base_text_2_4.png", tagSize, open);
  // The position is the button's middle. Half its width further is its right edge, where the tag
  // begins.
  ui::put(menu, tag, position + Vec2(button->width() / 2, 0), {0, 0.5f})->setName("RAID_TICKET");
  const ui::Look look{.color = hasTicket ? Rgb(255, 228, 92) : Rgb(204, 204, 204),
                      .box = {tagSize.width - 20, tagSize.height},
                      .horizontal = Align::start,
                      .wraps = false};
  ui::put(tag, ui::label(ui::text(hasTicket ? "t_ui_raid_tickt_noti_on" : "t_ui_raid_tickt_noti_off"), look),
          ui::middle(tag));
}

void UILayerRaidMain::uiRightColumn(Node* menu) {
  constexpr float pitch = 100;
  const Vec2 top(width() - columnInset, height() - 178);
  // The dragon's wing reaches behind the buttons.
  Node* shade = NineSlice::create("Assets/ui_common/base_box_1_13.png", {}, {96, 3 * pitch + 4});
  // The shade is 304 high for three buttons 100 apart. Its middle lies 104 below the first button,
  // so it reaches from 48 above that button's middle to 56 below the last one's.
  shade->setOpacity(190);
  // The negative order keeps the shade behind the menu, although it is added to the container
  // after it.
  ui::put(_icons, shade, top - Vec2(0, pitch + 4))->setZ(-1);
  // This button only explains itself with a toast, so it stays active during an attack. The
  // caption below it counts down to the next attack time.
  Node* refill = addButton(menu, "RAID_REFILL", "Assets/ui/prison/icon_prison_time.png", top,
                           [this](Ref*) { showToast("t_ui_new_raid_toast_daytime"); });
  ui::countDown(addCaption(refill, ""), NewRaidManager::getInstance()->getNextAttackTime(), ui::asClock);

  Node* ranking =
      addButton(menu, "RAID_RANKING", "Assets/ui/ranking/icon_ranking_2.png", top - Vec2(0, pitch),
                betweenAttacks([] { showPopup<PopupTierRanking>(E_RANK_LOCAL_TYPE::RAID); }));
  addCaption(ranking, ui::text("t_ui_rank_icon"));

  Node* effects =
      addButton(menu, "RAID_EFFECTS", "Assets/ui/raid/icon_cumulative_lv.png", top - Vec2(0, 2 * pitch),
                betweenAttacks([] { showPopup<PopupRaidTotalLevelEffect>(); }));
  addCaption(effects, ui::text("t_ui_stat_reward_icon"));
}

// The button stays enabled at a count of 0, because onClickAttack then offers another attack.
void UILayerRaidMain::uiAttackButton(Node* menu) {
  const NewRaidManager* raid = NewRaidManager::getInstance();
  Node* button = addButton(menu, "RAID_ATTACK", "Assets/ui/raid/btn_attack_1.png", {width() / 2, 5},
                           betweenAttacks([this] { onClickAttack(); }));
  // With the anchor at its lower edge, the button stands 5 above the bottom whatever the height of
  // its picture.
  button->setAnchor({0.5f, 0});
  const std::string count =
      TovUtils::format("%d/%d", raid->getAttackCount(), raid->getSettingInt("attack_count"));
  ui::put(button, ui::outlinedLabel(count, {.size = 22}), {button->width() / 2, 24});
}

void UILayerRaidMain::onClickMission() {
  auto* missions = PopupRaidMission::create();
  // The popup reports a closed raid through this callback, which closes the raid's window as well.
  // The guard keeps it from touching this layer once it is gone.
  missions->setCallbackHide(whileAlive(this, [this] { callbackHide(); }));
  missions->show();
}
