// The list of the cat's three skills.

#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/cat/InfoExpedCatSkill.h"
#include "game/expedition/cat/PopupExpeditionCat.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/ItemViews.h"
#include "game/ui/LevelFlash.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

using Skill = E_EXPEDITION_CAT_SKILL;

constexpr Size rowSize{700, 150};
constexpr float textLeft = 20;

constexpr struct Row {
  Skill skill;
  const char* title;
  const char* description;
} rows[] = {
    {Skill::TIME, "t_ui_expedition_cat_skill_title_1", "t_ui_expedition_cat_skill_content_1"},
    {Skill::DOUBLE_REWARD, "t_ui_expedition_cat_skill_title_2", "t_ui_expedition_cat_skill_content_2"},
    {Skill::EXPAND, "t_ui_expedition_cat_skill_title_3", "t_ui_expedition_cat_skill_content_3"},
};

// TIME and EXPAND put the value into a translated text. What is left is a chance, so 15 for
// DOUBLE_REWARD becomes "15%".
std::string withUnit(Skill skill, int value) {
  if (skill == Skill::TIME) return ui::text("t_ui_second", value);
  if (skill == Skill::EXPAND) return ui::text("t_ui_prison_jelly_item_option_3", value);
  return std::to_string(value) + "%";
}

// The table begins with level 0.
int highestLevel(Skill skill) {
  // A list of 11 entries covers levels 0 to 10 and gives 10. An empty list gives -1, and then the
  // row shows its level as the highest and gets no button.
  return static_cast<int>(ExpeditionManager::getInstance()->getListCatSkillFromType(skill).size()) - 1;
}

// Skills are paid with these two only.
int heldOf(int item) {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  // Any item besides these two counts as 0 held, so catSkillUp refuses a positive price in it
  // before a request goes out.
  if (E_ITEMS(item) == E_ITEMS::MATERIAL) return TovUtils::toInt(money->getMaterial());
  return E_ITEMS(item) == E_ITEMS::COSTUME_COIN ? TovUtils::toInt(money->getCostumeCoin()) : 0;
}

}  // namespace

void PopupExpeditionCat::uiDetailContents() {
  // The table is built on the first call only. Later calls reload its rows, which read the levels
  // and values again.
  if (_skills) {
    _skills->reloadInPlace();
  } else {
    _skills = TableView::create(this, _contentsLayer->contentSize(), ScrollDirection::vertical, true);
    _contentsLayer->add(_skills);
  }
  // uiSkillValue reads this flag while it draws a row, so it is cleared after the reload. Cleared
  // earlier, the bonuses wouldn't flash; left set, they would flash again on the next redraw.
  _hasNewLevel = false;
}

int PopupExpeditionCat::numberOfCellsInTableView(TableView*) {
  return std::size(rows);
}

Size PopupExpeditionCat::tableCellSizeForIndex(TableView*, int) {
  return rowSize;
}

TableViewCell* PopupExpeditionCat::tableCellAtIndex(TableView* table, int index) {
  const Row& entry = rows[index];
  TableViewCell* cell = table->takeEmptyCell();
  Node* row = ui::put(cell, NineSlice::create("Assets/ui_common/list_bg_1.png", {}, rowSize), {}, {0, 0});
  CText* title = ui::put(row, ui::label(ui::text(entry.title), {.size = 32, .color = ui::gold}),
                         {textLeft, 116}, {0, 0.5f});

  // The level is the cat's own, while the highest one comes from the skill table. Both the text
  // and the button below depend on comparing them.
  const int level = _cat->levelOf(entry.skill), highest = highestLevel(entry.skill);
  // Level 3 of 10 reads "LV.3(MAX 10)", and level 10 reads "LV.10(MAX)".
  const std::string levels = level < highest ? TovUtils::format("LV.%d(MAX %d)", level, highest)
                                             : TovUtils::format("LV.%d(MAX)", level);
  // The level stands 16 to the right of the title's measured edge, since the translated title has
  // no fixed width.
  ui::put(row, CText::createWithBMFont(levels, fonts::number, 22), {title->boundingBox().right() + 16, 114},
          {0, 0.5f});
  const ui::Look look{
      .size = 22, .box = {rowSize.width - 220, 34}, .horizontal = Align::start, .wraps = false};
  ui::put(row, ui::label(ui::text(entry.description), look), {textLeft, 72}, {0, 0.5f});
  uiSkillValue(row, entry.skill);
  if (level < highest) uiSkillButton(row, entry.skill);
  return cell;
}

