// What each special mission asks for. Its text and its reward stand in info_special_mission.json.

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/missions/Shortcuts.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/records/InfoRaidTamrinStat.h"
#include "game/stage/tabs/ArtifactOrder.h"
#include "game/ui/Ui.h"

namespace {

// Like the other readers it can stand in the table only because its parameters match Goal::value
// exactly. E_QUEST therefore has to be int itself, as a function pointer converts no parameters;
// the same holds for the artifact, pet and head numbers.
int questLevel(E_PLACE place, E_QUEST quest) {
  return UserInfo::getInstance()->getQuestLevel(place, quest);
}

int artifactLevel(E_PLACE place, E_ARTIFACT artifact) {
  return UserInfo::getInstance()->getArtifactLevel(place, artifact);
}

int petLevel(E_PLACE place, E_PET pet) {
  return UserInfo::getInstance()->getPetLevel(place, pet);
}

// The unnamed number is there only to fit Goal::value. What is equipped is compared as a plain
// number, so step 4 is met by 3 and by anything higher.
int weapon(E_PLACE place, int) {
  return UserInfo::getInstance()->getEquip(place);
}

int permanentWeapons(E_PLACE place, int) {
  return UserInfo::getInstance()->getEquipPermanent(place);
}

// Reads the floor of the moment, while highFloor reads the record. Step 71 needs this value to be
// at least 200 when the check runs; once the step is marked as done, a lower floor doesn't take
// the mark back.
int currentFloor(E_PLACE place, int) {
  return UserInfo::getInstance()->getFloor(place);
}

int highFloor(E_PLACE place, int) {
  return UserInfo::getInstance()->getHighFloor(place);
}

// Ignores the place it is given, so step 166 looks at the record in DEVIL wherever the check is
// made from.
int devilHighFloor(E_PLACE, int) {
  return UserInfo::getInstance()->getHighFloor(E_PLACE::DEVIL);
}

// The first life counts as revival 1. Who climbs on without reviving isn't held back either.
int hasRevived(E_PLACE place, int) {
  // Gives 1 or 0 for a target of 1. In the first life, a high floor of 119 gives 0 and 120 gives
  // 1; from revival 2 on, the floor no longer matters.
  return UserInfo::getInstance()->getRevival(place) >= 2 || highFloor(place, 0) >= 120;
}

// The count is compared as it stands: nothing is taken off for kills from before the step was
// opened, so the step may be met as soon as it opens.
int prisonKills(E_PLACE, int) {
  return PrisonManager::getInstance()->getDungeonKill();
}

int costumeCount(E_PLACE, int) {
  return CostumeManager::getInstance()->getExistCount();
}

int ownsHead(E_PLACE, E_COSTUME_IDX number) {
  // Reduced to 1 or 0 to suit a target of 1: step 39 asks for head 10, and the 10 is its number,
  // not an amount.
  return CostumeManager::getInstance()->getExist(CostumeManager::HEAD, number) != 0;
}

int raidDamageLevel(E_PLACE, int) {
  const InfoRaidTamrinStat* stat = NewRaidManager::getInstance()->getStat(InfoRaidTamrinStat::DAMAGE);
  // Without the stat the level counts as 0, so step 163, which asks for 5, simply stays unmet.
  return stat ? stat->getCurrentLv() : 0;
}

int ownsBafometz(E_PLACE, int) {
  return UserInfo::getInstance()->getPetBafometzHave();
}

// Most steps are done when the value has reached the target. What is left are
// SpecialMissionManager::EventStep.
struct Goal {
  // Has to equal the step's idx in the table of missions. Each step gets one row at most, since
  // the search stops at the first match. The numbers of EventStep are left out on purpose: a row
  // for one of them would let a mere value finish it as well.
  int step;
  // Called with the place of the check and the row's own number. Being a plain function pointer,
  // it can also be compared to tell what kind of goal a row has, as getOpenGoal does.
  int (*value)(E_PLACE place, int number);
  // The target itself is enough: step 2 asks for level 20 of quest 2, so 19 leaves it open and 20
  // meets it.
  int target;
  // Of the quest, artifact, pet or head that is meant; 0 for other values.
  int number = 0;
};

// clang-format off
constexpr Goal goals[] = {
    {1, questLevel, 10, 1},            {2, questLevel, 20, 2},             {3, questLevel, 20, 3},
    {4, weapon, 3},                    {5, questLevel, 10, 4},             {6, questLevel, 5, 5},
    {7, weapon, 5},                    {8, questLevel, 1, 6},              {9, questLevel, 15, 5},
    {10, highFloor, 25},               {11, questLevel, 30, 2},            {12, questLevel, 50, 4},
    {13, weapon, 7},                   {14, questLevel, 20, 5},            {15, questLevel, 15, 6},
    {16, questLevel, 5, 7},            {17, weapon, 9},                    {18, questLevel, 30, 6},
    {19, highFloor, 50},               {20, questLevel, 10, 7},            {21, questLevel, 5, 8},
    {22, questLevel, 100, 3},          {23, questLevel, 50, 5},            {24, weapon, 10},
    {25, questLevel, 20, 7},           {26, weapon, 11},                   {27, questLevel, 25, 7},
    {28, highFloor, 80},               {29, questLevel, 50, 6},            {30, questLevel, 10, 8},
    {31, questLevel, 55, 6},           {32, questLevel, 1, 9},             {33, highFloor, 101},
    {34, hasRevived, 1},               {35, artifactLevel, 20, 1},         {36, petLevel, 2, pet::chick},
    {37, artifactLevel, 10, 3},        {39, ownsHead, 1, 10},              {40, artifactLevel, 20, 8},
    {41, artifactLevel, 20, 4},        {42, prisonKills, 50},              {43, costumeCount, 3},
    {44, questLevel, 1, 7},            {45, artifactLevel, 50, 4},         {46, artifactLevel, 100, 1},
    {47, weapon, 12},                  {48, questLevel, 5, 9},             {49, questLevel, 1, 10},
    {51, artifactLevel, 50, 3},        {52, artifactLevel, 50, 8},         {53, questLevel, 30, 9},
    {54, weapon, 15},                  {55, artifactLevel, 250, 1},        {56, artifactLevel, 100, 4},
    {57, questLevel, 5, 11},           {58, artifactLevel, 100, 3},        {59, questLevel, 10, 12},
    {60, artifactLevel, 100, 8},       {61, questLevel, 20, 13},           {62, questLevel, 10, 14},
    {63, weapon, 20},                  {64, artifactLevel, 10, 5},         {65, artifactLevel, 10, 7},
    {66, artifactLevel, 10, 6},        {67, artifactLevel, 30, 2},         {68, questLevel, 5, 16},
    {69, weapon, 25},                  {70, prisonKills, 200},             {71, currentFloor, 200},
    {72, costumeCount, 4},             {73, artifactLevel, 40, 6},         {74, artifactLevel, 45, 2},
    {75, currentFloor, 300},           {76, questLevel, 30, 18},           {77, weapon, 30},
    {78, artifactLevel, 350, 1},       {79, artifactLevel, 300, 3},        {81, questLevel, 50, 19},
    {82, questLevel, 70, 20},          {83, permanentWeapons, 2},          {86, questLevel, 30, 21},
    {87, artifactLevel, 400, 8},       {88, artifactLevel, 400, 4},        {89, questLevel, 30, 22},
    {90, weapon, 40},                  {92, permanentWeapons, 3},          {94, currentFloor, 500},
    {95, questLevel, 5, 23},           {97, currentFloor, 601},            {98, petLevel, 3, pet::hamster},
    {99, permanentWeapons, 10},        {100, artifactLevel, 1, 89},        {101, artifactLevel, 800, 1},
    {102, permanentWeapons, 20},       {103, currentFloor, 800},           {104, weapon, 46},
    {105, weapon, 51},                 {106, prisonKills, 500},            {107, artifactLevel, 2000, 3},
    {108, petLevel, 2, pet::princess}, {109, artifactLevel, 2000, 8},      {110, weapon, 56},
    {111, permanentWeapons, 25},       {112, currentFloor, 1500},          {113, artifactLevel, 10000, 1},
    {114, petLevel, 5, pet::princess}, {115, weapon, 59},                  {116, permanentWeapons, 40},
    {117, artifactLevel, 10000, 3},    {118, weapon, 66},                  {119, permanentWeapons, 50},
    {120, artifactLevel, 99999, 8},    {121, petLevel, 10, pet::princess}, {122, artifactLevel, 99999, 4},
    {123, weapon, 66},                 {124, prisonKills, 1500},           {125, weapon, 76},
    {126, artifactLevel, 50000, 13},   {127, artifactLevel, 50000, 14},    {128, permanentWeapons, 60},
    {129, weapon, 78},                 {130, artifactLevel, 50000, 18},    {131, prisonKills, 3000},
    {132, artifactLevel, 65000, 19},   {133, artifactLevel, 80000, 21},    {134, weapon, 82},
    {135, artifactLevel, 1, 92},       {136, artifactLevel, 5000, 25},     {137, artifactLevel, 3500, 27},
    {138, weapon, 90},                 {139, artifactLevel, 1, 93},        {140, artifactLevel, 1000, 28},
    {141, artifactLevel, 2500, 31},    {142, weapon, 93},                  {143, artifactLevel, 18000, 29},
    {144, weapon, 100},                {145, artifactLevel, 30000, 28},    {146, artifactLevel, 100, 33},
    {147, prisonKills, 5000},          {148, weapon, 104},                 {149, artifactLevel, 7000, 35},
    {150, artifactLevel, 3500, 37},    {151, permanentWeapons, 90},        {152, prisonKills, 7000},
    {153, weapon, 114},                {154, weapon, 116},                 {155, weapon, 119},
    {156, weapon, 122},                {157, weapon, 124},                 {158, permanentWeapons, 100},
    {159, prisonKills, 8000},          {160, weapon, 126},                 {161, weapon, 128},
    {162, weapon, 130},                {163, raidDamageLevel, 5},          {164, ownsBafometz, 1},
    {166, devilHighFloor, 10000},
};
// clang-format on

// Null for a step that its feature reports.
const Goal* goalOf(int step) {
  // Looks at the step numbers only, so the order of the rows doesn't matter. The pointer leads
  // into the constant table and stays valid.
  const Goal* goal = std::ranges::find(goals, step, &Goal::step);
  return goal == std::end(goals) ? nullptr : goal;
}

}  // namespace

