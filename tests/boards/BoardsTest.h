#pragma once

#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/ItemsManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// The tests' clock begins on the 21st of the calendar's 28 days: the board game has 4 days left, the
// fishing 8.
class BoardsTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    passDays(0);
  }

  // The game then learns which events run.
  void passDays(int days) {
    setTime(UtilsDate::getTime() + days * int64_t{86400});
    EventManager::getInstance()->requestInfo(nullptr);
    run(0.1f);
  }

  void onServer(const std::function<void(Call&)>& step) {
    server().with(AccountManager::getInstance()->getUserIdx(), step);
  }
  void give(E_ITEMS item, int count) {
    std::string balances;
    onServer([&](Call& call) {
      call.wallet().pay(item, count);
      balances = call.wallet().itemsText();
    });
    ItemsManager::getInstance()->setItemsCurrency(balances);
  }
  int64_t balance(Wallet::Item item) {
    int64_t count = 0;
    onServer([&](Call& call) { count = call.wallet().balance(item); });
    return count;
  }

  // From now on the test answers.
  void playServer() { http.always = nullptr; }
  void reply(const std::string& body) {
    http.answer(http.requests.size() - 1, body);
    run(0.15f);
  }
  // A callback that notes the code with which a request has ended.
  auto noteCode() {
    return [this](bool, int code, auto&&...) { _code = code; };
  }
  int codeOfReply() {
    run(0.05f);
    return std::exchange(_code, noCode);
  }

  void look(const std::string& name) {
    run(0.5f);
    picture(name);
  }
  bool says(const std::string& key) const { return shows(ui::text(key)); }
  void tapText(const std::string& key) { tap(findText(ui::text(key))); }
  void waitForResult() {
    runUntil([] { return !PopupLoading::isShow() && !PopupLoadingLock::isShow(); });
    run(0.15f);
  }
  bool tokenIsOn(int tile) const {
    return find("TOKEN")->position() == find("TILE_" + std::to_string(tile))->position();
  }

 private:
  static constexpr int noCode = -100;
  int _code = noCode;
};
