/*
 * Keeps the player's progress: place, floors, revivals and the counters of hits. Floors, climbs
 * and revivals have no member and go through Saved at every call, with one key for each world.
 * Floor counts, hit counters and the one-kill flags live in members, and of these only the floor
 * counts can be saved here. The place argument picks the key or the member, and places without
 * their own either share the normal one or get a fixed value.
 */
#include <algorithm>
#include <cstdlib>

#include "engine/nodes/Node.h"
#include "engine/store/Store.h"
#include "game/player/UserInfo.h"
#include "game/player/stats/HeroStats.h"
#include "game/save/Saved.h"
#include "game/save/SavedKeys.h"

namespace {

// Values that live in the store only, one for each of the two worlds; all begin with 1.
struct WorldValue {
  const char* normal;
  const char* devil;

  // A place other than the two worlds reads as 1, and set ignores it, so callers may pass the
  // prison without touching either world's value.
  int get(E_PLACE place) const {
    if (place == E_PLACE::NORMAL) return Saved::integer(normal, 1);
    if (place == E_PLACE::DEVIL) return Saved::integer(devil, 1);
    return 1;
  }
  void set(E_PLACE place, int value) const {
    if (place == E_PLACE::NORMAL) Saved::set(normal, value);
    if (place == E_PLACE::DEVIL) Saved::set(devil, value);
  }
};

constexpr WorldValue currentFloor{"k_de", "d_a"};
constexpr WorldValue climb{"k_climb", "d_climb"};
constexpr WorldValue highFloor{"d_high_stage", "d_h_s"};
constexpr WorldValue revivals{"d_revival", "d_c"};

}  // namespace

void UserInfo::setCurrentPlace(E_PLACE place) {
  _place = place;
  // The place is stored as its number, so changing the order of the E_PLACE values would change
  // what an existing save means.
  Store::setInteger("place", static_cast<int>(place));
}

Node* UserInfo::getBattleUI() const {
  return _battleUI;
}

void UserInfo::setBattleUI(Node* node) {
  _battleUI = node;
  // A null node means that the battle screen goes away. Both draw callbacks are dropped with it,
  // so that setFloorCount and the weapon setters no longer run functions set for that screen. A
  // new node leaves the callbacks as they are.
  if (node) return;
  callbackDrawFloor = nullptr;
  callbackDrawEquip = nullptr;
}

int UserInfo::getFloor(E_PLACE place) const {
  return currentFloor.get(place);
}

// The unnamed flag has no effect: the floor goes to Saved at every call.
void UserInfo::setFloor(E_PLACE place, int floor, bool) {
  currentFloor.set(place, floor);
}

int UserInfo::getFloorCount(E_PLACE place) const {
  return place == E_PLACE::DEVIL ? _floorCountDevil : _floorCount;
}

void UserInfo::setFloorCount(E_PLACE place, int count, bool redraw, bool save) {
  (place == E_PLACE::DEVIL ? _floorCountDevil : _floorCount) = count;
  // Any place but DEVIL changes the normal count, yet only NORMAL and DEVIL save, so a call for
  // the prison changes memory alone.
  if (save && place == E_PLACE::NORMAL) saveArea(SavedArea::FLOOR_COUNT);
  if (save && place == E_PLACE::DEVIL) saveArea(SavedArea::FLOOR_COUNT_DEVIL);
  if (redraw) call(callbackDrawFloor);
}

int UserInfo::getClimb(E_PLACE place) const {
  return climb.get(place);
}

void UserInfo::setClimb(E_PLACE place, int floor) {
  climb.set(place, floor);
}

int UserInfo::getHighFloor(E_PLACE place) const {
  return highFloor.get(place);
}

void UserInfo::setHighFloor(E_PLACE place, int floor) {
  highFloor.set(place, floor);
}

int UserInfo::getTotalFloor() const {
  return Saved::integer("d_total_stage", 1);
}

void UserInfo::setTotalFloor(int floors) {
  Saved::set("d_total_stage", floors);
}

// Asks about the normal world, whatever the current place is.
bool UserInfo::isFloorCheck(int floor, bool atLeast) const {
  const HeroStats hero(E_PLACE::NORMAL);
  return atLeast ? hero.floorFrom(floor) : hero.floorUpTo(floor);
}

bool UserInfo::isMeterCheck(int count) const {
  return HeroStats(E_PLACE::PRISON).killsUpTo(count);
}

int UserInfo::getRevival(E_PLACE place) const {
  // A stored 0 or negative count reads as 1 as well, not only a missing one.
  return std::max(revivals.get(place), 1);
}

void UserInfo::setRevival(E_PLACE place, int count) {
  revivals.set(place, count);
}

int UserInfo::getRevivalAds(E_PLACE place) const {
  return place == E_PLACE::NORMAL ? Saved::integer("d_revival_a") : 0;
}

void UserInfo::setRevivalAds(E_PLACE place, int count) {
  if (place == E_PLACE::NORMAL) Saved::set("d_revival_a", count);
}

long UserInfo::getBuffRevival() const {
  // atol gives 0 for text that doesn't begin with a number, so without a saved time the end time
  // is 0.
  return std::atol(Saved::text("k_bp").c_str());
}

void UserInfo::setBuffRevival(long endTime) {
  Saved::set("k_bp", endTime);
}

bool UserInfo::getOneKill(E_PLACE place) const {
  return place == E_PLACE::PRISON ? _oneKillPrison : _oneKill;
}

void UserInfo::setOneKill(E_PLACE place, bool on) {
  (place == E_PLACE::PRISON ? _oneKillPrison : _oneKill) = on;
}

// The devil world and the prison have their own counters, and all other places share the normal
// one. Setters store what they get; a negative count becomes 0 only when read.
int UserInfo::getHitCount(E_PLACE place) const {
  if (place == E_PLACE::DEVIL) return std::max(_hitCountDevil, 0);
  return std::max(place == E_PLACE::PRISON ? _hitCountPrison : _hitCount, 0);
}

void UserInfo::setHitCount(E_PLACE place, int count) {
  if (place == E_PLACE::DEVIL)
    _hitCountDevil = count;
  else
    (place == E_PLACE::PRISON ? _hitCountPrison : _hitCount) = count;
}

// Unlike getHitCount, this has no devil counter: DEVIL uses the normal one.
int UserInfo::getHongHitCount(E_PLACE place) const {
  return std::max(place == E_PLACE::PRISON ? _hongHitCountPrison : _hongHitCount, 0);
}

void UserInfo::setHongHitCount(E_PLACE place, int count) {
  (place == E_PLACE::PRISON ? _hongHitCountPrison : _hongHitCount) = count;
}

int UserInfo::getHitCountDevilHedgehog() const {
  return std::max(_hitCountDevilHedgehog, 0);
}

void UserInfo::setHitCountDevilHedgehog(int leaps) {
  _hitCountDevilHedgehog = leaps;
}

int UserInfo::getHitCountDevilFlash() const {
  return std::max(_hitCountDevilFlash, 0);
}

void UserInfo::setHitCountDevilFlash(int strikesOfHero) {
  _hitCountDevilFlash = strikesOfHero;
}
