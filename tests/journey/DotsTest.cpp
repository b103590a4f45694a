#include "engine/base/Clock.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/ui/MenuCatcher.h"
#include "game/ui/UIReddot.h"
#include "tests/support/Eyes.h"
#include "tests/support/RichPlayer.h"

namespace {

using Names = std::set<std::string>;

// What a red dot can lead to. A name that ends in "_" stands for all that begin so. A gift only wants to be
// taken, so each step of the way to it must have a dot.
struct Goal {
  std::string_view screen, button;
  bool isGift = false;
};
constexpr Goal goals[] = {
    {"MailPopup", "RECEIVE_ALL", true},
    {"PopupMissionDefault", "CLAIM_", true},
    {"PopupNormalAchievement", "REWARD", true},
    {"PopupPrisonAchievement", "REWARD", true},
    {"PopupPurchaseGrowth", "TAKE_", true},
    {"PopupDungeonPass", "FREE", true},
    {"PopupTamrinDexDefault", "ENTRY_"},
    {"PopupStory", "STORY_NEXT"},
    {"PopupToastItems", ""},  // what is due comes at once
    {"PopupAttend", "AD"},
    {"PopupSubFunction", "AD_SLOT_"},
    {"PopupAdsSkip", "BUY_AD_FREE"},
    {"PopupPurchaseFirst", "GET_BONUS"},
    {"PopupPurchaseBanner", "STEP_"},
    {"PopupPrison", "ENTER_PRISON"},
    {"PopupRaidDefault", "RAID_ATTACK"},
    {"PopupPetEquipRandomBox", "BOX_USE_"},
    {"PopupBingoGame", "BINGO_DRAW"},
    {"PopupEventDrawLimit", "DRAW_1"},
};

// These ask for a first look at something, or say again what another button on the stage says.
const Names hints = {"COSTUME_SKINS", "CAT", "PASS", "DICTIONARY", "DAILY_MISSION"};

bool isRed(const Node* dot) {
  const auto* picture = dynamic_cast<const Sprite*>(dot->children().front());
  return dynamic_cast<const UIReddot*>(dot) && picture && picture->picture().ends_with("icon_red_1_1.png");
}

// Finds the shown dots, or all places for one, by the names of what they are on.
void collectDots(const Node* node, bool alsoHidden, Names& owners) {
  for (const Node* child : node->children()) {
    if (isRed(child) && (child->isVisible() || alsoHidden)) {
      const Node* owner = node;
      while (owner->name().empty() && owner->parent()) owner = owner->parent();
      owners.insert(owner->name());
    }
    if (child->isVisible()) collectDots(child, alsoHidden, owners);
  }
}

Names dotsOn(const Node* node, bool alsoHidden = false) {
  Names owners;
  collectDots(node, alsoHidden, owners);
  return owners;
}

bool looksReady(const Node* button) {
  if (!button->isShown() || button->children().empty()) return button->isShown();
  const auto* face = dynamic_cast<const NineSlice*>(button->children().front());
  return !face || face->picture().find("_off") == std::string::npos;
}

bool hasUsable(const Node* parent, std::string_view name) {
  return std::ranges::any_of(parent->children(), [name](const Node* child) {
    const bool isMeant = name.ends_with('_') ? child->name().starts_with(name) : child->name() == name;
    return (isMeant && looksReady(child)) || hasUsable(child, name);
  });
}

const std::vector<RichPlayer::Way> firstWays = {{{"MENU", "t_ui_menu_present"}},
                                                {{"MENU", "t_ui_menu_attend"}},
                                                {{"MENU", "t_ui_menu_tamrindex", "BOOK_TAB_2"}},
                                                {{"MENU", "t_ui_menu_tamrindex", "BOOK_TAB_3"}},
                                                {{"HOT_DEAL", "GROWTH_PASS"}},
                                                {{"HOT_DEAL", "FIRST_PURCHASE"}},
                                                {{"t_ui_adskip"}},
                                                {{"t_ui_myhome_name"}},
                                                {{"DUNGEON_INPUT", "DUNGEON_1", "RAID_SPIRITS"}},
                                                {{"DUNGEON_INPUT", "DUNGEON_2", "PRISON_PASS"}},
                                                {{"DUNGEON_INPUT", "DUNGEON_2", "PRISON_ACHIEVEMENTS"}},
                                                {{"DUNGEON_INPUT", "DUNGEON_5"}},
                                                {{"DUNGEON_INPUT", "DUNGEON_6", "RELICS", "RELIC_TAB_2"}},
                                                {{"DUNGEON_INPUT", "DUNGEON_6", "GUILD_MISSIONS"}},
                                                {{"PET", "PET_EQUIP", "BOXES"}},
                                                {{"EQUIP", "SPIRIT"}},
                                                {{"CASH3"}}};
// A newcomer finds these locked, or closed without saying so.
const std::vector<RichPlayer::Way> laterWays = {{{"DAILY_MISSION", "ACHIEVEMENTS"}},
                                                {{"EVENT_BINGO"}, timedEvent::bingo},
                                                {{"EVENT_DRAW_LIMIT"}, timedEvent::limitedDraw}};

class DotsTest : public RichPlayer {
 protected:
  // Goes there from the stage. A button has a dot exactly when something waits behind it.
  void follow(const Way& way) {
    if (way.event != 0) comeBackIn(comingRound(way.event).start - Clock::seconds());
    returnToStage();
    std::string trail;
    for (const std::string& name : way.buttons) {
      trail += " " + name;
      const Node* button = uncover(name);
      if (!button) {
        EXPECT_NE(name, way.buttons.front()) << "The stage has no such button";
        return;
      }
      const bool isMarked = !dotsOn(button).empty();
      const Names before = dotsOn(scene(), true);
      go({{name}});
      pass(longestBetweenChecks);
      Names news;
      std::ranges::set_difference(dotsOn(scene()), before, std::inserter(news, news.end()));
      for (const std::string& hint : hints) news.erase(hint);
      const Goal* goal = reachedGoal();
      if (isMarked) {
        EXPECT_TRUE(goal || !news.empty()) << "Nothing waits behind" << trail;
      } else {
        EXPECT_FALSE((goal && goal->isGift) || !news.empty()) << "There is no dot on" << trail;
      }
    }
  }

