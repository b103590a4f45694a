#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/social/chat/E_CHAT_TYPE.h"
#include "game/social/chat/InfoChat.h"

class ServerReply;

// The chat with other players: the messages that were fetched last, and whom the player doesn't want to read.
class ChatManager : public TovSingleton<ChatManager> {
 public:
  // The result is the server's code, or `noAnswer`.
  using Done = std::function<void(bool succeeded, int result)>;
  static constexpr int noAnswer = -1, banned = 2;
  // The seconds between two messages of a player.
  static constexpr int coolDown = 5;

  // --- Messages. There is one list for all channels, which each reply replaces.
  void requestInfo(E_CHAT_TYPE channel, Done done);
  void requestMessage(E_CHAT_TYPE channel, const std::string& message, Done done);
  // Without the messages of blocked players.
  Vector<InfoChat*> getChatList() const;
  // The next message may be sent after this moment.
  int64_t getTimeMessageSend() const { return _lastSendTime + coolDown; }
  int getTimeMessageCoolDown() const { return coolDown; }
  // Whether the server's last answer said that the player may not take part.
  bool isBan() const { return _isBan; }

  // --- The block list, which only the device knows. An entry is a player's id, a "#" and his nickname.
  std::vector<std::string> getBlockList() const;
  static std::string userIdOf(const std::string& entry);
  static std::string nicknameOf(const std::string& entry);
  // -1 for a player who isn't blocked.
  int getBlockListIndex(const std::string& userId) const;
  int getBlockListCount() const { return static_cast<int>(_blockList.size()); }
  int getBlockListMax() const { return 50; }
  // The caller sees to it that there is room.
  void addBlockList(const std::string& userId, const std::string& nickname);
  void delBlockList(const std::string& userId);
  void saveData();
  void loadData();

 private:
  // Takes over what a reply says, and gives its code.
  int takeReply(const ServerReply& reply);
  void responseInfo(const ServerReply& reply);
  void responseMessage(const ServerReply& reply);

  Vector<InfoChat*> _chatList;
  std::vector<std::string> _blockList;
  bool _isBan = false;
  int64_t _lastSendTime = 0;
  StoredCallback<bool, int> _callbackInfo;
  StoredCallback<bool, int> _callbackMessage;
};
