/*
 * Joins the badge catalogue from the tables with the awards and slots that the server reports. The
 * catalogue is loaded at init; awards and slots stay empty until requestInfo is answered. Slots
 * hold award numbers, not badge numbers, so they are resolved through the owned list. A successful
 * reply stores its data first, then refreshes the screens, and calls the requester last, who can
 * thus read the new state at once.
 */
#include "game/missions/badges/BadgeManager.h"

#include <algorithm>

#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/Records.h"

bool BadgeManager::init() {
  setLoad();
  return true;
}

// --- The catalogue ------------------------------------------------------------------------------

void BadgeManager::setLoad() {
  records::load(_catalogue, E_TABLE::BADGE, InfoBadge::create);
}

InfoBadge* BadgeManager::getBadge(int badge) const {
  for (InfoBadge* known : _catalogue) {
    if (known->getIdx() == badge) return known;
  }
  return nullptr;
}

std::vector<std::string> BadgeManager::getListGroup() const {
  return TovUtils::split(ParameterManager::getInstance()->getParameterString("badge_group_list"), ',');
}

Vector<InfoBadge*> BadgeManager::getListFromGroup(const std::string& group) const {
  Vector<InfoBadge*> list;
  for (InfoBadge* badge : _catalogue) {
    // Walking the catalogue and not the awards keeps a badge single, however often it was won.
    if (badge->getGroup() == group && !getListHaveFromBadgeIdx(badge->getIdx()).empty()) list.push(badge);
  }
  std::sort(list.begin(), list.end(), [](const InfoBadge* a, const InfoBadge* b) {
    // The place in the group decides, and the badge number settles ties.
    return std::pair(a->getIdxSub(), a->getIdx()) < std::pair(b->getIdxSub(), b->getIdx());
  });
  return list;
}

// --- What the player has ------------------------------------------------------------------------

Vector<InfoBadgeHave*> BadgeManager::getListHaveFromBadgeIdx(int badge) const {
  Vector<InfoBadgeHave*> list;
  for (InfoBadgeHave* award : _owned) {
    if (award->getIdxBadge() == badge) list.push(award);
  }
  return list;
}

InfoBadgeHave* BadgeManager::getBadgeHave(int idx) const {
  for (InfoBadgeHave* award : _owned) {
    if (award->getIdx() == idx) return award;
  }
  return nullptr;
}

Vector<InfoBadgeHave*> BadgeManager::getListSelect() const {
  Vector<InfoBadgeHave*> worn;
  for (const int idx : _slots) {
    // Empty slots and numbers without an award are skipped, so slots {4, 0, 9, 0, 0} give two
    // awards, and an index in the result need not be a slot's index.
    if (InfoBadgeHave* award = idx != 0 ? getBadgeHave(idx) : nullptr) worn.push(award);
  }
  return worn;
}

float BadgeManager::getBadgeBuffCount(E_BADGE_BUFF kind, int badge) const {
  float sum = 0;
  for (const InfoBadgeHave* award : _owned) {
    // Counts awards, not badges: one won three times adds its bonus three times.
    if (award->getBuffType() == kind && (badge == 0 || award->getIdxBadge() == badge))
      sum += award->getBuffCount();
  }
  return sum;
}

void BadgeManager::setRewardBadge(int badge) {
  _owned.push(InfoBadgeHave::create(static_cast<int>(_owned.size()) + 1, badge));
}

// --- Requests -----------------------------------------------------------------------------------

void BadgeManager::requestInfo(Done done) {
  // There is room for one callback, so a second request before the answer replaces the first
  // one's.
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/badge/read/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    responseInfo(reply);
  }));
}

void BadgeManager::responseInfo(const ServerReply& reply) {
  if (!reply) return _infoDone.callAndKeep(false);
  // Cleared only after the check above, so a failed request leaves the known awards in place.
  _owned.clear();
  for (const Json entry : reply["_badge_list"]) _owned.push(InfoBadgeHave::create(entry));
  // Comes after the awards, because it refreshes screens that may look up the worn ones.
  applySlots(reply);
  _infoDone.callAndKeep(true);
}

void BadgeManager::requestUpdate(const std::vector<int>& slots, Done done) {
  if (slots.size() != slotCount) {
    // Refused without a request, and the callback of an update still under way stays stored.
    if (done) done(false);
    return;
  }
  _updateDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/badge/slot/update");
  request.setData("_slot_list", slots);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseUpdate(reply); }));
}

void BadgeManager::responseUpdate(const ServerReply& reply) {
  const bool isSaved = reply.result() == 1;
  // Without the result 1 the old slots stay.
  if (isSaved) applySlots(reply);
  _updateDone.callAndKeep(isSaved);
}

void BadgeManager::applySlots(const ServerReply& reply) {
  // The server counts its keys from slot1 to slot5, the array from 0.
  for (size_t i = 0; i < slotCount; ++i)
    _slots[i] = reply["_badge_slot"]["slot" + std::to_string(i + 1)].toInt();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::BADGE);
}
