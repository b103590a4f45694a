#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>

// Long calculations beside the engine thread. A job is a plain function on a thread of its own; its
// result is handed over on the engine thread.
//
// The game has one state lock. The engine thread holds it always, except while it draws and waits for
// the next frame; a job holds it while it computes. So game code needs no other lock. A job calls only
// arithmetic, formulas and store reads, and breathe() in its loops.
class Jobs {
 public:
  // `done` runs on the engine thread, on a later frame, unless the job was cancelled.
  template <class Work, class Done>
  static void start(Work work, Done done) {
    using Result = std::invoke_result_t<Work>;
    if constexpr (std::is_void_v<Result>) {
      run(std::move(work), std::move(done));
    } else {
      auto result = std::make_shared<std::optional<Result>>();
      run([result, work = std::move(work)]() mutable { result->emplace(work()); },
          [result, done = std::move(done)]() mutable { done(std::move(**result)); });
    }
  }

  // Lets a waiting frame go first; at the latest a millisecond after the frame wants to run.
  // False once the job was cancelled: then it returns as soon as it can, its result is not used.
  // On the engine thread it does nothing and answers true.
  static bool breathe();

  // Cancels and joins all jobs, before anything that they read is thrown away.
  static void cancelAll();
  // Waits until all jobs have computed; their results arrive with the next frame. For tests.
  static void wait();
  static int running();

 private:
  static void run(std::function<void()> work, std::function<void()> done);
};

// Lets jobs compute while the engine thread draws or sleeps.
class StateUnlocked {
 public:
  StateUnlocked();
  ~StateUnlocked();
  StateUnlocked(const StateUnlocked&) = delete;
};
