#pragma once

#include <gmock/gmock.h>

#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// The running game and its server on a day of the real calendar.
class EventTest : public StageTest {
 protected:
  // Noon of a day counted from the beginning of a round of 28, which is 15 February 2024.
  void goToDay(int day) {
    constexpr int64_t firstDay = 706 * 28, secondsPerDay = 86400;
    goTo((firstDay + day) * secondsPerDay + secondsPerDay / 2);
  }
  void goTo(int64_t moment) {
    setTime(moment);
    EventManager::getInstance()->requestInfo(nullptr);
    step();
  }

  // Enters the stage, and closes what welcomes a player who has been away.
  void enterOnFloor(int floor) {
    beVeteran(floor);
    enterStage();
    run(1);
    while (auto* welcome = popup<DelegatePopup>()) welcome->hide();
  }

  // Asks the server past the game. With fields, given as the members of a JSON object, it is a POST.
  Json ask(const std::string& path, const std::string& fields = "") {
    const Request request{fields.empty() ? "GET" : "POST", path, "useridx=" + std::to_string(player()),
                          "_data={" + fields + "}"};
    return Json::parse(server().answer(request).body);
  }
  // Completes and claims the first of today's daily missions there.
  void finishMissions(int count) {
    const int today = ask(SafeFormat::fill("/v1/mission/info/list/%d/0", player()))["_season"].toInt();
    for (int idx = 1; idx <= count; ++idx) {
      ask("/v1/mission/UpdatemissionCount",
          SafeFormat::fill(R"("_season":%d,"_mission_list":[{"idx":%d,"count":9999}])", today, idx));
      ask("/v1/mission/CompleteMission", SafeFormat::fill(R"("_idx":%d,"_season":%d)", idx, today));
    }
  }
  void setBalance(Wallet::Item item, int64_t count) {
    onServer([&](Call& call) { call.wallet().setBalance(item, count); });
  }

  // A press, and the time that its popup or reply takes.
  void open(const std::string& name) {
    tap(name);
    run(0.4f);
  }
  void choose(const std::string& key) {
    pressText(ui::text(key));
    run(0.4f);
  }
  // From now on every request gets this answer in place of the server's.
  void answerAllWith(const std::string& body) {
    http.always = [body](const HttpDevice::Request&) {
      HttpDevice::Reply reply;
      reply.succeeded = true;
      reply.status = 200;
      reply.body = body;
      return reply;
    };
  }

  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
};
