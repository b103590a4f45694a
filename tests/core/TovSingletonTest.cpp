/*
 * Checks the life of singletons: made at the first getInstance(), set up by init(), and taken down
 * alone or through the registry. The destructors write to the shared `events`, from which the
 * tests read the order of destruction. Survivors of a restart go only when destroyAll() is given
 * true, as TearDown() does to leave nothing for the next test.
 */
#include "game/core/TovSingleton.h"

#include <gmock/gmock.h>

#include <chrono>
#include <set>
#include <string>
#include <thread>
#include <vector>

namespace {

std::vector<std::string> events;

class Catalogue : public TovSingleton<Catalogue> {
 public:
  // The instance must still be registered while it is destroyed, or getInstance() would not return
  // this object.
  ~Catalogue() override { events.push_back(getInstance() == this ? "catalogue gone" : "wrong instance"); }
  bool init() override {
    reachableInInit = getInstance() == this;
    return true;
  }
  bool reachableInInit = false;
};

class Shop : public TovSingleton<Shop> {
 public:
  ~Shop() override { events.push_back("shop gone"); }
  // Asking for the Catalogue here makes it part of Shop's setup, so Shop has to be destroyed
  // first.
  bool init() override { return Catalogue::getInstance() != nullptr; }
};

class Texts : public TovSingleton<Texts> {
 public:
  bool survivesRestart() const override { return true; }
};

class Slow : public TovSingleton<Slow> {
 public:
  bool init() override {
    // The pause gives other threads time to call getInstance() before `loaded` is set.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    loaded = true;
    return true;
  }
  bool loaded = false;
};

class TovSingletonTest : public testing::Test {
 protected:
  void SetUp() override { events.clear(); }
  void TearDown() override { SingletonRegistry::destroyAll(true); }
};

TEST_F(TovSingletonTest, InstanceIsReachableFromItsOwnInitAndDestructor) {
  EXPECT_FALSE(Catalogue::hasInstance());
  EXPECT_TRUE(Catalogue::getInstance()->reachableInInit);
  EXPECT_TRUE(Catalogue::hasInstance());
  Catalogue::destroyInstance();
  // Destroying twice is harmless: one event is recorded.
  Catalogue::destroyInstance();
  EXPECT_FALSE(Catalogue::hasInstance());
  EXPECT_THAT(events, testing::ElementsAre("catalogue gone"));
}

TEST_F(TovSingletonTest, RestartDropsUsersBeforeWhatTheyUseAndKeepsSurvivors) {
  Shop::getInstance();
  Texts* texts = Texts::getInstance();
  SingletonRegistry::destroyAll();
  EXPECT_THAT(events, testing::ElementsAre("shop gone", "catalogue gone"));
  EXPECT_FALSE(Shop::hasInstance());
  EXPECT_EQ(Texts::getInstance(), texts);
  SingletonRegistry::destroyAll(true);
  EXPECT_FALSE(Texts::hasInstance());
}

TEST_F(TovSingletonTest, ThreadsShareOneInstanceAndWaitForItsInit) {
  std::vector<Slow*> seen(8);
  // Not std::vector<bool>, which packs its elements into shared bytes: threads writing
  // neighbouring ones would race.
  std::vector<char> loaded(seen.size());
  std::vector<std::thread> threads;
  for (size_t i = 0; i < seen.size(); ++i) {
    threads.emplace_back([&, i] {
      seen[i] = Slow::getInstance();
      loaded[i] = seen[i]->loaded;
    });
  }
  for (auto& thread : threads) thread.join();
  EXPECT_EQ(std::set<Slow*>(seen.begin(), seen.end()).size(), 1u);
  EXPECT_THAT(loaded, testing::Each(true));
}

}  // namespace
