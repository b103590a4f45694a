/*
 * Spends what the hero has earned on the normal stage: gold on quests and weapons, keys on
 * artifacts, gems on relics, pets and the town. Plain purchases go through buy, which touches only
 * a bright button and checks that the row changes; its true or false drives the loops of its
 * callers. A tab has to be shown before its rows are bought from. Revivals, breaks and time jumps
 * interrupt the running fight, so they clear _errand, whose tab and row were found before.
 */
#include <climits>

#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "engine/widgets/MenuItem.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/UpgradeBtn.h"
#include "game/growth/weapons/Weapons.h"
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/stage/revive/ReviveRules.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;
constexpr const char* tenLevels = "QUEST_STEP_2";

struct Tab {
  const char* name;
  const char* list;
};
constexpr Tab tabs[] = {
    {"QUEST", "QUEST_LIST"}, {"EQUIP", "WEAPON_LIST"}, {"PET", "PET_LIST"}, {"ARTIFACT", "ARTIFACT_LIST"}};

UserInfo& user() {
  return *UserInfo::getInstance();
}

// From his third life on he knows the buttons that buy many levels at once.
bool isSeasoned() {
  return user().getRevival(place) > 2;
}

// He keeps some for the missions' permanent weapons.
bool hasSpareGems() {
  // The price isn't looked at: with 4100 gems he may still spend 500 and stop at 3600.
  return UserInfoMoney::getInstance()->getGem() > 4000;
}

const Node* keyButton(const Node* row) {
  const Node* ofInfinite = findBelow(row, "UPGRADE_KEY");
  return ofInfinite ? ofInfinite : findBelow(row, "UPGRADE");
}

}  // namespace

// A null button gives false, since dynamic_cast passes null on, so callers may hand in what
// findBelow returns. An enabled button can still be dark, which only its picture shows; the Sprite
// with tag 1 must be there.
bool ScriptedPlayer::isBright(const Node* button) {
  constexpr int pictureTag = 1;
  const auto* item = dynamic_cast<const MenuItem*>(button);
  return item && item->isShown() && item->isEnabled() &&
         item->find<Sprite>(pictureTag)->picture() == ModelCell::UpgradeBtn::brightPicture;
}

// --- The tabs -----------------------------------------------------------------------------------

void ScriptedPlayer::showTab(const std::string& name) {
  for (const Tab& tab : tabs) {
    // The game takes no press that follows another too quickly.
    for (int tries = 0; tries < 3 && tab.name == name && !find(tab.list)->isShown(); ++tries) touch(name);
  }
}

void ScriptedPlayer::findErrandsRow() {
  for (const Tab& tab : tabs) {
    const auto* list = find<ScrollView>(tab.list);
    if (!list->isShown()) continue;
    _errand.tab = tab.name;
    for (const Node* row : list->container()->children()) {
      if (speaksOf(_errand.goal, row)) _errand.row = row->name();
    }
  }
  // The evolved one is called otherwise.
  if (_errand.row.empty() && _errand.goal.find("Hamster") != std::string::npos)
    _errand.row = numbered("PET_", pet::hamster);
}

bool ScriptedPlayer::buy(const std::string& name) {
  Node* row = find(name);
  if (!row || HasFailure()) return false;
  scrollTo(row);
  Node* button = findBelow(row, "UPGRADE");
  if (!isBright(button)) return false;

  // The texts are copied, since the touch may rebuild the row; for the same reason it is looked up
  // again by name below.
  const std::vector<std::string> before = textsOn(row);
  touch(button);
  // Gems are only spent after a question.
  answer("t_ui_yes");
  // The last level of an artifact has its list built anew.
  EXPECT_NE(textsOn(find(name)), before) << "The bright button of " << name << " buys nothing";
  // Also true when the check above has failed; the next call then stops at HasFailure.
  return true;
}

// --- Gold ---------------------------------------------------------------------------------------

bool ScriptedPlayer::grow() {
  const bool hasBought = buyQuests();
  // buyWeapons stands first so that it runs even when quests were bought.
  return buyWeapons() || hasBought;
}

bool ScriptedPlayer::buyWeapons() {
  showTab("EQUIP");
  if (isSeasoned()) return buyBestWeapon();
  const auto buyLevel = [this] {
    // Read anew on each call: with weapon 4 he tries 4, then 5, and once 5 is his the next call
    // starts there.
    const E_EQUIP weapon = user().getEquip(place);
    return buy(numbered("WEAPON_", weapon)) || buy(numbered("WEAPON_", weapon + 1));
  };
  const bool hasBought = buyLevel();
  while (hasBought && buyLevel()) continue;
  return hasBought;
}

