/*
 * Keeps the table's stories and an open mark for each in the store, and decides what happens when
 * a story is due. showStory marks it, then shows the viewer if its pictures are here, or else
 * offers the download. The archive asks isStoryOpenException, which also accepts a passed floor or
 * an entry of the rules table. What is missing is found by looking for the files themselves, so no
 * list of finished downloads has to be kept.
 */
#include "game/story/StoryManager.h"

#include "engine/files/Files.h"
#include "engine/store/Store.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/TableManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/UtilsScene.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownload.h"
#include "game/story/Stories.h"

namespace {

constexpr const char* openKey = "cm_%d";

bool hasLevel(E_ARTIFACT artifact, int level) {
  return UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, artifact) >= level;
}

// An artifact without info has no known maximum and counts as not reached.
bool hasMaxLevel(E_ARTIFACT artifact) {
  const ModelInfo::InfoArtifact* info = GameData::getInstance()->GetArtifactInfo(artifact);
  return info && hasLevel(artifact, info->levelMax);
}

bool hasQuest(E_QUEST quest) {
  return UserInfo::getInstance()->getQuest(E_PLACE::NORMAL, quest);
}

// The stories that something else than a floor earns.
constexpr struct {
  int story;
  // Asked anew at each query, so the answer follows the player's present levels and quests.
  bool (*isEarned)();
} rules[] = {
    {9, [] { return hasLevel(artifact::questGold, 50); }},
    {10, [] { return hasLevel(artifact::attack, 25); }},
    {16, [] { return hasMaxLevel(artifact::attack); }},
    {17, [] { return hasMaxLevel(artifact::criticalDamage); }},
    {18, [] { return hasMaxLevel(artifact::questGold); }},
    {19, [] { return hasMaxLevel(artifact::killGold); }},
    {21, [] { return hasMaxLevel(artifact::totalDamage); }},
    {45, [] { return hasQuest(24); }},
    {59, [] { return hasQuest(7); }},
    {61, [] { return hasLevel(artifact::criticalDamage, 50); }},
    {62, [] { return hasQuest(11); }},
    {63, [] { return true; }},
    {71, [] { return true; }},
};

bool isFloorPassed(const InfoStory& story) {
  const std::string& type = story.getConditionType();
  if (type != "FLOOR" && type != "FLOOR_DEVIL") return false;
  const E_PLACE place = type == "FLOOR" ? E_PLACE::NORMAL : E_PLACE::DEVIL;
  // The floor itself has to be behind the player: a condition of 100 is met once the highest floor
  // is 101.
  return story.getConditionParams() < UserInfo::getInstance()->getHighFloor(place);
}

}  // namespace

bool StoryManager::init() {
  setLoad();
  return true;
}

void StoryManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::STORY, true);
  // Without rows the stories read before stay in use.
  if (!rows) return;
  _stories.clear();
  _highestIdx = 0;
  for (const Json& row : *rows) {
    _stories.push(InfoStory::create(row));
    // Sets how many marks the cloud text holds.
    _highestIdx = std::max(_highestIdx, _stories.back()->getIdx());
  }
}

InfoStory* StoryManager::getStory(int idx) const {
  for (InfoStory* story : _stories) {
    if (story->getIdx() == idx) return story;
  }
  return nullptr;
}

bool StoryManager::isStoryOpen(int idx) const {
  return Store::boolean(SafeFormat::fill(openKey, idx));
}

void StoryManager::setStoryOpen(int idx, bool open) {
  Store::setBoolean(SafeFormat::fill(openKey, idx), open);
}

bool StoryManager::isStoryOpenException(int idx) const {
  const InfoStory* story = getStory(idx);
  // The mark or the floor is enough. The rules are asked after that, and a story without a rule
  // stays closed.
  if (isStoryOpen(idx) || (story && isFloorPassed(*story))) return true;
  for (const auto& rule : rules) {
    if (rule.story == idx) return rule.isEarned();
  }
  return false;
}

void StoryManager::showStory(int idx, std::function<void()> onFinish) {
  // These two are shown again at each call, since their contents depend on the skins owned by
  // then.
  const bool growsWithSkins = idx == story::firstSkins || idx == story::secondSkins;
  if (isStoryOpen(idx) && !growsWithSkins) return;
  // Marked before it is known whether the viewer can be shown. A player who declines the download
  // is therefore not asked again by the same event, and finds the story in the archive.
  setStoryOpen(idx, true);

  // The story that has opened first is read first.
  const auto showInTurn = [](DelegatePopup* popup) {
    PopupStory* reading = UtilsScene::findChild<PopupStory>();
    reading ? reading->setNextPopup(popup) : popup->show();
  };
  // A story without pages has no missing files either, but create gives null for it, so control
  // goes on below.
  if (PopupStory* viewer = isStoryFile(idx) ? PopupStory::create(idx) : nullptr) {
    viewer->setCallbackFinish(std::move(onFinish));
    viewer->setHideAll(false);
    return showInTurn(viewer);
  }
  if (getStoryDonwnloadFileCount(idx) > 0) {
    PopupStoryDownload* prompt = PopupStoryDownload::create(idx);
    prompt->setHideBackKey(false);
    showInTurn(prompt);
  }
  // Reached by a story that is only offered, one without pages and one without a row. The callback
  // was moved away just in the branch that returns, so it is still whole here.
  if (onFinish) onFinish();
}

bool StoryManager::isStoryFile(int idx) const {
  // The row has to be checked too, because an unknown story has no missing files.
  return getStory(idx) && missingFiles(idx).empty();
}

int StoryManager::getStoryDonwnloadFileCount(int idx) const {
  return static_cast<int>(missingFiles(idx).size());
}

std::vector<std::string> StoryManager::missingFiles(int idx) const {
  std::vector<std::string> missing;
  for (const InfoStory* info : _stories) {
    if (idx != story::all && info->getIdx() != idx) continue;
    // Looks at the page pictures and at their texts, and keeps the names for which no file exists.
    for (const auto& names : {info->getFileNameImage(), info->getFileNameText()})
      std::remove_copy_if(names.begin(), names.end(), std::back_inserter(missing), Files::exists);
  }
  return missing;
}

std::string StoryManager::getCloudStory() const {
  std::vector<std::string> marks;
  // Numbers without a row get a mark as well, so that an entry's place is always its story's
  // number. With stories 1 and 3 open and no row for 2, the text is "1,0,1".
  for (int idx = 1; idx <= _highestIdx; ++idx) marks.push_back(isStoryOpen(idx) ? "1" : "0");
  return TovUtils::splitCreate(marks, ',');
}

void StoryManager::setCloudStory(const std::string& text) {
  int idx = 0;
  // Overwrites the local marks: a 0 closes a story that is open here. Stories beyond the end of
  // the text keep theirs.
  for (const std::string& mark : TovUtils::split(text, ',')) setStoryOpen(++idx, TovUtils::toInt(mark) != 0);
}
