#include "game/missions/MissionLooks.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

Node* missionLooks::listHeader() {
  Sprite* header = Sprite::create("Assets/ui/mission/mission_list.png");
  ui::put(header, ui::label(ui::text("t_ui_mission_title")), {210, header->height() / 2});
  ui::put(header, ui::label(ui::text("t_ui_reward")), {565, header->height() / 2});
  return header;
}
