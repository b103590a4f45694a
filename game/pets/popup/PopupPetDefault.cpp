/*
 * Builds a popup around one chosen pet and redraws parts of it when the choice changes. initUi
 * makes the strip, the stage and the first page; later a tap on a pet or an arrow goes through
 * onClickPet, and a tap on a tab through onClickMenu. Both set _pet or _tab first and then redraw
 * from these fields. uiContents clears the stage and leaves an empty tab strip and a hidden
 * palette, so drawMenu and drawCustomizeUI have to follow it. Pages are made on demand and kept
 * until another pet is chosen.
 */
#include "game/pets/popup/PopupPetDefault.h"

#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/LayerPetCapability.h"
#include "game/pets/popup/LayerPetEvolution.h"
#include "game/pets/popup/LayerPetReinforce.h"
#include "game/pets/popup/LayerPetSkin.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

namespace {

// Both ends belong to the range, hence the one more.
constexpr int petCount = pet::lastNormal - pet::firstNormal + 1;
constexpr float margin = 25;
const Size cellSize(102, 121);
const Size stageSize(668, 296);
const Size pageSize(668, 525);

// The popup can also show a pet outside this range; it then has no cell in the strip and gets no
// dots.
bool isListed(E_PET number) {
  return number >= pet::firstNormal && number <= pet::lastNormal;
}

// The dot of a pet's news on a topic, of which the chick's is given.
void addPetReddot(Node* button, Vec2 position, Vec2 anchor, E_REFRESH_REDDOT ofChick, E_PET number) {
  if (!isListed(number)) return;
  // The topics of one kind follow each other in the order of the pets. The chick itself gets
  // ofChick, and the pet two numbers after it gets the topic two further on.
  const auto topic = static_cast<E_REFRESH_REDDOT>(static_cast<int>(ofChick) + number - pet::chick);
  RefreshReddotManager::getInstance()->addUI(topic, addReddot(button, position, anchor, false));
}

}  // namespace

bool PopupPetDefault::init(E_PET pet) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _pet = pet;
  // Needs _pet, which wornSkin reads.
  _selectedSkin = wornSkin();
  PetManager::getInstance()->setLoadCustomPetSkin();
  initUi();
  RefreshManager::getInstance()->addUI(E_REFRESH::PET, this);
  return true;
}

void PopupPetDefault::initUi() {
  _frame->setContentSize({734, 1042});
  standAtBottom(margin);
  addTitle(ui::text("t_ui_pet"));
  addCloseButton();

  const Vec2 top(_frame->width() / 2, _frame->height() - 75);
  uiPetList(ui::put(_frame, ui::group({_frame->width() - 2 * margin, cellSize.height}), top, {0.5f, 1}));
  _stage = ui::put(_frame, ui::group(stageSize), top - Vec2(0, cellSize.height), {0.5f, 1});
  // Makes _tabStrip, the palette and the actor, which drawMenu and drawCustomizeUI below use
  // without a check for null.
  uiContents();
  drawPetList();
  drawMenu();
  drawCustomizeUI();
}

int PopupPetDefault::wornSkin() const {
  return UserInfo::getInstance()->getPetSkin(_place, _pet);
}

void PopupPetDefault::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic != E_REFRESH::PET) return;
  // The values are not read: whichever pet the message is about, the shown one is drawn again in
  // the skin it wears now. This also ends the trying on of a colour.
  _selectedSkin = wornSkin();
  drawPetSkin(_selectedSkin);
}

// --- The strip of pets --------------------------------------------------------------------------

void PopupPetDefault::uiPetList(Node* strip) {
  Node* menu = ui::addMenu(strip);
  const float y = strip->height() / 2;
  auto* left = ui::button("Assets/ui_common/arrow_L02.png", [this](Ref*) { onClickPetArrow(-1); });
  ui::put(menu, left, {0, y}, {0, 0.5f})->setName("PET_PREVIOUS");
  auto* right = ui::button("Assets/ui_common/arrow_R02.png", [this](Ref*) { onClickPetArrow(1); });
  ui::put(menu, right, {strip->width(), y}, {1, 0.5f})->setName("PET_NEXT");
  _petTable = ui::put(strip, TableView::create(this, {600, strip->height()}, ScrollDirection::horizontal),
                      ui::middle(strip), {0.5f, 0.5f});
}

int PopupPetDefault::numberOfCellsInTableView(TableView*) {
  return petCount;
}

Size PopupPetDefault::tableCellSizeForIndex(TableView*, int) {
  return cellSize;
}

TableViewCell* PopupPetDefault::tableCellAtIndex(TableView* table, int index) {
  // The first cell holds the first normal pet, so index and pet differ by a fixed amount. The
  // lambda below keeps this number and not the cell, which the table may use again for another
  // pet.
  const E_PET listed = pet::firstNormal + index;
  TableViewCell* cell = table->takeEmptyCell();
  auto* button = ui::button(listed == _pet ? "Assets/ui/mission/achievements_icon_btn_on.png"
                                           : "Assets/ui/mission/achievements_icon_btn_off.png",
                            [this, listed](Ref*) { onClickPet(listed); });
  ui::put(ui::addMenu(cell), button, {cellSize.width / 2, cellSize.height / 2});
  button->setName("PET_CHOICE_" + std::to_string(listed));
  ui::put(button, ui::pixelArt(SafeFormat::fill("Assets/icon_pet/skin_%d_0.png", listed), 1.7f),
          ui::middle(button));
  for (const auto news : {E_REFRESH_REDDOT::PET_EVOLUTION_CHICK, E_REFRESH_REDDOT::PET_REINFORCE_CHICK})
    addPetReddot(button, {button->width() - 5, button->height() - 10}, {1, 1}, news, listed);
  return cell;
}

