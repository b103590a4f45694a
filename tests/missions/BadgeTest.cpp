/*
 * Checks badges in three settings: the manager with replies written by hand, the game on a stage
 * with a server that awards and stores badges, and a restart of the whole game. Awards are written
 * on the server, and the client learns of them through requestInfo; a choice of slots goes back
 * through requestUpdate. Slots hold the numbers of awards, while the lists compared here hold the
 * ids of badges, so a badge won twice can be worn twice. The manager is one shared instance.
 */
#include "engine/scroll/ScrollView.h"
#include "game/core/items/E_ITEMS.h"
#include "game/missions/badges/PopupBadge.h"
#include "game/missions/badges/PopupBadgeDetail.h"
#include "game/player/UserInfo.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/Server.h"
#include "server/account/Account.h"
#include "server/missions/Badges.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Missions.h"
#include "tests/support/give/Relics.h"

namespace {

constexpr E_BADGE_BUFF attack = E_BADGE_BUFF::ATTACK;
constexpr int busyWeek = 201, passHolder = 301;

BadgeManager& collection() {
  return *BadgeManager::getInstance();
}

std::vector<int> wornBadges() {
  std::vector<int> worn;
  for (const InfoBadgeHave* award : collection().getListSelect()) worn.push_back(award->getIdxBadge());
  return worn;
}

// Writes the awards straight to the server's account of the logged-in player. The client knows
// nothing of them until its next requestInfo. On a new account they are numbered from 1 in the
// order given: {busyWeek, passHolder} become awards 1 and 2.
void award(Server& server, std::initializer_list<int> won) {
  server.with(AccountManager::getInstance()->getUserIdx(), [&](Call& call) {
    for (const int badge : won) badges::award(call, badge, 1);
  });
}

// The manager alone; the test plays the server.
class BadgeManagerTest : public GameTest {
 protected:
  BadgeManagerTest() {
    // Row 5 has no idx_sub and is the one row that the list of group a leaves out; the others are
    // ordered by idx_sub, then by idx.
    setTable(E_TABLE::BADGE, R"([{"idx":9, "idx_sub":2, "group":"a", "buff_type":1, "buff_count":0.05},
                                 {"idx":30, "idx_sub":1, "group":"a", "buff_type":1, "buff_count":1},
                                 {"idx":4, "idx_sub":2, "group":"a", "buff_type":2, "buff_count":3},
                                 {"idx":5, "group":"a", "buff_type":1, "buff_count":7}])");
    logIn();
  }
  void fetch(const std::string& body) {
    collection().requestInfo(nullptr);
    http.answer(body);
    step();
  }
};

TEST_F(BadgeManagerTest, EveryAwardOfAKindCountsAndRelicsRaiseIt) {
  give::wornBadges(http, {9, 9, 30, 4, 77});
  step();
  // Badge 9 is worn twice and 30 once: 0.05 + 0.05 + 1 = 1.1. Badge 4 raises something else, and
  // 77 has no row and adds nothing.
  EXPECT_FLOAT_EQ(collection().getBadgeBuffCount(attack, 0), 1.1f);
  give::relicEffect(27, 20);
  // With a badge named, its awards alone count: 2 × 0.05 = 0.1, raised by the relic's 20 percent
  // to 0.12. The badge's own value, asked for below with true, stays 0.05.
  EXPECT_FLOAT_EQ(collection().getBadgeBuffCount(attack, 9), 0.12f);
  EXPECT_FLOAT_EQ(collection().getBadge(9)->getBuffCount(true), 0.05f);

  std::vector<int> shown;
  for (const InfoBadge* badge : collection().getListFromGroup("a")) shown.push_back(badge->getIdx());
  EXPECT_EQ(shown, (std::vector{30, 4, 9}));
}

