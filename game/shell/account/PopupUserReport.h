#pragma once

#include <string>

#include "game/shell/account/E_REPORT_TYPE.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class EditBox;

// Reports another player to the makers of the game.
class PopupUserReport : public DelegatePopup {
 public:
  // For a line of the chat the reason is CHAT and the message is that line; neither can be changed. With
  // NONE the player chooses a reason and writes the message.
  static PopupUserReport* create(E_REPORT_TYPE reason, int targetIdx, const std::string& nickname,
                                 const std::string& platform, const std::string& message) {
    return make<PopupUserReport>(reason, targetIdx, nickname, platform, message);
  }
  virtual bool init(E_REPORT_TYPE reason, int targetIdx, const std::string& nickname,
                    const std::string& platform, const std::string& message);

 private:
  // Gives the place where the row's field begins.
  Vec2 addRow(const char* key, float depth);
  void uiTarget(const std::string& nickname);
  void uiMessage(const std::string& message);
  void uiReason();
  void uiButton();
  void drawButton();

  void callbackComboResult(const std::string& chosen);
  void onClickReport();
  void callbackReport(bool succeeded, int result);

  E_REPORT_TYPE _reason = E_REPORT_TYPE::NONE;
  int _targetIdx = 0;
  std::string _platform;
  CText* _count = nullptr;
  EditBox* _message = nullptr;
};
