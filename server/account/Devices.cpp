#include "server/base/Call.h"

namespace {

// Nothing here advertises, so the id is of no use.
Answer advertisingId(Call&) {
  return JsonText::object({{"_result", 1}});
}

const Paths paths = {{"GET /advertisingid/%s", advertisingId}};

}  // namespace
