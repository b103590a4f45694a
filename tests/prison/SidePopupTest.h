#pragma once

#include <gmock/gmock.h>

#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "server/prison/Prison.h"
#include "tests/support/StageTest.h"

// A veteran who has just looked into the prison, for the popups around its lobby.
class SidePopupTest : public StageTest {
 protected:
  static constexpr int minute = 60, day = 86400;

  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
    fetchPrison();
  }

  // On the server and on the device.
  void setBalance(E_ITEMS item, int count) {
    onServer([=](Call& call) {
      call.wallet().setBalance(item, count);
      ItemsManager::getInstance()->setItemsCurrency(call.wallet().itemsText());
    });
  }
  int64_t balanceOnServer(E_ITEMS item) {
    int64_t balance = 0;
    onServer([&](Call& call) { balance = call.wallet().balance(item); });
    return balance;
  }
  void fetchPrison() {
    prison()->requestInfo(PrisonManager::DEFAULT);
    step();
  }
  void letPass(int seconds) { setTime(UtilsDate::getTime() + seconds); }

  template <class Popup>
  Popup* open() {
    Popup* opened = Popup::create();
    opened->show();
    run(0.5f);
    return opened;
  }
  // Null when the row has no such button.
  Node* buttonOf(const std::string& row, const std::string& name) const {
    for (const Node* menu : find(row)->children()) {
      if (Node* button = menu->find(name)) return button;
    }
    return nullptr;
  }
  void tapIn(const std::string& row, const std::string& name) { tap(buttonOf(row, name)); }
  // Presses a button whose request gets this answer in place of the server's.
  void tapAnswered(const std::string& button, const std::string& body, int status = 200) {
    const auto usual = std::exchange(http.always, nullptr);
    tap(button);
    http.always = usual;
    http.answer(body, status);
    run(0.2f);
  }
  // What the server answers to a POST that no screen would send.
  Json post(const std::string& path, std::initializer_list<std::pair<const char*, int>> fields) {
    TovHttpNew request = TovHttpNew::ofPlayer(path);
    for (const auto& [name, value] : fields) request.setData(name, value);
    Json answer;
    request.send([&answer](const ServerReply& reply) { answer = reply.json(); });
    run(0.1f);
    return answer;
  }

  static PrisonManager* prison() { return PrisonManager::getInstance(); }
  static UserInfoMoney* money() { return UserInfoMoney::getInstance(); }
};
