/*
 * Presses the buttons that send a player somewhere, from missions, achievements and the windows
 * that explain currencies, and checks that he arrives. Each press begins with enter(), which
 * clears the screen of a world and notes how it looks. The test then opens the list with the
 * button, and go() taps it and compares the new screen with that note. A press fails if nothing
 * has changed, if a message turns the player away, or if the row named in the goal is out of view.
 * The last test checks instead that a shop really sells the currency it is offered for.
 */
#include "engine/scroll/TableView.h"
#include "engine/widgets/MenuItem.h"
#include "engine/widgets/TextView.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/devil/DevilDom.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/PopupNormalAchievement.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonRules.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/relics/PopupAdventureRelicDefault.h"
#include "game/save/DataManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/ui/MenuCatcher.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Adventure.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// Presses every "Go" there is, for a player to whom all places are open, and looks at what follows.
class GoTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    // What follows opens the places that the buttons lead to. A place still closed would answer
    // with a message, which go() counts as a failure.
    beVeteran(10000);
    UserInfo::getInstance()->setEquipHigh(place, 76);
    for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) givePet(pet);
    for (const int event : {timedEvent::boardGame, timedEvent::fishing}) startEvent(event);
    CashManager::getInstance()->setLoad();
    DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, prisonRules::killsToOpenHell);
    give::finishedGuildTutorial();
  }

  // The bare screen of that world, on a list that no "Go" leads to.
  void enter(UtilsScene::eType world) {
    BaseGameScene::hidePopupAll();
    // The scene is kept if it is the right one already, so whatever a test has set up in it
    // survives a second enter().
    if (scene()->tag() != world) UtilsScene::sceneReplace(world);
    run(0.3f);
    // Once more, for popups that came up with the scene during the run.
    BaseGameScene::hidePopupAll();
    if (HelloWorld* stage = HelloWorld::running()) stage->setGameState(HelloWorld::RELIC);
    if (DevilDom* domain = DevilDom::getInstance()) domain->setGameState(DevilDom::PET);
    // Has to come last, when the popups are gone and the list is set, or go() would compare with
    // the wrong screen.
    _before = looks();
  }

  // The button is on the open screen. The goal says what the player is sent to.
  void go(Node* button, const std::string& goal) {
    SCOPED_TRACE(goal);
    // Ends only this go(). The test that called it carries on with its next button.
    ASSERT_TRUE(button);
    // Noted before the tap, which may close the list.
    const std::string list = eyes::classOf(eyes::topScreen());
    tap(button);
    run(0.4f);
    // Two checks, because a popup that merely closes would pass the second, and one that opens
    // something beneath itself but stays on top could pass the first.
    EXPECT_NE(looks(), _before);
    EXPECT_NE(eyes::classOf(eyes::topScreen()), list);
    EXPECT_FALSE(popup<PopupDefault>()) << "He is turned away";
    expectInView(goal);
  }

  // A list may have built its rows only where it stands.
  Node* scrollTo(const std::function<bool(const Node*)>& isSought) {
    // The screen on top must have a TableView, as the result of the cast is used unchecked.
    auto* list = dynamic_cast<TableView*>(const_cast<Node*>(eyes::listOn(eyes::topScreen())));
    // The end lies 50 past the highest offset so that the last rows are not missed. From -120 to 0
    // the stops are -120, -70, -20 and 30.
    for (float y = list->lowestOffset().y; y < list->highestOffset().y + 50; y += 50) {
      list->setOffset({0, y});
      step();
      // A row that exists but is still outside the view does not count, since it has to be tapped
      // next. The search then moves on.
      if (Node* found = below(list, isSought); found && eyes::isInView(found)) return found;
    }
    // go() reports the null as a missing button.
    return nullptr;
  }

  static std::vector<E_ITEMS> currencies() {
    std::vector<E_ITEMS> currencies;
    // Starts at 1, leaving out 0, and includes RACE_SKIN_TICKET itself.
    for (int number = 1; number <= static_cast<int>(E_ITEMS::RACE_SKIN_TICKET); ++number)
      currencies.push_back(E_ITEMS{number});
    return currencies;
  }
  // Opens a new window on each call and hides the one before, so take what is needed from a button
  // before calling this again.
  PopupCurrencyDetail* explain(E_ITEMS item) {
    BaseGameScene::hidePopupAll();
    showPopup<PopupCurrencyDetail>(item, PopupCurrencyDetail::E_TYPE::INFORMATION);
    step();
    return popup<PopupCurrencyDetail>();
  }
  // What the line calls the place that its button leads to.
  std::string nameBeside(const Node* button) const {
    // Button and label are matched by height alone: the first text whose middle is less than 5
    // from that of the button is taken.
    const Node* label = below(popup<PopupCurrencyDetail>(), [button](const Node* node) {
      return dynamic_cast<const TextView*>(node) &&
             std::abs(eyes::middleOf(node).y - eyes::middleOf(button).y) < 5;
    });
    return label ? dynamic_cast<const TextView*>(label)->getString() : "";
  }

  static void completeArtifacts() {
    for (E_ARTIFACT artifact = 1; artifact <= lastArtifact; ++artifact) {
      // Numbers without an artifact are passed over.
      if (const auto* info = GameData::getInstance()->GetArtifactInfo(artifact))
        UserInfo::getInstance()->setArtifactLevel(place, artifact, info->levelMax, false);
    }
  }
  // The one that the goal names, or 0.
  static E_ARTIFACT artifactIn(const std::string& goal) {
    for (E_ARTIFACT artifact = 1; artifact <= lastArtifact; ++artifact) {
      const auto* info = GameData::getInstance()->GetArtifactInfo(artifact);
      // The quotes are part of the search, so that a name inside a longer one does not match:
      // Shell is not found in "Roaring Shell".
      if (info && goal.find('"' + info->name + '"') != std::string::npos) return artifact;
    }
    return 0;
  }

  // Searches depth first and returns the first match, or null. The parent itself is not tested and
  // must not be null.
  static Node* below(const Node* parent, const std::function<bool(const Node*)>& isSought) {
    for (Node* child : parent->children()) {
      if (Node* found = isSought(child) ? child : below(child, isSought)) return found;
    }
    return nullptr;
  }

 private:
  // Puts what can be told apart about a screen into one string: the class on top, the state of the
  // stage or the domain, and whether a menu is unfolded. A button that only changes the list or
  // unfolds the menu thus counts as having done something.
  static std::string looks() {
    std::string looks = eyes::classOf(eyes::topScreen());
    if (const HelloWorld* stage = HelloWorld::running()) looks += std::to_string(stage->getGameState());
    if (const DevilDom* domain = DevilDom::getInstance()) looks += std::to_string(domain->getGameState());
    return below(eyes::topScreen(), [](const Node* node) { return node->name() == MenuCatcher::nodeName; })
               ? looks + " unfolded"
               : looks;
  }

  // Where rows of the shown list are called by their names in the goal, one of them is in view.
  static void expectInView(const std::string& goal) {
    const auto* list = dynamic_cast<const ScrollView*>(eyes::listOn(eyes::topScreen()));
    // A place without a list has no row to look for.
    if (!list) return;
    bool isNamed = false, isInView = false;
    for (const Node* row : list->container()->children()) {
      if (!eyes::speaksOf(goal, row)) continue;
      isNamed = true;
      isInView |= eyes::isInView(row);
    }
    // isInView can only be true for a named row, so this fails in one case: rows are named and
    // none of them is visible. If none is named, both are false and the check passes.
    EXPECT_EQ(isNamed, isInView);
  }

  // Written by enter() and read by go(), so every go() needs an enter() before it.
  std::string _before;
};

