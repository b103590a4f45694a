/*
 * Builds the small nodes from which the hall's screens are put together, and works out the guild's
 * progress within its level. Nothing is stored here: each call reads the level and experience from
 * AdventureManager anew, so a node already built doesn't follow later changes. The percent and the
 * text share one source for the experience needed, which keeps a gauge and its label in agreement.
 */
#include "game/adventure/hall/HallLooks.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/LoadingBar.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/ui/PlayerViews.h"

namespace hallLooks {

namespace {

// Gives 0 when the table has no row for the guild's level, which experiencePercent has to handle
// before it divides.
int experienceNeeded() {
  const AdventureManager* manager = AdventureManager::getInstance();
  const InfoTamrinContentLevel* row = manager->getInfoTamrinLevel(manager->getLevel());
  return row ? truncated(row->getTotalEXP()) : 0;
}

}  // namespace

Node* addArea(Node* parent, Size size, float top) {
  return ui::put(parent, ui::group(size), {parent->width() / 2, top}, {0.5f, 1});
}

CText* addLine(Node* parent, const std::string& text, float size, Size box, Vec2 leftMiddle) {
  return ui::put(parent, ui::label(text, {.size = size, .box = box, .horizontal = Align::start}), leftMiddle,
                 {0, 0.5f});
}

// The path must contain one %d for the picture's number; it is filled with 1 for the sprite's
// first look. Two pictures make a loop of half a second.
Sprite* animated(const std::string& pictures, int count, float scale) {
  constexpr float secondsPerPicture = 0.25f;
  Sprite* sprite = ui::pixelArt(TovUtils::format(pictures.c_str(), 1), scale);
  sprite->run(action::forever(action::animate(pixelAnimation(pictures, secondsPerPicture, count))));
  return sprite;
}

Node* namePlate(Size size, float textSize) {
  auto* plate = NineSlice::create("Assets/ui_common/base_text_1_2.png", {}, size);
  const std::string name = ui::text("t_ui_advt_main_1", AccountManager::getInstance()->getUserNick(),
                                    AdventureManager::getInstance()->getLevel());
  // The text box is 50 narrower and 5 lower than the plate, which leaves a margin around a long
  // name.
  ui::put(plate, ui::playerText(name, {.size = textSize, .box = size + Size(-50, -5), .wraps = false}),
          ui::middle(plate));
  return plate;
}

int experiencePercent() {
  const int needed = experienceNeeded(), earned = AdventureManager::getInstance()->getExp();
  // Avoids a division by zero: with nothing needed, any experience counts as a full level.
  if (needed <= 0) return earned > 0 ? 100 : 0;
  // The multiplication is done in long long, as 100 times 30,000,000 is already too much for an
  // int. 999 of 1000 gives 99, and 1500 of 1000 is held to 100.
  return static_cast<int>(std::min(100LL * earned / needed, 100LL));
}

// Not capped like the percent: 1500 of 1000 reads "1500/1000" beside a full gauge.
std::string experienceText() {
  return std::to_string(AdventureManager::getInstance()->getExp()) + "/" + std::to_string(experienceNeeded());
}

Sprite* gauge(const std::string& background, const std::string& fill, double percent) {
  Sprite* frame = Sprite::create(background);
  // The bar is named "FILL" so that it can be found again inside the frame that is returned.
  ui::put(frame, LoadingBar::create(fill, static_cast<float>(std::clamp(percent, 0.0, 100.0))),
          ui::middle(frame), {0.5f, 0.5f})
      ->setName("FILL");
  return frame;
}

}  // namespace hallLooks
