/*
 * Puts a banner with a title over the products that the base class lists, and holds back their
 * purchase during the tutorial.
 */
#include "game/relics/UILayerAdventurePurchase.h"

#include "engine/nodes/NineSlice.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/ui/Ui.h"

bool UILayerAdventurePurchase::init(Size size) {
  constexpr int shopGroup = 400;
  constexpr float topHeight = 140;
  // The base class is told to leave 140 at the top, which is where uiTop hangs the banner.
  if (!initTab(size, shopGroup, topHeight)) return false;
  uiTop();
  return true;
}

void UILayerAdventurePurchase::uiTop() {
  NineSlice* banner = NineSlice::create("Assets/ui/adventure/adventure_shop_box1_1.png");
  // Only the width is stretched; the banner keeps the height of its picture.
  banner->setContentSize({width() - 15, banner->height()});
  ui::put(this, banner, {width() / 2, height() - 5}, {0.5f, 1});
  const ui::Look look{.size = 40, .box = {400, 70}, .horizontal = Align::end, .wraps = false};
  CText* title = ui::put(banner, ui::label(ui::text("t_ui_advt_shop_title"), look),
                         {banner->width() - 35, banner->height() / 2}, {1, 0.5f});
  title->label()->setOutline(Rgba(0, 0, 0, 160), 3);
}

// In the tutorial the shop's popups would open unseen, below the window.
void UILayerAdventurePurchase::onClickProduct(int idx) {
  // Outside the tutorial the press goes on to the base class unchanged.
  if (!guild::isInTutorial()) return UILayerPurchaseTab::onClickProduct(idx);
  guild::showNotice("t_ui_advt_shop_later");
}
