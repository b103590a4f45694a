// The popup of a devil pet in the real domain, by presses.
#include "game/pets/popup/PetTexts.h"
#include "game/pets/popup/PopupPetDetail.h"
#include "game/player/Pets.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/devil/DevilTest.h"

namespace {

class PetDetailTest : public DevilTest {
 protected:
  void own(E_PET pet, int grade, int level) {
    user().setPetGradeDevil(pet, grade, false);
    user().setPetLevel(devil, pet, level, false);
  }
  void enterPets() {
    enterDomain();
    tap("PET");
  }
  // A failed ASSERT leaves this helper but not the test that called it.
  void open(E_PET pet) {
    tap(in("PET_" + std::to_string(pet), "ICON"));
    run(0.5f);
    ASSERT_TRUE(popup<PopupPetDetail>());
  }
  // The button may be missing or merely hidden, and both mean that there is no offer.
  bool offersPromotion() const { return find("PROMOTE") && find("PROMOTE")->isShown(); }
};

TEST_F(PetDetailTest, AWalkThroughAPromotion) {
  expectNoLeaks();
  // Level 20 is the last of grade 1, as the case with level 19 below shows. The promotion costs
  // 200 of the 350 coins.
  own(pet::penguin, 1, 20);
  give::costumeCoins(server(), 350);
  enterPets();
  open(pet::penguin);
  picture("offer");
  tap("PROMOTION_INFO");
  EXPECT_TRUE(shows(petText::detail(pet::penguin, petText::PROMOTION)));
  tapText("t_ui_confirm");
  tap("PROMOTE");
  tapText("t_ui_yes");
  EXPECT_EQ(money().getCostumeCoin(), "150");
  EXPECT_TRUE(shows("Tier 2"));
  EXPECT_FALSE(offersPromotion());
  tap("CLOSE");
  EXPECT_FALSE(popup<DelegatePopup>());
}

TEST_F(PetDetailTest, OnlyTheLastLevelOfAGradeThatHasANextOneIsOfferedIt) {
  struct Case {
    E_PET pet;
    int grade, level;
    bool isOffered;
  };
  // The first pet is one level short. The second has no grade after its fifth, and the gatekeeper
  // gets no offer even at level 20. The last shows that a higher grade ends at a higher level.
  const Case cases[] = {{pet::penguin, 1, 19, false},
                        {pet::hedgehog, 5, 150, false},
                        {pet::gatekeeper, 1, 20, false},
                        {pet::flash, 4, 100, true}};
  for (const Case& c : cases) own(c.pet, c.grade, c.level);
  enterPets();
  for (const Case& c : cases) {
    const size_t asked = http.sentTo("/costume/currentcoin").size();
    open(c.pet);
    picture(std::to_string(c.pet));
    EXPECT_EQ(offersPromotion(), c.isOffered) << c.pet;
    // The coins are asked for only when there is something to offer, so the difference is 1 or 0,
    // like the flag.
    EXPECT_EQ(http.sentTo("/costume/currentcoin").size() - asked, c.isOffered) << c.pet;
    tap("CLOSE");
  }
}

TEST_F(PetDetailTest, TheOfferWaitsForAnAnswerAboutTheCoins) {
  own(pet::penguin, 1, 20);
  give::costumeCoins(server(), 350);
  enterPets();
  http.always = nullptr;
  struct Case {
    const char* body;
    int status;
    bool isOffered;
    const char* coins;
  };
  // A body with a bad status is ignored, and so is an empty one: the coins stay at 350. An empty
  // object is an answer, and its missing count is read as 0.
  for (const Case& c :
       {Case{R"({"_coin":7})", 500, false, "350"}, {"", 200, false, "350"}, {"{}", 200, true, "0"}}) {
    open(pet::penguin);
    EXPECT_FALSE(offersPromotion());
    http.answer(c.body, c.status);
    run(0.15f);
    EXPECT_EQ(offersPromotion(), c.isOffered) << c.body;
    EXPECT_EQ(money().getCostumeCoin(), c.coins);
    EXPECT_FALSE(PopupLoading::isShow() || popup<PopupDefault>());
    tap("CLOSE");
  }

  open(pet::penguin);
  // Hides the popup while the request is on its way. The answer must still set the coins and end
  // the loading.
  popup<PopupPetDetail>()->hide();
  step();
  http.answer(R"({"_coin":9})");
  step();
  EXPECT_EQ(money().getCostumeCoin(), "9");
  EXPECT_FALSE(PopupLoading::isShow());
}

}  // namespace
