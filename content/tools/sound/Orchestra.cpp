#include "Orchestra.h"

#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <mutex>
#include <random>
#include <stdexcept>

namespace {

constexpr const char* soundfont = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";

struct Instrument {
  int program;      // in the soundfont, counted from 0
  int volume;       // 1 to 127, which makes all of them about equally loud
  int side;         // 0 is left, 64 the middle, 127 right
  double ring = 0;  // seconds that a note sounds at least, however short it is written
  int drum = 0;     // the drum's key, for one of the drum kit
};

// Seated as in a concert hall.
const std::map<std::string, Instrument> instruments = {
    {"piano", {0, 115, 54, 0.8}},
    {"celesta", {8, 122, 24, 1.2}},
    {"glockenspiel", {9, 106, 104, 1.5}},
    {"musicbox", {10, 96, 40, 1.5}},
    {"vibraphone", {11, 111, 36, 1.5}},
    {"marimba", {12, 103, 92, 0.5}},
    {"bells", {14, 103, 84, 2.5}},
    {"dulcimer", {15, 127, 100, 1}},
    {"guitar", {24, 94, 94, 0.8}},
    {"bass", {32, 75, 70, 0.3}},
    {"violin", {40, 91, 30}},
    {"viola", {41, 85, 86}},
    {"cello", {42, 97, 96}},
    {"contrabass", {43, 95, 84}},
    {"tremolo", {44, 94, 36}},
    {"pizzicato", {45, 90, 42, 0.4}},
    {"harp", {46, 103, 22, 1.2}},
    {"timpani", {47, 127, 80, 1}},
    {"strings", {48, 97, 46}},
    {"softstrings", {49, 80, 58}},
    {"choir", {52, 92, 64}},
    {"trumpet", {56, 81, 88}},
    {"trombone", {57, 67, 100}},
    {"horn", {60, 93, 32}},
    {"brass", {61, 75, 88}},
    {"oboe", {68, 70, 50}},
    {"bassoon", {70, 74, 84}},
    {"clarinet", {71, 102, 84}},
    {"piccolo", {72, 77, 44}},
    {"flute", {73, 82, 48}},
    {"recorder", {74, 75, 56}},
    {"ocarina", {79, 68, 56}},
    {"kalimba", {108, 96, 64, 0.6}},
    {"woodblock", {115, 100, 64, 0.1}},
    {"taiko", {116, 100, 64, 0.8}},
    {"tom", {117, 100, 64, 0.1}},
    {"whoosh", {119, 100, 64}},
    {"shot", {127, 100, 64, 0.4}},
    {"kick", {0, 90, 64, 0.1, 36}},
    {"snare", {0, 90, 72, 0.3, 38}},
    {"cymbal", {0, 90, 96, 2, 49}},
    {"tambourine", {0, 90, 100, 0.3, 54}},
    {"highbongo", {0, 90, 64, 0.1, 60}},
    {"bongo", {0, 90, 64, 0.1, 61}},
    {"slap", {0, 90, 64, 0.1, 62}},
    {"highconga", {0, 90, 64, 0.1, 63}},
    {"conga", {0, 90, 64, 0.1, 64}},
    {"anvil", {0, 90, 64, 0.3, 56}},
    {"shaker", {0, 90, 104, 0.2, 70}},
    {"triangle", {0, 90, 110, 1, 81}},
};

const Instrument& instrumentOf(const std::string& name) {
  const auto found = instruments.find(name);
  if (found == instruments.end()) throw std::runtime_error("no instrument: " + name);
  return found->second;
}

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
  return samples;
}
