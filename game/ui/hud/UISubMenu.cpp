/*
 * Runs a bar that folds and unfolds beside a small tab and opens a popup for the button touched in
 * it. init() picks the entries and the open width first, because the drawing steps read both.
 * onExpand() flips _isOpen and drawContainer() animates the background to that state; drawExpand()
 * adds the buttons once the open width is reached. A button's tag is its index in _menu, and
 * typeOf() turns it back into an entry for both touch handlers.
 */
#include "game/ui/hud/UISubMenu.h"

#include <array>

#include "engine/actions/Actions.h"
#include "engine/base/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Layout.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/core/UtilsRect.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/PopupAttend2020.h"
#include "game/home/PopupSubFunction.h"
#include "game/player/UserInfo.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupAdsSkip.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/SingleClick.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float tabSize = 60;
// The width set aside for an entry when the open size is worked out; the buttons themselves are
// spaced by the width of their pictures.
constexpr float entryWidth = 88;
// Serves for the check in isLocked() and for the number in the toast, so the two stay in step.
constexpr int townMission = 34;
constexpr int secondsPerDay = 86400;

// The name is a text key and also becomes the node name of the button.
struct Entry {
  const char* name;
  const char* picture;
  const char* lock = "";
};
// The entries, in the order of E_TYPE.
constexpr std::array<Entry, 6> entries = {{
    {"t_ui_adskip", "Assets/ui/main/menu_side_icon_ad.png"},
    {"t_ui_season_attendent", "Assets/ui/main/icon_attendance_%02d.png"},
    {"t_ui_myhome_name", "Assets/ui/main/menu_side_icon_home.png"},
    {"t_ui_item", "Assets/ui/main/menu_side_icon_item.png"},
    {"t_ui_mine", "Assets/ui/main/menu_side_icon_mine.png", "Assets/ui/main/menu_side_icon_mine_lock.png"},
    {"t_ui_town", "Assets/ui/main/menu_side_icon_tower.png", "Assets/ui/main/menu_side_icon_tower_lock.png"},
}};

// E_TYPE starts at 1, so ADS_FREE reads row 0 and TOWN, which is 6, reads row 5. A new type needs
// its row at the same place; at() throws for a type beyond the table.
const Entry& entryOf(UISubMenu::E_TYPE type) {
  return entries.at(static_cast<size_t>(type) - 1);
}

bool isLocked(UISubMenu::E_TYPE type) {
  const TutorialManager* tutorial = TutorialManager::getInstance();
  if (type == UISubMenu::E_TYPE::MINE) return !tutorial->getOpenData("WEAPON_76");
  if (type == UISubMenu::E_TYPE::TOWN)
    return !tutorial->getOpenData(E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION, townMission);
  return false;
}

}  // namespace

bool UISubMenu::init(E_PLACE place) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), Size(tabSize, tabSize))) return false;
  setAnchor(0.5f, 0.5f);
  _place = place;
  initVar();
  initUi();
  return true;
}

// The order here runs from right to left on screen. Without the event there are five entries and
// the open bar is 60 + 5 * 88 = 500 wide, with it six and 588. The event is asked about once, so
// one that starts later shows up when the bar is next created.
void UISubMenu::initVar() {
  _menu = {E_TYPE::MY_HOME, E_TYPE::ITEM_SHOP, E_TYPE::MINE, E_TYPE::TOWN};
  if (EventManager::getInstance()->isActivatedEvent(timedEvent::monthlyAttendance))
    _menu.push_back(E_TYPE::SEASON);
  _menu.push_back(E_TYPE::ADS_FREE);
  _openSize = {tabSize + entryWidth * static_cast<float>(_menu.size()), tabSize};
}

void UISubMenu::onEnter() {
  ColorLayer::onEnter();
  onExpand();
}

std::string UISubMenu::getMenuName(E_TYPE type) const {
  return ui::text(entryOf(type).name);
}

std::string UISubMenu::getMenuPath(E_TYPE type) const {
  // The season is passed for every picture, but the one of SEASON alone has a place for it: season
  // 3 gives icon_attendance_03.png.
  return SafeFormat::fill(entryOf(type).picture, UtilsDate::getSeason());
}

std::string UISubMenu::getMenuLockPath(E_TYPE type) const {
  return entryOf(type).lock;
}

bool UISubMenu::isReddotMyHome() {
  for (E_SHOP_ADS reward = 0; reward <= 3; ++reward) {
    if (UserInfo::getInstance()->getAdsTime(reward) <= 0) return true;
  }
  return false;
}

// The dot shows during the last four days: 345599 seconds left give one, 345600 do not, and
// neither does a time that has run out.
bool UISubMenu::isReddotAds() {
  const int left = CashManager::getInstance()->getAdsfreeTime();
  return left > 0 && left < 4 * secondsPerDay;
}

// --- Looks --------------------------------------------------------------------------------------

void UISubMenu::initUi() {
  // Anchored at the middle of its right edge, so a resize makes it grow to the left while that
  // edge stays put.
  _background = Layout::create(contentSize());
  ui::put(this, _background, {width(), height() / 2}, {1, 0.5f});

  // The tab is a sibling of the background and not its child, because drawContainer() empties the
  // background at every toggle.
  Layout* tab = Layout::create(contentSize());
  tab->setTouchEnabled(true);
  tab->onClick(ui::singleClick([this](Ref* sender) { onClickExpand(sender); }));
  ui::put(this, tab, {width(), height() / 2}, {1, 0.5f});

  addCheckedReddot(this, {width(), height() + 10}, {1, 1}, 1,
                   [this] { return !_isOpen && (isReddotMyHome() || isReddotAds()); });
  drawContainer();
}

