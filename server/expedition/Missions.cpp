// The pets' expeditions and the kraken. A day has a list of missions; the first that isn't collected is the
// one that all requests are about.

#include <algorithm>

#include "game/core/items/Minerals.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/player/Pets.h"
#include "game/shell/ads/E_ADS_INTERSTITIAL_TYPE.h"
#include "server/base/Call.h"
#include "server/shop/Shop.h"
#include "server/social/Friends.h"
#include "server/social/People.h"

using namespace expedition;

namespace {

constexpr int krakensADay = 2;
constexpr int secondsOfJump = 30 * 60;
constexpr E_MINERAL firstPreciousStone = 7;

Json kindOf(Call& call, Document& mission) {
  return call.tables.row(E_TABLE::EXPEDITION, mission["_idx"].toInt());
}

bool isKraken(const Json& kind) {
  return kind["type"].toInt() == krakenType;
}

// --- The day ------------------------------------------------------------------------------------

// The "list" of missions, each as the game reads it; how many were "started", the "tickets" that were used,
// and whether the video's "extra" was taken. A mission outlasts midnight until it is collected, since the
// player may have paid for finding it; only a kraken that waits to be sent off leaves.
Document& today(Call& call) {
  Document& day = call.document("expedition")["today"];
  if (day["day"].toInt() == call.today().day()) return day;
  std::vector<Document> open = day["list"].list();
  std::erase_if(open, [&call](Document& mission) {
    return mission["_reward"] || (!mission["_end_time"] && isKraken(kindOf(call, mission)));
  });
  day.keptFor("day", call.today().day())["list"].list() = open;
  return day;
}

std::vector<Document>& missions(Call& call) {
  return today(call)["list"].list();
}

std::vector<Document>::iterator firstOpen(Call& call) {
  return std::ranges::find_if(missions(call), [](Document& mission) { return !mission["_reward"]; });
}

// Null while the player has none.
Document* current(Call& call) {
  const auto found = firstOpen(call);
  return found == missions(call).end() ? nullptr : &*found;
}

// The current one, if it is the one that the request names.
Document* asked(Call& call) {
  Document* mission = current(call);
  return mission && (*mission)["_idx"].toInt() == call.fields["_idx"].toInt() ? mission : nullptr;
}

int livesMax(Call& call) {
  return livesADay + (today(call)["extra"] ? 1 : 0);
}

int livesLeft(Call& call) {
  return livesMax(call) - today(call)["started"].toInt();
}

bool wentToday(Call& call, const char* member, int who) {
  return std::ranges::any_of(missions(call),
                             [&](Document& mission) { return mission[member].toInt() == who; });
}

JsonText state(Call& call) {
  JsonText list = JsonText::list();
  for (const Document& mission : missions(call)) list.add(mission.json());
  for (const E_ITEMS item : {E_ITEMS::EXPEDITION, E_ITEMS::CAT_FOOD, E_ITEMS::KRAKEN_TICKET})
    call.wallet().report(item);
  return call.wallet().reply({{"_result", code::success},
                              {"_max_mission_count", livesMax(call)},
                              {"_mission_count", livesLeft(call)},
                              {"_max_e_ticket_count", krakensADay},
                              {"_e_ticket_count", today(call)["tickets"].toInt()},
                              {"_end_time", call.today().nextDay()},
                              {"_mission_list", list}});
}

// --- Dealing and paying -------------------------------------------------------------------------

// Draws one of the kinds that fit by their "weight"; missing when none does.
template <class Fits>
Document deal(Call& call, Fits fits) {
  const Json& kinds = call.tables.rows(E_TABLE::EXPEDITION);
  std::vector<double> weights;
  for (const Json kind : kinds) weights.push_back(fits(kind) ? kind["weight"].toDouble() : 0);
  const int drawn = call.dice.pick(weights);
  Document mission;
  if (drawn < 0) return mission;
  const Json kind = kinds[static_cast<size_t>(drawn)];
  mission["_idx"] = kind["idx"].toInt();
  mission["_e_point"] = kind["points"].toInt();
  mission["_mineral"] =
      static_cast<int>(minerals::itemOf(call.dice.between(firstPreciousStone, minerals::last)));
  return mission;
}

void setEnd(Call& call, Document& mission, int64_t end) {
  mission["_end_time"] = end;
  call.endOfWait("expedition") = end;
}

void collect(Call& call, Document& mission) {
  const Json kind = kindOf(call, mission);
  Wallet& wallet = call.wallet();
  const Json rewards = Json::parse(kind["mineral_list"].toText());
  for (const Json reward : rewards) {
    const int idx = reward["idx"].toInt();
    wallet.pay({idx == specialMineral ? mission["_mineral"].toInt() : idx, reward["type_params"].toInt()},
               reward["count"].toInt());
  }
  wallet.pay(E_ITEMS::EXPEDITION, mission["_e_point"].toInt());
  wallet.pay(E_ITEMS::CAT_FOOD, kind["cat_canned"].toInt());
  if (call.dice.chance(kind["ticket_chance"].toDouble())) wallet.pay(E_ITEMS::KRAKEN_TICKET, 1);
  mission["_reward"] = true;
  call.document("expedition")["collected"] += 1;
  call.endOfWait("expedition") = 0;
}

// Only the device knows which pets the player has. A friend sends the pet that he lends by now.
bool takePets(Call& call, Document& mission) {
  const E_PET own = call.fields["_pet"].toInt();
  if (own < pet::firstNormal || own > pet::lastNormal || wentToday(call, "_pet", own)) return false;
  mission["_pet"] = own;
  const int lender = call.fields["_friend"].toInt();
  if (lender == 0) return true;
  if (!friends::are(call, call.player, lender) || wentToday(call, "_friend", lender)) return false;
  const people::Person person = people::find(call, lender);
  mission["_friend"] = lender;
  mission["_f_pet"] = person.pet;
  mission["_f_is_awakening"] = person.petEvolution;
  mission["_platform"] = person.platform;
  return true;
}

// --- Requests -----------------------------------------------------------------------------------

Answer info(Call& call) {
  return state(call);
}

// The gems for searching again are the device's. What they buy is always another mission.
Answer search(Call& call) {
  Document* found = current(call);
  if (found && ((*found)["_end_time"] || isKraken(kindOf(call, *found))))
    return Answer::refusal(code::notNow);
  if (livesLeft(call) < 1) return Answer::refusal(code::noLives);
  const int before = found ? (*found)["_idx"].toInt() : 0;
  const Document mission =
      deal(call, [before](const Json& kind) { return !isKraken(kind) && kind["idx"].toInt() != before; });
  if (!mission) return Answer::refusal(code::notNow);
  (found ? *found : missions(call).emplace_back()) = mission;
  return state(call);
}

Answer start(Call& call) {
  Document* mission = asked(call);
  if (!mission) return Answer::refusal(code::missionGone);
  if ((*mission)["_end_time"]) return Answer::refusal(code::notNow);
  const Json kind = kindOf(call, *mission);
  if (!isKraken(kind)) {
    if (!takePets(call, *mission)) return Answer::refusal(code::notNow);
    today(call)["started"] += 1;
  }
  const int cut = timeCut((*mission)["_pet"].toInt(), (*mission)["_f_pet"].toInt());
  setEnd(call, *mission, call.now + kind["hour"].toInt64() * secondsPerHour - cut);
  return state(call);
}

Answer finish(Call& call) {
  Document* mission = asked(call);
  if (!mission) return Answer::refusal(code::missionGone);
  const int64_t end = (*mission)["_end_time"].toInt64();
  if (end == 0 || call.now < end) return Answer::refusal(code::notNow);
  collect(call, *mission);
  return state(call);
}

// Pets that are away come home at once. A mission that was only found waits until the kraken has gone.
Answer useTicket(Call& call) {
  Document* before = current(call);
  const Document kraken = deal(call, isKraken);
  const bool comes = kraken && today(call)["tickets"].toInt() < krakensADay &&
                     call.today().nextDay() - call.now >= lastCallOfKraken &&
                     !(before && isKraken(kindOf(call, *before)));
  if (!comes) return Answer::refusal(code::notNow);
  if (!call.wallet().charge(E_ITEMS::KRAKEN_TICKET, 1)) return Answer::refusal(code::tooFew);
  today(call)["tickets"] += 1;
  if (before && (*before)["_end_time"]) collect(call, *before);
  missions(call).insert(firstOpen(call), kraken);
  return state(call);
}

// --- Videos -------------------------------------------------------------------------------------

Answer answerVideo(Call& call, E_ADS_INTERSTITIAL_TYPE video, int result) {
  const int type = static_cast<int>(video);
  if (result == code::success) return state(call).add("_ads_type", type);
  return Answer::refusalWith(JsonText::object({{"_result", result}, {"_ads_type", type}}));
}

int addMission(Call& call) {
  if (today(call)["extra"]) return code::videoTaken;
  if (livesLeft(call) > 0) return code::videoNotDue;
  today(call)["extra"] = true;
  return code::success;
}

int shortenFlight(Call& call) {
  Document* mission = current(call);
  if (!mission || !(*mission)["_end_time"] || isKraken(kindOf(call, *mission))) return code::videoNotDue;
  if ((*mission)["jumped"]) return code::videoTaken;
  (*mission)["jumped"] = true;
  setEnd(call, *mission, (*mission)["_end_time"].toInt64() - secondsOfJump);
  return code::success;
}

Answer extra(Call& call) {
  return answerVideo(call, E_ADS_INTERSTITIAL_TYPE::EXPEDITION_PLUS, addMission(call));
}

Answer jump(Call& call) {
  return answerVideo(call, E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP, shortenFlight(call));
}

const Paths paths = {{"GET /v1/expedition/info/%d", info},
                     {"GET /v1/expedition/mission/read/%d", search},
                     {"POST /v1/expedition/mission/update", start},
                     {"POST /v1/expedition/mission/finish", finish},
                     {"GET /expedition/mission/ticket/%d", useTicket},
                     {"GET /v1/user/advertisement/reward/%d/2", extra},
                     {"GET /v1/user/advertisement/reward/%d/3", jump}};

// The larger bundles of tickets have to be earned.
const shop::Seller seller({
    .sells = [](Call&, const Json& product) { return product["after_expeditions"].toInt() > 0; },
    .allows =
        [](Call& call, const Json& product) {
          return call.document("expedition")["collected"].toInt() >= product["after_expeditions"].toInt();
        },
});

}  // namespace
