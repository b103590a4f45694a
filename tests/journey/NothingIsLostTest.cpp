#include "engine/store/Store.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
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
const Names renewed = {"k_mno", "k_mnp", "k_mnq", "k_mnr", "k_no", "d_o", "k_anc", "k_ne_", "k_mt", "his_27"};

// What another device has of its own: its ids, its last start and upload, what it has reported and offered
// today, and copies of statistics that are worked out anew. Two switches are on unless they say otherwise.
const Names ofDevice = {"k_mt",   "his_27", "his_13", "his_18", "his_19",
                        "his_28", "his_3",  "his_4",  "his_7",  "desktop_",
                        "ADS_ID", "k_gce",  "k_jkl",  "k_ke",   "k_off_n",
                        "af_",    "m_",     "today_", "k_vhb",  "princessEvolutionActive"};

// About the save itself, and how it got to a device.
const Names ofServer = {"save", "receipts", "account", "transfer"};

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
    playAgain();
  }

  static int me() { return AccountManager::getInstance()->getUserIdx(); }

  // Compares on the fight's first frame, when nothing new has been earned.
  void expectSameAfter(const std::string& way, Names ignored, const std::function<void()>& goOn) {
    if (HasFailure()) return;
    // Who leaves on the stairs to a floor comes back on that floor.
    ignored.insert({"k_climb", "d_total_stage"});
    const int player = me();
    const WholeState game = liveState();
    const WholeState known = serverState(server(), player);
    goOn();
    waitUntil(isInFight, "the fight");
    EXPECT_EQ(me(), player) << way;
    EXPECT_EQ(differences(game, liveState(), ignored), "") << way;
    EXPECT_EQ(differences(known, serverState(server(), player), ofServer), "") << way;
  }
  void beKilled() {
    Store::endWriting();
    launch();
  }

  void moveToNewDevice() {
    const std::string account = AccountManager::getInstance()->getUserID();
    DataManager::getInstance()->requestSave();
    step();
    launch("second");
    // The games service knows him there too.
    Saved::set("k_gce", account);
    passStoryAndAgreement();
    waitForText("t_ui_checkdata_btn_2");
    tapText("t_ui_checkdata_btn_2");
  }
  Json ask(const char* path, const JsonText& fields) {
    const std::string query = "useridx=" + std::to_string(me());
    return Json::parse(server().answer({"POST", path, query, "_data=" + fields.text()}).body);
  }
  // As the popup does it on both devices.
  void transfer() {
    const auto userId = [] { return AccountManager::getInstance()->getUserID(); };
    DataManager::getInstance()->requestSave();
    step();
    const std::string code =
        ask("/account/transfer", JsonText::object({{"_userid", userId()}}))["_uuid"].toText();
    playFromFirstStart("third");
    ask("/account/transfer/complete", JsonText::object({{"_userid", userId()}, {"_uuid", code}}));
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

  const struct {
    const char* name;
    std::function<void()> deed;
  } moments[] = {
      {"a quest's next level",
       [this] {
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
    enterFight();
    deed();
    expectSameAfter("a kill right after " + std::string(name), renewed, [this] { beKilled(); });
  }
  expectSameAfter("a cloud save on a new device", ofDevice, [this] { moveToNewDevice(); });
  expectSameAfter("a transfer", ofDevice, [this] { transfer(); });
}

TEST_F(NothingIsLostTest, AGiftWhoseReplyGetsLostComesAgainOnce) {
  playFromFirstStart();
  const auto gems = [] { return UserInfoMoney::getInstance()->getGem(); };
  const auto hasMail = [] { return UserInfo::getInstance()->getGiftHave(); };
  const auto network = http.always;
  http.always = [network](const HttpDevice::Request& request) {
    const HttpDevice::Reply reply = network(request);
    return request.url.find("/gift/receive/") == std::string::npos ? reply : HttpDevice::Reply();
  };
  tap("MENU");
  tap("t_ui_menu_present");
  tap("RECEIVE_ALL");
  EXPECT_EQ(gems(), 0);

  // The two gifts of the first day.
  http.always = network;
  playAgain();
  EXPECT_TRUE(hasMail());
  fetchMail();
  EXPECT_EQ(gems(), 200 + 300);
  playAgain();
  EXPECT_FALSE(hasMail());
}

}  // namespace
