#include "server/account/Account.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/shell/account/AccountManager.h"
#include "server/account/Mail.h"
#include "server/account/Receipts.h"
#include "server/adventure/Guild.h"
#include "server/events/Attendance.h"
#include "server/events/Events.h"
#include "server/expedition/DrawBoard.h"
#include "server/missions/SpecialMissions.h"
#include "server/race/Season.h"
#include "server/seasonal/LimitedDraw.h"
#include "server/shop/DungeonPass.h"
#include "server/social/Friends.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"

// The login, the summary that follows it, and the nickname.
namespace {

Answer login(Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  if (userId.empty()) return {400, ""};
  // A player who names another id than his own looks up who has invited him, which is no visit of that one.
  if (const std::string own = call.players.userIdOf(call.player); !own.empty() && own != userId) {
    const int inviter = call.players.find(userId);
    return inviter == 0 ? JsonText::object() : JsonText::object({{"_useridx", inviter}});
  }
  const bool isNew = call.players.find(userId) == 0;
  const int player = call.players.login(userId);
  if (isNew) mail::welcome(call, player);
  events::noteVisit(call, player);
  const std::string nick = account::nickOf(call, player).toText();
  return JsonText::object({{"_useridx", player},
                           {"_nick", nick},
                           {"_is_first", nick.empty()},
                           {"_isSaveData", account::saveWaits(call, player).toBool()}});
}

// Nobody is banned here.
Answer ban(Call&) {
  return JsonText::object({{"_ban", false}});
}

// Who has never reported a floor comes after all others; his game then reports one.
JsonText floorRank(Call& call) {
  const auto all = rankings::standings(call, rankings::Board::HIGH_FLOOR);
  const rankings::Standing mine = rankings::standingOf(all, call.player);
  return JsonText::object({{"rank", mine.rank > 0 ? mine.rank : std::ssize(all) + 1}, {"score", mine.score}});
}

bool isWaitOver(Call& call, const std::string& kind) {
  const int64_t end = call.endOfWait(kind).toInt64();
  return end != 0 && end <= call.now;
}

Answer summary(Call& call) {
  JsonText reply = JsonText::object();
  // Only a start names them: later, gifts may still be on their way to the game.
  if (call.hasQuery("_receipts")) {
    // A start that gets this far has kept its own progress.
    account::saveWaits(call, call.player).clear();
    // Before the look into the mailbox.
    reply.add("_receipts", receipts::settle(call, call.query("_receipts")));
    specialMissions::sendUnpaid(call, call.query("_missions"));
    if (call.hasQuery("_has_explored")) guild::sendFirstRun(call);
  }
  race::closeLastSeason(call);
  drawBoard::closeLast(call);
  dungeonPass::closeLast(call);
  limitedDraw::closeLast(call);
  return reply.add("_coin", call.wallet().balance(E_ITEMS::COSTUME_COIN))
      .add("_eventticket", call.wallet().balance(E_ITEMS::EVENT_TICKET))
      .add("_friends", friends::of(call, call.player).size())
      .add("_is_gift", mail::waits(call, call.player))
      .add("_my_rank_1", floorRank(call))
      .add("_is_expedition", isWaitOver(call, "expedition"))
      .add("_is_expedition_cat", isWaitOver(call, "expedition_cat"))
      .add("_is_daily", attendance::giftWaits(call));
}

// The player's own name counts as taken too, so that he doesn't pay for nothing.
bool isFree(Call& call, const std::string& name) {
  const std::vector<int> players = people::all(call);
  return std::none_of(players.begin(), players.end(),
                      [&](int player) { return people::nickOf(call, player) == name; });
}

Answer changeName(Call& call) {
  constexpr int tooFewCoins = 0, badName = 4;
  const std::string name = call.fields["_name"].toText();
  // Braces would colour the texts in which the name stands.
  const bool isPlain = name.find_first_of("{}") == std::string::npos;
  if (name.empty() || text::characterCount(name) > AccountManager::longestNick || !isPlain ||
      !isFree(call, name))
    return Answer::refusal(badName);

  Document& nick = account::nickOf(call, call.player);
  if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, nick ? AccountManager::nickPrice : 0))
    return Answer::refusal(tooFewCoins);
  nick = name;
  return call.wallet().reply({{"_result", 1}, {"_nick", name}});
}

const Paths paths = {{"POST /v3/user/info", login},
                     {"GET /ban/%s", ban},
                     {"GET /contents/info/%d", summary},
                     {"POST /v3/change/name", changeName}};

}  // namespace
