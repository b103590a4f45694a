#include "server/base/Call.h"

namespace {

// The game goes on to the next step after this code, and stays on the step after any other.
constexpr int paidBefore = 0;
constexpr int unknownStep = 2;

// Only the device can see whether a goal is met, so the server sees to it that each step pays once.
Answer reward(Call& call) {
  const int idx = call.fields["_index"].toInt();
  const Json step = call.tables.row(E_TABLE::SPECIAL_MISSION, idx);
  if (step["is_server"].toInt() == 0) return Answer::refusal(unknownStep);
  Document& paid = call.document("special_missions")[idx];
  if (paid) return Answer::refusal(paidBefore);
  paid = true;
  call.wallet().pay(step["reward"].toText());
  return call.wallet().reply({{"_result", 1}});
}

const Paths paths = {{"POST /brisklark/specialmission/reward", reward}};

}  // namespace
