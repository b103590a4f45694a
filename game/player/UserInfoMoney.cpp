/*
 * Holds the player's balances in memory, writes them to Saved and asks for a redraw of the
 * currency display. Big numbers pass through add, counts through cappedSum, and raiseRecord keeps
 * the longest length of gold, keys and gems. Setters work on the balance in memory, so the init
 * methods have to run first: a saving setter called earlier would overwrite the stored balance
 * with one built on the default.
 */
#include "game/player/UserInfoMoney.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/OneInstance.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"

namespace {

void refresh() {
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

// An amount that is no number changes nothing.
void add(std::string& balance, const std::string& amount) {
  // The sign is taken off only for the check: "-250" is tested as "250" but added with its minus.
  // Empty text and a lone "-" leave the balance alone.
  const std::string_view digits = std::string_view(amount).substr(amount.starts_with('-') ? 1 : 0);
  if (!digits.empty() && TovUtils::isNumeric(digits))
    balance = TovUtils::bigAddNum(std::move(balance), amount);
}

void raiseRecord(int& record, size_t digits, const char* key) {
  // The record only rises. Going from 999 to 1000 lifts it from 3 to 4, and spending down to 5
  // leaves it at 4 without a write.
  if (record >= static_cast<int>(digits)) return;
  record = static_cast<int>(digits);
  Saved::set(key, record);
}

}  // namespace

UserInfoMoney* UserInfoMoney::getInstance() {
  return OneInstance<UserInfoMoney>::get();
}

void UserInfoMoney::destroyInstance() {
  OneInstance<UserInfoMoney>::destroy();
}

void UserInfoMoney::initGold() {
  // Gives a new player the starting gold, which stays if nothing was saved. It must pass false:
  // saving here would overwrite the stored balance before the next line reads it.
  setGoldZero(false);
  const std::string saved = Saved::number("k_ab", "");
  if (saved.empty()) return;
  _gold = saved;
  _goldLength = Saved::integer("k_l_ab");
  // Corrects a stored record that is shorter than the balance just loaded.
  raiseRecord(_goldLength, _gold.size(), "k_l_ab");
}

void UserInfoMoney::initKey() {
  setKeyZero();
  const std::string saved = Saved::number("k_bc", "");
  if (saved.empty()) return;
  _key = saved;
  _keyLength = Saved::integer("k_l_bc");
  raiseRecord(_keyLength, _key.size(), "k_l_bc");
}

void UserInfoMoney::initGem() {
  _gem = Saved::integer("k_cd");
  _gemLength = Saved::integer("k_l_cd");
  // Measures the getter's value, since the minus of a negative count would add to its length.
  raiseRecord(_gemLength, std::to_string(getGem()).size(), "k_l_cd");
}

void UserInfoMoney::initPoint() {
  _point = Saved::integer("k_zz");
}

void UserInfoMoney::initCube() {
  _cube = Saved::integer("k_ed");
}

void UserInfoMoney::initCostumeCoupon() {
  _costumeCoupon = Saved::integer("k_rlc");
}

void UserInfoMoney::initMonsterSoulPiece() {
  _monsterSoulPiece = Saved::integer("k_mtsl");
}

void UserInfoMoney::saveData() const {
  Saved::set("k_ab", _gold);
  Saved::set("k_bc", _key);
  Saved::set("d_e", _devilGold);
  Saved::set("d_f", _devilKey);
  // The getters turn a negative count into 0 before it is written. Coupons and soul pieces are
  // absent, as their setters always save at once.
  Saved::set("k_cd", getGem());
  Saved::set("k_zz", getPoint());
  Saved::set("k_ed", getCube());
}

void UserInfoMoney::setGold(const std::string& amount, bool save, bool refreshes) {
  // Taken before the change, so that the record is looked at only when the balance grew longer.
  const size_t digits = _gold.size();
  add(_gold, amount);
  if (save) {
    Saved::set("k_ab", _gold);
    if (_gold.size() > digits) raiseRecord(_goldLength, _gold.size(), "k_l_ab");
  }
  if (refreshes) refresh();
}

void UserInfoMoney::setGoldZero(bool save) {
  // Despite the method's name, the balance becomes the starting gold of 100, not 0.
  _gold = startGold;
  if (save) Saved::set("k_ab", _gold);
  refresh();
}

void UserInfoMoney::setKey(const std::string& amount, bool save) {
  // The statistic of all keys leaves out what an empty purse gets, but for the very first keys.
  if (!amount.starts_with('-')) {
    std::string total = DataManager::getHistoryData(E_HISTORY_DATA::TOTAL_KEY);
    // Has to look at the purse before the gain is added below. With an empty purse and a total of
    // 500, a gain of 20 leaves the total at 500; with 5 keys in the purse it becomes 520. The
    // total is written even when save is false.
    if (_key != "0" || total == "0") {
      add(total, amount);
      DataManager::setHistoryData(E_HISTORY_DATA::TOTAL_KEY, total);
    }
  }
  const size_t digits = _key.size();
  add(_key, amount);
  if (save) {
    Saved::set("k_bc", _key);
    if (_key.size() > digits) raiseRecord(_keyLength, _key.size(), "k_l_bc");
  }
  refresh();
}

void UserInfoMoney::setKey(double amount, bool save) {
  setKey(TovUtils::doubleToString(amount), save);
}

void UserInfoMoney::setKeyZero() {
  _key = "0";
  refresh();
}

void UserInfoMoney::setDevilGold(const std::string& amount, bool save, bool refreshes) {
  add(_devilGold, amount);
  if (save) Saved::set("d_e", _devilGold);
  if (refreshes) refresh();
}

void UserInfoMoney::setDevilGoldZero(bool save) {
  // A real 0, unlike setGoldZero and resetDevil, which go back to the starting gold.
  _devilGold = "0";
  if (save) Saved::set("d_e", _devilGold);
  refresh();
}

void UserInfoMoney::setDevilKey(const std::string& amount, bool save) {
  add(_devilKey, amount);
  if (save) Saved::set("d_f", _devilKey);
  refresh();
}

void UserInfoMoney::setDevilKey(double amount, bool save) {
  setDevilKey(TovUtils::doubleToString(amount), save);
}

void UserInfoMoney::setDevilKeyZero() {
  _devilKey = "0";
  refresh();
}

int UserInfoMoney::getGem() const {
  return std::max(_gem, 0);
}

void UserInfoMoney::setGem(int change, bool save) {
  const int gem = cappedSum(getGem(), change);
  // A price that can't be paid is refused whole: with 30 gems, a change of -50 leaves 30. The
  // caller gets no sign of it, so it has to compare with getGem first.
  if (gem < 0) return;
  _gem = gem;
  // Without save, the statistic, the daily mission, the record and the redraw are all left out,
  // not just the write.
  if (!save) return;
  Saved::set("k_cd", _gem);
  if (change > 0) {
    const int total = DataManager::getHistoryDataInt(E_HISTORY_DATA::TOTAL_GEM);
    DataManager::setHistoryData(E_HISTORY_DATA::TOTAL_GEM, cappedSum(total, change));
  } else {
    // Spending is a negative change, so the sign is turned to report a positive amount.
    ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::USE_GEM, -change);
  }
  raiseRecord(_gemLength, std::to_string(_gem).size(), "k_l_cd");
  refresh();
}

