/*
 * Shows the player's life and floor as two lines of text, and below them a gauge with one segment
 * for each monster of the floor and a picture for the boss. init builds the parts with empty
 * texts, and drawFloor fills them from UserInfo, so it has to run before the box says anything.
 * The caller passes the state of the current monster, since the stored count alone doesn't tell
 * whether it still lives.
 */
#include "game/stage/top/FloorBox.h"

#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

using kill_rules::monstersPerFloor;

namespace {

constexpr const char* beaten = "Assets/ui/main/main_center_gauge_red.png";
constexpr const char* fought = "Assets/ui/main/main_center_gauge_green.png";

// The first three lives have texts of their own; later ones choose by the last digit and pass the
// number along. So 2 gives t_ui_dungeon_msg_2, 22 gives t_ui_dungeon_msg_5 and 14 gives
// t_ui_dungeon_msg_7.
std::string ordinalOf(int life) {
  constexpr const char* firstThree[] = {"t_ui_dungeon_msg_1", "t_ui_dungeon_msg_2", "t_ui_dungeon_msg_3"};
  constexpr const char* byLastDigit[] = {"t_ui_dungeon_msg_4", "t_ui_dungeon_msg_5", "t_ui_dungeon_msg_6"};
  if (life >= 1 && life <= 3) return ui::text(firstThree[life - 1]);
  const int digit = life % 10;
  return ui::text(digit >= 1 && digit <= 3 ? byLastDigit[digit - 1] : "t_ui_dungeon_msg_7", life);
}

CText* addLine(Node* box, const char* name, const ui::Look& look, float y) {
  CText* line = ui::put(box, ui::outlinedLabel("", look), {box->width() / 2, y});
  line->setName(name);
  return line;
}

}  // namespace

bool FloorBox::init() {
  if (!Node::init()) return false;
  setContentSize({200, 80});
  _revival = addLine(this, "UI_TEXT_REVIVE", {.size = 24}, 64);
  _floor = addLine(this, "UI_TEXT_FLOOR",
                   {.size = 20, .color = {213, 192, 125}, .box = {120, 30}, .wraps = false}, 37);

  Sprite* gauge =
      ui::put(this, Sprite::create("Assets/ui/main/main_center_gauge_box.png"), {width() / 2, 0}, {0.5f, 0});
  gauge->setName("UI_IMG_WAVE");
  float x = 5;
  // The reference to the pointer lets the loop fill the array itself.
  for (Sprite*& segment : _segments) {
    segment = ui::put(gauge, Sprite::create(beaten), {x, 4}, {0, 0});
    x += segment->width() + 2;
  }
  _boss = ui::put(this, Sprite::create("Assets/ui/main/main_center_gauge_boss.png"),
                  {gauge->boundingBox().right() + 10, gauge->height() / 2 + 4});
  _boss->setName("UI_IMG_BOSS");
  return true;
}

void FloorBox::drawFloor(Monster monster) {
  constexpr E_PLACE place = E_PLACE::NORMAL;
  const UserInfo* user = UserInfo::getInstance();
  _revival->setString(ordinalOf(user->getRevival(place)));
  const std::string floor = TovUtils::addCommaToString(std::to_string(user->getFloor(place)), 3, ',');
  _floor->setString(ui::text("t_relic_option_9", floor));

  int met = user->getFloorCount(place);
  // A kill has already counted the monster that comes next.
  if (monster == Monster::DEAD) met = met < 2 ? monstersPerFloor : met - 1;
  _boss->setVisible(met == monstersPerFloor);
  for (int number = 1; Sprite * segment : _segments) {
    segment->setVisible(number <= met);
    // Green marks the latest monster while it lives; without a living one, the visible segments
    // are red.
    segment->setPicture(number == met && monster == Monster::ALIVE ? fought : beaten);
    ++number;
  }
}
