#pragma once

#include <algorithm>
#include <type_traits>
#include <utility>
#include <vector>

// A list that holds a reference to each of its elements, as in Vector<InfoItems*>. A copy shares the
// elements. Elements may be sorted and swapped in place with the standard algorithms.
template <class Pointer>
class Vector {
  static_assert(std::is_pointer_v<Pointer>);

 public:
  Vector() = default;
  Vector(std::initializer_list<Pointer> elements) : Vector(std::vector<Pointer>(elements)) {}
  explicit Vector(std::vector<Pointer> elements) : _elements(std::move(elements)) { retainAll(); }
  Vector(const Vector& other) : _elements(other._elements) { retainAll(); }
  Vector(Vector&& other) noexcept : _elements(std::exchange(other._elements, {})) {}
  ~Vector() { clear(); }
  // The list is taken by value, so that the new elements are held before the old ones are let go.
  Vector& operator=(Vector other) noexcept {
    _elements.swap(other._elements);
    return *this;
  }

  size_t size() const { return _elements.size(); }
  bool empty() const { return _elements.empty(); }
  Pointer operator[](size_t index) const { return _elements[index]; }
  // Null when the index is out of range.
  Pointer at(long index) const {
    return index >= 0 && static_cast<size_t>(index) < size() ? _elements[index] : nullptr;
  }
  Pointer front() const { return empty() ? nullptr : _elements.front(); }
  Pointer back() const { return empty() ? nullptr : _elements.back(); }
  auto begin() { return _elements.begin(); }
  auto end() { return _elements.end(); }
  auto begin() const { return _elements.begin(); }
  auto end() const { return _elements.end(); }

  // -1 when the element is not in the list.
  long indexOf(const std::remove_pointer_t<Pointer>* element) const {
    const auto found = std::find(_elements.begin(), _elements.end(), element);
    return found == _elements.end() ? -1 : found - _elements.begin();
  }
  bool contains(const std::remove_pointer_t<Pointer>* element) const { return indexOf(element) >= 0; }

  void reserve(size_t count) { _elements.reserve(count); }
  void push(Pointer element) { insert(size(), element); }
  void insert(size_t index, Pointer element) {
    element->retain();
    _elements.insert(_elements.begin() + static_cast<long>(std::min(index, size())), element);
  }
  void append(const Vector& other) {
    const Vector added = other;  // the other list may be this one
    for (Pointer element : added) push(element);
  }
  void erase(size_t index) {
    if (index >= size()) return;
    const Pointer element = _elements[index];
    _elements.erase(_elements.begin() + static_cast<long>(index));
    element->release();
  }
  // Removes the first place where the element stands; absent, nothing happens.
  void remove(const std::remove_pointer_t<Pointer>* element) {
    const long index = indexOf(element);
    if (index >= 0) erase(static_cast<size_t>(index));
  }
  void clear() {
    const std::vector<Pointer> elements = std::exchange(_elements, {});
    for (Pointer element : elements) element->release();
  }

 private:
  void retainAll() {
    for (Pointer element : _elements) element->retain();
  }

  std::vector<Pointer> _elements;
};
