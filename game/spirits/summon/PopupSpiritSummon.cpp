/*
 * Shows the items of a summon in a grid that uncovers them, above a row with the player's
 * currencies, a close button and two further summons. The owner creates it, hands over the rewards
 * and callbacks, and then calls show(), which fills the grid. A further summon goes through the
 * funds check and the manager's request to callbackSummon, which replaces the rewards and rebuilds
 * both areas in place, so the same popup serves any number of summons.
 */
#include "game/spirits/summon/PopupSpiritSummon.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/raid/NewRaidManager.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritResults.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/summon/SummonButtons.h"
#include "game/ui/ItemViews.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/lists/UIRevealGrid.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

using Shine = UIRevealGrid::Shine;

// The area at the bottom gets what these two leave: a popup 1280 high would leave it 330.
constexpr float topHeight = 150, middleHeight = 800;
// Spirits from this grade up shine, and they also decide which sound is played.
constexpr int glowingGrade = 5;

// Null for any other item.
const InfoWeaponSpirit* spiritOf(const InfoItems& item) {
  if (item.getIdx() != static_cast<int>(E_ITEMS::WEAPON_SPIRIT)) return nullptr;
  return WeaponSpiritManager::getInstance()->getInfoWeaponSpirit(item.getTypeParams());
}

// The item must not be null. Other items and spirits below the glowing grade get no shine, and the
// highest grade gets a stronger one than those between.
Shine shineOf(const InfoItems* item) {
  const InfoWeaponSpirit* spirit = spiritOf(*item);
  if (!spirit || spirit->getGrade() < glowingGrade) return Shine::NONE;
  return spirit->getGrade() == InfoWeaponSpirit::highestGrade ? Shine::SPARKLE : Shine::GLOW;
}

Node* boxOf(const InfoItems& item) {
  const Size size(UIRevealGrid::boxSide, UIRevealGrid::boxSide);
  if (const InfoWeaponSpirit* spirit = spiritOf(item)) {
    // The frame depends on the grade, written with two digits: grade 3 takes
    // box_icon_spirit_03.png.
    Node* box = NineSlice::create(
        TovUtils::format("Assets/ui/spirit/box_icon_spirit_%02d.png", spirit->getGrade()), {}, size);
    ui::put(box, ui::pixelArt(spirit->getIconPath(), 1), ui::middle(box));
    return box;
  }
  ui::ItemBoxLook look{.size = size, .countSize = 22};
  if (item.getIdx() == static_cast<int>(E_ITEMS::SPIRIT_STONE))
    look.picture = "Assets/ui_common/box_item_2_1.png";
  return ui::itemBox(&item, look);
}

}  // namespace

PopupSpiritSummon::PopupSpiritSummon() = default;
PopupSpiritSummon::~PopupSpiritSummon() = default;

// The middle area stays empty here, because the rewards are set only after creation; show() fills
// it.
bool PopupSpiritSummon::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  add(ColorLayer::create(Rgba(0, 0, 0, 200), contentSize()));
  Node* ribbon = ui::put(this, Sprite::create("Assets/ui_common/base_text_1_4.png"),
                         {width() / 2, height() - topHeight / 2});
  ui::put(ribbon, ui::label(ui::text("t_ui_raidshop_spiritbox_bt"), {.size = 26, .color = ui::gold}),
          ui::middle(ribbon));
  const float bottomHeight = height() - topHeight - middleHeight;
  _middle = ui::put(this, ui::group({width() - 10, middleHeight - 10}), {5, bottomHeight});
  _bottom = ui::put(this, ui::group({width() - 10, bottomHeight - 10}), {5, 10});
  uiBottom();
  return true;
}

// This only stores the rewards. A grid that is already shown doesn't change until uiMiddle() runs
// again.
void PopupSpiritSummon::setReward(const Vector<InfoItems*>& rewards) {
  _rewards = rewards;
}

