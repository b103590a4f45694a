#include "server/prison/Jelly.h"

#include "server/base/Call.h"

bool jelly::hasGummy(Call& call) {
  return call.document("jelly")["gummy"].toBool();
}

void jelly::giveGummy(Call& call) {
  call.document("jelly")["gummy"] = true;
}
