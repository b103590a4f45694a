/*
 * Runs a film as a one-shot timer of three seconds. play() starts it if the file exists, stop()
 * cancels it, and both report through tell(), as the timer's end does. tell() posts the event to
 * the engine and reads the callback only on delivery, so one that is set right after play() still
 * hears it.
 */
#include "engine/platform/VideoPlayer.h"

#include "engine/app/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/files/Files.h"

namespace {
constexpr float filmSeconds = 3;
constexpr Rgba screenColor{12, 14, 24, 255};
const std::string timer = "film";
}  // namespace

VideoPlayer* VideoPlayer::create(Size size) {
  return make<VideoPlayer>(size);
}

bool VideoPlayer::init() {
  return init(Size());
}

bool VideoPlayer::init(Size size) {
  if (!Widget::init()) return false;
  setContentSize(size);
  return true;
}

void VideoPlayer::play() {
  // Playing again during a film starts the time over, and the earlier run reports no completed
  // event.
  stopTimer(timer);
  _playing = Files::exists(_path);
  tell(_playing ? Event::playing : Event::error);
  if (!_playing) return;
  const auto end = [this](float) {
    _playing = false;
    tell(Event::completed);
  };
  startTimer(timer, end, filmSeconds, 1);
}

void VideoPlayer::stop() {
  if (!_playing) return;
  _playing = false;
  stopTimer(timer);
  tell(Event::stopped);
}

void VideoPlayer::tell(Event event) {
  Engine::post(whileAlive(this, [this, event] {
    if (const auto call = _event) call(this, event);
  }));
}

void VideoPlayer::draw(Canvas& canvas) {
  canvas.fill({{}, contentSize()}, screenColor);
}
