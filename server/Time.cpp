#include "engine/base/Clock.h"
#include "server/Call.h"

namespace {

Answer time(const Call&) {
  return JsonText::object({{"result", Clock::seconds()}});
}

const Paths paths = {{"GET /time/utc/timestamp", time}};

}  // namespace
