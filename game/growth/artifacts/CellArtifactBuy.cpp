/*
 * Carries out what the buttons of an artifact's row sell. A purchase first checks level and
 * balance, then takes the money, saves the new level, redraws the row and at last reports to the
 * listeners. Gems, points and costume coins pass through a question when they pay at the main
 * button, and costume coins also through the server, which decides whether the level is granted.
 * The calculators do their own buying and come back here just for the redrawing and the reports.
 */
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/net/TovHttpNew.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/artifacts/CellArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/calculators/PopupCalArtifact.h"
#include "game/growth/calculators/PopupCalArtifactReinforce.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCell {
namespace {

// The server also says yes to a discount artifact that the player had bought before, and charges nothing.
bool isBought(const ServerReply& reply) {
  constexpr int bought = 1, ownedBefore = 3;
  return reply.result() == bought || reply.result() == ownedBefore;
}

}  // namespace

// --- Levels for keys, gems and points -----------------------------------------------------------

void CellArtifact::onUpgrade() {
  // A held button or a question left open can lead here after the last level was reached, so
  // nothing may be charged before this check.
  if (isComplete()) return;
  if (lacksKeyStones()) {
    PopupDefault::showNotice("t_ui_error_48");
    return;
  }
  const double price = nextPrice();
  // The row may show a balance up to one refresh old, so it is read again; a refusal also redraws
  // the row with the present state.
  if (isAskedFirst() ? !canPay(price) : !hasKeys(price)) {
    drawUpgrade();
    return refuse(_upgradeButton, isAskedFirst() ? _info->priceType : E_ITEMS::KEY);
  }

  UserInfoMoney* money = UserInfoMoney::getInstance();
  int levels = 1;
  if (_info->priceType == E_ITEMS::GEM) {
    // The setters take a change and not a new balance: a price of 30 is passed as -30.
    money->setGem(-static_cast<int>(price), true);
  } else if (_info->priceType == E_ITEMS::POINT) {
    money->setPoint(-static_cast<int>(price), true);
  } else {
    money->setKey(-price, true);
    // The free level comes on top of the paid one: from level 40 the artifact goes to 42 for the
    // price of one level. One step below the maximum it has no effect, as raise stops there.
    if (artifact::getsFreeLevels(_artifact) && artifact::drawFreeLevel()) ++levels;
  }
  // The inner call saves the level first and hands the reached one to the stories and
  // achievements.
  artifact::celebrateLevel(_artifact, artifact::raise(*_info, levels), artifact::Purchase::SINGLE_LEVEL);
  drawUpgrade();
  // When an artifact of another generation is completed, the next update deals with it.
  if (isComplete() && _info->generation == 1) {
    showArtifactComic();
    rebuildList(_tab);
  }
  reportPurchase();
}

double CellArtifact::nextPrice() const {
  const int level = UserInfo::getInstance()->getArtifactLevel(_place, _artifact);
  // The level is that of the row's own place, but the price is always asked for the normal place.
  // look does the same, so the price shown is the price taken.
  return GameData::getInstance()->GetArtifactUpgradeKey(E_PLACE::NORMAL, _artifact, level);
}

void CellArtifact::onAskPopup() {
  playUpgradeSound();
  if (_artifact == artifact::pickaxe && !growth::hasLateWeapon(_place)) {
    PopupDefault::showNotice("t_ui_error_5");
    return;
  }
  const auto price = static_cast<long long>(nextPrice());
  // onUpgrade checks everything again, since level and balance can change while the question is
  // open.
  PopupDefault::ask(_info->name, ui::askPrice("t_ui_msg_buy", _info->priceType, price),
                    whileAlive(this, [this] { onUpgrade(); }));
}

void CellArtifact::onUpgradePoint() {
  if (isComplete()) return;
  UserInfoMoney* money = UserInfoMoney::getInstance();
  // A level costs the same number of points at every height, unlike the main price, which depends
  // on the level.
  if (money->getPoint() < _info->pricePoint) {
    drawUpgrade();
    return refuse(_pointButton, E_ITEMS::POINT);
  }
  money->setPoint(-_info->pricePoint, true);
  // Points buy exactly one level; the free level is drawn for keys alone.
  artifact::celebrateLevel(_artifact, artifact::raise(*_info, 1), artifact::Purchase::POINTS_OR_CALCULATOR);
  drawUpgrade();
  reportPurchase();
}

void CellArtifact::reportPurchase() {
  // The flag is set before tellOfHold reads it. During a hold it stays set, and the sound and the
  // listener wait, while the income is announced for each level.
  _hasToTell = true;
  if (!isRepeated()) {
    playUpgradeSound();
    tellOfHold();
  }
  announceLevel();
}

void CellArtifact::announceLevel() const {
  if (_artifact == artifact::secondGold) UserInfo::getInstance()->getSecondEarnGoldNormal(true);
}

