/*
 * Decides which stories open when the hero reaches a floor. Two tables are searched in turn, one
 * by floor and one by quest, and each search stops at the first story that is due and not yet
 * open. A player who has missed several therefore gets them one call at a time.
 */
#include "game/stage/floors/FloorStories.h"

#include "game/player/UserInfo.h"
#include "game/story/DialogManager.h"
#include "game/story/StoryManager.h"

namespace {

struct FloorStory {
  int floor;
  int story;
  // Others are caught up on higher floors.
  bool isOnlyThere = false;
};
// The highest floor comes first, and the order matters: at floor 1300 story 12 is tried first, and
// story 11 only if 12 is open already.
constexpr FloorStory floorStories[] = {
    {14001, 70}, {12001, 69}, {10001, 32}, {9001, 31, true}, {8001, 27, true}, {7601, 55},
    {7001, 26},  {6601, 57},  {6501, 29},  {6001, 25},       {5601, 56},       {5001, 24},
    {4501, 28},  {4001, 23},  {3001, 22},  {2501, 42},       {2201, 20},       {2001, 15},
    {1701, 14},  {1401, 13},  {1201, 12},  {1101, 11},       {1001, 6},        {901, 5},
    {778, 41},   {601, 4},    {301, 3},    {151, 60},        {101, 2, true},   {11, 44},
};

struct QuestStory {
  E_QUEST quest;
  int story;
};
constexpr QuestStory questStories[] = {{7, 59}, {11, 62}, {24, 45}};

// False when the player knows it already.
bool tell(int story) {
  StoryManager* stories = StoryManager::getInstance();
  if (stories->isStoryOpen(story)) return false;
  stories->showStory(story);
  return true;
}

void tellOfClimb(int floor) {
  constexpr int floorOfDialog = 20000;
  constexpr const char* dialog = "STORY_MAIN_FLOOR_20000";
  DialogManager* dialogs = DialogManager::getInstance();
  // Goes before all the stories in the table and holds them back for this call. It is due from
  // floor 20001.
  if (floor > floorOfDialog && !dialogs->isViewDialog(dialog)) {
    dialogs->showDialog(dialog);
    return;
  }
  for (const FloorStory& row : floorStories) {
    // Story 2 is told on floor 101 alone; at 102 it is passed over, while story 44 of floor 11 can
    // still be caught up.
    const bool isDue = row.isOnlyThere ? floor == row.floor : floor >= row.floor;
    if (isDue && tell(row.story)) return;
  }
}

void tellOfQuests() {
  for (const QuestStory& row : questStories) {
    // The quest must be tested first, since tell opens the story as it answers.
    if (UserInfo::getInstance()->getQuest(E_PLACE::NORMAL, row.quest) && tell(row.story)) return;
  }
}

}  // namespace

void showStoriesOfFloor(int floor) {
  // The result of the climb doesn't stop the quests, so one call can open a story from each.
  tellOfClimb(floor);
  tellOfQuests();
}
