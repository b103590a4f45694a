/*
 * Draws one stat as a row, with the icon and the name in the left half and the value in the right.
 * The row asks once, while it is built, whether the value is covered, so it has to be built again
 * when the ads state changes.
 */
#include "game/race/track/UISubItemStatus.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/race/EventRaceManager.h"
#include "game/race/RaceViews.h"

namespace {

// Empty for a kind without an icon.
std::string getIconPath(const std::string& kind) {
  using namespace raceStat;
  int number = 0;
  // The order is the numbering of the icons: speed is 00, guts 03 and ability 06.
  for (const char* known : {speed, stamina, power, guts, wisdom, condition, ability}) {
    if (kind == known) return SafeFormat::fill("Assets/ui/race_event/race_info_icon_%02d.png", number);
    ++number;
  }
  return "";
}

// Only condition and ability can be covered; the other kinds show their value whatever the ads
// state is.
bool isCovered(const InfoEventRaceStat& stat) {
  const bool isSecret = stat.getTypeName() == raceStat::condition || stat.getTypeName() == raceStat::ability;
  return isSecret && !EventRaceManager::getInstance()->isHiddenAds();
}

// From red for the worst grade to green for the best.
Rgb colorOf(const InfoEventRaceStat& stat) {
  constexpr Rgb ofGrade[] = {{255, 80, 80}, {255, 140, 0}, {245, 245, 245}, {255, 250, 0}, {30, 255, 0}};
  const int grade = stat.getGrade();
  // Grades count from 1, so grade 5 takes the last colour. An ability, or a grade outside 1 to 5,
  // gets cream.
  const bool isGraded = stat.getTypeName() != raceStat::ability && grade >= 1 && grade <= std::ssize(ofGrade);
  // A covered value is cream too, since the colour would give its grade away.
  return isGraded && !isCovered(stat) ? ofGrade[grade - 1] : raceViews::cream;
}

}  // namespace

bool UISubItemStatus::init(Size size, const InfoEventRaceStat& stat) {
  if (!Node::init()) return false;
  setContentSize(size);
  constexpr float margin = 15;
  const float y = size.height / 2, half = size.width / 2;
  ui::put(this, NineSlice::create("Assets/ui/race_event/race_betting_listbox.png", {}, size),
          ui::middle(this));

  const Sprite* icon = ui::put(this, Sprite::create(getIconPath(stat.getTypeName())), {margin, y}, {0, 0.5f});
  const std::string name = ui::text("t_ui_event_race_status_" + stat.getTypeName());
  const float nameLeft = icon->boundingBox().right() + margin;
  ui::put(this, raceViews::line(name, 26, Rgb::white, {half - nameLeft, size.height}, Align::start),
          {nameLeft, y}, {0, 0.5f});

  const std::string value = isCovered(stat) ? "???" : stat.getText();
  ui::put(this, raceViews::line(value, 26, colorOf(stat), {half - margin, size.height}, Align::end),
          {size.width - margin, y}, {1, 0.5f});
  return true;
}
