#pragma once

#include <functional>
#include <memory>
#include <new>
#include <utility>

// Base of everything that is shared by counting: nodes, records, managers, actions, events.
// An object starts with a count of 1 and is deleted when the count reaches 0.
class Ref {
 public:
  Ref(const Ref&) = delete;
  Ref& operator=(const Ref&) = delete;
  virtual ~Ref();

  void retain() { ++_count; }
  void release();
  // Gives up one hold when the frame ends, so that the caller of a create function may still take it.
  void autorelease();
  int referenceCount() const { return _count; }

  // Expires when the object is destroyed; what must not outlive the object tests it.
  std::weak_ptr<const void> life() const;

  // How many objects exist now; tests find leaks with it.
  static int liveCount();

 protected:
  Ref();

 private:
  int _count = 1;
  mutable std::shared_ptr<const void> _life;
};

// The holds given up with autorelease since the last frame.
class AutoreleasePool {
 public:
  // Releases them all, also those that are added meanwhile. The frame step calls it after all callbacks.
  static void drain();
};

// An owning pointer: holds one reference for as long as it points to the object.
template <class T>
class RefPtr {
 public:
  RefPtr() = default;
  RefPtr(std::nullptr_t) {}
  RefPtr(T* object) : _object(object) {
    if (_object) _object->retain();
  }
  RefPtr(const RefPtr& other) : RefPtr(other._object) {}
  RefPtr(RefPtr&& other) noexcept : _object(std::exchange(other._object, nullptr)) {}
  template <class U>
  RefPtr(const RefPtr<U>& other) : RefPtr(other.get()) {}
  ~RefPtr() {
    if (_object) _object->release();
  }

  RefPtr& operator=(RefPtr other) noexcept {
    std::swap(_object, other._object);
    return *this;
  }

  // Takes over the count of 1 that a new object starts with.
  static RefPtr adopt(T* object) {
    RefPtr pointer;
    pointer._object = object;
    return pointer;
  }

  T* get() const { return _object; }
  T* operator->() const { return _object; }
  T& operator*() const { return *_object; }
  operator T*() const { return _object; }

 private:
  T* _object = nullptr;
};

// What every static create function does: construct, initialise, autorelease. Null when that fails.
template <class T, class Init>
T* makeWith(Init init) {
  T* object = new (std::nothrow) T();
  if (!object) return nullptr;
  if (!init(object)) {
    object->release();
    return nullptr;
  }
  object->autorelease();
  return object;
}

// Initialised by the init function that takes the arguments.
template <class T, class... Arguments>
T* make(Arguments&&... arguments) {
  return makeWith<T>([&](T* object) { return object->init(std::forward<Arguments>(arguments)...); });
}

// Ties a function to an object's life: once the object is gone, a call does nothing, and while the
// call runs the object stays. Replies and other late callbacks reach screens only through this.
template <class Function>
auto whileAlive(Ref* owner, Function function) {
  return [owner, life = owner->life(), function = std::move(function)](auto&&... arguments) mutable {
    if (life.expired()) return;
    const RefPtr<Ref> keep(owner);
    function(std::forward<decltype(arguments)>(arguments)...);
  };
}

// An empty function object means "nobody" and stays empty.
template <class... Arguments>
std::function<void(Arguments...)> whileAlive(Ref* owner, std::function<void(Arguments...)> function) {
  if (!function) return nullptr;
  return whileAlive<std::function<void(Arguments...)>>(owner, std::move(function));
}
