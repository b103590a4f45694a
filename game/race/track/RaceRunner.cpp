/*
 * Puts a rider and a horse together from two pixel-art sprites and loops the numbered frames of
 * each, at a pace that can be changed while they run.
 */
#include "game/race/track/RaceRunner.h"

#include "engine/nodes/Sprite.h"
#include "game/race/RaceViews.h"
#include "game/race/records/InfoEventRaceHorse.h"

bool RaceRunner::init(const InfoEventRaceHorse& horse) {
  if (!Node::init()) return false;
  // Only the horse's number is filled in here. The "%d" is added afterwards so that it stays open
  // for the frame: horse 2 gives "horse_2_%d.png".
  _horsePictures = SafeFormat::fill("Assets/ui/race_event/horse_%d_", horse.getIdx()) + "%d.png";
  _riderPictures =
      SafeFormat::fill("Assets/character_hero/skin/skin_%02d_walk_", horse.getSkinIdx()) + "%d.png";
  // The horse hides its rider's legs.
  constexpr float pixel = 2.5f;
  // Counted in pixels of the picture, so the rider's place is 30, 27.5 once it is scaled.
  const Vec2 riderAt = Vec2(12, 11) * pixel;
  _rider = ui::put(this, ui::pixelArt(SafeFormat::fill(_riderPictures, 1), pixel), riderAt, {0.5f, 0});
  _horse = ui::put(this, ui::pixelArt(SafeFormat::fill(_horsePictures, 1), pixel), {}, {0.5f, 0});
  animate(0.1f);
  return true;
}

void RaceRunner::animate(float secondsPerPicture) {
  raceViews::loop(_horse, _horsePictures, 1, 6, secondsPerPicture);
  raceViews::loop(_rider, _riderPictures, 1, 8, secondsPerPicture);
}
