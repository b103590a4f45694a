/*
 * Draws the ability half of the popup and handles its presses: balance, presets and headings on
 * top, one table cell per slot below them, then the filter and the draw button. A slot's index
 * links the list of abilities with the list of seals. A press on the draw button goes through
 * wouldLoseGoodAbility, and a question if needed, to the manager's request; callbackDraw takes the
 * answer and counts successes for onClickClose. Seals and presets are saved at each press, while
 * the stop grade lies in the Store under one key for all parties.
 */
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/parties/PartyHints.h"
#include "game/adventure/parties/PopupAdventureParty.h"
#include "game/adventure/parties/PopupAdventurePartyAbilityDrawInfo.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/ui/ItemViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// These two are the only grades that the filter switches between.
constexpr int bestGrade = InfoAdventurePartyAbility::highestGrade, secondGrade = bestGrade - 1;
constexpr float rowWidth = 723, rowHeight = 80;
// The middles of the grade's and the seal's columns, and where the ability's begins.
constexpr float gradeColumn = 90, abilityColumn = 190, sealColumn = rowWidth - 60;

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

constexpr const char* stopGradeKey = "advt_stop_grade";

// From this grade on an ability isn't replaced without a question.
int stopGrade() {
  // Only the exact number of secondGrade selects it. Any other stored number counts as bestGrade,
  // so callers get one of the two.
  return Store::integer(stopGradeKey) == secondGrade ? secondGrade : bestGrade;
}

void addAbilityText(Node* row, const std::string& text, Rgb color) {
  // The box keeps long texts clear of the seal: it is 423 wide and runs from 190 to 613, while the
  // seal's middle is at 663.
  const ui::Look look{.size = 25, .color = color, .box = {rowWidth - 300, 66}, .horizontal = Align::start};
  ui::put(row, ui::label(text, look), {abilityColumn, row->height() / 2}, {0, 0.5f});
}

}  // namespace

// --- Above the list ---------------------------------------------------------------------------------

void PopupAdventureParty::uiMiddle() {
  // The preset in use is shown by the picture and colour its button is created with, so a change
  // of preset needs the whole header built anew.
  _headerLayer->removeAll();
  const float barY = _headerLayer->height() - 27;
  ui::put(_headerLayer, UICurrency::create({E_ITEMS::GEM}, {220, 40}), {_headerLayer->width(), barY},
          {1, 0.5f});

  Button* help = slot::button("Assets/ui_common/base_text_2_4.png",
                              showPopup<PopupAdventurePartyAbilityDrawInfo>, {260, 44});
  help->setName("RATES");
  ui::put(_headerLayer, help, {8, barY}, {0, 0.5f});
  ui::put(help, Sprite::create("Assets/ui/pet/btn_pet_info.png"), {26, help->height() / 2});
  ui::put(help, ui::label(ui::text("t_ui_raidshop_spiritbox_drawrate_pop_title")), {56, help->height() / 2},
          {0, 0.5f});

  uiPresets();

  // The heading is as wide as rowWidth and uses the same column positions as the rows, so a change
  // to those constants moves both together.
  Node* heading = ui::put(_headerLayer, NineSlice::create("Assets/ui_common/box.png", {}, {rowWidth, 46}),
                          {_headerLayer->width() / 2, 4}, {0.5f, 0});
  const float y = heading->height() / 2;
  ui::put(heading, ui::label(ui::text("t_ui_grade_1")), {gradeColumn, y});
  ui::put(heading, ui::label(ui::text("t_ui_advt_party_ability_column")), {abilityColumn, y}, {0, 0.5f});
  ui::put(heading, ui::label(ui::text("t_ui_advt_party_ability_title_2")), {sealColumn, y});
}

void PopupAdventureParty::uiPresets() {
  const int count = manager().getPresetCount();
  for (int idx = 1; idx <= count; ++idx) {
    // The presets share the width evenly. With four of them the pitch is 185 and the middles are
    // at 92.5, 277.5, 462.5 and 647.5.
    const float pitch = _headerLayer->width() / count;
    const bool isInUse = idx == _party->getPresetIdx();
    Button* button =
        slot::button(isInUse ? "Assets/ui_common/btn_1_2_on.png" : "Assets/ui_common/btn_1_off.png",
                     [this, idx] { onClickPreset(idx); }, {pitch - 10, 60});
    button->setName("PRESET_" + std::to_string(idx));
    ui::put(_headerLayer, button, {pitch * (idx - 0.5f), 86});
    const std::string numeral = numeralOf(idx);
    // From the fourth preset on there is no numeral, and the space before it is dropped as well.
    const std::string caption =
        ui::text("t_ui_advt_party_ability_preset") + (numeral.empty() ? "" : " " + numeral);
    ui::put(button, ui::label(caption, {.size = 25, .color = isInUse ? ui::gold : Rgb::white}),
            ui::middle(button));
  }
}

