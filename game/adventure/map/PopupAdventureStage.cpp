/*
 * Shows the stages of one area under a row of area tabs, each stage with a button that fits its
 * state. The area on show is shared state: tabs, row count and cells are all drawn from it, so a
 * change of tab sets it first and then redraws. Sending a party ends in callbackRunning, which
 * reports the result, tells the opener and closes the popup on success and failure alike. A locked
 * stage leads to the office's map upgrade instead, after which the popup redraws and informs its
 * opener.
 */
#include "game/adventure/map/PopupAdventureStage.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/parties/PartyHints.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float layerWidth = 740, tabsHeight = 70, rowHeight = 170;

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

// Being closed is not enough: a stage with a party on its way or back is not drawn as locked.
bool isLocked(const InfoAdventureStage& stage) {
  return !stage.isOpen() && !stage.isRunning() && !stage.isComplete();
}

std::string tabPicture(const InfoAdventureMap& area, int number, bool isShown) {
  // A closed area gets the lock whether shown or not. Otherwise the number and the state form the
  // file name: number 2 on show gives adventure_no2_1.png.
  if (!area.isOpen()) return "Assets/ui_common/tap_lock.png";
  return TovUtils::format("Assets/ui/adventure/adventure_no%d_%d.png", number, isShown ? 1 : 2);
}

}  // namespace

PopupAdventureStage::PopupAdventureStage() = default;
PopupAdventureStage::~PopupAdventureStage() = default;

bool PopupAdventureStage::init(int adventureID, int area, bool isFriend) {
  _area = manager().getInfoMap(area);
  // An unknown area fails here, so the later code can use _area without checking it.
  if (!_area || !initFrame({750, 1030}, ui::text("t_ui_advt_worldmap_title_1"))) return false;
  _adventureID = adventureID;
  _isFriend = isFriend;

  const float tableTop = _frame->height() - titleStripHeight - tabsHeight;
  _tabs = ui::put(_frame, ui::group({layerWidth, tabsHeight}), {5, tableTop});
  uiTop();
  Node* list = ui::put(_frame, ui::group({layerWidth, tableTop - 8 - 16}), {5, 16});
  _table = slot::addTable(list, this, list->contentSize());
  // Registered after the tabs and the table exist, because refresh redraws both.
  RefreshManager::getInstance()->addUI(E_REFRESH::ADVENTURE, this);
  return true;
}

void PopupAdventureStage::refresh(E_REFRESH topic, const ValueMap& values) {
  GuildPopup::refresh(topic, values);
  // A party has come back.
  if (topic == E_REFRESH::ADVENTURE) redraw();
}

void PopupAdventureStage::redraw() {
  uiTop();
  _table->reloadInPlace();
}

void PopupAdventureStage::offerBetterMap(Node* screen, int level, std::function<void()> onUpgrade) {
  constexpr int officeMap = 1;
  guild::offerFurniture(screen, ui::text("t_ui_advt_worldmap_error_title_2", level), officeMap,
                        std::move(onUpgrade));
}

int PopupAdventureStage::firstStage() const {
  // The result serves twice: as the lowest stage number that is counted, and as the offset from a
  // row's index to its stage number.
  return _area->getIdx() == 1 && guild::tutorialStep() == guild::step::sendParty ? 0 : 1;
}

double PopupAdventureStage::timeDecrease() const {
  // _adventureID is a party's number in the first case and a friend's user number in the second. A
  // friend who is no longer found gives 0, so times are shown unshortened.
  if (!_isFriend) return manager().getEffectDecreseTime(_adventureID, true);
  const InfoAdventureFriend* other = manager().getInfoFriendFromUserIdx(_adventureID);
  return other ? other->getAbilityEffect(guildProperty::timeOfParty) : 0;
}

// --- Tabs and rows ----------------------------------------------------------------------------------

void PopupAdventureStage::uiTop() {
  _tabs->removeAll();
  const auto& areas = manager().getListMap();
  for (int i = 0; i < std::ssize(areas); ++i) {
    // The tabs share 730 units. With 5 areas the pitch is 146, each tab is 141 wide, and the first
    // two centres lie at 78 and 224.
    const float pitch = (layerWidth - 10) / areas.size();
    const int idx = areas[i]->getIdx();
    const bool isShown = idx == _area->getIdx();
    Button* tab =
        slot::button(isShown ? "Assets/ui_common/btn_tap_on.png" : "Assets/ui_common/btn_tap_off.png",
                     [this, idx] { onClickTab(idx); }, {pitch - 5, 64});
    tab->setName("AREA_TAB_" + std::to_string(idx));
    ui::put(_tabs, tab, {5 + pitch * (i + 0.5f), 0}, {0.5f, 0});
    ui::put(tab, Sprite::create(tabPicture(*areas[i], i + 1, isShown)), ui::middle(tab));
  }
}

int PopupAdventureStage::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(std::ranges::count_if(
      _area->getListStage(),
      [this](const InfoAdventureStage* stage) { return stage->getIdx() >= firstStage(); }));
}

Size PopupAdventureStage::tableCellSizeForIndex(TableView*, int) {
  return {layerWidth, rowHeight};
}

