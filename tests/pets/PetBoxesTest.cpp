// Buying and opening boxes of pet equipment, by presses and against the stand-in server.
#include "engine/nodes/ProgressBar.h"
#include "engine/widgets/MenuItem.h"
#include "game/core/UtilsDate.h"
#include "game/core/UtilsString.h"
#include "game/core/tables/ParameterManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/InfoPetEquipDraw.h"
#include "game/pets/InfoPetEquipDrawGrade.h"
#include "game/pets/boxes/BoxTexts.h"
#include "game/pets/boxes/PopupPetEquipBoxReward.h"
#include "game/pets/boxes/PopupPetEquipBoxShop.h"
#include "game/pets/boxes/PopupPetEquipUseMaxWarning.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/pets/PetEquipScreens.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/give/Coins.h"
#include "tests/support/give/Missions.h"

namespace {

constexpr const char *forHonor = "BOX_BUY_1", *forMaterial = "BOX_BUY_2", *forCoins = "BOX_BUY_3";

// Adds up the amounts that the device holds, which can differ from the server's until they are
// fetched. Tests compare it before and after an opening, as the pieces drawn are random.
int copiesOfAll() {
  int sum = 0;
  for (const auto& [idx, piece] : PetManager::getInstance()->GetPetEquipData()) sum += piece->getAmount();
  return sum;
}

class PetBoxesTest : public PetEquipScreens {
 protected:
  void openBoxes() {
    enterScene();
    tap("BOXES");
  }
  // Each purchase takes two presses, the card and then the confirmation, so it works only while
  // the player can pay and no limit is reached.
  void buy(const char* card, int times = 1) {
    for (int i = 0; i < times; ++i) {
      tap(card);
      tapText("t_ui_yes");
    }
  }
  // The second lets the opening finish. Until then the button is disabled and another press would
  // have no effect.
  void use(const char* button) {
    tap(button);
    run(1);
  }
  // Asks without the shop's own checks.
  int resultOfBuying(E_PET_EQUIP_BUY kind) {
    // Stays -1 if no answer arrives, which the tests expect of no purchase. The callback writes to
    // this local, so the answer has to come within the run below.
    int result = -1;
    pets().requestEquipBoxBuy(kind, [&](bool, int code, E_PET_EQUIP_BUY) { result = code; });
    run(0.1f);
    return result;
  }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
};

TEST_F(PetBoxesTest, HonorPricesDoubleUpToTheirCapUntilMidnight) {
  // Nine prices from 10 to 1280 and the first 2560 add up to 5110, and the tenth purchase costs
  // the capped 2560 again. The points end at exactly 0.
  own(E_ITEMS::HONOR_POINT, 5110 + 2560);
  openBoxes();
  for (const int price : {10, 20, 40, 80, 160, 320, 640, 1280, 2560, 2560}) {
    EXPECT_TRUE(shows(UtilsString::comma(price)));
    buy(forHonor);
  }
  EXPECT_EQ(money().getHonorPoint(), "0");
  EXPECT_EQ(pets().getEquipBoxCount(), 10);
  // The cap belongs to the price function itself and holds for an argument as large as 5000.
  EXPECT_EQ(petBox::honorPrice(10, 5000), 2560);
  tap(forHonor);
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  // The shop stopped the press above by itself. This asks past it and shows that the server
  // refuses too.
  EXPECT_EQ(resultOfBuying(E_PET_EQUIP_BUY::HONOR), petBox::tooPoor);

  // Still a day before the event, so the price of 10 comes from the new day and not from an offer
  // of the event.
  goToDay(eventDay - day);
  openBoxes();
  EXPECT_EQ(pets().getCost(E_PET_EQUIP_BUY::HONOR, false), 10);
}

TEST_F(PetBoxesTest, CoinsBuyFiveADayAndTenPurchasesEarnAFreeBox) {
  // Five purchases at 30 leave 50 of the 200 coins, enough for a sixth, so it is the daily limit
  // that stops it. The 75 material pay for exactly five purchases at 15.
  own(E_ITEMS::COSTUME_COIN, 200);
  own(E_ITEMS::MATERIAL, 75);
  openBoxes();
  buy(forCoins, 5);
  tap(forCoins);
  expectNotice("t_ui_error_35");
  EXPECT_EQ(resultOfBuying(E_PET_EQUIP_BUY::COSTUME_COIN), petBox::limitReached);
  EXPECT_EQ(money().getCostumeCoin(), "50");

  buy(forMaterial, 4);
  // Five purchases with coins and four with material make nine, one short of the free box.
  EXPECT_FALSE(find<MenuItem>("FREE_BOX")->isEnabled());
  EXPECT_EQ(resultOfBuying(E_PET_EQUIP_BUY::FREE), petBox::tooPoor);
  picture("nine");
  buy(forMaterial);
  tap("FREE_BOX");
  expectNotice("t_pet_equip_notice_freebox");
  EXPECT_FALSE(find<MenuItem>("FREE_BOX")->isEnabled());
  // The same request was refused as tooPoor after nine purchases. Now the box has been earned and
  // taken, so the answer is a different one.
  EXPECT_EQ(resultOfBuying(E_PET_EQUIP_BUY::FREE), petBox::limitReached);
  EXPECT_EQ(resultOfBuying(E_PET_EQUIP_BUY{9}), petBox::notOnSale);
  // Ten boxes were paid for, and the eleventh is the free one.
  EXPECT_EQ(pets().getEquipBoxCount(), 11);
  EXPECT_EQ(money().getMaterial(), "0");
}

TEST_F(PetBoxesTest, TheEventHasItsOwnBoxesWhichBecomeNormalOnesAfterIt) {
  // Pays for six event boxes at 20 each, one more than the five that coins buy on a normal day.
  own(E_ITEMS::COSTUME_COIN, 120);
  own(E_ITEMS::PET_EQUIP_BOX, 2);
  openBoxes();
  // The day changes while the boxes are open, so they still show the normal price of 30 when the
  // card is pressed.
  goToDay(eventDay);
  tap(forCoins);
  EXPECT_TRUE(shows("20")) << "The first press only shows the new prices.";

  enterScene();
  picture("scene");
  tap("PET_EQUIP");
  buy(forCoins, 6);
  picture("boxes");
  tap("EVENT_TIP");
  run(0.4f);
  picture("rules");
  tapText("t_ui_confirm");
  use("BOX_USE_1");
  picture("opened");
  // Both kinds were there, and the event's box was used first: five of six remain, and the two
  // normal ones are untouched.
  EXPECT_EQ(pets().getEquipBoxEventCount(), 5);
  EXPECT_EQ(pets().getEquipBoxCount(), 2);

  goToDay(eventDay + 3 * day);
  // This press opens nothing. It finds the event over, and the five boxes left join the two normal
  // ones, which makes 7.
  tap("BOX_USE_1");
  expectNotice("t_ui_draw_msg_1");
  EXPECT_EQ(pets().getEquipBoxEventCount(), 0);
  EXPECT_EQ(pets().getEquipBoxCount(), 7);
  use("BOX_USE_1");
  EXPECT_EQ(pets().getEquipBoxCount(), 6);
}

TEST_F(PetBoxesTest, WhoAgreesToTheEventsPriceAfterItsEndPaysNoHigherOne) {
  own(E_ITEMS::COSTUME_COIN, 100);
  goToDay(eventDay);
  openBoxes();
  // Leaves the confirmation open at the event's price of 20, so that the yes comes only after the
  // price has risen to 30.
  tap(forCoins);
  goToDay(eventDay + 3 * day);
  tapText("t_ui_yes");
  // The late yes must buy nothing. The player has to agree anew to the price of 30, which leaves
  // 70.
  EXPECT_EQ(money().getCostumeCoin(), "100");
  buy(forCoins);
  EXPECT_EQ(money().getCostumeCoin(), "70");
}

TEST_F(PetBoxesTest, TenBoxesBoostTheNextOne) {
  // Three openings of three and a single one make ten, the next one is the boosted one, and three
  // boxes are left over.
  own(E_ITEMS::PET_EQUIP_BOX, 14);
  openBoxes();
  use("BOX_USE_3");
  // The mission counts the boxes, not the presses.
  EXPECT_EQ(seen::missionCount(E_DAILY_QUEST::PET_EQUIP_BOX_USE), 3);
  for (int i = 0; i < 2; ++i) use("BOX_USE_3");
  // Each box adds 10, so nine make 90, and the bar is drawn out of 110.
  EXPECT_NEAR(find<ProgressBar>("MILEAGE")->percent(), 100 * 90 / 110.0, 0.01);
  tap("BOX_USE_1");
  EXPECT_FALSE(find<MenuItem>("BOX_USE_1")->isEnabled()) << "The box is still opening.";
  run(1);
  EXPECT_FALSE(find("BOOST"));
  // Four boxes are left, so it is not a lack of boxes that disables the triple opening, but the
  // full mileage.
  EXPECT_FALSE(find<MenuItem>("BOX_USE_3")->isEnabled());

  const int before = copiesOfAll();
  use("BOX_USE_1");
  // A box holds 12 copies, times the factor that its grade shows. With X1.5 that is 18, and the
  // boost must make it 36.
  const int plain = shows("X10") ? 120 : shows("X5") ? 60 : shows("X2") ? 24 : shows("X1.5") ? 18 : 12;
  EXPECT_EQ(copiesOfAll() - before, 2 * plain);
  EXPECT_TRUE(find("BOOST"));
  EXPECT_EQ(pets().getEquipBoxMileage(), 0);
}

// Opens the boxes one by one, counts the grades that come back and then compares the device's
// copies with the server's.
TEST_F(PetBoxesTest, GradesComeAsOftenAsTheGuideSaysAndBothSidesCountTheSameCopies) {
  constexpr int boxes = 600;
  own(E_ITEMS::PET_EQUIP_BOX, boxes);
  std::map<int, int> ofGrade;
  const auto count = [&](bool, int, const PetManager::Draws& draws, const PetManager::Grades& grades) {
    EXPECT_EQ(draws.size(), 3u);
    for (const InfoPetEquipDrawGrade* grade : grades) ++ofGrade[grade->getGrade()];
  };
  for (int i = 0; i < boxes; ++i, step()) pets().requestEquipBoxUse(1, E_PET_BOX_TYPE::NORMAL, count);
  step();
  // The leeway is three times the root of the expected number. Grade 1 expects 390 and may miss by
  // about 59. Grade 5 expects 3 and may miss by about 5, so drawing none also passes.
  for (const auto& [grade, share] : {std::pair{1, 0.65}, {2, 0.2}, {3, 0.12}, {4, 0.025}, {5, 0.005}})
    EXPECT_NEAR(ofGrade[grade], boxes * share, 3 * std::sqrt(boxes * share)) << grade;
  EXPECT_EQ(pets().getPetEquipCollectLevelAverage(), 1) << "Every piece can be drawn.";

  const int onDevice = copiesOfAll();
  // Wipes the device's copies, so that the sum compared below can only come from the server's
  // answer.
  pets().resetPetEquip();
  pets().requestPetEquipInfo(nullptr);
  run(0.1f);
  EXPECT_EQ(copiesOfAll(), onDevice);
}

TEST_F(PetBoxesTest, MissingBoxesLeadToTheirShops) {
  own(E_ITEMS::PET_EQUIP_BOX, 2);
  // Two boxes are too few for the triple opening but enough for a single one, and the test needs
  // both cases.
  openBoxes();
  tap("CLOSE");
  EXPECT_TRUE(find("BOX_SHOP")->isShown());
  tap("BOX_USE_3");
  EXPECT_TRUE(popup<PopupPetEquipBoxShop>());
  EXPECT_FALSE(popup<PopupPetEquipBoxReward>());

  use("BOX_USE_1");
  picture("opened");
  EXPECT_FALSE(popup<PopupPetEquipBoxShop>()) << "A second one could open over it.";
  // One box is left, so the triple opening leads to the shop again, this time from the popup of
  // the reward.
  tap("BOX_USE_3");
  EXPECT_EQ(popup<PopupPetEquipBoxShop>()->contentSize(), scene()->contentSize()) << "This one stands alone.";
  tap("CLOSE");

  tap("BOX_USE_SP");
  tap("PURCHASE_1500");
  use("BOX_USE_SP");
  EXPECT_EQ(pets().getEquipBoxOpenCash(), 1);
  // The box bought before has been used up, so the press leads to the offer again, but this
  // product cannot be bought a second time.
  tap("BOX_USE_SP");
  tap("PURCHASE_1500");
  expectNotice("t_ui_error_53");
}

TEST_F(PetBoxesTest, WhoCantPayIsShownTheWayToTheShop) {
  openBoxes();
  tap(forMaterial);
  tap("SHOP");
  run(0.5f);
  ASSERT_TRUE(popup<PopupPurchase>());
  picture("shop");
  // Grants the product while the purchase popup covers the boxes. The back key must then close
  // that popup alone, and the boxes beneath must show the new count.
  CashManager::getInstance()->grantProduct(petBox::specialProducts[1], [](bool, int, int) {});
  run(3);
  pressBack();
  EXPECT_TRUE(shows("x3")) << "What the shop gave is counted.";
  EXPECT_FALSE(popup<PopupPurchase>());
  EXPECT_TRUE(popup<PopupPetEquipBoxShop>());
}

TEST_F(PetBoxesTest, ASpecialBoxCountsTowardsTheFreeBoxAtOnce) {
  openBoxes();
  tap("BOX_USE_SP");
  tap("PURCHASE_1500");
  EXPECT_TRUE(shows(ui::text("t_pet_equip_box_free_count_1", 1, 10)));
}

TEST_F(PetBoxesTest, BoxesFromTheShopLightTheirDotAtOnce) {
  enterScene();
  const Node* dot = nullptr;
  for (Node* child : find("BOXES")->children()) {
    // The dot is found by its type among the button's children. It must exist and be hidden at
    // first, or seeing it later would prove nothing.
    if (dynamic_cast<UIReddot*>(child)) dot = child;
  }
  ASSERT_TRUE(dot && !dot->isShown());
  CashManager::getInstance()->grantProduct(petBox::specialProducts[1], [](bool, int, int) {});
  run(0.3f);
  EXPECT_EQ(pets().getEquipBoxSpecialCount(), 3);
  EXPECT_TRUE(dot->isShown());
}

TEST_F(PetBoxesTest, TheHelpTellsTheOddsOfTheParameters) {
  // The texts must follow the table. A mileage of 70 at 10 for each box makes the 7 boxes expected
  // below, and the odds must appear in the guide and in the event's rules.
  setTable(E_TABLE::PARAMETER, R"([{"key":"pet_equip_box_mileage", "value_integer":70},
      {"key":"pet_equip_box_2", "value_string":"{\"draws\":6, \"copies\":8, \"odds\":[97.5, 2.5]}"}])");
  // The manager has to load again, or the texts would be built from the parameters read before.
  ParameterManager::getInstance()->setLoad();
  for (const char* part : {"6 pieces, 8 copies", "97.5%, 2.5%", "7 boxes fill", "x1, x1.5, x2"})
    EXPECT_NE(boxText::guide().find(part), std::string::npos) << part;
  EXPECT_NE(boxText::eventRules().find("97.5%, 2.5%"), std::string::npos);
}

