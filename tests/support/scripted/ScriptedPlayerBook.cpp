/*
 * Visits the book of loots and souls and uses up what can be used there. The game's managers tell
 * whether a step is possible, but each step itself is done by pressing buttons on the screen.
 * After a press the managers are asked again, which both checks that the button worked and decides
 * whether to go on. The steps rely on visitBook() having opened the right tab.
 */
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/expedition/loots/InfoLoot.h"
#include "game/expedition/loots/InfoLootLevel.h"
#include "game/expedition/loots/LootRecipe.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

LootsManager& manager() {
  return *LootsManager::getInstance();
}

// The level is checked first, so the table is never asked for a level beyond the third. At level 2
// the souls must reach the total for level 3.
bool hasSoulsForLevel(int monster) {
  constexpr int lastLevel = 3;
  const UserInfo* user = UserInfo::getInstance();
  const int level = user->getMonsterSoulLevel(monster);
  return level < lastLevel &&
         user->getMonsterSoul(monster) >= GameData::getInstance()->getMonsterSoulLevelRequirTotal(level + 1);
}

// After the last level there is no next entry, which ends the levelling however many copies are
// left.
bool hasCopiesForLevel(const InfoLoot& loot) {
  const InfoLootLevel* next = manager().getInfoLootLevel(loot.getIdx(), loot.getLevel() + 1);
  return next && loot.getCount() >= next->getCount();
}

}  // namespace

void ScriptedPlayer::visitBook() {
  openFromMenu("t_ui_menu_tamrindex");
  touchAndWait(numbered("BOOK_TAB_", PopupTamrinDexDefault::LOOTS));
  synthesizeLoot();
  levelLoots();
  touchAndWait(numbered("BOOK_TAB_", PopupTamrinDexDefault::MONSTERS));
  // Trades before levelling, so that whatever the trade adds to the souls counts in the same
  // visit.
  tradeSoulPieces();
  levelSouls();
  backToStage();
}

// --- Loots --------------------------------------------------------------------------------------

void ScriptedPlayer::synthesizeLoot() {
  // Has to come before the check of the slots below, which gives up as long as a synthesis
  // occupies them.
  if (manager().isSynthesizeEnd()) touchAndWait("REWARD");
  int pieces = 0;
  for (const auto grade : loots::grades) pieces += manager().getLootPieceToGrade(grade);
  // Pieces of all grades count together towards the number needed.
  if (pieces < LootRecipe::piecesNeeded || !manager().getListInfoLootsSyntheticSlot().empty()) return;
  // The best pieces first; one less than none is all that fit.
  for (int grade = LOOT_LEGEND; grade >= LOOT_COMMON; --grade)
    touch(findBelow(find(numbered("PIECES_", grade)), "DOWN"));
  touchAndWait("SYNTHETIC");
  EXPECT_FALSE(manager().getListInfoLootsSyntheticSlot().empty()) << "No synthesis begins";
}

void ScriptedPlayer::levelLoots() {
  for (const InfoLoot* loot : manager().getListInfoLoots()) {
    while (hasCopiesForLevel(*loot) && !HasFailure()) {
      // Kept as a number, because the loot itself changes with the purchase. If the level doesn't
      // rise, the failure ends the loop, which would otherwise press forever.
      const int level = loot->getLevel();
      touchAndWait(scrollToRow(numbered("ENTRY_", loot->getIdx())));
      touchAndWait(buttonsCalled("LEVEL_UP").at(0));
      EXPECT_EQ(loot->getLevel(), level + 1) << "Loot " << loot->getIdx() << " gains no level";
    }
  }
}

// --- Souls --------------------------------------------------------------------------------------

void ScriptedPlayer::tradeSoulPieces() {
  constexpr int piecesForTen = 100;
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  if (money->getMonsterSoulPiece() < piecesForTen) return;
  // Remembered before the trade opens over it, so that backTo() closes the trade but not the book.
  const DelegatePopup* book = topPopup();
  touchAndWait("SOUL_TRADE");
  // At 100 pieces a trade, 250 pieces give two trades and leave 50.
  while (money->getMonsterSoulPiece() >= piecesForTen && !HasFailure()) {
    const int pieces = money->getMonsterSoulPiece();
    touchAndWait(findBelow(find("ROW_1"), "TRADE"));
    EXPECT_LT(money->getMonsterSoulPiece(), pieces) << "He can't trade";
  }
  backTo(book);
}

void ScriptedPlayer::levelSouls() {
  constexpr int monsters = 210;
  for (int monster = 1; monster <= monsters; ++monster) {
    // Asked before any scrolling, so monsters without enough souls cost no time on the screen. One
    // monster may gain several levels in a row.
    while (hasSoulsForLevel(monster) && !HasFailure()) {
      const int level = UserInfo::getInstance()->getMonsterSoulLevel(monster);
      touchAndWait(scrollToRow(numbered("ENTRY_", monster)));
      touchAndWait(buttonsCalled("LEVEL_UP").at(0));
      EXPECT_EQ(UserInfo::getInstance()->getMonsterSoulLevel(monster), level + 1) << "Monster " << monster;
    }
  }
}
