// The relics of the real table against the hero's figures: each has to do what its text says.

#include <map>
#include <set>

#include "game/core/TovUtils.h"
#include "game/core/tables/InfoSetting.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/badges/InfoBadge.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/DamagePerSecond.h"
#include "game/player/formulas/ExtraStrikes.h"
#include "game/player/stats/PopupStat.h"
#include "game/relics/RelicViews.h"
#include "game/stage/revive/Revival.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/relics/RelicTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Spirits.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr int floorReached = 3000;

UserInfo& user() {
  return *UserInfo::getInstance();
}

// The damage comes as text and is parsed here. Dividing the critical result by the ordinary one,
// as the table below does, leaves just the critical factor, so a relic that raises all damage
// doesn't pass for one that raises criticals.
double blow(E_CHARACTER attacker, bool critical) {
  return std::stod(user().getAttackDamage(normal, attacker, critical, false));
}

// Carries out a real revival and takes the difference in keys. It uses up the current life, so
// beginLife() has to run before the next figure is taken.
double keysOfARevival() {
  const double before = std::stod(UserInfoMoney::getInstance()->getKey());
  Revival().carryOut();
  return std::stod(UserInfoMoney::getInstance()->getKey()) - before;
}

double spiritDamage() {
  return WeaponSpiritManager::getInstance()->getEffectSum(E_SPIRIT_EFFECT::DAMAGE);
}

double spiritSynergy() {
  return WeaponSpiritManager::getInstance()->getSpiritSynergyAll();
}

// What stands before " per " in a relic's text, and the figure that a player understands by it.
const std::map<std::string, std::function<double()>> figures = {
    {"Attack damage", [] { return blow(attacker::hero, false); }},
    {"Damage", [] { return blow(attacker::hero, false); }},
    {"Critical damage", [] { return blow(attacker::hero, true) / blow(attacker::hero, false); }},
    {"Extra critical damage", [] { return blow(attacker::hero, true) / blow(attacker::hero, false); }},
    {"Damage of the Chick", [] { return blow(attacker::chick, false); }},
    {"Damage of the Chick's lightning strike", chickStrikePercent},
    {"Gold of kills", [] { return std::stod(user().getEarnGoldFinal(normal, E_EARNGOLD::KILL, true)); }},
    {"Quest gold", [] { return std::stod(user().getQuestEarnGold(normal, 10, 100)); }},
    {"Gold per second", [] { return std::stod(user().getSecondEarnGoldNormal(true)); }},
    {"Keys", [] { return std::stod(revive::announcedKeys(floorReached)); }},
    {"Keys from a revival", keysOfARevival},
    {"Daily limit of points from revivals", [] { return revive::artifactPoints(floorReached).limit; }},
    {"Higher start with the awakened princess", [] { return revive::awakenedStartFloor(floorReached); }},
    {"Bonus of the pet equipment collection",
     [] { return PetManager::getInstance()->getPetEquipCollectEffect(); }},
    {"Bonuses of badges", [] { return BadgeManager::getInstance()->getBadge(1)->getBuffCount(false); }},
    {"Damage of weapon spirits", spiritDamage},
    {"Spirit damage", spiritDamage},
    {"Synergy of weapon spirits", spiritSynergy},
    {"Spirit synergy", spiritSynergy},
};

// Relics are judged by a figure with and without them, mostly as a ratio. SetUp() therefore gives
// pets, pet equipment and a spirit, because a figure that starts at zero couldn't show a
// percentage.
class RelicEffectsTest : public RelicTest {
 protected:
  void SetUp() override {
    RelicTest::SetUp();
    give::petEquipmentLevels(470);
    give::ownedSpirit(1, 10);
    user().setPetLevel(normal, pet::chick, 10, false);
    user().setPetLevel(normal, pet::princess, 1, false);
    user().setPetEvolutionLevel(normal, pet::princess, 1, false);
    beginLife();
  }

  // What a revival takes away.
  static void beginLife() {
    user().setFloor(normal, floorReached, false);
    user().setEquip(normal, 20, false);
    user().setQuestLevel(normal, 10, 100, false);
    UserInfoStack::getInstance()->setPrincessEvolutionActive(normal, true);
  }

