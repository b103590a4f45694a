/*
 * Lets the player buy reinforce levels of an artifact with cubes, or reset them to 0 for gems. The
 * base class keeps the range from the present to the target level; this class prices it, checks
 * the balance and stores the result. Both a purchase and a reset end in finishPurchase, which
 * reads the level again and tells the opener.
 */
#include "game/growth/calculators/PopupCalArtifactReinforce.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/CappedSum.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The button's text, the balance check and the charge all use this one number.
constexpr int resetGems = 4000;

int cubes() {
  return UserInfoMoney::getInstance()->getCube();
}

}  // namespace

bool PopupCalArtifactReinforce::init(ModelInfo::InfoArtifact* info) {
  if (!info || !DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  _info = info;
  initUi({E_ITEMS::CUBE, E_ITEMS::GEM},
         {.name = info->name, .description = info->comment, .icon = info->iconPath});
  // Written once, as it shows the artifact's ordinary level, which this popup doesn't change. The
  // reinforce level goes to the badge, in drawSubject.
  drawLevelLine(UserInfo::getInstance()->getArtifactLevel(_place, info->idx), info->levelMax);
  _badge = artifact::addReinforceBadge(_iconBox);
  _cubes = addPayment(APPLY, "Assets/icon/menu_cube.png", artifact::reinforceColor, 370);
  addResetButton();
  return true;
}

void PopupCalArtifactReinforce::addResetButton() {
  auto* button = addButton({116, 65}, "Assets/ui_common/btn_2_2_on.png", "", {78, 70},
                           [this] { onClickReinforceReset(); });
  button->setName("RESET_REINFORCE");
  const Size size = button->contentSize();
  ui::put(button, ui::label("RESET", {.color = {255, 200, 245}, .font = fonts::number}),
          {size.width / 2, size.height / 2}, {0.5f, 0});
  ui::put(button, Sprite::create("Assets/icon/icon_jewel.png"), {25, size.height / 4 + 4})->setScale(0.6f);
  ui::put(button, ui::label(std::to_string(resetGems), {.size = 22, .font = fonts::number}),
          {40, size.height / 4 + 4}, {0, 0.5f});
}

int PopupCalArtifactReinforce::readLevel() const {
  return UserInfo::getInstance()->getArtifactReinforce(_place, _info->idx);
}

double PopupCalArtifactReinforce::effect() const {
  // The ordinary level is the stored one here, and the target takes the place of the reinforce
  // level.
  return artifact::shownEffect(_info->idx, UserInfo::getInstance()->getArtifactLevel(_place, _info->idx),
                               target());
}

int PopupCalArtifactReinforce::effectDecimals() const {
  return artifact::effectDecimals(_info->idx);
}

int PopupCalArtifactReinforce::cubesPerLevel() const {
  // At least 1, because searchMax divides by it.
  return std::max(GameData::getInstance()->GetArtifactReinforcePrice(_info->idx), 1);
}

void PopupCalArtifactReinforce::drawSubject() {
  _badge->setString("+" + std::to_string(current()));
}

void PopupCalArtifactReinforce::drawPrices() {
  _cubes.price->setString(std::to_string(price()));
  _cubes.button->setEnabled(target() > current() && _info->isReinforce && cubes() >= price());
}

void PopupCalArtifactReinforce::searchMax() {
  const int levels = cubes() / cubesPerLevel();
  // With 17 cubes at 5 a level, 3 levels are affordable, so from level 4 the aim is 7; aimAt then
  // caps it at the maximum. When not even one is affordable the target stays.
  aimAt(levels > 0 ? cappedSum(current(), levels) : target());
}

bool PopupCalArtifactReinforce::buy(Tag) {
  if (cubes() < price()) {
    showPopup<PopupCurrencyDetail>(E_ITEMS::CUBE);
    return false;
  }
  // The cast loses nothing: the price is no higher than the cubes, which are an int.
  UserInfoMoney::getInstance()->setCube(-static_cast<int>(price()), true);
  UserInfo::getInstance()->setArtifactReinforce(_place, _info->idx, target(), true);
  return true;
}

void PopupCalArtifactReinforce::onClickReinforceReset() {
  if (readLevel() < 1) return;
  PopupDefault::ask(ui::text("t_ui_notice"), ui::text("t_arti_d1_cube_reset"),
                    whileAlive(this, [this] { onClickReinforceResetOk(); }));
}

void PopupCalArtifactReinforce::onClickReinforceResetOk() {
  // Read again, since the level may have changed while the question was open, and kept before the
  // level is set to 0, as the refund depends on it.
  const int levels = readLevel();
  if (levels < 1) return;
  UserInfoMoney* money = UserInfoMoney::getInstance();
  if (money->getGem() < resetGems) return showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
  UserInfo::getInstance()->setArtifactReinforce(_place, _info->idx, 0, true);
  money->setCube(levels, true);
  money->setGem(-resetGems, true);
  finishPurchase();
}
