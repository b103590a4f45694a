// The stage of the pet popup: the pet, its story, the princess's switch and the palette of a skin.

#include "engine/actions/Actions.h"
#include "game/core/RefreshManager.h"
#include "game/pets/InfoPetSkin.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PetTexts.h"
#include "game/pets/popup/PopupPetDefault.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"

namespace {

// The buttons stand one above the other at the left.
constexpr float buttonsX = 75;

// Pets from puriring on have backgrounds of their own, numbered from 2: puriring gets 2 and the
// next pet 3. The others share picture 1.
std::string backgroundOf(E_PET number) {
  const bool hasOwn = number >= pet::puriring && number <= pet::lastNormal;
  return SafeFormat::fill("Assets/ui/pet/pet_bg_1_%d.png", hasOwn ? number - pet::puriring + 2 : 1);
}

const char* switchPicture(E_PLACE place) {
  return UserInfoStack::getInstance()->getPrincessEvolutionActive(place)
             ? "Assets/ui/mission/mission_on.png"
             : "Assets/ui/mission/mission_off.png";
}

}  // namespace

// Throws away everything on the stage and builds it anew for _pet, replacing the pointers to the
// old nodes. The actor appears in its first look here, not in a skin that is being tried on.
void PopupPetDefault::uiContents() {
  _stage->removeAll();
  ui::put(_stage, ui::pixelArt(backgroundOf(_pet), 4), ui::middle(_stage));

  Sprite* plate =
      ui::put(_stage, Sprite::create("Assets/ui/pet/pet_guide_title.png"), {0, _stage->height()}, {0, 1});
  plate->setFlippedX(true);
  const ui::Look look{
      .size = 20, .color = {255, 255, 0}, .box = {300, 0}, .horizontal = Align::start, .wraps = false};
  ui::put(plate, ui::label(petText::detail(_pet, petText::TITLE), look), {29, plate->height() / 2},
          {0, 0.5f});

  Node* menu = ui::addMenu(_stage);
  // Lifts the buttons above the palette board, the tab strip and the actor, which join the stage
  // later.
  menu->setZ(3);
  uiStoryButton(menu);
  uiEvolutionSwitch(menu);

  // Shared by the button and the board. The board is anchored at its left edge, so it unfolds to
  // the right from the middle of the button.
  const Vec2 palette(buttonsX, 110);
  const auto unfold = ui::singleClick([this](Ref*) { onClickPalette(); });
  _paletteButton = ui::put(menu, ui::button("Assets/ui/costume/btn_skin_color_palette.png", unfold), palette);
  _paletteButton->setName("PET_PALETTE");
  // Button and board stay hidden until drawCustomizeUI has found that the worn skin offers
  // colours.
  _paletteButton->setVisible(false);
  _paletteBoard =
      ui::put(_stage, Sprite::create("Assets/ui/costume/skin_color_palette_base.png"), palette, {0, 0.5f});
  _paletteBoard->setVisible(false);

  // As wide as the stage, because drawMenu divides this width among the tabs. It stays empty until
  // then.
  _tabStrip = ui::put(_stage, ui::group(_stage->contentSize()), {});
  _tabStrip->setName("TAB");

  constexpr float ground = 76;
  _actor = ui::put(_stage, Pet::create(_pet), {_stage->width() - 120, ground}, {0.5f, 0});
  _actor->setName("PET_ACTOR");
  _actor->setScale(_pet <= pet::lastNormal ? 1.2f : 3);
  _actor->setFlippedX(true);
  _actor->pose();
}

// Leaves _selectedSkin alone. Callers set it beforehand, since the palette drawn at the end marks
// the colour found there.
void PopupPetDefault::drawPetSkin(int skin) {
  _actor->setEvolutionDummy(skin);
  // A blink shows that it has changed its clothes.
  _actor->setVisible(false);
  _actor->run(action::sequence(action::wait(0.1f), action::show()));
  drawCustomizeUI();
}

// --- The story and the switch -------------------------------------------------------------------

void PopupPetDefault::uiStoryButton(Node* menu) {
  auto* button = ui::button("Assets/ui/pet/btn_pet_story.png", [this](Ref*) { onClickStory(); });
  ui::put(menu, button, {buttonsX, _stage->height() - 80})->setName("PET_STORY");
  ui::put(button, ui::outlinedLabel(ui::text("t_ui_menu_store"), {.size = 20}), {button->width() / 2, 0},
          {0.5f, 0});
}

void PopupPetDefault::onClickStory() {
  // The panel gets a menu of its own, above the one with the other buttons. A tap on the panel
  // removes this menu and the panel with it.
  Node* menu = ui::addMenu(_stage);
  menu->setZ(10);
  auto* panel = ui::button("Assets/ui/pet/pet_guide_3.png", [menu](Ref*) { menu->removeFromParent(); });
  ui::put(menu, panel, {0, _stage->height() - 40}, {0, 1})->setName("PET_STORY_PANEL");
  const ui::Look look{.size = 20,
                      .color = {73, 44, 20},
                      .box = {340, 125},
                      .horizontal = Align::start,
                      .vertical = Align::start};
  ui::put(panel, ui::label(petText::detail(_pet, petText::STORY), look), {20, panel->height() - 10}, {0, 1});
}

