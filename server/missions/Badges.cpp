/*
 * Keeps a player's badges in one document: a list of awards that only grows, and five slots that
 * refer to awards by their number in that list. Awards enter through add, called by badges::award
 * for other features and by awardMilestones, which info runs before it lists the collection. The
 * slot update checks the chosen numbers against the list and stores them; wornBy turns stored
 * numbers back into awards, also for another player.
 */
#include "server/missions/Badges.h"

#include <algorithm>
#include <cstdlib>
#include <set>

#include "server/account/Account.h"

namespace {

constexpr size_t slotCount = 5;
constexpr int badSlots = 2;

// The awards as the game reads them. They are numbered from 1 in their order, and none is ever taken away.
std::vector<Document>& awardsOf(Call& call) {
  return call.document("badges")["awards"].list();
}

// Holds an award's number, not a badge's: 3 is the third award, 0 an empty slot.
Document& slotOf(Call& call, size_t index) {
  return call.document("badges")["slots"][index];
}

void add(Call& call, int badge, int season) {
  // The third award gets number 3. If awards were ever removed, numbers would repeat and slots
  // would point at the wrong ones.
  const JsonText award = JsonText::object({{"idx", awardsOf(call).size() + 1},
                                           {"badgeidx", badge},
                                           {"seasonidx", season},
                                           {"created", call.now}});
  awardsOf(call).emplace_back() = award;
}

bool owns(Call& call, int badge) {
  return std::any_of(awardsOf(call).begin(), awardsOf(call).end(),
                     [badge](Document& award) { return award["badgeidx"].toInt() == badge; });
}

// Floors and revivals lie on the device; the server sees them in the last save that it was sent.
void awardMilestones(Call& call) {
  const Json save = Json::parse(account::saveOf(call, call.player)["_savedata"].toText());
  for (const Json row : call.tables.rows(E_TABLE::BADGE)) {
    const Json value = save[row["save_key"].toText()];
    // The save is expected to hold its values as text; a key that it lacks counts as not reached.
    if (!value.isText() || std::atoll(value.toText().c_str()) < row["save_value"].toInt64()) continue;
    // This runs at each reading of the collection, so without the check a milestone would be added
    // every time.
    if (!owns(call, row["idx"].toInt())) add(call, row["idx"].toInt(), 0);
  }
}

JsonText slots(Call& call) {
  JsonText slots = JsonText::object();
  for (size_t i = 0; i < slotCount; ++i) slots.add("slot" + std::to_string(i + 1), slotOf(call, i).toInt());
  return slots;
}

Answer info(Call& call) {
  awardMilestones(call);
  JsonText list = JsonText::list();
  for (const Document& award : awardsOf(call)) list.add(award.json());
  return JsonText::object({{"_badge_slot", slots(call)}, {"_badge_list", list}});
}

// Each award can be worn once.
Answer wear(Call& call) {
  const Json chosen = call.fields["_slot_list"];
  if (chosen.size() != slotCount) return Answer::refusal(badSlots);
  std::set<int> worn;
  for (size_t i = 0; i < slotCount; ++i) {
    const int idx = chosen[i].toInt();
    const bool isOwned = idx >= 1 && std::cmp_less_equal(idx, awardsOf(call).size());
    // Several slots may be 0, so empty ones skip both checks. The insert fails for a number
    // already worn, so 2 and 2 is refused.
    if (idx != 0 && !(isOwned && worn.insert(idx).second)) return Answer::refusal(badSlots);
    slotOf(call, i) = idx;
  }
  return JsonText::object({{"_result", 1}, {"_badge_slot", slots(call)}});
}

const Paths paths = {{"GET /badge/read/%d", info}, {"POST /badge/slot/update", wear}};

}  // namespace

void badges::award(Call& call, int badge, int season) {
  add(call, badge, season);
  call.wallet().pay({E_ITEMS::BADGE, badge}, 1);
}

JsonText badges::wornBy(Call& call, int player) {
  Document& badges = call.documentOf(player, "badges");
  const std::vector<Document>& awards = badges["awards"].list();
  JsonText worn = JsonText::list();
  for (size_t i = 0; i < slotCount; ++i) {
    const int idx = badges["slots"][i].toInt();
    // Award 1 lies at index 0. Empty slots are left out, so the list may have fewer than five
    // entries.
    if (idx >= 1 && idx <= std::ssize(awards)) worn.add(awards[idx - 1].json());
  }
  return worn;
}
