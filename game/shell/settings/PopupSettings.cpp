/*
 * Lays out sound sliders, a column of switches and a button to the alarm settings, from top to
 * bottom of a fixed frame. Each control starts with the stored state and writes its change
 * straight back, so there is nothing to confirm. A switch is stored in UserInfoConfig and, where
 * it concerns the hero, also told to the one now in the stage. The alarm button is built anew when
 * the alarm popup reports back.
 */
#include "game/shell/settings/PopupSettings.h"

#include "engine/widgets/Layout.h"
#include "engine/widgets/Slider.h"
#include "game/core/SoundManager.h"
#include "game/core/UtilsWidget.h"
#include "game/player/UserInfoConfig.h"
#include "game/shell/GameApplication.h"
#include "game/shell/settings/PopupSettingsAlarm.h"
#include "game/shell/settings/SwitchRow.h"
#include "game/stage/actors/DelegateBattleInfo.h"
#include "game/stage/actors/Hero.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

// The heights of the frame's parts, from its top; the switches take the rest.
constexpr float titleHeight = 75, soundHeight = 150, buttonHeight = 110;
constexpr float margin = 25;

// One switch for each entry, in this order from the top. The rows share the height between sound
// and button, so another entry makes all of them lower.
constexpr struct {
  E_FUNCTION_ACTIVE function;
  const char* text;
} functions[] = {
    {E_FUNCTION_ACTIVE::SPEECH_BUBBLE, "t_ui_speech_bubble"},
    {E_FUNCTION_ACTIVE::BATTERY_AUTO, "t_ui_battery_auto"},
    {E_FUNCTION_ACTIVE::DAMAGE, "t_ui_damage"},
    {E_FUNCTION_ACTIVE::SKIN_ATTACK_EFFECT, "t_ui_menu_skin_attack_effect"},
    {E_FUNCTION_ACTIVE::WEAPON_ATTACK_EFFECT, "t_ui_menu_weapon_attack_effect"},
    {E_FUNCTION_ACTIVE::OFFLINE, "t_ui_offline_reward"},
};

}  // namespace

bool PopupSettings::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({632, 848});
  addTitle(ui::text("t_ui_menu_setting"));
  addCloseButton();
  hideOnTouchOutside();

  // The middle of the sound part is 848 - 75 - 75 = 698, which puts the sliders at 723 and 673.
  const float soundMiddle = _frame->height() - titleHeight - soundHeight / 2;
  addVolume("t_ui_sound_bg", soundMiddle + 25, SoundManager::GetSoundBgmVol(), SoundManager::SetSoundBgmVol);
  addVolume("t_ui_sound_effect", soundMiddle - 25, SoundManager::GetSoundEffectVol(),
            SoundManager::SetSoundEffectVol);
  uiFunctions();
  uiAlarmButton();
  return true;
}

// The text key also names the slider. The setter is a plain function pointer, so the callback
// holds nothing of this popup.
void PopupSettings::addVolume(const char* text, float y, float volume, void (*setVolume)(float)) {
  CText* label =
      ui::label(ui::text(text), {.size = 28, .box = {110, 44}, .horizontal = Align::start, .wraps = false});
  label->enableBold();
  ui::put(_frame, label, {margin, y}, {0, 0.5f});

  auto* slider = Slider::create("Assets/ui/sound/sound_box_1.png", "Assets/ui/sound/sound_box_2.png",
                                "Assets/ui/sound/sound_box_control.png");
  slider->setName(text);
  // Volumes run from 0 to 1 and the slider from 0 to 100, so 0.7 becomes 70. Rounding matters
  // because a product just under a whole number would lose a full step in the cast.
  slider->setPercent(static_cast<int>(std::lround(volume * 100)));
  slider->onChange([setVolume](Slider* moved, Slider::Change change) {
    // Set only on release: while the ball is being dragged, the volume stays as it was.
    if (change == Slider::Change::released) setVolume(static_cast<float>(moved->percent()) / 100);
  });
  // The ball stands out over the ends of the bar, and must not cover the text.
  ui::put(_frame, slider, {2 * margin + label->width(), y}, {0, 0.5f});
}

