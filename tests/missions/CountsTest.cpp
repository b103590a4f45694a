// What missions and achievements count is reported by features all over the game. Here each kind that a table
// names is raised by a deed in its feature.
#include "game/costumes/CostumeManager.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/pets/CellPet.h"
#include "game/home/AdRewards.h"
#include "game/home/mine/MineralManager.h"
#include "game/home/myhome/Room.h"
#include "game/home/town/TownManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PopupPetDefault.h"
#include "game/player/Pets.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/raid/NewRaidManager.h"
#include "game/save/DataManager.h"
#include "game/shop/Goods.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/social/friends/FriendManager.h"
#include "game/social/mail/MailPopup.h"
#include "server/raid/RaidState.h"
#include "server/social/People.h"
#include "tests/growth/PartOf.h"
#include "tests/prison/LobbyTest.h"
#include "tests/support/give/Coins.h"
#include "tests/support/give/Missions.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
using Deed = std::function<void()>;

// A player for whom every place is open, and who can pay for anything.
class CountsTest : public LobbyTest {
 protected:
  // Opens the places and fills the purse on both sides: gems and stones on the client, coins and
  // materials on the server. The stage is entered last, once all of this is set.
  void SetUp() override {
    LobbyTest::SetUp();
    beVeteran(1000);
    user().setEquipHigh(normal, 76);
    user().setEnchantStoneStorage(100, true);
    DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 8000);
    money().setGem(1'000'000, true);
    give::costumeCoins(server(), 100'000);
    onServer([](Call& call) {
      for (const E_ITEMS item : {E_ITEMS::MATERIAL, E_ITEMS::PRISON_HEART, E_ITEMS::PET_EQUIP_BOX})
        call.wallet().setBalance(item, 100'000);
    });
    enterStage();
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  static NewRaidManager& raidManager() { return *NewRaidManager::getInstance(); }

  // Lets the answers come, and closes what has opened.
  void settle() {
    // hide() has to take a popup away at once, as no time runs within the loop. Popups that lie
    // beneath are closed in turn.
    run(0.5f);
    while (popup<DelegatePopup>()) popup<DelegatePopup>()->hide();
  }
  // The attack follows the raid's info, so time is run for that answer first.
  void attackRaid() {
    raidManager().requestInfo(nullptr, false);
    run(0.1f);
    raidManager().requestAttack(nullptr, 1);
  }
  // Asks for the result without a fight. The type picks the request, as the fire prison has one of
  // its own.
  void runPrison(int type) {
    prison().requestInfo(type);
    run(0.1f);
    type == PrisonManager::FIRE ? prison().requestFireResult(false) : prison().requestDefaultResult(false);
  }
  // Writes the number of today's runs on the server instead of playing them. The client learns of
  // it from the info that it then requests. Kept under the server's day, the number belongs to
  // today alone.
  void haveRunPrison(int runs) {
    onServer([runs](Call& call) {
      call.document("prison")["today"].keptFor("day", call.today().day())["upper"]["runs"] = runs;
    });
    prison().requestInfo(PrisonManager::DEFAULT);
  }
};

TEST_F(CountsTest, EveryDailyAndWeeklyMissionIsRaisedByItsFeature) {
  using enum E_DAILY_QUEST;
  // Claims a single reward, the first that waits, and fails the test if there is none. A mission
  // of that period must be finished by then, so the order of the deeds below matters.
  const auto claimAll = [](E_MISSION_RESET_TYPE type) {
    auto* missions = ServerMissionManager::getInstance();
    for (const InfoServerMission* mission : missions->getListActivateServerMissionInfo(type)) {
      if (mission->isClaimable()) return missions->requestMissionReward(mission, nullptr);
    }
    FAIL() << "No reward waits";
  };
  const std::pair<E_DAILY_QUEST, Deed> deeds[] = {
      {USE_GEM, [] { money().setGem(-1, true); }},
      {PLAYTIME_S, [this] { run(1); }},
      {VISIT_SHOP, [] { showPopup<PopupPurchase>(PopupPurchase::specialTab); }},
      {QUEST_DAILY_DONE, [&] { claimAll(E_MISSION_RESET_TYPE::DAILY); }},
      {ADS_MYHOME, [] { Room(1).reward(); }},
      {MINERAL_BUY, [] { MineralManager::getInstance()->onBuy(1); }},
      {PET_EQUIP_BOX_USE,
       [] { PetManager::getInstance()->requestEquipBoxUse(1, E_PET_BOX_TYPE::NORMAL, nullptr); }},
      {ESTONE_BUY,
       [this] {
         tap("COSTUME");
         tap("STONE");
         tap(partOf(find("STONE_1"), "ACTION"));
         tapText("t_ui_yes");
       }},
      {FRIEND_SEND,
       [this] {
         // Points need a friend to go to, so the last of the server's people becomes one first.
         onServer([](Call& call) {
           call.document("friends")["friends"].list().emplace_back() = people::all(call).back();
         });
         FriendManager::getInstance()->requestPointAll(nullptr);
       }},
      {RAID_ATT, [this] { attackRaid(); }},
      {HELLTRIUM_GET, [this] { runPrison(PrisonManager::FIRE); }},
      {PRISON_TICKET_USE,
       [this] {
         openLobby();
         order(1);
         finishRun();
       }},
      {REVIVE, [this] { stage().callbackRevive(0, false, false); }},
      {QUEST_WEEKLY_DONE,
       [&] {
         // Seven revivals at once make sure that a weekly reward waits. The short run lets the
         // upload be answered before the claim.
         ServerMissionManager::getInstance()->setServerMission(REVIVE, 7);
         run(0.1f);
         claimAll(E_MISSION_RESET_TYPE::WEEKLY);
       }},
  };
  std::set<E_DAILY_QUEST> raised;
  for (const auto& [kind, deed] : deeds) {
    // Read just before the deed, since earlier deeds may have raised this kind as well.
    const int before = seen::missionCount(kind);
    deed();
    settle();
    EXPECT_GT(seen::missionCount(kind), before) << magic_enum::enum_name(kind);
    raised.insert(kind);
  }
  // The other direction: a mission whose kind has no deed above fails here, so a row with a new
  // kind needs a deed too.
  for (const E_MISSION_RESET_TYPE type : missionResetTypes) {
    for (const InfoServerMission* mission :
         ServerMissionManager::getInstance()->getListServerMissionInfo(type))
      EXPECT_TRUE(raised.contains(mission->getMissionType())) << mission->getTitle();
  }
}

TEST_F(CountsTest, EveryEventStepOfTheSpecialMissionsIsReportedByItsFeature) {
  using enum SpecialMissionManager::EventStep;
  const std::pair<SpecialMissionManager::EventStep, Deed> deeds[] = {
      {PRISON_ENTERED,
       [this] {
         openLobby();
         order(1);
         fightFor(3);
       }},
      {PRISON_3_RUNS, [this] { haveRunPrison(3); }},
      {PRISON_7_RUNS, [this] { haveRunPrison(7); }},
      {PRISON_10_RUNS, [this] { haveRunPrison(10); }},
      {MAILBOX_OPENED, [] { showPopup<MailPopup>(); }},
      {ATTENDED, [] { showPopup<PopupAttend>(); }},
      {RAID_ATTACKED, [this] { attackRaid(); }},
      {BUFF_BOUGHT, [] { goods::clearMissionFor(E_SHOP::SPEED_BUFF); }},
      {VIP_REACHED,
       [this] {
         // Attends on 21 days in a row. The popup is closed before the day passes, so that each
         // day opens a new one.
         for (int day = 0; day < 21; ++day, passDays(1)) {
           showPopup<PopupAttend>();
           settle();
         }
       }},
  };
  auto* missions = SpecialMissionManager::getInstance();
  for (const auto& [step, deed] : deeds) {
    // The step's value is also the number of its mission: with step - 1 cleared, that mission is
    // the current one, and its progress is set back to 0.
    missions->setSpecialMissionClear(step - 1);
    missions->setSpecialMissionComplete(0, true);
    // Three seconds without the deed must leave the mission open; otherwise the check after the
    // deed would prove nothing.
    run(3);
    EXPECT_EQ(missions->getSpecialMissionComplete(), 0) << step << " is done by itself";
    deed();
    settle();
    EXPECT_EQ(missions->getSpecialMissionComplete(), 1) << step;
  }
}

TEST_F(CountsTest, EveryAchievementIsRaisedByItsFeature) {
  using enum E_NORMAL_ACHIEVE_MISSION;
  AchievementManager& achievements = *AchievementManager::getInstance();
  PetManager* pets = PetManager::getInstance();
  // Held for the whole test, because the deeds that use the cell by reference run much later.
  const auto hamster = RefPtr(ModelCell::CellPet::create(normal, pet::hamster));
  // The server is given experience before the level is asked for. The raid level and the ability
  // points both rise with a new level, so the two kinds share this deed.
  const Deed levelUpRaid = [this] {
    raidManager().requestInfo(nullptr, false);
    onServer([](Call& call) { raid::stateOf(call)["exp"] = 1000; });
    run(0.1f);
    raidManager().requestLevelup(nullptr, NewRaidManager::raidLevel);
  };
  std::map<E_NORMAL_ACHIEVE_MISSION, Deed> deeds = {
      {PETS, [&] { hamster->onAskPopup(nullptr); }},
      {PET_LEVELS, [&] { hamster->onUpgrade(nullptr); }},
      {PET_EVOLUTIONS,
       [this] {
         user().setPetEvolutionLevel(normal, pet::hamster, 1, true);
         stage().evolutionPet(pet::hamster);
       }},
      {PET_REINFORCEMENTS,
       [this] {
         for (E_MINERAL mineral = 1; mineral <= 11; ++mineral)
           user().setMineMineralCount(mineral, 10'000, false);
         showPopup<PopupPetDefault>(pet::hamster);
         run(0.5f);
         tap("PET_TAB_3");
         tap("PET_REINFORCE");
       }},
      {PET_EQUIP_COLLECTION,
       [&] {
         for (const auto& [idx, piece] : pets->GetPetEquipData()) piece->setLevel(2);
         pets->requestPetEquipLevelUp(100, [](auto) {});
       }},
      {COSTUME_SETS,
       [] { CostumeManager::getInstance()->requestAuraBuy(CostumeManager::SETITEM, 3, nullptr); }},
      {RAID_DAMAGE, [this] { attackRaid(); }},
      {RAID_LEVEL, levelUpRaid},
      {RAID_ABILITY_POINTS, levelUpRaid},
  };
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::FOOT; ++part) {
    // Captured by value: the deed runs after the loop, when its variable is gone. The loops below
    // do the same.
    deeds[achievement::ofWearPart(part)] = [part] {
      CostumeManager::getInstance()->requestBuy(part, 3, nullptr);
    };
  }
  for (int kind = static_cast<int>(FIRST_ARTIFACT); kind <= static_cast<int>(LAST_ARTIFACT); ++kind) {
    deeds[E_NORMAL_ACHIEVE_MISSION{kind}] = [&achievements, kind] {
      const E_ARTIFACT artifact =
          achievements.getObjAchieveNormal(E_NORMAL_ACHIEVE_MISSION{kind})->getArtifactIdx();
      artifact::raise(*GameData::getInstance()->GetArtifactInfo(artifact), 1);
    };
  }
  for (E_TOWN building = TownManager::TOWER; building <= TownManager::BUILDING; ++building) {
    deeds[achievement::ofTownBuilding(building)] = [building] {
      // A 1 with 40 zeros is far beyond a 64-bit integer, so gold is passed as text. It's set anew
      // before each upgrade, so that no building depends on what another has cost.
      money().setGold("1" + std::string(40, '0'), true, true);
      building == TownManager::TOWER ? TownManager::getInstance()->onTownUpgradeTower()
                                     : TownManager::getInstance()->onTownUpgrade(building, money().getGold());
    };
  }
  for (int floor = 1; floor <= Room::count; ++floor)
    deeds[achievement::ofMyHomeFloor(floor)] = [floor] { Room(floor).upgrade(); };

  using Group = E_ACHIEVE_NORMAR_TYPE;
  for (const Group group :
       {Group::PET, Group::COSTUME, Group::ARTIFACT, Group::TOWN, Group::MY_HOME, Group::RAID}) {
    for (const ObjAchievement* goal : achievements.getAchievementNormalListFromType(group, true)) {
      const int before = goal->getCount();
      // Asserted before the lookup, as operator[] would add an empty function for an unknown kind,
      // and calling that throws.
      ASSERT_TRUE(deeds.contains(goal->getNormalMission())) << goal->getText();
      deeds[goal->getNormalMission()]();
      // An artifact's count rises within the call, so there is no answer to wait for.
      if (group != Group::ARTIFACT) settle();
      EXPECT_GT(goal->getCount(), before) << goal->getText();
    }
  }
}

TEST_F(CountsTest, AVisitToThePrisonRaisesAllItsAchievements) {
  CostumeManager* costumes = CostumeManager::getInstance();
  // Possessions and strength are set before the lobby opens, because a single visit has to be
  // enough for the whole list.
  costumes->setExist(CostumeManager::JEWEL, CostumeManager::giftedJewel, 1);
  costumes->setExist(CostumeManager::SETITEM, 3, 1);
  user().setPetBafometzHave(true);
  beStrongInPrison(1000);
  openLobby();
  order(1);
  finishRun();
  // The list is fetched after the run and given time to arrive, so that the counts include the
  // visit.
  AchievementManager::getInstance()->requestInfo(0, nullptr);
  run(0.1f);
  for (const ObjAchievement* goal : AchievementManager::getInstance()->getList(0))
    EXPECT_GT(goal->getCount(), 0) << goal->getText();
}

}  // namespace
