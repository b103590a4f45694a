#include "server/Call.h"
#include "server/Players.h"

namespace {

Answer login(const Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  if (userId.empty()) return {400, ""};
  return JsonText::object({{"_useridx", call.players.login(userId)}});
}

// Nobody is banned here.
Answer ban(const Call&) {
  return JsonText::object({{"_ban", false}});
}

const Paths paths = {{"POST /v3/user/info", login}, {"GET /ban/%s", ban}};

}  // namespace
