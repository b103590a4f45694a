/*
 * Follows tables from the shipped package into the download folder, through decryption to their
 * readers, and on to their replacement by downloads. The fixture plays the server: request() asks
 * for the list, answerList() answers it, and each table's content is then answered by hand.
 * Results gather in `done` and `progress`. An answer has to be followed by step() before its
 * effects are checked. Contents are encrypted on the way in, just as the manager expects to find
 * them on disk.
 */
#include "game/core/tables/TableManager.h"

#include "engine/files/Files.h"
#include "engine/store/Store.h"
#include "game/core/JsonText.h"
#include "game/core/TovAes256.h"
#include "tests/support/GameTest.h"

namespace {

const std::string folder = "Download/Data/";
const std::string events = "info_event_date";
const std::string items = "info_items";

std::string live(const std::string& table) {
  return folder + TableManager::getTableFileName(table);
}

std::string backup(const std::string& table) {
  return folder + TableManager::getTableFileNameTemp(table);
}

// How a table stands in the server's list.
JsonText listed(const std::string& name, const std::string& content) {
  // The size is that of the encrypted bytes, since a download whose length differs from it counts
  // as failed.
  return JsonText::object({{"tablename", name}, {"url", "http://files/" + name}, {"size", content.size()}});
}

class TableManagerTest : public GameTest {
 protected:
  TableManagerTest() { java.answers["GetGameVersion"] = "1.2.3"; }

  TableManager* tables() { return TableManager::getInstance(); }

  // Some numbers in the range, such as 8, belong to no table and have an empty name, so they are
  // skipped.
  void shipAllTables(const std::string& rows) {
    for (int number = 1; number <= 92; ++number) {
      const std::string name = TableManager::getTableName(static_cast<E_TABLE>(number));
      if (!name.empty()) addFile("DataServer/" + name + ".dat", TovAes256::Encrypt(rows));
    }
  }

  // Clears `done` so that a test can ask repeatedly and see the latest outcome alone. `progress`
  // is not cleared and grows over the requests of one test.
  void request() {
    done.clear();
    tables()->requestInfo([this](bool succeeded) { done.push_back(succeeded); },
                          [this](int total, int finished, int percent) {
                            progress.push_back({total, finished, percent});
                          });
  }
  void answerList(const JsonText& list, int version = 900) {
    http.answer(JsonText::object({{"_version", version}, {"_tables", list}}).text());
    step();
  }

