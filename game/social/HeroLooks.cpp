/*
 * Gathers what a hero wears as plain numbers, either from a list or from the player's own
 * equipment, and dresses a hero model with them. Lists are read by position: weapon, head, body,
 * cape, hand, foot.
 */
#include "game/social/HeroLooks.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/SkinViews.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/AnotherHero.h"

HeroLooks HeroLooks::of(const std::vector<int>& numbers) {
  // The list "3,0,12" gives weapon 3, head 1 and body 12, and 1 for the three parts it lacks.
  // Negative numbers become 1 too.
  const auto at = [&](size_t index) { return index < numbers.size() ? std::max(numbers[index], 1) : 1; };
  return {at(0), at(1), at(2), at(3), at(4), at(5)};
}

HeroLooks HeroLooks::ofPlayer() {
  std::vector<int> numbers{UserInfo::getInstance()->getEquipVisual(E_PLACE::NORMAL)};
  // The parts from HEAD to FOOT must follow each other in the order of the fields, because `of`
  // goes by position alone.
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::FOOT; ++part)
    numbers.push_back(CostumeManager::getInstance()->getEquip(part));
  HeroLooks looks = of(numbers);
  // The skin isn't part of the list, so it is set separately.
  looks.skin = CostumeSkinManager::getInstance()->getCostumeSkinEquip();
  return looks;
}

std::vector<int> HeroLooks::numbersIn(const std::string& list) {
  std::vector<int> numbers;
  for (const std::string& piece : TovUtils::split(list, ',')) numbers.push_back(TovUtils::toInt(piece));
  return numbers;
}

Model::AnotherHero* HeroLooks::addHero(Node* parent, Vec2 feet, float scale) const {
  Model::AnotherHero* hero = skinViews::addHero(parent, feet, scale);
  hero->setImage(weapon, head, body, cape, hand, foot);
  if (skin != 0 && CostumeSkinManager::getInstance()->getInfoSkin(skin)) hero->setSkin(skin);
  hero->actionMove();
  return hero;
}
