/*
 * Leads a new player through the special missions with an animated finger, and remembers which
 * contents have been opened. The progress is a pair of a kind and a step within it. drawTutorial()
 * works it out from the game's state, saves a change and asks the running layer to redraw.
 * attachEffect() then accepts a node only for the current progress. A table of steps ties missions
 * to kinds, and its order decides where the search can go.
 */
#include "game/ui/hud/TutorialManager.h"

#include <algorithm>
#include <iterator>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/save/Saved.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialRedraw.h"

namespace {

constexpr const char* savedKey = "k_tp";

// Special missions are counted by those that were claimed before, so 0 is the first one.
int currentMission() {
  // The number of claimed missions is thus also the index of the one that is running: after 3
  // claims it is mission 3.
  return SpecialMissionManager::getInstance()->getSpecialMissionClear();
}

// --- Steps --------------------------------------------------------------------------------------

struct Step {
  int mission;
  PROGRESS_MAIN main;
  // Whose level or number has to become how high. Some missions know themselves when they are done.
  int what = 0;
  int goal = 0;
};
// Values of Step::what for weapon steps. They choose between the weapon in use and the permanent
// ones.
constexpr int ownWeapon = 0, permanentWeapons = 1;
// The steps, in the order in which the tutorial goes from kind to kind; it never goes back.
constexpr Step steps[] = {
    {9, PROGRESS_MAIN::FLOOR, 0, 25},
    {0, PROGRESS_MAIN::QUEST, 1, 10},
    {1, PROGRESS_MAIN::QUEST, 2, 20},
    {2, PROGRESS_MAIN::QUEST, 3, 20},
    {4, PROGRESS_MAIN::QUEST, 4, 10},
    {5, PROGRESS_MAIN::QUEST, 5, 5},
    {7, PROGRESS_MAIN::QUEST, 6, 1},
    {8, PROGRESS_MAIN::QUEST, 5, 15},
    {10, PROGRESS_MAIN::QUEST, 2, 80},
    {11, PROGRESS_MAIN::QUEST, 4, 50},
    {3, PROGRESS_MAIN::WEAPON, ownWeapon, 3},
    {6, PROGRESS_MAIN::WEAPON, ownWeapon, 5},
    {82, PROGRESS_MAIN::WEAPON, permanentWeapons, 2},
    {91, PROGRESS_MAIN::WEAPON, permanentWeapons, 3},
    {34, PROGRESS_MAIN::ARTIFACT, 1, 20},
    {36, PROGRESS_MAIN::ARTIFACT, 3, 10},
    {35, PROGRESS_MAIN::PET},
    {38, PROGRESS_MAIN::COSTUME},
    {37, PROGRESS_MAIN::PRISON},
    {90, PROGRESS_MAIN::RAID},
};
constexpr int lastMission = 98;
constexpr E_COSTUME_IDX givenHead = 10;

// Finds the kind from the mission alone, for a refresh. The switch is asked before the table, so
// its missions never get that far. Without a step, missions above 90 give RAID and the rest NONE:
// 95 is RAID, 50 is NONE.
PROGRESS_MAIN kindOf(int mission) {
  switch (mission) {
    // Nothing but the mission itself is pointed at.
    case 18:
    case 27:
      return PROGRESS_MAIN::FLOOR;
    case 38:
      return PROGRESS_MAIN::PRISON;
    default:
      break;
  }
  const auto* step =
      std::find_if(std::begin(steps), std::end(steps), [=](const Step& s) { return s.mission == mission; });
  if (step != std::end(steps)) return step->main;
  return mission > 90 ? PROGRESS_MAIN::RAID : PROGRESS_MAIN::NONE;
}

// Shared by goals that have just one cell to point at: that cell until the goal is reached, then
// the reward.
PROGRESS_SUB firstCellUntil(bool isDone) {
  return isDone ? PROGRESS_SUB::REWARD : PROGRESS_SUB::FIRST_CELL;
}

// The next weapon can be bought once the own one has its level. The cells begin two weapons before the goal.
PROGRESS_SUB weaponCell(int goal) {
  constexpr int levelForNext = 5;
  const UserInfo* user = UserInfo::getInstance();
  const E_EQUIP weapon = user->getEquip(E_PLACE::NORMAL);
  if (weapon >= goal) return PROGRESS_SUB::REWARD;
  // For goal 3, weapon 1 at level 5 gives 0 + 1, the second cell, and weapon 2 at level 3 gives 1
  // + 0, the same one. The comparison counts as 0 or 1, so the result stays between 0 and 2 for
  // weapons below the goal. The cells must follow FIRST_CELL without a gap in the enum.
  const int cell = std::max(0, weapon - (goal - 2)) + (user->getEquipLevel(E_PLACE::NORMAL) >= levelForNext);
  return static_cast<PROGRESS_SUB>(static_cast<int>(PROGRESS_SUB::FIRST_CELL) + cell);
}

// Decides where the finger belongs within a step. It changes nothing, and the current value
// matters only for quests.
PROGRESS_SUB next(const Step& step, PROGRESS_SUB current) {
  // What a revival takes away afterwards isn't asked for again.
  if (SpecialMissionManager::getInstance()->getSpecialMissionComplete() != 0) return PROGRESS_SUB::REWARD;
  const UserInfo* user = UserInfo::getInstance();
  constexpr E_PLACE place = E_PLACE::NORMAL;
  switch (step.main) {
    case PROGRESS_MAIN::FLOOR:
      return user->getHighFloor(place) >= step.goal ? PROGRESS_SUB::REWARD : PROGRESS_SUB::NOTHING;
    case PROGRESS_MAIN::QUEST: {
      const bool isDone = user->getQuestLevel(place, step.what) >= step.goal;
      // Only in the first mission the finger goes to the quest by itself.
      if (step.mission > 0 && current == PROGRESS_SUB::MISSION && !isDone) return current;
      return firstCellUntil(isDone);
    }
    case PROGRESS_MAIN::WEAPON:
      return step.what == ownWeapon ? weaponCell(step.goal)
                                    : firstCellUntil(user->getEquipPermanent(place) >= step.goal);
    case PROGRESS_MAIN::ARTIFACT:
      return firstCellUntil(user->getArtifactLevel(place, step.what) >= step.goal);
    case PROGRESS_MAIN::COSTUME:
      return firstCellUntil(CostumeManager::getInstance()->isExist(CostumeManager::HEAD, givenHead));
    // Pets, the prison and the raid have no level to compare here. They leave the first cell only
    // through the check for a completed mission at the top.
    default:
      return PROGRESS_SUB::FIRST_CELL;
  }
}

// The finger's pictures come in two kinds; both have the tip in their middle.
bool pointsUp() {
  return TovRemoteConfig::GetRemoteValueInt("tutorial_hand_color") == 1;
}

}  // namespace

