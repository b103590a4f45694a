/*
 * Keeps the packages of the table and decides from the player's progress which of them start, end
 * or are due. The lists are all filters over `_packages`, built from the static tests, and those
 * read the state stored in each package. The tests change nothing, so they can be asked at any
 * time. Floors reached elsewhere are checked separately and put into two waiting lists, which a
 * button bar later reads and clears.
 */
#include "game/shop/timing/TimingPackageManager.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/core/UtilsString.h"
#include "game/core/tables/TableManager.h"
#include "game/save/Saved.h"
#include "game/shop/timing/PopupTimingPackage.h"
#include "game/ui/popups/ShowPopup.h"

using Packages = TimingPackageManager::Packages;

namespace {

// For each device gift, in the order of the table, whether it was taken.
constexpr const char* takenGiftsKey = "k_tpfc";

template <class Test>
Packages those(const Packages& packages, Test passes) {
  Packages found;
  for (InfoTimingPackage* package : packages) {
    if (passes(package)) found.push(package);
  }
  return found;
}

// The parameter's type picks the overload that takes only a package, out of the two that each test
// has.
Packages unfinished(const Packages& packages, bool (*passes)(const InfoTimingPackage*)) {
  return those(packages, [passes](const auto* package) { return !package->isPurchase() && passes(package); });
}

}  // namespace

bool TimingPackageManager::init() {
  setLoad();
  return true;
}

void TimingPackageManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::TIMING_PACKAGE, true);
  // Without rows the packages loaded before stay as they are.
  if (!rows) return;
  _packages.clear();
  for (const Json& row : *rows) _packages.push(InfoTimingPackage::create(row));
  loadTimingPackageFreeData();
}

void TimingPackageManager::loadTimingPackageFreeData() {
  const Packages gifts = getListInfoTimingPackage(E_TIMING_PACKAGE_TYPE::DEVICE_GIFT);
  const std::vector<std::string> taken = UtilsString::split(Saved::text(takenGiftsKey), ',');
  // The marks belong to the gifts by position alone: "1,0," means that the first device gift was
  // taken and the second wasn't. A device gift inserted before others in the table would therefore
  // shift their marks, while one added at the end has no mark yet and stays open.
  for (size_t i = 0; i < std::min(gifts.size(), taken.size()); ++i)
    gifts[i]->setIsPurchase(TovUtils::toInt(taken[i]) != 0);
  // Writes the marks back with exactly one for each device gift that the table has now.
  saveTimingPackageFreeData();
}

void TimingPackageManager::saveTimingPackageFreeData() {
  std::string taken;
  for (const InfoTimingPackage* gift : getListInfoTimingPackage(E_TIMING_PACKAGE_TYPE::DEVICE_GIFT))
    taken += gift->isPurchase() ? "1," : "0,";
  Saved::set(takenGiftsKey, taken);
}

// --- Lists --------------------------------------------------------------------------------------

Packages TimingPackageManager::getListInfoTimingPackage(E_TIMING_PACKAGE_TYPE type) const {
  return those(_packages, [type](const auto* package) { return package->getType() == type; });
}

Packages TimingPackageManager::getListInfoTimingPackage(Condition condition) const {
  return those(_packages,
               [condition](const auto* package) { return package->getStartConditionType() == condition; });
}

InfoTimingPackage* TimingPackageManager::getInfoTimingPackage(int idx) const {
  // Without a match `front` is asked of an empty list, and the null that callers must expect comes
  // from there.
  return those(_packages, [idx](const auto* package) { return package->getIdx() == idx; }).front();
}

InfoTimingPackage* TimingPackageManager::getInfoTimingPackage(Condition condition, int value,
                                                              bool byEnd) const {
  const auto hasValue = [value, byEnd](const InfoTimingPackage* package) {
    return (byEnd ? package->getCompleteValue() : package->getStartValue()) == value;
  };
  return those(getListInfoTimingPackage(condition), hasValue).front();
}

Packages TimingPackageManager::getListInfoTimingPackageStartAll() const {
  return unfinished(_packages, isStartTiming);
}

Packages TimingPackageManager::getListInfoTimingPackageStart(Condition condition) const {
  return unfinished(getListInfoTimingPackage(condition), isStartTiming);
}

Packages TimingPackageManager::getListInfoTimingPackageEnd(Condition condition) const {
  // `isEndTiming` is also true for finished packages; `unfinished` is what leaves them out here.
  return unfinished(getListInfoTimingPackage(condition), isEndTiming);
}

