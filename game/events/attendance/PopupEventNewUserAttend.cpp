/*
 * Gives the shared attendance popup the event and the banner for new players; initFor does all the
 * rest.
 */
#include "game/events/attendance/PopupEventNewUserAttend.h"

#include "game/events/attendance/EventNewUserAttendManager.h"

bool PopupEventNewUserAttend::init() {
  return initFor(EventNewUserAttendManager::getInstance(),
                 {.picture = "Assets/ui/return_event/newbie_top_bg.png",
                  .title = "t_ui_newbie_event_title",
                  .message = "t_ui_newbie_event_msg_1"});
}
