/*
 * Gathers what furniture, crew and relics show at their present level into a Subject, and draws
 * that as a portrait or a whole sheet. The subjectOf() overloads build the picture path and the
 * texts from the record's number. canUpgrade() compares the price of the next level with the
 * player's holdings without opening a popup, and buttonPicture() turns its answer into the look of
 * the button.
 */
#include "game/adventure/screens/UpgradeLooks.h"

#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/Minerals.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

namespace upgradeLooks {

namespace {

// Shared by furniture and crew. The keys are formats that take the record's number, while the
// picture path comes finished, since each kind builds it from other values.
Subject subjectOf(const InfoAdventureLocalUpgradeBase& record, std::string picture, const char* nameKey,
                  const char* descriptionKey) {
  // The row of the present level holds the effect; a level without a row shows an effect of 0.
  const InfoAdventureUpgradeAbility* row = record.getInfoUpgradeAbility(record.getCurrentLv());
  return {std::move(picture),
          ui::text(TovUtils::format(nameKey, record.getIdx())),
          ui::text(TovUtils::format(descriptionKey, record.getIdx())),
          record.getCurrentLv(),
          record.getType(),
          row ? row->getEffect() : 0};
}

}  // namespace

std::string Subject::effectText() const {
  return ui::text(TovUtils::format("t_ui_advt_property_type_%d", type)) + " " +
         AdventureManager::getPropertyEffectText(type, effect);
}

Subject subjectOf(const InfoAdventureFurniture& furniture) {
  return subjectOf(furniture,
                   TovUtils::format("Assets/ui/adventure/adventure_furniture_%02d_%d.png", furniture.getIdx(),
                                    furniture.getImageGrade()),
                   "t_ui_advt_office_%d", "t_ui_advt_office_contents_%d");
}

Subject subjectOf(const InfoAdventureMember& member) {
  // A member at level 0 is shown with the first picture, without asking for an image grade.
  const int grade = member.getCurrentLv() == 0 ? 1 : member.getImageGrade();
  // The same key serves twice, so a member's description repeats the name. The picture goes by
  // getImageIdx(), the texts by getIdx().
  return subjectOf(member,
                   TovUtils::format("Assets/ui/adventure/icon_crew_%d_%d.png", member.getImageIdx(), grade),
                   "t_ui_advt_member_%d", "t_ui_advt_member_%d");
}

// A relic doesn't go through the shared helper: its effect comes from getAbilityEffect() instead
// of a level's row, and its description stays empty.
Subject subjectOf(const InfoAdventureRelic& relic) {
  return {TovUtils::format("Assets/ui/adventure/adventure_relic_%d.png", relic.getIdx()),
          ui::text(TovUtils::format("t_ui_advt_relic_name_%d", relic.getIdx())),
          "",
          relic.getCurrentLv(),
          relic.getType(),
          relic.getAbilityEffect()};
}

bool canUpgrade(const InfoAdventureLocalUpgradeBase& record) {
  // The price stands in the row of the level to be reached: at level 4 it is row 5 that counts.
  // Without such a row there is nothing to buy.
  const InfoAdventureUpgradeAbility* next = record.getInfoUpgradeAbility(record.getCurrentLv() + 1);
  if (!next) return false;
  const auto cost = [next](E_ITEMS item) { return next->getUpgradeCost(static_cast<int>(item)); };
  for (E_MINERAL mineral = 1; mineral <= minerals::last; ++mineral) {
    if (UserInfo::getInstance()->getMineMineralCount(mineral) < cost(minerals::itemOf(mineral))) return false;
  }
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  return money->getGem() >= cost(E_ITEMS::GEM) && money->getPoint() >= cost(E_ITEMS::POINT);
}

bool canUpgrade(const InfoAdventureFurniture& furniture) {
  // The guild's level is checked against the condition of the next level, too, not of the present
  // one.
  const int guildLevelNeeded = furniture.getLevelupCondition(furniture.getCurrentLv() + 1);
  // The cast picks the overload for the base class. Without it the call would choose this very
  // function again and never end.
  return AdventureManager::getInstance()->getLevel() >= guildLevelNeeded &&
         canUpgrade(static_cast<const InfoAdventureLocalUpgradeBase&>(furniture));
}

const char* buttonPicture(bool canUpgrade) {
  return canUpgrade ? "Assets/ui_common/btn_upgrade_bg.png" : "Assets/ui_common/btn_upgrade_max.png";
}

Node* portrait(const Subject& subject) {
  Sprite* frame = Sprite::create("Assets/ui_common/box_quest.png");
  Sprite* picture = ui::put(frame, ui::pixelArt(subject.picture, 2), ui::middle(frame));
  // The width is measured as drawn, with the scale in it, so a picture that would stick out at the
  // sides falls back to its plain size.
  if (picture->boundingBox().size().width > frame->width()) picture->setScale(1);
  return frame;
}

void addBalances(Node* area) {
  auto* balances = UICurrency::create({E_ITEMS::GEM, E_ITEMS::POINT}, {area->width() - 30, 40});
  // The hero goes on behind the guild, and his points are no news here.
  balances->setCurrencyEffect(false);
  ui::put(area, balances, {area->width() / 2, area->height() - 25}, {0.5f, 0.5f});
}

Node* addSheet(Node* area, const Subject& subject, const std::string& effectText) {
  const float middle = area->width() / 2, top = area->height();
  // The portrait has to be placed first, because the name and level start 20 to the right of its
  // edge. If that edge is at 250 in an area 600 wide, they start at 270 and the name gets a box
  // 330 wide.
  const float left = ui::put(area, portrait(subject), {middle - 70, top - 140})->boundingBox().right() + 20;
  const ui::Look name{.box = {area->width() - left, 36}, .horizontal = Align::start};
  ui::put(area, ui::label(subject.name, name), {left, top - 95}, {0, 1});

  // All heights are measured from the top. In an area 340 high the line lies at 90; the
  // description stands on 98 and grows upwards, and the effect hangs from 82 and grows downwards.
  const float line = top - 250;
  ui::put(area, Sprite::create("Assets/ui/mine/week_weaponline.png"), {middle, line});
  const Size oneLine(area->width() - 20, 36);
  ui::put(area, ui::label(subject.description, {.size = 21, .box = oneLine}), {middle, line + 8}, {0.5f, 0});
  ui::put(area, ui::label(effectText, {.size = 23, .box = oneLine}), {middle, line - 8}, {0.5f, 1});
  return ui::put(area, ui::label(ui::text("t_ui_advt_level", subject.level)), {left, top - 152}, {0, 0.5f});
}

}  // namespace upgradeLooks
