#pragma once

#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "server/raid/Raid.h"
#include "tests/support/StageTest.h"

// A player for whom the raid is open, with the real tables and the stand-in server. It is a Wednesday.
class RaidTest : public StageTest {
 protected:
  static constexpr int64_t day = 24 * 60 * 60;
  // For `look`: toasts have gone by then.
  static constexpr float afterToasts = 4;

  void SetUp() override {
    StageTest::SetUp();
    beVeteran(1000);
    askInfo();
  }

  static NewRaidManager& raid() { return *NewRaidManager::getInstance(); }
  void askInfo(bool isFromStartUp = false) {
    raid().requestInfo(nullptr, isFromStartUp);
    run(0.05f);
  }
  // The game hears of the change at once.
  void onServer(const std::function<void(Call&)>& change) {
    StageTest::onServer(change);
    askInfo();
  }
  void setState(const char* member, int value) {
    onServer([=](Call& call) { raid::stateOf(call)[member] = value; });
  }
  void setDeed(raid::Deed deed, int64_t count) {
    onServer([=](Call& call) { raid::stateOf(call)["counts"][static_cast<int>(deed)] = count; });
  }

  // Sends a request and gives the server's code.
  template <class Request, class... Arguments>
  int ask(Request request, Arguments... arguments) {
    int result = -1;
    (raid().*request)([&result](bool, int code, auto...) { result = code; }, arguments...);
    run(0.05f);
    return result;
  }

  // Over the stage, which has to run.
  void openRaid() {
    stage().move(E_AREA_MOVE::RAID);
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
};