TEST_F(PetBoxesTest, ARefusedOpeningClosesTheBoxes) {
  own(E_ITEMS::PET_EQUIP_BOX, 1);
  openBoxes();
  // Takes the box away after the screen has read its count, so the press asks for a box that is no
  // longer there.
  own(E_ITEMS::PET_EQUIP_BOX, 0);
  tap("BOX_USE_1");
  expectNotice("t_ui_error_2");
  EXPECT_FALSE(BaseGameScene::isPopupShow());
  EXPECT_EQ(copiesOfAll(), 0);
}

TEST_F(PetBoxesTest, PiecesThatTheGameDoesNotKnowAreLeftOut) {
  own(E_ITEMS::PET_EQUIP_BOX, 1);
  openBoxes();
  // Holds back the real server just for this request. It returns before the reply is given, so
  // requests that follow are answered as usual.
  const auto realServer = std::exchange(http.always, nullptr);
  press("BOX_USE_1");
  http.always = realServer;
  // Piece 999 is unknown and "x" is no object, so both are skipped. The entry after them still
  // counts, which leaves the 4 copies of piece 101.
  http.answer(R"({"_result":1,"_result_box_grade":[{"idx":0,"grade":1}],
                  "_equipdata":[{"_equipidx":999,"_count":5},"x",{"_equipidx":101,"_count":4}]})");
  run(4);
  EXPECT_EQ(copiesOfAll(), 4);
  EXPECT_TRUE(popup<PopupPetEquipBoxReward>());
}

