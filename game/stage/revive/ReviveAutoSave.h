#pragma once

#include <functional>

#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"

// The cloud save that the player can have with every revival. It is sent from the stage that ends, and the
// stage that follows tells of it:
//
//   ReviveAutoSave::getInstance()->whenSaved(whileAlive(next, [next] { next->showAutoSaveToast(); }));
class ReviveAutoSave : public TovSingleton<ReviveAutoSave> {
 public:
  // Each world has its own switch, under its own key in the store.
  static const char* keyOf(E_PLACE place);
  static bool isOn(E_PLACE place);
  static void setOn(E_PLACE place, bool on);

  // A revival was chosen: sends the save, when the world's switch is on.
  void request(E_PLACE place);
  // Calls back once the server has that save, at once when it has it already. Never when none was sent or
  // the sending failed.
  void whenSaved(std::function<void()> callback);

 private:
  void tell();

  // Counts the requests, so that only the answer to the last one is heard.
  int _request = 0;
  bool _isSaved = false;
  std::function<void()> _callback;
};
