#pragma once

#include "server/base/Wallet.h"

class Call;

// What the summons need of the spirits that the player has.
namespace spirits {

inline Wallet::Item copyOf(int spirit) {
  return {E_ITEMS::WEAPON_SPIRIT, spirit};
}

// The "_weapon_list" of a reply.
JsonText ownedList(Call& call);

}  // namespace spirits
