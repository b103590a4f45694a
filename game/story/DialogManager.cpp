#include "game/story/DialogManager.h"

#include "game/core/tables/E_TABLE.h"
#include "game/story/SeenMarks.h"

namespace {
constexpr SeenMarks shown{E_TABLE::DIALOG_LIST, "dl_%d"};
}

std::string DialogManager::getCloud() const {
  return shown.text();
}

void DialogManager::setCloud(const std::string& text) {
  shown.set(text);
}
