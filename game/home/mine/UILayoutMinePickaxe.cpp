// The strip above the mine's slots, where the mole digs and the player buys levels for his pickaxe.

#include "engine/actions/Actions.h"
#include "engine/base/Text.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/InfoArtifact.h"
#include "game/home/mine/MineralManager.h"
#include "game/home/mine/UILayoutMine.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/pets/PetLooks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Also from the devil domain the mine is that of the normal world.
constexpr E_PLACE place = E_PLACE::NORMAL;

// Reads the level from UserInfo at each call and keeps no copy, so price, maximum and labels
// follow a purchase as soon as setArtifactLevel has run.
int pickaxeLevel() {
  return UserInfo::getInstance()->getArtifactLevel(place, artifact::pickaxe);
}

// The pickaxe's row while there is a level to buy, else null.
const ModelInfo::InfoArtifact* unfinishedPickaxe() {
  // Null stands for two cases: there is no row for the pickaxe, or its level has reached levelMax.
  // Drawing, asking and buying test this first, so none of them prices a level beyond the last.
  const ModelInfo::InfoArtifact* row = GameData::getInstance()->GetArtifactInfo(artifact::pickaxe);
  return row && pickaxeLevel() < row->levelMax ? row : nullptr;
}

// The price belongs to the step from the current level to the next, so it changes once the level
// is raised. The table gives it as text. Callers first make sure that unfinishedPickaxe isn't
// null.
int pickaxePrice() {
  return text::toInt(
      GameData::getInstance()->GetArtifactUpgradeKey(place, artifact::pickaxe, pickaxeLevel()));
}

}  // namespace

// Builds the fixed parts once and keeps the ones that change in members. The mole has no picture
// and two labels have no text until drawMinePet and drawMineInfo run at the end, so those calls
// must stay below the creation of the members they use.
void UILayoutMine::uiMineInfo(Layout* strip) {
  strip->setClips(true);
  ui::put(strip, Sprite::create("Assets/ui/mine/mine_bg.png"), {}, {});
  _mole = ui::put(strip, Sprite::create(), {10 + width() * 0.45f, 4}, {0.5f, 0});

  _pickaxeButton = home::button(
      "PICKAXE", "Assets/ui_common/btn_1_1_on.png", [this] { onClickUpgradeArtifactAsk(); },
      "Assets/ui_common/btn_1_off.png");
  _pickaxeButton->setSliced({33, 33, 2, 2});
  _pickaxeButton->setContentSize({150, 95});
  ui::put(strip, _pickaxeButton, {10, strip->height() / 2}, {0, 0.5f});

  const float right = strip->width() - 10;
  // The share serves both as the height in the strip and as the label's own anchor, which keeps a
  // line inside the strip: 1 hangs it from the top edge, 0.5 centres it, 0 stands it on the bottom
  // edge.
  const auto addLine = [&](const std::string& line, const ui::Look& look, float heightShare) {
    CText* label = ui::outlinedLabel(line, look);
    return ui::put(strip, label, {right, strip->height() * heightShare}, {1, heightShare});
  };
  _levelLabel = addLine("", {.size = 24, .color = ui::gold}, 1);
  addLine(ui::text("t_pet_d1_contents_mole"), {.size = 22}, 0.5f);
  _speedLabel = addLine("", {.size = 22}, 0);
  drawMinePet();
  drawMineInfo();
}

void UILayoutMine::drawMinePet() {
  const int skin = UserInfo::getInstance()->getPetSkin(place, pet::mole);
  // This is a pattern with a place for the frame number. Filled with 1 it names the first picture,
  // and pixelAnimation takes the whole pattern.
  const std::string frames = petFolder(place, pet::mole, skin) + petLook(pet::mole).act;
  // The method runs again after a purchase. Without this stop a second endless animation would
  // join the first on the same sprite.
  _mole->stopActions();
  _mole->setPicture(SafeFormat::fill(frames, 1));
  _mole->run(action::forever(action::animate(pixelAnimation(frames, 0.15f))));
}

void UILayoutMine::drawMineInfo() {
  const int level = pickaxeLevel();
  _levelLabel->setString(ui::text("t_ui_pickaxe", level));
  _speedLabel->setString(
      ui::text("t_arti_d1_option_3", text::toInt(MineralManager::getInstance()->getPickaxEffect())));

  // The price and the gain are children of the button, so those of the previous level must go
  // before new ones are added.
  _pickaxeButton->removeAll();
  _pickaxeButton->setEnabled(unfinishedPickaxe());
  // At the maximum the button is disabled and shows only the label for it. Leaving here also keeps
  // the code below from asking for the effect and price of a level past the last.
  if (!unfinishedPickaxe()) {
    ui::put(_pickaxeButton, ui::label(ui::text("t_ui_max")), ui::middle(_pickaxeButton));
    return;
  }
  const UserInfo* user = UserInfo::getInstance();
  // The button shows what the next level adds, not its total: an effect of 100 now and 120 at the
  // next level would give 20.
  const int gain = user->getMinePickaxEffect(place, level + 1) - user->getMinePickaxEffect(place, level);
  home::addGemPrice(_pickaxeButton, pickaxePrice(), 0.25f);
  home::addGain(_pickaxeButton, std::to_string(gain));
}

void UILayoutMine::onClickUpgradeArtifactAsk() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // The late weapon is checked before the pickaxe itself, so a player without it gets the notice
  // even when the pickaxe is at its maximum. With the weapon and a finished pickaxe, the click
  // only plays its sound.
  if (!growth::hasLateWeapon(place)) {
    PopupDefault::showNotice("t_ui_error_5");
  } else if (const ModelInfo::InfoArtifact* pickaxe = unfinishedPickaxe()) {
    PopupDefault::ask(pickaxe->name, ui::askPrice("t_ui_msg_buy", pickaxe->priceType, pickaxePrice()),
                      whileAlive(this, [this] { onClickUpgradeArtifact(); }));
  }
}

void UILayoutMine::onClickUpgradeArtifact() {
  // Looked up again because this runs when the player answers the question, not when it was asked.
  const ModelInfo::InfoArtifact* pickaxe = unfinishedPickaxe();
  if (!pickaxe) return;
  // Only gems and points are handled as payment. With another price type neither the balance nor
  // the level changes, and the strip is just redrawn.
  if (const bool takesGems = pickaxe->priceType == E_ITEMS::GEM;
      takesGems || pickaxe->priceType == E_ITEMS::POINT) {
    UserInfoMoney* money = UserInfoMoney::getInstance();
    const int price = pickaxePrice();
    // A balance equal to the price is enough. Too small a balance opens the popup for the currency
    // in question and leaves the level as it was.
    if (price > (takesGems ? money->getGem() : money->getPoint()))
      return showPopup<PopupCurrencyDetail>(pickaxe->priceType);
    // Both setters are given the change, not the new balance, hence the minus sign.
    takesGems ? money->setGem(-price, true) : money->setPoint(-price, true);
    UserInfo::getInstance()->setArtifactLevel(place, artifact::pickaxe, pickaxeLevel() + 1, true);
  }
  drawMinePet();
  drawMineInfo();
}
