/*
 * Shows the current run, the distance and the auto switch from the prison manager's state, and
 * keeps no copy of it. redraw writes the two labels and ends in drawAuto, which a press of the
 * switch also calls by itself.
 */
#include "game/prison/battle/PrisonRunInfo.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/prison/PrisonManager.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"

namespace {

// The first three runs of a day have names of their own.
constexpr const char* upperRuns[] = {"t_ui_prison_msg_2", "t_ui_prison_msg_3", "t_ui_prison_msg_4",
                                     "t_ui_prison_msg_5"};
// Laid out like upperRuns, because redraw indexes both alike: 0 to 2 by run, and 3 for the text
// that takes a number.
constexpr const char* hellRuns[] = {"t_ui_prison_msg_6", "t_ui_prison_msg_7", "t_ui_prison_msg_8",
                                    "t_ui_prison_msg_9"};

CText* outlined(float size) {
  return ui::outlinedLabel(" ", {.size = size});
}

}  // namespace

bool PrisonRunInfo::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  // Both labels hang on one point: the run's name stands on it and the distance hangs below it.
  const Vec2 line(size.width / 2, size.height - 40);
  _run = ui::put(this, outlined(24), line, {0.5f, 0});
  _distance = ui::put(this, outlined(32), line, {0.5f, 1});

  _autoButton = ui::button("Assets/ui/prison/icon_auto1_2.png", [this](Ref*) {
    PrisonManager* prison = PrisonManager::getInstance();
    prison->setEnterAuto(!prison->isEnterAuto());
    drawAuto();
  });
  ui::put(ui::addMenu(this), _autoButton, {size.width - 50, size.height - 50})->setName("UI_BTN_AUTO");
  _arrow = ui::put(_autoButton, Sprite::create(), ui::middle(_autoButton));
  _runsLeft = ui::put(_autoButton, outlined(20), {_autoButton->width() / 2, 0}, {0.5f, 1});
  _runsLeft->setName("UI_TEXT_COUNT");
  // Needs all the labels, the button and the arrow, so it comes last.
  redraw();
  return true;
}

void PrisonRunInfo::redraw() {
  const PrisonManager* prison = PrisonManager::getInstance();
  const int runs = prison->getDungeonCount();
  const auto& names = prison->isHell() ? hellRuns : upperRuns;
  // The count starts at 0, so 2 picks the third name, while 3 picks the last text with the number
  // 4.
  _run->setString(runs >= 0 && runs < 3 ? ui::text(names[runs]) : ui::text(names[3], runs + 1LL));
  _distance->setString(TovUtils::addCommaToString(std::to_string(prison->getDungeonKill()), 3, ',') + "M");
  drawAuto();
}

void PrisonRunInfo::drawAuto() {
  const PrisonManager* prison = PrisonManager::getInstance();
  // A switch for following runs has a use only while a run is on and the series has at least two.
  _autoButton->setVisible(prison->isDungeonPlay() && prison->getEnterAutoCountMax() >= 2);
  _runsLeft->setString(
      SafeFormat::fill("%d/%d", prison->getEnterAutoCount(), prison->getEnterAutoCountMax()));
  const bool isOn = prison->isEnterAuto();
  ui::setButtonPicture(_autoButton,
                       isOn ? "Assets/ui/prison/icon_auto1_2.png" : "Assets/ui/prison/icon_auto2_2.png");
  _arrow->setPicture(isOn ? "Assets/ui/prison/icon_auto1_1.png" : "Assets/ui/prison/icon_auto2_1.png");
  // Without this stop, each redraw would add one more endless turn to those already running. When
  // switched off, the arrow gets no new one.
  _arrow->stopActions();
  if (isOn) _arrow->run(action::forever(action::rotateBy(1, -180)));
}
