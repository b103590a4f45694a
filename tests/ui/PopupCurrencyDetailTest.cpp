#include "game/ui/hud/PopupCurrencyDetail.h"

#include "engine/nodes/NineSlice.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/ADS_RESULT.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/stage/DelegateMove.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

using E_TYPE = PopupCurrencyDetail::E_TYPE;

class Stage : public BaseGameScene, public DelegateMove {
 public:
  static Stage* create() { return make<Stage>(); }
  void move(E_AREA_MOVE area) override { moves.push_back(static_cast<int>(area)); }
  std::vector<int> moves;
};

class PopupCurrencyDetailTest : public GameTest {
 protected:
  PopupCurrencyDetailTest() {
    useGamePackage();
    scene()->add(stage, 0, UtilsScene::layerTag);
  }

  PopupCurrencyDetail* open(E_ITEMS item, E_TYPE type = E_TYPE::SHORTAGE) {
    PopupCurrencyDetail* popup = PopupCurrencyDetail::create(item, type);
    popup->show();
    run(0.3f);
    return popup;
  }
  bool isOpen() const { return find<PopupCurrencyDetail>(DelegatePopup::popupTag); }

  Stage* stage = Stage::create();
};

TEST_F(PopupCurrencyDetailTest, TheBoxGrowsWithTheWaysToEarn) {
  const std::pair<E_ITEMS, float> heights[] = {{E_ITEMS::GOLD, 365},
                                               {E_ITEMS::KEY, 435},
                                               {E_ITEMS::EXPEDITION, 295},
                                               {E_ITEMS::MINERAL_11, 365},
                                               {E_ITEMS::HELLTRIUM, 295}};
  for (const auto& [item, height] : heights) {
    PopupCurrencyDetail* popup = open(item);
    const auto* box = dynamic_cast<NineSlice*>(popup->children().front());
    EXPECT_EQ(box->contentSize(), Size(506, height)) << static_cast<int>(item);
    popup->hide();
  }
}

TEST_F(PopupCurrencyDetailTest, ShortcutsLeadToTheirPlace) {
  open(E_ITEMS::KEY);
  press(static_cast<int>(E_AREA_MOVE::PRISON));
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(stage->moves, std::vector{3});

  // The guild has to be open.
  open(E_ITEMS::ADVENTURE_TICKET);
  press(static_cast<int>(E_AREA_MOVE::ADVENTURE));
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(stage->moves.size(), 1u);
  AdventureManager::getInstance()->setTutorialStep(AdventureManager::tutorialDone, false);
  open(E_ITEMS::ADVENTURE_TICKET);
  press(static_cast<int>(E_AREA_MOVE::ADVENTURE));
  EXPECT_EQ(stage->moves.back(), 26);
}

TEST_F(PopupCurrencyDetailTest, TheShopIsTheOneForTheThing) {
  const std::pair<E_ITEMS, int> shops[] = {
      {E_ITEMS::GEM, 9}, {E_ITEMS::DRAGON_BALL, 25}, {E_ITEMS::ADVENTURE_CORE, 27}};
  for (const auto& [item, area] : shops) {
    open(item);
    press("SHOP");
    EXPECT_EQ(stage->moves.back(), area);
    EXPECT_FALSE(isOpen());
  }
  int transfers = 0;
  open(E_ITEMS::DRAGON_BALL)->setCallbackTransferShop([&] { ++transfers; });
  press("SHOP");
  EXPECT_EQ(transfers, 1);
  EXPECT_EQ(stage->moves.size(), 3u);
  EXPECT_FALSE(isOpen());
}

TEST_F(PopupCurrencyDetailTest, ATapBesideTheBoxCloses) {
  open(E_ITEMS::GEM);
  press(Vec2(375, 667));
  EXPECT_TRUE(isOpen());
  press(Vec2(375, 100));
  EXPECT_FALSE(isOpen());
}

TEST_F(PopupCurrencyDetailTest, GoldForAVideo) {
  UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
  // The offer has a wait of its own, so that of the other videos doesn't count.
  AdsErrorManager::getInstance()->setAdsCooldown(20, false);
  open(E_ITEMS::GOLD, E_TYPE::GOLD_AD);
  run(5);
  picture("offer");
  EXPECT_EQ(java.count("showRewardedAd"), 0);
  run(1);
  EXPECT_EQ(java.count("showRewardedAd"), 1) << "It starts by itself.";
  TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT::WATCHED);
  run(0.1f);
  EXPECT_FALSE(isOpen());
  EXPECT_GT(UserInfoMoney::getInstance()->getGold().size(), 3u);
  EXPECT_EQ(UserInfo::getInstance()->getAdsTime(19), 900);
}

TEST_F(PopupCurrencyDetailTest, NoGoldForAVideoThatFailed) {
  open(E_ITEMS::GOLD, E_TYPE::GOLD_AD);
  press("WATCH");
  TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT::FAILED);
  run(0.1f);
  EXPECT_FALSE(isOpen());
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), "100");
}

}  // namespace
