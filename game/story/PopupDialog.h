#pragma once

#include <string>

#include "game/story/InfoDialogScene.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class Sprite;
class UIDialogueText;

// Plays a dialog: two actors stand above a box in which the speaker's lines are typed. Every touch moves it
// on.
class PopupDialog : public DelegatePopup {
 public:
  // Null for a dialog without a first step.
  static PopupDialog* create(const std::string& sceneName) { return make<PopupDialog>(sceneName); }
  virtual bool init(const std::string& sceneName);
  using DelegatePopup::init;

  void show() override;

 private:
  // The two moments of a step at which its actors move.
  enum class Phase { START, END };

  void uiTalkBox();
  void uiNextSign();
  void uiSkip();

  // Completes the line, begins the next, lets the actors leave, or goes to the next step.
  void onEventNextStep();
  void nextScene();
  InfoDialogScene* findStep(int sceneIdx) const;
  bool isLastStep() const { return !findStep(_step->getSceneIdx() + 1); }

  void startStep();
  void setCurrentName();
  void setCurrentText();
  void setCurrentActor();
  Sprite* addActor(const InfoDialogScene::Role& role, const char* name, int z);

  void setActorMotion(Phase phase);
  void actionActorMotion(Node* actor, const std::string& motion, Phase phase);
  // Null for a name that is no motion.
  TimedAction* createMotion(Node* actor, const std::string& motion) const;
  void onEndMotionComplete(const Node* actor);

  Vector<InfoDialogScene*> _steps;
  InfoDialogScene* _step = nullptr;
  // The last step is over.
  bool _isFinished = false;

  Node* _actors = nullptr;
  Node* _talkBox = nullptr;
  UIDialogueText* _text = nullptr;
  Sprite* _namePlate = nullptr;
  CText* _name = nullptr;
};
