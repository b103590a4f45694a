/*
 * Lays out the skins of one group as cards in rows and turns a tap into a try-on. Each card's look
 * comes from the manager when it is built: grey if not owned, marked if worn, framed if tried. A
 * tap only changes the manager and sends a refresh; the new frame appears when the list is built
 * again.
 */
#include "game/costumes/skins/UIAccordionLayoutCostumeSkin.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/RefreshManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/SkinViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/InfoAccordionUI.h"

namespace {

Sprite* selectionFrame() {
  Sprite* frame = ui::pixelArt("Assets/ui/costume/skin_box_select00.png", 3);
  frame->setName("SELECTED");
  frame->run(action::forever(playPixelArt("Assets/ui/costume/skin_box_select%02d.png", 0, 2, 0.2f)));
  return frame;
}

}  // namespace

UIAccordionLayoutCostumeSkin* UIAccordionLayoutCostumeSkin::create(const Vector<InfoAccordionUI*>& entries,
                                                                   bool isOpen) {
  return make<UIAccordionLayoutCostumeSkin>(entries, isOpen);
}

void UIAccordionLayoutCostumeSkin::uiContainer() {
  _list->removeAll();
  // A closed group has no cards and no height. An open one with 4 cards needs 2 rows, so 518.
  const size_t cards = _isOpen ? _entries.size() : 0;
  const auto rows = static_cast<float>(skinViews::rowsFor(cards));
  _list->setContentSize({_isOpen ? groupWidth : 0, rows * skinViews::rowHeight});
  for (size_t i = 0; i < cards; ++i) uiCard(i);
  updateLayout();
}

void UIAccordionLayoutCostumeSkin::uiCard(size_t index) {
  const CostumeSkinManager* skins = CostumeSkinManager::getInstance();
  const int number = _entries[index]->getIdx();
  const InfoCostumeSkin* skin = skins->getInfoSkin(number);
  // The place follows from the index, so an unknown skin leaves a gap and the others don't move
  // up.
  if (!skin) return;

  const size_t row = index / skinViews::cardsInRow;
  // Rows count down from the upper edge: index 4 is row 1, column 1, and hangs 259 below it.
  const Vec2 rowTop(groupWidth / 2, _list->height() - static_cast<float>(row) * skinViews::rowHeight);
  Button* card = skinViews::addCard(_list, rowTop, index % skinViews::cardsInRow, *skin,
                                    !skins->isCostumeSkinBuy(number));
  // Only the number is captured, so the handler doesn't depend on this group.
  card->onClick([number](Ref*) { onClickSkin(number); });
  if (number == skins->getCostumeSkinEquip())
    ui::put(card, Sprite::create("Assets/ui/costume/costume_wear_mark.png"), {0, card->height()}, {0, 1});
  if (number == skins->getCostumeSkinEquipDummy()) ui::put(card, selectionFrame(), ui::middle(card));
}

void UIAccordionLayoutCostumeSkin::onClickSkin(int skin) {
  // Must come before the refresh, whose listeners read the tried skin.
  CostumeSkinManager::getInstance()->setCostumeSkinEquipDummy(skin);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME_DUMMY);
}
