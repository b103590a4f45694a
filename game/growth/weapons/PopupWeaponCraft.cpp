/*
 * Trades minerals for the right to buy a legend weapon with gold. The popup looks up the weapon,
 * stacks three areas in its frame and fills them with the picture, the mineral prices and the
 * button. Pressing the button checks all minerals before it takes any, then saves both the
 * minerals and the new highest weapon. Minerals can be sold to the player from here, after which
 * only their area is rebuilt.
 */
#include "game/growth/weapons/PopupWeaponCraft.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/Minerals.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/weapons/WeaponLooks.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shop/ui/ProductSale.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/trade/MineralPrices.h"

// The header only declares InfoEquipWeapon; here its definition is known, which the RefPtr to it
// may need when it is destroyed.
PopupWeaponCraft::PopupWeaponCraft() = default;
PopupWeaponCraft::~PopupWeaponCraft() = default;

bool PopupWeaponCraft::init(E_EQUIP weapon) {
  _weapon = GameData::getInstance()->GetEquipWeaponInfo(weapon);
  // initUi reads _weapon without a test, so a missing weapon has to end here.
  if (!_weapon || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUi();
  return true;
}

void PopupWeaponCraft::initUi() {
  _frame->setContentSize({729, 960});
  standAtBottom(25);
  // The areas follow the frame's fixed height of 960: button from 25 to 114, minerals from 139 to
  // 489, weapon from 489 to 860. The last 100 are left to the title.
  _buttonArea = weapons::addArea(_frame, 25, 25 + 89);
  _mineArea = weapons::addArea(_frame, 139, 139 + 350);
  _contentsArea = weapons::addArea(_frame, 489, _frame->height() - 100);
  addTitle(ui::text("t_ui_equip_legend_making"), 36);
  addCloseButton();
  uiContents();
  uiMine();
  uiButton();
}

void PopupWeaponCraft::uiContents() {
  const float middle = _contentsArea->width() / 2, top = _contentsArea->height();
  Sprite* box = ui::put(_contentsArea, Sprite::create(weapons::legendBox), {middle, top - 100});
  weapons::addPicture(box, _weapon->getIdx());

  const Rect line =
      ui::put(_contentsArea, Sprite::create(weapons::dividingLine), {middle, top - 200})->boundingBox();
  CText* name = ui::label(_weapon->getName(), {.size = 28, .color = weapons::legendColor});
  // Name and comment are placed from the line's edges: the name stands on it, the comment hangs 10
  // below it.
  ui::put(_contentsArea, name, {middle, line.top()}, {0.5f, 0});
  const ui::Look comment{.size = 22, .box = {400, 140}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(_contentsArea, ui::label(_weapon->getComment(), comment), {middle, line.origin().y - 10},
          {0.5f, 1});
}

void PopupWeaponCraft::uiMine() {
  // Also runs after a sale through drawMine, so the old prices must go first or the new ones would
  // lie over them.
  _mineArea->removeAll();
  const auto needed = [this](E_MINERAL mineral) { return _weapon->getBuyMineCount(mineral); };
  ui::put(_mineArea, ui::mineralPrices(needed, [this](E_MINERAL mineral) { onClickMine(mineral); }),
          ui::middle(_mineArea));
}

void PopupWeaponCraft::onClickMine(E_MINERAL mineral) {
  sellMinerals(this, mineral, [this] { drawMine(); });
}

void PopupWeaponCraft::uiButton() {
  auto* button = ui::button("Assets/ui_common/btn_on.png", ui::text("t_ui_making"),
                            [this](Ref* sender) { onClickEquipReinforce(sender); });
  button->setDisabledImage(Sprite::create("Assets/ui_common/btn_off.png"));
  button->setName("MAKE");
  ui::addMenu(_buttonArea, ui::middle(_buttonArea))->add(button);
}

void PopupWeaponCraft::onClickEquipReinforce(Ref*) {
  UserInfo* user = UserInfo::getInstance();
  // A weapon is made only once.
  if (_weapon->getIdx() <= user->getEquipHigh(_place)) return hide();
  const auto left = [&](E_MINERAL mineral) {
    return user->getMineMineralCount(mineral) - _weapon->getBuyMineCount(mineral);
  };
  // The first shortage ends the press before anything is spent. With 20 of a mineral and 30
  // needed, left gives -10 and that mineral's popup opens, while this one stays.
  for (E_MINERAL mineral = 1; mineral <= minerals::last; ++mineral) {
    if (left(mineral) < 0) return showPopup<PopupCurrencyDetail>(minerals::itemOf(mineral));
  }

  // Writes the remainders, such as 50 - 30 = 20, and saves them together after the loop.
  for (E_MINERAL mineral = 1; mineral <= minerals::last; ++mineral)
    user->setMineMineralCount(mineral, left(mineral), false);
  DataManager::getInstance()->saveMine();
  user->setEquipHigh(_place, _weapon->getIdx());
  DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
  hide();
}
