/*
 * Plays the game against a server that the tests can reach into, and checks that progress, goods
 * and payments survive interruptions. The first test builds up a broad state, then compares the
 * device and the server before and after a restart, several kills, a cloud save and a transfer;
 * these steps follow one another on the same player, so their order matters. The other tests
 * mostly let the server handle a request but drop its reply, then try again and count goods and
 * coins. Balances set on the server through server().with reach the game at the start that
 * follows.
 */
#include "engine/store/Store.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/devil/CostumeCoins.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Honors.h"
#include "game/player/Pets.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/social/chat/PopupChat.h"
#include "server/Server.h"
#include "tests/support/Eyes.h"
#include "tests/support/FullGame.h"
#include "tests/support/WholeState.h"
#include "tests/support/give/Progress.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

using Names = std::set<std::string>;

// The start takes the time away off the waits for the next video, counts for the achievements what the player
// owns, and clears the tabs' marks. The mine is saved every other second, and "his_27" is the time itself.
const Names renewed = {"k_mno", "k_mnp", "k_mnq", "k_mnr", "k_no",  "k_amg",
                       "d_o",   "k_anc", "k_ne_", "k_mt",  "his_27"};

// What another device has of its own: its ids, its last start and upload, what it has reported and offered
// today, and copies of statistics that are worked out anew. Two switches are on unless they say otherwise.
const Names ofDevice = {"k_mt",   "his_27", "his_13", "his_18", "his_19",
                        "his_28", "his_3",  "his_4",  "his_7",  "desktop_",
                        "ADS_ID", "k_gce",  "k_jkl",  "k_ke",   "k_off_n",
                        "af_",    "m_",     "today_", "k_vhb",  "princessEvolutionActive"};

// About the save itself, and how it got to a device.
const Names ofServer = {"save", "receipts", "account", "transfer"};

// The helpers here change the running game and leave it running: a later step starts from the
// device and account the one before it ended on. The names of ignored entries are the only
// differences a comparison forgives.
class NothingIsLostTest : public ScriptedPlayer {
 protected:
  // What lies on the device is handed to him; the server's part he earns.
  void ownSomethingOfEverything() {
    playFromFirstStart();
    fillState();
    give::veteranOnFloor(1000);
    UserInfo::getInstance()->setHighFloor(place, 15000);
    UserInfo::getInstance()->setEquipHigh(place, 80);
    saveEverything();
    // These balances are written straight into the server's wallet, behind the game's back. The
    // restart below is what brings them into the game before the visits that may spend them.
    server().with(me(), [](Call& call) {
      call.wallet().setBalance(E_ITEMS::COSTUME_COIN, 900);
      call.wallet().setBalance(E_ITEMS::DRAGON_BALL, 60);
      call.wallet().setBalance(E_ITEMS::PET_EQUIP_BOX, 3);
    });
    playAgain();
    visitPrison(1);
    visitSpirits();
    visitGuild();
    visitRaid();
    visitExpedition();
    buyCostume("HEAD");
    claimMissions();
    takeDailyGift();
    fetchMail();
    claimPassRewards();
    greetFriends(3);
    investInTown();
    // They would grow back in the meantime.
    server().with(me(), [](Call& call) { call.wallet().setBalance(E_ITEMS::PRISON_HEART, 0); });
    // A last start, so that the game holds the emptied balance too and the first comparison
    // doesn't begin with device and server apart.
    playAgain();
  }

  static int me() { return AccountManager::getInstance()->getUserIdx(); }

  // Compares on the fight's first frame, when nothing new has been earned.
  void expectSameAfter(const std::string& way, Names ignored, const std::function<void()>& goOn) {
    // The steps build on one another, so after a failure a further comparison would mostly repeat
    // the first difference under a misleading name.
    if (HasFailure()) return;
    // Who leaves on the stairs to a floor comes back on that floor.
    ignored.insert({"k_climb", "d_total_stage"});
    // The number is read before goOn, because me() asks the account that is current at the time of
    // the call. On another device that could be a different one, which is what the check after the
    // fight begins would reveal.
    const int player = me();
    // Both states are copied before goOn runs. The game's copy is later compared with the caller's
    // exceptions, the server's with those about the save itself, so an entry forgiven on the
    // device can still fail on the server.
    const WholeState game = liveState();
    const WholeState known = serverState(server(), player);
    goOn();
    waitUntil(isInFight, "the fight");
    EXPECT_EQ(me(), player) << way;
    EXPECT_EQ(differences(game, liveState(), ignored), "") << way;
    EXPECT_EQ(differences(known, serverState(server(), player), ofServer), "") << way;
  }
  // Starts again without asking for a save first. What the last deed changed has to be stored by
  // the deed itself, or the comparison finds it missing.
  void beKilled() {
    Store::endWriting();
    launch();
  }

