#pragma once

#include <string>
#include <vector>

#include "game/core/DelegateRefresh.h"
#include "game/ui/hud/TutorialRedraw.h"
#include "game/ui/popups/DelegatePopup.h"

class Button;
class UIReddot;
enum class E_BAN_TYPE : int;

// The main menu: everything that is no part of play itself. MenuPopup.cpp builds it, MenuPopupActions.cpp
// has what its entries do.
class MenuPopup : public DelegatePopup, public TutorialRedraw, public DelegateRefresh {
 public:
  // The tags of the buttons.
  enum E_MENU : int {
    SAVE = 0,
    FACEBOOK = 1,
    FORUM = 2,
    DISCORD = 3,
    TWITTER = 4,
    CONTACT = 5,
    MAIL = 6,
    ATTENDANCE = 7,
    STATS = 8,
    RANKING = 9,
    ACHIEVEMENTS = 10,
    STORY = 11,
    RECOMMEND = 12,
    POLICY = 13,
    SETTING = 15,
    COLLECTION = 16,
    POWER_SAVE = 18,
    LOAD = 20,
    LANGUAGE = 21,
    LOGIN = 22,
    SUPPORTERS = 23,
    TRANSFER = 24,
    WIKI = 25,
    FAQ = 26,
    FRIEND = 27,
    LOBI = 28,
    SHARE = 29,
    // Cells of the grid without a button of their own.
    EMPTY_CELL = 30,
    SUB_LIST_CELL = 31,
    WITHDRAWAL = 32,
  };

  static MenuPopup* create() { return make<MenuPopup>(); }
  bool init() override;
  using DelegatePopup::init;
  // New mail has come.
  void refresh(E_REFRESH topic, const ValueMap& values) override;

  void onClickOption(Ref* sender);

  // Screens of the menu that others open too.
  static void showMailPopup();
  static void showStatPopup();
  static void showAttendPopup();
  static void showSupportersPopup();

 private:
  // --- What is in the menu
  // The setting with the address of an entry that leads out of the game; null for all others.
  static const char* settingOf(E_MENU menu);
  void initVar();
  void initVarNormal();
  void initVarDevil();

  // --- How it looks
  void initUi();
  void uiAccount();
  void uiMenuListTop();
  void uiMenuList();
  void uiMenuSub(Node* list, Vec2 topLeft);
  void uiMark(Node* button, E_MENU menu);
  void uiSaveAge(Node* button);
  // The strip with our other games; null when there is none to offer.
  static Node* createGames(Size size);
  Button* addButton(Node* list, E_MENU menu, Vec2 position, Vec2 anchor);

  // --- The way to the game server and to the player's cloud save
  void login();
  void callbackLogin(bool succeeded);
  void callbackBan(bool isBanned, const std::string& end, E_BAN_TYPE kind);
  void callbackDataLoad(bool succeeded, bool hasSave);

  std::vector<E_MENU> _links;
  std::vector<E_MENU> _subList;
  std::vector<E_MENU> _grid;

  Layer* _linkLayer = nullptr;
  Layer* _gridLayer = nullptr;
  UIReddot* _attendanceReddot = nullptr;
  UIReddot* _mailReddot = nullptr;
};