TutorialManager::TutorialManager() = default;
TutorialManager::~TutorialManager() = default;

// --- Progress -----------------------------------------------------------------------------------

void TutorialManager::startTutorial() {
  _progress = {PROGRESS_MAIN::QUEST, PROGRESS_SUB::MISSION};
}

// Forgetting the target makes a finger that is still held count as lost, so the next
// drawTutorial() asks for a redraw even though the progress stays the same.
void TutorialManager::endTutorial() {
  _progress = {PROGRESS_MAIN::FINISHED, PROGRESS_SUB::NOTHING};
  _target.reset();
}

// Reads what saveTutorialProgress() wrote, the two numbers joined by "_". Without any number the
// progress stays as it is, and a lone number gets 0 as its second half.
void TutorialManager::loadTutorialProgress() {
  const std::vector<std::string> numbers = TovUtils::split(Saved::text(savedKey), '_');
  if (numbers.empty()) return;
  const int sub = numbers.size() > 1 ? TovUtils::toInt(numbers[1]) : 0;
  _progress = {static_cast<PROGRESS_MAIN>(TovUtils::toInt(numbers[0])), static_cast<PROGRESS_SUB>(sub)};
}

// Stores the bare enum values, so a changed order in either enum would give old saves another
// meaning.
void TutorialManager::saveTutorialProgress() const {
  const auto& [main, sub] = _progress;
  Saved::set(savedKey, TovUtils::toString(main) + "_" + TovUtils::toString(sub));
}

// Starts over at the running mission, whatever the kind was before. Unlike nextProgress() it can
// also go back in the table. A finished tutorial isn't reopened.
void TutorialManager::refreshTutorialProgress() {
  if (_progress.first >= PROGRESS_MAIN::FINISHED) return;
  removeAllEffect();
  _progress = {kindOf(currentMission()), PROGRESS_SUB::MISSION};
  saveTutorialProgress();
}

// Redraws for one of three reasons: the progress has changed, the caller insists, or the node with
// the finger is gone. Otherwise it returns early, so repeated calls cost little and save nothing.
void TutorialManager::drawTutorial(bool redraw) {
  const TutorialProgress progress = nextProgress();
  // The player has closed the window into which it had followed him.
  const bool isFingerLost = _effect && _target.expired();
  if (progress != _progress) {
    _progress = progress;
    saveTutorialProgress();
  } else if (!redraw && !isFingerLost) {
    return;
  }
  // A layer that doesn't take part in the tutorial is passed over. The new progress has been saved
  // by then all the same.
  if (auto* stage = dynamic_cast<TutorialRedraw*>(UtilsScene::getRunningLayer()))
    stage->redrawTutorialObject();
}

