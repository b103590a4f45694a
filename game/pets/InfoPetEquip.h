#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "game/core/TextManager.h"
#include "game/player/Kinds.h"

// How a piece's effect grows with its level; PetManagerEquipment.cpp has the formulas.
enum class E_PET_EQUIP_TYPE {
  NONE,
  POWER_OF_BASE,
  POWER_OF_LEVEL,
  DAMPED_POWER,
  WHOLE_STEPS,
  LINEAR,
  FALLING,
  PROPORTIONAL,
  SHARE_LESS,
  SHARE_MORE,
  EXPONENTIAL,
  BY_HEADS,
  BY_PLAY_TIME,
};

// A piece of pet equipment and what the player has of it.
class InfoPetEquip : public Ref {
 public:
  static InfoPetEquip* create() { return make<InfoPetEquip>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The pet that the player must own for the piece to work.
  E_PET getType() const { return _pet; }
  void setType(E_PET pet) { _pet = pet; }
  // The slot in which it is worn, 0 to 3.
  int getSlot() const { return _slot; }
  void setSlot(int slot) { _slot = slot; }

  // The level is 0 while the piece isn't owned.
  int getLevel() const { return _level; }
  void setLevel(int level) { _level = level; }
  // Spare copies, which pay for the next level.
  int getAmount() const { return _amount; }
  void setAmount(int amount) { _amount = amount; }

  // The formula of its effect, with the base value and the growth by level.
  E_PET_EQUIP_TYPE getEffectType() const { return _effectType; }
  void setEffectType(E_PET_EQUIP_TYPE type) { _effectType = type; }
  double getProperty1() const { return _base; }
  void setProperty1(double base) { _base = base; }
  double getIncrease() const { return _increase; }
  void setIncrease(double increase) { _increase = increase; }
  // The chance in thousandths that it works; from 1000 on it always does.
  double getProperty2() const { return _chance; }
  void setProperty2(double chance) { _chance = chance; }

  std::string getName() const { return TextManager::getInstance()->text(_nameKey); }
  void setName(std::string key) { _nameKey = std::move(key); }
  // Has places for numbers, which PetManager::getPetEquipExplain fills.
  std::string getDesc() const { return TextManager::getInstance()->text(_descKey); }
  void setDesc(std::string key) { _descKey = std::move(key); }
  std::string getStory() const { return TextManager::getInstance()->text(_storyKey); }
  void setStory(std::string key) { _storyKey = std::move(key); }

 private:
  int _idx = 0;
  E_PET _pet = 0;
  int _slot = 0;
  int _level = 0;
  int _amount = 0;
  E_PET_EQUIP_TYPE _effectType = E_PET_EQUIP_TYPE::NONE;
  double _base = 0;
  double _increase = 0;
  double _chance = 0;
  std::string _nameKey;
  std::string _descKey;
  std::string _storyKey;
};
