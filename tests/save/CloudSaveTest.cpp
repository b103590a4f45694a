/*
 * Plays cloud saves from both sides: a device uploads its store, another fetches and applies it,
 * and bad answers or saves are turned down. A download has two stages: requestLoad fetches a save
 * and exposes its time and floors, and loadCloudData then replaces local values with it. Some
 * tests have useServer answer the requests, others write the answers with http.answer; both run
 * step() before they read what a callback got. The fill functions put recognisable values under
 * many keys, so a loss shows when stores are compared. The last test kills a forked game to see
 * how much had reached the disk.
 */
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <map>

#include "engine/actions/Actions.h"
#include "engine/app/Jobs.h"
#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"
#include "engine/files/Files.h"
#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/TovUtils.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "server/base/Form.h"
#include "tests/support/FullGame.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Adventure.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class CloudSaveTest : public GameTest {
 protected:
  // Looked up anew on each call, because startDevice destroys the singletons in the middle of a
  // test and a kept reference would dangle.
  static DataManager& data() { return *DataManager::getInstance(); }

  void logIn() {
    // The slash in the id has to be escaped in a request's path; AnswersToADownload checks that.
    AccountManager::getInstance()->loginResult(true, "kim/1");
    step();
  }
  // What the callback was told.
  bool upload() {
    // Starts as false, so a request that gets no answer within the step counts as a failed upload.
    bool result = false;
    data().requestSave([&](bool saved) { result = saved; });
    step();
    return result;
  }
  std::pair<bool, bool> download() {
    // First whether an answer was received, then whether it held a save. Without an answer both
    // stay false.
    std::pair result(false, false);
    data().requestLoad([&](bool received, bool hasSave) { result = {received, hasSave}; });
    step();
    return result;
  }
  // Gets this save from the server.
  void receive(const std::string& document) {
    // No callback is given, so a test that uses this learns about the save only through
    // loadCloudData.
    data().requestLoad(nullptr);
    // Answers the newest request and leaves older ones open, which the test with a pending upload
    // relies on. The save travels as a text inside the JSON answer, so even a broken document
    // arrives in a well-formed one.
    http.answer(http.requests.size() - 1,
                JsonText::object({{"_success", true}, {"_savedata", document}}).text());
    step();
  }
  Json lastFields() {
    // The body is one name=value pair with the value percent-encoded, so all after the first
    // equals sign is decoded and parsed as JSON.
    const std::string& body = http.last().body;
    return Json::parse(percentDecode(body.substr(body.find('=') + 1)));
  }
};