TEST_F(PetBoxesTest, AFullPieceWarnsOnceForEachOpeningUnlessSilencedForAWeek) {
  own(E_ITEMS::PET_EQUIP_BOX, 5);
  // One full piece is enough for the warning, though the others still have room.
  ownCopies(100, petBox::mostCopies);
  openBoxes();
  tap("BOX_USE_1");
  tap("CHECK_BOX");
  run(0.3f);
  picture("warning");
  // Leaving by the back key drops the tick along with the opening, so the next press warns again.
  pressBack();
  tap("BOX_USE_1");
  use("USE");
  EXPECT_FALSE(popup<PopupPetEquipUseMaxWarning>());
  EXPECT_EQ(pets().getEquipBoxCount(), 4);

  tap("BOX_USE_1");
  tap("CHECK_BOX");
  // CLOSE opens no box either but keeps the tick, which is why the next press opens one without a
  // warning.
  tap("CLOSE");
  EXPECT_EQ(pets().getEquipBoxCount(), 4);
  use("BOX_USE_1");
  EXPECT_EQ(pets().getEquipBoxCount(), 3);
  const int64_t now = UtilsDate::getTime();
  // Checks both sides of the end: the silence still holds shortly before six days have passed and
  // is gone just after.
  setTime(now + 6 * day - 60);
  EXPECT_TRUE(PopupPetEquipUseMaxWarning::isSilenced());
  setTime(now + 6 * day + 1);
  EXPECT_FALSE(PopupPetEquipUseMaxWarning::isSilenced());
}

