/*
 * Answers the game's requests inside its own process, called directly or through an HTTP listener
 * on this machine. Both ways lead to answer(), which finds the handler by method and path, runs it
 * in a transaction and commits only a granted answer. Answers that changed something are kept by
 * the request's key, so that a repeated deed isn't done twice. One mutex guards players, tables,
 * dice and kept answers.
 */
#include "server/Server.h"

#include <httplib.h>

#include <stdexcept>

#include "engine/app/Engine.h"
#include "game/core/TovUtils.h"
#include "server/account/Account.h"
#include "server/account/Receipts.h"

namespace {

constexpr const char* thisMachine = "127.0.0.1";

}  // namespace

Server::Server(const std::string& playersFile) : _players(playersFile) {
  if (const std::string path = Paths::claimedTwice(); !path.empty())
    throw std::logic_error("Two handlers of the server answer " + path);
}

Server::~Server() {
  // The listener thread returns only after the stop, so joining it first would wait forever.
  if (_network) _network->stop();
  if (_listener.joinable()) _listener.join();
}

Answer Server::answer(const Request& request) {
  // The mutex isn't recursive: run() and isDeed() rely on the caller's lock, and a handler must
  // not call answer() or with().
  const std::lock_guard lock(_mutex);
  Call call(request, _address, _players, _tables, _dice);
  const Paths::Handler handler = Paths::find(request.method, request.path, call.values);
  if (!handler) {
    Engine::log("server", "Nobody answers " + request.method + " " + request.path);
    return {404, ""};
  }
  try {
    if (account::hasMovedFrom(call, request.userId)) return {movedAccount::status, ""};
    const LastAnswers::Given* before = _lastAnswers.find(request.key, call.now);
    // A repeat with a known key gets the kept answer if that one traded or if the request is a
    // deed. Otherwise it runs again and sees the present state.
    if (before && (before->hasTraded || isDeed(request))) return before->answer;
    Players::Transaction transaction(_players);
    const Answer answer = run(call, handler);
    if (!answer.isGranted()) return answer;
    transaction.commit();
    // Kept only after the commit, so a request that was refused or threw runs afresh when it is
    // repeated.
    if (call.hasChanged()) _lastAnswers.keep({request.key, call.now, answer, call.hasTraded()});
    return answer;
  } catch (const std::exception& error) {
    Engine::log("server", request.path + ": " + error.what());
    return {500, ""};
  }
}

bool Server::isDeed(const Request& request) {
  const Players::Transaction neverCommitted(_players);
  const auto doesMore = [&] {
    Call call(request, _address, _players, _tables, _dice);
    const Paths::Handler handler = Paths::find(request.method, request.path, call.values);
    return !run(call, handler).isGranted() || call.hasChanged();
  };
  // Both tries share one uncommitted transaction, so the second finds what the first has saved.
  // Choosing B where A was set changes something once and nothing the second time: no deed.
  // Claiming a reward that is already claimed is refused both times: a deed, so the repeat gets
  // the first answer again.
  return doesMore() && doesMore();
}

void Server::with(int player, const std::function<void(Call&)>& step) {
  const std::lock_guard lock(_mutex);
  Call call({"", "", "useridx=" + std::to_string(player)}, _address, _players, _tables, _dice);
  Players::Transaction transaction(_players);
  const Answer answer = run(call, [&step](Call& call) {
    step(call);
    return JsonText::object();
  });
  if (answer.isGranted()) transaction.commit();
}

Answer Server::run(Call& call, const std::function<Answer(Call&)>& handler) {
  Answer answer = handler(call);
  if (!answer.isGranted()) return answer;
  // These two are members, for which a list has no place. So the gifts of such a reply get no number, and
  // don't come by mail when it is lost.
  if (answer.isObject()) {
    if (const int receipt = receipts::number(call)) answer.add("_receipt", receipt);
    if (call.wallet().hasUsedBalances()) answer.add("_balances", call.wallet().usedBalances());
  }
  // The reply goes out only if the call's changes could be saved.
  return call.save() ? answer : Answer(403, "");
}

int Server::takePort() {
  int port = 0;
  with(0, [&](Call& call) {
    Document& usual = call.shared("host")["port"];
    port = usual.toInt();
    // Without a port from last time, or when that one is taken, the system picks one. A throw
    // below leaves the stored port as it was, because with() then never commits.
    if (port == 0 || !_network->bind_to_port(thisMachine, port))
      port = _network->bind_to_any_port(thisMachine);
    if (port < 0) throw std::runtime_error("The game's server can't listen on this machine");
    usual = port;
  });
  return port;
}

std::string Server::start() {
  _network = std::make_unique<httplib::Server>();
  // An idle connection would hold one of the library's few threads for seconds, while other requests wait.
  _network->set_keep_alive_max_count(1);
  const auto handle = [this](const httplib::Request& asked, const std::string& body,
                             httplib::Response& response) {
    // Needs "this->", because the new variable already hides the method of the same name here.
    const Answer answer = this->answer(Request::to(
        asked.target, asked.method, body, [&](const char* name) { return asked.get_header_value(name); }));
    response.status = answer.status;
    response.set_content(answer.body, answer.type);
  };
  // The lambdas copy "handle", which is gone when start() returns, while they live as long as the
  // network.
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
  // The library would let two servers share a port.
  _network->set_socket_options([](int socket) {
    // Lets the port of last time be bound again while its old connections are still closing.
    const int on = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  });
  // The options above must be set before takePort() binds, and the address before the thread
  // starts, since each Call is given it.
  _address = TovUtils::format("http://%s:%d", thisMachine, takePort());
  _listener = std::thread([this] { _network->listen_after_bind(); });
  // A server that is stopped before it listens would never end.
  while (!_network->is_running()) std::this_thread::yield();
  return _address;
}
