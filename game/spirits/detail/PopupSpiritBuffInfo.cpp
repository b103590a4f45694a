/*
 * Builds the popup that explains the buff of one spirit. The upper part has the buff's picture
 * over particles in its colour; the lower one gives its timing, its strength, the conditions and a
 * button that closes the popup. The buff is looked up by the spirit's index, and the upper part
 * must be built first, as the two take their areas from the frame in that order.
 */
#include "game/spirits/detail/PopupSpiritBuffInfo.h"

#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"

using namespace spiritViews;

namespace {

// Only the level comes from the settings, with 99 shown where they name none. The other two values
// are fixed here and have to be changed by hand if the conditions change.
Node* conditions() {
  Node* table = NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {510, 82});
  putLeft(table, ui::text("t_ui_invocation_condition"), {0, table->height() + 22}, {});
  const std::pair<const char*, std::string> columns[] = {
      {"t_ui_level_1", std::to_string(spirits::setting("spirit_buff_condition_lv").value_or(99))},
      {"t_ui_smelting_1", "1"},
      {"t_ui_costume_equip", "O"}};
  // The first column is centred at a sixth of the width and the others follow a third apart: 85,
  // 255 and 425 for a width of 510.
  float x = table->width() / 6;
  for (const auto& [key, value] : columns) {
    const Size room(table->width() / 4, table->height() / 2);
    ui::put(table, ui::label(ui::text(key), {.box = room}), {x, table->height() * 0.72f});
    ui::put(table, ui::label(value, {.color = ui::gold, .box = room}), {x, table->height() * 0.28f});
    x += table->width() / 3;
  }
  return table;
}

}  // namespace

bool PopupSpiritBuffInfo::init(int spirit) {
  if (!initFrame({552, 800}, "t_ui_spirit_buff_info_title")) return false;
  // With no buff for the spirit, the popup still opens, but with its frame alone.
  if (const InfoWeaponSpiritBuff* buff =
          WeaponSpiritManager::getInstance()->getInfoWeaponSpiritBuff(spirit)) {
    uiTop(*buff);
    uiBottom(*buff);
  }
  return true;
}

void PopupSpiritBuffInfo::uiTop(const InfoWeaponSpiritBuff& buff) {
  Node* area = addArea(250);
  const float middle = area->width() / 2;
  ui::put(area, Particles::create("Assets/Particle/particle_spirit_buff_2.plist"), {middle, 80})
      ->style()
      .startColor = buff.getEffectColor();
  ui::put(area, ui::pixelArt(TovUtils::format("Assets/ui/spirit/buf_spirit_%04d.png", buff.getIdx()), 2),
          {middle, 100});
}

void PopupSpiritBuffInfo::uiBottom(const InfoWeaponSpiritBuff& buff) {
  Node* area = addLastArea();
  const float middle = area->width() / 2;
  const Size room(area->width() - 30, 70);
  ui::put(area,
          ui::label(ui::text("t_ui_spirit_buff_info_1", buff.getCoolTime(), buff.getDurationTime()),
                    {.color = ui::gold, .box = room}),
          {middle, area->height() - 50});
  // The table has a factor, and the text speaks of what is added.
  const std::string strength = ui::text("t_arti_d2_option_1", (buff.getIncreases() - 1.0) * 100);
  // A factor of 1.5 has become 50 by now.
  ui::put(area, ui::label(ui::text("t_ui_spirit_buff_info_2", strength), {.box = room}),
          {middle, area->height() - 115});
  ui::put(area, conditions(), {middle, 150}, {0.5f, 0});
  addButton(area, "OK",
            ui::button(
                "Assets/ui_common/btn_ok.png", ui::text("t_ui_confirm"), [this](Ref*) { hide(); }, 30),
            {middle, 15}, {0.5f, 0});
}
