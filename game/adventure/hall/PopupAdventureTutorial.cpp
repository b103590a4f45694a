/*
 * Builds a window that explains one step of the guild's tutorial: a randomly chosen view with the
 * guide in front, a short speech, and a longer text above the confirming button. Confirming first
 * advances the stored tutorial if this step ends with reading, then runs the caller's callback,
 * then hides, so the callback already sees the new step.
 */
#include "game/adventure/hall/PopupAdventureTutorial.h"

#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/adventure/screens/GuildPopup.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"

bool PopupAdventureTutorial::init(int step) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Set before the areas are built, because the text keys are formed from it: step 3 reads
  // t_ui_advt_tutorial_manager_msg_3 for the speech and t_ui_advt_tutorial_msg_3 for the text.
  _step = step;
  setHideBackKey(false);
  _frame->setContentSize({706, 814});
  addTitle(ui::text("t_ui_menu_tutorial"), 28);

  constexpr float pictureHeight = 158, speechHeight = 140;
  const float areaWidth = _frame->width() - 10, top = _frame->height() - GuildPopup::titleStripHeight;
  // The picture and the speech take 158 and 140, so the text begins 298 below the title strip. Its
  // area gets the rest, less 5 at the foot.
  const float textTop = top - pictureHeight - speechHeight;
  uiTop(hallLooks::addArea(_frame, {areaWidth, pictureHeight}, top));
  uiMiddle(hallLooks::addArea(_frame, {areaWidth, speechHeight}, top - pictureHeight));
  uiBottom(hallLooks::addArea(_frame, {areaWidth, textTop - 5}, textTop));
  return true;
}

void PopupAdventureTutorial::uiTop(Node* area) {
  constexpr int areas = 7, stages = 4;
  // The two numbers are drawn independently, so a picture must exist for each pairing of area and
  // stage.
  const std::string view = TovUtils::format("Assets/ui/adventure/adventure_place_%d_%d.png",
                                            Random::between(1, areas), Random::between(1, stages));
  ui::put(area, ui::pixelArt(view, 3), ui::middle(area));
  ui::put(area, Sprite::create("Assets/ui/adventure/adventure_guide_01.png"), {30, 0}, {0, 0});
}

void PopupAdventureTutorial::uiMiddle(Node* area) {
  auto* bubble =
      ui::put(area, NineSlice::create("Assets/ui_common/btn_tap_2_on.png", {}, {696, 130}), ui::middle(area));
  hallLooks::addLine(bubble, ui::text(TovUtils::format("t_ui_advt_tutorial_manager_msg_%d", _step)), 26,
                     bubble->contentSize() + Size(-50, -10), {25, bubble->height() / 2});
}

void PopupAdventureTutorial::uiBottom(Node* area) {
  const ui::Look look{.size = 26,
                      .box = area->contentSize() + Size(-50, -115),
                      .horizontal = Align::start,
                      .vertical = Align::start};
  ui::put(area, ui::label(ui::text(TovUtils::format("t_ui_advt_tutorial_msg_%d", _step)), look),
          {25, area->height() - 15}, {0, 1});
  auto* confirm = ui::button(
      "Assets/ui_common/btn_ok.png", ui::text("t_ui_confirm"), [this](Ref*) { onClickClose(); }, 26);
  ui::put(ui::addMenu(area), confirm, {area->width() / 2, 15}, {0.5f, 0})->setName("UNDERSTOOD");
}

void PopupAdventureTutorial::show() {
  DelegatePopup::show();
  constexpr int aboveForcedButton = 1011;
  // Set after the base's show(), so that an order given there does not replace this one.
  setZ(aboveForcedButton);
}

void PopupAdventureTutorial::onClickClose() {
  addTutorialStep();
  // The callback is moved out of the member before it runs, so it runs once at most, even if the
  // player confirms again before the window has gone.
  if (const std::function<void()> onHide = std::exchange(_onHide, nullptr)) onHide();
  hide();
}

// Two steps ask for nothing but to read their explanation.
void PopupAdventureTutorial::addTutorialStep() {
  const bool endsWithReading = _step == guild::step::seeRelics || _step == guild::step::meetCrew;
  // The stored step must still be the one explained here. An explanation shown again after the
  // tutorial has moved on therefore leaves the progress as it is.
  if (endsWithReading && _step == guild::tutorialStep())
    AdventureManager::getInstance()->setTutorialStep(_step + 1, true);
}
