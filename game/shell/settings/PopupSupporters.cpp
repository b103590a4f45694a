/*
 * Builds the credits popup from texts and keeps no state of its own: a scrolling list of names
 * fills the middle of the frame, and the contact stands below it. Both parts work out their places
 * from the frame's size, so that is set before they are built.
 */
#include "game/shell/settings/PopupSupporters.h"

#include "engine/scroll/ScrollBox.h"
#include "game/core/Settings.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"

namespace {

// Both are keys of texts; the second text holds names with commas between them.
std::string section(const std::string& heading, const std::string& names) {
  std::string text = ui::text(heading) + "\n\n";
  // A text of "A,B" becomes the two lines "   - A" and "   - B" under the heading.
  for (const std::string& name : TovUtils::split(ui::text(names), ',')) text += "   - " + name + "\n";
  return text;
}

}  // namespace

bool PopupSupporters::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({729, 848});
  addTitle(ui::text("t_ui_supporters_title"), 36);
  addCloseButton();
  uiCredits();
  uiContact();
  return true;
}

void PopupSupporters::uiCredits() {
  const Size frame = _frame->contentSize();
  ScrollBox* view = ui::put(_frame, ScrollBox::create({frame.width * 0.8f, frame.height * 0.63f}),
                            {frame.width * 0.1f, frame.height * 0.22f});
  const std::string credits = section("t_ui_supporters_community", "t_ui_supporters_community_text") +
                              "\n\n" +
                              section("t_ui_supporters_translation", "t_ui_supporters_translation_text");
  CText* label = ui::label(credits, {.size = 30, .horizontal = Align::start});
  label->setName("CREDITS");
  view->setInnerSize({view->width(), label->height()});
  // Hung by its upper left corner at the top of the inner area, so reading starts with the heading
  // and the rest runs downwards.
  ui::put(view, label, {0, view->innerSize().height}, {0, 1});
}

void PopupSupporters::uiContact() {
  const Vec2 place(_frame->width() / 2, _frame->height() / 9 + 35);
  ui::put(_frame,
          ui::label(ui::text("t_ui_supporters_contact"), {.size = 25, .box = {_frame->width() - 50, 80}}),
          place);
  ui::put(_frame, ui::label(Settings::text("support_mail"), {.size = 25, .color = ui::gold}),
          place - Vec2(0, 70));
}
