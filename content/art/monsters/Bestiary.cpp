/*
 * Reads text files into one store of colours, figures and roles that the whole program shares.
 * load gathers each heading with its indented lines, and readBlock files them by the heading's
 * first word. Nothing is looked up across blocks while reading, so the order of the files doesn't
 * matter for figures and roles. The store is empty until load has run, and loading the same
 * figures again throws.
 */
#include "monsters/Bestiary.h"

#include <fstream>
#include <iterator>
#include <sstream>
#include <stdexcept>

namespace monsters {

namespace {

Bestiary bestiary;

Words wordsOf(const std::string& text) {
  std::istringstream words(text);
  return {std::istream_iterator<std::string>(words), {}};
}

// A name before a colon is only for the reader.
std::vector<Words> strokesOf(const std::string& line) {
  std::istringstream text(line);
  std::vector<Words> strokes;
  // Without a colon, find gives npos, and npos + 1 is 0, so the whole stroke stays: "a: b c; d"
  // becomes {b, c} and {d}.
  for (std::string stroke; std::getline(text, stroke, ';');)
    strokes.push_back(wordsOf(stroke.substr(stroke.find(':') + 1)));
  return strokes;
}

// The heading's words, and the indented lines below it.
void readBlock(const Words& heading, const std::vector<std::string>& lines) {
  const auto require = [&](bool isSound) {
    if (!isSound)
      throw std::runtime_error("\"" + heading[0] + " " + heading.back() + "\" is wrong or there twice");
  };
  if (heading[0] == "colours") {
    for (const std::string& line : lines) {
      for (const std::string& word : wordsOf(line)) {
        const size_t sign = word.find('=');
        // Unlike a figure or a role, a colour that comes again replaces the former one.
        bestiary.colours[word.substr(0, sign)] = std::stoul(word.substr(sign + 1), nullptr, 16);
      }
    }
    return;
  }
  require(heading.size() >= 2);
  const Words look(heading.begin() + 2, heading.end());
  if (heading[0] == "cast") {
    for (const std::string& line : lines) {
      Words role = wordsOf(line);
      require(role.size() >= 2);
      // The cast's shared look goes between the figure's name and the role's own words: under
      // "cast normal big", the line "7 imp j=red" is stored as "normal 7" with imp, big, j=red.
      role.insert(role.begin() + 2, look.begin(), look.end());
      require(bestiary.roles.emplace(heading[1] + " " + role[0], Words(role.begin() + 1, role.end())).second);
    }
    return;
  }
  Figure figure{look, heading[0], {}};
  for (const std::string& line : lines) figure.parts.push_back(strokesOf(line));
  require(bestiary.figures.emplace(heading[1], figure).second);
}

}  // namespace

void Bestiary::load(const std::filesystem::path& folder) {
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (entry.path().extension() != ".fig") continue;
    std::ifstream file(entry.path());
    for (std::string heading; std::getline(file, heading);) {
      if (wordsOf(heading).empty() || heading[0] == '#') continue;
      // Only a leading space keeps a line in the block; an empty line or the file's end closes it.
      std::vector<std::string> lines;
      while (file.peek() == ' ') std::getline(file, lines.emplace_back());
      readBlock(wordsOf(heading), lines);
    }
  }
}

const Bestiary& Bestiary::loaded() {
  return bestiary;
}

}  // namespace monsters
