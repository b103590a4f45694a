/*
 * Draws the scene above the crafting buttons in layers: the background, the animated workers, the
 * particles, the texts and the button for the rates. init builds the fixed parts once and leaves
 * two empty groups, one behind the particles and one in front. showCore empties and fills just
 * these groups, so a change of core keeps the depth of the layers and doesn't restart the
 * particles. init must have run before showCore.
 */
#include "game/relics/craft/CraftBanner.h"

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/craft/PopupAdventureRelicCraftRateInfo.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float artScale = 3;
constexpr Size rateButtonSize{200, 48};

// Takes a pattern with one place left for the number of the frame; frame 0 is the still picture it
// starts from.
Sprite* looping(const std::string& pictures) {
  Sprite* sprite = ui::pixelArt(SafeFormat::fill(pictures, 0), artScale);
  sprite->run(action::forever(playPixelArt(pictures, 0, 6, 0.15f)));
  return sprite;
}

ParticleStyle embers() {
  constexpr float life = 0.2f;
  // Drawn anew for each banner. The rate follows from it, so that the whole number is out within
  // 0.2 seconds: 60 embers make 300 a second.
  const int count = Random::between(40, 80);
  return {.total = count,
          .rate = count / life,
          .life = {life, 0.7f},
          .angle = {70, 5},
          .speed = {20, 40},
          .startSize = {static_cast<float>(Random::between(1, 8)), 5},
          .startSpin = {},
          .endSpin = {},
          .positionVariance = {40, 10},
          .gravity = {0, 10},
          .radial = {0, 1},
          .tangential = {0, 1},
          .startColor = {255, 255, 255, 255},
          .picture = "Assets/ui/team_raid/flame_s_1.png"};
}

}  // namespace

bool CraftBanner::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  ui::put(this, ui::pixelArt("Assets/ui/adventure/adventure_production_img_bg.png", artScale),
          {width() / 2, height() - 6}, {0.5f, 1});
  // Made here, though still empty, because the order of these calls decides what covers what.
  _workers = ui::put(this, ui::group(size), {});
  uiParticles();
  _texts = ui::put(this, ui::group(size), {});
  uiRateButton();
  return true;
}

void CraftBanner::uiParticles() {
  ui::put(this, Particles::create(embers()), {width() / 2, 20});
  Particles* dust =
      ui::put(this, Particles::create("Assets/Particle/particle_dust_1.plist"), ui::middle(this));
  // Replaces the spread from the particle file: half the height up and down from the middle covers
  // the whole banner.
  dust->style().positionVariance = {280, height() / 2};
}

void CraftBanner::uiRateButton() {
  auto* button = ui::wideButton("Assets/ui_common/base_text_2_4.png", rateButtonSize,
                                [](Ref*) { showPopup<PopupAdventureRelicCraftRateInfo>(); });
  button->setName("RATES");
  ui::put(ui::addMenu(this), button, {10, 10}, {0, 0});
  const float middle = rateButtonSize.height / 2;
  ui::put(button, Sprite::create("Assets/ui/pet/btn_pet_info.png"), {14, middle}, {0, 0.5f});
  // The caption has 130 of the button's 200. It starts at 62, right of the icon, and ends 8 before
  // the edge.
  const ui::Look look{.box = {rateButtonSize.width - 70, 40}, .horizontal = Align::start, .wraps = false};
  ui::put(button, ui::label(ui::text("t_ui_raidshop_spiritbox_drawrate_pop_title"), look), {62, middle},
          {0, 0.5f});
}

void CraftBanner::showCore(int core) {
  _workers->removeAll();
  const Vec2 middle = ui::middle(this);
  ui::put(_workers, looping("Assets/ui/adventure/adventure_production_ch_%02d.png"),
          {middle.x, middle.y + 30});
  ui::put(_workers,
          looping(TovUtils::format("Assets/ui/adventure/relic_box_icon/production_box_%02d_%%02d.png", core)),
          middle);

  _texts->removeAll();
  Node* plate = NineSlice::create("Assets/ui_common/base_text_1_5.png", {}, {280, 40});
  ui::put(_texts, plate, {middle.x, height() - 10}, {0.5f, 1});
  const std::string title = ui::text(TovUtils::format("t_ui_advt_relic_crafting_box_%d", core));
  ui::put(plate, ui::label(title, {.box = {270, 38}, .wraps = false}), ui::middle(plate));
  // Just the cores of areas, 1 to 4, have a place on the map to name; the mystic, bonus and
  // friends' cores get no box.
  if (core <= cores::lastArea) uiDropInfo(core);
}

void CraftBanner::uiDropInfo(int core) {
  const float width = rateButtonSize.width;
  Node* box = NineSlice::create("Assets/ui_common/base_box_1_5.png", {}, {width, 110});
  // Stands 10 above the button for the rates, which reaches from 10 to 58, and is as wide as it.
  ui::put(_texts, box, {10, 20 + rateButtonSize.height}, {0, 0});
  ui::put(box, ui::label(ui::text("t_ui_advt_core_drop_info_1"), {.size = 22, .color = ui::gold}),
          {width / 2, 88});
  const std::string where = ui::text(TovUtils::format("t_ui_advt_tutorial_core_unlock_%d", core));
  ui::put(box, ui::label(where, {.size = 20, .box = {width - 16, 64}}), {width / 2, 39});
}
