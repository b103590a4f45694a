/*
 * Keeps the lifetime statistics, each under a number that serves as table row, store key and
 * position in the cloud text. Reading asks the table first: a row with a work function computes
 * its value from the player's state, the others come from the store as text. The cloud text is
 * written and read in the same number order, which is why that order must not change. A timer call
 * adds to the play time and checks whether the store can still write.
 */
#include <iterator>
#include <string>

#include "engine/store/Store.h"
#include "game/core/TextManager.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/devil/DevilArtifactInfo.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr E_PLACE devil = E_PLACE::DEVIL;

// --- Statistics that are worked out from the player's state ------------------------------------------------

std::string highWeapon() {
  return std::to_string(UserInfo::getInstance()->getEquipHigh(normal));
}

std::string totalFloor() {
  return std::to_string(UserInfo::getInstance()->getTotalFloor());
}

// The place is a template argument because the table holds plain function pointers that take none.
template <E_PLACE place>
std::string revival() {
  return std::to_string(UserInfo::getInstance()->getRevival(place));
}

template <E_PLACE place>
std::string highFloor() {
  return std::to_string(UserInfo::getInstance()->getHighFloor(place));
}

// Gives the item's title, not a number. Slot 1 with item 5 looks up t_equip_d2_title_1_5.
template <E_EQUIP_TYPE slot>
std::string devilEquipment() {
  const E_EQUIP_IDX item = UserInfo::getInstance()->getEquipDevil(slot);
  return TextManager::getInstance()->text(TovUtils::format("t_equip_d2_title_%d_%d", slot, item));
}

template <E_PET pet>
std::string devilPet() {
  return std::to_string(UserInfo::getInstance()->getPetLevel(devil, pet));
}

// The best one that is owned.
template <E_D_ARTIFACT_TYPE type>
std::string devilArtifact() {
  // Each owned artifact overwrites the title before it, so the last owned one in the list wins.
  // This counts on a list that runs from the weakest to the best. The title stays empty when none
  // is owned.
  std::string title;
  for (const auto* artifact : GameData::getInstance()->GetDevilArtifactDataType(type)) {
    if (UserInfo::getInstance()->isArtifactHaveDevil(artifact->idx)) title = artifact->title;
  }
  return title;
}

// --- All statistics by their number ------------------------------------------------------------------------

struct Statistic {
  const char* label = "";
  // Works the value out; null for one that is counted and stored.
  std::string (*work)() = nullptr;
};

// The row's position is the enum value: row 18 is the normal high floor and row 33 the devil one.
// An empty row keeps its number occupied, so that the rows after it stay in place. A new statistic
// belongs at the end, in the table and in the enum.
constexpr Statistic statistics[] = {
    {"t_ui_stat_atk"},
    {"t_ui_stat_cri"},
    {"t_ui_stat_quest"},
    {"t_ui_stat_reward"},
    {"t_ui_stat_move"},
    {"t_ui_stat_start_ui_day"},
    {"t_ui_stat_play_day"},
    {"t_ui_stat_high_weapon", highWeapon},
    {"t_ui_stat_prison_meter"},
    {"t_ui_stat_prison_count"},

    {"t_ui_stat_raid_total_dmg"},  // 10
    {"t_ui_stat_raid_high_dmg"},
    {"t_ui_stat_high_mine"},
    {"t_ui_stat_revival_1", revival<normal>},
    {"t_ui_stat_revival_2"},
    {"t_ui_stat_revival_3"},
    {"t_ui_stat_high_rewardkey"},
    {"t_ui_stat_high_onekill"},
    {"t_ui_stat_high_floor", highFloor<normal>},
    {"t_ui_stat_total_floor", totalFloor},

    {"t_ui_stat_total_gem"},  // 20
    {"t_ui_stat_total_key"},
    {"t_ui_stat_vip_count"},
    {"t_ui_stat_gift_ui_count"},
    {"t_ui_stat_buff_count"},
    {"t_ui_stat_video_count"},
    {},
    {"t_ui_stat_device_time"},
    {"t_ui_stat_revival_1", revival<devil>},
    {"t_ui_stat_revival_2"},

    {"t_ui_stat_revival_3"},  // 30
    {},
    {},
    {"t_ui_stat_high_floor", highFloor<devil>},
    {},
    {},
    {"t_ui_stat_high_weapon", devilEquipment<0>},
    {"t_ui_stat_high_head", devilEquipment<1>},
    {"t_ui_stat_high_body", devilEquipment<2>},
    {"t_ui_stat_high_cape", devilEquipment<3>},

    {"t_ui_stat_pet_level_1", devilPet<9>},  // 40
    {"t_ui_stat_pet_level_2", devilPet<10>},
    {"t_ui_stat_pet_level_3", devilPet<11>},
    {"t_ui_stat_pet_level_4", devilPet<12>},
    {"t_ui_stat_high_arti_atk", devilArtifact<0>},
    {"t_ui_stat_high_arti_cri", devilArtifact<1>},
    {"t_ui_stat_high_arti_gold", devilArtifact<2>},
    {"t_ui_stat_high_arti_atkspd", devilArtifact<3>},
    {"t_ui_stat_high_arti_movespd", devilArtifact<4>},
};
// These are also the ones that travel with the cloud save.
constexpr int statisticCount = std::size(statistics);
// With 49 rows the last enum value must be 48. This catches a missing or surplus row, but not two
// rows that have changed places.
static_assert(statisticCount == static_cast<int>(E_HISTORY_DATA::DEVIL_ARTIFACT_MOVE_SPEED) + 1);