  // Gives the player a different number of each thing that relics count, and names them as the texts do.
  std::map<std::string, int> giveWhatCounts() {
    // The keys have to match word for word what follows " per " in the texts, because the test
    // looks them up with at(), which throws for a name that is missing here.
    std::map<std::string, int> counts;
    // Each artifact gets level 1. The five lists hold 2, 3, 4, 5 and 6 artifacts, all different,
    // so a relic that counted the wrong kind would miss its expected gain.
    const auto artifacts = [&](const char* name, std::vector<E_ARTIFACT> owned) {
      for (const E_ARTIFACT artifact : owned) user().setArtifactLevel(normal, artifact, 1, false);
      counts[name] = static_cast<int>(owned.size());
    };
    artifacts("damage artifact grade", {1, 13});
    artifacts("critical artifact grade", {3, 14, 19});
    artifacts("quest artifact grade", {4, 15, 20, 25});
    artifacts("gold artifact grade", {8, 16, 21, 26, 31});
    artifacts("discount artifact", {89, 90, 91, 92, 93, 94});

    auto* guild = AdventureManager::getInstance();
    // The assignment stores 7 under the name and passes the same 7 to the server. The game learns
    // of it from the request that follows.
    give::guildLevel(server(), counts["guild level"] = 7);
    guild->requestInfo(nullptr);
    run(0.05f);
    give::furnitureLevel(1, 12);
    counts["furniture level"] = guild->getFurnitureTotalLv();
    guild->getInfoStage(1, 1)->setIsRunning(true);
    guild->getInfoParty(1)->setInfoStage(guild->getInfoStage(1, 1));
    counts["party on the road"] = 1;

    int area = cores::firstArea;
    for (const std::string name : {"forest", "sea", "volcano", "desert"}) {
      core(area).setIsActice(true);
      core(area).setCurrentLv(counts[name + " craft level"] = 7 + area);
      // Extra relics stand for the levels of an area: 30, 60, 90 and 120 for areas 1 to 4, which
      // makes the 300 below. Each number is different, so a relic that reads another area's levels
      // gives a wrong gain.
      InfoAdventureRelic& blank = relics().getOrAddRelic(1000 + area);
      blank.setIsActive(true);
      blank.setArea(area);
      blank.setCurrentLv(30 * area);
      // The relic in question adds its own levels.
      counts[name + " relic level"] = 30 * area + level;
      ++area;
    }
    counts["relic level"] = 300 + level;
    return counts;
  }

  static constexpr int level = 10;
};

TEST_F(RelicEffectsTest, EachRelicRaisesWhatItsTextNamesByWhatItsRowShows) {
  // This copy is made before giveWhatCounts() adds its extra relics, so the loop runs over the
  // table's relics alone.
  const Vector<InfoAdventureRelic*> all = relics().getListInfoRelic();
  const std::map<std::string, int> counts = giveWhatCounts();
  ASSERT_FALSE(all.empty());
  for (InfoAdventureRelic* one : all) {
    const std::string text = relicViews::propertyName(one->getType());
    SCOPED_TRACE(text);
    // The last " per " is the one that splits: "Gold per second per guild level" gives "Gold per
    // second" and "guild level". Without one, npos makes substr() take the whole text, and the
    // multiplier below is 1.
    const size_t per = text.rfind(" per ");
    const auto figure = figures.find(text.substr(0, per));
    ASSERT_NE(figure, figures.end());
    const auto measure = [&](bool isOwned) {
      one->setIsActive(isOwned);
      beginLife();
      return figure->second();
    };
    one->setCurrentLv(level);
    // The order matters: the two are measured from left to right, so the relic ends up inactive
    // and adds nothing to the figures of the relics after it.
    const double with = measure(true), without = measure(false);
    // Floors are compared as a plain difference, the rest as a percentage: 120 with the relic and
    // 100 without give 20.
    const double gain = one->getType() == guildProperty::floors ? with - without : (with / without - 1) * 100;
    const int times = per == std::string::npos ? 1 : counts.at(text.substr(per + 5));
    // The formulas round to whole percents.
    EXPECT_NEAR(gain, one->getAbilityEffect() * times, 0.6);
    // The tolerance above would let an effect of 0.5 pass with no gain at all, so a rise is asked
    // for as well.
    EXPECT_GT(gain, 0);
  }
}

TEST_F(RelicEffectsTest, TheListOfAllEffectsHasThoseOfEachRelic) {
  std::set<E_ADVENTURE_PROPERTY_TYPE> listed;
  const InfoSetting* groups = AdventureManager::getInstance()->getSetting("relic_effect_dict_order");
  // The setting holds JSON as text: groups, each with a list of ability types. A relic whose type
  // is in none of them fails the check below.
  for (const Json group : Json::parse(groups->getValueToString())) {
    for (const Json property : group["ability_types"]) listed.insert(property["type"].toInt());
  }
  for (const InfoAdventureRelic* one : relics().getListInfoRelic())
    EXPECT_TRUE(listed.contains(one->getType())) << relicViews::propertyName(one->getType());
}

TEST_F(RelicEffectsTest, TheStatSheetShowsWhatRelicsAndCollectionsAdd) {
  const auto sheet = [] {
    return std::vector{
        TovUtils::convertNumberToShort(damagePerSecond(normal)) + "/s",
        TovUtils::convertNumberToShort(user().getEarnGoldFinal(normal, E_EARNGOLD::SECOND, true)) + "/s",
        TovUtils::convertNumberToShort(user().getEarnGoldFinal(normal, E_EARNGOLD::KILL, true))};
  };
  // Taken before the player owns a relic; at the end none of these three texts may still be on the
  // sheet.
  const auto plain = sheet();
  for (const InfoAdventureRelic* one : relics().getListInfoRelicFromArea(1)) giveCopies(one->getIdx(), 1);
  // Measured with the area's relics but before their collection is claimed, so the ratio below
  // shows the collection alone: 1.05 is its 5 percent.
  const double withRelics = std::stod(damagePerSecond(normal));
  relics().requestRewardRelicCollect(nullptr, 1);
  run(3);
  EXPECT_NEAR(std::stod(damagePerSecond(normal)) / withRelics, 1.05, 0.001);

  showPopup<PopupStat>(normal);
  run(1);
  for (const std::string& figure : sheet()) EXPECT_TRUE(shows(figure)) << figure;
  for (const std::string& figure : plain) EXPECT_FALSE(shows(figure)) << figure;
}

}  // namespace
