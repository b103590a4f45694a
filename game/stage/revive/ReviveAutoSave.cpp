/*
 * Brings together the answer of the cloud save and the stage that wants to hear of it, whichever
 * comes first. Both request()'s answer and whenSaved() end in tell(), which calls back only when
 * it has the two.
 */
#include "game/stage/revive/ReviveAutoSave.h"

#include "engine/store/Store.h"
#include "game/save/DataManager.h"

const char* ReviveAutoSave::keyOf(E_PLACE place) {
  return place == E_PLACE::DEVIL ? "AUTO_SAVE_REVIVE_DEVIL" : "AUTO_SAVE_REVIVE_NORMAL";
}

bool ReviveAutoSave::isOn(E_PLACE place) {
  return Store::boolean(keyOf(place));
}

void ReviveAutoSave::setOn(E_PLACE place, bool on) {
  Store::setBoolean(keyOf(place), on);
}

void ReviveAutoSave::request(E_PLACE place) {
  _isSaved = false;
  _callback = nullptr;
  ++_request;
  if (!isOn(place)) return;
  DataManager::getInstance()->requestSave(whileAlive(this, [this, request = _request](bool saved) {
    // The answer to an older request can still arrive after a newer one was made; its number no
    // longer fits.
    if (request != _request) return;
    _isSaved = saved;
    tell();
  }));
}

void ReviveAutoSave::whenSaved(std::function<void()> callback) {
  _callback = std::move(callback);
  tell();
}

void ReviveAutoSave::tell() {
  if (!_isSaved || !_callback) return;
  // Both are cleared before the call, so a save is told once and the callback may register a new
  // one.
  _isSaved = false;
  std::exchange(_callback, nullptr)();
}
