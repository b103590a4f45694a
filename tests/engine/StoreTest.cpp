/*
 * Runs the Store against real SQLite files in a folder of its own, and plays through restarts,
 * kills, damaged files and refused system calls. Values set in the Store reach the file through
 * frameDone, once a second has passed or a flush asked for it, or through close. The tests then
 * look at the disk through a second device, or lay down a file and its log by hand and open them
 * again. The Clock stands still unless a test moves it, so the writes come at known frames. The
 * tests that fork close the Store first.
 */
#include "engine/store/Store.h"

#include <fcntl.h>
#include <pthread.h>
#include <signal.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Clock.h"
#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"
#include "engine/files/Files.h"
#include "tests/support/FailingSystem.h"

// Only a power failure shows the difference, and a busy disk would make these tests wait for seconds.
extern "C" int fsync(int) {
  return 0;
}
extern "C" int fdatasync(int) {
  return 0;
}

namespace {

class StoreTest : public testing::Test {
 protected:
  StoreTest() {
    // mkdtemp writes the final name over the six X in place, so it needs a buffer that it may
    // change.
    std::string name = (std::filesystem::temp_directory_path() / "storetest.XXXXXX").string();
    _folder = mkdtemp(name.data());
    // Comes before open, so that the store's first second starts at 0 and a test can end it with
    // 1000.
    Clock::set(0);
    open();
  }
  ~StoreTest() override {
    // The Store lets go of its file before the folder is deleted, and the reset gives later tests
    // the real time again.
    Store::close();
    Clock::reset();
    std::filesystem::remove_all(_folder);
  }
  void open() { Store::open(devices::database(file())); }
  std::string file() const { return _folder + "/store.db"; }
  // What another program would find on disk now.
  std::map<std::string, std::string> onDisk() const {
    std::map<std::string, std::string> found;
    // The device is a temporary that ends with this statement, so none of its locks or handles
    // outlast the call. The Store may have the same file open meanwhile.
    devices::database(file())->load([&found](std::string key, std::string value) { found[key] = value; });
    return found;
  }
  // Sets so many keys in each frame of a game.
  void play(const std::string& value, int keys, int frames = 1) {
    open();
    for (int frame = 0; frame < frames; ++frame) {
      // The value ends in the number of the frame, so 60 frames of "killed" leave "killed59" in
      // each key.
      for (int key = 0; key < keys; ++key) Store::setText(std::to_string(key), value + std::to_string(frame));
      // Without the flush, frames at a standing clock would wait for a second that never passes.
      Store::flush();
      Store::frameDone();
    }
  }
  // Ends the game as if it was killed, and gives back the file and its log.
  std::pair<std::string, std::string> endKilled() {
    // Both files are read while the Store still has them open. SQLite moves the log into the file
    // and deletes it when the last connection closes, so close comes after the reading, and lay
    // then puts the earlier bytes back.
    const std::pair left(Files::read(file()), Files::read(file() + "-wal"));
    Store::close();
    lay(left.first, left.second);
    return left;
  }
  void lay(const std::string& content, const std::string& log) {
    Files::write(file(), content);
    Files::write(file() + "-wal", log);
  }

  std::string _folder;
};

// A disk without room for the first write.
struct Full : StoreDevice {
  explicit Full(std::vector<Change>& out) : written(out) {}
  void load(const std::function<void(std::string, std::string)>&) override {}
  bool write(const std::vector<Change>& changes) override {
    // The first call finds full set, clears it, keeps nothing and returns false. Later calls store
    // their changes and succeed. The list belongs to the test, as the Store owns the device and
    // may destroy it first.
    if (!std::exchange(full, false)) written = changes;
    return !written.empty();
  }
  std::vector<Change>& written;
  bool full = true;
};

// While it lives, the system has no room for another thread.
class NoThreads {
 public:
  NoThreads() {
    pthread_getattr_default_np(&_usual);
    pthread_attr_t huge = _usual;
    // A thread started without attributes of its own takes the default stack size. No address
    // space holds 2^60 bytes, so starting one fails until the destructor puts the usual attributes
    // back.
    pthread_attr_setstacksize(&huge, size_t{1} << 60);
    pthread_setattr_default_np(&huge);
  }
  ~NoThreads() { pthread_setattr_default_np(&_usual); }

 private:
  pthread_attr_t _usual;
};

}  // namespace

