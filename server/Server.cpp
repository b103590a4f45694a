#include "server/Server.h"

#include <httplib.h>

#include <exception>

#include "engine/app/Engine.h"
#include "game/core/TovUtils.h"
#include "server/Form.h"

Server::Server(const std::string& playersFile) : _players(playersFile) {}

Server::~Server() {
  if (_network) _network->stop();
  if (_listener.joinable()) _listener.join();
}

Answer Server::answer(const Request& request) {
  const std::lock_guard lock(_mutex);
  Call call{{},
            TovUtils::toInt(formField(request.query, "useridx")),
            Json::parse(formField(request.body, "_data")),
            _address,
            _players};
  const Paths::Handler handler = Paths::find(request.method, request.path, call.values);
  if (!handler) {
    Engine::log("server", "Nobody answers " + request.method + " " + request.path);
    return {404, ""};
  }
  try {
    return handler(call);
  } catch (const std::exception& error) {
    Engine::log("server", request.path + ": " + error.what());
    return {500, ""};
  }
}

std::string Server::start() {
  _network = std::make_unique<httplib::Server>();
  const auto handle = [this](const httplib::Request& asked, const std::string& body,
                             httplib::Response& response) {
    const Answer answer = this->answer(Request::to(asked.target, asked.method, body));
    response.status = answer.status;
    response.set_content(answer.body, "application/json");
  };
  _network->Get(
      ".*", [=](const httplib::Request& asked, httplib::Response& response) { handle(asked, "", response); });
  // Read by hand: the library takes no form as long as a cloud save.
  _network->Post(".*", [=](const httplib::Request& asked, httplib::Response& response,
                           const httplib::ContentReader& read) {
    std::string body;
    read([&](const char* part, size_t length) {
      body.append(part, length);
      return true;
    });
    handle(asked, body, response);
  });
  const int port = _network->bind_to_any_port("127.0.0.1");
  if (port < 0) return "";
  _address = TovUtils::format("http://127.0.0.1:%d", port);
  _listener = std::thread([this] { _network->listen_after_bind(); });
  // A server that is stopped before it listens would never end.
  while (!_network->is_running()) std::this_thread::yield();
  return _address;
}
