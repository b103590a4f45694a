/*
 * Shows one layer of a hero's picture and switches it between standing, walking and striking.
 * putOn loads both motions and leaves the part in the first frame of the walk; play then runs one
 * of them at the beat it is given. A part without frames for a motion is hidden during it, so all
 * parts of a figure can be driven alike.
 */
#include "game/stage/actors/FigurePart.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "game/core/SafeFormat.h"
#include "game/stage/actors/PixelAnimation.h"

namespace {

// Most changes of looks concern one part; the others keep their frames without a look at the files.
void load(const std::string& frames, std::string& loadedFrames, RefPtr<Animation>& motion) {
  if (frames == loadedFrames) return;
  loadedFrames = frames;
  motion = frames.empty() ? nullptr : getMotionDefault(frames, FigurePart::walkBeat);
  // An animation without frames counts as none; putOn and play rely on this when they call front()
  // after a mere null check.
  if (motion && motion->frames().empty()) motion = nullptr;
}

}  // namespace

FigurePart::FigurePart() = default;
FigurePart::~FigurePart() = default;

FigurePart* FigurePart::addTo(Node& figure, int z, float scale) {
  FigurePart* part = make<FigurePart>();
  part->setAnchor(1, 0);
  part->setPosition(figure.width(), 0);
  part->setScale(scale);
  part->setVisible(false);
  figure.add(part, z);
  return part;
}

void FigurePart::putOn(const std::string& walkFrames, const std::string& attackFrames) {
  load(walkFrames, _walkFrames, _walk);
  load(attackFrames, _attackFrames, _attack);
  stopActions();
  setVisible(_walk != nullptr);
  setTexture(_walk ? _walk->frames().front() : nullptr);
}

void FigurePart::putOn(const char* pattern, int number) {
  putOn(SafeFormat::fill(pattern, number, "walk"), SafeFormat::fill(pattern, number, "attack"));
}

void FigurePart::play(Animation* motion, float beatSeconds, bool loops) {
  stopActions();
  setVisible(motion != nullptr);
  if (!motion) return;
  // The motion was loaded with walkBeat, so each start sets the beat that is wanted now.
  setBeat(*motion, beatSeconds);
  setTexture(motion->frames().front());
  TimedAction* once = action::animate(motion);
  run(loops ? action::forever(once) : once);
}
