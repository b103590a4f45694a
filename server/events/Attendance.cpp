/*
 * Hands out gifts for visits and keeps the progress of each calendar in its own section of the
 * "attendance" document. The daily check-in, the stamp card and the gift runs ask isNewDay whether
 * the stored day lies before today and then store today with a raised count. The monthly calendar
 * instead stores the numbers of the claimed days, so that missed ones can be made up for. Daily,
 * stamp and monthly gifts go straight to the wallet, while GiftRun sends its gifts by mail. The
 * functions at the end let other features read the daily section without checking anybody in.
 */
#include "server/events/Attendance.h"

#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/MonthlyCalendar.h"
#include "game/events/attendance/StampCard.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"
#include "server/costumes/Costumes.h"
#include "server/events/Events.h"

// The gifts for coming: by the day, on the stamp card, by the month, and for new and returning players.
namespace {

// The item text of a day in one of a table's calendars; "" when there is no such day.
std::string giftOf(Call& call, E_TABLE table, const char* calendarColumn, int calendar, int day) {
  for (const Json row : call.tables.rows(table)) {
    if (row[calendarColumn].toInt() == calendar && row["day"].toInt() == day) return row["reward"].toText();
  }
  return "";
}

// --- Daily --------------------------------------------------------------------------------------

constexpr int daysOfCalendar = 20;

// Days 1 to 20 give level 0 and day 21 gives (21 - 1) / 20 = 1, up to the highest level in the
// table. A total of 0 also gives 0, since -1 / 20 is cut towards zero.
int vipAfter(Call& call, int totalDays) {
  int highest = 0;
  for (const Json row : call.tables.rows(E_TABLE::ATTENDANCE_DAILY_VIP))
    highest = std::max(highest, row["vip"].toInt());
  return std::min((totalDays - 1) / daysOfCalendar, highest);
}

// This only compares. Whoever counts the day must store it in "last_day", or the same day would
// count again.
bool isNewDay(Call& call, Document& state) {
  // A clock that was set back brings no new day.
  return call.today().day() > state["last_day"].toInt();
}

// The last calendar begins again and again, for the game knows a new day only by another "_day".
Answer checkIn(Call& call) {
  // The player comes from the path, so his document and wallet are fetched by this number and not
  // taken from the call.
  const int player = call.players.find(call.values[0]);
  if (player == 0) return {404, ""};
  events::noteVisit(call, player);
  Document& daily = call.documentOf(player, "attendance")["daily"];
  const bool isNew = isNewDay(call, daily);
  if (isNew) {
    daily["last_day"] = call.today().day();
    daily["total"] += 1;
  }
  // Read after the raise, since level and day must be those of the visit that is being counted.
  const int total = daily["total"].toInt();
  const int vip = vipAfter(call, total);
  // A total of 20 is day 20 of its calendar, and 21 is day 1 of the next. Taking 1 off before the
  // remainder and adding it after keeps the last day from becoming 0.
  const int day = (total - 1) % daysOfCalendar + 1;
  if (isNew) costumes::payGift(call, player, giftOf(call, E_TABLE::ATTENDANCE_DAILY_VIP, "vip", vip, day));
  return call.walletOf(player).reply(
      {{"_result", isNew ? 1 : 0}, {"_totalday", total}, {"_vip", vip}, {"_day", day}});
}

// --- Stamp card ---------------------------------------------------------------------------------

Answer stamp(Call& call) {
  Document& card = call.document("attendance")["stamps"].keptFor("month", call.today().month());
  int cards = 1;
  // The path's numbers after the first say which jewels count: one that is 1 opens a further card.
  // With two of them the month has three cards, one after the other.
  for (size_t jewel = 1; jewel <= stampCard::jewels.size(); ++jewel) cards += call.number(jewel) == 1;

  const bool isNew = isNewDay(call, card) && card["count"].toInt() < cards * stampCard::stamps;
  if (isNew) {
    // The count before this stamp is the index of its amount, and the remainder starts the amounts
    // again on the next card.
    const int amount = stampCard::amounts[card["count"].toInt() % stampCard::stamps];
    call.wallet().pay(E_ITEMS::COSTUME_COIN, amount);
    call.wallet().pay(E_ITEMS::PRISON_HEART, amount);
    card["last_day"] = call.today().day();
    card["count"] += 1;
  }
  // Shows the place on the current card: a count equal to one full card gives its last stamp, and
  // one more gives stamp 1.
  const int stamps = (card["count"].toInt() - 1) % stampCard::stamps + 1;
  return call.wallet().reply({{"_suc", isNew ? 1 : 0}, {"_day", stamps}});
}

// --- Monthly ------------------------------------------------------------------------------------

// January is 1.
int monthOfYear(Calendar today) {
  // A month() of 24 gives 1 and one of 35 gives 12.
  return today.month() % 12 + 1;
}

std::string monthlyGift(Call& call, Calendar today, int day) {
  return giftOf(call, E_TABLE::ATTENDANCE_MONTHLY_SEASON, "month", monthOfYear(today), day);
}

Document& monthly(Call& call) {
  return call.document("attendance")["monthly"];
}

// The days of the month that the player has claimed, by their numbers.
Document& claimedDays(Call& call, Calendar today) {
  // Asking for another month than the stored one drops the stored claims, so the month passed in
  // matters.
  return monthly(call).keptFor("month", today.month())["claimed"];
}

// A video that ends after midnight counts for the day on which it began, unless the next month is open
// already.
Calendar dayOfClaim(Call& call) {
  constexpr int longestVideo = 120;
  const Calendar before(call.now - longestVideo);
  // Just after midnight on 1 May, "before" is still 30 April. If the stored month is May already,
  // going back to April would wipe the claims made in May, so then today counts.
  const bool beganBefore = call.fields["_is_ads"].toInt() == 1 &&
                           call.fields["_today"].toInt() == before.dayOfMonth() &&
                           monthly(call)["month"].toInt() == before.month();
  return beganBefore ? before : call.today();
}

Answer monthlyInfo(Call& call) {
  const Calendar today = call.today();
  Document& claimed = claimedDays(call, today);
  JsonText list = JsonText::list();
  // The list ends at the first day without a gift, so a gap in the table would hide the days
  // behind it.
  for (int day = 1; !monthlyGift(call, today, day).empty(); ++day) list.add(claimed[day].toBool());
  return JsonText::object({{"_result", events::running(call, timedEvent::monthlyAttendance) ? 1 : 0},
                           {"_monthly", monthOfYear(today)},
                           {"_today", today.dayOfMonth()},
                           {"_bonus", claimed.names().size() >= monthlyCalendar::daysForBonus},
                           {"_rewardlist", list}});
}

Answer claimMonthly(Call& call) {
  using namespace monthlyCalendar;
  if (!events::running(call, timedEvent::monthlyAttendance)) return Answer::refusal(notRunning);
  const Calendar calendar = dayOfClaim(call);
  const int today = calendar.dayOfMonth();
  const int day = call.fields["_day"].toInt();
  const bool isAfterAd = call.fields["_is_ads"].toInt() == 1;
  Document& claimed = claimedDays(call, calendar);
  // The client's month and day must match the server's. A day that is claimed already gets the
  // same answer, as the client's calendar is out of date then too.
  if (call.fields["_monthly"].toInt() != monthOfYear(calendar) || call.fields["_today"].toInt() != today ||
      claimed[day])
    return Answer::refusal(calendarChanged);
  const std::string gift = monthlyGift(call, calendar, day);
  // On the 10th, day 10 can be claimed with or without a video, day 7 only after one, and day 11
  // not at all.
  if (day < 1 || day > today || (day < today && !isAfterAd) || gift.empty())
    return Answer::refusal(notClaimable);

  // Marked before the bonus check below, which counts this day too.
  claimed[day] = true;
  call.wallet().pay(gift);
  if (day == today && isAfterAd) call.wallet().pay(gift);
  // Equality pays the bonus once, with the claim that reaches the number; later claims go past it.
  if (claimed.names().size() == daysForBonus) call.wallet().pay(monthlyGift(call, calendar, bonusDay));
  return call.wallet().reply({{"_result", 1}});
}

// --- New and returning players ------------------------------------------------------------------

// A player's way through the gifts of one event, which its row in the event table lists.
class GiftRun {
 public:
  GiftRun(Call& call, int event)
      : _call(call),
        _round(events::running(call, event)),
        _settings(events::settings(call, event)),
        _state(call.document("attendance")["events"][event]) {
    // A new round replaces the whole state, so the count of gifts and the last day start afresh.
    // Without a running round the old state stays as it is.
    if (_round && !_round.hadStart(_state["round"].toInt64()))
      _state = JsonText::object({{"round", _round.start}});
  }

