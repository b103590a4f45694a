/*
 * Lets the player choose a core, crafts relics from it and opens the popup with the results. The
 * chosen core, _selected, drives the banner, the marked row and the craft buttons, so it is set
 * before refreshUI draws them. A craft passes from a button through requestCraft to callbackCraft,
 * which either reports the failure and closes the window or hands relics, core and callbacks to
 * the popup. The friends' core stands outside the list and has a bar and a button of its own. In
 * the tutorial the tab starts with another core, listens to another topic and redraws itself after
 * a craft.
 */
#include "game/relics/craft/UILayerAdventureRelicCrafting.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/InfoTamrinContentLevel.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/RelicViews.h"
#include "game/relics/craft/CraftBanner.h"
#include "game/relics/craft/CraftButtons.h"
#include "game/relics/craft/PopupAdventureRelicCraft.h"
#include "game/ui/Gauge.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr float bannerHeight = 300, bottomHeight = 290, rowHeight = 80;

AdventureRelicManager& manager() {
  return *AdventureRelicManager::getInstance();
}

bool isCraftingStep() {
  return guild::tutorialStep() == guild::step::craftRelics;
}

// Only the cores of areas can be locked; the others count as open even when they are not active.
bool isLocked(const InfoAdventureCore& core) {
  return core.isOfArea() && !core.isActive();
}

// The toast wants a place in the world, while callers give one inside the node.
void toastAt(const std::string& key, const Node* node, Vec2 place) {
  const Vec2 world = node->toWorld(place);
  PopupToast::showImmediately(ui::text(key), world.x, world.y);
}

Sprite* progressBar(const char* track, const char* filling, int count, int target,
                    const std::string& caption) {
  Sprite* bar = Sprite::create(track);
  ui::addFill(bar, filling, ui::percentDone(count, target));
  ui::put(bar, ui::label(caption, {.size = 22, .font = fonts::number}), ui::middle(bar));
  return bar;
}

Sprite* levelBar(const InfoAdventureCore& core) {
  constexpr const char* track = "Assets/ui/adventure/adventure_progressbar3_1.png";
  const int level = core.getCurrentLv();
  // At the top level there is no next one to measure against, so a fixed caption replaces the
  // count.
  if (level >= manager().getCoreMaxLv())
    return progressBar(track, "Assets/ui/adventure/adventure_progressbar3_3.png", 0, 0, "LV.MAX");
  // The bar fills towards the row of the next level: at level 4 the target is the total of level
  // 5. It is 0 if that row is not found.
  const InfoTamrinContentLevel* next = manager().getInfoCoreLevelOrigin(level + 1);
  return progressBar(track, "Assets/ui/adventure/adventure_progressbar3_2.png", core.getExp(),
                     next ? static_cast<int>(next->getTotalEXP()) : 0, TovUtils::format("LV.%d", level));
}

void uiCore(Node* row, const InfoAdventureCore& core, bool isSelected) {
  const Vec2 middle = ui::middle(row);
  // Greys the parts of a locked core's row one by one; the row's own picture gets its grey in
  // tableCellAtIndex.
  const Rgb tint = isLocked(core) ? relicViews::grey : Rgb::white;
  const char* mark =
      isSelected ? "Assets/ui_common/radio_button1_2.png" : "Assets/ui_common/radio_button1_1.png";
  ui::put(row, Sprite::create(mark), {15, middle.y}, {0, 0.5f})->setColor(tint);
  ui::put(row, Sprite::create(relicViews::corePicture(core.getIdx(), !isLocked(core))), {61, middle.y},
          {0, 0.5f})
      ->setColor(tint);
  const ui::Look look{.color = tint, .box = {200, 44}, .horizontal = Align::start, .wraps = false};
  ui::put(row, ui::label(ui::text(TovUtils::format("t_ui_currency_core_%d", core.getIdx())), look),
          {117, middle.y}, {0, 0.5f});
  ui::put(row, ui::label("x" + std::to_string(core.getCount()), {.color = tint}), middle, {0, 0.5f});
  if (core.isOfArea()) ui::put(row, levelBar(core), {row->width() - 20, middle.y}, {1, 0.5f});
  if (isSelected) {
    // The frame over the chosen row fades out and in, a second each way, until the row is drawn
    // anew.
    ui::put(row, Sprite::create("Assets/ui/adventure/list_relic_1_on.png"), middle)
        ->run(action::forever(action::sequence(action::fadeOut(1), action::fadeIn(1))));
  }
}

// The first relics are made and seen: the window leads on to their list.
void callbackTutorial() {
  // Both the popup's closing and the answer in onEnter can lead here, so the step is checked again
  // and a late call does nothing.
  if (!isCraftingStep()) return;
  // The step is set before the refresh, so that views which read it while redrawing find the new
  // one.
  AdventureManager::getInstance()->setTutorialStep(guild::step::seeRelics, true);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
}

}  // namespace