// --- Missions and achievements

TEST_F(GoTest, OfEverySpecialMission) {
  SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  // Whether the goal was named on the screen reached, as found the first time that goal was
  // pressed.
  std::map<std::string, bool> isNamedThere;
  const auto press = [&](const InfoSpecialMission& mission, UtilsScene::eType world) {
    // With idx - 1 missions cleared, this one is the open one.
    missions->setSpecialMissionClear(mission.getIdx() - 1);
    missions->setSpecialMissionComplete(0, false);
    const std::string goal = missions->getOpenGoal();
    // The next weapon is the one that he can buy.
    if (const int weapon = eyes::numberAfter("Buy weapon ", goal))
      UserInfo::getInstance()->setEquip(place, weapon - 1, false);
    // Asked after the weapon was set, which can change the answer. A mission already fulfilled
    // offers its reward and has no Go.
    if (missions->isCompleteSpeicalMission(place)) return;
    enter(world);
    // Odd missions are pressed on their own tab and even ones in the banner of the daily tab, so
    // both ways are used.
    showPopup<PopupMissionDefault>(mission.getIdx() % 2 ? E_MISSION::SPECIAL : E_MISSION::DAILY);
    run(0.2f);
    go(find("MISSION_GO"), goal);
    // Each world has a shop and lists of its own, but only one has what is asked for.
    const bool isNamed = eyes::speaksOf(goal, eyes::topScreen());
    // try_emplace keeps the first answer and returns it on later calls. If the goal was named when
    // pressed from the stage but is not when pressed from the domain, the player has landed in the
    // wrong shop or list.
    EXPECT_EQ(isNamedThere.try_emplace(goal, isNamed).first->second, isNamed) << goal;
  };
  for (const InfoSpecialMission* mission : missions->getListSpecialMission())
    press(*mission, UtilsScene::STAGE);

  // In the domain one press for each kind of shortcut is enough. DEVIL counts as pressed from the
  // start, as it leads to the world he is already in.
  std::set<E_SHORTCUTS> pressed = {E_SHORTCUTS::DEVIL};
  for (const InfoSpecialMission* mission : missions->getListSpecialMission()) {
    if (pressed.insert(mission->getShortcutType()).second) press(*mission, UtilsScene::DEVIL);
  }

  // Now every artifact is there, and the list of them is long.
  completeArtifacts();
  for (const InfoSpecialMission* mission : missions->getListSpecialMission()) {
    // The result is 0 for missions that name no artifact, and they are skipped.
    if (const E_ARTIFACT artifact = artifactIn(mission->getContent())) {
      const int level = UserInfo::getInstance()->getArtifactLevel(place, artifact);
      // Without its level the artifact is asked for again. The old level is put back after the
      // press, so that the list is complete for the next mission.
      UserInfo::getInstance()->setArtifactLevel(place, artifact, 0, false);
      // The presses above ended in the domain, and the table can only be built on the stage. The
      // enter() within press() then finds the stage running and leaves the table alone.
      enter(UtilsScene::STAGE);
      stage().createArtifactTable(stage().lists().artifactHeader().getTabType());
      press(*mission, UtilsScene::STAGE);
      UserInfo::getInstance()->setArtifactLevel(place, artifact, level, false);
    }
  }
}

