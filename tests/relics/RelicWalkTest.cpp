#include "engine/scroll/TableView.h"
#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/relics/craft/PopupAdventureRelicCraft.h"
#include "game/relics/list/PopupAdventureRelicCollect.h"
#include "game/relics/list/PopupAdventureRelicGrind.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchaseDaily.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/PopupButtonForceTutorial.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/relics/RelicTest.h"

namespace {

class RelicWalkTest : public RelicTest {
 protected:
  void SetUp() override {
    RelicTest::SetUp();
    beVeteran();
    enterStage();
  }
  void open(Window::E_TYPE tab) {
    showPopup<Window>(tab);
    run(0.5f);
  }
  void look(const std::string& name) { StageTest::look(name, 1); }
  static double damage() { return std::stod(UserInfo::getInstance()->getAttackDamageNormal(0, false)); }
};

TEST_F(RelicWalkTest, FromCoresToLevelsAndCollections) {
  // Forty crafts take 400 of the 640 forest cores and leave 240, and two take 20 of the 25
  // friends' cores and leave 5. The names of the crafted relics start at 0, so CRAFTED_29 is the
  // thirtieth.
  giveCores(1, 640);
  giveCores(2, 35);
  giveCores(cores::friends, 25);
  give::guildLevel(server(), 3);
  showPopup<PopupAdventureGuild>();
  run(1);
  tap("RELICS");
  look("workshop");
  tap("CORE_3");
  EXPECT_TRUE(says("t_ui_advt_tutorial_core_unlock_3"));
  tap("CORE_1");
  look("forest");

  tap("RATES");
  look("rates");
  EXPECT_TRUE(shows("68.000%"));
  // MINUS has no lower level to go to here. If it had moved, PLUS would only have brought 68.000%
  // back.
  tap("MINUS");
  tap("PLUS");
  EXPECT_TRUE(shows("65.000%"));
  tap("RATES_OF_5");
  look("mystic_rates");
  EXPECT_TRUE(shows("4.000%"));
  tap("CLOSE");

  const double damageBefore = damage();
  tap("CRAFT_TEN");
  EXPECT_TRUE(find("CRAFTED_9"));
  tap("CRAFT_MOST");
  look("crafted");
  EXPECT_TRUE(find("CRAFTED_29"));
  pressBack();
  EXPECT_TRUE(shows("x240"));
  EXPECT_GT(damage(), damageBefore);
  tap("CRAFT_FRIENDS");
  EXPECT_TRUE(find("CRAFTED_1"));
  tap("CLOSE");
  EXPECT_TRUE(shows("5/10"));

  tap("RELIC_TAB_1");
  look("list");
  tap("LEVEL_UP_1");
  look("level_up");
  EXPECT_EQ(relic(1).getCurrentLv(), 2);
  tap(Vec2(375, 100));
  EXPECT_FALSE(popup<PopupAdventureUpgradeComplete>());
  tap("EFFECT_1");
  EXPECT_TRUE(shows(ui::text("t_ui_advt_relic_spec_toast_1", "20.0%")));

  const int copies = relic(2).getCount();
  ASSERT_GT(copies, 1);
  tap("GRIND_2");
  tap("MINUS");
  EXPECT_TRUE(shows("Grind 1")) << "Not all of them";
  // Counting from 1, this is one tap more than needed, so the number has to stop at all the
  // copies. With 5 copies the fifth tap does nothing, and grinding gives 10 bonus cores.
  for (int i = 0; i < copies; ++i) tap("PLUS");
  look("grind");
  tap("GRIND");
  look("grind_question");
  tapText("t_ui_advt_relic_list_bt_grind");
  EXPECT_EQ(core(cores::bonus).getCount(), 2 * copies);
  EXPECT_FALSE(find("GRIND_2"));
  tap("LEVEL_UP_2");
  EXPECT_TRUE(says("t_ui_advt_relic_toast_1"));

  tap("LEVEL_ALL");
  tapText("t_ui_confirm");
  // The relics are levelled by one request after another, and the overlay stands until that has
  // ended.
  runUntil([] { return !PopupLoadingSequentialUpgrade::isShow(); });
  EXPECT_FALSE(relics().isRelicReddotConditionFromArea(1));
  run(3);

  tap("TOTAL");
  tapText("t_ui_advt_property_type_20");
  tapText("t_ui_advt_property_type_17");
  look("total");
  tap("CLOSE");
  tap("COLLECTIONS");
  look("collections");
  tap("COLLECT_1");
  run(3);
  look("collected");
  EXPECT_EQ(relics().getRelicCollectEffect(17), 5);
  tap("CLOSE");
  giveCopies(32, 2);
  tap("AREA_4");
  look("desert");
  tap("EFFECT_32");
  EXPECT_TRUE(shows(ui::text("t_ui_advt_relic_spec_toast_1", "+10 floors")));
  tap("CLOSE");
  EXPECT_FALSE(popup<Window>());
}

TEST_F(RelicWalkTest, TheWayToTheShopFromACraftOpensNoSecondWindow) {
  giveCores(cores::mystic, 30);
  open(Window::E_TYPE::CRAFTING);
  // Kept to compare: after the way to the shop, the popup that is found has to be this very
  // window, with no second one opened for the shop.
  const Window* window = popup<Window>();
  tap("CRAFT_ONE");
  run(3);
  ASSERT_TRUE(popup<PopupAdventureRelicCraft>());
  showPopup<PopupCurrencyDetail>(E_ITEMS::ADVENTURE_CORE, PopupCurrencyDetail::E_TYPE::INFORMATION);
  tap("SHOP");
  EXPECT_EQ(popup<DelegatePopup>(), window);
  EXPECT_TRUE(find("PRODUCT_901"));
}

TEST_F(RelicWalkTest, TheWayToTheGuildFromACraftLeavesNoResultBehind) {
  giveCores(cores::mystic, 30);
  open(Window::E_TYPE::CRAFTING);
  tap("CRAFT_ONE");
  run(3);
  showPopup<PopupCurrencyDetail>(E_ITEMS::ADVENTURE_CORE, PopupCurrencyDetail::E_TYPE::INFORMATION);
  // The button is pressed while the crafting result is still open; leaving for the guild has to
  // take the result away too.
  press(static_cast<int>(E_AREA_MOVE::ADVENTURE));
  run(1);
  EXPECT_FALSE(popup<PopupAdventureRelicCraft>());
}

// Seven cores don't pay for a single craft, which costs ten, so the press brings up the shortage
// popup instead. The product adds 10 to the 7, and its card then ranks below that of product 902.
TEST_F(RelicWalkTest, TooFewCoresLeadToTheShopWhoseCoresAddToThem) {
  giveCores(cores::mystic, 7);
  open(Window::E_TYPE::CRAFTING);
  tap("CRAFT_MOST");
  look("shortage");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  tap("SHOP");
  look("shop");
  tap("PRODUCT_901");
  look("buy");
  tap("CONFIRM_PURCHASE");
  run(1);
  tapText("t_ui_confirm");
  run(3);
  look("sold");
  EXPECT_EQ(core(cores::mystic).getCount(), 17);
  EXPECT_TRUE(find("CARD_901")->find("SOLD_OUT"));
  EXPECT_LT(find("CARD_901")->position().y, find("CARD_902")->position().y);
  tap("CLOSE");

  Window::showShop();
  run(0.2f);
  EXPECT_TRUE(find("PRODUCT_902"));
}

TEST_F(RelicWalkTest, ADailyProductIsTakenThenCollectedAndThenRests) {
  // The server knows it as one that pays 200 gems a day.
  setTable(E_TABLE::PURCHASE, R"([{"idx":201, "name_key":"t_product_201", "icon_name":"product_201.png",
                                   "shop_group":400, "shop_type":"DAILY", "days":7}])");
  CashManager::getInstance()->setLoad();
  open(Window::E_TYPE::SHOP);
  const auto hasDot = [this] { return find("PRODUCT_201")->find(UIReddot::nodeName) != nullptr; };
  EXPECT_FALSE(hasDot());
  EXPECT_FALSE(find("LIMIT"));
  tap("PRODUCT_201");
  tap("CONFIRM_PURCHASE");
  run(1);
  tapText("t_ui_confirm");
  look("daily_waits");
  EXPECT_TRUE(hasDot());

  const int gems = UserInfoMoney::getInstance()->getGem();
  // The first tap on the product led to a purchase; this one collects the 200 gems. The dot goes,
  // and the card counts as sold out.
  tap("PRODUCT_201");
  look("daily_collected");
  EXPECT_TRUE(popup<PopupPurchaseDaily>());
  EXPECT_EQ(UserInfoMoney::getInstance()->getGem(), gems + 200);
  EXPECT_FALSE(hasDot());
  EXPECT_TRUE(find("CARD_201")->find("SOLD_OUT"));
}

