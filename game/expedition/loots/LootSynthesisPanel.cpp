/*
 * Draws the synthesis of one slot and turns presses into requests to LootsManager. A full drawing
 * makes the widgets first and then fills in the recipe's numbers, while the slot decides whether
 * the button starts a synthesis, offers to shorten it or collects the loot. That choice is kept in
 * the widgets' names, which the shared press handler reads. While the clock is there, each update
 * redraws the countdown, until the slot has finished. What came of a request goes to the callback
 * given at creation.
 */
#include "game/expedition/loots/LootSynthesisPanel.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/TovUtils.h"
#include "game/expedition/book/DexViews.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/expedition/loots/PopupTamrinLootTimeReduction.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// The panel has room for no other.
constexpr int onlySlot = 1;
constexpr float margin = 25;
// These serve both as node names and as the keys that onClickSynthetic compares, so a widget's
// name must be changed together with its look.
constexpr const char *toSynthesize = "SYNTHETIC", *toShorten = "TIME_REDUCTION", *toCollect = "REWARD";

// The pictures count from 1, so LOOT_COMMON, which is 0, fills the pattern with 1.
std::string pictureOfGrade(const char* pattern, E_LOOT_PIECE_GRADE grade) {
  return SafeFormat::fill(pattern, grade + 1);
}

CText* addCentredLabel(Node* box, float size) {
  const ui::Look look{.size = size, .box = {box->width() - 8, box->height() + 4}, .wraps = false};
  return ui::put(box, ui::label("", look), ui::middle(box));
}

}  // namespace

bool LootSynthesisPanel::init(Size size, Answered answered) {
  if (!Node::init()) return false;
  setContentSize(size);
  _answered = std::move(answered);
  uiSynthetic();
  startUpdate();
  return true;
}

const InfoLootSyntheticSlot* LootSynthesisPanel::slot() {
  return LootsManager::getInstance()->getInfoSyntheticSlot(onlySlot);
}

// --- Drawing ------------------------------------------------------------------------------------

void LootSynthesisPanel::uiSynthetic() {
  // The order matters: the button is placed by the box's bounds, and drawRecipe writes to labels
  // and a shade that the steps before it have made.
  removeAll();
  // The clock went with the other children. A pointer left here would make drawRunning skip
  // building a new one and update work on a removed node.
  _clock = nullptr;
  dex::addBackdrop(this, "Assets/ui/tamrindex/book_bg4_3.png");
  uiHeading();
  for (const auto grade : loots::grades) uiPieces(grade);
  uiBox();
  uiButton();
  uiChances();
  drawRecipe();
}

void LootSynthesisPanel::uiHeading() {
  const ui::Look look{.box = {width() - 200, 40}, .vertical = Align::start};
  ui::put(this, ui::label(ui::text("t_ui_loots_content_1"), look), {width() / 2, height() - 15}, {0.5f, 1});
  auto* reset = ui::button("Assets/ui/calculator/btn_refresh.png", [this](Ref*) { resetPieceCount(); });
  reset->setName("RESET");
  reset->setTouchRect(reset->contentSize() * 1.5f);
  ui::put(ui::addMenu(this), reset, {reset->width() + 10, height() - reset->height()});
}

void LootSynthesisPanel::uiPieces(E_LOOT_PIECE_GRADE grade) {
  Node* frame = Sprite::create(pictureOfGrade("Assets/ui/tamrindex/box_book_1_%d.png", grade));
  // Frames stand side by side with gaps of 10. If they are 100 wide, their centres lie at 75, 185,
  // 295 and 405.
  const Vec2 centre(margin + frame->width() / 2 + static_cast<float>(grade) * (frame->width() + 10),
                    height() / 2);
  ui::put(this, frame, centre)->setName("PIECES_" + std::to_string(grade));
  ui::put(frame, ui::pixelArt(pictureOfGrade("Assets/ui/tamrindex/booty0_%d.png", grade), 2),
          ui::middle(frame) - Vec2(0, 6));
  const int owned = LootsManager::getInstance()->getLootPieceToGrade(grade);
  const ui::Look look{.size = 20,
                      .color = ui::gold,
                      .box = {frame->width() - 16, 30},
                      .horizontal = Align::end,
                      .wraps = false};
  ui::put(frame, ui::outlinedLabel(std::to_string(owned), look), {frame->width() - 8, frame->height() - 2},
          {1, 1});

  Node* bar = ui::put(frame, Sprite::create(dex::emptyBar), {frame->width() / 2, 0}, {0.5f, 1});
  _countLabels[grade] = addCentredLabel(bar, 20);
  uiArrows(frame, bar, grade);
}

