/*
 * Builds the row once in init and afterwards redraws it in place from the piece's present data.
 * drawPetEquip derives the look from getEquipState, the level and the copies, so it can be called
 * again whenever one of them may have changed. Putting a piece on changes UserInfo and then
 * redraws through the scene, because another row can lose its state by it. The popups opened from
 * the icon and the level button report back through callbackUIRedraw.
 */
#include "game/pets/equipment/CellPetEquip.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/growth/pets/CellPetEquipSlot.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/pets/equipment/PieceViews.h"
#include "game/pets/equipment/PopupPetEquipLevelup.h"
#include "game/pets/equipment/PopupPetEquipStatus.h"
#include "game/player/UserInfo.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

using ModelCell::CellPetEquipSlot;

namespace {

// What the icon and the two buttons leave for the texts.
constexpr float roomBesideTexts = 360;

}  // namespace

CellPetEquip::CellPetEquip() = default;
CellPetEquip::~CellPetEquip() = default;

// --- Building -----------------------------------------------------------------------------------

bool CellPetEquip::init(PetEquipScene* scene, Size size, InfoPetEquip* piece, E_PLACE place) {
  if (!Cell::init()) return false;
  _scene = scene;
  _piece = piece;
  _place = place;
  setName("PIECE_" + std::to_string(piece->getIdx()));
  setContentSize(size);
  _background->setPosition(ui::middle(this));
  _upgradeButton->setVisible(false);

  _nameLabel->setFontSize(24);
  _nameLabel->setString(piece->getName());
  const ui::Look look{
      .size = 18, .box = {_background->width() - roomBesideTexts, 54}, .horizontal = Align::start};
  _descriptionLabel = ui::put(_background, ui::label("", look), {_nameLabel->position().x, 4}, {0, 0});
  _descriptionLabel->setLineSpacing(-4);

  // The shade lies over the whole background and its Z of 10 keeps it above nodes put there later
  // without a Z of their own, such as the copies bar that each redraw adds.
  _shade =
      ui::put(_background, NineSlice::create("Tov/10x10.png", {}, _background->contentSize()), {}, {0, 0});
  _shade->setColor(Rgb::black);
  _shade->setOpacity(150);
  _shade->setZ(10);

  uiIcon();
  uiButtons();
  // Comes last because it writes to nodes that uiIcon and uiButtons create, among them _infoMark,
  // _wearLabel and the replaced _levelLabel.
  drawPetEquip();
  return true;
}

void CellPetEquip::uiIcon() {
  ui::setButtonPicture(_iconButton, pieceView::slotPicture);
  _iconButton->setCallback([this](Ref*) { showPopupOfPiece<PopupPetEquipStatus>(); });
  const Size size = _iconButton->contentSize();
  ui::put(_iconButton, pieceView::icon(_piece->getIdx()), ui::middle(_iconButton));
  ui::put(_iconButton, pieceView::wearer(_piece->getIdx(), _place, 2), {size.width * 0.2f, 25});
  _infoMark = ui::put(_iconButton, Sprite::create("Assets/ui/pet/pet_icon_info.png"),
                      {size.width - 20, size.height - 20});
  // The inherited label makes way for one inside the icon button. The member is pointed at the new
  // label, so drawPetEquip needs no special case.
  _levelLabel->removeFromParent();
  _levelLabel = ui::put(_iconButton, ui::label("", {.size = 20, .font = fonts::number}), {size.width - 6, 16},
                        {1, 0.5f});
}

void CellPetEquip::uiButtons() {
  const auto addButton = [this](const char* picture, Size size, float right, MenuItem::Callback callback) {
    auto* button = ui::wideButton(picture, size, std::move(callback));
    button->setDisabledImage(NineSlice::create("Assets/ui_common/btn_1_off.png", {}, size));
    return ui::put(_menu, button, {right, _background->height() / 2}, {1, 0.5f});
  };
  _wearButton = addButton("Assets/ui_common/btn_1_1_on.png", {118, 116}, _background->width() - 4,
                          [this](Ref*) { onEquip(); });
  _wearButton->setName("WEAR");
  _wearLabel = ui::put(_wearButton, ui::label("", {.size = 22, .box = _wearButton->contentSize() * 0.9f}),
                       ui::middle(_wearButton));

  // Its right edge sits 10 to the left of the wear button, so that button has to be placed first.
  _levelUpButton = addButton("Assets/ui_common/btn_1_5_on.png", {90, 116}, _wearButton->boundingBox().x - 10,
                             [this](Ref*) { showPopupOfPiece<PopupPetEquipLevelup>(); });
  _levelUpButton->setName("LEVEL_UP");
  ui::put(_levelUpButton, ui::label(ui::text("t_pet_equip_levelup_row")), ui::middle(_levelUpButton));
}

