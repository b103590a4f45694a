/*
 * Shows the spirits in a table, between a strip with the shop and the contracts and a panel of
 * sums, and can rank them all up in one go. Entering asks the manager for the current state, and
 * the answer as well as later refresh calls end in uiReload, which redraws all three parts.
 * Ranking up all is a chain: requestAllRankUp sends one request, callbackRankUp judges the answer
 * and plans the next, and endAllRankUp closes it. _progress carries the place in the list from
 * link to link, so two chains must not run at once.
 */
#include "game/spirits/list/PopupListWeaponSpirit.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/list/PopupSpiritContract.h"
#include "game/spirits/list/SpiritRow.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "game/ui/popups/ShowPopup.h"

using namespace spiritViews;

namespace {

constexpr float topHeight = 100, tableHeight = 895;

WeaponSpiritManager& manager() {
  return *WeaponSpiritManager::getInstance();
}

// A seal for each contract; the next one blinks when it can be made.
void addContractMarks(Node* button) {
  constexpr float firstLeft = 102, gap = 5;
  const int made = manager().getContractLv();
  float left = firstLeft;
  for (int contract = 1; contract <= spirits::contractCount(); ++contract) {
    Node* mark =
        ui::put(button, contractMark(contract, contract <= made), {left, button->height() / 2}, {0, 0.5f});
    // At most one seal blinks: with 2 contracts made it is the third, and after the last contract
    // there is none.
    if (contract == made + 1 && manager().isContractPossible(contract)) pulse(addContractGlow(mark), 1);
    // Each seal starts where the one before it ends, so pictures of different widths keep the same
    // gap.
    left += mark->width() + gap;
  }
}

// A line for each effect, with what all spirits add to it.
void addEffectSums(Node* panel, Vec2 first) {
  constexpr float lineStep = 30, buttonRoom = 185;
  float y = first.y;
  for (const E_SPIRIT_EFFECT effect : effects) {
    const double sum = manager().getEffectSum(effect);
    putLeft(panel, effectName(effect), {first.x, y}, {.size = 22});
    const ui::Look look{.size = 22, .box = {160, lineStep}, .horizontal = Align::end};
    addButton(panel, "SUM_" + TovUtils::toString(effect),
              tellingExactly(ui::label(TovUtils::shortNumber(sum) + "%", look), sum),
              {panel->width() - buttonRoom, y}, {1, 0.5f});
    y -= lineStep;
  }
}

}  // namespace

PopupListWeaponSpirit::PopupListWeaponSpirit() = default;
PopupListWeaponSpirit::~PopupListWeaponSpirit() = default;

bool PopupListWeaponSpirit::init() {
  if (!initFrame({742, 1290}, "t_ui_weapon_spirit_1")) return false;
  // Taken before the table is made, since the table gets its number of rows from _spirits. The
  // list is not fetched again later; a reload reads the same infos anew.
  _spirits = manager().getListWeaponSpirit();
  _top = addArea(topHeight);
  Node* middle = addArea(tableHeight);
  _bottom = addLastArea();
  _table =
      ui::put(middle, TableView::create(this, middle->contentSize(), ScrollDirection::vertical, true), {});
  uiTop();
  uiBottom();
  // Comes after the three parts are built, because refresh leads to uiReload, which uses _top,
  // _table and _bottom without a check.
  RefreshManager::getInstance()->addUI(E_REFRESH::SPIRIT, this);
  return true;
}

void PopupListWeaponSpirit::onEnter() {
  SpiritPopup::onEnter();
  // What init has drawn comes from the state the manager already holds. The answer to this request
  // brings it up to date.
  manager().requestInfo(PopupLoading::whenAnswered(this, &PopupListWeaponSpirit::callbackInfo));
}

void PopupListWeaponSpirit::onExit() {
  // The loading popup is separate from this one and would stay on the screen if the list left in
  // the middle of a run. The exchange also clears the flag, so a second exit does not hide a
  // loading popup that belongs to someone else.
  if (std::exchange(_isRankingUp, false)) PopupLoadingSequentialUpgrade::hide();
  SpiritPopup::onExit();
}

