/*
 * Shows the worn badges above the collection of owned ones and lets the player change the worn
 * set. Entering asks the server for fresh data, and its answer rebuilds the collection and draws
 * the slots. While editing, presses change only a local list of worn awards: the collection adds
 * to it, the slots take from it. Confirming sends that list, and cancelling reads the manager's
 * list again. Slots and collection are redrawn separately, and setEditing brings both in line with
 * the mode.
 */
#include "game/missions/badges/PopupBadge.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "game/core/UtilsDate.h"
#include "game/missions/badges/BadgeLooks.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/badges/PopupBadgeDetail.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

using TovNode::TovMenuItemSprite;

namespace {

constexpr Size frameSize{680, 1000};
constexpr float wornHeight = 300;
// 1000 - 75 - 300 = 625: the upper edge of the collection, which stays fixed while its lower edge
// moves in the edit mode.
constexpr float collectionTop = frameSize.height - 75 - wornHeight;
constexpr float bottomMargin = 25;
constexpr float buttonsHeight = 100;

// Gives the height at which the bar ends.
float addTitleBar(Node* area, const std::string& title) {
  Node* bar =
      ui::put(area, Sprite::create("Assets/ui_common/base_text_2_1.png"), {8, area->height()}, {0, 1});
  const ui::Look look{.size = 28, .box = {bar->width() * 0.95f, bar->height()}, .horizontal = Align::start};
  ui::put(bar, ui::label(title, look), {20, bar->height() / 2}, {0, 0.5f});
  return area->height() - bar->height();
}

std::string titleOf(const std::string& group) {
  // The text keys are in small letters while group names may not be: "Raid" gives
  // "t_ui_badge_title_have_raid".
  std::string key = SafeFormat::fill("t_ui_badge_title_have_%s", group);
  for (char& letter : key) {
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  return ui::text(key);
}

Node* addCornerMark(Node* badge, const std::string& picture) {
  Node* mark = ui::put(badge, Sprite::create(picture), {badge->width() - 2, badge->height() - 2}, {1, 1});
  mark->setScale(1.2f);
  return mark;
}

std::string noteOn(const InfoBadgeHave& award, const InfoBadge& badge) {
  // The bonus shown comes from the award and so includes the relics' share, unlike the badge's raw
  // value.
  return ui::text("t_ui_badge_created", UtilsDate::getTimeString(award.getCreated(), UtilsDate::DATE)) +
         "\n" + badge.getDesc() + "\n" +
         ui::text("t_ui_badge_spec", badgeLooks::percentOf(award.getBuffCount()));
}

}  // namespace

PopupBadge::PopupBadge() = default;
PopupBadge::~PopupBadge() = default;

bool PopupBadge::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  addTitle(ui::text("t_ui_badge_title"));
  addCloseButton();
  // Builds only the frame of the upper part; its slots are drawn when the server has answered.
  uiBadgeSelect();
  _collection =
      ui::put(_frame, ScrollView::create({frameSize.width, collectionTop - bottomMargin}), {0, bottomMargin});
  _collection->setName("SCROLLVIEW");
  _collection->setDirection(ScrollDirection::vertical);
  // Shows the awards known so far. It needs the scroll view made above.
  uiBadgeHave();
  uiButton();
  TovAnalyticsManager::LogEvent("m_token_enter", false);
  return true;
}

void PopupBadge::onEnter() {
  DelegatePopup::onEnter();
  BadgeManager::getInstance()->requestInfo(PopupLoading::whenAnswered(this, &PopupBadge::callbackInfo));
}

void PopupBadge::callbackInfo(bool succeeded) {
  if (!succeeded) return closeWithNotice("t_ui_error_30");
  // The reply may bring a badge that was won since the game's start.
  uiBadgeHave();
  // Comes last, since it draws the slots from the new awards and sets the plus marks that were
  // just rebuilt.
  setEditing(false);
}

// --- The worn badges ----------------------------------------------------------------------------

void PopupBadge::uiBadgeSelect() {
  Node* area = ui::put(_frame, ui::group({frameSize.width, wornHeight}), {0, collectionTop}, {0, 0});
  const float middle = area->width() / 2;
  const float barBottom = addTitleBar(area, ui::text("t_ui_badge_title_select"));
  _slotRow = ui::put(area, ui::group({632, 116}), {middle, barBottom - 4}, {0.5f, 1});
  // Left empty here; drawBadgeSelect fills in the sum.
  _total = ui::label("", {.size = 20, .color = ui::gold, .box = {area->width() * 0.95f, 30}});
  ui::put(area, _total, {middle, 95}, {0.5f, 0});
  const ui::Look hint{.size = 20, .box = {area->width() - 40, 65}, .horizontal = Align::start};
  ui::put(area, ui::label(ui::text("t_ui_badge_msg_1"), hint), {20, 25}, {0, 0});
}