void PopupExpeditionCat::uiSkillValue(Node* row, Skill skill) {
  constexpr float y = 36;
  const ExpeditionManager* manager = ExpeditionManager::getInstance();
  // The value and its bonus come from the same getter: first for the skill itself, then for the
  // bonus that levelBonusOf pairs with it.
  CText* value = ui::put(row, ui::label(withUnit(skill, manager->getCatSkillValue(skill)), {.size = 22}),
                         {textLeft, y}, {0, 0.5f});
  // The bonus to TIME is shown as seconds taken off, the others as something added: 5 for
  // DOUBLE_REWARD reads "(+5%)".
  const std::string added = (skill == Skill::TIME ? "(-" : "(+") +
                            withUnit(skill, manager->getCatSkillValue(levelBonusOf(skill))) + ")";
  CText* bonus = ui::put(row, ui::label(added, {.size = 22, .color = {68, 255, 0}}),
                         {value->boundingBox().right() + 8, y}, {0, 0.5f});
  if (_hasNewLevel) ui::addLevelFlash(bonus, 0.03f);
}

void PopupExpeditionCat::uiSkillButton(Node* row, Skill skill) {
  auto* button = ui::wideButton("Assets/ui_common/btn_1_1_on.png", {180, 110},
                                [this, skill](Ref*) { catSkillUp(skill); });
  button->setName("SKILL_UP");
  button->setTag(static_cast<int>(skill));
  // The button is drawn for a cat that isn't found yet too, but it can't be pressed.
  button->setEnabled(_cat->isFound());
  ui::put(ui::addMenu(row), button, {rowSize.width - 104, rowSize.height / 2});
  ui::put(button,
          ui::label(ui::text("t_wdungeon_m_skill_lvup"), {.size = 30, .box = {166, 44}, .wraps = false}),
          {90, 78});

  const InfoExpedCatSkill* next = ExpeditionManager::getInstance()->getNextCatSkill(skill);
  InfoItems* price = next ? ItemsManager::getInstance()->getItems(next->getItemIdx()) : nullptr;
  // Without a next level or a known item the button stays, with its caption and no price.
  if (!price) return;
  // A 0 leaves the item's own parameters alone. Others are set before the path is read for the
  // picture.
  if (next->getItemTypeParams() != 0) price->setTypeParams(next->getItemTypeParams());
  ui::put(button,
          ui::amount(price->getPath(), std::to_string(next->getCostCount()),
                     {.color = ui::yellow, .maxWidth = 160}),
          {90, 36});
}

void PopupExpeditionCat::catSkillUp(Skill skill) {
  ExpeditionManager* manager = ExpeditionManager::getInstance();
  // The next level is looked up at the click and not kept by the button, so the price checked and
  // sent is the one the manager holds now.
  const InfoExpedCatSkill* next = manager->getNextCatSkill(skill);
  if (!next) return;
  // Owning exactly the price is enough: 50 held for a cost of 50 goes through. This check spares a
  // request, and the server's own refusal still arrives in callbackCatSkillUp.
  if (heldOf(next->getItemIdx()) < next->getCostCount()) return showRefusal(expedition::code::tooFew);
  manager->requestExpeditionCatSkillBuy(
      PopupLoading::whenEachAnswered(this, &PopupExpeditionCat::callbackCatSkillUp), skill,
      next->getItemIdx(), next->getCostCount());
}

void PopupExpeditionCat::callbackCatSkillUp(bool succeeded, int code) {
  if (!succeeded) return showRefusal(code);
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // Nothing is raised here. The new level and what is left of the money have to come with the
  // answer to this request.
  requestInfo();
}

void PopupExpeditionCat::showRefusal(int code) {
  // Both the check in catSkillUp and the server's refusals end here. Every code but tooFew gets
  // the same general text.
  PopupDefault::showNotice(code == expedition::code::tooFew ? "t_ui_error_31" : "t_ui_error_2");
}
