/*
 * Opens the settings popups one by one, presses what they show and checks what comes of it: saved
 * settings, calls to Java, requests to the server and visible texts. Tables and parameters are
 * replaced before a popup opens, since it is built from them. Server answers are given by hand
 * through http, so a test can act between a request and its answer, until useServer() lets the
 * server reply.
 */
#include "engine/base/Clock.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ImageView.h"
#include "game/core/JsonText.h"
#include "game/core/SoundManager.h"
#include "game/core/TextManager.h"
#include "game/core/TovAes256.h"
#include "game/core/tables/ParameterManager.h"
#include "game/player/UserInfoConfig.h"
#include "game/shell/settings/PopupContactUs.h"
#include "game/shell/settings/PopupLanguage.h"
#include "game/shell/settings/PopupSettings.h"
#include "game/shell/settings/PopupSettingsAlarm.h"
#include "game/shell/settings/PopupSupporters.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/GameTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class SettingsPopupsTest : public GameTest {
 protected:
  // Done in the constructor, which googletest runs before SetUp().
  SettingsPopupsTest() { useGamePackage(); }

  template <class Popup>
  void open() {
    showPopup<Popup>();
    run(0.5f);
  }
  void tapText(const std::string& text) {
    pressText(text);
    run(0.5f);
  }
  // Setting the table alone is not enough; the manager has to load it again.
  void setParameters(const std::string& rows) {
    setTable(E_TABLE::PARAMETER, rows);
    ParameterManager::getInstance()->setLoad();
  }
  // The notifications that were taken back since the last call.
  std::vector<int> cancelled() {
    std::vector<int> ids;
    // Empties the whole record, not just the deletions, so java.count() must be asked before this
    // and then sees only later calls.
    for (const Java::Call& call : std::exchange(java.calls, {})) {
      if (call.method == "deleteNotification") ids.push_back(call.arguments[0].toInt());
    }
    return ids;
  }
  static UserInfoConfig& config() { return *UserInfoConfig::getInstance(); }
};

TEST_F(SettingsPopupsTest, ASliderSetsItsOwnVolume) {
  SoundManager::InitSoundConfig();
  open<PopupSettings>();
  const Node* slider = find("t_ui_sound_effect");
  // Drags from the right end to a quarter of the width, which gives 0.25 give or take a pixel's
  // worth. The music must stay at 1.
  drag(slider->toWorld({slider->width(), 10}), slider->toWorld({slider->width() / 4, 10}));
  EXPECT_NEAR(SoundManager::GetSoundEffectVol(), 0.25f, 0.011f);
  EXPECT_EQ(SoundManager::GetSoundBgmVol(), 1);
  // The volume belongs to SoundManager and not to the popup, so it is put back.
  SoundManager::SetSoundEffectVol(1);
}

TEST_F(SettingsPopupsTest, EachSwitchIsSavedAlsoWithoutAHero) {
  open<PopupSettings>();
  // Counts through E_FUNCTION_ACTIVE, so the names below have to stand in the order of its values.
  int function = 0;
  for (const char* name :
       {"t_ui_speech_bubble", "t_ui_battery_auto", "t_ui_damage", "t_ui_menu_skin_attack_effect",
        "t_ui_menu_weapon_attack_effect", "t_ui_offline_reward"}) {
    EXPECT_TRUE(config().isFunction(static_cast<E_FUNCTION_ACTIVE>(function)));
    press(name);
    EXPECT_FALSE(config().isFunction(static_cast<E_FUNCTION_ACTIVE>(function)));
    // Only the first switch asks for confirmation, and only when it is turned off, as the press
    // further down shows.
    if (function++ == 0) tapText("OK");
  }
  // Of all six switches, one takes a notification back.
  EXPECT_THAT(cancelled(), ElementsAre(1000));
  press("t_ui_speech_bubble");
  EXPECT_FALSE(shows("OK"));
  press(Vec2(20, 20));
  EXPECT_FALSE(UtilsScene::findChild<PopupSettings>());
}

TEST_F(SettingsPopupsTest, AnAlarmTouchesOnlyItsOwnNotification) {
  open<PopupSettingsAlarm>();
  press("t_ui_push_noti_prison_jelly");
  // Turning off needs no server, while turning on asks it for the time when the jelly is ready.
  EXPECT_THAT(cancelled(), ElementsAre(1004));
  EXPECT_TRUE(http.requests.empty());

  const std::string soon = JsonText::object({{"jelly", Clock::seconds() + 600}}).text();
  press("t_ui_push_noti_prison_jelly");
  http.answer(soon);
  step();
  EXPECT_EQ(java.count("SendLocalNotifiaction"), 1);
  // The old notification is taken back before or along with setting the new one, so there are
  // never two.
  EXPECT_THAT(cancelled(), ElementsAre(1004));

  // It is off again before the answer has come.
  for (int presses = 0; presses < 3; ++presses) press("t_ui_push_noti_prison_jelly");
  http.answer(soon);
  step();
  EXPECT_EQ(java.count("SendLocalNotifiaction"), 0);
}