void PopupBadge::drawBadgeSelect() {
  // The row is rebuilt whole at each change, so no node from it may be kept across this call.
  _slotRow->removeAll();
  ui::put(_slotRow, NineSlice::create("Assets/ui_common/box_item.png", {}, _slotRow->contentSize()),
          ui::middle(_slotRow), {0.5f, 0.5f});
  if (!_isEditing) {
    Node* edit = ui::button("Assets/ui/stat/badge_edit.png", [this](Ref*) { setEditing(true); });
    ui::put(ui::addMenu(_slotRow), edit, {_slotRow->width(), _slotRow->height() + 4}, {1, 0})
        ->setName("EDIT");
  }
  auto* slots = ui::addMenu(_slotRow, ui::middle(_slotRow));
  for (size_t i = 0; i < BadgeManager::slotCount; ++i) {
    // The list has no gaps, so awards fill the places from the left: saved slots {4, 0, 9, 0, 0}
    // show in places 1 and 2.
    Node* slot = slotOf(_worn.at(static_cast<long>(i)));
    slot->setName("SLOT_" + std::to_string(i + 1));
    slots->add(slot);
  }
  slots->alignInRow(0);
  // The sum covers all owned awards, not just the worn ones, so it doesn't change while the player
  // edits.
  const float total = BadgeManager::getInstance()->getBadgeBuffCount(E_BADGE_BUFF::ATTACK, 0);
  _total->setString(ui::text("t_ui_badge_totalspec", badgeLooks::percentOf(total)));
}

Node* PopupBadge::slotOf(const InfoBadgeHave* award) {
  const InfoBadge* badge = award ? BadgeManager::getInstance()->getBadge(award->getIdxBadge()) : nullptr;
  // The next badge comes under the mouse when this one is taken off.
  const auto unselect = [this](Ref* sender) { onClickUnSelect(static_cast<MenuItem*>(sender)); };
  auto* slot = TovMenuItemSprite::create(badgeLooks::slot(badge), nullptr, ui::singleClick(unselect));
  // Goes by the award and not the badge: an award whose badge the catalogue lacks looks like an
  // empty slot but can still be taken off.
  slot->setEnabled(award != nullptr);
  // The award's number, by which onClickUnSelect finds it; the badge's number would not tell two
  // awards of one badge apart.
  if (award) slot->setTag(award->getIdx());
  if (badge && _isEditing) addCornerMark(slot, "Assets/ui_common/minus_1.png");
  return slot;
}

void PopupBadge::onClickUnSelect(MenuItem* slot) {
  const auto isInSlot = [slot](const InfoBadgeHave* award) { return award->getIdx() == slot->tag(); };
  const auto found = std::find_if(_worn.begin(), _worn.end(), isInSlot);
  if (found == _worn.end()) return;
  if (_isEditing) {
    _worn.remove(*found);
    // The redraw removes the pressed slot from the row, so nothing may touch it afterwards.
    return drawBadgeSelect();
  }
  const InfoBadge* badge = BadgeManager::getInstance()->getBadge((*found)->getIdxBadge());
  if (!badge) return;
  // The toast is placed in screen coordinates, not in those of the row.
  const Vec2 place = slot->toWorld(ui::middle(slot));
  PopupToast::showImmediately(noteOn(**found, *badge), place.x, place.y);
  // Rests for a second, so that repeated presses don't show the note again and again.
  slot->setEnabled(false);
  slot->run(action::sequence(action::wait(1), action::call([slot] { slot->setEnabled(true); })));
}

// --- The collection -----------------------------------------------------------------------------

// The first group lies lowest.
void PopupBadge::uiBadgeHave() {
  _collection->removeAll();
  // The marks belong to the buttons just removed; if they stayed listed, setEditing would go on
  // changing them.
  _plusMarks.clear();
  float top = 0;
  // Each section starts where the one before it ends: with heights 150 and 290 the second lies at
  // 150 and the container is 440 high.
  for (const std::string& group : BadgeManager::getInstance()->getListGroup())
    top += ui::put(_collection, uiBadgeDetail(group), {0, top}, {0, 0})->height();
  _collection->setContainerSize({frameSize.width, top});
  _collection->setOffset(_collection->lowestOffset());
}

Node* PopupBadge::uiBadgeDetail(const std::string& group) {
  constexpr int columns = 6;
  constexpr float titleHeight = 50, iconWidth = 100;
  // Six icons leave 80 of 680, shared by seven gaps of about 11.4: one before each icon and one
  // after the last.
  constexpr float gap = (frameSize.width - columns * iconWidth) / (columns + 1);
  const Vector<InfoBadge*> badges = BadgeManager::getInstance()->getListFromGroup(group);
  const int count = static_cast<int>(badges.size());
  // Rounds up: 6 badges give 11 / 6 = 1 row, 7 give 12 / 6 = 2.
  const int rows = (count + columns - 1) / columns;
  // Two rows make 50 + 240 = 290; an empty group keeps 150 for its notice.
  Node* section = ui::group({frameSize.width, count == 0 ? 150 : titleHeight + 120 * rows});
  addTitleBar(section, titleOf(group));
  if (count == 0) {
    ui::put(section, ui::label(ui::text("t_ui_msg_nodata"), {.size = 20}),
            {section->width() / 2, (section->height() - titleHeight) / 2})
        ->setName("LABEL_NODATA");
  }
  Node* menu = ui::addMenu(section);
  for (int i = 0; i < count; ++i) {
    // Badge 7 in a section 290 high gets column 1 and row 1, so its middle is at about 173 across
    // and 290 - 105 - 110 = 75 up.
    const int column = i % columns, row = i / columns;
    ui::put(menu, buttonOf(*badges[i]),
            {gap + column * (gap + iconWidth) + iconWidth / 2, section->height() - 105 - 110 * row});
  }
  return section;
}