bool ScriptedPlayer::buyBestWeapon() {
  const weapons::Rank before = weapons::currentRank(place);
  touchAndWait("LEVEL_MAX");
  if (find("MAKE")) touchAndWait("MAKE");
  backToStage();
  return weapons::currentRank(place) != before;
}

bool ScriptedPlayer::keepWeapon() {
  showTab("EQUIP");
  const E_EQUIP kept = user().getEquipPermanent(place);
  Node* button = findBelow(find(numbered("WEAPON_", kept + 1)), "PERMANENT");
  // Without a permanent weapon to buy he spends gold instead, and the result then speaks of that.
  if (!button || !button->isShown()) return buyWeapons();
  touchAndWait(button);
  touchAndWait("PAY");
  backToStage();
  // The other rows look twice a second whether he can still pay for them.
  pass(0.5f);
  return user().getEquipPermanent(place) > kept;
}

// The newest quests pay best.
bool ScriptedPlayer::buyQuests() {
  showTab("QUEST");
  if (isSeasoned() && find<MenuItem>(tenLevels)->isEnabled()) touch(tenLevels);
  const auto buyLevel = [this] {
    const E_QUEST newest = user().getHighestQuest(place);
    return buy(numbered("QUEST_", newest + 1)) || buy(numbered("QUEST_", newest));
  };
  const bool hasBought = buyLevel();
  while (hasBought && buyLevel()) continue;
  return hasBought;
}

// --- Artifacts ----------------------------------------------------------------------------------

void ScriptedPlayer::spendKeys() {
  showTab("ARTIFACT");
  if (isSeasoned()) shareKeysOut("TAB_SPECIAL", "ARTIFACT_LIST", 3);
  if (find("TAB_INFINITE")) shareKeysOut("TAB_INFINITE", "INFINITE_LIST", 1);
  shareKeysOut("TAB_CHAINS", "ARTIFACT_LIST", 1);
}

void ScriptedPlayer::shareKeysOut(const char* tab, const char* list, int caution) {
  touch(tab);
  // Names are kept, not nodes, as each purchase may rebuild the rows.
  std::vector<std::string> rows;
  for (const Node* row : find<ScrollView>(list)->container()->children()) {
    if (findBelow(row, "CALCULATOR") && isBright(keyButton(row))) rows.push_back(row->name());
  }
  // Two rows with caution 1 get 1/2 of the affordable levels and then all that the rest pays for.
  // With caution 3 they get 1/6 and 1/5, so that keys are left over. A share below one level, such
  // as 4 / 6, rounds down to 0 and buys nothing.
  int shares = static_cast<int>(rows.size()) * caution;
  for (const std::string& row : rows)
    raiseArtifact(row, [share = shares--](int affordable) { return affordable / share; });
}

bool ScriptedPlayer::raiseArtifact(const std::string& name, const std::function<int(int)>& choose) {
  Node* row = find(name);
  if (!row || HasFailure()) return false;
  scrollTo(row);
  if (!isBright(keyButton(row))) return false;
  touch(findBelow(row, "CALCULATOR"));
  touchAndWait("MAX");
  const int affordable = numberAfter("+", text("ADDED"));
  // If MAX reaches the artifact's last level, he takes it all and choose isn't asked.
  const bool completesIt = numberAfter("", text("TARGET")) == numberAfter("MAX ", text("LEVEL"));
  const int levels = completesIt ? affordable : choose(affordable);
  // The first digit is exact enough.
  if (levels < affordable) aimAt(levels, 1);
  if (levels > 0) touch("APPLY");
  backToStage();
  return levels > 0;
}

bool ScriptedPlayer::raiseArtifactForPoints(const std::string& name, int levels) {
  Node* row = find(name);
  if (!row || HasFailure() || !findBelow(row, "UPGRADE_POINT")) return false;
  scrollTo(row);
  touch(findBelow(row, "CALCULATOR"));
  // INT_MAX digits mean the exact number, unlike the rounding in raiseArtifact.
  aimAt(levels, INT_MAX);
  const bool canPay = find<MenuItem>("APPLY_POINTS")->isEnabled();
  if (canPay) touch("APPLY_POINTS");
  backToStage();
  return canPay;
}