bool SpecialMissionManager::isCompleteSpeicalMission(E_PLACE place) const {
  // With step 3 rewarded this looks up step 4 and asks whether the weapon is at least 3. A step
  // without a row gives false, so an EventStep is finished only through clearSpecialMission, and a
  // finished chain never counts as met.
  const Goal* goal = goalOf(_clear + 1);
  return goal && goal->value(place, goal->number) >= goal->target;
}

// Shows the step's own text unless it is about an artifact and another artifact has to come first;
// then that one is named together with its highest level.
std::string SpecialMissionManager::getOpenGoal() const {
  const InfoSpecialMission* step = getOpenStep();
  if (!step) return "";
  const Goal* goal = goalOf(step->getIdx());
  // Only an artifact step may pass its number on. For a quest step the number means a quest, and
  // handing it over would ask about an unrelated artifact, so all other kinds pass 0.
  const E_ARTIFACT wanted = goal && goal->value == artifactLevel ? goal->number : 0;
  const E_ARTIFACT next = nextArtifactFor(wanted);
  // For step 40 the wanted artifact is 8: an answer of 8 shows the step's own text, any other
  // number shows that artifact instead. Steps of other kinds pass 0 and show their own text only
  // if 0 comes back.
  if (next == wanted) return step->getContent();
  const ModelInfo::InfoArtifact* missing = GameData::getInstance()->GetArtifactInfo(next);
  // The level is grouped in threes, so 25000 reads 25,000.
  return ui::text("t_ui_mission_first", missing->name,
                  TovUtils::addCommaToString(std::to_string(missing->levelMax), 3, ','));
}

// Works for any step of the chain, open or not, and does nothing for a number the chain lacks.
void SpecialMissionManager::onShortCut(int idx) {
  const InfoSpecialMission* step = getInfoSpecialMission(idx);
  const Goal* goal = goalOf(idx);
  // The kind of shortcut comes from the mission table, the number from the goals above: step 40
  // hands over artifact 8. A step without a goal row still leads somewhere, with 0 as its number.
  if (step) shortcuts::goTo(step->getShortcutType(), goal ? goal->number : 0);
}