TEST_F(GoTest, OfEveryDailyMission) {
  using enum E_DAILY_QUEST;
  // These go up by playing or by claiming other missions, so there is no place to be sent to.
  const std::set countsHere = {QUEST_DAILY_DONE, QUEST_WEEKLY_DONE, PLAYTIME_S};
  for (const UtilsScene::eType world : {UtilsScene::DEVIL, UtilsScene::STAGE}) {
    for (const auto& [period, tab] : {std::pair(E_MISSION_RESET_TYPE::DAILY, E_MISSION::DAILY),
                                      {E_MISSION_RESET_TYPE::WEEKLY, E_MISSION::WEEKLY}}) {
      for (const InfoServerMission* mission :
           ServerMissionManager::getInstance()->getListServerMissionInfo(period)) {
        // Who has once been sent to the shop has done that mission.
        if (countsHere.contains(mission->getMissionType()) || mission->isComplete()) continue;
        enter(world);
        showPopup<PopupMissionDefault>(tab);
        run(0.2f);
        const std::string button = "GO_" + std::to_string(mission->getIdx());
        // The rows differ by name here, so the button is sought by the idx in it.
        go(scrollTo([&](const Node* node) { return node->name() == button; }), mission->getTitle());
      }
    }
  }
}

TEST_F(GoTest, OfEveryAchievement) {
  using enum E_ACHIEVE_NORMAR_TYPE;
  AchievementManager::getInstance()->initNormalAchieveCount();
  const auto pressAll = [this](UtilsScene::eType world) {
    for (const auto group : {PET, COSTUME, ARTIFACT, TOWN, MY_HOME, RAID}) {
      for (const ObjAchievement* goal :
           AchievementManager::getInstance()->getAchievementNormalListFromType(group, false)) {
        // Asked again in the second world, since the presses in the first may have moved a goal
        // on.
        if (goal->isClaimable() || goal->isComplete()) continue;
        enter(world);
        showPopup<PopupNormalAchievement>();
        run(0.2f);
        // The boxes share one name, and the tag tells which group a box stands for.
        tap(below(popup<PopupNormalAchievement>(), [group](const Node* node) {
          return node->name() == "CHECK_BOX" && node->tag() == static_cast<int>(group);
        }));
        const int idx = goal->getIdx();
        go(scrollTo([idx](const Node* node) { return node->name() == "RECEIVE" && node->tag() == idx; }),
           ui::text(goal->getTextKey(), goal->getGradeClearCount()));
      }
    }
  };
  pressAll(UtilsScene::STAGE);
  pressAll(UtilsScene::DEVIL);
}

