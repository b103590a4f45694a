/*
 * Serves names, icons, prices and times for the mine, the jellies, the monster souls, the shop and
 * the special rewards. The tables are read by number through at(), or by search for the rewards,
 * and a number without a row gives the default values of its struct. Names and explanations are
 * stored as text keys, which textOf turns into text. Levels and prices of jellies are left to
 * jellyRules, and the check for monster souls reads the user's state from UserInfo.
 */
#include <algorithm>
#include <iterator>

#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/JellyRules.h"

namespace {

std::string textOf(const std::string& key) {
  return TextManager::getInstance()->text(key);
}

// The row of that place in the table; an empty one outside of it.
template <class Row, size_t Count>
Row at(const Row (&rows)[Count], int index) {
  // Count comes from the array itself, so a table can grow without a change here. Row{} has the
  // defaults of a struct, or 0 for a plain int.
  return index >= 0 && index < static_cast<int>(Count) ? rows[index] : Row{};
}

struct Mineral {
  const char* name = "";
  const char* icon = "Assets/icon/ore_1.png";
  // Thirteen days and three hours, for the rows that name no time, from sapphire to amethyst, and
  // for unknown minerals.
  double seconds = 1134000;
};
constexpr Mineral minerals[] = {
    {},
    {"t_ui_mineral_stone_iron", "Assets/icon/ore_1.png", 21600},
    {"t_ui_mineral_stone_copper", "Assets/icon/ore_2.png", 21600},
    {"t_ui_mineral_stone_silver", "Assets/icon/ore_3.png", 17280},
    {"t_ui_mineral_piece_iron", "Assets/icon/ore_4.png", 54000},
    {"t_ui_mineral_piece_copper", "Assets/icon/ore_5.png", 43200},
    {"t_ui_mineral_piece_silver", "Assets/icon/ore_6.png", 129600},
    {"t_ui_mineral_sapphire", "Assets/icon/ore_sp_1.png"},
    {"t_ui_mineral_opal", "Assets/icon/ore_sp_2.png"},
    {"t_ui_mineral_aquamarine", "Assets/icon/ore_sp_3.png"},
    {"t_ui_mineral_emerald", "Assets/icon/ore_sp_4.png"},
    {"t_ui_mineral_amethyst", "Assets/icon/ore_sp_5.png"},
};

struct Jelly {
  const char* icon = "";
  const char* name = "";
  const char* explain = "";
  const char* option = "";
};
// Jellies count from 0, whereas row 0 of the minerals and of the shop items is an empty one.
constexpr Jelly jellies[] = {
    {"Assets/icon/icon_time_1_2.png", "t_ui_prison_jelly_item_title_1", "t_ui_prison_jelly_item_contents_1",
     "t_ui_prison_jelly_item_option_1"},
    {"Assets/icon/icon_double_freepass.png", "t_ui_prison_jelly_item_title_2",
     "t_ui_prison_jelly_item_contents_2", "t_ui_prison_jelly_item_option_2"},
    {"Assets/icon/icon_locker.png", "t_ui_prison_jelly_item_title_3", "t_ui_prison_jelly_item_contents_3",
     "t_ui_prison_jelly_item_option_3"},
};

// Souls needed to get from level 0 to 1, from 1 to 2 and from 2 to 3.
constexpr int souls[] = {50, 100, 150};

struct ShopItem {
  const char* name = "";
  const char* explain = "";
  // Stays 0 in the rows that name no price; only two of them do, with 20 and 300.
  int price = 0;
};
constexpr ShopItem shopItems[] = {
    {},
    {"t_item_d1_title_1", "t_item_d1_contents_1", 20},
    {"t_item_d1_title_7", "", 300},
    {"t_item_d1_title_2", "t_item_d1_contents_2"},
    {"t_item_d1_title_3", "t_item_d1_contents_3"},
    {"t_item_d1_title_4", "t_item_d1_contents_4"},
    {"t_item_d1_title_5", "t_item_d1_contents_5"},
    {"t_item_d1_title_6", "t_item_d1_contents_6"},
    {"t_item_d2_title_1", "t_item_d2_contents_1"},
    {"t_item_d2_title_2", "t_item_d2_contents_2"},
    {"t_item_d2_title_3", "t_item_d2_contents_3"},
    {"t_item_d2_title_4", "t_item_d2_contents_4"},
    {"t_item_d2_title_5", "t_item_d2_contents_5"},
};

struct Reward {
  // The number rewardOf searches for. No row of the table has the default 0.
  E_SPECIAL_REWARD reward = 0;
  const char* name = "";
  const char* icon = "";
};
constexpr Reward rewards[] = {
    {1, "t_ui_currency_gem", "Assets/icon/icon_jewel.png"},
    {2, "t_ui_currency_key", "Assets/icon/menu_key.png"},
    {3, "t_ui_currency_gold", "Assets/icon/menu_coin.png"},
    {101, "t_ui_mission_reward_7", "Assets/icon_artifact/artifact_1.png"},
    {102, "t_ui_mission_reward_8", "Assets/icon_artifact/artifact_2.png"},
    {103, "t_ui_mission_reward_9", "Assets/icon_artifact/artifact_3.png"},
    {104, "t_ui_mission_reward_10", "Assets/icon_artifact/artifact_4.png"},
    {105, "t_ui_mission_reward_11", "Assets/icon_artifact/artifact_5.png"},
    {106, "t_ui_mission_reward_12", "Assets/icon_artifact/artifact_6.png"},
    {107, "t_ui_mission_reward_13", "Assets/icon_artifact/artifact_7.png"},
    {108, "t_ui_mission_reward_14", "Assets/icon_artifact/artifact_8.png"},
    {201, "t_ui_mission_reward_2", "Assets/ui/shop/shop_new_2.png"},
    {202, "t_ui_mission_reward_3", "Assets/ui/shop/shop_new_4.png"},
    {203, "t_ui_mission_reward_1", "Assets/ui/shop/shop_new_3.png"},
    {204, "t_ui_mission_reward_6", "Assets/icon/icon_keybuff.png"},
    {205, "t_ui_mission_reward_4", "Assets/ui/shop/shop_bosster_all.png"},
    {206, "t_item_d1_title_1", "Assets/ui_common/icon_buff_1_1.png"},
    {1000, "t_ui_push_noti_prison_enter", "Assets/ui/prison/icon_freepass.png"},
};

// The numbers leave wide gaps, such as from 3 to 101 and from 206 to 1000, so the row is searched
// for instead of indexed. The copy may outlive the search, as its texts are literals.
Reward rewardOf(E_SPECIAL_REWARD reward) {
  const Reward* row = std::find_if(std::begin(rewards), std::end(rewards),
                                   [&](const Reward& row) { return row.reward == reward; });
  return row == std::end(rewards) ? Reward() : *row;
}

}  // namespace

