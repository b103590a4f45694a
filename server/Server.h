#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "server/Call.h"
#include "server/Players.h"

namespace httplib {
class Server;
}

// Stands in for the game server, in the same process. It answers as the game needs it, keeps its players in
// one file, and trusts the game: it is made for playing alone.
class Server {
 public:
  explicit Server(const std::string& playersFile = "");
  ~Server();

  // Every request ends here; a test calls it without any network.
  Answer answer(const Request& request);

  // Listens on a free port of this machine only, on threads of its own. Gives the address for the game,
  // "" when there is no free port.
  std::string start();

 private:
  std::string _address = "http://localhost";
  Players _players;
  std::mutex _mutex;
  std::unique_ptr<httplib::Server> _network;
  std::thread _listener;
};
