// What each special mission asks for. Its text and its reward stand in info_special_mission.json.

#include <algorithm>

#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/records/InfoRaidTamrinStat.h"

namespace {

template <E_ARTIFACT artifact>
int artifactLevel(E_PLACE place) {
  return UserInfo::getInstance()->getArtifactLevel(place, artifact);
}

template <E_PET pet>
int petLevel(E_PLACE place) {
  return UserInfo::getInstance()->getPetLevel(place, pet);
}

int weapon(E_PLACE place) {
  return UserInfo::getInstance()->getEquip(place);
}

int permanentWeapons(E_PLACE place) {
  return UserInfo::getInstance()->getEquipPermanent(place);
}

int currentFloor(E_PLACE place) {
  return UserInfo::getInstance()->getFloor(place);
}

int highFloor(E_PLACE place) {
  return UserInfo::getInstance()->getHighFloor(place);
}

int devilHighFloor(E_PLACE) {
  return highFloor(E_PLACE::DEVIL);
}

// The first life counts as revival 1. Who climbs on without reviving isn't held back either.
int hasRevived(E_PLACE place) {
  return UserInfo::getInstance()->getRevival(place) >= 2 || highFloor(place) >= 120;
}

int prisonKills(E_PLACE) {
  return PrisonManager::getInstance()->getDungeonKill();
}

int costumeCount(E_PLACE) {
  return CostumeManager::getInstance()->getExistCount();
}

template <E_COSTUME_IDX number>
int ownsHead(E_PLACE) {
  return CostumeManager::getInstance()->getExist(CostumeManager::HEAD, number) != 0;
}

int raidDamageLevel(E_PLACE) {
  const InfoRaidTamrinStat* stat = NewRaidManager::getInstance()->getStat(InfoRaidTamrinStat::DAMAGE);
  return stat ? stat->getCurrentLv() : 0;
}

int ownsBafometz(E_PLACE) {
  return UserInfo::getInstance()->getPetBafometzHave();
}

// The steps that want to see a quest at a level.
struct QuestGoal {
  int step;
  E_QUEST quest;
  int level;
};

// Most others are done when the value has reached the target. What is left are
// SpecialMissionManager::EventStep.
struct Goal {
  int step;
  int (*value)(E_PLACE place);
  int target;
};

// clang-format off
constexpr QuestGoal questGoals[] = {
    {1, 1, 10},   {2, 2, 20},   {3, 3, 20},   {5, 4, 10},   {6, 5, 5},    {8, 6, 1},    {9, 5, 15},
    {11, 2, 30},  {12, 4, 50},  {14, 5, 20},  {15, 6, 15},  {16, 7, 5},   {18, 6, 30},  {20, 7, 10},
    {21, 8, 5},   {22, 3, 100}, {23, 5, 50},  {25, 7, 20},  {27, 7, 25},  {29, 6, 50},  {30, 8, 10},
    {31, 6, 55},  {32, 9, 1},   {44, 7, 1},   {48, 9, 5},   {49, 10, 1},  {53, 9, 30},  {57, 11, 5},
    {59, 12, 10}, {61, 13, 20}, {62, 14, 10}, {68, 16, 5},  {76, 18, 30}, {81, 19, 50}, {82, 20, 70},
    {86, 21, 30}, {89, 22, 30}, {95, 23, 5},
};

constexpr Goal goals[] = {
    {4, weapon, 3},                  {7, weapon, 5},                  {10, highFloor, 25},
    {13, weapon, 7},                 {17, weapon, 9},                 {19, highFloor, 50},
    {24, weapon, 10},                {26, weapon, 11},                {28, highFloor, 80},
    {33, highFloor, 101},            {34, hasRevived, 1},             {35, artifactLevel<1>, 20},
    {36, petLevel<pet::chick>, 2},   {37, artifactLevel<3>, 10},      {39, ownsHead<10>, 1},
    {40, artifactLevel<8>, 20},      {41, artifactLevel<4>, 20},      {42, prisonKills, 50},
    {43, costumeCount, 3},           {45, artifactLevel<4>, 50},      {46, artifactLevel<1>, 100},
    {47, weapon, 12},                {51, artifactLevel<3>, 50},      {52, artifactLevel<8>, 50},
    {54, weapon, 15},                {55, artifactLevel<1>, 250},     {56, artifactLevel<4>, 100},
    {58, artifactLevel<3>, 100},     {60, artifactLevel<8>, 100},     {63, weapon, 20},
    {64, artifactLevel<5>, 10},      {65, artifactLevel<7>, 10},      {66, artifactLevel<6>, 10},
    {67, artifactLevel<2>, 30},      {69, weapon, 25},                {70, prisonKills, 200},
    {71, currentFloor, 200},         {72, costumeCount, 4},           {73, artifactLevel<6>, 40},
    {74, artifactLevel<2>, 45},      {75, currentFloor, 300},         {77, weapon, 30},
    {78, artifactLevel<1>, 350},     {79, artifactLevel<3>, 300},     {83, permanentWeapons, 2},
    {87, artifactLevel<8>, 400},     {88, artifactLevel<4>, 400},     {90, weapon, 40},
    {92, permanentWeapons, 3},       {94, currentFloor, 500},         {97, currentFloor, 601},
    {98, petLevel<pet::hamster>, 3}, {99, permanentWeapons, 10},      {100, artifactLevel<89>, 1},
    {101, artifactLevel<1>, 800},    {102, permanentWeapons, 20},     {103, currentFloor, 800},
    {104, weapon, 46},               {105, weapon, 51},               {106, prisonKills, 500},
    {107, artifactLevel<3>, 2000},   {108, petLevel<pet::princess>, 2}, {109, artifactLevel<8>, 2000},
    {110, weapon, 56},               {111, permanentWeapons, 25},     {112, currentFloor, 1500},
    {113, artifactLevel<1>, 10000},  {114, petLevel<pet::princess>, 5}, {115, weapon, 59},
    {116, permanentWeapons, 40},     {117, artifactLevel<3>, 10000},  {118, weapon, 66},
    {119, permanentWeapons, 50},     {120, artifactLevel<8>, 99999},  {121, petLevel<pet::princess>, 10},
    {122, artifactLevel<4>, 99999},  {123, weapon, 66},               {124, prisonKills, 1500},
    {125, weapon, 76},               {126, artifactLevel<13>, 50000}, {127, artifactLevel<14>, 50000},
    {128, permanentWeapons, 60},     {129, weapon, 78},               {130, artifactLevel<18>, 50000},
    {131, prisonKills, 3000},        {132, artifactLevel<19>, 65000}, {133, artifactLevel<21>, 80000},
    {134, weapon, 82},               {135, artifactLevel<92>, 1},     {136, artifactLevel<25>, 5000},
    {137, artifactLevel<27>, 3500},  {138, weapon, 90},               {139, artifactLevel<93>, 1},
    {140, artifactLevel<28>, 1000},  {141, artifactLevel<31>, 2500},  {142, weapon, 93},
    {143, artifactLevel<29>, 18000}, {144, weapon, 100},              {145, artifactLevel<28>, 30000},
    {146, artifactLevel<33>, 100},   {147, prisonKills, 5000},        {148, weapon, 104},
    {149, artifactLevel<35>, 7000},  {150, artifactLevel<37>, 3500},  {151, permanentWeapons, 90},
    {152, prisonKills, 7000},        {153, weapon, 114},              {154, weapon, 116},
    {155, weapon, 119},              {156, weapon, 122},              {157, weapon, 124},
    {158, permanentWeapons, 100},    {159, prisonKills, 8000},        {160, weapon, 126},
    {161, weapon, 128},              {162, weapon, 130},              {163, raidDamageLevel, 5},
    {164, ownsBafometz, 1},          {166, devilHighFloor, 10000},
};
// clang-format on

// Null when the list lacks the step.
template <class Row, size_t count>
const Row* find(const Row (&rows)[count], int step) {
  const Row* row = std::ranges::find(rows, step, &Row::step);
  return row == std::end(rows) ? nullptr : row;
}

}  // namespace

E_QUEST SpecialMissionManager::questOfStep(int idx) {
  const QuestGoal* goal = find(questGoals, idx);
  return goal ? goal->quest : 0;
}

bool SpecialMissionManager::isCompleteSpeicalMission(E_PLACE place) const {
  const int step = _clear + 1;
  if (const QuestGoal* goal = find(questGoals, step))
    return UserInfo::getInstance()->getQuestLevel(place, goal->quest) >= goal->level;
  const Goal* goal = find(goals, step);
  return goal && goal->value(place) >= goal->target;
}
