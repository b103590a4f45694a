/*
 * Builds one row of the list: a bar with the sums of a grade, and below it a body with a button
 * for each spirit of the row. A button is put together from the plain box outwards, with shine,
 * name, count, highlight and progress added as the state of the spirit asks for them. The row is a
 * picture of that moment, apart from the mark for news, so a changed spirit needs a new row.
 */
#include "game/spirits/list/SpiritRow.h"

#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/detail/PopupWeaponSpiritDefault.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/popups/ShowPopup.h"

using namespace spiritViews;

namespace {

constexpr Rgb bronze{232, 200, 125};

Node* header(int grade) {
  const WeaponSpiritManager& manager = *WeaponSpiritManager::getInstance();
  Node* bar = Sprite::create("Assets/ui/spirit/spirit_bg2_1.png");
  const float y = bar->height() / 2;
  ui::put(bar, ui::label(gradeName(grade), {.box = {120, 40}, .wraps = false}), {75, y})->enableBold();
  // Cuts the fraction off and does not round, so 12.9 reads 12 and the bar never promises more
  // than there is.
  const std::string synergy = exactNumber(std::trunc(manager.getSpiritSynergy(grade)));
  putLeft(bar, ui::text("t_ui_spirit_synergy") + " : " + synergy + "%", {160, y},
          {.color = bronze, .box = {300, 40}});

  const auto sums = manager.getGradeSums(grade);
  // Placed from the right edge inwards. The star and the level take their place from the left edge
  // of what stands beside them, so longer numbers push them along.
  Node* steps = putRight(bar, std::to_string(sums.smelting), {bar->width() - 23, y}, {.color = ui::gold});
  Node* star = ui::put(bar, Sprite::create("Assets/ui_common/icon_star1_2.png"),
                       {steps->boundingBox().x - 3, y}, {1, 0.5f});
  putRight(bar, "Lv." + std::to_string(sums.levels), {star->boundingBox().x - 20, y}, {.color = bronze});
  return bar;
}

void addMaximumShine(Node* box, int grade) {
  const auto play = [box](const std::string& pictures, int count, float seconds, int z) {
    Sprite* frames = ui::put(box, Sprite::create(), ui::middle(box));
    frames->setZ(z);
    frames->run(action::forever(ui::play(pictures, count, seconds)));
  };
  // The second %d is joined on after formatting, as it is meant for the number of the frame. Grade
  // 3 gives spirit_box_full_3_%d.png.
  play(TovUtils::format("Assets/ui/spirit/spirit_box_full_%d_", grade) + "%d.png", 4, 0.1f, 0);
  if (grade >= InfoWeaponSpirit::highestGrade)
    play("Assets/ui/spirit/spirit_box_full_fx_1_%d.png", 8, 0.2f, 1);
}

void addProgress(Node* box, const InfoWeaponSpirit& spirit, bool isAtMaximum) {
  // Hangs 6 over the right edge and straddles the upper one. Its z of 2 keeps it above the shine,
  // which uses 0 and 1.
  ui::put(box, smeltingPlate(spirit.getCurrentSmelting(), {70, 40}, isAtMaximum),
          {box->width() + 6, box->height()}, {1, 0.5f})
      ->setZ(2);
  Node* level = ui::put(box, NineSlice::create("Assets/ui/spirit/spirit_lv_box1_1.png", {}, {76, 30}),
                        {box->width() / 2, 10});
  level->setZ(2);
  // Two digits at least, so level 7 reads Lv.07.
  ui::put(level, ui::label(TovUtils::format("Lv.%02d", spirit.getCurrentLv()), {.size = 21}),
          ui::middle(level));
}

// Takes a RefPtr because the functions below copy it, which keeps the spirit alive as long as the
// button can still ask for it.
Button* spiritButton(const RefPtr<InfoWeaponSpirit>& spirit) {
  Node* face = box(*spirit);
  const bool isAtMaximum = WeaponSpiritManager::getInstance()->getSpiritMaximum(spirit->getIdx());
  if (isAtMaximum) addMaximumShine(face, spirit->getGrade());
  Node* plate = addNamePlate(face, *spirit);
  // A spirit that the player lacks, or has without spare copies, shows no number instead of a 0.
  if (spirit->isHas() && spirit->getCurrentCount() > 0) {
    const ui::Look look{.size = 25, .color = ui::yellow, .box = {plate->width() - 12, 34}};
    ui::put(plate, ui::label(std::to_string(spirit->getCurrentCount()), look), {plate->width() / 2, 24})
        ->enableBold();
  }
  if (spirit->isWear()) addHighlight(face);
  addProgress(face, *spirit, isAtMaximum);

  Button* button =
      Button::create(face, nullptr, [spirit](Ref*) { showPopup<PopupWeaponSpiritDefault>(spirit.get()); });
  button->setName("SPIRIT_" + std::to_string(spirit->getIdx()));
  // Passed as a function and not as a value, so the mark can ask again after the button is built.
  addCheckedReddot(button, {5, button->height() - 5}, {0, 1}, reddotSeconds,
                   [spirit] { return WeaponSpiritManager::getInstance()->hasNews(*spirit); });
  return button;
}

}  // namespace

bool SpiritRow::init(float width, const Vector<InfoWeaponSpirit*>& spirits, size_t first) {
  constexpr float firstLeft = 29, columnStep = 169, boxRise = 33;
  if (!Node::init()) return false;
  // Read without a check, so first must be a position inside the list.
  Node* bar = ui::put(this, header(spirits[first]->getGrade()), {width / 2, rowHeight}, {0.5f, 1});
  Node* body = ui::put(this, Sprite::create("Assets/ui/spirit/spirit_bg2_2.png"),
                       {width / 2, rowHeight - bar->height()}, {0.5f, 1});
  auto* menu = ui::addMenu(body);
  // The second condition ends a row early when the list runs out. Buttons begin at 29, 198, 367
  // and so on, 169 apart.
  for (size_t column = 0; column < columns && first + column < spirits.size(); ++column) {
    ui::put(menu, spiritButton(spirits[first + column]),
            {firstLeft + columnStep * static_cast<float>(column), body->height() / 2 + boxRise}, {0, 0.5f});
  }
  return true;
}