// The values of features that keep them in the store alone, each with a content of its own.
void fillOtherFeatures() {
  // These go through Saved, which enciphers them. The quotes and the comma in each text would
  // break a save that doesn't escape its members or that splits them at commas.
  for (const char* key : {"d_revival_a", "k_ms",       "k_mhd",      "k_amn",      "k_amt",    "k_fj",
                          "k_fe",        "k_fd",       "k_fs",       "k_ft",       "k_sk_a",   "k_sk_b",
                          "k_ifat",      "k_travel_l", "k_travel_c", "k_travel_t", "k_tp",     "k_chat_block",
                          "r_m_l",       "r_m_d",      "k_ata",      "k_anc",      "k_ancp",   "k_angr",
                          "k_tpfc",      "k_sm_d",     "k_sm_w",     "d_t_s",      "advt_o_v", "k_off_h"})
    Saved::set(key, std::string("\"1,2\" of ") + key);
  // These are kept as plain text. The braces and the letter outside ASCII must survive the JSON
  // and the transport unchanged.
  for (const char* key : {"k_wx3", "d_d", "k_pc_h", "k_pc_a", "k_sm_d_s", "k_sm_d_w", "today"})
    Store::setText(key, std::string("{ü} of ") + key);
  // The ten keys get 1001 to 1010, so two numbers that change places are noticed.
  int number = 1000;
  for (const char* key :
       {"k_pc", "pack_1", "pack_106", "pack_e_7", "Infinite_pack_1_1", "Infinite_pack_106_5",
        "advt_tuto_step", "advt_tuto_f", "advt_tuto_c", "advt_a_u_g"})
    Store::setInteger(key, ++number);
  // Both truth values occur, so a save that turns a stored false into true, or the other way
  // round, is noticed.
  for (const char* key : {"u_a", "cm_1", "cm_3", "dl_2"}) Store::setBoolean(key, true);
  for (const char* key : {"princessEvolutionActive", "k_vhb", "cm_2", "dl_1"}) Store::setBoolean(key, false);

  auto& user = *UserInfo::getInstance();
  for (const E_PLACE place : {normal, E_PLACE::DEVIL}) {
    user.setFloor(place, 1500, true);
    // The test with two devices expects this 2500, and the total of 98765 below, to be readable
    // from a fetched save before it is applied.
    user.setHighFloor(place, 2500);
    user.setRevival(place, 17);
  }
  user.setTotalFloor(98765);
  user.setBuffRevival(1700000000);
  user.setCubeDay(2);
  user.setFeverDay(1);
  user.setArtifactPointGain(normal, 55);
  user.setPetBafometzHave(true);
  user.setCurrentPlace(E_PLACE::DEVIL);
  // Statistics 0 to 48 are the 49 that a cloud save carries. The largest value, 2000000048, still
  // fits a 32-bit int.
  for (int number = 0; number <= 48; ++number) {
    const auto statistic = static_cast<E_HISTORY_DATA>(number);
    DataManager::setHistoryData(statistic, 2000000000 + number);
    // Some are worked out, and travel as they are shown.
    DataManager::setHistoryData(statistic, DataManager::getHistoryData(statistic));
  }
}

// Two parties, of which the second has saved something.
void fillParties() {
  Saved::set("advt_p_2_a_t_1", "17,9,");
  Saved::set("advt_p_2_a_g_1", "5,2,");
  Saved::set("advt_p_2_a_s_1", "1,0,");
  Saved::set("advt_p_2_m_lv", "3,4,");
  Store::setInteger("advt_p_2_a_p", 3);
}

// Saving comes last, because what fillState leaves only in memory has to be in the store before a
// test uploads or takes a snapshot of it.
void fillEverything() {
  fillState();
  fillOtherFeatures();
  fillParties();
  saveEverything();
}

// Imitates a start of the game: the objects go, while the store keeps its contents. To imitate
// another device, a test also has to empty the store first.
void startDevice() {
  SingletonRegistry::destroyAll(true);
  give::parties(2);
}

// Takes the texts as they lie in the store, still enciphered where Saved wrote them.
std::map<std::string, std::string> stored() {
  std::map<std::string, std::string> texts;
  for (const std::string& key : Store::keys()) texts[key] = Store::text(key);
  return texts;
}

TEST_F(CloudSaveTest, AnotherDeviceGetsEverything) {
  useServer();
  setTable(E_TABLE::STORY, R"([{"idx":1},{"idx":2},{"idx":3}])");
  setTable(E_TABLE::DIALOG_LIST, R"([{"idx":1},{"idx":2}])");
  startDevice();
  logIn();
  fillEverything();
  EXPECT_TRUE(upload());
  const auto before = stored();
  // Keeps the comparison at the end from passing merely because hardly anything was filled in.
  EXPECT_GT(before.size(), 240u);

  // With the local store emptied, whatever is found later can only have come from the server or
  // from the start values of a game.
  for (const std::string& key : Store::keys()) Store::remove(key);
  startDevice();
  logIn();
  EXPECT_EQ(download(), std::pair(true, true));
  // The time and the floors are known before the save is applied, so they can be read while it is
  // still undecided whether to load it.
  EXPECT_EQ(data().getSaveTime(), 1700049600);
  EXPECT_EQ(data().getSaveFloorHigh(), 2500);
  EXPECT_EQ(data().getSaveFloorTotal(), 98765);
  EXPECT_TRUE(data().loadCloudData());
  // The game starts with it, and saves it in its own forms.
  startDevice();
  data().loadAllData();
  saveEverything();
  // Goes through the old keys only: a missing or changed value fails, an additional key doesn't.
  for (const auto& [key, text] : before) EXPECT_EQ(Store::text(key), text) << key;
}

