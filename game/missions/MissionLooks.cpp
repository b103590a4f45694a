/*
 * Builds the pieces that rows and popups of missions have in common. Each function that takes a
 * parent adds its piece there and returns it, so the caller can go on placing things in it.
 */
#include "game/missions/MissionLooks.h"

#include <algorithm>

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

Size missionLooks::placeFrame(Node* frame, Size popup) {
  // A popup 1280 high gets a frame of 1150 and keeps 130 free above it; one of 1000 is filled to
  // the top.
  frame->setContentSize({729, std::min(popup.height, 1150.0f)});
  frame->setAnchor({0.5f, 0});
  frame->setPosition(popup.width / 2, 0);
  return frame->contentSize();
}

Node* missionLooks::listHeader() {
  Sprite* header = Sprite::create("Assets/ui/mission/mission_list.png");
  ui::put(header, ui::label(ui::text("t_ui_mission_title")), {210, header->height() / 2});
  ui::put(header, ui::label(ui::text("t_ui_reward")), {565, header->height() / 2});
  return header;
}

Node* missionLooks::addRowBox(Node* cell, Size size) {
  return ui::put(cell, NineSlice::create("Assets/ui/mission/mission_normal_1.png", {}, size),
                 ui::middle(cell), {0.5f, 0.5f});
}

Node* missionLooks::addRewardFrame(Node* box, const std::string& picture, const InfoItems* reward) {
  Node* frame = ui::put(box, Sprite::create(picture), {15, box->height() / 2}, {0, 0.5f});
  ui::put(frame, ui::itemIcon(reward, 87), ui::middle(frame));
  return frame;
}

std::string missionLooks::rewardText(const InfoItems* reward) {
  return reward ? reward->getText() + " +" + reward->getCountText() : "";
}

CText* missionLooks::addLine(Node* box, const std::string& text, float level, float size, Rgb color,
                             float width) {
  const ui::Look look{
      .size = size, .color = color, .box = {width, size * 1.5f}, .horizontal = Align::start, .wraps = false};
  // A fifth of the width is also where MissionGauge::addTo puts the gauge, so both start at the
  // same edge. The level is the line's middle as a share of the height.
  return ui::put(box, ui::label(text, look), {box->width() * 0.2f, box->height() * level}, {0, 0.5f});
}
