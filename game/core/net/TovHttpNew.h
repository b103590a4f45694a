#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/net/Http.h"
#include "game/core/net/ServerReply.h"
#include "game/core/net/TovHttpModelNew.h"

// One request to the game server:
//
//   TovHttpNew request(HttpRequest::Type::POST, "/v1/event/info");
//   request.setData("_userid", AccountManager::getInstance()->getUserID());
//   request.send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
class TovHttpNew {
 public:
  using Callback = std::function<void(const ServerReply&)>;

  // A path that begins with "http://" or "https://" is the whole address; all others go to the game server.
  TovHttpNew(HttpRequest::Type method, const std::string& path);
  // A POST that carries the player's number as "_useridx", as most do.
  static TovHttpNew ofPlayer(const std::string& path);
  // A GET of a path that has a "%d" for the player's number.
  static TovHttpNew aboutPlayer(const std::string& path);

  // The whole address of a link from the settings or a table. One that begins with "/" is a page or a
  // file of the game server; all others stay as they are.
  static std::string addressOf(const std::string& link);

  // Adds a field; the values are those that TovHttpModelNew takes.
  template <class... Values>
  void setData(const std::string& name, Values&&... values) {
    _fields.emplace_back().setData(name, std::forward<Values>(values)...);
  }
  void setDataDouble(const std::string& name, double value) {
    _fields.emplace_back().setDataDouble(name, value);
  }
  void setDataObjecArray(const std::string& name, const std::vector<TovHttpModelNew>& objects) {
    _fields.emplace_back().setDataObjArray(name, objects);
  }

  // The callback is called once, on the engine thread, with whatever came of it. There are no retries.
  void send(Callback callback = nullptr);

  // The address of the game server without a "/" at its end.
  static std::string _strRootUrl;
  // Whether that one runs in another player's game, which this one has joined.
  static bool _isGuest;
  // The requests whose replies are awaited. Clearing the list drops these replies.
  static Vector<HttpRequest*> _vecRequest;

 private:
  static std::string commonQuery();

  HttpRequest::Type _method;
  std::string _url;
  std::vector<TovHttpModelNew> _fields;
};
