#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Value.h"

class PopupDefault;

// The message boxes of the guild and its relics. They stand as high as the guild's popups.
namespace guild {

// The codes that their requests answer with; 0 is a failed connection.
namespace code {
inline constexpr int success = 1;
inline constexpr int refused = 4;
// The server is being inspected, or is about to be.
inline constexpr int inspection = 7;
inline constexpr int inspectionSoon = 8;
}  // namespace code

// The guild's requests have done their work also when an inspection is near; those of the relics have not.
inline bool isDone(int result) {
  return result == code::success || result == code::inspectionSoon;
}

// A box with one button "OK", shown at once: a text's key, the text itself, or that under a title of its own.
PopupDefault* showNotice(const std::string& key);
PopupDefault* showNoticeText(const std::string& message);
PopupDefault* tell(const std::string& title, const std::string& message);
// A notice with "Close" and a button that goes on, whose text has that key.
PopupDefault* offer(const std::string& message, const std::string& goOnKey, std::function<void()> goOn);

// Says why a request of the guild has failed. The key is that of the text for code::refused.
void showFailure(int result, const std::string& refusedKey = "t_ui_advt_error_5");
// The callback for a request whose success needs no word.
void showIfFailed(bool succeeded, int result);
// Says why a request of the relics has failed, and announces an inspection.
void showRelicFailure(int result);

// Tells every screen that listens to ADVENTURE, if the code is one of the two of an inspection.
void announceInspection(int result);
// The code that such a broadcast carries; none in an ordinary one.
std::optional<int> inspectionCode(const ValueMap& values);
// Says what that code means.
void showInspection(int inspectionCode);

}  // namespace guild
