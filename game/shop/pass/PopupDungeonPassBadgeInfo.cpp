/*
 * Lays out both badges of the manager's current record with their names and effects, and a button
 * that opens the pass popup. It reads the record once in init and sends no request.
 */
#include "game/shop/pass/PopupDungeonPassBadgeInfo.h"

#include "game/missions/badges/BadgeManager.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLooks.h"
#include "game/shop/pass/PassManager.h"
#include "game/shop/pass/PopupDungeonPass.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupDungeonPassBadgeInfo::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({500, 480});
  addTitle(ui::text("t_ui_pass_guide_title"));
  addCloseButton();
  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  // Without a record the popup still opens, with only its title and close button.
  if (!pass) return true;

  const float across = _frame->width();
  // The badges mirror each other about the middle: in a width of 500 they stand at about 143 and
  // 357.
  uiBadge(pass->getBadgeFree(), across / 3.5f);
  uiBadge(pass->getBadgePur(), across - across / 3.5f);
  ui::put(_frame, ui::label(ui::text("t_ui_pass_guide"), {.box = {across - 40, 80}}), {across / 2, 155});
  Node* button = ui::wideButton("Assets/ui_common/btn_1_1_on.png", {332, 86}, ui::text("t_ui_pass_guide_btn"),
                                [this](Ref*) { onClickDungeonPass(); });
  ui::put(ui::addMenu(_frame), button, {across / 2, 20}, {0.5f, 0})->setName("TO_PASS");
  return true;
}

void PopupDungeonPassBadgeInfo::uiBadge(int badge, float x) {
  Node* box = ui::put(_frame, passLooks::badgeBox(badge, 100), {x, _frame->height() - 105}, {0.5f, 1});
  const InfoBadge* info = BadgeManager::getInstance()->getBadge(badge);
  // The box is already in place, so an unknown badge only lacks its two lines of text.
  if (!info) return;
  const ui::Look look{.size = 18, .box = {205, 28}};
  ui::put(box, ui::label(info->getName(), look), {box->width() / 2, -5}, {0.5f, 1});
  // One line height below the name: -5 - 28 = -33, under the box.
  ui::put(box, ui::label(info->getBuffText(), look), {box->width() / 2, -5 - look.box.height}, {0.5f, 1});
}

void PopupDungeonPassBadgeInfo::onClickDungeonPass() {
  showPopup<PopupDungeonPass>();
  hide();
}
