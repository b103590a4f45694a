/*
 * Divides a bar into equal slots, one an item, each with an icon button and a count. Both ways to
 * create it end in the init for records, which builds the slots through uiCurrency; drawCurrency
 * afterwards only changes texts, scales and visibility. _items and _counts share their index, and
 * an empty slot has null in _counts, so whoever reads a count tests for that. A tap on the keys
 * sets _showsAllDigits for four seconds, in which their count may run across the slots after it.
 */
#include "game/ui/hud/UICurrency.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/Currency.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/prison/LeavePrison.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Upper limit for the scale of a count, about 0.79; drawCurrency goes below it where the room is
// too small.
constexpr float countScale = 11 / 14.0f;
constexpr float gainScale = 15 / 14.0f;
// Between a count and its icon, and at least as much before the next one.
constexpr float gap = 6;

// Such items start with a shortened count and get a touch area that shows it in full.
bool isKey(const InfoItems& item) {
  const auto kind = static_cast<E_ITEMS>(item.getIdx());
  return kind == E_ITEMS::KEY || kind == E_ITEMS::DEVIL_KEY;
}

std::string shortened(const std::string& count) {
  return TovUtils::convertNumberToShort(count, false);
}

}  // namespace

UICurrency::UICurrency() = default;
UICurrency::~UICurrency() = default;

UICurrency* UICurrency::create(const std::vector<E_ITEMS>& kinds, Size size) {
  return make<UICurrency>(kinds, size);
}

UICurrency* UICurrency::create(const Vector<InfoItems*>& items, Size size) {
  return make<UICurrency>(items, size);
}

// A kind without a record is given one with index 0, which uiCurrency turns into an empty slot.
// The other slots thus keep their width and position.
bool UICurrency::init(const std::vector<E_ITEMS>& kinds, Size size) {
  Vector<InfoItems*> items;
  for (const E_ITEMS kind : kinds) {
    InfoItems* item = ItemsManager::getInstance()->getItems(kind);
    // A kind that this version doesn't know keeps its place.
    items.push(item ? item : InfoItems::create(0));
  }
  return init(items, size);
}

bool UICurrency::init(const Vector<InfoItems*>& items, Size size) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  _items = items;
  setAnchor(0.5f, 0.5f);
  // The default size stands for none given. width() is then the one that ColorLayer::init has set,
  // so this must come after it.
  setContentSize(size == Size() ? Size(width(), 40) : size);
  _container = Node::create();
  _container->setContentSize(contentSize());
  add(_container);
  uiCurrency();
  RefreshManager::getInstance()->addUI(E_REFRESH::CURRENCY, this);
  return true;
}

// --- Slots --------------------------------------------------------------------------------------

void UICurrency::uiCurrency() {
  // The labels in _counts hang in the nodes removed here, so both are emptied together; a pointer
  // left over could outlive its label.
  _container->removeAll();
  _counts.clear();
  // Also keeps the division below from dividing by zero.
  if (_items.empty()) return;
  // Rounded down to whole units: 400 for three items gives slots of 133, and the last one ends at
  // 399.
  const Size slot(std::floor(width() / static_cast<float>(_items.size())), std::floor(height()));
  for (size_t i = 0; i < _items.size(); ++i) {
    const bool isKnown = _items[i]->getIdx() != 0 && _items[i]->isVersion();
    _counts.push_back(isKnown ? uiSlot(i, slot) : nullptr);
  }
  drawCurrency();
}

Label* UICurrency::uiSlot(size_t index, Size size) {
  InfoItems* item = _items[index];
  Node* slot = Node::create();
  slot->setContentSize(size);
  slot->setTag(item->getIdx());
  // The anchor is the top left corner, so the slot's position().x is its left edge, as
  // drawCurrency assumes. The count is anchored at its left for the same reason.
  ui::put(_container, slot, {static_cast<float>(index) * size.width, size.height}, {0, 1});

  auto* menu = ui::addMenu(slot);
  auto* icon = ui::button(item->getPath(), [this, item](Ref*) { onClickCurrencyIcon(*item); });
  icon->setTag(static_cast<int>(index));
  ui::put(menu, icon, {0, size.height / 2}, {0, 0.5f});

  Label* count = Label::createWithBitmapFont("0", fonts::number);
  count->setName("LABLE_COUNT");
  count->setColor(item->getColor());
  count->setShadow(Rgb::black, {3, -3}, 5);
  ui::put(slot, count, {icon->width() + gap, size.height / 2}, {0, 0.5f});

  if (isKey(*item)) {
    Node* area = Node::create();
    // Lies against the right edge and leaves the left 45 to the icon, which has a tap of its own.
    // In a slot 200 wide it reaches from 45 to 200.
    area->setContentSize({size.width - 45, size.height});
    auto* touch = TovNode::TovMenuItemSprite::create(area, nullptr, [this](Ref*) { onClickCurrency(); });
    ui::put(menu, touch, {size.width, size.height / 2}, {1, 0.5f});
  }
  return count;
}

