#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "game/core/Json.h"
#include "server/base/Calendar.h"
#include "server/base/Dice.h"
#include "server/base/Document.h"
#include "server/base/GameTables.h"
#include "server/base/Paths.h"
#include "server/base/Players.h"
#include "server/base/Request.h"
#include "server/base/Wallet.h"

// All that a handler is given for one request. What it changes in documents and wallets is saved together
// once it has answered, or not at all.
class Call {
 public:
  Call(const Request& request, std::string address, Players& players, GameTables& tables, Dice& dice);

  // What stands in the path where the pattern has a place.
  std::vector<std::string> values;
  // The player who asks; 0 before the login, and nothing of that one can be changed.
  const int player;
  // The fields of a POST.
  const Json fields;
  // The address of this server without a "/" at its end.
  const std::string address;
  // The time in seconds since the epoch, which is the same throughout the request.
  const int64_t now;
  Players& players;
  GameTables& tables;
  Dice& dice;

  // A number from the path; 0 when it is none.
  int number(size_t index) const;
  // A field of a GET; "" when there is none.
  std::string query(const std::string& name) const;
  bool hasQuery(const std::string& name) const;
  Calendar today() const { return Calendar(now); }

  // What a feature remembers of the player who asks, or of another one.
  Document& document(const std::string& feature) { return documentOf(player, feature); }
  Document& documentOf(int owner, const std::string& feature);
  // What a feature remembers for all players together, such as the chat.
  Document& shared(const std::string& feature) { return documentOf(everybody, feature); }
  Wallet& wallet() { return walletOf(player); }
  Wallet& walletOf(int owner);
  // Whether the request has paid or charged anybody.
  bool hasTraded() const;
  // When a wait of the player ends, for the notification that the game shows then.
  Document& endOfWait(const std::string& kind) { return document("waits")[kind]; }
  // Deletes a player with all that is known of him, also what this request has changed.
  void forget(int owner);

  // Writes what was changed. False when that belongs to somebody who is not logged in.
  bool save();
  // Whether there was anything to write.
  bool hasChanged() const { return _hasChanged; }

 private:
  static constexpr int everybody = -1;

  struct Opened {
    Document document;
    // The document's text as it was read, to see whether it has changed.
    std::string text;
  };

  std::string _query;
  std::map<std::pair<int, std::string>, Opened> _opened;
  std::map<int, Wallet> _wallets;
  std::vector<int> _forgotten;
  bool _hasChanged = false;
};
