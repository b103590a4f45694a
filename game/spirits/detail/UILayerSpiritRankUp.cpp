/*
 * Builds the page that turns copies of one spirit into copies of the next, and sends the request
 * for it. uiMain works out how many rank-ups the copies pay for, and the buttons and texts then
 * draw from _chosen and _most. Plus and minus change _chosen and rewrite the texts, while a
 * granted request goes through showChange, which builds the page again with the new counts.
 */
#include "game/spirits/detail/UILayerSpiritRankUp.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/trade/Stepper.h"

using namespace spiritViews;

namespace {

Node* namedBox(const InfoWeaponSpirit& spirit) {
  Node* face = box(spirit);
  addNamePlate(face, spirit);
  return face;
}

// Stands where the catalogue ends.
Node* emptyBox() {
  Node* face = ui::pixelArt("Assets/ui/spirit/spirit_box3_6.png", 1);
  ui::put(face, Sprite::create("Assets/ui/spirit/spirit_box4_6.png"), {face->width() / 2, 0}, {0.5f, 1});
  const ui::Look look{.size = 22, .color = {227, 199, 110}, .box = {face->width() - 20, 40}, .wraps = false};
  ui::put(face, ui::label(ui::text("t_ui_spirit_rank_up_end"), look), ui::middle(face));
  return face;
}

CText* addCount(Node* page, float x) {
  Node* plate =
      ui::put(page, NineSlice::create("Assets/ui_common/btn_2_6_on.png", {}, {148, 43}), {x, 140}, {0.5f, 0});
  CText* count =
      ui::put(plate, ui::label("", {.size = 23, .box = {138, 40}, .wraps = false}), ui::middle(plate));
  count->enableBold();
  return count;
}

}  // namespace

const InfoWeaponSpirit* UILayerSpiritRankUp::nextSpirit() const {
  // The following spirit is the one whose index is higher by one, so gaps in the numbering would
  // look like the end of the catalogue.
  return WeaponSpiritManager::getInstance()->getInfoWeaponSpirit(spirit().getIdx() + 1);
}

void UILayerSpiritRankUp::uiMain() {
  constexpr float fromMiddle = 195;
  const Vec2 middle = ui::middle(this);
  const InfoWeaponSpirit* next = nextSpirit();
  // Without a next spirit both numbers are 0, which disables the buttons and hides the highlight.
  _chosen = _most = next ? spirits::rankUpsFrom(spirit().getCurrentCount()) : 0;

  ui::put(this, Sprite::create("Assets/ui_common/arrow_R02.png"), {middle.x, middle.y + 70});
  ui::put(this, namedBox(spirit()), {middle.x - fromMiddle, middle.y + 120});
  _ownCount = addCount(this, middle.x - fromMiddle);
  Node* result = ui::put(this, next ? namedBox(*next) : emptyBox(), {middle.x + fromMiddle, middle.y + 125});
  result->setScale(1.1f);
  // Set anew on each build, as the earlier labels went with removeAll. Null tells drawCounts that
  // there is no count to write.
  _nextCount = next ? addCount(this, middle.x + fromMiddle) : nullptr;
  _highlight = addHighlight(result);
  uiButtons();
  // Has to come last: it writes to _buttonText, which uiButtons creates, and to _highlight without
  // checking either.
  drawCounts();
}

void UILayerSpiritRankUp::uiButtons() {
  const Size size(260, 80);
  const Vec2 place(width() / 2, 25 + size.height / 2);
  const auto add = [&](const char* name, Button* button, float x) {
    button->setEnabled(spirit().isHas() && _most > 0);
    // Lets the fade to 110 reach the caption inside the button too.
    button->setCascadesOpacity(true);
    button->setOpacity(button->isEnabled() ? 255 : 110);
    return addButton(this, name, button, {place.x + x, place.y}, {0.5f, 0.5f});
  };
  Button* rankUp = add(
      "RANK_UP", ui::wideButton("Assets/ui_common/btn_ok.png", size, [this](Ref*) { onClickRankUp(); }), 0);
  _buttonText =
      ui::put(rankUp, ui::label("", {.size = 30, .box = size * 0.9f, .wraps = false}), ui::middle(rankUp));
  const float beside = size.width / 2 + 45;
  add("PLUS", ui::button("Assets/ui_common/btn_updown_1_1.png", [this](Ref*) { onClickFluctuation(true); }),
      beside);
  add("MINUS", ui::button("Assets/ui_common/btn_updown_1_2.png", [this](Ref*) { onClickFluctuation(false); }),
      -beside);
}

void UILayerSpiritRankUp::drawCounts() {
  _buttonText->setString(ui::text("t_ui_spirit_rank_up_count_bt", _chosen));
  // Shows the copies held and what the choice takes from them: 23 copies, 4 rank-ups and a cost of
  // 5 give 23 and (-20).
  _ownCount->setString(
      TovUtils::format("%d{#FF7070:(-%d)}", spirit().getCurrentCount(), _chosen * spirits::rankUpCost()));
  if (const InfoWeaponSpirit* next = nextSpirit(); next && _nextCount)
    _nextCount->setString(TovUtils::format("%d{#33FF00:(+%d)}", next->getCurrentCount(), _chosen));
  _highlight->setVisible(_chosen > 0);
}

void UILayerSpiritRankUp::onClickFluctuation(bool isUp) {
  // The buttons are disabled while _most is 0, so the range from 1 to _most is not empty here.
  _chosen = stepRound(_chosen, isUp, 1, _most);
  drawCounts();
}

void UILayerSpiritRankUp::onClickRankUp() {
  auto* manager = WeaponSpiritManager::getInstance();
  if (manager->isServerDispatch()) return;
  manager->requestSpiritCompose(PopupLoading::whenAnswered(this, &UILayerSpiritRankUp::callbackRankup),
                                spirit().getIdx(), _chosen);
}

void UILayerSpiritRankUp::callbackRankup(bool succeeded, int) {
  // A refusal leaves the page and _chosen as they were, so the same number can be tried again.
  if (!succeeded) return void(PopupDefault::showNotice("t_ui_error_30"));
  showChange();
}