TEST_F(RelicWalkTest, MoreRelicsThanFitScrollIntoView) {
  // 470 cores make 47 relics, so the last one is CRAFTED_46, and it has to have been scrolled into
  // view.
  giveCores(cores::friends, 470);
  open(Window::E_TYPE::CRAFTING);
  tap("CRAFT_FRIENDS");
  run(2);
  ASSERT_TRUE(find("CRAFTED_46"));
  EXPECT_TRUE(find("CRAFTED_46")->isVisible());
}

TEST_F(RelicWalkTest, TheTutorialLeadsFromTheFirstCraftToTheList) {
  auto* guild = AdventureManager::getInstance();
  guild->setTutorialStep(3, true);
  giveCores(1, 100);
  open(Window::E_TYPE::CRAFTING);
  look("forced_craft");
  // The tutorial doesn't let go when the player tries to close: the forced button is still there
  // until the craft is made.
  tap("CLOSE");
  ASSERT_TRUE(popup<PopupButtonForceTutorial>());
  tap("CRAFT_TEN");
  EXPECT_EQ(core(1).getCount(), 0);
  tap("CLOSE");
  EXPECT_EQ(guild->getTutorialStep(), 4);
  look("forced_list");
  tap("RELIC_TAB_1");
  ASSERT_TRUE(popup<PopupAdventureTutorial>());
  tapText("t_ui_confirm");
  EXPECT_EQ(guild->getTutorialStep(), 5);
  EXPECT_FALSE(find("TOTAL"));
  tap("RELIC_TAB_3");
  tap("PRODUCT_901");
  EXPECT_TRUE(says("t_ui_advt_shop_later"));
  tapText("t_ui_confirm");
  pressBack();
  EXPECT_FALSE(popup<Window>());
  EXPECT_FALSE(popup<PopupButtonForceTutorial>());
}

