// What the revive popup shows only in the normal world.
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/stage/revive/PopupReviveBooster.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr Rgb orange{255, 127, 0};
constexpr float boxSize = 100;
// The opacity of the icon of something that the player doesn't have.
constexpr uint8_t faint = 60;
// The order counts: the position sets the place in the row, and position + 1 picks the toast text
// that explains the artifact.
constexpr E_ARTIFACT keyArtifacts[] = {artifact::keys, artifact::keyOfKeys, artifact::extraFloors};

// Owning costume set 6 adds ten levels to the keys artifact alone. A player without that artifact
// then has level 0 + 10 = 10, so its box is drawn as owned, with a full icon and an effect.
int levelOf(E_ARTIFACT artifact) {
  const bool isRaised =
      artifact == artifact::keys && CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, 6);
  return cappedSum(UserInfo::getInstance()->getArtifactLevel(normal, artifact), isRaised ? 10 : 0);
}

// Works with the raised level from levelOf(), so the effect shown includes the costume set's ten
// levels.
double effectOf(E_ARTIFACT artifact) {
  return GameData::getInstance()->GetArtifactEffect(
      artifact, levelOf(artifact), UserInfo::getInstance()->getArtifactReinforce(normal, artifact));
}

// Level 0 is tested first, so that a missing artifact gets its own text instead of an effect of
// zero. The extra floors are a count and go into a sentence; the others are percentages without
// decimals, so 25.4 reads "25%".
std::string effectText(E_ARTIFACT artifact) {
  if (levelOf(artifact) == 0) return ui::text("t_ui_revive_msg_2");
  if (artifact == artifact::extraFloors) return ui::text("t_ui_revive_msg_1", effectOf(artifact));
  return TovUtils::format("%.0lf%%", effectOf(artifact));
}

// One of the row of things that raise the keys.
struct BonusBox {
  Button* button;
  Sprite* icon;
  CText* effect;
};

// The caller still has to place the button. The effect label is its child but hangs 14 below its
// lower edge. The icon and the label are handed back because the callers fade the one and rewrite
// the other.
BonusBox makeBonusBox(const char* picture, const std::string& icon) {
  Button* button = Button::create(picture);
  button->setSliced();
  button->setContentSize({boxSize, boxSize});
  Sprite* sprite = ui::put(button, ui::pixelArt(icon, 1), ui::middle(button));
  ui::fit(sprite, boxSize - 3);
  CText* effect = ui::label("", {.size = 18, .box = {boxSize, 26}, .wraps = false});
  return {button, sprite, ui::put(button, effect, {boxSize / 2, -14})};
}

// The buff is stored as the moment at which it ends, so the result is zero or negative once it is
// over.
int64_t buffSecondsLeft() {
  return UserInfo::getInstance()->getBuffRevival() - UtilsDate::getTime();
}

}  // namespace

// The order matters. drawKeyBooster() writes to the icon and the label that uiBooster() makes, and
// drawAwakening() fills the label from uiNote() and the box from uiAwakening(). Either of these
// last two can be missing, which drawAwakening() allows for.
void PopupRevive::uiContentNormal() {
  for (int position = 0; position < static_cast<int>(std::size(keyArtifacts)); ++position)
    uiArtifact(position);
  uiKeysPlate(orange);
  uiBooster();
  drawKeyBooster();
  uiRevivalBuff();
  uiNote();
  if (UserInfo::getInstance()->getPetEvolutionLevel(normal, pet::princess) >= 1) uiAwakening();
  drawAwakening();
  if (UserInfo::getInstance()->areCubesOpen()) uiCube();
}

void PopupRevive::uiArtifact(int position) {
  const E_ARTIFACT artifact = keyArtifacts[position];
  const BonusBox box = makeBonusBox("Assets/ui_common/box_item.png",
                                    TovUtils::format("Assets/icon_artifact/artifact_%d.png", artifact));
  // The three boxes stand at 0.27, 0.42 and 0.57 of the width; the booster's box continues the row
  // at 0.72.
  ui::put(_content, box.button, at(0.27f + 0.15f * static_cast<float>(position), 0.45f));
  box.button->setName("ARTIFACT_" + std::to_string(artifact));
  box.button->onClick([this, position](Ref*) {
    PopupToast::show(ui::text("t_ui_revive_default_toast_" + std::to_string(position + 1)), width() / 2,
                     height() / 2);
  });
  if (levelOf(artifact) == 0) box.icon->setOpacity(faint);
  box.effect->setString(effectText(artifact));
}

