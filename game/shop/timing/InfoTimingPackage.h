#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

class InfoItems;
class Json;

// The two gifts fall due when their end condition is met; an offer is taken before its countdown ends.
enum class E_TIMING_PACKAGE_TYPE { DEVICE_GIFT = 1, SERVER_GIFT = 2, TIMED_OFFER = 3 };

// The kinds of progress by which a package starts and ends.
enum class E_TIMING_PACKAGE_CONDITION_TYPE {
  HIGH_FLOOR = 1,
  PRISON_RUNS = 2,
  PRISON_DISTANCE = 3,
  ATTACK_ARTIFACT = 4,
  CRITICAL_ARTIFACT = 5,
  QUEST_ARTIFACT = 6,
  KILL_GOLD_ARTIFACT = 7,
};

// How far the player is now; nothing for a kind that the game doesn't know.
std::optional<int> currentValueOf(E_TIMING_PACKAGE_CONDITION_TYPE condition);

// A gift or an offer that the player's progress brings forward: its row of the table, and its state.
class InfoTimingPackage : public Ref {
 public:
  InfoTimingPackage();
  ~InfoTimingPackage() override;
  static InfoTimingPackage* create(const Json& row) { return make<InfoTimingPackage>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  E_TIMING_PACKAGE_TYPE getType() const { return _type; }
  bool isOffer() const { return _type == E_TIMING_PACKAGE_TYPE::TIMED_OFFER; }
  bool isDeviceGift() const { return _type == E_TIMING_PACKAGE_TYPE::DEVICE_GIFT; }
  bool isServerGift() const { return _type == E_TIMING_PACKAGE_TYPE::SERVER_GIFT; }
  bool isGift() const { return isDeviceGift() || isServerGift(); }
  // The product that it sells.
  int getCashIdx() const { return _cashIdx; }
  const Vector<InfoItems*>& getListItems() const { return _items; }
  std::string getName() const;
  const std::string& getDescKey() const { return _descKey; }
  const std::string& getIconPath() const { return _iconPath; }

  // It starts from the start value on, up to but not including the range. Prison runs must match exactly.
  E_TIMING_PACKAGE_CONDITION_TYPE getStartConditionType() const { return _startCondition; }
  int getStartValue() const { return _startValue; }
  int getStartRange() const { return _startRange; }
  // The goal of a gift.
  E_TIMING_PACKAGE_CONDITION_TYPE getEndConditionType() const { return _endCondition; }
  int getCompleteValue() const { return _completeValue; }

  // The seconds that an offer has left, wherever the player is meanwhile.
  int64_t getEndTimer() const;
  void setEndTimer(int64_t seconds);
  // It is finished for good: bought, or its gift was taken.
  bool isPurchase() const { return _isPurchase; }
  void setIsPurchase(bool isPurchase) { _isPurchase = isPurchase; }
  // It has begun, so that its goal or its countdown is watched.
  bool isActivate() const { return _isActivate; }
  void setIsActivate(bool isActivate) { _isActivate = isActivate; }
  // A button stands for it, so that it needs no other.
  bool isBtnActive() const { return _isBtnActive; }
  void setIsBtnActive(bool isActive) { _isBtnActive = isActive; }
  // Its popup has opened by itself since the game was started.
  bool isOpenPopup() const { return _isOpenPopup; }
  void setIsOpenPopup(bool hasOpened) { _isOpenPopup = hasOpened; }

 private:
  int _idx = 0;
  E_TIMING_PACKAGE_TYPE _type{};
  int _cashIdx = 0;
  Vector<InfoItems*> _items;
  std::string _nameKey;
  std::string _descKey;
  std::string _iconPath;
  E_TIMING_PACKAGE_CONDITION_TYPE _startCondition{};
  int _startValue = 0;
  int _startRange = 0;
  E_TIMING_PACKAGE_CONDITION_TYPE _endCondition{};
  int _completeValue = 0;

  // In seconds since the epoch.
  int64_t _end = 0;
  bool _isPurchase = false;
  bool _isActivate = false;
  bool _isBtnActive = false;
  bool _isOpenPopup = false;
};
