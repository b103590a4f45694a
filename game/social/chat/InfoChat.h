#pragma once

#include <string>

#include "engine/base/Ref.h"

class Json;

// One message of the chat, with its author.
class InfoChat : public Ref {
 public:
  static constexpr int longestMessage = 40;

  // From a row of the server's list.
  static InfoChat* create(const Json& row) { return make<InfoChat>(row); }
  bool init(const Json& row);

  // The message's number on the server.
  int getIdx() const { return _idx; }
  const std::string& getMessage() const { return _message; }

  int getUserIdx() const { return _userIdx; }
  // By this the block list knows the author.
  const std::string& getUserId() const { return _userId; }
  const std::string& getUserNick() const { return _userNick; }
  const std::string& getUserPlatform() const { return _userPlatform; }
  // The author's rank on the board of the channel; 0 for none.
  int getRank() const { return _rank; }
  // The skin that the author wears; 0 for none.
  int getSkin() const { return _skin; }
  // The head that he wears.
  int getCostume() const;

 private:
  int _idx = 0;
  int _userIdx = 0;
  std::string _userId;
  std::string _userNick;
  std::string _userPlatform;
  std::string _message;
  int _rank = 0;
  int _skin = 0;
  // The numbers of the worn parts, with commas between them.
  std::string _costume;
};
