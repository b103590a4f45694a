/*
 * Derives from the server's last word what the windows and formulas ask for: the next monster's
 * number, the monsters that fall at one hit, whether the hearts have grown back and which ticket
 * multiplier is in force. init reads both quest lists from the tables, and the replies to
 * requestInfo fill in their progress later. Whatever depends on time is worked out against the
 * clock at each call, so the manager runs no timer.
 */
#include "game/prison/PrisonManager.h"

#include <algorithm>
#include <climits>

#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoQuest.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonRules.h"

namespace {

constexpr int firstMonsterOfHell = 15000;

void loadQuests(PrisonManager::Quests& quests, E_TABLE table) {
  const auto rows = TableManager::getInstance()->getRows(table);
  // Without rows the old list stays, as it is cleared only after this test.
  if (!rows) return;
  quests.clear();
  for (const Json& row : *rows) {
    auto* quest = ModelInfo::InfoQuest::create();
    quest->idx = row["idx"].toInt();
    quest->type = row["type"].toInt();
    quest->targetCount = row["type_count"].toInt();
    const std::string key = row["name_key"].toText();
    quest->name = table == E_TABLE::PRISON_HELL_QUEST
                      ? TextManager::getInstance()->textFormat(key, quest->idx)
                      : TextManager::getInstance()->text(key);
    quest->reward = row["reward"].toText();
    quest->rewardItems = ItemsManager::getInstance()->getConvertArray(quest->reward);
    quests.push(quest);
  }
}

// The most monsters that the keeper of a prison clears.
int authorityCap(bool isHell) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  if (!isHell) return costumes->isExist(CostumeManager::SETITEM, prisonRules::bafometzSet) ? 8001 : 7001;
  // Each jewel that is owned adds its share once: with 19 and 21 the cap is 2001 + 1500 + 1000 =
  // 4501, and with all four it is 7001.
  constexpr std::pair<E_COSTUME_IDX, int> jewels[] = {{19, 1500}, {20, 1500}, {21, 1000}, {22, 1000}};
  int cap = 2001;
  for (const auto& [jewel, more] : jewels) {
    if (costumes->getExist(CostumeManager::JEWEL, jewel) > 0) cap += more;
  }
  return cap;
}

Json ticketTable() {
  return Json::parse(ParameterManager::getInstance()->getParameterString("p_ticket_value"));
}

}  // namespace

PrisonManager::PrisonManager() = default;
PrisonManager::~PrisonManager() = default;

bool PrisonManager::init() {
  setLoadQuestDefault();
  setLoadQuestHell();
  return true;
}

int PrisonManager::getResetTime() const {
  if (_resetTime == 0) return 0;
  // Clamped while still in 64 bits, as a distant time might not fit an int.
  return static_cast<int>(std::clamp<int64_t>(_resetTime - UtilsDate::getTime(), INT_MIN, INT_MAX));
}

int PrisonManager::getMonsterIndex() const {
  // After 120 kills this gives 120 in the prison and 15120 in hell.
  return getDungeonKill() + (isHell() ? firstMonsterOfHell : 0);
}

int PrisonManager::getAuthorityCount() const {
  const std::string damage =
      UserInfo::getInstance()->getAttackDamage(E_PLACE::PRISON, attacker::hero, false, false);
  const int first = isHell() ? firstMonsterOfHell : 0;
  const int cap = authorityCap(isHell());
  const auto fallsAtOnce = [&](int index) {
    return TovUtils::compareStr(damage, GameData::getInstance()->GetMonsterHpPrison(first + index));
  };
  // A chest is tougher than all monsters before it, so one test clears the whole stretch.
  constexpr int stretch = prisonRules::monstersPerChest;
  // Leaps by stretches first, then walks singly. If a stretch were 10 and the monsters up to 36
  // fell, the leaps would end at 30, as 40 stands, and the steps would stop at 37. Neither loop
  // passes the cap.
  int count = 0;
  while (count + stretch <= cap && fallsAtOnce(count + stretch)) count += stretch;
  while (count < cap && fallsAtOnce(count)) ++count;
  return count;
}

void PrisonManager::setLoadQuestDefault() {
  loadQuests(_questsDefault, E_TABLE::PRISON_QUEST);
}

void PrisonManager::setLoadQuestHell() {
  loadQuests(_questsHell, E_TABLE::PRISON_HELL_QUEST);
}

// Copies the list but not its quests, so a caller sees the progress that readQuests writes into
// them later.
PrisonManager::Quests PrisonManager::getListQuestDefault() const {
  return _questsDefault;
}

PrisonManager::Quests PrisonManager::getListQuestHell() const {
  return _questsHell;
}

void PrisonManager::setHeart(int count) {
  // The next one begins to grow with the first that is spent.
  if (areHeartsFull() && count < _heartMax) _heartTime = UtilsDate::getTime() + prisonRules::secondsPerHeart;
  // Assigned last, because the test above must see the hearts as they were before the change.
  _heart = count;
}

bool PrisonManager::areHeartsFull() const {
  const int64_t overdue = UtilsDate::getTime() - _heartTime;
  // One heart comes at _heartTime itself and another after each full period. At 2.5 periods past
  // it, 1 + 2 = 3 have grown, so 2 hearts of 5 count as full.
  const int64_t grown = _heartTime == 0 || overdue < 0 ? 0 : 1 + overdue / prisonRules::secondsPerHeart;
  return _heart + grown >= _heartMax;
}

void PrisonManager::setDungeonTimeNow(double seconds) {
  // A step that overshoots the end of the run leaves 0, never a negative rest.
  _timeNow = std::clamp(seconds, 0.0, getDungeonTimeDefault());
}

std::vector<double> PrisonManager::getTicketRatios() const {
  std::vector<double> ratios;
  const Json listed = ticketTable()["use_ratio"];
  for (const Json ratio : listed) ratios.push_back(ratio.toDouble());
  return ratios;
}

double PrisonManager::getTicketUseMax() const {
  const std::vector<double> ratios = getTicketRatios();
  const int most = ticketTable()["use_max"].toInt();
  // use_max counts tickets from 1: a 3 with the ratios 2, 3, 4 gives ratios[2], which is 4. A
  // number outside the list gives 0.
  return most >= 1 && most <= std::ssize(ratios) ? ratios[most - 1] : 0;
}

int PrisonManager::getTicketUseIdx() const {
  const std::vector<double> ratios = getTicketRatios();
  // Compares exactly, so the server's multiplier must equal a listed one. With 2, 3, 4 a
  // multiplier of 3 gives place 1, and 0 gives -1.
  const auto found = std::find(ratios.begin(), ratios.end(), _ticketRatio);
  return found == ratios.end() ? -1 : static_cast<int>(found - ratios.begin());
}

int PrisonManager::getJellyRewardMax() const {
  return GameData::getInstance()->GetJellyEffect(jellyRules::EXPAND, _jelly.levelExpand);
}

bool PrisonManager::isJellyRewardMax() const {
  if (!isJelly()) return false;
  const int period = GameData::getInstance()->GetJellyEffect(jellyRules::TIME, _jelly.levelTime);
  // Adds the time since the reply to the seconds it told. With a period of 600, 500 seconds told
  // and 800 passed, 1300 / 600 makes 2 more hearts.
  const int64_t atWork = UtilsDate::getTime() - _jelly.knownSince + _jelly.rewardTime;
  return getJellyReward() + atWork / period >= getJellyRewardMax();
}
