/*
 * Runs the guild's list of party slots, with a box for friends below it. The table asks for a cell
 * per party, and the party's state decides whether the slot is locked, ready to send, or away on a
 * run. Presses open the world map, the time reduction popup or the party's summary, or ask the
 * server for the reward. Answers and refresh events then redraw the list, or close the window
 * after a failure or an inspection. The first slot's button is also kept for the tutorial, which
 * makes the player press it.
 */
#include "game/adventure/parties/UILayerAdventureGuildBottom.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/map/PopupAdventureWorldMap.h"
#include "game/adventure/parties/PartyHints.h"
#include "game/adventure/parties/PopupAdventureTimeReduction.h"
#include "game/adventure/parties/PopupPartyMiniSpec.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/save/DataManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float slotWidth = 700, slotHeight = 165, friendBoxHeight = 180;
constexpr int ticketsOfRun = 1;

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

bool hasTicket() {
  return manager().getTicket() >= ticketsOfRun;
}

}  // namespace

UILayerAdventureGuildBottom::UILayerAdventureGuildBottom() = default;
UILayerAdventureGuildBottom::~UILayerAdventureGuildBottom() = default;

bool UILayerAdventureGuildBottom::init(Size size) {
  if (!UILayerAdventureParent::init()) return false;
  setContentSize(size);
  RefreshManager::getInstance()->addUI(E_REFRESH::ADVENTURE, this);
  initUi();
  return true;
}

void UILayerAdventureGuildBottom::initUi() {
  ui::put(this, NineSlice::create("Assets/ui_common/box_item.png", {}, contentSize()), ui::middle(this));
  // The friend box takes the lowest 180 and the list the rest, less 10 at the top. The table is
  // then given the list box's full size.
  Node* listBox = ui::put(this, ui::group({slotWidth, height() - friendBoxHeight - 10}),
                          {width() / 2, friendBoxHeight}, {0.5f, 0});
  _friendBox = ui::put(this, ui::group({slotWidth, friendBoxHeight}), {width() / 2, 0}, {0.5f, 0});
  _table = slot::addTable(listBox, this, listBox->contentSize());
  uiBottom();
  // Comes last, when the list that the tutorial talks about has been built.
  if (guild::tutorialStep() == guild::step::sendParty)
    showPopup<PopupAdventureTutorial>(guild::step::sendParty);
}

void UILayerAdventureGuildBottom::refreshUI() {
  uiBottom();
  _table->reloadInPlace();
}

void UILayerAdventureGuildBottom::refresh(E_REFRESH, const ValueMap& values) {
  // A refresh may carry an inspection code. With none, or with one that only announces an
  // inspection, the list is redrawn. Any other code is shown and closes the window.
  const std::optional<int> inspection = guild::inspectionCode(values);
  if (!inspection || *inspection == guild::code::inspectionSoon) return refreshUI();
  guild::showInspection(*inspection);
  hideWindow();
}

void UILayerAdventureGuildBottom::showButtonForceTutorial() {
  // Takes the button out of the member, so that one button is forced once, and holds a reference
  // to it during the call.
  const RefPtr<Button> button = std::exchange(_tutorialButton, nullptr);
  guild::forcePress(button.get(), whileAlive(this, [this](Ref*) {
                      // Party 1 is the one in the first slot, whose button was kept. The step is
                      // checked again at the press, since it may have moved on by then.
                      if (guild::tutorialStep() == guild::step::sendParty) onClickLunch(1);
                    }));
}

// --- Slots ------------------------------------------------------------------------------------------

int UILayerAdventureGuildBottom::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(manager().getListParty().size());
}

Size UILayerAdventureGuildBottom::tableCellSizeForIndex(TableView*, int) {
  return {slotWidth, slotHeight};
}

