/*
 * Draws the row of an artifact from a snapshot. Level, reinforcement, prices and balances are
 * first gathered into a Shown, and nothing in the row is touched when it equals the one drawn
 * last. Otherwise the labels are set, and tab and level decide which buttons appear: levels are
 * sold until the last one is reached, reinforcement after that and in its own sub-tab. A value
 * that changes the looks must therefore be part of Shown, or its change won't be seen.
 */
#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/UpgradeBtn.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/artifacts/CellArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"

namespace ModelCell {
namespace {

constexpr const char* reinforcePicture = "Assets/ui_common/btn_above_level.png";

}  // namespace

// --- What there is to show ----------------------------------------------------------------------

CellArtifact::Shown CellArtifact::look() const {
  const UserInfo* user = UserInfo::getInstance();
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  GameData* data = GameData::getInstance();
  // The tab belongs to the snapshot because it decides on the buttons, so a switch alone is enough
  // for a redraw.
  Shown shown{.tab = _tab,
              .level = user->getArtifactLevel(_place, _artifact),
              .reinforce = user->getArtifactReinforce(_place, _artifact),
              .isReinforceOpen = user->isArtifactReinforce(_place, _artifact)};

  int costumeLevels = 0;
  if (_artifact == artifact::keys) {
    constexpr E_COSTUME_IDX keySet = 6;
    if (CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, keySet)) costumeLevels = 10;
    // The level text shows both bonuses, but just the set's 10 levels go into the effect below. At
    // level 50 with an honor effect of 5 and the set, the text adds 15 and the effect is that of
    // level 60.
    shown.bonusLevels = data->GetHonorEffect(honor::keys, user->getHonorLevel(honor::keys)) + costumeLevels;
  }
  shown.effect = artifact::shownEffect(_artifact, cappedSum(shown.level, costumeLevels), shown.reinforce);

  if (_tab == CellArtifactTop::REINFORCE) {
    // The same field holds gems until reinforcing is opened and cubes afterwards, so the balance
    // compared with it must follow the same choice.
    shown.price = shown.isReinforceOpen ? data->GetArtifactReinforcePrice(_artifact)
                                        : data->GetArtifactReinforceExpandPrice(_artifact);
    shown.isAffordable = shown.price <= (shown.isReinforceOpen ? money->getCube() : money->getGem());
  } else if (shown.level < _info->levelMax) {
    // The floor in the condition has to be passed, not just reached: for 100, a highest floor of
    // 98 leaves 3 to go, 100 leaves 1 and 101 leaves 0.
    shown.floorsToGo = std::max(_info->condition - user->getHighFloor(_place) + 1, 0);
    // For a complete artifact these fields keep their zeros, so a changing balance doesn't cause a
    // redraw in the level tabs.
    shown.price = data->GetArtifactUpgradeKey(E_PLACE::NORMAL, _artifact, shown.level);
    shown.isAffordable = canPay(shown.price) && !lacksKeyStones();
    shown.hasPoints = money->getPoint() >= _info->pricePoint;
  }
  return shown;
}

bool CellArtifact::canPay(double price) const {
  // The price type picks the balance; a type not named here is paid with keys.
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  switch (_info->priceType) {
    case E_ITEMS::POINT:
      return price <= money->getPoint();
    case E_ITEMS::COSTUME_COIN:
      return price <= TovUtils::toInt(money->getCostumeCoin());
    case E_ITEMS::GEM:
      return price <= money->getGem();
    default:
      return hasKeys(price);
  }
}

bool CellArtifact::lacksKeyStones() const {
  // Key stones need a condition of their own besides the price. Every other artifact passes
  // without asking the manager.
  return _artifact == artifact::keyStones &&
         !InfiniteArtifactManager::getInstance()->isUpgradeConditionToRiviveKeyArti();
}

// --- The row ------------------------------------------------------------------------------------

