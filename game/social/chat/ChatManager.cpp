/*
 * Fetches and sends chat messages and keeps the list of blocked players. Both kinds of request
 * store their callback first and pass their answer through takeReply, which refills the chat list.
 * Messages of blocked players stay in that list and are left out only when it is read, so they
 * show again after an unblock. A blocked player is one text of the form "id#name", and the entries
 * are saved joined by commas.
 */
#include "game/social/chat/ChatManager.h"

#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/core/UtilsString.h"
#include "game/core/net/TovHttpNew.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"

namespace {

constexpr const char* blockKey = "k_chat_block";
constexpr int accepted = 1;

}  // namespace

// --- Messages --------------------------------------------------------------------------------------------

void ChatManager::requestInfo(E_CHAT_TYPE channel, Done done) {
  _callbackInfo = std::move(done);
  const int player = AccountManager::getInstance()->getUserIdx();
  TovHttpNew(HttpRequest::Type::GET, SafeFormat::fill("/chat/list/%d/%d", player, static_cast<int>(channel)))
      .send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void ChatManager::requestMessage(E_CHAT_TYPE channel, const std::string& message, Done done) {
  _callbackMessage = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/chat/update");
  request.setData("_type", static_cast<int>(channel));
  request.setData("_message", message);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseMessage(reply); }));
}

// Gives back the server's result, or noAnswer if there was no reply. Only an accepted answer
// replaces the messages, so after a failure the old ones remain.
int ChatManager::takeReply(const ServerReply& reply) {
  // Leaves before `_isBan` is touched: a lost connection doesn't change what was last known about
  // the ban.
  if (!reply) return noAnswer;
  const int result = reply.result();
  // Every answer sets this anew, so any result other than `banned` also lifts the ban.
  _isBan = result == banned;
  if (result != accepted) return result;
  _chatList.clear();
  for (const Json row : reply["_chat_list"]) {
    if (row.isObject()) _chatList.push(InfoChat::create(row));
  }
  return result;
}

void ChatManager::responseInfo(const ServerReply& reply) {
  const int result = takeReply(reply);
  _callbackInfo.call(result == accepted, result);
}

void ChatManager::responseMessage(const ServerReply& reply) {
  const int result = takeReply(reply);
  // A refused or unanswered message doesn't count as sent and leaves the time as it was.
  if (result == accepted) _lastSendTime = UtilsDate::getTime();
  _callbackMessage.call(result == accepted, result);
}

Vector<InfoChat*> ChatManager::getChatList() const {
  Vector<InfoChat*> shown;
  for (InfoChat* chat : _chatList) {
    if (getBlockListIndex(chat->getUserId()) < 0) shown.push(chat);
  }
  return shown;
}

// --- The block list --------------------------------------------------------------------------------------

std::vector<std::string> ChatManager::getBlockList() const {
  std::vector<std::string> entries = _blockList;
  // Drops entries without a name from the copy: "42#" has 2 + 1 >= 3 and goes, while "42#Bo" has 2
  // + 1 < 5 and stays. They still block in `_blockList`, so positions in the two lists can differ.
  std::erase_if(entries, [](const std::string& entry) { return userIdOf(entry).size() + 1 >= entry.size(); });
  return entries;
}

std::string ChatManager::userIdOf(const std::string& entry) {
  return entry.substr(0, entry.find('#'));
}

std::string ChatManager::nicknameOf(const std::string& entry) {
  // A name may hold the mark itself.
  const size_t mark = entry.find('#');
  // Cuts at the first mark only, so "42#a#b" gives the name "a#b". An id must therefore not
  // contain the mark.
  return mark == std::string::npos ? "" : entry.substr(mark + 1);
}

int ChatManager::getBlockListIndex(const std::string& userId) const {
  // An empty id would otherwise match an entry that is empty or begins with the mark.
  if (userId.empty()) return -1;
  for (int i = 0; i < getBlockListCount(); ++i) {
    if (userIdOf(_blockList[i]) == userId) return i;
  }
  return -1;
}

void ChatManager::addBlockList(const std::string& userId, const std::string& nickname) {
  if (userId.empty()) return;
  // Commas part the saved entries: what follows one in a name would come back as another blocked player.
  const std::string name = nickname.empty() ? "N/A" : UtilsString::replaceAll(nickname, ",", " ");
  // A player who is blocked already keeps the name saved first, and no second entry is added.
  if (getBlockListIndex(userId) < 0) _blockList.push_back(userId + "#" + name);
  saveData();
}

void ChatManager::delBlockList(const std::string& userId) {
  if (userId.empty()) return;
  if (const int index = getBlockListIndex(userId); index >= 0) _blockList.erase(_blockList.begin() + index);
  saveData();
}

void ChatManager::saveData() {
  Saved::set(blockKey, UtilsString::splitJoin(_blockList, ","));
}

void ChatManager::loadData() {
  _blockList = UtilsString::split(Saved::text(blockKey), ',');
}
