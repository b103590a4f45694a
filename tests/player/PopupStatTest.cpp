/*
 * Opens the popup with the player's statistics, touches it as a player would and checks which
 * texts and pictures are seen. The fixture sets up the game's package, the costumes, the artifact
 * table and a fixed clock before a popup exists. A test then gives the player something, calls
 * open and perhaps pressTab, and searches the tree of nodes below the popup. What changes while
 * the popup is open shows up after some time has run or after a refresh, so the tests let time
 * pass before they look again.
 */
#include "game/player/stats/PopupStat.h"

#include <set>

#include "engine/draw/Textures.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/hud/TutorialManager.h"
#include "tests/player/FormulaTest.h"
#include "tests/support/give/Missions.h"

namespace {

using enum E_HISTORY_DATA;

class PopupStatTest : public FormulaTest {
 protected:
  // The package has to be in use first, because the loads after it read the game's own data.
  PopupStatTest() {
    useGamePackage();
    costumes.setLoad();
    GameData::getInstance()->loadArtifactData();
    setTime(1767571200);  // 5 January 2026
  }

  void open(E_PLACE place) {
    // A test may open several popups in turn. Each one is built anew from the player's state at
    // that moment, and the pointer lets go of the one before.
    popup = PopupStat::create(place);
    popup->show();
    run(0.5f);
  }
  // A real touch on one of the three tabs.
  void pressTab(int number) {
    // The tabs stand 220 apart, so numbers 0, 1 and 2 are touched at x 155, 375 and 595.
    press(Vec2(static_cast<float>(155 + 220 * number), 1053));
    run(0.2f);
  }

  // All sprites that are seen and show a picture of that name.
  std::vector<Sprite*> pictures(const std::string& path) const {
    // The pictures come in the order of the tree, parents before their children. Callers count on
    // this when they take the first or the last one.
    std::vector<Sprite*> found;
    collect(popup, [&](Node* node) {
      auto* sprite = dynamic_cast<Sprite*>(node);
      if (sprite && sprite->isShown() && sprite->picture() == "Assets/" + path) found.push_back(sprite);
    });
    return found;
  }
  // Unlike pictures, this also finds hidden nodes, and objects of classes derived from T.
  template <class T>
  std::vector<T*> nodes() const {
    std::vector<T*> found;
    collect(popup, [&](Node* node) {
      if (auto* fitting = dynamic_cast<T*>(node)) found.push_back(fitting);
    });
    return found;
  }

  // Holds the popup after it has closed, so that a test can still ask it for its parent.
  RefPtr<PopupStat> popup;

