#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/story/InfoDialogScene.h"

// One dialog as the archive lists it.
class InfoDialog : public Ref {
 public:
  static InfoDialog* create(const Json& row, Vector<InfoDialogScene*> steps) {
    return make<InfoDialog>(row, std::move(steps));
  }
  bool init(const Json& row, Vector<InfoDialogScene*> steps);

  int getIdx() const { return _idx; }
  // The name by which the game asks for it.
  const std::string& getSceneName() const { return _sceneName; }
  // Its group in the archive: "STORY_MAIN", "STORY_SUB" or "EVENT".
  const std::string& getType() const { return _type; }
  // What opens it in the archive before it was played; see DialogManager::isDialogOpenException.
  const std::string& getConditionType() const { return _conditionType; }
  int getConditionParams() const { return _conditionParams; }
  // Whether it plays every time that the game asks for it.
  bool isRepeat() const { return _isRepeat; }
  Vector<InfoDialogScene*> getListScene() const { return _steps; }

  std::string getFileNameIcon() const;
  std::string getTextName() const;
  // Tells the player how to open it.
  std::string getTextLock() const;

  // Whether the player has seen it; saved at once.
  bool isView() const;
  void setIsView(bool seen);

 private:
  int _idx = 0;
  std::string _sceneName;
  std::string _type;
  std::string _conditionType;
  int _conditionParams = 0;
  std::string _iconFile;
  std::string _nameKey;
  std::string _lockTextKey;
  bool _isRepeat = false;
  Vector<InfoDialogScene*> _steps;
};
