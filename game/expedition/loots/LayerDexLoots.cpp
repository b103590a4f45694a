/*
 * Shows the loots as a page with the selected one on top, the synthesis panel, the grid of all
 * loots and their total effect. The data lives in LootsManager, and showing the page requests it
 * anew. Level-ups and the panel's actions both end in callbackAction, which requests it again.
 * callbackInfo then redraws all four parts.
 */
#include "game/expedition/loots/LayerDexLoots.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/expedition/book/DexViews.h"
#include "game/expedition/loots/InfoLoot.h"
#include "game/expedition/loots/InfoLootLevel.h"
#include "game/expedition/loots/LootSynthesisPanel.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr Size detailSize{693, dex::topHeight};
constexpr float synthesisHeight = 370, gridHeight = 320, bottomHeight = 50;

bool isAtLastLevel(const InfoLoot& loot) {
  // The list has an entry for each level from 1, so with 10 entries level 10 is the last. A loot
  // with an empty list counts as finished too.
  return loot.getLevel() >= std::ssize(LootsManager::getInstance()->getListInfoLootsLevel(loot.getIdx()));
}

// The copies for the next level; 0 when there is none.
int copiesNeeded(const InfoLoot& loot) {
  const InfoLootLevel* next =
      LootsManager::getInstance()->getInfoLootLevel(loot.getIdx(), loot.getLevel() + 1);
  return next ? next->getCount() : 0;
}

Node* pictureOf(const InfoLoot& loot, float scale) {
  Node* picture = ui::pixelArt(SafeFormat::fill("Assets/ui/tamrindex/booty_%d.png", loot.getIdx()), scale);
  // A loot that isn't owned yet is darkened, even if copies of it are there.
  if (loot.getLevel() == 0) dex::darken(picture);
  return picture;
}

}  // namespace

bool LayerDexLoots::init(Size size) {
  if (!initPage(size)) return false;
  const float areaWidth = std::min(width(), 750.0f);
  uiInfo();
  // From here on top is the upper edge of the next part, and each part lowers it by its height and
  // a gap. The panel takes 370 + 15, the grid 320 + 5.
  float top = height() - detailSize.height - 5;
  _synthesis = LootSynthesisPanel::create(
      {areaWidth, synthesisHeight}, [this](bool succeeded, int code) { callbackAction(succeeded, code); });
  ui::put(this, _synthesis, {width() / 2, top}, {0.5f, 1});
  top -= synthesisHeight + 15;
  // The list is given its lower edge, unlike its neighbours, which hang from their upper one.
  uiList(top - gridHeight, gridHeight);
  listLoots();
  top -= gridHeight + 5;
  _bottom = ui::put(this, ui::group({areaWidth, bottomHeight}), {width() / 2, top}, {0.5f, 1});
  uiBottom();
  return true;
}

void LayerDexLoots::setVisible(bool visible) {
  LayerDexPage::setVisible(visible);
  // The piece count is reset on showing and on hiding. The panel is created in init(), so this
  // can't be called before it.
  _synthesis->resetPieceCount();
  if (visible) requestInfo();
}

// --- The selected loot --------------------------------------------------------------------------

void LayerDexLoots::uiInfo() {
  Node* area = addTop(detailSize.width);
  dex::addBackdrop(area, "Assets/ui/tamrindex/book_bg4_1.png");
  ui::put(area, Sprite::create("Assets/ui/tamrindex/book_bg4_2.png"), {area->width(), area->height() / 2},
          {1, 0.5f});
  // The changing content has a layer of its own, so drawInfo() can clear it and leave the
  // backdrop.
  _info = ui::put(area, ui::group(detailSize), {});
  drawInfo();
}

