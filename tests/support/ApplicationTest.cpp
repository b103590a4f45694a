/*
 * Launches and quits the whole game inside one test process, and plays it by pressing what is on
 * the screen. A launch first quits what ran before, then points the files at the device's folder,
 * opens the store there and starts the application. The waiting helpers step the engine until a
 * condition holds, so they measure game time, not real time. Root address, guest flag and server
 * belong together: changeGames() exchanges all three after quitting, and the next launch reads the
 * flag.
 */
#include "tests/support/ApplicationTest.h"

#include "engine/app/Jobs.h"
#include "engine/app/Timers.h"
#include "engine/base/Clock.h"
#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"
#include "engine/files/Files.h"
#include "engine/store/Store.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/GameApplication.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/DesktopActivity.h"
#include "game/shell/platform/GuestStore.h"
#include "game/stage/idle/PopupOffline.h"
#include "game/story/PopupStory.h"
#include "game/ui/MenuCatcher.h"
#include "game/ui/Ui.h"
#include "server/Server.h"

namespace {

// The game takes no two presses within a tenth of a second.
constexpr float moment = 0.25f;

}  // namespace

ApplicationTest::ApplicationTest() : _devices(Files::writableFolder()) {
  DesktopActivity::provide();
  useGamePackage();
  useServer();
  // Wraps whatever answers by now, so this has to follow useServer(). The root address is read at
  // each request and thus follows changeGames(). The map is sorted, so where two forced paths fit,
  // the shorter one wins: "/a" comes before "/ab".
  http.always = [this, server = http.always](const HttpDevice::Request& request) {
    for (const auto& [path, body] : forcedAnswers) {
      if (!request.url.starts_with(TovHttpNew::_strRootUrl + path)) continue;
      HttpDevice::Reply reply;
      reply.succeeded = body != unreachable;
      reply.status = reply.succeeded ? 200 : 0;
      reply.body = body;
      return reply;
    }
    return server(request);
  };
}

ApplicationTest::~ApplicationTest() {
  GameApplication::end();
}

// --- The program --------------------------------------------------------------------------------

void ApplicationTest::launch(const std::string& device) {
  // Before the folders change, so that the old program goes to the background with its own
  // device's saves.
  quit();
  const std::string saves = _devices + device;
  Files::makeFolder(saves);
  Files::setFolders(Files::packageFolder(), saves);
  std::unique_ptr<StoreDevice> store = devices::database(saves + "/game.db");
  if (TovHttpNew::_isGuest) store = std::make_unique<GuestStore>(std::move(store), TovHttpNew::_strRootUrl);
  Store::open(std::move(store));
  GameApplication::start();
  _isRunning = Application::current()->onLaunch();
  step();
}

void ApplicationTest::quit() {
  // The flag is cleared as it is read: the launch that follows a stayAway() quits again, but sends
  // nothing to the background twice.
  if (std::exchange(_isRunning, false)) Application::current()->onBackground();
  GameApplication::end();
  Jobs::cancelAll();
  Scenes::end();
  Timers::stopEverything();
  TovHttpNew::_vecRequest.clear();
  // The engine itself keeps running, so what it still had to deliver goes now.
  Engine::forgetEnd();
  Engine::resume();
  Engine::startLoop();
  step();
  SingletonRegistry::destroyAll(true);
  // Closed last, so the store is still open during all the steps above.
  Store::close();
}

void ApplicationTest::stayAway(int64_t seconds) {
  quit();
  // The clock is read after quitting, whose frame moves it too. From 1700049600, an hour away
  // leads to 1700053200.
  setTime(Clock::seconds() + seconds);
}

void ApplicationTest::changeGames() {
  quit();
  // Made at the first change only. Later changes swap the same two servers, so each keeps its
  // players.
  if (!_otherServer) _otherServer = std::make_unique<Server>();
  _otherServer = changeServer(std::move(_otherServer));
  std::swap(TovHttpNew::_strRootUrl, _otherAddress);
  TovHttpNew::_isGuest = !TovHttpNew::_isGuest;
}

// --- From the splash to the fight ---------------------------------------------------------------

void ApplicationTest::passStoryAndAgreement() {
  waitUntil([this] { return find("STORY_NEXT") || find("ACCEPT"); }, "the first story");
  // The button is looked up again after each page. The limit of 20 keeps a story that never ends
  // from hanging the test.
  for (int pages = 0; find("STORY_NEXT") && pages < 20; ++pages) tap("STORY_NEXT");
  tap("ACCEPT");
}

void ApplicationTest::enterFight() {
  if (!waitUntil([] { return isInFight() || UtilsScene::findChild<PopupOffline>(); }, "the fight")) return;
  if (!isInFight()) {
    run(moment);
    tap("CONFIRM");
    waitUntil(isInFight, "the fight after the offline reward");
  }
  run(moment);
  // What greets him comes one after the other and is left for later, also the menu of deals.
  constexpr int mostGreetings = 10;
  // An open story doesn't count as a greeting, so it isn't closed here, unless the menu lies there
  // as well.
  const auto isGreeted = [this] {
    return (BaseGameScene::isPopupShow() && !UtilsScene::findChild<PopupStory>()) ||
           find(MenuCatcher::nodeName);
  };
  for (int greetings = 0; isGreeted() && greetings < mostGreetings; ++greetings) {
    pressBack();
    run(moment);
  }
}

void ApplicationTest::playFromFirstStart(const std::string& device) {
  launch(device);
  passStoryAndAgreement();
  enterFight();
}

void ApplicationTest::playAgain(const std::string& device) {
  launch(device);
  enterFight();
}

bool ApplicationTest::isInFight() {
  const Scene* scene = Scenes::running();
  return scene && !Scenes::isFading() &&
         (scene->tag() == UtilsScene::STAGE || scene->tag() == UtilsScene::DEVIL);
}

// --- Waiting and pressing -----------------------------------------------------------------------

bool ApplicationTest::waitUntil(const std::function<bool()>& isTrue, const std::string& what, float seconds) {
  constexpr float frame = 1 / 60.0f;
  // The condition is checked before the first frame, so what is already true costs no time. With
  // 15 seconds, about 900 frames pass before the test fails.
  for (float waited = 0; !isTrue(); waited += frame) {
    if (waited > seconds) {
      ADD_FAILURE() << "Waited in vain for " << what;
      return false;
    }
    // Background work is waited for before each frame, so a slow disk or machine doesn't use up
    // the seconds.
    Jobs::wait();
    step(frame);
  }
  return true;
}

bool ApplicationTest::waitForText(const std::string& key) {
  // The texts are read when the title appears.
  const auto hasTexts = [this] { return scene() && scene()->tag() >= UtilsScene::INTRO; };
  // The order matters: the key is looked up only once the texts are there, and anew at each check.
  return waitUntil([&] { return hasTexts() && shows(ui::text(key)); }, key);
}

void ApplicationTest::tap(const std::string& name) {
  press(name);
  run(moment);
}

void ApplicationTest::tapText(const std::string& key) {
  pressText(ui::text(key));
  run(moment);
}
