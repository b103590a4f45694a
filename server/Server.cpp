#include "server/Server.h"

// A cloud save is far longer than what a form may usually hold.
#define CPPHTTPLIB_FORM_URL_ENCODED_PAYLOAD_MAX_LENGTH (64u << 20)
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
  if (!handler) return {404, "Nobody answers " + request.method + " " + request.path};
  try {
    return handler(call);
  } catch (const std::exception& error) {
    Engine::log("server", request.path + ": " + error.what());
    return {500, ""};
  }
}

std::string Server::start() {
  _network = std::make_unique<httplib::Server>();
  const auto handle = [this](const httplib::Request& asked, httplib::Response& response) {
    const Answer answer = this->answer(Request::to(asked.target, asked.method, asked.body));
    response.status = answer.status;
    response.set_content(answer.body, "application/json");
  };
  _network->Get(".*", handle);
  _network->Post(".*", handle);
  const int port = _network->bind_to_any_port("127.0.0.1");
  if (port < 0) return "";
  _address = TovUtils::format("http://127.0.0.1:%d", port);
  _listener = std::thread([this] { _network->listen_after_bind(); });
  // A server that is stopped before it listens would never end.
  while (!_network->is_running()) std::this_thread::yield();
  return _address;
}