// Each case plays its taps, answers the last one's request with the given code, and then checks
// the notice, whether the relic window stays, and that no crafting result or collection popup is
// left over.
TEST_F(RelicWalkTest, AFailedRequestSaysWhyAndClosesWhatItBelongsTo) {
  const struct {
    Window::E_TYPE tab;
    std::vector<std::string> presses;
    int code;
    const char* notice;
    bool keepsWindow;
  } cases[] = {
      {Window::E_TYPE::CRAFTING, {"CRAFT_ONE"}, 7, "t_ui_advt_error_2", false},
      {Window::E_TYPE::CRAFTING, {"CRAFT_ONE", "CRAFT_ONE"}, 3, "t_ui_error_30", true},
      {Window::E_TYPE::CRAFTING, {"RELIC_TAB_1", "LEVEL_UP_1"}, 8, "t_ui_advt_error_3", false},
      {Window::E_TYPE::LIST, {"LEVEL_UP_1"}, 3, "t_ui_error_30", false},
      {Window::E_TYPE::LIST, {"COLLECTIONS", "COLLECT_1"}, 3, "t_ui_error_30", true},
      {Window::E_TYPE::LIST, {"COLLECTIONS", "COLLECT_1"}, 7, "t_ui_new_raid_error_1", false},
  };
  giveCores(cores::mystic, 100);
  for (const int idx : {1, 2, 3}) giveCopies(idx, 2);
  const auto realServer = http.always;
  for (const auto& [tab, presses, code, notice, keepsWindow] : cases) {
    SCOPED_TRACE(presses.back() + " " + std::to_string(code));
    http.always = realServer;
    open(tab);
    for (const std::string& name : presses) {
      if (&name == &presses.back()) playServer();
      tap(name);
    }
    reply(JsonText::object({{"_result", code}}).text());
    EXPECT_TRUE(says(notice));
    EXPECT_EQ(popup<Window>() != nullptr, keepsWindow);
    EXPECT_FALSE(popup<PopupAdventureRelicCraft>() || popup<PopupAdventureRelicCollect>());
    while (popup<DelegatePopup>()) closePopup();
  }
}

TEST_F(RelicWalkTest, LevellingAllComesToAnEndWhateverHappens) {
  for (const int idx : {1, 2}) giveCopies(idx, 4);
  open(Window::E_TYPE::LIST);
  playServer();
  const auto start = [this] {
    tap("LEVEL_ALL");
    tapText("t_ui_confirm");
  };
  start();
  // Three spare copies pay for two levels, asked for in one request. The back key doesn't close
  // the window meanwhile. A success moves on to the next relic, while a refusal ends the whole
  // round.
  EXPECT_EQ(http.last().fields()["_count"].toInt(), 2);
  pressBack();
  ASSERT_TRUE(popup<Window>());
  reply(R"({"_result":1})");
  EXPECT_EQ(http.last().fields()["_idx"].toInt(), 2);
  reply(R"({"_result":7})");
  EXPECT_FALSE(PopupLoadingSequentialUpgrade::isShow());
  EXPECT_TRUE(says("t_ui_error_30"));
  tapText("t_ui_confirm");

  start();
  // With the window gone, the reply that is still due must not start another request. The three
  // requests are two from the first round and one from this one.
  popup<Window>()->hide();
  EXPECT_FALSE(PopupLoadingSequentialUpgrade::isShow());
  reply(R"({"_result":1})");
  EXPECT_EQ(http.sentTo("/adventure/UpdateAdventureRelicLevel").size(), 3u);
}

}  // namespace
