#include "Score.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iterator>
#include <map>
#include <sstream>
#include <stdexcept>
#include <utility>

namespace fs = std::filesystem;

namespace {

constexpr double musicLoudness = -20;

const std::map<std::string, int> forces = {{"pp", 36}, {"p", 50}, {"mp", 64},
                                           {"mf", 78}, {"f", 94}, {"ff", 112}};

// "C4" is 60; "F#3" and "Bb5" work too, and "x" is a drum's only tone.
int keyOf(const std::string& note) {
  if (note == "x") return 60;
  static const std::string names = "C D EF G A B";
  const size_t step = note[0] == ' ' ? std::string::npos : names.find(note[0]);
  const int half = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
  const char octave = note.back();
  if (step == std::string::npos || note.size() != (half ? 3 : 2) || octave < '0' || octave > '8')
    throw std::runtime_error("no note: " + note);
  return 12 * (octave - '0' + 1) + int(step) + half;
}

// Notes that follow each other. Their times are in bars or in seconds; no force means that of the part.
struct Phrase {
  std::vector<Note> notes;
  double length = 0;

  // "C4+E4" sound together, "." holds on to what sounds, "-" rests.
  void add(const std::string& word, double share, int force) {
    if (word == ".") {
      for (Note& note : notes) {
        if (note.start + note.length > length - 1e-6) note.length += share;
      }
    } else if (word != "-") {
      std::istringstream chord(word);
      for (std::string note; std::getline(chord, note, '+');)
        notes.push_back({"", keyOf(note), length, share, force});
    }
    length += share;
  }

  void add(const Phrase& other, int octaves = 0, int force = 0) {
    for (Note note : other.notes) {
      note.key += 12 * octaves;
      note.start += length;
      if (note.force == 0) note.force = force;
      notes.push_back(note);
    }
    length += other.length;
  }
};

class MusicReader {
 public:
  void read(const std::string& line) {
    std::istringstream words(line);
    std::string first, second;
    if (!(words >> first) || first[0] == '#') return;
    if (first[0] == '[') return endSection();
    if (first == "tempo") {
      words >> _tempo;
    } else if (first == "beats") {
      words >> _beats;
    } else if (first == "breath") {
      words >> _breath;
    } else if (const auto start = words.tellg(); words >> second && second == "=") {
      _phrases[first] = phraseOf(words, 0);
    } else {
      words.clear();
      words.seekg(start);
      _section.emplace_back(first, phraseOf(words, forces.at("mf")));
    }
  }

  void finish(Sound& sound) {
    endSection();
    if (_notes.empty()) throw std::runtime_error("nothing to play");
    sound.notes = std::move(_notes);
    sound.seconds = _seconds;
  }

 private:
  // The words between two "|" share a bar equally.
  Phrase phraseOf(std::istream& words, int force) const {
    Phrase phrase;
    std::vector<std::pair<std::string, int>> bar;
    const auto endBar = [&] {
      for (const auto& [word, itsForce] : bar) phrase.add(word, 1.0 / double(bar.size()), itsForce);
      bar.clear();
    };
    for (std::string word; words >> word;) {
      const std::string name = word.substr(0, word.find_first_of("',"));
      const auto count = [&word](char mark) { return int(std::count(word.begin(), word.end(), mark)); };
      if (word == "|")
        endBar();
      else if (forces.count(word))
        force = forces.at(word);
      else if (_phrases.count(name))
        phrase.add(_phrases.at(name), count('\'') - count(','), force);
      else
        bar.emplace_back(word, force);
    }
    endBar();
    return phrase;
  }

  // A bar leans on its first beat, and what falls between the beats is lighter.
  int weightAt(double bars) const {
    const double beat = bars * _beats;
    if (std::abs(beat - std::round(beat)) > 0.01) return -5;
    return std::lround(beat) % std::lround(_beats) == 0 ? 5 : 0;
  }