void PopupPetDefault::drawPetList() {
  // The reload gives the chosen pet its lit button. Putting the old offset back afterwards makes a
  // slide start from where the strip stood.
  const Vec2 before = _petTable->offset();
  _petTable->reload();
  _petTable->setOffset(before);
  if (!isListed(_pet)) return;
  // The offset that brings the pet's cell to the left edge. The third pet has two cells of 102
  // before it, so its target is -204.
  const float target = -cellSize.width * static_cast<float>(_pet - pet::firstNormal);
  // What counts is where a cell begins. With offset 0 and a width of 600, a cell at 510 is left
  // where it is though its end is cut off, while one at 612 makes the strip slide.
  const bool beginsInView = before.x > target && before.x - _petTable->width() < target;
  if (!beginsInView) _petTable->setOffset({target, before.y}, true);
}

void PopupPetDefault::onClickPet(E_PET pet) {
  if (pet == _pet) return;
  _pet = pet;
  _selectedSkin = wornSkin();
  // A page is made for one pet, so the old ones go. Their slots become null, which tells drawMenu
  // to create the page for the new pet.
  for (Node*& page : _pages) _frame->remove(std::exchange(page, nullptr));
  drawPetList();
  // Comes before drawMenu, because it removes the old tab strip along with the rest of the stage.
  uiContents();
  drawMenu();
  drawCustomizeUI();
}

void PopupPetDefault::onClickPetArrow(int direction) {
  // A pet outside the strip counts as the first, so the right arrow leads from it to the second.
  const int index = isListed(_pet) ? _pet - pet::firstNormal : 0;
  // Adding petCount keeps the remainder from being negative: from index 0 a step of -1 gives
  // petCount - 1, the last pet. A step right from the last one gives 0.
  onClickPet(pet::firstNormal + (index + direction + petCount) % petCount);
}

// --- The tabs -----------------------------------------------------------------------------------

void PopupPetDefault::drawMenu() {
  // In the order of Tab, whose values begin at 1; captions, positions and _pages are therefore all
  // indexed with tab - 1.
  constexpr const char* captions[] = {"t_ui_capability", "t_ui_evolution", "t_ui_upgrade", "t_ui_skin"};
  _tabStrip->removeAll();
  Node* menu = ui::addMenu(_tabStrip);
  const Size size(_tabStrip->width() / std::size(captions), 64);
  for (const Tab tab : {CAPABILITY, EVOLUTION, UPGRADE, SKIN}) {
    const char* picture =
        tab == _tab ? "Assets/ui_common/btn_tap_on.png" : "Assets/ui_common/btn_tap_off.png";
    auto* button = ui::wideButton(picture, size, [this, tab](Ref*) { onClickMenu(tab); });
    ui::put(menu, button, {size.width * static_cast<float>(tab - 1), 0}, {0, 0});
    button->setName("PET_TAB_" + std::to_string(tab));
    const ui::Look look{
        .color = tab == _tab ? Rgb::white : ui::dimText, .box = {size.width * 0.9f, 0}, .wraps = false};
    ui::put(button, ui::label(ui::text(captions[tab - 1]), look), ui::middle(button))->setName("LABEL");
    const Vec2 corner(0, size.height);
    if (tab == EVOLUTION) addPetReddot(button, corner, {0, 1}, E_REFRESH_REDDOT::PET_EVOLUTION_CHICK, _pet);
    if (tab == UPGRADE) addPetReddot(button, corner, {0, 1}, E_REFRESH_REDDOT::PET_REINFORCE_CHICK, _pet);
  }

  // A reference to the slot, so that a page made here is remembered. Coming back to a tab shows
  // the same page again instead of a new one.
  Node*& shown = _pages[_tab - 1];
  if (!shown) shown = ui::put(_frame, createPage(), {_frame->width() / 2, margin}, {0.5f, 0});
  for (Node* page : _pages) {
    if (page) page->setVisible(page == shown);
  }
}

Node* PopupPetDefault::createPage() const {
  switch (_tab) {
    case EVOLUTION:
      return LayerPetEvolution::create(pageSize, _place, _pet);
    case UPGRADE:
      return LayerPetReinforce::create(pageSize, _place, _pet);
    case SKIN:
      return LayerPetSkin::create(pageSize, _place, _pet);
    default:
      return LayerPetCapability::create(pageSize, _place, _pet);
  }
}

void PopupPetDefault::onClickMenu(Tab tab) {
  if (tab == _tab) return;
  // From here on _tab is the new tab, which the calls below rely on, while leavesSkins tells of
  // the old one.
  const bool leavesSkins = std::exchange(_tab, tab) == SKIN;
  _selectedSkin = wornSkin();
  // A colour that was only tried on goes with the old stage.
  if (leavesSkins) uiContents();
  if (_evolutionSwitch) _evolutionSwitch->setVisible(_tab != SKIN);
  // The pet may have been reinforced since the first page was made.
  if (auto* page = static_cast<LayerPetCapability*>(_pages[CAPABILITY - 1]); page && _tab == CAPABILITY)
    page->drawInfo();
  // Runs after a possible uiContents, since it fills the tab strip made there. It also creates the
  // page of the new tab if there is none yet.
  drawMenu();
  drawCustomizeUI();
}
