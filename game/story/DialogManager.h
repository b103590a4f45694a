#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "game/core/TovSingleton.h"
#include "game/story/InfoDialog.h"
#include "game/story/InfoDialogActor.h"

class TimedAction;

// Talks between the hero and others, which the game plays once at fixed moments.
class DialogManager : public TovSingleton<DialogManager> {
 public:
  // The answers of isViewDialog. Only an unseen dialog counts as false, so nobody waits for an unknown one.
  enum View : int { UNSEEN, SEEN, UNKNOWN };

  bool init() override;
  // Reads steps, actors and dialogs anew from their tables.
  void setLoadAll();

  // Null without a row.
  InfoDialog* getInfoDialog(const std::string& sceneName) const;
  InfoDialog* getInfoDialogByIdx(int idx) const;
  InfoDialogActor* getInfoActor(int id) const;
  Vector<InfoDialog*> getListDialogByType(const std::string& type) const;
  // The steps of a dialog, made ready to be played from the start.
  Vector<InfoDialogScene*> getListDialogScene(const std::string& sceneName) const;

  int isViewDialog(const std::string& sceneName) const;
  // Plays a dialog that is new to the player, or one that repeats.
  void showDialog(const std::string& sceneName);
  // Whether the archive replays it: it was seen, or the player has got far enough for it.
  bool isDialogOpenException(int idx) const;

  // Which dialogs were seen, for the cloud save: "1,0,1" when the second of three is still to come.
  std::string getCloud() const;
  void setCloud(const std::string& text);

  // A motion of an actor: "FADE_IN", "FADE_OUT", "SHAKE", or "SLIDE_IN" and "SLIDE_OUT" between the two
  // places. Null for any other type.
  static TimedAction* getAction(const std::string& type, float duration, Vec2 from = {}, Vec2 to = {});

 private:
  void setLoadDialogScript();
  void setLoadDialogActor();
  // Needs the script, from which each dialog takes its steps.
  void setLoadDialogList();

  Vector<InfoDialogScene*> _steps;
  Vector<InfoDialogActor*> _actors;
  Vector<InfoDialog*> _dialogs;
};
