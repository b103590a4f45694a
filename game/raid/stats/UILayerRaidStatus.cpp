/*
 * Shows the raid level with its experience, and a table of the stats that points can raise. Taps
 * are checked against the manager and sent through requestLevelup, and callbackLevelup handles the
 * answers for both kinds. On success it redraws from the manager's values and then marks what
 * rose: a stat through _risen when its row is built, the raid level directly on its new label.
 */
#include "game/raid/stats/UILayerRaidStatus.h"

#include "engine/actions/Actions.h"
#include "engine/files/Files.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/InfoTamrinContentLevel.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/RaidViews.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/LevelFlash.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr float topHeight = 120;
constexpr const char* greyButton = "Assets/ui_common/btn_1_off.png";

NewRaidManager& manager() {
  return *NewRaidManager::getInstance();
}

// Null when the table has no row above the present level, so callers check it first.
const InfoTamrinContentLevel* nextLevel() {
  return manager().getInfoTamrinLevel(manager().getLevel() + 1);
}

// As wide as its text, so that the flash finds its end.
CText* line(const std::string& text, float maxWidth, Rgb color = Rgb::white) {
  CText* label = ui::label(text, {.size = 30, .color = color});
  label->setAnchor(0, 0.5f);
  // Shrinks a text that is too long and leaves a short one at full size: 500 wide with 376 allowed
  // gives a scale of 0.752.
  if (label->width() > maxWidth) label->setScale(maxWidth / label->width());
  return label;
}

std::string effectOf(const InfoRaidTamrinStat& stat) {
  const std::string number = TovUtils::shortNumber(stat.getEffect());
  return stat.getIdx() == InfoRaidTamrinStat::DAMAGE ? number : number + "%";
}

void flash(Node* label) {
  Node* light = ui::addLevelFlash(label);
  light->setName("LEVEL_FLASH");
  light->setAnchor(1, 0.5f);
  // Placed beyond the text's end by the label's own unscaled width. This relies on the label being
  // as wide as its text, which line sees to by setting no box.
  light->setX(label->width() + 75);
}

}  // namespace

bool UILayerRaidStatus::init(Size size) {
  if (!UILayerRaidParent::init()) return false;
  // The size comes before uiTop, which lays out its parts by width().
  setContentSize(size);
  // The list is taken once, and refreshUI doesn't renew it. New levels appear because the rows
  // read them from these same records.
  _stats = manager().getInfoTamrinStatList();
  const Size list(size.width, size.height - topHeight);
  _table = TableView::create(this, list, ScrollDirection::vertical, true);
  ui::put(this, ColorLayer::create({0, 0, 0, 255}, list), {})->add(_table);
  _top = ui::put(this, ui::group({size.width, topHeight}), {0, list.height});
  uiTop();
  return true;
}

void UILayerRaidStatus::refreshUI() {
  uiTop();
  _table->reloadInPlace();
}

// --- The raid level -----------------------------------------------------------------------------

void UILayerRaidStatus::uiTop() {
  // This also removes the old level label, so _levelLabel is set again right after and anything
  // added to the old one is lost.
  _top->removeAll();
  ui::put(_top, NineSlice::create("Assets/ui_common/box_02.png", {}, _top->contentSize()), ui::middle(_top));
  _levelLabel = ui::put(_top, line(ui::text("t_ui_raid_stat_exp", manager().getLevel()), width() - 470),
                        {15, topHeight - 38});

  const bool isMax = manager().getLevel() >= manager().getMaxLevel();
  // Without a next level the need is 0, which any experience from 0 up meets, so the division
  // below is not reached with 0.
  const int experience = manager().getEXP(), needed = nextLevel() ? truncated(nextLevel()->getTotalEXP()) : 0;
  // Cuts to a whole percent, so 399 of 400 gives 99, and 100 appears just when the experience is
  // enough. The button relies on that. The 100LL widens the product, as 30,000,000 times 100 would
  // not fit an int.
  const int percent = isMax ? 0 : experience >= needed ? 100 : static_cast<int>(100LL * experience / needed);
  Node* gauge = raid::gauge("Assets/ui/raid/raid_progress_1_1.png", "Assets/ui/raid/raid_progress_1_2.png",
                            percent, isMax ? "MAX" : TovUtils::format("%d/%d", experience, needed));
  const Rect bar = ui::put(_top, gauge, {15, 14}, {0, 0})->boundingBox();
  if (!isMax) uiLevelButton(percent == 100);

  Node* points = ui::put(_top, NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, {156, 40}),
                         {bar.right(), bar.top() + 15}, {1, 0});
  ui::put(points,
          ui::label(ui::text("t_ui_raid_stat_points", manager().getAbilityPoint()), {.box = {146, 36}}),
          ui::middle(points));
}

