#include "game/shell/account/AccountManager.h"
#include "server/base/Call.h"
#include "server/social/People.h"

// Players report one another. Each has a few reports a day, and one of them for the same player.
namespace {

enum Result { TOO_MANY = 0, DONE = 1, REPORTED_ALREADY = 3, NOBODY = 5 };

// The player's reports of today, kept under the number of the reported player.
Document& reportsOfToday(Call& call) {
  return call.document("reports").keptFor("day", call.today().day())["sent"];
}

int64_t countOfToday(Call& call) {
  return std::ssize(reportsOfToday(call).names());
}

Answer count(Call& call) {
  return JsonText::object({{"_report_count", countOfToday(call)}});
}

Result take(Call& call) {
  const int target = call.fields["_t_useridx"].toInt();
  if (countOfToday(call) >= AccountManager::reportsADay) return TOO_MANY;
  if (target == call.player || !people::exists(call, target)) return NOBODY;
  Document& report = reportsOfToday(call)[target];
  if (report) return REPORTED_ALREADY;
  report["reason"] = call.fields["_type"].toInt();
  report["message"] = call.fields["_message"].toText();
  return DONE;
}

// The game takes the count from a refusal too.
Answer report(Call& call) {
  const int result = take(call);
  return JsonText::object({{"_result", result}, {"_report_count", countOfToday(call)}});
}

const Paths paths = {{"GET /user/count/info/%d", count}, {"POST /user/report", report}};

}  // namespace
