/*
 * Sets the game's global state back before each test and takes everything down after it. A test
 * adds what it needs: single tables, the game's package, or a server that runs in the same
 * process. useServer hooks that server into http.always, so a request is worked out when it is
 * sent and its reply arrives with the next step. readyToPlay puts all of this together and logs a
 * player in.
 */
#include "tests/support/GameTest.h"

#include <filesystem>
#include <regex>

#include "engine/base/Clock.h"
#include "engine/base/Missing.h"
#include "engine/device/Devices.h"
#include "engine/device/ScreenDevice.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Snapshot.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/Settings.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/SoundManager.h"
#include "game/core/TextManager.h"
#include "game/core/TovEncrypt.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/platform/DesktopActivity.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/TovMenu.h"
#include "game/ui/popups/DelegatePopup.h"
#include "server/Server.h"
#include "tests/support/give/Tables.h"

GameTest::GameTest() {
  // What lives outside the managers would reach from one test into the next.
  TovNode::TovMenu::_activate = 0;
  Settings::load();
  TovEncrypt::setKey(TovEncrypt::localKey);
  TovRemoteConfig::LoadRemoteConfigData("");
  UtilsDate::getInstance()->setTimeServer(0);
  SoundManager::InitSoundConfig();
  // useServer cuts this beginning off each URL to get the path that the server knows.
  TovHttpNew::_strRootUrl = "http://localhost";
  TovHttpNew::_isGuest = false;
  if (std::getenv("PICTURES")) _screen = devices::picture({750, 1334});
}

GameTest::~GameTest() {
  // The watcher calls into this object, so it goes before anything is taken apart.
  Missing::watch(nullptr);
  // The screens first: they may still ask their managers for something.
  Engine::stop();
  TovHttpNew::_vecRequest.clear();
  SingletonRegistry::destroyAll(true);
  // Some managers hold pictures, such as those of the skins' strikes.
  Textures::dropUnused();
}

void GameTest::TearDown() {
  picture("");
  EngineTest::TearDown();
}

void GameTest::picture(const std::string& name) {
  if (!_screen || !scene()) return;
  const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
  std::string file = std::string(test->test_suite_name()) + "." + test->name();
  // Names of parameterized tests contain slashes, which would be read as folders:
  // "All/Menu.Opens/3" becomes "All.Menu.Opens.3".
  std::replace(file.begin(), file.end(), '/', '.');
  file += name.empty() ? ".png" : "." + name + ".png";
  Node* ground = ColorLayer::create(Rgb::black);
  // With the lowest order it lies behind everything, and it leaves the scene once the picture is
  // taken.
  scene()->add(ground, std::numeric_limits<int>::min());
  Snapshot::create(scene(), _screen->size())->save(file, nullptr);
  ground->removeFromParent();
  // As seen from the project's folder, wherever the tests run.
  const std::filesystem::path folder = std::filesystem::path(projectFolder()) / std::getenv("PICTURES");
  // An absolute PICTURES, such as /tmp, has replaced the project's folder in the joined path.
  std::filesystem::create_directories(folder);
  std::filesystem::copy(Files::fullPath(file), folder, std::filesystem::copy_options::overwrite_existing);
}

void GameTest::setTable(E_TABLE table, const std::string& rows) {
  EXPECT_TRUE(give::table(table, rows));
}

void GameTest::setSetting(const std::string& name, const std::string& value) {
  // Group 1 is all up to the value's opening quote; the old value follows it. The group is put
  // back as $01, since $1 before the value 5 would read as $15. A name that isn't in the file
  // changes nothing.
  const std::regex present("(\"" + name + "\": \")[^\"]*");
  // The saves come before the package when a file is looked for.
  Files::write(Files::writableFolder() + "settings.json",
               std::regex_replace(Files::read("settings.json"), present, "$01" + value));
  Settings::load();
}

void GameTest::useGamePackage() {
  usePackage(projectFolder() + "build/package");
  Settings::load();
  TableManager::getInstance()->setLoad();
  TextManager::getInstance()->readAll();
  _hasGamePackage = true;
  Missing::watch([this](const std::string& kind, const std::string& name) { noticeMissing(kind, name); });
}

