#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

// A listener of a TovDelegate, with the object by which it is taken out again.
template <class Signature>
struct TovFunction {
  const void* owner = nullptr;
  std::function<Signature> function;
};

// Tells several listeners of something, in the order in which they came:
//
//   _changed += {screen, whileAlive(screen, [screen](int count) { screen->draw(count); })};
//   _changed.invoke(3);
//   _changed.remove(screen);
template <class Signature>
class TovDelegate {
 public:
  using Listener = TovFunction<Signature>;

  // An owner who listens with that kind of function already isn't added again.
  TovDelegate& operator+=(Listener listener) {
    const bool isKnown = std::any_of(_listeners.begin(), _listeners.end(), [&](const auto& other) {
      return other->owner == listener.owner &&
             other->function.target_type() == listener.function.target_type();
    });
    if (!isKnown) _listeners.push_back(std::make_shared<Listener>(std::move(listener)));
    return *this;
  }

  void remove(const void* owner) {
    std::erase_if(_listeners, [owner](const auto& listener) { return listener->owner == owner; });
  }

  // Listeners may come and go meanwhile. Those who were there at the start are told, unless they leave before
  // their turn.
  template <class... Arguments>
  void invoke(const Arguments&... arguments) const {
    const auto present = _listeners;
    for (const auto& listener : present) {
      if (std::find(_listeners.begin(), _listeners.end(), listener) != _listeners.end())
        listener->function(arguments...);
    }
  }

 private:
  std::vector<std::shared_ptr<Listener>> _listeners;
};
