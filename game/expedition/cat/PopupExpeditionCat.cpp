/*
 * Shows the ship's cat and lets the player feed it, name it and collect its finds. The drawing
 * methods read everything from _cat, which init fetches before the first drawing. onEnter then
 * asks for fresh info, and its answer redraws the popup through uiRedraw. Feeding and collecting
 * follow the same path: when they succeed they don't update the views themselves but call
 * requestInfo again. _foodAmount holds the meal chosen with the arrows, and each redraw of the top
 * area sets it back to the largest one possible.
 */
#include "game/expedition/cat/PopupExpeditionCat.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/cat/InfoExpedCatSkill.h"
#include "game/expedition/cat/PopupExpeditionCatName.h"
#include "game/prison/PrisonManager.h"
#include "game/story/StoryManager.h"
#include "game/ui/AreaStack.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/trade/Stepper.h"

namespace {

constexpr Size frameSize{720, 1028};
constexpr int purringStory = 76, foundStory = 77;

// The cans that the next level takes in all; 0 at the highest one.
int neededFood() {
  const InfoExpedCatSkill* next =
      ExpeditionManager::getInstance()->getNextCatSkill(E_EXPEDITION_CAT_SKILL::LEVEL);
  return next ? next->getCostCount() : 0;
}

// A meal goes no further than the next level.
int largestMeal(const InfoExpedCat& cat) {
  // With 100 cans needed and 70 eaten, a stock of 50 allows 30 and a stock of 10 allows 10. At the
  // highest level neededFood is 0, so the result is 0 too. The stock must not be negative, as
  // std::clamp needs its lower bound to be no greater than its upper one.
  return std::clamp(neededFood() - cat.getExp(), 0, ExpeditionManager::getInstance()->getCatFood());
}

// Returns the button in its own type, so that callers can go on to enable it, tag it or put things
// on it.
template <class Button>
Button* addNamed(Node* menu, const char* name, Button* button, Vec2 place) {
  button->setName(name);
  return ui::put(menu, button, place);
}

void showGuide() {
  PopupDefault* guide = PopupDefault::showNotice("t_expedition_cat_guide_1");
  guide->setContentSize({655, 825});
  guide->setAlignment(Align::start, Align::centre);
}

void addGummyHint(Node* layer) {
  const Size size(layer->width() * 2 / 3, 40);
  Node* bar = ui::put(layer, NineSlice::create("Assets/ui/expedition/balance_box.png", {}, size),
                      {layer->width() - 10, layer->height() - 8}, {1, 1});
  const std::string hint = ui::text("t_ui_expedition_cat_gumi_1", expedition::catLevelForGummy);
  ui::put(bar,
          ui::amount("Assets/icon/icon_gummy58.png", hint, {.iconSide = 40, .maxWidth = size.width - 20}),
          ui::middle(bar));
}

}  // namespace

PopupExpeditionCat::PopupExpeditionCat() = default;
PopupExpeditionCat::~PopupExpeditionCat() = default;

bool PopupExpeditionCat::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Has to come before initUi, whose drawing methods all read _cat.
  _cat = ExpeditionManager::getInstance()->getCatInfo();
  initUi();
  return true;
}

void PopupExpeditionCat::initUi() {
  _frame->setContentSize(frameSize);
  _titleLayer = ui::put(_frame, ui::group(frameSize), {}, {0, 0});
  addCloseButton();
  ui::AreaStack areas(_frame, frameSize.width - 20);
  _topLayer = areas.add(244);
  _statusLayer = areas.add(56);
  _contentsLayer = areas.add(450);
  _bottomLayer = areas.add(190);

  // Added after the areas so that it lies over them. It starts at the bottom area's place and is
  // as high as the contents and the bottom together, 450 + 190 = 640.
  _dimming = ColorLayer::create(Rgba(0, 0, 0, 0));
  _dimming->setContentSize({_contentsLayer->width(), _contentsLayer->height() + _bottomLayer->height()});
  ui::put(_frame, _dimming, _bottomLayer->position())->run(action::fadeTo(0.4f, 210));
  // Stays hidden until uiRedraw has an answer and shows it for a cat that is not found yet.
  _dimming->setVisible(false);
  ui::put(_dimming, ui::label(ui::text("t_ui_expedition_cat_notic_1"), {.size = 30, .box = {620, 200}}),
          ui::middle(_dimming));

  // The contents area is left empty here; uiRedraw fills it once the info has come and the cat is
  // found.
  uiTitle();
  uiDetailTop();
  uiDetailStatus();
  uiDetailBottom();
}

