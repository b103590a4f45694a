/*
 * Answers with the current time as the call holds it.
 */
#include "server/base/Call.h"

namespace {

Answer time(Call& call) {
  return JsonText::object({{"result", call.now}});
}

const Paths paths = {{"GET /time/utc/timestamp", time}};

}  // namespace
