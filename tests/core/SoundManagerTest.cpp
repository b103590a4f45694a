#include "game/core/SoundManager.h"

#include "engine/store/Store.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_SOUND_TYPE game = E_SOUND_TYPE::GAME;
constexpr E_SOUND_TYPE race = E_SOUND_TYPE::RACE;

class SoundManagerTest : public GameTest {
 protected:
  SoundManagerTest() { SoundManager::InitSoundConfig(); }
  // The state would otherwise reach the next test: the race, a sequence, preloading or music still
  // playing.
  ~SoundManagerTest() override {
    SoundManager::ChangeSoundState(game);
    SoundManager::SoundBgmSequenceClear();
    SoundManager::SetAutoPreload(false);
    SoundManager::SoundUnload();
    SoundManager::SoundStop();
  }
};

TEST_F(SoundManagerTest, EffectsFollowTheirVolume) {
  SoundManager::SoundEffectStart("a.mp3", true, game);
  SoundManager::SetSoundEffectVol(0.5f);
  EXPECT_EQ(audio.plays[0].volume, 0.5f);
  // Volume 0 stops what is sounding, refuses new effects and is stored under DATA_EFFECT.
  SoundManager::SetSoundEffectVol(0);
  EXPECT_EQ(audio.sounding("a.mp3"), 0);
  EXPECT_EQ(SoundManager::SoundEffectStart("a.mp3"), Audio::none);
  EXPECT_EQ(Store::real("DATA_EFFECT", 1), 0);

  Store::setReal("DATA_EFFECT", 0.25);
  // The stored volume takes effect when the configuration is read again.
  SoundManager::InitSoundConfig();
  SoundManager::SoundEffectStart("a.mp3");
  EXPECT_EQ(audio.plays.back().volume, 0.25f);
}

TEST_F(SoundManagerTest, TheSameMusicGoesOnAndAnotherReplacesIt) {
  const int first = SoundManager::SoundBgmStart("a.mp3");
  EXPECT_EQ(SoundManager::SoundBgmStart("a.mp3"), first);
  SoundManager::SoundBgmStart("b.mp3");
  EXPECT_EQ(audio.sounding("a.mp3"), 0);
  SoundManager::SoundBgmPause();
  // Replacing paused music drops it for good: the resume does not bring b.mp3 back.
  SoundManager::SoundBgmStart("c.mp3");
  SoundManager::SoundResume();
  EXPECT_EQ(audio.sounding("b.mp3"), 0);
  EXPECT_EQ(audio.sounding("c.mp3"), 1);
  EXPECT_EQ(audio.plays.size(), 3u);
}

TEST_F(SoundManagerTest, MusicAskedForInSilenceStartsWithTheVolume) {
  SoundManager::SetSoundBgmVol(0);
  // Nothing plays yet, but the request is remembered and starts as soon as the volume rises.
  EXPECT_EQ(SoundManager::SoundBgmStart("a.mp3"), Audio::none);
  SoundManager::SetSoundBgmVol(0.5f);
  EXPECT_EQ(audio.sounding("a.mp3"), 1);
  SoundManager::SetSoundBgmVol(0);
  EXPECT_FALSE(SoundManager::IsBgmPlaying());
  SoundManager::SetSoundBgmVol(1);
  EXPECT_TRUE(SoundManager::IsBgmPlaying());
  // Going silent and loud again continues the same play instead of starting a second one.
  EXPECT_EQ(audio.plays.size(), 1u);
  EXPECT_EQ(audio.plays[0].volume, 1);
}

TEST_F(SoundManagerTest, TheRaceTakesTheMusicOverAndHandsItBack) {
  SoundManager::SoundBgmStart("game.mp3");
  SoundManager::ChangeSoundState(race);
  const int id = SoundManager::SoundBgmStart("race.mp3", race);
  // While the race holds the sound, music for the game changes nothing and returns the id of the
  // race music.
  EXPECT_EQ(SoundManager::SoundBgmStart("other.mp3", game), id);
  EXPECT_EQ(SoundManager::SoundEffectStart("click.mp3", game), Audio::none);
  EXPECT_EQ(audio.sounding("game.mp3"), 0);
  // The game music comes back without being asked for again.
  SoundManager::ChangeSoundState(game);
  EXPECT_EQ(audio.sounding("race.mp3"), 0);
  EXPECT_EQ(audio.sounding("game.mp3"), 1);
}

TEST_F(SoundManagerTest, SoundsStartOnceTheyAreLoaded) {
  SoundManager::SetAutoPreload(true);
  audio.missing.insert("missing.mp3");
  // While a file loads, the caller gets this value instead of an id; the sound starts in a later
  // step.
  EXPECT_EQ(SoundManager::SoundEffectStart("missing.mp3"), SoundManager::loading);
  EXPECT_EQ(SoundManager::SoundEffectStart("a.mp3"), SoundManager::loading);
  EXPECT_TRUE(audio.plays.empty());
  step();
  EXPECT_EQ(audio.sounding("a.mp3"), 1);
  EXPECT_GE(SoundManager::SoundEffectStart("a.mp3"), 0);

  // What was asked for last is heard, however long its file takes.
  SoundManager::SoundBgmStart("old.mp3");
  SoundManager::SoundBgmStart("new.mp3");
  step();
  EXPECT_EQ(audio.sounding("old.mp3"), 0);
  EXPECT_EQ(audio.sounding("new.mp3"), 1);
  SoundManager::SoundBgmStart("late.mp3");
  // Stopping also cancels music that is still loading.
  SoundManager::SoundBgmStop();
  step();
  EXPECT_EQ(audio.sounding("late.mp3"), 0);
}

TEST_F(SoundManagerTest, ASequencePlaysForEver) {
  SoundManager::SoundBgmSequenceAdd("a.mp3");
  SoundManager::SoundBgmSequenceAdd("b.mp3");
  SoundManager::SoundBgmSequenceStart();
  // Finishing the latest play moves on to the next entry, and after b.mp3 the sequence wraps
  // around to a.mp3.
  for (const char* next : {"b.mp3", "a.mp3", "b.mp3"}) {
    audio.finish(audio.plays.back().path);
    step();
    EXPECT_EQ(audio.plays.back().path, next);
  }
}

}  // namespace
