/*
 * Shows the relics of one area at a time, with tabs on top, a scrolling table and a bar for the
 * collections. init draws what the manager already has; entering asks for the current state, and
 * the answer redraws it all. A level-up goes out as a request through the manager, and its answer
 * redraws the list, or closes the window if it failed. Raising a whole area is a chain of such
 * requests, one relic at a time, whose state is _isLevellingAll and _progress and which ends in
 * endAllLevelUp.
 */
#include "game/relics/list/UILayerAdventureRelicList.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/RelicViews.h"
#include "game/relics/list/PopupAdventureRelicCollect.h"
#include "game/relics/list/PopupAdventureRelicGrind.h"
#include "game/relics/list/PopupAdventureRelicTotalSpec.h"
#include "game/relics/list/RelicRow.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// A cell is 10 higher than a RelicRow, which leaves that much between two rows.
constexpr float topHeight = 150, bottomHeight = 120, rowHeight = 140;

AdventureRelicManager& manager() {
  return *AdventureRelicManager::getInstance();
}

bool sortRelic(const InfoAdventureRelic* a, const InfoAdventureRelic* b) {
  // Grade comes first and the index settles ties: grade 1 with index 7 stands before grade 2 with
  // index 3.
  return std::pair(a->getGrade(), a->getIdx()) < std::pair(b->getGrade(), b->getIdx());
}

TovNode::TovMenuItemSprite* smallButton(const char* name, const std::string& text, float width,
                                        MenuItem::Callback callback) {
  auto* button = ui::wideButton("Assets/ui/adventure/adventure_relic_info_btn_box.png", {width, 51},
                                std::move(callback));
  button->setName(name);
  ui::put(button, ui::label(text, {.size = 20, .color = {90, 230, 180}, .box = {width - 20, 31}}),
          ui::middle(button));
  return button;
}

}  // namespace

UILayerAdventureRelicList::UILayerAdventureRelicList() = default;
UILayerAdventureRelicList::~UILayerAdventureRelicList() = default;

bool UILayerAdventureRelicList::init(Size size) {
  if (!UILayerAdventureParent::init()) return false;
  setContentSize(size);
  // The area comes before the table, so that the relics are there when the table is made.
  setArea(cores::firstArea);
  RefreshManager::getInstance()->addUI(E_REFRESH::ADVENTURE, this);
  uiTable();
  _top = ui::put(this, ui::group({width() - 10, topHeight}), {5, height() - topHeight});
  _bottom = ui::put(this, ui::group({width() - 10, bottomHeight - 10}), {5, 10});
  uiTop();
  uiBottom();
  return true;
}

void UILayerAdventureRelicList::onEnter() {
  UILayerAdventureParent::onEnter();
  manager().requestInfoRelic(PopupLoading::whenAnswered(this, &UILayerAdventureRelicList::callbackInfo));
}

void UILayerAdventureRelicList::onExit() {
  // Ends a running chain, so that its loading popup doesn't stay over the next screen and a late
  // answer is ignored.
  endAllLevelUp();
  UILayerAdventureParent::onExit();
}

void UILayerAdventureRelicList::callbackInfo(bool, int code) {
  if (code != guild::code::success) return closeWithFailure(code);
  refreshUI();
  if (guild::tutorialStep() == guild::step::seeRelics)
    showPopup<PopupAdventureTutorial>(guild::step::seeRelics);
}

void UILayerAdventureRelicList::closeWithFailure(int code) {
  guild::showRelicFailure(code);
  hideWindow();
}

void UILayerAdventureRelicList::refresh(E_REFRESH, const ValueMap& values) {
  // A refresh may carry an inspection code. Its notice then takes the place of the redrawing, and
  // the window closes.
  const std::optional<int> inspection = guild::inspectionCode(values);
  if (!inspection) return refreshUI();
  guild::showInspection(*inspection);
  hideWindow();
}

// --- Drawing ------------------------------------------------------------------------------------

