#include "server/base/Call.h"
#include "server/events/Attendance.h"
#include "server/missions/Badges.h"
#include "server/social/People.h"
#include "server/spirits/Spirits.h"

// What everybody may see of a player's cloud save.
namespace {

// Any other refusal would end the game.
constexpr int noSave = 0;

// The rest of a save, such as the id of the device and whom he has blocked, is the player's own business.
constexpr const char* shownMembers[] = {"d_total_stage", "k_sk_a", "k_gh",   "k_rst", "k_fg",
                                        "k_opq",         "k_fe",   "k_ifat", "k_wds", "k_wdss"};

JsonText badgesOfSample(const Json& sample) {
  JsonText list = JsonText::list();
  for (const Json badge : sample["badges"]) list.add(JsonText::object({{"badgeidx", badge.toInt()}}));
  return list;
}

Answer profile(Call& call) {
  const int idx = call.fields["_useridx"].toInt();
  const Json save = people::saveOf(call, idx);
  if (!save.isObject()) return Answer::refusal(noSave);
  // As the rankings show it; a newcomer's save often lacks it.
  JsonText shown = JsonText::object({{"d_high_stage", std::to_string(people::find(call, idx).highFloor)}});
  for (const char* member : shownMembers) shown.add(member, save[member].toText());
  const Json sample = people::sampleOf(call, idx);
  JsonText reply =
      JsonText::object({{"_result", 1},
                        {"_data", shown},
                        {"_totalday", sample ? sample["days"].toInt() : attendance::totalDays(call, idx)},
                        {"_badge_list", sample ? badgesOfSample(sample) : badges::wornBy(call, idx)}});
  spirits::addWornSpirit(call, idx, reply);
  return reply;
}

const Paths paths = {{"POST /user/save/info", profile}};

}  // namespace
