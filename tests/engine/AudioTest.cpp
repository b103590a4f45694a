/*
 * Plays sounds through the engine's audio interface and compares what a fake device, `audio`, and
 * the finish handlers have recorded. A test ends sounds by their path with `audio.finish` and then
 * runs a frame, because the handlers are called from the frame and not from the device. The last
 * test opens the real speakers instead and waits in real time.
 */
#include "engine/audio/Audio.h"

#include <filesystem>
#include <thread>

#include "engine/device/Devices.h"
#include "tests/support/EngineTest.h"

class AudioTest : public EngineTest {
 protected:
  // The handler can be set after the sound has started, since an end is told in a later frame.
  // Sounds started with Audio::play directly leave nothing in `finished`.
  int play(const std::string& path, bool loop = false) {
    const int id = Audio::play(path, loop);
    Audio::onFinish(id, [this](int, const std::string& path) { finished.push_back(path); });
    return id;
  }
  std::vector<std::string> finished;
};

TEST_F(AudioTest, OnlyWhatEndsByItselfIsFinished) {
  const int music = play("music", true);
  const int stopped = play("stopped");
  play("hit");
  play("hit");
  Audio::stop(stopped);
  // Ends both sounds of this path, so two entries are due. The looping music below has no end of
  // its own and plays on.
  audio.finish("hit");
  audio.finish("music");
  EXPECT_TRUE(finished.empty());
  run(1);
  EXPECT_EQ(finished, (std::vector<std::string>{"hit", "hit"}));
  EXPECT_EQ(Audio::state(music), Audio::State::playing);
  EXPECT_EQ(Audio::state(stopped), Audio::State::error);
}

TEST_F(AudioTest, MusicGoesOnInsideTheFinishCall) {
  const int first = Audio::play("first");
  Audio::onFinish(first, [](int, const std::string&) { Audio::play("second"); });
  audio.finish("first");
  run(1);
  EXPECT_EQ(audio.sounding("second"), 1);
  EXPECT_EQ(audio.plays.size(), 2u);
}

TEST_F(AudioTest, ASoundStoppedByAnothersFinishCallIsNotFinished) {
  const int first = Audio::play("first"), second = play("second");
  // Both sounds have ended before the frame comes. The handler of the first must still drop the
  // end of the second, which is already waiting to be told.
  Audio::onFinish(first, [=](int, const std::string&) { Audio::stop(second); });
  audio.finish("first");
  audio.finish("second");
  step();
  EXPECT_TRUE(finished.empty());
}

TEST_F(AudioTest, PausesAndStopsOneOrAll) {
  const int first = play("first");
  play("second");
  Audio::pause(first);
  EXPECT_EQ(Audio::state(first), Audio::State::paused);
  EXPECT_EQ(audio.sounding("first") + audio.sounding("second"), 1);
  Audio::pauseAll();
  EXPECT_EQ(audio.sounding("second"), 0);
  // Also wakes `first`, which was paused by itself before pauseAll.
  Audio::resumeAll();
  EXPECT_EQ(audio.sounding("first") + audio.sounding("second"), 2);
  Audio::setVolume(first, 0.5f);
  EXPECT_EQ(audio.plays[0].volume, 0.5f);
  Audio::stopAll();
  run(1);
  EXPECT_TRUE(finished.empty());
}

TEST_F(AudioTest, PreloadsTellOnALaterFrame) {
  audio.missing = {"none"};
  std::string told;
  Audio::preload("there", [&told](bool loaded) { told += loaded ? "there " : "?"; });
  Audio::preload("none", [&told](bool loaded) { told += loaded ? "?" : "none"; });
  EXPECT_EQ(told, "");
  run(1);
  EXPECT_EQ(told, "there none");
  EXPECT_EQ(Audio::play("none"), Audio::none);
  Audio::unloadAll();
  EXPECT_TRUE(audio.loaded.empty());
}

// The real device, with the sound going nowhere.
TEST_F(AudioTest, TheSpeakersPlayAFileToItsEnd) {
  // SDL chooses its driver when audio is opened, so this has to come before Audio::open.
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Audio::open(devices::speakers());
  // Silence: a header and 413 empty bytes are 26 milliseconds.
  std::string music;
  for (int i = 0; i < 8; ++i) music += "\xFF\xFB\x90\x64" + std::string(413, '\0');
  addFile("Sound/beep.mp3", music);

  bool loaded = false;
  Audio::preload("Sound/beep.mp3", [&loaded](bool done) { loaded = done; });
  // Loading takes real time: up to 2000 rounds of at least a millisecond, then the test fails
  // instead of hanging.
  for (int i = 0; i < 2000 && !loaded; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    step();
  }
  EXPECT_TRUE(loaded);
  EXPECT_EQ(Audio::play("Sound/none.mp3"), Audio::none);
  // The same file loops beside the one that ends, and must not add a second entry to `finished`.
  const int loop = play("Sound/beep.mp3", true);
  play("Sound/beep.mp3");
  for (int i = 0; i < 2000 && finished.empty(); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    step();
  }
  EXPECT_EQ(finished, std::vector<std::string>{"Sound/beep.mp3"});
  EXPECT_EQ(Audio::state(loop), Audio::State::playing);
}