  // The account's id is taken on the old device, since the launch below replaces it. The upload is
  // requested before the launch and gets a step to go out; without it the new device would be
  // offered an older state.
  void moveToNewDevice() {
    const std::string account = AccountManager::getInstance()->getUserID();
    DataManager::getInstance()->requestSave();
    step();
    launch("second");
    // The games service knows him there too.
    Saved::set("k_gce", account);
    passStoryAndAgreement();
    // The choice is offered after the story and the agreement, so it has to be waited for. The tap
    // then answers it, and expectSameAfter waits for the fight that follows.
    waitForText("t_ui_checkdata_btn_2");
    tapText("t_ui_checkdata_btn_2");
  }
  // Speaks to the server directly instead of through the game's own requests, so the game's
  // screens and managers learn nothing from the answer. The query names whichever player is
  // current at the moment of the call.
  Json ask(const char* path, const JsonText& fields) {
    const std::string query = "useridx=" + std::to_string(me());
    return Json::parse(server().answer({"POST", path, query, "_data=" + fields.text()}).body);
  }
  // As the popup does it on both devices.
  void transfer() {
    // A function rather than a value, because it is needed twice with different results: the first
    // call gives the id on the old device, the second, after the start on "third", the id of the
    // new one.
    const auto userId = [] { return AccountManager::getInstance()->getUserID(); };
    DataManager::getInstance()->requestSave();
    step();
    // The code must be fetched before the new start, while the current account is still the one to
    // be moved. Completing the transfer then joins that code with the new device's id.
    const std::string code =
        ask("/account/transfer", JsonText::object({{"_userid", userId()}}))["_uuid"].toText();
    playFromFirstStart("third");
    ask("/account/transfer/complete", JsonText::object({{"_userid", userId()}, {"_uuid", code}}));
    // The load is finished inside the callback, in this order: the cloud data is taken over first
    // and the load is reported as finished afterwards. The step below gives the callback time to
    // run.
    DataManager::getInstance()->requestLoad([](bool, bool) {
      EXPECT_TRUE(DataManager::getInstance()->loadCloudData());
      DataManager::getInstance()->requestLoadFinish();
    });
    step();
  }
};

TEST_F(NothingIsLostTest, WhoOwnsSomethingOfEverythingKeepsItEverywhere) {
  ownSomethingOfEverything();
  expectSameAfter("a restart", renewed, [this] { launch(); });

  // Deeds after which the game is killed at once. They differ in what they touch, such as a level
  // on the device, gems, an upload under way or a change of place, so that a store forgotten in
  // one of them shows up under its name.
  const struct {
    const char* name;
    std::function<void()> deed;
  } moments[] = {
      {"a quest's next level",
       [this] {
         // Comparing with the level from before proves that the press did something. A press
         // without effect would leave nothing to lose, and the kill would then be survived for the
         // wrong reason.
         const int level = UserInfo::getInstance()->getQuestLevel(place, 25);
         press(eyes::findBelow(find("QUEST_25"), "UPGRADE"));
         EXPECT_GT(UserInfo::getInstance()->getQuestLevel(place, 25), level);
       }},
      {"an investment", [this] { investInTown(); }},
      {"a purchase for gems", [this] { spendGems(); }},
      {"a revival", [this] { revive(); }},
      {"an upload", [] { DataManager::getInstance()->requestSave(); }},
      {"the way to the devil's world",
       [this] {
         tap("DUNGEON_INPUT");
         press("DUNGEON_4");
       }},
  };
  for (const auto& [name, deed] : moments) {
    if (HasFailure()) return;
    // Brings the game back to the fight before the deed, since the previous round may have ended
    // elsewhere, as the way to the devil's world does.
    enterFight();
    deed();
    expectSameAfter("a kill right after " + std::string(name), renewed, [this] { beKilled(); });
  }
  expectSameAfter("a cloud save on a new device", ofDevice, [this] { moveToNewDevice(); });
  // Starts from where the step before ended: the player now lives on "second" and is moved from
  // there to "third".
  expectSameAfter("a transfer", ofDevice, [this] { transfer(); });
}