UILayerAdventureRelicCrafting::UILayerAdventureRelicCrafting() = default;
UILayerAdventureRelicCrafting::~UILayerAdventureRelicCrafting() = default;

bool UILayerAdventureRelicCrafting::init(Size size) {
  if (!UILayerAdventureParent::init()) return false;
  setContentSize(size);
  // Has to come before refreshUI, which reads the chosen core without a check.
  setCoreList();
  // The topic is picked once, here. In the tutorial the tab does not listen to ADVENTURE.
  RefreshManager::getInstance()->addUI(
      guild::isInTutorial() ? E_REFRESH::ADVENTURE_TUTORIAL_RUNNING : E_REFRESH::ADVENTURE, this);
  const float tableTop = height() - bannerHeight;
  _banner = ui::put(this, CraftBanner::create({width() - 10, bannerHeight}), {5, tableTop});
  _table =
      relicViews::addTable(this, this, {width() - 20, tableTop - bottomHeight - 10}, {width() / 2, tableTop});
  _bottom = ui::put(this, ui::group({width() - 10, bottomHeight}), {5, 10});
  refreshUI();
  return true;
}

void UILayerAdventureRelicCrafting::onEnter() {
  UILayerAdventureParent::onEnter();
  // The tab is already drawn from what the manager holds; the answer lists the cores again and
  // redraws. This also sets the choice back to the one to begin with.
  manager().requestInfoCore(PopupLoading::whenAnswered(this, [this](bool, int) {
    setCoreList();
    refreshUI();
    // The answer to the tutorial's craft was lost.
    if (guild::hasSpentFirstCores()) callbackTutorial();
  }));
}

void UILayerAdventureRelicCrafting::setCoreList() {
  _cores.clear();
  // This is the order of the rows. The friends' core is left out because uiFriendBar shows it, and
  // the bonus core is listed only while the grind is open.
  for (const int idx : {cores::mystic, 1, 2, 3, cores::lastArea, cores::bonus}) {
    InfoAdventureCore* core = manager().getInfoCore(idx);
    if (core && (idx != cores::bonus || AdventureRelicManager::isGrindOpen())) _cores.push(core);
  }
  // The tutorial begins with the first area's core, because its forced button crafts from whatever
  // is chosen here.
  _selected = manager().getInfoCore(isCraftingStep() ? cores::firstArea : cores::mystic);
}

void UILayerAdventureRelicCrafting::refresh(E_REFRESH, const ValueMap& values) {
  // A refresh can carry an inspection code; then the notice is shown and the window closes.
  const std::optional<int> inspection = guild::inspectionCode(values);
  if (!inspection) return _table->reload();
  guild::showInspection(*inspection);
  hideWindow();
}

void UILayerAdventureRelicCrafting::showButtonForceTutorial() {
  // The button is taken out of the field, and uiBottom fills it again only at the crafting step.
  // The step is checked once more on the press, since it may have moved on by then. The amount
  // matches the button, which is the one for ten.
  guild::forcePress(std::exchange(_tutorialButton, nullptr), whileAlive(this, [this](Ref*) {
                      if (isCraftingStep()) onClickCraft(crafting::tenfold);
                    }));
}

// --- Drawing ------------------------------------------------------------------------------------

void UILayerAdventureRelicCrafting::refreshUI() {
  _banner->showCore(_selected->getIdx());
  _table->reload();
  uiBottom();
}

Size UILayerAdventureRelicCrafting::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* UILayerAdventureRelicCrafting::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  InfoAdventureCore* core = _cores[index];
  Sprite* picture =
      Sprite::create(core->getIdx() == cores::mystic ? "Assets/ui/adventure/list_relic_1_2.png"
                                                     : "Assets/ui/adventure/list_relic_1_1.png");
  if (isLocked(*core)) picture->setColor(relicViews::grey);
  // The handler passes the pressed row on, so that a locked core's toast can appear over it.
  auto* row = TovNode::TovMenuItemSprite::create(
      picture, nullptr, [this, core](Ref* pressed) { onClickCore(core, static_cast<Node*>(pressed)); });
  row->setName("CORE_" + std::to_string(core->getIdx()));
  // The row hangs by its top edge at 70 in a cell 80 high, which leaves a gap of 10 above it.
  ui::put(ui::addMenu(cell), row, {table->width() / 2, rowHeight - 10}, {0.5f, 1});
  // Compares the objects themselves, not their numbers.
  uiCore(row, *core, core == _selected);
  return cell;
}

void UILayerAdventureRelicCrafting::uiBottom() {
  _bottom->removeAll();
  auto* forTen = crafting::addButtons(_bottom, {_bottom->width() / 2, bottomHeight - 30}, 200, *_selected,
                                      [this](int amount) { onClickCraft(amount); });
  // removeAll has just dropped the former buttons, so the field is set anew with each drawing, and
  // to null outside the crafting step.
  _tutorialButton = isCraftingStep() ? forTen : nullptr;
  uiFriendBar();
}