TableViewCell* PopupAdventureStage::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize({layerWidth, rowHeight});
  // Row 0 is stage 1, or stage 0 while the tutorial lists it. This relies on stage numbers without
  // gaps; a number that is not found leaves its cell empty.
  const InfoAdventureStage* stage = _area->getStage(firstStage() + index);
  if (!stage) return cell;

  Sprite* view = ui::put(cell, slot::stageView(*stage), ui::middle(cell));
  if (isLocked(*stage)) view->setColor({128, 128, 128});
  ui::put(cell, slot::namePlate(slot::nameOf(*stage)), {28, rowHeight - 13});
  ui::put(cell, slot::yield(stage->getListReward(), stage->getExp(), layerWidth - 300, isLocked(*stage)),
          {34, 17});
  ui::put(cell, makeButton(*stage), {layerWidth - 40, rowHeight / 2}, {1, 0.5f})
      ->setName("STAGE_" + std::to_string(stage->getIdx()));
  return cell;
}

Button* PopupAdventureStage::makeButton(const InfoAdventureStage& stage) {
  const double decrease = timeDecrease();
  Button* button = nullptr;
  // The order of the cases matters. A running stage whose time is up must be caught here, before
  // the countdown case, and differs from a complete one only in the reason its toast gives.
  if (stage.isComplete() || (stage.isRunning() && slot::hasEnded(stage))) {
    const char* reason =
        stage.isComplete() ? "t_ui_advt_worldmap_error_title_3" : "t_ui_advt_worldmap_error_title_4";
    button = slot::button(slot::idlePicture, [this, reason] { guild::showToast(ui::text(reason), _frame); });
    slot::addCaption(button, "t_ui_advt_launch_reward_bt");
  } else if (stage.isRunning()) {
    button = slot::button(slot::idlePicture);
    slot::addCaption(button, "t_ui_advt_launch_ing_bt", slot::countdown(stage, decrease > 0));
  } else if (stage.isOpen()) {
    button = slot::button(slot::sendPicture, [this, idx = stage.getIdx()] { onClickRunning(idx); });
    // The decrease is a percentage: 3600 seconds with 25 become 2700. The cast drops any fraction
    // of a second.
    const int seconds = static_cast<int>(stage.getTime() - stage.getTime() * decrease * 0.01);
    slot::addCaption(button, "t_ui_advt_launch_ready_bt", slot::duration(seconds, decrease > 0));
  } else {
    const int level = stage.getRequireLv();
    button = slot::button(slot::idlePicture,
                          [this, level] { offerBetterMap(this, level, [this] { callbackRefresh(); }); });
    ui::put(button, Sprite::create(slot::lockPicture), ui::middle(button) + Vec2(0, 20));
    ui::put(button, ui::label(TovUtils::format("Lv.%d", level)), ui::middle(button) - Vec2(0, 26));
  }
  return button;
}

// --- Presses ----------------------------------------------------------------------------------------

void PopupAdventureStage::onClickTab(int area) {
  InfoAdventureMap* record = manager().getInfoMap(area);
  // A press on a closed area's tab does nothing, and the present area stays on show.
  if (!record || !record->isOpen()) return;
  // Must come before the two redraws, which read the shown area from here.
  _area = record;
  uiTop();
  _table->reload();
}

void PopupAdventureStage::onClickRunning(int stageIdx) {
  const InfoAdventureStage* stage = manager().getInfoStage(_area->getIdx(), stageIdx);
  auto done = PopupLoading::whenAnswered(this, &PopupAdventureStage::callbackRunning);
  // For the guild's own party _adventureID is already the party's number. For a friend it only
  // finds the record, which then supplies the party, user and platform for the request.
  if (!_isFriend)
    return manager().requestAdventureRunning(done, stage, _adventureID, AdventureManager::noFriend, "");
  const InfoAdventureFriend* other = manager().getInfoFriendFromUserIdx(_adventureID);
  // Without the friend's record there is nothing to request, so the callback is called directly
  // with a failure and code 0.
  if (!other) return done(false, 0);
  manager().requestAdventureRunning(done, stage, other->getPartyIdx(), other->getUseridx(),
                                    other->getPlatform());
}

// The code alone decides between success and failure; the flag is ignored.
void PopupAdventureStage::callbackRunning(bool, int code) {
  if (guild::isDone(code)) {
    // The tutorial step moves on before the change is announced, so that whoever reacts to the
    // announcement finds the new step.
    if (guild::tutorialStep() == guild::step::sendParty)
      manager().setTutorialStep(guild::step::claimReward, true);
    guild::announceChange();
  } else {
    guild::showFailure(code, "t_ui_advt_error_4");
    guild::announceInspection(code);
    // The party may have left all the same, and would be refused from now on.
    manager().requestInfo([](bool, int) { guild::announceChange(); });
  }
  // The callback is taken out of the member before it runs, so it cannot run a second time if it
  // leads back here.
  if (const auto onHide = std::exchange(_onHide, nullptr)) onHide();
  hide();
}

void PopupAdventureStage::callbackRefresh() {
  // The stages are redrawn here first, then the opener gets its turn to redraw.
  redraw();
  if (_onRefresh) _onRefresh();
}

void PopupAdventureStage::onClickClose() {
  // The press is ignored while guild::mustSendParty() holds.
  if (!guild::mustSendParty()) hide();
}
