#include "game/story/StoryManager.h"

#include "game/core/tables/E_TABLE.h"
#include "game/story/SeenMarks.h"

namespace {
constexpr SeenMarks shown{E_TABLE::STORY, "cm_%d"};
}

std::string StoryManager::getCloudStory() const {
  return shown.text();
}

void StoryManager::setCloudStory(const std::string& text) {
  shown.set(text);
}
