/*
 * Gives the shared attendance popup the event and banner for returning players, then starts their
 * story.
 */
#include "game/events/attendance/PopupEventReturnAttend.h"

#include "game/events/attendance/EventReturnAttendManager.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"

bool PopupEventReturnAttend::init() {
  const Banner banner{.picture = "Assets/ui/return_event/return_top_bg.png",
                      .title = "t_ui_return_event_title",
                      .message = "t_ui_return_event_msg_1"};
  if (!initFor(EventReturnAttendManager::getInstance(), banner)) return false;
  // The story starts only after the popup has been built.
  StoryManager::getInstance()->showStory(story::welcomeBack);
  return true;
}