void PopupAdventureParty::onClickPreset(int presetIdx) {
  // The preset has to change before the save and the redraw: the header, the rows and the draw
  // button's state are all read from the party again.
  _party->setPresetIdx(presetIdx);
  manager().saveAdventurePartyAbilityData();
  redraw();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
}

// --- The list ---------------------------------------------------------------------------------------

int PopupAdventureParty::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_party->getListAblity().size());
}

Size PopupAdventureParty::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* PopupAdventureParty::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  const Vector<InfoAdventurePartyAbility*> abilities = _party->getListAblity();
  // The list is fetched anew for each cell, so an index beyond its end gives a blank cell instead
  // of a read past the list.
  if (index >= std::ssize(abilities)) return cell;
  const InfoAdventurePartyAbility& ability = *abilities[index];

  // An open slot without a grade has the same background as a locked one. The lock icon and the
  // text tell the two apart.
  const std::string picture =
      ability.isOpen() && ability.getGrade() != 0
          ? TovUtils::format("Assets/ui/adventure/adventure_bonus_list_1_%d.png", ability.getGrade())
          : "Assets/ui/adventure/adventure_bonus_list_1_lock.png";
  Node* row = ui::put(cell, Sprite::create(picture), {table->width() / 2, rowHeight / 2});
  if (!ability.isOpen()) {
    ui::put(row, Sprite::create(slot::lockPicture), {gradeColumn, row->height() / 2});
    addAbilityText(row, ui::text("t_ui_advt_party_ability_unlock"), ui::dimText);
  } else if (ability.getType() == guildProperty::none) {
    addAbilityText(row, ui::text("t_ui_advt_party_ability_empty"), ui::dimText);
  } else {
    uiAbility(row, ability);
    // Only an open slot that holds an ability gets the checkbox, so locked and empty slots can't
    // be sealed from the list.
    uiSeal(row, index);
  }
  return cell;
}

void PopupAdventureParty::uiAbility(Node* row, const InfoAdventurePartyAbility& ability) {
  ui::put(row, ui::label(guild::gradeName(ability.getGrade()), {.size = 25, .box = {160, 60}}),
          {gradeColumn, row->height() / 2});
  // The effect is worked out for the party's present level and not stored in the row. That is why
  // a member's level-up has to reload the table too.
  const double effect = ability.getEffect(manager().getPartyLevel(_party->getIdx()));
  const std::string value = manager().getPropertyEffectText(ability.getType(), effect);
  addAbilityText(row, guild::effectName(ability.getType()) + " " + value, Rgb::white);
}

// slot counts from zero like the lists, while the node's name counts from one: slot 0 is SEAL_1.
// The seals must have an entry for each slot shown, as this reads them without a check.
void PopupAdventureParty::uiSeal(Node* row, int slot) {
  auto* box = ui::button(_party->getListSeal()[slot] ? "Assets/ui_common/checkbox_1_on.png"
                                                     : "Assets/ui_common/checkbox_1_off.png",
                         [this, slot](Ref*) { onClickSeal(slot); });
  box->setName("SEAL_" + std::to_string(slot + 1));
  // The area for presses is set to twice the picture's width and height.
  box->setTouchRect(box->contentSize() * 2);
  ui::addMenu(row, {sealColumn, row->height() / 2})->add(box);
}

void PopupAdventureParty::onClickSeal(int slot) {
  // The seals are changed in a local copy, which takes effect only when it's handed to the preset;
  // the save has to come after that. uiBottom follows because the number of seals decides whether
  // the draw button is usable.
  std::vector<bool> seals = _party->getListSeal();
  if (slot >= std::ssize(seals)) return;
  seals[slot].flip();
  _party->getAblityPreset()->setListSeal(std::move(seals));
  manager().saveAdventurePartyAbilitySeal(_party->getIdx(), _party->getPresetIdx());
  uiBottom();
  _table->reloadInPlace();
}

// --- Below the list ---------------------------------------------------------------------------------

