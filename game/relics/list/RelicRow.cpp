/*
 * Draws a relic as a row: the picture with level and copies on the left, name and effect beside
 * it, the buttons to the right. It is all worked out in init, and no pointer to the relic is kept;
 * the handlers hold copies of the actions and of finished texts. A change to the relic therefore
 * shows once the list makes a new row. The order in init matters, as _menu has to exist before the
 * effect and the buttons are added.
 */
#include "game/relics/list/RelicRow.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/RelicViews.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

namespace {

// The picture starts at 10 and is 110 wide, so it ends at 120 and the texts begin 10 further on.
constexpr float rowHeight = 130, pictureSide = 110, textLeft = 130;
// The middle of the line with the name.
constexpr float nameLine = rowHeight - 27;
constexpr Size levelUpSize{110, 90};

std::string effectText(const InfoAdventureRelic& relic, double effect) {
  return AdventureManager::getInstance()->getPropertyEffectText(relic.getType(), effect);
}

// Guards both the level-up button and the increase shown behind the effect, so that increaseText
// isn't asked for a level above the highest.
bool canRise(const InfoAdventureRelic& relic) {
  return relic.isActive() && relic.getCurrentLv() < AdventureRelicManager::getInstance()->getRelicMaxLv();
}

// What the next level adds.
std::string increaseText(const InfoAdventureRelic& relic) {
  // The difference between two levels, not the next value: an effect of 10 that becomes 12 is
  // given as 2. The plus sign is left out for two of the properties.
  const std::string increase =
      effectText(relic, relic.getAbilityEffect(relic.getCurrentLv() + 1) - relic.getAbilityEffect());
  const bool hasOwnWording =
      relic.getType() == guildProperty::extraCount || relic.getType() == guildProperty::floors;
  return (hasOwnWording ? " {#00FF1A:(" : " {#00FF1A:(+") + increase + ")}";
}

Rgb textColor(const InfoAdventureRelic& relic) {
  return relic.isActive() ? Rgb::white : relicViews::grey;
}

CText* outlined(const std::string& text) {
  return ui::outlinedLabel(text, {.size = 20});
}

}  // namespace

bool RelicRow::init(const InfoAdventureRelic& relic, float width, const Actions& actions) {
  if (!Node::init()) return false;
  setName("RELIC_" + std::to_string(relic.getIdx()));
  setContentSize({width, rowHeight});
  setAnchor(0.5f, 0.5f);
  ui::put(this, NineSlice::create("Assets/ui_common/list_bg_s_1_1.png", {}, contentSize()), ui::middle(this));
  uiPicture(relic);
  // The shade lies below the texts, so that the player can read what he is missing.
  if (!relic.isActive()) relicViews::addShade(this);
  _menu = ui::addMenu(this);
  uiName(relic);
  uiEffect(relic);
  if (canRise(relic)) uiLevelUp(relic, actions.levelUp);
  // This doesn't ask whether the relic is active, so the button also appears on a shaded row that
  // has copies.
  if (AdventureRelicManager::isGrindOpen() && relic.getCount() > 0) uiGrind(relic, actions.grind);
  return true;
}

void RelicRow::uiPicture(const InfoAdventureRelic& relic) {
  Node* box = ui::put(this, relicViews::gradeBox(relic, pictureSide), {10, rowHeight / 2}, {0, 0.5f});
  ui::put(box, relicViews::picture(relic, 88), ui::middle(box));
  ui::put(box, Sprite::create(relicViews::corePicture(relic.getArea())), {3, pictureSide - 3}, {0, 1})
      ->setScale(0.5f);
  // Both numbers get at least two digits: level 7 reads Lv.07, and 3 copies read x03.
  ui::put(box, outlined(TovUtils::format("Lv.%02d", relic.getCurrentLv())), {pictureSide / 2, 0}, {0.5f, 0});
  ui::put(box, outlined(TovUtils::format("x%02d", relic.getCount())), {pictureSide - 5, pictureSide}, {1, 1});
}

