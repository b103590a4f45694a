#pragma once

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

// What the layer calls again and again: timers, actions, receivers. The list may change while it is
// walked: what is added meanwhile waits for the next walk, what is removed is not visited any more, and
// the item that is visited lives until the visit has returned. Items have a member `bool removed`.
template <class Item>
class CallList {
 public:
  void add(Item item) { _items.push_back(std::make_shared<Item>(std::move(item))); }

  template <class Visit>
  void walk(Visit visit) {
    ++_walks;
    const size_t count = _items.size();
    for (size_t i = 0; i < count; ++i) {
      const std::shared_ptr<Item> item = _items[i];
      if (!item->removed) visit(*item);
    }
    --_walks;
    sweep();
  }

  // Null when no item fits.
  template <class Test>
  Item* find(Test test) const {
    for (const auto& item : _items) {
      if (!item->removed && test(*item)) return item.get();
    }
    return nullptr;
  }
  template <class Test>
  int count(Test test) const {
    return static_cast<int>(std::count_if(_items.begin(), _items.end(),
                                          [&](const auto& item) { return !item->removed && test(*item); }));
  }

  template <class Test>
  void removeIf(Test test) {
    for (const auto& item : _items) {
      if (!item->removed && test(*item)) remove(*item);
    }
    sweep();
  }
  // Removes an item during a walk: it is only marked, and swept out later.
  void remove(Item& item) {
    item.removed = true;
    _swept = false;
  }

 private:
  void sweep() {
    if (_walks > 0 || _swept) return;
    _swept = true;
    // Destroyed last, because their destructors may change the list again.
    std::vector<std::shared_ptr<Item>> removed;
    const auto firstRemoved =
        std::stable_partition(_items.begin(), _items.end(), [](const auto& item) { return !item->removed; });
    removed.assign(std::make_move_iterator(firstRemoved), std::make_move_iterator(_items.end()));
    _items.erase(firstRemoved, _items.end());
  }

  std::vector<std::shared_ptr<Item>> _items;
  int _walks = 0;
  bool _swept = true;
};
