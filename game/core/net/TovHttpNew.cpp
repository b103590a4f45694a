/*
 * Builds a request from its fields, sends it and hands the judged reply to the caller. The send
 * method completes the address, puts the fields into it for GET or into the body otherwise, and
 * then takes a key for exactly this address and body. A response counts only while its request is
 * in the shared _vecRequest. Its reply goes to the callback first, then to Receipts and Balances.
 */
#include "game/core/net/TovHttpNew.h"

#include "game/core/SafeFormat.h"
#include "game/core/TextManager.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/core/items/Balances.h"
#include "game/core/net/RequestKeys.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/MovedAccount.h"
#include "game/shell/account/Receipts.h"
#include "game/shell/platform/TovNative.h"

std::string TovHttpNew::_strRootUrl;
bool TovHttpNew::_isGuest = false;
Vector<HttpRequest*> TovHttpNew::_vecRequest;

TovHttpNew::TovHttpNew(HttpRequest::Type method, const std::string& path) : _method(method) {
  const bool isWholeAddress = path.starts_with("http://") || path.starts_with("https://");
  _url = isWholeAddress ? path : _strRootUrl + path;
}

TovHttpNew TovHttpNew::ofPlayer(const std::string& path) {
  TovHttpNew request(HttpRequest::Type::POST, path);
  request.setData("_useridx", AccountManager::getInstance()->getUserIdx());
  return request;
}

TovHttpNew TovHttpNew::aboutPlayer(const std::string& path) {
  return {HttpRequest::Type::GET, SafeFormat::fill(path, AccountManager::getInstance()->getUserIdx())};
}

std::string TovHttpNew::addressOf(const std::string& link) {
  return link.starts_with('/') ? _strRootUrl + link : link;
}

void TovHttpNew::send(Callback callback) {
  HttpRequest* request = HttpRequest::create(_method, _url + "?" + commonQuery());
  if (_method == HttpRequest::Type::GET) {
    for (const TovHttpModelNew& field : _fields) request->url += "&" + field.queryText();
  } else if (!_fields.empty()) {
    request->body = "_data=" + TovAes256::URLEncode(TovHttpModelNew::object(_fields).text());
  }
  // Address and body must be complete by now: the same two are hashed again when the key is kept,
  // and a later change to them would hide the key from the next attempt.
  const std::string key = RequestKeys::getInstance()->take(request->url + request->body);
  request->headers = {"Content-Type: application/x-www-form-urlencoded",
                      std::string(RequestKeys::header) + ": " + key};
  // No other server learns the id, which opens the account, or can say that it has moved.
  const bool isForGameServer = _url.starts_with(_strRootUrl + "/");
  if (isForGameServer) {
    request->headers.push_back(std::string(movedAccount::idHeader) + ": " +
                               TovAes256::URLEncode(AccountManager::getInstance()->getUserID()));
  }
  request->callback = [key, isForGameServer, callback = std::move(callback)](HttpRequest* answered,
                                                                             HttpResponse* response) {
    // Comes before all else, so a dropped reply runs no callback and gives no key back.
    if (!_vecRequest.contains(answered)) return;
    _vecRequest.remove(answered);
    if (isForGameServer && response->status == movedAccount::status) return movedAccount::leave();
    const ServerReply reply(response);
    // Must precede the callback, which may send the same request again at once and then needs to
    // find this key.
    if (!reply) RequestKeys::getInstance()->keep(answered->url + answered->body, key);
    if (callback) callback(reply);
    Receipts::note(reply);
    Balances::getInstance()->takeNewest(reply);
  };
  // Listed before it is sent, since the callback above ignores a request that is not in the list.
  _vecRequest.push(request);
  Http::setTimeouts(30, 30);
  Http::send(request);
}

// Being part of the address, these values also decide which key is found: the same request in
// another language counts as a different one.
std::string TovHttpNew::commonQuery() {
  return TovUtils::format("_platform=aos&_lang=%s&_version=%s&useridx=%d",
                          TextManager::getInstance()->getLang().c_str(), TovNative::GetGameVersion().c_str(),
                          AccountManager::getInstance()->getUserIdx());
}
