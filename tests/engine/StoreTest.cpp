#include "engine/store/Store.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Clock.h"
#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"

namespace {

class StoreTest : public testing::Test {
 protected:
  StoreTest() {
    std::string name = (std::filesystem::temp_directory_path() / "storetest.XXXXXX").string();
    _folder = mkdtemp(name.data());
    Clock::set(0);
    open();
  }
  ~StoreTest() override {
    Store::close();
    Clock::reset();
    std::filesystem::remove_all(_folder);
  }
  void open() { Store::open(devices::database(file())); }
  std::string file() const { return _folder + "/store.db"; }
  // What another program would find on disk now.
  std::map<std::string, std::string> onDisk() const {
    std::map<std::string, std::string> found;
    devices::database(file())->load([&found](std::string key, std::string value) { found[key] = value; });
    return found;
  }

  std::string _folder;
};

}  // namespace

TEST_F(StoreTest, EveryKindComesBackAfterARestart) {
  Store::setText("text", std::string("a'\"\0ü\n", 7));
  Store::setInteger("int_", -2147483647 - 1);
  Store::setBoolean("bool", true);
  Store::setReal("real", 0.1f);
  Store::setText("empty", "");
  Store::setText("gone", "x");
  Store::close();
  open();
  Store::remove("gone");
  Store::remove("never there");
  Store::close();
  open();

  EXPECT_EQ(Store::text("text"), std::string("a'\"\0ü\n", 7));
  EXPECT_EQ(Store::integer("int_"), -2147483647 - 1);
  EXPECT_TRUE(Store::boolean("bool"));
  EXPECT_EQ(Store::real("real"), 0.1f);
  EXPECT_TRUE(Store::has("empty"));
  EXPECT_EQ(Store::text("gone", "otherwise"), "otherwise");
  EXPECT_EQ(Store::keys(), (std::vector<std::string>{"bool", "empty", "int_", "real", "text"}));
  // Read as another kind, a value converts.
  EXPECT_EQ(Store::integer("bool"), 1);
  EXPECT_EQ(Store::text("int_"), "-2147483648");
}

TEST_F(StoreTest, FramesGoToDiskWithinASecondOrAfterAFlush) {
  Store::setInteger("a", 1);
  Store::frameDone();
  EXPECT_TRUE(onDisk().empty());
  Clock::set(1000);
  Store::frameDone();
  EXPECT_EQ(onDisk().size(), 1u);

  Store::setInteger("a", 2);
  Store::flush();
  Store::setInteger("b", 2);  // the same frame goes on
  EXPECT_EQ(onDisk()["a"], "1");
  Store::frameDone();
  EXPECT_EQ(onDisk(), (std::map<std::string, std::string>{{"a", "2"}, {"b", "2"}}));

  Store::remove("a");
  Clock::set(-3600'000);  // the player set the clock back
  Store::frameDone();
  EXPECT_EQ(onDisk().count("a"), 0u);
}

TEST_F(StoreTest, AFailedWriteIsTriedAgain) {
  struct Full : StoreDevice {
    explicit Full(std::vector<Change>& out) : written(out) {}
    void load(const std::function<void(std::string, std::string)>&) override {}
    bool write(const std::vector<Change>& changes) override {
      if (!std::exchange(full, false)) written = changes;
      return !written.empty();
    }
    std::vector<Change>& written;
    bool full = true;
  };
  std::vector<StoreDevice::Change> written;
  Store::open(std::make_unique<Full>(written));
  Store::setInteger("a", 1);
  Store::flush();
  Store::frameDone();
  EXPECT_TRUE(written.empty());
  Store::setInteger("b", 1);
  Clock::set(1000);
  Store::frameDone();
  EXPECT_EQ(written.size(), 2u);
}

TEST_F(StoreTest, ADamagedFileIsPutAsideAndSavingGoesOn) {
  Store::close();
  std::ofstream(file()) << std::string(5000, 'x');
  open();
  Store::setInteger("a", 1);
  Store::close();
  EXPECT_EQ(onDisk()["a"], "1");
  EXPECT_EQ(std::filesystem::file_size(file() + ".damaged"), 5000u);
}

TEST_F(StoreTest, WhatIsLeftOfAHalfDamagedFileIsSavedAnew) {
  constexpr int keys = 1000;
  for (int key = 0; key < keys; ++key) Store::setText("key" + std::to_string(key), std::string(100, 'v'));
  Store::close();
  const auto size = std::filesystem::file_size(file());
  std::fstream(file(), std::ios::in | std::ios::out).seekp(static_cast<long>(size / 2))
      << std::string(size / 4, 'x');
  open();
  const std::vector<std::string> left = Store::keys();
  EXPECT_GT(left.size(), 0u);
  EXPECT_LT(left.size(), 1u * keys);
  Store::setText("new", "1");
  Store::close();
  EXPECT_EQ(onDisk().size(), left.size() + 1);
  EXPECT_EQ(std::filesystem::file_size(file() + ".damaged"), size);

  // Another damaged file doesn't take the place of the first.
  std::ofstream(file()) << std::string(5000, 'x');
  open();
  EXPECT_EQ(std::filesystem::file_size(file() + ".damaged"), size);
  EXPECT_EQ(std::filesystem::file_size(file() + ".damaged2"), 5000u);
}

TEST_F(StoreTest, AFileThatCantBeReadNowIsLeftAsItIs) {
  Store::setInteger("gold", 5);
  Store::close();
  int locked[2];
  ASSERT_EQ(pipe(locked), 0);
  const pid_t other = fork();
  if (other == 0) {
    struct flock all {};
    all.l_type = F_WRLCK;
    const int database = ::open(file().c_str(), O_RDWR);
    if (fcntl(database, F_SETLK, &all) == 0 && write(locked[1], "", 1) == 1) pause();
    _exit(1);
  }
  char ready;
  EXPECT_EQ(read(locked[0], &ready, 1), 1);
  open();
  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
  for (const int end : locked) close(end);

  EXPECT_FALSE(Store::has("gold"));
  Store::setInteger("gold", 0);
  Store::close();
  EXPECT_EQ(onDisk()["gold"], "5");
}

// A frame sets all keys to its own number; the game is killed while it plays.
TEST_F(StoreTest, AKilledGameLosesAtMostASecondAndNeverHalfAFrame) {
  constexpr int keys = 50;
  Store::close();
  for (const int frames : {1, 15, 43, 200}) {
    int numbers[2];
    ASSERT_EQ(pipe(numbers), 0);
    const pid_t game = fork();
    if (game == 0) {
      open();
      for (int frame = 1;; ++frame) {
        for (int key = 0; key < keys; ++key) Store::setInteger("key" + std::to_string(key), frame);
        Clock::set(frame * 100);  // ten frames a second
        Store::frameDone();
        if (write(numbers[1], &frame, sizeof frame) < 0) _exit(1);
      }
    }
    close(numbers[1]);
    int last = 0;
    while (last < frames && read(numbers[0], &last, sizeof last) == sizeof last) continue;
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    while (read(numbers[0], &last, sizeof last) == sizeof last) continue;
    close(numbers[0]);

    open();
    const int saved = Store::integer("key0");
    for (int key = 0; key < keys; ++key) EXPECT_EQ(Store::integer("key" + std::to_string(key)), saved);
    EXPECT_GE(saved, last - 10);
    for (const std::string& key : Store::keys()) Store::remove(key);
    Store::close();
  }
}
