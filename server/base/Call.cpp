/*
 * Carries one request from its fields to the saved result. Documents are opened on demand and kept
 * with their first text, and a wallet is given its owner's "wallet" document. After the handler,
 * save compares each document with that text and writes only those that differ.
 */
#include "server/base/Call.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "game/core/TovUtils.h"
#include "server/base/Form.h"

// A negative useridx becomes 0, for -1 is the owner of the documents that all players share.
Call::Call(const Request& request, std::string address, Players& players, GameTables& tables, Dice& dice)
    : player(std::max(TovUtils::toInt(formField(request.query, "useridx")), 0)),
      fields(Json::parse(formField(request.body, "_data"))),
      address(std::move(address)),
      now(Clock::seconds()),
      players(players),
      tables(tables),
      dice(dice),
      _query(request.query) {}

int Call::number(size_t index) const {
  return index < values.size() ? TovUtils::toInt(values[index]) : 0;
}

std::string Call::query(const std::string& name) const {
  return formField(_query, name);
}

bool Call::hasQuery(const std::string& name) const {
  return _query.find("&" + name + "=") != std::string::npos;
}

Document& Call::documentOf(int owner, const std::string& feature) {
  const auto [entry, isNew] = _opened.try_emplace({owner, feature});
  Opened& opened = entry->second;
  if (isNew) {
    opened.document = Document::parse(players.readText(owner, feature));
    // The text comes from the parsed document, not from what was read, so that mere differences in
    // spacing do not count as a change.
    opened.text = opened.document.json().text();
  }
  return opened.document;
}

Wallet& Call::walletOf(int owner) {
  return _wallets.try_emplace(owner, documentOf(owner, "wallet"), tables, now).first->second;
}

bool Call::hasTraded() const {
  return std::ranges::any_of(_wallets, [](const auto& entry) { return entry.second.hasTraded(); });
}

void Call::forget(int owner) {
  _forgotten.push_back(owner);
}

bool Call::save() {
  for (const auto& [key, opened] : _opened) {
    const JsonText json = opened.document.json();
    if (json.text() == opened.text) continue;
    if (key.first == 0) return false;
    players.write(key.first, key.second, json);
    _hasChanged = true;
  }
  // This comes after the writes, or they would bring back documents of a forgotten player.
  for (const int owner : _forgotten) players.forget(owner);
  return true;
}
