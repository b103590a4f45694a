#pragma once

#include "game/core/TovSingleton.h"

// The comic stories that the player's progress opens.
// TODO(story): the stories, their pictures and which were seen.
class StoryManager : public TovSingleton<StoryManager> {
 public:
  // Shows a story, once.
  void showStory(int /*story*/) {}
};
