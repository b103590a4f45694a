#include "server/account/Mail.h"

#include <algorithm>

#include "server/base/Call.h"

namespace {

constexpr int daysKept = 30;

std::vector<Document>& giftsOf(Call& call, int player) {
  std::vector<Document>& gifts = call.documentOf(player, "mail")["gifts"].list();
  std::erase_if(gifts, [&call](Document& gift) { return gift["end"].toInt64() <= call.now; });
  return gifts;
}

}  // namespace

void mail::send(Call& call, int player, const std::string& title, const std::string& itemText) {
  Document& lastIdx = call.documentOf(player, "mail")["last_idx"];
  lastIdx += 1;
  giftsOf(call, player).emplace_back() =
      JsonText::object({{"idx", lastIdx.toInt()},
                        {"title", title},
                        {"items", itemText},
                        {"end", Calendar::startOf(call.today().day() + daysKept)}});
}

bool mail::waits(Call& call, int player) {
  return !giftsOf(call, player).empty();
}
