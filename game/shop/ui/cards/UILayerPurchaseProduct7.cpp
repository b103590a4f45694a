/*
 * Gives group 7 its own title and pictures in the same grid as group 6, while the inherited
 * uiProduct draws the cards and their sale labels.
 */
#include "game/shop/ui/cards/UILayerPurchaseProduct7.h"

bool UILayerPurchaseProduct7::init() {
  return initWithLook({.group = 7,
                       .titleKey = "t_ui_shop_group_name_7",
                       .headerPicture = "Assets/ui/purchase/shop_box6_1.png",
                       .cardPicture = "Assets/ui/purchase/shop_box6_2.png",
                       .columns = 3,
                       .cardSize = {236, 319},
                       .soldOutPicture = "Assets/ui/purchase/shop_sold_03.png"});
}
