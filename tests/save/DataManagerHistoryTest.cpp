/*
 * Checks the statistics of the history: how they read for a new player, which of them follow the
 * player's state, how they are labelled, and how they travel in a cloud save. The values are set
 * and read through static methods of DataManager as texts, which lets them hold names, dates and
 * numbers beyond 64 bits. The cloud form is one enciphered list separated by commas, in which a
 * value is known only by its position. The last test drives timerUpdate to count play time and
 * watches for the reported events.
 */
#include "engine/store/Store.h"
#include "game/core/TovAes256.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"

namespace {

using enum E_HISTORY_DATA;

class DataManagerHistoryTest : public GameTest {
 protected:
  DataManagerHistoryTest() { useGamePackage(); }

  static std::string history(E_HISTORY_DATA value) { return DataManager::getHistoryData(value); }

  // Bound once for each test, so a test in this class must not destroy the singletons while it
  // still uses this.
  UserInfo& user = *UserInfo::getInstance();
};

TEST_F(DataManagerHistoryTest, ANewPlayer) {
  // Not all statistics start as a number: the day is a dash, worn equipment shows its name, and an
  // artifact of which none is owned shows an empty text.
  const std::pair<E_HISTORY_DATA, const char*> texts[] = {{ATTACK, "0"},
                                                          {START_DAY, "-"},
                                                          {PLAY_TIME, "0"},
                                                          {HIGH_WEAPON, "1"},
                                                          {REVIVAL, "1"},
                                                          {HIGH_FLOOR, "1"},
                                                          {DEVIL_PET_1, "0"},
                                                          {DEVIL_WEAPON, "Ash Stick"},
                                                          {DEVIL_CAPE, "Ash Shawl"},
                                                          {DEVIL_ARTIFACT_CRITICAL, ""},
                                                          {PRISON_HELL_KILL, "0"}};
  for (const auto& [value, text] : texts) EXPECT_EQ(history(value), text) << static_cast<int>(value);
}

TEST_F(DataManagerHistoryTest, WhatIsWorkedOutFollowsThePlayer) {
  user.setEquipHigh(E_PLACE::NORMAL, 31);
  user.setRevival(E_PLACE::NORMAL, 4);
  user.setRevival(E_PLACE::DEVIL, 5);
  user.setPetLevel(E_PLACE::DEVIL, 12, 7, false);
  user.setEquipDevil(1, 17, false);
  // What is set for them has no effect.
  DataManager::setHistoryData(REVIVAL, 99);
  const std::pair<E_HISTORY_DATA, const char*> texts[] = {{HIGH_WEAPON, "31"},
                                                          {REVIVAL, "4"},
                                                          {DEVIL_REVIVAL, "5"},
                                                          {DEVIL_PET_4, "7"},
                                                          {DEVIL_HEAD, "Halo of the Last Day"}};
  for (const auto& [value, text] : texts) EXPECT_EQ(history(value), text) << static_cast<int>(value);
  // This statistic reads as a name, and a text that isn't a number counts as 0.
  EXPECT_EQ(DataManager::getHistoryDataInt(DEVIL_HEAD), 0);

  // The last owned one in the order of the file.
  for (const int artifact : {1, 52, 5}) user.setArtifactDevil(artifact, true, false);
  EXPECT_EQ(history(DEVIL_ARTIFACT_ATTACK), "Carved Slate of Fangs");
}

TEST_F(DataManagerHistoryTest, LabelsNameWhatIsShown) {
  EXPECT_EQ(DataManager::getHistoryKey(TOTAL_GEM), "Gems collected");
  // The label doesn't tell the two places apart.
  EXPECT_EQ(DataManager::getHistoryKey(DEVIL_REVIVAL), DataManager::getHistoryKey(REVIVAL));
  // Statistics without a label give an empty text.
  for (const E_HISTORY_DATA value : {SHOP_ADS_COUNT, static_cast<E_HISTORY_DATA>(31), PRISON_HELL_KILL})
    EXPECT_EQ(DataManager::getHistoryKey(value), "");
}

TEST_F(DataManagerHistoryTest, TheCloudSaveCarriesAllButTheHellPrison) {
  DataManager::setHistoryData(QUEST, 5);
  // The comma separates the values of the list, so it is dropped from the date, which comes back
  // as "Jan 5 2023".
  DataManager::setHistoryData(START_DAY, "Jan 5, 2023");
  // With 21 digits it doesn't fit 64 bits, so it only survives if it is carried as text
  // throughout.
  DataManager::setHistoryData(TOTAL_KEY, "123456789012345678901");
  DataManager::setHistoryData(PRISON_HELL_KILL, 8);
  const std::string saved = DataManager::getHistorySaveToServerData();
  const std::string texts = TovAes256::Decrypt(saved);
  // QUEST is the third value of the list. The order is part of the format: moving a value would
  // make older saves load into the wrong statistics.
  EXPECT_TRUE(texts.starts_with("0,0,5,0,")) << texts;
  // One comma after each of the 49 values, the last one included.
  EXPECT_EQ(std::count(texts.begin(), texts.end(), ','), 49);

  // With the store emptied, what reads correctly afterwards comes from the list. The 8 of the hell
  // prison is lost here, as the list doesn't carry it.
  for (const std::string& key : Store::keys()) Store::remove(key);
  DataManager::setHistorySaveFromServerData(saved);
  EXPECT_EQ(history(QUEST), "5");
  EXPECT_EQ(history(START_DAY), "Jan 5 2023");
  EXPECT_EQ(history(TOTAL_KEY), "123456789012345678901");
  EXPECT_EQ(history(PRISON_HELL_KILL), "0");
}

TEST_F(DataManagerHistoryTest, AShortCloudSaveLeavesTheRest) {
  DataManager::setHistoryData(MOVE, 44);
  // An empty entry isn't skipped: QUEST becomes an empty text, and REWARD still gets the fourth
  // value, 4.
  DataManager::setHistorySaveFromServerData(TovAes256::Encrypt("1,2,,4,5"));
  const std::pair<E_HISTORY_DATA, const char*> texts[] = {
      {ATTACK, "1"}, {CRITICAL, "2"}, {QUEST, ""}, {REWARD, "4"}, {MOVE, "44"}};
  for (const auto& [value, text] : texts) EXPECT_EQ(history(value), text) << static_cast<int>(value);
  // Neither an empty text nor one that can't be deciphered may wipe the values loaded before.
  DataManager::setHistorySaveFromServerData("");
  DataManager::setHistorySaveFromServerData("no cipher");
  EXPECT_EQ(history(ATTACK), "1");
}

TEST_F(DataManagerHistoryTest, PlayTimeCountsWholeSecondsAndReportsItsMilestones) {
  // Set first, because the last check expects this time in the store.
  setTime(1700000000);
  struct Case {
    int before;
    float seconds;
    const char* total;
    const char* event = "";
  };
  // The cases build on each other, so their order matters. From 100, both 1.02 and 0.98 seconds
  // lead to 101, and 2.9 seconds after 3598 lead to 3600. An event goes out when the total lands
  // on 300 or 3600; the step from 299 to 301 passes by without one, and 360 and 3900 aren't
  // milestones.
  for (const auto& [before, seconds, total, event] : {
           Case{100, 1.02f, "101"},
           {100, 0.98f, "101"},
           {299, 2.5f, "301"},
           {299, 1, "300", "m_tamrin_life_5"},
           {299, 1, "300"},  // once a device
           {359, 1, "360"},
           {3598, 2.9f, "3600", "m_tamrin_life_60"},
           {3899, 1, "3900"},
       }) {
    const int reports = java.count("LogEvent");
    DataManager::setHistoryData(PLAY_TIME, before);
    DataManager::getInstance()->timerUpdate(seconds);
    EXPECT_EQ(history(PLAY_TIME), total);
    // Comparing the counts shows whether this case reported anything; the last event alone could
    // be left over from an earlier case.
    const bool isReported = java.count("LogEvent") > reports;
    EXPECT_EQ(isReported ? java.last("LogEvent").at(0).toText() : "", event) << total;
  }
  EXPECT_EQ(Saved::text("k_off_n"), "1700000000");
}

}  // namespace
