/*
 * Reads the music files and the list of short sounds into notes timed in seconds. A music file
 * goes line by line through MusicReader, which gathers the parts of a section in bars and turns
 * them into seconds when the section ends; finish() must be called to close the last one. Short
 * sounds need no bars, as each word lasts a given time. Both build their notes with Phrase, and
 * both collect the text that they read as the recipe, by which the package maker sees what
 * changed.
 */
#include "Score.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <sstream>
#include <stdexcept>
#include <utility>

namespace fs = std::filesystem;

namespace {

constexpr double musicLoudness = -20;

// These leave room for the weight of the beat and the orchestra's small variations: 36 - 5 - 3 =
// 28 and 112 + 5 + 3 = 120 stay within MIDI's 1 to 127.
const std::map<std::string, int> forces = {{"pp", 36}, {"p", 50}, {"mp", 64},
                                           {"mf", 78}, {"f", 94}, {"ff", 112}};

// "C4" is 60; "F#3" and "Bb5" work too, and "x" is a drum's only tone.
int keyOf(const std::string& note) {
  if (note == "x") return 60;
  static const std::regex pattern("([A-G])([#b]?)([0-8])");
  std::smatch parts;
  if (!std::regex_match(note, parts, pattern)) throw std::runtime_error("no note: " + note);
  // A letter's place in this text is its number of half tones above C: D is 2, F is 5, B is 11. So
  // "F#3" gives 12 * 4 + 5 + 1 = 54.
  const int step = int(std::string("C D EF G A B").find(parts.str(1)));
  const int half = parts.str(2) == "#" ? 1 : parts.str(2) == "b" ? -1 : 0;
  return 12 * (std::stoi(parts.str(3)) + 1) + step + half;
}

template <class Number>
void readPositive(std::istringstream& line, Number& number) {
  if (!(line >> number) || number <= 0) throw std::runtime_error("expected a number above 0: " + line.str());
}

// Notes that follow each other. Their times are in bars or in seconds; no force means that of the part.
struct Phrase {
  std::vector<Note> notes;
  double length = 0;