void PopupAdventureParty::uiBottom() {
  _drawLayer->removeAll();
  uiFilter();
  const float middle = _drawLayer->width() / 2;
  ui::put(_drawLayer,
          ui::label(ui::text("t_ui_advt_upgrade_mag_2"),
                    {.size = 22, .color = ui::dimText, .box = {_drawLayer->width() - 30, 66}}),
          {middle, 168});

  auto* draw =
      ui::wideButton("Assets/ui_common/btn_upgrade_bg.png", {220, 112}, [this](Ref*) { onClickDraw(); });
  draw->setName("DRAW");
  draw->setLongClick(true);
  // At least one open slot has to be unsealed. With four open slots, three seals leave the button
  // usable and a fourth disables it.
  ui::setUsable(draw, _party->getSealCount() < _party->getAbilityOpenCount());
  ui::addMenu(_drawLayer, {middle, 74})->add(draw);
  const Vec2 centre = ui::middle(draw);
  ui::put(draw, ui::label(ui::text("t_ui_advt_party_ability_bt")), centre + Vec2(0, 22));
  const std::string price = std::to_string(manager().getDrawPrice(_party->getIdx()));
  ui::put(draw, ui::amount("Assets/icon/icon_jewel.png", price, {.textSize = 25, .color = ui::yellow}),
          centre - Vec2(0, 20));
}

void PopupAdventureParty::uiFilter() {
  Button* filter = slot::button(stopGrade() == bestGrade ? "Assets/ui/adventure/btn_tier_filter1_2.png"
                                                         : "Assets/ui/adventure/btn_tier_filter1_1.png",
                                [this] { onClickFilter(); });
  filter->setName("FILTER");
  const float y = _drawLayer->height() - 32;
  ui::put(_drawLayer, filter, {_drawLayer->width() - 10, y}, {1, 0.5f});
  // The lower grade stands at a quarter of the filter's width and the best at three quarters. The
  // one in force is white, the other dim.
  for (const int grade : {secondGrade, bestGrade}) {
    CText* name = ui::label(guild::gradeName(grade),
                            {.size = 23, .color = grade == stopGrade() ? Rgb::white : ui::dimText});
    name->setName("GRADE_" + std::to_string(grade));
    ui::put(filter, name, {filter->width() * (grade == bestGrade ? 0.75f : 0.25f), filter->height() / 2});
  }
  // What the filter leaves free on its left. With a filter 200 wide, room is 500: the sentence
  // runs from 20 to 510 and the filter begins at 530.
  const float room = _drawLayer->width() - filter->width() - 40;
  ui::put(_drawLayer,
          ui::label(ui::text("t_ui_advt_party_ability_msg_1", guild::gradeName(stopGrade())),
                    {.box = {room - 10, 50}, .horizontal = Align::end}),
          {room + 10, y}, {1, 0.5f});
}

void PopupAdventureParty::onClickFilter() {
  // Flips between the two grades. uiBottom then reads the stored value back for the picture, the
  // names and the sentence; the rows don't depend on it.
  Store::setInteger(stopGradeKey, stopGrade() == bestGrade ? secondGrade : bestGrade);
  uiBottom();
}

// --- The draw ---------------------------------------------------------------------------------------

void PopupAdventureParty::onClickDraw() {
  // With no abilities listed, a press neither asks nor sends a request.
  if (_party->getListAblity().empty()) return;
  wouldLoseGoodAbility() ? askBeforeDraw() : drawAbilities();
}

bool PopupAdventureParty::wouldLoseGoodAbility() const {
  const Vector<InfoAdventurePartyAbility*> abilities = _party->getListAblity();
  const std::vector<bool> seals = _party->getListSeal();
  for (size_t slot = 0; slot < abilities.size(); ++slot) {
    // One such slot is enough for the question. With the filter on secondGrade both top grades
    // count, with it on bestGrade only the best does. A sealed slot is passed over whatever its
    // grade.
    if (!seals[slot] && abilities[slot]->isOpen() && abilities[slot]->getGrade() >= stopGrade()) return true;
  }
  return false;
}

void PopupAdventureParty::askBeforeDraw() {
  const std::string grade = TovUtils::format(stopGrade() == bestGrade ? "{#29CC8B:%s}" : "{#CC2929:%s}",
                                             guild::gradeName(stopGrade()).c_str());
  // Accepting leads straight to drawAbilities. Going back through onClickDraw would find the same
  // ability and ask again.
  auto* box = PopupDefault::offer(
      ui::text("t_ui_advt_party_ability_stop_title"), ui::text("t_ui_advt_party_ability_stop_mag", grade),
      "t_ui_close", "t_ui_advt_party_ability_bt", whileAlive(this, [this] { drawAbilities(); }));
  guild::raiseInTutorial(box);
}

void PopupAdventureParty::drawAbilities() {
  manager().requestPartyAbilityDraw([this](bool succeeded, int) { callbackDraw(succeeded); },
                                    _party->getIdx());
}

void PopupAdventureParty::callbackDraw(bool succeeded) {
  // A failed draw isn't counted, so if none succeeds the popup still closes without waiting for a
  // save.
  if (!succeeded) return;
  ++_drawCount;
  // The rows are filled again from the party's list, which is how the drawn abilities come into
  // view.
  _table->reloadInPlace();
}
