/*
 * Draws the popup that levels up a record supplied by a derived class, and carries a purchase
 * through to its result. Drawing goes through redraw(), which clears three areas and fills them
 * from the present record. A press goes to the derived requestUpgrade(), whose code reaches
 * callbackUpgrade(); when the level-up is done, a save is requested, and its answer leads to
 * callbackLevelUp(), which shows the result and then redraws or hides. A derived class must have
 * stored what record() needs before it calls initUi().
 */
#include "game/adventure/hall/PopupAdventureUpgrade.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/Minerals.h"
#include "game/save/DataManager.h"
#include "game/shop/ui/ProductSale.h"
#include "game/ui/LevelFlash.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/trade/MineralPrices.h"

namespace {

constexpr Rgb gainColor{0, 255, 26};

// Wraps a text in the label's inline colour markup, so that +3 comes out as (+3) in green after a
// space. The colour repeats gainColor, 1A being 26 in hexadecimal, so the two must change
// together.
std::string asGain(const std::string& text) {
  return " {#00FF1A:(" + text + ")}";
}

void addPrice(Node* button, const char* icon, int price, float level) {
  const float y = button->height() * level;
  ui::put(button, Sprite::create(icon), {35, y});
  const ui::Look look{.size = 25,
                      .color = ui::yellow,
                      .box = {button->width() - 70, 36},
                      .horizontal = Align::start,
                      .wraps = false};
  ui::put(button, ui::label(std::to_string(price), look), {60, y}, {0, 0.5f});
}

}  // namespace

bool PopupAdventureUpgrade::initUi(const std::string& titleKey) {
  if (!initFrame({729, 1000}, ui::text(titleKey), 36)) return false;
  constexpr float contentsHeight = 340;
  const float areaWidth = _frame->width() - 50, top = _frame->height() - titleStripHeight;
  _contentsArea = hallLooks::addArea(_frame, {areaWidth, contentsHeight}, top);
  _mineArea = hallLooks::addArea(_frame, {areaWidth, 370}, top - contentsHeight);
  _buttonArea = hallLooks::addArea(_frame, {areaWidth, 200}, 215);
  redraw(false);
  return true;
}

const InfoAdventureUpgradeAbility* PopupAdventureUpgrade::nextLevel() const {
  const InfoAdventureLocalUpgradeBase* shown = record();
  // A record at level 4 is asked for its level 5. Null stands for a missing record as well as a
  // missing next level, so callers that must tell them apart test record() first.
  return shown ? shown->getInfoUpgradeAbility(shown->getCurrentLv() + 1) : nullptr;
}

