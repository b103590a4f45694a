/*
 * Builds a page of figures in two columns with a row of badge slots below. Constant tables choose
 * the rows for the normal or the devil world, and initHistory turns them into labels. The labels
 * of current worth start as "0" and are kept in _live, so redrawLayer must run after init to give
 * them their values. The lifetime figures are read once while the page is built. The badge row is
 * built again each time the BADGE topic arrives.
 */
#include "game/player/stats/StatFirstPage.h"

#include <cstdlib>
#include <span>

#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/missions/badges/BadgeLooks.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/badges/PopupBadge.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/DamagePerSecond.h"
#include "game/save/DataManager.h"
#include "game/ui/CText.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

using enum E_HISTORY_DATA;

constexpr Rgb liveColor = ui::yellow;
constexpr Rgb historyColor{231, 164, 48};

// --- What the hero is worth ------------------------------------------------------------------------------

std::string worthNow(E_PLACE place, E_HISTORY_DATA value) {
  UserInfo* user = UserInfo::getInstance();
  switch (value) {
    case ATTACK:
      return TovUtils::convertNumberToShort(damagePerSecond(place)) + "/s";
    case CRITICAL:
      return std::to_string(user->getCriticalRatePercent(place, true, false));
    case QUEST: {
      // A player without quests has 10.
      const std::string gold = user->getEarnGoldFinal(place, E_EARNGOLD::SECOND, false);
      // The earnings come as text, so the stand for "no quests" is recognised by comparing strings
      // before the number is shortened.
      return (gold == "10" ? "0" : TovUtils::convertNumberToShort(gold)) + "/s";
    }
    case REWARD:
      // Without the luck that a costume brings to some kills, or the number would flicker.
      return TovUtils::convertNumberToShort(user->getEarnGoldFinal(place, E_EARNGOLD::KILL, true));
    case MOVE:
      // A speed of 1.25 is shown as 5.000.
      return TovUtils::format("%.3f", 4 * user->getUserSpeed(place, false));
    // The lists of live values hold nothing that ends up here; a new entry there needs its own
    // case, or its label stays empty.
    default:
      return "";
  }
}

// --- Lifetime statistics ---------------------------------------------------------------------------------

std::string shortNumber(const std::string& number) {
  return TovUtils::convertNumberToShort(number);
}

// Whole minutes are split into days, hours and minutes, and the remaining seconds are dropped:
// 93784 seconds are 1563 minutes, which gives 1 day, 2 hours and 3 minutes.
std::string playTime(const std::string& seconds) {
  const long minutes = std::atol(seconds.c_str()) / 60;
  return ui::text("t_ui_time_1", static_cast<int>(minutes / (24 * 60)), static_cast<int>(minutes / 60 % 24),
                  static_cast<int>(minutes % 60));
}

// A value of "0" means that no date has been kept yet. The present time is then saved as well as
// shown, so that later openings show the same day. It is saved under DEVICE_TIME whatever row
// asked, so this formatter suits that row alone.
std::string date(const std::string& seconds) {
  long long time = std::atoll(seconds.c_str());
  if (seconds == "0") {
    time = UtilsDate::getTime();
    DataManager::setHistoryData(DEVICE_TIME, std::to_string(time));
  }
  return UtilsDate::getTimeString(time, UtilsDate::CUSTOM, "%Y-%m-%d");
}

struct Row {
  E_HISTORY_DATA value;
  // Formats the value; without it the value is shown as it stands.
  std::string (*write)(const std::string& text) = nullptr;
  float size = 26;
  const char* font = fonts::number;
  // A long text has a line of its own, below the name of the statistic.
  bool isBelow = false;
};

// Makes a row whose value is a name rather than a number, hence the normal font and the smaller
// size.
constexpr Row name(E_HISTORY_DATA value, bool isLong = false) {
  return {value, nullptr, 22, fonts::normal, isLong};
}

struct Column {
  // The places are in parts of the page's width, the widths in points.
  float labelX = 0;
  float valueX = 0;
  float labelWidth = 0;
  float valueWidth = 0;
};