int UserInfoMoney::getPoint() const {
  return std::max(_point, 0);
}

void UserInfoMoney::setPoint(int change, bool save) {
  const int point = cappedSum(getPoint(), change);
  if (point < 0) return;
  _point = point;
  // As with gems, an unsaved change isn't redrawn.
  if (!save) return;
  Saved::set("k_zz", _point);
  refresh();
}

int UserInfoMoney::getCube() const {
  return std::max(_cube, 0);
}

void UserInfoMoney::setCube(int change, bool save) {
  const int cube = cappedSum(getCube(), change);
  if (cube < 0) return;
  _cube = cube;
  if (save) Saved::set("k_ed", _cube);
  // Cubes are redrawn even when they aren't saved, unlike gems and points.
  refresh();
}

int UserInfoMoney::getCostumeCoupon() const {
  return std::max(_costumeCoupon, 0);
}

void UserInfoMoney::setCostumeCoupon(int count) {
  _costumeCoupon = count;
  Saved::set("k_rlc", _costumeCoupon);
  refresh();
}

int UserInfoMoney::getMonsterSoulPiece() const {
  return std::max(_monsterSoulPiece, 0);
}

void UserInfoMoney::setMonsterSoulPiece(int change) {
  // Taking too many is not refused as with gems but stops at 0: 5 pieces and a change of -8 leave
  // 0.
  _monsterSoulPiece = std::max(cappedSum(getMonsterSoulPiece(), change), 0);
  Saved::set("k_mtsl", _monsterSoulPiece);
  refresh();
}

// This and the setters below replace the text as it comes, without the number check in add, and
// write nothing to Saved.
void UserInfoMoney::setCostumeCoin(const std::string& balance) {
  _costumeCoin = balance;
  refresh();
}

void UserInfoMoney::setMaterial(const std::string& balance) {
  _material = balance;
  refresh();
}

void UserInfoMoney::setHelltrium(const std::string& balance) {
  _helltrium = balance;
  refresh();
}

void UserInfoMoney::setHonorPoint(const std::string& balance) {
  _honorPoint = balance;
  refresh();
}

void UserInfoMoney::setFriendship(const std::string& balance) {
  _friendship = balance;
  refresh();
}

void UserInfoMoney::setExpedition(const std::string& balance) {
  _expedition = balance;
  refresh();
}
