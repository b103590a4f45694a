/*
 * Stacks the room, the slot row, one list per slot and the box bar, and keeps them in step with
 * the player's data. The first drawing uses what PetManager already holds; the server is asked
 * once the transition is over, and its answer leads to uiRedraw or, on failure, back to the stage.
 * Changes made in the rows, their popups and the box screen also end in uiRedraw. One vector holds
 * the cells of all the lists, so sorting and redrawing reach the hidden lists too.
 */
#include "game/pets/equipment/PetEquipScene.h"

#include "engine/input/Input.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "game/core/SoundManager.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/pets/boxes/PopupPetEquipRandomBox.h"
#include "game/pets/equipment/CellPetEquip.h"
#include "game/player/UserInfo.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/stage/HelloWorld.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

using ModelCell::CellPetEquipSlot;

namespace {

// The strip at the bottom that the lists leave free for the box bar. The bar's picture is not
// scaled to it, so a higher picture needs a higher value here.
constexpr float barHeight = 140;
constexpr const char* boxButtonPicture = "Assets/ui/pet/btn_pet_equipment_1.png";

}  // namespace

PetEquipScene::PetEquipScene() = default;
PetEquipScene::~PetEquipScene() = default;

PetEquipScene* PetEquipScene::create() {
  return make<PetEquipScene>();
}

bool PetEquipScene::init() {
  if (!BaseGameScene::init()) return false;
  SoundManager::SoundBgmStart("Sound/bgm_costume.mp3", true, E_SOUND_TYPE::GAME);
  _place = UserInfo::getInstance()->getCurrentPlace();
  _isEvent = PetManager::isEquipBoxEvent();

  uiRoom();
  // The layout depends on this order: the slot row hangs from the lower edge of the room, and the
  // lists fill what is left above the bar. If the slot row ends at y 600, they get 600 - 140 =
  // 460.
  _slotRow = ui::put(this, CellPetEquipSlot::create(_place, true), {0, _room->boundingBox().y}, {0, 1});
  uiContent({0, barHeight, width(), _slotRow->boundingBox().y - barHeight});
  uiBoxBar();
  drawEvent();

  StoryManager::getInstance()->showStory(story::petEquipment);
  TimingPackageManager::getInstance()->setArrangementInfo();
  startTimer(
      "scheduleAds", [this](float) { countDownWaits(); }, 1);
  return true;
}

void PetEquipScene::onEnterTransitionDidFinish() {
  BaseGameScene::onEnterTransitionDidFinish();
  PetManager* pets = PetManager::getInstance();
  // The rows are already on screen by now, and a successful answer draws them anew. The box
  // request below it has no callback, so nothing here waits for its result.
  pets->requestPetEquipInfo(PopupLoading::whenAnswered(this, &PetEquipScene::callbackEquipInfo));
  pets->requestEquipBoxInfo(nullptr);
}

void PetEquipScene::callbackEquipInfo(bool succeeded) {
  if (succeeded) return uiRedraw();
  // The notice belongs on the stage, or it would go with this scene.
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  PopupDefault::showNotice("t_ui_error_2");
}

bool PetEquipScene::onKeyRelease(KeyCode key, Event*) {
  if (key != KeyCode::back) return false;
  // The key goes through the button, so it takes the same way out as a tap.
  _closeButton->activate();
  return true;
}

void PetEquipScene::onClickClose() {
  // Both buttons are disabled before the scene is replaced, so that a further tap cannot start a
  // second change or ask for the boxes on the way out.
  _closeButton->setEnabled(false);
  _boxButton->setEnabled(false);
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  // He goes on where he came from.
  if (HelloWorld* stage = HelloWorld::running()) stage->pressButton("PET");
}

// --- The lists ----------------------------------------------------------------------------------

void PetEquipScene::uiContent(Rect area) {
  constexpr float rowHeight = 132;
  Node* ground = ui::put(this, ColorLayer::create({19, 26, 33, 255}, area.size()), area.origin());
  for (int slot = 0; slot < std::ssize(_tables); ++slot) {
    std::vector<InfoPetEquip*> pieces;
    for (const auto& [idx, piece] : PetManager::getInstance()->GetPetEquipData()) {
      if (piece->getSlot() == slot) pieces.push_back(piece);
    }
    // The group is exactly as high as its rows, 5 pieces giving 660, and sortRows relies on this
    // when it places them from the top. The cells go in without a position, so sortRows has to run
    // once the lists are filled.
    Node* rows = ui::group({width(), rowHeight * static_cast<float>(pieces.size())});
    for (InfoPetEquip* piece : pieces) {
      CellPetEquip* cell = CellPetEquip::create(this, {width(), rowHeight}, piece, _place);
      cell->setCallbackUIRedraw([this] { uiRedraw(); });
      _cells.push(ui::put(rows, cell, {}));
    }
    ScrollView* table = _tables[slot] = ui::put(ground, ScrollView::create(area.size(), rows), {});
    table->setDirection(ScrollDirection::vertical);
    table->setOffset(table->lowestOffset());
  }
  sortRows();
  setTable(0);
}

