/*
 * Shows one guild mission list, daily or weekly, as rows with a gauge and rewards. The layer
 * fetches its records once in init and subscribes to mission events, and each event reloads the
 * list, which asks the layer again for count, sizes and cells. A press carries only the mission's
 * number; the handler looks the record up afresh and sends the claim if it is still due. The
 * destructor must end the subscription, because its callback holds a bare pointer to the layer.
 */
#include "game/adventure/hall/UILayerAdventureMission.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/PopupLoading.h"

using ModelInfo::InfoQuest;

namespace {

constexpr Rgb rewardedTint{90, 90, 90};

void addGoal(Node* row, const InfoQuest& mission) {
  hallLooks::addLine(row, ui::text(mission.name), 24, {row->width() * 0.6f, row->height() / 2},
                     {15, row->height() * 0.72f})
      ->label()
      ->setStrikeThrough(mission.isRewarded);

  // A mission without a target counts as full, which also avoids dividing by zero. With 3 of 4
  // done the gauge gets 75.
  const double percent = mission.targetCount > 0 ? 100.0 * mission.count / mission.targetCount : 100;
  Sprite* gauge = hallLooks::gauge("Assets/ui/adventure/adventure_mission_gauge_bg.png",
                                   "Assets/ui/adventure/adventure_mission_gauge_orange.png", percent);
  ui::put(row, gauge, {15, row->height() * 0.28f}, {0, 0.5f});
  if (mission.isRewarded) gauge->find("FILL")->setColor(rewardedTint);
  const std::string count = std::to_string(mission.count) + "/" + std::to_string(mission.targetCount);
  ui::put(gauge, ui::outlinedLabel(count, {.size = 18}), ui::middle(gauge));
}

void addRewards(Node* row, const InfoQuest& mission) {
  Node* rewards =
      ui::itemRow(mission.rewardItems, {.size = {75, 75}, .iconSide = 44, .iconRise = 10}, 10, 250);
  ui::put(row, rewards, {row->width() - 14, row->height() / 2}, {1, 0.5f});
  if (!mission.isRewarded) return;
  rewards->setColor(rewardedTint);
  // The texts sit two levels down, among the parts of each item's box. Parts that are not a CText,
  // such as icons, fail the cast and are passed over.
  for (const Node* box : rewards->children()) {
    for (Node* part : box->children()) {
      if (auto* count = dynamic_cast<CText*>(part)) count->label()->setStrikeThrough(true);
    }
  }
}

}  // namespace

UILayerAdventureMission::~UILayerAdventureMission() {
  AdventureManager::getInstance()->unSubMissionEvent(this);
}

bool UILayerAdventureMission::init(Size size, E_ADVENTURE_MISSION_TYPE type) {
  if (!UILayerAdventureParent::init()) return false;
  setContentSize(size);
  _type = type;
  AdventureManager* manager = AdventureManager::getInstance();
  _missions = manager->getListMissionFromType(type);
  manager->subMissionEvent({this, [this] { refreshUI(); }});

  constexpr float barHeight = 60;
  // The heading takes the top 60 units and the list gets the remaining height, so both follow from
  // barHeight.
  uiTop(hallLooks::addArea(this, {size.width, barHeight}, size.height));
  _list = ui::put(this, CListView::create(this, size + Size(0, -barHeight)), {size.width / 2, 0}, {0.5f, 0});
  return true;
}

void UILayerAdventureMission::refreshUI() {
  _list->reloadData();
}

void UILayerAdventureMission::uiTop(Node* bar) {
  ui::put(bar, ui::pixelArt("Assets/ui/adventure/adventure_mission_title_box.png", 2), ui::middle(bar));
  const bool isWeekly = _type == E_ADVENTURE_MISSION_TYPE::WEEKLY;
  hallLooks::addLine(bar, ui::text(isWeekly ? "t_ui_advt_mission_weekly_1" : "t_ui_advt_mission_daily_1"), 24,
                     bar->contentSize() + Size(-60, 0), {30, bar->height() / 2});
}

Size UILayerAdventureMission::listviewCellSize(CListView* view, int) {
  return {view->width(), 110};
}

int64_t UILayerAdventureMission::listviewNumberOfCells(CListView*) {
  return std::ssize(_missions);
}

void UILayerAdventureMission::listviewCell(CListView*, Layout* cell, int index) {
  const InfoQuest& mission = *_missions[index];
  const Size size(698, 102);
  // The number is captured by value, so the press does not depend on the record reference that was
  // used to build this cell.
  auto* row = ui::wideButton("Assets/ui_common/list_bg_s_2_1.png", size,
                             [this, idx = mission.idx](Ref*) { onClickMissionComplete(idx); });
  ui::put(ui::addMenu(cell), row, ui::middle(cell))->setTag(mission.idx);
  row->setName(mission.name);
  // The highlight and the veil are added before the goal and rewards. They change the row's
  // background, while a rewarded mission's gauge and items get their own tint in addGoal and
  // addRewards.
  if (AdventureManager::isClaimable(mission))
    ui::put(row, NineSlice::create("Assets/ui_common/list_bg_s_2_0.png", {}, size), ui::middle(row));
  if (mission.isRewarded) {
    Node* veil = ui::put(row, NineSlice::create("Tov/10x10.png", {}, size), ui::middle(row));
    veil->setColor(Rgb::black);
    veil->setOpacity(150);
  }
  addGoal(row, mission);
  addRewards(row, mission);
}

void UILayerAdventureMission::onClickMissionComplete(int missionIdx) {
  AdventureManager* manager = AdventureManager::getInstance();
  // The state may have changed since the row was drawn, so the mission is looked up and checked
  // again. An unknown or unclaimable one ends here without a request.
  const InfoQuest* mission = manager->getInfoMission(_type, missionIdx);
  if (!mission || !AdventureManager::isClaimable(*mission)) return;
  manager->requestMissionComplete(PopupLoading::whenAnswered(this, guild::showIfFailed), _type, missionIdx);
}