  // In seconds from the start of a section, whose last bar slows down.
  double timeOf(double bar, double bars) const {
    const double late = std::max(0.0, bar - (bars - 1));
    return bar * 60 * _beats / _tempo + late * late * _breath;
  }

  // The parts of a section begin together. A shorter one is played again until the longest ends.
  void endSection() {
    if (_section.empty()) return;
    double bars = 0;
    for (const auto& [instrument, phrase] : _section) bars = std::max(bars, phrase.length);
    for (const auto& [instrument, phrase] : std::exchange(_section, {})) {
      const int times = phrase.length > 0 ? int(std::lround(bars / phrase.length)) : 0;
      if (std::abs(times * phrase.length - bars) > 1e-6)
        throw std::runtime_error(instrument + " has " + std::to_string(phrase.length) + " bars of " +
                                 std::to_string(bars) + " after bar " + std::to_string(_bars));
      Phrase part;
      for (int i = 0; i < times; ++i) part.add(phrase);
      for (const Note& note : part.notes) {
        const double start = timeOf(note.start, bars), end = timeOf(note.start + note.length, bars);
        _notes.push_back(
            {instrument, note.key, _seconds + start, end - start, note.force + weightAt(note.start)});
      }
    }
    _bars += bars;
    _seconds += timeOf(bars, bars);
  }

  double _tempo = 100, _beats = 4;
  double _breath = 0;  // seconds by which the last bar of a section is longer
  std::map<std::string, Phrase> _phrases;
  std::vector<std::pair<std::string, Phrase>> _section;  // the parts by instrument
  std::vector<Note> _notes;
  double _bars = 0, _seconds = 0;
};

Sound readMusic(const fs::path& file) {
  Sound sound;
  sound.loops = true;
  sound.loudness = musicLoudness;
  MusicReader reader;
  std::ifstream in(file);
  for (std::string line; std::getline(in, line);) {
    sound.recipe += line;
    reader.read(line);
  }
  reader.finish(sound);
  return sound;
}

// Each line adds a voice: path, instrument, milliseconds for a word, words.
void readShortSounds(const fs::path& file, std::map<std::string, Sound>& sounds) {
  double loudness = 0;
  std::ifstream in(file);
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    std::string path, instrument, word;
    if (!(words >> path) || path[0] == '#') continue;
    if (path == "loudness") {
      words >> loudness;
      continue;
    }
    double milliseconds = 0;
    if (!(words >> instrument >> milliseconds))
      throw std::runtime_error("expected an instrument and milliseconds: " + line);
    Phrase voice;
    int force = forces.at("mf");
    while (words >> word) {
      if (forces.count(word))
        force = forces.at(word);
      else
        voice.add(word, milliseconds / 1000, force);
    }
    Sound& sound = sounds[path];
    sound.loudness = loudness;
    sound.recipe += line;
    sound.seconds = std::max(sound.seconds, voice.length);
    for (Note& note : voice.notes) {
      note.instrument = instrument;
      sound.notes.push_back(note);
    }
  }
}

}  // namespace

std::vector<Sound> readSounds(const fs::path& content) {
  std::map<std::string, Sound> sounds;
  const fs::path music = content / "music";
  for (const auto& entry : fs::recursive_directory_iterator(music)) {
    const fs::path& file = entry.path();
    if (file.extension() != ".txt") continue;
    const std::string path = "Sound" / file.lexically_relative(music).replace_extension(".mp3");
    try {
      sounds[path] = readMusic(file);
    } catch (const std::exception& error) {
      throw std::runtime_error(file.string() + ": " + error.what());
    }
  }
  readShortSounds(content / "sounds.txt", sounds);
  std::vector<Sound> all;
  for (auto& [path, sound] : sounds) {
    sound.path = path;
    sound.recipe += std::to_string(sound.loudness);
    all.push_back(std::move(sound));
  }
  return all;
}
