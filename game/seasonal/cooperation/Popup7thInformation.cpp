/*
 * Builds a framed popup once, in init, as a centred column of texts and pictures from the top
 * down. uiContent keeps a running top edge that moves down with each stacked node, so the order of
 * the calls is the order on the screen. The prize skin comes from the personal ladder, and its
 * picture and text drop out when no level pays one. The confirm button just hides the popup.
 */
#include "game/seasonal/cooperation/Popup7thInformation.h"

#include "engine/nodes/Sprite.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/seasonal/cooperation/CooperationClock.h"
#include "game/seasonal/cooperation/CooperationRules.h"
#include "game/seasonal/cooperation/Event7thManager.h"
#include "game/ui/Ui.h"

namespace {

// The premium skin that the personal ladder leads to; null when it holds none.
const InfoCostumeSkin* prizeSkin() {
  for (const InfoEvent7thPerson* level : Event7thManager::getInstance()->getPersonalInfo()) {
    // The first premium skin in the ladder's order wins. A level whose reward can't be converted
    // is passed over.
    const InfoItems* reward = ItemsManager::getInstance()->getConvert(level->getReward());
    if (reward && reward->getIdx() == static_cast<int>(E_ITEMS::PREMIUM_SKIN))
      return CostumeSkinManager::getInstance()->getInfoSkin(reward->getTypeParams());
  }
  return nullptr;
}

std::string describe(const InfoCostumeSkin& skin) {
  const std::string text = ui::text("t_ui_coevt_skin") + "\n" + skin.getName();
  if (!skin.raisesDamage() || skin.getBuffStrength() <= 0) return text;
  // The strength is a fraction: 0.5 is shown as 50. The cast drops whatever is left over a whole
  // percent.
  const int percent = static_cast<int>(skin.getBuffStrength() * 100);
  return text + "\n(" + ui::text("t_costume_skin_option", percent) + ")";
}

std::string inHours(ui::TimeLeft left) {
  return ui::text("t_ui_raid_event_time_remain", left.allHours(), left.minutes, left.seconds);
}

}  // namespace

bool Popup7thInformation::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // uiContent measures the frame, so the size has to be set before it runs.
  _frame->setContentSize({650, 1030});
  addTitle(ui::text("t_ui_coevt_ready_title"));
  addCloseButton();
  uiContent();
  return true;
}

void Popup7thInformation::uiContent() {
  const float width = _frame->width() - 60;
  float top = _frame->height() - 75;
  const auto stack = [this, &top](Node* parent, Node* node, float margin) {
    // The node hangs by its top centre. In a frame 1030 high the column starts at 955; a margin of
    // 25 puts the first node's top at 930, and if it is 40 high, the next one starts from 890.
    ui::put(parent, node, {_frame->width() / 2, top - margin}, {0.5f, 1});
    top -= margin + node->boundingBox().height;
  };
  const bool isClosing = EventManager::getInstance()->isActivatedEvent(timedEvent::cooperationOver);
  stack(_frame, ui::label(ui::text(isClosing ? "t_ui_evt_welcome_over" : "t_ui_evt_welcome"), {.size = 32}),
        25);
  if (const InfoCostumeSkin* skin = prizeSkin()) {
    const std::string picture =
        SafeFormat::fill("Assets/character_hero/skin/skin_%02d_walk_1.png", skin->getIdx());
    Sprite* figure = ui::pixelArt(picture, 4);
    // The negative margin lifts the figure by 20, into the space below the greeting.
    stack(_frame, figure, -20);
    // The picture leaves room for a weapon at its right.
    figure->setPosition(figure->position() + Vec2(26, 0));
    stack(_frame, ui::label(describe(*skin), {.color = ui::gold, .box = {width, 110}}), 10);
  }
  stack(_frame, ui::label(ui::text("t_ui_coevt_ready_text"), {.box = {width, 200}}), 10);
  stack(_frame, cooperationClock(inHours), 20);
  const std::string condition =
      ui::text("t_ui_evt_condition", cooperation::firstFloor, cooperation::prisonRunsNeeded);
  stack(_frame, ui::label(condition, {.box = {width, 80}}), 30);
  stack(ui::addMenu(_frame),
        ui::wideButton(
            "Assets/ui_common/btn_1_1_on.png", {150, 80}, ui::text("t_ui_confirm"), [this](Ref*) { hide(); },
            28),
        40);
}
