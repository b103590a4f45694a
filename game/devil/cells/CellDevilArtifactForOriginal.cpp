/*
 * Shows one artifact of the normal world and lets the player raise it with devil keys, with points
 * or by taking a pack. The true level is in UserInfo, while _level is the one last drawn; update
 * compares the two to choose between a full redraw and one of the buttons alone. The three ways to
 * raise it all end in drawUpgrade. The packs taken are counted in the store under a key for each
 * artifact, and that count selects the next product and its picture until the offer ends.
 */
#include "game/devil/cells/CellDevilArtifactForOriginal.h"

#include <algorithm>

#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/devil/DevilKeys.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/calculators/PopupCalArtifact.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/ui/PictureButton.h"
#include "game/ui/TovMenu.h"
#include "game/ui/Ui.h"

namespace ModelCellDevil {
namespace {

// Counts of 0 and 1 lead to pack_1 and pack_2, and at 2 the button is removed.
constexpr int packsEach = 2;
// The width that the point button and the pack button each take from the description.
constexpr float buttonRoom = 105;

std::string packPicture(int taken) {
  return SafeFormat::fill("Assets/ui/artifacts/pack_%d.png", taken + 1);
}

}  // namespace

CellDevilArtifactForOriginal::CellDevilArtifactForOriginal() = default;
CellDevilArtifactForOriginal::~CellDevilArtifactForOriginal() = default;

bool CellDevilArtifactForOriginal::init(E_PLACE place, E_ARTIFACT artifact) {
  _info = GameData::getInstance()->GetArtifactInfo(artifact);
  // Without info there is nothing to draw, so init fails before anything reads it.
  if (!_info || !Cell::init()) return false;
  setName("ARTIFACT_" + std::to_string(artifact));
  _place = place;

  setIcon(_info->iconPath);
  if (_info->isCalculator) addCalculator([this] { onCalculator(); });
  _nameLabel->setString(_info->name);
  _levelLabel->setVisible(true);
  addDescription(_info->comment);
  _coinIcon->setPicture(devilKeys::icon);
  sellWith(_upgradeButton, [this] { onUpgrade(); });
  // An artifact without a price in points gets no packs either.
  if (_info->pricePoint != 0) addPackButton();

  startRefresh(0.2f);
  drawUpgrade();
  return true;
}

int CellDevilArtifactForOriginal::storedLevel() const {
  return UserInfo::getInstance()->getArtifactLevel(_place, _info->idx);
}

// The price of the step from this level to the next one.
double CellDevilArtifactForOriginal::priceOf(int level) const {
  return GameData::getInstance()->GetArtifactUpgradeKey(_place, _info->idx, level);
}

double CellDevilArtifactForOriginal::effectOf(int level) const {
  const int reinforce = UserInfo::getInstance()->getArtifactReinforce(_place, _info->idx);
  return artifact::shownEffect(_info->idx, level, reinforce);
}

// --- Drawing ------------------------------------------------------------------------------------

void CellDevilArtifactForOriginal::drawUpgrade() {
  // Comes first, since drawBuyBtnVisible and drawButtons both rely on _level.
  _level = storedLevel();
  const bool isComplete = _level >= _info->levelMax;
  // The present level comes last, so that the formula remembers the one that is asked for again.
  const double next = effectOf(_level + 1);
  const double effect = effectOf(_level);
  _levelLabel->setString(levelText(_level, _info->levelMax));
  _effectLabel->setString(TovUtils::addCommaToString(artifact::effectDigits(effect), 3, ',') + "%");
  // The order matters: drawButtons reads this visibility to learn whether the row is still for
  // sale, and leaves room for the pack button only if drawBuyBtnVisible has kept it.
  _upgradeButton->setVisible(!isComplete);
  drawBuyBtnVisible();
  drawButtons();
  // A complete artifact has no further price or gain to show, and its row needs no more
  // refreshing.
  if (isComplete) return stopRefresh();

  const std::string price = TovUtils::doubleToString(priceOf(_level));
  _priceLabel->setString(_info->priceType == E_ITEMS::GEM ? price : TovUtils::convertNumberToShort(price));
  _topLabel->setString("+" + gainText(next - effect));
}

void CellDevilArtifactForOriginal::drawButtons() {
  const bool isOnSale = _upgradeButton->isVisible();
  const int points = isOnSale ? _info->pricePoint : 0;
  setAffordable(devilKeys::cover(TovUtils::doubleToString(priceOf(_level))));
  constexpr bool repeats = false;
  drawPointButton(points, UserInfoMoney::getInstance()->getPoint() >= points, repeats);
  // With both buttons present, the description gives up 105 + 105 = 210.
  fitDescription(isOnSale, (points > 0 ? buttonRoom : 0) + (_packButton ? buttonRoom : 0));
  // The buttons are as high as the row, so the name has no more room than the description.
  _nameLabel->setScale(std::min(1.0f, _descriptionLabel->width() / std::max(_nameLabel->width(), 1.0f)));
}

void CellDevilArtifactForOriginal::update(float) {
  _level == storedLevel() ? drawButtons() : drawUpgrade();
}

// --- Buying -------------------------------------------------------------------------------------

void CellDevilArtifactForOriginal::onUpgrade() {
  constexpr int repeatsForEachMore = 5, most = 9;
  const int level = storedLevel();
  // A held button buys more at a time: up to 9 repeats buy one level, 23 buy 23 / 5 = 4, and from
  // 45 on it is 9. The levels left limit this, so at 97 of 100 at most 3 are bought.
  const int count =
      std::min(std::clamp(_menu->repeats() / repeatsForEachMore, 1, most), _info->levelMax - level);
  // Each level has its own price and is paid singly, so buying stops at the first one that the
  // keys don't cover. The levels paid until then are raised together below.
  int bought = 0;
  while (bought < count && devilKeys::pay(TovUtils::doubleToString(priceOf(level + bought)))) ++bought;
  if (bought == 0) return;
  // Repeated purchases make no sound.
  if (!isRepeated()) playUpgradeSound();
  artifact::raise(*_info, bought);
  drawUpgrade();
}

void CellDevilArtifactForOriginal::onUpgradePoint() {
  // The row is redrawn only at intervals, so the level may have become complete since then. No
  // points are taken in that case.
  if (storedLevel() >= _info->levelMax) return;
  UserInfoMoney* money = UserInfoMoney::getInstance();
  if (money->getPoint() < _info->pricePoint) return refuse(_pointButton, E_ITEMS::POINT);
  playUpgradeSound();
  money->setPoint(-_info->pricePoint, true);
  artifact::raise(*_info, 1);
  drawUpgrade();
}

void CellDevilArtifactForOriginal::onCalculator() {
  PopupCalArtifact* popup = PopupCalArtifact::create(_info);
  // The popup can outlive this row, because the list is built anew at each showing.
  popup->setCallback(whileAlive(this, [this] { drawUpgrade(); }));
  popup->show();
}

// --- The packs ----------------------------------------------------------------------------------

std::string CellDevilArtifactForOriginal::packKey() const {
  return "pack_" + std::to_string(_info->idx);
}

const InfoProduct* CellDevilArtifactForOriginal::offeredPack() const {
  // There is a first pack for each of the four chains, and then a second one.
  constexpr int firstProduct = 10, chains = 4;
  if (_info->type < 1 || _info->type > chains) return nullptr;
  // Type 2 gets product 10 + 4 * 0 + 2 - 1 = 11 at first, and 15 once one pack is taken.
  return CashManager::getInstance()->getProduct(firstProduct + chains * Store::integer(packKey()) +
                                                _info->type - 1);
}

void CellDevilArtifactForOriginal::addPackButton() {
  // Starts with the first picture. The drawUpgrade that follows in init puts in the right one or
  // removes the button.
  _packButton =
      ui::put(_menu, ui::swellingButton(packPicture(0), [this](Ref*) { onTakePack(); }),
              _upgradeButton->position() - Vec2(_upgradeButton->width() + 5 + buttonRoom, 0), {1, 0.5f});
  _packButton->setName("PACK");
  const ui::Look look{.color = ui::yellow, .box = {_packButton->width() - 12, 27}, .font = fonts::number};
  _packLabel = ui::put(_packButton, ui::label("", look), {_packButton->width() / 2, 8}, {0.5f, 0});
}

void CellDevilArtifactForOriginal::drawBuyBtnVisible() {
  if (!_packButton) return;
  const int taken = Store::integer(packKey());
  // exchange empties the member along with the removal, so drawButtons no longer leaves room for
  // the button and later calls return at once.
  if (_level >= _info->levelMax || taken < 0 || taken >= packsEach)
    return std::exchange(_packButton, nullptr)->removeFromParent();
  ui::setButtonPicture(_packButton, packPicture(taken));
  const InfoProduct* pack = offeredPack();
  const InfoItems* levels = pack ? pack->getItems().at(0) : nullptr;
  // This is the count as the pack lists it, even where onTakePack will cut it to the levels left.
  _packLabel->setString(levels ? "+" + levels->getCount() : "");
}

void CellDevilArtifactForOriginal::onTakePack() {
  const InfoProduct* pack = offeredPack();
  // Null for a type outside the four chains, which have no pack.
  if (!pack) return;
  Vector<InfoItems*> items;
  for (const InfoItems* listed : pack->getItems()) {
    // Cloned because the product's own items stay in use for the label and for other rows, while
    // count, target and picture are changed here.
    items.push(listed->clone());
    items.back()->setCount(listed->getCount());
    if (listed->getType() != "ARTIFACT") continue;
    // A pack of 20 levels taken at level 95 of 100 gives 5, so the artifact can't pass its highest
    // level.
    items.back()->setCount(std::min(TovUtils::toInt(listed->getCount()), _info->levelMax - storedLevel()));
    items.back()->setTypeParams(_info->idx);
    items.back()->setPath(_info->iconPath);
  }
  ItemsManager::getInstance()->setReward(items, true);
  // Has to precede drawUpgrade, which reads the count to show the next pack or remove the button.
  Store::setInteger(packKey(), Store::integer(packKey()) + 1);
  drawUpgrade();
}

}  // namespace ModelCellDevil
