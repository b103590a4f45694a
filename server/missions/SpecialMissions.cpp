#include "server/missions/SpecialMissions.h"

#include "game/core/TovUtils.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"

// Only the device can see whether a goal is met, so the server sees to it that each step pays once.
namespace {

// The game goes on to the next step after this code, and stays on the step after any other.
constexpr int paidBefore = 0;
constexpr int unknownStep = 2;

// Missing for a step that the device pays.
Json stepOf(Call& call, int idx) {
  const Json step = call.tables.row(E_TABLE::SPECIAL_MISSION, idx);
  return step["is_server"].toInt() == 0 ? Json() : step;
}

// False, with nothing paid, when that was done before.
bool payOnce(Call& call, const Json& step, Wallet& wallet) {
  Document& paid = call.document("special_missions")[step["idx"].toInt()];
  if (paid) return false;
  paid = true;
  wallet.pay(step["reward"].toText());
  return true;
}

Answer reward(Call& call) {
  const Json step = stepOf(call, call.fields["_index"].toInt());
  if (!step) return Answer::refusal(unknownStep);
  if (!payOnce(call, step, call.wallet())) return Answer::refusal(paidBefore);
  return call.wallet().reply({{"_result", 1}});
}

const Paths paths = {{"POST /brisklark/specialmission/reward", reward}};

}  // namespace

void specialMissions::sendUnpaid(Call& call, const std::string& done) {
  Document scratch;
  Wallet unpaid(scratch, call.tables, call.now);
  for (const std::string& idx : TovUtils::split(done, ',')) {
    if (const Json step = stepOf(call, TovUtils::toInt(idx))) payOnce(call, step, unpaid);
  }
  mail::sendMissing(call, unpaid);
}
