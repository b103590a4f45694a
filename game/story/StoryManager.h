#pragma once

#include <string>

#include "game/core/TovSingleton.h"

// The comic stories that the player's progress opens.
// TODO(story): the stories and their pictures.
class StoryManager : public TovSingleton<StoryManager> {
 public:
  // Shows a story, once.
  void showStory(int /*story*/) {}

  // Which stories were shown, for the cloud save: see SeenMarks.
  std::string getCloudStory() const;
  void setCloudStory(const std::string& text);
};
