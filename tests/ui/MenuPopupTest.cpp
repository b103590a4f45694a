/*
 * Checks the side menu: which entries it has, what its red dots and labels say, and what pressing
 * an entry does. The entries are chosen when the menu is created, so the tests set place,
 * language, login and settings before that. Platform calls and server replies are faked through
 * java and http, which lets a test decide each answer and see what was asked. Logins run as a
 * chain of replies, and the spinner shows whether the chain is still going.
 */
#include "game/ui/hud/MenuPopup.h"

#include "engine/widgets/Button.h"
#include "game/core/RefreshManager.h"
#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/UIReddot.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

class MenuPopupTest : public GameTest {
 protected:
  MenuPopupTest() {
    useGamePackage();
    UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
  }

  void open() {
    // The fixture's reference keeps the menu alive after it has closed, so isOpen can still ask
    // for its parent.
    menu = MenuPopup::create();
    menu->show();
    run(0.5f);
  }
  bool isOpen() const { return menu->parent(); }
  // The tags of all nodes of a kind, in the order of the menu.
  template <class Kind>
  static std::vector<int> tagsOf(const Node* node) {
    // Goes depth first: a child's own tag comes before those of the nodes inside it. The node
    // passed in isn't counted itself.
    std::vector<int> tags;
    for (const Node* child : node->children()) {
      if (dynamic_cast<const Kind*>(child)) tags.push_back(child->tag());
      const std::vector<int> below = tagsOf<Kind>(child);
      tags.insert(tags.end(), below.begin(), below.end());
    }
    return tags;
  }
  // Null when the place has no such entry, so a test must first be where the entry exists.
  UIReddot* reddot(MenuPopup::E_MENU entry) const {
    Node* button = find(entry);
    return button ? button->find<UIReddot>(100) : nullptr;
  }
  // The step after the reply lets the game work on it before the test looks.
  void answer(const std::string& body) {
    http.answer(body);
    step();
  }

  RefPtr<MenuPopup> menu;
};

TEST_F(MenuPopupTest, EntriesDependOnPlaceLanguageLoginAndSettings) {
  using Tags = std::vector<int>;
  // Only creates the menu and doesn't show it, since the entries are complete by then.
  const auto entries = [](E_PLACE place, const std::string& lang) {
    UserInfo::getInstance()->setCurrentPlace(place);
    TextManager::getInstance()->setLang(lang);
    return tagsOf<Button>(MenuPopup::create());
  };
  // No pages are set yet, so 1, 3 and 12 are missing here and appear in the next check.
  EXPECT_EQ(entries(E_PLACE::NORMAL, "en"), (Tags{0, 11, 10, 9, 21, 24, 29, 5, 13, 22, 32, 20, 15}));
  for (const char* name :
       {"community_page", "community_page_ko", "community_forum", "community_discord", "community_twitter",
        "community_wiki", "community_faq", "community_lobi", "store_page"})
    setSetting(name, "/page");
  EXPECT_EQ(entries(E_PLACE::NORMAL, "en"),
            (Tags{1, 3, 0, 11, 10, 9, 21, 24, 29, 5, 13, 12, 22, 32, 20, 15}));
  // Korean gets entry 2 where English has 3; the rest is the same.
  EXPECT_EQ(entries(E_PLACE::PRISON, "ko"),
            (Tags{1, 2, 0, 11, 10, 9, 21, 24, 29, 5, 13, 12, 22, 32, 20, 15}));
  logIn();
  java.answers["IsSignedIn"] = true;
  EXPECT_EQ(entries(E_PLACE::DEVIL, "jp"),
            (Tags{28, 4, 25, 26, 0, 6, 7, 8, 11, 10, 9, 15, 16, 24, 21, 20, 18, 27, 5, 13, 12, 32, 29}));
  // For a guest 29 takes the place of 20, and 32 and 29 at the end are gone.
  TovHttpNew::_isGuest = true;
  EXPECT_EQ(entries(E_PLACE::DEVIL, "jp"),
            (Tags{28, 4, 25, 26, 0, 6, 7, 8, 11, 10, 9, 15, 16, 24, 21, 29, 18, 27, 5, 13, 12}));
}

