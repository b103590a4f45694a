/*
 * Ties the player's fields to their keys in the save. A single switch describes every area, and
 * the way given to SavedKeys decides whether a pass writes the fields, reads them or notes the
 * keys. saveArea runs one area, while loadAreas and savedKeys run them all. Because the directions
 * share the same lines, a field added to its area is covered by each of them.
 */
#include <algorithm>
#include <cmath>
#include <magic_enum.hpp>

#include "engine/store/Store.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/SavedKeys.h"

void UserInfo::saveArea(SavedArea area) {
  SavedKeys keys(SavedKeys::Way::WRITE);
  exchange(area, keys);
}

// Runs over the same areas as saving does, then fetches the preset, which has a key of its own
// outside them.
void UserInfo::loadAreas() {
  SavedKeys keys(SavedKeys::Way::READ);
  exchangeAll(keys);
  // Going through the setter keeps an out-of-range preset from being taken over, and false stops
  // loading from writing the value straight back.
  setPetEquipPreset(Store::integer("PRESET"), false);
}

std::vector<std::string> UserInfo::savedKeys() {
  SavedKeys keys(SavedKeys::Way::NOTE);
  exchangeAll(keys);
  return keys.noted();
}

// A new SavedArea is visited without a change here, but it does nothing until exchange has a case
// for it.
void UserInfo::exchangeAll(SavedKeys& keys) {
  for (const SavedArea area : magic_enum::enum_values<SavedArea>()) exchange(area, keys);
}

