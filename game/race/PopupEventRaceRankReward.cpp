/*
 * Shows the player's rank at the end of a season beside the rewards handed to create(). init()
 * just stores the rewards and sizes the frame, and onEnter() then asks the ranking manager for the
 * rank. The answer either builds the contents or ends the popup with a notice. The rank is not
 * kept here: the text and the closing dialog both read it from RankingManager, so initUI() has to
 * wait for the answer.
 */
#include "game/race/PopupEventRaceRankReward.h"

#include "game/core/items/E_ITEMS.h"
#include "game/race/RaceViews.h"
#include "game/social/ranking/RankingManager.h"
#include "game/story/DialogManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

int myRank() {
  // A player without an entry counts as rank 0, which no test for first place can match.
  const RankInfo* mine =
      RankingManager::getInstance()->getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE::EVENT_RACE);
  return mine ? mine->getRank() : 0;
}

}  // namespace

bool PopupEventRaceRankReward::init(const Vector<InfoItems*>& rewards) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _rewards = rewards;
  // A spirit may come without a count, and is one all the same.
  for (InfoItems* item : _rewards) {
    // The count is text, and atoll turns empty or non-numeric text into 0, so such counts become 1
    // just as "0" does. The list holds pointers, so the change reaches the caller's items too.
    if (E_ITEMS(item->getIdx()) == E_ITEMS::WEAPON_SPIRIT && std::atoll(item->getCount().c_str()) < 1)
      item->setCount(1);
  }
  _frame->setContentSize({500, 530});
  return true;
}

void PopupEventRaceRankReward::onEnter() {
  DelegatePopup::onEnter();
  // Kept out of sight until initUI() shows it again, or the player would see an empty frame while
  // the request runs.
  _frame->setVisible(false);
  RankingManager::getInstance()->requestMyEventRaceRank(
      PopupLoading::whenAnswered(this, &PopupEventRaceRankReward::callbackInfo));
}

void PopupEventRaceRankReward::callbackInfo(bool succeeded) {
  if (succeeded) return initUI();
  PopupDefault::showNotice("t_ui_error_30");
  hide();
}

void PopupEventRaceRankReward::initUI() {
  const float middle = _frame->width() / 2;
  _frame->setVisible(true);
  _frame->removeAll();
  addTitle(ui::text("t_ui_raidreward_icon"), 30);

  Node* bar = ui::put(_frame, NineSlice::create("Assets/ui/race_event/race_reward_title.png", {}, {450, 60}),
                      {middle, 405});
  ui::put(bar, raceViews::caption(ui::text("t_ui_rank_now", myRank()), 24, {370, 50}), ui::middle(bar));

  const ui::ItemBoxLook look{.picture = "Assets/ui_common/box_reward.png",
                             .size = {120, 120},
                             .iconSide = 66,
                             .iconRise = 12,
                             .countSize = 25,
                             .countHeight = 22,
                             .countPrefix = "x"};
  ui::put(_frame, ui::itemRow(_rewards, look, 5, 470), {middle, 275});
  ui::put(_frame, raceViews::line(ui::text("t_ui_randombox_msg_4"), 28, Rgb::white, {460, 44}),
          {middle, 170});

  auto* confirm = raceViews::addButton(_frame, "RACE_SEASON_OK", "Assets/ui_common/btn_empty.png",
                                       {middle - 110, 28, 220, 80}, [this] { onClickClose(); });
  raceViews::addCaption(confirm, ui::text("t_ui_confirm"), 30);
  setCloseButton(confirm);
}

void PopupEventRaceRankReward::onClickClose() {
  // The winner's story starts before the popup goes.
  if (myRank() == 1) DialogManager::getInstance()->showDialog("EVENT_RACE_1ST_ENDING");
  hide();
}
