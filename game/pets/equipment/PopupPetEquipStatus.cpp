/*
 * Builds the popup in two parts: the story, drawn once by init, and a panel that uiContents clears
 * and fills again after the piece is put on or gains a level. Both buttons live in the panel, so
 * each rebuild also renews their state. A level-up runs through checkCopies, a question and the
 * base class's requestLevelUp, and comes back through showNewLevel to uiContents.
 */
#include "game/pets/equipment/PopupPetEquipStatus.h"

#include "engine/nodes/Sprite.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/equipment/CellPetEquip.h"
#include "game/pets/equipment/PieceViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

const Size buttonSize(117, 73);

}  // namespace

bool PopupPetEquipStatus::init(CellPetEquip* cell) {
  // This has to come first: it sets the cell that piece() reads and the frame that the rest is
  // placed on.
  if (!initPiece(cell, 671)) return false;
  uiStory();
  _panel = ui::put(_frame, NineSlice::create("Assets/ui_common/box.png", {}, {691, 370}),
                   {_frame->width() / 2, 420}, {0.5f, 1});
  uiContents();
  return true;
}

void PopupPetEquipStatus::uiStory() {
  const float top = _frame->height() - 95;
  ui::put(_frame, pieceView::slot(piece().getIdx()), {30, top}, {0, 1});
  ui::put(_frame, pieceView::wearer(piece().getIdx(), _place, 2), {165, top}, {0, 1});
  const std::string wearer = PetManager::getInstance()->getPetName(_place, piece().getType(), false);
  ui::put(_frame, ui::label(wearer, {.size = 26}), {222, top - 24}, {0, 0.5f});
  const ui::Look look{.size = 26, .box = {550, 84}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(_frame, ui::label(piece().getStory(), look), {165, top - 54}, {0, 1});
}

void PopupPetEquipStatus::uiContents() {
  _panel->removeAll();
  const float top = _panel->height();
  const bool isAtMaximum = piece().getLevel() >= PetManager::getInstance()->getPetEquipMaxLevel();
  const std::string level = isAtMaximum ? ui::text("t_pet_equip_max") : std::to_string(piece().getLevel());
  ui::put(_panel, ui::label("LV." + level, {.size = 32, .font = fonts::number}), {20, top - 30}, {0, 0.5f});
  ui::put(_panel, pieceView::copiesBar(piece().getIdx()), {20, top - 72}, {0, 0.5f});

  Node* menu = ui::addMenu(_panel);
  uiEquipButton(menu, {612, top - 52});
  uiEffect("t_pet_equip_explain_current", 0, top - 105);
  // At the maximum there is no next level to describe or to pay for, so the raise button and the
  // second box are left out.
  if (isAtMaximum) return;

  auto* raise = ui::wideButton("Assets/ui_common/btn_1_5_on.png", buttonSize,
                               ui::text("t_pet_equip_levelup_short"), [this](Ref*) { onLevelUp(); });
  ui::put(menu, raise, {482, top - 52})->setName("RAISE");
  // The first box starts at 105 and is 117 high, so it ends at 222. Starting at 230 leaves a gap
  // of 8.
  Node* next = uiEffect("t_pet_equip_explain_next", 1, top - 230);
  ui::put(
      next,
      ui::label(ui::text("t_pet_equip_levelup_amount", copiesNeeded()), {.size = 20, .color = ui::yellow}),
      {15, 24}, {0, 0.5f});
}

// extraLevel is added to the level in the heading, but passed on as it is for the effect. A piece
// at level 4 with an extraLevel of 1 gets a heading for level 5, while getPetEquipExplain receives
// the piece and the 1.
Node* PopupPetEquipStatus::uiEffect(const char* headingKey, int extraLevel, float top) {
  Node* box = ui::put(_panel, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {650, 117}),
                      {_panel->width() / 2, top}, {0.5f, 1});
  ui::put(box, ui::label(ui::text(headingKey, piece().getLevel() + extraLevel)), {15, 92}, {0, 0.5f});
  const ui::Look look{.size = 20, .box = {box->width() - 30, 36}, .horizontal = Align::start};
  ui::put(box, ui::label(PetManager::getInstance()->getPetEquipExplain(&piece(), extraLevel), look), {15, 57},
          {0, 0.5f});
  return box;
}

void PopupPetEquipStatus::uiEquipButton(Node* menu, Vec2 position) {
  const bool isWorn = _cell->getEquipState() == CellPetEquip::WORN;
  auto* button = ui::wideButton(
      isWorn ? "Assets/ui_common/btn_1_3_on.png" : "Assets/ui_common/btn_1_1_on.png", buttonSize,
      ui::text(isWorn ? "t_ui_costume_equip_now" : "t_ui_costume_equip"), [this](Ref*) { onEquip(); });
  ui::put(menu, button, position)->setName("WEAR");
  button->setEnabled(!isWorn);
}

void PopupPetEquipStatus::onEquip() {
  // The cell does the work. Rebuilding the panel afterwards makes uiEquipButton ask the cell for
  // its state again.
  _cell->onEquip();
  uiContents();
}

void PopupPetEquipStatus::onLevelUp() {
  if (!checkCopies()) return;
  // The answer comes later, when the popup may be gone, so the lambda that holds this is wrapped
  // in whileAlive.
  PopupDefault::ask(ui::text("t_pet_equip_levelup"), ui::text("t_pet_equip_levelup_ask"),
                    whileAlive(this, [this] { requestLevelUp(); }));
}