void CellArtifact::drawUpgrade() {
  const Shown shown = look();
  // The header comes before the comparison, since its cubes can change while the row itself looks
  // the same.
  if (_header && _tab == CellArtifactTop::REINFORCE) _header->drawInfo();
  // The timer comes by twice a second, and mostly this ends the work. Before the first drawing
  // _shown is empty and equals no snapshot.
  if (shown == _shown) return;
  _shown = shown;

  _levelLabel->setString(levelText(shown.level, _info->levelMax) + bonusText(shown.bonusLevels));
  _effectLabel->setString(effectText(shown));
  drawReinforceLevel(shown.reinforce);

  const bool isComplete = shown.level >= _info->levelMax;
  const bool sellsLevels = _tab != CellArtifactTop::REINFORCE && !isComplete;
  _upgradeButton->setVisible(sellsLevels);
  if (sellsLevels) drawUpgradeDefault(shown);
  // A price of 0 stands for hidden, so a locked or complete artifact passes 0 even if it could be
  // had for points.
  drawPointButton(sellsLevels && shown.floorsToGo == 0 ? _info->pricePoint : 0, shown.hasPoints);

  const bool reinforces = _tab == CellArtifactTop::REINFORCE && _info->isReinforce && isComplete &&
                          shown.reinforce < _info->levelReinforceMax;
  // The button is made in this call when it is first needed, so its visibility is set afterwards.
  if (reinforces) drawUpgradeExpand(shown);
  if (_reinforceButton) _reinforceButton->setVisible(reinforces);
}

std::string CellArtifact::effectText(const Shown& shown) const {
  // Below level 1 there is no effect to name, and the label stays empty.
  if (_artifact == artifact::floorsPerPoint && shown.level < 1) return "";
  const artifact::Whole* whole = artifact::wholeEffectOf(_artifact);
  // The text takes a whole number, so a fraction is cut off: 12.9 becomes 12.
  if (whole && whole->textKey) return ui::text(whole->textKey, static_cast<int>(shown.effect));

  const std::string digits =
      _artifact == artifact::offlineSpeed
          ? TovUtils::format("%.1f", shown.effect)
          : artifact::effectDigits(shown.effect, whole ? 0 : artifact::effectDecimals(_artifact));
  // Separators go in last, after the decimals are settled: 1234567 becomes 1,234,567%.
  return TovUtils::addCommaToString(digits, 3, ',') + "%";
}

void CellArtifact::drawReinforceLevel(int reinforce) {
  // Level 0 means that reinforcing is open but not yet used, so it gets no badge.
  const bool isShown = _info->isReinforce && reinforce >= 1;
  if (isShown && !_reinforceLabel) _reinforceLabel = artifact::addReinforceBadge(_iconButton);
  if (!_reinforceLabel) return;
  _reinforceLabel->setVisible(isShown);
  _reinforceLabel->setString(isShown ? "+" + std::to_string(reinforce) : "");
}

// --- The button that sells levels ---------------------------------------------------------------

void CellArtifact::drawUpgradeDefault(const Shown& shown) {
  const bool isOpen = shown.floorsToGo == 0;
  // A locked button stays visible to carry the lock text, but it takes no clicks.
  _upgradeButton->setEnabled(isOpen);
  setAffordable(isOpen && shown.isAffordable);
  _coinIcon->setVisible(isOpen);
  _priceLabel->setVisible(isOpen);
  _topLabel->setVisible(isOpen);
  if (_lockLabel) _lockLabel->setVisible(!isOpen);
  if (!isOpen) return drawLock(shown.floorsToGo);

  const bool isForKeys = _info->priceType == E_ITEMS::KEY;
  // Key prices are shortened; the other currencies are written out.
  _priceLabel->setString(isForKeys ? TovUtils::shortNumber(shown.price)
                                   : TovUtils::doubleToString(shown.price));
  _topLabel->setString(nextGainText(shown));
}