// --- Currencies

TEST_F(GoTest, OfEveryPlaceWhereACurrencyIsEarned) {
  for (const UtilsScene::eType world : {UtilsScene::STAGE, UtilsScene::DEVIL, UtilsScene::PET_EQUIP}) {
    enter(world);
    // Begun anew for each world, so each place is tried once from each of them. SHOP is left out
    // here because the test below looks into it.
    std::set<int> places = {static_cast<int>(E_AREA_MOVE::SHOP)};
    for (const E_ITEMS item : currencies()) {
      const auto nextWay = [&] {
        return below(explain(item), [&](const Node* node) {
          // The buttons that lead to a place are those without a name, and their tag is the place.
          return dynamic_cast<const MenuItem*>(node) && node->name().empty() && !places.contains(node->tag());
        });
      };
      while (Node* way = nextWay()) {
        // Noted before the press, so that the loop moves on even when go() fails.
        places.insert(way->tag());
        go(way, nameBeside(way));
        enter(world);
      }
    }
  }
}

TEST_F(GoTest, TheShopIsOfferedForWhatItSells) {
  // True if any product of any of these groups contains the item.
  const auto isSoldIn = [](E_ITEMS item, std::initializer_list<int> groups) {
    return std::ranges::any_of(groups, [item](int group) {
      const auto products = CashManager::getInstance()->getProductGroup(group);
      return std::ranges::any_of(products, [item](const InfoProduct* product) {
        return std::ranges::any_of(product->getItems(),
                                   [item](const InfoItems* sold) { return E_ITEMS{sold->getIdx()} == item; });
      });
    });
  };
  enter(UtilsScene::STAGE);
  for (const E_ITEMS item : currencies()) {
    SCOPED_TRACE(static_cast<int>(item));
    explain(item);
    // Nothing is claimed about a currency for which no shop is offered.
    if (!find("SHOP")) continue;
    tap("SHOP");
    run(0.3f);
    // The popup that opens decides which product groups are searched, so an item sold only in
    // another shop does not pass.
    EXPECT_TRUE((popup<PopupPurchase>() && isSoldIn(item, {1, 4, 5, 6, 7, 100})) ||
                (popup<PopupRaidShopDefault>() && isSoldIn(item, {300})) ||
                (popup<PopupAdventureRelicDefault>() && isSoldIn(item, {400})));
    BaseGameScene::hidePopupAll();
  }
}

}  // namespace
