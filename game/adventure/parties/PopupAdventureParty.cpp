/*
 * Builds the popup for one party and draws its crew half. init picks the party and its first
 * member, initUI lays out the two boxes once and keeps the layers whose content changes, and
 * redraw refills those from _party and _member. Presses change these two first and then draw: a
 * tab or an upgrade redraws both halves, a press on a crew member the crew layer alone. Closing
 * waits for a save if a draw has succeeded in the meantime.
 */
#include "game/adventure/parties/PopupAdventureParty.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureMemberUpgrade.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/parties/PartyHints.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/adventure/screens/UpgradeLooks.h"
#include "game/core/RefreshManager.h"
#include "game/save/DataManager.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float boxWidth = 750, upperHeight = 480, lowerHeight = 850, layerWidth = 740;
constexpr int partyCount = 3, firstMember = 1, beds = 2;

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

NineSlice* addBox(Node* popup, float bottom, float height) {
  auto* box =
      NineSlice::create("Assets/ui_common/popup_mini_scale.png", {70, 110, 10, 10}, {boxWidth, height});
  return ui::put(popup, box, {popup->width() / 2, bottom}, {0.5f, 0});
}

Vec2 titlePlace(const Node* box) {
  return {box->width() / 2, box->height() - GuildPopup::titleStripHeight / 2};
}

CText* addTitleTo(Node* box, const std::string& title) {
  return ui::put(box, ui::label(title, {.size = 28, .color = ui::gold}), titlePlace(box));
}

Node* addLayer(Node* box, float bottom, float height) {
  return ui::put(box, ui::group({layerWidth, height}), {(boxWidth - layerWidth) / 2, bottom});
}

}  // namespace

// Both are defined here because the header only forward-declares the types that _party and _member
// hold.
PopupAdventureParty::PopupAdventureParty() = default;
PopupAdventureParty::~PopupAdventureParty() = default;

// The range is checked before the table is read at number - 1: 3 gives the last numeral, 0 and 4
// give an empty text. uiPresets relies on that for presets beyond the third.
std::string PopupAdventureParty::numeralOf(int number) {
  constexpr const char* numerals[] = {"Ⅰ", "Ⅱ", "Ⅲ"};
  return number >= 1 && number <= std::ssize(numerals) ? numerals[number - 1] : "";
}

bool PopupAdventureParty::init(int partyIdx) {
  // The lookup comes first, so a number without a party fails before the popup is set up. choose
  // has to precede initUI, whose drawing reads _party unchecked.
  InfoAdventureParty* party = manager().getInfoParty(partyIdx);
  if (!party || !GuildPopup::init(DelegatePopupType::FRAMELESS)) return false;
  choose(party);
  initUI();
  // This comes after initUI, so the tutorial's popup opens when the crew is already drawn.
  if (guild::tutorialStep() == guild::step::meetCrew)
    showPopup<PopupAdventureTutorial>(guild::step::meetCrew);
  return true;
}

void PopupAdventureParty::choose(InfoAdventureParty* party) {
  _party = party;
  // Every change of party goes back to the first member, so _member can't be left over from the
  // party before. If this gives null, uiTop leaves out the member's details.
  _member = party->getMember(firstMember);
}

void PopupAdventureParty::initUI() {
  constexpr float headerHeight = 170, drawHeight = 270;
  // On a low screen the list of abilities gives way.
  Node* lower = addBox(this, 0, std::min(lowerHeight, height() - upperHeight));
  Node* upper = addBox(this, lower->height(), upperHeight);

  addTitleTo(upper, ui::text("t_ui_advt_crew_title_1"));
  putCloseButton(upper, {boxWidth - 52, titlePlace(upper).y})->setCallback([this](Ref*) { onClickClose(); });
  _crewLayer = addLayer(upper, 0, upperHeight - titleStripHeight);

  _abilityTitle = addTitleTo(lower, "");
  _abilityTitle->setName("TITLE");
  // Counted from the bottom of the lower box: the draw area, the table, the header, the title. In
  // a popup 1200 high the lower box gets 720 instead of 850, and the missing 130 come off the
  // table alone.
  const float tableTop = lower->height() - titleStripHeight - headerHeight;
  _headerLayer = addLayer(lower, tableTop, headerHeight);
  Node* tableLayer = addLayer(lower, drawHeight, tableTop - drawHeight);
  _table = slot::addTable(tableLayer, this, {layerWidth, tableLayer->height() - 5});
  _drawLayer = addLayer(lower, 0, drawHeight);
  // The first drawing has to wait until the title, the layers and the table exist, since redraw
  // uses them unchecked.
  redraw();
}