// The spans only point at the constant arrays below and own nothing, so any list used here must
// outlive the sheet.
struct Sheet {
  // These stand above the left rows.
  std::span<const E_HISTORY_DATA> live;
  std::span<const Row> left;
  std::span<const Row> right;
  Column leftColumn;
  Column rightColumn;
};

constexpr E_HISTORY_DATA live[] = {ATTACK, CRITICAL, QUEST, REWARD, MOVE};
constexpr Row left[] = {{START_DAY},   {DEVICE_TIME, date}, {PLAY_TIME, playTime, 26, fonts::normal},
                        {HIGH_WEAPON}, {PRISON_KILL},       {PRISON_COUNT},
                        {VIDEO_COUNT}};
constexpr Row right[] = {
    {REVIVAL},    {REVIVAL_GEM}, {REVIVAL_ADS}, {HIGH_REWARD_KEY, shortNumber}, {HIGH_ONE_KILL},
    {HIGH_FLOOR}, {TOTAL_FLOOR}, {TOTAL_GEM},   {TOTAL_KEY, shortNumber},       {VIP_COUNT},
    {GIFT_COUNT}, {BUFF_COUNT}};
// With 5 live and 7 left rows the left column has 12 lines, as many as the right one. A further
// row would reach lower on the page, towards the badges.
constexpr Sheet normalSheet{live, left, right, {0.03f, 0.3f, 180, 150}, {0.53f, 0.8f, 180, 135}};

constexpr E_HISTORY_DATA devilLive[] = {ATTACK, CRITICAL, QUEST, MOVE};
constexpr Row devilLeft[] = {{DEVIL_PET_1, nullptr, 22}, {DEVIL_PET_2, nullptr, 22},
                             {DEVIL_PET_3, nullptr, 22}, {DEVIL_PET_4, nullptr, 22},
                             name(DEVIL_WEAPON),         name(DEVIL_HEAD),
                             name(DEVIL_BODY),           name(DEVIL_CAPE)};
// The five long names take two lines each, so these 7 entries also fill 12 lines.
constexpr Row devilRight[] = {{DEVIL_REVIVAL},
                              {DEVIL_HIGH_FLOOR},
                              name(DEVIL_ARTIFACT_ATTACK, true),
                              name(DEVIL_ARTIFACT_CRITICAL, true),
                              name(DEVIL_ARTIFACT_GOLD, true),
                              name(DEVIL_ARTIFACT_ATTACK_SPEED, true),
                              name(DEVIL_ARTIFACT_MOVE_SPEED, true)};
constexpr Sheet devilSheet{
    devilLive, devilLeft, devilRight, {0.03f, 0.27f, 172, 228}, {0.595f, 0.81f, 150, 128}};

// Row 0 is centred at 73% of the page's height and each further row 40 points lower. The box is 30
// high whatever the caller's look says, which leaves 10 points between rows.
CText* addText(Node* page, float x, int row, const std::string& text, ui::Look look) {
  look.box.height = 30;
  look.horizontal = Align::start;
  look.wraps = false;
  const float y = page->height() * 0.73f - 40.0f * static_cast<float>(row);
  return ui::put(page, ui::label(text, look), {page->width() * x, y}, {0, 0.5f});
}

void addName(Node* page, const Column& column, int row, E_HISTORY_DATA value) {
  addText(page, column.labelX, row, DataManager::getHistoryKey(value),
          {.size = 22, .box = {column.labelWidth, 0}});
}

}  // namespace

bool StatFirstPage::init(E_PLACE place) {
  if (!StatPage::init()) return false;
  // initHistory chooses its sheet by the place, so the place must be set first.
  _place = place;
  initHistory();

  _badges = Node::create();
  _badges->setContentSize({632, 151});
  ui::put(_content, _badges, {_content->width() / 2, 400}, {0.5f, 1});
  initBadge();
  // A refresh rebuilds the contents of _badges, so the page signs up only once that node exists.
  RefreshManager::getInstance()->addUI(E_REFRESH::BADGE, this);
  return true;
}