void UISubMenu::drawContainer() {
  // An opening still under way must be stopped, or its pending call would add buttons to a bar
  // that is closing.
  _background->stopActions();
  _background->removeAll();
  constexpr Rect middle{8, 8, 2, 44};
  constexpr float step = 0.1f;
  if (!_isOpen) {
    _background->setBackground("Assets/ui/main/main_side_menu_btn_off.png", middle);
    _background->run(action::resizeTo(step, contentSize()));
    return;
  }
  _background->setBackground("Assets/ui/main/main_side_menu_btn_on.png", middle);
  const auto [width, height] = _openSize;
  // Opening overshoots by a tenth. From 500 by 60 the steps are 550 by 60, 550 by 66 and 500 by
  // 60, then the buttons appear, and the bar bounces to 500 by 66 and back. The buttons wait for
  // the third step because drawExpand() places them by the current width.
  const Size wide(width * 1.1f, height), large(width * 1.1f, height * 1.1f), high(width, height * 1.1f);
  _background->run(action::sequence(action::resizeTo(step, wide), action::resizeTo(step, large),
                                    action::resizeTo(step, _openSize), action::call([this] { drawExpand(); }),
                                    action::resizeTo(step, high), action::resizeTo(step, _openSize)));
}

void UISubMenu::drawExpand() {
  // Starts 70 from the right edge, which keeps the first button clear of the tab of 60.
  float x = _background->width() - 70;
  for (int i = 0; i < static_cast<int>(_menu.size()); ++i) {
    const E_TYPE type = _menu[i];
    Button* button = Button::create(getMenuPath(type));
    button->setTag(i);
    button->setName(entryOf(type).name);
    button->onClick([this](Ref* sender) { onClickMenu(sender); });
    ui::put(_background, button, {x, 15}, {1, 0});
    // A button 68 wide uses up exactly the 88 that initVar() counted for it.
    x -= button->width() + 20;

    if (isLocked(type)) addLock(button, type);
    // A plain function pointer is enough, as both checks are static; the other entries get no dot.
    bool (*needsLook)() = type == E_TYPE::ADS_FREE  ? isReddotAds
                          : type == E_TYPE::MY_HOME ? isReddotMyHome
                                                    : nullptr;
    if (needsLook)
      addCheckedReddot(button, {button->width() + 10, button->height() + 10}, {1, 1}, 1, needsLook);
    addIconName(button, getMenuName(type), 5);
  }
}

// It lies on the button and takes its touches until the player has come far enough.
void UISubMenu::addLock(Button* button, E_TYPE type) {
  Button* lock = Button::create(getMenuLockPath(type));
  // With the tag of its button, typeOf() finds the same entry for the lock.
  lock->setTag(button->tag());
  lock->onClick([this](Ref* sender) { onClickMenuLock(sender); });
  ui::put(button, lock, {button->width() / 2, button->height() / 2});
  const auto check = [type](Node* node) {
    if (!isLocked(type)) node->removeFromParent();
  };
  // The check comes before the wait, so it runs at once and then about every second until the lock
  // takes itself away.
  lock->run(action::forever(action::sequence(action::callWithNode(check), action::wait(1))));
}

// --- Touches ------------------------------------------------------------------------------------

void UISubMenu::onExpand() {
  // Must change before drawContainer(), which reads it. Closing does not show the dot again here;
  // that is left to the condition given in initUi().
  _isOpen = !_isOpen;
  // The entries have dots of their own.
  if (_isOpen) find(UIReddot::nodeName)->setVisible(false);
  drawContainer();
}

void UISubMenu::onClickExpand(Ref*) {
  onExpand();
}

// A null sender, or one that is no Node, counts as index -1. The result points into _menu, which
// stays unchanged after init().
const UISubMenu::E_TYPE* UISubMenu::typeOf(Ref* sender) const {
  const auto* button = dynamic_cast<Node*>(sender);
  const int index = button ? button->tag() : -1;
  return index >= 0 && index < static_cast<int>(_menu.size()) ? &_menu[index] : nullptr;
}

void UISubMenu::onClickMenu(Ref* sender) {
  const E_TYPE* type = typeOf(sender);
  if (!type) return;
  switch (*type) {
    case E_TYPE::ADS_FREE:
      return showPopup<PopupAdsSkip>();
    case E_TYPE::SEASON:
      return showPopup<PopupAttend2020>();
    case E_TYPE::MY_HOME:
      return showPopup<PopupSubFunction>(PopupSubFunction::MY_HOME);
    case E_TYPE::ITEM_SHOP:
      return showPopup<PopupSubFunction>(PopupSubFunction::ITEM_SHOP);
    case E_TYPE::MINE:
      return showPopup<PopupSubFunction>(PopupSubFunction::MINE);
    case E_TYPE::TOWN:
      return showPopup<PopupSubFunction>(PopupSubFunction::TOWN);
  }
}

void UISubMenu::onClickMenuLock(Ref* sender) {
  const E_TYPE* type = typeOf(sender);
  if (!type) return;
  // isLocked() can hold for MINE and TOWN alone, so the other branch is about TOWN.
  if (*type == E_TYPE::MINE) {
    PopupDefault::showNotice("t_ui_error_12");
  } else {
    const Size screen = UtilsRect::getVisibleSize();
    PopupToast::showImmediately(
        ui::text("t_ui_locked_menu_floor", townMission, TutorialManager::floorWithoutLocks), screen.width / 2,
        screen.height - 255);
  }
}
