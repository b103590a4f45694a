/*
 * Puts single rows of pets, pet equipment slots and relics into a plain list and checks when they
 * offer something, what they say and what a press takes. A test sets the player's state first,
 * then adds a row or lets time run until an existing one has refreshed itself, and reads the
 * texts, buttons and red dots. Rows stay in the list once they are added, and a search for a text
 * covers the whole scene, so the order of the steps matters where a text must be absent.
 */
#include "game/core/calendar/TimedEvents.h"
#include "game/growth/pets/CellPet.h"
#include "game/growth/pets/CellPetEquipSlot.h"
#include "game/growth/relics/CellRelic.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/growth/RowTest.h"
#include "tests/support/give/Events.h"
#include "tests/support/give/Pets.h"

using ModelCell::CellPet;
using ModelCell::CellPetEquipSlot;
using ModelCell::CellRelic;

namespace {

using PetRow = RowTest;
using RelicRow = RowTest;

// Whether a text below the node still has a place for a number.
bool hasOpenPlace(const Node* node) {
  // A doubled percent sign also counts, since it remains only in a text that was never formatted.
  // A single one followed by a space, as in "40% of", passes.
  if (const auto* label = dynamic_cast<const CText*>(node)) {
    const std::string& text = label->getString();
    return text.find("%d") != text.npos || text.find("%.") != text.npos || text.find("%s") != text.npos ||
           text.find("%%") != text.npos;
  }
  return std::ranges::any_of(node->children(), hasOpenPlace);
}

TEST_F(PetRow, APetJoinsForFreeBeyondItsFloor) {
  // With no gems at all, the purchase below can only succeed if it is free.
  setGems(0);
  user().setFloor(normal, 100, false);
  auto* row = add<CellPet>(normal, pet::chick);
  EXPECT_FALSE(offers(row));
  // The text names the floors still missing, here one, because the pet joins at 101.
  EXPECT_TRUE(shows(ui::text("t_ui_pet_msg_17", 1)));

  user().setFloor(normal, 101, false);
  run(0.6f);
  EXPECT_TRUE(shows("FREE"));
  EXPECT_FALSE(shows(ui::text("t_ui_pet_msg_16", 100)));
  tap(row);
  EXPECT_EQ(user().getPetLevel(normal, pet::chick), 1);
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(2));
}

TEST_F(PetRow, TheMoleComesWithAWeaponOnAnyFloor) {
  // A floor this high would open a pet that waits for floors; the mole looks only at the highest
  // weapon, and 76 is the first that will do.
  user().setFloor(normal, 9000, false);
  user().setEquipHigh(normal, 75);
  auto* row = add<CellPet>(normal, pet::mole);
  EXPECT_FALSE(offers(row));
  EXPECT_TRUE(shows(ui::text("t_ui_pet_msg_16_1")));
  user().setEquipHigh(normal, 76);
  run(0.6f);
  EXPECT_TRUE(offers(row));
}

TEST_F(PetRow, ALevelCostsGemsAfterAQuestion) {
  user().setPetLevel(normal, pet::hamster, 10, false);
  // One gem below the price of 1,500, so the button is dim and the press explains the shortage
  // instead of asking.
  setGems(1499);
  auto* row = add<CellPet>(normal, pet::hamster);
  int bought = 0;
  row->setUpgradeListener([&] { ++bought; });
  EXPECT_FALSE(isBright(row));
  tap(row);
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();

  const struct {
    const char* answer;
    // The gems owned when the question is answered, which may differ from those owned when it was
    // asked.
    int gemsByThen;
    int level;
  } cases[] = {{"t_ui_no", 1500, 10}, {"t_ui_yes", 1499, 10}, {"t_ui_yes", 1500, 11}};
  for (const auto& [answer, gemsByThen, level] : cases) {
    setGems(1500);
    tap(row);
    EXPECT_TRUE(shows("Do you want to buy this\nfor 1,500 Gems?\n(Lv.10 -> Lv.11)"));
    setGems(gemsByThen);
    tapText(answer);
    EXPECT_EQ(user().getPetLevel(normal, pet::hamster), level);
  }
  EXPECT_EQ(money().getGem(), 0);
  EXPECT_EQ(bought, 1);

  // Level 16 is the hamster's last, so the button goes.
  user().setPetLevel(normal, pet::hamster, 16, false);
  run(0.6f);
  EXPECT_TRUE(shows("LV.16"));
  EXPECT_FALSE(offers(row));
}

TEST_F(PetRow, EveryTextOfPetsAndRelicsGetsItsNumbers) {
  for (E_PET which = 0; which <= pet::lastNormal; ++which)
    EXPECT_FALSE(hasOpenPlace(add<CellPet>(normal, which))) << which;
  for (E_RELIC relic = 1; relic <= 9; ++relic)
    EXPECT_FALSE(hasOpenPlace(add<CellRelic>(normal, relic))) << relic;
}

TEST_F(PetRow, TheDragonsRowKnowsTheBoundsOfHisFire) {
  user().setPetLevel(normal, pet::dragon, 3, false);
  add<CellPet>(normal, pet::dragon);
  // The earlier rows stay in view, but each expected text is new, so an old one cannot stand in
  // for it.
  EXPECT_TRUE(shows("Burns 8 to 40% of its health"));
  give::wornPetEquipment(302, 5);
  add<CellPet>(normal, pet::dragon);
  // The piece adds its level to the lower bound, 8 + 5 = 13, and the upper bound stays at 40.
  EXPECT_TRUE(shows("Burns 13 to 40% of its health"));
  user().setPetEvolutionLevel(normal, pet::dragon, 10, false);
  add<CellPet>(normal, pet::dragon);
  // With ten levels of evolution the lower bound reaches the upper one and is held there.
  EXPECT_TRUE(shows("Burns 40 to 40% of its health"));
}

