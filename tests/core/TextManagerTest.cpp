/*
 * Checks which text a player gets to see for a language, a place and a floor. Tables are set
 * first, then textInit(), dialogTextInit() or talkInit() reads them, and lookups by key or random
 * draws follow. After a change of language the texts are read again. The language itself comes
 * from the store or, at a first start, from the device, so tests of it destroy the manager to
 * begin afresh.
 */
#include "game/core/TextManager.h"

#include <gmock/gmock.h>

#include <set>

#include "engine/platform/Device.h"
#include "engine/store/Store.h"
#include "game/player/UserInfo.h"
#include "tests/support/GameTest.h"

namespace {

class TextManagerTest : public GameTest {
 protected:
  TextManager* texts() { return TextManager::getInstance(); }

  // What comes up in many draws.
  template <class Draw>
  std::set<std::string> drawn(const Draw& draw) {
    std::set<std::string> results;
    for (int i = 0; i < 100; ++i) results.insert(draw());
    return results;
  }
};

TEST_F(TextManagerTest, TextsOfTheLanguageWithEnglishInTheirPlace) {
  texts()->setLang("ko");
  // An empty Korean text counts as missing and gives way to English. The JSON holds a backslash
  // and an n as two characters, which become a real line break.
  setTable(E_TABLE::LANGUAGE_TEXT, R"([{"key":"floor","text_en":"Floor %d","text_ko":"%d층"},
                                       {"key":"hello","text_en":"Hello\\nyou","text_ko":""},
                                       {"key":"empty"},{"text_en":"keyless"}])");
  // Dialogs have keys of their own: "hello" exists in both tables without a clash.
  setTable(E_TABLE::LANGUAGE_DIALOG, R"([{"key":"hello","text_en":"Who is %s?"}])");
  texts()->textInit();
  texts()->dialogTextInit();
  EXPECT_EQ(texts()->textFormat("floor", 12), "12층");
  EXPECT_EQ(texts()->text("hello"), "Hello\nyou");
  for (const char* key : {"empty", "unknown", ""}) EXPECT_EQ(texts()->textFormat(key, 1), "") << key;
  EXPECT_EQ(texts()->dialogTextFormat("hello", "Kim"), "Who is Kim?");

  texts()->setLang("fr");
  texts()->textInit();
  EXPECT_EQ(texts()->text("floor"), "Floor %d");
}

TEST_F(TextManagerTest, TheLanguageIsTheDevicesAtTheFirstStart) {
  setTable(E_TABLE::LANGUAGE_LIST, R"([{"lang":"en"},{"lang":"jp"},{"lang":"zh_tw"}])");
  const std::pair<DeviceLanguage, const char*> cases[] = {
      {DeviceLanguage::japanese, "jp"}, {DeviceLanguage::other, "en"}, {DeviceLanguage::english, "en"}};
  for (const auto& [language, code] : cases) {
    // The language is settled by a fresh manager with nothing stored, so both have to go before
    // each case.
    TextManager::destroyInstance();
    Store::remove("lang");
    Device::setLanguage(language);
    EXPECT_EQ(texts()->getLang(), code);
    EXPECT_EQ(Store::text("lang"), code);
  }
  TextManager::destroyInstance();
  // The device still speaks English from the last case, so a stored language outranks it.
  Store::setText("lang", "zh_tw");
  EXPECT_EQ(texts()->getLang(), "zh_tw");
}

TEST_F(TextManagerTest, ALanguageWithoutTextsIsEnglish) {
  setTable(E_TABLE::LANGUAGE_LIST, R"([{"lang":"en"}])");
  Device::setLanguage(DeviceLanguage::german);
  EXPECT_EQ(texts()->getLang(), "en");

  // A later release speaks it.
  TextManager::destroyInstance();
  setTable(E_TABLE::LANGUAGE_LIST, R"([{"lang":"en"},{"lang":"de"}])");
  // The device is English by now, yet "de" is expected: the German met at the first start has to
  // be remembered, although "en" was in use for want of texts.
  Device::setLanguage(DeviceLanguage::english);
  EXPECT_EQ(texts()->getLang(), "de");
}

TEST_F(TextManagerTest, FilesOfAnotherLanguageStandIn) {
  texts()->setLang("fr");
  // The order is the own language, then Korean, then Japanese. The Japanese name is returned even
  // if no such file exists, and files added later are noticed at the next call.
  EXPECT_EQ(texts()->getLangFileName("title_%s.png"), "title_jp.png");
  addFile("title_ko.png", "");
  EXPECT_EQ(texts()->getLangFileName("title_%s.png"), "title_ko.png");
  addFile("title_fr.png", "");
  EXPECT_EQ(texts()->getLangFileName("title_%s.png"), "title_fr.png");
}

TEST_F(TextManagerTest, TalkComesFromAllLinesOfTheLanguage) {
  EXPECT_EQ(texts()->talk(), "");
  // Lines of another language, or of none, are left out.
  setTable(
      E_TABLE::LANGUAGE_TALK,
      R"([{"lang":"en","text":"a\\nb"},{"lang":"ko","text":"x"},{"text":"y"},{"lang":"en","text":"c"}])");
  texts()->talkInit();
  EXPECT_THAT(drawn([&] { return texts()->talk(); }), testing::ElementsAre("a\nb", "c"));
}

TEST_F(TextManagerTest, TipsFitThePlaceAndTheFloor) {
  setTable(E_TABLE::LANGUAGE_TEXT,
           R"([{"key":"a","text_en":"A"},{"key":"b","text_en":"B"},{"key":"c","text_en":"C"},
                                       {"key":"d","text_en":"D"},{"key":"e","text_en":"E"}])");
  // The params are JSON inside a JSON string, hence the escaped quotes. The fresh player's floor
  // fits "max" 1 but not "min" 2, and a floor condition without params fits nowhere.
  setTable(E_TABLE::LANGUAGE_TALK_TIP, R"([
      {"type_area":"NORMAL","type_condition":"NONE","text_key":"a"},
      {"type_area":"NORMAL","type_condition":"FLOOR","params":"{\"max\":1}","text_key":"b"},
      {"type_area":"NORMAL","type_condition":"FLOOR","params":"{\"min\":2,\"max\":9}","text_key":"c"},
      {"type_area":"NORMAL","type_condition":"FLOOR","params":"","text_key":"d"},
      {"type_area":"DEVIL","type_condition":"NONE","text_key":"e"}])");
  texts()->textInit();
  const auto tips = [&](E_PLACE place) {
    UserInfo::getInstance()->setCurrentPlace(place);
    return drawn([&] { return texts()->talkTip(); });
  };
  EXPECT_THAT(tips(E_PLACE::NORMAL), testing::ElementsAre("A", "B"));
  EXPECT_THAT(tips(E_PLACE::DEVIL), testing::ElementsAre("E"));
  EXPECT_THAT(tips(E_PLACE::PRISON), testing::ElementsAre(""));
}

TEST_F(TextManagerTest, BadWordsAreFoundInsideOthers) {
  // The empty entry has to be ignored, as an empty word is contained in any text.
  setTable(E_TABLE::LANGUAGE_BADWORD, R"([{"text":"troll"},{"text":""}])");
  EXPECT_TRUE(texts()->isBadWord("controller"));
  EXPECT_FALSE(texts()->isBadWord("Troll"));
  EXPECT_FALSE(texts()->isBadWord(""));
}

}  // namespace
