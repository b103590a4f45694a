#include "tests/support/GameTest.h"

#include <filesystem>

#include "engine/device/Devices.h"
#include "engine/device/ScreenDevice.h"
#include "engine/files/Files.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Snapshot.h"
#include "game/core/Settings.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/TextManager.h"
#include "game/core/TovAes256.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/TovMenu.h"
#include "game/ui/popups/DelegatePopup.h"
#include "server/Server.h"

GameTest::GameTest() {
  TovNode::TovMenu::_activate = 0;
  TovHttpNew::_strRootUrl = "http://localhost";
  if (std::getenv("PICTURES")) _screen = devices::picture({750, 1334});
}

GameTest::~GameTest() {
  // The screens first: they may still ask their managers for something.
  Engine::stop();
  TovHttpNew::_vecRequest.clear();
  SingletonRegistry::destroyAll(true);
}

void GameTest::TearDown() {
  if (_screen && scene()) {
    const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
    const std::string name = std::string(test->test_suite_name()) + "." + test->name() + ".png";
    scene()->add(ColorLayer::create(Rgb::black), std::numeric_limits<int>::min());
    Snapshot::create(scene(), _screen->size())->save(name, nullptr);
    std::filesystem::copy(Files::fullPath(name), std::getenv("PICTURES"),
                          std::filesystem::copy_options::overwrite_existing);
  }
  EngineTest::TearDown();
}

void GameTest::setTable(E_TABLE table, const std::string& rows) {
  const std::string file = TableManager::getTableFileName(TableManager::getTableName(table));
  Files::makeFolder("Download/Data");
  EXPECT_TRUE(Files::write("Download/Data/" + file, TovAes256::Encrypt(rows)));
}

void GameTest::useGamePackage() {
  usePackage(projectFolder() + "build/package");
  Settings::load();
  TableManager::getInstance()->setLoad();
  TextManager::getInstance()->textInit();
  TextManager::getInstance()->dialogTextInit();
  TextManager::getInstance()->talkInit();
}

Server& GameTest::useServer() {
  _server = std::make_unique<Server>();
  http.always = [this](const HttpDevice::Request& request) {
    const std::string target = request.url.substr(TovHttpNew::_strRootUrl.size());
    const Answer answer = _server->answer(Request::to(target, request.post ? "POST" : "GET", request.body));
    HttpDevice::Reply reply;
    reply.succeeded = true;
    reply.status = answer.status;
    reply.body = answer.body;
    return reply;
  };
  return *_server;
}

void GameTest::logIn(const std::string& nickname) {
  AccountManager::getInstance()->loginResult(true, "player");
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
  while (folder.has_relative_path() && !std::filesystem::exists(folder / "content/tables"))
    folder = folder.parent_path();
  return folder.string() + "/";
}
