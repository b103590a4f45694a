#pragma once

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Asks before the player's progress goes to the server, or comes back from there.
class PopupCloudSaveLoad : public DelegatePopup {
 public:
  static PopupCloudSaveLoad* create(bool saves) { return make<PopupCloudSaveLoad>(saves); }
  virtual bool init(bool saves);

  // Tells the player what came of a download. With a save, the game restarts with it once he has read that.
  static void callbackLoad(bool received, bool hasSave);

 private:
  void uiTexts(bool saves);
  // Says from when the server's save is, once the server has answered; the text has a place for that.
  static void showSaveTime(CText* label, const char* textKey);
  void uiButtons(bool saves);

  void requestCloudSaveData();
  void callbackSave(bool succeeded);
  void requestCloudLoadData();
};