void GameTest::noticeMissing(const std::string& kind, const std::string& name) {
  // insert tells whether the name is new, so each one fails the test at most once, and an allowed
  // one doesn't.
  if (_hasGamePackage && _allowedMissing.insert(name).second)
    ADD_FAILURE() << "There is no " << kind << " " << name;
}

// The order matters: the package brings the tables that the managers read, and the server must be
// there before the login asks it. The login's reply arrives with the first step, the missions'
// replies with the second.
void GameTest::readyToPlay() {
  DesktopActivity::provide();
  useGamePackage();
  useServer();
  TovRemoteConfig::LoadRemoteConfigData("remote_config_data.txt");
  ParameterManager::getInstance()->setLoad();
  ItemsManager::getInstance()->setLoad();
  AdventureManager::getInstance()->setLoadAll();
  AdventureRelicManager::getInstance()->setLoadAll();
  CostumeManager::getInstance()->setLoad();
  NewRaidManager::getInstance()->setLoad();
  PetManager::getInstance()->setLoadAll();
  SpecialMissionManager::getInstance()->setLoadMission();
  TownManager::getInstance()->setLoad();
  GameData::getInstance()->loadArtifactData();
  GameData::getInstance()->loadEquipWeaponData();
  InfiniteArtifactManager::getInstance()->setLoad();
  AchievementManager::getInstance()->setLoadNormal();
  // Their popups would open in the middle of other features' tests. A fresh manager brings them back.
  for (InfoTimingPackage* package : TimingPackageManager::getInstance()->getListInfoTimingPackageAll())
    package->setIsPurchase(true);
  UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
  UtilsDate::getInstance()->setTimeServer(Clock::seconds());
  AccountManager::getInstance()->loginResult(true, "player");
  step();
  // Ends only this method; the calling test goes on.
  ASSERT_GT(AccountManager::getInstance()->getUserIdx(), 0) << "The login has failed";
  for (const E_MISSION_RESET_TYPE type : missionResetTypes)
    ServerMissionManager::getInstance()->requestInfoMission(nullptr, type, true);
  step();
}

Server& GameTest::useServer() {
  _server = std::make_unique<Server>();
  _server->dice().seed(1);
  // Looks up _server at each request, so one that changeServer puts in answers from the next
  // request on.
  http.always = [this](const HttpDevice::Request& request) {
    const std::string target = request.url.substr(TovHttpNew::_strRootUrl.size());
    const Request asked = Request::to(target, request.post ? "POST" : "GET", request.body,
                                      [&](const char* name) { return FakeHttp::headerOf(request, name); });
    const Answer answer = _server->answer(asked);
    // Both go the way of missing things: they fail the test only with the game's package, and a
    // path can be allowed.
    if (answer.status == 404 || answer.status == 500)
      noticeMissing("sound answer of the server to", asked.path);
    HttpDevice::Reply reply;
    // The network has done its part even when the status is an error.
    reply.succeeded = true;
    reply.status = answer.status;
    reply.body = answer.body;
    return reply;
  };
  return *_server;
}

std::unique_ptr<Server> GameTest::changeServer(std::unique_ptr<Server> other) {
  return std::exchange(_server, std::move(other));
}

void GameTest::logIn(const std::string& nickname) {
  AccountManager::getInstance()->loginResult(true, "player");
  // Answers the request that loginResult has just sent, the last in the list. The nickname goes
  // into the JSON as it is, so it mustn't contain quotes.
  http.answer(http.requests.size() - 1, R"({"_useridx":7,"_nick":")" + nickname + "\"}");
  step();
}

void GameTest::closePopup() {
  auto* popup = find<DelegatePopup>(DelegatePopup::popupTag);
  ASSERT_TRUE(popup) << "no popup is open";
  popup->hide();
  step();
}

std::string GameTest::projectFolder() {
  std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe");
  // Climbs from the program's place until a folder holds content/tables, at the latest to the
  // root: /work/game/build/tests leads to /work/game.
  while (folder.has_relative_path() && !std::filesystem::exists(folder / "content/tables"))
    folder = folder.parent_path();
  return folder.string() + "/";
}
