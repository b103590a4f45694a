/*
 * Synthesises sounds from short texts and writes them as WAV files with one channel of 16 bits.
 * readSounds gathers the voices of each path. writeSound first turns them all into notes, because
 * the buffer's length depends on the longest voice, the longest ring and whether the sound loops.
 * Then play adds each note to the shared samples, and the sum is scaled to a fixed peak and
 * written.
 */
#include "Sounds.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <random>
#include <sstream>
#include <stdexcept>

namespace {

constexpr int rate = 22050;

struct Instrument {
  float ring;                    // seconds until a note has nearly died away
  std::vector<float> overtones;  // loudness of the tone and its multiples
  // As a share of the pitch: 0.6 ends at 40 percent of it, and -0.8 climbs to 180 percent.
  float fall;                    // how far the pitch drops while the note sounds
  float noise;
};

const std::map<std::string, Instrument> instruments = {
    {"pluck", {0.5f, {1, 0.35f, 0.2f, 0.08f}, 0, 0}}, {"bell", {1.2f, {1, 0, 0.3f, 0, 0.12f}, 0, 0}},
    {"bass", {0.7f, {1, 0.5f, 0.1f}, 0, 0}},          {"pad", {2.0f, {0.6f, 0.2f, 0.1f}, 0, 0}},
    {"hit", {0.12f, {1, 0.4f}, 0.6f, 0.7f}},          {"drop", {0.3f, {1, 0.5f, 0.3f}, 0.7f, 0.1f}},
    {"rise", {0.3f, {1, 0.5f, 0.3f}, -0.8f, 0}},
};

// "A4" is 440 Hz; "F#3" and "Bb5" work too.
float frequency(const std::string& note) {
  // A letter's position is its number of half tones above C: D is 2, F is 5, A is 9. The spaces
  // stand for the black keys, so a space has to be refused separately below.
  static const std::string names = "C D EF G A B";
  const size_t step = names.find(note[0]);
  const char octave = note.back();
  if (note[0] == ' ' || step == std::string::npos || octave < '0' || octave > '8')
    throw std::runtime_error("no note: " + note);
  const int half = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
  // Counts half tones from A4. C5 gives (0 - 9) / 12 + 1 = 0.25 octaves, or about 523 Hz.
  return 440 * std::exp2((int(step) + half - 9) / 12.0f + (octave - '4'));
}

void play(const Instrument& instrument, float pitch, size_t start, bool loops, std::vector<float>& samples) {
  // The fixed seed gives the same noise on each run, so the same voices give the same samples.
  std::minstd_rand random(1);
  float phase = 0;
  const size_t length = size_t(instrument.ring * rate);
  for (size_t i = 0; i < length; ++i) {
    const float share = float(i) / length;
    // Adds up cycles step by step instead of multiplying pitch by time, so that a sliding pitch
    // leaves no jumps in the wave.
    phase += pitch * (1 - instrument.fall * share) / rate;
    float value = instrument.noise * (float(random()) / float(random.max()) * 2 - 1);
    for (size_t tone = 0; tone < instrument.overtones.size(); ++tone)
      value += instrument.overtones[tone] * std::sin(phase * (tone + 1) * 2 * float(M_PI));
    // A soft start and end leave no clicks.
    const float loudness = std::exp(-4 * share) * std::min({1.0f, i / 60.0f, (length - i) / 200.0f});
    // What still rings at the end of a loop is heard at its start.
    const size_t at = loops ? (start + i) % samples.size() : start + i;
    if (at < samples.size()) samples[at] += value * loudness;
  }
}

// Writes the lowest byte first, as WAV wants it. A negative sample arrives as its two's
// complement: -2 in two bytes becomes FE FF.
void writeNumber(std::ostream& out, uint32_t number, int bytes) {
  for (int i = 0; i < bytes; ++i) out.put(char(number >> (8 * i) & 255));
}

}  // namespace

std::map<std::string, std::vector<std::string>> readSounds(const std::filesystem::path& file) {
  std::map<std::string, std::vector<std::string>> sounds;
  std::ifstream in(file);
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    std::string path, voice;
    // Lines that share a path add up as voices of one sound, in file order. A path with nothing
    // after it is skipped.
    if (words >> path && path[0] != '#' && std::getline(words >> std::ws, voice))
      sounds[path].push_back(voice);
  }
  return sounds;
}

void writeSound(const std::vector<std::string>& voices, const std::filesystem::path& target) {
  struct Note {
    const Instrument* instrument;
    float pitch;
    size_t start;
  };
  std::vector<Note> notes;
  size_t end = 0;
  float ring = 0;
  bool loops = false;
  for (const std::string& voice : voices) {
    std::istringstream words(voice);
    std::string name, word;
    float milliseconds = 0;
    words >> name >> milliseconds;
    const auto instrument = instruments.find(name);
    // A missing or unreadable number leaves `milliseconds` at 0, so it ends up here too.
    if (instrument == instruments.end() || milliseconds <= 0)
      throw std::runtime_error("expected an instrument and milliseconds: " + voice);
    size_t time = 0;
    while (words >> word) {
      if (word == "loop") {
        // Holds for the whole sound, whichever voice says it, and takes no time itself.
        loops = true;
        continue;
      }
      // The notes of "C4+E4" start together. A "-" adds no note, but the time below still moves
      // on, which makes a rest.
      std::istringstream chord(word == "-" ? "" : word);
      for (std::string note; std::getline(chord, note, '+');)
        notes.push_back({&instrument->second, frequency(note), time});
      // Rounds down to whole samples per step: 250 ms are 5512 of them. Voices with the same step
      // length stay together.
      time += size_t(milliseconds * rate / 1000);
    }
    end = std::max(end, time);
    ring = std::max(ring, instrument->second.ring);
  }

  // A loop ends exactly with its longest voice, so that it repeats in time. Other sounds get room
  // for the last notes to die away, 11025 samples for a "pluck".
  std::vector<float> samples(end + (loops ? 0 : size_t(ring * rate)));
  for (const Note& note : notes) play(*note.instrument, note.pitch, note.start, loops, samples);
  // Starts above 0 so that a silent sound doesn't divide by zero below.
  float loudest = 0.001f;
  for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));

  std::ofstream out(target, std::ios::binary);
  const uint32_t bytes = uint32_t(samples.size() * 2);
  // The size counts what follows it: the 44 bytes of header less the first 8, plus the samples.
  out << "RIFF", writeNumber(out, bytes + 36, 4);
  out << "WAVEfmt ", writeNumber(out, 16, 4), writeNumber(out, 1, 2), writeNumber(out, 1, 2);
  // Samples per second, bytes per second, bytes per sample and bits per sample. The first three
  // must change together with the sample format.
  writeNumber(out, rate, 4), writeNumber(out, rate * 2, 4), writeNumber(out, 2, 2), writeNumber(out, 16, 2);
  out << "data", writeNumber(out, bytes, 4);
  // Music stays below the other sounds.
  const float volume = (loops ? 10000 : 16000) / loudest;
  // The loudest sample lands at 10000 or 16000, well within the 32767 that 16 bits can hold.
  for (const float sample : samples) writeNumber(out, uint32_t(int(sample * volume)), 2);
  // The stream remembers earlier failures, so this one check also covers a target that couldn't be
  // opened.
  if (!out.flush()) throw std::runtime_error("can't write " + target.string());
}
