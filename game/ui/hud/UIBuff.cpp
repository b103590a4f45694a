/*
 * Builds one icon button for each buff kind and keeps what is left of the buff written under it.
 * init builds the icons through uiContainer; from then on a timer and the two purchase topics lead
 * to drawContainer, which updates icon by icon. Icons are found again by their tag, the number of
 * the kind, and their parts by name, so uiIcon must have run for a kind before drawIcon does. The
 * table of pictures also decides whether an icon dims or disappears when its buff has run out.
 */
#include "game/ui/hud/UIBuff.h"

#include <algorithm>
#include <iterator>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/shop/buffs/PopupBuff.h"
#include "game/shop/pass/PassManager.h"
#include "game/ui/CText.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Side of one icon's square. The row is this wide for each kind, so four kinds make it 164 by 41.
constexpr float iconSize = 41;

struct Buff {
  const char* icon = "";
  bool staysDimmed = false;
};
// One row for each kind of buff, in the order of their numbers.
constexpr Buff buffs[] = {
    {"Assets/ui_common/icon_rage.png", true},
    {"Assets/ui_common/icon_double.png", true},
    {"Assets/ui_common/icon_speed.png", true},
    {"Assets/ui_common/icon_key.png", true},
    {},
    {"Assets/ui_common/icon_rage_3.png"},
    {"Assets/ui_common/icon_rage_4.png"},
    {"Assets/ui_common/icon_buff_atk.png", true},
    {"Assets/ui_common/icon_buff_quest.png", true},
    {"Assets/ui_common/icon_buff_spd.png", true},
    {"Assets/ui_common/icon_buff_atkspd.png", true},
};

// The kind is the index into the table, so a new kind needs its row at exactly that place. A
// number outside 0 to 10 gets the default: no picture, and hidden once it has run out.
Buff buffOf(E_BUFF_TYPE kind) {
  return kind >= 0 && kind < static_cast<int>(std::size(buffs)) ? buffs[kind] : Buff();
}

}  // namespace

UIBuff* UIBuff::create(const std::vector<E_BUFF_TYPE>& kinds) {
  return make<UIBuff>(kinds);
}

bool UIBuff::init(const std::vector<E_BUFF_TYPE>& kinds) {
  if (!Layout::init()) return false;
  _kinds = kinds;
  setAnchor(0.5f, 0.5f);
  setContentSize({iconSize * static_cast<float>(kinds.size()), iconSize});
  _container = Layout::create(contentSize());
  _container->setKind(Kind::row);
  add(_container);
  uiContainer();
  // The topics below only report purchases. The timer lets the shown time fall in between and dims
  // or hides an icon when its buff ends.
  startTimer(
      "drawContainer", [this](float) { drawContainer(); }, 1);
  RefreshManager::getInstance()->addUI(E_REFRESH::BUFF_BUY, this);
  RefreshManager::getInstance()->addUI(E_REFRESH::BUFF_BUY_DEVIL, this);
  return true;
}

// The attack picture depends on the pass and can change while the row exists, so drawIcon asks for
// it again each time.
std::string UIBuff::getPath(E_BUFF_TYPE kind) {
  // The dungeon pass makes the hero hit harder.
  if (kind == buff::attack && PassManager::getInstance()->isBuyPass(E_PASS_TYPE::DUNGEON))
    return "Assets/ui_common/icon_rage_2.png";
  return buffOf(kind).icon;
}

bool UIBuff::isVisible(E_BUFF_TYPE kind) {
  return buffOf(kind).staysDimmed;
}

bool UIBuff::isAdsAvailable(E_BUFF_TYPE kind) {
  return buff::adSlotOf(kind) != buff::noAdSlot;
}

void UIBuff::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::BUFF_BUY || topic == E_REFRESH::BUFF_BUY_DEVIL) drawContainer();
}

