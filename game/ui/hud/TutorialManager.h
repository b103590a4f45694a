#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "game/core/TovSingleton.h"
#include "game/ui/hud/TutorialProgress.h"

class Node;
class Sprite;

// Where the number of a content comes from that opens step by step.
enum class E_STEPWISE_OPEN_TYPE : int { SPECIAL_MISSION, FLOOR };

// Leads new players along the first special missions: a finger points at the button that the current one
// needs. Remembers besides which contents have opened or were announced, so that this happens once.
class TutorialManager : public TovSingleton<TutorialManager> {
 public:
  enum EFFECT : int { FINGER = 1 };

  TutorialManager();
  ~TutorialManager() override;
  bool init() override;

  // --- Progress ---------------------------------------------------------------------------------------
  // Neither saves.
  void startTutorial();
  void endTutorial();
  TutorialProgress getTutorialProgress() const { return _progress; }
  // Without a saved progress the current one stays.
  void loadTutorialProgress();
  void saveTutorialProgress() const;
  // After a special mission was claimed: begins with the next one.
  void refreshTutorialProgress();
  // Moves on as far as the player has come. The main stage redraws its marks when something changed, or in
  // any case when asked to.
  void drawTutorial(bool redraw);

  // The player has revived for the first time; the main stage then tells a story.
  bool getFirstReviver() const { return _isFirstRevive; }
  void setFirstReviver(bool isFirst) { _isFirstRevive = isFirst; }

  // --- Finger -----------------------------------------------------------------------------------------
  // A finger of the caller's own, with its tip in its middle.
  static Sprite* createFinger();
  // Shows it on a node, unless the progress is out of date. There is only one: it leaves its former place.
  void attachEffect(EFFECT effect, TutorialProgress progress, Node* node);
  // The same node gets no new one until another had it or the tutorial has ended.
  void removeAllEffect();
  // Moves the effect, in the space of the node that has it.
  void setPosition(Vec2 position);
  // Lays it beside its node, whose left edge it touches.
  void pointFromLeft();

  // --- Contents that open once ------------------------------------------------------------------------
  // Who has come this far needn't wait for the missions that open something.
  static constexpr int floorWithoutLocks = 100;
  // The 34th special mission's is "SP_34", that of floor 75 "FLOOR_75". Others have names of their own.
  bool getOpenData(const std::string& key) const;
  void setOpenData(const std::string& key, bool isOpen) { _openData[key] = isOpen; }
  bool getOpenData(E_STEPWISE_OPEN_TYPE type, int value) const { return getOpenData(keyOf(type, value)); }
  void setOpenData(E_STEPWISE_OPEN_TYPE type, int value, bool isOpen) {
    setOpenData(keyOf(type, value), isOpen);
  }

 private:
  static std::string keyOf(E_STEPWISE_OPEN_TYPE type, int value);
  TutorialProgress nextProgress() const;

  TutorialProgress _progress{};
  bool _isFirstRevive = false;
  std::map<std::string, bool> _openData;

  RefPtr<Sprite> _effect;
  // The life of the node that had the finger last.
  std::weak_ptr<const void> _target;
};
