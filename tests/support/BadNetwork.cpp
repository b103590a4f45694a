/*
 * Takes the place of the function that answers requests, and lets their replies travel for a
 * while. advance() gives each new request its delay and its reply at once, keeps both in a list,
 * and delivers them when the time is up. All chances come from the one Dice, so the order of its
 * throws decides what happens. Once a reply has been mangled, the game may ask for things that
 * don't exist, and replyTo() and hasMadeUp() allow for that from then on.
 */
#include "tests/support/BadNetwork.h"

#include <regex>

#include "server/base/Document.h"

namespace {

constexpr const char* oddNumbers[] = {
    "0", "-1", "7", "1000", "2147483647", "-2147483648", "9223372036854775807", "-9223372036854775807"};
constexpr const char* oddValues[] = {"null", "true", "1e300", R"("")", R"("%s%n{[")", "[1]", R"([{"a":1}])"};

template <size_t count>
std::string oneOf(Dice& dice, const char* const (&texts)[count]) {
  return texts[dice.between(0, count - 1)];
}

// The count must be above zero; callers check for empty lists first.
int anyIndex(Dice& dice, size_t count) {
  return dice.between(0, static_cast<int>(count) - 1);
}

}  // namespace

// With its answering function taken away, the fake keeps new requests open until advance() sees
// them. Those made before are skipped, as counting starts behind them.
BadNetwork::BadNetwork(FakeHttp& http, Dice& dice, std::function<void(const std::string&)> tell)
    : _http(http),
      _dice(dice),
      _tell(std::move(tell)),
      _server(std::exchange(http.always, nullptr)),
      _taken(http.requests.size()) {}

bool BadNetwork::hasMadeUp(const std::string& name) const {
  // The game may fill it up with zeros, behind the sign.
  const auto holds = [&name](const std::string& number) {
    const size_t digits = number.find_first_not_of('-');
    const std::string pattern = number.substr(0, digits) + "0*" + number.substr(digits);
    // A character that is no digit must stand on both sides. So 7 is found in "item_007.png" but
    // not in "item_17.png", and -1 also in "item_-001.png".
    return std::regex_search(name, std::regex("[^0-9]" + pattern + "[^0-9]"));
  };
  return _hasMangled && std::any_of(std::begin(oddNumbers), std::end(oddNumbers), holds);
}

void BadNetwork::advance(float seconds) {
  for (; _taken < _http.requests.size(); ++_taken) {
    const float delay = _dice.chance(_trouble.late) ? static_cast<float>(_dice.between(1, 40)) / 10 : 0;
    // The server is asked now, not on delivery. It sees the requests in the order they were made,
    // even if the replies overtake each other.
    _replies.push_back({_taken, delay, replyTo(_http.requests[_taken])});
  }
  for (Travelling& travelling : _replies) {
    travelling.secondsLeft -= seconds;
    // A reply without delay falls to zero or below in this same call and arrives at once. One
    // whose request is no longer open is dropped by the erase below.
    if (travelling.secondsLeft > 0 || !_http.isOpen(travelling.request)) continue;
    const HttpDevice::Reply& reply = travelling.reply;
    reply.succeeded ? _http.answer(travelling.request, reply.body, reply.status)
                    : _http.fail(travelling.request);
  }
  std::erase_if(_replies, [](const Travelling& travelling) { return travelling.secondsLeft <= 0; });
}

void BadNetwork::cut() {
  _taken = _http.requests.size();
  _replies.clear();
}

HttpDevice::Reply BadNetwork::replyTo(const FakeHttp::Sent& request) {
  // The server has no path for a negative id, which the game can only have from here.
  if (_hasMangled && request.path().find("/-") != std::string::npos) return {};
  // Nor has it the Korean picture, which the game tries when the English one has failed.
  if (request.path().ends_with("_ko.png")) return {};
  const bool isLost = _dice.chance(_trouble.lost);
  // Of the lost ones, four in ten never reach the server. For the others the server does its work
  // and only the reply vanishes, so the game may ask again for something already done.
  if (isLost && _dice.chance(0.4)) {
    _tell(request.path() + " is lost");
    return {};
  }
  HttpDevice::Reply reply = _server(request);
  _tell(request.path() + (isLost ? " loses its reply" : ""));
  if (isLost) return {};
  if (_dice.chance(_trouble.mangled)) {
    Document body = Document::parse(reply.body);
    for (int flaws = _dice.between(1, 3); flaws > 0; --flaws) _tell(request.path() + " has " + mangle(body));
    reply.body = body.json().text();
    _hasMangled = true;
  }
  return reply;
}

// Walks down at random, nine times in ten one level further, and replaces the value where it
// stops. The way there is put together on the return, as in ".items[].count = -1".
std::string BadNetwork::mangle(Document& value) {
  const bool goesDeeper = _dice.chance(0.9);
  if (const std::vector<std::string> names = value.names(); goesDeeper && !names.empty()) {
    const std::string& name = names[anyIndex(_dice, names.size())];
    return "." + name + mangle(value[name]);
  }
  if (goesDeeper && !value.list().empty())
    return "[]" + mangle(value.list()[anyIndex(_dice, value.list().size())]);
  // Lists of items are JSON inside a text.
  if (Document inner = Document::parse(value.toText()); goesDeeper && inner) {
    const std::string flaw = mangle(inner);
    // The spoilt inner document is written back as text, so the outer one keeps its form.
    value = inner.json().text();
    return "\"\"" + flaw;
  }
  const std::string odd = _dice.chance(0.7) ? oneOf(_dice, oddNumbers) : oneOf(_dice, oddValues);
  value = Document::parse(odd);
  return " = " + odd;
}
