#pragma once

#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"

namespace give {

// Sets the player's costume coins, on the server and on the device.
inline void costumeCoins(Server& server, int coins) {
  UserInfoMoney::getInstance()->setCostumeCoin(std::to_string(coins));
  server.with(AccountManager::getInstance()->getUserIdx(),
              [coins](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, coins); });
}

}  // namespace give
