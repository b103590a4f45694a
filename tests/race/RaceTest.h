#pragma once

#include "game/core/calendar/EventManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/race/EventRaceManager.h"
#include "server/Server.h"
#include "server/social/Rankings.h"
#include "tests/support/StageTest.h"

// A player at noon of the seventh day of a season.
class RaceTest : public StageTest {
 protected:
  // Counted from that day.
  static constexpr int lastDay = 5, dayAfter = 6, nextSeason = 8;

  void SetUp() override {
    StageTest::SetUp();
    beRegular();
    CostumeSkinManager::getInstance()->setLoadSkinList();
    goToDay(0);
  }

  static EventRaceManager& race() { return *EventRaceManager::getInstance(); }

  void setDay(int day) { setTime(Calendar::startOf(19676 + day) + 12 * 3600 + 1); }
  // The game learns of the events of that day too.
  void goToDay(int day) {
    setDay(day);
    EventManager::getInstance()->requestInfo(nullptr);
    step();
  }
  void setScore(int64_t score) {
    onServer([&](Call& call) { rankings::post(call, rankings::Board::EVENT_RACE, player(), score); });
  }
};
