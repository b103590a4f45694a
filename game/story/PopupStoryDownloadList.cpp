/*
 * Chooses the prompt's message for one story or for all, and passes its success on to the
 * callback.
 */
#include "game/story/PopupStoryDownloadList.h"

#include "game/story/Stories.h"

bool PopupStoryDownloadList::init(int idx) {
  return initPrompt(idx, "t_ui_story_msg_3", idx == story::all ? "t_ui_story_msg_4" : "t_ui_story_msg_1");
}

void PopupStoryDownloadList::onDownloaded(int idx) {
  if (_downloaded) _downloaded(idx);
}
