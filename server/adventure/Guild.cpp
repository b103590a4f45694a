// The adventure guild's level, tickets and gummy. Furniture, crew and abilities are the device's.

#include "game/core/TovUtils.h"
#include "server/adventure/GuildState.h"
#include "server/base/Call.h"
#include "server/prison/Jelly.h"
#include "server/social/People.h"

namespace {

int highestLevel(Call& call) {
  return static_cast<int>(call.tables.rows(E_TABLE::ADVT_EXP).size());
}

Answer info(Call& call) {
  return guild::describe(call, JsonText::object());
}

// A device that doesn't know yet that the player has the gummy learns it from a success.
Answer giveGummy(Call& call) {
  if (guild::levelOf(call, call.player).toInt() < guild::settingInt(call, "advt_open_lv_gumi"))
    return Answer::refusal(guild::notNow);
  jelly::giveGummy(call);
  return call.wallet().reply({{"_result", guild::success}, {"_gummie", 1}});
}

const Paths paths = {{"GET /adventure/info/%d", info}, {"POST /adventure/GiftAdventureGummie", giveGummy}};

}  // namespace

std::string guild::setting(Call& call, const std::string& key) {
  for (const Json row : call.tables.rows(E_TABLE::ADVT_SETTING)) {
    if (row["key"].toText() == key) return row["value"].toText();
  }
  return "";
}

int guild::settingInt(Call& call, const std::string& key) {
  return TovUtils::toInt(setting(call, key));
}

Document& guild::today(Call& call) {
  Document& day = call.document("guild")["today"];
  if (day["day"].toInt() == call.today().day()) return day;
  day.keptFor("day", call.today().day());
  const int tickets = settingInt(call, "advt_daily_ticket");
  if (call.wallet().balance(E_ITEMS::ADVENTURE_TICKET) < tickets)
    call.wallet().setBalance(E_ITEMS::ADVENTURE_TICKET, tickets);
  return day;
}

// --- Levels -------------------------------------------------------------------------------------

Document& guild::levelOf(Call& call, int player) {
  return call.documentOf(player, "guild")["level"];
}

// One level at a time, since the game explains what opens only when it sees that very level. Level 0 has no
// row, so the first run ends it.
void guild::gainExperience(Call& call, int64_t experience) {
  Document& level = levelOf(call, call.player);
  Document& gained = call.document("guild")["exp"];
  gained += experience;
  const int64_t needed = call.tables.row(E_TABLE::ADVT_EXP, level.toInt(), "lv")["exp"].toInt64();
  if (level.toInt() < highestLevel(call) && gained.toInt64() >= needed) {
    level += 1;
    gained += -needed;
  }
  if (level.toInt() >= highestLevel(call)) gained = 0;
}

int guild::levelOfFriend(Call& call, int helper) {
  return people::isSample(helper) ? people::sampleOf(call, helper)["guild"].toInt()
                                  : levelOf(call, helper).toInt();
}

Json guild::bonusOfFriend(Call& call, int helper) {
  const int level = levelOfFriend(call, helper);
  Json reached;
  for (const Json row : call.tables.rows(E_TABLE::ADVT_FRIEND)) {
    if (row["lv"].toInt() <= level) reached = row;
  }
  return reached;
}
