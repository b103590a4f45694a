#include "server/account/Account.h"
#include "server/account/Receipts.h"

// Keeps the last save that each player sent. Another device of the player gets it by the player's id.
namespace {

Answer save(Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  const Json document = call.fields["_savedata"];
  if (userId.empty() || !document.isText()) return JsonText::object({{"_success", false}});
  const int player = call.players.login(userId);
  // The new device still plays its old progress, which must not replace the one that is moving in.
  if (account::saveWaits(call, player).toBool()) return JsonText::object({{"_success", false}});
  Document& saved = account::saveOf(call, player);
  saved["_savever"] += 1;
  saved["_savetime"] = call.now;
  saved["_savedata"] = document.toText();
  receipts::noteSave(call, player);
  return JsonText::object({{"_success", true}, {"_savever", saved["_savever"].toInt()}});
}

Answer load(Call& call) {
  const int player = call.players.find(call.values.at(0));
  Document& saved = account::saveOf(call, player);
  if (!saved) return JsonText::object({{"_success", false}});
  return saved.json().add("_success", true);
}

// The device goes on with the save.
Answer loaded(Call& call) {
  account::saveWaits(call, call.players.find(call.values.at(0))).clear();
  return JsonText::object({{"_success", true}});
}

Answer deleteAccount(Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  if (userId.empty()) return JsonText::object({{"_result", 0}});
  call.forget(call.players.find(userId));
  return JsonText::object({{"_result", 1}});
}

const Paths paths = {{"POST /save", save},
                     {"GET /v4/load/%s", load},
                     {"GET /load/complete/%s", loaded},
                     {"POST /v0/user/deleteUserAccount", deleteAccount}};

}  // namespace