  // "C4+E4" sound together, "." holds on to what sounds, "-" rests.
  void add(const std::string& word, double share, int force) {
    if (word == ".") {
      // Lengthens the notes that end where the phrase now ends, thus a whole chord, also across a
      // bar line. After a rest no note ends there and the silence goes on. The tolerance is for
      // shares like 1/3, whose sums are rounded.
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

  // Works on copies, so a named phrase can be used again at another octave or force. Only notes
  // whose force is still 0 take the given one; marks inside the phrase win.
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
    std::string first;
    if (!(words >> first) || first[0] == '#') return;
    if (first[0] == '[') {
      // Before the heading changes, since a mistake in the old section is told with the old
      // heading.
      endSection();
      _heading = line;
    } else if (first == "tempo") {
      // Tempo, beats and breath are applied when a section ends: the last value read by then
      // counts for all of it. A change for the next section belongs below that section's heading.
      readPositive(words, _tempo);
    } else if (first == "beats") {
      readPositive(words, _beats);
    } else if (first == "breath") {
      readPositive(words, _breath);
    } else if ((words >> std::ws).peek() == '=') {
      words.ignore();
      // Force 0 leaves the choice to the part that uses the phrase. Names are looked up while a
      // line is read, so a phrase must stand above its first use.
      _phrases[first] = phraseOf(words, 0);
    } else {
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
      // Four words get a quarter of a bar each. An empty bar adds nothing, so a "|" at the start
      // or end of a line does no harm.
      for (const auto& [word, itsForce] : bar) phrase.add(word, 1.0 / double(bar.size()), itsForce);
      bar.clear();
    };
    for (std::string word; words >> word;) {
      // "theme'" is the phrase "theme" an octave higher, "theme,," two octaves lower. A phrase is
      // added at once while single words wait for the end of their bar, so its name belongs right
      // after a "|".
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
    // With 4 beats, 0.125 bars is beat 0.5 and gets -5, 0.5 bars is beat 2 and gets 0, and 1 bar
    // is beat 4 and gets 5.
    if (std::abs(beat - std::round(beat)) > 0.01) return -5;
    return std::lround(beat) % _beats == 0 ? 5 : 0;
  }

  // In seconds from the start of a section, whose last bar slows down.
  double timeOf(double bar, double bars) const {
    // The delay grows with the square, so the slowing sets in gently. At tempo 120 with 4 beats
    // and a breath of 1, bar 7.5 of 8 comes at 15 + 0.25 seconds and the end at 16 + 1.
    const double late = std::max(0.0, bar - (bars - 1));
    return bar * 60 * _beats / _tempo + late * late * _breath;
  }

  // The parts of a section begin together. A shorter one is played again until the longest ends.
  void endSection() {
    if (_section.empty()) return;
    double bars = 0;
    for (const auto& [instrument, phrase] : _section) bars = std::max(bars, phrase.length);
    for (const auto& [instrument, phrase] : std::exchange(_section, {})) {
      // Of 8 bars, a part of 4 is played twice. A part of 3 would come to 3 times, 9 bars, and is
      // refused, as is an empty part beside a longer one.
      const int times = phrase.length > 0 ? int(std::lround(bars / phrase.length)) : 0;
      if (std::abs(times * phrase.length - bars) > 1e-6) {
        std::ostringstream mistake;
        mistake << _heading << " " << instrument << " has " << phrase.length << " bars of " << bars;
        throw std::runtime_error(mistake.str());
      }
      Phrase part;
      for (int i = 0; i < times; ++i) part.add(phrase);
      for (const Note& note : part.notes) {
        // Both ends go through timeOf, so notes in the slowing bar also get longer.
        const double start = timeOf(note.start, bars), end = timeOf(note.start + note.length, bars);
        _notes.push_back(
            {instrument, note.key, _seconds + start, end - start, note.force + weightAt(note.start)});
      }
    }
    // Only after all parts, which share the same start.
    _seconds += timeOf(bars, bars);
  }

  double _tempo = 100;
  int _beats = 4;
  double _breath = 0;  // seconds by which the last bar of a section is longer
  std::map<std::string, Phrase> _phrases;
  std::string _heading;
  std::vector<std::pair<std::string, Phrase>> _section;  // the parts by instrument
  std::vector<Note> _notes;
  double _seconds = 0;
};

Sound readMusic(std::istream& in) {
  Sound sound;
  sound.loops = true;
  sound.loudness = musicLoudness;
  MusicReader reader;
  for (std::string line; std::getline(in, line);) {
    sound.recipe += line;
    reader.read(line);
  }
  reader.finish(sound);
  return sound;
}

// Each line adds a voice: path, instrument, milliseconds for a word, words.
void readShortSounds(std::istream& in, std::map<std::string, Sound>& sounds) {
  // Holds for the lines below it, until the next "loudness" line.
  double loudness = 0;
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    std::string path, instrument, word;
    if (!(words >> path) || path[0] == '#') continue;
    if (path == "loudness") {
      words >> loudness;
      continue;
    }
    double milliseconds = 0;
    words >> instrument;
    readPositive(words, milliseconds);
    Phrase voice;
    int force = forces.at("mf");
    while (words >> word) {
      if (forces.count(word))
        force = forces.at(word);
      else
        voice.add(word, milliseconds / 1000, force);
    }
    // Another line with the same path adds a voice that also starts at 0; the longest voice sets
    // the length.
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

// A mistake is told with the file's name.
template <class Reader>
void readFile(const fs::path& file, const Reader& read) {
  std::ifstream in(file);
  try {
    read(in);
  } catch (const std::exception& error) {
    throw std::runtime_error(file.string() + ": " + error.what());
  }
}

}  // namespace

std::vector<Sound> readSounds(const fs::path& content) {
  std::map<std::string, Sound> sounds;
  const fs::path music = content / "music";
  for (const auto& entry : fs::recursive_directory_iterator(music)) {
    const fs::path& file = entry.path();
    if (file.extension() != ".txt") continue;
    // "music/town/inn.txt" becomes "Sound/town/inn.mp3".
    const std::string path = "Sound" / file.lexically_relative(music).replace_extension(".mp3");
    readFile(file, [&](std::istream& in) { sounds[path] = readMusic(in); });
  }
  readFile(content / "sounds.txt", [&](std::istream& in) { readShortSounds(in, sounds); });
  std::vector<Sound> all;
  for (auto& [path, sound] : sounds) {
    sound.path = path;
    // The "loudness" lines aren't part of a short sound's recipe, so without this a new loudness
    // wouldn't get it recorded again.
    sound.recipe += std::to_string(sound.loudness);
    all.push_back(std::move(sound));
  }
  return all;
}
