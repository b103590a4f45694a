/*
 * Lets the player switch notifications by kind, under one master switch. The switches live in
 * UserInfoConfig and not in the popup: a touch is saved there first, and then GameData renews the
 * notification by the name of its kind. The rows come from a fixed table, cut down while the
 * expedition is closed. A change of the master rebuilds them, since it decides whether they can be
 * touched.
 */
#include "game/shell/settings/PopupSettingsAlarm.h"

#include "engine/nodes/Sprite.h"
#include "game/core/tables/ParameterManager.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/settings/SwitchRow.h"
#include "game/ui/Ui.h"

namespace {

constexpr float titleHeight = 75, masterHeight = 150, margin = 25;

struct Alarm {
  E_ALARM_ACTIVE alarm = E_ALARM_ACTIVE::PUSH_ALL;
  const char* text = "";
  // What the server calls the wait whose end it tells.
  const char* kind = "";
  // Leaves the row out while the expedition is closed. The two prison kinds don't set it, so the
  // list is never empty.
  bool needsExpedition = false;
};
constexpr Alarm alarms[] = {
    {E_ALARM_ACTIVE::PUSH_PRISON_ENTER, "t_ui_push_noti_prison_enter", "prison"},
    {E_ALARM_ACTIVE::PUSH_PRISON_JELLY, "t_ui_push_noti_prison_jelly", "jelly"},
    {E_ALARM_ACTIVE::PUSH_EXPEDITION, "t_ui_push_noti_expedition", "expedition", true},
    {E_ALARM_ACTIVE::PUSH_EXPEDITION_CAT, "t_ui_push_noti_expedition_cat", "expedition_cat", true},
};

std::vector<Alarm> listedAlarms() {
  // In spite of its name, the parameter is 0 while the expedition is closed.
  const bool hasExpedition = ParameterManager::getInstance()->getParameterInteger("expedition_close") != 0;
  std::vector<Alarm> listed;
  for (const Alarm& alarm : alarms) {
    if (hasExpedition || !alarm.needsExpedition) listed.push_back(alarm);
  }
  return listed;
}

// Plans the notification anew, or takes it back when it is switched off.
void renew(const Alarm& alarm) {
  // Only the kind is passed on, not whether it is on, so the switch has to be saved before this is
  // called.
  GameData::getInstance()->requestPushInfo(alarm.kind);
}

}  // namespace

bool PopupSettingsAlarm::isAnyAlarmOn() {
  return std::any_of(std::begin(alarms), std::end(alarms),
                     [](const Alarm& row) { return UserInfoConfig::getInstance()->isAlarm(row.alarm); });
}

bool PopupSettingsAlarm::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({632, 848});
  addTitle(ui::text("t_ui_push_noti_all_2"));
  addCloseButton();
  hideOnTouchOutside();
  uiMaster();
  _list = ui::put(_frame, Node::create(), {margin, margin});
  // 848 - 75 - 150 - 50 leaves a height of 573 for the rows, and 632 - 50 a width of 582. uiList
  // divides this height, so the size is set before it runs.
  _list->setContentSize(
      {_frame->width() - 2 * margin, _frame->height() - titleHeight - masterHeight - 2 * margin});
  uiList();
  return true;
}

void PopupSettingsAlarm::hide() {
  _closed.call();
  DelegatePopup::hide();
}

void PopupSettingsAlarm::uiMaster() {
  const Size size(_frame->width() - 2 * margin, masterHeight);
  const SwitchRow::Switch master{.text = "t_ui_push_noti_all_1",
                                 .isOn = UserInfoConfig::getInstance()->isAlarm(E_ALARM_ACTIVE::PUSH_ALL),
                                 .color = Rgb::yellow};
  // Hung in the frame and not in the list, because its callback ends in uiList, which clears the
  // list while the touch is still being handled.
  Node* row = ui::put(_frame, SwitchRow::create(size, master, [this](bool on) { callbackFunctionAll(on); }),
                      {margin, _frame->height() - titleHeight - masterHeight});
  Sprite* line = ui::put(row, Sprite::create("Assets/ui_common/base_line_1_1.png"), {size.width / 2, 0});
  if (line->hasPicture()) line->setScaleX(size.width / line->width());
}

void PopupSettingsAlarm::uiList() {
  const UserInfoConfig* config = UserInfoConfig::getInstance();
  const std::vector<Alarm> listed = listedAlarms();
  // The rows share the full height: four get 143.25 each, and the two that stay without the
  // expedition get 286.5.
  const Size size(_list->width(), _list->height() / static_cast<float>(listed.size()));
  _list->removeAll();
  float y = _list->height();
  for (const Alarm& row : listed) {
    const SwitchRow::Switch state{row.text, config->isAlarmOriginal(row.alarm),
                                  config->isAlarm(E_ALARM_ACTIVE::PUSH_ALL)};
    // The row is copied, since `listed` ends with this method while the callback lives on with the
    // check box.
    const auto changed = [row](bool on) {
      UserInfoConfig::getInstance()->setAlarm(row.alarm, on);
      renew(row);
    };
    y -= size.height;
    ui::put(_list, SwitchRow::create(size, state, changed), {0, y});
  }
}

void PopupSettingsAlarm::callbackFunctionAll(bool on) {
  UserInfoConfig::getInstance()->setAlarm(E_ALARM_ACTIVE::PUSH_ALL, on);
  for (const Alarm& alarm : listedAlarms()) renew(alarm);
  uiList();
}