void RelicRow::uiName(const InfoAdventureRelic& relic) {
  Node* badge = ui::put(this, NineSlice::create("Assets/ui_common/btn_2_6_on.png", {}, {58, 34}),
                        {textLeft, nameLine}, {0, 0.5f});
  ui::fit(ui::put(badge, Sprite::create("Assets/ui_common/icon_star1_2.png"), {18, 18}), 24);
  ui::put(badge, ui::label(std::to_string(relic.getGrade()), {.size = 22, .color = ui::yellow}), {42, 19})
      ->enableBold();
  const ui::Look look{
      .size = 22, .color = textColor(relic), .box = {250, 40}, .horizontal = Align::start, .wraps = false};
  ui::put(this, ui::label(ui::text(relicViews::nameKey(relic.getIdx())), look), {textLeft + 68, nameLine},
          {0, 0.5f});
}

void RelicRow::uiEffect(const InfoAdventureRelic& relic) {
  // The room between the texts' start and the level-up button. A row 700 wide gives 440, so the
  // line ends at 570 and the button begins at 580. It stays the same when there is no button.
  const Size line(width() - textLeft - levelUpSize.width - 20, 34);
  const ui::Look look{
      .size = 22, .color = textColor(relic), .box = line, .horizontal = Align::start, .wraps = false};
  ui::put(this, ui::label(relicViews::propertyName(relic.getType()), look), {textLeft, 61}, {0, 0.5f});
  const std::string effect = effectText(relic, relic.getAbilityEffect());
  ui::put(this, ui::label(effect + (canRise(relic) ? increaseText(relic) : ""), look), {textLeft, 29},
          {0, 0.5f});

  // A touch on the two lines tells what the relic adds with its coefficient.
  const double times = AdventureRelicManager::getInstance()->getRelicTotalEffectCoefficient(relic.getType());
  // The text is made now and copied into the handler, which then needs no relic. An effect of 10
  // with a coefficient of 1.5 gives 15, an inactive relic 0.
  const std::string total = effectText(relic, relic.isActive() ? times * relic.getAbilityEffect() : 0);
  auto* area = TovNode::TovMenuItemSprite::create(ui::group({line.width, 65}), nullptr, [this, total](Ref*) {
    // Worked out at the touch, as the row may have been scrolled since it was made.
    const Vec2 place = toWorld(ui::middle(this));
    PopupToast::showImmediately(ui::text("t_ui_advt_relic_spec_toast_1", total), place.x, place.y);
  });
  area->setName("EFFECT_" + std::to_string(relic.getIdx()));
  ui::put(_menu, area, {textLeft, 12}, {0, 0});
}

void RelicRow::uiLevelUp(const InfoAdventureRelic& relic, const std::function<void()>& levelUp) {
  const int price = AdventureRelicManager::getInstance()->getRelicLevelUpPrice(relic.getIdx(), 1);
  // Too few copies change the picture, but the button still answers, and the list's handler
  // replies with a toast. With 3 copies at a price of 5 the caption is 03 / 05.
  const char* picture = relic.getCount() < price ? "Assets/ui_common/btn_upgrade_bg_1_max.png"
                                                 : "Assets/ui_common/btn_upgrade_bg_1.png";
  // The action is captured by value, since the caller's Actions may be gone once the row is made.
  auto* button = ui::wideButton(picture, levelUpSize, [levelUp](Ref*) { levelUp(); });
  button->setName("LEVEL_UP_" + std::to_string(relic.getIdx()));
  ui::put(_menu, button, {width() - 10, rowHeight / 2}, {1, 0.5f});

  const Vec2 middle = ui::middle(button);
  const ui::Look look{.size = 21, .box = {levelUpSize.width - 14, 32}, .wraps = false};
  ui::put(button, ui::label(TovUtils::format("%02d / %02d", relic.getCount(), price), look),
          {middle.x, middle.y + 2}, {0.5f, 0});
  ui::put(button, ui::label("LEVEL UP", look), {middle.x, middle.y + 2}, {0.5f, 1});
  if (relic.isReddotCondition())
    addReddot(button, {levelUpSize.width - 5, levelUpSize.height - 5}, {0.5f, 0.5f}, true)->setScale(0.8f);
}

void RelicRow::uiGrind(const InfoAdventureRelic& relic, const std::function<void()>& grind) {
  auto* button = ui::wideButton(
      "Assets/ui/adventure/adventure_relic_info_btn_box.png", {88, 40},
      ui::text("t_ui_advt_relic_list_bt_grind"), [grind](Ref*) { grind(); }, 20);
  button->setName("GRIND_" + std::to_string(relic.getIdx()));
  // The level-up button begins 120 from the right edge, so this one ends 12 before it.
  ui::put(_menu, button, {width() - levelUpSize.width - 22, nameLine}, {1, 0.5f});
}