TEST_F(CloudSaveTest, ANewGameSendsWhatItStartsWith) {
  data().loadAllData();
  // saveCloudData returns the document itself, so no request or login is needed here.
  const Json document = Json::parse(data().saveCloudData());
  const std::pair<const char*, const char*> cases[] = {
      {"ver", ""},         {"k_ab", "100"},
      {"k_cd", "0"},       {"k_de", "1"},
      {"k_wx3", "0"},      {"r_m_l", ""},
      {"today", ""},       {"k_ff", "0,0,0,0,0,0,0,0,0"},
      {"k_lm", "0"},       {"k_ifv", "0"},
      {"k_pc_h", ""},      {"k_fe", "0,0,0,0,0,0"},
      {"d_i", "1,1,1,1,"}, {"k_pes", "0,0,0,0,0,0,0,0,0,0,0,0,"}};
  for (const auto& [member, text] : cases) {
    // The type is checked apart from the content, since a loading game treats a member of the
    // wrong type as missing.
    EXPECT_TRUE(document[member].isText()) << member;
    EXPECT_EQ(document[member].toText(), text) << member;
  }
  // The fallback of -1 tells a missing member from one that is really 0.
  EXPECT_EQ(document["u_a"].toInt(-1), 0);
  EXPECT_EQ(document["advt_tuto_step"].toInt(-1), 1);
  for (const char* member : {"k_fr", "d_revival", "k_gce", "k_bx", "k_ke", "pack_1", "advt_p_1_a_p", "k_rsc"})
    EXPECT_FALSE(document[member]) << member;
  // The pet equipment that is looked at stays the same.
  EXPECT_EQ(UserInfo::getInstance()->getPetEquipPreset(), 0);
}

TEST_F(CloudSaveTest, MembersThatASaveLacks) {
  // Each key starts with a local value, so the lists below show which of three things happens when
  // the save lacks it: the value stays, is reset to a start value, or becomes empty.
  for (const char* key : {"k_ab", "k_by", "k_gkk", "k_zvt", "k_fe", "k_lm", "k_kl", "k_off_h"})
    Saved::set(key, "local");
  for (const char* key : {"k_ke", "k_wx3", "today"}) Store::setText(key, "local");
  Store::setBoolean("u_a", true);
  for (const char* key : {"place", "pack_3", "pack_w_3", "Infinite_pack_106_5", "advt_tuto_step"})
    Store::setInteger(key, 7);
  // Also a member of another type, or with a number too large, counts as missing.
  receive(R"({"k_fe":5,"place":"1","pack_3":99999999999,"today":"server","k_ff":"","k_ef":"3","k_ef":"4",)"
          R"("k_vhb":"0"})");
  EXPECT_TRUE(data().loadCloudData());

  const std::pair<const char*, const char*> enciphered[] = {
      {"k_ab", "100"},   {"k_by", "3"},     {"k_gkk", "1"}, {"k_zvt", "0"},
      {"k_lm", "local"}, {"k_kl", "local"}, {"k_ef", "3"},  {"k_off_h", "local"}};
  for (const auto& [key, text] : enciphered) EXPECT_EQ(Saved::text(key), text) << key;
  // Read without deciphering. The number given for k_fe ends as an empty text, the text given for
  // place leaves the local 7, and the 99999999999 given for pack_3 exceeds an int and ends as 0.
  // The local value of today stays even though the save has a proper text for it.
  const std::pair<const char*, const char*> plain[] = {{"k_fe", ""},           {"k_ke", "0"},
                                                       {"k_wx3", ""},          {"today", "local"},
                                                       {"u_a", "1"},           {"place", "7"},
                                                       {"pack_3", "0"},        {"pack_w_3", "7"},
                                                       {"pack_e_106", "0"},    {"Infinite_pack_106_5", "0"},
                                                       {"advt_tuto_step", "1"}};
  // The fallback "none" tells a key that is missing from one that holds an empty text.
  for (const auto& [key, text] : plain) EXPECT_EQ(Store::text(key, "none"), text) << key;
  EXPECT_NE(Store::text("k_ff"), "");
  // On as long as nothing is saved.
  EXPECT_TRUE(Store::boolean("k_vhb", true));
  // Only once.
  EXPECT_FALSE(data().loadCloudData());
}

