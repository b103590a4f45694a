#pragma once

#include <functional>
#include <string>

#include "engine/widgets/Widget.h"

// A film over a node. Here a dark panel stands in its place; it plays for a moment and reports its end.
class VideoPlayer : public Widget {
 public:
  enum class Event { playing, paused, stopped, completed, error };

  static VideoPlayer* create(Size size);
  bool init() override;
  virtual bool init(Size size);

  void setFile(const std::string& path) { _path = path; }
  // Plays the video from its start.
  void play();
  // Does nothing while no film runs.
  void stop();
  // Comes on a later frame, also after an own stop.
  void onEvent(std::function<void(Ref*, Event)> callback) { _event = std::move(callback); }
  void draw(Canvas& canvas) override;

 private:
  void tell(Event event);

  std::string _path;
  std::function<void(Ref*, Event)> _event;
  bool _playing = false;
};
