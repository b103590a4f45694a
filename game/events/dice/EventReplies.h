#pragma once

#include <string>

#include "game/core/net/TovHttpNew.h"

// What the managers of the board game and of the fishing do alike with requests and replies.
namespace eventReplies {

// A GET of a path that ends with the player's number.
TovHttpNew infoRequest(const std::string& path);
// One of diceResult, or another code of the server.
int codeOf(const ServerReply& reply);

}  // namespace eventReplies
