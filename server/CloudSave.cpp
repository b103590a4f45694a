/*
 * Stores one save per player under a version that goes up with each upload, and hands it back on
 * request. Requests carry a user id, which players.login turns into the player number that
 * reading, writing and forgetting work with. Only the newest save is kept, as each write takes the
 * place of the one before.
 */
#include "engine/base/Clock.h"
#include "server/Call.h"
#include "server/Players.h"

// Keeps the last save that each player sent. Another device of the player gets it by the player's id.
namespace {

constexpr const char* feature = "save";

Answer save(const Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  const Json document = call.fields["_savedata"];
  // Checked before the login, so a request without an id or with a save that isn't text touches no
  // player and leaves the stored save as it was.
  if (userId.empty() || !document.isText()) return JsonText::object({{"_success", false}});
  const int player = call.players.login(userId);
  // The version is counted here and not taken from the device: after a stored 4 the next save is
  // 5, and the answer tells the device so.
  const int version = call.players.read(player, feature)["_savever"].toInt() + 1;
  call.players.write(
      player, feature,
      JsonText::object(
          {{"_savever", version}, {"_savetime", Clock::seconds()}, {"_savedata", document.toText()}}));
  return JsonText::object({{"_success", true}, {"_savever", version}});
}

Answer load(const Call& call) {
  const Json saved = call.players.read(call.players.login(call.values.at(0)), feature);
  // A player who has no save gets a plain failure, without version or data.
  if (!saved) return JsonText::object({{"_success", false}});
  return JsonText::object({{"_success", true},
                           {"_savever", saved["_savever"].toInt()},
                           {"_savetime", saved["_savetime"].toInt64()},
                           {"_savedata", saved["_savedata"].toText()}});
}

// The device goes on with the save. Nothing follows from it here.
Answer loaded(const Call&) {
  return JsonText::object({{"_success", true}});
}

Answer deleteAccount(const Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  if (userId.empty()) return JsonText::object({{"_result", 0}});
  // forget() takes the player number, so the id has to go through login first even for a deletion.
  call.players.forget(call.players.login(userId));
  return JsonText::object({{"_result", 1}});
}

const Paths paths = {{"POST /save", save},
                     {"GET /v4/load/%s", load},
                     {"GET /load/complete/%s", loaded},
                     {"POST /v0/user/deleteUserAccount", deleteAccount}};

}  // namespace
