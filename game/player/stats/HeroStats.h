#pragma once

#include "game/costumes/CostumeManager.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

class GameData;
class PetManager;
class TownManager;
class UserInfo;
class UserInfoMoney;
class UserInfoStack;

// The player as the stat formulas see him, in one place at one moment. Levels are those of the normal world,
// which count everywhere.
class HeroStats {
 public:
  // The parts of costumes; SETITEM stands for an owned set.
  using enum CostumeManager::Part;

  // `offline` leaves out what depends on the moment of play.
  explicit HeroStats(E_PLACE place, bool offline = false);

  const E_PLACE place;
  const bool offline;
  UserInfo& user;
  UserInfoMoney& money;
  UserInfoStack& stack;
  GameData& data;
  CostumeManager& costumes;
  PetManager& pets;
  TownManager& town;

  // Whether a costume gives its bonus.
  bool has(E_COSTUME part, E_COSTUME_IDX number) const {
    return part == SETITEM ? costumes.isExist(part, number) : costumes.isEquip(part, number);
  }

  // The normal world's floor. The two tests also hold while the jewel that lifts the bounds is worn.
  int floor() const;
  bool floorFrom(int first) const { return has(JEWEL, 13) || floor() >= first; }
  bool floorUpTo(int last) const { return has(JEWEL, 13) || floor() <= last; }
  // The same for the kills in the prison, whose bounds a cape lifts.
  bool killsUpTo(int last) const;
  // The highest floor of the place.
  int highFloor() const;

  int artifactLevel(E_ARTIFACT artifact) const;
  bool isArtifactFull(E_ARTIFACT artifact) const;
  double artifactEffect(E_ARTIFACT artifact) const;
  int relicLevel(E_RELIC relic) const;
  // A relic's effect, which for most of them is in percent.
  double relicEffect(E_RELIC relic) const;
  int petLevel(E_PET pet) const;
  double petReinforce(E_PET pet) const;
  int buffTime(E_BUFF_TYPE buff) const;
  int newbieStep() const;
  double legendEffect(E_COSTUME part) const;

  // The princess helps in one of four ways; the fourth is all others together.
  bool princessGives(E_PRINCESS_BUFF buff) const;
  bool hasDungeonPass() const;

  // Digits of the balance, or the most that it ever had.
  int goldDigits() const;
  int keyDigits() const;
  int gemDigits() const;

  // What the building gives, with the levels that costumes and a relic add to its own; percent.
  double townEffect(E_TOWN building) const;

 private:
  // Read when first asked for: the store keeps them encrypted.
  mutable int _floor = -1;
  mutable int _highFloor = -1;
};
