/*
 * Checks the party's popup, where gems buy random abilities, seals keep them and presets store
 * them. Each test opens the first party with a known number of gems and compares exact amounts
 * afterwards. Chance is taken out by changing the rates of the grades before a draw or the grades
 * themselves after it. The later tests cover the question before a good ability is lost and the
 * button that goes on drawing while it is held.
 */
#include "engine/input/Input.h"
#include "game/adventure/hall/PopupAdventureFurnitureUpgrade.h"
#include "game/adventure/hall/PopupAdventureMemberUpgrade.h"
#include "game/adventure/parties/PopupAdventureParty.h"
#include "game/adventure/parties/PopupAdventurePartyAbilityDrawInfo.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/adventure/HallTest.h"

namespace {

// A draw with one seal costs 20 + 20 = 40.
constexpr int price = 20, pricePerSeal = 20;

class PartyPopupTest : public HallTest {
 protected:
  // The first party is complete, and the second has three of its four.
  void openParty(int gemsHeld = 5000) {
    // setGem adds its first argument to what is there, so the difference is passed to end at
    // exactly gemsHeld.
    UserInfoMoney::getInstance()->setGem(gemsHeld - gems(), false);
    give::furnitureLevel(beds, 4);
    enterGuildOfLevel(9);
    tap("SLOT_1");
    tap("PARTY_PLATE");
  }
  // No draw is good enough to be asked about.
  void drawOnlyCommonAbilities() {
    // All the weight lies on grade 1, so every draw gives grade 1.
    for (auto* grade : manager().getListPartyAbilityGradeRate())
      grade->setRate(grade->getGrade() == 1 ? 1000 : 0);
  }
  // Leaves the finger down. The caller has to release it at the returned point, or the drawing
  // goes on.
  Vec2 holdDraw(float seconds) {
    const Node* button = find("DRAW");
    const Vec2 point = button->toWorld(ui::middle(button));
    Input::press(point);
    run(seconds);
    return point;
  }
  size_t cloudSaves() const { return http.sentTo("/save").size(); }