TEST_F(CloudSaveTest, AnUnreadableSaveChangesNothing) {
  useGamePackage();
  fillState();
  saveEverything();
  const auto before = stored();
  // A list, an object without members, a text that only looks like an object, an object cut off
  // before its end, and something that isn't JSON.
  for (const char* document : {"[]", "{}", "\"{}\"", R"({"k_ab":"1")", "<html>"}) {
    receive(document);
    // Removed between the answer and the load, so the comparison below would show it if the failed
    // load wrote it.
    Store::remove("k_jkl");
    const size_t requests = http.requests.size();
    EXPECT_FALSE(data().loadCloudData()) << document;
    EXPECT_TRUE(shows("The server can't be reached.\nPlease try again."));
    EXPECT_EQ(http.requests.size(), requests);
    EXPECT_EQ(stored(), before);
    // Otherwise the next document would find this popup still open and pass without having caused
    // one of its own.
    closePopup();
  }
}

TEST_F(CloudSaveTest, TheOldGameNeitherEarnsNorSavesAfterARestore) {
  fillState();
  saveEverything();
  bool answered = false;
  // This upload becomes request 0 and stays open until after the restore.
  data().requestSave([&](bool) { answered = true; });
  Node* stage = Node::create();
  scene()->add(stage);
  const auto earn = [](auto...) { UserInfoMoney::getInstance()->setGold("5", true, false); };
  // Gold is earned in two ways, by a timer and by an endless action, because a restore has to stop
  // both.
  stage->startTimer("earn", earn, 0);
  stage->run(action::forever(action::sequence(action::wait(0.01f), action::call(earn))));
  bool jobDone = false;
  // The job runs until breathe() returns false, so it ends only when it is told to stop, and its
  // closing callback must not be called then.
  Jobs::start(
      [] {
        while (Jobs::breathe()) continue;
      },
      [&] { jobDone = true; });

  receive(R"({"k_ab":"77"})");
  EXPECT_TRUE(data().loadCloudData());
  // The late answer to the old game's upload. Its callback belongs to a game that no longer
  // exists, so it must not run.
  http.answer(0, R"({"_success":true})");
  // Long enough for several rounds of the 0.01 second action. A single one would turn the 77 gold
  // into 82.
  run(0.1f);
  EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), "77");
  EXPECT_EQ(Saved::text("k_ab"), "77");
  EXPECT_EQ(UserInfo::getInstance()->getQuestLevel(normal, 5), 0);
  EXPECT_FALSE(answered || jobDone);
}

