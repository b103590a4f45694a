/*
 * Opens boxes of pet equipment and shows what came out of them. callbackUseBox checks the stock,
 * notes the kind and the boost, and sends the request; callbackUse takes the answer, rebuilds the
 * content, starts the opening and adds the grades. The pieces travel with the main box's action
 * and reach _draws, and so the table, only when its opening pictures have played. The boxes and
 * the table hang on _frame beside _content, so a rebuild by uiContents leaves them in place.
 */
#include "game/pets/boxes/PopupPetEquipBoxReward.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/pets/InfoPetEquipDraw.h"
#include "game/pets/InfoPetEquipDrawGrade.h"
#include "game/pets/boxes/PopupPetEquipBoxShop.h"
#include "game/pets/equipment/PieceViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// Slots stand 126 apart from x = 14, so five of them reach to 644 in a table 650 wide.
constexpr int piecesInRow = 5;

// A box opens in seven pictures, and then gleams in five.
struct BoxLook {
  // Both are patterns: %d takes the number of the picture, from 1.
  const char* opening;
  const char* open;
};

BoxLook lookOf(E_PET_BOX_TYPE type) {
  if (type == E_PET_BOX_TYPE::SPECIAL)
    return {"Assets/ui/pet/pet_equipment_box2_1_%d.png", "Assets/ui/pet/pet_equipment_box2_2_%d.png"};
  if (type == E_PET_BOX_TYPE::EVENT)
    return {"Assets/ui/pet/pet_equiopment_event_box_1_%d.png",
            "Assets/ui/pet/pet_equiopment_event_box_2_%d.png"};
  return {"Assets/ui/pet/pet_equipment_box_1_%d.png", "Assets/ui/pet/pet_equipment_box_2_%d.png"};
}

Sprite* badgeOf(int grade) {
  struct Badge {
    int picture;
    const char* text;
    Rgb color;
  };
  constexpr Badge badges[] = {{1, "X1", {219, 219, 219}},
                              {1, "X1.5", {219, 219, 219}},
                              {1, "X2", {77, 219, 0}},
                              {2, "X5", {13, 255, 19}},
                              {3, "X10", {255, 247, 10}}};
  // Grades count from 1 and the array from 0, so grade 4 takes badges[3], "X5". A grade outside 1
  // to 5 falls back to the first badge, "X1", instead of reading past the array.
  const Badge& badge = badges[grade >= 1 && grade <= std::ssize(badges) ? grade - 1 : 0];
  Sprite* picture = Sprite::create(SafeFormat::fill("Assets/ui/pet/event_score_1_%d.png", badge.picture));
  ui::put(picture, ui::label(badge.text, {.size = 48, .color = badge.color, .font = fonts::number}),
          ui::middle(picture));
  picture->setScale(0.6f);
  return picture;
}

}  // namespace

PopupPetEquipBoxReward::PopupPetEquipBoxReward() = default;
PopupPetEquipBoxReward::~PopupPetEquipBoxReward() = default;

bool PopupPetEquipBoxReward::init(E_PET_BOX_TYPE type) {
  if (!initBoxes(1004, "t_pet_equip_randombox_purchase", 80)) return false;
  _boxType = type;
  uiContents();
  // The group is as large as the frame, so positions in it are worked out from the frame's width
  // and height.
  _opening = ui::put(_frame, ui::group(_frame->contentSize()), {});
  const Size size(_frame->width() - 100, _frame->height() - 590);
  _table = ui::put(_frame, TableView::create(this, size, ScrollDirection::vertical, true), {50, 160});
  return true;
}

void PopupPetEquipBoxReward::uiContents() {
  // Goes first: it also refreshes _isEvent, from which uiControls picks the kind of box for its
  // buttons.
  clearContent();
  ui::put(_content, ui::pixelArt("Assets/ui/pet/pet_equipment_room_3.png", 4),
          {_content->width() / 2, _content->height()}, {0.5f, 1});
  uiControls(_content->height());
}

void PopupPetEquipBoxReward::hide() {
  PopupPetEquipBoxes::hide();
  // The callback is taken out before it runs, so a second hide, even one that the callback itself
  // causes, finds nothing to call.
  if (const auto onHide = std::exchange(_onHide, nullptr)) onHide();
}

// --- The list of pieces -------------------------------------------------------------------------

int PopupPetEquipBoxReward::numberOfCellsInTableView(TableView*) {
  // Rounds up, so that a last row that isn't full gets a cell: 11 pieces give (11 + 4) / 5 = 3
  // rows, and none give 4 / 5 = 0.
  return (static_cast<int>(_draws.size()) + piecesInRow - 1) / piecesInRow;
}

TableViewCell* PopupPetEquipBoxReward::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  Vec2 place(14, tableCellSizeForIndex(table, index).height / 2);
  // Ends a short last row at the last piece: with 11 pieces, row 2 starts at 10 and ends at
  // min(15, 11) = 11, so it holds one slot.
  const int end = std::min((index + 1) * piecesInRow, static_cast<int>(_draws.size()));
  for (int i = index * piecesInRow; i < end; ++i, place.x += 126) {
    Sprite* slot = ui::put(cell, pieceView::slot(_draws[i]->getIdx()), place, {0, 0.5f});
    slot->setName("DRAWN_" + std::to_string(_draws[i]->getIdx()));
    ui::put(slot, ui::label("x" + std::to_string(_draws[i]->getCount()), {.size = 26, .font = fonts::number}),
            {slot->width() - 8, 4}, {1, 0});
    if (!_isBoosted) continue;
    Sprite* gleam = ui::put(slot, Sprite::create("Assets/ui/pet/btn_pet_icon_slot1_3.png"), ui::middle(slot));
    // Starts unseen, because the loop begins with a fade in.
    gleam->setOpacity(0);
    gleam->run(action::forever(action::sequence(action::fadeIn(0.5f), action::fadeOut(0.5f))));
  }
  return cell;
}

