/*
 * Builds a GET whose path ends in the account's user index, and reduces a reply to a code, noReply
 * if unusable.
 */
#include "game/events/dice/EventReplies.h"

#include "game/events/dice/DiceResults.h"
#include "game/shell/account/AccountManager.h"

TovHttpNew eventReplies::infoRequest(const std::string& path) {
  return {HttpRequest::Type::GET, path + std::to_string(AccountManager::getInstance()->getUserIdx())};
}

int eventReplies::codeOf(const ServerReply& reply) {
  return reply ? reply.result() : diceResult::noReply;
}