// The old icons go first, since drawIcon looks them up by tag and two with the same tag would be
// ambiguous. The redraw at the end fills the empty labels without waiting for the timer.
void UIBuff::uiContainer() {
  _container->removeAll();
  for (const E_BUFF_TYPE kind : _kinds) uiIcon(kind);
  drawContainer();
}

void UIBuff::uiIcon(E_BUFF_TYPE kind) {
  Button* icon = Button::create(getPath(kind));
  icon->setTag(kind);
  icon->onClick([this](Ref*) { onClickBuff(); });
  _container->add(icon);

  CText* time =
      ui::put(icon, ui::label("", {.size = 18, .font = fonts::pixel}), {icon->width() / 2, 0}, {0.5f, 1});
  time->setName("UI_TEXT_COUNT");
  time->enableBold();

  // Without an ad slot the icon gets no "ADS_FX" child, which is why drawIcon tests for it.
  if (!isAdsAvailable(kind)) return;
  std::vector<std::string> pictures;
  for (int frame = 1; frame <= 16; ++frame)
    pictures.push_back(TovUtils::format("Assets/ui_common/icon_buff_fx_1_%02d.png", frame));
  Animation* sparkling = Animation::create(pictures, 0.1f);
  sparkling->setPixelated(true);
  Sprite* sparkle = ui::put(icon, Sprite::create(pictures.front()), {icon->width() / 2, icon->height() / 2});
  sparkle->setName("ADS_FX");
  // The animation runs on while hidden; drawIcon only switches the visibility.
  sparkle->setVisible(false);
  sparkle->run(action::forever(action::animate(sparkling)));
}

void UIBuff::drawContainer() {
  for (const E_BUFF_TYPE kind : _kinds) drawIcon(kind);
}

void UIBuff::drawIcon(E_BUFF_TYPE kind) {
  auto* icon = _container->find<Button>(kind);
  auto* time = icon->find<CText>("UI_TEXT_COUNT");
  const auto* user = UserInfo::getInstance();
  const int left = user->getBuffTime(kind);
  if (kind == buff::attack) icon->setPicture(getPath(kind));
  if (left >= 1) {
    icon->setOpacity(255);
    // Only the step from hidden to shown needs a new layout, so the redraw of each second doesn't
    // repeat it.
    if (!icon->isVisible()) {
      icon->setVisible(true);
      // The icons after it make room.
      _container->layOut();
    }
    // What is left of the key booster is a plain number, not a time: 45 reads "45", where another
    // kind shows "45S".
    if (kind == buff::keyBooster) {
      time->setString(std::to_string(left));
    } else {
      drawTime(time, left);
    }
  } else if (isVisible(kind)) {
    icon->setOpacity(100);
    time->setString("");
  } else {
    icon->setVisible(false);
  }
  if (Node* sparkle = icon->find("ADS_FX")) sparkle->setVisible(user->getAdsTime(buff::adSlotOf(kind)) < 1);
}

// Writes a time in the largest unit that it fills.
void UIBuff::drawTime(CText* label, int seconds) {
  constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
  const bool isEnding = seconds < minute;
  // Set on each call because the label is reused: a buff prolonged in its last minute must turn
  // from red back to white.
  label->setTextColor(isEnding ? Rgb(241, 71, 71) : Rgb::white);
  // The divisions cut off the rest: 90000 seconds read "1D", 3599 read "59M".
  if (seconds >= day) return label->setString(std::to_string(seconds / day) + "D");
  if (seconds >= hour) return label->setString(std::to_string(seconds / hour) + "H");
  if (isEnding) return label->setString(std::to_string(seconds) + "S");
  label->setString(std::to_string(seconds / minute) + "M");
}

// The row isn't told its world but infers it from its kinds: with the attack buff among them it is
// the normal one, otherwise the devil's.
void UIBuff::onClickBuff() {
  const bool isNormalWorld = std::find(_kinds.begin(), _kinds.end(), buff::attack) != _kinds.end();
  showPopup<PopupBuff>(PopupBuff::goodsOf(isNormalWorld ? E_PLACE::NORMAL : E_PLACE::DEVIL));
}
