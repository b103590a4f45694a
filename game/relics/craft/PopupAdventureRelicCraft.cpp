#include "game/relics/craft/PopupAdventureRelicCraft.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/RelicViews.h"
#include "game/relics/craft/CraftButtons.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float topHeight = 150, middleHeight = 800, rowHeight = 130, boxSide = 100, boxStep = 125;
constexpr int columns = 5, rowsInView = 6;
// From these grades on a relic glows, and sparkles too.
constexpr int glowingGrade = 4, sparklingGrade = 5;

// Null for any other item.
const InfoAdventureRelic* relicOf(const InfoItems& item) {
  if (item.getIdx() != static_cast<int>(E_ITEMS::ADVENTURE_RELIC)) return nullptr;
  return AdventureRelicManager::getInstance()->getInfoRelic(item.getTypeParams());
}

int gradeOf(const InfoItems* item) {
  const InfoAdventureRelic* relic = relicOf(*item);
  return relic ? relic->getGrade() : 0;
}

Node* boxOf(const InfoItems& item) {
  const InfoAdventureRelic* relic = relicOf(item);
  if (!relic) return ui::itemBox(&item, {.size = {boxSide, boxSide}, .countSize = 22});
  Node* box = relicViews::gradeBox(*relic, boxSide);
  ui::put(box, relicViews::picture(*relic, 88), ui::middle(box));
  ui::put(box, Sprite::create(relicViews::corePicture(relic->getArea())), {5, boxSide - 5}, {0, 1})
      ->setScale(0.4f);
  return box;
}

Node* glowOf(int grade) {
  Sprite* glow = Sprite::create(grade == sparklingGrade ? "Assets/ui_common/box_item_fx1_2.png"
                                                        : "Assets/ui_common/box_item_fx1_1.png");
  glow->setName("GLOW");
  ui::fit(glow, 190);
  glow->run(action::forever(action::rotateBy(2, 360)));
  return glow;
}

Node* sparkle() {
  Sprite* sprite = ui::pixelArt("Assets/ui_common/box_item_82_2_1.png", 2);
  sprite->run(action::forever(ui::play("Assets/ui_common/box_item_82_2_%d.png", 7)));
  return sprite;
}

// The rows that scroll into view begin the count anew.
float secondsBefore(int row, int column) {
  return static_cast<float>(row > rowsInView ? row - rowsInView - 1 : row) / 10 + column * 0.02f;
}

}  // namespace

PopupAdventureRelicCraft::PopupAdventureRelicCraft() = default;
PopupAdventureRelicCraft::~PopupAdventureRelicCraft() = default;

bool PopupAdventureRelicCraft::init() {
  if (!GuildPopup::init(DelegatePopupType::FRAMELESS)) return false;
  setHideBackKey(false);
  add(ColorLayer::create(Rgba(0, 0, 0, 200), contentSize()));
  const float middleBottom = height() - topHeight - middleHeight;
  _middle = ui::put(this, ui::group({width() - 10, middleHeight}), {5, middleBottom});
  _bottom = ui::put(this, ui::group({width() - 10, middleBottom - 10}), {5, 10});
  return true;
}

void PopupAdventureRelicCraft::setReward(const Vector<InfoItems*>& items) {
  _items = items;
}

void PopupAdventureRelicCraft::setCore(InfoAdventureCore* core) {
  _core = core;
}

void PopupAdventureRelicCraft::show() {
  GuildPopup::show();
  uiTop();
  uiMiddle();
  uiBottom();
}

void PopupAdventureRelicCraft::uiTop() {
  Sprite* ribbon = Sprite::create("Assets/ui_common/base_text_1_4.png");
  ui::put(this, ribbon, {width() / 2, height() - topHeight / 2});
  const ui::Look look{.size = 26, .color = ui::gold, .box = {ribbon->width() - 10, ribbon->height()}};
  ui::put(ribbon, ui::label(ui::text("t_ui_advt_info_title_8"), look), ui::middle(ribbon));
}

// --- The boxes ----------------------------------------------------------------------------------

void PopupAdventureRelicCraft::uiMiddle() {
  _middle->removeAll();
  _isAllRevealed = false;
  relicViews::addTable(_middle, this, {_middle->width(), middleHeight - 10},
                       {_middle->width() / 2, middleHeight - 10});
  const bool hasRare = std::any_of(_items.begin(), _items.end(),
                                   [](InfoItems* item) { return gradeOf(item) >= glowingGrade; });
  SoundManager::SoundEffectStart(hasRare ? "Sound/relic_rare.mp3" : "Sound/relic_craft.mp3");
}

