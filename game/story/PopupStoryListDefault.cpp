/*
 * Lays out the archive's frame with two tabs and the list of the selected one. A click on a tab
 * stores the choice and runs uiReload, which builds both tab buttons anew and then lets showList
 * make or uncover the matching list. The lists hang on the frame and not on the tabs' node, so
 * they outlive that rebuilding.
 */
#include "game/story/PopupStoryListDefault.h"

#include "engine/widgets/Button.h"
#include "game/story/LayerDialogList.h"
#include "game/story/LayerStoryList.h"
#include "game/ui/Ui.h"

namespace {

// Between the frame's sides and what it holds.
constexpr float margin = 5;
// The distance from the top of the frame to where the tabs stand and the lists begin.
constexpr float listDepth = 190;

}  // namespace

bool PopupStoryListDefault::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({729, 1250});
  standAtBottom(10);
  addTitle(ui::text("t_ui_menu_store"), 28);
  addCloseButton();
  _tabs = ui::put(_frame, Node::create(), {margin, _frame->height() - listDepth});
  uiReload();
  return true;
}

void PopupStoryListDefault::onClickTab(Tab tab) {
  _tab = tab;
  uiReload();
}

void PopupStoryListDefault::uiReload() {
  _tabs->removeAll();
  addTab(COMICS, ui::text("t_ui_story_type_1"));
  addTab(DIALOGS, ui::text("t_ui_story_type_2"));
  showList();
}

void PopupStoryListDefault::addTab(Tab tab, const std::string& text) {
  constexpr float gap = 10;
  const bool isSelected = tab == _tab;
  // Half the frame less its margin and a gap: 729 / 2 - 5 - 10 gives 349.5.
  const Size size(_frame->width() / 2 - margin - gap, 90);
  auto* button =
      Button::create(isSelected ? "Assets/ui_common/btn_tap_2_on.png" : "Assets/ui_common/btn_tap_2_off.png");
  button->setSliced();
  button->setContentSize(size);
  button->setPressZoom(0.05f);
  button->onClick([this, tab](Ref*) { onClickTab(tab); });
  ui::put(button,
          ui::label(text, {.size = 25,
                           .color = isSelected ? Rgb::white : Rgb(90, 90, 90),
                           .box = {size.width - 10, size.height}}),
          {size.width / 2, size.height / 2});
  // Counted from the tabs' node, which already stands at the margin. The first tab begins at 5 and
  // the second at 5 + 349.5 + 10 = 364.5.
  const float left = gap / 2 + (tab == COMICS ? 0 : size.width + gap);
  ui::put(_tabs, button, {left + size.width / 2, size.height / 2});
}

void PopupStoryListDefault::showList() {
  // A reference, so that a list made below is stored in the array and found again at the next
  // click.
  Node*& list = _lists[_tab];
  if (!list) {
    constexpr float bottom = 10;
    // In a frame of 729 by 1250 this leaves 719 by 1050.
    const Size size(_frame->width() - 2 * margin, _frame->height() - listDepth - bottom);
    list = _tab == COMICS ? static_cast<Node*>(LayerStoryList::create(size)) : LayerDialogList::create(size);
    ui::put(_frame, list, {margin, bottom});
  }
  for (Node* any : _lists) {
    if (any) any->setVisible(any == list);
  }
}