// --- The key booster ------------------------------------------------------------------------------

void PopupRevive::uiBooster() {
  const BonusBox box = makeBonusBox("Assets/ui_common/box_item2_1.png", "Assets/icon/icon_keybuff.png");
  ui::put(_content, box.button, at(0.72f, 0.45f));
  box.button->setName("BOOSTER");
  box.button->onClick([this](Ref*) { onClickBoosterPopup(); });
  // Kept as members because drawKeyBooster() repaints them after a purchase, while the other boxes
  // in the row are drawn once.
  _boosterIcon = box.icon;
  _boosterEffectLabel = box.effect;

  auto* plate = NineSlice::create("Assets/ui_common/base_text_3_1.png", {}, {82, 28});
  ui::put(box.button, plate, {boxSize / 2, boxSize});
  // For the key booster the "buff time" is a number of charges and not of seconds: a revival uses
  // up one.
  const int charges = UserInfo::getInstance()->getBuffTime(buff::keyBooster);
  _boosterCountLabel = ui::put(plate, ui::label(std::to_string(charges), {.size = 18}), ui::middle(plate));
  ui::put(box.button, Sprite::create("Assets/ui_common/plus_2.png"), {boxSize - 5, boxSize - 15}, {1, 1});
}

// Runs when the popup is built and again after a purchase. The keys are written anew too, because
// the keys of a floor depend on the booster.
void PopupRevive::drawKeyBooster() {
  const bool isBoosted = UserInfo::getInstance()->getBuffTime(buff::keyBooster) > 0;
  _boosterIcon->setOpacity(isBoosted ? 255 : faint);
  _boosterEffectLabel->setString(isBoosted ? std::to_string(revive::boosterPercent()) + "%"
                                           : ui::text("t_ui_revive_msg_2"));

  const std::string keys = TovUtils::convertNumberToShort(revive::announcedKeys(_floor));
  // With no extra floors the shorter sentence is used, which doesn't mention them.
  const int extraFloors = text::toInt(effectOf(artifact::extraFloors));
  _keysLabel->setString(extraFloors > 0 ? ui::text("t_ui_revive_msg_4", keys, _floor, extraFloors)
                                        : ui::text("t_ui_revive_msg_3", keys, _floor));
}

void PopupRevive::onClickBoosterPopup() {
  auto* popup = PopupReviveBooster::create();
  // The purchase can be answered after this popup has gone; whileAlive() then drops the call,
  // which would otherwise reach a dead object.
  popup->setCallbackResult(whileAlive(this, [this] { callbackBoosterResult(); }));
  popup->show();
}

void PopupRevive::callbackBoosterResult() {
  _boosterCountLabel->setString(
      TovUtils::format("x %d", UserInfo::getInstance()->getBuffTime(buff::keyBooster)));
  drawKeyBooster();
  // The stage shows the buffs as well and has to follow the new count, but there may be no stage
  // at the moment.
  if (HelloWorld* stage = HelloWorld::getInstance()) stage->reDrawBuffTimer();
  PopupToast::show(ui::text("t_ui_key_booster_buy_1"), width() / 2, height() / 2);
}

// --- The revival buff, the awakened princess and the cubes ----------------------------------------

void PopupRevive::uiRevivalBuff() {
  if (buffSecondsLeft() <= 0) return;
  const Vec2 place = at(0.5f, 1) - Vec2(0, 150);
  ui::put(_content, ui::label(ui::text("t_ui_revive_msg_36"), {.color = orange}), place);
  CText* countdown = ui::put(_content, ui::label("", {.size = 20}), place - Vec2(0, 35));
  // Captures the label alone and not the popup. The timer runs on that same label, so the function
  // needs nothing that could go before it.
  const auto draw = [countdown](float) {
    const int left = cappedSum(buffSecondsLeft(), 0);
    // Hours, minutes and seconds: 3725 seconds left give 1, 125 / 60 = 2 and 5.
    countdown->setString(left > 0 ? ui::text("t_ui_revive_msg_38", left / 3600, left % 3600 / 60, left % 60)
                                  : "");
    // The buff can run out while the popup is open. The label then stops its own timer and hides.
    if (left > 0) return;
    countdown->stopTimers();
    countdown->setVisible(false);
  };
  // Drawn once by hand, so that the label isn't empty until the timer first fires.
  draw(0);
  countdown->startTimer("countdown", draw, 1);
}