void PopupAdventureParty::redraw() {
  uiTop();
  uiMiddle();
  _table->reload();
  uiBottom();
}

// --- The crew ---------------------------------------------------------------------------------------

void PopupAdventureParty::uiTop() {
  _abilityTitle->setString(ui::text("t_ui_advt_party_ability_title_3", numeralOf(_party->getIdx())));
  // Without this the tabs and buttons of the drawing before would stay under the new ones.
  _crewLayer->removeAll();
  uiTabs();
  Node* strip =
      ui::put(_crewLayer, NineSlice::create("Assets/ui_common/box_item.png", {}, {layerWidth - 12, 320}),
              {layerWidth / 2, 15}, {0.5f, 0});
  ui::put(strip, ui::pixelArt("Assets/ui/adventure/adventure_crew_bg_01.png", 4), ui::middle(strip));
  uiMembers(strip);
  if (_member) uiMemberInfo(strip);
}

void PopupAdventureParty::uiTabs() {
  constexpr float pitch = layerWidth / partyCount;
  for (int idx = 1; idx <= partyCount; ++idx) {
    const bool isShown = idx == _party->getIdx();
    Button* tab =
        slot::button(isShown ? "Assets/ui_common/btn_tap_on.png" : "Assets/ui_common/btn_tap_off.png",
                     [this, idx] { onClickTab(idx); }, {pitch - 10, 60});
    tab->setName("TAB_" + std::to_string(idx));
    // Each tab's middle lies half a pitch into its share of the width: with a pitch of about 246.7
    // they stand at 123.3, 370 and 616.7.
    ui::put(_crewLayer, tab, {pitch * (idx - 0.5f), _crewLayer->height() - 38});
    const std::string caption = ui::text("t_ui_advt_crew_title_1") + " " + numeralOf(idx);
    ui::put(tab, ui::label(caption, {.size = 25, .color = isShown ? Rgb::white : ui::dimText}),
            ui::middle(tab));

    const InfoAdventureParty* party = manager().getInfoParty(idx);
    // A party that the manager doesn't have gets the lock too, not only one that isn't open.
    if (party && party->isOpen()) continue;
    ui::fit(ui::put(tab, Sprite::create("Assets/ui_common/tap_lock.png"), {34, tab->height() / 2}), 40);
  }
}

void PopupAdventureParty::uiMembers(Node* strip) {
  constexpr float pitch = 146;
  const auto& crew = _party->getListMemeber();
  // Centres the row. In a strip 728 wide, five members start at 72 and end at 656, which leaves 72
  // on the right as well. 1.0f makes the subtraction a float one, so an empty crew can't wrap
  // around below zero.
  float x = (strip->width() - pitch * (crew.size() - 1.0f)) / 2;
  for (const InfoAdventureMember* member : crew) {
    // A locked member's button leads to the furniture offer, so a press can't make that member the
    // chosen one.
    Button* button = member->isOpen() ? slot::button("Assets/ui/adventure/btn_crew_icon_slot1_1.png",
                                                     [this, idx = member->getIdx()] { onClickMember(idx); })
                                      : slot::button("Assets/ui/pet/btn_pet_icon_slot2_1.png",
                                                     [this] { onClickFurnitureUpgrade(); });
    button->setName("MEMBER_" + std::to_string(member->getIdx()));
    ui::put(strip, button, {x, 232});
    x += pitch;
    if (member->isOpen())
      ui::put(button, ui::pixelArt(upgradeLooks::subjectOf(*member).picture, 2), ui::middle(button));
    // From here on it's the chosen member alone: its frame fades out and in again, half a second
    // each way.
    if (member != _member) continue;
    ui::put(button, Sprite::create("Assets/ui/pet/btn_pet_icon_slot1_2.png"), ui::middle(button))
        ->run(action::forever(action::sequence(action::fadeOut(0.5f), action::fadeIn(0.5f))));
  }
}

