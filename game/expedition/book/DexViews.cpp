/*
 * Draws the parts that the pages of the book share: backdrop, level button, the pieces of a grid
 * entry and the boxes at the bottom. The add functions put sprites and labels into a node from the
 * caller and place them by its size, so the node needs its size beforehand. No values are
 * remembered here: to show a change, the caller empties its node and builds the parts again.
 */
#include "game/expedition/book/DexViews.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/ui/Gauge.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"

namespace {

constexpr float boxWidth = 704;

// An arrow; all but the first have a notch for the tip of the one before.
Node* createStep(const dex::Step& step, bool isFirst) {
  // The first number tells whether the step is reached, the second which shape it has: a reached
  // step after the first uses book_bonus2_2.png.
  Node* arrow = Sprite::create(
      SafeFormat::fill("Assets/ui/tamrindex/book_bonus%d_%d.png", step.isReached ? 2 : 1, isFirst ? 1 : 2));
  // The text of a notched arrow starts 14 further right, to keep clear of the notch.
  const float left = isFirst ? 12 : 26, upper = 0.72f * arrow->height(), lower = 0.3f * arrow->height();
  const Rgb color = step.isReached ? Rgb::white : ui::dimText;
  ui::put(arrow, ui::label(step.goal, {.size = 20, .color = color}), {left, upper}, {0, 0.5f});
  Node* icon = ui::put(arrow, Sprite::create("Assets/ui_common/icon_rage1_1.png"), {left, lower}, {0, 0.5f});
  if (!step.isReached) icon->setColor({140, 140, 140});
  ui::put(arrow, ui::label(TovUtils::format("+%d%%", step.percent), {.size = 18, .color = color}),
          {left + 32, lower}, {0, 0.5f});
  return arrow;
}

}  // namespace

void dex::addBackdrop(Node* area, const std::string& picture) {
  ui::put(area, ui::pixelArt(picture, 4), {area->width() / 2, area->height()}, {0.5f, 1});
}

void dex::darken(Node* node) {
  // Without this the tint would stay on the node itself, and its children would keep their full
  // colour.
  node->setCascadesColor(true);
  node->setColor({80, 80, 80});
}

MenuItem* dex::levelButton(bool isBright, MenuItem::Callback callback) {
  MenuItem* button = ui::button("Assets/ui/tamrindex/book_btn_level.png", std::move(callback));
  button->setName("LEVEL_UP");
  button->setEnabled(isBright);
  if (!isBright) darken(button);
  return button;
}

// --- An entry of the grid -----------------------------------------------------------------------

Node* dex::addBox(Node* entry, const std::string& picture) {
  return ui::put(entry, Sprite::create(picture), {entry->width() / 2, entry->height()}, {0.5f, 1});
}

void dex::addNumber(Node* entry, int number) {
  ui::put(entry, ui::outlinedLabel(std::to_string(number), {.size = 20}), {9, entry->height() - 3}, {0, 1});
}

void dex::addProgress(Node* entry, int count, int needed) {
  // A count beyond what is needed is full too, and the label still shows the real numbers, such as
  // 7/5.
  const bool isFull = count >= needed;
  Node* bar = ui::put(entry, Sprite::create(emptyBar), {entry->width() / 2, 0}, {0.5f, 0});
  const char* fill = isFull ? "Assets/ui/tamrindex/book_collect_progress_bar1_3.png"
                            : "Assets/ui/tamrindex/book_collect_progress_bar1_2.png";
  // Rounded down, so that an almost full bar doesn't pass for a full one.
  ui::addFill(bar, fill, std::floor(ui::percentDone(count, needed)));
  ui::put(bar, ui::outlinedLabel(TovUtils::format("%d/%d", count, needed), {.size = 18}), ui::middle(bar));
}

void dex::addMark(Node* entry, const std::string& picture) {
  ui::put(entry, Sprite::create(picture), {entry->width() / 2, 0}, {0.5f, 0});
}

// --- The bonus of a collection ------------------------------------------------------------------

Node* dex::addHeader(Node* bottom) {
  return ui::put(bottom, NineSlice::create("Assets/ui_common/box_item.png", {}, {boxWidth, 90}),
                 {bottom->width() / 2, bottom->height()}, {0.5f, 1});
}

Node* dex::addSteps(Node* bottom, const std::vector<Step>& steps, const std::string& totalPercent) {
  constexpr float stepWidth = 160, overlap = 16;
  Node* box = ui::put(bottom, NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {boxWidth, 118}),
                      {bottom->width() / 2, 0}, {0.5f, 0});
  // Each arrow takes 160 - 16 = 144, and the last one 16 more. Four steps are 592 wide and leave
  // (704 - 592) / 2 = 56 on either side; three are 448 wide and leave 128. The arrows are placed
  // by stepWidth and not by their own size, so it has to fit the pictures.
  const float left = (boxWidth - overlap - static_cast<float>(steps.size()) * (stepWidth - overlap)) / 2;
  for (size_t i = 0; i < steps.size(); ++i) {
    ui::put(box, createStep(steps[i], i == 0),
            {left + static_cast<float>(i) * (stepWidth - overlap), box->height() - 10}, {0, 1});
  }
  // It lines up with the left edge of the first arrow.
  return ui::put(box, totalLabel(totalPercent), {left, 21}, {0, 0.5f});
}

CText* dex::totalLabel(const std::string& percent) {
  CText* label = ui::label(ui::text("t_ui_tamrindex_total", percent), {.size = 20, .color = bonusColor});
  label->setName("TOTAL");
  return label;
}
