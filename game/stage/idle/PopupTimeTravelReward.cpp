/*
 * Shows the result of a time jump and grants it when the popup is left. The numbers come from the
 * calculation that TimeTravelManager still holds, so the popup has to be built before OnReward is
 * called. Confirming and closing lead to the same onClickClose, which grants, saves and replaces
 * the scene.
 */
#include "game/stage/idle/PopupTimeTravelReward.h"

#include "engine/nodes/Sprite.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/idle/IdleAmount.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/ui/Ui.h"

namespace {
constexpr float margin = 25;
constexpr float buttonHeight = 89;
}  // namespace

bool PopupTimeTravelReward::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The stage below stands still until its reward is taken.
  setHideAll(false);
  _frame->setContentSize({630, 564});
  addTitle(ui::text("t_ui_time_jump_title"));
  // Replaces the button's own callback; a plain close would leave the reward ungranted and the
  // charge still owed.
  addCloseButton()->setCallback([this](Ref*) { onClickClose(); });
  uiFloors();
  uiReward();
  auto* confirm =
      ui::button("Assets/ui_common/btn_ok.png", ui::text("t_ui_confirm"), [this](Ref*) { onClickClose(); });
  confirm->setName("CONFIRM");
  ui::put(ui::addMenu(_frame), confirm, {_frame->width() / 2, margin + buttonHeight / 2});
  return true;
}

// Reads the present floor as the start of the climb, which holds only while the reward is not yet
// granted. From floor 990 with 25 climbed the row shows 990, 1015 and "+ 25".
void PopupTimeTravelReward::uiFloors() {
  const int floor = UserInfo::getInstance()->getFloor(E_PLACE::NORMAL);
  const int climbed = TimeTravelManager::getInstance()->getRewardFloor();
  auto* box = NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {_frame->width() - 2 * margin, 86});
  ui::put(_frame, box, {_frame->width() / 2, _frame->height() - 92}, {0.5f, 1});

  const float y = box->height() / 2;
  const ui::Look floorLook{.size = 28, .box = {165, 50}, .wraps = false};
  ui::put(box, Sprite::create("Assets/ui/offline/icon_offline_normal.png"), {42, y});
  ui::put(box, ui::label(ui::text("t_ui_town_floor", floor), floorLook), {160, y});
  ui::put(box, Sprite::create("Assets/ui_common/btn_shortcuts_4.png"), {270, y});
  ui::put(box, ui::label(ui::text("t_ui_town_floor", cappedSum(floor, climbed)), floorLook), {380, y});
  Sprite* tag = ui::put(box, Sprite::create("Assets/ui_common/text_box_s1.png"), {520, y});
  const ui::Look gain{
      .size = 26, .color = {81, 255, 0}, .box = {tag->width() - 8, tag->height()}, .wraps = false};
  ui::put(tag, ui::label(TovUtils::format("+ %d", climbed), gain), ui::middle(tag));
}

void PopupTimeTravelReward::uiReward() {
  // Stands on the button row: its lower edge is at 2 * 25 + 89 = 139 and its top at 364, which
  // leaves 22 below the floor box that ends at 564 - 92 - 86 = 386.
  Node* layer = ui::put(_frame, ui::group({_frame->width() - 2 * margin, 225}),
                        {_frame->width() / 2, 2 * margin + buttonHeight}, {0.5f, 0});
  const float middle = layer->width() / 2;
  Sprite* header = ui::put(layer, Sprite::create("Assets/ui_common/base_text_1_4.png"),
                           {middle, layer->height()}, {0.5f, 1});
  ui::put(header, ui::label("REWARD"), ui::middle(header));

  const TimeTravelManager* jump = TimeTravelManager::getInstance();
  const auto addBox = [layer](Vec2 position, const char* icon, const std::string& amount) {
    auto* box = NineSlice::create("Assets/ui/offline/offline_item_box1.png", {}, {242, 46});
    addIdleAmount(ui::put(layer, box, position), box->height() / 2, icon, amount);
  };
  // The centres are 252 apart and the boxes 242 wide, so 10 stays free between the columns.
  const float left = middle - 126, right = middle + 126;
  addBox({left, 148}, "Assets/icon/menu_key.png", TovUtils::convertNumberToShort(jump->getRewardKey()));
  addBox({right, 148}, "Assets/icon/icon_point1.png", std::to_string(jump->getRewardPoint()));
  addBox({left, 97}, "Assets/icon/icon_jewel.png", std::to_string(jump->getRewardGem()));
  addBox({right, 97}, "Assets/icon/menu_coin.png", TovUtils::convertNumberToShort(jump->getRewardGold()));
  ui::put(layer, ui::label(ui::text("t_ui_time_jump_reward_mag"), {.box = {layer->width(), 70}}), {middle, 0},
          {0.5f, 0});
}

void PopupTimeTravelReward::onClickClose() {
  // Comes first so that saveAllData takes in what was granted. The scene is replaced last, and the
  // new stage then starts from the granted state.
  TimeTravelManager::getInstance()->OnReward();
  DataManager::getInstance()->saveAllData();
  UtilsScene::sceneReplace(UtilsScene::STAGE);
}
