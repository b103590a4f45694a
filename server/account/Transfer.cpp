#include <cctype>
#include <random>

#include "server/account/Account.h"

// Moves an account to another device: who names its code within a day gets it in place of his own. The old
// device begins a new account at its next login.
namespace {

enum Result { WRONG_CODE = 0, NO_ACCOUNT = 3, OWN_CODE = 6, OLD_CODE = 7 };

constexpr int64_t secondsValid = 24 * 60 * 60;

Document& transferOf(Call& call, int player) {
  return call.documentOf(player, "transfer");
}

// A code is the key to an account, so it doesn't come from the dice, whose draws can be foreseen.
std::string newCode() {
  // The letters of a code leave out those that look alike.
  constexpr std::string_view letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
  std::random_device random;
  std::string code = "xxxx-xxxx-xxxx";
  for (char& letter : code) {
    if (letter == 'x') letter = letters[random() % letters.size()];
  }
  return code;
}

// Capitals, dashes and blanks may be typed as the player likes.
std::string essenceOf(const std::string& code) {
  std::string letters;
  for (const unsigned char letter : code) {
    if (std::isalnum(letter)) letters += static_cast<char>(std::toupper(letter));
  }
  return letters;
}

// The player who has a code; 0 when nobody has it.
int ownerOf(Call& call, const std::string& code) {
  for (const int player : call.players.all()) {
    const Document& issued = transferOf(call, player)["code"];
    if (issued && essenceOf(issued.toText()) == essenceOf(code)) return player;
  }
  return 0;
}

// The code before it ends.
Answer issue(Call& call) {
  const int player = call.players.find(call.fields["_userid"].toText());
  if (!account::saveOf(call, player)) return Answer::refusal(NO_ACCOUNT);
  Document& transfer = transferOf(call, player);
  transfer["code"] = newCode();
  transfer["end"] = call.now + secondsValid;
  return JsonText::object({{"_result", 1}, {"_uuid", transfer["code"].toText()}});
}

// A save names the id with which the device that loads it logs in from then on.
void readdress(Document& save, const std::string& userId) {
  Document progress = Document::parse(save["_savedata"].toText());
  progress["k_gce"] = userId;
  save["_savedata"] = progress.json().text();
}

Answer complete(Call& call) {
  const std::string userId = call.fields["_userid"].toText();
  const int receiver = call.players.find(userId);
  const int sender = ownerOf(call, call.fields["_uuid"].toText());
  if (receiver == 0) return Answer::refusal(NO_ACCOUNT);
  if (sender == 0) return Answer::refusal(WRONG_CODE);
  if (sender == receiver) return Answer::refusal(OWN_CODE);
  if (call.now >= transferOf(call, sender)["end"].toInt64()) return Answer::refusal(OLD_CODE);

  call.players.forget(receiver);
  call.players.setUserId(sender, userId);
  transferOf(call, sender).clear();
  readdress(account::saveOf(call, sender), userId);
  account::saveWaits(call, sender) = true;
  return JsonText::object({{"_result", 1}});
}

const Paths paths = {{"POST /account/transfer", issue}, {"POST /account/transfer/complete", complete}};

}  // namespace
