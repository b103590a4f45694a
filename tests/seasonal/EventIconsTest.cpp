/*
 * Checks the event icons on the stage: they must fit without overlapping when many events are on
 * at once, and appear when the player's highest floor reaches the one that opens them. The layout
 * test first starts the events and buffs, then enters the stage and compares rectangles in world
 * coordinates.
 */
#include "game/events/attendance/EventNewUserAttendManager.h"
#include "game/events/attendance/EventReturnAttendManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/seasonal/draw/PopupEventDrawLimit.h"
#include "game/stage/StageButtons.h"
#include "tests/seasonal/EventTest.h"

namespace {

using EventIconsTest = EventTest;

// Two opposite corners are converted, so the size includes the scale of the parents.
Rect onScreen(const Node* node) {
  const Vec2 corner = node->toWorld({}), opposite = node->toWorld({node->width(), node->height()});
  return {corner.x, corner.y, opposite.x - corner.x, opposite.y - corner.y};
}

TEST_F(EventIconsTest, AllFitOnTheStageAtOnce) {
  // A new player who has been away for a week has both kinds of attendance.
  goToDay(0);
  onServer([](Call& call) { call.document("visits")["first_visit"] = call.today().day(); });
  goToDay(8);
  EventNewUserAttendManager::getInstance()->requestInfo(nullptr);
  EventReturnAttendManager::getInstance()->requestInfo(nullptr);
  step();
  for (const int event : {timedEvent::fishing, timedEvent::christmas}) startEvent(event);
  for (const E_BUFF_TYPE buff : {buff::attack, buff::attack9, buff::attack10})
    UserInfo::getInstance()->setBuffTime(buff, 600, true);
  enterOnFloor(600);
  run(3);
  picture("all");

  std::vector<std::string> names = {"HOT_DEAL", "DAILY_MISSION", "SPECIAL_MISSION"};
  for (const StageButton& button : StageButton::all()) {
    const std::string name = button.name;
    // Christmas stands for the seasons here, since no two of them are on together.
    const bool isOtherSeason = name == "EVENT_NEWYEAR" || name == "EVENT_SUMMER";
    if (button.place != StageButton::ELSEWHERE && !isOtherSeason) names.push_back(name);
  }
  // All seven buffs may show.
  std::vector<Rect> taken = {onScreen(find("UI_LAYOUT_BUFF"))};
  // Only three buffs are set above. A slot counts as square, so seven of them are seven heights
  // wide.
  taken[0].width = 7 * taken[0].height;
  for (const std::string& name : names) {
    ASSERT_TRUE(find(name)) << name;
    const Rect icon = onScreen(find(name));
    EXPECT_TRUE(icon.x >= -1 && icon.right() <= stage().width() + 1) << name;
    // Neighbours may touch.
    const Rect inside(icon.x + 1, icon.y + 1, icon.width - 2, icon.height - 2);
    // An icon joins the taken ones after its check, or it would overlap itself. Shrunk by 1 on
    // each side, one from 80 to 160 becomes 81 to 159 and clears a neighbour that ends at 80.
    for (const Rect& other : taken) EXPECT_TRUE(inside.intersection(other).isEmpty()) << name;
    taken.push_back(icon);
  }
}

TEST_F(EventIconsTest, AnEventAppearsWithTheFloorThatOpensIt) {
  goToDay(0);
  enterOnFloor(139);
  run(3);
  EXPECT_FALSE(find("EVENT_DRAW_LIMIT"));
  // The stage stays open, so the icon must come without entering anew.
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 140);
  run(3);
  ASSERT_TRUE(find("EVENT_DRAW_LIMIT"));
  EXPECT_FALSE(find("COSTUME_Lock")->isVisible());
  open("EVENT_DRAW_LIMIT");
  EXPECT_TRUE(popup<PopupEventDrawLimit>());
}

}  // namespace