TEST_F(MenuPopupTest, TheSaveButtonSaysHowOldTheLastSaveIs) {
  // The label names the highest of the steps 1, 3, 7, 15 and 30 that the age has reached: 14 days
  // still say D+7 and 90 say D+30. A save from today has no label.
  const std::pair<int, const char*> cases[] = {{0, ""},      {2, "D+1"},   {3, "D+3"},  {14, "D+7"},
                                               {29, "D+15"}, {30, "D+30"}, {90, "D+30"}};
  for (const auto& [days, text] : cases) {
    UserInfoConfig::getInstance()->setSaveTime(UtilsDate::getTime() - days * 86400);
    open();
    // All five labels are looked for each time, so a wrong one beside the right one fails too.
    for (const char* shown : {"D+1", "D+3", "D+7", "D+15", "D+30"})
      EXPECT_EQ(shows(shown), std::string(text) == shown) << days;
    menu->hide();
  }
}

TEST_F(MenuPopupTest, RedDotsFollowMailAndAttendance) {
  UserInfo* user = UserInfo::getInstance();
  user->setAttendHave(true);
  open();
  user->setGiftHave(true);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::MAIL);  // the normal world has no mail entry
  menu->hide();

  user->setCurrentPlace(E_PLACE::DEVIL);
  open();
  // The gift was noted while no mail entry existed, and the new menu must show it from the start.
  EXPECT_TRUE(reddot(MenuPopup::MAIL)->isVisible());
  user->setGiftHave(false);
  // Changing the flag alone isn't what updates an open menu here; the refresh is sent after it.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::MAIL);
  EXPECT_FALSE(reddot(MenuPopup::MAIL)->isVisible());

  logIn();
  EXPECT_TRUE(reddot(MenuPopup::ATTENDANCE)->isVisible());
  press(MenuPopup::ATTENDANCE);
  EXPECT_FALSE(reddot(MenuPopup::ATTENDANCE)->isVisible());
}

TEST_F(MenuPopupTest, OtherGamesAreForCertainLanguagesAndHaveAPage) {
  // Puts a single game into the table and counts the sprite buttons of a new menu. The menu has
  // others of that kind, so results are compared with none, the count for a game meant for no
  // country.
  const auto games = [this](const std::string& columns, const std::string& page = "/page") {
    setTable(E_TABLE::GAME_LIST, R"([{"platform":"all","link":")" + page + "\"," + columns + "}]");
    return tagsOf<TovNode::TovMenuItemSprite>(MenuPopup::create()).size();
  };
  const size_t none = games(R"("file_name":"tower.png","country":"")");
  EXPECT_EQ(games(R"("file_name":"tower.png","country":"all")"), none + 1);
  EXPECT_EQ(games(R"("file_name":"tower.png","country":"ko,en")"), none + 1);
  // An empty page hides the game even where its country fits.
  EXPECT_EQ(games(R"("file_name":"tower.png","country":"all")", ""), none);
  EXPECT_EQ(games(R"("file_name":"tower.png","country":"ko,jp")"), none);
  // The exception outweighs "all", as the language here is en.
  EXPECT_EQ(games(R"("file_name":"tower.png","country":"all","country_except":"fr,en")"), none);
  // The absent picture is intended and announced beforehand; the game is then left out of the
  // menu.
  allowMissing("Assets/ui/menu/moregames/missing.png");
  EXPECT_EQ(games(R"("file_name":"missing.png","country":"all")"), none);
}

TEST_F(MenuPopupTest, WhatNeedsAnAccountSaysSo) {
  UserInfo::getInstance()->setCurrentPlace(E_PLACE::DEVIL);
  java.answers["IsSignedIn"] = false;
  open();
  for (const MenuPopup::E_MENU entry :
       {MenuPopup::MAIL, MenuPopup::ATTENDANCE, MenuPopup::LOAD, MenuPopup::TRANSFER, MenuPopup::FRIEND,
        MenuPopup::RANKING, MenuPopup::ACHIEVEMENTS}) {
    press(entry);
    EXPECT_TRUE(shows("You are not logged in.")) << entry;
    closePopup();
    // One close must be enough, so a message shown twice would fail here.
    EXPECT_FALSE(shows("You are not logged in.")) << entry;
  }
  // The platform's own boards mustn't open behind the message.
  EXPECT_EQ(java.count("ShowLeaderBoardAll") + java.count("ShowAchievements"), 0);
}