TEST_F(PetRow, TheNinjasLuckyPieceLeavesHisRowAsItIs) {
  give::wornPetEquipment(603, 2);
  user().setPetLevel(normal, pet::hong, 4, false);
  add<CellPet>(normal, pet::hong);
  // Still the 4 percent of pet level 4: the worn piece is not counted in.
  EXPECT_TRUE(shows("Takes 4% of the health that is left"));
}

TEST_F(PetRow, SlotsOpenWithTheHighestFloorAndPresetsGoRound) {
  // The last entry goes back down on purpose: the number of slots follows the floor as it is now,
  // and floor 299 keeps slot 2 shut for the press below.
  for (const auto& [floor, slots] : {std::pair{99, 0}, {100, 1}, {2000, 4}, {299, 1}}) {
    user().setHighFloor(normal, floor);
    EXPECT_EQ(CellPetEquipSlot::getAvailableSlot(), slots);
  }
  auto* header = add<CellPetEquipSlot>(normal, false);
  tap(header, "PET_SLOT_2");
  EXPECT_TRUE(shows("750F"));
  // The presets begin at 0, so the first press leads to 1 and the third back to 0.
  for (const int preset : {1, 2, 0}) {
    tap(header, "PET_PRESET");
    EXPECT_EQ(user().getPetEquipPreset(), preset);
  }
}

TEST_F(PetRow, ALongLineIsCutBetweenTwoCharacters) {
  // The 99th and 100th byte are one letter.
  const std::string start(98, 'a');
  // The é takes two bytes, so a cut after byte 99 would leave half a letter. The whole letter
  // goes, and the 98 before it remain.
  setTable(E_TABLE::LANGUAGE_TEXT,
           R"([{"key":"t_pet_d1_option_chick","text_en":")" + start + R"(é and more"}])");
  TextManager::getInstance()->textInit();
  // The table now holds a single key, so the other texts this row asks for have to be allowed to
  // be missing.
  for (const char* key :
       {"t_pet_d1_title_chick", "t_pet_d1_contents_chick", "t_ui_pet_msg_16", "t_ui_pet_msg_17"})
    allowMissing(key);
  add<CellPet>(normal, pet::chick);
  EXPECT_TRUE(shows(start));
}

TEST_F(PetRow, DotsTellOfTheRowsOwnPetAndOfBoxes) {
  user().setPetLevel(normal, pet::hamster, 1, false);
  user().setPetLevel(normal, pet::dragon, 1, false);
  auto* header = add<CellPetEquipSlot>(normal, false);
  auto *hamster = add<CellPet>(normal, pet::hamster), *dragon = add<CellPet>(normal, pet::dragon);
  EXPECT_EQ(redDots(list), 0);

  user().setPetEvolutionLevel(normal, pet::hamster, 1, false);
  run(0.6f);
  // The evolution level marks only its owner's row; the minerals below then add one dot to each of
  // both rows.
  EXPECT_EQ(redDots(hamster), 1);
  EXPECT_EQ(redDots(dragon), 0);

  for (E_MINERAL mineral = 1; mineral <= 11; ++mineral) user().setMineMineralCount(mineral, 99999, false);
  run(0.6f);
  EXPECT_EQ(redDots(hamster), 2);
  EXPECT_EQ(redDots(dragon), 1);

  PetManager::getInstance()->setEquipBoxCount(1);
  run(0.6f);
  EXPECT_EQ(redDots(header), 1);
}

TEST_F(PetRow, InsideTheSceneOnlyTheBoxEventShowsTheButton) {
  EXPECT_FALSE(offers(add<CellPetEquipSlot>(normal, true), "PET_EQUIP"));
  give::event(timedEvent::petEquipBox);
  EXPECT_TRUE(offers(add<CellPetEquipSlot>(normal, true), "PET_EQUIP"));
  EXPECT_TRUE(shows(ui::text("t_pet_equip_randombox_popup")));
  // This has to be checked before the stage's header is added, because that one does show the
  // name.
  EXPECT_FALSE(shows(ui::text("t_pet_equip")));

  // On the stage the button keeps its name, under the event's mark.
  add<CellPetEquipSlot>(normal, false);
  EXPECT_TRUE(shows(ui::text("t_pet_equip")));
  run(1);
}

TEST_F(RelicRow, ARelicIsFreeFromItsFloorOn) {
  setGems(0);
  // 1000 is the last floor that refuses. The text names this floor, and the relic opens one above
  // it.
  user().setHighFloor(normal, 1000);
  auto* row = add<CellRelic>(normal, 5);
  EXPECT_FALSE(offers(row));
  tap(row, "ICON");
  EXPECT_TRUE(shows(ui::text("t_ui_relic_msg_2", 1000)));
  closePopup();

  user().setHighFloor(normal, 1001);
  run(1.1f);
  EXPECT_TRUE(shows("FREE"));
  // A free relic is taken at once, without the question that paid levels ask.
  tap(row);
  EXPECT_TRUE(shows("LV.1(MAX20)"));
  EXPECT_TRUE(shows("Damage +250%"));
}

TEST_F(RelicRow, TheLastLevelTakesTheButtonAway) {
  user().setRelicLevel(normal, 4, 19, false);
  // The last level costs 5,600 gems, which leaves one.
  setGems(5601);
  auto* row = add<CellRelic>(normal, 4);
  tap(row);
  tapText("t_ui_yes");
  EXPECT_EQ(money().getGem(), 1);
  EXPECT_TRUE(shows("LV.20(MAX)"));
  EXPECT_TRUE(shows("15,750% of your damage"));
  EXPECT_FALSE(offers(row));
}

}  // namespace
