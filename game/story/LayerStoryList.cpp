/*
 * Fills the archive's list with comics in a fixed order and adds a button that offers to download
 * them all. A click on a comic whose files are missing leads to the download prompt, and its
 * callback redraws the list and opens the story if it is unlocked. The groups name stories by idx,
 * and StoryManager supplies the rest.
 */
#include "game/story/LayerStoryList.h"

#include "engine/nodes/Sprite.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownloadList.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The stories of each group, in the order in which they are told.
const std::vector<int> groups[] = {
    {1,  44, 2,  60, 3,  4,  41, 5,  6,  11, 12, 13, 14, 15, 20, 42, 22, 23, 24, 56,
     25, 57, 26, 55, 27, 28, 29, 31, 32, 69, 70, 72, 73, 33, 35, 64, 7,  8,  54, 52,
     66, 53, 63, 51, 30, 34, 65, 71, 9,  10, 61, 16, 17, 18, 19, 21, 59, 62, 45},
    {36, 37, 38, 39, 40, 43, 46, 47, 48, 49, 50},
    {58, 67, 68, 74, 75, 76, 77, 78, 79},
};

}  // namespace

bool LayerStoryList::init(Size size) {
  // The tabs stand in the order of `groups`. The button goes into the menu band, which belongs to
  // the base class, so initList has to come first.
  if (!initList(size, {"t_ui_dungeon_normal", "t_ui_dungeon_devil", "t_ui_story_event"})) return false;
  uiDownloadAll();
  return true;
}

void LayerStoryList::uiDownloadAll() {
  const Size size(90, 48);
  auto* button = TovNode::TovMenuItemSprite::create(
      NineSlice::create("Assets/ui_common/btn_1_1_on.png", {33, 33, 2, 2}, size), nullptr,
      [this](Ref*) { offerDownload(story::all); });
  ui::put(ui::addMenu(menuBand()), button, {menuBand()->width() - size.width / 2, 24});
  Sprite* icon = ui::put(button, Sprite::create("Assets/ui/story/comic_down_on.png"),
                         {size.width - 10, size.height / 2}, {1, 0.5f});
  // The label below is placed by the icon's bounding box, so the scale has to be set before it.
  icon->setScale(0.8f);
  ui::put(button, ui::label("ALL", {.size = 20, .color = ui::yellow}),
          {icon->boundingBox().origin().x - 6, size.height / 2}, {1, 0.5f});
}

int LayerStoryList::entryCount() const {
  return static_cast<int>(groups[group()].size());
}

ArchiveList::Entry LayerStoryList::entryAt(int place) const {
  const int idx = groups[group()][place];
  const InfoStory* story = StoryManager::getInstance()->getStory(idx);
  // An idx without a story still takes its place in the count, so the entries after it don't
  // shift.
  if (!story) return {};
  return {.idx = idx,
          .icon = story->getFileNameIcon(),
          .title = story->getTextName(),
          .isLocked = !isUnlocked(idx),
          .lockText = story->getTextCondition(),
          .needsDownload = !StoryManager::getInstance()->isStoryFile(idx)};
}

bool LayerStoryList::isUnlocked(int idx) const {
  // Asks for the group on show, so the answer for an idx holds only while its own tab is chosen.
  return group() == eventGroup || StoryManager::getInstance()->isStoryOpenException(idx);
}

void LayerStoryList::onClickEntry(int idx) {
  // The files are checked before the lock, so a locked story can be downloaded early, though not
  // opened.
  if (!StoryManager::getInstance()->isStoryFile(idx)) return offerDownload(idx);
  if (isUnlocked(idx)) showPopup<PopupStory>(idx);
}

void LayerStoryList::offerDownload(int idx) {
  PopupStoryDownloadList* prompt = PopupStoryDownloadList::create(idx);
  prompt->setCallbackDownload(whileAlive(this, [this](int downloaded) { callbackDownload(downloaded); }));
  prompt->show();
}

void LayerStoryList::callbackDownload(int idx) {
  // Asks for the entries again, as needsDownload may have changed, but leaves the list where the
  // player has scrolled it.
  drawContents(false);
  // A download of everything names no single story to open, and a locked story stays closed after
  // its download.
  if (idx != story::all && isUnlocked(idx)) showPopup<PopupStory>(idx);
}