 private:
  // Visits a node before its children, depth first. The visitor should leave the tree as it is,
  // since the loop is still walking through the children.
  static void collect(Node* node, const std::function<void(Node*)>& visit) {
    visit(node);
    for (Node* child : node->children()) collect(child, visit);
  }
};

TEST_F(PopupStatTest, TabsSwitchThePages) {
  open(normal);
  EXPECT_EQ(text("TITLE"), "Stats (1/3)");
  EXPECT_TRUE(shows("Seconds per stride"));
  pressTab(1);
  EXPECT_EQ(text("TITLE"), "Stats (2/3)");
  EXPECT_TRUE(shows("Best treasures"));
  EXPECT_FALSE(shows("Seconds per stride"));
  pressTab(2);
  EXPECT_EQ(text("TITLE"), "Stats (3/3)");
  EXPECT_FALSE(shows("Best treasures"));
  EXPECT_FALSE(pictures("icon_costume/body_01.png").empty());
  pressTab(0);
  EXPECT_TRUE(shows("Seconds per stride"));
  press("CLOSE");
  EXPECT_FALSE(popup->parent());
}

TEST_F(PopupStatTest, TheDevilWorldHasOnePage) {
  // Four pets belong to the devil world. Pet 1 has a level in the normal world, and must not turn
  // up among them.
  for (E_PET pet = 9; pet <= 12; ++pet) user.setPetLevel(devil, pet, 3, false);
  user.setPetLevel(normal, 1, 3, false);
  open(devil);
  EXPECT_EQ(text("TITLE"), "Stats");
  EXPECT_TRUE(shows("Hedgehog level"));
  EXPECT_FALSE(shows("Gold for a kill"));
  EXPECT_FALSE(find("COSTUME"));
  // None hides another one.
  std::set<float> middles;
  // Pets with the same middle would fall together in the set, so a size of 4 also says that no two
  // share a place. The loop below needs at least one entry for its std::next.
  for (const Pet* pet : nodes<Pet>()) middles.insert(pet->boundingBox().x + pet->boundingBox().width / 2);
  ASSERT_EQ(middles.size(), 4u);
  for (auto left = middles.begin(), right = std::next(left); right != middles.end(); ++left, ++right)
    EXPECT_GT(*right - *left, 75);
}

TEST_F(PopupStatTest, StatisticsAsThePlayerReadsThem) {
  // 90061 seconds are 86400 + 3600 + 60 + 1, shown as one day, one hour and one minute with the
  // last second dropped. The reward of 1234567 is shortened to 1.2B, where B marks the millions.
  DataManager::setHistoryData(PLAY_TIME, 90061);
  DataManager::setHistoryData(HIGH_REWARD_KEY, "1234567");
  open(normal);
  for (const char* text : {"1 d 1 h 1 min", "1.2B", "2026-01-05", "0/s"}) EXPECT_TRUE(shows(text)) << text;
  // Opening the popup has stored the present time as the missing date.
  EXPECT_EQ(DataManager::getHistoryData(DEVICE_TIME), "1767571200");

  // A date that is known already stays.
  popup->hide();
  // This is ten million seconds later, almost 116 days, so a date taken from the clock again would
  // differ.
  setTime(1777571200);
  open(normal);
  EXPECT_TRUE(shows("2026-01-05"));
}

TEST_F(PopupStatTest, FiguresAndBuffsFollowThePlayer) {
  // Looks the icon up again at each call, so the answer is about the one seen at that moment.
  const auto opacity = [this] { return pictures("ui_common/icon_rage.png").at(0)->opacity(); };
  open(normal);
  EXPECT_EQ(opacity(), 100);
  // The node is fetched once and asked again after the buffs change, so the popup has to keep the
  // same hero while it is open.
  const Node* effect = nodes<Model::Hero>().at(0)->getLayerCharacter()->find("PRINCESS_BUFF");
  EXPECT_FALSE(effect->isVisible());

  user.setBuffTime(0, 1, false);
  user.setPetBuffPriencess(normal, 2);
  user.setQuestLevel(normal, 1, 100, false);
  // No refresh is asked for here: the open popup has to notice the buffs and the quest by itself
  // within three seconds.
  run(3);
  EXPECT_EQ(opacity(), 255);
  EXPECT_TRUE(effect->isVisible());
  EXPECT_FALSE(shows("0/s"));

  user.setPetBuffPriencess(normal, 0);
  run(3);
  EXPECT_FALSE(effect->isVisible());
}

TEST_F(PopupStatTest, TheHeroWearsWhatThePlayerChooses) {
  // The first or second frame of his trousers and shirt.
  const auto wears = [this](int number) {
    // Either frame counts, because the walk may have reached any of them. The comparison is by
    // texture and relies on Textures::load giving the same one for the same path.
    for (const int frame : {1, 2}) {
      const std::string path =
          TovUtils::format("Assets/character_hero/normal/body/body_%02d_walk_%d.png", number, frame);
      for (const Sprite* sprite : nodes<Sprite>()) {
        if (sprite->texture() == Textures::load(path)) return true;
      }
    }
    return false;
  };
  open(normal);
  costumes.setEquip(BODY, 3);
  // The open popup hears of the new costume through this refresh, and one step later the hero must
  // wear it.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME);
  step();
  EXPECT_TRUE(wears(3));
  EXPECT_FALSE(wears(1));
}

TEST_F(PopupStatTest, ALongNicknameLeavesRoomForItsButton) {
  // Plays a whole login. The server's answer comes after the login result, and the step lets the
  // game take in the nickname.
  const auto logIn = [this](const std::string& nickname) {
    AccountManager::getInstance()->loginAgain(nullptr);
    AccountManager::getInstance()->loginResult(true, "kim");
    http.answer(R"({"_useridx":7,"_nick":")" + nickname + "\"}");
    step();
  };
  logIn("Kim");
  open(normal);
  EXPECT_TRUE(shows("NICK : Kim"));
  const float before = find("RENAME")->position().x;
  logIn("Kim the Great of the Endless Floors");
  // The popup was built with the short name, so the label has to be made anew before the button
  // can move.
  popup->callbackNickName();
  EXPECT_TRUE(shows("NICK : Kim the Great of the Endless Floors"));
  EXPECT_GT(find("RENAME")->position().x, before);
  // The button stops at 225, although the long nickname is still shown in full.
  EXPECT_EQ(find("RENAME")->position().x, 15 + 200 + 10);
}