void LayerDexLoots::drawInfo() {
  _info->removeAll();
  const InfoLoot* loot = LootsManager::getInstance()->getInfoLoot(_selected);
  // If the selected number has no loot, the area stays empty.
  if (!loot) return;

  const float pedestal = detailSize.width / 4.5f, sheet = 0.75f * detailSize.width - 5;
  ui::put(_info, pictureOf(*loot, 2), {pedestal, 135}, {0.5f, 0});
  Node* bar =
      ui::put(_info, NineSlice::create("Assets/ui_common/text_box_s1.png", {}, {240, 40}), {pedestal, 32});
  const ui::Look effect{.color = ui::gold, .box = {220, 36}, .wraps = false};
  // The effect is a fraction, so 0.25 is passed on as 25.
  ui::put(bar, ui::label(ui::text("t_costume_contents_head_40", loot->getEffect() * 100), effect),
          ui::middle(bar));

  const std::string title = "LV" + std::to_string(loot->getLevel()) + ". " + loot->getName();
  ui::put(_info, ui::label(title, {.size = 30, .color = dex::ink, .box = {270, 55}, .wraps = false}),
          {sheet, detailSize.height - 70});
  ui::put(_info, ui::label(loot->getDesc(), {.size = 22, .color = dex::ink, .box = {260, 160}}),
          {sheet, 150});
  drawLevelButton(*loot);
}

void LayerDexLoots::drawLevelButton(const InfoLoot& loot) {
  // This has to come before the copies are compared: at the last level copiesNeeded gives 0, and
  // any count would look like enough.
  if (isAtLastLevel(loot)) return;
  const bool hasCopies = loot.getCount() >= copiesNeeded(loot);
  auto* button = dex::levelButton(hasCopies, [this](Ref*) { onClickLevelUp(); });
  ui::put(ui::addMenu(_info), button, {0.75f * detailSize.width - 5, detailSize.height - 140});
}

// --- All loots ----------------------------------------------------------------------------------

void LayerDexLoots::listLoots() {
  std::vector<int> numbers;
  for (const InfoLoot* loot : LootsManager::getInstance()->getListInfoLoots())
    numbers.push_back(loot->getIdx());
  setEntries(std::move(numbers));
}

Node* LayerDexLoots::createEntry(int idx) {
  const InfoLoot* loot = LootsManager::getInstance()->getInfoLoot(idx);
  if (!loot) return nullptr;
  // The grade picks the box picture by number. One outside the known grades falls back to 1, so
  // the name always belongs to a known grade.
  const int grade =
      loot->getGrade() >= 1 && loot->getGrade() <= std::ssize(loots::grades) ? loot->getGrade() : 1;
  Node* entry = ui::group(dex::entrySize);
  Node* box = dex::addBox(entry, SafeFormat::fill("Assets/ui/tamrindex/box_book_1_%d.png", grade));
  ui::put(box, pictureOf(*loot, 1), ui::middle(box) - Vec2(0, 6));
  dex::addNumber(entry, idx);
  // At the last level the goal handed over is 0.
  dex::addProgress(entry, loot->getCount(), copiesNeeded(*loot));
  return entry;
}

void LayerDexLoots::uiBottom() {
  _bottom->removeAll();
  const std::string percent = TovUtils::doubleToString(LootsManager::getInstance()->getLootDmgEffect() * 100);
  ui::put(_bottom, dex::totalLabel(percent), {70, 32}, {0, 0.5f});
}

// --- The server ---------------------------------------------------------------------------------

void LayerDexLoots::onClickLevelUp() {
  auto* manager = LootsManager::getInstance();
  const InfoLoot* loot = manager->getInfoLoot(_selected);
  if (!loot) return;
  // The level sent is the one the loot has now, not the one it is to reach.
  manager->requestLootsLevelUp(PopupLoading::whenEachAnswered(this, &LayerDexLoots::callbackAction),
                               _selected, loot->getLevel());
}

void LayerDexLoots::callbackAction(bool succeeded, int code) {
  if (!succeeded)
    PopupDefault::showNotice(code == expedition::code::tooFew ? "t_ui_error_31" : "t_ui_error_30");
  // A refusal gets here as well, so the page catches up with the server after a failed action too.
  requestInfo();
}

void LayerDexLoots::requestInfo() {
  // It also follows each new level, and leaves the next click alone.
  LootsManager::getInstance()->requestLootsInfo(
      PopupLoading::whenEachAnswered(this, &LayerDexLoots::callbackInfo));
}

void LayerDexLoots::callbackInfo(bool succeeded) {
  if (!succeeded) PopupDefault::showNotice("t_ui_error_30");
  // After a failure the page is still redrawn, with what the manager holds at that moment.
  drawInfo();
  listLoots();
  _synthesis->uiSynthetic();
  uiBottom();
}