void LootSynthesisPanel::uiArrows(Node* frame, const Node* bar, E_LOOT_PIECE_GRADE grade) {
  auto* menu = ui::addMenu(frame, {frame->width() / 2, 0});
  for (const int delta : {1, -1}) {
    const bool isUp = delta > 0;
    auto* arrow = ui::button(isUp ? "Assets/ui_common/btn_up_s.png" : "Assets/ui_common/btn_down_s.png",
                             [this, grade, delta](Ref*) { onClickLootPieceCount(grade, delta); });
    arrow->setName(isUp ? "UP" : "DOWN");
    arrow->setTouchRect({arrow->width() * 2.5f, arrow->height() * 2});
    // The arrows rest as long as the slot exists, also when it is finished and waits to be
    // collected.
    arrow->setEnabled(!slot());
    if (slot()) dex::darken(arrow);
    ui::put(menu, arrow, {0, isUp ? frame->height() + 30 : -bar->height() - 30});
  }
}

// The shade draws back as the box fills with pieces.
void LootSynthesisPanel::uiBox() {
  _box = ui::put(this, Button::create("Assets/ui/tamrindex/box_book_3_1.png"),
                 {width() - margin, height() / 2 + 25}, {1, 0.5f});
  _box->onClick([this](Ref* sender) { onClickSynthetic(sender); });
  _shade = ColorLayer::create(Rgba(20, 20, 20, 200), _box->contentSize());
  _shade->setName("SHADE");
  _box->add(_shade);
  _totalLabel =
      ui::put(_box, ui::outlinedLabel("", {.size = 20}), {_box->width() - 10, _box->height() - 5}, {1, 1});

  if (!slot()) return;

  // With a slot the shade and the total are hidden but still made, because drawRecipe writes to
  // them in either case.
  _shade->setVisible(false);
  _totalLabel->setVisible(false);
  Node* glow = ui::put(_box, ui::pixelArt("Assets/ui/raid/energyblast_1.png", 0.4f), ui::middle(_box));
  glow->run(action::forever(ui::play("Assets/ui/raid/energyblast_%d.png", 4)));
  if (!slot()->isFinished()) _box->setName(toShorten);
}

void LootSynthesisPanel::uiButton() {
  const Rect box = _box->boundingBox();
  // The button hangs 5 below the box, with their right edges in line.
  _button = ui::put(this, Button::create("Assets/ui/tamrindex/btn_box_book_3.png"),
                    {box.right(), box.origin().y - 5}, {1, 1});
  _button->setName(toSynthesize);
  _button->setPressZoom(0.05f);
  _button->onClick([this](Ref* sender) { onClickSynthetic(sender); });
  const ui::Look look{
      .size = 26, .color = ui::gold, .box = {_button->width() - 20, _button->height() - 5}, .wraps = false};
  _buttonLabel = ui::put(_button, ui::label(ui::text("t_ui_loots_synthetic_1"), look), ui::middle(_button));
  _buttonLabel->setName("CONTENT");
  // A panel drawn during a synthesis shows the right state at once. For a finished slot no clock
  // is ever made, so update has nothing to do.
  if (slot()) slot()->isFinished() ? drawFinished() : drawRunning();
}

void LootSynthesisPanel::uiChances() {
  constexpr float y = 14;
  const Node* before = ui::put(
      this, ui::label(ui::text("t_ui_acquire_probability_1"), {.color = {214, 196, 150}, .box = {150, 48}}),
      {width() / 8.5f, y});
  // Each box starts where the one before it ended, plus 15, beginning at the right edge of the
  // caption.
  float x = before->boundingBox().right();
  for (const auto grade : loots::grades) {
    Node* box = ui::put(this, Sprite::create(pictureOfGrade("Assets/ui/tamrindex/box_book_2_%d.png", grade)),
                        {x, y}, {0, 0.5f});
    _chanceLabels[grade] = addCentredLabel(box, 24);
    x += box->width() + 15;
  }
}