void PopupPetDefault::uiEvolutionSwitch(Node* menu) {
  // The old switch went with the old stage. Null also tells onClickMenu that there is nothing to
  // show or hide.
  _evolutionSwitch = nullptr;
  // Only the princess has the switch, and only from her first step of evolution on.
  if (_pet != pet::princess || UserInfo::getInstance()->getPetEvolutionLevel(_place, _pet) < 1) return;
  _evolutionSwitch = ui::put(
      menu, ui::button(switchPicture(_place), [this](Ref*) { onClickReinforceSwitch(); }), {buttonsX, 95});
  _evolutionSwitch->setName("PET_EVOLUTION_SWITCH");
  _evolutionSwitch->setScale(0.8f);
  // The palette button stands at nearly the same spot, 110 high against 95 here, so the switch
  // gives way on the page of skins.
  _evolutionSwitch->setVisible(_tab != SKIN);
  CText* caption = ui::outlinedLabel(ui::text("t_ui_evolution"), {.size = 26});
  ui::put(_evolutionSwitch, caption, {_evolutionSwitch->width() / 2, _evolutionSwitch->height() + 2},
          {0.5f, 0});
}

void PopupPetDefault::onClickReinforceSwitch() {
  UserInfoStack* stack = UserInfoStack::getInstance();
  stack->setPrincessEvolutionActive(_place, !stack->getPrincessEvolutionActive(_place));
  // Reads the setting again, so it has to come after the change above.
  _evolutionSwitch->setNormalImage(Sprite::create(switchPicture(_place)));
}

// --- The palette --------------------------------------------------------------------------------

void PopupPetDefault::drawCustomizeUI() {
  // Asks about the worn skin and not the selected one, so trying on a colour does not take the
  // palette away. If the worn skin has no entry, nothing is changed.
  const InfoPetSkin* worn = PetManager::getInstance()->getPetSkin(_pet, wornSkin());
  if (!worn) return;
  const bool isOffered = worn->getCustomCount() > 0 && _tab == SKIN;
  _paletteButton->setVisible(isOffered);
  // A board that was left open is folded when the offer ends, and drawCustomPalette then returns
  // at once.
  if (!isOffered) _paletteBoard->setVisible(false);
  drawCustomPalette();
}

void PopupPetDefault::drawCustomPalette() {
  // A folded board is not drawn. onClickPalette draws it when it unfolds, so it shows the current
  // state by then.
  if (!_paletteBoard->isVisible()) return;
  _paletteBoard->removeAll();
  const PetManager* pets = PetManager::getInstance();
  const InfoPetSkin* selected = pets->getPetSkin(_pet, _selectedSkin);
  if (!selected) return;

  Node* menu = ui::addMenu(_paletteBoard);
  float swatchesBefore = -1;
  for (const InfoCustomizePetSkin* color : selected->getListCustomize()) {
    // Counted before the check below, so a colour that is passed over leaves its place empty and
    // the others keep theirs. Starting from -1 makes the first one 0.
    ++swatchesBefore;
    const int skin = color->getIdx();
    if (!pets->getPetSkin(_pet, skin)) continue;
    Sprite* paint = Sprite::create("Assets/ui/costume/skin_color_palette_1_3.png");
    paint->setColor(color->getColor());
    // Places are measured in widths of the paint. With a width of 40, the first swatch stands at
    // 88 and the second at 148, which is 60 apart.
    const Vec2 place(paint->width() * (2.2f + 1.5f * swatchesBefore), _paletteBoard->height() / 2);
    auto* swatch =
        TovNode::TovMenuItemSprite::create(paint, nullptr, [this, skin](Ref*) { onClickCustomSkin(skin); });
    ui::put(menu, swatch, place)->setName("PET_COLOR_" + std::to_string(skin));
    // The paint is the button; the frame, which tells bought colours from others, and the mark of
    // the selected one are sprites laid over it at the same place.
    const bool isBought = UserInfo::getInstance()->isPetSkinBuy(_pet, skin);
    ui::put(_paletteBoard,
            Sprite::create(isBought ? "Assets/ui/costume/skin_color_palette_1_1.png"
                                    : "Assets/ui/costume/skin_color_palette_1_2.png"),
            place);
    if (skin == _selectedSkin)
      ui::put(_paletteBoard, Sprite::create("Assets/ui/costume/skin_color_palette_1_4.png"), place);
  }
}

void PopupPetDefault::onClickPalette() {
  _paletteBoard->setVisible(!_paletteBoard->isVisible());
  // Goes through drawCustomizeUI and not straight to the drawing, so that the board folds again if
  // the worn skin offers no colours.
  if (_paletteBoard->isVisible()) drawCustomizeUI();
}

// A bought colour is really put on, while another is just shown on the stage until the pet, the
// tab or the worn skin is set again.
void PopupPetDefault::onClickCustomSkin(int skin) {
  if (skin == _selectedSkin) return;
  if (UserInfo* user = UserInfo::getInstance(); user->isPetSkinBuy(_pet, skin)) {
    // Has to come before the refresh, which leads back to refresh of this popup. There
    // _selectedSkin is taken from the worn skin, so it needs no change here.
    user->setPetSkin(_pet, skin, true);
    return RefreshManager::getInstance()->refreshUI(E_REFRESH::PET, {{"type", _pet}});
  }
  _selectedSkin = skin;
  drawPetSkin(skin);
}