int PopupAdventureRelicCraft::numberOfCellsInTableView(TableView*) {
  return (static_cast<int>(_items.size()) + columns - 1) / columns;
}

Size PopupAdventureRelicCraft::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* PopupAdventureRelicCraft::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  const int end = std::min((index + 1) * columns, static_cast<int>(_items.size()));
  for (int position = index * columns; position < end; ++position) uiItem(table, cell, position);
  if (index == numberOfCellsInTableView(table) - 1) _isAllRevealed = true;
  return cell;
}

void PopupAdventureRelicCraft::uiItem(TableView* table, Node* cell, int position) {
  using namespace action;
  const int row = position / columns, column = position % columns, grade = gradeOf(_items[position]);
  const Vec2 place(table->width() / 2 + (column - columns / 2) * boxStep, rowHeight / 2);
  Node* box = ui::put(cell, boxOf(*_items[position]), place);
  box->setName("CRAFTED_" + std::to_string(position));
  box->setZ(1);
  if (grade >= sparklingGrade) ui::put(box, sparkle(), ui::middle(box));
  Node* glow = grade >= glowingGrade ? ui::put(cell, glowOf(grade), place) : nullptr;
  if (_isAllRevealed) return;

  const float delay = secondsBefore(row, column);
  for (Node* hidden : {box, glow}) {
    if (!hidden) continue;
    hidden->setVisible(false);
    hidden->run(sequence(wait(delay), action::show()));
  }
  ui::put(box, NineSlice::create("Assets/ui_common/box_item_82_1.png", {}, box->contentSize()),
          ui::middle(box))
      ->run(sequence(wait(delay), fadeOut(0.2f)));

  const bool endsRow = column == columns - 1 || position + 1 == static_cast<int>(_items.size());
  if (!endsRow || position + 1 < rowsInView * columns) return;
  box->run(sequence(wait(delay), call([table] { table->setOffset(table->highestOffset(), true); })));
}

// --- Crafting again, and leaving ----------------------------------------------------------------

void PopupAdventureRelicCraft::uiBottom() {
  constexpr float barHeight = 40;
  _bottom->removeAll();
  const Vec2 barPlace(_bottom->width() / 2, _bottom->height() - 30);
  if (InfoItems* balance = ItemsManager::getInstance()->getItems(E_ITEMS::ADVENTURE_CORE)) {
    balance->setTypeParams(_core->getIdx());
    ui::put(_bottom, UICurrency::create(Vector<InfoItems*>{balance}, {_bottom->width() - 120, barHeight}),
            barPlace)
        ->setCurrencyEffect(false);
  }
  if (_core->getIdx() != cores::friends) {
    crafting::addButtons(_bottom, {barPlace.x, barPlace.y - barHeight}, (width() - 100) / 3, *_core,
                         [this](int amount) { onClickCraft(amount); });
  }
  auto* close = ui::wideButton(
      "Assets/ui_common/btn_1_1_on.png", {300, 107}, ui::text("t_ui_close"), [this](Ref*) { onClickClose(); },
      26);
  close->setName("CLOSE");
  ui::put(ui::addMenu(_bottom), close, {barPlace.x, 50}, {0.5f, 0});
}

void PopupAdventureRelicCraft::onClickCraft(int amount) {
  if (!crafting::canPay(*_core, amount))
    return crafting::showShortage(*_core, whileAlive(this, [this] { callbackTranferShop(); }));
  AdventureRelicManager::getInstance()->requestCraftRelic(
      PopupLoading::whenAnswered(this, &PopupAdventureRelicCraft::callbackSummon), _core->getIdx(), amount);
}

void PopupAdventureRelicCraft::callbackSummon(bool, int code, const Vector<InfoItems*>& items) {
  if (code != guild::code::success) {
    guild::showRelicFailure(code);
    return onClickClose();
  }
  _items = items;
  crafting::announce();
  if (_crafted) _crafted();
  uiMiddle();
  uiBottom();
}

void PopupAdventureRelicCraft::callbackTranferShop() {
  if (_transferShop && guild::tutorialStep() > guild::step::craftRelics) _transferShop();
  onClickClose();
}

void PopupAdventureRelicCraft::onClickClose() {
  if (const auto tutorial = std::exchange(_tutorial, nullptr)) tutorial();
  hide();
}
