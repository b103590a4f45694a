/*
 * Checks how the engine deals with what lies outside it: Java methods, the system's language,
 * shared libraries, web pages and films. Where another side has to answer, the tests play its
 * part, with a provided Java method, environment variables or prepared http answers, and then look
 * at what the caller gets. What is missing or fails has to show as a false result, a null pointer
 * or an event, and the caller can go on from there.
 */
#include "engine/platform/Device.h"
#include "engine/platform/Java.h"
#include "engine/platform/Library.h"
#include "engine/platform/Paragraph.h"
#include "engine/platform/VideoPlayer.h"
#include "engine/platform/WebView.h"
#include "tests/support/EngineTest.h"

class PlatformTest : public EngineTest {};

TEST_F(PlatformTest, JavaMethodsAreFoundByClassNameAndSignature) {
  Java::provide("a.B", "add", "(I)I", [](const Java::Arguments& it) { return it.at(0).toInt() + 1; });
  Value result = "untouched";
  EXPECT_FALSE(Java::call("a.B", "add", "(S)I", {1}, &result));
  EXPECT_FALSE(Java::call("a.C", "add", "(I)I", {1}, &result));
  EXPECT_EQ(result.toText(), "untouched");
  EXPECT_TRUE(Java::call("a.B", "add", "(I)I", {1}, &result));
  EXPECT_EQ(result.toInt(), 2);

  java.answers["add"] = 7;
  EXPECT_TRUE(Java::call("a.B", "add", "(I)I", {5}, &result));
  EXPECT_EQ(result.toInt(), 7);
  // Calls that found no method are counted too: two failed and two answered ones make 4. The
  // prepared answer 7 went before the provided method, which would have given 5 + 1.
  EXPECT_EQ(java.count("add"), 4);
  EXPECT_EQ(java.last("add").at(0).toInt(), 5);
}

TEST_F(PlatformTest, TheLanguageIsTheMachines) {
  Device::resetLanguage();
  // This variable and the next go before LANG in the choice of a locale, so either would hide the
  // cases below.
  unsetenv("LC_ALL");
  unsetenv("LC_MESSAGES");
  const std::pair<const char*, DeviceLanguage> cases[] = {{"ko_KR.UTF-8", DeviceLanguage::korean},
                                                          {"pt_BR", DeviceLanguage::portuguese},
                                                          {"de@euro", DeviceLanguage::german},
                                                          {"C.UTF-8", DeviceLanguage::english},
                                                          {"nl_NL", DeviceLanguage::other}};
  for (const auto& [locale, language] : cases) {
    setenv("LANG", locale, 1);
    EXPECT_EQ(Device::language(), language) << locale;
  }
}

TEST_F(PlatformTest, AMissingLibraryIsSilent) {
  EXPECT_EQ(Library("libnone.so").find<int(int)>("abs"), nullptr);
  const Library library("libc.so.6");
  EXPECT_EQ(library.find<int(int)>("abs")(-3), 3);
  EXPECT_EQ(library.find<int(int)>("no such function"), nullptr);
}

TEST_F(PlatformTest, AWebViewFollowsLinksAndGoesBack) {
  WebView* view = WebView::create({300, 400});
  view->setPosition(300, 400);
  scene()->add(view);
  std::vector<std::string> loaded;
  view->onLoaded([&loaded](WebView* view, const std::string& address) {
    loaded.push_back(address + (view->canGoBack() ? " <" : ""));
  });
  const std::string first = R"(<p>First</p><a href="/b">Next</a>)";
  view->load("http://host/pages/a");
  http.answer(first);
  step();
  // The link /b starts at the root of the host, so it does not lead into the folder pages. The
  // failed load is reported to onLoaded as well, and its page offers the address to press for
  // another try.
  pressText("Next");
  http.fail();
  step();
  EXPECT_FALSE(shows("First"));
  pressText("http://host/b");
  http.answer("Second");
  step();
  EXPECT_TRUE(shows("Second"));
  view->goBack();
  view->goBack();
  http.answer(first);
  step();
  EXPECT_EQ(loaded, (std::vector<std::string>{"http://host/pages/a", "http://host/b <", "http://host/b <",
                                              "http://host/pages/a"}));
  EXPECT_TRUE(shows("First"));
}

TEST_F(PlatformTest, APageIsReadAsItsParagraphs) {
  // Title and script are left out, runs of blanks become one, and entities are decoded in the text
  // and in the link. Text outside a paragraph makes one of its own, and the tag cut off at the end
  // is dropped.
  const std::vector<Paragraph> expected = {
      {"News", true}, {"Gold & keys, <many>"}, {"• One"}, {"More", false, "/more?a&b"}, {"Cut off"}};
  EXPECT_EQ(Paragraph::readPage(R"(<!doctype html><head><title>No</title></head><h1 id="x">News</h1>
    <p> Gold &amp; <b>keys</b>,
        &lt;many&gt; </p><script>if (a < b) no()</script><ul><li>One</ul>
    <p><a href="/more?a&amp;b">More</a></p>Cut off<a hr)"),
            expected);
}

TEST_F(PlatformTest, AFilmEndsOnceHoweverOftenItIsStopped) {
  using Event = VideoPlayer::Event;
  addFile("film.mp4", "film");
  VideoPlayer* player = VideoPlayer::create({300, 400});
  scene()->add(player);
  std::vector<Event> events;
  player->onEvent([&events](Ref* sender, Event event) {
    events.push_back(event);
    // Stopping from inside the event must not bring another one: after completed, stopped or error
    // the film is already over.
    if (event != Event::playing) static_cast<VideoPlayer*>(sender)->stop();
  });
  player->setFile("film.mp4");
  player->play();
  run(60);
  player->play();
  player->stop();
  run(60);
  player->setFile("none.mp4");
  player->play();
  run(60);
  EXPECT_EQ(events, (std::vector<Event>{Event::playing, Event::completed, Event::playing, Event::stopped,
                                        Event::error}));
}