  // Slots count from 1 as on the screen, the list from 0: slot 4 is entry 3.
  static InfoAdventurePartyAbility& ability(int slot) { return *manager().getListPartyAbility(1)[slot - 1]; }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
};

TEST_F(PartyPopupTest, WalkDrawsSealsAndSwitchesPresets) {
  openParty();
  picture("new");
  EXPECT_FALSE(find("SEAL_1"));
  tap("DRAW");
  EXPECT_EQ(gems(), 5000 - price);
  // Four different grades, all below the 5 that would bring up a question at the next draw.
  for (const int slot : {1, 2, 3, 4}) ability(slot).setGrade(slot);
  const int sealed = ability(4).getType();
  tap("SEAL_4");
  EXPECT_TRUE(shows(std::to_string(price + pricePerSeal)));
  picture("drawn");
  tap("DRAW");
  // 5000 - 40 - 20 leaves 4940: two draws, the second with a seal.
  EXPECT_EQ(gems(), 5000 - 2 * price - pricePerSeal);

  tap("PRESET_2");
  EXPECT_EQ(ability(4).getType(), 0);
  // Loading again must bring back the chosen preset, so the choice has to be stored at the switch
  // and not just when the popup closes.
  manager().loadAdventurePartyAbilityData();
  EXPECT_EQ(manager().getInfoParty(1)->getPresetIdx(), 2);
  tap("PRESET_1");
  // The first preset returns with its abilities and its seal, untouched by the visit to the empty
  // one.
  EXPECT_EQ(ability(4).getType(), sealed);
  EXPECT_EQ(manager().getSealCount(1), 1);

  tap("RATES");
  picture("rates");
  EXPECT_TRUE(shows("45.0%") && shows(ui::text("t_ui_advt_party_avility_info_1", "MAX")));
  const InfoAdventurePartyAbilityOrigin& first = *manager().getListPartyAbilityOriginal()[0];
  tap("SWITCH");
  EXPECT_TRUE(
      shows(manager().getPropertyEffectText(first.getType(), first.getInfoEffect(5)->getEffectMin())));
  EXPECT_TRUE(shows(ui::text("t_ui_advt_party_avility_info_1", "MIN")));
  pressBack();
  EXPECT_FALSE(popup<PopupAdventurePartyAbilityDrawInfo>());

  tap("TAB_2");
  EXPECT_EQ(text("TITLE"), ui::text("t_ui_advt_party_ability_title_3", "Ⅱ"));
  tap("DRAW");
  tap("MEMBER_3");
  picture("second");
  const size_t saves = cloudSaves();
  pressBack();
  // After a draw the popup may take its time to close. One save has to cover the draws of both
  // parties.
  runUntil([this] { return !popup<PopupAdventureParty>(); });
  EXPECT_EQ(cloudSaves(), saves + 1);
}

TEST_F(PartyPopupTest, WithoutADrawItClosesAtOnceAndTheSummaryFollows) {
  beRich();
  // This comes after beRich and sets the gems to 5000 again, while the minerals stay for the level
  // up.
  openParty();
  tap("LEVEL_UP");
  tap("BUY_LEVEL");
  run(2);
  tap(Vec2(375, 667));
  tap("CLOSE");
  run(0.3f);
  ASSERT_FALSE(popup<PopupAdventureMemberUpgrade>());
  EXPECT_TRUE(shows(ui::text("t_ui_advt_party_ability_title_1", manager().getPartyLevel(1))));

  manager().getInfoParty(1)->getMember(1)->setCurrentLv(10);
  tap("MEMBER_1");
  EXPECT_FALSE(find("LEVEL_UP"));
  const size_t saves = cloudSaves();
  // No time runs after the press: without a draw there is nothing to save, so the popup has to be
  // gone at once.
  press("CLOSE");
  EXPECT_FALSE(popup<PopupAdventureParty>());
  EXPECT_EQ(cloudSaves(), saves);
  EXPECT_TRUE(shows("- " + ui::text("t_ui_advt_property_type_reduction_3") + " 15.0%"));
}

TEST_F(PartyPopupTest, WhoHasNoBedLeadsToTheBeds) {
  openParty();
  tap("TAB_3");
  // Closing the notice has to lead back to the first party instead of staying on the third.
  tap(findText(ui::text("t_ui_close")));
  EXPECT_EQ(text("TITLE"), ui::text("t_ui_advt_party_ability_title_3", "Ⅰ"));
  tap("TAB_2");
  tap("MEMBER_4");
  tap(findText(ui::text("t_ui_advt_bt_1")));
  EXPECT_TRUE(popup<PopupAdventureFurnitureUpgrade>() && shows(ui::text("t_ui_advt_office_2")));
}

TEST_F(PartyPopupTest, AGoodAbilityWithoutASealStopsTheDraw) {
  drawOnlyCommonAbilities();
  openParty();
  tap("DRAW");
  // Puts a grade into slot 2 and tries to draw. Unchanged gems mean that the draw was held up, and
  // exactly then a message box must be open.
  const auto isStopped = [this](int grade) {
    ability(2).setGrade(grade);
    const int before = gems();
    tap("DRAW");
    EXPECT_EQ(gems() == before, popup<PopupDefault>() != nullptr);
    return gems() == before;
  };
  EXPECT_FALSE(isStopped(4));
  ASSERT_TRUE(isStopped(5));
  picture("question");
  // The back key declines, so the ability has to survive.
  pressBack();
  run(0.2f);
  EXPECT_EQ(ability(2).getGrade(), 5);

  // The filter lowers the limit from 5 to 4, and it must still hold after the popup has been
  // closed and opened again.
  tap("FILTER");
  closePopup();
  tap("PARTY_PLATE");
  EXPECT_FALSE(isStopped(3));
  ASSERT_TRUE(isStopped(4));
  tap(findText(ui::text("t_ui_advt_party_ability_bt")));
  EXPECT_EQ(ability(2).getGrade(), 1);
  // A sealed ability can't be lost, so even grade 5 no longer stops the draw.
  tap("SEAL_2");
  EXPECT_FALSE(isStopped(5));
}

TEST_F(PartyPopupTest, AHeldButtonDrawsFasterAndFasterUntilTheGemsRunOut) {
  drawOnlyCommonAbilities();
  // 605 gems are thirty draws and a rest of 5 that can't pay for another.
  openParty(30 * price + 5);
  // Let go before half a second, the press counts as one click: 605 - 20 = 585.
  Input::release(holdDraw(0.45f));
  EXPECT_EQ(gems(), 29 * price + 5) << "A slow click";
  run(0.15f);
  // After 0.5 and 0.68 seconds.
  const Vec2 finger = holdDraw(0.75f);
  // Two more draws while the finger is down: 585 - 40 = 545.
  EXPECT_EQ(gems(), 27 * price + 5);
  run(2);
  Input::release(finger);
  run(0.2f);
  // The remaining 27 draws fit into two seconds only because the pace rises. The rest of 5 stays,
  // and the draw that can't be paid opens the currency's popup, just once.
  EXPECT_EQ(gems(), 5);
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  pressBack();
  EXPECT_FALSE(popup<PopupCurrencyDetail>());
}

TEST_F(PartyPopupTest, AHeldButtonStopsAtTheFirstGoodAbility) {
  for (auto* grade : manager().getListPartyAbilityGradeRate())
    grade->setRate(grade->getGrade() == 5 ? 1000 : 0);
  openParty();
  Input::release(holdDraw(2));
  // Two seconds would be enough for many draws, but the first already gives grade 5, so only one
  // is paid.
  EXPECT_EQ(gems(), 5000 - price);
  pressBack();
  EXPECT_FALSE(popup<PopupDefault>());
}

}  // namespace
