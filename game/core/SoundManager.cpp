/*
 * Keeps what plays in variables that all callers share: the effects by id, one Music for each
 * type, and the type that may be heard. The shorter start functions fill in the player's volume
 * and lead to the longest one. That checks type and volume, then either plays the file or has it
 * loaded first and is called again by the load's callback. When a piece of music ends,
 * playNextOfSequence starts the next of the sequence, if there is one.
 */
#include "game/core/SoundManager.h"

#include <functional>
#include <map>
#include <set>
#include <vector>

#include "engine/store/Store.h"

namespace {

constexpr const char* effectVolumeKey = "DATA_EFFECT";
constexpr const char* musicVolumeKey = "DATA_BGM";

struct Music {
  int id = Audio::none;
  // Kept while the music is off, for when it is turned on again.
  std::string path;
  // Counts what was asked for, so that a file that loads slowly does not replace newer music.
  int order = 0;

  void stop() {
    // Puts a load that is still on its way out of date, so that it can't start its music after the
    // stop.
    ++order;
    if (id != Audio::none) Audio::stop(id);
    id = Audio::none;
  }
};

float effectVolume = 1;
float musicVolume = 1;
E_SOUND_TYPE currentType = E_SOUND_TYPE::GAME;
Music gameMusic;
Music raceMusic;
std::map<int, std::string> playingEffects;
bool isPreloading = false;
std::set<std::string> preloadedFiles;
std::vector<std::string> sequence;
size_t sequenceIndex = 0;

Music& musicOf(E_SOUND_TYPE type) {
  return type == E_SOUND_TYPE::GAME ? gameMusic : raceMusic;
}

Music& currentMusic() {
  return musicOf(currentType);
}

bool mustLoad(const std::string& path) {
  return isPreloading && !preloadedFiles.contains(path);
}

void saveVolume(const char* key, float volume) {
  Store::setReal(key, volume);
  Store::flush();
}

void preload(const std::string& path, std::function<void()> then) {
  Audio::preload(path, [path, then = std::move(then)](bool isLoaded) {
    if (!isLoaded) return;
    // Must come before then(): the start function called there asks mustLoad again and would
    // otherwise load without end. After a failed load the path stays out, so the next start tries
    // again.
    preloadedFiles.insert(path);
    if (then) then();
  });
}

void playNextOfSequence() {
  if (sequence.empty()) return;
  // May reach the end of the list; SoundBgmSequenceStart then goes back to 0.
  ++sequenceIndex;
  SoundManager::SoundBgmSequenceStart();
}

// Takes up the music that was asked for last.
void restartMusic() {
  if (!currentMusic().path.empty()) SoundManager::SoundBgmStart(currentMusic().path, true, currentType);
}

}  // namespace

void SoundManager::InitSoundConfig() {
  effectVolume = static_cast<float>(Store::real(effectVolumeKey, 1));
  musicVolume = static_cast<float>(Store::real(musicVolumeKey, 1));
}

float SoundManager::GetSoundEffectVol() {
  return effectVolume;
}

void SoundManager::SetSoundEffectVol(float volume) {
  effectVolume = volume;
  saveVolume(effectVolumeKey, volume);
  for (const auto& [id, path] : playingEffects) Audio::setVolume(id, volume);
  if (volume == 0) SoundEffectStop();
}

float SoundManager::GetSoundBgmVol() {
  return musicVolume;
}

void SoundManager::SetSoundBgmVol(float volume) {
  // Set first, because SoundBgmResume may start music, which is refused while the stored volume is
  // 0.
  musicVolume = volume;
  saveVolume(musicVolumeKey, volume);
  for (const Music* music : {&gameMusic, &raceMusic}) {
    if (music->id != Audio::none) Audio::setVolume(music->id, volume);
  }
  if (volume == 0) {
    // Paused and not stopped, so that the music keeps its id and can be resumed when the volume is
    // raised.
    SoundBgmPause();
  } else if (!IsBgmPlaying()) {
    SoundBgmResume();
  }
}

int SoundManager::SoundEffectStart(const std::string& path, E_SOUND_TYPE type) {
  return SoundEffectStart(path, false, type);
}

int SoundManager::SoundEffectStart(const std::string& path, bool loop, E_SOUND_TYPE type) {
  return SoundEffectStart(path, loop, effectVolume, type);
}

int SoundManager::SoundEffectStart(const std::string& path, bool loop, float volume, E_SOUND_TYPE type) {
  // Asked again when a load ends, so a waiting effect is dropped if the type has changed or
  // effects were turned off meanwhile.
  if (type != currentType || !IsSoundEffect()) return Audio::none;
  if (mustLoad(path)) {
    SoundPreloadEffectStart(path, loop, volume, type);
    return loading;
  }
  const int id = Audio::play(path, loop, volume);
  if (id == Audio::none) return id;
  playingEffects[id] = path;
  Audio::onFinish(id, [](int finished, const std::string&) { playingEffects.erase(finished); });
  return id;
}

void SoundManager::SoundEffectStop() {
  for (const auto& [id, path] : playingEffects) Audio::stop(id);
  playingEffects.clear();
}

void SoundManager::SoundEffectPause() {
  for (const auto& [id, path] : playingEffects) Audio::pause(id);
}

