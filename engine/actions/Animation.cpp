/*
 * Loads the pictures of a series and plays them on a node. The playing action keeps its place in
 * frames and asks the shared animation for length and frame time at each advance, so several nodes
 * can play one animation, each at a place of its own. Time left over at the end goes back to the
 * caller.
 */
#include "engine/actions/Animation.h"

#include "engine/actions/Actions.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Textures.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"

Animation::Animation() = default;
Animation::~Animation() = default;

Animation* Animation::create(const std::vector<std::string>& files, float secondsPerFrame, int rounds) {
  return make<Animation>(files, secondsPerFrame, rounds);
}

bool Animation::init(const std::vector<std::string>& files, float secondsPerFrame, int rounds) {
  for (const std::string& file : files) {
    if (Texture* texture = Textures::load(file)) _frames.push(texture);
  }
  setSecondsPerFrame(secondsPerFrame);
  _rounds = rounds;
  return true;
}

double Animation::length() const {
  // An empty series has length 0 even if it runs forever; advance() then leaves before it divides
  // by the number of frames.
  if (_frames.empty()) return 0;
  return _rounds == forever ? HUGE_VAL : static_cast<double>(_frames.size()) * _rounds;
}

void Animation::setPixelated(bool on) {
  for (Texture* texture : _frames) texture->setPixelated(on);
}

namespace {

void showPicture(Node* node, Texture* texture) {
  if (auto* button = dynamic_cast<Button*>(node)) node = button->pictureNode();
  if (auto* sprite = dynamic_cast<Sprite*>(node))
    sprite->setTexture(texture);
  else if (auto* slice = dynamic_cast<NineSlice*>(node))
    slice->setTexture(texture);
}

// Counts in frames, so that a changed frame time leaves the place in the series.
class Animate : public TimedAction {
 public:
  bool init(Animation* animation) {
    _animation = animation;
    return initWithDuration(static_cast<float>(animation->length() * animation->secondsPerFrame()));
  }
  void start(Node* target) override {
    TimedAction::start(target);
    _frame = 0;
    // Forgotten so that a new run sets its first picture even where the last run ended on the same
    // one.
    _shown = nullptr;
  }
  void step(float) override {}
  float advance(float seconds) override {
    const double length = _animation->length();
    if (length == 0) return seconds;
    const Vector<Texture*>& frames = _animation->frames();
    const float secondsPerFrame = _animation->secondsPerFrame();
    _elapsed += seconds;
    _frame += seconds / secondsPerFrame;
    if (isDone()) {
      show(frames.back());
      // Goes back from frames to seconds: at 0.1 s a frame, place 6.5 of 6 leaves 0.05 s.
      return static_cast<float>(std::max(0.0, _frame - length) * secondsPerFrame);
    }
    // With 3 pictures, place 4.2 gives 4 % 3 and so the second one.
    show(frames[static_cast<size_t>(_frame + rounding) % frames.size()]);
    return 0;
  }
  bool isDone() const override { return _frame + rounding >= _animation->length(); }
  TimedAction* clone() const override { return action::animate(_animation); }

 private:
  // In frames. Sums of float times may stop at 2.999995, which then still counts as 3.
  static constexpr double rounding = 1e-5;

  void show(Texture* texture) {
    if (texture == _shown) return;
    _shown = texture;
    showPicture(_target, texture);
  }

  RefPtr<Animation> _animation;
  double _frame = 0;
  const Texture* _shown = nullptr;
};

}  // namespace

namespace action {

TimedAction* animate(Animation* animation) {
  return make<Animate>(animation);
}

}  // namespace action
