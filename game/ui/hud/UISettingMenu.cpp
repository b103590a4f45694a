/*
 * Shows a menu button that unfolds a panel of entries, which open popups, the screen lock or a web
 * page. init has initVar choose the entries and work out the panel's size, then initUi builds the
 * button and the hidden panel from them. _isOpen changes only in onExpand, which the menu button,
 * the entries and the MenuCatcher share, and drawExpand applies it. The red dots of the entries
 * are summed up by hasNews for the dot on the menu button.
 */
#include "game/ui/hud/UISettingMenu.h"

#include <array>

#include "engine/widgets/Button.h"
#include "engine/widgets/Layout.h"
#include "game/core/Settings.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/player/UserInfo.h"
#include "game/save/PopupCloudSaveLoad.h"
#include "game/shell/platform/TovNative.h"
#include "game/social/friends/PopupFriend.h"
#include "game/social/mail/MailPopup.h"
#include "game/story/PopupStoryListDefault.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/MenuCatcher.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr int columns = 4;
constexpr Size entrySize{72, 92};
constexpr Vec2 gap{30, 20};
constexpr float margin = 25;
// Order of the whole node while the panel is open; drawExpand puts the former one back afterwards.
constexpr int openZ = 9999;

struct Entry {
  const char* name;
  const char* picture;
};
// The entries, in the order of E_TYPE.
constexpr std::array<Entry, 9> entries = {{
    {"t_ui_menu_attend", "Assets/ui/main/main_menu_attendance.png"},
    {"t_ui_menu_present", "Assets/ui/main/main_menu_mail.png"},
    {"t_ui_menu_data_save", "Assets/ui/main/main_menu_save.png"},
    {"t_ui_menu_store", "Assets/ui/main/main_menu_story.png"},
    {"t_ui_battery", "Assets/ui/main/main_menu_sleep.png"},
    {"t_ui_menu_tamrindex", "Assets/ui/main/main_menu_collect.png"},
    {"t_ui_menu_friend", "Assets/ui/main/main_menu_friend.png"},
    {"t_ui_menu_naver", "Assets/ui/main/main_menu_naver.png"},
    {"t_ui_menu_setting", "Assets/ui/main/main_menu_setting.png"},
}};

// The types count from 1 and the array from 0, so type 3 is entries[2]. at() throws for a type
// outside 1 to 9; for 0 the subtraction wraps to a huge index.
const Entry& entryOf(UISettingMenu::E_TYPE type) {
  return entries.at(static_cast<size_t>(type) - 1);
}

bool hasGift() {
  return UserInfo::getInstance()->getGiftHave();
}

bool hasAttendance() {
  return UserInfo::getInstance()->getAttendHave();
}

// Puts the middle of the dot 5 inside the top right corner. isNeeded is a plain function pointer,
// so a lambda that captures something doesn't fit.
void addCornerReddot(Node* button, bool (*isNeeded)()) {
  addCheckedReddot(button, {button->width() - 5, button->height() - 5}, {0.5f, 0.5f}, 2, isNeeded);
}

}  // namespace

bool UISettingMenu::init(E_PLACE place) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), Size(54, 54))) return false;
  setAnchor(0.5f, 0.5f);
  _place = place;
  // Must come before initUi, which reads _menu and _panelSize.
  initVar();
  initUi();
  return true;
}

// Joins the checks behind the dots in uiContainer. An entry that gets a new dot needs its check
// here too, or the closed menu won't show it.
bool UISettingMenu::hasNews() {
  return hasGift() || hasAttendance() || PopupTamrinDexDefault::hasNews();
}

void UISettingMenu::initVar() {
  // This order is the one on the panel, beginning at the top right.
  _menu = {E_TYPE::POWER_SAVE, E_TYPE::SAVE, E_TYPE::MAIL, E_TYPE::ATTENDANCE, E_TYPE::SETTING};
  // Needs Korean as the language and a configured address, which open then hands to the platform.
  if (TextManager::getInstance()->getLang() == "ko" && !Settings::text("community_forum").empty())
    _menu.push_back(E_TYPE::COMMUNITY);
  _menu.push_back(E_TYPE::FRIEND);
  _menu.push_back(E_TYPE::COLLECTION);

  // Rounds up, so 8 entries make 2 rows and 9 would make 3. It has to follow the last push_back.
  const int rows = (static_cast<int>(_menu.size()) + columns - 1) / columns;
  // Each entry counts with its gap, and the gap after the last one is taken off again. Two rows
  // give 50 + 4 * 102 - 30 = 428 by 50 + 2 * 112 - 20 = 254.
  _panelSize = {2 * margin + columns * (entrySize.width + gap.x) - gap.x,
                2 * margin + static_cast<float>(rows) * (entrySize.height + gap.y) - gap.y};
}