// Searches in two stages: first the beginning of the current kind, then the running mission from
// there on. With WEAPON and mission 6 it stops at the second weapon step. With WEAPON and mission
// 4 it finds nothing, because that quest lies earlier, and the progress stays. NONE searches the
// whole table.
TutorialProgress TutorialManager::nextProgress() const {
  const int mission = currentMission();
  if (mission >= lastMission) return {PROGRESS_MAIN::FINISHED, PROGRESS_SUB::NOTHING};
  const auto& [main, sub] = _progress;
  const auto* end = std::end(steps);
  const auto* step = std::begin(steps);
  // A finished tutorial has no step here and stays as it is.
  while (main != PROGRESS_MAIN::NONE && step != end && step->main != main) ++step;
  while (step != end && step->mission != mission) ++step;
  return step == end ? _progress : TutorialProgress(step->main, next(*step, sub));
}

// --- Finger -------------------------------------------------------------------------------------

void TutorialManager::attachEffect(EFFECT, TutorialProgress progress, Node* node) {
  // Layers may offer their nodes at every redraw. Only one that fits the current progress is
  // taken, and the node that already is the target keeps its finger without a restart.
  if (!node || progress != _progress || node->life().lock() == _target.lock()) return;
  removeAllEffect();
  // Doesn't keep the node alive. That is how drawTutorial() notices that the node is gone.
  _target = node->life();

  _effect = createFinger();
  _effect->setPosition(10 + node->width() / 2, node->height() / 2);
  node->add(_effect, 2, "FINGER");
}

Sprite* TutorialManager::createFinger() {
  constexpr float secondsPerPicture = 0.15f;
  const std::string pictures = pointsUp() ? "Assets/ui/tutorial/guide_finger1_%d.png"  //
                                          : "Assets/ui/tutorial/guide_finger2_%d.png";
  Sprite* finger = Sprite::create(SafeFormat::fill(pictures, 1));
  // Four pictures of 0.15 seconds each make a round of 0.6 seconds.
  finger->run(action::forever(ui::play(pictures, 4, secondsPerPicture)));
  return finger;
}

void TutorialManager::removeAllEffect() {
  if (_effect) _effect->removeFromParent();
  // Cleared so that a second call, or a later setPosition(), finds no finger and does nothing.
  _effect = nullptr;
}

// Replaces the place that attachEffect() chose, so it has an effect only after that call.
void TutorialManager::setPosition(Vec2 position) {
  if (_effect) _effect->setPosition(position);
}

void TutorialManager::pointFromLeft() {
  if (!_effect || !_effect->parent()) return;
  // The two kinds of picture point in opposite directions, so they need opposite turns to end up
  // alike.
  _effect->setRotation(pointsUp() ? 90 : -90);
  _effect->setPosition(28, _effect->parent()->height() / 2);
}

// --- Contents that open once --------------------------------------------------------------------

// What the player has passed already opens without a word.
bool TutorialManager::init() {
  const UserInfo* user = UserInfo::getInstance();
  const int highFloor = user->getHighFloor(E_PLACE::NORMAL);
  // A mission counts as passed from the moment it is running: with 18 as the current one, 9, 10,
  // 17 and 18 are open and 22 isn't.
  const auto openMissions = [this](std::initializer_list<int> missions, int passed) {
    for (const int mission : missions) {
      if (passed >= mission) setOpenData(E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION, mission, true);
    }
  };
  openMissions({9, 10, 17, 18, 22, 27}, currentMission());
  constexpr int floorThatOpensMenus = 120;
  // From floor 120 on, the number of the last mission stands in for the current one. It is 98,
  // above all three, so all of them open.
  openMissions({34, 35, 38}, highFloor >= floorThatOpensMenus ? lastMission : currentMission());
  for (const int floor : {75, 100, 750}) {
    if (highFloor >= floor) setOpenData(E_STEPWISE_OPEN_TYPE::FLOOR, floor, true);
  }
  // More than 75 means weapon 76 or higher, as the key says.
  if (user->getEquipHigh(E_PLACE::NORMAL) > 75) setOpenData("WEAPON_76", true);
  return true;
}

// A key that was never set counts as closed, and asking for it adds no entry.
bool TutorialManager::getOpenData(const std::string& key) const {
  const auto found = _openData.find(key);
  return found != _openData.end() && found->second;
}

// Floor 75 becomes "FLOOR_75" and special mission 9 becomes "SP_9". Every type other than FLOOR
// gets the second form.
std::string TutorialManager::keyOf(E_STEPWISE_OPEN_TYPE type, int value) {
  return (type == E_STEPWISE_OPEN_TYPE::FLOOR ? "FLOOR_" : "SP_") + std::to_string(value);
}