// The server gets every request, but nobody hears what it says to those with this path.
class LostReplyTest : public NothingIsLostTest {
 protected:
  // The untouched network is kept before a test can wrap it. Both the wrapper and the repair
  // depend on this copy.
  void SetUp() override {
    playFromFirstStart();
    _network = http.always;
  }
  // The request is passed on before the path is looked at, so the server has already charged or
  // granted when the game receives an empty reply. The path is looked for anywhere in the address.
  // A second call replaces the first instead of adding to it, because the wrapper goes back to the
  // kept network and not to the wrapper before it.
  void loseRepliesTo(const std::string& path) {
    http.always = [this, path](const HttpDevice::Request& request) {
      const HttpDevice::Reply reply = _network(request);
      return request.url.find(path) == std::string::npos ? reply : HttpDevice::Reply();
    };
  }
  void repairNetwork() { http.always = _network; }

  void beginWithCoins() {
    server().with(me(), [](Call& call) {
      call.wallet().setBalance(E_ITEMS::COSTUME_COIN, 20000);
      call.wallet().setBalance(E_ITEMS::MATERIAL, 2000);
    });
    playAgain();
  }
  // Reads the server's wallet, not the game's copy. After a lost reply the game can't know of the
  // charge, so its own number would prove nothing.
  int64_t coins() {
    int64_t balance = 0;
    server().with(me(), [&](Call& call) { balance = call.wallet().balance(E_ITEMS::COSTUME_COIN); });
    return balance;
  }

 private:
  std::function<HttpDevice::Reply(const HttpDevice::Request&)> _network;
};

TEST_F(LostReplyTest, AGiftComesAgainOnce) {
  const auto gems = [] { return UserInfoMoney::getInstance()->getGem(); };
  const auto hasMail = [] { return UserInfo::getInstance()->getGiftHave(); };
  loseRepliesTo("/gift/receive/");
  tap("MENU");
  tap("t_ui_menu_present");
  tap("RECEIVE_ALL");
  // The server has handled the request, but the game got no answer and so has added nothing.
  // Below, the same mail must be there again and bring 200 gems, not 400, and after one more start
  // it must be gone.
  EXPECT_EQ(gems(), 0);

  repairNetwork();
  playAgain();
  EXPECT_TRUE(hasMail());
  fetchMail();
  EXPECT_EQ(gems(), 200);
  playAgain();
  EXPECT_FALSE(hasMail());
}

TEST_F(LostReplyTest, AGuestFindsAllAtHomeAgain) {
  constexpr int skin = 2;
  const auto skins = [] { return CostumeSkinManager::getInstance(); };
  const auto honorLevel = [] { return UserInfo::getInstance()->getHonorLevel(honor::weapon); };
  // The step lets the reply arrive; reading the honor level straight after the request would still
  // show the old one. Five jewels in the wallet become level 5 this way.
  const auto visitTailor = [this] {
    CostumeManager::getInstance()->requestInfo(nullptr);
    step();
  };
  server().with(me(), [](Call& call) {
    call.wallet().pay({E_ITEMS::PREMIUM_SKIN, skin}, 1);
    call.wallet().setBalance({E_ITEMS::JEWEL, honor::weapon}, 5);
  });
  playAgain();
  EXPECT_EQ(skins()->onSkinEquip(skin), 0);
  visitTailor();
  EXPECT_EQ(honorLevel(), 5);
  // Uploaded before leaving, so that the skin and the honor level are in the save that the return
  // home can draw on. The mail fetched afterwards loses its reply and is therefore still owed when
  // he leaves.
  DataManager::getInstance()->requestSave();
  step();
  loseRepliesTo("/gift/receive/");
  fetchMail();
  repairNetwork();

  changeGames();
  launch();
  waitForText("t_ui_guest_welcome");
  picture("guest");
  playAgain();
  EXPECT_FALSE(Store::has(DataManager::versionKey)) << "he can't chat there before he has saved there";
  // In the other game he starts without what he wears and has earned at home: no skin, and honor
  // level 0 even after asking the tailor.
  EXPECT_EQ(skins()->getCostumeSkinEquip(), CostumeSkinManager::noSkin);
  visitTailor();
  EXPECT_EQ(honorLevel(), 0);
  fetchMail();
  const int gems = UserInfoMoney::getInstance()->getGem();
  loseRepliesTo("/chat/");
  PopupChat::open(E_CHAT_TYPE::WORLD);
  waitForText("t_ui_error_30_guest");
  repairNetwork();

  changeGames();
  playAgain();
  EXPECT_TRUE(Store::has(DataManager::versionKey));
  EXPECT_EQ(skins()->getCostumeSkinEquip(), skin);
  EXPECT_EQ(honorLevel(), 5);
  fetchMail();
  // Counted against what the guest collected: if he had 200 gems there, 400 are expected at home.
  // The start after it checks that no mail is left that could pay once more.
  EXPECT_EQ(UserInfoMoney::getInstance()->getGem(), 2 * gems);
  playAgain();
  EXPECT_FALSE(UserInfo::getInstance()->getGiftHave());
}

