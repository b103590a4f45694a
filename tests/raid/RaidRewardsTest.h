#pragma once

#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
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
    StageTest::onServer(change);
    manager().requestInfo(nullptr, false);
    run(0.05f);
  }
  void setState(const char* member, int value) {
    onServer([=](Call& call) { raid::stateOf(call)[member] = value; });
  }
  void setDeed(int deed, int count) {
    onServer([=](Call& call) { raid::stateOf(call)["counts"][deed] = count; });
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
  // Toasts have gone by then.
  void look(const std::string& name) { StageTest::look(name, 4); }
};