// The keys are the format of existing saves, so renaming one cuts the player off from the value
// stored under the old name. Steps guarded by reads() mend or unpack values that have just come in
// and must follow the line that reads them.
void UserInfo::exchange(SavedArea area, SavedKeys& keys) {
  switch (area) {
    case SavedArea::FLOOR_COUNT:
      keys.value("k_ef", _floorCount);
      break;
    case SavedArea::FLOOR_COUNT_DEVIL:
      keys.value("d_b", _floorCountDevil);
      break;
    case SavedArea::QUEST:
      keys.list("k_ij", _questLevel);
      break;
    case SavedArea::QUEST_DEVIL:
      keys.list("d_g", _questLevelDevil);
      break;
    case SavedArea::QUEST_TIME:
      exchangeQuestTimes(keys, "k_kl", E_PLACE::NORMAL, _questTime.last);
      break;
    case SavedArea::QUEST_TIME_DEVIL:
      exchangeQuestTimes(keys, "d_h", E_PLACE::DEVIL, _questTimeDevil.last);
      break;
    case SavedArea::EQUIP:
      // Has to come first, because the shown and the highest weapon below are derived from it when
      // reading.
      keys.value("k_gh", _equip);
      // Older saves don't know the shown weapon.
      if (keys.reads()) _equipVisual = _equip;
      keys.value("k_gj", _equipVisual);
      keys.value("k_gk", _equipHigh);
      // The highest weapon can't lie below the current one: a stored 40 with weapon 52 in use
      // becomes 52.
      if (keys.reads()) _equipHigh = std::max(_equipHigh, _equip);
      keys.value("k_hi", _equipLevel);
      keys.value("k_gl", _equipReborn);
      keys.value("k_gkk", _equipPermanent);
      break;
    case SavedArea::EQUIP_DEVIL:
      keys.list("d_i", _equipDevil);
      keys.list("d_j", _equipLevelDevil);
      keys.list("d_k", _equipReinforceDevil);
      break;
    case SavedArea::PET:
      keys.list("k_rs", _petLevel);
      keys.list("k_rr", _petReinforce);
      keys.list("k_rq", _petEvolution);
      keys.list("k_rq_r", _petEvolutionReward);
      keys.list("k_ry", _petSkin);
      keys.list("d_p", _petLevelDevil);
      keys.list("d_q", _petGradeDevil);
      break;
    case SavedArea::PET_SKINS_BOUGHT:
      // Pairs that are read go through the setter, which drops skin 0 and repeated entries. The
      // false keeps loading from starting a save.
      keys.pairs("k_ry_b", _petSkinsBought, [this](E_PET pet, int skin) { setPetSkinBuy(pet, skin, false); });
      break;
    case SavedArea::PET_EQUIP_SLOT: {
      // Four slots of each preset, one preset after the other.
      Slots<int, 0, 11> slots;
      // The flat index holds both numbers: 6 is preset 1, slot 2, as 6 / 4 is 1 and 6 % 4 is 2.
      // Filling the list first gives a writing pass its values.
      for (int i = slots.first; i <= slots.last; ++i) slots.set(i, getPetEquipSlot(i / 4, i % 4));
      keys.list("k_pes", slots);
      // Only a reading pass has new values to carry back into the presets.
      if (!keys.reads()) break;
      for (int preset = _petEquipSlots.first; preset <= _petEquipSlots.last; ++preset) {
        Slots<int, 0, 4> ids;
        // The reverse of the index above: preset 2, slot 3 comes from 11, the last entry.
        for (int slot = 0; slot < 4; ++slot) ids.set(slot, slots.get(preset * 4 + slot));
        _petEquipSlots.set(preset, ids);
      }
      break;
    }
    case SavedArea::BUFF:
      // Buffs 0 to 6 have one key each, whereas 7 to 10 share a list. The number is the slot in
      // _buffTime, so renumbering buffs would attach old saves to the wrong ones.
      keys.value("k_lm", _buffTime, 0);
      keys.value("k_mn", _buffTime, 1);
      keys.value("k_pq", _buffTime, 2);
      keys.value("k_zvs", _buffTime, 3);
      keys.value("k_zvt", _buffTime, 4);
      keys.value("k_lm_f", _buffTime, 5);
      keys.value("k_lm_s", _buffTime, 6);
      keys.list("d_l", _buffTime, 7, 10);
      keys.value("k_ifv", _itemFeverTime);
      // It is written with its fraction, but only whole seconds come back.
      if (keys.reads()) _itemFeverTime = std::trunc(_itemFeverTime);
      keys.value("k_ifvc", _itemFeverCount);
      break;
    case SavedArea::ADS:
      keys.value("k_mno", _adsTime, 0);
      keys.value("k_no", _adsTime, 1);
      keys.value("k_mnp", _adsTime, 2);
      keys.value("k_mnq", _adsTime, 3);
      // Slots 5 to 7 share one list. Slots 4, 8, 10 and 11 have no key in this area, so times
      // there aren't kept by it.
      keys.list("d_o", _adsTime, 5, 7);
      keys.value("k_mnr", _adsTime, 9);
      keys.value("k_taba", _adsTime, 12);
      keys.value("k_tabg", _adsTime, 13);
      keys.value("k_tabm", _adsTime, 14);
      keys.value("k_d_taba", _adsTime, 15);
      keys.value("k_d_tabs", _adsTime, 16);
      keys.value("k_d_tabg", _adsTime, 17);
      keys.value("k_d_tabm", _adsTime, 18);
      keys.value("k_tabg_i", _adsTime, 19);
      break;
    case SavedArea::MINE:
      keys.joined("k_mm", _mineral);
      keys.joined("k_mt", _mineTime);
      keys.joined("k_mbm", _mineBought);
      break;
    case SavedArea::ARTIFACT_REINFORCE:
      // Writing works on a list copied from the entries. Reading sets them one by one and leaves
      // entries that the save doesn't mention untouched.
      keys.pairs("k_fr", {_artifactReinforce.begin(), _artifactReinforce.end()},
                 [this](E_ARTIFACT artifact, int level) { _artifactReinforce[artifact] = level; });
      break;
    case SavedArea::HONOR:
      keys.joined("k_hn", _honorLevel);
      break;
    case SavedArea::RAID_JEWEL:
      keys.value("k_ra", _raidJewelLevel);
      break;
    case SavedArea::ATTEND_VIP:
      keys.value("k_rb", _attendVip);
      break;
    case SavedArea::ATTEND_DAY:
      keys.value("k_rc", _attendDay);
      break;
    case SavedArea::MYHOME_LEVEL:
      keys.list("k_mhl", _myhomeLevel);
      break;
    case SavedArea::MYHOME_WATCHCOUNT:
      keys.list("k_mhc", _myhomeWatchcount);
      break;
    case SavedArea::MYHOME_ADS:
      keys.value("k_amb", _myhomeAdsTime, 1);
      keys.value("k_amj", _myhomeAdsTime, 2);
      keys.value("k_amg", _myhomeAdsTime, 3);
      keys.value("k_amm", _myhomeAdsTime, 4);
      keys.value("k_amc", _myhomeAdsTime, 5);
      break;
    case SavedArea::REST:
      keys.value("k_wdm", _stoneStorage);
      keys.list("k_wds", _stoneSecond);
      keys.list("k_wdss", _stoneFirst);
      keys.list("k_mtpt", _monsterSoul);
      keys.list("k_mtptll", _monsterSoulLevel);
      // Through the getter and the setter, since some artifacts have levels of their own kind.
      keys.list(
          "k_fg", _artifactLevel.first, _artifactLevel.last,
          [this](E_ARTIFACT artifact) { return getArtifactLevel(E_PLACE::NORMAL, artifact); },
          [this](E_ARTIFACT artifact, double level) {
            // The value arrives as a double and is cut to a whole level. Saving is off here, since
            // the load is still under way.
            setArtifactLevel(E_PLACE::NORMAL, artifact, static_cast<int>(level), false);
          });
      keys.list("k_ff", _relicLevel);
      keys.value("k_hcn", _hitCount);
      keys.value("k_hcd", _hitCountPrison);
      keys.value("k_hhcn", _hongHitCount);
      keys.value("k_hhcd", _hongHitCountPrison);
      keys.value("d_r", _hitCountDevilHedgehog);
      keys.value("d_p_f", _hitCountDevilFlash);
      // Begins at index 1, so index 0 isn't part of the save.
      keys.list("d_m", _artifactDevil, 1);
      break;
  }
}

void UserInfo::exchangeQuestTimes(SavedKeys& keys, const char* key, E_PLACE place, E_QUEST last) {
  // The first quest runs so fast that its time isn't kept. A quest that nobody runs begins anew.
  keys.fractions(
      key, 2, last,
      [=, this](E_QUEST quest) {
        // A quest that isn't running is written with its full time from GameData instead of
        // whatever its slot holds.
        return getQuest(place, quest) ? getQuestTime(place, quest)
                                      : GameData::getInstance()->GetQuestSpendTime(place, quest);
      },
      [=, this](E_QUEST quest, double seconds) { setQuestTime(place, quest, seconds, false); });
}
