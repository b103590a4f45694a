/*
 * Turns the result codes of requests into message boxes, which tell() and offer() lift to the
 * height of the guild's popups during the tutorial. A coming or running inspection can also travel
 * as an ADVENTURE refresh: announceInspection() puts the code under inspectionKey, and
 * inspectionCode() reads it back from there.
 */
#include "game/adventure/screens/GuildNotices.h"

#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace guild {

namespace {

constexpr const char* inspectionKey = "inspection_code";

bool isInspection(int result) {
  return result == code::inspection || result == code::inspectionSoon;
}

const char* failureKey(int result) {
  return result == code::inspection ? "t_ui_advt_error_2" : "t_ui_error_30";
}

}  // namespace

PopupDefault* showNotice(const std::string& key) {
  return showNoticeText(ui::text(key));
}

PopupDefault* showNoticeText(const std::string& message) {
  return tell(ui::text("t_ui_notice"), message);
}

PopupDefault* tell(const std::string& title, const std::string& message) {
  PopupDefault* box = PopupDefault::tell(title, message);
  raiseInTutorial(box);
  return box;
}

PopupDefault* offer(const std::string& message, const std::string& goOnKey, std::function<void()> goOn) {
  PopupDefault* box = PopupDefault::offer(message, "t_ui_close", goOnKey, std::move(goOn));
  raiseInTutorial(box);
  return box;
}

void showFailure(int result, const std::string& refusedKey) {
  showNotice(result == code::refused ? refusedKey : failureKey(result));
}

// The code alone decides, not the flag: 8 counts as done and stays silent, while 0 shows the
// general failure text.
void showIfFailed(bool, int result) {
  if (!isDone(result)) showFailure(result);
}

void showRelicFailure(int result) {
  // For relics a near inspection is a failure, so it gets its own text here; failureKey() would
  // give it the general one.
  showNotice(result == code::inspectionSoon ? "t_ui_advt_error_3" : failureKey(result));
  announceInspection(result);
}

void announceInspection(int result) {
  if (isInspection(result))
    RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE, {{inspectionKey, result}});
}

std::optional<int> inspectionCode(const ValueMap& values) {
  // Without this test an ordinary ADVENTURE refresh couldn't be told from one that carries a code.
  if (!values.has(inspectionKey)) return std::nullopt;
  return values[inspectionKey].toInt();
}

void showInspection(int inspectionCode) {
  showNotice(inspectionCode == code::inspection ? "t_ui_new_raid_error_1" : "t_ui_new_raid_error_2");
}

}  // namespace guild
