#include "server/social/Friends.h"

#include <algorithm>

#include "game/player/Pets.h"
#include "game/social/friends/FriendRules.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/social/People.h"

// Friendships, and the points that friends send one another. A real player's document has his "friends", who
// "asked" him, and whose "gifts" wait. A sample has none: he accepts at once, and returns every gift.
namespace {

using namespace friendRules;

constexpr int pointsOfAGift = 10;
constexpr int sendsADay = 20;
constexpr int receiptsADay = 20;
constexpr int deletionsADay = 5;
constexpr size_t mostRecommended = 10;
constexpr size_t mostFound = 20;

// One of a player's lists of other people, in the order in which they came.
class Roll {
 public:
  Roll(Call& call, int player, const char* name)
      : _call(call), _entries(call.documentOf(player, "friends")[name].list()) {}

  // Without those whose accounts were deleted.
  std::vector<int> all() const {
    std::vector<int> numbers;
    for (const Document& entry : _entries) {
      if (people::exists(_call, entry.toInt())) numbers.push_back(entry.toInt());
    }
    return numbers;
  }
  bool has(int other) const {
    return std::any_of(_entries.begin(), _entries.end(),
                       [other](const Document& entry) { return entry.toInt() == other; });
  }
  void add(int other) {
    if (!has(other)) _entries.emplace_back() = other;
  }
  void remove(int other) {
    std::erase_if(_entries, [other](const Document& entry) { return entry.toInt() == other; });
  }

