#pragma once

#include <cstdint>

class Call;
class Document;

// What the prison's side features need of it, for the player who asks. Hearts, tickets and helltrium lie in
// the wallet.
namespace prison {

// Credits the hearts that have grown back, and answers how many he has. Who names or changes them calls this
// first.
int64_t hearts(Call& call);
// Pays hearts on top of these.
void giveHearts(Call& call, int count);

// All the runs that he has ever made, or has had skipped.
int runs(Call& call);

// The points towards Baphomet's gift, "_returnCount" in replies. Each run of the upper prison adds to them,
// and they outlast the day.
Document& giftPoints(Call& call);

}  // namespace prison