TEST_F(CloudSaveTest, OnlyASuccessfulUploadCountsAsSaved) {
  auto* config = UserInfoConfig::getInstance();
  config->setSaveTime(1600000000);
  // A refusal, an answer that doesn't mention success, a success under an error status, and an
  // empty body.
  const std::pair<const char*, int> failures[] = {{R"({"_success":false,"_savever":9})", 200},
                                                  {R"({"_savever":9})", 200},
                                                  {R"({"_success":true})", 500},
                                                  {"", 200}};
  for (const auto& [body, status] : failures) {
    // Starts as true, so the check fails if the callback is never called.
    bool saved = true;
    data().requestSave([&](bool result) { saved = result; });
    http.answer(http.requests.size() - 1, body, status);
    step();
    EXPECT_FALSE(saved) << body;
    EXPECT_EQ(config->getSaveTime(), 1600000000);
    EXPECT_FALSE(Store::has("k_jkl"));
  }

  // Two at a time: each answer finds its own way.
  std::vector<std::string> answers;
  const auto log = [&](std::string name) {
    return [&answers, name](bool saved) { answers.push_back(name + (saved ? " saved" : " failed")); };
  };
  data().requestSave(log("first"));
  // Still 0, so the 9 in the failed answers wasn't taken over as the version.
  EXPECT_EQ(lastFields()["_savever"].toInt(-1), 0);
  data().requestSave(log("second"));
  const size_t count = http.requests.size();
  // Answered in reverse order: the newest request belongs to "second", the one before it to
  // "first". The failure that comes last must not undo the saved time and version of the success.
  http.answer(count - 1, R"({"_success":true,"_savever":4})");
  http.answer(count - 2, "");
  step();
  EXPECT_EQ(answers, (std::vector<std::string>{"second saved", "first failed"}));
  EXPECT_EQ(config->getSaveTime(), 1700049600);
  data().requestSave();
  EXPECT_EQ(lastFields()["_savever"].toInt(), 4);
  // The save is a text inside the request's JSON and has to be parsed a second time. It contains
  // the same time that the config holds after the successful upload.
  EXPECT_EQ(Json::parse(lastFields()["_savedata"].toText())["k_ke"].toText(), "1700049600");
}

TEST_F(CloudSaveTest, AnswersToADownload) {
  AccountManager::getInstance()->loginResult(true, "kim/1?");
  struct Case {
    const char* body;
    int status;
    std::pair<bool, bool> result;
    int highFloor;
  };
  // A floor given as a number instead of a text counts as 0. A save that isn't a text, or one in a
  // refusal, means there was an answer without a save, while an error status or a body that isn't
  // JSON counts as no answer.
  const Case cases[] = {
      {R"({"_success":true,"_savever":7,"_savedata":"{\"d_high_stage\":\"350\"}"})", 200, {true, true}, 350},
      {R"({"_success":true,"_savever":7,"_savedata":"{\"d_high_stage\":350}"})", 200, {true, true}, 0},
      {R"({"_success":true,"_savever":7})", 200, {true, false}, 0},
      {R"({"_success":true,"_savever":7,"_savedata":{}})", 200, {true, false}, 0},
      {R"({"_success":false,"_savedata":"{}"})", 200, {true, false}, 0},
      {R"({"_success":true,"_savedata":"{}"})", 500, {false, false}, 0},
      {"<html>", 200, {false, false}, 0}};
  for (const Case& reply : cases) {
    Store::remove("k_jkl");
    // No case expects this pair, so a callback that is never called can't pass.
    std::pair result(false, true);
    data().requestLoad([&](bool received, bool hasSave) { result = {received, hasSave}; });
    EXPECT_THAT(http.last().url, testing::HasSubstr("/v4/load/kim%2F1%3F?"));
    http.answer(http.requests.size() - 1, reply.body, reply.status);
    step();
    EXPECT_EQ(result, reply.result) << reply.body;
    // The first case leaves 350, so the zeros after it also show that each answer replaces the
    // floor of the one before.
    EXPECT_EQ(data().getSaveFloorHigh(), reply.highFloor);
    EXPECT_FALSE(Store::has("k_jkl"));
    if (!reply.result.second) continue;
    // Fetching alone leaves k_jkl unset; refusing the save is what records its version, 7.
    data().refuseCloudData();
    EXPECT_EQ(Saved::text("k_jkl"), "7");
  }
}