constexpr E_COSTUME head = CostumeManager::HEAD, set = CostumeManager::SETITEM;

CostumeManager& costumes() {
  return *CostumeManager::getInstance();
}

UserInfo& user() {
  return *UserInfo::getInstance();
}

// The goods are given by the grant function on the device, while the server takes the coins.
// Subject and step tell purchases of one category apart, so a repeated call with the same two is
// the same purchase and a higher step is a new one.
void spendCoins(costumeCoins::Purchase::Category category, int subject, int step,
                const std::function<void()>& grant) {
  costumeCoins::spend(UtilsScene::getRunningScene(),
                      {.category = category, .coins = 200, .subject = subject, .step = step}, grant, [] {});
}

// Covers the two artifacts that the purchase below sets to level 1, which are 88 + 1 and 88 + 2.
// With both bought the sum has grown by 2.
int discountArtifacts() {
  return user().getArtifactLevel(place, 89) + user().getArtifactLevel(place, 90);
}

// All that the server sells while the goods lie on the device.
struct Purchase {
  // Serves two purposes: replies to addresses that contain it are dropped, and failures are
  // labelled with it. Two entries may share a path, as the two kinds of coin spending do.
  const char* path;
  // Buys the first of the kind, or the second.
  std::function<void(int number)> buy;
  // How many he has.
  std::function<int()> owned;
};
// The tests rely on owned() rising by exactly one with each purchase, whatever the goods are.
// Where two different things are sold, their counts are added; where the number is ignored, the
// same thing is bought again and its count or level rises. A rented costume counts as one through
// the comparison with 9, and so does the coupon that stands for it.
const Purchase purchases[] = {
    {"/costume/v5/buycostume", [](int number) { costumes().requestBuy(head, number + 1, nullptr); },
     [] { return costumes().getExist(head, 2) + costumes().getExist(head, 3); }},
    {"/costume/v2/buycostumeset", [](int number) { costumes().requestAuraBuy(set, number + 1, nullptr); },
     [] { return costumes().getExist(set, 2) + costumes().getExist(set, 3); }},
    {"/costume/v1/buycostumelegend",
     [](int) { costumes().requestLegendBuy(head, CostumeManager::legend, 0, 0, nullptr); },
     [] { return costumes().getLegendLevel(head); }},
    {"/costume/v3/buystone",
     [](int) { costumes().requestStoneBuy(stone::gold, 1, 70, stone::COINS, nullptr); },
     [] { return user().getEnchantStoneCount(stone::bought, stone::gold); }},
    // One that comes by mail is a coupon.
    {"/costume/v1/rentcostume", [](int) { costumes().requestRent(head, 9, 0, nullptr); },
     [] { return UserInfoMoney::getInstance()->getCostumeCoupon() + (costumes().getRent(head) == 9); }},
    {"/artifact/buy",
     [](int number) {
       TovHttpNew request = TovHttpNew::ofPlayer("/artifact/buy");
       request.setData("_gen", number);
       // The artifact is set only when a successful reply arrives. With the reply lost the device
       // stays without it although the server has sold it, which is the gap the tests look into.
       request.send([number](const ServerReply& reply) {
         if (reply.isSuccess()) user().setArtifactLevel(place, 88 + number, 1, true);
       });
     },
     discountArtifacts},
    {"/artifact/transcendence/buy",
     [](int) { InfiniteArtifactManager::getInstance()->requestInfiniteArtiBuy(nullptr); },
     [] { return InfiniteArtifactManager::getInstance()->getCurGrade(); }},
    {"/costume/consumecoin",
     [](int number) {
       spendCoins(costumeCoins::Purchase::EVOLUTION, devilEquipment::head, number,
                  [] { devilEquipment::evolve(devilEquipment::head); });
     },
     [] { return user().getEquipDevil(devilEquipment::head); }},
    {"/costume/consumecoin",
     [](int number) {
       // The grade is set outright and not raised: the first purchase makes it 2, the second 3.
       // The count of one per purchase therefore fits only if the pet starts at grade 1.
       spendCoins(costumeCoins::Purchase::PET_GRADE, pet::flash, number,
                  [number] { user().setPetGradeDevil(pet::flash, number + 1, true); });
     },
     [] { return user().getPetGradeDevil(pet::flash); }},
    // Each of these minerals is sold once a week.
    {"/shop/user/purchase",
     [](int number) { CashManager::getInstance()->grantProduct(number == 1 ? 805 : 806, nullptr); },
     [] { return (user().getMineMineralCount(1) + user().getMineMineralCount(2)) / 1000; }},
};