  Answer info() {
    // The event stays for the day of its last gift, to show it.
    if (!_round || (!hasGiftsLeft() && isNewDay(_call, _state))) return Answer::refusal(isOver);
    return days().add("_is_reward", waits());
  }

  Answer claim() {
    if (!_round) return Answer::refusal(isOver);
    if (!waits()) return Answer::refusal(isClaimed);
    // The number of claimed gifts is also the index of the next one, so the gift is read before
    // the count goes up. The mail title below uses the raised count: the first gift is called 1.
    const Json gift = _settings["gifts"][claimed()];
    _state["claimed"] += 1;
    _state["last_day"] = _call.today().day();
    mail::send(_call, _call.player, _settings["mail_title"].toText() + " " + std::to_string(claimed()),
               written(gift).text());
    return days();
  }

 private:
  static constexpr int isOver = 2, isClaimed = 3;

  // The same form serves the mail and the list in the reply; "type_params" is left out where the
  // settings have none.
  static JsonText written(const Json& gift) {
    JsonText item = JsonText::object({{"idx", gift["idx"].toInt()}, {"count", gift["count"].toInt()}});
    return gift["type_params"] ? item.add("type_params", gift["type_params"].toInt()) : item;
  }

  size_t claimed() { return static_cast<size_t>(_state["claimed"].toInt()); }
  bool hasGiftsLeft() { return claimed() < _settings["gifts"].size(); }
  // At most one gift a day, and a missed day delays the gifts without losing one.
  bool waits() { return hasGiftsLeft() && isNewDay(_call, _state); }