// A grey button can still be tapped, and onClickTamrinLevelUp then answers with a toast that tells
// why nothing happens.
void UILayerRaidStatus::uiLevelButton(bool isReady) {
  const Size size(212, 90);
  auto* button = ui::wideButton(
      isReady ? "Assets/ui_common/btn_on.png" : greyButton, size, ui::text("t_ui_raid_p_lvup_bt"),
      [this](Ref*) { onClickTamrinLevelUp(); }, 26);
  button->setName("RAID_LEVEL_UP");
  ui::put(ui::addMenu(_top), button, {width() - 10 - size.width / 2, topHeight / 2});
  // The pulsing frame is added on top of the button when the level can be raised.
  if (isReady)
    ui::put(button, pulse(NineSlice::create("Assets/ui/raid/raid_lvup_on.png", {}, size), 1),
            ui::middle(button));
}

// --- The stats ----------------------------------------------------------------------------------

TableViewCell* UILayerRaidStatus::tableCellAtIndex(TableView* table, int index) {
  constexpr float textX = 112, textWidth = 376;
  const InfoRaidTamrinStat& stat = *_stats[index];
  TableViewCell* cell = table->takeEmptyCell();
  const Size size = tableCellSizeForIndex(table, index);
  Node* row = ui::put(cell, NineSlice::create("Assets/ui_common/list_bg_s_2_1.png", {}, {730, 92}),
                      {size.width / 2, size.height / 2});

  Node* box = ui::put(row, NineSlice::create("Assets/ui_common/box_02.png", {}, {78, 78}),
                      {10, row->height() / 2}, {0, 0.5f});
  // Falls back to the first ability's picture if the stat's own icon file is missing.
  const bool hasIcon = Files::exists(stat.getIconPath());
  ui::put(box, Sprite::create(hasIcon ? stat.getIconPath() : "Assets/ui/raid/raid_ability_01.png"),
          ui::middle(box));

  Node* name = ui::put(row, line(stat.getText(), textWidth), {textX, 65});
  ui::put(row, line(effectOf(stat), textWidth, ui::dimText), {textX, 28});
  // Erasing while asking makes the flash play once. Rows are built again on scrolling and on later
  // reloads, and would otherwise flash each time.
  if (_risen.erase(stat.getIdx()) > 0) flash(name);
  // A stat at its highest level gets no button, so the click handler has no check for it.
  if (stat.getCurrentLv() < stat.getMaxLv()) uiStatButton(row, stat.getIdx());
  return cell;
}

void UILayerRaidStatus::uiStatButton(Node* row, int stat) {
  const Size size(192, 82);
  // Grey without points but still open to taps, so that onClickStatLevelUp can show its toast.
  auto* button =
      ui::wideButton(manager().getAbilityPoint() > 0 ? "Assets/ui_common/btn_1_1_on.png" : greyButton, size,
                     [this, stat](Ref*) { onClickStatLevelUp(stat); });
  button->setName("RAID_STAT_" + std::to_string(stat));
  ui::put(ui::addMenu(row), button, {row->width() - 10 - size.width / 2, row->height() / 2});
  ui::put(button, Sprite::create("Assets/ui_common/plus_2.png"), {25, size.height / 2}, {0, 0.5f});
  const ui::Look look{.size = 26, .box = {115, 0}, .horizontal = Align::start, .wraps = false};
  ui::put(button, ui::label(ui::text("t_ui_raid_stat_up"), look), {64, size.height / 2}, {0, 0.5f});
}

// --- Raising them -------------------------------------------------------------------------------

void UILayerRaidStatus::onClickTamrinLevelUp() {
  if (!nextLevel()) return;
  // The toast's height is given in this layer's coordinates, and toast turns it into a place on
  // the screen.
  if (!manager().isLevelUpPossible()) return toast("t_ui_level_up_pop", 100);
  requestLevelup(NewRaidManager::raidLevel);
}

void UILayerRaidStatus::onClickStatLevelUp(int stat) {
  if (manager().getAbilityPoint() < 1) return toast("t_ui_raid_stat_toast_error", _table->height() / 2);
  requestLevelup(stat);
}

void UILayerRaidStatus::toast(const char* key, float y) {
  const Vec2 place = toWorld({width() / 2, y});
  PopupToast::showImmediately(ui::text(key), place.x, place.y);
}

void UILayerRaidStatus::requestLevelup(int type) {
  // Drops a tap while the manager reports a request under way, so quick taps don't send a second
  // one.
  if (manager().isServerDispatch()) return;
  manager().requestLevelup(PopupLoading::whenEachAnswered(this, &UILayerRaidStatus::callbackLevelup), type);
}

// Handles the answer for the raid level and the stats alike. A refusal shows its notice first, and
// if the code means that the raid is closed, _hideRaid is then called where one is set.
void UILayerRaidStatus::callbackLevelup(bool succeeded, int code, int type) {
  if (!succeeded) {
    PopupDefault::showNotice(raid::refusalKey(code));
    if (raid::isClosed(code) && _hideRaid) _hideRaid();
    return;
  }
  if (type != NewRaidManager::raidLevel) {
    // Has to come before refreshUI, since the row looks for its stat in _risen while it is being
    // built.
    _risen.insert(type);
    return refreshUI();
  }
  refreshUI();
  if (_levelledUp) _levelledUp();
  // Comes after refreshUI, which replaces the label. A flash added earlier would vanish with the
  // old one.
  flash(_levelLabel);
}