void PopupExpeditionCat::onEnter() {
  DelegatePopup::onEnter();
  requestInfo();
  StoryManager::getInstance()->showStory(purringStory);
}

void PopupExpeditionCat::hide() {
  // Runs before the popup goes away, and is optional.
  if (_callbackRedraw) _callbackRedraw();
  DelegatePopup::hide();
}

void PopupExpeditionCat::requestInfo() {
  // It also follows each new level of a skill, and leaves the next click alone.
  ExpeditionManager::getInstance()->requestExpeditionCatInfo(
      PopupLoading::whenEachAnswered(this, &PopupExpeditionCat::callbackInfo));
}

// A failed answer closes the popup with a notice rather than leaving it open with what was drawn
// before.
void PopupExpeditionCat::callbackInfo(bool succeeded) {
  if (succeeded) return uiRedraw();
  closeWithNotice("t_ui_error_30");
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupExpeditionCat::uiRedraw() {
  uiTitle();
  uiDetailTop();
  uiDetailStatus();
  if (_cat->isFound()) uiDetailContents();
  uiDetailBottom();
  _dimming->setVisible(!_cat->isFound());
}

void PopupExpeditionCat::uiTitle() {
  const bool isNamed = _cat->isFound() && !_cat->getCatName().empty();
  _titleLayer->removeAll();
  ui::addNameAsTitle(_titleLayer, isNamed ? _cat->getCatName() : ui::text("t_ui_expedition_cat_title"), 32);
}

void PopupExpeditionCat::uiDetailTop() {
  _topLayer->removeAll();
  ui::put(_topLayer, ui::pixelArt("Assets/ui/expedition/bg_cat_1_1.png", 4), ui::middle(_topLayer));
  // The hint shows only while both hold: isGummy is false and the cat is below the level that the
  // hint names.
  if (!PrisonManager::getInstance()->isGummy() && _cat->getLevel() < expedition::catLevelForGummy)
    addGummyHint(_topLayer);
  addNamed(ui::addMenu(_topLayer), "CAT_NAME",
           ui::button("Assets/ui/raid/icon_name.png", [this](Ref*) { onClickName(); }),
           {46, _topLayer->height() - 46})
      ->setEnabled(_cat->isFound());

  // Both patterns take the number of a picture. The sprite starts with picture 1, and the same
  // pattern then goes to ui::play for the endless loop.
  const char* pictures =
      _cat->isFound() ? "Assets/ui/expedition/pet_cat_walk_%d.png" : "Assets/ui/expedition/cat_crate_%d.png";
  const float x = _topLayer->width() / 4;
  ui::put(_topLayer, Sprite::create(SafeFormat::fill(pictures, 1)), {x, 32}, {0.5f, 0})
      ->run(action::forever(ui::play(pictures, 4, 0.3f)));
  if (_cat->isFound()) ui::put(_topLayer, ui::playerText(_cat->getCatName(), {.size = 20}), {x, 18});
  uiFood();
}

// Only adds to the top area, so uiDetailTop has to empty it first. The amount starts at the
// largest meal, which means that a redraw drops whatever the player had chosen with the arrows.
void PopupExpeditionCat::uiFood() {
  _foodAmount = largestMeal(*_cat);
  const Vec2 middle(_topLayer->width() * 2 / 3, _topLayer->height() / 2 + 10);
  Node* box = ui::put(_topLayer, Sprite::create("Assets/ui/prison/bafometz/baphomet_numbox.png"), middle);
  _foodLabel = ui::put(box, ui::label(std::to_string(_foodAmount), {.size = 40}), ui::middle(box));
  _foodLabel->setName("FOOD_AMOUNT");

  Node* menu = ui::addMenu(_topLayer, middle);
  // Only the highest level turns the arrows and the feed button off. With an empty stock they stay
  // usable, since a click then leads to the details of the cans.
  const bool isGrownUp = neededFood() < 1;
  for (const int step : {-1, 1}) {
    const char* picture =
        step < 0 ? "Assets/ui_common/btn_quantity_down.png" : "Assets/ui_common/btn_quantity_up.png";
    // Both arrows have the same name, and the tag of -1 or 1 tells them apart. The step also gives
    // their places, 92 to the left and to the right of the box.
    auto* arrow =
        addNamed(menu, "CAT_FOOD_COUNT",
                 ui::button(picture, [this, step](Ref*) { calculationCatFood(step); }), {92.0f * step, 0});
    arrow->setTag(step);
    ui::setUsable(arrow, !isGrownUp);
  }
  auto* feed =
      addNamed(menu, "CAT_FOOD",
               ui::wideButton("Assets/ui_common/btn_1_1_on.png", {182, 58}, [this](Ref*) { onClickFood(); }),
               {0, -70});
  ui::put(feed,
          ui::amount("Assets/icon/icon_canned.png", ui::text("t_ui_pet_ui_bafometz_msg_2"),
                     {.iconSide = 44, .textSize = 30, .maxWidth = 166}),
          ui::middle(feed));
  ui::setUsable(feed, !isGrownUp);
}

void PopupExpeditionCat::uiDetailStatus() {
  _statusLayer->removeAll();
  const float y = _statusLayer->height() / 2;
  UICurrency* food = UICurrency::create(std::vector{E_ITEMS::CAT_FOOD}, {140, 40});
  food->setCurrencyEffect(false);
  ui::put(_statusLayer, food, {6, y}, {0, 0.5f});
  addNamed(ui::addMenu(_statusLayer), "HELP",
           ui::button("Assets/ui/pet/btn_pet_info.png", [](Ref*) { showGuide(); }), {176, y});
  const std::string level =
      ui::text("t_ui_expedition_cat_intimate") + TovUtils::format(" Lv.%d", _cat->getLevel());
  ui::put(_statusLayer, ui::label(level, {.size = 22, .box = {180, 40}, .wraps = false}), {292, y});

  Node* track = ui::put(_statusLayer, Sprite::create("Assets/ui/expedition/cat_progressbar_2_1.png"),
                        {_statusLayer->width() - 10, y}, {1, 0.5f});
  const int need = neededFood(), eaten = _cat->getExp();
  // With 30 of 120 cans eaten the bar is at 25. At the highest level need is 0, so the division is
  // skipped and the bar is full.
  ui::addFill(track, "Assets/ui/expedition/cat_progressbar_2_2.png", need > 0 ? 100.0f * eaten / need : 100);
  const std::string progress = need > 0 ? TovUtils::format("%d/%d", eaten, need) : ui::text("t_ui_max");
  ui::put(track, CText::createWithBMFont(progress, fonts::number, 24),
          {track->width() - 12, track->height() / 2}, {1, 0.5f});
}

void PopupExpeditionCat::uiDetailBottom() {
  _bottomLayer->removeAll();
  const Vec2 line(_bottomLayer->width() / 2, _bottomLayer->height() - 32);
  // The caption ends 20 to the right of the middle and the minutes begin at 40, so the gap between
  // them stays 20 however long the texts are.
  ui::put(_bottomLayer, ui::label(ui::text("t_ui_prison_jelly_msg1"), {.color = ui::yellow}),
          line + Vec2(20, 0), {1, 0.5f});
  // Whole minutes, rounded down: 5400 seconds give 90, and 119 give 1.
  ui::put(_bottomLayer, ui::label(ui::text("t_ui_minute", _cat->getExpendTime() / 60)), line + Vec2(40, 0),
          {0, 0.5f})
      ->enableBold();

  Node* menu = ui::addMenu(_bottomLayer, {line.x, 70});
  const auto add = [&](const char* name, float x, bool isLit, const char* icon, const char* key,
                       MenuItem::Callback onClick) {
    const char* picture = isLit ? "Assets/ui_common/btn_1_1_on.png" : "Assets/ui_common/btn_1_off.png";
    auto* button = addNamed(menu, name, ui::wideButton(picture, {180, 110}, std::move(onClick)), {x, 0});
    // Depends on the cat alone and not on isLit, so the unlit reward button of a found cat can
    // still be clicked; onClickReward then does nothing.
    button->setEnabled(_cat->isFound());
    ui::fit(ui::put(button, ui::pixelArt(icon, 1), {90, 72}), 58);
    ui::put(button, ui::label(ui::text(key), {.box = {166, 34}, .wraps = false}), {90, 28});
    return button;
  };
  add("DEX", -95, true, "Assets/ui/tamrindex/icon_book.png", "t_ui_menu_tamrindex",
      [](Ref*) { showPopup<PopupTamrinDexDefault>(PopupTamrinDexDefault::LOOTS); });
  const int trips = _cat->getExplorationCount();
  Node* collect = add("REWARD", 95, trips > 0, "Assets/icon/icon_giftbox.png", "t_ui_prison_jelly_msg3",
                      [this](Ref*) { onClickReward(); });
  ui::put(collect, ui::label("x" + std::to_string(trips), {.size = 22}), {168, 86}, {1, 0.5f});
}

// --- Feeding ------------------------------------------------------------------------------------

// The amount goes round at both ends.
void PopupExpeditionCat::calculationCatFood(int step) {
  // With no meal possible an arrow acts like the feed button, where an amount of 0 opens the
  // details of the cans.
  if (largestMeal(*_cat) < 1) return onClickFood();
  // The largest meal is worked out anew, so the limit follows the present stock. If it is 30, a
  // step up from 30 gives 1 and a step down from 1 gives 30.
  _foodAmount = stepRound(_foodAmount, step > 0, 1, largestMeal(*_cat));
  _foodLabel->setString(std::to_string(_foodAmount));
}

void PopupExpeditionCat::onClickFood() {
  if (_foodAmount < 1) return showPopup<PopupCurrencyDetail>(E_ITEMS::CAT_FOOD);
  ExpeditionManager::getInstance()->requestExpeditionCatFood(
      PopupLoading::whenAnswered(this, &PopupExpeditionCat::callbackGiveCatFood), _foodAmount);
}

void PopupExpeditionCat::callbackGiveCatFood(bool succeeded, int code, bool hasNewLevel) {
  if (!succeeded) return showRefusal(code);
  SoundManager::SoundEffectStart(hasNewLevel ? "Sound/cat_level.mp3" : "Sound/cat_eat.mp3");
  // The cat is at level 0 while it hides, so a new level that brings it to 1 means that it was
  // found by this meal. This relies on _cat already having its new level when the answer arrives.
  const bool isJustFound = hasNewLevel && _cat->getLevel() == 1;
  // Finding the cat doesn't count as an ordinary new level, so the flag stays false then.
  _hasNewLevel = hasNewLevel && !isJustFound;
  // Until the new info redraws the amount, a second click on the feed button can't send the same
  // meal again; it opens the details of the cans.
  _foodAmount = 0;
  if (isJustFound) {
    checkCatName();
    StoryManager::getInstance()->showStory(foundStory);
  }
  requestInfo();
}

// --- Its name and its finds ---------------------------------------------------------------------

void PopupExpeditionCat::checkCatName() {
  // Asks for a name only while the cat has none, so a cat that is already named is left alone.
  if (_cat->isFound() && _cat->getCatName().empty()) onClickName();
}

void PopupExpeditionCat::onClickName() {
  PopupExpeditionCatName* naming = PopupExpeditionCatName::create();
  // The redraw is tied to this popup's life. It asks for no new info, but draws the name that _cat
  // holds by then.
  naming->setCallbackResult(whileAlive(this, [this] { uiRedraw(); }));
  naming->show();
}

void PopupExpeditionCat::onClickReward() {
  // Needed because the button stays enabled with no trips waiting.
  if (_cat->getExplorationCount() < 1) return;
  ExpeditionManager::getInstance()->requestExpeditionCatReward(
      PopupLoading::whenAnswered(this, &PopupExpeditionCat::callbackCatReward));
}

void PopupExpeditionCat::callbackCatReward(bool succeeded) {
  // This answer brings no code of its own, so each failure is shown as noAnswer.
  if (!succeeded) return showRefusal(expedition::code::noAnswer);
  SoundManager::SoundEffectStart("Sound/expedition_home.mp3");
  // The number of trips isn't lowered here; the redraw takes it, and whether the button is lit,
  // from the new info.
  requestInfo();
}