TableViewCell* UILayerAdventureGuildBottom::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  // Set before anything is added, because the middle of the cell and the action button's place are
  // worked out from its size.
  cell->setContentSize({slotWidth, slotHeight});
  // Rows count from 0 and parties from 1. A number without a party leaves the cell empty.
  const InfoAdventureParty* party = manager().getInfoParty(index + 1);
  if (!party) return cell;

  // Running is asked before open, so a party on a run is never offered for sending.
  Button* button = party->isRunning() ? uiAway(cell, *party)
                   : party->isOpen()  ? uiReady(cell, *party)
                                      : uiLocked(cell, *party);
  button->setName("SLOT_" + std::to_string(party->getIdx()));
  // Replaced whenever the first cell is built again, so that the tutorial gets the button now on
  // screen.
  if (index == 0 && guild::tutorialStep() == guild::step::sendParty) _tutorialButton = button;
  return cell;
}

Button* UILayerAdventureGuildBottom::uiLocked(Node* cell, const InfoAdventureParty& party) {
  ui::put(cell, slot::view("Assets/ui/adventure/adventure_main_list_lock.png"), ui::middle(cell));
  // The plate is put in without addTitle, so pressing a locked party's name opens no summary.
  ui::put(cell, slot::partyPlate(party, slot::nameOf(party)), {8, slotHeight - 10});
  const ui::Look look{.box = {slotWidth * 0.6f, 80}, .horizontal = Align::start};
  ui::put(cell, ui::label(ui::text("t_ui_advt_sendslot_null"), look), {30, 60}, {0, 0.5f});
  Button* button = addActionButton(cell, slot::idlePicture);
  ui::put(button, Sprite::create(slot::lockPicture), ui::middle(button));
  return button;
}

Button* UILayerAdventureGuildBottom::uiReady(Node* cell, const InfoAdventureParty& party) {
  ui::put(cell, slot::campView(party), ui::middle(cell));
  addTitle(cell, party, slot::nameOf(party));
  // In the sending step of the tutorial the button looks ready even without a ticket. The glow
  // further down goes by the ticket alone, and so does the press itself.
  const bool isBright = hasTicket() || guild::tutorialStep() == guild::step::sendParty;
  Button* button = addActionButton(cell, isBright ? slot::sendPicture : slot::idlePicture,
                                   [this, idx = party.getIdx()] { onClickLunch(idx); });
  slot::addCaption(button, "t_ui_advt_launch_ready_bt",
                   ui::amount("Assets/icon/icon_adventure.png", "- " + std::to_string(ticketsOfRun),
                              {.iconSide = 44, .textSize = 26}));
  if (hasTicket()) addGlow(button);
  return button;
}

Button* UILayerAdventureGuildBottom::uiAway(Node* cell, const InfoAdventureParty& party) {
  // The stage is used without a null check, so this is for parties on a run, as tableCellAtIndex
  // chooses them.
  const InfoAdventureStage& stage = *party.getInfoStage();
  const int idx = party.getIdx();
  ui::put(cell, slot::stageView(stage), ui::middle(cell));
  addTitle(cell, party, slot::nameOf(stage));
  // The strip is 420 wide and ends at 435, which leaves room for the action button that starts at
  // 518.
  ui::put(cell, slot::yield(party.getReward(), party.getExp(), slotWidth - 280), {15, 15});

  if (slot::hasEnded(stage)) {
    Button* button = addActionButton(cell, slot::rewardPicture, [this, idx] { onClickReward(idx); });
    markAsReward(button);
    return button;
  }
  Button* button =
      addActionButton(cell, slot::idlePicture, [this, idx, cell] { onClickTimeReduction(idx, cell); });
  const bool isShortened = manager().getEffectDecreseTime(idx, true) > 0;
  // When the countdown is over, slot::hasEnded is true for the stage too, so the next time the
  // slot is drawn it takes the branch above and offers the reward.
  slot::addCaption(button, "t_ui_advt_launch_ing_bt",
                   slot::countdown(stage, isShortened, guild::announceChange));
  return button;
}

void UILayerAdventureGuildBottom::addTitle(Node* cell, const InfoAdventureParty& party,
                                           const std::string& title) {
  // The handler keeps the party's number and not the party, so it doesn't rely on that object
  // outliving the cell.
  ui::put(cell, slot::partyPlate(party, title), {8, slotHeight - 10})->onClick([idx = party.getIdx()](Ref*) {
    showPopup<PopupPartyMiniSpec>(idx);
  });
}

