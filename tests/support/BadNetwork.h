#pragma once

#include <functional>
#include <string>
#include <vector>

#include "server/base/Dice.h"
#include "tests/support/FakeHttp.h"

class Document;

// Stands between the game and whoever answered its requests until now. Replies come late and out of order;
// requests and replies get lost, and some replies arrive with a member that is missing or makes no sense.
class BadNetwork {
 public:
  // `tell` hears what becomes of each request.
  BadNetwork(FakeHttp& http, Dice& dice, std::function<void(const std::string&)> tell);

  // Shares of the requests, from 0 to 1.
  struct Trouble {
    double late = 0;
    double lost = 0;
    double mangled = 0;
  };
  void setTrouble(Trouble trouble) { _trouble = trouble; }
  // Whether the name holds a number that the network has made up.
  bool hasMadeUp(const std::string& name) const;
  // Before each frame: takes the new requests, and delivers the replies whose time has come.
  void advance(float seconds);
  // No reply that is under way arrives.
  void cut();

 private:
  struct Travelling {
    size_t request = 0;
    float secondsLeft = 0;
    HttpDevice::Reply reply;
  };

  HttpDevice::Reply replyTo(const FakeHttp::Sent& request);
  // Spoils something inside the value, and says what.
  std::string mangle(Document& value);

  FakeHttp& _http;
  Dice& _dice;
  std::function<void(const std::string&)> _tell;
  std::function<HttpDevice::Reply(const HttpDevice::Request&)> _server;
  Trouble _trouble;
  bool _hasMangled = false;
  size_t _taken = 0;
  std::vector<Travelling> _replies;
};