TEST_F(StoreTest, EveryKindComesBackAfterARestart) {
  // The length is given because the text holds a zero byte, at which a plain literal would end. It
  // counts bytes: ü takes two of the seven.
  Store::setText("text", std::string("a'\"\0ü\n", 7));
  Store::setInteger("int_", -2147483647 - 1);
  Store::setBoolean("bool", true);
  Store::setReal("real", 0.1f);
  Store::setText("empty", "");
  Store::setText("gone", "x");
  Store::close();
  open();
  // The key was written by an earlier run, so the removal has to reach the disk and not just drop
  // a change that is still waiting.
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
  // No time has passed since the store was opened, so the change still waits in memory.
  EXPECT_TRUE(onDisk().empty());
  Clock::set(1000);
  Store::frameDone();
  EXPECT_EQ(onDisk().size(), 1u);

  Store::setInteger("a", 2);
  Store::flush();
  Store::setInteger("b", 2);  // the same frame goes on
  // A flush in the middle of a frame writes nothing by itself. It marks the frame to be written at
  // its end, so that a and b arrive together.
  EXPECT_EQ(onDisk()["a"], "1");
  Store::frameDone();
  EXPECT_EQ(onDisk(), (std::map<std::string, std::string>{{"a", "2"}, {"b", "2"}}));

  Store::remove("a");
  Clock::set(-3600'000);  // the player set the clock back
  // The time since the last write is now negative. The frame is written all the same, or saving
  // would stop for an hour.
  Store::frameDone();
  EXPECT_EQ(onDisk().count("a"), 0u);
}

TEST_F(StoreTest, AFailedWriteIsTriedAgain) {
  std::vector<StoreDevice::Change> written;
  Store::open(std::make_unique<Full>(written));
  Store::setInteger("a", 1);
  Store::flush();
  Store::frameDone();
  // The flush led to the write that Full refuses. The change to a must stay waiting, so that the
  // next write carries it along with b and brings two changes.
  EXPECT_TRUE(written.empty());
  Store::setInteger("b", 1);
  Clock::set(1000);
  Store::frameDone();
  EXPECT_EQ(written.size(), 2u);
}

TEST_F(StoreTest, NothingFollowsTheLastWrite) {
  Store::setInteger("a", 1);
  Store::endWriting();
  Store::setInteger("a", 2);
  Store::setInteger("b", 2);
  // Values set after endWriting can still be read in memory, but close doesn't bring them to the
  // disk.
  EXPECT_EQ(Store::integer("b"), 2);
  Store::close();
  EXPECT_EQ(onDisk(), (std::map<std::string, std::string>{{"a", "1"}}));

  // Also when the disk takes it only later.
  std::vector<StoreDevice::Change> written;
  Store::open(std::make_unique<Full>(written));
  Store::setInteger("a", 1);
  // This write is refused, so close has to try it again. It may carry what was set up to here,
  // which is a alone, and not b.
  Store::endWriting();
  Store::setInteger("b", 2);
  Store::close();
  ASSERT_EQ(written.size(), 1u);
  EXPECT_EQ(written[0].key, "a");
}

TEST_F(StoreTest, ADamagedFileIsPutAsideAndSavingGoesOn) {
  Store::close();
  // Bytes that are no SQLite header, so nothing can be read from the file and the Store starts
  // empty.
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
  // Opening for both reading and writing keeps the rest of the content, where writing alone would
  // empty the file. A quarter is overwritten from the middle on, so the size stays the same and
  // both ends stay sound.
  std::fstream(file(), std::ios::in | std::ios::out).seekp(static_cast<long>(size / 2))
      << std::string(size / 4, 'x');
  open();
  const std::vector<std::string> left = Store::keys();
  EXPECT_GT(left.size(), 0u);
  EXPECT_LT(left.size(), 1u * keys);
  Store::setText("new", "1");
  Store::close();
  // The new file holds the keys that survived and the new one, which shows that the survivors were
  // written again and not just kept in memory.
  EXPECT_EQ(onDisk().size(), left.size() + 1);
  EXPECT_EQ(std::filesystem::file_size(file() + ".damaged"), size);

  // Another damaged file doesn't take the place of the first.
  std::ofstream(file()) << std::string(5000, 'x');
  open();
  EXPECT_EQ(std::filesystem::file_size(file() + ".damaged"), size);
  EXPECT_EQ(std::filesystem::file_size(file() + ".damaged2"), 5000u);
}

// A killed game leaves its log, which belongs to no other file than the one that it was written for.
TEST_F(StoreTest, ABackupIsReadAsItWasAndAKilledGameLosesNothing) {
  struct Backup {
    std::string content;
    std::map<std::string, std::string> values;
  };
  const auto backUp = [this] {
    // Closing first leaves everything in the file itself, so its content is a whole backup without
    // a log.
    Store::close();
    const auto values = onDisk();
    return Backup{Files::read(file()), values};
  };
  for (const int frames : {1, 60}) {
    SCOPED_TRACE(frames);
    play("small", 20);
    const Backup small = backUp();
    play("large", 2000);
    const Backup last = backUp();
    play("killed", 300, frames);
    const auto [left, log] = endKilled();
    // The kill came while another copy of the file's first page went into the log, which begins with one.
    constexpr size_t logHeader = 32, frameHeader = 24;
    // Adds the log's first frame once more at its end, with its 24 bytes of header but just 50
    // bytes of its page, like a write that broke off.
    const std::string cutOff = log + log.substr(logHeader, frameHeader + 50);
    EXPECT_EQ(onDisk()["299"], "killed" + std::to_string(frames - 1));
    // The killed game set keys 0 to 299 again, which were already among the 2000, so the count
    // stays.
    EXPECT_EQ(onDisk().size(), 2000u);
    play("later", 3000);
    const Backup later = backUp();

    // The log was written for the killed game's file, so it is foreign to all four. The empty
    // backup comes last and leaves no keys behind, which the next round's count of 2000 relies on.
    for (const Backup& backup : {small, last, later, Backup{}}) {
      for (const std::string& foreign : {log, cutOff}) {
        SCOPED_TRACE(std::to_string(backup.values.size()) + " beside " + std::to_string(foreign.size()));
        lay(backup.content, foreign);
        // lay has written an empty file. Without it, the log lies there alone.
        if (backup.content.empty()) Files::removeFile(file());
        EXPECT_EQ(onDisk(), backup.values);
        // The pair is kept under other names just as it was found, before the backup is opened
        // without the log.
        EXPECT_TRUE(Files::read(file() + ".found") == backup.content);
        EXPECT_TRUE(Files::read(file() + ".found-wal") == foreign);
        // Copies left from one round could make the next one pass.
        for (const char* part : {".found", ".found-wal"}) Files::removeFile(file() + part);
      }
    }
  }
}

TEST_F(StoreTest, ADamagedFileIsPutAsideAsItWasFoundWithItsLog) {
  play("old", 2000);
  Store::close();
  play("new", 1);
  auto [content, log] = endKilled();
  // The file is damaged but the log is not. The value "new0" was set after the last clean close,
  // so reading it shows that the log still counts.
  std::fill_n(content.begin() + static_cast<long>(content.size() / 2), 5000, 'x');
  lay(content, log);
  EXPECT_EQ(onDisk()["0"], "new0");
  EXPECT_TRUE(Files::read(file() + ".damaged") == content);
  EXPECT_TRUE(Files::read(file() + ".damaged-wal") == log);
}

TEST_F(StoreTest, AFileThatCantBeUsedNowIsLeftAsItIs) {
  Store::setInteger("gold", 5);
  Store::close();
  int locked[2];
  ASSERT_EQ(pipe(locked), 0);
  // Locks of this kind belong to a process and don't hold against their own, so it takes a second
  // process to keep the file busy.
  const pid_t other = fork();
  if (other == 0) {
    // With all fields zero, the lock starts at the first byte and has no end, so it covers the
    // whole file.
    struct flock all {};
    all.l_type = F_WRLCK;
    const int database = ::open(file().c_str(), O_RDWR);
    // The byte tells the test that the lock is held. The process then sleeps with it until it is
    // killed.
    if (fcntl(database, F_SETLK, &all) == 0 && write(locked[1], "", 1) == 1) pause();
    // Leaves without the destructors and exit handlers that it shares with the test's process.
    _exit(1);
  }
  char ready;
  EXPECT_EQ(read(locked[0], &ready, 1), 1);
  // The error must name the file, and the lock must not be taken for damage: after the other
  // process is gone, the value is still there.
  EXPECT_THAT([this] { open(); }, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(file())));
  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
  for (const int end : locked) close(end);
  EXPECT_EQ(onDisk()["gold"], "5");
}

