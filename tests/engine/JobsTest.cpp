/*
 * Runs work beside the frames and checks what passes between the two. Jobs::start takes the work
 * and a second function for its result; wait() lets the work finish, but the second function runs
 * with a later step(). Jobs and frames take turns under one lock, so long work calls breathe() to
 * let a frame in and stops when that returns false.
 */
#include "engine/app/Jobs.h"

#include <atomic>
#include <thread>

#include "engine/base/Random.h"
#include "tests/support/EngineTest.h"

class JobsTest : public EngineTest {};

TEST_F(JobsTest, TheResultArrivesWithALaterFrame) {
  expectNoLeaks();
  std::string result;
  int plain = 0;
  Jobs::start([] { return std::string("computed"); }, [&result](std::string text) { result = text; });
  Jobs::start([] {}, [&plain] { ++plain; });
  Jobs::wait();
  EXPECT_EQ(Jobs::running(), 0);
  EXPECT_EQ(result, "");
  step();
  EXPECT_EQ(result, "computed");
  EXPECT_EQ(plain, 1);
}

// Frames and jobs change the same plain numbers. A thread sanitizer build finds any access without the
// lock, the sums find any that got lost.
TEST_F(JobsTest, FramesAndJobsTakeTurns) {
  int64_t shared = 0, added = 0;
  int results = 0;
  for (int job = 0; job < 3; ++job) {
    const auto work = [&] {
      for (int i = 0; i < 20'000; ++i) {
        ++shared;
        ++added;
        if (!Jobs::breathe()) break;
      }
    };
    Jobs::start(work, [&results] { ++results; });
  }
  int frames = 0;
  // The limit ends the loop if a result never comes. A frame adds one to shared alone, so at the
  // end shared is 60'000 plus the frames.
  for (; results < 3 && frames < 100'000; ++frames) {
    ++shared;
    step();
  }
  EXPECT_EQ(results, 3);
  EXPECT_EQ(added, 60'000);
  EXPECT_EQ(shared, added + frames);
}

TEST_F(JobsTest, AWaitingFrameGoesFirst) {
  using Clock = std::chrono::steady_clock;
  std::atomic<bool> started = false;
  const auto forever = [&started] {
    started = true;
    while (Jobs::breathe()) continue;
  };
  Jobs::start(forever, [] { ADD_FAILURE() << "the job was cancelled"; });
  while (!started) step();
  std::vector<Clock::duration> frames;
  for (int i = 0; i < 20; ++i) {
    const auto start = Clock::now();
    step();
    frames.push_back(Clock::now() - start);
  }
  // The median: a busy machine may hold up single frames.
  std::nth_element(frames.begin(), frames.begin() + 10, frames.end());
  EXPECT_LT(frames[10], std::chrono::milliseconds(10));
  // The work ends only when breathe() returns false, so without this call the job would run on.
  Jobs::cancelAll();
  EXPECT_EQ(Jobs::running(), 0);
  run(0.1f);
}

TEST_F(JobsTest, ACancelledResultIsDroppedWithWhatItHolds) {
  expectNoLeaks();
  RefPtr<Node> held = Node::create();
  Jobs::start([held] { return held; }, [held](RefPtr<Node>) { ADD_FAILURE(); });
  Jobs::wait();  // computed, but not handed over
  Jobs::cancelAll();
  // The last reference outside the job goes here; a node still held by either of its functions
  // would count as a leak.
  held = nullptr;
  step();
}

TEST_F(JobsTest, AJobDrawsItsOwnRandomNumbers) {
  Random::seed(7);
  const uint32_t expected = Random::draw();
  Random::seed(7);
  Jobs::start(
      [] {
        Random::seed(1);
        return Random::draw();
      },
      [](uint32_t) {});
  Jobs::wait();
  // If the job shared this generator, its seed of 1 would decide the number drawn here.
  EXPECT_EQ(Random::draw(), expected);
  EXPECT_TRUE(Jobs::breathe());
}
