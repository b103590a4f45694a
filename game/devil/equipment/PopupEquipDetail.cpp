/*
 * Shows the item worn in one slot with its option steps, and lets the player reinforce it or, once
 * that is complete, evolve it. redrawContents rebuilds the item's texts, the button and the list
 * from the player's state, at setup and after a change. Reinforcing pays keys and finishes at
 * once; evolving asks first, checks again, then hands costumeCoins a purchase with one callback
 * that applies the evolution and another that redraws this popup. The row that opened the popup is
 * told of both changes through its follow.
 */
#include "game/devil/equipment/PopupEquipDetail.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/devil/CostumeCoins.h"
#include "game/devil/DevilDom.h"
#include "game/devil/DevilKeys.h"
#include "game/devil/cells/CellDevilEquip.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float frameWidth = 729;
// The item's box and those of the steps end here, and their texts follow.
constexpr float boxRight = 0.2f * frameWidth;
constexpr float textLeft = boxRight + 20;
constexpr Size textBox{frameWidth - textLeft - 30, 42};

CText* addLine(Node* parent, const std::string& text, float size, float y, Rgb color = Rgb::white) {
  const ui::Look look{
      .size = size, .color = color, .box = textBox, .horizontal = Align::start, .wraps = false};
  return ui::put(parent, ui::label(text, look), {textLeft, y}, {0, 0.5f});
}

// The price stands at a share of the button's width.
void addPrice(Node* button, float x, const char* icon, const std::string& price, Rgb color) {
  // On a button 360 wide, a share of 0.3 places a price at 108 and 0.72 at 259.2; with at most 150
  // each, two of them stand side by side.
  const ui::AmountLook look{.iconSide = 44, .textSize = 28, .color = color, .maxWidth = 150};
  ui::put(button, ui::amount(icon, TovUtils::convertNumberToShort(price), look),
          {button->width() * x, button->height() * 0.32f});
}

}  // namespace

PopupEquipDetail::PopupEquipDetail() = default;
PopupEquipDetail::~PopupEquipDetail() = default;

