/*
 * Answers a login with the player number that belongs to the user id, and refuses an empty id with
 * status 400.
 */
#include "server/base/Call.h"

namespace {

Answer login(Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  if (userId.empty()) return {400, ""};
  return JsonText::object({{"_useridx", call.players.login(userId)}});
}

// Nobody is banned here.
Answer ban(Call&) {
  return JsonText::object({{"_ban", false}});
}

const Paths paths = {{"POST /v3/user/info", login}, {"GET /ban/%s", ban}};

}  // namespace
