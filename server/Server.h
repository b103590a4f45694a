#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "server/base/Call.h"
#include "server/base/LastAnswers.h"

namespace httplib {
class Server;
}

// Stands in for the game server, in the same process. It answers as the game needs it, keeps its players in
// one file, and trusts the game: it is made for playing alone.
class Server {
 public:
  // Throws when the file can't be used, or when two handlers claim one path.
  explicit Server(const std::string& playersFile = "");
  ~Server();

  // Every request ends here; a test calls it without any network.
  Answer answer(const Request& request);
  // Lets a test look at, or change, what a handler would find in a request of the player.
  void with(int player, const std::function<void(Call&)>& step);
  Dice& dice() { return _dice; }

  // Listens on a port of this machine only, on threads of its own, and gives the address for the game. It is
  // the port of last time, if that is free, so that other players find this game again. Throws when it can't.
  std::string start();

 private:
  int takePort();
  // Runs a handler and writes what it has changed, which counts once the transaction is committed.
  Answer run(Call& call, const std::function<Answer(Call&)>& handler);
  // Whether the request does something more, or is refused, each time it comes. A question or a choice
  // changes nothing the second time, and may always be answered anew. Tries it without saving.
  bool isDeed(const Request& request);

  std::string _address = "http://localhost";
  Players _players;
  GameTables _tables;
  Dice _dice;
  LastAnswers _lastAnswers;
  std::mutex _mutex;
  std::unique_ptr<httplib::Server> _network;
  std::thread _listener;
};
