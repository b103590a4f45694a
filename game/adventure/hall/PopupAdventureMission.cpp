/*
 * Lays out the mission window from the top down: a header, the daily list, the weekly list and a
 * claim button. The window subscribes to the manager's mission events, and its handler rebuilds
 * just the button's area, so the button's look follows whether there is something to claim.
 */
#include "game/adventure/hall/PopupAdventureMission.h"

#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/adventure/hall/UILayerAdventureMission.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

PopupAdventureMission::~PopupAdventureMission() {
  // The handler subscribed in init() captures this, so the subscription must end with the popup.
  AdventureManager::getInstance()->unSubMissionEvent(this);
}

bool PopupAdventureMission::init() {
  if (!initFrame({730, 1190}, ui::text("t_ui_advt_mission_title_1"))) return false;
  float top = _frame->height() - titleStripHeight;
  // Hands out areas downward: std::exchange gives the old top to the area and leaves top lowered
  // by height and gap. After the header of 180 with a gap of 5, the daily list begins 185 lower.
  const auto nextArea = [&](float height, float gapBelow) {
    return hallLooks::addArea(_frame, {_frame->width() - 10, height},
                              std::exchange(top, top - height - gapBelow));
  };
  const auto addList = [](Node* area, E_ADVENTURE_MISSION_TYPE type) {
    area->add(UILayerAdventureMission::create(area->contentSize(), type));
  };
  uiTop(nextArea(180, 5));
  addList(nextArea(500, 5), E_ADVENTURE_MISSION_TYPE::DAILY);
  addList(nextArea(285, 0), E_ADVENTURE_MISSION_TYPE::WEEKLY);
  _bottomArea = nextArea(130, 0);
  uiBottom();
  // Subscribed once _bottomArea exists, since the handler clears and refills it.
  AdventureManager::getInstance()->subMissionEvent({this, [this] { uiBottom(); }});
  return true;
}

void PopupAdventureMission::uiTop(Node* header) {
  ui::put(header, ui::pixelArt("Assets/ui/adventure/adventure_mission_top_img.png", 4),
          ui::middle(header) - Vec2(0, 5));
  hallLooks::addLine(header, ui::text("t_ui_advt_mission_info_1"), 22, {480, 62}, {30, 35});
}

void PopupAdventureMission::uiBottom() {
  _bottomArea->removeAll();
  const bool isDue = AdventureManager::getInstance()->isMissionComplete();
  auto* button = ui::wideButton(
      isDue ? "Assets/ui_common/btn_1_4_on.png" : "Assets/ui_common/btn_1_off.png", {698, 88},
      ui::text("t_ui_attend_receive_all"), [this](Ref*) { onClickAllComplete(); }, 30);
  ui::put(ui::addMenu(_bottomArea), button, ui::middle(_bottomArea))->setName("CLAIM_ALL");
}

void PopupAdventureMission::onClickAllComplete() {
  AdventureManager* manager = AdventureManager::getInstance();
  // The button has a handler in its unlit look too, so the condition is tested again at the press.
  if (manager->isMissionComplete())
    manager->requestMissionAllComplete(PopupLoading::whenAnswered(this, guild::showIfFailed));
}
