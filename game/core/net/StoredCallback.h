#pragma once

#include <functional>
#include <utility>

// Whom a manager tells about the reply to one kind of request. A new request of the kind replaces the one
// that waits; an empty callback is no call.
//
//   void ShopManager::requestInfo(Done done) { _infoDone = std::move(done); … }
//   void ShopManager::responseInfo(const ServerReply& reply) { …; _infoDone.call(reply.isSuccess()); }
template <class... Arguments>
class StoredCallback {
 public:
  using Function = std::function<void(Arguments...)>;

  StoredCallback& operator=(Function function) {
    _function = std::move(function);
    return *this;
  }
  explicit operator bool() const { return static_cast<bool>(_function); }

  // Takes the callback out first, so that it may send the next request of its kind.
  void call(Arguments... arguments) {
    if (const Function function = std::exchange(_function, nullptr)) function(arguments...);
  }
  // Later replies reach the same callback, unless it is replaced meanwhile.
  void callAndKeep(Arguments... arguments) const {
    if (const Function function = _function) function(arguments...);
  }

 private:
  Function _function;
};