std::string UISettingMenu::getMenuName(E_TYPE type) const {
  return ui::text(entryOf(type).name);
}

std::string UISettingMenu::getMenuPath(E_TYPE type) const {
  return entryOf(type).picture;
}

// --- Looks --------------------------------------------------------------------------------------

void UISettingMenu::initUi() {
  Button* button = Button::create("Assets/ui/main/main_top_menu_btn.png");
  button->setName("MENU");
  button->onClick(ui::singleClick([this](Ref* sender) { onClickExpand(sender); }));
  ui::put(this, button, {width() / 2, height() / 2});
  addCornerReddot(button, hasNews);

  _panel = Layout::create(_panelSize);
  _panel->setBackground("Assets/ui/main/main_menu_list_bg_box.png", {7, 7, 2, 2});
  _panel->setTouchEnabled(true);
  _panel->setVisible(false);
  // The panel's top right corner lies at this node's right edge, 10 below it, so a larger panel
  // grows to the left and downwards.
  ui::put(this, _panel, {width(), -10}, {1, 1});
  uiContainer();
}

// Lines the buttons up from the top right corner to the left.
void UISettingMenu::uiContainer() {
  for (int i = 0; i < static_cast<int>(_menu.size()); ++i) {
    Button* button = Button::create(getMenuPath(_menu[i]));
    // The tag is the place in _menu, not the type; onClickMenu looks the type up with it.
    button->setTag(i);
    button->setName(entryOf(_menu[i]).name);
    button->onClick([this](Ref* sender) { onClickMenu(sender); });
    // The way from the top right entry to the left and down. Entry 5 is in column 1 of row 1, so
    // its way is (102, 112), and on a panel of 428 by 254 its top right corner comes to (301,
    // 117).
    const Vec2 way(static_cast<float>(i % columns) * (entrySize.width + gap.x),
                   static_cast<float>(i / columns) * (entrySize.height + gap.y));
    ui::put(_panel, button, Vec2(_panelSize.width - margin, _panelSize.height - margin) - way, {1, 1});
    addIconName(button, getMenuName(_menu[i]), 10);
    if (_menu[i] == E_TYPE::MAIL) addCornerReddot(button, hasGift);
    if (_menu[i] == E_TYPE::ATTENDANCE) addCornerReddot(button, hasAttendance);
    if (_menu[i] == E_TYPE::COLLECTION) addCornerReddot(button, PopupTamrinDexDefault::hasNews);
  }
}

void UISettingMenu::drawExpand() {
  _panel->setVisible(_isOpen);
  if (!_isOpen) {
    setZ(_zOrder);
    // The catcher lives only as long as the panel is open: each opening adds a new one, each
    // closing takes it away by its name.
    remove(MenuCatcher::nodeName);
    return;
  }
  // Must be read before openZ is set. A second call while open would store openZ itself, and
  // closing could no longer restore the former order.
  _zOrder = z();
  setZ(openZ);
  MenuCatcher::addTo(this, [this] { onExpand(); });
}

// --- Touches ------------------------------------------------------------------------------------

void UISettingMenu::onExpand() {
  _isOpen = !_isOpen;
  drawExpand();
}

void UISettingMenu::onClickExpand(Ref*) {
  onExpand();
}

void UISettingMenu::onClickMenu(Ref* sender) {
  const auto* button = dynamic_cast<Node*>(sender);
  // A sender that isn't a node counts as -1 and is ignored like a tag outside the list; the panel
  // then stays open.
  const int index = button ? button->tag() : -1;
  if (index < 0 || index >= static_cast<int>(_menu.size())) return;
  open(_menu[index]);
  // Folds the panel in any case, even if open showed nothing because checkLogin said no.
  onExpand();
}

// Attendance, mail and friends open only after checkLogin; the other entries don't ask for it
// here.
void UISettingMenu::open(E_TYPE type) {
  switch (type) {
    case E_TYPE::ATTENDANCE:
      if (checkLogin()) showPopup<PopupAttend>();
      break;
    case E_TYPE::MAIL:
      if (checkLogin()) showPopup<MailPopup>();
      break;
    case E_TYPE::SAVE:
      showPopup<PopupCloudSaveLoad>(true);
      break;
    case E_TYPE::STORY:
      showPopup<PopupStoryListDefault>();
      break;
    case E_TYPE::POWER_SAVE:
      PopupScreenLock::show();
      break;
    case E_TYPE::COLLECTION:
      showPopup<PopupTamrinDexDefault>(PopupTamrinDexDefault::WEAPONS);
      break;
    case E_TYPE::FRIEND:
      if (checkLogin()) showPopup<PopupFriend>();
      break;
    case E_TYPE::COMMUNITY:
      TovNative::OpenUrl(Settings::text("community_forum"));
      break;
    case E_TYPE::SETTING:
      showPopup<MenuPopup>();
      break;
  }
}