// A number outside the table gets a default row without a work function, so its value is looked up
// in the store.
Statistic statisticOf(E_HISTORY_DATA value) {
  const int number = static_cast<int>(value);
  return number >= 0 && number < statisticCount ? statistics[number] : Statistic();
}

std::string keyOf(E_HISTORY_DATA value) {
  return "his_" + std::to_string(static_cast<int>(value));
}

}  // namespace

std::string DataManager::getHistoryData(E_HISTORY_DATA value) {
  // Text stored under the key of a worked-out statistic is never read, because this returns first.
  if (const auto work = statisticOf(value).work) return work();
  const std::string text = Store::text(keyOf(value), "0");
  // A start day that was never set reads as a dash. The dash also goes into the cloud text and
  // comes back from there as stored text.
  return value == E_HISTORY_DATA::START_DAY && text == "0" ? "-" : text;
}

// Meant for statistics that hold a number. The start day can be a dash, and devil equipment and
// artifacts give titles.
int DataManager::getHistoryDataInt(E_HISTORY_DATA value) {
  return TovUtils::toInt(getHistoryData(value));
}

void DataManager::setHistoryData(E_HISTORY_DATA value, const std::string& text) {
  Store::setText(keyOf(value), text);
}

void DataManager::setHistoryData(E_HISTORY_DATA value, int number) {
  setHistoryData(value, std::to_string(number));
}

// An equal number is not a raise: with 7 stored, 7 writes nothing and returns false, while 8 is
// stored and returns true.
bool DataManager::raiseHistoryData(E_HISTORY_DATA value, int number) {
  if (getHistoryDataInt(value) >= number) return false;
  setHistoryData(value, number);
  return true;
}

std::string DataManager::getHistoryKey(E_HISTORY_DATA value) {
  return TextManager::getInstance()->text(statisticOf(value).label);
}

// Worked-out values go in as well, so that position and number agree. Each value ends with a
// comma, the last one too, because the reader looks for the comma that closes a value.
std::string DataManager::getHistorySaveToServerData() {
  std::string texts;
  for (int number = 0; number < statisticCount; ++number) {
    std::string text = getHistoryData(static_cast<E_HISTORY_DATA>(number));
    // A comma inside a name would move all that follow by one place.
    texts += TovUtils::eraseCharcter(text, ',') + ",";
  }
  return TovAes256::Encrypt(texts);
}

// Reads "12,5," as 12 for number 0 and 5 for number 1, then finds no further comma and stops. A
// text with fewer values therefore leaves the remaining statistics as they are.
void DataManager::setHistorySaveFromServerData(const std::string& saved) {
  const std::string texts = TovAes256::Decrypt(saved);
  size_t start = 0;
  for (int number = 0; number < statisticCount; ++number) {
    const size_t comma = texts.find(',', start);
    if (comma == std::string::npos) return;
    setHistoryData(static_cast<E_HISTORY_DATA>(number), texts.substr(start, comma - start));
    start = comma + 1;
  }
}

void DataManager::timerUpdate(float seconds) {
  const long before = getHistoryDataInt(E_HISTORY_DATA::PLAY_TIME);
  // The timer keeps its beat, so a call may come a frame early.
  constexpr float frame = 0.05f;
  // The cast cuts off the fraction. A call after 0.96 seconds would add nothing, but with the
  // extra 0.05 it makes 1.01 and adds 1.
  const long total = before + static_cast<long>(seconds + frame);
  setHistoryData(E_HISTORY_DATA::PLAY_TIME, std::to_string(total));
  OfflineRewardManager::getInstance()->setOfflineLastTime();
  watchSaving();

  // Every fifth minute of the first hour.
  constexpr long milestone = 5 * 60;
  // Logs at 300, 600 and so on up to 3600 seconds, with 5 to 60 in the event's name. The exact
  // match counts on calls that add one second each.
  if (total > 0 && total <= 60 * 60 && total % milestone == 0)
    TovAnalyticsManager::LogEvent(TovUtils::format("m_tamrin_life_%ld", total / 60), true);
}

void DataManager::watchSaving() {
  // A store that works again clears the flag, so the next failure is told anew. While another
  // PopupDefault is open the flag stays unset, and a later call tries again.
  if (!Store::isFailing()) {
    _isFailureTold = false;
  } else if (!_isFailureTold && !UtilsScene::findChild<PopupDefault>()) {
    // A notice that nobody has read yet says enough, however often the disk changes its mind.
    _isFailureTold = true;
    PopupDefault::showNotice("t_ui_save_failing");
  }
}