void PopupListWeaponSpirit::callbackInfo(bool succeeded, int code) {
  constexpr int notAvailable = 2;
  if (succeeded) return uiReload();
  // Code 2 has a message of its own and other codes share the general one. The list closes in
  // either case, as it could show nothing current.
  PopupDefault::showNotice(code == notAvailable ? "t_ui_cash_msg_9_2" : "t_ui_error_30");
  hide();
}

void PopupListWeaponSpirit::hide() {
  // Has to happen on closing and not on opening, or the marks for news would be gone before the
  // player sees them.
  for (const InfoWeaponSpirit* spirit : manager().getListWeaponSpirit()) manager().markSeen(*spirit);
  SpiritPopup::hide();
}

void PopupListWeaponSpirit::refresh(E_REFRESH, const ValueMap&) {
  uiReload();
}

void PopupListWeaponSpirit::uiReload() {
  // The table is told to reload, while the strip and the panel empty themselves and are built
  // again. Pointers to nodes inside those two must therefore not be kept across a reload.
  _table->reloadInPlace();
  uiTop();
  uiBottom();
}

// --- The shop and the contracts -----------------------------------------------------------------

void PopupListWeaponSpirit::uiTop() {
  _top->removeAll();
  addButton(_top, "SPIRIT_SHOP",
            ui::button("Assets/ui/raid/raid_shop/raid_shop_shortcuts.png",
                       [](Ref*) { PopupRaidShopDefault::showTab(PopupRaidShopDefault::E_TYPE::SUMMON); }),
            {10, topHeight / 2}, {0, 0.5f});
  Button* contracts = ui::button("Assets/ui/spirit/spirit_contract_border_1.png",
                                 [](Ref*) { showPopup<PopupSpiritContract>(); });
  addContractMarks(addButton(_top, "CONTRACTS", contracts, ui::middle(_top), {0.5f, 0.5f}));
}

// --- The spirits --------------------------------------------------------------------------------

int PopupListWeaponSpirit::numberOfCellsInTableView(TableView*) {
  // Rounds up, so that a last row that is not full still counts: with 4 columns, 9 spirits give (9
  // + 3) / 4 = 3 rows. An empty list gives 0.
  return static_cast<int>((_spirits.size() + SpiritRow::columns - 1) / SpiritRow::columns);
}

Size PopupListWeaponSpirit::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), SpiritRow::rowHeight};
}

TableViewCell* PopupListWeaponSpirit::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->add(SpiritRow::create(table->width(), _spirits, index));
  return cell;
}

// --- The sums -----------------------------------------------------------------------------------

void PopupListWeaponSpirit::uiBottom() {
  constexpr float left = 20;
  _bottom->removeAll();
  Node* panel = ui::put(_bottom,
                        NineSlice::create("Assets/ui_common/popup_mini_scale2_5.png", {35, 60, 10, 10},
                                          {_bottom->width() - 20, _bottom->height()}),
                        ui::middle(_bottom));
  const float top = panel->height();
  putLeft(panel, ui::text("t_ui_total_stat_1"), {left, top - 27.5f}, {.size = 28, .color = ui::gold});

  Node* bar = ui::put(panel, NineSlice::create("Assets/ui_common/base_text_2_6.png", {}, {500, 44}),
                      {left - 5, top - 60}, {0, 1});
  addButton(bar, "SYNERGY_INFO",
            ui::button("Assets/ui_common/icon_info_1_2.png", [](Ref*) { onClickSynergyInfo(); }),
            {5, bar->height() / 2}, {0, 0.5f});
  const double synergy = manager().getSpiritSynergyAll();
  CText* total =
      ui::label(ui::text("t_ui_spirit_synergy_total") + " " + TovUtils::shortNumber(synergy) + "%");
  addButton(bar, "SYNERGY", tellingExactly(total, synergy), {55, bar->height() / 2}, {0, 0.5f});

  addEffectSums(panel, {left, top - 122});
  Button* rankUp = ui::button(
      "Assets/ui_common/btn_upgrade_bg_1.png", ui::text("t_ui_spirit_rank_up_2"),
      [this](Ref*) { onClickAllRankUP(); }, 30);
  addButton(panel, "RANK_UP_ALL", rankUp, {panel->width() - 15, 20}, {1, 0});
  // Judged at the time of building, so it takes a uiReload to change whether the button can be
  // used.
  ui::setUsable(rankUp, std::any_of(_spirits.begin(), _spirits.end(), [](const InfoWeaponSpirit* spirit) {
                  return spirit->isHas() && manager().getRankUpCount(*spirit) > 0;
                }));
}

