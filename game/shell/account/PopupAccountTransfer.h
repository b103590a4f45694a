#pragma once

#include <string>

#include "engine/widgets/EditBox.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class ServerReply;

// Takes the progress to another device. The old one saves to the server and gets a code; the new one gives
// the code back, and loads that save.
class PopupAccountTransfer : public DelegatePopup {
 public:
  static PopupAccountTransfer* create() { return make<PopupAccountTransfer>(); }
  bool init() override;

 private:
  using Action = void (PopupAccountTransfer::*)();

  // --- The four screens (PopupAccountTransfer.cpp) ------------------------------------------------------
  void uiContent();
  void uiSelect();
  void uiSend();
  void uiReceive();
  void uiPrecautions();
  // Empties the content area and gives it its two texts. The back button leads to the screen `before`.
  void beginScreen(const char* messageKey, const char* precautionsKey, Action before);
  // One of the two large buttons; column 0 is the left one.
  Node* addChoice(int column, const char* icon, const char* textKey, Action action);
  void addWarning();
  void onClickGuide();

  // --- The way of the progress (PopupAccountTransferRequests.cpp) ---------------------------------------
  void onClickSend();
  void callbackSave(bool saved);
  // Asks for a code.
  void requestAuth();
  void responseAuth(const ServerReply& reply);

  // Asks the player whether this device's progress may be replaced.
  void askToComplete(Action complete);
  void onClickConfirm();
  // Gives the code back.
  void requestAuthCheck();
  void responseAuthCheck(const ServerReply& reply);

  // The code that the server has issued for this account, and the one to complete a transfer with.
  std::string _uuidSend;
  std::string _uuidReceive;
  Node* _layerContent = nullptr;
  CText* _labelPrecautions = nullptr;
  RefPtr<EditBox> _editUuid;
};
