#include "server/Call.h"
#include "server/Players.h"

namespace {

// When the player's waits end, in seconds since the epoch. Each feature writes its own into "waits".
Answer info(const Call& call) {
  const Json waits = call.players.read(call.player, "waits");
  JsonText ends = JsonText::object();
  for (const Json kind : call.fields["_push_list"]) ends.add(kind.toText(), waits[kind.toText()].toInt64());
  return ends;
}

// Nobody sends messages to this game from outside.
Answer subscribe(const Call&) {
  return JsonText::object({{"_result", 1}});
}

const Paths paths = {{"POST /push/info", info}, {"POST /push/subscribe", subscribe}};

}  // namespace
