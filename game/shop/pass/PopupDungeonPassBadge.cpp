/*
 * Builds a popup around the badges named by two flags, and takes the badge numbers from the
 * manager's record at that moment. Whether the pass is unbought decides three things together:
 * where the bars start, whether the paid badge is shown as an offer, and whether there is a second
 * button. The purchase itself is left to the callback, which the opener sets after creation.
 */
#include "game/shop/pass/PopupDungeonPassBadge.h"

#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLooks.h"
#include "game/shop/pass/PassManager.h"
#include "game/ui/Ui.h"

namespace {

constexpr float margin = 25;
const Size buttonSize(212, 88);

// Draws the paid badge both as won and as offered. Without a record it passes 0.
Node* paidBar(const PassInfo* pass) {
  return passLooks::badgeBar("Assets/ui/purchase/pass_bar_2_1.png", pass ? pass->getBadgePur() : 0);
}

bool isUnbought(const PassInfo* pass) {
  // No record counts as nothing to offer, so both the extra badge and the button stay away.
  return pass && !pass->isBuyPass();
}

}  // namespace

bool PopupDungeonPassBadge::init(bool gotFree, bool gotPaid) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({644, 728});
  addTitle(ui::text("t_ui_dungeonpass_complete"));
  addCloseButton();

  const float inner = _frame->width() - 2 * margin, textHeight = 140;
  // In a frame of 728 the text starts at 513 and the buttons end at 113, which leaves 400 for the
  // badges.
  const float textBottom = _frame->height() - 75 - textHeight, buttonsTop = margin + buttonSize.height;
  ui::put(_frame, ui::label(ui::text("t_ui_dungeonpass_v2_10"), {.box = {inner - 50, textHeight}}),
          {_frame->width() / 2, textBottom}, {0.5f, 0});
  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  uiBadge(ui::put(_frame, ui::group({inner, textBottom - buttonsTop}), {margin, buttonsTop}), pass, gotFree,
          gotPaid);
  uiButton(isUnbought(pass));
  return true;
}

void PopupDungeonPassBadge::uiBadge(Node* area, const PassInfo* pass, bool gotFree, bool gotPaid) {
  const float x = area->width() / 2;
  ui::put(area, ui::label(ui::text("t_ui_dungeonpass_v2_11"), {.box = {area->width() - 50, 60}}), {x, 6},
          {0.5f, 0});

  std::vector<Node*> bars;
  if (gotFree)
    bars.push_back(
        passLooks::badgeBar("Assets/ui/purchase/pass_bar_1_1.png", pass ? pass->getBadgeFree() : 0));
  if (gotPaid) bars.push_back(paidBar(pass));
  constexpr float pitch = 123, gap = 10;
  // An unbought pass starts the bars near the top, to leave room for the offer below. Otherwise
  // the stack is centred and raised by the margin: two bars in an area of 400 start at (400 + 246
  // - 10) / 2 + 25 = 343, the second at 220.
  float top =
      isUnbought(pass) ? area->height() - margin : (area->height() + pitch * bars.size() - gap) / 2 + margin;
  for (Node* bar : bars) {
    ui::put(area, bar, {x, top}, {0.5f, 1});
    top -= pitch;
  }

  if (!isUnbought(pass)) return;
  Node* offer = ui::put(area, paidBar(pass), {x, 75}, {0.5f, 0});
  const ui::Look look{.color = {255, 255, 0}, .box = {area->width() - 50, 36}};
  ui::put(offer, ui::label(ui::text("t_ui_dungeonpass_v2_14"), look),
          {offer->width() / 2, offer->height() + 5}, {0.5f, 0});
}

void PopupDungeonPassBadge::uiButton(bool isOffered) {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, margin + buttonSize.height / 2});
  menu->add(ui::wideButton("Assets/ui_common/btn_1_1_on.png", buttonSize, ui::text("t_ui_confirm"),
                           [this](Ref*) { hide(); }));
  if (isOffered) {
    menu->add(ui::wideButton("Assets/ui_common/btn_1_3_on.png", buttonSize, ui::text("t_ui_dungeonpass_v2_8"),
                             [this](Ref*) { onClickPurchase(); }),
              0, "GET_PASS");
  }
  // Comes last, so that it places one button or two.
  menu->alignInRow(10);
}

void PopupDungeonPassBadge::onClickPurchase() {
  // An empty std::function throws when called, hence the check.
  if (_purchase) _purchase();
  hide();
}