void PetEquipScene::sortRows() {
  std::array<float, CellPetEquipSlot::slotCount> heights{};
  // Two passes over the same cells share one running height per slot: owned pieces take the top
  // places, the others continue below, and each part keeps the order of _cells. In a list of three
  // rows, 396 high, the first owned row gets y 264, and the next ones 132 and 0.
  for (const bool isOwned : {true, false}) {
    for (CellPetEquip* cell : _cells) {
      const InfoPetEquip& piece = *cell->getEquipInfo();
      if ((piece.getLevel() > 0) != isOwned) continue;
      cell->setY(cell->parent()->height() - (heights[piece.getSlot()] += cell->height()));
    }
  }
}

void PetEquipScene::setTable(int slot) {
  for (int i = 0; i < std::ssize(_tables); ++i) _tables[i]->setVisible(i == slot);
}

void PetEquipScene::uiRedraw() {
  // Sorting comes along because a piece that has just got its first level moves up among the owned
  // ones.
  sortRows();
  for (CellPetEquip* cell : _cells) cell->drawPetEquip();
  uiPetEquipBonusEffect();
}

// --- The boxes ----------------------------------------------------------------------------------

void PetEquipScene::uiBoxBar() {
  Sprite* bar =
      ui::put(this, Sprite::create("Assets/ui/pet/pet_equipment_bar_1.png"), {width() / 2, 0}, {0.5f, 0});
  const float y = bar->height() / 2;
  const std::string title = ui::text("t_pet_equip_box_title_1");
  ui::put(bar, ui::label(title, {.box = {340, 46}, .horizontal = Align::start}), {130, y + 28}, {0, 0.5f});
  const ui::Look look{.size = 22,
                      .color = ui::dimText,
                      .box = {340, 68},
                      .horizontal = Align::start,
                      .vertical = Align::start};
  ui::put(bar, ui::label(ui::text("t_pet_equip_box_desc_1"), look), {130, y + 10}, {0, 1});

  _boxButton = ui::button(
      boxButtonPicture, title, [this](Ref*) { onClickShowBox(); }, 28);
  ui::put(ui::addMenu(bar), _boxButton, {bar->width() - 20, y - 5}, {1, 0.5f})->setName("BOXES");
  UIReddot* dot =
      addReddot(_boxButton, {_boxButton->width() - 15, _boxButton->height() - 15}, {0.5f, 0.5f}, false);
  RefreshReddotManager::getInstance()->addUI(E_REFRESH_REDDOT::PET_EQUIP_BOX, dot);
}

void PetEquipScene::drawEvent() {
  Sprite* picture = Sprite::create(_isEvent ? "Assets/ui/pet/event_btn_pet1_1.png" : boxButtonPicture);
  // The mark is a child of the picture and not of the button, so it comes and goes with the
  // picture.
  if (_isEvent)
    ui::put(picture, CellPetEquipSlot::createEventMark(), {picture->width() / 2, picture->height()});
  _boxButton->setNormalImage(picture);
}

void PetEquipScene::onClickShowBox() {
  // If the event began or ended since the last drawing, this tap just brings the button up to
  // date, and the next one opens the boxes. As the two flags differ, flipping the stored one makes
  // them equal.
  if (_isEvent != PetManager::isEquipBoxEvent()) {
    _isEvent = !_isEvent;
    return drawEvent();
  }
  PetManager::getInstance()->requestEquipBoxInfo(
      PopupLoading::whenAnswered(this, &PetEquipScene::callbackBoxInfo));
}

void PetEquipScene::callbackBoxInfo(bool succeeded) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_2");
    return;
  }
  // The popup is created after the answer, so it is built from the fresh box data. What it changes
  // comes back to the rows through uiRedraw.
  PopupPetEquipRandomBox* popup = PopupPetEquipRandomBox::create();
  popup->setCallbackRedraw(whileAlive(this, [this] { uiRedraw(); }));
  popup->show();
}