void UILayerAdventureRelicCrafting::uiFriendBar() {
  Node* bar = NineSlice::create("Assets/ui_common/list_bg_s_2_1.png", {}, {700, 102});
  ui::put(_bottom, bar, {_bottom->width() / 2, 10}, {0.5f, 0});
  const ui::Look look{
      .size = 26, .box = {bar->width() - 230, 40}, .horizontal = Align::start, .wraps = false};
  ui::put(bar, ui::label(ui::text("t_ui_advt_relic_crafting_box_7"), look), {15, 73}, {0, 0.5f});

  // Progress runs towards the price of a single relic: 12 cores at a price of 20 read 12/20.
  const int held = manager().getInfoCore(cores::friends)->getCount();
  const int price = AdventureRelicManager::getCraftPrice(cores::friends, 1);
  ui::put(bar,
          progressBar("Assets/ui/adventure/adventure_progressbar2_1.png",
                      "Assets/ui/adventure/adventure_progressbar2_2.png", held, price,
                      TovUtils::format("%d/%d", held, price)),
          {15, 30}, {0, 0.5f});

  auto* button = ui::wideButton(
      "Assets/ui_common/btn_1_1_on.png", {190, 78}, ui::text("t_ui_advt_relic_crafting_bt"),
      [this](Ref* pressed) { onClickFriendCraft(static_cast<Node*>(pressed)); }, 26);
  button->setName("CRAFT_FRIENDS");
  ui::put(ui::addMenu(bar), button, {bar->width() - 12, bar->height() / 2}, {1, 0.5f});
}

// --- Buttons ------------------------------------------------------------------------------------

void UILayerAdventureRelicCrafting::onClickCore(InfoAdventureCore* core, const Node* row) {
  // A locked core explains how it opens and leaves the choice as it was.
  if (isLocked(*core))
    return toastAt(TovUtils::format("t_ui_advt_tutorial_core_unlock_%d", core->getIdx()), row,
                   ui::middle(row));
  _selected = core;
  refreshUI();
}

void UILayerAdventureRelicCrafting::onClickCraft(int amount) {
  if (crafting::canPay(*_selected, amount)) return requestCraft(_selected, amount);
  // For the bonus core a toast takes the place of the offer to go to the shop.
  if (_selected->getIdx() == cores::bonus)
    return toastAt("t_ui_advt_arror_7", _table, {_table->width() / 2, _table->height()});
  crafting::showShortage(*_selected, whileAlive(this, [this] { callbackTransferShop(); }));
}

void UILayerAdventureRelicCrafting::onClickFriendCraft(const Node* button) {
  InfoAdventureCore* core = manager().getInfoCore(cores::friends);
  // The toast is centred across the tab but at the button's height, so the button's middle goes to
  // world coordinates and back into this layer's.
  if (!crafting::canPay(*core, 1))
    return toastAt("t_ui_advt_arror_8", this, {width() / 2, toNode(button->toWorld(ui::middle(button))).y});
  // Spends as much as makes whole relics: 45 cores at a price of 20 make 2 and leave 5. canPay has
  // already turned away a core without a price, so this does not divide by 0.
  requestCraft(core, core->getCount() / AdventureRelicManager::getCraftPrice(cores::friends, 1));
}

void UILayerAdventureRelicCrafting::requestCraft(InfoAdventureCore* core, int amount) {
  // The closure holds the core that was spent, because the player's choice may differ by the time
  // the answer comes, and the popup has to offer the same core again.
  const auto answered = [this, spent = RefPtr<InfoAdventureCore>(core)](
                            bool, int code, const Relics& relics) { callbackCraft(spent, code, relics); };
  manager().requestCraftRelic(PopupLoading::whenAnswered(this, answered), core->getIdx(), amount);
}

void UILayerAdventureRelicCrafting::callbackCraft(InfoAdventureCore* core, int code, const Relics& relics) {
  if (code != guild::code::success) {
    guild::showRelicFailure(code);
    return hideWindow();
  }
  crafting::announce();
  auto* popup = PopupAdventureRelicCraft::create();
  popup->setReward(relics);
  popup->setCore(core);
  // In the tutorial no broadcast brings the new counts here.
  if (guild::isInTutorial()) {
    refreshUI();
    popup->setCallback(whileAlive(this, [this] { refreshUI(); }));
  }
  // The popup has no craft buttons for the friends' core, so it needs no way to the shop. The
  // tutorial's callback is set only at the crafting step; it is a free function without state, so
  // unlike the others it needs no whileAlive.
  if (core->getIdx() != cores::friends) {
    if (isCraftingStep()) popup->setCallbackTutorial(callbackTutorial);
    popup->setCallbackTransferShop(whileAlive(this, [this] { callbackTransferShop(); }));
  }
  // Comes last, since showing draws at once from the reward and the core set above.
  popup->show();
}

void UILayerAdventureRelicCrafting::callbackTransferShop() {
  // Without a callback from the window this does nothing.
  if (_moveShop) _moveShop();
}
