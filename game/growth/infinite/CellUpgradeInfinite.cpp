/*
 * Shows the row that sells the next grade of the ascension. A click opens a popup, whose answer
 * comes back to callbackUpgrade. After a purchase that tells the listeners, lets the hero act and
 * removes the row.
 */
#include "game/growth/infinite/CellUpgradeInfinite.h"

#include "engine/nodes/Sprite.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/growth/infinite/PopupUpgradeInfiniteArtifact.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/actors/DelegateBattleInfo.h"
#include "game/stage/actors/Hero.h"
#include "game/ui/Ui.h"

namespace ModelCell {

CellUpgradeInfinite* CellUpgradeInfinite::create() {
  return make<CellUpgradeInfinite>();
}

bool CellUpgradeInfinite::init() {
  if (!Cell::init()) return false;
  setBackground("Assets/ui_common/list_bg_3.png");
  ui::put(_iconButton, infinite::emblem(), _icon->position());
  _nameLabel->setString(ui::text("t_ui_menu_arti_ascend_title"));
  addDescription(ui::text("t_ui_menu_arti_ascend_desc"));
  _effectLabel->setVisible(false);

  _upgradeButton->setName("BUY_INFINITE");
  _upgradeButton->setCallback([this](Ref*) { onClick(); });
  _coinIcon->setPicture("Assets/icon/icon_coin_2.png");
  const Size size = _upgradeButton->contentSize();
  const ui::Look caption{.size = 22, .box = {size.width * 0.9f, 34}};
  ui::put(_upgradeButton, ui::label(ui::text("t_ui_menu_arti_ascend_btn"), caption),
          {size.width / 2, size.height / 2 + 20});
  drawUpgrade();
  startRefresh(0.5f);
  return true;
}

void CellUpgradeInfinite::setTab(int tab) {
  // std::exchange stores the new tab and gives the old one, so setting the same tab again draws
  // nothing.
  if (std::exchange(_tab, tab) != tab) drawUpgrade();
}

void CellUpgradeInfinite::drawUpgrade() {
  const InfiniteBasicInfo* next = InfiniteArtifactManager::getInstance()->getNextGrade();
  // Without a next grade the button disappears, and the price label keeps its last text unseen.
  _upgradeButton->setVisible(next != nullptr);
  if (next) _priceLabel->setString(std::to_string(next->getDemandCoin()));
  setAffordable(InfiniteArtifactManager::getInstance()->canPayNextGrade());
}

void CellUpgradeInfinite::onClick() {
  auto* popup = PopupUpgradeInfiniteArtifact::create();
  // The popup holds the row, so that the lists hear of a purchase even when they were built anew meanwhile.
  popup->setCallbackMoveInfinite(
      [row = RefPtr<CellUpgradeInfinite>(this)](bool succeeded) { row->callbackUpgrade(succeeded); });
  popup->show();
}

void CellUpgradeInfinite::callbackUpgrade(bool succeeded) {
  if (!succeeded) return;
  auto* manager = InfiniteArtifactManager::getInstance();
  if (_upgraded) {
    // Read before setFirstUpgrade clears it below, as both the listener and the move depend on it.
    const bool isFirst = manager->isFirst();
    _upgraded(isFirst);
    // Only the first purchase moves the player to the infinite artifacts, and only after _upgraded
    // has run, so the move comes after whatever that listener changes.
    if (isFirst && _move) _move(HelloWorld::INFINITE_ARTIFACT);
    manager->setFirstUpgrade(false);
  }
  // There may be no running hero, and then the action is skipped.
  if (Model::Hero* hero = DelegateBattleInfo::runningHero()) hero->actionDeathBlowActive();
  // Comes last because the parent may hold the row. The reference in the popup's callback keeps it
  // alive even when the lists have already dropped it.
  removeFromParent();
}

}  // namespace ModelCell