Button* UILayerAdventureGuildBottom::addActionButton(Node* cell, const char* picture,
                                                     std::function<void()> onClick) {
  // A fixed size whatever the picture, so that the buttons line up from slot to slot, 12 from the
  // right edge.
  Button* button = slot::button(picture, std::move(onClick), {170, 136});
  return ui::put(cell, button, {cell->width() - 12, cell->height() / 2}, {1, 0.5f});
}

void UILayerAdventureGuildBottom::addGlow(Button* button) {
  // As large as the button, so it needs the button's final size. It fades out and in again, a
  // second each way, for as long as it stands.
  auto* glow = NineSlice::create("Assets/ui/adventure/adventure_box_on.png", {}, button->contentSize());
  glow->setName("GLOW");
  ui::put(button, glow, ui::middle(button))
      ->run(action::forever(action::sequence(action::fadeOut(1), action::fadeIn(1))));
}

void UILayerAdventureGuildBottom::markAsReward(Button* button) {
  slot::addCaption(button, "t_ui_advt_launch_reward_bt");
  addGlow(button);
  addReddot(button, {10, button->height() - 10}, {0.5f, 0.5f}, true);
}

// --- Presses ----------------------------------------------------------------------------------------

void UILayerAdventureGuildBottom::onClickLunch(int partyIdx) {
  // The tutorial's forced press comes through here as well, so it also needs a ticket to open the
  // map.
  if (hasTicket()) return showPopup<PopupAdventureWorldMap>(partyIdx, false);
  guild::tell(ui::text("t_ui_advt_worldmap_error_title_1"), ui::text("t_ui_advt_worldmap_error_mag_1"));
}

void UILayerAdventureGuildBottom::onClickTimeReduction(int partyIdx, const Node* cell) {
  // Buying time is held back until the tutorial has reached the step where the crew is met.
  if (guild::tutorialStep() < guild::step::meetCrew) return guild::showTutorialFirst(cell);
  auto* popup = PopupAdventureTimeReduction::create(partyIdx);
  popup->setCallbackResult(
      whileAlive(this, [this](bool succeeded, int code) { callbackTimeReduction(succeeded, code); }));
  popup->show();
}

void UILayerAdventureGuildBottom::onClickReward(int partyIdx) {
  // The cell may be older than the list of parties, so the number is looked up again before
  // anything is asked of the server.
  if (!manager().getInfoParty(partyIdx)) return;
  manager().requestAdventureReward(
      PopupLoading::whenAnswered(this, &UILayerAdventureGuildBottom::callbackReward), partyIdx, false);
}

// --- Answers ----------------------------------------------------------------------------------------

void UILayerAdventureGuildBottom::callbackReward(bool, int code) {
  advanceTutorial();
  // The code decides, not the flag. Success is announced instead of redrawing this list directly.
  if (guild::isDone(code)) return guild::announceChange();
  guild::showFailure(code);
  hideWindow();
}

void UILayerAdventureGuildBottom::callbackTimeReduction(bool, int code) {
  advanceTutorial();
  if (guild::isDone(code)) {
    // The list shows the new end time, and the currency display is refreshed because coins were
    // spent.
    refreshUI();
    RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
    return;
  }
  guild::showFailure(code, "t_ui_error_31");
  hideWindow();
}

// Any answer ends the step, so that a refusal can't hold the player in it.
void UILayerAdventureGuildBottom::advanceTutorial() {
  // Both answers call this, and outside the step of claiming a reward it does nothing.
  if (guild::tutorialStep() != guild::step::claimReward) return;
  // The step is set before the save is requested, so that the save can include it. The save's own
  // result is ignored.
  manager().setTutorialStep(guild::step::craftRelics, true);
  DataManager::getInstance()->requestSave(PopupLoading::whenAnswered(this, [](bool) {}));
}
