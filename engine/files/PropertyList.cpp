/*
 * Turns the text of a property list into nested Values in one pass forward, without a tree of tags
 * in between. nextTag moves the shared position on and leaves the text before the tag in _between.
 * readValue chooses the type by the tag's name and hands containers to readMap or readList, which
 * call it again for their entries. As all share one position, each reader has to consume its own
 * closing tag before it returns.
 */
#include "engine/files/PropertyList.h"

#include <cstdlib>
#include <string>
#include <vector>

namespace {

// Steps through the tags of the text. Nesting is limited, so that no file can exhaust the stack.
class Reader {
 public:
  explicit Reader(std::string_view text) : _text(text) {}

  ValueMap readRoot() {
    for (std::string_view tag = nextTag(); !tag.empty(); tag = nextTag()) {
      if (tag == "dict") return readMap(0);
    }
    return {};
  }

 private:
  // A container at this depth comes back empty.
  static constexpr int deepest = 32;

  // The next tag without its brackets and attributes; "" at the end. What lies before it is in _between.
  std::string_view nextTag() {
    const size_t open = _text.find('<', _position);
    const size_t close = open == _text.npos ? open : _text.find('>', open);
    if (close == _text.npos) {
      _position = _text.size();
      return {};
    }
    _between = _text.substr(_position, open - _position);
    _position = close + 1;
    std::string_view tag = _text.substr(open + 1, close - open - 1);
    // Remembered for readValue: "<array/>" has no end tag to wait for.
    _closed = tag.ends_with('/');
    // The search starts at 1, so "/array" keeps its slash while "true/" becomes "true".
    return tag.substr(0, tag.find_first_of(" \t\r\n/", 1));
  }

  std::string readText() {
    nextTag();
    std::string text(_between);
    // "&amp;" comes last, so that "&amp;lt;" ends as "&lt;" and not as "<".
    static constexpr std::pair<std::string_view, std::string_view> entities[] = {
        {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&apos;", "'"}, {"&amp;", "&"}};
    for (const auto& [entity, character] : entities) {
      for (size_t at = 0; (at = text.find(entity, at)) != text.npos; ++at)
        text.replace(at, entity.size(), character);
    }
    return text;
  }

  Value readValue(std::string_view tag, int depth) {
    if (tag == "true") return true;
    if (tag == "false") return false;
    if (_closed) return {};
    if (tag == "dict") return readMap(depth + 1);
    if (tag == "array") return readList(depth + 1);
    const std::string text = readText();
    if (tag == "integer") return std::atoi(text.c_str());
    if (tag == "real") return std::strtod(text.c_str(), nullptr);
    return text;
  }

  ValueMap readMap(int depth) {
    ValueMap map;
    // Whatever tag isn't a key ends the map, normally its own "/dict".
    for (std::string_view tag = nextTag(); tag == "key" && depth < deepest; tag = nextTag()) {
      const std::string key = readText();
      map[key] = readValue(nextTag(), depth);
    }
    return map;
  }

  std::vector<Value> readList(int depth) {
    std::vector<Value> list;
    for (std::string_view tag = nextTag(); !tag.empty() && tag != "/array" && depth < deepest;
         tag = nextTag())
      list.push_back(readValue(tag, depth));
    return list;
  }

  std::string_view _text;
  std::string_view _between;
  size_t _position = 0;
  bool _closed = false;
};

}  // namespace

ValueMap readPropertyList(std::string_view text) {
  return Reader(text).readRoot();
}
