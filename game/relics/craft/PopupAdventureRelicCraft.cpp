/*
 * Shows what a craft has made and lets the player craft again without leaving the popup. init only
 * lays out two empty groups; show fills them from the items and the core, so setReward and setCore
 * have to come first. A further craft goes from a button through onClickCraft and the manager's
 * request to callbackSummon, which replaces the items and redraws both groups in place. Closing, a
 * failed craft and the way to the shop all end in onClickClose, which lets the tutorial go on.
 */
#include "game/relics/craft/PopupAdventureRelicCraft.h"

#include <algorithm>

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
#include "game/ui/lists/UIRevealGrid.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float topHeight = 150, middleHeight = 800, boxSide = UIRevealGrid::boxSide;
// From these grades on a relic glows, and sparkles too.
constexpr int glowingGrade = 4, sparklingGrade = 5;

// Null for any other item.
const InfoAdventureRelic* relicOf(const InfoItems& item) {
  if (item.getIdx() != static_cast<int>(E_ITEMS::ADVENTURE_RELIC)) return nullptr;
  return AdventureRelicManager::getInstance()->getInfoRelic(item.getTypeParams());
}

// Gives 0 for an item that is no relic, so it neither glows nor counts towards the rare sound.
int gradeOf(const InfoItems* item) {
  const InfoAdventureRelic* relic = relicOf(*item);
  return relic ? relic->getGrade() : 0;
}

// An item that is no relic gets the plain item box with the same side, so that the grid stays
// even.
Node* boxOf(const InfoItems& item) {
  const InfoAdventureRelic* relic = relicOf(item);
  if (!relic) return ui::itemBox(&item, {.size = {boxSide, boxSide}, .countSize = 22});
  Node* box = relicViews::gradeBox(*relic, boxSide);
  ui::put(box, relicViews::picture(*relic, 88), ui::middle(box));
  ui::put(box, Sprite::create(relicViews::corePicture(relic->getArea())), {5, boxSide - 5}, {0, 1})
      ->setScale(0.4f);
  return box;
}

// The higher bound is tested first, since grade 5 passes both: 5 sparkles, 4 glows and 3 does
// neither.
UIRevealGrid::Shine shineOf(int grade) {
  if (grade >= sparklingGrade) return UIRevealGrid::Shine::SPARKLE;
  return grade >= glowingGrade ? UIRevealGrid::Shine::GLOW : UIRevealGrid::Shine::NONE;
}

}  // namespace

PopupAdventureRelicCraft::PopupAdventureRelicCraft() = default;
PopupAdventureRelicCraft::~PopupAdventureRelicCraft() = default;

bool PopupAdventureRelicCraft::init() {
  if (!GuildPopup::init(DelegatePopupType::FRAMELESS)) return false;
  add(ColorLayer::create(Rgba(0, 0, 0, 200), contentSize()));
  // The y axis points up, so the bottom part gets what the other two leave. A popup 1280 high
  // leaves 1280 - 150 - 800 = 330, which makes a group 320 high that starts at 10.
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
  const Size size(_middle->width(), middleHeight - 10);
  // The lambda holds its own copy of the list, so a box made after callbackSummon has replaced
  // _items still belongs to this grid.
  _middle->add(UIRevealGrid::create(size, _items.size(), [items = _items](int position) {
    Node* box = boxOf(*items[position]);
    box->setName("CRAFTED_" + std::to_string(position));
    return UIRevealGrid::Prize{box, shineOf(gradeOf(items[position]))};
  }));
  // One sound stands for the whole craft: a single relic of grade 4 among ten is enough for the
  // rare one.
  const bool hasRare = std::any_of(_items.begin(), _items.end(),
                                   [](InfoItems* item) { return gradeOf(item) >= glowingGrade; });
  SoundManager::SoundEffectStart(hasRare ? "Sound/relic_rare.mp3" : "Sound/relic_craft.mp3");
}

// --- Crafting again, and leaving ----------------------------------------------------------------

void PopupAdventureRelicCraft::uiBottom() {
  constexpr float barHeight = 40;
  _bottom->removeAll();
  const Vec2 barPlace(_bottom->width() / 2, _bottom->height() - 30);
  // The item type alone does not tell the cores apart, so the balance is given this core's number
  // before the bar is built from it.
  if (InfoItems* balance = ItemsManager::getInstance()->getItems(E_ITEMS::ADVENTURE_CORE)) {
    balance->setTypeParams(_core->getIdx());
    ui::put(_bottom, UICurrency::create(Vector<InfoItems*>{balance}, {_bottom->width() - 120, barHeight}),
            barPlace)
        ->setCurrencyEffect(false);
  }
  // Relics from the friends' core are not crafted again from here; the popup then offers only the
  // close button.
  if (_core->getIdx() != cores::friends) {
    crafting::addButtons(_bottom, {barPlace.x, barPlace.y - barHeight}, (width() - 100) / 3, *_core,
                         [this](int amount) { onClickCraft(amount); });
  }
  auto* close = ui::wideButton(
      "Assets/ui_common/btn_1_1_on.png", {300, 107}, ui::text("t_ui_close"), [this](Ref*) { onClickClose(); },
      26);
  close->setName("CLOSE");
  setCloseButton(close);
  ui::put(ui::addMenu(_bottom), close, {barPlace.x, 50}, {0.5f, 0});
}

void PopupAdventureRelicCraft::onClickCraft(int amount) {
  // The amount counts relics, not cores. The way to the shop is bound with whileAlive, because it
  // may be taken when this popup is already gone.
  if (!crafting::canPay(*_core, amount))
    return crafting::showShortage(*_core, whileAlive(this, [this] { callbackTranferShop(); }));
  AdventureRelicManager::getInstance()->requestCraftRelic(
      PopupLoading::whenAnswered(this, &PopupAdventureRelicCraft::callbackSummon), _core->getIdx(), amount);
}

// The code decides, not the flag. The new items must be stored before uiMiddle draws them, and
// uiBottom runs again because the craft has changed the balance and what the buttons can offer.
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
  // The step is read before onClickClose, whose tutorial callback may move it on. While the player
  // is still at the crafting step the popup just closes.
  if (_transferShop && guild::tutorialStep() > guild::step::craftRelics) _transferShop();
  onClickClose();
}

void PopupAdventureRelicCraft::onClickClose() {
  // The callback is taken out of its field before it runs, so closing a second time cannot run it
  // again.
  if (const auto tutorial = std::exchange(_tutorial, nullptr)) tutorial();
  hide();
}