void StatFirstPage::initHistory() {
  // A place that is neither of the two worlds gets an empty sheet and so no rows at all.
  const Sheet sheet = _place == E_PLACE::NORMAL  ? normalSheet
                      : _place == E_PLACE::DEVIL ? devilSheet
                                                 : Sheet();
  // The count runs on from the live rows into the left ones: in the normal world the live values
  // take rows 0 to 4 and START_DAY gets row 5. The right column starts again at 0.
  int row = 0;
  for (const E_HISTORY_DATA value : sheet.live) {
    const ui::Look look{.size = 26, .color = liveColor, .box = {150, 0}, .font = fonts::number};
    addName(_content, sheet.leftColumn, row, value);
    _live.emplace_back(value, addText(_content, sheet.leftColumn.valueX, row++, "0", look));
  }
  const auto addHistory = [&](const Column& column, const Row& history) {
    addName(_content, column, row, history.value);
    // The name keeps its row and the value moves to the next one, so such an entry uses up two
    // rows.
    if (history.isBelow) ++row;
    const float x = history.isBelow ? column.labelX : column.valueX;
    // A value on its own line starts at the label's edge and gains the distance between the two
    // edges. In the right devil column that is 128 + (0.81 - 0.595) * 750, about 289 points;
    // beside its name a value keeps the plain 128.
    const float width = column.valueWidth + (column.valueX - x) * _content->width();
    const ui::Look look{.size = history.size, .color = historyColor, .box = {width, 0}, .font = history.font};
    const std::string text = DataManager::getHistoryData(history.value);
    const std::string shown = history.write ? history.write(text) : text;
    // A best thing has no name while the player owns none.
    addText(_content, x, row++, shown.empty() ? "-" : shown, look);
  };
  for (const Row& history : sheet.left) addHistory(sheet.leftColumn, history);
  row = 0;
  for (const Row& history : sheet.right) addHistory(sheet.rightColumn, history);
}

// Only the texts change here; the labels and their places stay as initHistory made them.
void StatFirstPage::redrawLayer() {
  for (const auto& [value, label] : _live) label->setString(worthNow(_place, value));
}

// --- Badges ----------------------------------------------------------------------------------------------

void StatFirstPage::initBadge() {
  // This runs again on every badge refresh, so the old plate and slots must go first or the new
  // ones would pile up on them. The node itself stays and keeps its place on the page.
  _badges->removeAll();
  Sprite* plate = Sprite::create("Assets/ui_common/base_text_1_3.png");
  ui::put(_badges, plate, {_badges->width() / 2, _badges->height()}, {0.5f, 1});
  const Size titleBox(plate->width() * 0.95f, plate->height());
  ui::put(plate, ui::label(ui::text("t_ui_badge_title"), {.size = 28, .box = titleBox}),
          {plate->width() / 2, plate->height() / 2});

  const BadgeManager* badges = BadgeManager::getInstance();
  auto* menu = ui::addMenu(_badges, {_badges->width() / 2, (_badges->height() - 35) / 2});
  const Vector<InfoBadgeHave*> allWorn = badges->getListSelect();
  for (size_t i = 0; i < BadgeManager::slotCount; ++i) {
    const InfoBadgeHave* worn = allWorn.at(static_cast<long>(i));
    // A slot without a worn badge passes null on to badgeLooks::slot and still gets a button, so
    // that it can be clicked too.
    const InfoBadge* badge = worn ? badges->getBadge(worn->getIdxBadge()) : nullptr;
    const auto onClick = [this](Ref* sender) { onClickBadge(sender); };
    Node* slot = TovNode::TovMenuItemSprite::create(badgeLooks::slot(badge), nullptr, onClick);
    slot->setName("BADGE_SLOT");
    menu->add(slot);
  }
  // The row is aligned after the loop, when all slots are in the menu.
  menu->alignInRow(0);
}

void StatFirstPage::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::BADGE) initBadge();
}

void StatFirstPage::onClickBadge(Ref*) {
  if (checkLogin()) showPopup<PopupBadge>();
}
