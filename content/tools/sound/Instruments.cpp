/*
 * Keeps the table that turns an instrument's name in the descriptions into its program, volume,
 * seat, ring and drum key. The score reader stores names unchecked; they are looked up when the
 * orchestra plays, so a misspelt one shows only when its sound is recorded. An entry that leaves
 * out the ring has 0, which lets its notes swell in looping music. An entry with a drum key sounds
 * at that key, whatever note is written.
 */
#include "Instruments.h"

#include <map>
#include <stdexcept>

namespace {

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
    {"pizzicato", {45, 90, 82, 0.4}},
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

}  // namespace

// The table is constant and lives as long as the program, so the reference can be kept, and
// several recording threads can look up names at once.
const Instrument& instrumentOf(const std::string& name) {
  const auto found = instruments.find(name);
  if (found == instruments.end()) throw std::runtime_error("no instrument: " + name);
  return found->second;
}
