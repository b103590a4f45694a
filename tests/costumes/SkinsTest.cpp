/*
 * Buys and wears costume skins by presses in the popups and by direct calls to the manager, and
 * checks both against the test server. Money is put on the server first; a purchase then goes out
 * as a request whose answer changes what the manager holds. Because the answer comes with a later
 * step, each direct request is followed by one before anything is checked. The last test answers
 * by hand to bring replies in the wrong order.
 */
#include "engine/draw/Textures.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/PopupCostumeSkin.h"
#include "game/costumes/skins/PopupCostumeSkinBuy.h"
#include "game/raid/NewRaidManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"

namespace {

CostumeSkinManager& skins() {
  return *CostumeSkinManager::getInstance();
}

// Searches depth first. A hidden node ends the search for its whole subtree, so a picture below an
// invisible parent doesn't count as drawn.
bool draws(const Node* node, const std::string& picture) {
  if (!node->isVisible()) return false;
  const auto* sprite = dynamic_cast<const Sprite*>(node);
  if (sprite && sprite->texture() == Textures::load(picture)) return true;
  return std::any_of(node->children().begin(), node->children().end(),
                     [&](const Node* child) { return draws(child, picture); });
}

class SkinsTest : public StageTest {
 protected:
  void setCoins(int coins) {
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [coins](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, coins); });
  }
  void open(const std::string& name) {
    tap(name);
    run(0.5f);
  }
  void confirm(const std::string& key) {
    EXPECT_TRUE(shows(ui::text(key))) << key;
    tap(findText(ui::text("t_ui_confirm")));
  }
  // The result stays -2 when the callback has not run within the one step, so a missing answer is
  // not mistaken for a purchase.
  int resultOfBuying(int offer) {
    int code = -2;
    skins().requestSkinBuy(offer, [&code](bool, int result, int) { code = result; });
    step();
    return code;
  }
};

TEST_F(SkinsTest, SkinsAreBoughtTriedOnAndWornInTheFight) {
  beVeteran();
  enterStage();
  open("COSTUME");
  tap(findText(ui::text("t_ui_costume_skin")));
  run(0.5f);
  ASSERT_TRUE(popup<PopupCostumeSkin>());
  open("SKIN_2");
  EXPECT_FALSE(find("SKIN_EQUIP")->isShown()) << "It is only tried on.";

  open("SKIN_SHOP");
  picture("shop");
  open("OFFER_1");
  picture("offer");
  // The price is 600. One coin less ends in an error and leaves the offer open, so the same button
  // can be pressed again with enough.
  setCoins(599);
  open("BUY_ITEM");
  confirm("t_ui_error_31");
  setCoins(600);
  open("BUY_ITEM");
  confirm("t_ui_costume_skin_msg_4");
  EXPECT_FALSE(popup<PopupCostumeSkinBuy>());
  EXPECT_TRUE(shows(ui::text("t_ui_costume_equip_now"))) << "What was tried on before gives way to it.";
  // The picture belongs to one moment of the attack, so the test waits for it instead of looking
  // once.
  runUntil([this] { return draws(&stage(), "Assets/character_hero/skin/skin_01_attack_2.png"); });

  open("OFFER_11");
  open("BUY_PRODUCT");
  EXPECT_FALSE(PopupLoading::isShow());
  confirm("t_ui_costume_skin_msg_4");
  EXPECT_EQ(text("SKIN_BONUS"), "525%");
  EXPECT_NEAR(skins().getEffectBuff(), 0.21, 1e-9);

  run(3);
  open("SKIN_COLLECTION");
  open("SKIN_11");
  picture("collection");
  tap("SKIN_EQUIP");
  const Vec2 mouse = eyes::middleOf(find("SKIN_EQUIP"));
  pressAgain(mouse);
  EXPECT_EQ(skins().getCostumeSkinEquip(), 11) << "A double click doesn't take it off again";
  // Dropping the manager loses what it holds in memory, so the checks below show that loadData
  // brings back both the purchases and the skin worn.
  CostumeSkinManager::destroyInstance();
  skins().loadData();
  EXPECT_TRUE(skins().isCostumeSkinBuy(1));
  EXPECT_EQ(skins().getCostumeSkinEquip(), 11);
  tap("SKIN_EQUIP");
  EXPECT_EQ(skins().getCostumeSkinEquip(), CostumeSkinManager::noSkin) << "The second press takes it off.";
}

TEST_F(SkinsTest, DragonBallsThatPaidForASkinAreGoneFromTheCounter) {
  server().with(AccountManager::getInstance()->getUserIdx(),
                [](Call& call) { call.wallet().setBalance(E_ITEMS::DRAGON_BALL, 320); });
  // The raid manager keeps a counter of its own, which setting the server's wallet doesn't touch.
  // Offer 31 costs 300, so both start at 320 and the counter must fall to 20.
  NewRaidManager::getInstance()->setDragonBall(320);
  EXPECT_EQ(resultOfBuying(31), CostumeSkinManager::bought);
  EXPECT_EQ(NewRaidManager::getInstance()->getDragonBall(), 20);
}

TEST_F(SkinsTest, TheShopKnowsWhatIsLeftOfPastEvents) {
  server().with(AccountManager::getInstance()->getUserIdx(),
                [](Call& call) { call.wallet().setBalance(E_ITEMS::RACE_SKIN_TICKET, 73); });
  showPopup<PopupCostumeSkin>();
  step();
  EXPECT_TRUE(shows("73"));
}

TEST_F(SkinsTest, TheServerSellsEachSkinOnceAndOnlyAsItIsOffered) {
  // There are coins enough for the skin at 600, so the failures below can't come from a lack of
  // them.
  setCoins(5000);
  EXPECT_EQ(resultOfBuying(5), CostumeSkinManager::refused) << "He is no VIP.";
  EXPECT_NE(resultOfBuying(11), CostumeSkinManager::bought) << "That one comes only with its product.";
  EXPECT_NE(resultOfBuying(999), CostumeSkinManager::bought);
  EXPECT_EQ(resultOfBuying(1), CostumeSkinManager::bought);
  EXPECT_EQ(resultOfBuying(1), CostumeSkinManager::ownedBefore);

  // Skin 7 is claimed and worn in the game alone. The server's list then replaces the claim: skin
  // 1 stays, 7 is gone, and nothing is worn.
  skins().setCostumeSkinBuy(7);
  skins().onSkinEquip(7);
  skins().requestSkinIsBuy(nullptr);
  step();
  EXPECT_TRUE(skins().isCostumeSkinBuy(1));
  EXPECT_EQ(skins().getCostumeSkinEquip(), CostumeSkinManager::noSkin);
  EXPECT_EQ(skins().onSkinEquip(7), 1) << "The server doesn't list it.";
}

TEST_F(SkinsTest, AListFromBeforeThePurchaseDoesNotTakeTheSkinOff) {
  setCoins(600);
  // Without a handler the list request stays open, and its index is kept so that it can be
  // answered later.
  const auto server = std::exchange(http.always, nullptr);
  const size_t list = http.requests.size();
  skins().requestSkinIsBuy(nullptr);
  // The server writes this reply before the purchase, so skin 1 is missing from it. It is
  // delivered after the purchase and must not undo it.
  const std::string older = server(http.requests[list]).body;
  http.always = server;
  EXPECT_EQ(resultOfBuying(1), CostumeSkinManager::bought);
  http.answer(list, older);
  step();
  EXPECT_TRUE(skins().isCostumeSkinBuy(1));
  EXPECT_EQ(skins().getCostumeSkinEquip(), 1);
}

}  // namespace
