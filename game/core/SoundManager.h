#pragma once

#include <string>

#include "engine/audio/Audio.h"
#include "game/core/E_SOUND_TYPE.h"

// Plays effects and one music, with the volumes that the player chose. A sound is heard only while its
// type is the current one; each type remembers its own music.
//
// The start functions give the id of the sound, Audio::none when nothing is played, or `loading` when it
// starts as soon as its file is loaded.
class SoundManager {
 public:
  static constexpr int loading = -2;

  // Reads the volumes that the player chose.
  static void InitSoundConfig();
  // Volumes go from 0 to 1.
  static float GetSoundEffectVol();
  static void SetSoundEffectVol(float volume);
  static bool IsSoundEffect() { return GetSoundEffectVol() != 0; }
  static float GetSoundBgmVol();
  static void SetSoundBgmVol(float volume);
  static bool IsSoundBgm() { return GetSoundBgmVol() != 0; }

  static int SoundEffectStart(const std::string& path, E_SOUND_TYPE type = E_SOUND_TYPE::GAME);
  static int SoundEffectStart(const std::string& path, bool loop, E_SOUND_TYPE type);
  static int SoundEffectStart(const std::string& path, bool loop, float volume, E_SOUND_TYPE type);
  static void SoundEffectStop();
  static void SoundEffectPause();
  static void SoundEffectResume();

  // Music that plays already goes on without a break.
  static int SoundBgmStart(const std::string& path, E_SOUND_TYPE type = E_SOUND_TYPE::GAME);
  static int SoundBgmStart(const std::string& path, bool loop, E_SOUND_TYPE type);
  static int SoundBgmStart(const std::string& path, bool loop, float volume, E_SOUND_TYPE type);
  static void SoundBgmStop();
  static void SoundBgmPause();
  static void SoundBgmResume();
  static bool IsBgmPlaying();

  // Pieces of music that play one after the other, for ever.
  static void SoundBgmSequenceAdd(const std::string& path);
  static void SoundBgmSequenceClear();
  static void SoundBgmSequenceStart();

  // Every sound, or the one with the id.
  static void SoundStop();
  static void SoundPause();
  static void SoundResume();
  static void SoundStop(int id);
  static void SoundPause(int id);
  static void SoundResume(int id);
  static Audio::State getState(int id);
  static bool IsPlaying(int id);

  // Silences the current type. Going back to the game's own takes up its music again.
  static void ChangeSoundState(E_SOUND_TYPE type);

  // Whether a sound's file is loaded in the background before it plays for the first time.
  static void SetAutoPreload(bool isOn);
  static bool IsAutoPreload();
  static void SoundPreload(const std::string& path);
  static void SoundPreloadEffectStart(const std::string& path, bool loop, float volume, E_SOUND_TYPE type);
  static void SoundPreloadBgmStart(const std::string& path, bool loop, float volume, E_SOUND_TYPE type);
  // Unloads one sound file, or all of them.
  static void SoundUnload(const std::string& path);
  static void SoundUnload();
};
