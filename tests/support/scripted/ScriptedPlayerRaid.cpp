/*
 * Plays the raid in three errands: the plain fight, a second helping paid for with coins and
 * videos, and a trip to the market for stones. Both kinds of fight end in fightDragons(), which
 * uses up the attacks and whatever levels and points they bring, claims missions and returns to
 * the stage. The manager's counters tell whether a press has worked.
 */
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/EnoughOf.h"
#include "game/core/items/InfoItems.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidReward.h"
#include "game/raid/records/InfoRaidTradingMarketReward.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

bool isWorthBuying(const InfoRaidTradingMarketReward& good) {
  const InfoItems *item = good.getItem(), *price = good.getPrice();
  // Both records are tested for null before their fields are read, so the order of these
  // conditions matters. A good at its purchase limit, or one he has enough of, is left.
  return item && price && item->getType() == "STONE" && good.getBuyCount() < good.getMaxBuyCount() &&
         price->getIdx() == static_cast<int>(E_ITEMS::DRAGON_BALL) && !hasEnoughOf(item) &&
         NewRaidManager::getInstance()->getDragonBall() >= TovUtils::toInt(price->getCount());
}

}  // namespace

void ScriptedPlayer::visitRaid() {
  enterDungeon(E_DUNGEON::RAID);
  fightDragons();
}

void ScriptedPlayer::buyMoreOfRaid() {
  constexpr int videosADay = 3, priceOfTicket = 150;
  const NewRaidManager& raid = *NewRaidManager::getInstance();
  const bool wantsTicket = !raid.isTicket() && spareCoins() >= priceOfTicket;
  // Without a ticket to buy or a video left, he doesn't even enter.
  if (!wantsTicket && raid.getAdsBuyCount() >= videosADay) return;
  enterDungeon(E_DUNGEON::RAID);
  const DelegatePopup* window = topPopup();
  if (wantsTicket) {
    touchInTurn({"RAID_SHOP", "RAID_SHOP_TAB_3", "RAID_GOOD_1"});
    answer("t_ui_buy");
    EXPECT_TRUE(raid.isTicket()) << "He gets no ticket";
    backTo(window);
  }
  // With no attack left, the button offers more.
  touchAndWait("RAID_ATTACK");
  // Starts at the videos already watched, so after one earlier today he watches two more.
  for (int videos = raid.getAdsBuyCount(); videos < videosADay && !HasFailure(); ++videos) {
    watchVideo("ATTACK_FOR_VIDEO");
    answer("t_ui_confirm");
  }
  EXPECT_EQ(raid.getAdsBuyCount(), videosADay);
  backTo(window);
  fightDragons();
}

// Dragon balls are for spirits, but he leaves no stone lying there.
void ScriptedPlayer::visitRaidMarket() {
  const NewRaidManager& raid = *NewRaidManager::getInstance();
  enterDungeon(E_DUNGEON::RAID);
  touchInTurn({"RAID_SHOP", "RAID_SHOP_TAB_3"});
  for (const InfoRaidTradingMarketReward* good : raid.getListActivateTradingMarketReward()) {
    while (isWorthBuying(*good) && !HasFailure()) {
      const int balls = raid.getDragonBall(), idx = good->getIdx();
      touchAndWait(scrollToRow(numbered("RAID_GOOD_", idx)));
      answer("t_ui_buy");
      EXPECT_LT(raid.getDragonBall(), balls) << "He can't buy good " << idx;
      // The purchase may have changed the entry, so it is fetched again by its number, and null
      // ends the buying of this good.
      good = raid.getRaidTradingMarketReward(idx);
      if (!good) break;
    }
  }
  backToStage();
}

void ScriptedPlayer::fightDragons() {
  constexpr float attackSeconds = 2;
  const NewRaidManager& raid = *NewRaidManager::getInstance();
  // Whether the press has changed what it was meant to.
  const auto moves = [&](const char* button, int (NewRaidManager::*count)() const) {
    const int before = (raid.*count)();
    touchAndWait(button);
    EXPECT_NE((raid.*count)(), before) << button;
    // An unchanged count is a failure and returns false, which ends the loops below instead of
    // pressing a dead button forever.
    return !HasFailure();
  };
  pass(1);
  if (dynamic_cast<PopupRaidReward*>(topPopup())) touch("CLOSE");
  while (raid.getAttackCount() > 0 && moves("RAID_ATTACK", &NewRaidManager::getAttackCount)) {
    pass(attackSeconds);
    while (raid.isLevelUpPossible() && moves("RAID_LEVEL_UP", &NewRaidManager::getLevel)) {
    }
    // Points can be left while no button takes them, so the button is looked for as well.
    while (raid.getAbilityPoint() > 0 && !buttonsCalled("RAID_STAT_1").empty() &&
           moves("RAID_STAT_1", &NewRaidManager::getAbilityPoint)) {
    }
  }
  if (raid.isMissionComplete()) {
    touch("RAID_MISSIONS");
    touchAndWait("RAID_MISSION_ALL");
  }
  backToStage();
}