void UILayerAdventureRelicList::setArea(int area) {
  // Nothing is drawn here; the caller has to redraw the tabs and the table.
  _area = area;
  _relics = manager().getListInfoRelicFromArea(area);
  std::sort(_relics.begin(), _relics.end(), sortRelic);
}

void UILayerAdventureRelicList::refreshUI() {
  uiTop();
  uiBottom();
  // The relics are still those that setArea fetched; a redraw neither fetches nor sorts them
  // again.
  _table->reloadInPlace();
}

void UILayerAdventureRelicList::uiTop() {
  _top->removeAll();
  auto* menu = ui::addMenu(_top);
  if (!guild::isInTutorial())
    ui::put(menu, smallButton("TOTAL", "TOTAL", 90, [this](Ref*) { onClickRelicTotalSpec(); }),
            {30, topHeight - 10}, {0, 1});
  auto* levelAll = smallButton("LEVEL_ALL", ui::text("t_ui_advt_relic_levelup_all_bt"), 140,
                               [this](Ref*) { onClickAllLevelUp(); });
  ui::put(menu, levelAll, {_top->width() - 30, topHeight - 10}, {1, 1});
  ui::setUsable(levelAll, manager().isRelicReddotConditionFromArea(_area));
  for (int area = cores::firstArea; area <= cores::lastArea; ++area) uiAreaTab(menu, area);
}

void UILayerAdventureRelicList::uiAreaTab(Node* menu, int area) {
  const bool isChosen = area == _area;
  // A quarter of the width, less a gap of 10. A top 710 wide gives tabs of 160, the first at 19
  // and the next at 189.
  const Size size((_top->width() - 30) / 4 - 10, 67);
  auto* tab = relicViews::tab(size, isChosen, [this, area] { onClickTab(area); });
  tab->setName("AREA_" + std::to_string(area));
  const float first = _top->width() / 2 - 2 * size.width - 16;
  ui::put(menu, tab, {first + (area - cores::firstArea) * (size.width + 10), 10}, {0, 0});

  Sprite* core =
      ui::put(tab, Sprite::create(relicViews::corePicture(area, isChosen)), {14, size.height / 2}, {0, 0.5f});
  core->setScale(0.75f);
  // The box reflects the scale, so the scale has to be set before the caption's start is measured.
  const float left = core->boundingBox().right() + 5;
  const ui::Look look{.size = 25,
                      .color = isChosen ? Rgb::white : ui::dimText,
                      .box = {size.width - left - 6, size.height - 10},
                      .horizontal = Align::start,
                      .wraps = false};
  ui::put(tab, ui::label(ui::text(TovUtils::format("t_ui_advt_relic_list_bt_%d", area)), look),
          {left, size.height / 2}, {0, 0.5f});
  if (manager().isRelicReddotConditionFromArea(area))
    addReddot(tab, {10, size.height - 10}, {0.5f, 0.5f}, true);
}

void UILayerAdventureRelicList::uiTable() {
  // The three parts share the height: of 1000, the top takes 150, the bottom 120 and the box the
  // 730 between them. The table is set 5 inside the box on each side.
  const Size size(width() - 30, height() - topHeight - bottomHeight);
  const Vec2 top(width() / 2, height() - topHeight);
  ui::put(this, NineSlice::create("Assets/ui_common/box_item.png", {}, size), top, {0.5f, 1});
  _table = relicViews::addTable(this, this, {size.width - 10, size.height - 10}, {top.x, top.y - 5});
}

Size UILayerAdventureRelicList::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* UILayerAdventureRelicList::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  const InfoAdventureRelic* relic = _relics.at(index);
  if (!relic) return cell;
  // The actions hold the index, not the pointer, and the handlers look the relic up again when
  // clicked.
  const int idx = relic->getIdx();
  const RelicRow::Actions actions{.levelUp = [this, idx] { onClickLevelup(idx); },
                                  .grind = [this, idx] { onClickGrind(idx); }};
  ui::put(cell, RelicRow::create(*relic, table->width() - 10, actions), {table->width() / 2, rowHeight / 2});
  return cell;
}

