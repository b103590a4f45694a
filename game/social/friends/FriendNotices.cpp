/*
 * Shows what came of a friendship request as a message box: each public function brings the texts
 * of its own codes, and show() adds the shared ones.
 */
#include "game/social/friends/FriendNotices.h"

#include <map>

#include "game/social/friends/FriendRules.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

using namespace friendRules;

void show(bool isAnswered, int result, std::map<int, const char*> keys) {
  // A key that the caller has given stays, as insert() doesn't replace it. A result without a key
  // gives an empty text.
  keys.insert({{nobody, "t_ui_friend_msg_14"},
               {friendsAlready, "t_ui_friend_msg_5"},
               {oneself, "t_ui_friend_msg_6"}});
  if (!isAnswered) {
    PopupDefault::showNotice("t_ui_error_30");
  } else {
    PopupDefault::showNoticeText(keys.contains(result) ? ui::text(keys.at(result)) : "");
  }
}

}  // namespace

void friendNotices::ofRequest(bool isAnswered, int result) {
  show(isAnswered, result,
       {{done, "t_ui_friend_msg_29"},
        {asking::askedAlready, "t_ui_friend_msg_30"},
        {asking::ownListFull, "t_ui_friend_msg_3"},
        {asking::otherListFull, "t_ui_friend_msg_31"}});
}

// The codes can't share one table with ofRequest(): 3 means a full own list here, but an earlier
// request there.
void friendNotices::ofAnswer(bool isAnswered, int result) {
  show(isAnswered, result,
       {{done, "t_ui_friend_msg_9"},
        {answering::ownListFull, "t_ui_friend_msg_3"},
        {answering::otherListFull, "t_ui_friend_msg_32"},
        {answering::declined, "t_ui_friend_msg_33"}});
}