void PopupListWeaponSpirit::onClickSynergyInfo() {
  // The values fill the places in the text by their order, so the order here must match the
  // translations.
  const std::string message = ui::text(
      "t_ui_spirit_synergy_info2", TovUtils::shortNumber(manager().getEffectSum(E_SPIRIT_EFFECT::DAMAGE)),
      TovUtils::shortNumber(manager().getSpiritSynergyAll()), manager().getSpiritMaximumAll(),
      TovUtils::shortNumber(manager().getTotalDamageEffect()));
  PopupDefault* notice = PopupDefault::create(ui::text("t_ui_notice"), message);
  notice->setContentSize({620, 380});
  notice->addButton(ui::text("t_ui_close"));
  notice->show();
}

// --- Ranking up all -----------------------------------------------------------------------------

void PopupListWeaponSpirit::onClickAllRankUP() {
  // The question is a popup of its own, so its answer is tied to the life of this list.
  PopupDefault::offer(ui::text("t_ui_spirit_rank_up_mag_2"), "t_ui_close", "t_ui_confirm",
                      whileAlive(this, [this] { startAllRankUp(); }));
}

void PopupListWeaponSpirit::startAllRankUp() {
  // A run starts at the first spirit again, whatever place an earlier one ended at.
  _progress = 0;
  _isRankingUp = true;
  PopupLoadingSequentialUpgrade::show();
  PopupLoadingSequentialUpgrade::setTextKey("t_ui_spirit_rank_up_mag_3");
  requestAllRankUp();
}

// What a rank-up adds to the next spirit is ranked up in its turn.
void PopupListWeaponSpirit::requestAllRankUp() {
  // The last spirit is left out because nothing follows it, and adding 1 on the left keeps an
  // empty list from wrapping below zero. Working upwards lets gains travel on, provided the list
  // follows the index: at a cost of 5, 25 copies of the first become 5 of the second, and those
  // become 1 of the third.
  for (; _progress + 1 < _spirits.size(); ++_progress) {
    const InfoWeaponSpirit& spirit = *_spirits[_progress];
    // The count before the request goes along with the callback, which compares it with the count
    // afterwards.
    const int copies = spirit.getCurrentCount(), rankUps = spirits::rankUpsFrom(copies);
    if (!spirit.isHas() || rankUps < 1) continue;
    PopupLoadingSequentialUpgrade::setCurrentIdx(static_cast<int>(_progress) + 1);
    // Leaves the loop after one request. _progress stays on this spirit until the answer has been
    // judged.
    return manager().requestSpiritCompose(
        whileAlive(this, [this, copies](bool succeeded, int) { callbackRankUp(succeeded, copies); }),
        spirit.getIdx(), rankUps);
  }
  endAllRankUp();
}

void PopupListWeaponSpirit::callbackRankUp(bool succeeded, int copiesBefore) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
    // One failure ends the whole run. Rank-ups granted before it remain, and the reload shows
    // them.
    return endAllRankUp();
  }
  // A server that takes no copies would be asked for ever.
  if (_spirits[_progress]->getCurrentCount() >= copiesBefore) ++_progress;
  // When the count has dropped, _progress still points to the same spirit. The next pass looks at
  // it again and moves on once its copies pay for no further rank-up. The short wait starts that
  // pass from an action, not from inside the answer.
  run(action::sequence(action::wait(0.01f), action::call([this] { requestAllRankUp(); })));
}

void PopupListWeaponSpirit::endAllRankUp() {
  _isRankingUp = false;
  PopupLoadingSequentialUpgrade::hide();
  // Redraws once for the whole run, so the table is not rebuilt by this class after each request.
  uiReload();
}
