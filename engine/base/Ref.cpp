#include "engine/base/Ref.h"

#include <atomic>
#include <vector>

namespace {
// Counted atomically, because records are also made and destroyed by background jobs.
std::atomic<int> live{0};

// One a thread: what a background job creates stays until the job ends, whatever frames pass.
std::vector<Ref*>& pool() {
  static thread_local std::vector<Ref*> objects;
  return objects;
}
}  // namespace

Ref::Ref() {
  ++live;
}

Ref::~Ref() {
  --live;
}

void Ref::release() {
  if (--_count > 0) return;
  _life.reset();
  delete this;
}

void Ref::autorelease() {
  pool().push_back(this);
}

std::weak_ptr<const void> Ref::life() const {
  if (!_life) _life = std::make_shared<char>();
  return _life;
}

int Ref::liveCount() {
  return live;
}

void AutoreleasePool::drain() {
  // A destructor may add further objects, so the list is taken out first.
  std::vector<Ref*> objects;
  while (!pool().empty()) {
    objects.clear();
    objects.swap(pool());
    for (Ref* object : objects) object->release();
  }
}
