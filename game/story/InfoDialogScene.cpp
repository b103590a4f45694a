/*
 * Reads one step from its row; the lines and the speaker's name stay keys, whose texts are looked
 * up anew on each call.
 */
#include "game/story/InfoDialogScene.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"

namespace {

InfoDialogScene::Role readRole(const Json& row, const std::string& role) {
  // The role's name is the start of its columns: "speaker" reads "speaker_id", "speaker_position"
  // and so on.
  return {row[role + "_id"].toInt(), row[role + "_position"].toText(),
          row[role + "_motion_type_start"].toText(), row[role + "_motion_type_end"].toText()};
}

}  // namespace

bool InfoDialogScene::init(const Json& row) {
  _sceneName = row["scene_name"].toText();
  _sceneIdx = row["scene_idx"].toInt();
  _speaker = readRole(row, "speaker");
  _listener = readRole(row, "listener");
  _speakerNameKey = row["speaker_name_key"].toText();
  // The column holds JSON of its own: [{"key":"a"},{"key":"b"}] gives two lines, in that order.
  for (const Json line : Json::parse(row["speaker_text"].toText())) _textKeys.push_back(line["key"].toText());
  return true;
}

std::string InfoDialogScene::getSpeakerName() const {
  return TextManager::getInstance()->dialogText(_speakerNameKey);
}

std::vector<std::string> InfoDialogScene::getListText() const {
  std::vector<std::string> lines;
  for (const std::string& key : _textKeys) lines.push_back(TextManager::getInstance()->dialogText(key));
  return lines;
}
