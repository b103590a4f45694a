#include "Orchestra.h"

#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <mutex>
#include <random>
#include <stdexcept>

#include "Instruments.h"

namespace {

constexpr const char* soundfont = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";

// What a channel can be told, by its number in the MIDI standard.
constexpr int volume = 7, side = 10, expression = 11;
constexpr int calm = 111;  // the expression of a note that doesn't swell

// What a player does at a moment.
struct Event {
  enum Kind { release, swell, strike };  // in this order where they fall together
  size_t frame;
  Kind kind;
  int channel;
  int key = 0;
  int force = 0;
};

class Synth {
 public:
  explicit Synth(bool inHall)
      : _settings(new_fluid_settings(), delete_fluid_settings), _synth(nullptr, delete_fluid_synth) {
    fluid_settings_setnum(_settings.get(), "synth.sample-rate", orchestra::rate);
    fluid_settings_setint(_settings.get(), "synth.midi-channels", 32);
    fluid_settings_setint(_settings.get(), "synth.chorus.active", 0);
    fluid_settings_setint(_settings.get(), "synth.reverb.active", inHall);
    fluid_settings_setnum(_settings.get(), "synth.reverb.room-size", 0.6);
    fluid_settings_setnum(_settings.get(), "synth.reverb.damp", 0.3);
    fluid_settings_setnum(_settings.get(), "synth.reverb.width", 1);
    // Loads only the instruments that play.
    fluid_settings_setint(_settings.get(), "synth.dynamic-sample-loading", 1);
    static std::mutex oneAtATime;  // the library prepares itself on first use, without a lock
    const std::lock_guard guard(oneAtATime);
    _synth.reset(new_fluid_synth(_settings.get()));
    _font = fluid_synth_sfload(_synth.get(), soundfont, 0);
    if (_font == FLUID_FAILED) throw std::runtime_error(std::string("can't load ") + soundfont);
  }

  // Gives the instrument's channel; it takes its seat when it is first asked for.
  int channelOf(const std::string& name) {
    const auto [seat, isNew] = _channels.emplace(name, int(_channels.size()));
    const int channel = seat->second;
    if (!isNew) return channel;
    constexpr int drumKit = 128;
    const Instrument& instrument = instrumentOf(name);
    const int bank = instrument.drum ? drumKit : 0;
    if (fluid_synth_program_select(_synth.get(), channel, _font, bank, instrument.program) == FLUID_FAILED)
      throw std::runtime_error(std::string(soundfont) + " has no " + name);
    fluid_synth_cc(_synth.get(), channel, volume, instrument.volume);
    fluid_synth_cc(_synth.get(), channel, side, instrument.side);
    fluid_synth_cc(_synth.get(), channel, expression, calm);
    return channel;
  }

  // Fills the samples, left and right in turn.
  void play(const std::vector<Event>& events, std::vector<float>& samples) {
    size_t now = 0;
    const auto playUntil = [&](size_t frame) {
      const size_t end = std::min(frame, samples.size() / 2);
      if (end <= now) return;
      float* from = &samples[2 * now];
      fluid_synth_write_float(_synth.get(), int(end - now), from, 0, 2, from, 1, 2);
      now = end;
    };
    for (const Event& event : events) {
      playUntil(event.frame);
      switch (event.kind) {
        case Event::release:
          fluid_synth_noteoff(_synth.get(), event.channel, event.key);
          break;
        case Event::swell:
          fluid_synth_cc(_synth.get(), event.channel, expression, event.force);
          break;
        case Event::strike:
          fluid_synth_noteon(_synth.get(), event.channel, event.key, event.force);
      }
    }
    playUntil(samples.size() / 2);
  }

 private:
  std::unique_ptr<fluid_settings_t, void (*)(fluid_settings_t*)> _settings;
  std::unique_ptr<fluid_synth_t, void (*)(fluid_synth_t*)> _synth;
  int _font;
  std::map<std::string, int> _channels;
};

// Bows and breath let a note grow and ebb, the more the longer it is.
void addSwell(std::vector<Event>& events, const Note& note, size_t start, int channel) {
  constexpr double step = 0.05, longest = 1.5;
  const double growth = (127 - calm) * std::min(1.0, note.length / longest);
  for (double time = 0; time < note.length; time += step) {
    const int force = calm + int(growth * std::sin(M_PI * time / note.length));
    events.push_back({start + size_t(time * orchestra::rate), Event::swell, channel, 0, force});
  }
}

// In the order in which they happen.
std::vector<Event> eventsOf(const Sound& sound, Synth& synth) {
  std::vector<Note> notes = sound.notes;
  std::stable_sort(notes.begin(), notes.end(),
                   [](const Note& one, const Note& other) { return one.start < other.start; });
  std::vector<Event> events;
  std::map<std::pair<int, int>, size_t> ends;  // by channel and key, the event that ends it
  std::minstd_rand random(1);
  for (const Note& note : notes) {
    const Instrument& instrument = instrumentOf(note.instrument);
    const int channel = synth.channelOf(note.instrument);
    const int key = instrument.drum ? instrument.drum : note.key;
    // Nobody in an orchestra plays like a clock.
    const double late = sound.loops ? double(random() % 10) / 1000 : 0;
    const int force = note.force + (sound.loops ? int(random() % 7) - 3 : 0);
    const size_t start = size_t((note.start + late) * orchestra::rate);
    // A key that is struck again stops ringing first.
    if (const auto last = ends.find({channel, key}); last != ends.end())
      events[last->second].frame = std::min(events[last->second].frame, start);
    events.push_back({start, Event::strike, channel, key, force});
    ends[{channel, key}] = events.size();
    const double length = std::max(note.length, instrument.ring);
    events.push_back({start + size_t(length * orchestra::rate), Event::release, channel, key});
    if (sound.loops && instrument.ring == 0) addSwell(events, note, start, channel);
  }
  std::stable_sort(events.begin(), events.end(), [](const Event& one, const Event& other) {
    return std::pair(one.frame, one.kind) < std::pair(other.frame, other.kind);
  });
  return events;
}

// Moves the start of a loop by a few milliseconds, to where the wave crosses zero: a player would hear a
// click when it begins in the middle of what rings on from its end.
void startQuietly(std::vector<float>& samples) {
  const auto level = [&](size_t i) { return std::abs(samples[i]) + std::abs(samples[i + 1]); };
  size_t best = 0;
  for (size_t i = samples.size() - 2 * (orchestra::rate / 50); i < samples.size(); i += 2) {
    if (level(i) < level(best)) best = i;
  }
  std::rotate(samples.begin(), samples.begin() + ptrdiff_t(best), samples.end());
}

}  // namespace

std::vector<float> orchestra::play(const Sound& sound) {
  // Music is heard from a hall, a short sound from close by.
  Synth synth(sound.loops);
  constexpr double fading = 4;  // seconds in which the last note and its echo die away
  const size_t length = 2 * size_t(sound.seconds * rate);
  std::vector<float> samples(length + 2 * size_t(fading * rate));
  synth.play(eventsOf(sound, synth), samples);
  if (!sound.loops) return samples;
  for (size_t i = length; i < samples.size(); ++i) samples[i % length] += samples[i];
  samples.resize(length);
  startQuietly(samples);
  return samples;
}