  JsonText days() {
    JsonText list = JsonText::list();
    size_t day = 0;
    for (const Json gift : _settings["gifts"]) {
      ++day;
      list.add(JsonText::object({{"day", day}, {"is_reward", day <= claimed()}, {"reward", written(gift)}}));
    }
    return JsonText::object({{"_result", 1}, {"_end_time", _round.end}, {"_reward_list", list}});
  }

  Call& _call;
  events::Round _round;
  Json _settings;
  Document& _state;
};

// The event is a template argument because a path takes a plain function of the call, so each
// event gets its own.
template <int event>
Answer giftInfo(Call& call) {
  return GiftRun(call, event).info();
}

template <int event>
Answer claimGift(Call& call) {
  return GiftRun(call, event).claim();
}

const Paths paths = {
    {"GET /v4/daily/%s", checkIn},
    {"GET /v3/dailySpecial/%d/%d/%d/%d/%d", stamp},
    {"GET /v1/event/monthlyAttendance/info/%d", monthlyInfo},
    {"POST /v1/event/monthlyAttendance/reward", claimMonthly},
    {"GET /event/newuserattendance/info/%d", giftInfo<timedEvent::newPlayerAttendance>},
    {"POST /event/newuserattendance/reward", claimGift<timedEvent::newPlayerAttendance>},
    {"GET /event/returnuserattendance/info/%d", giftInfo<timedEvent::returnAttendance>},
    {"POST /event/returnuserattendance/reward", claimGift<timedEvent::returnAttendance>},
};

}  // namespace

bool attendance::giftWaits(Call& call) {
  return isNewDay(call, call.document("attendance")["daily"]);
}

// Before today's check-in this still goes by the days counted so far.
int attendance::vipLevel(Call& call) {
  return vipAfter(call, totalDays(call, call.player));
}

int attendance::totalDays(Call& call, int player) {
  return call.documentOf(player, "attendance")["daily"]["total"].toInt();
}
