/*
 * Builds a button with level, gauge and points, which drawProgress() fills in from a PassInfo as
 * often as needed. Both of its branches set every changing part, so no text of an earlier state is
 * left behind. addBadges() swaps the emblem for a second button inside this one.
 */
#include "game/shop/pass/PassLevelBar.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLooks.h"
#include "game/ui/Gauge.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

bool PassLevelBar::init(Callback pressed) {
  Sprite* picture = Sprite::create("Assets/ui/purchase/pass_progress_lv_bar.png");
  if (!initWithNormalSprite(picture, nullptr, nullptr, std::move(pressed))) return false;
  setName("PASS");
  _emblem = ui::put(this, Sprite::create("Assets/ui/purchase/pass_emblem.png"), {68, height() / 2});
  _level = ui::put(this, ui::label("", {.size = 25, .color = {255, 252, 178}}), {130, height() - 8}, {0, 1});
  _level->setName("lbContent");

  Node* track = ui::put(this, Sprite::create("Assets/ui/purchase/pass_progress_1_1.png"),
                        {width() / 2 - 50, 10}, {0.5f, 0});
  _gauge = ui::addFill(track, "Assets/ui/purchase/pass_progress_1_2.png");
  _gauge->setName("PASS_GAUGE");
  _points = ui::put(track, ui::outlinedLabel("", {.size = 20}), ui::middle(track));
  _points->setName("PASS_POINTS");
  _nextLevel = ui::put(track, ui::label("", {.size = 25, .color = passLooks::dimmed}),
                       {track->width() + 12, track->height() / 2}, {0, 0.5f});
  _nextLevel->setName("PASS_NEXT");
  return true;
}

void PassLevelBar::drawProgress(const PassInfo* pass) {
  _level->setString(ui::text("t_ui_dungeonpass_progress", pass ? pass->getLevel() : 0));
  // No pass and a finished pass share the "MAX" texts; only the gauge tells them apart, at 0 and
  // 100.
  if (!pass || pass->isLevelFinish()) {
    _gauge->setPercent(pass ? 100 : 0);
    _points->setString("MAX");
    return showNextAsLast();
  }
  const int exp = pass->getExp(), needed = pass->getExpNext();
  // 20 of 150 points fill about 13 percent. Two steps with the same points would give 0 here, so
  // that case counts as full and avoids the division.
  _gauge->setPercent(needed > 0 ? 100.0f * exp / needed : 100);
  _points->setString(ui::text("t_ui_friend_info_1", exp, needed));
  _nextLevel->setString("LV." + std::to_string(pass->getLevel() + 1));
}

void PassLevelBar::showNextAsLast() {
  _nextLevel->setString("MAX");
}

void PassLevelBar::addBadges(const PassInfo& pass, Callback pressed) {
  // The badges take the emblem's place, so it has to be hidden.
  _emblem->setVisible(false);
  Node* button = TovMenuItemSprite::create(ui::group({115, 70}), nullptr, std::move(pressed));
  button->setName("PASS_BADGES");
  ui::put(ui::addMenu(this), button, {15, height() / 2}, {0, 0.5f});
  constexpr float side = 54;
  // The icons are centred at 27 and 81, and so end at 108 within the button's 115.
  float x = side / 2;
  for (const int badge : {pass.getBadgeFree(), pass.getBadgePur()}) {
    if (const InfoBadge* info = BadgeManager::getInstance()->getBadge(badge))
      ui::fit(ui::put(button, ui::pixelArt(info->getPath(), 1), {x, button->height() / 2}), side);
    // Moves on even when the badge is unknown, so the paid badge keeps its place if the free one
    // is missing.
    x += side;
  }
}
