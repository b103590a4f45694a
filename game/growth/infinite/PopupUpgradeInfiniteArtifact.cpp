/*
 * Shows the price of the next grade and passes a press on the buy button to
 * InfiniteArtifactManager, which talks to the server. The answer comes back through callbackBuy,
 * which tells the owner of the popup and closes it. If the server can't be reached, that callback
 * is dropped and the popup stays open for another try.
 */
#include "game/growth/infinite/PopupUpgradeInfiniteArtifact.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/growth/Cell.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/ui/Ui.h"

PopupUpgradeInfiniteArtifact* PopupUpgradeInfiniteArtifact::create() {
  return make<PopupUpgradeInfiniteArtifact>();
}

bool PopupUpgradeInfiniteArtifact::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({650, std::min(600.0f, height())});
  initUI();
  initUIContents();
  return true;
}

void PopupUpgradeInfiniteArtifact::initUI() {
  addTitle(ui::text("t_ui_menu_arti_ascend_title"), 30);
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 70});
  infinite::addPopupButton(menu, "CLOSE", ui::text("t_ui_close"), 0, [this] { hide(); });
  Node* buy = infinite::addPopupButton(menu, "BUY_INFINITE_ARTIFACT", ui::text("t_ui_menu_arti_ascend_btn"),
                                       25, [this] { onClickBuy(); });
  // Runs after both buttons are in the menu, since it places them side by side.
  menu->alignInRow(20);

  const InfiniteBasicInfo* next = InfiniteArtifactManager::getInstance()->getNextGrade();
  // After the last grade there is no next row, so a dash stands in for the price.
  const std::string price = next ? std::to_string(next->getDemandCoin()) : "-";
  ui::put(buy, Sprite::create("Assets/icon/icon_coin_2.png"), {40, 34});
  ui::put(buy, ui::label(price, {.size = 25, .color = ui::yellow}), {68, 34}, {0, 0.5f});
  // It still takes a press, as the server gives back for free what the player has bought before.
  if (!InfiniteArtifactManager::getInstance()->canPayNextGrade()) buy->setColor(Rgb::grey);
}

void PopupUpgradeInfiniteArtifact::initUIContents() {
  const Size size = _frame->contentSize();
  const Vec2 centre(size.width / 2, size.height - size.height / 3.3f);
  ui::put(_frame, Sprite::create("Assets/ui_common/box_bg_costume_02.png"), centre);
  ui::put(_frame, infinite::rays(1), centre);
  ui::put(_frame, infinite::emblem(), centre)->setScale(1.3f);

  const ui::Look look{.size = 25, .box = {size.width - 50, 250}};
  ui::put(_frame, ui::label(ui::text("t_ui_menu_arti_ascend_detail"), look), {centre.x, 130}, {0.5f, 0});
}

void PopupUpgradeInfiniteArtifact::onClickBuy() {
  // The answer may arrive after the popup has gone, so the callback is tied to its life.
  InfiniteArtifactManager::getInstance()->requestInfiniteArtiBuy(
      whileAlive(this, [this](bool succeeded) { callbackBuy(succeeded); }));
}

// Runs for a refusal as well as for a sale, so the popup closes either way. The listener is
// optional and is called before hide, while the popup is still there.
void PopupUpgradeInfiniteArtifact::callbackBuy(bool succeeded) {
  if (_moveInfinite) _moveInfinite(succeeded);
  hide();
}
