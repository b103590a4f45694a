/*
 * Fills the archive's list with the dialogs of the chosen tab. The base class asks for a count and
 * for entries by place, and both answers come from a fresh search by type, so nothing has to be
 * kept in step with the tab.
 */
#include "game/story/LayerDialogList.h"

#include "game/story/DialogManager.h"
#include "game/story/PopupDialog.h"
#include "game/ui/popups/ShowPopup.h"

bool LayerDialogList::init(Size size) {
  return initList(size, {"t_ui_story_main", "t_ui_story_sub", "t_ui_story_event"});
}

Vector<InfoDialog*> LayerDialogList::dialogs() const {
  // The order has to match the tabs in init, with events at eventGroup.
  constexpr const char* types[groupCount] = {"STORY_MAIN", "STORY_SUB", "EVENT"};
  return DialogManager::getInstance()->getListDialogByType(types[group()]);
}

int LayerDialogList::entryCount() const {
  return static_cast<int>(dialogs().size());
}

ArchiveList::Entry LayerDialogList::entryAt(int place) const {
  const InfoDialog* dialog = dialogs()[place];
  return {.idx = dialog->getIdx(),
          .icon = dialog->getFileNameIcon(),
          .title = dialog->getTextName(),
          .isLocked = isLocked(dialog->getIdx()),
          .lockText = dialog->getTextLock()};
}

bool LayerDialogList::isLocked(int idx) const {
  return group() != eventGroup && !DialogManager::getInstance()->isDialogOpenException(idx);
}

void LayerDialogList::onClickEntry(int idx) {
  const InfoDialog* dialog = DialogManager::getInstance()->getInfoDialogByIdx(idx);
  // Opens the popup directly, because showDialog would refuse a dialog that was seen and doesn't
  // repeat.
  if (dialog && !isLocked(idx)) showPopup<PopupDialog>(dialog->getSceneName());
}
