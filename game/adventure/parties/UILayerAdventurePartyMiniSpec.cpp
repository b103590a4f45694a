/*
 * Builds the summary of one party from the top down, with positions measured from the layer's own
 * size. refreshUI removes everything and draws it again, either as a friend's summary (camp and
 * table) or as that of an own party (camp, tickets, box of areas, table). Both take their numbers
 * through effectOf, which picks the source by _isFriend. The id and the flags therefore have to be
 * set before the first drawing, and a change to them shows only after the next refreshUI.
 */
#include "game/adventure/parties/UILayerAdventurePartyMiniSpec.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/parties/PopupAdventureParty.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/items/E_ITEMS.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

namespace {

namespace effect = guildProperty;

// Heights of the blocks, counted down from the top edge. For an own party the table starts 176 +
// 80 + 10 = 266 below it, and its five lines of 32 reach down to 426.
constexpr float topHeight = 176, middleHeight = 80, lineHeight = 32, margin = 22;
// An effect that the party doesn't have.
constexpr Rgb lacking{120, 128, 148};

const std::vector<E_ADVENTURE_PROPERTY_TYPE> ownEffects = {
    effect::timeOfParty, effect::experience, effect::minerals, effect::points, effect::extraCount};
const std::vector<E_ADVENTURE_PROPERTY_TYPE> friendsEffects = {effect::timeOfParty, effect::friendCores,
                                                               effect::minerals};
// The order decides the place in the box: the first two form the upper row, the last two the lower
// one.
const std::vector<E_ADVENTURE_PROPERTY_TYPE> areaEffects = {effect::areas1And4, effect::areas3And5,
                                                            effect::areas2And6, effect::area7};

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

CText* effectLine(E_ADVENTURE_PROPERTY_TYPE type, double value, float width) {
  // The number of the property is part of the text's key, so a new property in one of the lists
  // above needs a text of its own: 7 would look up "t_ui_advt_property_type_reduction_7".
  const std::string name = ui::text("t_ui_advt_property_type_reduction_" + std::to_string(type));
  // An effect of 0 keeps its line and is only dimmed, so the lines stay in the same places for
  // every party.
  return ui::label("- " + name + " " + manager().getPropertyEffectText(type, value),
                   {.color = value > 0 ? Rgb::white : lacking,
                    .box = {width, lineHeight + 4},
                    .horizontal = Align::start,
                    .wraps = false});
}

}  // namespace

bool UILayerAdventurePartyMiniSpec::init(Size size) {
  if (!UILayerAdventureParent::init()) return false;
  // The size has to be set before refreshUI, since all positions are worked out from width() and
  // height().
  setContentSize(size);
  return true;
}

void UILayerAdventurePartyMiniSpec::refreshUI() {
  removeAll();
  if (_isFriend) return uiFriend();
  uiTop();
  uiMiddle();
  uiTable(ownEffects, height() - topHeight - middleHeight - 10);
}

void UILayerAdventurePartyMiniSpec::uiFriend() {
  const InfoAdventureFriend* other = manager().getInfoFriendFromUserIdx(_adventureID);
  // Leaving here also protects effectOf, which uses the friend without a check for null. The layer
  // then stays empty.
  if (!other) return;
  addCamp(slot::campView(*other), slot::namePlate(*other));
  uiTable(friendsEffects, height() - topHeight);
}

void UILayerAdventurePartyMiniSpec::uiTop() {
  const InfoAdventureParty* party = manager().getInfoParty(_adventureID);
  // Without a party only the camp and the tickets are left out; refreshUI goes on to the box and
  // the table.
  if (!party) return;
  Button* plate = slot::partyPlate(*party, slot::nameOf(*party));
  plate->setName("PARTY_PLATE");
  plate->setPressZoom(0.03f);
  plate->onClick([this](Ref*) { onClickParty(); });
  addCamp(slot::campView(*party), plate);

  // The sky behind the count is too bright for it.
  Node* tickets = ui::put(this, NineSlice::create("Assets/ui_common/text_box_s1.png", {}, {120, 48}),
                          {width() - 30, height() - 18}, {1, 1});
  ui::put(tickets, UICurrency::create({E_ITEMS::ADVENTURE_TICKET}, {100, 40}), ui::middle(tickets),
          {0.5f, 0.5f});
}

void UILayerAdventurePartyMiniSpec::addCamp(Node* camp, Node* plate) {
  // The camp goes in first, because the plate is placed by the camp's bounds within this layer,
  // near its upper left corner.
  const Rect picture = ui::put(this, camp, {width() / 2, height() - 10}, {0.5f, 1})->boundingBox();
  ui::put(this, plate, {picture.origin().x + 6, picture.top() - 6});
}

void UILayerAdventurePartyMiniSpec::uiMiddle() {
  const Size size(width() - 2 * margin, middleHeight);
  Node* box = ui::put(this, NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, size),
                      {width() / 2, height() - topHeight}, {0.5f, 1});
  for (int i = 0; i < std::ssize(areaEffects); ++i) {
    // A bonus for all areas is added to each line: 5 for all and 3 for the line's own areas show
    // as 8.
    const double value = effectOf(effect::allAreas) + effectOf(areaEffects[i]);
    // i % 2 picks the column and i < 2 the row, so index 2 lands at the lower left, 17 below the
    // middle.
    ui::put(box, effectLine(areaEffects[i], value, size.width / 2 - 20),
            {12 + i % 2 * size.width / 2, size.height / 2 + (i < 2 ? 17 : -17)}, {0, 0.5f});
  }
}

void UILayerAdventurePartyMiniSpec::uiTable(const std::vector<E_ADVENTURE_PROPERTY_TYPE>& types, float top) {
  for (const E_ADVENTURE_PROPERTY_TYPE type : types) {
    // The anchor puts the upper edge of the line at top. A line's box is 4 higher than the step,
    // so neighbouring boxes overlap by that much.
    ui::put(this, effectLine(type, effectOf(type), width() - 80), {margin + 12, top}, {0, 1});
    top -= lineHeight;
  }
}

// The friend has to be tested first, as _adventureID is then his user number and would name no
// party of the guild. For an own party, the time has its own getter instead of the total effect.
double UILayerAdventurePartyMiniSpec::effectOf(E_ADVENTURE_PROPERTY_TYPE type) const {
  if (_isFriend) return manager().getInfoFriendFromUserIdx(_adventureID)->getAbilityEffect(type);
  if (type == effect::timeOfParty) return manager().getEffectDecreseTime(_adventureID, true);
  return manager().getAdventureTotalEffect(type, _adventureID, true);
}

void UILayerAdventurePartyMiniSpec::onClickParty() {
  const InfoAdventureParty* party = manager().getInfoParty(_adventureID);
  // Does nothing inside a popup, for a party that is missing or not yet open, or before the
  // tutorial has reached the step meetCrew.
  if (_isPopup || !party || !party->isOpen() || guild::tutorialStep() < guild::step::meetCrew) return;
  auto* popup = PopupAdventureParty::create(_adventureID);
  if (!popup) return;
  // The popup can change what is shown here, so it gets a callback that redraws. The lambda holds
  // a bare this, hence whileAlive.
  popup->setCallbackRefresh(whileAlive(this, [this] { refreshUI(); }));
  popup->show();
}
