#pragma once

#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "server/raid/Raid.h"
#include "tests/support/StageTest.h"

// A player who may enter the raid, with the real tables and the stand-in server.
class RaidRewardsTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran(1000);
    onServer([](Call&) {});
  }

  static NewRaidManager& manager() { return *NewRaidManager::getInstance(); }
  // The game hears of the change at once.
  void onServer(const std::function<void(Call&)>& change) {
    server().with(AccountManager::getInstance()->getUserIdx(), change);
    manager().requestInfo(nullptr, false);
    run(0.05f);
  }
  void setState(const char* member, int value) {
    onServer([=](Call& call) { raid::stateOf(call)[member] = value; });
  }
  void setDeed(int deed, int count) {
    onServer([=](Call& call) { raid::stateOf(call)["counts"][deed] = count; });
  }
  int64_t balance(E_ITEMS item) {
    int64_t count = 0;
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [&](Call& call) { count = call.wallet().balance(item); });
    return count;
  }

  // Sends a request and gives the server's code.
  template <class Request, class... Arguments>
  int ask(Request request, Arguments... arguments) {
    int result = -1;
    (manager().*request)([&result](bool, int code, auto...) { result = code; }, arguments...);
    run(0.05f);
    return result;
  }

  void openRaid() {
    enterStage().move(E_AREA_MOVE::RAID);
    run(0.5f);
    ASSERT_TRUE(popup<PopupRaidDefault>());
  }
  // Presses the button and answers its request in the server's place.
  template <class Button>
  void tapAndAnswer(const Button& button, int code) {
    const auto server = std::exchange(http.always, nullptr);
    tap(button);
    http.answer(http.requests.size() - 1, R"({"_result":)" + std::to_string(code) + "}");
    http.always = server;
    run(0.15f);
  }
  bool says(const std::string& key) const { return shows(ui::text(key)); }
  // Toasts have gone by then.
  void look(const std::string& name) {
    run(4);
    picture(name);
  }
};