// The rows start at 848 - 75 - 150 = 623 and end at 110, above the button. Six of them get (623 -
// 110) / 6 = 85.5 each.
void PopupSettings::uiFunctions() {
  float y = _frame->height() - titleHeight - soundHeight;
  const Size size(_frame->width() - 2 * margin, (y - buttonHeight) / std::size(functions));
  for (const auto& row : functions) {
    // Lowered before placing, because y is the row's lower edge: the first one stands at 537.5.
    y -= size.height;
    const bool isOn = UserInfoConfig::getInstance()->isFunction(row.function);
    ui::put(_frame,
            SwitchRow::create(size, {row.text, isOn}, [row](bool on) { setFunction(row.function, on); }),
            {margin, y});
  }
}

// Stores the switch first, then brings what is already running in line with it.
void PopupSettings::setFunction(E_FUNCTION_ACTIVE function, bool on) {
  UserInfoConfig::getInstance()->setFunction(function, on);
  // Switching the offline reward off also cancels its reminder; switching it on plans none here.
  if (function == E_FUNCTION_ACTIVE::OFFLINE && !on) GameApplication::cancelReminder();
  // Only switching the bubbles off brings up a notice.
  if (function == E_FUNCTION_ACTIVE::SPEECH_BUBBLE && !on) {
    PopupDefault* notice =
        PopupDefault::create(ui::text("t_ui_menu_bubble_off"), ui::text("t_ui_menu_msg_15"));
    notice->addButton(ui::text("t_ui_confirm"));
    notice->show();
  }

  // A hero who comes later reads the switches by himself.
  Model::Hero* hero = DelegateBattleInfo::runningHero();
  // Outside a stage the stored value is all there is to change.
  if (!hero) return;
  // The hero holds settings of his own for these four, so each has to be passed on. The battery
  // and offline switches don't concern him.
  if (function == E_FUNCTION_ACTIVE::SPEECH_BUBBLE) hero->setTalkShow(on);
  if (function == E_FUNCTION_ACTIVE::DAMAGE) hero->setShowDamage(on);
  if (function == E_FUNCTION_ACTIVE::SKIN_ATTACK_EFFECT) hero->setShowSkinAttackEffect(on);
  if (function == E_FUNCTION_ACTIVE::WEAPON_ATTACK_EFFECT) hero->setShowWeaponAttackEffect(on);
}

// Called by init and again after each result from the alarm popup, since the icon shows whether
// some alarm is on.
void PopupSettings::uiAlarmButton() {
  constexpr const char* name = "ALARM_MENU";
  const Size size(306, 90);
  auto* button = TovNode::TovMenuItemSprite::create(
      NineSlice::create("Assets/ui_common/btn_1_2_on.png", {30, 32, 2, 2}, size), nullptr,
      [this](Ref*) { onClickAlarmSetting(); });
  const char* icon = PopupSettingsAlarm::isAnyAlarmOn() ? "Assets/ui/menu/icon_push.png"
                                                        : "Assets/ui/menu/icon_push_off.png";
  ui::put(button,
          UtilsWidget::createIconText(icon, ui::text("t_ui_push_noti_all_2"), size.width - 40, 30, 15),
          {size.width / 2, size.height / 2});

  // Takes away the menu of the previous call, found by its name; otherwise the new button would
  // lie on top of the old one.
  _frame->remove(name);
  // The middle is at 110 / 2 + 5 = 60, so the button, 90 high, reaches from 15 to 105 and stays
  // below the last switch.
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, buttonHeight / 2 + 5});
  menu->setName(name);
  menu->add(button);
}

void PopupSettings::onClickAlarmSetting() {
  PopupSettingsAlarm* alarms = PopupSettingsAlarm::create();
  // The callback is set before the popup is shown, and wrapped because it uses this popup, which
  // might be gone by then.
  alarms->setCallbackResult(whileAlive(this, [this] { uiAlarmButton(); }));
  alarms->show();
}
