/*
 * Turns story scripts into comics, one line at a time. The first word of a line decides what it
 * means, and the line then adds to the story, page or panel begun last, so the order of the lines
 * matters. Places and figures are kept by name and copied into the panels that use them; they must
 * be defined before their first use. Anything unknown or out of order throws.
 */
#include "Comic.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "Description.h"

namespace {

using Words = std::vector<std::string>;

class ScriptReader {
 public:
  std::vector<Comic> comics;

  void read(const std::string& line) {
    const Words words = split(line, ' ');
    const std::string& first = words[0];
    // This word stands alone, so it is handled before the check for a second one.
    if (first == "page") return comic().pages.push_back({});
    if (words.size() < 2) throw std::runtime_error(first + " needs more words");
    // The search starts behind the first word, which may contain the second: in "a: a b" it finds
    // the later a. The text keeps its own spacing.
    const std::string rest = line.substr(line.find(words[1], first.size()));
    if (first == "place") {
      _places[words[1]] = Words(words.begin() + 2, words.end());
    } else if (first == "figure") {
      _figures[words[1]] = Words(words.begin() + 2, words.end());
    } else if (first == "story") {
      readStory(words);
    } else if (first == "panel") {
      readPanel(words);
    } else if (first == ">") {
      panel().caption = rest;
    } else if (first.ends_with(':')) {
      readSpeech(first.substr(0, first.size() - 1), rest);
    } else {
      throw std::runtime_error("unknown word " + first);
    }
  }

 private:
  Comic& comic() {
    if (comics.empty()) throw std::runtime_error("no story has begun");
    return comics.back();
  }

  Comic::Panel& panel() {
    // There is a last page in any case, because a story begins with one.
    if (comic().pages.back().empty()) throw std::runtime_error("no panel has begun");
    return comic().pages.back().back();
  }

  Comic::Figure figure(const std::string& name) const {
    const auto known = _figures.find(name);
    // A set high bit means that the name doesn't begin with an ASCII character; such a name is a
    // symbol and needs no definition.
    const bool isSymbol = name[0] & 0x80;
    if (known == _figures.end() && !isSymbol) throw std::runtime_error("unknown figure " + name);
    return {name, isSymbol ? Words() : known->second};
  }

  void readStory(const Words& words) {
    if (words.size() < 4) throw std::runtime_error("expected: story, number, file name, icon");
    // The first page is there from the start, so a "page" line is needed only from the second page
    // on.
    comics.push_back(
        {std::stoi(words[1]), words[2], words.back() == "shipped", figure(words[3]), {Comic::Page()}});
  }

  void readPanel(const Words& words) {
    const auto place = _places.find(words[1]);
    if (place == _places.end()) throw std::runtime_error("unknown place " + words[1]);
    comic().pages.back().emplace_back().place = place->second;
    std::vector<Comic::Figure>& figures = panel().figures;
    for (auto word = words.begin() + 2; word != words.end(); ++word) {
      // A modifier changes the figure just before it. Right after the place there is none yet, so
      // that word must be a figure.
      if (figures.empty() || !modify(figures.back(), *word)) figures.push_back(figure(*word));
    }
  }

  static bool modify(Comic::Figure& figure, const std::string& word) {
    if (word == "mirrored") {
      figure.mirrored = true;
    } else if (word == "flying") {
      figure.flying = true;
    } else if (word == "big" || word == "small") {
      // Factors multiply: "big big" gives 2.25.
      figure.size *= word == "big" ? 1.5f : 0.625f;
    } else {
      return false;
    }
    return true;
  }

  void readSpeech(const std::string& name, const std::string& text) {
    const auto& figures = panel().figures;
    // If two figures share a name, the leftmost one speaks.
    const auto speaker =
        std::find_if(figures.begin(), figures.end(), [&](const auto& figure) { return figure.name == name; });
    if (speaker == figures.end()) throw std::runtime_error(name + " isn't in this panel");
    if (panel().speeches.size() == 2) throw std::runtime_error("a panel has room for two balloons");
    panel().speeches.push_back({size_t(speaker - figures.begin()), text});
  }

  std::map<std::string, Words> _places;
  std::map<std::string, Words> _figures;
};

}  // namespace

std::vector<Comic> readComics(const std::vector<std::filesystem::path>& files) {
  // One reader serves all files, which is how names carry over to later ones.
  ScriptReader reader;
  for (const auto& file : files) readLines(file, [&](const std::string& line) { reader.read(line); });
  // Only now is it certain that no panel follows. The drawing code relies on this check: it takes
  // the first panel of the first page and shares a page's height among its panels.
  for (const Comic& comic : reader.comics) {
    for (const Comic::Page& page : comic.pages) {
      if (page.empty())
        throw std::runtime_error("story " + std::to_string(comic.number) + " has an empty page");
    }
  }
  // A member isn't moved out by a plain return, so without this the comics would be copied.
  return std::move(reader.comics);
}
