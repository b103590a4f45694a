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

// What a step counts.
struct Value {
  constexpr Value(int (*get)(E_PLACE), E_QUEST quest = 0) : get(get), quest(quest) {}

  int (*get)(E_PLACE place);
  // Whose level it is; 0 for everything else.
  E_QUEST quest;
};

template <E_QUEST quest>
constexpr Value questLevel = {
    [](E_PLACE place) { return UserInfo::getInstance()->getQuestLevel(place, quest); }, quest};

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

// Never met by itself: the step is one of SpecialMissionManager::EventStep.
int reported(E_PLACE) {
  return 0;
}

// A step is done when the value has reached the target.
struct Goal {
  int step;
  Value value;
  int target;
};

// clang-format off
constexpr Goal goals[] = {
    {1, questLevel<1>, 10},            {2, questLevel<2>, 20},            {3, questLevel<3>, 20},
    {4, weapon, 3},                    {5, questLevel<4>, 10},            {6, questLevel<5>, 5},
    {7, weapon, 5},                    {8, questLevel<6>, 1},             {9, questLevel<5>, 15},
    {10, highFloor, 25},               {11, questLevel<2>, 30},           {12, questLevel<4>, 50},
    {13, weapon, 7},                   {14, questLevel<5>, 20},           {15, questLevel<6>, 15},
    {16, questLevel<7>, 5},            {17, weapon, 9},                   {18, questLevel<6>, 30},
    {19, highFloor, 50},               {20, questLevel<7>, 10},           {21, questLevel<8>, 5},
    {22, questLevel<3>, 100},          {23, questLevel<5>, 50},           {24, weapon, 10},
    {25, questLevel<7>, 20},           {26, weapon, 11},                  {27, questLevel<7>, 25},
    {28, highFloor, 80},               {29, questLevel<6>, 50},           {30, questLevel<8>, 10},
    {31, questLevel<6>, 55},           {32, questLevel<9>, 1},            {33, highFloor, 101},
    {34, hasRevived, 1},               {35, artifactLevel<1>, 20},        {36, petLevel<pet::chick>, 2},
    {37, artifactLevel<3>, 10},        {38, reported, 1},                 {39, ownsHead<10>, 1},
    {40, artifactLevel<8>, 20},        {41, artifactLevel<4>, 20},        {42, prisonKills, 50},
    {43, costumeCount, 3},             {44, questLevel<7>, 1},            {45, artifactLevel<4>, 50},
    {46, artifactLevel<1>, 100},       {47, weapon, 12},                  {48, questLevel<9>, 5},
    {49, questLevel<10>, 1},           {50, reported, 1},                 {51, artifactLevel<3>, 50},
    {52, artifactLevel<8>, 50},        {53, questLevel<9>, 30},           {54, weapon, 15},
    {55, artifactLevel<1>, 250},       {56, artifactLevel<4>, 100},       {57, questLevel<11>, 5},
    {58, artifactLevel<3>, 100},       {59, questLevel<12>, 10},          {60, artifactLevel<8>, 100},
    {61, questLevel<13>, 20},          {62, questLevel<14>, 10},          {63, weapon, 20},
    {64, artifactLevel<5>, 10},        {65, artifactLevel<7>, 10},        {66, artifactLevel<6>, 10},
    {67, artifactLevel<2>, 30},        {68, questLevel<16>, 5},           {69, weapon, 25},
    {70, prisonKills, 200},            {71, currentFloor, 200},           {72, costumeCount, 4},
    {73, artifactLevel<6>, 40},        {74, artifactLevel<2>, 45},        {75, currentFloor, 300},
    {76, questLevel<18>, 30},          {77, weapon, 30},                  {78, artifactLevel<1>, 350},
    {79, artifactLevel<3>, 300},       {80, reported, 1},                 {81, questLevel<19>, 50},
    {82, questLevel<20>, 70},          {83, permanentWeapons, 2},         {84, reported, 1},
    {85, reported, 1},                 {86, questLevel<21>, 30},          {87, artifactLevel<8>, 400},
    {88, artifactLevel<4>, 400},       {89, questLevel<22>, 30},          {90, weapon, 40},
    {91, reported, 1},                 {92, permanentWeapons, 3},         {93, reported, 1},
    {94, currentFloor, 500},           {95, questLevel<23>, 5},           {96, reported, 1},
    {97, currentFloor, 601},           {98, petLevel<pet::hamster>, 3},   {99, permanentWeapons, 10},
    {100, artifactLevel<89>, 1},       {101, artifactLevel<1>, 800},      {102, permanentWeapons, 20},
    {103, currentFloor, 800},          {104, weapon, 46},                 {105, weapon, 51},
    {106, prisonKills, 500},           {107, artifactLevel<3>, 2000},     {108, petLevel<pet::princess>, 2},
    {109, artifactLevel<8>, 2000},     {110, weapon, 56},                 {111, permanentWeapons, 25},
    {112, currentFloor, 1500},         {113, artifactLevel<1>, 10000},    {114, petLevel<pet::princess>, 5},
    {115, weapon, 59},                 {116, permanentWeapons, 40},       {117, artifactLevel<3>, 10000},
    {118, weapon, 66},                 {119, permanentWeapons, 50},       {120, artifactLevel<8>, 99999},
    {121, petLevel<pet::princess>, 10}, {122, artifactLevel<4>, 99999},    {123, weapon, 66},
    {124, prisonKills, 1500},          {125, weapon, 76},                 {126, artifactLevel<13>, 50000},
    {127, artifactLevel<14>, 50000},   {128, permanentWeapons, 60},       {129, weapon, 78},
    {130, artifactLevel<18>, 50000},   {131, prisonKills, 3000},          {132, artifactLevel<19>, 65000},
    {133, artifactLevel<21>, 80000},   {134, weapon, 82},                 {135, artifactLevel<92>, 1},
    {136, artifactLevel<25>, 5000},    {137, artifactLevel<27>, 3500},    {138, weapon, 90},
    {139, artifactLevel<93>, 1},       {140, artifactLevel<28>, 1000},    {141, artifactLevel<31>, 2500},
    {142, weapon, 93},                 {143, artifactLevel<29>, 18000},   {144, weapon, 100},
    {145, artifactLevel<28>, 30000},   {146, artifactLevel<33>, 100},     {147, prisonKills, 5000},
    {148, weapon, 104},                {149, artifactLevel<35>, 7000},    {150, artifactLevel<37>, 3500},
    {151, permanentWeapons, 90},       {152, prisonKills, 7000},          {153, weapon, 114},
    {154, weapon, 116},                {155, weapon, 119},                {156, weapon, 122},
    {157, weapon, 124},                {158, permanentWeapons, 100},      {159, prisonKills, 8000},
    {160, weapon, 126},                {161, weapon, 128},                {162, weapon, 130},
    {163, raidDamageLevel, 5},         {164, ownsBafometz, 1},            {165, reported, 1},
    {166, devilHighFloor, 10000},
};
// clang-format on

}  // namespace

E_QUEST SpecialMissionManager::questOfStep(int idx) {
  const Goal* goal = std::ranges::find(goals, idx, &Goal::step);
  return goal == std::end(goals) ? 0 : goal->value.quest;
}

bool SpecialMissionManager::isCompleteSpeicalMission(E_PLACE place) const {
  for (const Goal& goal : goals) {
    if (goal.step - 1 == _clear) return goal.value.get(place) >= goal.target;
  }
  return false;
}