// Brings the counts, the chances, the total and the shade in line with the recipe. It must follow
// every change of _recipe, as nothing else redraws them.
void LootSynthesisPanel::drawRecipe() {
  const int total = _recipe.getLootPieceTotalCount();
  for (const auto grade : loots::grades) {
    _countLabels[grade]->setString(std::to_string(_recipe.pieces()[grade]));
    _chanceLabels[grade]->setString(total == 0 ? "0%" : TovUtils::format("%.2f%%", _recipe.chanceOf(grade)));
  }
  _totalLabel->setString(TovUtils::format("%d/%d", total, LootRecipe::piecesNeeded));
  // With 4 of 10 pieces and a box 100 high, 40 are filled and the shade covers the upper 60. The
  // cap at 1 keeps the shade's height from going below 0 if more than ten are chosen.
  const float filled = _box->height() * std::min(static_cast<float>(total) / LootRecipe::piecesNeeded, 1.0f);
  _shade->setContentSize({_box->width(), _box->height() - filled});
  _shade->setPosition(0, filled);
}

// Runs again at each update, so the clock, the shifted label and the name are set up the first
// time, and after that the text alone changes.
void LootSynthesisPanel::drawRunning() {
  if (!_clock) {
    _clock = ui::put(_button, Sprite::create("Assets/icon/icon_time_1_2.png"), {8, _button->height() / 2},
                     {0, 0.5f});
    _clock->setName("TIMER");
    _clock->setScale(0.7f);
    // Half the clock's width to the right, so that the time is centred in what the clock leaves
    // free.
    _buttonLabel->setPosition(ui::middle(_button) + Vec2(_clock->boundingBox().width / 2, 0));
    _button->setName(toShorten);
  }
  _buttonLabel->setString(ui::asClock(ui::TimeLeft(static_cast<long long>(slot()->getTime()))));
}

void LootSynthesisPanel::drawFinished() {
  // Without the clock, update stops redrawing, so this state is drawn once.
  if (_clock) std::exchange(_clock, nullptr)->removeFromParent();
  // Takes back the shift that drawRunning gave the label for the clock.
  _buttonLabel->setPosition(ui::middle(_button));
  _buttonLabel->setString(ui::text("t_ui_dungeonpass_bnt_accquire"));
  _button->setPicture("Assets/ui/tamrindex/btn_box_book_4.png");
  _button->setName(toCollect);
}

// The slot is looked up again each time, since a reply of the server may have emptied the list
// while the clock is still on the button.
void LootSynthesisPanel::update(float) {
  if (_clock && slot()) slot()->isFinished() ? drawFinished() : drawRunning();
}

// --- Presses ------------------------------------------------------------------------------------

void LootSynthesisPanel::onClickLootPieceCount(E_LOOT_PIECE_GRADE grade, int delta) {
  _recipe.setLootPieceCount(grade, delta);
  drawRecipe();
}

void LootSynthesisPanel::resetPieceCount() {
  _recipe = {};
  drawRecipe();
}

// The name is read at the press, so a button that has finished its countdown collects the loot
// without a new handler. A name that is none of the three does nothing.
void LootSynthesisPanel::onClickSynthetic(Ref* sender) {
  const std::string name = static_cast<Node*>(sender)->name();
  if (name == toSynthesize) {
    synthesize();
  } else if (name == toShorten) {
    auto* popup = PopupTamrinLootTimeReduction::create(onlySlot);
    // The popup has a life of its own, so its answer is tied to this panel and dropped once the
    // panel is gone.
    popup->setCallbackResult(whileAlive(this, _answered));
    popup->show();
  } else if (name == toCollect) {
    LootsManager::getInstance()->requestLootsSynthesizeReward(PopupLoading::whenAnswered(this, _answered),
                                                              onlySlot);
  }
}

void LootSynthesisPanel::synthesize() {
  // Too few pieces are answered with a notice here, and no request goes out.
  if (_recipe.getLootPieceTotalCount() < LootRecipe::piecesNeeded) {
    PopupDefault::showNotice("t_ui_loots_synthetic_error_1");
    return;
  }
  LootsManager::getInstance()->requestLootsSynthesize(
      PopupLoading::whenAnswered(this, &LootSynthesisPanel::callbackSynthetic), onlySlot, _recipe.pieces());
}

void LootSynthesisPanel::callbackSynthetic(bool succeeded, int code) {
  // The choice is cleared after a failure too, so the player chooses anew. It comes before the
  // callback, so whoever listens finds an empty recipe.
  resetPieceCount();
  _answered(succeeded, code);
}
