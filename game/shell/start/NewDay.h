#pragma once

#include <cstdint>
#include <functional>

#include "game/core/TovSingleton.h"

class Node;

// The one place that knows when a day or a round of an event ends while the game runs. The game then asks the
// server for all that a start asks for. The scene is built anew once that disturbs nobody; a window in which
// the player is busy until then shows the new day by itself:
//
//   NewDay::tell(this, [this] { uiRedraw(); });
class NewDay : public TovSingleton<NewDay> {
 public:
  // From the start of the game until it ends or restarts.
  void watch();
  // Calls the view's function whenever a new day's state has come while it is open. A view has one of these.
  static void tell(Node* view, std::function<void()> showNewDay);
  // For a view whose state no start asks for: it asks the server now, and again on each new day.
  static void ask(Node* view, const std::function<void()>& request);
  // From the first question until the scene has been built anew.
  bool isComing() const { return _isComing; }

 private:
  void look();
  // It asks in steps, each after a good answer to the one before.
  using Step = void (NewDay::*)();
  std::function<void(bool succeeded)> then(Step step);
  void askTime();
  void askEvents();
  void askFeatures();
  void askSummary();
  void finish();
  void planNextTry();
  // False while the missions, which know the end of the day, are unknown.
  bool planNextTurn();
  void rebuildScene();

  // When to ask next.
  int64_t _next = 0;
  bool _isComing = false;
  bool _wasFree = false, _wasBusy = false;
  // The answers are here, and these still show the old day.
  bool _isSceneOld = false, _areWindowsOld = false;
};
