/*
 * Fills the manager's lists from the raid's tables and looks records up in them. Each loader hands
 * records::load a function that makes one record from one row, and the getters return a list or
 * search it by number or key. The server's replies later write progress into the same mission and
 * stat objects, so setLoad has to run before the first reply is applied.
 */
#include "game/core/CappedSum.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/InfoSetting.h"
#include "game/core/tables/InfoTamrinContentLevel.h"
#include "game/core/tables/Records.h"
#include "game/growth/InfoQuest.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/records/InfoRaidDragon.h"
#include "game/raid/records/InfoRaidStatIncrease.h"
#include "game/raid/records/InfoRaidTamrinStat.h"
#include "game/raid/records/InfoRaidTradingMarketReward.h"

namespace {

using Goods = InfoRaidTradingMarketReward;

// Takes the first item and ignores the rest. The column must name at least one, since an empty
// list has no front.
InfoItems* firstItem(const Json& column) {
  return ItemsManager::getInstance()->getConvertArray(column.toText()).front();
}

}  // namespace

// None of these loaders reads another's list, so their order is free. The quests and the market
// convert items, however, so the ItemsManager must be able to do that by now.
void NewRaidManager::setLoad() {
  setLoadQuest();
  setLoadDragon();
  setLoadTamrinLevel();
  setLoadTamrinStat();
  setLoadTamrinSetting();
  setLoadStatIncrease();
  setLoadTradingMarket();
}

void NewRaidManager::setLoadQuest() {
  records::load(_missions, E_TABLE::NEW_RAID_QUEST, [](const Json& row) {
    auto* mission = ModelInfo::InfoQuest::create();
    mission->idx = row["idx"].toInt();
    mission->type = row["type"].toInt();
    mission->targetCount = truncated(row["value"].toDouble());
    mission->name = row["text_key"].toText();
    // Made from the target just set, so it has to follow it: a target of 5000 gives the text
    // "5000".
    mission->detail = std::to_string(mission->targetCount);
    mission->reward = row["reward"].toText();
    mission->rewardItems = ItemsManager::getInstance()->getConvertArray(mission->reward);
    return mission;
  });
}

void NewRaidManager::setLoadDragon() {
  records::load(_dragons, E_TABLE::NEW_RAID_DRAGON_HP, [](const Json& row) {
    auto* dragon = InfoRaidDragon::create();
    dragon->setLevel(row["lv"].toInt());
    // A double, so the hit points may exceed the range of int.
    dragon->setHP(row["dragon_hp"].toDouble());
    return dragon;
  });
}

void NewRaidManager::setLoadTamrinLevel() {
  records::load(_levels, E_TABLE::NEW_RAID_EXP, [](const Json& row) {
    auto* level = InfoTamrinContentLevel::create();
    level->setLevel(row["lv"].toInt());
    level->setTotalEXP(row["exp_total"].toDouble());
    return level;
  });
}

// Sets what the table knows of a stat. Its current level comes with the info reply, which finds
// the stat by the idx set here.
void NewRaidManager::setLoadTamrinStat() {
  records::load(_stats, E_TABLE::NEW_RAID_STAT, [](const Json& row) {
    auto* stat = InfoRaidTamrinStat::create();
    stat->setIdx(row["idx"].toInt());
    stat->setMaxLv(row["max_lv"].toInt());
    stat->setIconPath(row["icon"].toText());
    stat->setTextKey(row["text_key"].toText());
    return stat;
  });
}

void NewRaidManager::setLoadTamrinSetting() {
  // Passes records::ofAllVersions, as setLoadStatIncrease does; the other loaders leave that
  // argument out.
  records::load(_settings, E_TABLE::NEW_RAID_SETTING, InfoSetting::ofRow, records::ofAllVersions);
}

void NewRaidManager::setLoadStatIncrease() {
  const auto create = [](const Json& row) {
    auto* increase = InfoRaidStatIncrease::create();
    increase->setLv(row["lv"].toInt());
    increase->setDmg(row["dmg"].toInt());
    increase->setCriDmg(row["cri_dmg"].toDouble());
    increase->setCriRate(row["cri_rate"].toDouble());
    increase->setDoubleRate(row["double_rate"].toDouble());
    return increase;
  };
  records::load(_statIncreases, E_TABLE::NEW_RAID_STAT_INCREASE, create, records::ofAllVersions);
}

void NewRaidManager::setLoadTradingMarket() {
  records::load(_market, E_TABLE::NEW_RAID_TRADING_MARKET_REWARD, [](const Json& row) {
    auto* goods = Goods::create();
    goods->setIdx(row["idx"].toInt());
    // The number is cast as it is, so the table's limit types must be the values of E_TYPE.
    goods->setType(Goods::E_TYPE(row["limit_type"].toInt()));
    goods->setMaxBuyCount(row["limit_count"].toInt());
    goods->setItem(firstItem(row["item"]));
    // The cost is written as items too, and the first of them is the price.
    goods->setPrice(firstItem(row["cost"]));
    return goods;
  });
}

// The list is a copy, but the missions in it are the manager's own: a change to one is seen
// everywhere.
Vector<ModelInfo::InfoQuest*> NewRaidManager::getQuestList() const {
  return _missions;
}

Vector<InfoTamrinContentLevel*> NewRaidManager::getInfoTamrinLevelList() const {
  return _levels;
}

Vector<InfoRaidTamrinStat*> NewRaidManager::getInfoTamrinStatList() const {
  return _stats;
}

Vector<InfoRaidDragon*> NewRaidManager::getInfoDragonList() const {
  return _dragons;
}

Vector<Goods*> NewRaidManager::getListTradingMarketReward() const {
  return _market;
}

// Asks every piece of goods anew at each call, so the result holds for this moment and should not
// be kept.
Vector<Goods*> NewRaidManager::getListActivateTradingMarketReward() const {
  Vector<Goods*> offered;
  for (Goods* goods : _market) {
    if (goods->isSaleCondition()) offered.push(goods);
  }
  return offered;
}

// Resets the state of the sale and leaves the goods in the list, with their items, prices and
// limits from the table.
void NewRaidManager::clearListTradingMarketReward() {
  for (Goods* goods : _market) {
    goods->setActivate(false);
    goods->setBuyCount(0);
    goods->setStartTime(0);
    goods->setEndTime(0);
  }
}

InfoTamrinContentLevel* NewRaidManager::getInfoTamrinLevel(int level) const {
  return records::find(_levels, &InfoTamrinContentLevel::getLevel, level);
}

InfoRaidStatIncrease* NewRaidManager::getRaidStatIncrease(int level) const {
  return records::find(_statIncreases, &InfoRaidStatIncrease::getLv, level);
}

InfoRaidTamrinStat* NewRaidManager::getStat(int idx) const {
  return records::find(_stats, &InfoRaidTamrinStat::getIdx, idx);
}

Goods* NewRaidManager::getRaidTradingMarketReward(int idx) const {
  return records::find(_market, &Goods::getIdx, idx);
}

// Null when no row has this key, which getSettingInt allows for.
InfoSetting* NewRaidManager::getRaidSetting(const std::string& key) const {
  return records::find(_settings, &InfoSetting::getKey, key);
}

int NewRaidManager::getSettingInt(const std::string& key, int otherwise) const {
  const InfoSetting* setting = getRaidSetting(key);
  // The fallback stands in for a missing row, not for a value of 0: a setting of 0 is returned as
  // 0.
  return setting ? setting->getValueToInt() : otherwise;
}