void PopupAdventureParty::uiMemberInfo(Node* strip) {
  Node* box =
      ui::put(strip, NineSlice::create("Assets/ui_common/base_box_1_12.png", {}, {strip->width() - 24, 132}),
              {strip->width() / 2, 14}, {0.5f, 0});
  // The text's width leaves room for the button. In a box 704 wide the lines run from 18 to 532,
  // and the button, 150 wide, begins at 546.
  const auto addLine = [box](const std::string& text, float size, Rgb color, float y) {
    const ui::Look look{
        .size = size, .color = color, .box = {box->width() - 190, 40}, .horizontal = Align::start};
    ui::put(box, ui::label(text, look), {18, y}, {0, 0.5f});
  };
  const upgradeLooks::Subject member = upgradeLooks::subjectOf(*_member);
  addLine(ui::text("t_ui_advt_party_ability_title_1", manager().getPartyLevel(_party->getIdx())), 24,
          Rgb::white, 104);
  addLine(member.name + " Lv. " + std::to_string(member.level), 27, ui::gold, 67);
  addLine(member.effectText(), 22, Rgb::white, 30);

  // At the highest level the three lines stay but there is no button, so onClickUpgrade can't be
  // reached.
  if (member.level >= _member->getMaxLv()) return;
  Button* button = slot::button(upgradeLooks::buttonPicture(isUpgradeCondition()),
                                [this] { onClickUpgrade(); }, {150, 116});
  button->setName("LEVEL_UP");
  slot::addCaption(button, "t_ui_advt_level_up");
  ui::put(box, button, {box->width() - 8, box->height() / 2}, {1, 0.5f});
}

// Needs a chosen member. uiMemberInfo, which calls it, is run by uiTop only when there is one.
bool PopupAdventureParty::isUpgradeCondition() const {
  return upgradeLooks::canUpgrade(*_member);
}

// --- Presses ----------------------------------------------------------------------------------------

void PopupAdventureParty::onClickTab(int partyIdx) {
  InfoAdventureParty* party = manager().getInfoParty(partyIdx);
  if (!party) return;
  // A locked party is never chosen: _party stays as it is, and the player is offered the beds
  // instead.
  if (!party->isOpen()) return onClickFurnitureUpgrade();
  choose(party);
  redraw();
}

void PopupAdventureParty::onClickMember(int memberIdx) {
  _member = _party->getMember(memberIdx);
  // The abilities belong to the party and not to the member, so the lower box needs no redraw.
  uiTop();
}

void PopupAdventureParty::onClickUpgrade() {
  auto* popup = PopupAdventureMemberUpgrade::create(_party->getIdx(), _member->getIdx());
  if (!popup) return;
  // The abilities grow with the party's level.
  popup->setCallbackUpgrade(whileAlive(this, [this] { redraw(); }));
  popup->show();
}

void PopupAdventureParty::onClickFurnitureUpgrade() {
  guild::offerFurniture(this, ui::text("t_ui_advt_party_error_title_1"), beds,
                        [this] { callbackFurnitureUpgrade(); });
}

// The locks on tabs and members are read again in redraw, so those that the upgrade opened lose
// theirs.
void PopupAdventureParty::callbackFurnitureUpgrade() {
  redraw();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
}

// _onClose runs at once, before any save. With no successful draw the popup hides right away;
// otherwise it stays until the save is answered and then hides whatever the answer, so a failed
// save doesn't hold the player here.
void PopupAdventureParty::onClickClose() {
  if (_onClose) _onClose();
  if (_drawCount == 0) return hide();
  DataManager::getInstance()->requestSave(PopupLoading::whenAnswered(this, [this](bool) { hide(); }));
}