TEST_F(PetBoxesTest, NoPieceGetsMoreCopiesThanItHasRoomFor) {
  own(E_ITEMS::PET_EQUIP_BOX, 1);
  // Each piece has room for one more copy. The three pieces of a box therefore add 3 copies in
  // all, not the usual 12.
  for (const auto& [idx, piece] : pets().GetPetEquipData()) ownCopies(idx, petBox::mostCopies - 1);
  openBoxes();
  const int before = copiesOfAll();
  use("BOX_USE_1");
  EXPECT_EQ(copiesOfAll(), before + 3);

  // With every piece full an opening could bring nothing, so the press must be met with a notice.
  for (const auto& [idx, piece] : pets().GetPetEquipData()) piece->setAmount(petBox::mostCopies);
  tap("BOX_USE_1");
  expectNotice("t_pet_equip_warn_limit_3");
}

using PetsAfterRestart = ApplicationTest;

TEST_F(PetsAfterRestart, SkinsPiecesAndBoxesAreStillThere) {
  playFromFirstStart();
  // Exactly enough for the skin at 200 and two boxes at 30.
  give::costumeCoins(server(), 260);
  PetManager* pets = PetManager::getInstance();
  pets->requestSkinBuy(1, 7, static_cast<int>(E_ITEMS::COSTUME_COIN), "200", nullptr);
  for (int i = 0; i < 2; ++i) pets->requestEquipBoxBuy(E_PET_EQUIP_BUY::COSTUME_COIN, nullptr);
  pets->requestEquipBoxUse(1, E_PET_BOX_TYPE::NORMAL, nullptr);
  run(0.2f);
  const int copies = copiesOfAll();
  // Without any copies the comparison after the restart would hold even if everything had been
  // lost.
  ASSERT_GT(copies, 0);

  stayAway(60);
  playAgain();
  // The singletons are fetched anew here instead of using the pointer from before the restart.
  EXPECT_EQ(UserInfo::getInstance()->getPetSkin(E_PLACE::NORMAL, 1), 7);
  EXPECT_EQ(copiesOfAll(), copies);
  // Two boxes were bought and one was opened, which leaves one box and a mileage of 10.
  EXPECT_EQ(PetManager::getInstance()->getEquipBoxCount(), 1);
  EXPECT_EQ(PetManager::getInstance()->getEquipBoxMileage(), 10);
}

