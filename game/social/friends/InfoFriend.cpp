/*
 * Makes the player of a friend list out of the server's JSON, and works out from it what the rows
 * show. The favourite mark isn't part of the object: it lies in the device's store under the
 * player's number, so it outlasts the reloading of a list.
 */
#include "game/social/friends/InfoFriend.h"

#include <algorithm>

#include "engine/store/Store.h"
#include "game/core/Json.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/social/HeroLooks.h"

namespace {

std::string favouriteKey(int useridx) {
  return TovUtils::format("dibs_friend_%d", useridx);
}

}  // namespace

InfoFriend* InfoFriend::create(const Json& player) {
  InfoFriend* info = create();
  info->setUseridx(player["useridx"].toInt());
  info->setPlatform(player["platform"].toText());
  info->setNickname(player["nick"].toText());
  info->setPointReceiveAvailable(player["receive"].toBool());
  info->setPointSendAvailable(player["send"].toBool());
  info->setUserPet(player["pet"].toInt());
  info->setUserPetEvolution(player["f_isAwakening"].toInt());
  info->setLoginTime(player["latest_login_date"].toTime());
  // The weapon comes in a field of its own and goes to the front, where getCostume() promises it.
  // The cut follows in setCostume(): a weapon and seven other parts lose the last two.
  std::vector<int> costume = HeroLooks::numbersIn(player["costume"].toText());
  costume.insert(costume.begin(), TovUtils::toInt(player["weapons"].toText()));
  info->setCostume(std::move(costume));
  return info;
}

void InfoFriend::setCostume(std::vector<int> costume) {
  constexpr size_t parts = 6;
  _costume = std::move(costume);
  if (_costume.size() > parts) _costume.resize(parts);
}

// Division drops the begun day: 3.5 days give 3, and 10 days give 7. A login that lies ahead of
// the clock gives 0, since -1 is kept for an unknown time.
int InfoFriend::getLoginDay() const {
  constexpr long long secondsADay = 86400;
  if (_loginTime <= 0) return -1;
  const long long days = (UtilsDate::getTime() - _loginTime) / secondsADay;
  return static_cast<int>(std::clamp<long long>(days, 0, longestAbsence));
}

bool InfoFriend::getDibson() const {
  return Store::boolean(favouriteKey(_useridx));
}

void InfoFriend::setDibson(bool isFavourite) {
  Store::setBoolean(favouriteKey(_useridx), isFavourite);
}

void InfoFriend::forgetDibson(int useridx) {
  Store::remove(favouriteKey(useridx));
}