bool PopupEquipDetail::init(ModelCellDevil::CellDevilEquip* row) {
  const DevilDom* stage = DevilDom::getInstance();
  // The stage gives the height that the frame must leave free, so without it the popup is not
  // built.
  if (!stage || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _row = row;
  _slot = row->getSlot();
  // The hero stays in sight, so that the player sees what he puts on.
  _frame->setContentSize({frameWidth, height() - stage->battleSize().height});
  _frame->setY(_frame->height() / 2);
  addTitle(ui::text("t_ui_equip"), 36);
  addCloseButton();

  // The list ends above the button: that stands at 20 and is 110 high, so it reaches 130, below
  // the list's bottom at 140.
  constexpr float listBottom = 140, aboveList = 230;
  _contents = ui::put(_frame, ui::group(_frame->contentSize()), {0, 0}, {0, 0});
  _options = CListView::create(this, {frameWidth, _frame->height() - listBottom - aboveList});
  ui::put(_frame, _options, {0, listBottom}, {0, 0})->setName("OPTIONS");
  _menu = ui::addMenu(_frame, {frameWidth / 2, 20});
  // Contents, list and menu must exist by now, as drawing fills all three.
  redrawContents();
  return true;
}

int PopupEquipDetail::reinforceLevel() const {
  return UserInfo::getInstance()->getEquipReinforceLevelDevil(_slot);
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupEquipDetail::redrawContents() {
  uiContents();
  uiButton();
  _options->reloadData();
}

void PopupEquipDetail::uiContents() {
  // Each redraw starts from an empty group; otherwise new texts would lie over the old ones.
  _contents->removeAll();
  const float middle = _contents->height() - 152;
  Sprite* box =
      ui::put(_contents, Sprite::create("Assets/ui_common/box_quest.png"), {boxRight, middle}, {1, 0.5f});
  ui::fit(ui::put(box, ui::pixelArt(devilEquipment::icon(_slot), 1), ui::middle(box)), box->width());

  addLine(_contents, devilEquipment::title(_slot), 32, middle + 40, ui::yellow);
  addLine(_contents,
          ui::text("t_ui_equip_msg_1", UserInfo::getInstance()->getEquipDevil(_slot), reinforceLevel()), 28,
          middle);
  addLine(_contents, devilEquipment::description(_slot) + " : " + devilEquipment::effectText(_slot), 30,
          middle - 40);
}

Size PopupEquipDetail::listviewCellSize(CListView*, int) {
  return {frameWidth, 120};
}

int64_t PopupEquipDetail::listviewNumberOfCells(CListView*) {
  return devilEquipment::optionSteps;
}

void PopupEquipDetail::listviewCell(CListView*, Layout* cell, int index) {
  // Cells count from 0 and steps from 1, so cell 9 shows step 10, the last.
  const devilEquipment::OptionStep step = devilEquipment::optionStep(_slot, index + 1);
  const float middle = cell->height() / 2;
  Sprite* box =
      ui::put(cell, Sprite::create("Assets/ui_devil/weapon/equip_box.png"), {boxRight, middle}, {1, 0.5f});
  const std::string badge = SafeFormat::fill("Assets/ui_devil/weapon/equip_num_%d.png", step.rank);
  // A step that is not reached has its icon, badge and both texts dimmed, while the box's own
  // opacity is left alone.
  for (Node* part : std::initializer_list<Node*>{
           ui::put(box, ui::pixelArt(step.icon, 3), ui::middle(box)),
           ui::put(box, Sprite::create(badge), {box->width() - 8, 8}, {1, 0}),
           addLine(cell, step.text, 28, middle + 22),
           addLine(cell, ui::text("t_ui_equip_msg_2", step.item, step.level), 25, middle - 20)})
    part->setOpacity(step.isReached ? 255 : 120);
}

// --- The button ---------------------------------------------------------------------------------

void PopupEquipDetail::uiButton() {
  // Below reinforcement 20 the button reinforces; at 20 it evolves, as long as the item is below
  // 17. Item 17 at reinforcement 20 leaves the menu empty.
  _menu->removeAll();
  if (reinforceLevel() < devilEquipment::maxReinforce) return uiReinforceButton();
  if (UserInfo::getInstance()->getEquipDevil(_slot) < devilEquipment::lastItem) uiEvolutionButton();
}

Node* PopupEquipDetail::addButton(const char* name, const std::string& caption,
                                  std::function<bool()> isAffordable, std::function<void()> pressed) {
  constexpr Size size{360, 110};
  NineSlice* ground = NineSlice::create("Assets/ui_common/btn_upgrade_bg.png", {}, size);
  auto* button = TovNode::TovMenuItemSprite::create(ground, nullptr,
                                                    [pressed = std::move(pressed)](Ref*) { pressed(); });
  ui::put(_menu, button, {0, 0}, {0.5f, 0})->setName(name);
  ui::put(button, ui::label(caption, {.size = 28, .box = {0.9f * size.width, 42}}),
          {size.width / 2, 0.72f * size.height});
  // The check repeats every half second, since the balance can change while the popup is open. It
  // changes only the picture: a button that looks unaffordable can still be pressed, so the
  // handlers check the price themselves.
  addRefresher(button, 0.5f, [ground, isAffordable = std::move(isAffordable)] {
    ground->setPicture(isAffordable() ? "Assets/ui_common/btn_upgrade_bg.png"
                                      : "Assets/ui_common/btn_upgrade_max.png");
  });
  return button;
}

void PopupEquipDetail::uiReinforceButton() {
  // The price is copied into the check; a purchase redraws the menu and so gives the button the
  // next price.
  const std::string keys = devilEquipment::reinforceKeys(_slot);
  Node* button = addButton(
      "REINFORCE", ui::text("t_ui_upgrade"), [keys] { return devilKeys::cover(keys); },
      [this] { onEquipReinforce(); });
  addPrice(button, 0.5f, devilKeys::icon, keys, devilKeys::color);
}

void PopupEquipDetail::uiEvolutionButton() {
  const std::string keys = devilEquipment::evolutionKeys(_slot);
  const int coins = devilEquipment::evolutionCoins(_slot);
  // The answer arrives after this function has returned, so the request is tied to the popup
  // through whileAlive.
  const auto ask = [this] {
    PopupDefault::ask(devilEquipment::title(_slot), ui::text("t_ui_equip_msg_3"),
                      whileAlive(this, [this] { requestEvolutionCostumeCoin(); }));
  };
  Node* button = addButton(
      "EVOLVE", ui::text("t_ui_promo"),
      [keys, coins] { return devilKeys::cover(keys) && costumeCoins::balance() >= coins; }, ask);
  addPrice(button, 0.3f, devilKeys::icon, keys, devilKeys::color);
  addPrice(button, 0.72f, "Assets/icon/icon_coin_2.png", std::to_string(coins), {255, 223, 28});
  costumeCoins::showWhenKnown(button);
}

// --- Reinforcing and evolving -------------------------------------------------------------------

void PopupEquipDetail::onEquipReinforce() {
  const int level = reinforceLevel();
  // The limit is tested before pay is called, so a press at full reinforcement costs nothing. If
  // pay fails, the level stays as it is.
  if (level >= devilEquipment::maxReinforce || !devilKeys::pay(devilEquipment::reinforceKeys(_slot))) return;
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  UserInfo::getInstance()->setEquipReinforceLevelDevil(_slot, level + 1, true);
  _row->follow();
  redrawContents();
}

void PopupEquipDetail::requestEvolutionCostumeCoin() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  const costumeCoins::Purchase purchase{.category = costumeCoins::Purchase::EVOLUTION,
                                        .coins = devilEquipment::evolutionCoins(_slot),
                                        .keys = devilEquipment::evolutionKeys(_slot),
                                        .subject = _slot,
                                        .step = UserInfo::getInstance()->getEquipDevil(_slot)};
  // Time has passed since the question was asked, so the conditions are tested again. The keys are
  // taken later, by evolve.
  if (reinforceLevel() < devilEquipment::maxReinforce || !devilKeys::check(purchase.keys)) return;
  // Holds the slot by value and not the popup, so the evolution can be applied without it. The row
  // has to follow after evolve, as it reads the new item.
  const auto grant = [slot = _slot,
                      showInRow = whileAlive(_row.get(), [row = _row.get()] { row->follow(); })]() mutable {
    devilEquipment::evolve(slot);
    showInRow();
  };
  costumeCoins::spend(this, purchase, grant, [this] { onSuccessReinforceEvolution(); });
}

void PopupEquipDetail::onSuccessReinforceEvolution() {
  // After an evolution the reinforcement is back at 0, so the redraw brings the reinforce button
  // again.
  redrawContents();
  // The server has the coins already, so it should also know what they have bought.
  DataManager::getInstance()->requestSave(PopupLoading::whenAnswered(this, [](bool) {}));
}