void UILayerAdventureRelicList::uiBottom() {
  constexpr Size buttonSize{226, 70};
  _bottom->removeAll();
  NineSlice* bar = NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {_bottom->width() - 10, 70});
  ui::put(_bottom, bar, ui::middle(_bottom));
  const float middle = bar->height() / 2;
  Sprite* book = ui::put(bar, Sprite::create("Assets/ui/tamrindex/icon_book.png"), {10, middle}, {0, 0.5f});
  ui::fit(book, 56);
  // Measured after the fit, which changes the book's size. In a bar 700 wide, a text starting at
  // 76 gets 388 and ends at 464, 10 before the button.
  const float left = book->boundingBox().right() + 10;
  ui::put(bar,
          relicViews::collectionBonus(ui::text("t_ui_advt_collection_bonus_1"), 26,
                                      {bar->width() - buttonSize.width - left - 10, 60}, Align::start),
          {left, middle}, {0, 0.5f});

  auto* button = ui::wideButton(
      "Assets/ui_common/btn_2_4_on.png", buttonSize, ui::text("t_ui_advt_info_title_9"),
      [this](Ref*) { onClickCollection(); }, 26);
  button->setName("COLLECTIONS");
  ui::put(ui::addMenu(bar), button, {bar->width(), middle}, {1, 0.5f});
  // The condition is handed over as a function, so that the dot can change without a redraw of the
  // bar.
  addCheckedReddot(button, {10, buttonSize.height - 10}, {0.5f, 0.5f}, relicViews::reddotSeconds,
                   [] { return manager().isRelicCollectReddotCondition(); });
}

// --- Buttons ------------------------------------------------------------------------------------

void UILayerAdventureRelicList::onClickTab(int area) {
  setArea(area);
  uiTop();
  // Another area means another list, so the table is loaded anew instead of in place. The bottom
  // stays as it is, since nothing in it depends on the area.
  _table->reload();
}

void UILayerAdventureRelicList::onClickCollection() {
  auto* popup = PopupAdventureRelicCollect::create();
  popup->setCallbackRefresh(whileAlive(this, [this] { refreshUI(); }));
  popup->show();
}

void UILayerAdventureRelicList::onClickRelicTotalSpec() {
  if (guild::tutorialStep() >= AdventureManager::tutorialFinished) showPopup<PopupAdventureRelicTotalSpec>();
}

void UILayerAdventureRelicList::onClickGrind(int idx) {
  const InfoAdventureRelic* relic = manager().getInfoRelic(idx);
  if (!relic) return;
  // The popup needs at least one copy, as its amount would otherwise start at 0.
  if (relic->getCount() < 1) {
    guild::showNotice("t_ui_advt_relic_grind_msg_2");
    return;
  }
  auto* popup = PopupAdventureRelicGrind::create(idx);
  popup->setCallbackRefresh(whileAlive(this, [this] { refreshUI(); }));
  popup->show();
}

void UILayerAdventureRelicList::onClickLevelup(int idx) {
  const InfoAdventureRelic* relic = manager().getInfoRelic(idx);
  // The row shows the relic as it was when drawn, so the conditions are checked again here. Too
  // few copies get a toast, the other cases no reply.
  if (!relic || !relic->isActive() || relic->getCurrentLv() >= manager().getRelicMaxLv()) return;
  if (relic->getCount() < manager().getRelicLevelUpPrice(idx, 1)) {
    const Vec2 place = _top->toWorld({_top->width() / 2, 100});
    return PopupToast::showImmediately(ui::text("t_ui_advt_relic_toast_1"), place.x, place.y);
  }
  manager().requestRelicLevelUp(
      PopupLoading::whenAnswered(this, [this, idx](bool, int code) { callbackLevelUP(idx, code); }), idx, 1);
}