// --- Drawing ------------------------------------------------------------------------------------

int CellPetEquip::wornPreset() const {
  // Counts down so that the highest matching preset wins: a piece in presets 0 and 2 gives 2. The
  // index starts at 0, and drawPetEquip adds 1 for the text on the button.
  for (int preset = CellPetEquipSlot::presetCount - 1; preset >= 0; --preset) {
    for (int slot = 0; slot < CellPetEquipSlot::slotCount; ++slot) {
      if (UserInfo::getInstance()->getPetEquipSlot(preset, slot) == _piece->getIdx()) return preset;
    }
  }
  return -1;
}

CellPetEquip::State CellPetEquip::getEquipState() const {
  // Being worn is asked first, so a piece found in a slot counts as WORN whatever its level says.
  if (wornPreset() >= 0) return WORN;
  return _piece->getLevel() >= 1 ? OWNED : NOT_OWNED;
}

void CellPetEquip::drawPetEquip() {
  const PetManager* pets = PetManager::getInstance();
  const State state = getEquipState();
  const int level = _piece->getLevel();
  setBackground(state == WORN ? "Assets/ui_common/list_bg_2.png" : "Assets/ui_common/list_bg_1.png");
  _shade->setVisible(state == NOT_OWNED);
  _iconButton->setEnabled(state != NOT_OWNED);
  _levelLabel->setString(levelText(level));
  _descriptionLabel->setString(pets->getPetEquipExplain(_piece, 0));
  // copiesBar builds a bar for fixed numbers and offers no way to update it, so each draw replaces
  // the old one.
  _background->remove(_copiesBar);
  _copiesBar =
      ui::put(_background, pieceView::copiesBar(_piece->getIdx()), {_nameLabel->position().x, 73}, {0, 0.5f});

  _wearButton->setVisible(state != NOT_OWNED);
  _wearLabel->setString(state == WORN ? ui::text("t_ui_costume_equip_now") + "\n" +
                                            ui::text("t_pet_equip_preset", wornPreset() + 1)
                                      : ui::text("t_ui_costume_equip"));
  _wearLabel->setTextColor(state == WORN ? ui::yellow : Rgb::white);

  const bool hasNextLevel = level < pets->getPetEquipMaxLevel();
  // The order of the conditions matters: the cost is looked up just for a piece that is owned and
  // has a next level. If that level costs 10 copies, 9 leave the button visible but disabled, and
  // 10 enable it and show the mark on the icon.
  const bool canRise =
      hasNextLevel && level >= 1 && _piece->getAmount() >= pets->getPetEquipLevelUpData(level);
  _levelUpButton->setVisible(hasNextLevel && state != NOT_OWNED);
  _levelUpButton->setEnabled(canRise);
  _infoMark->setVisible(canRise);
}

void CellPetEquip::drawAllCell() {
  _scene->uiRedraw();
}

// --- Touches ------------------------------------------------------------------------------------

void CellPetEquip::onEquip() {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  UserInfo* user = UserInfo::getInstance();
  // The slot opens by the highest floor in E_PLACE::NORMAL, whichever place the row was created
  // for. Below it the player gets a notice and nothing is changed.
  const int openingFloor = CellPetEquipSlot::getRequireFlor(_piece->getSlot());
  if (user->getHighFloor(E_PLACE::NORMAL) < openingFloor) {
    PopupDefault::showNoticeText(ui::text("t_pet_equip_slot_require", openingFloor));
    return;
  }
  // UserInfo has to change before the redraws, since wornPreset reads the slots from there. A
  // piece that this one pushes out of the slot must lose its WORN look, so one row is not enough.
  user->setPetEquipSlot(_piece->getIdx(), _piece->getSlot(), true);
  drawAllCell();
  _scene->getCellEquipSlot()->redrawSlot();
}

// Popup can be any class with create(CellPetEquip*), setCallback and show. The callback captures
// this row, hence whileAlive, as a popup is not a child of the row.
template <class Popup>
void CellPetEquip::showPopupOfPiece() {
  Popup* popup = Popup::create(this);
  popup->setCallback(whileAlive(this, [this] { callbackUIRedraw(); }));
  popup->show();
}

void CellPetEquip::callbackUIRedraw() {
  // The scene's listener sorts and draws all rows and the bonus panel. The draw after it keeps the
  // row right even when no listener is set.
  if (_redraw) _redraw();
  drawPetEquip();
}