int PopupAdventureUpgrade::priceIn(E_ITEMS item) const {
  // Needs a next level, as the result of nextLevel() is used unchecked; redraw() returns before it
  // draws prices when there is none.
  return nextLevel()->getUpgradeCost(static_cast<int>(item));
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupAdventureUpgrade::redraw(bool flashes) {
  for (Node* area : {_contentsArea, _mineArea, _buttonArea}) area->removeAll();
  // The old button went with the children of _buttonArea, so the pointer is cleared before either
  // early return below could leave it dangling.
  _button = nullptr;
  if (!record()) return;
  uiContents(flashes);
  if (!nextLevel()) {
    ui::put(_mineArea, ui::label(ui::text("t_ui_error_spirit_3")), ui::middle(_mineArea));
    return;
  }
  uiRequirement(_contentsArea);
  uiMine();
  uiButton();
}

void PopupAdventureUpgrade::uiContents(bool flashes) {
  const upgradeLooks::Subject shown = subject();
  upgradeLooks::addBalances(_contentsArea);
  Node* level = upgradeLooks::addSheet(_contentsArea, shown, effectText(shown));
  if (flashes) ui::addLevelFlash(level)->setScale(0.7f);
  if (!nextLevel()) return;
  const float y = level->position().y;
  const Sprite* arrow = ui::put(_contentsArea, Sprite::create("Assets/ui_common/btn_shortcuts_4.png"),
                                {level->boundingBox().right() + 10, y}, {0, 0.5f});
  ui::put(_contentsArea, ui::label(ui::text("t_ui_advt_level", shown.level + 1), {.color = gainColor}),
          {arrow->boundingBox().right() + 10, y}, {0, 0.5f});
}

std::string PopupAdventureUpgrade::effectText(const upgradeLooks::Subject& shown) const {
  if (!nextLevel()) return shown.effectText();
  // The gain is the difference between the two levels' effects: with 12 now and 15 next, 3 is
  // formatted and shown as (+3). For extraCount no plus sign is put in front.
  const std::string gain =
      AdventureManager::getPropertyEffectText(shown.type, nextLevel()->getEffect() - shown.effect);
  const bool hasItsSign = shown.type == guildProperty::extraCount;
  const std::string bonus = bonusText();
  return shown.effectText() + asGain(hasItsSign ? gain : "+" + gain) + (bonus.empty() ? "" : asGain(bonus));
}

void PopupAdventureUpgrade::uiMine() {
  // Prices are stored by item, so a mineral is turned into its item before its price is looked up.
  const auto needed = [this](E_MINERAL mineral) { return priceIn(minerals::itemOf(mineral)); };
  ui::put(_mineArea, ui::mineralPrices(needed, [this](E_MINERAL mineral) { onClickMine(mineral); }),
          ui::middle(_mineArea));
}

void PopupAdventureUpgrade::onClickMine(E_MINERAL mineral) {
  // The shop's popups would open behind this one.
  if (guild::isInTutorial()) return;
  // A sale can change what the player is able to pay, so the balances and the button's look are
  // drawn anew, without the flash that marks a level-up.
  sellMinerals(this, mineral, [this] { redraw(false); });
}

void PopupAdventureUpgrade::uiButton() {
  _button = ui::wideButton(upgradeLooks::buttonPicture(isUpgradeCondition()), {190, 120}, [this](Ref*) {
    // The record is tested again at the press, because requestUpgrade() counts on it. The success
    // flag is dropped, as the code alone decides what follows.
    if (record()) requestUpgrade([this](bool, int code) { callbackUpgrade(code); });
  });
  const float middle = _buttonArea->width() / 2;
  ui::put(ui::addMenu(_buttonArea), _button, {middle, 20}, {0.5f, 0})->setName("BUY_LEVEL");
  addPrice(_button, "Assets/icon/icon_point1.png", priceIn(E_ITEMS::POINT), 0.7f);
  addPrice(_button, "Assets/icon/icon_jewel.png", priceIn(E_ITEMS::GEM), 0.3f);
  const ui::Look hint{.size = 22, .box = {_buttonArea->width() - 20, 40}};
  ui::put(_buttonArea, ui::label(ui::text("t_ui_advt_upgrade_mag_1"), hint), {middle, _button->height() + 30},
          {0.5f, 0});
}

// --- A level-up ---------------------------------------------------------------------------------

void PopupAdventureUpgrade::callbackUpgrade(int code) {
  switch (code) {
    // The wrapper for the result is made when the save is requested and called when the save
    // answers, whichever way that went. The check for completed upgrades runs ahead of it and does
    // not depend on this popup.
    case guildUpgrade::done:
      // A failed upload takes nothing back: the device has saved the level already.
      return DataManager::getInstance()->requestSave(
          [showResult =
               PopupLoading::whenAnswered(this, &PopupAdventureUpgrade::callbackLevelUp)](bool) mutable {
            // Also when this popup has closed meanwhile.
            AdventureManager::getInstance()->checkLocalCompleteUpgrade();
            showResult();
          });
    case guildUpgrade::tooDear:
      // The record has shown what is missing.
      return;
    case guildUpgrade::highestLevel:
      guild::showNotice("t_ui_error_spirit_3");
      return;
    case guildUpgrade::busy:
      guild::showNotice("t_ui_advt_upgrade_busy");
      return;
    case guildUpgrade::guildTooLow:
      guild::showNotice("t_ui_advt_error_8");
      return;
    default:
      guild::showNotice("t_ui_error_30");
  }
}

void PopupAdventureUpgrade::callbackLevelUp() {
  // The record is looked up afresh after the wait for the save; without one there is no result to
  // show.
  if (!record()) return hide();
  // Told before the highest level is tested, so the opener also hears of the last level-up, after
  // which this popup closes.
  if (_onUpgrade) _onUpgrade();
  PopupAdventureUpgradeComplete* result = createResult();
  // Passed on before the result is shown, because closing the result would otherwise redraw the
  // guild's screens that are being held back here.
  result->setIsTutorial(holdsGuildBack());
  result->show();
  // On reaching level 10 of 10 nothing is left to buy, so the popup closes and skips the refreshes
  // below. The result popup asks for them itself when it is closed.
  if (record()->getCurrentLv() >= record()->getMaxLv()) return hide();

  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  if (!holdsGuildBack()) RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
  redraw(true);
}
