/*
 * Switches a framed popup between two tab layers, which are built when first chosen and from then
 * on are just shown or hidden. A change of tab sets _tab and runs uiMenu, which makes the buttons
 * anew and then has drawMenu bring the layers in line. initUi must size the frame and make _tabBar
 * before that, as the layers take their size from both.
 */
#include "game/social/friends/PopupFriend.h"

#include "game/social/friends/LayerFriendInvite.h"
#include "game/social/friends/LayerFriendList.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"

namespace {

constexpr float titleHeight = 75;
constexpr float tabBarHeight = 80;
constexpr float bottomMargin = 25;

}  // namespace

bool PopupFriend::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUi();
  return true;
}

void PopupFriend::initUi() {
  _frame->setContentSize({658, height() * 0.9f});
  standAtBottom(20);
  addTitle(ui::text("t_ui_menu_friend"));
  addCloseButton();
  _tabBar = ui::put(_frame, ui::group({_frame->width() - 12, tabBarHeight}),
                    {_frame->width() / 2, _frame->height() - titleHeight}, {0.5f, 1});
  uiMenu();
}

void PopupFriend::uiMenu() {
  _tabBar->removeAll();
  Node* menu = ui::addMenu(_tabBar);
  const Size size(_tabBar->width() / 2, 64);
  for (const Tab tab : {LIST, INVITE}) {
    auto* button = ui::tabButton(ui::text(tab == LIST ? "t_ui_friend_list" : "t_ui_friend_invite"), size,
                                 tab == _tab, [this, tab](Ref*) { onClickMenu(tab); });
    button->setName("FRIEND_TAB_" + std::to_string(tab));
    ui::put(menu, button, {tab == LIST ? 0 : size.width, 0}, {0, 0});
  }
  drawMenu();
}

void PopupFriend::drawMenu() {
  // What the title, the tab bar and the bottom margin leave of the frame: at a height of 1000 that
  // is 1000 - 75 - 80 - 25 = 820.
  const Size size(_tabBar->width(), _frame->height() - titleHeight - tabBarHeight - bottomMargin);
  if (_tab == LIST && !_list) addTab(_list = LayerFriendList::create(size));
  if (_tab == INVITE && !_invite) addTab(_invite = LayerFriendInvite::create(size));
  // _list needs no check, unlike _invite: _tab starts as LIST, so the first call, from initUi, has
  // built it.
  _list->setVisible(_tab == LIST);
  if (_invite) _invite->setVisible(_tab == INVITE);
  if (_tab == LIST) _list->requestInfo();
}

void PopupFriend::addTab(LayerFriendTab* layer) {
  // Set before drawMenu calls requestInfo, as a load that fails closes the popup through this
  // callback.
  layer->setCallbackHide([this] { hide(); });
  ui::put(_frame, layer, {_frame->width() / 2, bottomMargin}, {0.5f, 0});
}

void PopupFriend::onClickMenu(Tab tab) {
  // Without this a press on the open tab would build the buttons again and load the friends once
  // more.
  if (tab == _tab) return;
  _tab = tab;
  uiMenu();
}