  std::vector<bool> done;
  std::vector<std::vector<int>> progress;
};

TEST_F(TableManagerTest, NamesAndFilesOfTables) {
  EXPECT_EQ(TableManager::getTableName(E_TABLE::NEW_RAID_WEAPON_SPIRIT_BUFF),
            "info_new_raid_weapon_spirit_buff");
  EXPECT_EQ(TableManager::getTableName(static_cast<E_TABLE>(8)), "");
  EXPECT_EQ(tables()->getTableData(static_cast<E_TABLE>(8)), "");
  for (int number = 1; number <= 92; ++number) {
    const std::string name = TableManager::getTableName(static_cast<E_TABLE>(number));
    const std::string file = TableManager::getTableFileName(name);
    EXPECT_EQ(file.find('/'), std::string::npos);
    EXPECT_EQ(file.empty(), name.empty());
  }
}

TEST_F(TableManagerTest, ShippedTablesAreInstalledOnceAndAgainAfterAnUpdate) {
  shipAllTables(R"([{"a":1}])");
  tables()->setLoad();
  EXPECT_EQ(tables()->getTableData(E_TABLE::ITEMS), R"([{"a":1}])");
  // 863 is the version expected when the tables come from the package. The tests below rely on it
  // as the starting point.
  EXPECT_EQ(tables()->getVersion(), 863);

  // The package changes here but nothing announces it, so the installed rows and the version 900
  // have to stay.
  tables()->setVersion(900);
  shipAllTables(R"([{"a":2}])");
  tables()->setLoad();
  EXPECT_EQ(tables()->getTableData(E_TABLE::ITEMS), R"([{"a":1}])");
  EXPECT_EQ(tables()->getVersion(), 900);

  // Marking the version as new makes setLoad() install the package again. The stored live version
  // has to go with it, because 900 described the tables just replaced.
  tables()->setVersionNew(true);
  tables()->setLoad();
  EXPECT_EQ(tables()->getTableData(E_TABLE::ITEMS), R"([{"a":2}])");
  EXPECT_FALSE(Store::has("table_version_live"));

  // An update under the same version of the game, with tables of another content.
  tables()->setVersion(900);
  shipAllTables(R"([{"a":3}])");
  // The changed list of versions is what announces the new content this time, as setVersionNew()
  // is not called.
  addFile("DataServer/versions.json", R"([{"name":"info_items","version":"3"}])");
  tables()->setLoad();
  EXPECT_EQ(tables()->getTableData(E_TABLE::ITEMS), R"([{"a":3}])");
  EXPECT_FALSE(Store::has("table_version_live"));

  // What the server has replaced since then stays.
  Files::write(live(items), TovAes256::Encrypt(R"([{"a":4}])"));
  tables()->setLoad();
  EXPECT_EQ(tables()->getTableData(E_TABLE::ITEMS), R"([{"a":4}])");
}

TEST_F(TableManagerTest, DamagedOrMissingTablesAreAskedForAnew) {
  shipAllTables("[]");
  tables()->setLoad();
  // This is no valid cipher. Version 0 shows that the damage was noticed, and as the version is
  // part of the list's address, the next request no longer claims 863.
  Files::write(live(items), "half");
  tables()->setLoad();
  EXPECT_EQ(tables()->getVersion(), 0);

  tables()->setVersion(900);
  // With the live file and the shipped one both gone, the version 900 set before must not survive
  // loading.
  Files::removeFile(live(items));
  Files::removeFile(Files::packageFolder() + "DataServer/" + items + ".dat");
  tables()->setLoad();
  EXPECT_EQ(tables()->getVersion(), 0);
}

TEST_F(TableManagerTest, RowsForNewerVersionsOfTheGameAreLeftOut) {
  // Versions have to be compared number by number: as text, "1.2.10" would sort before "1.2.3" and
  // row 2 would wrongly stay. A row without a version fits any game.
  setTable(E_TABLE::ITEMS, R"([{"idx":1,"version":"1.2.3"},{"idx":2,"version":"1.2.10"},{"idx":3}])");
  const auto rows = tables()->getRows(E_TABLE::ITEMS);
  ASSERT_TRUE(rows);
  ASSERT_EQ(rows->size(), 2u);
  EXPECT_EQ((*rows)[1]["idx"].toInt(), 3);
  // Passing true turns the filter off, so row 2 is back. A table that was never set gives no rows
  // object at all, which differs from an empty one.
  EXPECT_EQ(tables()->getRows(E_TABLE::ITEMS, true)->size(), 3u);
  EXPECT_FALSE(tables()->getRows(E_TABLE::BADGE));
}

TEST_F(TableManagerTest, ChangedTablesAreDownloadedOneAfterTheOther) {
  const std::string first = TovAes256::Encrypt(R"([{"a":1}])");
  const std::string second = TovAes256::Encrypt(R"([{"b":2}])");
  request();
  EXPECT_NE(http.last().url.find("/table/v1/list/863?"), std::string::npos);
  answerList(JsonText::list({listed(items, first), listed("info_of_later", second)}));
  // Two tables are listed but one download is open: the second starts after the first has been
  // answered.
  EXPECT_EQ(http.open(), 1u);
  // Requests are counted from 0, the list being 0 and the tables 1 and 2. One byte of 3 gives 33
  // percent, and an unknown total of 0 has to give 0 instead of a division by zero.
  http.progress(1, 1, 3);
  http.progress(1, 1, 0);
  http.answer(first);
  step();
  http.progress(2, 3, 3);
  http.answer(second);
  step();
  EXPECT_EQ(done, std::vector<bool>{true});
  EXPECT_EQ(progress, (std::vector<std::vector<int>>{{2, 0, 33}, {2, 0, 0}, {2, 1, 100}}));
  EXPECT_EQ(tables()->getTableData(E_TABLE::ITEMS), R"([{"a":1}])");
  EXPECT_EQ(Files::read(live("info_of_later")), second);
  // A finished download leaves a second copy under the temporary name, of the same size as the
  // live file.
  EXPECT_EQ(Files::size(backup(items)), Files::size(live(items)));
  EXPECT_EQ(tables()->getVersion(), 900);
}

TEST_F(TableManagerTest, NothingNewKeepsTheVersion) {
  request();
  // The reply names version 900, but without tables to fetch the old version is kept.
  answerList(JsonText::list());
  EXPECT_EQ(done, std::vector<bool>{true});
  EXPECT_EQ(tables()->getVersion(), 863);
}

TEST_F(TableManagerTest, AFailureEndsTheDownloadsAndCostsNoTable) {
  const std::string good = TovAes256::Encrypt(R"([{"a":1}])");
  // Decrypts well and has the announced size, but is no complete JSON, so it must be rejected by
  // its content.
  const std::string broken = TovAes256::Encrypt("[{");
  const JsonText nameless = JsonText::object({{"url", "http://files/x"}, {"size", 1}});
  const JsonText homeless = JsonText::object({{"tablename", items}, {"size", 1}});
  const JsonText tooLong =
      JsonText::object({{"tablename", items}, {"url", "http://files/x"}, {"size", good.size() + 1}});
  // An empty content stands for a failed connection. Entries without a name or address may fail
  // before a download opens, which is why the loop looks at http.open() first.
  const std::pair<JsonText, std::string> cases[] = {{nameless, ""},
                                                    {homeless, ""},
                                                    {tooLong, good},
                                                    {listed(items, broken), broken},
                                                    {listed(items, good), ""}};

  setTable(E_TABLE::ITEMS, R"([{"old":1}])");
  for (const auto& [entry, content] : cases) {
    request();
    // The second entry is sound. Were it still fetched after the first one failed, http.open()
    // would not be 0 below.
    answerList(JsonText::list({entry, listed(events, good)}));
    if (http.open() > 0) {
      if (content.empty()) {
        http.fail();
      } else {
        http.answer(content);
      }
      step();
    }
    EXPECT_EQ(done, std::vector<bool>{false}) << entry.text();
    EXPECT_EQ(http.open(), 0u);
    EXPECT_EQ(tables()->getTableData(E_TABLE::ITEMS), R"([{"old":1}])") << entry.text();
    EXPECT_EQ(tables()->getVersion(), 863);
  }
  request();
  http.answer("{}", 500);
  step();
  EXPECT_EQ(done, std::vector<bool>{false});
}

TEST_F(TableManagerTest, ALanguageIsDownloadedWithoutANewVersion) {
  const std::string texts = TovAes256::Encrypt("[]");
  bool succeeded = false;
  tables()->requestLanguage(
      "fr", [&](bool result) { succeeded = result; }, nullptr);
  EXPECT_NE(http.last().url.find("/table/v0/language/fr?"), std::string::npos);
  // A language is answered with a single entry, not with a list and a version, so 863 stays.
  http.answer(listed("info_language_text", texts).text());
  step();
  http.answer(texts);
  step();
  EXPECT_TRUE(succeeded);
  EXPECT_EQ(tables()->getTableData(E_TABLE::LANGUAGE_TEXT), "[]");
  EXPECT_EQ(tables()->getVersion(), 863);
}

TEST_F(TableManagerTest, ANewRequestTakesTheDownloadsOver) {
  const std::string content = TovAes256::Encrypt("[]");
  request();
  answerList(JsonText::list({listed(items, content), listed(events, content)}));
  request();
  // Request 0 was the first list, 1 the download of items, 2 is the new list and 3 the download it
  // leads to.
  http.answer(
      2,
      JsonText::object({{"_version", 901}, {"_tables", JsonText::list({listed(events, content)})}}).text());
  step();
  EXPECT_EQ(http.last().url, "http://files/" + events);
  http.answer(3, content);
  step();
  step();
  // A single entry means that the replaced request does not report, not even a failure.
  EXPECT_EQ(done, std::vector<bool>{true});
  EXPECT_EQ(tables()->getVersion(), 901);
  EXPECT_EQ(http.open(), 0u);
}

TEST_F(TableManagerTest, TheManagerMayGoWhileItReports) {
  expectNoLeaks();
  request();
  // The callback destroys the manager that is calling it, so the manager must not touch its own
  // members after reporting. The missing progress callback has to be tolerated too.
  tables()->requestInfo([](bool) { TableManager::destroyInstance(); }, nullptr);
  const std::string content = TovAes256::Encrypt("[]");
  answerList(JsonText::list({listed(items, content)}));
  http.answer(2, content);
  step();
  EXPECT_FALSE(TableManager::hasInstance());
}

}  // namespace