double GameData::GetMineSpendTime(E_MINERAL mineral) const {
  return at(minerals, mineral).seconds;
}

double GameData::GetMinePickaxUpgradeGem(int level) const {
  // Level 0 costs 400 gems and level 3 costs 3 * 100 + 400 = 700.
  return level * 100.0 + 400;
}

std::string GameData::GetMineMineralName(E_MINERAL mineral) const {
  return textOf(at(minerals, mineral).name);
}

std::string GameData::GetMineMineralPath(E_MINERAL mineral) const {
  // Mineral 0 and unknown minerals still have a picture, the default ore_1.
  return at(minerals, mineral).icon;
}

std::string GameData::GetJellyIcon(E_JELLY jelly) const {
  return at(jellies, jelly).icon;
}

std::string GameData::GetJellyName(E_JELLY jelly) const {
  return textOf(at(jellies, jelly).name);
}

std::string GameData::GetJellyExplain(E_JELLY jelly) const {
  return textOf(at(jellies, jelly).explain);
}

std::string GameData::GetJellyOptionKey(E_JELLY jelly) const {
  // Hands out the key itself, unlike the name and the explanation, so the caller has to look up
  // the text.
  return at(jellies, jelly).option;
}

int GameData::GetJellyMaxLevel(E_JELLY jelly) const {
  // Limit, effect and price of a jelly are kept in jellyRules, so a change of balance belongs
  // there.
  return jellyRules::maxLevel(jelly);
}

int GameData::GetJellyEffect(E_JELLY jelly, int level) const {
  return jellyRules::effect(jelly, level);
}

int GameData::GetJellyUpgrade(E_JELLY jelly, int level) const {
  return jellyRules::upgradePrice(jelly, level);
}

int GameData::getMonsterSoulLevelRequir(int level) const {
  // What the step from this level to the next one needs: 50 at level 0, and 0 from level 3 on,
  // where no row is left.
  return at(souls, level);
}

// All souls from level 0 up to this level: 50 + 100 = 150 for level 2. The limit of 3 keeps the
// loop inside of the table, so higher levels give 300 as well.
int GameData::getMonsterSoulLevelRequirTotal(int level) const {
  int total = 0;
  for (int i = 0; i < std::min(level, 3); ++i) total += souls[i];
  return total;
}

// Tells whether at least one monster has the souls for its next level, and stops at the first one
// found.
bool GameData::isMonsterSoulLevel() const {
  const UserInfo* user = UserInfo::getInstance();
  // Monsters count from 1 here, and one numbered above 210 would be passed over.
  for (int monster = 1; monster <= 210; ++monster) {
    const int level = user->getMonsterSoulLevel(monster);
    // The souls are compared with the total since level 0, not with the single step, so a monster
    // at level 1 needs 150 and not 100. The check for level 3 has to stay: the total stops at 300,
    // so a monster at its last level with that many souls would be reported each time.
    if (level < 3 && user->getMonsterSoul(monster) >= getMonsterSoulLevelRequirTotal(level + 1)) return true;
  }
  return false;
}

std::string GameData::GetShopAdsName(E_SHOP_ADS slot) const {
  // Slots 5 to 7 repeat the texts of slots 0 to 2. Slot 4 has no text, just like unknown slots.
  switch (slot) {
    case 0:
    case 5:
      return textOf("t_ui_currency_gem");
    case 1:
    case 6:
      return textOf("t_ui_currency_gold");
    case 2:
    case 7:
      return textOf("t_ui_buff");
    case 3:
      return textOf("t_ui_mineral");
    default:
      return "";
  }
}

std::string GameData::GetShopName(E_SHOP item) const {
  // The value of the enum is the place of the row, so a new E_SHOP value needs its row at the same
  // place.
  return textOf(at(shopItems, static_cast<int>(item)).name);
}

std::string GameData::GetShopExpain(E_SHOP item) const {
  return textOf(at(shopItems, static_cast<int>(item)).explain);
}

int GameData::GetShopPrice(E_SHOP item) const {
  return at(shopItems, static_cast<int>(item)).price;
}

std::string GameData::GetRewardNameSPMission(E_SPECIAL_REWARD reward) const {
  return textOf(rewardOf(reward).name);
}

std::string GameData::GetRewardIconSPMission(E_SPECIAL_REWARD reward) const {
  // A reward without a row gives an empty path.
  return rewardOf(reward).icon;
}