void SoundManager::SoundEffectResume() {
  for (const auto& [id, path] : playingEffects) Audio::resume(id);
}

int SoundManager::SoundBgmStart(const std::string& path, E_SOUND_TYPE type) {
  return SoundBgmStart(path, true, type);
}

int SoundManager::SoundBgmStart(const std::string& path, bool loop, E_SOUND_TYPE type) {
  return SoundBgmStart(path, loop, musicVolume, type);
}

int SoundManager::SoundBgmStart(const std::string& path, bool loop, float volume, E_SOUND_TYPE type) {
  Music& music = currentMusic();
  if (type != currentType) return music.id;
  // Here loop and volume are ignored. The new order cancels other music that SoundPreloadBgmStart
  // began to load while this one played.
  if (IsBgmPlaying() && music.path == path) {
    ++music.order;
    return music.id;
  }
  music.stop();
  music.path = path;
  if (!IsSoundBgm()) return Audio::none;
  if (mustLoad(path)) {
    SoundPreloadBgmStart(path, loop, volume, type);
    return loading;
  }
  music.id = Audio::play(path, loop, volume);
  if (music.id != Audio::none) {
    Audio::onFinish(music.id, [](int, const std::string&) { playNextOfSequence(); });
  }
  return music.id;
}

// The path stays, so a later SoundBgmResume begins the same music anew.
void SoundManager::SoundBgmStop() {
  currentMusic().stop();
}

void SoundManager::SoundBgmPause() {
  if (currentMusic().id != Audio::none) Audio::pause(currentMusic().id);
}

void SoundManager::SoundBgmResume() {
  if (currentMusic().id != Audio::none) {
    Audio::resume(currentMusic().id);
  } else {
    restartMusic();
  }
}

bool SoundManager::IsBgmPlaying() {
  return IsPlaying(currentMusic().id);
}

void SoundManager::SoundBgmSequenceAdd(const std::string& path) {
  sequence.push_back(path);
  sequenceIndex = 0;
}

void SoundManager::SoundBgmSequenceClear() {
  sequence.clear();
  sequenceIndex = 0;
}

void SoundManager::SoundBgmSequenceStart() {
  if (sequence.empty()) return;
  if (sequenceIndex >= sequence.size()) sequenceIndex = 0;
  // Without a loop, since the next piece starts only when this one ends. While RACE is the current
  // type, asking for GAME starts nothing.
  SoundBgmStart(sequence[sequenceIndex], false, E_SOUND_TYPE::GAME);
}

void SoundManager::SoundStop() {
  Audio::stopAll();
  playingEffects.clear();
  // The other type's music has no id by now, since ChangeSoundState stops everything before it
  // switches.
  currentMusic().stop();
}

void SoundManager::SoundPause() {
  Audio::pauseAll();
}

void SoundManager::SoundResume() {
  Audio::resumeAll();
}

void SoundManager::SoundStop(int id) {
  Audio::stop(id);
  playingEffects.erase(id);
  if (currentMusic().id == id) currentMusic().stop();
}

void SoundManager::SoundPause(int id) {
  Audio::pause(id);
}

void SoundManager::SoundResume(int id) {
  Audio::resume(id);
}

Audio::State SoundManager::getState(int id) {
  return Audio::state(id);
}

bool SoundManager::IsPlaying(int id) {
  return id != Audio::none && getState(id) == Audio::State::playing;
}

void SoundManager::ChangeSoundState(E_SOUND_TYPE type) {
  if (type == currentType) return;
  // Must come before the switch, as SoundStop clears the id of the current type's music.
  SoundStop();
  currentType = type;
  if (type != E_SOUND_TYPE::GAME) return;
  // The next race begins without music, while the game's path was kept and is started again below.
  raceMusic.path.clear();
  restartMusic();
}

void SoundManager::SetAutoPreload(bool isOn) {
  isPreloading = isOn;
}

bool SoundManager::IsAutoPreload() {
  return isPreloading;
}

void SoundManager::SoundPreload(const std::string& path) {
  preload(path, nullptr);
}

void SoundManager::SoundPreloadEffectStart(const std::string& path, bool loop, float volume,
                                           E_SOUND_TYPE type) {
  // Copies the values, since the load may end after the caller's own are gone.
  preload(path, [=] { SoundEffectStart(path, loop, volume, type); });
}

void SoundManager::SoundPreloadBgmStart(const std::string& path, bool loop, float volume, E_SOUND_TYPE type) {
  // Each request takes a new number. From 0, starting A makes it 1 in stop and 2 here, then
  // starting B makes it 3 and 4. When A is loaded, 2 is not 4 and A is dropped; B still matches
  // and starts.
  preload(path, [=, order = ++musicOf(type).order] {
    if (order == musicOf(type).order) SoundBgmStart(path, loop, volume, type);
  });
}

void SoundManager::SoundUnload(const std::string& path) {
  // Forgotten here as well, so that with preloading on the next start loads the file again before
  // it plays.
  preloadedFiles.erase(path);
  Audio::unload(path);
}

void SoundManager::SoundUnload() {
  preloadedFiles.clear();
  Audio::unloadAll();
}