TEST_F(PetsAfterRestart, ACloudSaveBringsBackWhatWasWornAndTheServerWhatWasDrawnSince) {
  constexpr int piece = 101, slot = 1;
  playFromFirstStart();
  UserInfo* user = UserInfo::getInstance();
  PetManager::getInstance()->addPetEquipCopies(piece, 3);
  user->setPetEquipSlot(piece, slot, true);
  DataManager::getInstance()->requestSave(nullptr);
  run(0.5f);
  // Stands for copies drawn after the save: the cloud knows of 3, the server of 9.
  server().with(AccountManager::getInstance()->getUserIdx(), [](Call& call) {
    call.wallet().setBalance({E_ITEMS::PET_EQUIPMENT, piece}, 9);
  });
  // Clears the slot, level and amount on the device, so that whatever is found later must have
  // come from the save or the server.
  user->setPetEquipSlot(0, slot, true);
  user->setPetEquipLevel(piece, 0, true);
  user->setPetEquipAmount(piece, 0, true);

  DataManager::getInstance()->requestLoad(nullptr);
  run(0.5f);
  ASSERT_TRUE(DataManager::getInstance()->loadCloudData());
  waitUntil([] { return !isInFight(); }, "the restart");
  enterFight();
  // Loading the save restarts the game, so the player's data is fetched again.
  user = UserInfo::getInstance();
  EXPECT_EQ(user->getPetEquipSlot(slot), piece);
  EXPECT_EQ(user->getPetEquipLevel(piece), 1);
  // The save brings back its own 3 copies first. The server's 9 replace them when the equipment
  // scene opens.
  EXPECT_EQ(user->getPetEquipAmount(piece), 3);
  UtilsScene::sceneReplace(UtilsScene::PET_EQUIP);
  run(0.5f);
  EXPECT_EQ(user->getPetEquipAmount(piece), 9);
}

}  // namespace