void CellArtifact::drawLock(int floorsToGo) {
  const Size size = _upgradeButton->contentSize();
  if (!_lockLabel)
    _lockLabel = ui::put(_upgradeButton, ui::label("", {.size = 22, .box = size * 0.95f}),
                         {size.width / 2, size.height / 2});
  // For a condition of 100 and a highest floor of 98, the first line gets the 100 and the second
  // the 3 floors to go.
  _lockLabel->setString(ui::text("t_ui_pet_msg_6_1", _info->condition) + "\n" +
                        ui::text("t_ui_pet_msg_17", floorsToGo));
}

std::string CellArtifact::nextGainText(const Shown& shown) const {
  // The present level comes last, so that the formula remembers the one that the fight asks for.
  const double next = artifact::shownEffect(_artifact, shown.level + 1, shown.reinforce);
  // The gain is the difference of two effects: 160 at the next level and 150 now give 10.
  const double gain = next - artifact::shownEffect(_artifact, shown.level, shown.reinforce);
  // This artifact shows the value that the next level will have, not the difference, and so has no
  // plus sign.
  if (_artifact == artifact::floorsPerPoint) return TovUtils::doubleToString(next);
  if (artifact::wholeEffectOf(_artifact)) return "+" + TovUtils::doubleToString(gain);
  // The first generation uses the plain short form; the later ones go through gainText, which can
  // show fractions below 1000.
  return "+" + (_info->generation == 1 ? TovUtils::shortNumber(gain) : gainText(gain));
}

// --- The button that reinforces -----------------------------------------------------------------

void CellArtifact::drawUpgradeExpand(const Shown& shown) {
  constexpr int contentTag = 100;
  if (!_reinforceButton) {
    _reinforceButton = ui::swellingButton(reinforcePicture, [this](Ref*) { onUpgradeExpand(); });
    ui::put(_menu, _reinforceButton, _upgradeButton->position(), {1, 0.5f})->setName("REINFORCE");
    // All that changes hangs on this one child, so it can be emptied at each redraw without
    // touching the button itself.
    _reinforceButton->add(Node::create(), 1, contentTag);
  }
  ui::setButtonPicture(_reinforceButton, shown.isAffordable ? reinforcePicture : UpgradeBtn::greyPicture);

  Node* content = _reinforceButton->find(contentTag);
  content->removeAll();
  const Size size = _reinforceButton->contentSize();
  // Places are given as shares of the button: on one 200 wide, 0.4 is x 80.
  const auto at = [size](float x, float y) { return Vec2(size.width * x, size.height * y); };
  const auto fill = [&](const std::string& top, const char* font, const char* coin, Vec2 coinAt,
                        float priceX) {
    ui::put(content, ui::label(top, {.box = {size.width * 0.95f, 32}, .font = font}), at(0.5f, 0.8f),
            {0.5f, 1});
    ui::put(content, Sprite::create(coin), at(coinAt.x, coinAt.y));
    ui::put(content, ui::label(TovUtils::doubleToString(shown.price), {.size = 30, .font = fonts::number}),
            at(priceX, coinAt.y), {0, 0.5f});
  };
  if (shown.isReinforceOpen) {
    // Here the reinforce level goes up by one while the level stays. The present state is again
    // asked for last, as in nextGainText.
    const double next = artifact::shownEffect(_artifact, shown.level, shown.reinforce + 1);
    const double gain = next - artifact::shownEffect(_artifact, shown.level, shown.reinforce);
    fill("+" + TovUtils::shortNumber(gain), fonts::number, "Assets/icon/menu_cube.png", {0.4f, 0.3f}, 0.6f);
  } else {
    // Before reinforcing is opened there is no gain to name, so a text stands in its place above
    // the price in gems.
    fill(ui::text("t_ui_artifact_rein_msg_1"), fonts::normal, "Assets/icon/icon_jewel.png", {0.175f, 0.25f},
         0.35f);
  }
}

}  // namespace ModelCell