TEST_F(BadgeManagerTest, SlotsCloseTheirGapsAndOutlastFailures) {
  fetch(R"({"_badge_slot":{"slot1":12, "slot3":99, "slot4":12, "slot5":5},
            "_badge_list":[{"idx":5, "badgeidx":4}, {"idx":12, "badgeidx":9}]})");
  // Slots 1 and 4 name award 12, which is badge 9, and slot 5 names award 5, badge 4. Slot 2 is
  // missing and award 99 isn't in the list, so both drop out and the rest move up.
  EXPECT_EQ(wornBadges(), (std::vector{9, 9, 4}));

  int failures = 0;
  const auto countFailure = [&](bool succeeded) { failures += !succeeded; };
  // A choice needs five numbers; four are refused without a request.
  collection().requestUpdate({1, 2, 3, 4}, countFailure);
  EXPECT_EQ(http.open(), 0u);
  collection().requestUpdate({5, 0, 0, 0, 0}, countFailure);
  http.answer(R"({"_result":2, "_badge_slot":{}})");
  fetch("<html>");
  // One failure is the short choice, the other the reply with _result 2. The unreadable list was
  // fetched without a callback and adds none.
  EXPECT_EQ(failures, 2);
  EXPECT_EQ(wornBadges(), (std::vector{9, 9, 4}));

  fetch("{}");
  EXPECT_TRUE(seen::ownedBadges().empty());
}

class BadgeTest : public StageTest {
 protected:
  void openBadges() {
    beVeteran();
    enterStage();
    // The portrait in the corner opens the statistics.
    tap(Vec2(45, 1295));
    run(0.5f);
    tap("BADGE_SLOT");
  }
  void sendSave(const std::string& save) {
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [&](Call& call) { account::saveOf(call, call.player)["_savedata"] = save; });
  }
  void scrollToEnd() {
    find<ScrollView>("SCROLLVIEW")->setOffset({0, 0});
    step();
  }
};

TEST_F(BadgeTest, TheCloudSaveWinsEachMilestoneOnceAndRaisesTheDamage) {
  UserInfo* user = UserInfo::getInstance();
  user->setEquip(E_PLACE::NORMAL, 5, true);
  const double plain = std::stod(user->getAttackDamageNormal(0, false));
  sendSave(R"({"d_high_stage":"1000", "d_revival":"10"})");
  for (int i = 0; i < 2; ++i) collection().requestInfo(nullptr);
  step();
  EXPECT_EQ(seen::ownedBadges(), (std::vector{1, 2})) << "In his tenth life he has revived nine times";
  EXPECT_NEAR(std::stod(user->getAttackDamageNormal(0, false)) / plain, 1.05, 0.011);
}

TEST_F(BadgeTest, EveryBadgeOfTheCatalogueCanBeWon) {
  sendSave(R"({"d_high_stage":"100000", "d_h_s":"10000", "d_revival":"501"})");
  collection().requestInfo(nullptr);
  PassManager::getInstance()->requestDungeonPassInfo(nullptr);
  step();
  const std::vector<int> milestones = seen::ownedBadges();
  std::set<int> won(milestones.begin(), milestones.end());

  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  ASSERT_TRUE(pass);
  won.insert({pass->getBadgeFree(), pass->getBadgePur()});
  onServer([&won](Call& call) {
    for (const Json row : call.tables.rows(E_TABLE::DAILY_WEEKLY_MISSION)) won.insert(row["badge"].toInt());
    for (const Json row : call.tables.rows(E_TABLE::NEW_RAID_RANK_REWARD)) {
      // The reward column holds JSON as text, so it's parsed a second time. type_params is taken
      // as a badge's id just for items of the kind BADGE.
      for (const Json item : Json::parse(row["reward"].toText())) {
        if (E_ITEMS(item["idx"].toInt()) == E_ITEMS::BADGE) won.insert(item["type_params"].toInt());
      }
    }
    for (const Json row : call.tables.rows(E_TABLE::BADGE))
      EXPECT_TRUE(won.contains(row["idx"].toInt())) << row["idx"].toInt();
  });
}