void PopupSpiritSummon::show() {
  DelegatePopup::show();
  uiMiddle();
}

void PopupSpiritSummon::uiMiddle() {
  _middle->removeAll();
  // The grid's function holds its own copy of the list, so its positions still fit when a later
  // summon replaces _rewards.
  _middle->add(
      UIRevealGrid::create(_middle->contentSize(), _rewards.size(), [rewards = _rewards](int position) {
        Node* box = boxOf(*rewards[position]);
        box->setName("SUMMONED_" + std::to_string(position));
        return UIRevealGrid::Prize{box, shineOf(rewards[position])};
      }));
  // One shining item is enough for the rare sound; an empty list gets the ordinary one.
  const bool hasRare = std::any_of(_rewards.begin(), _rewards.end(),
                                   [](InfoItems* item) { return shineOf(item) != Shine::NONE; });
  SoundManager::SoundEffectStart(hasRare ? "Sound/spirit_rare.mp3" : "Sound/spirit_summon.mp3");
}

void PopupSpiritSummon::uiBottom() {
  constexpr float gap = 10;
  _bottom->removeAll();
  const Vec2 barPlace(_bottom->width() / 2, _bottom->height() - 30);
  ui::put(_bottom,
          UICurrency::create({E_ITEMS::DRAGON_BALL, E_ITEMS::SPIRIT_STONE}, {_bottom->width() - 120, 40}),
          barPlace, {0.5f, 0.5f})
      ->setCurrencyEffect(false);

  // Three buttons and two gaps fit the row: at a width of 720 a button is about 196.7 wide, and
  // the row takes 610.
  const Size size((width() - 100) / 3 - gap, 100);
  auto* menu = ui::addMenu(_bottom, {barPlace.x, barPlace.y - 90});
  auto* close = ui::wideButton(
      "Assets/ui_common/btn_upgrade_bg_2.png", size, ui::text("t_ui_confirm"),
      [this](Ref*) {
        // The popup stays open while a request is under way, since the answer is shown in it.
        if (!WeaponSpiritManager::getInstance()->isServerDispatch()) hide();
      },
      26);
  close->setName("CLOSE");
  menu->add(close);
  // A player whose dragon balls cover the price of 33 is offered 11 and 33, any other 1 and 11.
  // Tickets don't count for this choice.
  const bool isRich = NewRaidManager::getInstance()->getDragonBall() >= summoning::shownPrice(33);
  for (const int count : {isRich ? 11 : 1, isRich ? 33 : 11})
    menu->add(summoning::button(count, size, [this, count] { onClickSummon(count); }));
  menu->alignInRow(gap);
}

void PopupSpiritSummon::onClickSummon(int count) {
  auto* manager = WeaponSpiritManager::getInstance();
  if (manager->isServerDispatch()) return;
  // When the funds don't suffice, checkFunds has already told the player, so nothing more is said
  // here.
  if (!summoning::checkFunds(count, whileAlive(this, [this] { callbackTranferShop(); }))) return;
  manager->requestSpiritSummon(PopupLoading::whenAnswered(this, &PopupSpiritSummon::callbackSummon), count,
                               false);
}

void PopupSpiritSummon::callbackSummon(bool succeeded, int code, const Vector<InfoItems*>& rewards) {
  // A failure leaves the earlier rewards and buttons as they are.
  if (!succeeded)
    return void(PopupDefault::showNotice(code == spirits::tooFew ? "t_ui_error_31" : "t_ui_error_30"));
  // The new rewards must be stored before uiMiddle() reads them. The bottom is rebuilt too,
  // because the tickets and dragon balls that its buttons depend on may have changed.
  _rewards = rewards;
  spiritViews::announce();
  if (_summoned) _summoned();
  uiMiddle();
  uiBottom();
}

void PopupSpiritSummon::callbackTranferShop() {
  // The callback runs before hide(), so it doesn't depend on what hiding does to this popup.
  if (_transferShop) _transferShop();
  hide();
}
