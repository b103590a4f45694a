/*
 * Lays out a framed popup with two rows of pictures, each under its own heading: the five infinite
 * artifacts, and the ordinary ones that ascension brings. Both rows become plain lists of names
 * and icons first, so that addRow can draw them alike. The positions derive from the frame's size,
 * which therefore has to be set before the contents are added.
 */
#include "game/growth/infinite/PopupFirstUpgradeInfiniteArtifact.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/growth/Cell.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/INFINITE_ARTIFACT_TYPE.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"

namespace {

constexpr float boxHeight = 160;

}  // namespace

PopupFirstUpgradeInfiniteArtifact* PopupFirstUpgradeInfiniteArtifact::create() {
  return make<PopupFirstUpgradeInfiniteArtifact>();
}

bool PopupFirstUpgradeInfiniteArtifact::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // On a low screen the frame shrinks to the popup's height, and the rows move closer together.
  _frame->setContentSize({650, std::min(850.0f, height())});
  addTitle(ui::text("t_ui_menu_arti_ascend_done_title"), 30);
  infinite::addPopupButton(ui::addMenu(_frame, {_frame->width() / 2, 70}), "CLOSE", ui::text("t_ui_close"), 0,
                           [this] { hide(); });
  initUIContents();
  return true;
}

void PopupFirstUpgradeInfiniteArtifact::initUIContents() {
  const Size size = _frame->contentSize();
  const auto addText = [&](const char* key, Rgb color, float height, float y) {
    const ui::Look look{.color = color, .box = {size.width - 50, height}};
    ui::put(_frame, ui::label(ui::text(key), look), {size.width / 2, y});
  };
  constexpr Rgb heading = ui::yellow;

  addText("t_ui_menu_arti_ascend_done_desc_1", Rgb::white, 70, size.height - 120);
  addText("t_ui_menu_arti_ascend_btn", heading, 40, size.height - 180);
  std::vector<Item> artifacts;
  for (const auto type : infinite::types)
    artifacts.push_back({ui::text(infinite::nameKey(type)), infinite::iconPath(type)});
  addRow(artifacts, size.height - size.height / 3.1f);

  addText("t_ui_artifact_tab_2", heading, 40, size.height / 2 + 35);
  std::vector<Item> special;
  for (const E_ARTIFACT artifact : artifact::ofAscension) {
    // An artifact without game data is left out, and the others spread over the whole width.
    if (const auto* info = GameData::getInstance()->GetArtifactInfo(artifact))
      special.push_back({info->name, info->iconPath});
  }
  addRow(special, size.height / 2 - boxHeight / 2 + 20);
  addText("t_ui_menu_arti_ascend_done_desc_2", Rgb::white, 140, 215);
}

// The gaps at both edges equal the pitch, hence one more than the items. Five items in a width of
// 650 stand 108.3 apart and get boxes that wide; two stand 216.7 apart, and their boxes stop at
// 160.
void PopupFirstUpgradeInfiniteArtifact::addRow(const std::vector<Item>& items, float y) {
  const float pitch = _frame->width() / static_cast<float>(items.size() + 1);
  const Size size(std::min(pitch, boxHeight), boxHeight);
  float x = 0;
  for (const Item& item : items) {
    Node* box = ui::put(_frame, NineSlice::create("Assets/ui_common/box_bg_costume_02.png", {}, size),
                        {x += pitch, y});
    ui::put(box, Sprite::create(item.icon), {size.width / 2, 105})->setScale(0.7f);
    ui::put(box, ui::label(item.name, {.size = 22, .box = {size.width - 4, 64}}), {size.width / 2, 32});
  }
}
