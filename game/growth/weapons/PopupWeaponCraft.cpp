#include "game/growth/weapons/PopupWeaponCraft.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/LoadingBar.h"
#include "game/core/E_REFRESH_REDDOT.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/weapons/WeaponLooks.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr E_MINERAL lastMineral = 11;
const Size cellSize(112, 89);

E_ITEMS itemOf(E_MINERAL mineral) {
  return static_cast<E_ITEMS>(static_cast<int>(E_ITEMS::MINERAL_1) + mineral - 1);
}

std::string shortCount(int count) {
  return TovUtils::convertNumberToShort(std::to_string(count));
}

}  // namespace

PopupWeaponCraft::PopupWeaponCraft() = default;
PopupWeaponCraft::~PopupWeaponCraft() = default;

bool PopupWeaponCraft::init(E_EQUIP weapon) {
  _weapon = GameData::getInstance()->GetEquipWeaponInfo(weapon);
  if (!_weapon || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUi();
  return true;
}

void PopupWeaponCraft::initUi() {
  _frame->setContentSize({729, 960});
  _frame->setAnchor(0.5f, 0);
  _frame->setY(25);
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
  ui::put(_contentsArea, name, {middle, line.top()}, {0.5f, 0});
  const ui::Look comment{.size = 22, .box = {400, 140}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(_contentsArea, ui::label(_weapon->getComment(), comment), {middle, line.origin().y - 10},
          {0.5f, 1});
}

void PopupWeaponCraft::uiMine() {
  _mineArea->removeAll();
  NineSlice* box = ui::put(_mineArea, NineSlice::create("Assets/ui_common/box.png", {}, {570, 350}),
                           ui::middle(_mineArea));
  const Vec2 heading(box->width() / 2, box->height() - 20);
  ui::put(box, NineSlice::create("Tov/10x10.png", {}, {566, 36}), heading)->setColor({40, 49, 58});
  ui::put(box, ui::label(ui::text("t_ui_equip_legend_meterial"), {.color = ui::gold}), heading);

  constexpr int columns = 4;
  const Vec2 pitch(117, 94), topLeft(53, 295);
  for (E_MINERAL mineral = 1; mineral <= lastMineral; ++mineral) {
    const int column = (mineral - 1) % columns, row = (mineral - 1) / columns;
    const Vec2 offset(pitch.x * static_cast<float>(column), -pitch.y * static_cast<float>(row));
    ui::put(box, createMineralCell(mineral), topLeft + offset, {0, 1})->setTag(mineral);
  }
}

Node* PopupWeaponCraft::createMineralCell(E_MINERAL mineral) const {
  const int owned = UserInfo::getInstance()->getMineMineralCount(mineral);
  const int needed = _weapon->getBuyMineCount(mineral);
  Node* cell = ui::group(cellSize);
  const float middle = cellSize.width / 2;
  ui::put(cell, Sprite::create(GameData::getInstance()->GetMineMineralPath(mineral)), {middle, 24},
          {0.5f, 0});

  Sprite* bar = ui::put(cell, Sprite::create("Assets/ui/mine/week_weapon_bar1.png"), {middle, 0}, {0.5f, 0});
  bar->setScale(1.4f);
  const double percent = needed > 0 ? std::clamp(100.0 * owned / needed, 0.0, 100.0) : 0;
  ui::put(bar, LoadingBar::create("Assets/ui/mine/week_weapon_bar2.png", static_cast<float>(percent)), {0, 0},
          {0, 0});
  const std::string count = needed > 0 ? shortCount(owned) + "/" + shortCount(needed) : "-";
  ui::put(cell, ui::label(count, {.size = 16}), {middle, 12});

  if (owned < needed) {
    ui::put(cell, NineSlice::create("Assets/ui_common/box_item_1_3.png", {}, cellSize), {0, 0}, {0, 0});
    ui::put(cell, Sprite::create("Assets/ui/exclamation_mark_icon_2.png"), {0, cellSize.height}, {0, 1});
  }
  return cell;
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
  for (E_MINERAL mineral = 1; mineral <= lastMineral; ++mineral) {
    if (left(mineral) < 0) return showPopup<PopupCurrencyDetail>(itemOf(mineral));
  }

  for (E_MINERAL mineral = 1; mineral <= lastMineral; ++mineral)
    user->setMineMineralCount(mineral, left(mineral), false);
  DataManager::getInstance()->saveMine();
  user->setEquipHigh(_place, _weapon->getIdx());
  DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
  RefreshReddotManager::getInstance()->refreshUI(E_REFRESH_REDDOT::EQUIP_CRAFT);
  hide();
}