void UILayerAdventureRelicList::callbackLevelUP(int idx, int code) {
  if (code != guild::code::success) return closeWithFailure(code);
  InfoAdventureRelic* relic = manager().getInfoRelic(idx);
  if (!relic) return;
  SoundManager::SoundEffectStart("Sound/relic_level.mp3");
  // Redrawn at once, so that the new level stands behind the popup, and again when that is closed.
  refreshUI();
  auto* popup = PopupAdventureUpgradeComplete::create(relic);
  popup->setCallbackHide(whileAlive(this, [this] { refreshUI(); }));
  popup->setIsTutorial(guild::tutorialStep() <= guild::step::upgradeOffice);
  popup->show();
}

// --- All relics of the area ---------------------------------------------------------------------

void UILayerAdventureRelicList::onClickAllLevelUp() {
  guild::offer(ui::text("t_ui_advt_relic_levelup_all_notice_1"), "t_ui_confirm",
               whileAlive(this, [this] { startAllLevelUp(); }));
}

void UILayerAdventureRelicList::startAllLevelUp() {
  // The question may be answered after the window has left the screen, or while a chain is
  // running; a second chain would share _progress with the first.
  if (_isLevellingAll || !isRunning()) return;
  _isLevellingAll = true;
  _progress = 0;
  PopupLoadingSequentialUpgrade::setTextKey("t_ui_advt_relic_levelup_all_bt");
  PopupLoadingSequentialUpgrade::show();
  requestAllLevelUp();
}

void UILayerAdventureRelicList::requestAllLevelUp() {
  // _progress is an index into _relics, so that list must not change during a chain. Relics that
  // are inactive or can't rise are passed over without a request. Say the first of three can gain
  // 3 levels and the others none: it is asked for 3, the answer leaves _progress at 0, and the
  // next call finds no levels left, passes all three and ends the chain.
  for (; _progress < _relics.size(); ++_progress) {
    const RefPtr<InfoAdventureRelic> relic = _relics[_progress];
    const int levels = manager().getRelicLevelupMax(relic->getIdx());
    if (!relic->isActive() || levels < 1) continue;

    PopupLoadingSequentialUpgrade::setTextKey(relicViews::nameKey(relic->getIdx()));
    PopupLoadingSequentialUpgrade::setClosingRemark(ui::text("t_ui_advt_relic_levelup_doing"));
    PopupLoadingSequentialUpgrade::setCurrentIdx(static_cast<int>(_progress) + 1);
    // The RefPtr keeps the relic until the answer. The old level is copied because the comparison
    // is with the same object, which must have its new level by the time this runs.
    const auto answered = [this, relic, before = relic->getCurrentLv()](bool succeeded, int) {
      callbackAllLevelUp(succeeded, relic->getCurrentLv() > before);
    };
    return manager().requestRelicLevelUp(whileAlive(this, answered), relic->getIdx(), levels);
  }
  endAllLevelUp();
  refreshUI();
}

void UILayerAdventureRelicList::callbackAllLevelUp(bool succeeded, bool hasRisen) {
  // An answer that comes after the chain has ended, for instance through onExit, is dropped.
  if (!_isLevellingAll) return;
  if (!succeeded) {
    endAllLevelUp();
    guild::showNotice("t_ui_error_30");
    return refreshUI();
  }
  // A relic that the server left as it was would be asked for again and again.
  if (!hasRisen) ++_progress;
  if (hasRisen) SoundManager::SoundEffectStart("Sound/relic_level.mp3");
  // The next request starts from an action, not inside this answer, so that the calls don't nest,
  // however many relics there are.
  run(action::sequence(action::wait(0.01f), action::call([this] { requestAllLevelUp(); })));
}

void UILayerAdventureRelicList::endAllLevelUp() {
  // The exchange clears the flag and tells whether it was set, so the popup is hidden once for a
  // chain, and a call without one does nothing.
  if (std::exchange(_isLevellingAll, false)) PopupLoadingSequentialUpgrade::hide();
}