  void comeBackIn(int64_t seconds) {
    startAgain(std::max<int64_t>(seconds, 0));
    findWayBack();
  }
  void followAll(const std::vector<Way>& ways) {
    picture("before " + ways.front().buttons.front());
    for (const Way& way : ways) follow(way);
  }

 private:
  static constexpr float longestBetweenChecks = 2.2f;

  void returnToStage() {
    pass(longestBetweenChecks);
    for (int windows = 0; eyes::isCover(eyes::topScreen()) || find(MenuCatcher::nodeName) || !isInFight();
         ++windows) {
      ASSERT_LT(windows, 12) << "Escape doesn't lead out of " << eyes::classOf(eyes::topScreen());
      pressBack();
      pass(1);
    }
    go({{"QUEST"}});
  }

  // Closes what has opened by itself. Null when the player doesn't have that button.
  const Node* uncover(const std::string& name) {
    while (true) {
      const Node* screen = eyes::topScreen();
      const Node* button = eyes::findBelow(screen, name);
      if (button && button->isShown()) return button;
      if (!eyes::isCover(screen)) return nullptr;
      pressBack();
      pass(1);
    }
  }

  // The one on the uppermost screen that has any; something may have opened by itself above it.
  const Goal* reachedGoal() const {
    const Goal* reached = nullptr;
    for (const Node* screen : scene()->children()) {
      for (const Goal& goal : goals) {
        if (eyes::classOf(screen) == goal.screen && hasUsable(screen, goal.button)) reached = &goal;
      }
    }
    return reached;
  }
};

TEST_F(DotsTest, EachLeadsANewPlayerToSomething) {
  playFromFirstStart();
  sitDown(1);
  followAll(firstWays);
}

TEST_F(DotsTest, EachLeadsARichPlayerToSomethingAndStillDoesWhenHeHasSpentAll) {
  reachTheGuild();
  beRich();
  sitDown(1);
  // Newcomers don't see all events.
  comeBackIn(2 * 24 * 60 * 60);
  followAll(firstWays);
  followAll(laterWays);
  spendAll();
  comeBackIn(0);
  followAll(firstWays);
  followAll(laterWays);
}

}  // namespace
