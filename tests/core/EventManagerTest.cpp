/*
 * Checks when the event manager counts an event as active and which table row supplies an event's
 * settings. Requests are answered by hand with times relative to one fixed moment, so the edges
 * can be tested to the second.
 */
#include "game/core/calendar/EventManager.h"

#include "engine/base/Clock.h"
#include "game/core/JsonText.h"
#include "tests/support/GameTest.h"

namespace {

class EventManagerTest : public GameTest {
 protected:
  EventManager* events() { return EventManager::getInstance(); }

  JsonText event(int idx, int64_t start, int64_t end) {
    return JsonText::object({{"_idx", idx}, {"_event_start", now + start}, {"_event_end", now + end}});
  }
  // Whether the request succeeded.
  bool request(const std::string& answer) {
    bool result = false;
    // The callback writes to a local by reference, so the answer is given and processed before
    // request returns.
    events()->requestInfo([&](bool succeeded) { result = succeeded; });
    http.answer(answer);
    step(0);
    return result;
  }

  const int64_t now = Clock::seconds();
};

TEST_F(EventManagerTest, EventsRunBetweenTheirTimes) {
  EXPECT_FALSE(events()->isActivatedEvent(5));
  const JsonText list = JsonText::list({event(5, -20, -10), event(13, -1, 1), event(14, 0, 9),
                                        event(15, -9, 0), event(16, -9, 9), event(16, 5, 9)});
  EXPECT_TRUE(request(JsonText::object({{"_event", list}}).text()));
  // Event 5 counts although its end is past. For 13 to 15 both ends are excluded: 14 starts now
  // and 15 ends now, and neither runs. Of the two entries for 16 the later one holds.
  const std::pair<int, bool> cases[] = {{5, true},   {8, false},  {13, true},
                                        {14, false}, {15, false}, {16, false}};
  for (const auto& [idx, isActive] : cases) EXPECT_EQ(events()->isActivatedEvent(idx), isActive) << idx;
  EXPECT_EQ(events()->getActivatedEvent(16)->getEventStart(), now + 5);
  EXPECT_EQ(events()->getActivatedEvent(17), nullptr);

  // A reply without the list fails and keeps the old events; an empty list clears them.
  EXPECT_FALSE(request("{}"));
  EXPECT_TRUE(events()->isActivatedEvent(13));
  EXPECT_TRUE(request(R"({"_event":[]})"));
  EXPECT_FALSE(events()->isActivatedEvent(13));
}

TEST_F(EventManagerTest, RowsHoldTheSettingsOfAnEvent) {
  setTable(E_TABLE::EVENT_DATE, R"([{"idx":1,"event_idx":26,"other":"old","version":"999"},
                                    {"idx":2,"event_idx":26,"event_type":4,"other":"{\"ads_max\":5}"},
                                    {"idx":3,"event_idx":26,"other":"second"}])");
  // Row 1 with version 999 is passed over, and row 2 wins over row 3 by coming first.
  EXPECT_EQ(events()->getEventOhterDataByEventIdx(26), R"({"ads_max":5})");
  EXPECT_EQ(events()->getEventOriginDataByEventIdx(26)->getEventType(), 4);
  EXPECT_EQ(events()->getEventOhterDataByEventIdx(33), "");
  setTable(E_TABLE::EVENT_DATE, "");
  events()->setLoadOriginData();
  EXPECT_NE(events()->getEventOriginDataByEventIdx(26), nullptr);
}

}  // namespace