TEST_F(PopupStatTest, TheCostumesOpenWithTheirMission) {
  open(normal);
  press("COSTUME");
  EXPECT_FALSE(shows("You are not logged in."));
  popup->hide();

  // The button first stays without effect. Once this mission is open, a press gets as far as the
  // login message, which serves here as the sign that it worked.
  TutorialManager::getInstance()->setOpenData("SP_38", true);
  open(normal);
  press("COSTUME");
  EXPECT_TRUE(shows("You are not logged in."));
}

TEST_F(PopupStatTest, WornBadgesFillTheirSlots) {
  open(normal);
  EXPECT_EQ(pictures("ui/stat/badge_plus1_2.png").size(), 5u);

  // One with a picture, one without, and one that the catalogue lacks.
  give::knownBadges({{1, "Assets/ui_common/icon_help.png"}, {2, ""}});
  // Of the five slots, badge 1 fills one with its picture and badge 2 one with badge_000. Badge 3
  // is unknown and leaves its slot as it was, so 5 - 2 = 3 plus signs remain.
  give::wornBadges(http, {1, 2, 3});
  step();
  EXPECT_EQ(pictures("ui_common/icon_help.png").size(), 1u);
  EXPECT_EQ(pictures("ui/stat/badge_000.png").size(), 1u);
  EXPECT_EQ(pictures("ui/stat/badge_plus1_2.png").size(), 3u);

  run(0.2f);
  press(pictures("ui_common/icon_help.png").at(0));
  EXPECT_TRUE(shows("You are not logged in."));
}

TEST_F(PopupStatTest, LevelsOfTheTreasurePage) {
  // The levels differ so that each text below points to one source. Pet 1 at level 40 reads MAX
  // with its reinforcement in brackets, while pet 2 at level 12 shows both numbers.
  user.setArtifactLevel(normal, 2, 44, false);
  user.setArtifactLevel(normal, 5, 1234567, false);
  user.setPetLevel(normal, 1, 40, false);
  user.setPetReinforceLevel(normal, 1, 3, false);
  user.setPetLevel(normal, 2, 12, false);
  user.setPetReinforceLevel(normal, 2, 2, false);
  user.setRelicLevel(normal, 4, 19, false);
  user.setEnchantStoneCount(2, 1, 8, false);
  TownManager::getInstance()->setTownLevel(TownManager::VILLA, 17);
  open(normal);
  pressTab(1);
  for (const char* text : {"Lv.44", "MAX(3)", "Lv.12(2)", "Lv.19", "x8", "x0", "Floor 17"})
    EXPECT_TRUE(shows(text)) << text;
  EXPECT_EQ(pictures("icon_artifact/relic_4.png").at(0)->color(), Rgb::white);
  // A relic without a level is still shown, but darkened.
  EXPECT_EQ(pictures("icon_artifact/relic_5.png").at(0)->color(), Rgb(50, 50, 50));
}