TEST_F(StoreTest, TheLogOfALongGameMovesIntoTheFile) {
  constexpr size_t size = 100'000;
  const auto playOn = [](int frames) {
    for (int frame = 0; frame < frames; ++frame) {
      // The letter changes with every frame, as the same text again might not count as a change.
      Store::setText("a", std::string(size, static_cast<char>('a' + frame % 2)));
      Store::flush();
      Store::frameDone();
    }
  };
  {
    const NoThreads refused;
    // That is about 45 MB of changes. With no thread to move them, they stay in the log and the
    // file remains smaller than one value, yet the Store doesn't count this as failing.
    playOn(450);
    EXPECT_FALSE(Store::isFailing());
    EXPECT_LT(std::filesystem::file_size(file()), size);
  }
  playOn(1);
  // The move runs beside the game, so the test looks every 10 ms and gives up after 10 seconds.
  for (int i = 0; i < 1000 && std::filesystem::file_size(file()) < size; ++i) usleep(10'000);
  EXPECT_GE(std::filesystem::file_size(file()), size);
}

// Whatever the system refuses at whichever moment, the next start has it all: a sound file stays where it is,
// and of a damaged one both its copy and what can be read of it are there.
TEST_F(StoreTest, AFailingSystemCostsNothing) {
  for (int key = 0; key < 300; ++key) Store::setText("key" + std::to_string(key), std::string(100, 'v'));
  Store::close();
  const std::string sound = Files::read(file());
  std::string damaged = sound;
  std::fill_n(damaged.begin() + static_cast<long>(damaged.size() / 2), 5000, 'x');

  struct Problem {
    int error;
    bool forGood;
  };
  for (const std::string& content : {sound, damaged}) {
    const auto restore = [&] {
      // The whole folder goes, so that no log or copy from the round before can help this one.
      std::filesystem::remove_all(_folder);
      std::filesystem::create_directory(_folder);
      std::ofstream(file()) << content;
    };
    restore();
    // What an undisturbed start can read is the measure for all the disturbed ones.
    const size_t readable = onDisk().size();
    for (const auto& [error, forGood] :
         {Problem{ENOSPC, true}, {EACCES, true}, {EMFILE, true}, {EIO, true}, {EIO, false}}) {
      bool isOver = false;
      // The failure sets in after 0, 1, 3, 7, 15 and so on calls. The loop ends with the first
      // round that gets through without meeting it, or with the first failed check.
      for (int calls = 0; !isOver && !HasFailure(); calls += 1 + calls) {
        SCOPED_TRACE(std::string(strerror(error)) + " after " + std::to_string(calls));
        restore();
        {
          const FailingSystem system(error, calls, forGood);
          try {
            // The device is closed again at once, while the system still refuses, so its closing
            // is tested too.
            devices::database(file());
          } catch (const std::runtime_error&) {
            // A start may give up with an exception, but a sound file must then be unchanged to
            // the byte.
            EXPECT_TRUE(content == damaged || Files::read(file()) == sound);
          }
          isOver = !FailingSystem::hasFailed();
        }
        // The system works again here, so this is the next start.
        EXPECT_EQ(onDisk().size(), readable);
        EXPECT_EQ(std::filesystem::exists(file() + ".damaged"), content == damaged);
        EXPECT_TRUE(content == sound || Files::read(file() + ".damaged") == damaged);
      }
    }
  }
}

// The log must not look like another file's, wherever the steps at a start were cut off.
TEST_F(StoreTest, AKilledGameLosesNothingAfterAStartInWhichTheDiskFailed) {
  Store::close();
  bool isOver = false;
  // Goes up one call at a time, so that a start is cut off at each of its steps. The file is kept
  // from round to round, and the number written tells the rounds apart.
  for (int calls = 0; !isOver && !HasFailure(); ++calls) {
    SCOPED_TRACE(calls);
    std::unique_ptr<StoreDevice> game;
    {
      const FailingSystem system(EIO, calls, true);
      try {
        game = devices::database(file());
      } catch (const std::runtime_error&) {
      }
      isOver = !FailingSystem::hasFailed();
    }
    // The start gave up, so there is no game that could lose anything.
    if (!game) continue;
    EXPECT_TRUE(game->write({{"calls", std::to_string(calls)}}));
    const std::string content = Files::read(file()), log = Files::read(file() + "-wal");
    // Closing would move the log into the file, so both were read before and are laid down again
    // after, as endKilled does for the Store.
    game = nullptr;
    lay(content, log);
    EXPECT_EQ(onDisk()["calls"], std::to_string(calls));
  }
}

// A frame sets all keys to its own number; the game is killed while it plays.
TEST_F(StoreTest, AKilledGameLosesAtMostASecondAndNeverHalfAFrame) {
  constexpr int keys = 50;
  // An SQLite connection must not be carried across a fork, so the game opens its own.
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
        // The number is sent after frameDone has returned, so a frame that the test hears of has
        // been through the Store.
        if (write(numbers[1], &frame, sizeof frame) < 0) _exit(1);
      }
    }
    // With this end open, the reading after the kill would wait forever instead of coming to the
    // end of the pipe.
    close(numbers[1]);
    int last = 0;
    while (last < frames && read(numbers[0], &last, sizeof last) == sizeof last) continue;
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    while (read(numbers[0], &last, sizeof last) == sizeof last) continue;
    // All numbers that were still in the pipe have been read by now, so last is the latest frame
    // that the game reported.
    close(numbers[0]);

    open();
    const int saved = Store::integer("key0");
    for (int key = 0; key < keys; ++key) EXPECT_EQ(Store::integer("key" + std::to_string(key)), saved);
    // Ten frames of 100 ms make the one second that may be lost. The saved frame can also be newer
    // than last, if the kill came between its write and its report.
    EXPECT_GE(saved, last - 10);
    // Otherwise high numbers from this round could hide a loss in the next.
    for (const std::string& key : Store::keys()) Store::remove(key);
    Store::close();
  }
}