TEST_F(MenuPopupTest, TheRankingGetsTheScoresOfTheNormalWorld) {
  GameData::getInstance()->loadArtifactData();
  UserInfo* user = UserInfo::getInstance();
  user->setArtifactLevel(E_PLACE::NORMAL, 1, 20, false);
  user->setArtifactLevel(E_PLACE::NORMAL, 3, 7, false);
  user->setRevival(E_PLACE::NORMAL, 5);
  java.answers["IsSignedIn"] = true;
  open();
  press(MenuPopup::RANKING);
  // Keyed by board, so a score sent twice would show only its last value; the count of calls
  // further down makes up for that.
  std::map<std::string, int> scores;
  for (const Java::Call& call : java.calls) {
    if (call.method == "UpdateLeaderBoardScore")
      scores[call.arguments[0].toText()] = call.arguments[1].toInt();
  }
  // A revival count of 5 is sent as 4, and a board without a level gets 0.
  EXPECT_EQ(scores, (std::map<std::string, int>{{"artifact-a", 20}, {"artifact-b", 0}, {"revival", 4}}));
  EXPECT_EQ(java.count("ShowLeaderBoardAll"), 1);

  // The menu stays open while the place changes, so the place is read at the press. The board
  // opens a second time, but the three score calls remain three.
  user->setCurrentPlace(E_PLACE::DEVIL);
  press(MenuPopup::RANKING);
  EXPECT_EQ(java.count("UpdateLeaderBoardScore"), 3);
  EXPECT_EQ(java.count("ShowLeaderBoardAll"), 2);
}

TEST_F(MenuPopupTest, TheIdCanBeCopied) {
  logIn();
  open();
  press("COPY");
  EXPECT_EQ(java.last("addClippboard").at(0).toText(), "player");
  // The message comes only with the next step, after the id has reached the clipboard.
  step();
  EXPECT_TRUE(shows("copy complete"));
}

TEST_F(MenuPopupTest, ALoginEndsWithTheMenuClosed) {
  open();
  press(MenuPopup::LOGIN);
  EXPECT_TRUE(PopupLoading::isShow());
  // The platform's success only starts the chain. The player's number and the ban check each keep
  // the spinner, and the third reply ends it and closes the menu, even though it says false.
  AccountManager::getInstance()->loginResult(true, "kim");
  answer(R"({"_useridx":7})");
  EXPECT_TRUE(PopupLoading::isShow());
  answer(R"({"_ban":false})");
  EXPECT_TRUE(PopupLoading::isShow());
  answer(R"({"_success":false})");
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_FALSE(isOpen());
  EXPECT_FALSE(Engine::isEnding());
}

TEST_F(MenuPopupTest, AFailedLoginKeepsTheMenu) {
  open();
  press(MenuPopup::LOGIN);
  // A refusal by the platform needs no reply from the server: the spinner goes at once and the
  // player can try again.
  AccountManager::getInstance()->loginResult(false, "");
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_TRUE(isOpen());
}

TEST_F(MenuPopupTest, ABannedPlayerMustLeave) {
  logIn();
  java.answers["IsSignedIn"] = false;
  open();
  press(MenuPopup::LOGIN);
  answer(R"({"_useridx":7})");
  // The second reply of the chain carries the ban, and it ends the game rather than just the
  // login.
  answer(R"({"_ban":true,"_ban_type":2})");
  EXPECT_TRUE(Engine::isEnding());
}

TEST_F(MenuPopupTest, AnAnswerAfterTheMenuHasClosedOnlyEndsTheSpinner) {
  expectNoLeaks();
  open();
  press(MenuPopup::LOGIN);
  AccountManager::getInstance()->loginResult(true, "kim");
  menu->hide();
  // Gives up the fixture's reference too, so the menu can be destroyed in the next step, before
  // the reply arrives.
  menu = nullptr;
  step();
  answer(R"({"_useridx":7})");
  EXPECT_FALSE(PopupLoading::isShow());
  // The chain stops after the first reply: with the menu gone, no request for the ban check may be
  // waiting.
  EXPECT_EQ(http.open(), 0);
}

}  // namespace
