/*
 * Builds a row for a costume set and handles the press on its button. createRow chooses the button
 * by whether the set is worn, owned or still to be bought. onClickAction looks at the ownership
 * again: an owned set is put on at once, while the others need first the parts, then the price,
 * then the player's consent. Only then does a request go out, whose answer reaches the inherited
 * callbackBuy.
 */
#include "game/costumes/tabs/UILayerCostumeSet.h"

#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/costumes/Purse.h"
#include "game/costumes/tabs/CostumeRow.h"
#include "game/stage/actors/FigurePart.h"
#include "game/ui/ItemViews.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

using enum CostumeManager::Part;

// The hero in the whole set, without a weapon.
void addFigure(Node* box, E_COSTUME_IDX set) {
  // His feet stand here in the pictures of his parts.
  constexpr Vec2 feet{15 / 58.0f, 0};
  for (const FigurePart::Wear& wear : FigurePart::wear) {
    if (wear.costume == 0) continue;
    // The pictures share one anchor and one point, so the parts lie on each other as a single
    // figure.
    ui::put(box, ui::pixelArt(SafeFormat::fill(wear.pattern, set, "walk", 1), 3), {box->width() / 2, 28},
            feet);
  }
}

// The five parts side by side; those that the player lacks are dark.
void addParts(CostumeRow* row, E_COSTUME_IDX set) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  constexpr float side = 72, gap = 6;
  for (E_COSTUME part = HEAD; part <= FOOT; ++part) {
    // The boxes lie 78 apart: the third part, two after HEAD, starts 156 to the right of textLeft.
    const float x = CostumeRow::textLeft + static_cast<float>(part - HEAD) * (side + gap);
    Node* box =
        ui::put(row, NineSlice::create("Assets/ui_common/box_quest.png", {}, {side, side}), {x, 12}, {0, 0});
    // Where the set has no such part the box stays empty; a dark icon means that the part exists
    // but the player lacks it.
    if (!costumes->getCostume(part, set)) continue;
    Sprite* icon = ui::put(box, ui::pixelArt(costumes->getIconPath(part, set), 1.5f), ui::middle(box));
    if (!costumes->isExist(part, set)) icon->setColor({70, 70, 85});
  }
}

// Adds one line with the title of each part that the player lacks. Parts that the set doesn't have
// are passed over, as they can't be missing.
void tellMissingParts(E_COSTUME_IDX set) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  std::string message = ui::text("t_ui_costume_msg_35");
  for (E_COSTUME part = HEAD; part <= FOOT; ++part) {
    const InfoCostume* costume = costumes->getCostume(part, set);
    if (costume && !costumes->isExist(part, set)) message += "\n" + costume->getTitle();
  }
  PopupDefault::showNoticeText(message);
}

}  // namespace

CostumeRow* UILayerCostumeSet::createRow(InfoCostume* set, Size size) {
  // Asked before the ownership, so that the set he wears doesn't offer to be put on again. The
  // handlers below keep the bare pointer, so the set must outlive its row.
  const bool isWorn = CostumeManager::getInstance()->getEquip(SETITEM) == set->getIdx();
  CostumeRow* row = CostumeRow::create(size, isWorn);
  addFigure(addReviewBox(row, set, 190), set->getIdx());
  if (isWorn) {
    row->addStateButton("ACTION", ui::text("t_ui_costume_equip_now"));
  } else if (isOwned(set)) {
    row->addButton("ACTION", ui::text("t_ui_costume_equip"), [this, set](Ref*) { onClickAction(set); });
  } else {
    addBuyButton(
        row, set, E_ITEMS::MATERIAL, [this, set] { onClickAction(set); }, "t_ui_costume_buy_aura");
  }
  addHeading(row, set, set->getTitle());
  addDescription(row, set->getDesc());
  addParts(row, set->getIdx());
  return row;
}

void UILayerCostumeSet::onClickAction(const InfoCostume* set) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  CostumeManager* costumes = CostumeManager::getInstance();
  if (isOwned(set)) {
    costumes->wear(SETITEM, set->getIdx());
    // Not just this row changes: the set worn before must lose its mark too.
    drawList();
  } else if (costumes->isExistSet(set->getIdx())) {
    askToBuyAura(set);
  } else {
    tellMissingParts(set->getIdx());
  }
}

void UILayerCostumeSet::askToBuyAura(const InfoCostume* set) {
  if (!purse::holdsOrExplain(E_ITEMS::MATERIAL, set->getPrice())) return;
  const std::string question = ui::askPrice("t_ui_costume_buy_aura_ask", E_ITEMS::MATERIAL, set->getPrice());
  // The answer may come much later, and the lambda uses this layer, hence whileAlive. The request
  // is sent from the answer, not from the press.
  PopupDefault::ask(set->getTitle(), question, whileAlive(this, [this, set] {
                      CostumeManager::getInstance()->requestAuraBuy(
                          SETITEM, set->getIdx(),
                          PopupLoading::whenAnswered(this, &UILayerCostumeSet::callbackBuy));
                    }));
}