TEST_F(PopupStatTest, TheBestArtifactOfEachChainIsFramed) {
  // Takes the last match in the tree, in case the same picture also stands earlier on the page.
  const auto opacity = [this](const char* path) { return pictures(path).back()->opacity(); };
  user.setArtifactLevel(normal, 18, 5, false);
  open(normal);
  pressTab(1);
  // Five frames are there although just artifact 18 has a level. It has full opacity, while 23,
  // which has none, is faint.
  EXPECT_EQ(pictures("ui/stat/box_3_2.png").size(), 5u);
  EXPECT_EQ(pictures("ui/stat/box_3_2.png").back()->children().size(), 1u);
  EXPECT_EQ(opacity("icon_artifact/artifact_18.png"), 255);
  EXPECT_EQ(opacity("icon_artifact/artifact_23.png"), 100);
  EXPECT_TRUE(shows("Lv.5"));
  popup->hide();

  // The table and the saved state must both be in place before setLoad. With them active, the
  // popup swaps the five frames for another box and shows artifact 108 with the saved level 77.
  setTable(E_TABLE::ARTIFACT_BEYOND, R"([{"grade":1,"max":100}])");
  Saved::set("k_ifat", R"({"cur_grade":1,"isActive":true,"cross_lv":77})");
  InfiniteArtifactManager::getInstance()->setLoad();
  open(normal);
  pressTab(1);
  EXPECT_TRUE(pictures("ui/stat/box_3_2.png").empty());
  EXPECT_EQ(pictures("ui/stat/stat_box_6.png").size(), 5u);
  EXPECT_EQ(pictures("icon_artifact/artifact_108.png").size(), 1u);
  EXPECT_TRUE(shows("Lv.77"));
}

TEST_F(PopupStatTest, ThePlacesOfTheCostumes) {
  ownSet(7);
  // Set 7 now has its pieces but not the set itself, while set 8 is complete. The box behind a
  // cape tells the two apart at the end of the test.
  disown(SETITEM, 7);
  ownSet(8);
  user.setHonorLevel(1002, 3, false);
  open(normal);
  pressTab(2);
  // A picture sits inside its box, so both places and looks are read from the parent.
  const auto box = [this](const char* piece) {
    return pictures(std::string("icon_costume/") + piece + ".png").at(0)->parent();
  };
  const Vec2 first = box("head_01")->position();
  struct Case {
    const char* piece;
    int column, row;
    float gap;
  };
  // Places are counted from head_01 in cells of 52, with y growing upwards. head_14 is five rows
  // down with a gap of 10, so it lies 5 x 52 + 10 = 270 lower. Row -1 with gap -5 puts head_40 52
  // + 5 = 57 higher.
  for (const auto& [piece, column, row, gap] : {Case{"foot_13", 12, 4, 0},
                                                {"head_14", 0, 5, 10},
                                                {"body_27", 0, 11, 20},
                                                {"head_40", 4, -1, -5},
                                                {"jewel_40", 9, -1, -5},
                                                {"jewel_13", 12, 15, 30},
                                                {"jewel_14", 0, 16, 30},
                                                {"jewel_1001", 10, 16, 30}}) {
    const Vec2 distance(52.0f * static_cast<float>(column), -52.0f * static_cast<float>(row) - gap);
    EXPECT_EQ(box(piece)->position(), first + distance) << piece;
  }

  const auto looks = [&](const char* piece) { return static_cast<Sprite*>(box(piece))->picture(); };
  EXPECT_EQ(looks("cape_08"), "Assets/ui/stat/box_3_1.png");
  EXPECT_EQ(looks("cape_07"), "Assets/ui/stat/box_3.png");
  // Under the cover of what is missing.
  EXPECT_EQ(box("cape_07")->children().size(), 1u);
  EXPECT_EQ(box("cape_09")->children().size(), 2u);
  EXPECT_TRUE(shows("3"));
}

}  // namespace