// digits counts only the digits that aren't 0, from the largest. 2345 with 2 digits becomes 2 *
// 1000 and 3 * 100, so 2300, while 1030 comes out whole. From 10000 on, +1000 is simply pressed
// more often, 12 times for 12000.
void ScriptedPlayer::aimAt(int levels, int digits) {
  touch("RESET_TARGET");
  for (int step = 1000; step >= 1 && digits > 0 && !HasFailure(); step /= 10) {
    if (levels < step) continue;
    for (; levels >= step; levels -= step) touch("+" + std::to_string(step));
    --digits;
  }
}

// --- Gems and the town --------------------------------------------------------------------------

void ScriptedPlayer::spendGems() {
  constexpr int rounds = 3, relics = 9;
  showTab("ARTIFACT");
  // From some height on it pays more points for each life than anything else.
  constexpr int floorOfPoints = 3000;
  touch("TAB_SPECIAL");
  while (user().getHighFloor(place) > floorOfPoints && hasSpareGems() &&
         buy(numbered("ARTIFACT_", artifact::floorsPerPoint)))
    continue;
  touch("TAB_RELICS");
  // One purchase for each relic in turn, from RELIC_1 to RELIC_9, three times over, rather than
  // all gems on the first.
  for (int turn = 0; turn < rounds * relics && hasSpareGems(); ++turn)
    buy(numbered("RELIC_", turn % relics + 1));
  touch("TAB_CHAINS");
  showTab("PET");
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal && hasSpareGems(); ++pet) {
    if (user().getPet(place, pet)) buy(numbered("PET_", pet));
  }
}

void ScriptedPlayer::investInTown() {
  constexpr int houses = 4, mostFloors = 10;
  openFromSideMenu("Town");
  const DelegatePopup* town = topPopup();
  // Another popup on top of the town ends the building, and backTo then leads back to the town.
  for (int floors = 0; floors < mostFloors && hasSpareGems() && topPopup() == town; ++floors)
    touchAndWait(numbered("TOWN_", TownManager::TOWER));
  backTo(town);
  // Each life pays for the next of four houses: revival 6 gives 6 % 4 = 2, the second after
  // APARTMENT.
  touchAndWait(numbered("TOWN_", TownManager::APARTMENT + user().getRevival(place) % houses));
  answer("t_ui_yes");
  backToStage();
}

// --- Lives and breaks ---------------------------------------------------------------------------

void ScriptedPlayer::revive() {
  // The old scene may still look like a fight after YES, so only the end of its life proves that
  // the new one is there. A weak_ptr watches it without keeping it alive.
  const std::weak_ptr<const void> life = scene()->life();
  touch("ITEM_REVIVE");
  constexpr int manyGems = 10000;
  const bool isRich = isSeasoned() && UserInfoMoney::getInstance()->getGem() > manyGems;
  touch(numbered("REVIVE_", isRich ? revive::GRAND : revive::PLAIN));
  touch("YES");
  if (!HasFailure()) waitUntil([&] { return life.expired() && isInFight(); }, "the next life");
  _errand = {};
}

void ScriptedPlayer::takeABreak(int hours) {
  if (HasFailure()) return;
  _hoursAway += hours;
  stayAway(hours * 60 * 60);
  playAgain();
  _errand = {};
  takeNewPets();
}

void ScriptedPlayer::jumpInTime() {
  TimeTravelManager& jumps = *TimeTravelManager::getInstance();
  if (user().getHighFloor(place) <= 500) return;
  while (jumps.getTimeTravelCount() > 0 && !HasFailure()) {
    touchAndWait("TIME_TRAVEL");
    const int charges = jumps.getTimeTravelCount();
    touchAndWait("USE");
    // Where he is stuck, a jump leads nowhere, and keeps its charge.
    if (jumps.getTimeTravelCount() == charges) break;
    const std::weak_ptr<const void> before = scene()->life();
    touch("CONFIRM");
    waitUntil([&] { return before.expired() && isInFight(); }, "the end of the jump");
    _errand = {};
  }
  backToStage();
}

// A pet whose floor the hero has passed alone waits in its row.
void ScriptedPlayer::takeNewPets() {
  showTab("PET");
  // The tab opens with a mission.
  if (!find("PET_LIST")->isShown()) return;
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    // For a pet still out of reach the row is missing or its button dark, and buy does nothing.
    if (!user().getPet(place, pet)) buy(numbered("PET_", pet));
  }
}