Node* PopupBadge::buttonOf(const InfoBadge& badge) {
  const int idx = badge.getIdx();
  Node* button =
      TovMenuItemSprite::create(badgeLooks::icon(badge), nullptr, [this, idx](Ref*) { onClickSelect(idx); });
  button->setName("BADGE_" + std::to_string(idx));

  Node* box = NineSlice::create("Assets/ui_common/base_box_1_4.png", {}, {50, 44});
  ui::put(button, box, {button->width() - 2, 2}, {1, 0})->setScale(0.7f);
  // Shows how often the badge was won, which is also how many slots it could fill, up to five.
  const size_t awards = BadgeManager::getInstance()->getListHaveFromBadgeIdx(idx).size();
  const ui::Look look{.size = 32, .color = ui::gold, .box = {46, 48}, .wraps = false};
  ui::put(box, ui::label(std::to_string(awards), look), ui::middle(box));

  Node* plus = addCornerMark(button, "Assets/ui_common/plus_3.png");
  plus->setName("SPRITE_PLUS");
  // Hidden until setEditing shows it, as the collection is always rebuilt outside the edit mode or
  // just before leaving it.
  plus->setVisible(false);
  _plusMarks.push(plus);
  return button;
}

void PopupBadge::onClickSelect(int badge) {
  if (!_isEditing) return showPopup<PopupBadgeDetail>(badge);
  // With five worn, a press does nothing until one is taken off.
  if (_worn.size() >= BadgeManager::slotCount) return;
  for (InfoBadgeHave* award : BadgeManager::getInstance()->getListHaveFromBadgeIdx(badge)) {
    // Takes the first award that isn't worn yet. With two awards of a badge, the first two presses
    // add one each and a third changes nothing.
    if (_worn.contains(award)) continue;
    _worn.push(award);
    return drawBadgeSelect();
  }
}

// --- The edit mode ------------------------------------------------------------------------------

void PopupBadge::uiButton() {
  auto* menu = ui::addMenu(_frame, {frameSize.width / 2, bottomMargin + buttonsHeight / 2});
  const auto add = [menu](const char* textKey, MenuItem::Callback pressed) {
    menu->add(
        ui::wideButton("Assets/ui_common/btn_1_1_on.png", {212, 88}, ui::text(textKey), std::move(pressed)));
  };
  add("t_ui_cancel", [this](Ref*) { setEditing(false); });
  add("t_ui_confirm", [this](Ref*) { onClickEditApply(); });
  menu->alignInRow(20);
  // Stays hidden until setEditing(true), but must exist before the first call of setEditing.
  menu->setVisible(false);
  _buttons = menu;
}

void PopupBadge::setEditing(bool isEditing) {
  _isEditing = isEditing;
  // Read anew on entering and on leaving, which is how cancelling drops unsaved changes. After a
  // saved update the manager already holds the new slots.
  _worn = BadgeManager::getInstance()->getListSelect();
  drawBadgeSelect();
  for (Node* plus : _plusMarks) plus->setVisible(isEditing);

  _buttons->setVisible(isEditing);
  // The collection makes room for the buttons at its lower end; what it shows at its top stays there.
  const float bottom = bottomMargin + (isEditing ? buttonsHeight : 0);
  // Uses the old position, so it must come before the move. On entering, the lower edge goes from
  // 25 to 125 and the offset drops by 100, just as the view shrinks from 600 to 500.
  const Vec2 offset = _collection->offset() + Vec2(0, _collection->position().y - bottom);
  _collection->setPosition(0, bottom);
  _collection->setViewSize({frameSize.width, collectionTop - bottom});
  // Set after the new size, for which it was computed.
  _collection->setOffset(offset);
}

void PopupBadge::onClickEditApply() {
  std::vector<int> slots;
  for (const InfoBadgeHave* award : _worn) slots.push_back(award->getIdx());
  // Fills up with 0 for empty slots, so awards 4 and 9 become {4, 9, 0, 0, 0}; requestUpdate
  // refuses any other length.
  slots.resize(BadgeManager::slotCount);
  BadgeManager::getInstance()->requestUpdate(slots,
                                             PopupLoading::whenAnswered(this, &PopupBadge::callbackUpdate));
}

void PopupBadge::callbackUpdate(bool succeeded) {
  // On failure the edit mode and the chosen badges stay, so the player can confirm again.
  if (succeeded) return setEditing(false);
  PopupDefault::showNotice("t_ui_error_30");
}
