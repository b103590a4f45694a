#pragma once

#include <string>

#include "game/core/TovSingleton.h"

// Talks between the hero and others, each shown once.
// TODO(story): the dialogs with their actors, and the popup that plays them.
class DialogManager : public TovSingleton<DialogManager> {
 public:
  // Which dialogs were shown, for the cloud save: see SeenMarks.
  std::string getCloud() const;
  void setCloud(const std::string& text);
};