// --- Discount artifacts for costume coins -------------------------------------------------------

void CellArtifact::onAskDevilPopup() {
  if (isComplete()) return;
  const int coins = TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin());
  if (nextPrice() > coins) {
    drawUpgrade();
    return showPopup<PopupCurrencyDetail>(E_ITEMS::COSTUME_COIN);
  }
  PopupDefault::ask(ui::text("t_ui_notice"),
                    ui::text("t_ui_artifact_contents_discount_2", _info->generation, coins),
                    whileAlive(this, [this] { requestArtifactDiscount(_info->generation); }));
}

void CellArtifact::requestArtifactDiscount(int generation) {
  TovHttpNew request = TovHttpNew::ofPlayer("/artifact/buy");
  request.setData("_gen", generation);
  // What is paid for is granted also when the list has been built anew meanwhile.
  request.send(
      [info = _info, answered = PopupLoading::whenAnswered(this, &CellArtifact::responseArtifactDiscount)](
          const ServerReply& reply) mutable {
        // Level and coins are settled before the row gets its answer, so its redraw already shows
        // both. The entry is held by the request itself and doesn't depend on the row.
        if (isBought(reply)) {
          artifact::raise(*info, 1);
          artifact::takeCoinBalance(reply);
          GameData::getInstance()->initArtifactSaveData(E_PLACE::NORMAL);
        }
        answered(reply);
      });
}

void CellArtifact::responseArtifactDiscount(const ServerReply& reply) {
  drawUpgrade();
  // A refusal and a purchase that cost nothing each bring a notice; a paid one shows just in the
  // redrawn row.
  if (!isBought(reply)) {
    PopupDefault::showNotice("t_ui_error_30");
  } else if (reply["_price"].toInt() == 0) {
    PopupDefault::showNotice("t_ui_artifact_contents_discount_3");
  }
}

// --- Reinforcing --------------------------------------------------------------------------------

void CellArtifact::onUpgradeExpand() {
  // One snapshot serves the checks and the payment. Outside the reinforce sub-tab a complete
  // artifact has no price in it and counts as not affordable, so nothing is sold there.
  const Shown now = look();
  if (!isComplete() || now.reinforce >= _info->levelReinforceMax) return;
  if (!now.isAffordable) {
    drawUpgrade();
    return showPopup<PopupCurrencyDetail>(now.isReinforceOpen ? E_ITEMS::CUBE : E_ITEMS::GEM);
  }
  if (!now.isReinforceOpen) {
    PopupDefault::ask(ui::text("t_ui_notice"), ui::text("t_ui_artifact_rein_msg_2"),
                      whileAlive(this, [this] { onUpgradeExpandOk(); }));
    return;
  }
  UserInfoMoney::getInstance()->setCube(-static_cast<int>(now.price), true);
  UserInfo::getInstance()->setArtifactReinforce(_place, _artifact, now.reinforce + 1, true);
  playUpgradeSound();
  reportReinforcement();
}

void CellArtifact::onUpgradeExpandOk() {
  // The state is read anew after the question. If reinforcing has been opened meanwhile, no gems
  // are taken again and the row is just redrawn.
  if (const Shown now = look(); !now.isReinforceOpen) {
    if (!now.isAffordable) return drawUpgrade();
    UserInfoMoney::getInstance()->setGem(-static_cast<int>(now.price), true);
    // An artifact that has a reinforce level, even 0, may be reinforced.
    UserInfo::getInstance()->setArtifactReinforce(_place, _artifact, 0, true);
  }
  reportReinforcement();
}

void CellArtifact::reportReinforcement() {
  drawUpgrade();
  if (_tab == CellArtifactTop::REINFORCE && _reinforceListener) _reinforceListener();
}

// --- Calculators --------------------------------------------------------------------------------

void CellArtifact::onCalculator() {
  // The floors are counted for an incomplete artifact outside the reinforce sub-tab, so this lock
  // doesn't hold back the reinforce calculator.
  if (look().floorsToGo > 0) return;
  PopupCalculator* popup = nullptr;
  if (_tab != CellArtifactTop::REINFORCE) {
    popup = PopupCalArtifact::create(_info);
  } else if (UserInfo::getInstance()->isArtifactReinforce(_place, _artifact)) {
    popup = PopupCalArtifactReinforce::create(_info);
  }
  // In the reinforce sub-tab there is no popup until reinforcing has been opened for gems.
  if (!popup) return;
  // The popup holds the row, since a complete artifact has the list built anew while the popup is open.
  popup->setCallback([row = RefPtr<CellArtifact>(this)] { row->callbackCalculator(); });
  popup->show();
}

void CellArtifact::callbackCalculator() {
  // Both calculators end here. The reinforce listener is called just in its own sub-tab, the
  // upgrade listener after either of them.
  announceLevel();
  reportReinforcement();
  if (_upgradeListener) _upgradeListener();
}

}  // namespace ModelCell
