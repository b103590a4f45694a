// The pet popup on the real stage, by presses.
#include "engine/scroll/ScrollView.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/items/Minerals.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PopupPetDefault.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/stage/pets/Pet.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/growth/PartOf.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Coins.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr const char *evolutionTab = "PET_TAB_2", *upgradeTab = "PET_TAB_3", *skinTab = "PET_TAB_4";

class PetPopupTest : public StageTest {
 protected:
  // Waits until the popup has opened before a tab is pressed. Without a tab it stays on the page
  // it opens with.
  void open(E_PET pet, const char* tab = nullptr) {
    showPopup<PopupPetDefault>(pet);
    run(0.5f);
    if (tab) tap(tab);
  }
  // Needs the page of skins to be open. It doesn't check the outcome, so that refused purchases
  // can use it too.
  void buySkin(int skin) {
    tap("PET_SKIN_" + std::to_string(skin));
    tapText("t_ui_yes");
  }
  // Gives the minerals of the pet's next upgrade.
  void giveMinerals(E_PET kind = pet::chick) {
    // The price depends on the level reached, so this has to be called again before each upgrade.
    // Counts are set, not added, and position 0 of the price is no mineral.
    const auto price =
        pets().getPetReinforceUpgradePrice(normal, kind, user().getPetReinforceLevel(normal, kind));
    for (E_MINERAL mineral = 1; mineral < std::ssize(price); ++mineral)
      user().setMineMineralCount(mineral, price[mineral], false);
  }
  // The popup must be open, as the pet found is used without a check.
  E_PET shownPet() const { return find<Pet>("PET_ACTOR")->getType(); }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static PetManager& pets() { return *PetManager::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
};

// The player's data is prepared before the stage is entered. The 320 coins pay for skin 3 and
// leave the 20 checked below.
TEST_F(PetPopupTest, AWalkFromThePetsRowThroughAllPagesAndPets) {
  expectNoLeaks();
  beVeteran(130);
  givePet(pet::chick);
  user().setPetEvolutionLevel(normal, pet::chick, 3, true);
  give::costumeCoins(server(), 320);
  giveMinerals();
  enterStage();
  tap("PET");
  tap(partOf(find("PET_1"), "ICON"));
  run(0.5f);
  ASSERT_TRUE(popup<PopupPetDefault>());
  tap("PET_STORY");
  picture("skill");
  tap("PET_STORY_PANEL");
  EXPECT_FALSE(find("PET_STORY_PANEL"));

  tap(evolutionTab);
  EXPECT_TRUE(shows("Pass 1200F"));
  tap("PET_REWARD");
  run(3);
  picture("evolution");

  tap(upgradeTab);
  tap("PET_REINFORCE");
  picture("upgrade");
  tap("PET_TAB_1");
  EXPECT_TRUE(shows("In all: The Chick's damage x2"));

  tap(skinTab);
  auto* skins = find("PET_SKIN_1")->ancestor<ScrollView>();
  // Scrolls the list so that skin 3 can be pressed.
  skins->setOffset(skins->offset() + Vec2(0, 122));
  buySkin(3);
  picture("bought");
  run(3);
  EXPECT_EQ(money().getCostumeCoin(), "20");
  // Colours are worn through the same number as skins, so choosing colour 5 of skin 3 makes the
  // pet's skin 5.
  tap("PET_PALETTE");
  tap("PET_COLOR_5");
  EXPECT_EQ(user().getPetSkin(normal, pet::chick), 5) << "The colours come with their skin.";
  picture("skins");
  tap("PET_COLOR_3");
  EXPECT_EQ(user().getPetSkin(normal, pet::chick), 3);

  tap("PET_TAB_1");
  // Without a first evolution the princess would have no switch, and the loop expects one on her
  // page.
  user().setPetEvolutionLevel(normal, pet::princess, 1, true);
  for (E_PET next = pet::hamster; next <= pet::handsome; ++next) {
    tap("PET_NEXT");
    run(0.3f);
    EXPECT_EQ(shownPet(), next);
    EXPECT_EQ(find("PET_EVOLUTION_SWITCH") != nullptr, next == pet::princess);
    picture("pet " + std::to_string(next));
  }
  // The row of pets is a ring: after the last comes the first, and back.
  tap("PET_NEXT");
  EXPECT_EQ(shownPet(), pet::chick);
  tap("PET_PREVIOUS");
  EXPECT_EQ(shownPet(), pet::handsome);
}

// Two steps reached mean two rewards, claimed from the lowest up. Then the button goes, so neither
// can be claimed again; together they pay 200 gems.
TEST_F(PetPopupTest, EachReachedEvolutionPaysOnceInItsTurn) {
  user().setPetEvolutionLevel(normal, pet::dragon, 2, true);
  const int gems = money().getGem();
  open(pet::dragon, evolutionTab);
  for (const int claimed : {1, 2}) {
    tap("PET_REWARD");
    EXPECT_EQ(user().getPetEvolutionReward(pet::dragon), claimed);
  }
  EXPECT_FALSE(find("PET_REWARD"));
  EXPECT_EQ(money().getGem(), gems + 200);
}

// Goes through the refusals in turn: a pet that is not owned, one mineral short and the highest
// level. None of them may take minerals or raise the level.
TEST_F(PetPopupTest, AnUpgradeTakesAllItsMineralsOrNone) {
  open(pet::chick, upgradeTab);
  giveMinerals();
  tap("PET_REINFORCE");
  EXPECT_TRUE(shows(ui::text("t_ui_pet_msg_9")));
  tapText("t_ui_confirm");

  givePet(pet::chick);
  constexpr E_MINERAL commonest = 1, rarest = 7;
  // One mineral is set too low while the others suffice, so the popup must name this one and the
  // 7000 of the commonest must stay.
  user().setMineMineralCount(rarest, 19, false);
  tap("PET_REINFORCE");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  EXPECT_TRUE(shows(ItemsManager::getInstance()->getItems(minerals::itemOf(rarest))->getText()));
  EXPECT_EQ(user().getMineMineralCount(commonest), 7000);
  closePopup();
  picture("short");
  tap("MINERAL_7");
  run(0.3f);
  tap("CONFIRM_PURCHASE");
  run(0.5f);
  tapText("t_ui_confirm");
  // The purchase adds 5 to the 19.
  EXPECT_EQ(user().getMineMineralCount(rarest), 24);

  // The place is kept so that the second press of a double click lands on the same spot.
  const Vec2 mouse = eyes::middleOf(find("PET_REINFORCE"));
  for (int level = 1; level <= 5; ++level) {
    giveMinerals();
    tap("PET_REINFORCE");
    EXPECT_EQ(user().getPetReinforceLevel(normal, pet::chick), level);
    EXPECT_EQ(user().getMineMineralCount(commonest) + user().getMineMineralCount(rarest), 0);
    // The first press has used up the minerals, so a second one that counted would open the popup
    // for missing minerals.
    pressAgain(mouse);
    run(0.15f);
    EXPECT_FALSE(popup<PopupCurrencyDetail>()) << "A double click takes one upgrade";
  }
  // Five doublings: 2^5 = 32.
  EXPECT_TRUE(shows("In all: The Chick's damage x32"));
  giveMinerals();
  tap("PET_REINFORCE");
  EXPECT_TRUE(shows(ui::text("t_ui_pet_msg_10")));
  EXPECT_EQ(user().getPetReinforceLevel(normal, pet::chick), 5);
  // The refused attempts must not count, so five upgrades make five.
  EXPECT_EQ(AchievementManager::getInstance()
                ->getObjAchieveNormal(E_NORMAL_ACHIEVE_MISSION::PET_REINFORCEMENTS)
                ->getCount(),
            5);
}

// The row lies under the popup and is not opened anew, so its text has to change from 30% to 31%
// through the upgrade itself.
TEST_F(PetPopupTest, ThePetsRowKnowsOfAnUpgradeAtOnce) {
  beVeteran();
  givePet(pet::dragon);
  giveMinerals(pet::dragon);
  enterStage();
  tap("PET");
  ASSERT_TRUE(shows("Burns 0 to 30% of its health"));
  open(pet::dragon, upgradeTab);
  tap("PET_REINFORCE");
  closePopup();
  EXPECT_TRUE(shows("Burns 0 to 31% of its health"));
  picture("row");
}

TEST_F(PetPopupTest, OnlyTheMolesUpgradeIsNewsForTheMine) {
  // Stands in for the mine's view: it registers for the same refresh and counts how often it is
  // called.
  struct MineView : Node, DelegateRefresh {
    void refresh(E_REFRESH, const ValueMap&) override { ++redraws; }
    int redraws = 0;
  };
  auto* view = ui::put(scene(), make<MineView>(), {});
  RefreshManager::getInstance()->addUI(E_REFRESH::MINE, view);
  for (const E_PET upgraded : {pet::chick, pet::mole}) {
    givePet(upgraded);
    giveMinerals(upgraded);
    open(upgraded, upgradeTab);
    tap("PET_REINFORCE");
    EXPECT_EQ(user().getPetReinforceLevel(normal, upgraded), 1);
    // The bool compares as 0 or 1, so the chick must cause no redraw and the mole exactly one.
    EXPECT_EQ(view->redraws, upgraded == pet::mole);
    closePopup();
  }
}

// The switch starts on; the first press turns it off and the second, from another page, on again.
// On the page of skins it still exists but is hidden, so the test asks isShown and not whether it
// is found.
TEST_F(PetPopupTest, ThePrincessHasASwitchOnAllPagesButThatOfSkins) {
  user().setPetEvolutionLevel(normal, pet::princess, 1, true);
  open(pet::princess);
  tap("PET_EVOLUTION_SWITCH");
  EXPECT_FALSE(UserInfoStack::getInstance()->getPrincessEvolutionActive(normal));
  tap(skinTab);
  EXPECT_FALSE(find("PET_EVOLUTION_SWITCH")->isShown());
  tap(upgradeTab);
  tap("PET_EVOLUTION_SWITCH");
  EXPECT_TRUE(UserInfoStack::getInstance()->getPrincessEvolutionActive(normal));
}

// Skin 3 is owned and worn, its colour 4 is not owned. Trying it on changes the pet in the popup
// but not the saved skin, and leaving the page brings the worn look back.
TEST_F(PetPopupTest, AColourThatIsNotOwnedIsOnlyTriedOn) {
  user().setPetSkinBuy(pet::chick, 3, true);
  user().setPetSkin(pet::chick, 3, true);
  open(pet::chick, skinTab);
  // An animation shows the same four textures again and again.
  const auto looks = [&] {
    std::set<Texture*> frames;
    for (int i = 0; i < 60; ++i, step()) frames.insert(find<Pet>("PET_ACTOR")->texture());
    return frames;
  };
  const auto worn = looks();
  tap("PET_PALETTE");
  tap("PET_COLOR_4");
  EXPECT_NE(looks(), worn);
  EXPECT_EQ(user().getPetSkin(normal, pet::chick), 3);
  tap(upgradeTab);
  EXPECT_EQ(looks(), worn);
  EXPECT_FALSE(find("PET_PALETTE")->isShown());
}

// One coin less than the price of 100 must change nothing; with exactly 100 the skin is bought and
// worn at once. Skin 0 can be put on again without paying.
TEST_F(PetPopupTest, ASkinIsPaidForOnce) {
  beVeteran();
  give::costumeCoins(server(), 99);
  open(pet::hamster, skinTab);
  buySkin(1);
  EXPECT_TRUE(shows(ui::text("t_ui_error_31")));
  EXPECT_FALSE(user().isPetSkinBuy(pet::hamster, 1));
  tapText("t_ui_confirm");

  give::costumeCoins(server(), 100);
  buySkin(1);
  EXPECT_EQ(user().getPetSkin(normal, pet::hamster), 1);
  EXPECT_EQ(money().getCostumeCoin(), "0");
  tap("PET_SKIN_0");
  EXPECT_EQ(user().getPetSkin(normal, pet::hamster), 0);

  // A device that has lost its save asks again; a price that isn't the table's buys nothing.
  give::costumeCoins(server(), 500);
  // Skin 1 is already owned and gives 4; the others are refused with 2. The 500 coins would cover
  // 100, so money is not the reason, and they must all remain. A callback that never came would
  // leave 0 and fail.
  for (const auto& [skin, expected] : {std::pair{1, 4}, {2, 2}, {4, 2}, {99, 2}}) {
    int result = 0;
    pets().requestSkinBuy(pet::hamster, skin, static_cast<int>(E_ITEMS::COSTUME_COIN), "100",
                          [&](bool, int code) { result = code; });
    run(0.1f);
    EXPECT_EQ(result, expected) << skin;
  }
  EXPECT_EQ(money().getCostumeCoin(), "500");
}

TEST_F(PetPopupTest, AFailedPurchaseSaysWhy) {
  // Without a standing answer the request waits until the test answers it.
  http.always = nullptr;
  open(pet::chick, skinTab);
  // An answer without a result is reported like the unexpected 7, with the general message. Since
  // nothing is bought, the next round can press the same skin again.
  for (const auto& [body, message] : {std::pair{R"({"_result":2})", "t_ui_error_6"},
                                      {R"({"_result":7})", "t_ui_error_30"},
                                      {"{}", "t_ui_error_30"}}) {
    buySkin(1);
    http.answer(body);
    run(0.15f);
    EXPECT_TRUE(shows(ui::text(message))) << body;
    EXPECT_FALSE(PopupLoading::isShow());
    EXPECT_FALSE(user().isPetSkinBuy(pet::chick, 1));
    tapText("t_ui_confirm");
  }
}

// The 800 coins pay for eight skins at 100. The story is checked before each purchase, so it must
// still be closed when one pet is left.
TEST_F(PetPopupTest, ThePartyBeginsWhenTheLastPetIsDressedForIt) {
  give::costumeCoins(server(), 800);
  for (E_PET guest = pet::firstNormal; guest <= pet::lastNormal; ++guest) {
    EXPECT_FALSE(StoryManager::getInstance()->isStoryOpen(story::firstSkins));
    pets().requestSkinBuy(guest, 1, static_cast<int>(E_ITEMS::COSTUME_COIN), "100", nullptr);
    run(0.1f);
  }
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(story::firstSkins));
}

// Unlike the party, this story needs one pet's skin 2 and not one for all pets.
TEST_F(PetPopupTest, AWinterCoatBringsTheGroupPhoto) {
  give::costumeCoins(server(), 150);
  open(pet::hamster, skinTab);
  buySkin(2);
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(story::secondSkins));
  EXPECT_FALSE(PopupLoading::isShow());
}

}  // namespace