// --- Counts -------------------------------------------------------------------------------------

void UICurrency::drawCurrency() {
  // All digits of the keys may take the room of the slots after them, which hide meanwhile.
  float covered = 0;
  for (size_t i = 0; i < _counts.size(); ++i) {
    Label* count = _counts[i];
    if (!count) continue;
    Node* slot = count->parent();
    const float left = slot->position().x + count->position().x;
    const bool takesAll = _showsAllDigits && isKey(*_items[i]);
    const float right = takesAll ? width() : slot->position().x + slot->width() - gap;
    // Slots are visited from left to right, so covered already holds where a key count before this
    // one ends. If that is 230 with slots of 133, the slot at 133 hides and the one at 266 stays.
    // With _showsAllDigits off, covered remains 0 and the hidden slots return.
    slot->setVisible(slot->position().x >= covered);
    count->setText(countOf(*_items[i]));
    // The text must be set before, since its width decides the scale. With room for 100, a text
    // 200 wide shrinks to 0.5, while one 110 wide stops at countScale.
    count->setScale(std::clamp((right - left) / count->width(), 0.0f, countScale));
    // boundingBox includes the scale just set, which width() leaves out.
    if (takesAll) covered = left + count->boundingBox().width;
  }
}

// A kind without a Currency or without a way to read it shows "0". Gold is shortened in any case,
// keys until they are tapped, the rest is written in full.
std::string UICurrency::countOf(const InfoItems& item) const {
  const auto kind = static_cast<E_ITEMS>(item.getIdx());
  const Currency* currency = Currency::of(kind);
  const std::string count = currency && currency->read ? currency->read(item.getTypeParams()) : "0";
  const bool isGold = kind == E_ITEMS::GOLD || kind == E_ITEMS::DEVIL_GOLD;
  return isGold || (isKey(item) && !_showsAllDigits) ? shortened(count) : count;
}

void UICurrency::refresh(E_REFRESH topic, const ValueMap& values) {
  if (topic != E_REFRESH::CURRENCY) return;
  // The topic comes in two forms: without values the counts are redrawn, with them a gain may
  // float up and the counts stay as they are.
  if (values.isEmpty()) return drawCurrency();
  if (_showsGains && values.has("type") && values.has("count"))
    showGain(values["type"].toInt(), values["count"].toText(), values["pet"].toBool());
}

// Only the first slot with this index shows the gain; if that slot is empty, nothing happens.
void UICurrency::showGain(int idx, const std::string& count, bool isOfPet) {
  for (size_t i = 0; i < _counts.size(); ++i) {
    if (_items[i]->getIdx() != idx) continue;
    Label* total = _counts[i];
    if (!total) return;
    Label* gain = Label::createWithBitmapFont("+ " + shortened(count), fonts::number);
    gain->setScale(gainScale);
    gain->setColor(isOfPet ? Rgb::white : total->color());
    // moveBy is relative, so it can start before ui::put sets the position. After 0.4 seconds the
    // label removes itself, and nobody has to keep track of it.
    gain->run(action::sequence(action::easeIn(action::moveBy(0.2f, {0, 20}), 3), action::fadeOut(0.2f),
                               action::removeSelf()));
    ui::put(total, gain, {0, total->height()}, {0, 0});
    return;
  }
}

// --- Touches ------------------------------------------------------------------------------------

void UICurrency::onClickCurrencyIcon(const InfoItems& item) {
  const auto kind = static_cast<E_ITEMS>(item.getIdx());
  if (isInPrison()) return;
  const bool isOfGuild = kind == E_ITEMS::ADVENTURE_CORE || kind == E_ITEMS::ADVENTURE_TICKET ||
                         kind == E_ITEMS::ADVENTURE_RELIC;
  // These three things stay unexplained until the adventure tutorial is done.
  if (isOfGuild && AdventureManager::getInstance()->getTutorialStep() < AdventureManager::tutorialDone)
    return;
  if (kind == E_ITEMS::COSTUME_COUPON) {
    auto* popup =
        PopupDefault::create(ui::text("t_ui_costume_coupon"), ui::text("t_ui_costume_coupon_explain"));
    popup->addButton(ui::text("t_ui_confirm"));
    return popup->show();
  }
  showPopup<PopupCurrencyDetail>(kind, PopupCurrencyDetail::E_TYPE::INFORMATION, item.getTypeParams());
}

void UICurrency::onClickCurrency() {
  // A tap while all digits show is ignored. Otherwise a second sequence would start, and the end
  // of the first would cut it short.
  if (_showsAllDigits) return;
  _showsAllDigits = true;
  drawCurrency();
  run(action::sequence(action::wait(4), action::call([this] {
                         _showsAllDigits = false;
                         drawCurrency();
                       })));
}
