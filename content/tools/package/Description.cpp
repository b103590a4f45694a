/*
 * Turns description lines into Picture records. readDescriptions hands readLine to readLines,
 * which walks the file, skips blank lines and comments and puts file and line number in front of
 * whatever is thrown. readLine cuts a line into path, lists, size and words to draw, then adds one
 * Picture for every combination of list values. The path's places are filled from the lists in
 * order, from left to right.
 */
#include "Description.h"

#include <cstdio>
#include <fstream>
#include <regex>
#include <stdexcept>

// Quote marks stay in the parts; a caller that doesn't want them has to remove them. A new part
// starts only when the last one has text, so "a,,b" gives a and b, and an empty text gives no
// parts.
std::vector<std::string> split(const std::string& text, char separator) {
  std::vector<std::string> parts(1);
  bool quoted = false;
  for (const char c : text) {
    if (c == '"') quoted = !quoted;
    if (c == separator && !quoted) {
      if (!parts.back().empty()) parts.emplace_back();
    } else {
      parts.back() += c;
    }
  }
  if (parts.back().empty()) parts.pop_back();
  return parts;
}

namespace {

// "1-3,7,gold" stands for 1, 2, 3, 7 and gold.
std::vector<std::string> expandList(const std::string& list) {
  static const std::regex range("(\\d+)-(\\d+)");
  std::vector<std::string> values;
  for (const std::string& part : split(list, ',')) {
    std::smatch ends;
    if (std::regex_match(part, ends, range)) {
      // Numbers lose leading zeros here, so "01-03" gives 1, 2, 3; the width in the path's place
      // brings them back. std::stoi throws for a number too big for int, and readLines reports
      // that with the line.
      for (int n = std::stoi(ends[1]); n <= std::stoi(ends[2]); ++n) values.push_back(std::to_string(n));
    } else {
      values.push_back(part);
    }
  }
  return values;
}

// Puts the value into the first "%d", "%02d" or "%s".
std::string fill(const std::string& path, const std::string& value) {
  static const std::regex place("%0?(\\d?)[ds]");
  std::smatch found;
  // Each call uses up the first place that is left, so the next list gets the next place. With
  // "%02d" the value 7 becomes "07", while "gold" is already longer than 2 and stays as it is.
  if (!std::regex_search(path, found, place)) throw std::runtime_error("more lists than places in the path");
  const size_t width = found[1].length() ? std::stoul(found[1]) : 0;
  const std::string zeros(width > value.size() ? width - value.size() : 0, '0');
  return found.prefix().str() + zeros + value + found.suffix().str();
}

void readLine(const std::string& line, std::vector<Picture>& pictures) {
  static const std::regex size("(\\d+)x(\\d+)");
  const std::vector<std::string> words = split(line, ' ');
  std::vector<std::vector<std::string>> lists;
  std::smatch found;
  size_t next = 1;
  // Words count as lists until one looks like "64x64". `found` points into that word, so `words`
  // must stay unchanged until width and height are read.
  while (next < words.size() && !std::regex_match(words[next], found, size))
    lists.push_back(expandList(words[next++]));
  // Catches both a line without a size and one with nothing after the size.
  if (next + 1 >= words.size()) throw std::runtime_error("expected: path, lists, size, what to draw");

  Picture picture;
  picture.width = std::stoi(found[1]);
  picture.height = std::stoi(found[2]);
  // A choice that no picture makes comes from a list that doesn't begin where its numbers do.
  for (size_t j = next + 1; !lists.empty() && j < words.size(); ++j) {
    if (split(words[j], ',').size() > lists.front().size())
      throw std::runtime_error("more choices than pictures: " + words[j]);
  }
  size_t count = 1;
  for (const auto& list : lists) count *= list.size();
  // Counts through the combinations like an odometer. With lists of 2 and 3 values, i = 4 gives
  // index 4 / 3 % 2 = 1 in the first and 4 / 1 % 3 = 1 in the second.
  for (size_t i = 0; i < count; ++i) {
    picture.path = words[0];
    std::erase(picture.path, '"');
    picture.values.clear();
    // The last list runs fastest; the first one makes the choices, the last one moves.
    size_t rest = count, first = 0;
    for (const auto& list : lists) {
      rest /= list.size();
      const size_t index = i / rest % list.size();
      picture.path = fill(picture.path, list[index]);
      picture.values.push_back(list[index]);
      // Compares addresses, not contents, because a later list may hold the same values as the
      // first. A value that is no number, such as gold, makes `number` 0.
      if (&list == &lists.front()) {
        first = index;
        picture.number = std::atoi(list[index].c_str());
      }
      picture.moment = float(index) / list.size();
    }
    if (picture.path.find('%') != std::string::npos) throw std::runtime_error("a list is missing");
    picture.words.clear();
    picture.round = 0;
    // The first list's index picks from each word's choices and starts over when they run out:
    // with 3 choices, index 6 takes the first one again in round 2. Without lists the index stays
    // 0.
    for (size_t j = next + 1; j < words.size(); ++j) {
      const std::vector<std::string> choices = split(words[j], ',');
      picture.words.push_back(choices[first % choices.size()]);
      if (choices.size() > 1) picture.round = std::max(picture.round, int(first / choices.size()));
    }
    pictures.push_back(picture);
  }
}

}  // namespace

// Leaves out path and values, so equal pictures at different paths share a recipe. Whoever draws
// from the values must add them, as paintedDrawing does.
std::string Picture::recipe() const {
  std::string text = std::to_string(width) + "x" + std::to_string(height);
  for (const std::string& word : words) text += " " + word;
  return text + " " + std::to_string(number) + " " + std::to_string(round) + " " + std::to_string(moment);
}

void readDescriptions(const std::filesystem::path& file, std::vector<Picture>& pictures) {
  readLines(file, [&](const std::string& line) { readLine(line, pictures); });
}

void readLines(const std::filesystem::path& file, const std::function<void(const std::string&)>& read) {
  std::ifstream in(file);
  std::string line;
  // Skipped lines count too, so that the number in an error is the line's place in the file.
  for (int number = 1; std::getline(in, line); ++number) {
    const size_t start = line.find_first_not_of(" \t");
    if (start == std::string::npos || line[start] == '#') continue;
    try {
      read(line.substr(start));
    } catch (const std::exception& error) {
      throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + error.what());
    }
  }
}