 private:
  Call& _call;
  std::vector<Document>& _entries;
};

Roll friendsOf(Call& call, int player) {
  return {call, player, "friends"};
}

Roll whoAsked(Call& call, int player) {
  return {call, player, "asked"};
}

Roll giftsFor(Call& call, int player) {
  return {call, player, "gifts"};
}

// What the player has done today: to whom he has "sent", and how many he has "received" and "deleted".
Document& today(Call& call) {
  return call.document("friends")["today"].keptFor("day", call.today().day());
}

int sentToday(Call& call) {
  return static_cast<int>(today(call)["sent"].names().size());
}

// Whether the player is offered to nobody as a friend.
Document& hiddenOf(Call& call, int player) {
  return call.documentOf(player, "friends")["hidden"];
}

bool isFull(Call& call, int player) {
  return std::ssize(friends::of(call, player)) >= mostFriends;
}

int otherIn(const Call& call) {
  return call.fields["_friend"].toInt();
}

JsonText outcome(int result) {
  return JsonText::object({{"result", result}});
}

// --- The lists ----------------------------------------------------------------------------------

JsonText describe(Call& call, int idx) {
  const people::Person person = people::find(call, idx);
  return JsonText::object(
      {{"useridx", idx},
       {"platform", person.platform},
       {"nick", person.shownName()},
       {"pet", person.pet},
       {"f_isAwakening", person.petEvolution},
       {"latest_login_date", people::isSample(idx) ? call.now : events::lastVisit(call, idx)},
       {"weapons", person.weapon},
       {"costume", person.costume}});
}

JsonText describeAll(Call& call, const std::vector<int>& numbers) {
  JsonText list = JsonText::list();
  for (const int idx : numbers) list.add(describe(call, idx));
  return list;
}

Answer list(Call& call) {
  JsonText listed = JsonText::list();
  for (const int other : friends::of(call, call.player)) {
    listed.add(describe(call, other)
                   .add("receive", giftsFor(call, call.player).has(other))
                   .add("send", !today(call)["sent"][other]));
  }
  return JsonText::object({{"max_send_point", sendsADay},
                           {"send_point", sentToday(call)},
                           {"max_receive_point", receiptsADay},
                           {"receive_point", today(call)["received"].toInt()},
                           {"total_point", call.wallet().balance(E_ITEMS::FRIENDSHIP)},
                           {"pet", people::find(call, call.player).pet},
                           {"is_recommend", hiddenOf(call, call.player).toBool() ? 0 : 1},
                           {"max_delete_friend", deletionsADay},
                           {"delete_friend", today(call)["deleted"].toInt()},
                           {"friends_list", listed}});
}

Answer waiting(Call& call) {
  return JsonText::object({{"friends_list", describeAll(call, whoAsked(call, call.player).all())}});
}

// Why the player can't ask the other one; `done` when he can.
int hindranceToAsk(Call& call, int other) {
  if (other == call.player) return oneself;
  if (!people::exists(call, other)) return nobody;
  if (friendsOf(call, call.player).has(other)) return friendsAlready;
  if (whoAsked(call, other).has(call.player)) return asking::askedAlready;
  if (isFull(call, other)) return asking::otherListFull;
  return done;
}

// Real players come before the samples; among both, luck decides.
Answer recommended(Call& call) {
  std::vector<int> real, samples, chosen;
  for (const int other : people::all(call)) {
    if (hindranceToAsk(call, other) == done && !hiddenOf(call, other).toBool())
      (people::isSample(other) ? samples : real).push_back(other);
  }
  for (std::vector<int>* left : {&real, &samples}) {
    while (!left->empty() && chosen.size() < mostRecommended) {
      const auto drawn = left->begin() + call.dice.between(0, static_cast<int>(left->size()) - 1);
      chosen.push_back(*drawn);
      left->erase(drawn);
    }
  }
  return describeAll(call, chosen);
}

// The game sends what is searched for without its blanks.
std::string searchable(std::string name) {
  std::erase(name, ' ');
  for (char& letter : name) {
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  return name;
}

// Finds the names that contain the text; one that is just that text comes first.
Answer search(Call& call) {
  const std::string wanted = searchable(call.fields["_nick"].toText());
  std::vector<int> found;
  for (const int other : people::all(call)) {
    const std::string name = searchable(people::nickOf(call, other));
    if (other != call.player && !wanted.empty() && name.find(wanted) != std::string::npos)
      found.insert(name == wanted ? found.begin() : found.end(), other);
  }
  if (found.size() > mostFound) found.resize(mostFound);
  return describeAll(call, found);
}

// --- Making and ending friendships --------------------------------------------------------------

void befriend(Call& call, int other) {
  whoAsked(call, call.player).remove(other);
  friendsOf(call, call.player).add(other);
  if (!people::isSample(other)) friendsOf(call, other).add(call.player);
}

// Two who have asked each other are friends.
Answer ask(Call& call) {
  const int other = otherIn(call);
  if (const int hindrance = hindranceToAsk(call, other); hindrance != done) return outcome(hindrance);
  if (isFull(call, call.player)) return outcome(asking::ownListFull);
  if (people::isSample(other) || whoAsked(call, call.player).has(other)) {
    befriend(call, other);
  } else {
    whoAsked(call, other).add(call.player);
  }
  return outcome(done);
}

Answer answer(Call& call) {
  const int other = otherIn(call);
  if (friends::are(call, call.player, other)) return outcome(friendsAlready);
  if (call.fields["_accept"].toInt() == 0) {
    whoAsked(call, call.player).remove(other);
    return outcome(answering::declined);
  }
  if (!whoAsked(call, call.player).has(other) || !people::exists(call, other)) return outcome(nobody);
  if (isFull(call, call.player)) return outcome(answering::ownListFull);
  if (isFull(call, other)) return outcome(answering::otherListFull);
  befriend(call, other);
  return outcome(done);
}

Answer unfriend(Call& call) {
  const int other = otherIn(call);
  // The other one was quicker, which costs none of the day's deletions.
  if (!friends::are(call, call.player, other)) return outcome(done);
  if (today(call)["deleted"].toInt() >= deletionsADay) return outcome(noDeletionLeft);
  today(call)["deleted"] += 1;
  for (const auto& [one, his] : {std::pair(call.player, other), std::pair(other, call.player)}) {
    friendsOf(call, one).remove(his);
    giftsFor(call, one).remove(his);
  }
  return outcome(done);
}

Answer setRecommended(Call& call) {
  const bool wanted = call.fields["_flag"].toInt() != 0;
  hiddenOf(call, call.player) = !wanted;
  return outcome(done).add("flag", wanted ? 1 : 0);
}

// Only the device knows which pets the player has.
Answer lendPet(Call& call) {
  const int lent = call.fields["_pet"].toInt();
  if (lent < 0 || lent > pet::lastDevil) return outcome(notPossible);
  people::lentPetOf(call, call.player) = lent;
  return outcome(done);
}

// --- Points -------------------------------------------------------------------------------------

// A gift costs its sender nothing. It waits until it is fetched, but only one from each friend.
int sendTo(Call& call, int other) {
  if (!friends::are(call, call.player, other) || today(call)["sent"][other]) return notPossible;
  if (sentToday(call) >= sendsADay) return noSendLeft;
  today(call)["sent"][other] = true;
  people::isSample(other) ? giftsFor(call, call.player).add(other) : giftsFor(call, other).add(call.player);
  return done;
}

int receiveFrom(Call& call, int other) {
  if (!friends::are(call, call.player, other) || !giftsFor(call, call.player).has(other)) return notPossible;
  if (today(call)["received"].toInt() >= receiptsADay) return noReceiptLeft;
  today(call)["received"] += 1;
  giftsFor(call, call.player).remove(other);
  call.wallet().pay(E_ITEMS::FRIENDSHIP, pointsOfAGift);
  return done;
}

// Real friends come first, so that the day's sends are not used up on samples.
Answer exchangeAll(Call& call) {
  std::vector<int> all = friends::of(call, call.player);
  std::stable_partition(all.begin(), all.end(), [](int other) { return !people::isSample(other); });
  int sent = 0, received = 0;
  for (const int other : all) {
    // A gift of an earlier day makes room for the one that a sample returns.
    received += receiveFrom(call, other) == done;
    sent += sendTo(call, other) == done;
    received += receiveFrom(call, other) == done;
  }
  return outcome(sent + received > 0 ? done : noSendLeft)
      .add("send_count", sent)
      .add("total_point", call.wallet().balance(E_ITEMS::FRIENDSHIP));
}

const Paths paths = {
    {"GET /user/friend/list/%d", list},
    {"GET /user/friend/waitList/%d", waiting},
    {"GET /user/friend/recommendlist/%d", recommended},
    {"POST /user/friend/searchName", search},
    {"POST /v1/user/friend/request", ask},
    {"POST /v1/user/friend/apply", answer},
    {"POST /user/friend/delete", unfriend},
    {"POST /user/friend/recommend/update", setRecommended},
    {"POST /user/friend/pet", lendPet},
    {"POST /user/friend/point/send", [](Call& call) { return Answer(outcome(sendTo(call, otherIn(call)))); }},
    {"POST /user/friend/point/receive",
     [](Call& call) { return Answer(outcome(receiveFrom(call, otherIn(call)))); }},
    {"POST /user/friend/point/all", exchangeAll}};

}  // namespace

std::vector<int> friends::of(Call& call, int player) {
  return friendsOf(call, player).all();
}

bool friends::are(Call& call, int player, int other) {
  return friendsOf(call, player).has(other) && people::exists(call, other);
}