TEST_F(SettingsPopupsTest, TheMasterSwitchKeepsTheOthers) {
  open<PopupSettings>();
  tapText("Notifications");
  press("t_ui_push_noti_expedition");
  // Called only to throw away what the expedition's switch has cancelled.
  cancelled();
  press("t_ui_push_noti_all_1");
  EXPECT_THAT(cancelled(), ElementsAre(1003, 1004, 1005, 1006));
  press("t_ui_push_noti_prison_enter");
  // With the master switch off, a press on a single alarm must not change its own saved setting,
  // so that it is back as it was later.
  EXPECT_TRUE(config().isAlarmOriginal(E_ALARM_ACTIVE::PUSH_PRISON_ENTER));
  picture("off");
  press(Vec2(20, 20));
  EXPECT_THAT(find<ImageView>("WIDGET_ICON")->picture(), HasSubstr("icon_push_off"));

  run(0.15f);
  tapText("Notifications");
  press("t_ui_push_noti_all_1");
  EXPECT_EQ(http.requests.size(), 3u);
}

TEST_F(SettingsPopupsTest, AClosedExpeditionHasNoAlarms) {
  // A value of 0 closes the expedition, and both of its alarms go while the others stay.
  setParameters(R"([{"key":"expedition_close","value_integer":0}])");
  open<PopupSettingsAlarm>();
  EXPECT_TRUE(find("t_ui_push_noti_prison_jelly"));
  EXPECT_FALSE(find("t_ui_push_noti_expedition") || find("t_ui_push_noti_expedition_cat"));
}

TEST_F(SettingsPopupsTest, ALanguageCountsOnlyOnceItsTextsHaveCome) {
  // Spanish is left out although its row has the same fields as the English one, so the row alone
  // doesn't decide.
  setTable(E_TABLE::LANGUAGE_LIST, R"([{"lang":"de","beta":1},{"lang":"tr","beta":0,"version":"999.0.0"},
                                       {"lang":"en","beta":0},{"lang":"fr"},{"lang":"es","beta":0}])");
  open<PopupLanguage>();
  EXPECT_FALSE(shows("Türkçe") || shows("Français") || shows("Español"));
  // The second row, below the current language.
  press(find("BETA")->parent());
  run(0.15f);
  // Choosing a row only marks it; the download starts with Apply.
  EXPECT_TRUE(http.requests.empty());

  tapText("Apply");
  EXPECT_THAT(http.last().url, HasSubstr("/table/v0/language/de"));
  http.answer(R"({"tablename":"info_language_text","url":"http://localhost/texts","size":10})");
  step();
  // 4 of 10 bytes make the 40%.
  http.progress(1, 4, 10);
  EXPECT_TRUE(shows("Download - 40%"));
  picture("download");
  // A broken download must release the lock and leave the old language in place, so that Apply can
  // be pressed again.
  http.fail();
  run(0.5f);
  EXPECT_FALSE(PopupLoadingLock::isShow());
  EXPECT_EQ(TextManager::getInstance()->getLang(), "en");
  tapText("OK");

  useServer();
  tapText("Apply");
  EXPECT_EQ(TextManager::getInstance()->getLang(), "de");
}

TEST_F(SettingsPopupsTest, QuestionsComeInThePlayersLanguage) {
  const std::string lists = R"({"de":[{"text":"t_ui_customer_faq_shop","link":"https://help.example/de"}],
                                "other":[{"text":"t_ui_customer_faq_save","link":"https://help.example/all"}]})";
  // The lists are JSON inside a JSON string, so JsonText has to do the quoting.
  setParameters(
      JsonText::list().add(JsonText::object({{"key", "contents_us"}, {"value_string", lists}})).text());
  // German has its own list; French has none and gets "other".
  for (const auto& [language, question] : std::map<std::string, std::string>{
           {"de", "Where is what I bought?"}, {"fr", "How do I keep my progress?"}}) {
    TextManager::getInstance()->setLang(language);
    open<PopupContactUs>();
    EXPECT_TRUE(shows(question)) << language;
    picture(language);
    closePopup();
  }
}

TEST_F(SettingsPopupsTest, TheLetterNamesTheAccount) {
  open<PopupContactUs>();
  EXPECT_FALSE(find("SEND_MAIL")) << "Nobody would read it";
  closePopup();
  setSetting("support_mail", "help@game");
  open<PopupContactUs>();
  press("SEND_MAIL");
  EXPECT_THAT(java.last("SendEmail").at(2).toText(), HasSubstr("Account: You are not logged in."));
  // The popup stays open through the login, so the letter must be written at the press and not
  // when the popup is built.
  logIn();
  run(0.15f);
  press("SEND_MAIL");
  const std::string letter = java.last("SendEmail").at(2).toText();
  EXPECT_THAT(letter, HasSubstr("Account: player\n"));
  // Compares with a second encryption of the same id, which works only while equal input gives
  // equal output.
  EXPECT_THAT(letter, testing::EndsWith(TovAes256::Encrypt("player")));
}

TEST_F(SettingsPopupsTest, SupportersStandInTheirOrder) {
  setTable(E_TABLE::LANGUAGE_TEXT, R"([{"key":"t_ui_supporters_community","text_en":"A"},
    {"key":"t_ui_supporters_community_text","text_en":"Zoe,Al"},{"key":"t_ui_supporters_translation","text_en":"B"},
    {"key":"t_ui_supporters_translation_text"},{"key":"t_ui_supporters_contact"},{"key":"t_ui_supporters_title"}])");
  TextManager::getInstance()->textInit();
  open<PopupSupporters>();
  // The names are split at the comma and keep their order, Zoe before Al. A group without names
  // still shows its heading.
  EXPECT_EQ(text("CREDITS"), "A\n\n   - Zoe\n   - Al\n\n\nB\n\n");
}

}  // namespace