// For each kind the first purchase is tried twice, once without a reply and once with it, and the
// second purchase is left without a reply. If a purchase costs 200 of 10000 coins, the balance
// must be 9800 after both tries. The goods of the second purchase have to come by themselves after
// the restart.
TEST_F(LostReplyTest, APurchaseIsPaidOnceAndComes) {
  beginWithCoins();

  std::vector<int> expected;
  for (const auto& [path, buy, owned] : purchases) {
    SCOPED_TRACE(path);
    // Read anew for each entry, because what one has doesn't start at zero everywhere, and the
    // later checks are made relative to it.
    const int before = owned();
    loseRepliesTo(path);
    buy(1);
    run(0.1f);
    const int64_t left = coins();
    EXPECT_EQ(owned(), before);

    repairNetwork();
    // The same purchase again, with the same number. The server must recognise it, hand over the
    // goods and take no further coins.
    buy(1);
    run(0.1f);
    EXPECT_EQ(owned(), before + 1);
    EXPECT_EQ(coins(), left);

    loseRepliesTo(path);
    buy(2);
    run(0.1f);
    EXPECT_EQ(owned(), before + 1);
    // Two are expected in the end, though the device holds one so far. The list keeps the order of
    // the purchases, since the loop at the end pairs them by index.
    expected.push_back(before + 2);
    repairNetwork();
  }

  playAgain();
  // The dressing room asks for the stones that were sold.
  costumes().requestInfo(nullptr);
  fetchMail();
  for (size_t i = 0; i < expected.size(); ++i)
    EXPECT_EQ(purchases[i].owned(), expected[i]) << purchases[i].path;
  // What has arrived must not be offered a further time, so after another start the mail is empty.
  playAgain();
  EXPECT_FALSE(user().getGiftHave());
}

TEST_F(LostReplyTest, WhatWasBoughtAfterACloudSaveComesAgainWhenThatIsLoaded) {
  beginWithCoins();
  // The mail that waits from the beginning is emptied first. Otherwise it would arrive among the
  // goods and spoil the counts, and the final check for an empty mailbox.
  fetchMail();
  std::vector<int> expected;
  for (const Purchase& purchase : purchases) expected.push_back(purchase.owned() + 1);
  DataManager::getInstance()->requestSave();
  run(0.1f);
  // A start in between tells the server that the first half has arrived.
  for (size_t i = 0; i < expected.size(); ++i) {
    // Of the ten kinds, five are bought before this start and five after it. Goods whose arrival
    // is already known and goods still unconfirmed must both come back after the load.
    if (i == expected.size() / 2) playAgain();
    purchases[i].buy(1);
    run(0.1f);
  }
  const int64_t left = coins();

  // The same save is loaded twice. It is older than the purchases, so each load takes the goods
  // from the device and they have to be granted again, without a further charge and without
  // doubling.
  for (const char* load : {"the first load", "another load"}) {
    SCOPED_TRACE(load);
    DataManager::getInstance()->requestLoad(
        [](bool, bool) { EXPECT_TRUE(DataManager::getInstance()->loadCloudData()); });
    step();
    enterFight();
    costumes().requestInfo(nullptr);
    fetchMail();
    EXPECT_EQ(coins(), left);
    for (size_t i = 0; i < expected.size(); ++i)
      EXPECT_EQ(purchases[i].owned(), expected[i]) << purchases[i].path;
    playAgain();
    EXPECT_FALSE(user().getGiftHave());
  }
}

}  // namespace