// --- Asking the server --------------------------------------------------------------------------

void PopupPetEquipBoxReward::onBoxShop() {
  PopupPetEquipBoxShop* shop = PopupPetEquipBoxShop::create(true);
  shop->setCallbackRedraw(whileAlive(this, [this] { uiContents(); }));
  shop->show();
}

void PopupPetEquipBoxReward::onUseBox(int count, E_PET_BOX_TYPE type) {
  // The stock isn't checked here but in callbackUseBox, which is also where the player arrives
  // after agreeing to the warning of checkRoom. In that case checkRoom returns false now, and the
  // warning goes on with the opening later.
  if (checkRoom(count, type)) callbackUseBox(count, type);
}

void PopupPetEquipBoxReward::callbackUseBox(int count, E_PET_BOX_TYPE type) {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  if (!checkBoxes(count, type)) return;
  PetManager* pets = PetManager::getInstance();
  _boxType = type;
  // Read before the request goes out, since the mileage that the manager holds may be another one
  // by the time the answer is shown.
  _isBoosted = pets->isEquipBoxMileageFull();
  pets->requestEquipBoxUse(count, type,
                           PopupLoading::whenAnswered(this, &PopupPetEquipBoxReward::callbackUse));
}

void PopupPetEquipBoxReward::callbackUse(bool succeeded, int count, const PetManager::Draws& draws,
                                         const PetManager::Grades& grades) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_2");
    return hide();
  }
  // The order matters. uiContents makes new buttons and enables them, actionBoxOpen then disables
  // them for the opening, and the grades come last because actionBoxOpen empties _opening, which
  // holds them.
  uiContents();
  actionBoxOpen(count, draws);
  if (_boxType == E_PET_BOX_TYPE::SPECIAL) {
    uiSpecialGrade(grades.empty() ? 0 : grades[0]->getGrade());
  } else {
    uiGrades(grades);
  }
  if (_redraw) _redraw();
}

// --- The opening --------------------------------------------------------------------------------

void PopupPetEquipBoxReward::actionBoxOpen(int count, const PetManager::Draws& draws) {
  enableUseButtons(false);
  // The pieces of the last opening leave the table before the new boxes appear.
  _draws.clear();
  _table->reload();
  _opening->removeAll();
  for (int extra = 1; extra < count; ++extra) {
    // Three boxes in a frame 750 wide put the extra ones at 250 and 500, with the main box between
    // them at 375. A single box skips the loop.
    const float x = _frame->width() / 3 * static_cast<float>(extra);
    addBox({x, _frame->height() - 335}, nullptr)->setScale(0.7f);
  }
  // Only the main box carries the callback, so the table is filled once. It copies draws, because
  // the reference belongs to the server's answer and the action ends long after that call has
  // returned.
  Sprite* box = addBox({_frame->width() / 2, _frame->height() - 320}, [this, draws] {
    enableUseButtons(true);
    _draws = draws;
    _table->reload();
  });
  if (_isBoosted)
    ui::put(box, Sprite::create("Assets/ui/pet/boost_1_2.png"), ui::middle(box) + Vec2(90, 70))
        ->setName("BOOST");
}

Sprite* PopupPetEquipBoxReward::addBox(Vec2 position, std::function<void()> whenOpen) {
  const BoxLook look = lookOf(_boxType);
  Sprite* box = ui::put(_opening, Sprite::create(SafeFormat::fill(look.opening, 1)), position);
  // The gleam is started by a call instead of standing in the sequence itself: it repeats forever,
  // so whenOpen after it would never get its turn.
  const auto gleam = [box, look] { box->run(action::forever(ui::play(look.open, 5))); };
  box->run(
      action::sequence(ui::play(look.opening, 7), action::call(gleam), action::call(std::move(whenOpen))));
  return box;
}

void PopupPetEquipBoxReward::uiSpecialGrade(int grade) {
  Node* plate = ui::put(_opening, NineSlice::create("Assets/ui_common/base_text_1_6.png", {}, {360, 45}),
                        {_frame->width() / 2, _frame->height() - 395});
  const ui::Look look{.box = {plate->width() - 50, 0}, .wraps = false};
  CText* text =
      ui::put(plate, ui::label(ui::text("t_pet_equip_box_special", grade), look), ui::middle(plate));
  text->label()->setOutline(Rgb{192, 3, 0}, 1);
  text->setName("TEXT");
}

void PopupPetEquipBoxReward::uiGrades(const PetManager::Grades& grades) {
  // Places are counted from the middle of the frame: three grades get -1, 0 and 1, each two thirds
  // of a badge's width from the next.
  int place = -static_cast<int>(grades.size() / 2);
  for (const InfoPetEquipDrawGrade* grade : grades) {
    Sprite* badge = badgeOf(grade->getGrade());
    const float x = _frame->width() / 2 + badge->width() * 2 / 3 * static_cast<float>(place++);
    ui::put(_opening, badge, {x, _frame->height() - 395});
  }
}
