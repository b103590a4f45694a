/*
 * Turns the command line into StartOptions with the help of one table, which also yields the help
 * text. read looks each name up, finds its value and lets the option's own function check and
 * store it. It doesn't throw: the first thing that makes no sense is put into mistake, which the
 * caller has to look at before using the rest.
 */
#include "game/shell/platform/StartOptions.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cstdlib>
#include <cstring>

#include "game/shell/platform/DesktopActivity.h"

namespace {

// A new option needs only a line in the table, unless it goes with --headless, which read checks
// by name.
struct Option {
  const char* name;
  const char* value;  // what follows it; "" for nothing
  const char* use;
  // False when the value makes no sense.
  bool (*apply)(StartOptions& options, const std::string& value);
};

bool readFrames(StartOptions& options, const std::string& value) {
  const char* end = value.data() + value.size();
  const auto [rest, error] = std::from_chars(value.data(), end, options.frames);
  // The whole text must be a number: "5x" stops before the end, "" and numbers too large for an
  // int give an error, and 0 and -3 are refused as well.
  return error == std::errc() && rest == end && options.frames > 0;
}

bool readText(std::string& text, const std::string& value) {
  text = value;
  // An empty value is stored but refused, so read reports it as a mistake.
  return !value.empty();
}

bool readAddress(StartOptions& options, const std::string& value) {
  // Slashes at the end go, since paths such as /join/ bring their own at the start.
  options.server = value;
  while (options.server.ends_with('/')) options.server.pop_back();
  return value.starts_with("http://") || value.starts_with("https://");
}

// The link lies on the server on which the friend plays.
bool readInvitation(StartOptions& options, const std::string& link) {
  // Splits at the first "/join/": what stands before it becomes the server and what follows the
  // id. This sets the same field as --server, so of the two options the later one wins.
  const size_t path = link.find(DesktopActivity::invitationPath);
  if (path == std::string::npos || !readAddress(options, link.substr(0, path))) return false;
  const std::string id = link.substr(path + std::strlen(DesktopActivity::invitationPath));
  const auto isIdPart = [](unsigned char character) { return std::isalnum(character); };
  // all_of also accepts an empty id; readText is what refuses it.
  return std::all_of(id.begin(), id.end(), isIdPart) && readText(options.invitation, id);
}

// The help lists the options in this order. For options without a value the assignment is also the
// result, so they are set and accepted in one go.
const Option table[] = {
    {"--saves", "FOLDER", "where the game is saved", [](auto& o, auto& v) { return readText(o.saves, v); }},
    {"--server", "URL", "join the game at this address; without one the game brings its own server",
     readAddress},
    {"--invitation", "LINK", "join the friend who sent this link, and ask for his friendship",
     readInvitation},
    {"--headless", "", "play without a screen, as fast as possible",
     [](auto& o, auto&) { return o.headless = true; }},
    {"--frames", "N", "end such a run after N frames", readFrames},
    {"--to-fight", "", "press on through stories and notices, and end such a run only in mid-fight",
     [](auto& o, auto&) { return o.toFight = true; }},
    {"--picture", "FILE", "save the last frame as a PNG file",
     [](auto& o, auto& v) { return readText(o.picture, v); }},
    {"--help", "", "show this list", [](auto& o, auto&) { return o.wantsHelp = true; }},
};

const Option* find(const std::string& name) {
  for (const Option& option : table) {
    if (name == option.name) return &option;
  }
  return nullptr;
}

}  // namespace

StartOptions StartOptions::read(const std::vector<std::string>& arguments) {
  StartOptions options;
  bool forHeadless = false;
  for (size_t i = 0; i < arguments.size(); ++i) {
    // "--frames=5" is the same as "--frames 5".
    const size_t equals = arguments[i].find('=');
    // Without an equals sign this is the whole argument, as substr then runs to the end.
    const std::string name = arguments[i].substr(0, equals);
    const Option* option = find(name);
    if (!option) {
      options.mistake = "There is no option " + arguments[i];
      return options;
    }
    const bool takesValue = *option->value;
    std::string value = equals == std::string::npos ? "" : arguments[i].substr(equals + 1);
    // Takes the next argument and moves past it. If there is none, the value stays empty and is
    // refused below: a last "--frames" gives "--frames needs N", and "--frames=abc" gives
    // "--frames needs N, not abc".
    if (takesValue && equals == std::string::npos && i + 1 < arguments.size()) value = arguments[++i];
    if (!takesValue && equals != std::string::npos) {
      options.mistake = name + " takes no value";
      return options;
    }
    if (!option->apply(options, value)) {
      options.mistake = name + " needs " + option->value + (value.empty() ? "" : ", not " + value);
      return options;
    }
    forHeadless |= name == "--frames" || name == "--to-fight" || name == "--picture";
  }
  // Checked only after the loop, so --headless may also come after the options that need it.
  if (forHeadless && !options.headless)
    options.mistake = "--frames, --to-fight and --picture go with --headless";
  if (options.saves.empty()) options.saves = defaultSaves();
  return options;
}

std::string StartOptions::help() {
  std::string text = "Usage: play [options]\n";
  for (const Option& option : table) {
    std::string line = "  " + std::string(option.name) + " " + option.value;
    // Pads each line to 22 characters so that the explanations stand in one column. A longer name
    // and value would be cut off here.
    line.resize(22, ' ');
    text += line + option.use + "\n";
  }
  return text + "Games are saved in " + defaultSaves() + " when no folder is given.\n";
}

std::string StartOptions::defaultSaves() {
  const auto variable = [](const char* name) {
    const char* value = std::getenv(name);
    return std::string(value ? value : "");
  };
  const std::string data = variable("XDG_DATA_HOME");
  // An unset variable counts as empty. With HOME as /home/player and no XDG_DATA_HOME, this is
  // /home/player/.local/share/endless-floors.
  return (data.empty() ? variable("HOME") + "/.local/share" : data) + "/endless-floors";
}
