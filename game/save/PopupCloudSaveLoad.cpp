/*
 * Asks for confirmation before an upload or a download and carries it out. The flag given to init
 * picks the texts and what the yes button does. While the player reads, a request of its own
 * fetches the date of the server's save and fills it into a label that starts empty. Both actions
 * need a user id; a download that brings a save restarts the game once the player confirms.
 */
#include "game/save/PopupCloudSaveLoad.h"

#include "engine/nodes/NineSlice.h"
#include "game/core/UtilsDate.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// Goes on with the save that has arrived.
void restore() {
  // The server hears that its save is in use after it has really been restored, not when it was
  // unreadable.
  auto* data = DataManager::getInstance();
  if (data->loadCloudData()) data->requestLoadFinish();
}

// The player is told when nobody knows him at the server.
bool hasAccount() {
  if (!AccountManager::getInstance()->getUserID().empty()) return true;
  PopupDefault::showNotice("t_ui_error_1");
  return false;
}

}  // namespace

bool PopupCloudSaveLoad::init(bool saves) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({497, 423});
  uiTexts(saves);
  uiButtons(saves);
  return true;
}

void PopupCloudSaveLoad::uiTexts(bool saves) {
  const float middle = _frame->width() / 2;
  const float width = _frame->width() * 0.9f;
  const auto put = [&](const std::string& text, float y, float size, Rgb color, float height) {
    CText* label = ui::label(text, {.size = size, .color = color, .box = {width, height}});
    return ui::put(_frame, label, {middle, y});
  };
  // Measured from the top edge: 385.5 in a frame of 423.
  const float title = _frame->height() - 37.5f;
  if (saves) {
    put(ui::text("t_ui_menu_data_save"), title, 32, {255, 223, 28}, 60);
    put(ui::text("t_ui_menu_msg_3"), 275, 30, Rgb::white, 90);
    showSaveTime(put("", 180, 24, ui::yellow, 35), "t_ui_menu_save_replaces");
  } else {
    put(ui::text("t_ui_menu_data_load"), title, 32, {255, 50, 50}, 60);
    put(ui::text("t_ui_menu_msg_7"), 305, 30, Rgb::white, 90);
    showSaveTime(put("", 240, 24, ui::yellow, 35), "t_ui_menu_msg_17");
    put(ui::text("t_ui_menu_msg_8") + "\n" + ui::text("t_ui_menu_msg_9"), 175, 26, {255, 25, 25}, 80);
  }
}

void PopupCloudSaveLoad::showSaveTime(CText* label, const char* textKey) {
  // Without a user id there is nothing to ask for, and the line stays empty.
  if (AccountManager::getInstance()->getUserID().empty()) return;
  auto* data = DataManager::getInstance();
  // Tied to the label, as this static method has no popup to watch: an answer that comes after the
  // label is gone does nothing. Each such request also replaces the save that DataManager holds.
  data->requestLoad(whileAlive(label, [data, label, textKey](bool, bool hasSave) {
    if (!hasSave) return;
    const std::string time =
        UtilsDate::getTimeString(data->getSaveTime(), UtilsDate::CUSTOM, ui::text("t_ui_checkdata_msg_6"));
    label->setString(ui::text(textKey, time));
  }));
}

void PopupCloudSaveLoad::uiButtons(bool saves) {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 75});
  // The text key is also the button's name.
  const auto add = [menu](const char* text, MenuItem::Callback callback) {
    auto* button = ui::button("Assets/ui_common/popup_btn_no.png", std::move(callback));
    button->setName(text);
    CText* label = ui::label(ui::text(text), {.size = 26});
    label->enableBold();
    ui::put(button, label, {button->width() / 2, button->height() / 2});
    menu->add(button);
  };
  add("t_ui_no", [this](Ref*) { hide(); });
  add("t_ui_yes", [this, saves](Ref*) { saves ? requestCloudSaveData() : requestCloudLoadData(); });
  menu->alignInRow(10);
}

void PopupCloudSaveLoad::requestCloudSaveData() {
  if (!hasAccount()) return;
  DataManager::getInstance()->requestSave(
      PopupLoading::whenAnswered(this, &PopupCloudSaveLoad::callbackSave));
}

void PopupCloudSaveLoad::callbackSave(bool succeeded) {
  PopupDefault::showNotice(succeeded ? "t_ui_menu_msg_4" : "t_ui_error_2");
  // After a failure the popup stays open, so the player can try again.
  if (succeeded) hide();
}

void PopupCloudSaveLoad::requestCloudLoadData() {
  if (!hasAccount()) return;
  // Fetches the save anew instead of relying on the one that came for the date, since that request
  // may have failed or still be under way.
  DataManager::getInstance()->requestLoad(PopupLoading::whenAnswered(this, [](bool received, bool hasSave) {
    if (!hasSave) return callbackLoad(received, false);
    // Here he can still turn back, which he can't after a transfer.
    PopupDefault::offer(ui::text("t_ui_menu_msg_10"), "t_ui_cancel", "t_ui_confirm", restore);
  }));
}

// Static, so that a download can be reported without this popup being open. The two failures get
// different notices: one for a server without a save, one for a request that failed.
void PopupCloudSaveLoad::callbackLoad(bool received, bool hasSave) {
  if (!received || !hasSave) {
    PopupDefault::showNotice(received ? "t_ui_menu_msg_11" : "t_ui_error_2");
  } else {
    PopupDefault::showNotice("t_ui_menu_msg_10", [](PopupDefault*) { restore(); });
  }
}
