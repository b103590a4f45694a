#pragma once

#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// A player for whom the raid is open, with the real tables and the stand-in server. It is a Wednesday.
class RaidTest : public StageTest {
 protected:
  static constexpr int64_t day = 24 * 60 * 60;

  void SetUp() override {
    StageTest::SetUp();
    beVeteran(1000);
  }

  static NewRaidManager& raid() { return *NewRaidManager::getInstance(); }
  bool says(const std::string& key) const { return shows(ui::text(key)); }
  void onServer(const std::function<void(Call&)>& step) {
    server().with(AccountManager::getInstance()->getUserIdx(), step);
  }
  void askInfo(bool isFromStartUp = false) {
    raid().requestInfo(nullptr, isFromStartUp);
    run(0.05f);
  }
  void openWindow() {
    showPopup<PopupRaidDefault>();
    run(0.5f);
  }
  // From now on the test answers; gives the last request this reply.
  void playServer() { http.always = nullptr; }
  void reply(const std::string& body, int status = 200) {
    http.answer(http.requests.size() - 1, body, status);
    step();
  }
};
