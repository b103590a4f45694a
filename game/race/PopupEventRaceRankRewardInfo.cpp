/*
 * Lists what the ranks of a season earn, one row for each entry of the EVENT_RACE_RANK_REWARD
 * table. The popup is the data source of its own table view: the view asks it for the number, size
 * and content of the cells, and all of that comes from _rows. init() therefore loads the rows
 * before it builds the view.
 */
#include "game/race/PopupEventRaceRankRewardInfo.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/TableManager.h"
#include "game/race/RaceViews.h"
#include "game/ui/ItemViews.h"

namespace {

using E_RANK_TYPE = InfoEventRaceRankReward::E_RANK_TYPE;

const Size cellSize(610, 75);

// Two fit side by side in their usual width; more move together.
void addRewards(Node* cell, const Vector<InfoItems*>& rewards) {
  // The space right of x = 170, less a margin of 8, is shared out evenly: 610 - 170 - 8 = 432, so
  // one or two rewards get 216 each and four get 108. The lower limit of 2 also keeps an empty
  // list from dividing by zero. The count gets what the icon leaves, 216 - 44 - 10 = 162 for two
  // rewards but 54 for four. At eight rewards nothing is left for it.
  constexpr float left = 170, iconSide = 44;
  const float width = (cellSize.width - left - 8) / std::max<size_t>(rewards.size(), 2),
              y = cellSize.height / 2;
  float x = left;
  for (const InfoItems* item : rewards) {
    ui::put(cell, ui::itemIcon(item, iconSide), {x + iconSide / 2, y});
    const Size box(width - iconSide - 10, 54);
    ui::put(cell, raceViews::line("x" + item->getCountText(), 30, Rgb::white, box, Align::start),
            {x + iconSide + 5, y}, {0, 0.5f});
    x += width;
  }
}

}  // namespace

bool PopupEventRaceRankRewardInfo::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  setLoadRankReward();
  initUI();
  return true;
}

void PopupEventRaceRankRewardInfo::setLoadRankReward() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_RACE_RANK_REWARD);
  // Without the table the popup still opens, with an empty list.
  if (!rows) return;
  for (const Json& row : *rows) {
    _rows.push_back({static_cast<E_RANK_TYPE>(row["rank_type"].toInt()), row["idx"].toInt(),
                     row["condition1"].toInt(), row["condition2"].toInt(),
                     ItemsManager::getInstance()->getConvertArray(row["reward"].toText())});
  }
}

void PopupEventRaceRankRewardInfo::initUI() {
  Node* panel =
      ui::put(this, NineSlice::create("Assets/ui/race_event/race_reward_rank_popupbox.png", {}, {630, 1030}),
              ui::middle(this));
  const float middle = panel->width() / 2;

  Node* title = ui::put(panel, NineSlice::create("Assets/ui/race_event/race_reward_title.png", {}, {600, 60}),
                        {middle, 982});
  ui::put(title, raceViews::line(ui::text("t_ui_raidreward_icon"), 30, ui::gold, {460, 55}),
          ui::middle(title));

  Node* banner =
      ui::put(panel, Sprite::create("Assets/ui/race_event/race_reward_rank_top.png"), {middle, 895});
  ui::put(banner, Sprite::create("Assets/ui/race_event/race_reward_skin_icon.png"), {}, {0, 0});

  // Hung by its top edge at 840, the list reaches down to 840 - 685 = 155 and so stays clear of
  // the button, whose top is at 43 + 84 = 127.
  ui::put(panel, TableView::create(this, {cellSize.width, 685}, ScrollDirection::vertical, true),
          {middle, 840}, {0.5f, 1});

  auto* confirm = raceViews::addButton(panel, "RACE_REWARDS_OK", "Assets/ui/race_event/race_btn_big_blue.png",
                                       {middle - 100, 43, 200, 84}, [this] { hide(); });
  raceViews::addCaption(confirm, ui::text("t_ui_confirm"), 30);
}

Size PopupEventRaceRankRewardInfo::tableCellSizeForIndex(TableView*, int) {
  return cellSize;
}

TableViewCell* PopupEventRaceRankRewardInfo::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  const float y = cellSize.height / 2;
  ui::put(cell, NineSlice::create("Assets/ui/race_event/race_reward_rank_listbox.png", {}, {600, 70}),
          {cellSize.width / 2, y});
  ui::put(cell, rankOf(_rows[index]), {90, y});
  addRewards(cell, _rows[index].rewards);
  return cell;
}

Node* PopupEventRaceRankRewardInfo::rankOf(const InfoEventRaceRankReward& row) const {
  // A single rank is shown by the picture that carries its number, so each such condition1 in the
  // table needs a picture of its own.
  if (row.type == E_RANK_TYPE::SINGLE)
    return Sprite::create(SafeFormat::fill("Assets/ui/race_event/race_reward_rank_no%d.png", row.condition1));
  // The last band is open at the end and its condition2 is ignored. This relies on idx counting
  // from 1 without gaps: with 10 rows, the one with idx 10 reads "101 ~" if its condition1 is 101,
  // while an earlier one reads "51 ~ 100".
  const bool isLast = row.idx >= std::ssize(_rows);
  const std::string band = isLast ? SafeFormat::fill("%d ~", row.condition1)
                                  : SafeFormat::fill("%d ~ %d", row.condition1, row.condition2);
  return raceViews::line(band, 30, {166, 193, 207}, {150, cellSize.height - 10});
}