TEST_F(CloudSaveTest, ADeletedAccountLeavesNothingBehind) {
  // A database file is used so that it can be opened again below to see what was really written.
  const std::string file = Files::writableFolder() + "game.db";
  Store::open(devices::database(file));
  useServer();
  startDevice();
  logIn();
  fillEverything();
  // The one key that must outlive the deletion.
  Store::setText("lang", "en");
  EXPECT_TRUE(upload());
  step();

  int result = 0;
  data().requestDestroyUserData([&](int code) {
    result = code;
    DataManager::destroyAllUserData();
  });
  step();
  EXPECT_EQ(result, 1);
  EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), "100");
  // Until the player has read that all is gone, the game may go on and save.
  fillState();
  saveEverything();
  // Gives delayed writes two seconds to happen, which would bring the deleted values back.
  run(2);
  Store::open(devices::database(file));
  EXPECT_EQ(Store::keys(), std::vector<std::string>{"lang"});

  startDevice();
  logIn();
  // The request succeeds but there is no save, so the server has deleted its copy too.
  EXPECT_EQ(download(), std::pair(true, false));
}

// A frame of a game that earns, climbs and saves; all its values tell the same number.
void playFrame(int frame) {
  // One gold a frame on top of the 100 at the start, so the gold tells the frame just as the floor
  // does. The soul is left to the full save of each seventh frame, and each sixtieth frame counts
  // one second of play time.
  UserInfoMoney::getInstance()->setGold("1", true, false);
  auto& user = *UserInfo::getInstance();
  user.setFloor(normal, frame, true);
  user.setMonsterSoul(1 + frame % 210, frame, false);
  if (frame % 7 == 0) DataManager::getInstance()->saveAllData();
  if (frame % 60 == 0) DataManager::getInstance()->timerUpdate(1);
}

TEST_F(CloudSaveTest, AKilledGameGoesOnWhereItWasASecondAgo) {
  const std::string file = Files::writableFolder() + "game.db";
  int played = 0;
  for (const int frames : {1, 50, 90, 200, 333, 75}) {
    int numbers[2];
    ASSERT_EQ(pipe(numbers), 0);
    // The child plays and reports each finished frame through the pipe; the parent kills it at an
    // arbitrary point and then reads the file it left.
    const pid_t game = fork();
    if (game == 0) {
      Store::open(devices::database(file));
      SingletonRegistry::destroyAll();
      data().loadAllData();
      for (int frame = played + 1;; ++frame) {
        playFrame(frame);
        step();
        // _exit leaves at once, without running the exit handlers that the child has copied from
        // the test process.
        if (write(numbers[1], &frame, sizeof frame) < 0) _exit(1);
      }
    }
    // The parent must give up its own writing end, or reading the rest of the pipe after the kill
    // would wait forever instead of reaching the end.
    close(numbers[1]);
    int last = played;
    while (last < played + frames && read(numbers[0], &last, sizeof last) == sizeof last) continue;
    kill(game, SIGKILL);
    // Once the child is gone no more frames can arrive, so draining the pipe yields the last one
    // it reported.
    waitpid(game, nullptr, 0);
    while (read(numbers[0], &last, sizeof last) == sizeof last) continue;
    close(numbers[0]);

    Store::open(devices::database(file));
    SingletonRegistry::destroyAll();
    data().loadAllData();
    // If the first round is killed before anything was stored, it counts as frame 0, whatever
    // floor a new game starts on.
    const int saved = played == 0 && !Store::has("k_de") ? 0 : UserInfo::getInstance()->getFloor(normal);
    // With 100 as the last reported frame, 39 to 101 is accepted. The upper end is one more
    // because a frame can be stored before it is reported.
    EXPECT_GE(saved, last - 61);
    EXPECT_LE(saved, last + 1);
    // Gold and floor have to come from the same moment: a floor of 120 goes with 220 gold.
    EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), std::to_string(100 + saved));
    // The last full save.
    const int souls = saved - saved % 7;
    // For 215 saved frames the last full save was at 210, which wrote 210 to soul 1 + 210 % 210 =
    // 1. Before frame 7 there is nothing to check.
    EXPECT_TRUE(souls == 0 || UserInfo::getInstance()->getMonsterSoul(1 + souls % 210) == souls);
    EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::PLAY_TIME), saved / 60);
    played = saved;
  }
  // The rounds ask for 749 frames in all and may lose 61 each, so at least 383 remain if the game
  // really goes on from where it was.
  EXPECT_GT(played, 300);
}

}  // namespace
