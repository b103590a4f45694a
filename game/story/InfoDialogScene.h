#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"

class Json;

// One step of a dialog: somebody says a few lines, and perhaps somebody listens.
class InfoDialogScene : public Ref {
 public:
  // How the speaker or the listener appears.
  struct Role {
    // Who speaks; 0 for nobody.
    int actorId = 0;
    // The side on which the actor stands, "LEFT" or "RIGHT".
    std::string position;
    // What the actor does when the step begins and ends; PopupDialog knows the names.
    std::string startMotion;
    std::string endMotion;
  };

  static InfoDialogScene* create(const Json& row) { return make<InfoDialogScene>(row); }
  bool init(const Json& row);

  const std::string& getSceneName() const { return _sceneName; }
  // The steps of a dialog count from 1.
  int getSceneIdx() const { return _sceneIdx; }
  const Role& getSpeaker() const { return _speaker; }
  const Role& getListener() const { return _listener; }
  std::string getSpeakerName() const;
  const std::vector<std::string>& getListTextKey() const { return _textKeys; }
  std::vector<std::string> getListText() const;

  // How far the end motions have got while the step is played.
  bool isEndMotionStart() const { return _isEndMotionStart; }
  void setIsEndMotionStart(bool started) { _isEndMotionStart = started; }
  bool isEndMotionComplete() const { return _isSpeakerDone && (_isListenerDone || _listener.actorId == 0); }
  void setIsEndMotionComplete(bool done) { _isSpeakerDone = _isListenerDone = done; }
  void setIsSpeakerEndMotionComplete(bool done) { _isSpeakerDone = done; }
  void setIsListenerEndMotionComplete(bool done) { _isListenerDone = done; }

 private:
  std::string _sceneName;
  int _sceneIdx = 0;
  Role _speaker;
  Role _listener;
  std::string _speakerNameKey;
  std::vector<std::string> _textKeys;

  bool _isEndMotionStart = false;
  bool _isSpeakerDone = false;
  bool _isListenerDone = false;
};
