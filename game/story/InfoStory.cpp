/*
 * Describes one comic and builds the paths of its files and the keys of its texts from its row.
 * Pictures are the same for everybody, while the pages of words come from a folder for the
 * language that getFileLanguage picks. Nothing here checks that a file exists.
 */
#include "game/story/InfoStory.h"

#include <algorithm>

#include "game/core/Json.h"
#include "game/core/TovUtils.h"
#include "game/player/Pets.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"

bool InfoStory::init(const Json& row) {
  _idx = row["idx"].toInt();
  _conditionType = row["condition_type"].toText();
  _conditionParams = row["condition_params"].toInt();
  _languages = TovUtils::split(row["file_language"].toText(), ',');
  _fileName = row["file_name"].toText();
  _fileCount = row["file_count"].toInt();
  return true;
}

std::string InfoStory::getFileLanguage() const {
  // With "ko,en" in the table a player in "ja" gets "en". "ko" is returned even if the row doesn't
  // list it, so those words have to exist for a story without English.
  for (const std::string& code : {TextManager::getInstance()->getLang(), std::string("en")}) {
    if (std::find(_languages.begin(), _languages.end(), code) != _languages.end()) return code;
  }
  return "ko";
}

std::string InfoStory::getFileNameIcon() const {
  return TovUtils::format("Assets/story/icon/comic_%02d_on.png", _idx);
}

std::vector<std::string> InfoStory::getFileNameImage() const {
  std::vector<std::string> names = pages("Assets/story/image/", ".jpg");
  // The pets come after the pages, so the list is longer than getFileCount, and places from that
  // count on aren't pages.
  if (_idx == story::secondSkins) {
    for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) names.push_back(getFileNamePet(pet));
  }
  return names;
}

std::vector<std::string> InfoStory::getFileNameText() const {
  std::vector<std::string> names = pages(textFolder(), ".png");
  // The late words are likewise added behind the pages.
  if (_fileName == "d_10_") names.push_back(getFileNameLateText());
  return names;
}

std::string InfoStory::getFileNamePet(E_PET pet) {
  return TovUtils::format("Assets/story/image/event_2_1_%d.png", pet);
}

std::string InfoStory::getFileNameLateText() const {
  return textFolder() + "d_10_7_1.png";
}

std::string InfoStory::textFolder() const {
  return SafeFormat::fill("Assets/story/text_%s", getFileLanguage()) + "/";
}

std::vector<std::string> InfoStory::pages(const std::string& folder, const char* ending) const {
  std::vector<std::string> names;
  // Pages count from 1 and have no leading zeros: "d_10_" with 7 pages ends in "d_10_7", the name
  // for which pageWithLateText looks.
  for (int page = 1; page <= _fileCount; ++page)
    names.push_back(folder + _fileName + std::to_string(page) + ending);
  return names;
}

std::string InfoStory::getTextName() const {
  // This title stays hidden until the story opens.
  if (_idx == story::allCostumes && !StoryManager::getInstance()->isStoryOpenException(_idx)) return "???";
  return ui::text(TovUtils::format("t_ui_story_title_%d", _idx));
}

std::string InfoStory::getTextCondition() const {
  // The two floor conditions share a text that takes the floor; any other condition has a text for
  // each story, such as "t_ui_story_clear_12" for idx 12.
  if (_conditionType == "FLOOR") return ui::text("t_ui_story_clear", _conditionParams);
  if (_conditionType == "FLOOR_DEVIL") return ui::text("t_ui_story_clear_devil", _conditionParams);
  return ui::text(TovUtils::format("t_ui_story_clear_%d", _idx));
}
