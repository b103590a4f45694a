/*
 * Sells the levels of one quest for gold and keeps its row current. setSpend works out the income
 * and the gain, and drawUpgrade writes them to the labels. While the quest has a level, a timer of
 * one second marks the row as stale, and the next update recomputes it. A purchase in onUpgrade
 * pays first, then stores the level through reachLevel, starts the cycle, and lastly gives out
 * achievements and stories and refreshes the header.
 */
#include "game/growth/quests/CellQuest.h"

#include "engine/base/Random.h"
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/NewMarks.h"
#include "game/growth/quests/CellQuestTop.h"
#include "game/growth/quests/PopupGoldAd.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/ads/AdSlots.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCell {
namespace {

constexpr E_QUEST lastQuest = 25;
const std::string cycleTimer = "cycle";

// Pairs of a quest and the story that its purchase asks for: buying quest 7 shows story 59.
constexpr struct {
  E_QUEST quest;
  int story;
} stories[] = {{7, 59}, {11, 62}, {24, 45}};

// A head costume now and then adds levels to a purchase.
int luckyLevels(int oldLevel) {
  // Luck needs the costume and a level of at least 2 before the purchase, so the first levels
  // never get it. A draw of 20 or less from 1 to 100 then adds five levels.
  const bool canBeLucky = oldLevel >= 2 && CostumeManager::getInstance()->isEquip(CostumeManager::HEAD, 10);
  return canBeLucky && Random::between(1, 100) <= 20 ? 5 : 0;
}

bool areAllAtFirstLevel(E_PLACE place, E_QUEST last) {
  for (E_QUEST quest = 1; quest <= last; ++quest) {
    // Only a level above 1 fails the test; a quest still at level 0 passes.
    if (UserInfo::getInstance()->getQuestLevel(place, quest) > 1) return false;
  }
  return true;
}

}  // namespace

// Defined here, where CellQuestTop is a complete type, because the header only declares the class
// that its RefPtr member holds.
CellQuest::CellQuest() = default;
CellQuest::~CellQuest() = default;

bool CellQuest::init(E_PLACE place, E_QUEST quest) {
  return initQuest(place, quest, SafeFormat::fill("Assets/icon_quest/normal/quest_%d.png", quest),
                   "Assets/icon/menu_coin.png");
}

void CellQuest::setCellQuestTop(CellQuestTop* header) {
  _header = header;
}

// --- Prices and drawing -------------------------------------------------------------------------

std::string CellQuest::withSale(std::string price) const {
  return growth::withSale(_place, std::move(price));
}

void CellQuest::setSpend() {
  // The offer is made first, because the gain below depends on _offeredLevel.
  makeOffer();
  const UserInfo* user = UserInfo::getInstance();
  _income = user->getQuestSecondEarnGoldNomal(_place, _quest, _level);
  // The gain is the difference of two incomes: 500 now and 1200 at the offered level make 700.
  // They are strings because the sums can outgrow the number types. With no higher level on offer
  // the old gain stays.
  if (_offeredLevel > _level)
    _gain = TovUtils::bigSubNum(user->getQuestSecondEarnGoldNomal(_place, _quest, _offeredLevel), _income);
  _isStale = false;
}

void CellQuest::drawUpgrade() {
  const UserInfo* user = UserInfo::getInstance();
  // The first level can also come from outside, as a reward.
  if (_level < 1 && user->getQuest(_place, _quest)) {
    // The level held here is still 0, so it is read again, and the price and income with it,
    // before the labels below are written.
    _level = user->getQuestLevel(_place, _quest);
    setSpend();
    start();
  }

  const int bonus =
      GameData::getInstance()->GetHonorEffect(honor::quests, user->getHonorLevel(honor::quests));
  // The honor's bonus is shown only for a quest that has a level.
  _levelLabel->setString(levelText(_level) + bonusText(_level > 0 ? bonus : 0));
  _goldLabel->setString(
      ui::text("t_ui_totalquest_gold", TovUtils::convertNumberToShort(std::as_const(_income), true)));
  _upgradeButton->setVisible(_level < maxLevel);
  if (_level < maxLevel) showOffer(_offerPrice, _gain);
}

void CellQuest::update(float seconds) {
  // A stale row is redrawn in place of its usual refresh. setSpend clears the mark.
  _isStale ? drawChangeState() : CellQuestBase::update(seconds);
}

// --- The cycle ----------------------------------------------------------------------------------

void CellQuest::start() {
  if (_level == 0) return;
  // Harmless on later calls, since the cover is removed only once.
  uncoverIcon();
  startTimer(
      cycleTimer, [this](float) { onCompleteCallBack(); }, 1);
}

void CellQuest::startResume() {
  stopTimer(cycleTimer);
  start();
  // A saved time of 0 counts as a finished cycle, so the row is marked stale at once and not a
  // second later.
  if (UserInfo::getInstance()->getQuestTime(_place, _quest) == 0) onCompleteCallBack();
}

void CellQuest::onCompleteCallBack() {
  // The next refresh in view does the work.
  _isStale = true;
  // With this body costume, each finished cycle of the last quest adds one to a counter in
  // UserInfoStack.
  if (_quest == lastQuest && _level > 0 && CostumeManager::getInstance()->isEquip(CostumeManager::BODY, 8)) {
    UserInfoStack* stack = UserInfoStack::getInstance();
    stack->setQuest25Buff(stack->getQuest25Buff() + 1, true);
  }
}

// --- Buying -------------------------------------------------------------------------------------

void CellQuest::onUpgrade(Ref*) {
  if (_level >= maxLevel) return;
  playUpgradeSound();
  UserInfo* user = UserInfo::getInstance();
  // Kept because reachLevel overwrites _level, while celebrate needs the level from before.
  const int oldLevel = _level;
  const int paidLevel = payForLevels();
  // An unchanged level means that nothing was paid. The video for gold is then offered, unless its
  // ad time is still running.
  if (paidLevel == oldLevel) {
    if (user->getAdsTime(adSlot::goldForQuest) <= 0) showPopup<PopupGoldAd>();
    return;
  }

  reachLevel(paidLevel + luckyLevels(oldLevel));
  Store::setBoolean(newMark::quest, false);
  start();
  celebrate(oldLevel);
  if (_header) _header->changeTotalGold();
}

// Unlocks the achievements and shows the story that a purchase has earned.
void CellQuest::celebrate(int oldLevel) const {
  // Counts only for the first purchase of quest 20, with none of quests 1 to 20 above level 1.
  // Buying ten levels at once therefore misses it.
  if (_quest == 20 && oldLevel == 0 && areAllAtFirstLevel(_place, _quest))
    TovGooglePlay::award("achievement_quests_at_level_1");
  if (_quest == 1 && _level >= 300) TovGooglePlay::award("achievement_first_quest_300");
  if (_quest == lastQuest && _level >= 10 && UserInfo::getInstance()->getFloor(_place) <= 100)
    TovGooglePlay::award("achievement_last_quest_early");
  if (_quest == lastQuest && _level >= 500) TovGooglePlay::award("achievement_last_quest_500");

  for (const auto& [quest, story] : stories) {
    if (quest == _quest) StoryManager::getInstance()->showStory(story);
  }
}

}  // namespace ModelCell