TEST_F(BadgeTest, TheServerLetsThePlayerWearOnlyWhatHeOwns) {
  award(server(), {busyWeek, passHolder});
  collection().requestInfo(nullptr);
  // Award 2 is passHolder and 1 is busyWeek, so the first choice holds. The server refuses the
  // other two: award 3 doesn't exist, and award 1 can't fill two slots. The list fetched
  // afterwards shows what the server has kept.
  for (const std::vector<int>& slots : {std::vector{2, 0, 1, 0, 0}, {1, 3, 0, 0, 0}, {1, 1, 0, 0, 0}})
    collection().requestUpdate(slots, nullptr);
  collection().requestInfo(nullptr);
  step();
  EXPECT_EQ(wornBadges(), (std::vector{passHolder, busyWeek}));
}

TEST_F(BadgeTest, BadgesAreChosenSavedAndExplained) {
  sendSave(R"({"d_high_stage":"100000", "d_h_s":"5000", "d_revival":"101"})");
  award(server(), {busyWeek, busyWeek, passHolder, 302});
  openBadges();
  EXPECT_TRUE(shows(ui::text("t_ui_badge_totalspec", 92)));
  picture("collection");

  tap("EDIT");
  // Badge 1 was won once, so its second tap adds nothing. With 1, 6, 12, 201 and 201 the five
  // slots are full, and 301 finds no place.
  for (const char* badge : {"BADGE_1", "BADGE_1", "BADGE_6", "BADGE_12"}) tap(badge);
  scrollToEnd();
  for (const char* badge : {"BADGE_201", "BADGE_201", "BADGE_301"}) tap(badge);
  picture("editing");
  // Slot 2 holds badge 6. The second press at the same point must not also take the badge that
  // follows it: 12 is still worn below.
  const Vec2 mouse = eyes::middleOf(find("SLOT_2"));
  tap(mouse);
  pressAgain(mouse);
  run(0.15f);
  tapText("t_ui_confirm");
  EXPECT_EQ(wornBadges(), (std::vector{1, 12, busyWeek, busyWeek}));
  EXPECT_FALSE(shows(ui::text("t_ui_cancel")));

  tap("EDIT");
  // Takes badge 1 out. Cancelling has to bring it back, as the same slot then shows its note.
  tap("SLOT_1");
  tapText("t_ui_cancel");
  tap("SLOT_1");
  run(0.3f);
  EXPECT_TRUE(shows("Won on 2023.11.15\nReached floor 500\nDamage +2%"));
  picture("note");
  run(3);

  tap("BADGE_201");
  ASSERT_TRUE(popup<PopupBadgeDetail>());
  EXPECT_TRUE(shows(ui::text("t_ui_badge_total", 2)));
  picture("detail");
  closePopup();
  closePopup();
  picture("stats");
}

TEST_F(BadgeTest, AFailedSaveKeepsTheChoiceAndAFailedListClosesThePopup) {
  award(server(), {1});
  openBadges();
  tap("EDIT");
  tap("BADGE_1");
  picture("few");
  // Every request now gets an empty reply. The working handler is kept, to be put back for the
  // second save.
  const auto working = std::exchange(http.always, [](const auto&) { return HttpDevice::Reply{}; });
  tapText("t_ui_confirm");
  EXPECT_TRUE(shows(ui::text("t_ui_error_30")));
  closePopup();
  const auto broken = std::exchange(http.always, working);
  // The choice has outlived the error, so it's saved without another tap on the badge.
  tapText("t_ui_confirm");
  EXPECT_EQ(wornBadges(), std::vector{1});

  closePopup();
  http.always = broken;
  tap("BADGE_SLOT");
  EXPECT_FALSE(PopupLoading::isShow());
  tapText("t_ui_confirm");
  EXPECT_FALSE(popup<PopupBadge>());
}

using BadgeRestartTest = ApplicationTest;

TEST_F(BadgeRestartTest, TheStartFetchesTheBadges) {
  playFromFirstStart();
  award(server(), {passHolder});
  // The test itself asks for no list after this, so the badge has to come with the game's start.
  stayAway(60);
  playAgain();
  EXPECT_EQ(seen::ownedBadges(), std::vector{passHolder});
}

}  // namespace
