/*
 * Turns a row of the server's list into a message whose fields the chat's popups read.
 */
#include "game/social/chat/InfoChat.h"

#include "engine/base/Text.h"
#include "game/core/Json.h"

bool InfoChat::init(const Json& row) {
  _idx = row["idx"].toInt();
  _userIdx = row["useridx"].toInt();
  _userId = row["userid"].toText();
  _userNick = row["nick"].toText();
  _userPlatform = row["platform"].toText();
  _message = row["message"].toText();
  _rank = row["rank"].toInt();
  _skin = row["skin"].toInt();
  _costume = row["costume"].toText();
  return true;
}

// Without a comma the whole text counts: "12,7" and "12" both give 12.
int InfoChat::getCostume() const {
  return text::toInt(_costume.substr(0, _costume.find(',')));
}
