#include <algorithm>

#include "engine/base/Text.h"
#include "game/social/chat/ChatManager.h"
#include "server/account/Account.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"

// The chat. Each channel keeps its latest messages; who wrote them, and how he looks, is told as it is now.
namespace {

constexpr const char* feature = "chat";
constexpr size_t keptMessages = 50;

enum Result { REFUSED = 0, DONE = 1 };

bool isChannel(int channel) {
  return channel == static_cast<int>(E_CHAT_TYPE::WORLD) || channel == static_cast<int>(E_CHAT_TYPE::RAID);
}

// The newest comes first. Those of a deleted account go with it.
std::vector<Document>& messagesOf(Call& call, int channel) {
  std::vector<Document>& messages = call.shared(feature)["channels"][channel].list();
  std::erase_if(messages,
                [&](Document& message) { return !people::exists(call, message["author"].toInt()); });
  return messages;
}

JsonText listed(Call& call, int channel) {
  const bool isRaid = channel == static_cast<int>(E_CHAT_TYPE::RAID);
  const auto standings =
      rankings::standings(call, isRaid ? rankings::Board::RAID : rankings::Board::HIGH_FLOOR);
  // A cloud save is long, so each is read once.
  std::map<int, people::Person> authors;
  JsonText list = JsonText::list();
  for (Document& message : messagesOf(call, channel)) {
    const int idx = message["author"].toInt();
    people::Person& author = authors[idx];
    if (!author) author = people::find(call, idx);
    // His number also serves as his id: with the real one anybody could log in as him.
    list.add(JsonText::object({{"idx", message["idx"].toInt()},
                               {"useridx", idx},
                               {"userid", std::to_string(idx)},
                               {"nick", author.shownName()},
                               {"platform", author.platform},
                               {"message", message["text"].toText()},
                               {"rank", rankings::standingOf(standings, idx).rank},
                               {"skin", author.skin},
                               {"costume", author.costume}}));
  }
  return JsonText::object({{"_result", static_cast<int>(DONE)}, {"_chat_list", list}});
}

Answer read(Call& call) {
  const int channel = call.number(1);
  return isChannel(channel) ? Answer(listed(call, channel)) : Answer::refusal(REFUSED);
}

bool isOneLine(const std::string& message) {
  return !message.empty() && text::characterCount(message) <= InfoChat::longestMessage &&
         message.find_first_of("\r\n") == std::string::npos;
}

// Others can look at whoever writes, so he needs a cloud save.
Answer write(Call& call) {
  const int channel = call.fields["_type"].toInt(-1);
  const std::string written = call.fields["_message"].toText();
  Document& lastTime = call.document(feature)["last_time"];
  // A clock that was set back silences nobody.
  const bool isTooSoon = std::abs(call.now - lastTime.toInt64()) < ChatManager::coolDown;
  if (!isChannel(channel) || !isOneLine(written) || isTooSoon || !account::saveOf(call, call.player))
    return Answer::refusal(REFUSED);

  lastTime = call.now;
  const int idx = (call.shared(feature)["last"] += 1).toInt();
  std::vector<Document>& messages = messagesOf(call, channel);
  *messages.emplace(messages.begin()) =
      JsonText::object({{"idx", idx}, {"author", call.player}, {"text", written}});
  messages.resize(std::min(messages.size(), keptMessages));
  return listed(call, channel);
}

const Paths paths = {{"GET /chat/list/%d/%d", read}, {"POST /chat/update", write}};

}  // namespace
