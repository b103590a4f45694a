#include "engine/app/Jobs.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/base/Ref.h"

namespace {

using SteadyClock = std::chrono::steady_clock;

// What a job may keep computing while a frame waits.
constexpr auto turn = std::chrono::milliseconds(1);

// The one state lock: the engine thread holds it from the start of the program. A frame that wants it
// goes before all jobs, but lets one of those that wait have a turn first; else a loop that never
// sleeps would starve them.
class StateLock {
 public:
  void lockForEngine() {
    std::unique_lock guard(_mutex);
    _engineWaits = true;
    _freed.wait(guard, [this] { return !_taken && (_turnTaken || _waitingJobs == 0); });
    _engineWaits = false;
    _taken = true;
  }

  void unlockForEngine() {
    const std::lock_guard guard(_mutex);
    _taken = false;
    _turnTaken = false;
    _freed.notify_all();
  }

  void lockForJob() {
    std::unique_lock guard(_mutex);
    ++_waitingJobs;
    _freed.wait(guard, [this] { return !_taken && !(_engineWaits && _turnTaken); });
    --_waitingJobs;
    _taken = true;
    _turnTaken = true;
    _turnStart = SteadyClock::now();
  }

  void unlockForJob() {
    const std::lock_guard guard(_mutex);
    _taken = false;
    _freed.notify_all();
  }

  // Cheap while no frame waits.
  void breathe() {
    if (!_engineWaits || SteadyClock::now() - _turnStart < turn) return;
    unlockForJob();
    lockForJob();
  }

 private:
  std::mutex _mutex;
  std::condition_variable _freed;
  std::atomic<bool> _engineWaits = false;
  bool _taken = true;
  bool _turnTaken = false;  // by a job since the engine let go
  int _waitingJobs = 0;
  SteadyClock::time_point _turnStart;  // only the job that holds the lock uses it
};

StateLock stateLock;

struct Job {
  std::function<void()> work;
  std::function<void()> done;
  std::thread thread;
  std::atomic<bool> cancelled = false;
  std::atomic<bool> computed = false;
};

// Used by the engine thread only.
std::vector<std::shared_ptr<Job>> jobs;

thread_local Job* current = nullptr;

void finish(const std::shared_ptr<Job>& job) {
  if (job->thread.joinable()) job->thread.join();
  jobs.erase(std::remove(jobs.begin(), jobs.end(), job), jobs.end());
  const auto done = std::exchange(job->done, nullptr);
  if (done && !job->cancelled) done();
}

// All of it under the lock, so that the objects which the functions hold are let go safely.
void compute(const std::shared_ptr<Job>& job) {
  stateLock.lockForJob();
  current = job.get();
  if (!job->cancelled) job->work();
  job->work = nullptr;
  AutoreleasePool::drain();
  Engine::post([job] { finish(job); });
  job->computed = true;
  stateLock.unlockForJob();
}

}  // namespace

void Jobs::run(std::function<void()> work, std::function<void()> done) {
  const auto job = std::make_shared<Job>();
  job->work = std::move(work);
  job->done = std::move(done);
  jobs.push_back(job);
  job->thread = std::thread([job] { compute(job); });
}

bool Jobs::breathe() {
  if (!current) return true;
  stateLock.breathe();
  return !current->cancelled;
}

void Jobs::cancelAll() {
  for (const auto& job : jobs) job->cancelled = true;
  wait();
  // Their results, perhaps posted already, find nothing to call.
  for (const auto& job : std::exchange(jobs, {})) job->done = nullptr;
}

void Jobs::wait() {
  const StateUnlocked unlocked;
  for (const auto& job : jobs) {
    if (job->thread.joinable()) job->thread.join();
  }
}

int Jobs::running() {
  return static_cast<int>(
      std::count_if(jobs.begin(), jobs.end(), [](const auto& job) { return !job->computed; }));
}

StateUnlocked::StateUnlocked() {
  stateLock.unlockForEngine();
}

StateUnlocked::~StateUnlocked() {
  stateLock.lockForEngine();
}
