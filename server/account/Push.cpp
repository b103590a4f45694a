#include "server/base/Call.h"

namespace {

// When the player's waits end, in seconds since the epoch. Each feature sets its own with Call::endOfWait.
Answer info(Call& call) {
  JsonText ends = JsonText::object();
  for (const Json kind : call.fields["_push_list"])
    ends.add(kind.toText(), call.endOfWait(kind.toText()).toInt64());
  return ends;
}

// Nobody sends messages to this game from outside.
Answer subscribe(Call&) {
  return JsonText::object({{"_result", 1}});
}

const Paths paths = {{"POST /push/info", info}, {"POST /push/subscribe", subscribe}};

}  // namespace