Packages TimingPackageManager::getListInfoTimingPackageRewardAll() const {
  return unfinished(_packages, isRewardTiming);
}

Packages TimingPackageManager::getListInfoTimingPackageReward(Condition condition) const {
  return unfinished(getListInfoTimingPackage(condition), isRewardTiming);
}

// --- Start, end and reward ----------------------------------------------------------------------

bool TimingPackageManager::isStartTiming(const InfoTimingPackage* package) {
  const std::optional<int> value = currentValueOf(package->getStartConditionType());
  return value && isStartTiming(package, *value);
}

// `value` measures the start condition only. The goal of a gift may be of another kind, so the end
// test further down looks up its own value.
bool TimingPackageManager::isStartTiming(const InfoTimingPackage* package, int value) {
  const Condition condition = package->getStartConditionType();
  const bool isKnown = condition >= Condition::HIGH_FLOOR && condition <= Condition::KILL_GOLD_ARTIFACT;
  if (!isKnown || package->isPurchase() || package->isBtnActive() || value < package->getStartValue())
    return false;
  // However far the player has got since, an offer stays for as long as its countdown runs, and a gift that
  // he has earned until he takes it.
  if (package->isOffer() ? package->getEndTimer() > 0 : isEndTiming(package)) return true;
  // An offer that has begun and reaches this line has run out of time. It must not start again,
  // even if the player is still within its range.
  if (package->isOffer() && package->isActivate()) return false;
  // With a start value of 10 and a range of 20, a floor of 19 still starts the package and 20
  // doesn't. For prison runs only a value of exactly 10 would do.
  return condition == Condition::PRISON_RUNS ? value == package->getStartValue()
                                             : value < package->getStartRange();
}

bool TimingPackageManager::isEndTiming(const InfoTimingPackage* package) {
  const std::optional<int> value = currentValueOf(package->getEndConditionType());
  // Only a gift that is still open needs a value to end.
  if (!value && package->isGift()) return package->isPurchase();
  // The 0 is never compared with a goal: it is reached only by packages that aren't gifts, and
  // their end doesn't depend on progress.
  return isEndTiming(package, value.value_or(0));
}

bool TimingPackageManager::isEndTiming(const InfoTimingPackage* package, int value) {
  if (package->isPurchase()) return true;
  if (package->isGift()) return package->getCompleteValue() <= value;
  // An offer that was never given a countdown has 0 seconds left, so it counts as ended too.
  return package->isOffer() && package->getEndTimer() <= 0;
}

bool TimingPackageManager::isRewardTiming(const InfoTimingPackage* package) {
  const std::optional<int> value = currentValueOf(package->getEndConditionType());
  return value && isRewardTiming(package, *value);
}

// Stricter than `isEndTiming`: a gift that hasn't been activated isn't due even with its goal met,
// and one already taken is never due again.
bool TimingPackageManager::isRewardTiming(const InfoTimingPackage* package, int value) {
  return package->isGift() && !package->isPurchase() && package->isActivate() &&
         package->getCompleteValue() <= value;
}

void TimingPackageManager::setArrangementInfo() {
  for (InfoTimingPackage* package : _packages) package->setIsBtnActive(false);
}

void TimingPackageManager::showTimingPackagePopup(InfoTimingPackage* package) {
  showPopup<PopupTimingPackage>(package, true);
}

// --- Floors that were passed elsewhere ----------------------------------------------------------

void TimingPackageManager::checkOfflineRewardInfo(int floor) {
  for (InfoTimingPackage* gift : getListInfoTimingPackage(Condition::HIGH_FLOOR)) {
    // This may be called for floor after floor, and the bar sends a request for each entry, so a
    // gift must not be listed twice.
    if (isRewardTiming(gift, floor) && !_offlineRewards.contains(gift)) _offlineRewards.push(gift);
  }
}

void TimingPackageManager::checkOfflineStartInfo(int floor) {
  for (InfoTimingPackage* offer : getListInfoTimingPackage(Condition::HIGH_FLOOR)) {
    const bool hasStarted = offer->isActivate() || offer->isPurchase();
    // The start range is left out on purpose of the test: with a start value of 30 and a range of
    // 40, a hero who comes back at floor 55 has passed the offer and still gets it, though
    // `isStartTiming` would refuse it at 55.
    if (offer->isOffer() && !hasStarted && offer->getStartValue() <= floor && !_offlineStarts.contains(offer))
      _offlineStarts.push(offer);
  }
}