void PopupRevive::uiNote() {
  const float middle = _content->width() / 2;
  // Below the first floor for a revival the hint of uiTooLow() takes the place of the note.
  // _awakeningLabel then stays unset, which is why drawAwakening() tests it.
  if (_floor < revive::firstFloor) return uiTooLow({middle, 200});
  // Between the keys above and the princess below.
  const float bottom = 290, top = at(0, 0.36f).y - 35;
  ui::put(_content,
          ui::label(ui::text("t_ui_revive_msg_7"), {.box = {0.9f * _content->width(), top - bottom}}),
          {middle, bottom}, {0.5f, 0});
  auto* plate = NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, {278, 32});
  // The princess banner is added later at almost the same height and would otherwise be drawn over
  // this plate.
  plate->setZ(1);
  ui::put(_content, plate, {middle, 230}, {0.5f, 1});
  _awakeningLabel = ui::label("", {.color = ui::gold, .box = {270, 32}, .wraps = false});
  ui::put(plate, _awakeningLabel, ui::middle(plate));
}

// The banner and its check box share one handler, so a tap on either flips the stored switch.
// drawAwakening() then reads the switch back, so that the box and the start floor in the note
// agree with it. The box is made unchecked and gets its true state from the drawAwakening() that
// follows in uiContentNormal().
void PopupRevive::uiAwakening() {
  const auto toggle = [this](Ref*) {
    UserInfoStack* stack = UserInfoStack::getInstance();
    stack->setPrincessEvolutionActive(normal, !stack->getPrincessEvolutionActive(normal));
    drawAwakening();
  };
  Button* banner = ui::put(_content, Button::create("Assets/ui/revive/princess_awakening_bg1.png"),
                           {_content->width() / 2, 235});
  banner->setName("AWAKENING");
  ui::put(banner, ui::label(ui::text("t_ui_revive_princess_1"), {.size = 20}),
          {banner->width() - 12, banner->height() - 5}, {1, 1});
  _awakeningBox = ui::put(banner, Button::create(checkMark(false)), {banner->width() - 10, 10}, {1, 0});
  _awakeningBox->setScale(0.7f);
  for (Button* button : {banner, _awakeningBox}) {
    button->setPressZoom(0.05f);
    button->onClick(toggle);
  }
}

// The box exists only when the princess has evolved, and the label only from the first floor for a
// revival, so each is tested by itself.
void PopupRevive::drawAwakening() {
  if (_awakeningBox)
    _awakeningBox->setPicture(checkMark(UserInfoStack::getInstance()->getPrincessEvolutionActive(normal)));
  if (!_awakeningLabel) return;
  // Zero means a start from the bottom, either because the switch is off or because the floor is
  // too low for a higher start.
  const int start = revive::awakenedStartFloor(_floor);
  _awakeningLabel->setString(start > 0 ? ui::text("t_ui_revive_msg_9", start)
                                       : ui::text("t_ui_revive_msg_8"));
}

void PopupRevive::uiCube() {
  const UserInfo* user = UserInfo::getInstance();
  Sprite* box = ui::put(_content, Sprite::create("Assets/ui/revive/revive_box_1.png"), at(0.89f, 0.55f));
  const Vec2 centre = ui::middle(box) - Vec2(0, 5);
  const auto addLine = [box](const std::string& text, float size, float y) {
    ui::put(box, ui::label(text, {.size = size, .box = {0.95f * box->width(), 44}}), {box->width() / 2, y});
  };
  addLine(ui::text("t_ui_revive_msg_29"), 20, box->height() - 25);
  // This number already holds the blessing's factor and is what payCubes() pays without a video.
  // When there is nothing to gain, the box names the floor from getCubeFloor() instead.
  if (const int gain = revive::cubes(); gain < 1) {
    addLine(ui::text("t_ui_revive_msg_35", user->getCubeFloor()), 16, centre.y);
  } else {
    ui::put(box, Sprite::create("Assets/icon/menu_cube.png"), centre - Vec2(20, 0));
    ui::put(box, ui::label(std::to_string(gain), {.color = ui::yellow}), centre + Vec2(10, 0), {0, 0.5f});
  }
  // Shows how many of the day's paid revivals are left, the count that payCubes() lowers.
  addLine(ui::text("t_ui_revive_msg_30", user->getCubeDay(), revive::cubesADay), 16, 20);
}
